/*
 * Holds the records of a save as public fields and finds them by name through reflection. The
 * static tables are built once from the fields whose type derives from SerializableData, and a
 * keyword is simply the name of such a field. GetData and SetData both look it up through FieldOf.
 * After deserialization the hook calls Parse, which has each record read its own texts.
 */
using System.Reflection;
using BrindleCove.Framework.Data.Records;

namespace BrindleCove.Framework.Data;

/// <summary>The save document of one player. Its fields, in their order, are the file format.</summary>
public sealed class PelkoDataModel : ISerializationHooks
{
    /// <summary>
    /// Static fields are set in the order they are written, so this one has to stand before the
    /// tables made from it. The type check leaves out the sum, the user id and the two fields that
    /// tell the state of the save.
    /// </summary>
    private static readonly FieldInfo[] RecordFields =
        [.. typeof(PelkoDataModel).GetFields().Where(field => field.FieldType.IsSubclassOf(typeof(SerializableData)))];

    /// <summary>
    /// Renaming a field renames its keyword, too: "Common" finds the WispCommonData only as long as
    /// the field is called that.
    /// </summary>
    private static readonly Dictionary<string, FieldInfo> FieldsByKeyword = RecordFields.ToDictionary(field => field.Name);

    internal static readonly string[] Keywords = [.. RecordFields.Select(field => field.Name)];
    internal static readonly Dictionary<string, Type> Types = RecordFields.ToDictionary(field => field.Name, field => field.FieldType);

    /// <summary>See <see cref="Saving.SaveSum"/>. It must come first.</summary>
    public string? Sum;

    public string? AppUserId;

    /// <summary>Which state of the save this is: see <see cref="Saving.SavePoint"/>.</summary>
    public string? SaveLine;
    public long SaveNumber;

    /// <summary>
    /// Each record starts out as an empty one, so a document whose text lacks a field still has a
    /// record to give for it.
    /// </summary>
    public WispCommonData Common = new();
    public WispInventoryData Inventory = new();
    public WispMapClearDictData MapClearDict = new();
    public WispMapPlacementsDictData MapPlacementsDict = new();
    public WispStoryQuestsData StoryQuests = new();
    public WispClaimableMapItemsByMapData ClaimableMapItemsByMap = new();
    public WispRestorationsByMapData RestorationsByMap = new();
    public WispCharacterLastStatesByMapData CharacterLastStatesByMap = new();
    public WispExpeditionsData Expeditions = new();
    public WispCameraLastStatesByMapData CameraLastStatesByMap = new();
    public WispProductionsByMapData ProductionsByMap = new();
    public WispFurnacesByMapData FurnacesByMap = new();
    public WispFarmsByMapData FarmsByMap = new();
    public WispAnimalBuildingsByMapData AnimalBuildingsByMap = new();
    public WispMerchantsByMapData MerchantsByMap = new();
    public WispCargoPortsByMapData CargoPortsByMap = new();
    public WispTavernsByMapData TavernsByMap = new();
    public WispMinesByMapData MinesByMap = new();
    public WispCustomStatesByMapData CustomStatesByMap = new();
    public WispDailyGiftData DailyGift = new();
    public WispEncountersByMapData EncountersByMap = new();
    public WispUnlockCollectionData UnlockCollection = new();
    public WispNoLongerEssentialMapItemsData NoLongerEssentialMapItems = new();
    public WispEventGroupData EventGroup = new();
    public WispEventData Event = new();
    public WispGoldPassEventData GoldPassEvent = new();
    public WispTreeFarmsByMapData TreeFarmsByMap = new();
    public WispEnergyCapacityData EnergyCapacity = new();
    public WispSideQuestsByMapData SideQuestsByMap = new();
    public WispBuffsData Buffs = new();
    public WispSpecialOffersData SpecialOffers = new();
    public WispDecorationData Decoration = new();
    public WispRewardedAdsData RewardedAds = new();
    public WispTournamentsData Tournaments = new();
    public WispSailBuildingsData SailBuildings = new();
    public WispPeriodicQuestEventData PeriodicQuestEvent = new();
    public WispRemoteMapItemsByMapData RemoteMapItemsByMap = new();
    public WispWildLifeData WildLife = new();
    public WispNaturalElementStateByMapData NaturalElementStateByMap = new();
    public WispCascadesData Cascades = new();
    public WispGeneralUnlocksData GeneralUnlocks = new();
    public WispSpendGainsData SpendGains = new();
    public WispMergeGameData MergeGame = new();
    public WispTimerMapItemsData TimerMapItems = new();
    public WispAppInfoData AppInfo = new();
    public WispSettingsData Settings = new();
    public WispQuestsData Quests = new();
    public WispTimeEntryData TimeEntry = new();
    public WispPaymentData Payment = new();
    public WispBadgeData Badge = new();
    public WispChainOfferData ChainOffer = new();
    public WispRemoteConfigSyncListData RemoteConfigSyncList = new();
    public WispFormerTurnsData FormerTurns = new();

    /// <summary>
    /// Hands out the record itself and not a copy: whoever changes it changes this document.
    /// </summary>
    public SerializableData GetData(string keyword) => (SerializableData)FieldOf(keyword).GetValue(this)!;

    public void SetData<T>(string keyword, T record) where T : SerializableData
    {
        // A null record would break GetData, which promises one, and Parse, which calls each.
        ArgumentNullException.ThrowIfNull(record);
        // The compiler checks only that T is some record. One of another type than the field's is
        // refused here, at run time, with an ArgumentException.
        FieldOf(keyword).SetValue(this, record);
    }

    /// <summary>After reading: the records then hold what their texts say.</summary>
    public void Parse()
    {
        foreach (var keyword in Keywords) GetData(keyword).Parse();
    }

    /// <summary>
    /// Implemented explicitly, so it is reached only through the interface; other callers use
    /// Parse.
    /// </summary>
    void ISerializationHooks.OnAfterDeserialize() => Parse();

    /// <summary>
    /// An unknown keyword throws and is named in the message, so a misspelt one does not pass for
    /// an empty record.
    /// </summary>
    private static FieldInfo FieldOf(string keyword) =>
        FieldsByKeyword.GetValueOrDefault(keyword)
            ?? throw new ArgumentOutOfRangeException(nameof(keyword), keyword, "No such save record");
}
