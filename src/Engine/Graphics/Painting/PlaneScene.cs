using System.Runtime.InteropServices;
using System.Runtime.Intrinsics;

namespace BrindleCove.Engine.Graphics.Painting;

/// <summary>
/// All renderers as they lie on one plane. Places and keys are worked out when something changes, and what is in view when the view or
/// the order changes, or something comes or goes. A standing thing costs a copy per frame when it is in view, and nothing else.
/// </summary>
internal sealed class PlaneScene(ViewPlane plane)
{
    private readonly DrawOrder _order = new();
    private PlaneBox[] _boxes = [];
    private SortKey[] _keys = [];
    private PaintedQuad[] _quads = [];

    /// <summary>Those that need more than their one quad to be drawn.</summary>
    private Renderer?[] _special = [];

    /// <summary>The slots of what is in view, in the order of drawing.</summary>
    private readonly List<int> _inView = [];

    /// <summary>Which of those are special, and their places in the order of all.</summary>
    private readonly List<(int InView, int Place)> _specialInView = [];
    private Vector128<float> _view;
    private bool _isViewKnown;

    public ViewPlane Plane => plane;

    /// <summary>Whether a camera looked at it in this frame.</summary>
    public bool IsInUse { get; set; }

    public void Refresh(Renderer renderer)
    {
        var slot = renderer.Slot;
        if (slot >= _boxes.Length) Grow(slot + 1);

        ref var quad = ref _quads[slot];
        quad = default;
        var box = renderer.PlaceOn(plane, ref quad);
        var special = renderer.DrawsItself || renderer.Material is { NeedsLayer: true } ? renderer : null;
        if (box.Meets(_view) != _boxes[slot].Meets(_view) || special != _special[slot]) _isViewKnown = false;
        (_boxes[slot], _special[slot]) = (box, special);

        var key = renderer.KeyAt(plane.Depth(renderer.Transform.Position));
        if (_keys[slot] == key) return;
        _keys[slot] = key;
        _order.Place(slot);
    }

    public void Forget(int slot)
    {
        if (slot >= _boxes.Length) return;
        _isViewKnown = false;
        (_quads[slot], _special[slot], _keys[slot]) = (default, null, default);
        _order.Place(slot);
    }

    public void Draw(Brush brush, LayerMask mask, ReadOnlySpan<Renderer?> renderers)
    {
        var view = brush.View.AsView();
        if (_order.Update(_keys, renderers) || !_isViewKnown || view != _view) Look(view);
        var (next, drawn) = (0, -1);
        foreach (var (i, place) in _specialInView)
        {
            DrawPlain(next, i, brush.Batch, mask, renderers);
            next = i + 1;
            var special = _special[_inView[i]]!;
            if (place <= drawn || !mask.Shows(special)) continue;
            if (special.Material is { NeedsLayer: true } material) drawn = DrawLayer(material, place, brush, mask, view);
            else special.Draw(brush);
        }

        DrawPlain(next, _inView.Count, brush.Batch, mask, renderers);
        brush.Batch.Flush();
    }

    private void Look(Vector128<float> view)
    {
        (_view, _isViewKnown) = (view, true);
        _inView.Clear();
        _specialInView.Clear();
        var slots = _order.Slots;
        for (var i = 0; i < slots.Length; i++)
        {
            var slot = slots[i];
            if (!_boxes[slot].Meets(view)) continue;
            if (_special[slot] != null) _specialInView.Add((_inView.Count, i));
            _inView.Add(slot);
        }
    }

    private void DrawPlain(int from, int to, QuadBatch batch, LayerMask mask, ReadOnlySpan<Renderer?> renderers)
    {
        var slots = CollectionsMarshal.AsSpan(_inView)[from..to];
        if (mask.ShowsAll)
        {
            batch.Add(_quads, slots);
            return;
        }

        foreach (var slot in slots)
        {
            if (mask.Shows(renderers[slot]!)) batch.Add(_quads[slot]);
        }
    }

    /// <summary>
    /// Neighbours with one material go through it together, so that a building of several parts gets one outline.
    /// Answers the last place in the order that was dealt with.
    /// </summary>
    private int DrawLayer(Material material, int first, Brush brush, LayerMask mask, Vector128<float> view)
    {
        var slots = _order.Slots;
        var (end, area) = (first, PlaneBox.Empty);
        while (end < slots.Length && _special[slots[end]] is { } next && next.Material == material && mask.Shows(next))
            area = area.With(_boxes[slots[end++]]);

        brush.Batch.Flush();
        var bounds = area.ToCanvas();
        MaterialLayer.Begin(brush.Canvas, material, bounds, Sprite.WorldPixelsPerUnit);
        for (var i = first; i < end; i++)
        {
            var slot = slots[i];
            if (!_boxes[slot].Meets(view)) continue;
            if (_special[slot]!.DrawsItself) _special[slot]!.Draw(brush);
            else brush.Batch.Add(_quads[slot]);
        }
        brush.Batch.Flush();
        MaterialLayer.End(brush.Canvas, material, bounds);
        return end - 1;
    }

    private void Grow(int needed)
    {
        var size = Math.Max(needed, Math.Max(_boxes.Length * 2, 64));
        Array.Resize(ref _boxes, size);
        Array.Resize(ref _keys, size);
        Array.Resize(ref _quads, size);
        Array.Resize(ref _special, size);
    }
}
