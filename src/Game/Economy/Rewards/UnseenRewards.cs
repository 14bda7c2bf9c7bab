using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Common.Features;
using BrindleCove.Game.Common.Live;
using BrindleCove.Game.Economy.Exchange;

namespace BrindleCove.Game.Economy.Rewards;

/// <summary>
/// Windows that wait for a good moment may still do so when the player ends the game. What they were to bring comes now, again in a
/// window: nobody should find more on their counters than they have seen. Only whoever was away for weeks gets it without one.
/// </summary>
public sealed class UnseenRewards : IGreeting
{
    [Inject] private readonly ExchangeManager _exchangeManager = null!;
    [Inject] private readonly ExchangeManagerWrapper _exchangeManagerWrapper = null!;
    [Inject] private readonly RewardSettler _rewardSettler = null!;
    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly IComebackManager _comebackManager = null!;

    public GreetingOrder Order => GreetingOrder.Gift;

    public void Greet()
    {
        foreach (var window in _exchangeManager.GetUnseen().GroupBy(commit => commit.Title!))
        {
            List<PromisedReward> promises = [.. window.Select(_exchangeManagerWrapper.Hold)];
            if (_comebackManager.IsIgnoreRewardPopups()) _rewardSettler.Settle(promises);
            else _popupManager.Queue(new RewardPopupData { TranslationKey = window.Key, Promises = promises, ComesUnasked = true });
        }
    }
}
