using System.Numerics;
using System.Runtime.Intrinsics;
using BrindleCove.Engine.Graphics;
using BrindleCove.Engine.Graphics.Painting;
using BrindleCove.Engine.Objects;
using SkiaSharp;

namespace BrindleCove.Engine.UI.Drawing;

/// <summary>
/// Draws the recorded pieces of the interface. Those that have stood still for a while lie on a texture as large as the
/// window, each at its own place, and reach the screen from there together, in one call instead of dozens.
/// </summary>
internal sealed class InterfacePainter : IDisposable
{
    /// <summary>Half a second: what moves or counts never gets there.</summary>
    private const int FramesToStand = 30;

    private readonly List<StillPicture> _still = [];
    private readonly RenderTexture _texture = new(1, 1);
    private readonly QuadBatch _batch = new(copiesPixels: true); // smaller copies of the texture would be made anew in each frame
    private SKCanvas _canvas = null!; // set by Begin
    private Vector2I _size;
    private int _frame;
    private int _openStates;
    private bool _hasNew;

    public bool KeepsStill { get; set; }

    public void Begin(SKCanvas canvas, Vector2I size, GRContext? graphics, int frame)
    {
        (_canvas, _frame) = (canvas, frame);
        if (_size != size) Forget(static _ => true);
        _size = size;
        if (_hasNew) PaintStill(graphics);
        _batch.Begin(canvas, 0);
    }

    /// <param name="place">From the picture's space to the pixels of the window, y upwards.</param>
    public void Draw(StillPicture picture, in Matrix3x2 place)
    {
        var frames = picture.Stand(place, _frame);
        var canKeep = (KeepsStill || picture.IsBackdrop) && _openStates == 0;
        if (canKeep && picture.IsPainted && frames > 0)
        {
            if (picture.IsBackdrop) Copy(picture.Area);
            else Add(picture.Area);
            return;
        }

        if (frames == 0) LetGo(picture);
        if (!IsInWindow(picture)) return;
        if (canKeep && frames > 0 && (picture.IsBackdrop || frames % FramesToStand == 0)) Keep(picture);
        FlushStill();
        _canvas.SetMatrix(ToWindow(place));
        _canvas.DrawPicture(picture.Picture);
    }

    /// <summary>What follows is masked or faded together, until <see cref="Leave"/> gets the answer back.</summary>
    public int Enter(DrawState[] states, in Matrix3x2 place)
    {
        FlushStill();
        _openStates++;
        var count = _canvas.Save();
        _canvas.SetMatrix(ToWindow(place));
        foreach (var state in states) state.Apply(_canvas);
        return count;
    }

    public void Leave(int count)
    {
        _canvas.RestoreToCount(count);
        _openStates--;
    }

    public void End()
    {
        FlushStill();
        _canvas.ResetMatrix();
    }

    public void Dispose()
    {
        _texture.Dispose();
        _batch.Dispose();
    }

    private SKMatrix ToWindow(in Matrix3x2 place)
    {
        var matrix = place.ToDrawing();
        matrix.TransY += _size.Y;
        return matrix;
    }

    /// <summary>In pixels of the window, counted from the upper left.</summary>
    private SKRect BoundsOf(StillPicture picture) => ToWindow(picture.Place).MapRect(picture.Picture.CullRect);

    /// <summary>Much waits outside or is empty. Skia would work it out each time before it sees that.</summary>
    private bool IsInWindow(StillPicture picture) => BoundsOf(picture).IntersectsWith(new(0, 0, _size.X, _size.Y));

    private void Add(RectI area)
    {
        var corners = Vector256.Create((float)area.X, area.Y, area.XMax, area.Y, area.XMax, area.YMax, area.X, area.YMax);
        _batch.Add(new PaintedQuad { Corners = corners, Picks = corners, Texture = _texture, Tint = uint.MaxValue });
    }

    /// <summary>The processor copies whole pixels at once, but would work out each one of a batch.</summary>
    private void Copy(RectI area)
    {
        FlushStill();
        var pixels = SKRect.Create(area.X, area.Y, area.Width, area.Height);
        _canvas.DrawImage(_texture.Image, pixels, pixels, SKSamplingOptions.Default);
    }

    private void FlushStill()
    {
        _canvas.ResetMatrix();
        _batch.Flush();
    }

    /// <summary>It gets its place on the texture, unless another one that is still seen covers some of it. It is painted in the next frame.</summary>
    private void Keep(StillPicture picture)
    {
        var bounds = SKRectI.Ceiling(BoundsOf(picture), outwards: true);
        bounds.Intersect(new(0, 0, _size.X, _size.Y));
        var area = new RectI(bounds.Left, bounds.Top, bounds.Width, bounds.Height);
        foreach (var other in _still)
        {
            if (!other.IsGone && other != picture && other.Area.Overlaps(area) && other.LastFrame >= _frame - 1) return;
        }

        Forget(other => other.IsGone || other == picture || other.Area.Overlaps(area));
        picture.Area = area;
        _still.Add(picture);
        _hasNew = true;
    }

    /// <summary>It has moved: the texture would show it within its old borders.</summary>
    private void LetGo(StillPicture picture)
    {
        picture.IsPainted = false;
        _still.Remove(picture);
    }

    private void PaintStill(GRContext? graphics)
    {
        _hasNew = false;
        _texture.Resize(_size.X, _size.Y);
        _texture.Draw(graphics, canvas =>
        {
            foreach (var still in _still)
            {
                if (still.IsGone) continue;
                canvas.SetMatrix(ToWindow(still.Place));
                canvas.DrawPicture(still.Picture);
                still.IsPainted = true;
            }
            canvas.ResetMatrix();
        });
    }

    private void Forget(Predicate<StillPicture> which)
    {
        foreach (var still in _still) still.IsPainted &= !which(still);
        _still.RemoveAll(which);
    }
}
