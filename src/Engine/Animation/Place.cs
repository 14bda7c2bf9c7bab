using System.Numerics;
using BrindleCove.Engine.Objects;
using BrindleCove.Engine.UI;

namespace BrindleCove.Engine.Animation;

/// <summary>
/// Where something stands by itself. In the interface that is the way from its anchor: where the anchor lies changes with the window.
/// </summary>
internal static class Place
{
    public static Vector3 Of(Transform transform) =>
        transform is RectTransform rect ? new(rect.AnchoredPosition, 0) : transform.LocalPosition;

    public static void Set(Transform transform, Vector3 place)
    {
        if (transform is RectTransform rect) rect.AnchoredPosition = new(place.X, place.Y);
        else transform.LocalPosition = place;
    }
}
