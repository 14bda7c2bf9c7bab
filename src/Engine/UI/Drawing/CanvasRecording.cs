using System.Numerics;
using System.Runtime.InteropServices;
using BrindleCove.Engine.Hosting;
using SkiaSharp;

namespace BrindleCove.Engine.UI.Drawing;

/// <summary>
/// The drawing of one canvas, kept until something in it changes. Canvases inside it have recordings of their own, so
/// a recording is a row of pictures with those canvases between them.
/// </summary>
internal sealed class CanvasRecording : IDisposable
{
    private readonly List<Part> _parts = [];
    private readonly List<DrawState> _states = []; // those of one part after those of the other
    private readonly RecordingWatch _watch = new();
    private float _pixelsPerUnit;
    private int _number;

    public int Count { get; private set; }

    /// <summary>Draws the tree, from memory if it looks as it did.</summary>
    /// <param name="place">From the space of the root to the pixels of the window.</param>
    /// <param name="rootScale">Pixels per unit of the outermost canvas.</param>
    public void Draw(InterfacePainter painter, RectTransform root, in Matrix3x2 place, float pixelsPerUnit, float rootScale)
    {
        if (!ShowsAnything(root, pixelsPerUnit, rootScale)) return;
        if (!_watch.IsEmpty) painter.Watch(_watch);
        foreach (ref readonly var part in CollectionsMarshal.AsSpan(_parts))
        {
            if (part.Picture != null) painter.Draw(part.Picture, place);
            else DrawInner(painter, part, place, pixelsPerUnit, rootScale);
        }
    }

    /// <summary>
    /// Nothing is in it, as before. Most of an interface waits to be needed, so this is asked before anything is worked out.
    /// </summary>
    public bool StaysEmpty(RectTransform root) => Count > 0 && _parts.Count == 0 && !root.IsChanged && !_watch.HasChanged;

    /// <summary>
    /// Brings the recording up to date and looks whether it holds a picture or a canvas. What has shrunk to nothing waits until it grows.
    /// </summary>
    public bool ShowsAnything(RectTransform root, float pixelsPerUnit, float rootScale)
    {
        if (pixelsPerUnit <= 0) return false;
        if (Count == 0 || root.IsChanged || _watch.HasChanged || !Suits(pixelsPerUnit)) Record(root, pixelsPerUnit, rootScale);
        return _parts.Count > 0;
    }

    /// <summary>
    /// What it covers in the space of its root, as drawing counts. None: other canvases lie in it, and may move by themselves.
    /// </summary>
    public SKRect? Extent => _parts is [{ Picture: { } only }] ? only.Picture.CullRect : null;

    /// <summary>What it and the canvases in it cover in the space of its root, as drawing counts.</summary>
    public SKRect Reach
    {
        get
        {
            var all = SKRect.Empty;
            foreach (var part in _parts)
            {
                var area = part.Picture?.Picture.CullRect ?? part.Inner!.Reach;
                for (var i = part.States - 1; i >= 0 && !area.IsEmpty; i--) area = _states[part.FirstState + i].Show(area);
                if (!area.IsEmpty) all = all.IsEmpty ? area : SKRect.Union(all, area);
            }

            return all;
        }
    }

    /// <summary>Brings it and the canvases in it up to date. As long as the answer is the same, all of it looks the same.</summary>
    public int Refresh(RectTransform root, float pixelsPerUnit, float rootScale)
    {
        ShowsAnything(root, pixelsPerUnit, rootScale);
        var newest = _number;
        foreach (var part in _parts)
        {
            if (part.Inner != null) newest = Math.Max(newest, part.Inner.Refresh(pixelsPerUnit * part.Scale, rootScale));
        }

        return newest;
    }

    public void Dispose()
    {
        foreach (var part in _parts) part.Picture?.Dispose();
        _parts.Clear();
        _states.Clear();
    }

    /// <summary>
    /// The size decides how finely pictures are read, so a window that pops open needs no new recording. It also decides how deep the
    /// padding of a mask cuts: that stays as it was recorded until somebody sets it anew, as progress bars do in each frame.
    /// </summary>
    private bool Suits(float pixelsPerUnit) => pixelsPerUnit > _pixelsPerUnit * 0.7f && pixelsPerUnit < _pixelsPerUnit * 1.3f;

    private void Record(RectTransform root, float pixelsPerUnit, float rootScale)
    {
        Dispose();
        Count++;
        _pixelsPerUnit = pixelsPerUnit;
        _watch.Clear();
        _number = GameLoop.Current.Get<RecorderShelf>().Record(root, (_parts, _states), _watch, pixelsPerUnit, rootScale);
    }

    private void DrawInner(InterfacePainter painter, in Part part, in Matrix3x2 place, float pixelsPerUnit, float rootScale)
    {
        if (part.Inner!.StaysEmpty) return;
        var states = CollectionsMarshal.AsSpan(_states).Slice(part.FirstState, part.States);
        if (part.Inner.IsOnePiece && painter.DrawStretched(part.Inner, states, place, rootScale)) return;
        if (part.Way is { } way) part.Inner.Draw(painter, way * place, pixelsPerUnit * part.Scale, rootScale);
        else DrawMasked(painter, part, states, place, pixelsPerUnit * part.Scale, rootScale);
    }

    private static void DrawMasked(
        InterfacePainter painter, in Part part, ReadOnlySpan<DrawState> states, in Matrix3x2 place, float scale, float rootScale)
    {
        var inner = part.Inner!;
        var inside = place;
        foreach (ref readonly var state in states) inside = state.Matrix * inside;
        if (!inner.ShowsAnything(scale, rootScale)) return; // a mask costs as much over nothing
        var extent = inner.Extent;
        var isWhole = extent is { } known && painter.ShowsWhole(known, inside, states, place);
        var count = isWhole ? 0 : painter.Enter(states, place, extent, inside);
        inner.Draw(painter, inside, scale, rootScale);
        if (!isWhole) painter.Leave(count);
    }

    /// <summary>Either a picture, or an inner canvas with the states it is drawn in.</summary>
    internal readonly record struct Part(StillPicture? Picture, Canvas? Inner, int FirstState, int States, float Scale)
    {
        /// <summary>Where the inner canvas lies, if it is neither masked nor faded: known once, asked for in each frame.</summary>
        public Matrix3x2? Way { get; init; }
    }
}
