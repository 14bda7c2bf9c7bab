using BrindleCove.Framework.Ui.Arranging;
using BrindleCove.Game.Map.Items;

namespace BrindleCove.Tools.Bot.Hands;

/// <summary>Finds on the screen what a machine player or a test names.</summary>
public static class Targets
{
    public static bool IsShown(string name) => Interface(name) != null;

    public static bool IsOnMap(string item) => OnMap(item) != null;

    /// <summary>Something of the interface is there, and nothing else would take the touch.</summary>
    public static bool CanTouch(string thing, string? whole = null) =>
        Interface(thing, whole) is { } rect && TakesTouch(rect, UIUtils.GetWorldRectCenter(rect));

    /// <summary>A finger there would touch it, as nothing lies over it.</summary>
    internal static bool TakesTouch(Transform thing, Vector2 place) =>
        IsOnScreen(place) && EventSystem.TopUiAt(place)?.Transform.IsWithin(thing) == true;

    /// <summary>The place to touch, in pixels from the bottom left.</summary>
    /// <exception cref="InvalidOperationException">It isn't there, or something else would take the touch.</exception>
    public static Vector2 Find(string thing, string? whole = null)
    {
        if (Interface(thing, whole) is { } rect)
        {
            var center = UIUtils.GetWorldRectCenter(rect);
            if (!IsOnScreen(center)) throw new InvalidOperationException($"\"{thing}\" lies outside the screen, at {center}");
            return TakesTouch(rect, center) ? center : throw Covered(thing, EventSystem.TopUiAt(center));
        }

        var place = FindOnMap(thing);
        return EventSystem.TopUiAt(place) is { } cover ? throw Covered(thing, cover) : place;
    }

    /// <summary>Where an item would be touched if nothing lay over it.</summary>
    public static Vector2 FindOnMap(string thing)
    {
        var item = OnMap(thing) ?? throw new InvalidOperationException($"No \"{thing}\" on the screen or the map");
        // Its own place is the lowest corner of its cells, where it ends
        return Camera.Main!.WorldToScreen(item.GetRectCenterWorldPosition());
    }

    private static MapItem? OnMap(string id) =>
        Scenes.All<MapItem>().FirstOrDefault(item => item.Definition?.Id == id && item.Object.ActiveInHierarchy);

    // Mostly asked in each frame until it is there; a look at the names is enough for that.
    private static RectTransform? Interface(string name, string? whole = null)
    {
        if (Scenes.Find(name) is not { } first) return null;
        if (whole == null && first.Transform is RectTransform known) return known;
        return Scenes.All<RectTransform>().FirstOrDefault(rect =>
            rect.Object.Name == name && rect.Object.ActiveInHierarchy && (whole == null || IsWithin(rect, whole)));
    }

    private static bool IsWithin(Transform inner, string whole)
    {
        for (var outer = inner.Parent; outer != null; outer = outer.Parent)
            if (outer.Object.Name == whole) return true;
        return false;
    }

    private static bool IsOnScreen(Vector2 place) => place is { X: >= 0, Y: >= 0 } && place.X <= Screen.Size.X && place.Y <= Screen.Size.Y;

    private static InvalidOperationException Covered(string thing, SceneObject? by) =>
        new($"\"{thing}\" can't be touched: {(by == null ? "it takes no touches" : $"\"{by.Name}\" would take the touch")}");
}
