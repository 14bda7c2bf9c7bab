using BrindleCove.Framework.Data;
using BrindleCove.Game.Common.Live;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Rewards;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Items.Infos;
using BrindleCove.Game.Map.State;

namespace BrindleCove.Game.Map.Clearing;

/// <summary>
/// What clearing gives. It is booked in the same call in which the price is paid and the item goes, so that no save knows the
/// one without the other.
/// </summary>
public sealed class ClearingRewards
{
    [Inject] private readonly OwedRewards _owed = null!;
    [Inject] private readonly IRewardPackManager _rewardPackManager = null!;
    [Inject] private readonly ExchangeManagerWrapper _exchangeManagerWrapper = null!;
    [Inject] private readonly FlyingRewards _flyingRewards = null!;
    [Inject] private readonly IEnergyLeaderboardManager _energyLeaderboardManager = null!;

    /// <summary>When the item goes: what it still owes of its own, and of its pack as much as the player has a use for.</summary>
    public List<ExchangeData> GetOwed(MapItemDefinition definition, MapItemInfo info) =>
        [
            .. _owed.Of(definition, info).CloneExchangeList().WithoutNothing(),
            .. _rewardPackManager.GetCappedRewards(info.RewardPackId).WithoutNothing(),
        ];

    /// <summary>The same, but no more of its own either. Whoever pays with goods, or opens a chest, gets all that is shown there.</summary>
    public List<ExchangeData> GetOwedOfUse(MapItemDefinition definition, MapItemInfo info) =>
        _rewardPackManager.FilterCappedResources(GetOwed(definition, info)).WithoutNothing();

    /// <summary>Points of the contest of who clears most.</summary>
    public IEnumerable<ExchangeData> GetLeaderboardTokens(MapItemType itemType, int energy) =>
        _energyLeaderboardManager.GetTokens(itemType, energy);

    /// <summary>The player has them from here on, whatever happens to the game. Scores rise when their icons arrive.</summary>
    public IReadOnlyList<PromisedReward> Pay(MapItem mapItem, MapItemInfo info, List<ExchangeData> rewards, int reason)
    {
        LogManager.LogAction(reason, (int)info.Type, ExtraOf(mapItem, info));
        return _exchangeManagerWrapper.HandleConditionalExchange(rewards, reason, (int)info.Type);
    }

    /// <summary>As <see cref="Pay"/>, but goods too are given when their icon arrives.</summary>
    public void Promise(MapItem mapItem, MapItemInfo info, int reason)
    {
        LogManager.LogAction(reason, (int)info.Type, ExtraOf(mapItem, info));
        var promised = _exchangeManagerWrapper.Commit(GetOwedOfUse(mapItem.Definition, info), reason, (int)info.Type);
        CreateRewardTweensOnMapItem(mapItem, promised);
    }

    /// <summary>Goods hop out of the item and sail to their counters, numbers rise. What has no counter is there at once.</summary>
    public void CreateRewardTweensOnMapItem(MapItem mapItem, IReadOnlyList<PromisedReward> rewards) =>
        _flyingRewards.FlyFromMap(rewards, mapItem.GetRectCenterWorldPosition());

    /// <summary>Says in the log which item it was.</summary>
    public static Dictionary<string, object?> ExtraOf(MapItem mapItem, MapItemInfo info) =>
        new() { ["mapItem"] = info.GetLogExtra(mapItem) };
}
