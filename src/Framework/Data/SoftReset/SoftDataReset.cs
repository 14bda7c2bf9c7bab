using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Core.Files;
using BrindleCove.Framework.Data.Records;

namespace BrindleCove.Framework.Data.SoftReset;

/// <summary>
/// Sends a player back to the beginning of the game. What stays is, among others, the account, the list of purchases, the settings and the
/// gift of the day.
/// </summary>
public static class SoftDataReset
{
    /// <summary>Stands in the save until the next start has told the player.</summary>
    public const string SOFT_DATA_RESET_BADGE_KEY = "SoftDataResetComplete";

    /// <summary>A group of timers that stay: there is one gift a day, whatever the player does.</summary>
    public const string DailyGifts = "DailyGiftManager";

    /// <summary>These stay, too: the backend goes on saying what the clan is to pay, and they know what it has paid.</summary>
    public const string ClanPayments = "ClanPayments";

    /// <summary>Without these the buffs, which stay, would never end.</summary>
    public const string Buffs = "BuffManager";

    // All other records begin anew. Of the first three a part stays, and the inventory is a new player's.
    private static readonly string[] Kept =
    [
        WispDataConstants.WISPDATA_KEYWORD_COMMON, WispDataConstants.WISPDATA_KEYWORD_EXPEDITIONS,
        WispDataConstants.WISPDATA_KEYWORD_TIMEENTRY, WispDataConstants.WISPDATA_KEYWORD_INVENTORY,
        WispDataConstants.WISPDATA_KEYWORD_APPINFO, WispDataConstants.WISPDATA_KEYWORD_SETTINGS,
        WispDataConstants.WISPDATA_KEYWORD_PAYMENT, WispDataConstants.WISPDATA_KEYWORD_QUESTS,
        WispDataConstants.WISPDATA_KEYWORD_REMOTECONFIGSYNCLIST, WispDataConstants.WISPDATA_KEYWORD_REWARDEDADS,
        WispDataConstants.WISPDATA_KEYWORD_DAILYGIFT, WispDataConstants.WISPDATA_KEYWORD_BUFFS,
        WispDataConstants.WISPDATA_KEYWORD_PERIODICQUESTEVENT, WispDataConstants.WISPDATA_KEYWORD_SPENDGAINS,
        WispDataConstants.WISPDATA_KEYWORD_CHAINOFFER,
    ];

    /// <param name="rewards">What the player gets for it, on top of what everybody starts with.</param>
    /// <exception cref="InvalidOperationException">A record is missing.</exception>
    public static void Reset(IDataStorageModifier dataStorageModifier, IReadOnlyList<ExchangeData> rewards)
    {
        Change<WispCommonData>(dataStorageModifier, ResetProfile);
        var inventory = NewPlayer.Inventory;
        AddRewards(inventory, rewards);
        dataStorageModifier.Replace(inventory);
        Change<WispExpeditionsData>(dataStorageModifier, expeditions => expeditions.Expeditions.Clear());
        Change<WispTimeEntryData>(dataStorageModifier, SoftResetTimeEntries);
        foreach (var keyword in WispDataConstants.dataSyncKeywords.Except(Kept))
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
            var key = InventoryKeys.Of(reward.SubType);
            held[key] = held.GetValueOrDefault(key) + reward.Value;
        }
    }

    /// <summary>The timer goes on as it was.</summary>
    public static bool IsKept(WispTimeEntryInfoData timer) => timer.ClientName is DailyGifts or ClanPayments or Buffs;

    public static void SoftResetTimeEntries(WispTimeEntryData timeEntry)
    {
        foreach (var (key, timer) in timeEntry.TimeEntryList)
            if (!IsKept(timer)) timeEntry.TimeEntryList.Remove(key);
    }

    /// <summary>As the game begins without a connection. It is the same on all platforms.</summary>
    private static PelkoDataModel NewPlayer =>
        JsonSupport.LoadFromResources<PelkoDataModel>(OfflineStartNames.NewPlayer(DevelopmentPlatform.Development));

    private static void ResetProfile(WispCommonData common)
    {
        common.Level = 1;
        common.Experience = 0;
        common.Name = WispCommonData.NoName;
        common.LevelProgressRatio = 0;
        common.AvatarId = -1;
    }

    private static void Change<T>(IDataStorageModifier data, Action<T> change) where T : SerializableData
    {
        var record = data.Get<T>();
        change(record);
        data.Replace(record);
    }
}
