using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Gems;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Hud.Tweens;
using BrindleCove.Game.Shop.Bank;

namespace BrindleCove.Game.Economy.MissingItems;

/// <summary>
/// Sells what is missing for gems and, unless something else is short, goes on with what it is needed for. It closes by itself once there
/// is nothing left to sell.
/// </summary>
public sealed class BuyMissingItemsPopup : GamePopup<BuyMissingItemsPopupData>
{
    [Inject] private readonly ExchangeRequiredAmountChecker _requiredAmountChecker = null!;
    [Inject] private readonly ResourceItemManager _resourceItemManager = null!;
    [Inject] private readonly GoodsNames _goodsNames = null!;
    [Inject] private readonly ExchangeManagerWrapper _exchangeManagerWrapper = null!;
    [Inject] private readonly LocalizationManager _localizationManager = null!;
    [Inject] private readonly GemPurse _gemPurse = null!;
    [Inject] private readonly ITweenManager _tweenManager = null!;

    private readonly List<MissingItemUIElement> _rows = [];
    private bool _isPaid;

    // Set by the template.
    public RectTransform RequirementItemRoot { get; set; } = null!;
    public Label InfoText { get; set; } = null!;
    public GemButton BuyMissingItemsButton { get; set; } = null!;

    public void Refresh()
    {
        if (IsClosing || _isPaid) return;
        var insufficient = _requiredAmountChecker.GetInsufficientRequirements(Data.RequiredItems);
        if (insufficient.Count == 0)
        {
            PopupManager.Hide(this);
            return;
        }

        Tell(StillToBring);
        foreach (var row in _rows) row.Object.Destroy();
        _rows.Clear();
        foreach (var requirement in insufficient)
        {
            var row = MissingItemsTemplates.MissingItem.Create(RequirementItemRoot);
            row.Init(requirement);
            _rows.Add(row);
        }

        BuyMissingItemsButton.Refresh(GetMissingItemsGemAmount());
    }

    /// <summary>Each kind is rounded up by itself.</summary>
    public int GetMissingItemsGemAmount() => Missing.Sum(_resourceItemManager.GetGemPrice);

    /// <summary>The player has agreed to the price that the button shows.</summary>
    public void BuyMissingItems()
    {
        if (IsClosing || !Data.IsSourceActive()) return;
        if (_gemPurse.Ask(BuyMissingItemsButton.Price, BankPopupShowSource.BuyMissingItemsPopup) is not { } price) return;

        _isPaid = true; // the deed comes before the window closes
        if (!_exchangeManagerWrapper.ProcessAtomic([price, .. Missing], Data.ReasonId, Data.ReasonItemId, Data.Extra))
        {
            _isPaid = false;
            return;
        }

        BuyMissingItemsButton.Interactable = false;
        LogManager.LogAction(Data.ReasonId, Data.ReasonItemId, Data.Extra);
        _tweenManager.CreateSpendTweenToTarget<FloatingExchangeTween>(BuyMissingItemsButton.Transform.Position, new(price));
        if (StillToBring.Count == 0) Data.OnComplete?.Invoke();
        CloseIfOpen();
    }

    public override void OnOutsideClick() => PopupManager.Hide(this);

    protected override void OnStart()
    {
        BuyMissingItemsButton.Init(0, BuyMissingItems, GemSpendReasonType.BuyInsufficientResources);
        Listen<InventoryUpdatedSignal>(Refresh);
        Refresh();
    }

    /// <summary>What it was for can't be done any more.</summary>
    protected override void OnUpdate()
    {
        if (!IsClosing && !Data.IsSourceActive()) PopupManager.Hide(this);
    }

    /// <summary>Nobody is to spend gems and find out afterwards that it wasn't enough.</summary>
    private void Tell(IReadOnlyList<ExchangeData> toBring)
    {
        var isAll = toBring.Count == 0;
        this.Frame().Title.Text = _localizationManager.GetLocalizedString(isAll ? "missingitems.title" : "missingitems.title.partly");
        InfoText.Text = isAll
            ? _localizationManager.GetLocalizedString(Data.InfoTranslationKey)
            : _localizationManager.GetLocalizedString("missingitems.partly", "goods", string.Join(", ", toBring.Select(_goodsNames.Of)));
    }

    private IReadOnlyList<ExchangeData> StillToBring => _requiredAmountChecker.GetInsufficientRequirements(Data.NotForSale);
    private List<ExchangeData> Missing => _requiredAmountChecker.GetMissingRequirements(Data.RequiredItems);
}
