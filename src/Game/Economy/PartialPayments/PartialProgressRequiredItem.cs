using System.Globalization;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Common.Hints;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Gems;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Economy.MissingItems;
using BrindleCove.Game.Hud.Tweens;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Shop.Bank;

namespace BrindleCove.Game.Economy.PartialPayments;

/// <summary>One thing that an upgrade asks for: how much of it there is, and what can be done about it.</summary>
public sealed class PartialProgressRequiredItem : Component
{
    [Inject] private readonly InventoryInfoProvider _inventoryInfoProvider = null!;
    [Inject] private readonly InventoryManager _inventoryManager = null!;
    [Inject] private readonly ExchangeManagerWrapper _exchangeManagerWrapper = null!;
    [Inject] private readonly ResourceItemManager _resourceItemManager = null!;
    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly IBankPopupOpener _bankPopupOpener = null!;
    [Inject] private readonly GemPurse _gemPurse = null!;
    [Inject] private readonly CoinShortage _coinShortage = null!;
    [Inject] private readonly ITaskHintHelper _taskHintHelper = null!;
    [Inject] private readonly ITweenManager _tweenManager = null!;
    [Inject] private readonly GoodsNames _goodsNames = null!;

    private readonly SecondClick _secondClick = new();
    private MapItemDefinition? _definition;
    private ExchangeData _requirement = null!; // this and the following: set by Init
    private IPartialProgressController _controller = null!;
    private Action? _onHintClick;
    private RequirementAccount? _account;
    private bool _canShowHint;
    private bool _isReady;
    private int _requiredAmountToComplete;
    private int _reasonId;

    public RequirementParts<GemButton> Parts { get; set; } = null!; // this and the following: set by the template

    /// <summary>
    /// Where the way to the goods stands beside the price in gems. Where nothing is sold, it takes that place. None: it never moves.
    /// </summary>
    public (Align Side, float X)? HintBesidePrice { get; set; }

    // Set by the owner of the row, before each refresh.
    /// <summary>Tells the player why they can't do the deed yet, while their level forbids it: nobody should pay for it then.</summary>
    public Action? TellObstacle { get; set; }

    /// <summary>A button of the owner hands over everything at once.</summary>
    public bool IsGivenWithAll { get; set; }

    /// <param name="definition">The building; none if the controller has a single requirement.</param>
    /// <param name="requirement">What is asked for.</param>
    /// <param name="onHintClick">Closes whatever the row stands in.</param>
    /// <param name="canShowHint">The player may ask where to find it.</param>
    /// <param name="partialProgressController">Keeps what was given.</param>
    /// <param name="reasonId">Under which number the log knows a purchase.</param>
    /// <param name="gemReason">What the question about the gems says.</param>
    /// <param name="account">None: money can't be fetched from here, and the log gets nothing special.</param>
    public void Init(
        MapItemDefinition? definition, ExchangeData requirement, Action? onHintClick, bool canShowHint,
        IPartialProgressController partialProgressController, int reasonId, GemSpendReasonType gemReason =
            GemSpendReasonType.BuyInsufficientResources,
        RequirementAccount? account = null)
    {
        _account = account;
        (_definition, _requirement, _onHintClick, _canShowHint) = (definition, requirement, onHintClick, canShowHint);
        (_controller, _reasonId) = (partialProgressController, reasonId);
        _inventoryInfoProvider.SetIcon(Parts.Icon, requirement);
        Parts.Name.Text = _goodsNames.Of(requirement);
        Parts.GemButton.Init(0, OnGemSpendConfirmed, gemReason);
        Parts.HintButton.Clicked.Replace(_secondClick.LeftOutOf(OnHintClick));
        Parts.UseButton.Clicked.Replace(_secondClick.LeftOutOf(OnUseClick));
        Refresh();
    }

    /// <summary>For owners who show the row where the player has just clicked on something else.</summary>
    public void LeaveOutSecondClick()
    {
        _secondClick.Await();
        Parts.GemButton.LeaveOutSecondClick();
    }

    /// <summary>The owner calls it whenever the player's things have changed.</summary>
    public void Refresh()
    {
        if (_requirement.Type == ExchangeType.Score) ShowScore();
        else if (_requirement.Type == ExchangeType.ResourceItem) ShowResource();
    }

    /// <summary>Hands over what is there.</summary>
    public void PartiallyGive(bool showTween)
    {
        _controller.PartialGiveIngredients(_definition, _requirement);
        if (showTween) CreateSpendTween();
        Refresh();
    }

    public void OnHintClick()
    {
        _onHintClick?.Invoke();
        if (_coinShortage.MustEarn(_requirement))
        {
            _coinShortage.ShowWay(_requirement.Value);
            return;
        }

        if (_requirement.Type == ExchangeType.Score)
        {
            _bankPopupOpener.Open(_account!.BankSource, _requirement.SubType);
            return;
        }
        _popupManager.HideActivePopups();
        StartChainHint();
    }

    /// <summary>To the goods, and from there on to whatever else the building lacks.</summary>
    private void StartChainHint()
    {
        var chain = _definition == null
            ? null
            : _controller.GetPartialProgressModel(_definition)?.GetHintChain(_requirement.SubType, _definition);
        _taskHintHelper.ShowResourceItem(_requirement.SubType, chain: chain);
    }

    /// <summary>The player has agreed to the price that the button shows.</summary>
    public void OnGemSpendConfirmed()
    {
        if (_isReady) return;
        var bankSource = _account?.BankSource ?? BankPopupShowSource.PartialUpgradeGem;
        if (_gemPurse.Ask(Parts.GemButton.Price, bankSource) is not { } price) return;
        var goods = new ExchangeData(_requirement.Type, _requirement.SubType, _requiredAmountToComplete);
        var extra =
            _account?.LogExtra ?? new Dictionary<string, object?> { ["ReasonId"] = _reasonId.ToString(CultureInfo.InvariantCulture) };
        if (!_exchangeManagerWrapper.ProcessAtomic([price, goods], _reasonId, _account?.ReasonItem ?? 0, extra)) return;
        Float(price, Parts.GemButton);
        PartiallyGive(false);
    }

    /// <summary>It floats away.</summary>
    /// <param name="paid">None: the whole amount.</param>
    public void CreateSpendTween(ExchangeData? paid = null) => Float((paid ?? _requirement).Negative(), Parts.Icon);

    public ExchangeData GetExchangeData() => _requirement;

    private void OnUseClick()
    {
        if (TellObstacle is { } tell) tell();
        else PartiallyGive(true);
    }

    private void ShowScore()
    {
        var given = _controller.GetPartialProgressModel(_definition)?.GetFilledValue(_requirement.Type, _requirement.SubType) ?? 0;
        var there = given + HeldOf(_requirement);
        var isGiven = given >= _requirement.Value;
        _requiredAmountToComplete = Math.Max(0, _requirement.Value - there);
        ShowAmount(there, _requirement.Value);
        Show(Parts.AmountText, !isGiven);
        CenterName();
        var canFetch = _account != null && _requiredAmountToComplete > 0;
        Parts.AmountText.Sized(260, 44).At(Align.MiddleRight, canFetch ? -100 : -32, 3); // there are no other buttons
        Parts.AmountText.Style = Parts.AmountText.Style.Aligned(Align.MiddleRight);
        Show(Parts.ReadyIcon, isGiven);
        Show(Parts.GemButton, false);
        Show(Parts.HintButton, canFetch);
        if (canFetch) Parts.HintButton.CenteredAt(Align.MiddleRight, -56, 3);
        Show(Parts.UseButton, false);
    }

    private void ShowResource()
    {
        var (type, subType) = (_requirement.Type, _requirement.SubType);
        var model = _controller.GetPartialProgressModel(_definition);
        var cap = model?.GetCap(type, subType) ?? 0;
        var given = model?.GetFilledValue(type, subType) ?? 0;
        var there = given + HeldOf(_requirement);
        _requiredAmountToComplete = Math.Max(0, cap - there);
        _isReady = given >= cap;

        ShowAmount(there, cap);
        Show(Parts.AmountText, !_isReady);
        if (_isReady) CenterName();
        var missing = new ExchangeData(type, subType, _requiredAmountToComplete);
        Parts.GemButton.Goods = [missing];
        Parts.GemButton.Refresh(_resourceItemManager.GetGemPrice(missing));
        Show(Parts.ReadyIcon, _isReady || IsGivenWithAll);
        Show(Parts.UseButton, !_isReady && !IsGivenWithAll && there >= cap);
        Parts.UseButton.Face().Color = TellObstacle != null ? ButtonColor.Grey : ButtonColor.Green;
        Parts.GemButton.Show(TellObstacle == null && !_isReady && there < cap
            && _resourceItemManager.IsResourceItemBuyableWithGem(subType));
        Show(Parts.HintButton, !_isReady && there < cap && _canShowHint);
        if (HintBesidePrice is not { } beside) return;
        var (side, x) = Parts.GemButton.Object.ActiveSelf ? beside : (Align.MiddleRight, AmountBuilders.InPlaceOfButton);
        Parts.HintButton.CenteredAt(side, x, 3);
    }

    /// <summary>No amount stands below it.</summary>
    private void CenterName() => Parts.Name.At(Align.MiddleLeft, 108, 3);

    private void ShowAmount(int held, int needed) => Parts.AmountText.Text = HeldText.Of(held, needed);

    private void Float(ExchangeData spent, Component from) => _tweenManager.CreateSpendTweenToTarget<FloatingExchangeTween>(
        from.Transform.Position, new BaseExchangeTweenData(spent, spent.Value.ToString(CultureInfo.InvariantCulture)));

    private int HeldOf(ExchangeData exchange) => _inventoryManager.GetValue(exchange.Type, exchange.SubType);

    private static void Show(Component part, bool isShown) => part.Object.SetActive(isShown);
}
