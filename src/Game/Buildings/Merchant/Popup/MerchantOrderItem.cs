/*
 * Draws one order as a note on the market's board, either as goods and pay or, while the order is
 * being deleted, as a countdown. Init comes before Refresh or a choice, since it stores the order
 * and merchant they read and hooks the signals that redraw the note. Refresh picks the view,
 * ShowSelection the background and the tilt. A click goes through SetSelection to a signal that
 * the notes listen to, this one included, so choosing one unmarks the others. Once the merchant no
 * longer lists the order, the note keeps its last look until Leave has faded it out.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Sounds;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Quests.Detail;

namespace BrindleCove.Game.Buildings.Merchant.Popup;

/// <summary>A note on the board: what a customer wants and what they pay, or how long the next one takes.</summary>
public sealed class MerchantOrderItem : Component
{
    private const float ArriveSeconds = 0.25f;
    private const float PinDelaySeconds = 0.1f;
    private const float LeaveSeconds = 0.3f;

    /// <summary>So many things fill a note at their full size; more are smaller.</summary>
    private const float RoomForWishes = 2.6f;

    [Inject] private readonly IMerchantManager _merchantManager = null!;
    [Inject] private readonly SignalBus _signalBus = null!;
    [Inject] private readonly SoundManager _soundManager = null!;

    /// <summary>
    /// Wishes and pay share this list, since ShowOrder throws both rows away before it builds them
    /// again.
    /// </summary>
    private readonly List<MerchantRewardItem> _goods = [];
    private MapItemDefinition _definition = null!; // these three are set by Init
    private MerchantModel _merchant = null!;
    private MerchantOrderModel _order = null!;
    private bool _isSelected;
    private Vector2 _place;
    /// <summary>
    /// In degrees; kept while the note is chosen and hangs straight, so that it can tilt back
    /// afterwards.
    /// </summary>
    private float _turn;

    // Set by the template.
    public Image Ground { get; set; } = null!;
    public VelButton SelectButton { get; set; } = null!;

    /// <summary>At its lower edge: a hand that points there covers nothing that is to be read.</summary>
    public RectTransform Edge { get; set; } = null!;
    public CanvasGroup Paper { get; set; } = null!;
    public Image Pin { get; set; } = null!;
    public Image ReadyIcon { get; set; } = null!;

    public QuestMark QuestMark { get; set; } = null!;
    public RectTransform OrderInfo { get; set; } = null!;
    public RectTransform CanceledOrderInfo { get; set; } = null!;
    public ClockParts RemainingDeleteTime { get; set; } = null!;
    public RectTransform Wishes { get; set; } = null!;
    public RectTransform Pays { get; set; } = null!;
    public Template<MerchantRewardItem> WishTemplate { get; set; } = null!;
    public Template<MerchantRewardItem> RewardItemTemplate { get; set; } = null!;

    public void Init(MapItemDefinition definition, MerchantModel merchant, MerchantOrderModel order, bool isNew)
    {
        (_definition, _merchant, _order) = (definition, merchant, order);
        SelectButton.Clicked.Add(() =>
        {
            _soundManager.PlaySoundIfExists(TabBuilders.TabSound);
            SetSelection(true, false);
        });
        Listen<MerchantOrderDeleteStartedSignal>(signal =>
        {
            if (signal.MerchantOrderModel == _order) Refresh();
        });
        // Uses ShowSelection, not SetSelection, so hearing of a choice does not fire another one.
        Listen<MerchantOrderItemSelectedSignal>(signal => ShowSelection(signal.MerchantOrderModel == _order));
        Listen<MerchantAdItemSelectedSignal>(_ => ShowSelection(false));
        Listen<DelayedInventoryUpdatedSignal>(_ =>
        {
            if (!HasLeft) RefreshMarks();
        });
        Refresh();
        if (isNew) Arrive();
    }

    public MerchantOrderModel GetOrderModel() => _order;

    /// <param name="place">Its middle, from the upper left of the board.</param>
    /// <param name="degrees">Nobody pins notes quite straight.</param>
    public void SetPlace(Vector2 place, float degrees)
    {
        _place = place;
        this.Rect().AnchoredPosition = place;
        _turn = degrees;
        Turn();
    }

    public void Refresh()
    {
        if (HasLeft) return;
        var isDeleting = _merchantManager.IsDeleting(_order);
        CanceledOrderInfo.Object.SetActive(isDeleting);
        OrderInfo.Object.SetActive(!isDeleting);
        if (isDeleting) RemainingDeleteTime.Count(() => _merchantManager.GetRemainingTime(_merchant, _order));
        else ShowOrder();
        RefreshMarks();
        // The background depends on the deletion as well as on the choice, so it is picked again
        // although the choice is the same.
        ShowSelection(_isSelected);
    }

    public void SetSelection(bool isSelected, bool isAutoSelected)
    {
        // A second click on a chosen note ends here, so nobody is told twice. Only choosing fires
        // the signal; unmarking is silent.
        if (_isSelected == isSelected) return;
        ShowSelection(isSelected);
        if (isSelected) _signalBus.Fire(new MerchantOrderItemSelectedSignal(_definition, _merchant, _order, this, isAutoSelected));
    }

    /// <summary>Marks the note and changes nothing else, for when the stall shows the right customer already.</summary>
    public void ShowSelection(bool isSelected)
    {
        if (HasLeft) return;
        _isSelected = isSelected;
        // Being chosen outranks being deleted: a chosen note gets card-chosen even during its
        // countdown.
        Ground.Sprite = Pictures.Ui(isSelected ? "card-chosen" : _merchantManager.IsDeleting(_order) ? "inset" : "card");
        Turn();
    }

    public void SetInteractable(bool on) => SelectButton.Interactable = on;

    /// <summary>Tears itself off and sails down.</summary>
    public void Leave()
    {
        // The note lives on for the 0.3 seconds of its way down, so clicks and touches are shut
        // off first. The end of the fade destroys it.
        SelectButton.Interactable = false;
        Paper.BlocksTouches = false;
        var rect = this.Rect();
        // Subtracting (-40, 260) goes right and down: from (300, -200) the note sails to (340,
        // -460).
        rect.AnchorTo(_place - new Vector2(-40, 260), LeaveSeconds).Eased(Ease.InQuad).On(this);
        rect.RotateTo(new(0, 0, -18), LeaveSeconds).On(this);
        Paper.FadeTo(0, LeaveSeconds).On(this).OnComplete(() => Object.Destroy());
    }

    /// <summary>The customer is gone, and their note is about to go, too: it stays as the player knows it.</summary>
    private bool HasLeft => !_merchant.Orders.Contains(_order);

    private void Arrive()
    {
        Paper.Alpha = 0;
        var rect = this.Rect();
        Paper.FadeTo(1, ArriveSeconds).On(this);
        // The offset is added to _place anew at each step. It runs from 40 down to 0, and OutBack
        // carries it a little past, so the note dips below its place before it settles.
        Tween.Value(40f, 0f, ArriveSeconds, above => rect.AnchoredPosition = _place with { Y = _place.Y + above }).Eased(Ease.OutBack)
            .On(this);
        Pin.Transform.LocalScale = Vector3.Zero;
        // Starts 0.1 seconds after the note and also takes 0.25, so the pin lands last, at 0.35.
        Pin.Transform.ScaleTo(1, ArriveSeconds).After(PinDelaySeconds).Eased(Ease.OutBack).On(this);
    }

    private void ShowOrder()
    {
        foreach (var item in _goods) item.Object.Destroy();
        _goods.Clear();
        // Two wishes give 2.6 / 2 = 1.3, capped at full size; three give about 0.87. The inner Max
        // keeps an empty list from dividing by zero.
        Wishes.LocalScale = new(Math.Min(1, RoomForWishes / Math.Max(1, _order.Requirements.Count)));
        Show(_order.Requirements, WishTemplate, Wishes);
        Show(_order.Rewards, RewardItemTemplate, Pays);
    }

    private void Show(List<ExchangeData> goods, Template<MerchantRewardItem> template, RectTransform row)
    {
        foreach (var good in goods)
        {
            var item = template.Create(row);
            item.Init(good);
            _goods.Add(item);
        }
    }

    private void RefreshMarks()
    {
        // During the countdown there is nothing to deliver, so the check is hidden and the quest
        // mark is given an empty list.
        var isThere = !_merchantManager.IsDeleting(_order);
        ReadyIcon.Object.SetActive(isThere && _merchantManager.IsReadyToComplete(_order));
        QuestMark.Refresh(isThere ? _order.Requirements : []);
    }

    /// <summary>A chosen note hangs straight.</summary>
    private void Turn() => Transform.LocalEulerAngles = new(0, 0, _isSelected ? 0 : _turn);
}
