using System.Globalization;
using BrindleCove.Framework.Data.Records;

namespace BrindleCove.Framework.Data.SoftReset;

/// <summary>
/// Sends a player back to the beginning of the game. What stays is, among others, the account, the list of purchases, the settings, the
/// merge table and most of the live year.
/// </summary>
public static class SoftDataReset
{
    /// <summary>Stands in the save until the next start has told the player.</summary>
    public const string SOFT_DATA_RESET_BADGE_KEY = "SoftDataResetComplete";

    /// <summary>The group of the only timers that stay: there is one gift a day, whatever the player does.</summary>
    public const string DailyGifts = "DailyGiftManager";

    // Records of which nothing stays.
    private static readonly string[] Forgotten =
    [
        WispDataConstants.WISPDATA_KEYWORD_MAPCLEARDICT, WispDataConstants.WISPDATA_KEYWORD_MAPPLACEMENTSDICT,
        WispDataConstants.WISPDATA_KEYWORD_STORYQUESTS, WispDataConstants.WISPDATA_KEYWORD_RESTORATIONSBYMAP,
        WispDataConstants.WISPDATA_KEYWORD_CHARACTERLASTSTATESBYMAP, WispDataConstants.WISPDATA_KEYWORD_CAMERALASTSTATESBYMAP,
        WispDataConstants.WISPDATA_KEYWORD_PRODUCTIONSBYMAP, WispDataConstants.WISPDATA_KEYWORD_FURNACESBYMAP,
        WispDataConstants.WISPDATA_KEYWORD_FARMSBYMAP, WispDataConstants.WISPDATA_KEYWORD_ANIMALBUILDINGSBYMAP,
        WispDataConstants.WISPDATA_KEYWORD_MERCHANTSBYMAP, WispDataConstants.WISPDATA_KEYWORD_CARGOPORTSBYMAP,
        WispDataConstants.WISPDATA_KEYWORD_CUSTOMSTATESBYMAP, WispDataConstants.WISPDATA_KEYWORD_BADGE,
        WispDataConstants.WISPDATA_KEYWORD_ENCOUNTERSBYMAP, WispDataConstants.WISPDATA_KEYWORD_GENERALUNLOCKS,
        WispDataConstants.WISPDATA_KEYWORD_NOLONGERESSENTIALMAPITEMS, WispDataConstants.WISPDATA_KEYWORD_TAVERNSBYMAP,
        WispDataConstants.WISPDATA_KEYWORD_MINESBYMAP, WispDataConstants.WISPDATA_KEYWORD_CLAIMABLEMAPITEMSBYMAP,
        WispDataConstants.WISPDATA_KEYWORD_GOLDPASSEVENT, WispDataConstants.WISPDATA_KEYWORD_TREEFARMSBYMAP,
        WispDataConstants.WISPDATA_KEYWORD_ENERGYCAPACITY, WispDataConstants.WISPDATA_KEYWORD_SIDEQUESTSBYMAP,
        WispDataConstants.WISPDATA_KEYWORD_SPECIALOFFERS, WispDataConstants.WISPDATA_KEYWORD_DECORATION,
        WispDataConstants.WISPDATA_KEYWORD_TOURNAMENTS, WispDataConstants.WISPDATA_KEYWORD_SAILBUILDINGS,
        WispDataConstants.WISPDATA_KEYWORD_REMOTEMAPITEMSBYMAP, WispDataConstants.WISPDATA_KEYWORD_FORMERTURNS,
    ];

    /// <param name="rewards">What the player gets for it, on top of what everybody starts with.</param>
    /// <exception cref="InvalidOperationException">A record is missing.</exception>
    public static void Reset(IDataStorageModifier dataStorageModifier, IReadOnlyList<ExchangeData> rewards)
    {
        Change<WispCommonData>(dataStorageModifier, ResetProfile);
        Change<WispInventoryData>(dataStorageModifier, inventory =>
        {
            ResetInventory(inventory);
            AddRewards(inventory, rewards);
        });
        Change<WispExpeditionsData>(dataStorageModifier, expeditions => expeditions.Expeditions.Clear());
        Change<WispTimeEntryData>(dataStorageModifier, SoftResetTimeEntries);
        foreach (var keyword in Forgotten)
            dataStorageModifier.SetData(keyword, SerializableData.Create(WispDataConstants.typeDict[keyword]));
    }

    /// <summary>Makes the next start tell the player.</summary>
    public static void SetResetFlag(IDataStorageModifier dataStorageModifier) =>
        Change<WispBadgeData>(dataStorageModifier, badges => badges.Badges.Add(SOFT_DATA_RESET_BADGE_KEY, 1));

    /// <summary>What a player gets for a reset: the more, the more they have paid.</summary>
    public static List<ExchangeData> GetResetRewards(IDataStorageModifier dataStorageModifier)
    {
        var payment = dataStorageModifier.GetData<WispPaymentData>(WispDataConstants.WISPDATA_KEYWORD_PAYMENT);
        var dollars = Math.Max(0, payment?.TotalPayment ?? 0);
        return
        [
            new(ExchangeType.Score, ScoreType.Gem, (5 * dollars) + 50),
            new(ExchangeType.Score, ScoreType.Energy, (20 * dollars) + 500),
            new(ExchangeType.Score, ScoreType.Coin, 3500),
        ];
    }

    /// <summary>Scores, goods and power-ups; anything else is passed over.</summary>
    public static void AddRewards(WispInventoryData inventory, IReadOnlyList<ExchangeData> rewards)
    {
        foreach (var reward in rewards)
        {
            var held = reward.Type switch
            {
                ExchangeType.Score => inventory.Score,
                ExchangeType.ResourceItem => inventory.ResourceItem,
                ExchangeType.PowerUp => inventory.PowerUp,
                _ => null,
            };
            if (held == null) continue;
            var key = reward.SubType.ToString(CultureInfo.InvariantCulture);
            held[key] = held.GetValueOrDefault(key) + reward.Value;
        }
    }

    /// <summary>Only the daily gifts go on as they were.</summary>
    public static void SoftResetTimeEntries(WispTimeEntryData timeEntry)
    {
        foreach (var (key, timer) in timeEntry.TimeEntryList)
            if (timer.ClientName != DailyGifts) timeEntry.TimeEntryList.Remove(key);
    }

    private static void ResetProfile(WispCommonData common)
    {
        common.Level = 1;
        common.Experience = 0;
        common.Name = WispCommonData.NoName;
        common.LevelProgressRatio = 0;
        common.AvatarId = -1;
    }

    private static void ResetInventory(WispInventoryData inventory)
    {
        inventory.Stage = 0;
        inventory.Score = new() { ["1"] = 150, ["2"] = 30, ["3"] = 50, ["4"] = 50 };
        inventory.PowerUp = new() { ["1"] = 1, ["2"] = 1 };
        inventory.ResourceItem = [];
        inventory.DecorationItem = [];
        inventory.Avatars = [];
        inventory.PartialProgress = new();
    }

    private static void Change<T>(IDataStorageModifier data, Action<T> change) where T : SerializableData
    {
        var record = data.Get<T>();
        change(record);
        data.Replace(record);
    }
}
