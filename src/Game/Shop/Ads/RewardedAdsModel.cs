using BrindleCove.Framework.Data;
using BrindleCove.Framework.Data.Records;

namespace BrindleCove.Game.Shop.Ads;

/// <summary>How many films the player has seen since the last new day, for each place and in all.</summary>
public sealed class RewardedAdsModel
{
    [Inject] private readonly DataManager _dataManager = null!;

    private WispRewardedAdsData Record => _dataManager.GetData<WispRewardedAdsData>(WispDataConstants.WISPDATA_KEYWORD_REWARDEDADS)!;

    public int Get(string adKey) => Record.RewardedAdCounts.GetValueOrDefault(adKey)?.AdCount ?? 0;

    public void Add(string adKey)
    {
        foreach (var key in (string[])[AdKeys.AD_DAILY_LIMIT, adKey]) Record.RewardedAdCounts[key] = new() { AdCount = Get(key) + 1 };
        Save();
    }

    public void ResetAllCounts()
    {
        Record.RewardedAdCounts.Clear();
        Save();
    }

    private void Save() => _dataManager.SetData(WispDataConstants.WISPDATA_KEYWORD_REWARDEDADS, Record, true);
}
