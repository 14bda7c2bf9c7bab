using System.Runtime.Intrinsics;

namespace BrindleCove.Engine.Graphics.Painting;

/// <summary>
/// All renderers as they lie on one plane. Places and keys are worked out when something changes; a standing thing
/// costs one comparison per frame, and a copy when it is in view.
/// </summary>
internal sealed class PlaneScene(ViewPlane plane)
{
    private readonly DrawOrder _order = new();
    private PlaneBox[] _boxes = [];
    private SortKey[] _keys = [];
    private PaintedQuad[] _quads = [];

    /// <summary>Those that need more than their one quad to be drawn.</summary>
    private Renderer?[] _special = [];

    public ViewPlane Plane => plane;

    /// <summary>Whether a camera looked at it in this frame.</summary>
    public bool IsInUse { get; set; }

    public void Refresh(Renderer renderer)
    {
        var slot = renderer.Slot;
        if (slot >= _boxes.Length) Grow(slot + 1);

        ref var quad = ref _quads[slot];
        quad = default;
        _boxes[slot] = renderer.PlaceOn(plane, ref quad);
        _special[slot] = renderer.DrawsItself || renderer.Material is { NeedsLayer: true } ? renderer : null;

        var key = renderer.KeyAt(plane.Depth(renderer.Transform.Position));
        if (_keys[slot] == key) return;
        _keys[slot] = key;
        _order.Place(slot);
    }

    public void Forget(int slot)
    {
        if (slot >= _boxes.Length) return;
        (_quads[slot], _special[slot], _keys[slot]) = (default, null, default);
        _order.Place(slot);
    }

    public void Draw(Brush brush, LayerMask mask, ReadOnlySpan<Renderer?> renderers)
    {
        _order.Update(_keys, renderers);
        var view = brush.View.AsView();
        var slots = _order.Slots;
        for (var i = 0; i < slots.Length; i++)
        {
            var slot = slots[i];
            if (!_boxes[slot].Meets(view) || !mask.Shows(renderers[slot]!)) continue;
            if (_special[slot] is not { } special) brush.Batch.Add(_quads[slot]);
            else if (special.Material is { NeedsLayer: true } material) i = DrawLayer(material, i, brush, view);
            else special.Draw(brush);
        }
        brush.Batch.Flush();
    }

    /// <summary>
    /// Neighbours with one material go through it together, so that a building of several parts gets one outline.
    /// Answers the last place in the order that was dealt with.
    /// </summary>
    private int DrawLayer(Material material, int first, Brush brush, Vector128<float> view)
    {
        var slots = _order.Slots;
        var (end, area) = (first, PlaneBox.Empty);
        while (end < slots.Length && _special[slots[end]]?.Material == material) area = area.With(_boxes[slots[end++]]);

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
