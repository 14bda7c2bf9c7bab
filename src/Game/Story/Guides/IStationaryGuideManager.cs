using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Story.Guides;

/// <summary>
/// Arrows over things which call for a tap. Each has one at most. Of those over items only one is ever seen, once the player has rested for
/// a while and until their next touch; and none while a window is open, a scene is played, the player is led somewhere, a lesson goes on or
/// the thing is locked.
/// </summary>
public interface IStationaryGuideManager
{
    /// <summary>Nothing changes if it has this arrow already; another one takes the place of the first.</summary>
    /// <param name="mapItem">What it points at.</param>
    /// <param name="arrowPrefab">The arrow; none: the usual one.</param>
    /// <param name="onClick">Called when the arrow itself is tapped; none: that counts as a tap on the item.</param>
    /// <param name="arrowPos">Where it hangs; none: over the item.</param>
    void AddStationaryGuide(MapItem? mapItem, ITemplate? arrowPrefab = null, Action? onClick = null, Vector3? arrowPos = null);
    void RemoveStationaryGuide(MapItem mapItem);
    bool HasStationaryGuide(MapItem mapItem);

    /// <summary>An arrow beside a button, there at once. A tap on it counts as a tap on the button, and hides the arrow.</summary>
    /// <param name="button">What it points at.</param>
    /// <param name="rotation">The arrow points down by itself.</param>
    /// <param name="offset">From the middle of the button, as a share of its size.</param>
    void AddStationaryUIGuide(Button button, Quaternion rotation, Vector3 offset);
    void RemoveStationaryUIGuide(Button button);
    bool HasStationaryUIGuide(Button button);

    /// <summary>The player reads about one thing: arrows over others would lead them astray.</summary>
    /// <param name="mapItem">Keeps its arrow; none: all do.</param>
    void PointOnlyAt(MapItemDefinition? mapItem);

    void HideAll();

    /// <summary>Also those that have hidden themselves.</summary>
    void ShowAll();
}

public static class StationaryGuideExtensions
{
    /// <summary>An arrow as long as the thing calls.</summary>
    /// <param name="guides">The arrows.</param>
    /// <param name="mapItem">What it points at.</param>
    /// <param name="isCalling">False: it has none, or loses the one that it had.</param>
    /// <param name="arrowPrefab">The arrow; none: the usual one.</param>
    public static void ShowStationaryGuide(
        this IStationaryGuideManager guides, MapItem mapItem, bool isCalling, ITemplate? arrowPrefab = null)
    {
        if (isCalling) guides.AddStationaryGuide(mapItem, arrowPrefab);
        else guides.RemoveStationaryGuide(mapItem);
    }
}
