using System.Globalization;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Buffs;

namespace BrindleCove.Game.Economy.Gems;

/// <summary>
/// A button that costs gems: shows the price, lowered by a buff, and asks before they are spent if the player wants that.
/// Whoever pays takes <see cref="Price"/>, which is what the player saw.
/// </summary>
public class GemButton : VelButton, IGemButtonParts
{
    [Inject] private readonly GemButtonManager _gemButtonManager = null!;
    [Inject] private readonly GemSpendHandler _gemSpendHandler = null!;
    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly SignalBus _signalBus = null!;
    [Inject] private readonly GemDiscount _gemDiscount = null!;
    [Inject] private readonly GemOffers _gemOffers = null!;
    [Inject] private readonly GemsAskedFor _gemsAskedFor = null!;

    private readonly SecondClick _secondClick = new();
    private Action? _onConfirmationTriggered;
    private Action? _onGemSpendConfirmed;
    private Action? _onCancelCallback;
    private GemSpendReasonType _gemSpendReasonType;
    private GemSpendConfirmationPopup? _confirmationPopup;
    private ButtonColor? _ownColor;
    private int _fullPrice;
    private bool _isInFreeState;

    /// <summary>What the button costs now.</summary>
    public int Price { get; private set; }

    /// <summary>False where the window itself is the question: it names the goods and the price.</summary>
    public bool AsksFirst { get; set; } = true;

    /// <summary>What it buys, for the question. Empty where that says it already.</summary>
    public IReadOnlyList<ExchangeData> Goods { get; set; } = [];

    // The template sets these; those with a question mark only where it has them.
    public SceneObject? FreeState { get; set; }
    public SceneObject DefaultState { get; set; } = null!;
    public Label PriceTag { get; set; } = null!;
    public SceneObject? DiscountArea { get; set; }
    public Label? OriginalAmount { get; set; }

    /// <summary>It ends a wait, or stands in for what the player would find or make.</summary>
    public bool IsShortcut => GemOffers.IsShortcut(_gemSpendReasonType);

    /// <summary>The player wants to see what it offers, see <see cref="GemOffers"/>. If not, it is never shown.</summary>
    public virtual bool IsWelcome => _gemOffers.Allow(_gemSpendReasonType);

    protected virtual bool IsConfirmationEnabled => AsksFirst && _gemButtonManager.GemConfirmationEnabled;

    public void Init(int price, Action? onGemSpendConfirmed, GemSpendReasonType gemSpendReasonType) =>
        Init(price, null, onGemSpendConfirmed, null, gemSpendReasonType);

    public void Init(
        int price, Action? onConfirmationTriggered, Action? onGemSpendConfirmed, Action? onCancelCallback,
        GemSpendReasonType gemSpendReasonType)
    {
        Init(IsMainClickActive);
        CloseConfirmation();
        _onConfirmationTriggered = onConfirmationTriggered;
        _onGemSpendConfirmed = onGemSpendConfirmed;
        _onCancelCallback = onCancelCallback;
        _gemSpendReasonType = gemSpendReasonType;
        Refresh(price);
        if (!IsWelcome) Object.SetActive(false);
        _ownColor ??= this.Face().Color;
        this.Face().Color = _gemOffers.AreOn ? _ownColor.Value : ButtonColor.Wood; // without offers, gems call for no attention
    }

    /// <summary>For owners whose button isn't always there. Call it after <see cref="Init(int, Action?, GemSpendReasonType)"/>.</summary>
    public void Show(bool isShown) => Object.SetActive(isShown && IsWelcome);

    /// <summary>For owners who show it where the player has just clicked on something else: a double click was meant for that.</summary>
    public void LeaveOutSecondClick() => _secondClick.Await();

    /// <param name="price">Before any discount.</param>
    public void Refresh(int price)
    {
        Price = _fullPrice = price;
        PriceTag.Text = TextOf(price);
        ApplyGemDecreaseBuff();

        _isInFreeState = price < 1 && FreeState.IsAlive();
        FreeState.Alive()?.SetActive(_isInFreeState);
        DefaultState.SetActive(!_isInFreeState);
        if (_confirmationPopup.Alive() is { IsClosing: false } question) question.Refresh(Price, Goods);
    }

    public override void OnPointerClick(PointerEvent e)
    {
        if (!Enabled || !Object.ActiveInHierarchy || !CanInteract || _secondClick.IsDue) return;
        base.OnPointerClick(e);
        AskAndSpend();
    }

    public override void OnSubmit()
    {
        if (_secondClick.IsDue) return;
        base.OnSubmit();
        if (CanInteract) AskAndSpend();
    }

    protected virtual void ApplyGemDecreaseBuff()
    {
        if (DiscountArea == null || OriginalAmount == null) return;
        DiscountArea.SetActive(false);
        var reduced = _gemDiscount.Reduce(Price);
        if (reduced == Price) return; // no buff, or the price is too small for it
        OriginalAmount.Text = TextOf(Price);
        Price = reduced;
        PriceTag.Text = TextOf(Price);
        DiscountArea.SetActive(true);
    }

    protected override void OnStart()
    {
        base.OnStart();
        Listen<BuffAddedSignal>(FollowDiscount);
        Listen<BuffRemovedSignal>(FollowDiscount);
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        _gemsAskedFor.Add(this);
    }

    protected override void OnDisable()
    {
        _gemsAskedFor.Remove(this);
        CloseConfirmation();
        base.OnDisable();
    }

    /// <summary>It may begin or end while the price is seen.</summary>
    private void FollowDiscount()
    {
        if (_gemDiscount.Reduce(_fullPrice) != Price) Refresh(_fullPrice);
    }

    private void AskAndSpend()
    {
        _secondClick.Await(); // it may stay, for more of the same or for what comes next
        _gemSpendHandler.SpendGem(
            Price, _gemSpendReasonType,
            popup =>
            {
                _confirmationPopup = popup as GemSpendConfirmationPopup;
                _onConfirmationTriggered?.Invoke();
            },
            _onGemSpendConfirmed, _onCancelCallback,
            () => this.IsAlive() && Object.ActiveInHierarchy,
            !_isInFreeState && IsConfirmationEnabled, Goods);
        _signalBus.Fire<GemButtonClickedSignal>();
    }

    // A click that leads to a question or to the bank spends nothing yet.
    private bool IsMainClickActive() => !IsConfirmationEnabled && _gemSpendHandler.IsBalanceSufficient(Price);

    private void CloseConfirmation()
    {
        if (_confirmationPopup.Alive() is { IsClosing: false } popup) _popupManager.Hide(popup);
        _confirmationPopup = null;
    }

    private static string TextOf(int price) => price.ToString(CultureInfo.InvariantCulture);
}

/// <summary>A gem button that never asks and shows the price as it was given. The question itself has one.</summary>
public sealed class NoConfirmationGemButton : GemButton
{
    public override bool IsWelcome => true; // the question has an owner who was welcome
    protected override bool IsConfirmationEnabled => false;

    protected override void ApplyGemDecreaseBuff() { }
}

/// <summary>A gem button was pressed, whatever came of it.</summary>
public sealed record GemButtonClickedSignal;
