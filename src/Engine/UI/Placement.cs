using System.Numerics;
using BrindleCove.Engine.Objects;
using BrindleCove.Engine.UI.Arranging;

namespace BrindleCove.Engine.UI;

/// <summary>Puts new interface objects in their place, in a row of calls that ends with the object itself.</summary>
public static class Placement
{
    /// <summary>The object's rectangle.</summary>
    public static RectTransform Rect(this Component component) =>
        component.Transform as RectTransform ?? throw new InvalidOperationException($"{component} is no part of the interface");

    /// <summary>
    /// Ties a point of the object to the same point of its parent, then moves it to the right and upwards. A layout
    /// group above leaves it there.
    /// </summary>
    public static T At<T>(this T component, Align point, float x = 0, float y = 0) where T : Component
    {
        var rect = component.Rect();
        rect.AnchorMin = rect.AnchorMax = rect.Pivot = new(point.ShareOn(0), 1 - point.ShareOn(1));
        rect.AnchoredPosition = new(x, y);
        LeaveLayout(rect);
        return component;
    }

    /// <summary>As <see cref="At"/>, with the object's middle on that point of the parent.</summary>
    public static T CenteredAt<T>(this T component, Align point, float x = 0, float y = 0) where T : Component
    {
        component.At(point, x, y);
        component.Rect().Pivot = new(0.5f);
        return component;
    }

    public static T Sized<T>(this T component, float width, float height) where T : Component
    {
        component.Rect().SetSize(new(width, height));
        return component;
    }

    /// <summary>As large as the parent, less the margins.</summary>
    public static T Filling<T>(this T component, Insets margin = default) where T : Component
    {
        var rect = component.Rect();
        (rect.AnchorMin, rect.AnchorMax) = (Vector2.Zero, Vector2.One);
        (rect.OffsetMin, rect.OffsetMax) = (new(margin.Left, margin.Bottom), new(-margin.Right, -margin.Top));
        LeaveLayout(rect);
        return component;
    }

    public static T Named<T>(this T component, string name) where T : Component
    {
        component.Object.Name = name;
        return component;
    }

    private static void LeaveLayout(RectTransform rect)
    {
        if (rect.Parent?.Object.Get<LayoutGroup>() == null) return;
        (rect.Object.Get<LayoutElement>() ?? rect.Object.Add<LayoutElement>()).Ignore = true;
    }
}
