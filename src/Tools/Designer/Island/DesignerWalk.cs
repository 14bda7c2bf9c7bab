using BrindleCove.Game.Decorations.Items;
using BrindleCove.Game.Map.Clearing;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Navigation;
using BrindleCove.Game.Map.TimerItems;

namespace BrindleCove.Tools.Designer.Island;

/// <summary>One walks over the island as players will, only faster: what can be cleared goes at the first tap.</summary>
public sealed class DesignerWalk : Component
{
    [Inject] private readonly IMapItemRemoveManager _mapItemRemoveManager = null!;
    [Inject] private readonly INavigationManager _navigationManager = null!;
    [Inject] private readonly IMapItemRequirementChecker _requirementChecker = null!;

    /// <summary>Somebody could stand beside it.</summary>
    public bool Reaches(MapItemDefinition definition) => _navigationManager.CanReach(definition);

    protected override void OnStart()
    {
        // They would ask for a price or open a window.
        foreach (var handler in Scenes.All<BasicMapItemInteractionHandler>()) handler.Enabled = false;
        foreach (var handler in Scenes.All<BuildingInteractionHandler>()) handler.TakesTaps = false;
        foreach (var handler in Scenes.All<TimerMapItemInteractionHandler>()) handler.Enabled = false;
        foreach (var handler in Scenes.All<MainDecorationItemInteractionHandler>()) handler.Enabled = false;
        Listen<MapItemTouchSuccessSignal>(signal => Touch(signal.MapItem));
    }

    /// <summary>What opens from afar in play, such as ice on a lake, is cleared here like a tree.</summary>
    public void Touch(MapItem item)
    {
        var type = item.Definition.ItemType;
        if ((type.IsBasicMapItem() || type.IsTimerMapItem() || type.IsRemoteAltered()) && Reaches(item.Definition)
            && _requirementChecker.IsLevelRequirementReady(item.Definition))
            _mapItemRemoveManager.TryRemoveMapItem(item, isApplicationQuiting: false, partialRemovable: false);
    }
}
