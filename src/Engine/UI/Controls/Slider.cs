/*
 * Turns the place of a finger into a value. Presses and drags both end in Follow, which sets
 * Value; that goes through SetQuietly, which clamps, stores and shows the number, and only then is
 * Changed called, so listeners find fill and handle already in place.
 */
using System.Numerics;
using BrindleCove.Engine.Input;
using BrindleCove.Engine.Objects;

namespace BrindleCove.Engine.UI.Controls;

/// <summary>A value between two limits, chosen by dragging a handle.</summary>
public class Slider : Selectable, IDrag
{
    private float _value;
    private RectTransform? _fill;
    private RectTransform? _handle;

    public float Min { get; set; }
    public float Max { get; set; } = 1;

    public float Value
    {
        get => _value;
        set
        {
            var before = _value;
            SetQuietly(value);
            if (_value != before) Changed.Invoke(_value);
        }
    }

    /// <summary>Reaches from the left end to the value. It is tied to a parent as long as the way of the handle.</summary>
    public RectTransform? Fill
    {
        get => _fill;
        set
        {
            _fill = value;
            Show();
        }
    }

    public RectTransform? Handle
    {
        get => _handle;
        set
        {
            _handle = value;
            Show();
        }
    }

    public CallList<float> Changed { get; } = new();

    /// <summary>Changes the value without telling anybody.</summary>
    public void SetQuietly(float value)
    {
        // The inner Max keeps Clamp from throwing when Min lies above Max; the value is then Min.
        _value = Math.Clamp(value, Min, Math.Max(Min, Max));
        Show();
    }

    public override void OnPointerDown(PointerEvent e)
    {
        base.OnPointerDown(e);
        Follow(e.Position);
    }

    public void OnDrag(PointerEvent e) => Follow(e.Position);

    private void Follow(Vector2 pixels)
    {
        // Asked at each drag, so a control locked under the finger stops following.
        if (!CanInteract) return;
        var way = _handle?.Parent as RectTransform ?? RectTransform;
        var point = way.ToLocal(new Vector3(pixels, 0)).X - way.Rect.X;
        // With a way 200 wide and limits 0 and 10, a point 50 from the left gives 2.5. A width
        // below 1 counts as 1, against division by zero.
        Value = Min + (Math.Clamp(point / Math.Max(way.Rect.Width, 1), 0, 1) * (Max - Min));
    }

    private void Show()
    {
        var share = Max > Min ? (_value - Min) / (Max - Min) : 0;
        if (_fill.IsAlive()) _fill.AnchorMax = _fill.AnchorMax with { X = share };
        if (!_handle.IsAlive()) return;
        // Both anchors get the same share, so the handle moves without stretching.
        _handle.AnchorMin = _handle.AnchorMin with { X = share };
        _handle.AnchorMax = _handle.AnchorMax with { X = share };
    }
}
