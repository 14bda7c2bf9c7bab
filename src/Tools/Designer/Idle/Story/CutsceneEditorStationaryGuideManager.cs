/*
 * Takes requests for arrows over map items and buttons and drops them. Since nothing is kept, both
 * checks answer false even right after an add, and hiding, showing or removing has nothing to work
 * on.
 */
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Story.Guides;

namespace BrindleCove.Tools.Designer.Idle.Story;

/// <summary>Nothing on the island calls for a tap: arrows would stand in the scenes.</summary>
public sealed class CutsceneEditorStationaryGuideManager : Component, IStationaryGuideManager
{
    /// <summary>
    /// The click action is dropped together with the arrow, so it is never called from here.
    /// </summary>
    public void AddStationaryGuide(MapItem? mapItem, ITemplate? template = null, Action? onClick = null, Vector3? worldPosition = null) { }
    public void RemoveStationaryGuide(MapItem mapItem) { }
    public bool HasStationaryGuide(MapItem mapItem) => false;
    public void AddStationaryUIGuide(Button button, Quaternion rotation, Vector3 offset) { }
    public void RemoveStationaryUIGuide(Button button) { }
    public bool HasStationaryUIGuide(Button button) => false;
    public void PointOnlyAt(MapItemDefinition? mapItem) { }
    public void HideAll() { }
    public void ShowAll() { }
}
