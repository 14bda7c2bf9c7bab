/*
 * Shows the gift won with the cards and may offer a larger one for a rewarded ad. OnStart works
 * out the larger gift and shows the ad button only if there is one; Enlarge, run by that button,
 * swaps the promise; Claim keeps whichever promise stands and closes the cards behind it.
 */
using BrindleCove.Framework.Content.Configuration;
using BrindleCove.Framework.Data;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Rewards.Popup;
using BrindleCove.Game.Shop.Ads;

namespace BrindleCove.Game.Live.Cave.Cards;

/// <summary>The gift of the cards. A film makes more of it.</summary>
public sealed class HeistRewardPopup : RewardPopup
{
    private const string AD_KEY = AdKeys.HEIST_POPUP_AD;
    private const string REWARDED_AD_MULTIPLIER_KEY = "Heist.Reward.AdReward.Multiplier";

    [Inject] private readonly RewardedAdInfoManager _rewardedAdInfoManager = null!;
    [Inject] private readonly IAdActivationManager _adActivationManager = null!;
    [Inject] private readonly ExchangeManagerWrapper _exchangeManagerWrapper = null!;
    [Inject] private readonly ConfigurationManager _configManager = null!;

    private PromisedReward _heistReward = null!; // set at the start
    private bool _adRewardEarned;

    public RewardedAdButton RewardedAdButton { get; set; } = null!; // set by the template

    protected override void OnStart()
    {
        base.OnStart();
        // Needs at least one promise; HeistPopup passes just the won gift.
        _heistReward = Data.Promises[0];
        var reward = _heistReward.ExchangeData;
        var larger = FindLargerReward(reward);
        RewardedAdButton.Object.SetActive(larger != null);
        if (larger == null) return;
        RewardedAdButton.Init(AD_KEY, () => Enlarge(larger));
    }

    protected override void Claim()
    {
        base.Claim();
        _heistReward.Keep();
        if (PopupManager.GetActivePopup<HeistPopup>() is { IsClosing: false } cards) PopupManager.Hide(cards);
    }

    private ExchangeData? FindLargerReward(ExchangeData reward)
    {
        var isOffered = _rewardedAdInfoManager.GetRewardedAdInfo(AD_KEY)
            ?.AdRewards.Exists(reward.GetTuple().IsSameType) == true;
        if (!isOffered || !_adActivationManager.IsAdActivateable(AD_KEY)) return null;
        // Halves go to the even number: 3 times 1.5 is 4.5 and becomes 4, 5 times 1.5 is 7.5 and
        // becomes 8. Without a configured multiplier the value stays the same, so there is no
        // offer.
        var value = (int)MathF.Round(reward.Value * _configManager.GetFloatConfiguration(REWARDED_AD_MULTIPLIER_KEY, 1));
        return value > reward.Value ? new(reward.Type, reward.SubType, value) : null;
    }

    /// <summary>The larger gift takes the place of the one that was promised. The player sees it before they take it.</summary>
    private void Enlarge(ExchangeData larger)
    {
        if (_adRewardEarned || IsClosing) return;
        _adRewardEarned = true;
        // The old promise is broken before the larger one is committed, so that only one is left
        // for Claim to keep.
        _heistReward.Break();
        _heistReward = _exchangeManagerWrapper.Commit(larger, LogConstants.WATCH_REWARD, larger.SubType);
        _adActivationManager.InitCustomTimeRegister(AD_KEY);
        RewardItems[0].Init(_heistReward);
        RewardedAdButton.Object.SetActive(false);
    }
}
