/*
 * Draws a trail of dots, each tied to a cell and a place in the world. Add and Remove only write
 * down times; OnLateUpdate drops the dots whose farewell is over and asks for a redraw, and Draw
 * works out position and size from the clock. Places are projected through the camera at each
 * draw, so the dots stay on the ground while the view moves.
 */
using BrindleCove.Framework.Ui.Arranging;
using BrindleCove.Game.Map.Cameras;
using SkiaSharp;

namespace BrindleCove.Game.Story.Guides;

/// <summary>The dotted way over the fog. All dots are one drawing; each knows when it comes and when it goes.</summary>
public sealed class PathDots : Graphic
{
    private const float UsualZoom = 8;
    private static readonly SKColor Shade = new(0x14, 0x38, 0x5c, 90);
    private static readonly SKColor Line = new(0x7d, 0x22, 0x36);
    private static readonly SKColor Rim = new(0xff, 0xfa, 0xf0);
    private static readonly SKColor Core = new(0xee, 0x6b, 0x48);
    private static readonly SKColor Light = new(0xff, 0xc4, 0x8c);

    [Inject] private readonly ICameraController _cameraController = null!;

    private readonly List<DotItem> _pathItems = [];
    private readonly SKPaint _paint = new() { IsAntialias = true };

    public PathDots() => TakesTouches = false;

    /// <summary>Those that have not been cleared.</summary>
    public int Count => _pathItems.Count(dot => dot.GoesAt == double.MaxValue);

    private sealed record DotItem(Vector2I Cell, Vector3 Place, double ComesAt)
    {
        public double GoesAt { get; set; } = double.MaxValue;
    }

    /// <param name="cell">The dot's name.</param>
    /// <param name="place">On the ground.</param>
    /// <param name="delay">Seconds until it drops into place.</param>
    public void Add(Vector2I cell, Vector3 place, float delay) => _pathItems.Add(new(cell, place, Time.Now + delay));

    /// <summary>It pops away. False if there is none.</summary>
    public bool Remove(Vector2I cell, float delay)
    {
        // Dots already leaving are passed over, so a second call for the same cell returns false
        // unless it was added twice.
        if (_pathItems.Find(dot => dot.Cell == cell && dot.GoesAt == double.MaxValue) is not { } found) return false;
        found.GoesAt = Time.Now + delay;
        return true;
    }

    public void Clear()
    {
        _pathItems.Clear();
        Invalidate();
    }

    protected override void OnLateUpdate()
    {
        if (_pathItems.Count == 0) return;
        // 0.25 is the length of the farewell in Size; a shorter wait would cut the shrinking off.
        _pathItems.RemoveAll(dot => Time.Now > dot.GoesAt + 0.25);
        Invalidate();
    }

    protected override void OnDestroy() => _paint.Dispose();

    protected override void Draw(SKCanvas canvas, in GraphicInfo info)
    {
        var camera = _cameraController.GetCamera();
        // Dots grow as the camera zooms in, within limits: size 8 gives 1, size 16 gives 0.5,
        // raised to 0.6.
        var (area, near) = (info.Area, Math.Clamp(UsualZoom / camera.OrthographicSize, 0.6f, 1.2f));
        foreach (var dot in _pathItems)
        {
            var age = (float)(Time.Now - dot.ComesAt);
            if (age < 0) continue;
            // Drops from 0.25 above its place within 0.2 seconds, slowly at first: after 0.1 it is
            // still at about 0.23.
            var lift = 0.25f * (1 - Easing.Evaluate(Ease.InQuart, age / 0.2f));
            var place =
                UIUtils.WorldToCanvasPointAnchoredBottomLeft(dot.Place + new Vector3(0, lift, 0), camera, new(area.Width, area.Height));
            Draw(canvas, area.Left + place.X, area.Bottom - place.Y, near * Size(age, (float)(Time.Now - dot.GoesAt)));
        }
    }

    /// <summary>
    /// A leaving dot swells to 1.2 in 0.1 seconds, then shrinks to nothing in 0.15. One that stays
    /// swells to 1.25 at age 0.3 and is back at 1 by 0.4.
    /// </summary>
    private static float Size(float age, float farewell) => farewell switch
    {
        > 0.1f => 1.2f * (1 - Easing.Evaluate(Ease.InQuart, (farewell - 0.1f) / 0.15f)),
        > 0 => 1 + (0.2f * Easing.Evaluate(Ease.OutQuart, farewell / 0.1f)),
        _ => 1 + (0.25f * (Easing.Evaluate(Ease.OutCubic, (age - 0.2f) / 0.1f) - Easing.Evaluate(Ease.InCubic, (age - 0.3f) / 0.1f))),
    };

    private void Draw(SKCanvas canvas, float x, float y, float size)
    {
        // Later ovals cover earlier ones, so the shade must come first.
        Oval(3, 6, 19, 12, Shade);
        Oval(0, 0, 20, 14, Line);
        Oval(0, 0, 17, 11.4f, Rim);
        Oval(0, 0, 12, 7.4f, Core);
        Oval(-3, -2.4f, 5, 2.2f, Light);

        void Oval(float dx, float dy, float width, float height, SKColor color)
        {
            _paint.Color = color;
            canvas.DrawOval(x + (dx * size), y + (dy * size), width * size, height * size, _paint);
        }
    }
}
