using System.Numerics;
using System.Runtime.Intrinsics;
using BrindleCove.Engine.Graphics;
using BrindleCove.Engine.Graphics.Painting;
using BrindleCove.Engine.Objects;
using SkiaSharp;

namespace BrindleCove.Engine.UI.Drawing;

/// <summary>
/// Draws the recorded pieces of the interface. Those that have stood still for a while lie on a <see cref="StillSheet"/>, and reach the
/// screen from there together, in one call instead of dozens.
/// </summary>
internal sealed class InterfacePainter : IDisposable
{
    /// <summary>What moves never gets there; what counts the seconds does.</summary>
    private const int FramesToStand = 4;
    private const int FramesBetweenTries = 30;

    private readonly StillSheet _sheet = new();
    private readonly StretchedPictures _stretched = new();
    private readonly List<StillPicture> _copies = []; // what was drawn from the sheet since Forget
    private readonly List<RecordingWatch> _watches = [];
    private bool _hasOnlyCopies;
    private QuadBatch? _batch;
    private SKCanvas _canvas = null!; // set by Begin
    private GRContext? _graphics;
    private Vector2I _size;
    private int _frame;
    private int _openStates;

    public bool KeepsStill { get; set; }

    // It needs much memory, and a game that nobody sees never asks. Smaller copies of the texture would be made anew in each frame.
    private QuadBatch Batch => _batch ??= new(PagePaints.Pages, copiesPixels: true);

    public void Begin(SKCanvas canvas, Vector2I size, GRContext? graphics, int frame)
    {
        (_canvas, _graphics, _frame) = (canvas, graphics, frame);
        (_size, _openStates) = (size, 0); // an error may have broken off the last drawing
        if (_sheet.HasNew) Batch.ForgetPaints(); // or the texture would be copied, since they still read it
        _sheet.Prepare(size, graphics);
        _stretched.Begin(frame);
        Batch.Begin(canvas, 0);
    }

    /// <summary>
    /// Draws once more what it has drawn since <see cref="Forget"/>. False: part of that didn't lie on the sheet, doesn't any more, or
    /// depends on something that has changed. To be asked only if no canvas has moved or changed; an interface spends most of its life like
    /// that.
    /// </summary>
    public bool Repeat()
    {
        if (!_hasOnlyCopies || !KeepsStill) return false;
        foreach (var watch in _watches)
        {
            if (watch.HasChanged) return false;
        }

        foreach (var picture in _copies)
        {
            if (!picture.IsPainted || picture.IsGone) return false;
        }

        foreach (var picture in _copies)
        {
            picture.LastFrame = _frame;
            Add(picture);
        }

        return true;
    }

    /// <summary>All is drawn anew from here on.</summary>
    public void Forget()
    {
        _copies.Clear();
        _watches.Clear();
        _hasOnlyCopies = true;
    }

    /// <summary>What is drawn now depends on this.</summary>
    public void Watch(RecordingWatch watch) => _watches.Add(watch);

    /// <param name="place">From the picture's space to the pixels of the window, y upwards.</param>
    public void Draw(StillPicture picture, in Matrix3x2 place)
    {
        var frames = picture.Stand(place, _frame);
        var canKeep = (KeepsStill || picture.IsBackdrop) && _openStates == 0;
        if (canKeep && picture.IsPainted && frames > 0)
        {
            if (picture.IsBackdrop)
            {
                Copy(picture);
                return;
            }

            _copies.Add(picture);
            Add(picture);
            return;
        }

        if (frames == 0) _sheet.LetGo(picture);
        if (!IsInWindow(picture)) return;
        if (canKeep && frames > 0 && (picture.IsBackdrop || frames % FramesBetweenTries == FramesToStand))
            _sheet.Keep(picture, _frame);
        FlushStill();
        var count = _canvas.Save();
        if (picture.Fades) ClipTo(picture.BoundsIn(_size));
        _canvas.SetMatrix(place.ToWindow(_size));
        _canvas.DrawPicture(picture.Picture);
        _canvas.RestoreToCount(count);
    }

    /// <summary>The states neither fade nor cut what lies there, like the mask of a list that has room for all its rows.</summary>
    /// <param name="extent">Of what is drawn, in its own space.</param>
    /// <param name="inside">From there to the pixels of the window.</param>
    /// <param name="states">The steps that lead there.</param>
    /// <param name="place">From the space of the first of them to the pixels of the window.</param>
    public bool ShowsWhole(SKRect extent, in Matrix3x2 inside, ReadOnlySpan<DrawState> states, Matrix3x2 place)
    {
        var area = inside.ToWindow(_size).MapRect(extent);
        foreach (var state in states)
        {
            place = state.Matrix * place;
            if (!state.IsPlace && !state.Leaves(area, place.ToWindow(_size))) return false;
        }

        return true;
    }

    /// <summary>What follows is masked or faded together, until <see cref="Leave"/> gets the answer back.</summary>
    /// <param name="states">The steps that lead there.</param>
    /// <param name="place">From the space of the first of them to the pixels of the window.</param>
    /// <param name="extent">Of what follows, in its own space. None: unknown.</param>
    /// <param name="inside">From there to the pixels of the window.</param>
    public int Enter(ReadOnlySpan<DrawState> states, in Matrix3x2 place, SKRect? extent, in Matrix3x2 inside)
    {
        FlushStill();
        _openStates++;
        var count = _canvas.Save();
        if (extent is { } known) ClipTo(inside.ToWindow(_size).MapRect(known));
        _canvas.SetMatrix(place.ToWindow(_size));
        foreach (var state in states) state.Apply(_canvas);
        return count;
    }

    public void Leave(int count)
    {
        _canvas.RestoreToCount(count);
        _openStates--;
    }

    /// <summary>Draws a canvas that grows or fades as a whole from its picture. False: it is at rest or can't be drawn so.</summary>
    /// <param name="states">The steps that lead there.</param>
    /// <param name="place">From the space of the first of them to the pixels of the window.</param>
    /// <param name="rootScale">Pixels per unit of the outermost canvas.</param>
    public bool DrawStretched(Canvas canvas, ReadOnlySpan<DrawState> states, in Matrix3x2 place, float rootScale)
    {
        if (!KeepsStill) return false;
        var (now, rest, alpha) = (place, place, 1f);
        for (var i = 0; i < states.Length; i++)
        {
            var step = states[i].Matrix;
            if (!states[i].IsPlace && !states[i].IsFade || step is not { M12: 0, M21: 0 }) return false;
            if (states[i].IsFade) alpha *= states[i].Alpha;
            now = step * now;
            rest = (i < states.Length - 1 ? CanvasSystem.AtRest(step) : step) * rest; // the last one is its own
        }

        if (alpha >= 1 && now == rest) return false;
        _hasOnlyCopies = false;
        var scale = CanvasSystem.ScaleOf(rest);
        var version = canvas.Refresh(scale, rootScale);
        var area = SKRectI.Ceiling(rest.ToWindow(_size).MapRect(canvas.Reach), outwards: true);
        area.Intersect(new(0, 0, _size.X, _size.Y)); // a window stands within the screen
        if (area.IsEmpty) return true;
        if (_stretched.Find(canvas, version, rest, _size) is not var (texture, isOld)) return false;
        FlushStill();
        if (isOld) Paint(canvas, texture, rest, scale, rootScale);
        _stretched.Draw(_canvas, texture, area, now.ToWindow(_size).PreConcat(rest.ToWindow(_size).Invert()), alpha);
        return true;
    }

    public void End()
    {
        var hasOnlyCopies = _hasOnlyCopies;
        FlushStill();
        _canvas.ResetMatrix();
        _hasOnlyCopies = hasOnlyCopies;
    }

    public void Dispose()
    {
        _sheet.Dispose();
        _stretched.Dispose();
        _batch?.Dispose();
    }

    private void Paint(Canvas canvas, RenderTexture texture, Matrix3x2 place, float scale, float rootScale)
    {
        var (window, openStates) = (_canvas, _openStates);
        texture.Draw(_graphics, onto =>
        {
            (_canvas, _openStates) = (onto, 1); // nothing is kept or copied in between
            canvas.Draw(this, place, scale, rootScale);
        });
        (_canvas, _openStates) = (window, openStates);
    }

    /// <summary>What fades is drawn on a layer, which would else be as large as the window.</summary>
    private void ClipTo(SKRect area)
    {
        _canvas.ResetMatrix();
        _canvas.ClipRect(
            SKRect.Create(MathF.Floor(area.Left), MathF.Floor(area.Top), MathF.Ceiling(area.Width) + 2, MathF.Ceiling(area.Height) + 2));
    }

    /// <summary>Much waits outside or is empty. Skia would work it out each time before it sees that.</summary>
    private bool IsInWindow(StillPicture picture) => picture.BoundsIn(_size).IntersectsWith(new(0, 0, _size.X, _size.Y));

    private void Add(StillPicture picture) =>
        Batch.Add(new PaintedQuad
        {
            Corners = CornersOf(picture.Area),
            Picks = CornersOf(picture.Room),
            Texture = _sheet.Texture,
            Tint = uint.MaxValue
        });

    /// <summary>The processor copies whole pixels at once, but would work out each one of a batch.</summary>
    private void Copy(StillPicture picture)
    {
        FlushStill();
        _canvas.DrawImage(_sheet.Texture.Image, picture.Room.ToDrawing(), picture.Area.ToDrawing(), SKSamplingOptions.Default);
    }

    private void FlushStill()
    {
        _hasOnlyCopies = false; // somebody is about to use the canvas
        _canvas.ResetMatrix();
        Batch.Flush();
    }

    private static Vector256<float> CornersOf(RectI area) =>
        Vector256.Create((float)area.X, area.Y, area.XMax, area.Y, area.XMax, area.YMax, area.X, area.YMax);
}
