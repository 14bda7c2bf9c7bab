/*
 * Sells one step of the season for gems. OnStart puts the price and the action on the button; a
 * press goes to TrySkipTier, which checks that the stages are still active, asks the purse, pays,
 * sends the spent gems flying, grants the step and closes the window.
 */
using System.Globalization;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Gems;
using BrindleCove.Game.Hud.Tweens;
using BrindleCove.Game.Shop.Bank;

namespace BrindleCove.Game.Live.Season.Popup;

/// <summary>One step further, for gems. Nothing in the game leads here.</summary>
public sealed class GoldPassSkipTierPopup : BrcBasePopup
{
    [Inject] private readonly GoldPassManager _goldPassManager = null!;
    [Inject] private readonly ExchangeManagerWrapper _exchangeManagerWrapper = null!;
    [Inject] private readonly GemPurse _gemPurse = null!;
    [Inject] private readonly ITweenManager _tweenManager = null!;

    public GemButton SkipTierButton { get; set; } = null!; // set by the template

    public override void OnOutsideClick() => OnEscapePressed();

    protected override void OnStart() =>
        SkipTierButton.Init(_goldPassManager.GetSkipTierGemAmount(), TrySkipTier, GemSpendReasonType.BuyWithGem);

    private void TrySkipTier()
    {
        if (!_goldPassManager.IsStagesActive())
        {
            PopupManager.Hide(this);
            return;
        }

        // Payment has to succeed before SkipTier runs. If the purse gives back no price, or the
        // exchange is refused, the method ends here: no step is granted and the window stays open
        // for another try.
        if (_gemPurse.Ask(SkipTierButton.Price, BankPopupShowSource.GoldPassSkipTier) is not { } price) return;
        if (!_exchangeManagerWrapper.ProcessAtomic(price, LogConstants.GOLD_PASS_STAGE_TIER_SKIP, _goldPassManager.GetStage())) return;
        _tweenManager.CreateSpendTweenToTarget<FloatingExchangeTween>(
            SkipTierButton.Transform.Position, new(price, price.Value.ToString(CultureInfo.InvariantCulture)));
        _goldPassManager.SkipTier();
        PopupManager.Hide(this);
    }
}
