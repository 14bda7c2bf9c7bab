using System.Numerics;
using BrindleCove.Engine.Objects;

namespace BrindleCove.Engine.UI;

/// <summary>
/// The place of an interface object: a rectangle tied to points of its parent's rectangle. Its own space begins at
/// the pivot, x to the right and y upwards.
/// </summary>
public class RectTransform : Transform
{
    private static readonly Vector2 Middle = new(0.5f);

    private Vector2 _anchorMin = Middle;
    private Vector2 _anchorMax = Middle;
    private Vector2 _pivot = Middle;
    private Vector2 _sizeDelta = new(100, 100);

    /// <summary>The share of the parent's rectangle that the lower left corner is tied to.</summary>
    public Vector2 AnchorMin { get => _anchorMin; set => _anchorMin = value; }

    /// <summary>The same for the upper right corner.</summary>
    public Vector2 AnchorMax { get => _anchorMax; set => _anchorMax = value; }

    public Vector2 Pivot { get => _pivot; set => _pivot = value; }

    /// <summary>The pivot's distance from its place between the anchors.</summary>
    public Vector2 AnchoredPosition { get; set; }

    /// <summary>How much larger the rectangle is than the room between its anchors.</summary>
    public Vector2 SizeDelta { get => _sizeDelta; set => _sizeDelta = value; }

    /// <summary>The lower left corner's distance from the lower left anchor.</summary>
    public Vector2 OffsetMin
    {
        get => AnchoredPosition - (SizeDelta * Pivot);
        set
        {
            var change = value - OffsetMin;
            SizeDelta -= change;
            AnchoredPosition += change * (Vector2.One - Pivot);
        }
    }

    /// <summary>The upper right corner's distance from the upper right anchor.</summary>
    public Vector2 OffsetMax
    {
        get => AnchoredPosition + (SizeDelta * (Vector2.One - Pivot));
        set
        {
            var change = value - OffsetMax;
            SizeDelta += change;
            AnchoredPosition += change * Pivot;
        }
    }

    /// <summary>The rectangle in its own space.</summary>
    public Rect Rect => new(-_pivot.X * _sizeDelta.X, -_pivot.Y * _sizeDelta.Y, _sizeDelta.X, _sizeDelta.Y);

    /// <summary>Lower left, upper left, upper right, lower right; on a screen canvas these are pixels.</summary>
    public void WorldCorners(Span<Vector3> four)
    {
        var rect = Rect;
        four[0] = ToWorld(new(rect.X, rect.Y, 0));
        four[1] = ToWorld(new(rect.X, rect.YMax, 0));
        four[2] = ToWorld(new(rect.XMax, rect.YMax, 0));
        four[3] = ToWorld(new(rect.XMax, rect.Y, 0));
    }
}
