using System.Runtime.InteropServices;
using System.Runtime.Intrinsics;

namespace BrindleCove.Engine.Graphics.Painting;

/// <summary>
/// All renderers as they lie on one plane. Places and keys are worked out when something changes, and what is in view when the view
/// changes or something comes or goes. A standing thing costs a copy per frame when it is in view, and nothing else.
/// </summary>
internal sealed class PlaneScene(ViewPlane plane)
{
    private readonly DrawOrder _order = new();
    private PlaneBox[] _boxes = [];
    private SortKey[] _keys = [];
    private PaintedQuad[] _quads = [];

    /// <summary>Those that need more than their one quad to be drawn.</summary>
    private Renderer?[] _special = [];

    private readonly Sight _inView = new();

    /// <summary>The same behind a horizon and before it.</summary>
    private readonly Sight _ground = new();
    private readonly Sight _near = new();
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

    public void Draw(Brush brush, LayerMask mask, ReadOnlySpan<Renderer?> renderers, Horizon? horizon)
    {
        var view = brush.View.AsView();
        if (_order.Update(_keys, renderers) || !_isViewKnown || view != _view) Look(view);
        if (horizon == null)
        {
            Draw(_inView, brush, mask, renderers);
            return;
        }

        var line = float.Lerp(brush.View.Max.Y, brush.View.Min.Y, horizon.Line + horizon.Haze);
        Part(line, new SortKey(SortingLayers.IndexOf(horizon.FirstStanding), int.MinValue, 0, 0).Rank, renderers);
        Draw(_ground, brush, mask, renderers);
        horizon.Draw(brush);
        Draw(_near, brush with { Heights = (float.NegativeInfinity, line) }, mask, renderers);
    }

    private void Draw(Sight sight, Brush brush, LayerMask mask, ReadOnlySpan<Renderer?> renderers)
    {
        var (next, drawn) = (0, -1);
        for (var n = 0; n < sight.Special.Count; n++)
        {
            var (i, place) = sight.Special[n];
            DrawPlain(sight, next, i, brush.Batch, mask, renderers);
            next = i + 1;
            var slot = sight.Slots[i];
            var special = _special[slot]!;
            if (place <= drawn || !mask.Shows(special)) continue;
            if (special.Material is { NeedsLayer: true } material) drawn = DrawLayer(material, sight, n, brush);
            else special.Draw(brush);
        }

        DrawPlain(sight, next, sight.Slots.Count, brush.Batch, mask, renderers);
        brush.Batch.Flush();
    }

    /// <summary>A thing of many pictures may stand on both sides of the line, and draws those before it.</summary>
    private void Part(float line, ulong standing, ReadOnlySpan<Renderer?> renderers)
    {
        _ground.Clear();
        _near.Clear();
        var nextSpecial = 0;
        for (var i = 0; i < _inView.Slots.Count; i++)
        {
            var slot = _inView.Slots[i];
            int? place = nextSpecial < _inView.Special.Count && _inView.Special[nextSpecial].InView == i
                ? _inView.Special[nextSpecial++].Place : null;
            if (_keys[slot].Rank < standing) _ground.Add(slot, place);
            else if (FootOf(slot, renderers[slot]!) < line) _near.Add(slot, place);
        }
    }

    /// <summary>
    /// A shadow reaches farther down than who throws it, and both shall go together. What hangs apart from its place has no foot there, nor
    /// has a thing of many pictures.
    /// </summary>
    private float FootOf(int slot, Renderer renderer)
    {
        var (box, place) = (_boxes[slot], plane.Place(renderer.Transform.Position).Y);
        return renderer is not (QuadMesh or ParticleEmitter) && place >= box.Min.Y && place <= box.Max.Y ? place : box.Min.Y;
    }

    private void Look(Vector128<float> view)
    {
        (_view, _isViewKnown) = (view, true);
        _inView.Clear();
        var slots = _order.Slots;
        for (var i = 0; i < slots.Length; i++)
        {
            var slot = slots[i];
            if (!_boxes[slot].Meets(view)) continue;
            _inView.Add(slot, _special[slot] != null ? i : null);
        }
    }

    private void DrawPlain(Sight sight, int from, int to, QuadBatch batch, LayerMask mask, ReadOnlySpan<Renderer?> renderers)
    {
        var slots = CollectionsMarshal.AsSpan(sight.Slots)[from..to];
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
    /// Neighbours with one material go through it together, so that a building of several parts gets one outline. Those on the other
    /// side of a horizon have their turn there. Answers the last place in the order that was dealt with.
    /// </summary>
    private int DrawLayer(Material material, Sight sight, int special, Brush brush)
    {
        var slots = _order.Slots;
        var (end, area) = (sight.Special[special].Place, PlaneBox.Empty);
        while (end < slots.Length && _special[slots[end]]?.Material == material) area = area.With(_boxes[slots[end++]]);

        brush.Batch.Flush();
        var bounds = area.ToCanvas();
        MaterialLayer.Begin(brush.Canvas, material, bounds, Sprite.WorldPixelsPerUnit);
        for (; special < sight.Special.Count && sight.Special[special].Place < end; special++)
        {
            var slot = sight.Slots[sight.Special[special].InView];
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

    private sealed class Sight
    {
        /// <summary>What is to be drawn, in that order.</summary>
        public List<int> Slots { get; } = [];

        /// <summary>Which of those are special, and their places in the order of all.</summary>
        public List<(int InView, int Place)> Special { get; } = [];

        public void Add(int slot, int? placeOfSpecial)
        {
            if (placeOfSpecial is { } place) Special.Add((Slots.Count, place));
            Slots.Add(slot);
        }

        public void Clear()
        {
            Slots.Clear();
            Special.Clear();
        }
    }
}
