using System.Globalization;
using BrindleCove.Framework.Data;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Levels;
using BrindleCove.Game.Economy.Rewards;

namespace BrindleCove.Game.Buildings.Timed;

/// <summary>
/// A new version may open a kind of building later than the player has used it. It is closed then, and he gets back what was
/// in it, one window for each kind.
/// </summary>
public sealed class LevelClosePayout
{
    private const string Title = "production.lowLevel.reward.header";

    [Inject] private readonly LevelManager _levelManager = null!;
    [Inject] private readonly RewardGiver _rewardGiver = null!;

    private readonly Dictionary<string, (LevelUnlockableBuildingInfo Info, List<ExchangeData> Worth)> _closed = new(StringComparer.Ordinal);

    public bool IsOpen(LevelUnlockableBuildingInfo info) => _levelManager.GetLevel() >= info.UnlockLevel;

    /// <summary>One building, or one place in it, is closed.</summary>
    /// <param name="info">Its kind.</param>
    /// <param name="worth">What was in it.</param>
    public void Add(LevelUnlockableBuildingInfo info, IEnumerable<ExchangeData> worth)
    {
        LogManager.LogAction(LogConstants.BUILDING_LVL_CHANGE_PAYOUT, 0, ExtraOf(info));
        if (!_closed.TryGetValue(info.Type, out var known)) _closed[info.Type] = known = (info, []);
        known.Worth.AddRange(worth);
    }

    /// <summary>Gives what was collected, and tells the player why.</summary>
    public void PayOut()
    {
        foreach (var (info, worth) in _closed.Values.ToList())
        {
            var rewards = ExchangeDataCombiner.GetCombinedListForSameExchanges(worth);
            if (rewards.Count == 0) continue;
            LogManager.LogAction(LogConstants.BUILDING_LVL_CHANGE_PAYOUT, 0, ExtraOf(info));
            _rewardGiver.Give(rewards, LogConstants.BUILDING_LVL_CHANGE_PAYOUT, Title, extra: ExtraOf(info));
        }
        _closed.Clear();
    }

    private static Dictionary<string, object?> ExtraOf(LevelUnlockableBuildingInfo info) => new()
    {
        ["ItemType"] = info.Type,
        ["SubItemID"] = info.Id.ToString(CultureInfo.InvariantCulture),
    };
}
