/*
 * Tells whether an item asks for something and whether that is met, using the item's info. Only
 * the level check can fail; the other readiness checks agree without looking.
 */
using BrindleCove.Game.Common.Hints;
using BrindleCove.Game.Map.Clearing;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Items.Infos;

namespace BrindleCove.Tools.Designer.Island;

/// <summary>A designer has everything. Only what isn't released yet stays closed.</summary>
public sealed class MapDesignerMapItemRequirementChecker : IMapItemRequirementChecker
{
    [Inject] private readonly MapItemInfoManager _mapItemInfoManager = null!;

    /// <summary>Unlike in the game: what only costs gems asks for nothing here.</summary>
    public bool HasRequirement(MapItemDefinition mapItemDefinition) => _mapItemInfoManager.GetInfo(mapItemDefinition) is { } info
        && (info.EnergyRequirement > 0 || info.LevelRequirement > 0 || info.NeededGoods != null
            || info.QuestIdRequirement > 0 || info.AdRequirement);

    /// <summary>
    /// The comparison is strict: a level equal to NotReleasedLevel is already closed, one below it
    /// is open. An item without info counts as level 0.
    /// </summary>
    public bool IsLevelRequirementReady(MapItemDefinition mapItemDefinition) =>
        (_mapItemInfoManager.GetInfo(mapItemDefinition)?.LevelRequirement ?? 0) < IQuestRequirementSearcher.NotReleasedLevel;

    /// <summary>
    /// True even where the level check above says no, so a caller that must keep unreleased items
    /// closed has to ask IsLevelRequirementReady as well.
    /// </summary>
    public bool IsRequirementReady(MapItemDefinition mapItemDefinition) => true;
    public bool IsEnergyRequirementReady(MapItemDefinition mapItemDefinition) => true;
    public bool IsInventoryItemRequirementReady(MapItemDefinition mapItemDefinition) => true;
    public bool IsSearchItemRequirementReady(MapItemDefinition mapItemDefinition) => true;
}
