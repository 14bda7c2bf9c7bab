using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Map.Items.Definitions;
using static BrindleCove.Game.Common.Deeds.TaskParameterConstants;

namespace BrindleCove.ContentTools.Checks.Story;

/// <summary>What each type of task says of its target. A task with a word too many or too few never counts anything.</summary>
internal static class TaskParameters
{
    private static readonly string[] Kind = [MAP_ITEM_TYPE, MAP_ITEM_SUB_TYPE];
    private static readonly string[] KindOnMap = [MAP_INDEX, .. Kind];
    private static readonly string[] Cell = [MAP_INDEX, X, Y];
    private static readonly string[] KindsOnMap = [MAP_INDEX, MAP_ITEM_TYPE, MAP_ITEM_SUB_TYPE_MULTIPLE];

    public static readonly IReadOnlyDictionary<TaskType, string[]> Of = new Dictionary<TaskType, string[]>
    {
        [TaskType.EnergyCapacityUpgrade] = [],
        [TaskType.InventoryUpgrade] = [],
        [TaskType.PlaySlot] = [],
        [TaskType.WatchAd] = [],
        [TaskType.DailyLogin] = [],
        [TaskType.MakePurchase] = [],
        [TaskType.HelpClanmate] = [],
        [TaskType.CompleteMergeOrder] = [],
        [TaskType.ClearAnyMapItem] = [MAP_INDEX],
        [TaskType.GoToExpedition] = [MAP_INDEX],
        [TaskType.ClearMapItemType] = [MAP_ITEM_TYPE],
        [TaskType.ClearMapItem] = Kind,
        [TaskType.CompleteAnyTavernOrderXTimes] = Kind,
        [TaskType.CompleteTavernRewardTrackXTimes] = Kind,
        [TaskType.LoadBarrel] = Kind,
        [TaskType.SendShip] = Kind,
        [TaskType.Upgrade] = Kind,
        [TaskType.BuyShip] = KindOnMap,
        [TaskType.CompleteEncounter] = KindOnMap,
        [TaskType.RestoreMapItem] = KindOnMap,
        [TaskType.PartialRestoreMapItem] = KindOnMap,
        [TaskType.RevealMapItem] = KindOnMap,
        [TaskType.UpgradeSail] = KindOnMap,
        [TaskType.InteractMapItem] = KindOnMap,
        [TaskType.CraftInBuilding] = KindOnMap,
        [TaskType.ClearPosition] = Cell,
        [TaskType.RevealPosition] = Cell,
        [TaskType.CollectResourceItem] = [RESOURCE_ITEM_TYPE],
        [TaskType.CraftResourceItem] = [RESOURCE_ITEM_TYPE],
        [TaskType.FeedAnimal] = [RESOURCE_ITEM_TYPE],
        [TaskType.HaveResourceItem] = [RESOURCE_ITEM_TYPE],
        [TaskType.Plant] = [RESOURCE_ITEM_TYPE],
        [TaskType.StartProduction] = [RESOURCE_ITEM_TYPE, .. Kind],
        [TaskType.BuyFarm] = [MAP_ITEM_SUB_TYPE],
        [TaskType.GainEnergy] = [MAP_ITEM_SUB_TYPE],
        [TaskType.RestoreMapItemMultiple] = KindsOnMap,
        [TaskType.ClearMapItemMultiple] = KindsOnMap,
        [TaskType.ClaimFromClaimableBuilding] = [MAP_INDEX, MAP_ITEM_SUB_TYPE_MULTIPLE],
        [TaskType.BuyAnimal] = [ANIMAL_TYPE],
        [TaskType.CompleteOrder] = [MERCHANT_TYPE],
        [TaskType.HaveDecorationItem] = [DECORATION_ITEM_TYPE],
        [TaskType.PlaceDecoration] = [DECORATION_SLOT_ID, DECORATION_ITEM_TYPE],
    };

    /// <summary>Only things of this kind count, whether the task names it or not.</summary>
    public static readonly IReadOnlyDictionary<TaskType, MapItemType> KindOf = new Dictionary<TaskType, MapItemType>
    {
        [TaskType.BuyFarm] = MapItemType.FarmBuilding,
        [TaskType.GainEnergy] = MapItemType.FurnaceBuilding,
        [TaskType.CompleteOrder] = MapItemType.MerchantBuilding,
        [TaskType.ClaimFromClaimableBuilding] = MapItemType.ClaimableBuilding,
        [TaskType.CompleteAnyTavernOrderXTimes] = MapItemType.TavernBuilding,
        [TaskType.CompleteTavernRewardTrackXTimes] = MapItemType.TavernBuilding,
        [TaskType.LoadBarrel] = MapItemType.CargoPortBuilding,
        [TaskType.SendShip] = MapItemType.CargoPortBuilding,
        [TaskType.BuyShip] = MapItemType.CargoPortBuilding,
        [TaskType.Upgrade] = MapItemType.ProductionBuilding,
        [TaskType.StartProduction] = MapItemType.ProductionBuilding,
        [TaskType.UpgradeSail] = MapItemType.SailBuilding,
        [TaskType.CompleteEncounter] = MapItemType.Encounter,
    };

    /// <summary>What it may say besides: a customer who wants just this, or the one thing that is meant.</summary>
    public static readonly IReadOnlyDictionary<TaskType, string> Optional = new Dictionary<TaskType, string>
    {
        [TaskType.CompleteOrder] = RESOURCE_ITEM_TYPE,
        [TaskType.InteractMapItem] = MAP_ITEM_DEFINITION_ID,
    };

    /// <summary>
    /// All that the story asks for on expeditions, so that the machine player of the tools can play them through: what it has a job for,
    /// and the journey, which needs none.
    /// </summary>
    public static readonly IReadOnlyList<TaskType> OnExpeditions =
    [
        TaskType.ClearMapItem, TaskType.ClearPosition, TaskType.CollectResourceItem, TaskType.CompleteEncounter, TaskType.CraftResourceItem,
        TaskType.GoToExpedition, TaskType.HaveDecorationItem, TaskType.HaveResourceItem, TaskType.InteractMapItem, TaskType.Plant,
        TaskType.RestoreMapItem, TaskType.RevealMapItem, TaskType.RevealPosition, TaskType.StartProduction, TaskType.Upgrade,
    ];

    /// <summary>
    /// A story may ask for it. Of the others the checker knows neither what must stay locked until their quest begins, nor what they cost.
    /// </summary>
    public static bool IsForStories(TaskType type) =>
        type is not (TaskType.ClearMapItemMultiple or TaskType.RestoreMapItemMultiple or TaskType.PartialRestoreMapItem);

    /// <summary>The game takes the name as it stands: with a blank behind it, or as a number, it would never count anything.</summary>
    public static bool TryRead(string name, out TaskType type) =>
        Enum.TryParse(name, out type) && type.ToString() == name && Of.ContainsKey(type);

    /// <summary>For each one there must be another thing on the islands. The others count what is done with a single one.</summary>
    public static bool CountsThings(TaskType type) =>
        type is TaskType.ClearMapItem or TaskType.ClearMapItemMultiple or TaskType.RestoreMapItem or TaskType.RestoreMapItemMultiple
            or TaskType.CompleteEncounter;

    public static bool Clears(TaskType type) => type is TaskType.ClearMapItem or TaskType.ClearMapItemType or TaskType.ClearMapItemMultiple;

    /// <summary>Whoever has done it finds nothing more to do.</summary>
    public static bool IsDoneForGood(TaskType type) =>
        type is TaskType.BuyFarm or TaskType.BuyShip or TaskType.Upgrade or TaskType.UpgradeSail or TaskType.InventoryUpgrade
            or TaskType.EnergyCapacityUpgrade or TaskType.RestoreMapItem or TaskType.RestoreMapItemMultiple
            or TaskType.PartialRestoreMapItem or TaskType.CompleteEncounter or TaskType.ClearPosition or TaskType.RevealPosition
            or TaskType.RevealMapItem or TaskType.HaveDecorationItem;

    /// <summary>They ask for a single deed, however often it is reported. Of ships only one may be left to buy.</summary>
    public static bool CountsOnce(TaskType type) =>
        type is TaskType.GoToExpedition or TaskType.RevealPosition or TaskType.RevealMapItem or TaskType.InteractMapItem
            or TaskType.ClearPosition or TaskType.PlaceDecoration or TaskType.BuyShip;
}
