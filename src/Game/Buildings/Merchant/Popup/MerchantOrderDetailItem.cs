/*
 * Drives the stall panel for the chosen order. Init sets the order and Refresh rebuilds the panel
 * into one of three views: no order, an order, or the wait after one was sent away. Signals about
 * deletion lead back to Refresh, while a change of inventory only updates the rows, text and
 * picture in place. A press on the deliver button runs through Deliver, which asks for patience,
 * completes the order or offers the missing goods. Whether a parcel is still being packed is asked
 * of the merchant manager each time, not stored here.
 */
using BrindleCove.Framework.Content.Configuration;
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Sounds;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Economy.Gems;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Economy.MissingItems;
using BrindleCove.Game.Hud.Tweens;
using BrindleCove.Game.Map.Characters.Infos;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Quests.Detail;
using BrindleCove.Game.Quests.Story;

namespace BrindleCove.Game.Buildings.Merchant.Popup;

/// <summary>The stall: the customer of the chosen note, what they want, and what the player can do about it.</summary>
public sealed class MerchantOrderDetailItem : Component
{
    /// <summary>With more rows there is no room for a remark. The note has its mark all the same.</summary>
    private const int MostRowsAboveText = 2;

    /// <summary>What was delivered floats away from where the next customer says their wishes: they let it pass.</summary>
    private const float GoodsSeconds = 0.9f;
    /// <summary>
    /// The rows of wishes start to grow after GoodsSeconds, so they stand at full size after 0.9 +
    /// 0.25 = 1.15 seconds.
    /// </summary>
    private const float WishSeconds = 0.25f;
    private const float DropWithoutButton = 44;
    private static readonly Vector2 TooltipMargin = new(0, 100);

    [Inject] private readonly IMerchantManager _merchantManager = null!;
    [Inject] private readonly ConfigurationManager _configurationManager = null!;
    [Inject] private readonly CharacterInfoManager _characterInfoManager = null!;
    [Inject] private readonly IStoryQuestManager _storyQuestManager = null!;
    [Inject] private readonly QuestGoods _questGoods = null!;
    [Inject] private readonly LocalizationManager _localizationManager = null!;
    [Inject] private readonly IMissingItemsPopUpWrapper _missingItemsPopUpWrapper = null!;
    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly SoundManager _soundManager = null!;
    [Inject] private readonly ITweenManager _tweenManager = null!;
    [Inject] private readonly TooltipComponent _tooltip = null!;
    [Inject] private readonly SignalBus _signalBus = null!;

    /// <summary>
    /// Refresh destroys and empties these, so whoever needs the rows across a Refresh must copy the
    /// list first, as Complete does.
    /// </summary>
    private readonly List<RequiredItem> _requirementItems = [];
    private MapItemDefinition _definition = null!; // both are set by Init
    private MerchantModel _merchant = null!;
    private MerchantOrderModel? _order;
    private Tweener? _packing;

    // Set by the template.
    public StallParts Stall { get; set; } = null!;
    public Label NoOrderTextObj { get; set; } = null!;
    public RectTransform OrderViewObj { get; set; } = null!;
    public RectTransform RequirementItemRoot { get; set; } = null!;
    public Label QuestText { get; set; } = null!;
    public VelButton CompleteButton { get; set; } = null!;
    public VelButton DeleteButton { get; set; } = null!;
    public CanvasGroup DeleteButtonGroup { get; set; } = null!;

    /// <summary>Lies over the other one while the last order is being packed.</summary>
    public VelButton FadedCompleteButton { get; set; } = null!;
    public RectMask PackingFill { get; set; } = null!;
    public RectTransform CanceledOrderObj { get; set; } = null!;
    public ClockParts RemainingDeleteTime { get; set; } = null!;
    public GemButton CanceledOrderSkipGemButton { get; set; } = null!;
    public RectTransform Countdown { get; set; } = null!;

    public VelButton GetCompleteButton => CompleteButton;

    /// <summary>The chosen one; none while nothing is chosen, or a film.</summary>
    public MerchantOrderModel? Order => _order;
    public IReadOnlyList<RequiredItem> RequirementItems => _requirementItems;

    public void Init(MapItemDefinition definition, MerchantModel merchant, MerchantOrderModel? order)
    {
        (_definition, _merchant, _order) = (definition, merchant, order);
        CompleteButton.Init(CanCompleteOrders);
        Refresh();
    }

    public void Refresh()
    {
        foreach (var item in _requirementItems) item.Object.Destroy();
        _requirementItems.Clear();
        // A tween still running would go on moving PackingFill and call Refresh at its end, on top
        // of the one that ShowPacking may start below.
        _packing?.Kill();
        // An order that is gone from the merchant's list counts as none, so the empty view is
        // shown, though _order still holds it.
        var order = _order != null && _merchant.Orders.Contains(_order) ? _order : null;
        var isDeleting = order != null && _merchantManager.IsDeleting(order);
        NoOrderTextObj.Object.SetActive(order == null);
        OrderViewObj.Object.SetActive(order != null && !isDeleting);
        CanceledOrderObj.Object.SetActive(isDeleting);
        FadedCompleteButton.Object.SetActive(false);

        Stall.Person.Object.SetActive(order != null && !isDeleting);
        if (order == null) Stall.Name.Text = "";
        else if (isDeleting) ShowAbsence(order);
        else ShowOrder(order);
    }

    public void SetInteractions(bool on)
    {
        (CompleteButton.Interactable, DeleteButton.Interactable) = (on, on);
        foreach (var item in _requirementItems) item.SetInteractions(on);
    }

    public void SetCompleteButtonInteractable(bool on) => CompleteButton.Interactable = on;

    /// <summary>
    /// Handed to CompleteButton in Init as a method, so it reads the order chosen at the moment of
    /// asking. Presses don't rely on it: Deliver tests for packing and goods itself.
    /// </summary>
    public bool CanCompleteOrders() =>
        _order != null && _merchantManager.IsReadyToComplete(_order) && !_merchantManager.IsSending(_merchant);

    protected override void OnCreate()
    {
        CompleteButton.Clicked.Add(OnCompletePressed);
        // A press while packing reaches Deliver as well, which answers it with the tooltip.
        FadedCompleteButton.Clicked.Add(OnCompletePressed);
        DeleteButton.Clicked.Add(OnDeletePressed);
    }

    protected override void OnEnable()
    {
        Listen<MerchantOrderDeleteStartedSignal>(_ => Refresh());
        Listen<MerchantOrderDeletedSignal>(signal =>
        {
            if (signal.MerchantOrderModel == _order) Refresh(); // else a question about gems would end while it is read
        });
        Listen<DelayedInventoryUpdatedSignal>(_ => RefreshRows());
    }

    private void ShowAbsence(MerchantOrderModel order)
    {
        Stall.Name.Text = _localizationManager.GetLocalizedString("market.next");
        RemainingDeleteTime.Count(() => _merchantManager.GetRemainingTime(_merchant, order));
        RemainingDeleteTime.Time.SetTickCallback(_ =>
            CanceledOrderSkipGemButton.Refresh(_merchantManager.GetSkipTimeGemAmount(_merchant, order)));
        CanceledOrderSkipGemButton.Init(
            _merchantManager.GetSkipTimeGemAmount(_merchant, order), () => Skip(order), GemSpendReasonType.MerchantOrderTimeSkip);
        if (!CanceledOrderSkipGemButton.IsWelcome) Countdown.AnchoredPosition = new(0, -DropWithoutButton);
    }

    private void ShowOrder(MerchantOrderModel order)
    {
        ShowCustomer(order);
        foreach (var requirement in order.Requirements)
        {
            var item = MerchantTemplates.Requirement.Create(RequirementItemRoot);
            item.Init(requirement, () => _popupManager.Hide<MerchantPopup>(), true, true);
            _requirementItems.Add(item);
        }

        ShowDeed(order);
        var canSendAway = EggOrders.Quests.All(_storyQuestManager.IsFinished); // before that, the lessons need these customers
        DeleteButton.Object.SetActive(canSendAway);
        // With the delete button hidden this one moves to the centre; the faded one gets the same
        // place because it has to cover it.
        CompleteButton.At(canSendAway ? Align.LowerRight : Align.LowerCenter, canSendAway ? -2 : 0, 4);
        FadedCompleteButton.At(canSendAway ? Align.LowerRight : Align.LowerCenter, canSendAway ? -2 : 0, 4);
        // Only dimmed, not switched off: a press while packing still reaches OnDeletePressed,
        // which shows the tooltip.
        DeleteButtonGroup.Alpha = _merchantManager.IsSending(_merchant) ? 0.45f : 1;
        if (_merchantManager.IsSending(_merchant)) ShowPacking(order);
    }

    private void ShowCustomer(MerchantOrderModel order)
    {
        if (_merchantManager.GetCustomer(order) is not { } avatar) return;
        // The face depends on whether the goods are there, which is why RefreshRows calls this
        // again when the inventory changes.
        Stall.Person.Sprite = avatar.GetPicture(_merchantManager.IsReadyToComplete(order) ? "happy" : "talk");
        Stall.Name.Text = _localizationManager.GetLocalizedString(_characterInfoManager.GetInfo(avatar.CharacterId).TranslationKey);
    }

    private void ShowDeed(MerchantOrderModel order)
    {
        var quest = order.Requirements.Count > MostRowsAboveText ? null : _questGoods.FindThatMisses(order.Requirements);
        QuestText.Text = quest == null
            ? ""
            : _localizationManager.GetLocalizedString(
                "market.forquest", "quest", _localizationManager.GetLocalizedString(quest.GetQuestInfo().TranslationKey));
        var isReady = _merchantManager.IsReadyToComplete(order);
        // Three cases: a ready order can be delivered; one that isn't ready, but whose rest can be
        // bought, changes the label to buying; otherwise the label stays on delivering, with both
        // flags false.
        var canBuy = !isReady && _missingItemsPopUpWrapper.CanBuyRest(order.Requirements);
        CompleteButton.ShowNeed(isReady, canBuy);
        CompleteButton.Face().Label.Text = _localizationManager.GetLocalizedString(canBuy ? "verb.buyrest" : "market.deliver");
    }

    /// <summary>Green grows over grey until the parcel of the last customer is ready.</summary>
    private void ShowPacking(MerchantOrderModel order)
    {
        FadedCompleteButton.Object.SetActive(true);
        var whole = MerchantKeys.PackingSeconds(_configurationManager);
        var left = _merchantManager.GetRemainingTime(_merchant, order);
        // The bar starts at the share already done: with 20 seconds in all and 5 left it starts at
        // 1 - 5 / 20 = 0.75 and reaches 1 after 5 seconds. A whole of zero or less starts full,
        // which avoids the division. At the end Refresh draws the stall again, without the bar
        // once the manager no longer reports sending.
        _packing = Tween.Value(whole <= 0 ? 1 : 1 - (left / whole), 1f, left, PackingFill.ShowShare).On(this).OnComplete(Refresh);
    }

    private void RefreshRows()
    {
        foreach (var item in _requirementItems) item.Refresh();
        // During the wait for the next customer the name must stay as ShowAbsence set it;
        // ShowCustomer would write over it.
        if (_order == null || !OrderViewObj.Object.ActiveSelf) return;
        ShowDeed(_order);
        ShowCustomer(_order);
    }

    private void OnCompletePressed()
    {
        if (_order is { } order) Deliver(order);
    }

    /// <summary>While the player buys what is missing, another customer may have stepped up to the stall.</summary>
    private void Deliver(MerchantOrderModel order)
    {
        // Deliver also runs as the callback of the missing-goods popup, and the market may have
        // been closed meanwhile; then nothing is delivered.
        if (!_popupManager.IsOpen<MerchantPopup>()) return;
        // Packing is tested first, so even an order whose goods are all there has to wait until
        // the last parcel is ready.
        if (_merchantManager.IsSending(_merchant)) Wait(TooltipMargin);
        else if (_merchantManager.IsReadyToComplete(order)) Complete(order);
        else
        {
            // The callback holds this order, not _order, and goes through all the tests again: if
            // the goods still don't suffice, the offer is shown once more.
            _missingItemsPopUpWrapper.Show(new(
                "merchantmissingitems.popup.info", order.Requirements, LogConstants.MERCHANT_BUY_MISSING_INGREDIENTS,
                () => Deliver(order)));
        }
    }

    private void Complete(MerchantOrderModel order)
    {
        _signalBus.Fire(new MerchantOrderCompleteStartedSignal(order));
        // Copied before CompleteOrder, because a Refresh during that call would clear the list. If
        // the order isn't the one on show, its rows aren't here and nothing floats away.
        var given = order == _order ? _requirementItems.ToList() : [];
        if (!_merchantManager.CompleteOrder(_definition, order, CompleteButton.Transform)) return;
        _soundManager.PlaySoundIfExists(MomentSounds.DeliverySound);
        foreach (var item in given.Where(item => item.IsAlive())) item.CreateSpendTween();
        // After a Refresh these are the rows of the next order, kept at zero size until the
        // delivered goods have floated off.
        foreach (var item in _requirementItems)
        {
            item.Transform.LocalScale = Vector3.Zero;
            item.Transform.ScaleTo(1, WishSeconds).After(GoodsSeconds).Eased(Ease.OutBack).On(item);
        }
    }

    private void OnDeletePressed()
    {
        if (_order == null) return;
        // While a parcel is being packed nobody can be sent away from here; otherwise the popup
        // asks first, and DeleteOrder runs there.
        if (_merchantManager.IsSending(_merchant)) Wait(null);
        else if (_popupManager.IsOpen<MerchantPopup>()) _popupManager.Show(new MerchantOrderDeleteConfirmationPopupData(_order));
    }

    private void Skip(MerchantOrderModel order)
    {
        // Read once, so the manager and the flying gems get the same number even if a tick changes
        // the price.
        var price = CanceledOrderSkipGemButton.Price;
        if (_merchantManager.SkipTimeWithGem(_merchant, order, price))
            _tweenManager.ShowSpentGems(CanceledOrderSkipGemButton.Transform.Position, price);
    }

    private void Wait(Vector2? margin) => _tooltip.AnimateShow("merchant.popup.tooltip.waitcomplete", margin);
}
