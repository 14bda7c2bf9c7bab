/*
 * Runs the market window. OnStart tops up the orders, fetches the merchant model, hooks buttons
 * and signals, and then has the board select a note. From then on signals drive it: a choice
 * changes the stall and previews coins on the goal bar, while a delivery takes the note away and
 * moves the bar. When the bar has arrived, OnProgressShown opens the chest if
 * StartChestRewardSequence has stored a reward, and otherwise starts the customer's and the
 * market's animations. OnClose keeps the rewards of a chest that was filled but not shown.
 */
using System.Globalization;
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Common.Access;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.MissingItems;
using BrindleCove.Game.Economy.Rewards;
using BrindleCove.Game.Map.Characters;
using BrindleCove.Game.Map.Characters.Idling;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Items.Looks;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Story.Guides;

namespace BrindleCove.Game.Buildings.Merchant.Popup;

/// <summary>The market: notes on a board, the customer of the chosen one at the stall, and the way to the chest.</summary>
public sealed class MerchantPopup : LockablePopup<MerchantPopupData>
{
    /// <summary>
    /// Goes into CloseLockBin when the chest is full and stays there until OnClose resets the bin.
    /// </summary>
    private const string RewardLock = "RewardSequence";
    private const float CompleteSeconds = 0.3f;
    private const float ProgressSeconds = 0.5f;
    private const float AutoSelectDelaySeconds = 0.7f;

    private const int SecondsOfWarning = 3 * 3600;

    [Inject] private readonly IMerchantManager _merchantManager = null!;
    [Inject] private readonly IBuildingInfoManager _buildingInfoManager = null!;
    [Inject] private readonly IGuideManager _guideManager = null!;
    [Inject] private readonly WayBackToMarket _wayBack = null!;
    [Inject] private readonly SignalBus _signalBus = null!;

    private MapItemDefinition _definition = null!; // both are set by OnStart
    private MerchantModel _merchant = null!;
    /// <summary>
    /// Null unless a full chest is waiting. It decides what follows when the bar arrives, and keeps
    /// a restarted timer from redrawing the bar.
    /// </summary>
    private MerchantRewardAnimData? _chestReward;
    /// <summary>
    /// Set just before the reward window opens; from then on OnClose leaves the rewards to that
    /// window.
    /// </summary>
    private bool _isChestShown;
    /// <summary>
    /// True once OnStart has its merchant model; before that, OnClose stops after the base call.
    /// </summary>
    private bool _isOpen;

    // Set by the template.
    public MerchantBoard Board { get; set; } = null!;
    public MerchantOrderDetailItem OrderDetailItem { get; set; } = null!;
    public MerchantAdDetailItem AdDetail { get; set; } = null!;
    public GoalBar OrderProgress { get; set; } = null!;
    public VelButton ChestButton { get; set; } = null!;
    public VelButton ChestInfoButton { get; set; } = null!;
    public StaffButton ResetButton { get; set; } = null!;
    public MerchantOrderChestPopup ChestPanel { get; set; } = null!;

    /// <summary>Of the chest.</summary>
    public ClockParts RemainingRewardTime { get; set; } = null!;

    public IReadOnlyList<MerchantOrderItem> GetOrderItems() => Board.Items;
    public float GetSliderValue() => OrderProgress.Value;

    /// <summary>Off: neither the chest nor the notes that hang there can be touched.</summary>
    public void SetInteractions(bool on)
    {
        (ChestButton.Interactable, ChestInfoButton.Interactable) = (on, on);
        Board.SetInteractable(on);
    }

    /// <summary>The chest is full: it opens as soon as the bar has reached it, and the window waits for that.</summary>
    public void StartChestRewardSequence(MerchantRewardAnimData data)
    {
        SetInteractions(false);
        OrderDetailItem.SetInteractions(false); // nothing is packed after a film, and another chest would take the place of this one
        CloseLockBin.Add(RewardLock);
        // Must be stored before the bar arrives, since OnProgressShown looks for it only then.
        _chestReward = data;
    }

    /// <summary>Somebody has been served, or has gone.</summary>
    public void Refresh()
    {
        CloseChestPopup();
        RestartCountdown();
    }

    public void CloseChestPopup() => ChestPanel.Close();

    /// <summary>More coins have come in.</summary>
    public void PlayChestFillAnimation() => ChestButton.Transform.Punch(new(0.14f, -0.14f, 0), ProgressSeconds, 4).On(this);

    public override void OnEscapePressed()
    {
        // One press closes one layer: first the chest panel, and the window only when the panel is
        // closed already.
        if (ChestPanel.IsOpen) CloseChestPopup();
        else HidePopup();
    }

    public override void OnOutsideClick() => OnEscapePressed();

    public override void OnClose()
    {
        base.OnClose();
        if (!_isOpen) return;
        if (!_isChestShown) _chestReward?.Rewards.KeepAll();
        SetInteractions(false);
        HideMissingItems();
        CloseLockBin.Reset();
        _signalBus.Fire(new MerchantPopupClosedSignal());
        Data.Callback?.Invoke();
    }

    protected override void OnStart()
    {
        var definition = Data.MapItemDefinition;
        _definition = definition;
        // This call and the next two rely on their order: the orders are generated before the
        // model is fetched, and from then on the model is taken to exist.
        _merchantManager.CheckInitial(definition);
        FillBoard();
        _merchant = _merchantManager.GetMerchantModel(definition.MapIndex, definition.Id!)!;
        _isOpen = true;
        Board.Init(definition, _merchant, OrderDetailItem, AdDetail);
        ListenToButtons();
        ListenToMarket();
        ShowProgress();
        RestartCountdown();
        // With null the stall has no order yet; one comes with the selection below.
        OrderDetailItem.Init(definition, _merchant, null);
        ShowDetail(isAd: false);
        Board.Refresh(animateNew: false);
        OpenChestForGuide();
        // The listeners are in place by now, so the choice reaches OnSelected. As it does not
        // count as automatic, its coins are previewed without delay.
        Board.SelectBest(isAutoSelected: false);
        _signalBus.Fire(new MerchantPopupShownSignal());
    }

    private void ListenToButtons()
    {
        foreach (var button in (Button[])[ChestButton, ChestInfoButton]) button.Clicked.Add(new SecondClick().LeftOutOf(ToggleChest));
        ResetButton.Init(() =>
        {
            _merchant.DeleteAllOrders(); // the next visit finds new ones
            HidePopup();
        });
    }

    private void ListenToMarket()
    {
        Listen<MerchantOrderAddedSignal>(signal => Board.OnAdded(signal.OrderModel));
        // The chosen order may be the one being deleted, and its coins then drop out of the
        // preview.
        Listen<MerchantOrderDeleteStartedSignal>(_ => PreviewChosen(0));
        Listen<MerchantOrderDeletedSignal>(OnDeleted);
        Listen<MerchantOrderCompletedSignal>(OnCompleted);
        Listen<MerchantOrderItemSelectedSignal>(OnSelected);
        Listen<MerchantOrdersRefreshSignal>(signal =>
        {
            if (signal.MerchantModel != null) Board.Refresh(animateNew: false);
        });
        Listen<MerchantRewardTimerRestartedSignal>(_ =>
        {
            RestartCountdown();
            // A waiting chest means the bar is on its way to full, and redrawing it from the model
            // would cut that short.
            if (_chestReward != null) return;
            ShowProgress();
            PreviewChosen(0);
        });
        Listen<MerchantAdItemSelectedSignal>(signal =>
        {
            OrderDetailItem.Init(_definition, _merchant, null); // whoever was chosen before may leave meanwhile
            ShowDetail(isAd: true);
            Preview(MerchantOrderModel.CoinsIn(signal.RewardedAdInfo.AdRewards), 0);
        });
        Listen<MerchantAdCompletedSignal>(signal =>
        {
            Board.RemoveAd();
            ShowDetail(isAd: false);
            // A watched film counts like a delivery and takes the same way to the bar and the
            // chest.
            AfterDelivery(signal.IsMerchantOrderProgressCompleted, signal.OldTarget);
        });
        Listen<MerchantAdDeletedSignal>(_ =>
        {
            FillBoard(); // a new level may have brought another place
            Board.RemoveAd();
            ShowDetail(isAd: false);
            Board.Refresh(animateNew: false);
            Board.SelectFirst();
        });
    }

    private void OnSelected(MerchantOrderItemSelectedSignal signal)
    {
        OrderDetailItem.Init(_definition, _merchant, signal.MerchantOrderModel);
        ShowDetail(isAd: false);
        // After a delivery the bar moves for 0.3 or 0.5 seconds, so an automatic choice waits 0.7
        // before it previews its coins on the same bar.
        PreviewChosen(signal.IsAutoSelected ? AutoSelectDelaySeconds : 0);
    }

    /// <summary>The chosen customer stays at the stall as long as they are there: the player's next click may be meant for them.</summary>
    private void OnDeleted(MerchantOrderDeletedSignal signal)
    {
        Board.Remove(signal.MerchantOrderModel);
        Refresh();
        Board.Refresh(animateNew: true);
        // Only if the stall still shows the order that went is another one chosen; otherwise the
        // player's choice stays.
        if (OrderDetailItem.Order == signal.MerchantOrderModel) Board.SelectNewest();
    }

    private void OnCompleted(MerchantOrderCompletedSignal signal)
    {
        Board.Remove(signal.MerchantOrderModel);
        AfterDelivery(signal.IsMerchantOrderProgressCompleted, signal.OldTarget);
    }

    private void AfterDelivery(bool hasChest, int oldTarget)
    {
        if (hasChest)
        {
            // The bar is filled to the end and the text shows the old target twice, such as 50/50,
            // instead of the model's present numbers.
            OrderProgress.MoveTo(1, CompleteSeconds, OnProgressShown);
            ChestInfoButton.Object.SetActive(false);
            ShowProgressText(oldTarget, oldTarget);
        }
        else
        {
            PlayChestFillAnimation();
            // The cast keeps the fraction: 30 of 50 coins gives 0.6, where whole numbers would
            // give 0.
            OrderProgress.MoveTo((float)_merchant.OrderProgress / _merchant.OrderTarget, ProgressSeconds, OnProgressShown);
            ShowProgressText(_merchant.OrderProgress, _merchant.OrderTarget);
        }

        Refresh();
        Board.Refresh(animateNew: true);
        // Comes after the board has been refreshed, so that new notes can be chosen, too.
        Board.SelectBest(isAutoSelected: true);
        OrderDetailItem.Refresh(); // a lesson may leave the choice to the player: then what was delivered goes all the same
    }

    private void OnProgressShown()
    {
        if (IsClosing) return; // the player was led away, and has what is in the chest
        if (_chestReward is { } reward)
        {
            // Set before Show, so that closing the market from here on does not keep the rewards a
            // second time.
            _isChestShown = true;
            var chest = ChestButton.Rect();
            PopupManager.Show(new AnimatedRewardPopupData
            {
                TranslationKey = "animated.reward.merchant.title",
                ChestSprite = Pictures.Ui("reward-chest-closed"),
                ChestAnimStartPos = new(chest.Position.X, chest.Position.Y),
                ChestWidthHeight = chest.Rect.Size,
                Promises = reward.Rewards,
                ComesByItself = true,
                OnRewardsClaimed = () =>
                {
                    reward.OnCompleted();
                    _wayBack.Begin(_definition);
                },
            });
            // The chest replaces the usual ending, so the action and the animations below are left
            // out.
            return;
        }

        _merchantManager.OrderCompletePopupAction(_definition)();
        // The customer is addressed by the name that OrderStall gives the picture, and the state
        // by the name that LetMove gives the hop.
        _signalBus.Fire(
            new CharacterSpineAnimationChangedSignal(MerchantTemplates.Customer, nameof(CharacterAnimation.Producing), false));
        _signalBus.Fire(new MapItemAnimationChangedSignal(_definition, MapItemFigure.Producing, false));
    }

    private void ShowProgress()
    {
        OrderProgress.Set((float)_merchant.OrderProgress / _merchant.OrderTarget);
        ShowProgressText(_merchant.OrderProgress, _merchant.OrderTarget);
    }

    private void ShowProgressText(int progress, int target) =>
        OrderProgress.Text.Text = string.Create(CultureInfo.InvariantCulture, $"{progress}/{target}");

    /// <summary>Whoever was sent away brings nothing, and the next customer another sum.</summary>
    private void PreviewChosen(float delay)
    {
        if (OrderDetailItem.Order is { } chosen)
            Preview(_merchantManager.IsDeleting(chosen) ? 0 : chosen.GetOrderItemProgressContribution(), delay);
    }

    /// <summary>
    /// The share includes what is already in: 30 coins plus 15 of 50 previews 0.9.
    /// </summary>
    private void Preview(int coins, float delay) =>
        OrderProgress.Preview((float)(_merchant.OrderProgress + coins) / _merchant.OrderTarget, ProgressSeconds, delay);

    /// <summary>It matters to whoever has brought something, and only towards its end.</summary>
    private void RestartCountdown()
    {
        RemainingRewardTime.Count(FindSeconds);
        // Less than 10800 seconds, so at exactly three hours the clock is still hidden, as it is
        // with no progress at all.
        RemainingRewardTime.Root.Object.SetActive(_merchant.OrderProgress > 0 && FindSeconds() < SecondsOfWarning);

        float FindSeconds() => _merchantManager.GetRemainingTime(_definition.MapIndex, _merchant);
    }

    /// <summary>
    /// Just one of the two stalls is visible; they share size and place, so one takes over from the
    /// other.
    /// </summary>
    private void ShowDetail(bool isAd)
    {
        OrderDetailItem.Object.SetActive(!isAd);
        AdDetail.SetVisible(isAd);
    }

    private void ToggleChest()
    {
        if (ChestPanel.IsOpen)
        {
            CloseChestPopup();
            return;
        }

        // Asked for anew at each opening, so the panel shows the rewards as they stand now.
        ChestPanel.Init(_merchantManager.GetAllProgressRewards(_definition));
        ChestPanel.Open();
    }

    /// <summary>Somebody was led here for what the chest holds.</summary>
    private void OpenChestForGuide()
    {
        var item = _guideManager.GetPreSelectResourceItem();
        // With -1 no item was asked for. If this market's reward pool lacks the item, the request
        // is left uncleared.
        if (item == -1 || !_buildingInfoManager.GetMerchantBuildingInfo(_definition.ItemSubType).IsResourceItemInRewardPool(item)) return;
        ToggleChest();
        _guideManager.ClearPreSelectResourceItem();
    }

    private void FillBoard() => _merchantManager.GenerateOrders(_definition.MapIndex, _definition.Id!, _definition.ItemSubType);
    private void HidePopup() => RequestHide();

    private void HideMissingItems()
    {
        if (PopupManager.IsOpen<BuyMissingItemsPopup>()) PopupManager.Hide<BuyMissingItemsPopup>();
    }
}
