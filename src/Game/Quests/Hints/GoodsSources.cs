using BrindleCove.Framework.Data;
using BrindleCove.Game.Buildings;
using BrindleCove.Game.Buildings.Animals;
using BrindleCove.Game.Buildings.CargoPort;
using BrindleCove.Game.Buildings.Claimables;
using BrindleCove.Game.Buildings.Farming;
using BrindleCove.Game.Buildings.Furnaces;
using BrindleCove.Game.Buildings.Merchant;
using BrindleCove.Game.Buildings.Mines;
using BrindleCove.Game.Buildings.Production;
using BrindleCove.Game.Buildings.Restoration;
using BrindleCove.Game.Buildings.Taverns;
using BrindleCove.Game.Buildings.TreeFarms;
using BrindleCove.Game.Encounters;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Items.Infos;
using BrindleCove.Game.Map.SubItems;

namespace BrindleCove.Game.Quests.Hints;

/// <summary>Knows of every building and animal of the map whether it can yield some goods.</summary>
public sealed class GoodsSources
{
    [Inject] private readonly IBuildingInfoManager _infos = null!;
    [Inject] private readonly IRestorationManager _restorationManager = null!;
    [Inject] private readonly IClaimableManager _claimableManager = null!;
    [Inject] private readonly IFarmManager _farmManager = null!;
    [Inject] private readonly ITreeFarmManager _treeFarmManager = null!;
    [Inject] private readonly ITavernManager _tavernManager = null!;
    [Inject] private readonly IEncounterManager _encounterManager = null!;
    [Inject] private readonly MapItemInfoManager _mapItemInfoManager = null!;
    [Inject] private readonly ISubItemResolverGenerator _subItems = null!;

    public bool Yields(MapItemDefinition item, int goods)
    {
        if (item.ItemType == MapItemType.Encounter)
            return !_encounterManager.IsEncounterCompleted(item) && IsGivenByEncounter(item.ItemSubType, goods);
        if (!item.ItemType.IsBuilding() || IsSpent(item)) return false;
        return Makes(item, goods) || GivesWhenMended(item, goods);
    }

    /// <summary>Something that is still to come on this place, after what stands there now.</summary>
    public bool IsWithin(MapItemDefinition place, int goods) =>
        _subItems.GetIncompletedEncountersResolver(null).Resolve(place).Exists(kind => IsGivenByEncounter(kind.Subtype, goods))
        || _subItems.GetUnFinishedRestorablesResolver(null).Resolve(place).Exists(kind => IsGivenByStages(kind.Subtype, 0, goods))
        || _subItems.GetUnclearedSubItemsResolver(kind => kind.Type.IsBasicMapItem()).Resolve(place)
            .Exists(kind => _mapItemInfoManager.GetInfo(kind.Type, kind.Subtype)?.HasRewardInBaseRewards(ExchangeType.ResourceItem, goods) == true);

    /// <summary>It grows there: the bed itself is shown, and none is better than another.</summary>
    public bool Grows(MapItemDefinition bed, int goods) =>
        (bed.ItemType == MapItemType.FarmBuilding && _farmManager.IsProductOfFarm(goods, bed.ItemSubType))
        || (bed.ItemType == MapItemType.TreeFarmBed && _treeFarmManager.IsProductOfTreeFarm(goods, bed.ItemSubType));

    private bool IsSpent(MapItemDefinition item) => item.ItemType == MapItemType.ClaimableBuilding && _claimableManager.IsClaimLimitReached(item);

    private bool Makes(MapItemDefinition item, int goods)
    {
        var type = item.ItemSubType;
        return item.ItemType switch
        {
            MapItemType.FarmPost => _farmManager.IsProductOfFarm(goods, _infos.GetFarmPostInfo(type).FarmBuildingType),
            MapItemType.TreeFarmPost => _treeFarmManager.IsProductOfTreeFarm(goods, _infos.GetTreeFarmPostInfo(type).TreeFarmBedType),
            MapItemType.ProductionBuilding => _infos.GetProductionBuildingInfo(type).Recipes.Exists(recipe => recipe.Product == goods),
            MapItemType.AnimalBuilding => _infos.GetAnimalBuildingInfo(type).Recipes.Exists(recipe => recipe.Product == goods || Holds(recipe.ExpirationRewards, goods)),
            MapItemType.MerchantBuilding => _infos.GetMerchantBuildingInfo(type).IsResourceItemInRewardPool(goods),
            MapItemType.CargoPortBuilding => _infos.GetCargoPortBuildingInfo(type).AllRewardResourceItems.Contains(goods),
            MapItemType.TavernBuilding => _tavernManager.IsTavernContainsReward(type, ExchangeType.ResourceItem, goods),
            MapItemType.FurnaceBuilding => Holds(_infos.GetFurnaceBuildingInfo(type).RandomRewards, goods)
                || _infos.GetFurnaceBuildingInfo(type).Prizes.Exists(prize => prize.Probability > 0 && Holds(_infos.GetFurnacePrizeInfo(prize.Type).BaseRewards, goods)),
            MapItemType.ClaimableBuilding => Holds(_infos.GetClaimableBuildingInfo(type).BaseRewards, goods)
                || _infos.GetClaimableBuildingInfo(type).BoosterInfos.Exists(booster => Holds(booster.BoostedRewards, goods)),
            MapItemType.MineBuilding => Holds(_infos.GetMineBuildingInfo(type).GetRewards(), goods),
            _ => false,
        };
    }

    /// <summary>Only the stages count that are still to come.</summary>
    private bool GivesWhenMended(MapItemDefinition item, int goods) =>
        !_restorationManager.IsRestorationFinished(item) && IsGivenByStages(item.ItemSubType, _restorationManager.GetRestorationStage(item), goods);

    private bool IsGivenByEncounter(string encounterType, int goods) => Holds(_encounterManager.GetEncounterInfo(encounterType).Rewards, goods);

    private bool IsGivenByStages(string buildingType, int firstStage, int goods) =>
        _infos.GetRestorableBuildingInfo(buildingType)?.RestorationRequirements.Skip(firstStage).Any(stage => Holds(stage?.Rewards ?? [], goods)) == true;

    private static bool Holds(IEnumerable<ExchangeData> rewards, int goods) =>
        rewards.Any(reward => reward.Type == ExchangeType.ResourceItem && reward.SubType == goods);
}
