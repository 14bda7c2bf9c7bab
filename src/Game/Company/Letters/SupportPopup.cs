/*
 * Shows a support letter and pays out its compensation. Opening does the lasting work: OnStart
 * exchanges the letter's reward list, builds cards for the first rewards, notes the delivery and
 * removes the letter. Claim then only decides how each promised reward is brought in: by a tween
 * from its card, by activating the gold pass, or through KeepAll for those without a card. Both
 * share _items and _rewards, which OnStart fills, so it must run before Claim.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Common.Company;
using BrindleCove.Game.Common.Live;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Rewards.Popup;
using BrindleCove.Game.Hud.Tweens;
using BrindleCove.Game.Shop.Payments;

namespace BrindleCove.Game.Company.Letters;

/// <param name="letter">One from the people who help players.</param>
public sealed class SupportPopupData(WispMessageInfo letter) : PopupData(nameof(SupportPopup), PopupQueueOrders.Support)
{
    public WispMessageInfo Letter => letter;
    /// <summary>
    /// The cast throws for any other kind of message, so only letters holding a WispSupportMessage
    /// may be passed in.
    /// </summary>
    public WispSupportMessage Message => (WispSupportMessage)letter.Message;
}

/// <summary>Goods that make up for a fault. They are the player's as soon as they see them.</summary>
public sealed class SupportPopup : RewardWindow<SupportPopupData>
{
    private const int MostShown = 6;
    private const string UsualText = "ui.popup.support.description";

    [Inject] private readonly IMessageManager _messageManager = null!;
    [Inject] private readonly PaymentRecords _paymentRecords = null!;
    [Inject] private readonly ExchangeManagerWrapper _exchangeManagerWrapper = null!;
    [Inject] private readonly LocalizationManager _localizationManager = null!;
    [Inject] private readonly ITweenManager _tweenManager = null!;
    [Inject] private readonly IGoldPassManager _goldPassManager = null!;

    private readonly List<(RewardUIElement Card, PromisedReward Reward)> _items = [];
    private IReadOnlyList<PromisedReward> _rewards = [];

    public Label InfoText { get; set; } = null!; // both are set by the template
    public RectTransform RewardRoot { get; set; } = null!;

    public static void Register() => Templates.Add(PopupTemplateManager.Path + nameof(SupportPopup), b =>
    {
        var popup = b.Popup<SupportPopup>(760, 0, "ui.popup.support.title", RibbonColor.Gold);
        popup.InfoText = b.Label(popup.Body, TextStyle.Body);
        popup.RewardRoot = b.RewardRows(popup.Body, columns: 3);
        b.AddClaim(popup);
        return popup;
    });

    protected override void OnStart()
    {
        base.OnStart();
        var text = Data.Message.messageInfo;
        InfoText.Text = _localizationManager.GetLocalizedString(string.IsNullOrEmpty(text) ? UsualText : text);
        // Exchanges the whole list, also what gets no card below. The letter is removed only after
        // this, so an exception here leaves it unremoved.
        _rewards = _exchangeManagerWrapper.HandleConditionalExchange(Data.Message.rewardList, LogConstants.SUPPORT_COMPENSATION);
        // With eight rewards, cards are made for indexes 5 down to 0, while 6 and 7 get none.
        // _items keeps that reversed order, so Claim starts with index 5.
        foreach (var reward in _rewards.Take(MostShown).Reverse())
        {
            var item = RewardTemplates.Element.Create(RewardRoot);
            item.Init(reward);
            item.Parts.Text.Text = AmountOf(reward.ExchangeData);
            _items.Add((item, reward));
        }

        _paymentRecords.NoteDelivery(Data.Letter.MessageId);
        _messageManager.RemoveMessage(Data.Letter, immediateCheck: true);
        Confetti.Play();
    }

    protected override void Claim()
    {
        foreach (var (card, reward) in _items)
        {
            // Asked at the claim, not when the window opened, so a season that began or ended in
            // between counts as it stands now.
            if (OpensSeason(reward.ExchangeData)) reward.KeepBy(_goldPassManager.CompensationActivateGoldPass);
            else card.CreateRewardTween();
        }

        // What had no place in the window has no icon that could bring it.
        _rewards.Skip(MostShown).KeepAll();
    }

    /// <summary>A pass that this season has no use for is given as all else: it waits for the next one.</summary>
    private bool OpensSeason(ExchangeData gift) =>
        gift.Type == ExchangeType.GoldPass && _goldPassManager.IsEventActive() && !_goldPassManager.IsGoldPassActivated;

    /// <summary>
    /// A gold pass card gets an empty text in place of an amount.
    /// </summary>
    private string AmountOf(ExchangeData gift) =>
        gift.Type == ExchangeType.GoldPass ? "" : _tweenManager.GetSupportTweenAmountText(gift);
}
