/*
 * Answers whether something on the map can still give certain goods, with yes or no and without
 * changing anything. Yields judges a single building or encounter, TryFindInMultiStateItem a place
 * that becomes one thing after the other, and Grows a bed. The first two share the rule for
 * restoration: a building's stages are read from its kind, the stage it has reached from the item
 * on the map, and only rewards from there on count.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Game.Buildings;
using BrindleCove.Game.Buildings.Farming;
using BrindleCove.Game.Buildings.Restoration;
using BrindleCove.Game.Buildings.TreeFarms;
using BrindleCove.Game.Common.Encounters;
using BrindleCove.Game.Common.Hints;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Items.Infos;
using BrindleCove.Game.Map.SubItems;

namespace BrindleCove.Game.Quests.Hints;

/// <summary>Knows of every building and animal of the map whether it can yield some goods.</summary>
public sealed class GoodsSources
{
    /// <summary>
    /// Asked one after the other until one brings the goods. If none does, a building can still
    /// pass by the rewards of its restoration.
    /// </summary>
    [Inject] private readonly List<IGoodsSource> _sources = null!;
    [Inject] private readonly IBuildingInfoManager _infos = null!;
    [Inject] private readonly IRestorationManager _restorationManager = null!;
    [Inject] private readonly IFarmManager _farmManager = null!;
    [Inject] private readonly ITreeFarmManager _treeFarmManager = null!;
    [Inject] private readonly IEncounterProgress _encounters = null!;
    [Inject] private readonly MapItemInfoManager _mapItemInfoManager = null!;
    /// <summary>
    /// Its list of ruins must begin with the one that stands there now, because TryFindInRuins
    /// gives the place's present stage to number 0 and stage 0 to the rest. With the place at stage
    /// 2, the first ruin leaves out two stages and the second none.
    /// </summary>
    [Inject] private readonly ISubItemResolverGenerator _subItems = null!;

    public bool Yields(MapItemDefinition item, int goods)
    {
        // Encounters are settled here, before the test for buildings, and never reach the sources.
        if (item.ItemType == MapItemType.Encounter) return TryFindInEncounter(item, goods);
        return item.ItemType.IsBuilding()
            && (_sources.Exists(source => source.Brings(item, goods)) || TryFindInRestorableBuildingInfo(item, goods));
    }

    /// <summary>What stands on this place now can still give them, or something that comes after it.</summary>
    public bool TryFindInMultiStateItem(MapItemDefinition place, int goods) =>
        _subItems.GetIncompletedEncountersResolver(null).Resolve(place).Exists(kind => _encounters.Gives(kind.Subtype, goods))
        || TryFindInRuins(place, goods)
        || _subItems.GetUnclearedSubItemsResolver(kind => kind.Type.IsBasicMapItem()).Resolve(place)
            .Exists(kind => _mapItemInfoManager.GetInfo(kind.Type, kind.Subtype)
                ?.HasRewardInBaseRewards(ExchangeType.ResourceItem, goods) == true);

    /// <summary>It grows there. Beds aren't graded by the way that leads to them.</summary>
    public bool Grows(MapItemDefinition bed, int goods) => TryFindInFarmBuilding(bed, goods) || TryFindInTreeFarmBed(bed, goods);

    private bool TryFindInFarmBuilding(MapItemDefinition bed, int goods) =>
        bed.ItemType == MapItemType.FarmBuilding && _farmManager.IsProductOfFarm(goods, bed.ItemSubType);

    /// <summary>
    /// Asks about this very bed, whereas a farm building is judged by its subtype alone.
    /// </summary>
    private bool TryFindInTreeFarmBed(MapItemDefinition bed, int goods) =>
        bed.ItemType == MapItemType.TreeFarmBed && _treeFarmManager.CanBear(bed, goods);

    /// <summary>
    /// Completion belongs to the item on the map, the gifts to its subtype: a completed encounter
    /// gives nothing, though another of its kind still may.
    /// </summary>
    private bool TryFindInEncounter(MapItemDefinition item, int goods) =>
        !_encounters.IsEncounterCompleted(item) && _encounters.Gives(item.ItemSubType, goods);

    /// <summary>Only the stages count that are still to come.</summary>
    private bool TryFindInRestorableBuildingInfo(MapItemDefinition item, int goods) =>
        !_restorationManager.IsRestorationFinished(item)
            && IsGivenByStages(item.ItemSubType, _restorationManager.GetRestorationStage(item), goods);

    /// <summary>Only the first of them can be mended in part.</summary>
    private bool TryFindInRuins(MapItemDefinition place, int goods) => _subItems.GetUnFinishedRestorablesResolver(null).Resolve(place)
        .Where((ruin, number) => IsGivenByStages(ruin.Subtype, number == 0 ? _restorationManager.GetRestorationStage(place) : 0, goods))
        .Any();

    /// <summary>
    /// The first stage counts from zero, so 0 takes in all of them, and a number past the last
    /// leaves none. A kind without restoration info yields null, which the comparison with true
    /// turns into false.
    /// </summary>
    private bool IsGivenByStages(string buildingType, int firstStage, int goods) =>
        _infos.GetRestorableBuildingInfo(buildingType)?.RestorationRequirements.Skip(firstStage)
            .Any(stage => stage.Rewards.HasGoods(goods)) == true;
}
