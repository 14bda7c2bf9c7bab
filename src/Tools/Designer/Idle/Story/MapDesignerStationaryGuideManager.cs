/*
 * Wraps another arrow manager, which keeps the arrows, and passes most calls straight on to it.
 * Two things differ: an arrow is added only over an item that is given and has none yet, and an
 * arrow that comes without a click action gets Tap, which may finish a restoration stage instead
 * of passing the tap on.
 */
using BrindleCove.Framework.Content.Configuration;
using BrindleCove.Game.Buildings.Restoration;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Story.Guides;

namespace BrindleCove.Tools.Designer.Idle.Story;

/// <summary>The usual arrows over things. With a setting that content leaves off, a tap mends a ruin by a stage, also from afar.</summary>
public sealed class MapDesignerStationaryGuideManager : Component, IStationaryGuideManager
{
    private const string InstantKey = "RestorableItem.Restore.Instant";

    /// <summary>
    /// Injected by its concrete type, because the interface is what this class implements itself.
    /// </summary>
    [Inject] private readonly StationaryGuideManager _arrows = null!;
    [Inject] private readonly IRestorationManager _restorationManager = null!;
    [Inject] private readonly ConfigurationManager _configurationManager = null!;

    /// <summary>The first arrow over a thing stays, whatever else is asked for.</summary>
    public void AddStationaryGuide(MapItem? mapItem, ITemplate? template = null, Action? onClick = null, Vector3? worldPosition = null)
    {
        // A second request for the same item is dropped with its template, action and position. A
        // given onClick replaces Tap wholly, so the instant restoration works only for arrows that
        // were added without one.
        if (mapItem != null && !HasStationaryGuide(mapItem))
            _arrows.AddStationaryGuide(mapItem, template, onClick ?? (() => Tap(mapItem)), worldPosition);
    }

    public void RemoveStationaryGuide(MapItem mapItem) => _arrows.RemoveStationaryGuide(mapItem);
    public bool HasStationaryGuide(MapItem mapItem) => _arrows.HasStationaryGuide(mapItem);
    public void AddStationaryUIGuide(Button button, Quaternion rotation, Vector3 offset) =>
        _arrows.AddStationaryUIGuide(button, rotation, offset);
    public void RemoveStationaryUIGuide(Button button) => _arrows.RemoveStationaryUIGuide(button);
    public bool HasStationaryUIGuide(Button button) => _arrows.HasStationaryUIGuide(button);
    public void PointOnlyAt(MapItemDefinition? mapItem) => _arrows.PointOnlyAt(mapItem);
    public void HideAll() => _arrows.HideAll();
    public void ShowAll() => _arrows.ShowAll();

    private void Tap(MapItem mapItem)
    {
        var isRuin = !_restorationManager.IsWhole(mapItem.Definition);
        // The setting is asked for at each tap on a ruin, not once when the arrow is added. Its
        // fallback is false, so without it a ruin is tapped like anything else.
        if (isRuin && _configurationManager.GetBoolConfiguration(InstantKey, false))
            _restorationManager.FinishRestorationStage(mapItem.Definition, payRequirementsImmediately: false);
        else _arrows.Tap(mapItem);
    }
}
