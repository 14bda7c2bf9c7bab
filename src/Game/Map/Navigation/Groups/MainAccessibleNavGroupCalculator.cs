/*
 * Judges items for the flood fill of the base class: an item is crossed if it is navigatable, not
 * locked by a quest and, when basic, within the player's level. Whether a building is whole isn't
 * asked here. Heirs build stricter rules from the same two checks.
 */
using BrindleCove.Game.Map.Clearing;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;

namespace BrindleCove.Game.Map.Navigation.Groups;

/// <summary>What can be opened at all, at this point of the story and on this level.</summary>
public class MainAccessibleNavGroupCalculator : MainNavigationGroupCalculator
{
    [Inject] protected readonly IMapItemRequirementChecker MapItemRequirementChecker = null!;

    public override NavigationGroupType GetNavGroup() => NavigationGroupType.Accessible;

    public override bool GetMapItemEligibility(UnifiedMapDataModel mapModel, MapItemDefinition mapItemDefinition) =>
        IsOpenToPlayer(mapModel, mapItemDefinition) && (!mapItemDefinition.ItemType.IsBasicMapItem() || IsLevelMet(mapItemDefinition));

    /// <summary>
    /// Quest cells are looked at first, so MetaManager is asked only about items that overlap one.
    /// </summary>
    protected bool IsOpenToPlayer(UnifiedMapDataModel mapModel, MapItemDefinition definition) =>
        definition.IsNavigatable
            && !(mapModel.QuestCells.Overlaps(definition.Rect) && MetaManager.IsMapItemInteractionLockedByQuests(definition));

    protected bool IsLevelMet(MapItemDefinition definition) => MapItemRequirementChecker.IsLevelRequirementReady(definition);
}
