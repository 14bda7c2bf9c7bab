using BrindleCove.Framework.Data;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Levels;
using BrindleCove.Game.Economy.Rewards;

namespace BrindleCove.Game.Buildings.Timed;

/// <summary>
/// A new version may open a kind of building later than the player has used it. It is closed then, and they get back what was
/// in it.
/// </summary>
public sealed class LevelClosePayout
{
    /// <summary>Says why the player gets something.</summary>
    public const string Title = "production.lowLevel.reward.header";

    [Inject] private readonly LevelManager _levelManager = null!;
    [Inject] private readonly RewardGiver _rewardGiver = null!;

    private readonly Dictionary<string, (LevelUnlockableBuildingInfo Info, List<ExchangeData> Worth)> _closed = new(StringComparer.Ordinal);

    public bool IsOpen(LevelUnlockableBuildingInfo info) => _levelManager.GetLevel() >= info.UnlockLevel;

    /// <summary>Notes in the log that one building, or one place in it, is closed.</summary>
    public static void Report(LevelUnlockableBuildingInfo info) =>
        LogManager.LogAction(LogConstants.BUILDING_LVL_CHANGE_PAYOUT, 0, ExtraOf(info));

    /// <summary>Gives what was in it, and tells the player why. Nothing happens if there was nothing.</summary>
    public void GiveBack(LevelUnlockableBuildingInfo info, IEnumerable<ExchangeData> worth) => _rewardGiver.Give(
        ExchangeDataCombiner.GetCombinedListForSameExchanges(worth), LogConstants.BUILDING_LVL_CHANGE_PAYOUT, Title, extra: ExtraOf(info));

    /// <summary>For those who close many at once: <see cref="PayOut"/> opens one window for each kind.</summary>
    /// <param name="info">Its kind.</param>
    /// <param name="worth">What was in it.</param>
    public void Add(LevelUnlockableBuildingInfo info, IEnumerable<ExchangeData> worth)
    {
        Report(info);
        if (!_closed.TryGetValue(info.Type, out var known)) _closed[info.Type] = known = (info, []);
        known.Worth.AddRange(worth);
    }

    /// <param name="reportsKinds">In the log each kind that is paid for stands once more, after its single places.</param>
    public void PayOut(bool reportsKinds = false)
    {
        foreach (var (info, worth) in _closed.Values.Where(closed => closed.Worth.Count > 0).ToList())
        {
            if (reportsKinds) Report(info);
            GiveBack(info, worth);
        }
        _closed.Clear();
    }

    /// <summary>Here the log names the kind itself, unlike in <see cref="LevelUnlockableBuildingInfo.ExtraOf"/>.</summary>
    private static Dictionary<string, object?> ExtraOf(LevelUnlockableBuildingInfo info) => new()
    {
        ["ItemType"] = info.Type,
        ["SubItemID"] = info.Id,
    };
}
