namespace BrindleCove.Framework.Data;

/// <summary>
/// The keywords of the save, and the records that the running game works with. A keyword is the name of its field in
/// <see cref="PelkoDataModel"/>, of the record's type and of the cloud document.
/// </summary>
public static class WispDataConstants
{
    public const string WISPDATA_KEYWORD_COMMON = "Common";
    public const string WISPDATA_KEYWORD_INVENTORY = "Inventory";
    public const string WISPDATA_KEYWORD_MAPCLEARDICT = "MapClearDict";
    public const string WISPDATA_KEYWORD_MAPPLACEMENTSDICT = "MapPlacementsDict";
    public const string WISPDATA_KEYWORD_STORYQUESTS = "StoryQuests";
    public const string WISPDATA_KEYWORD_CLAIMABLEMAPITEMSBYMAP = "ClaimableMapItemsByMap";
    public const string WISPDATA_KEYWORD_RESTORATIONSBYMAP = "RestorationsByMap";
    public const string WISPDATA_KEYWORD_CHARACTERLASTSTATESBYMAP = "CharacterLastStatesByMap";
    public const string WISPDATA_KEYWORD_EXPEDITIONS = "Expeditions";
    public const string WISPDATA_KEYWORD_CAMERALASTSTATESBYMAP = "CameraLastStatesByMap";
    public const string WISPDATA_KEYWORD_PRODUCTIONSBYMAP = "ProductionsByMap";
    public const string WISPDATA_KEYWORD_FURNACESBYMAP = "FurnacesByMap";
    public const string WISPDATA_KEYWORD_FARMSBYMAP = "FarmsByMap";
    public const string WISPDATA_KEYWORD_ANIMALBUILDINGSBYMAP = "AnimalBuildingsByMap";
    public const string WISPDATA_KEYWORD_MERCHANTSBYMAP = "MerchantsByMap";
    public const string WISPDATA_KEYWORD_CARGOPORTSBYMAP = "CargoPortsByMap";
    public const string WISPDATA_KEYWORD_TAVERNSBYMAP = "TavernsByMap";
    public const string WISPDATA_KEYWORD_MINESBYMAP = "MinesByMap";
    public const string WISPDATA_KEYWORD_CUSTOMSTATESBYMAP = "CustomStatesByMap";
    public const string WISPDATA_KEYWORD_DAILYGIFT = "DailyGift";
    public const string WISPDATA_KEYWORD_ENCOUNTERSBYMAP = "EncountersByMap";
    public const string WISPDATA_KEYWORD_UNLOCKCOLLECTION = "UnlockCollection";
    public const string WISPDATA_KEYWORD_NOLONGERESSENTIALMAPITEMS = "NoLongerEssentialMapItems";
    public const string WISPDATA_KEYWORD_EVENTGROUP = "EventGroup";
    public const string WISPDATA_KEYWORD_EVENT = "Event";
    public const string WISPDATA_KEYWORD_GOLDPASSEVENT = "GoldPassEvent";
    public const string WISPDATA_KEYWORD_TREEFARMSBYMAP = "TreeFarmsByMap";
    public const string WISPDATA_KEYWORD_ENERGYCAPACITY = "EnergyCapacity";
    public const string WISPDATA_KEYWORD_SIDEQUESTSBYMAP = "SideQuestsByMap";
    public const string WISPDATA_KEYWORD_BUFFS = "Buffs";
    public const string WISPDATA_KEYWORD_SPECIALOFFERS = "SpecialOffers";
    public const string WISPDATA_KEYWORD_DECORATION = "Decoration";
    public const string WISPDATA_KEYWORD_REWARDEDADS = "RewardedAds";
    public const string WISPDATA_KEYWORD_TOURNAMENTS = "Tournaments";
    public const string WISPDATA_KEYWORD_SAILBUILDINGS = "SailBuildings";
    public const string WISPDATA_KEYWORD_PERIODICQUESTEVENT = "PeriodicQuestEvent";
    public const string WISPDATA_KEYWORD_REMOTEMAPITEMSBYMAP = "RemoteMapItemsByMap";
    public const string WISPDATA_KEYWORD_WILDLIFE = "WildLife";
    public const string WISPDATA_KEYWORD_NATURALELEMENTSTATEBYMAP = "NaturalElementStateByMap";
    public const string WISPDATA_KEYWORD_CASCADES = "Cascades";
    public const string WISPDATA_KEYWORD_GENERALUNLOCKS = "GeneralUnlocks";
    public const string WISPDATA_KEYWORD_SPENDGAINS = "SpendGains";
    public const string WISPDATA_KEYWORD_MERGEGAME = "MergeGame";
    public const string WISPDATA_KEYWORD_TIMERMAPITEMS = "TimerMapItems";
    public const string WISPDATA_KEYWORD_APPINFO = "AppInfo";
    public const string WISPDATA_KEYWORD_SETTINGS = "Settings";
    public const string WISPDATA_KEYWORD_QUESTS = "Quests";
    public const string WISPDATA_KEYWORD_TIMEENTRY = "TimeEntry";
    public const string WISPDATA_KEYWORD_PAYMENT = "Payment";
    public const string WISPDATA_KEYWORD_BADGE = "Badge";
    public const string WISPDATA_KEYWORD_CHAINOFFER = "ChainOffer";
    public const string WISPDATA_KEYWORD_REMOTECONFIGSYNCLIST = "RemoteConfigSyncList";
    public const string WISPDATA_KEYWORD_FORMERTURNS = "FormerTurns";

    /// <summary>All keywords, in the order in which the save holds them.</summary>
    public static readonly IReadOnlyList<string> dataSyncKeywords = PelkoDataModel.Keywords;

    public static readonly IReadOnlyDictionary<string, Type> typeDict = PelkoDataModel.Types;

    private static readonly PerGame<Dictionary<string, SerializableData>> LiveRecords = new(NewRecords);

    /// <summary>The records of the running game. Only the data manager and the restart of the game replace them.</summary>
    public static Dictionary<string, SerializableData> dataDict => LiveRecords.Value;

    /// <summary>Puts a new, empty record under every keyword.</summary>
    public static void ResetRecords()
    {
        foreach (var (keyword, record) in NewRecords()) dataDict[keyword] = record;
    }

    private static Dictionary<string, SerializableData> NewRecords() =>
        dataSyncKeywords.ToDictionary(keyword => keyword, keyword => SerializableData.Create(typeDict[keyword]));
}
