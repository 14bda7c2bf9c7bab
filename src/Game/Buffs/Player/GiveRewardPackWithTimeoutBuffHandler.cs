/*
 * Gives the player a reward pack when the buff is added, and again whenever its timer ends.
 * OnBuffAdded and OnTimerFinished both go through GiveIfDue, which does nothing while a timer for
 * the same parameters and value exists, and otherwise gives the pack and starts that timer. If the
 * timer ends while the buff isn't there, the pack is noted in _overdue, and the next OnBuffAdded
 * for it clears the note. Removing the buff deletes its timer.
 */
using System.Globalization;
using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Common.Timers;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Rewards;

namespace BrindleCove.Game.Buffs.Player;

/// <summary>A gift now, and another one after each period. The value is that period in seconds.</summary>
public sealed class GiveRewardPackWithTimeoutBuffHandler()
    : BuffHandler(BuffType.Reward, "RewardPack_Thumbnail"), ITimerDependentBuffHandler
{
    private const string RewardPopupKey = "buff.giverewardpack.popup.header";
    private const int SecondsPerHour = 3600;

    private static readonly string OwnName = BuffName.Of<GiveRewardPackWithTimeoutBuffHandler>();

    [Inject] private readonly IBuffManager _buffManager = null!;
    [Inject] private readonly TimerManager _timerManager = null!;
    [Inject] private readonly IRewardPackManager _rewardPackManager = null!;
    [Inject] private readonly ExchangeManagerWrapper _exchangeManagerWrapper = null!;
    [Inject] private readonly RewardGiver _rewards = null!;

    /// <summary>Their periods ended while the game was closed, and nobody has granted them again since the start.</summary>
    private readonly HashSet<BuffModel> _overdue = [];

    protected override IEnumerable<IService> Needs => [.. base.Needs, _timerManager, _rewardPackManager, _exchangeManagerWrapper];

    /// <summary>
    /// Remove looks up and clears the note in one step, so comesUnasked is true only for the first
    /// grant after a period that ended without the buff.
    /// </summary>
    public override void OnBuffAdded(KeyValueParameters parameters, float value) =>
        GiveIfDue(parameters, value, comesUnasked: _overdue.Remove(new(OwnName, parameters, value)));

    /// <summary>The period is saved, the buff may not be: whoever is granted it again later gets then what is due.</summary>
    public void OnTimerFinished(KeyValueParameters parameters, float value)
    {
        if (_buffManager.IsBuffAdded(OwnName, parameters, value)) GiveIfDue(parameters, value, comesUnasked: true);
        else _overdue.Add(new(OwnName, parameters, value));
    }

    public override void OnBuffRemoved(KeyValueParameters parameters, float value) =>
        _timerManager.DeleteTimer(PeriodOf(parameters, value));

    public override string GetTitleTranslation(BuffInfo info) => Text("title.buff.giverewardpack.timeout");
    public override string GetInfoTranslation(BuffInfo info) => Text("buff.giverewardpack.timeout", "timeout", GetValue(info.Value));
    public override string GetBubbleInfoTranslation(BuffInfo info) =>
        Text("bubble.buff.giverewardpack.timeout", "timeout", GetValue(info.Value));
    public override string GetThumbnailEffectText(float value) => Text("ui.buff.info.perhours", "hour", GetValue(value));
    /// <summary>
    /// Whole hours, rounded down: 5400 seconds show as 1, and 1800 as 0.
    /// </summary>
    public override string GetValue(float value) => MathF.Floor(value / SecondsPerHour).ToString(CultureInfo.InvariantCulture);

    private TimerIdentifier PeriodOf(KeyValueParameters parameters, float value) =>
        _buffManager.GenerateTimerIdentifier(new(OwnName, parameters, value));

    private void GiveIfDue(KeyValueParameters parameters, float value, bool comesUnasked)
    {
        // A buff that is added again in the middle of its period gives nothing. After
        // OnTimerFinished, the pack is given only if the ended timer no longer exists.
        if (_timerManager.IsTimerExist(PeriodOf(parameters, value))) return;
        var pack = _rewardPackManager.Get(parameters.GetParam(BuffParameterKeys.REWARD_PACK_NAME));
        var rewards = _rewardPackManager.GetCappedRewards(pack.Name).WithoutNothing();
        _rewards.Give(rewards, LogConstants.TIME_DEPENDENT_REWARD_BUFF, RewardPopupKey, pack.Id, comesUnasked: comesUnasked);
        // The value is both part of the timer's identity and its length. The timer starts last, so
        // if giving throws, no period begins and the pack is still due.
        _buffManager.StartTimer(OwnName, parameters, value, duration: value);
    }
}
