/*
 * Puts a purchase in gems to the player as a question and reports the answer through callbacks; it
 * takes no gems itself. GemSpendHandler.SpendGem shows it with the price, reason, goods and
 * callbacks in its data. OnStart wires the buttons and fills the texts, after which OnUpdate keeps
 * asking whether the source is still active. The answer ends in Confirm or in Cancel, and Confirm
 * turns into Cancel if the source has gone.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Economy.Rewards;

namespace BrindleCove.Game.Economy.Gems;

/// <summary>"Spend so many gems?" Only a click agrees: whoever closes windows with the Enter key would pay without having read.</summary>
public sealed class GemSpendConfirmationPopup : GamePopup<GemSpendConfirmationPopupData>
{
    private const string TextPrefix = "ui.popup.gem.confirmation.";

    [Inject] private readonly LocalizationManager _localizationManager = null!;
    [Inject] private readonly InventoryManager _inventoryManager = null!;
    [Inject] private readonly GoodsNames _goodsNames = null!;

    // Set by the template.
    public NoConfirmationGemButton GemButton { get; set; } = null!;
    public VelButton CloseButton { get; set; } = null!;
    public Label PurseText { get; set; } = null!;
    public Label DescriptionText { get; set; } = null!;
    public GoodsRow Goods { get; set; } = null!;

    public override bool CanFreezeCamera => false;

    /// <summary>Some of it may come in while the player thinks.</summary>
    public void Refresh(int price, IReadOnlyList<ExchangeData> goods)
    {
        // Changes the price on the button and the goods shown, not Data, so the question still
        // follows Data.Reason.
        GemButton.Refresh(price);
        ShowGoods(goods);
    }

    public override void OnCrossPressed() => Cancel();
    public override void OnOutsideClick() => Cancel();
    public override void OnEscapePressed() => Cancel();

    public override void OnClose()
    {
        base.OnClose();
        // A further click while the popup closes would run Confirm, and so the purchase callback,
        // a second time.
        GemButton.Interactable = false;
    }

    protected override void OnStart()
    {
        if (!Data.IsSourceActive())
        {
            // Nothing is wired up yet, and this path itself calls neither callback.
            PopupManager.Hide(this);
            return;
        }

        CloseButton.Clicked.Add(Cancel);
        GemButton.Init(Data.Price, Confirm, Data.Reason);
        // The signal comes for any item that changes, so ShowPurse reads the gem balance anew; the
        // call below fills in the text before the first change.
        Listen<InventoryUpdatedSignal>(ShowPurse);
        ShowPurse();
        ShowGoods(Data.Goods);
    }

    /// <summary>An offer that is over takes the question with it.</summary>
    protected override void OnUpdate()
    {
        if (!IsClosing && !Data.IsSourceActive()) Cancel();
    }

    private void ShowPurse()
    {
        var gems = _localizationManager.GetLocalizedNumber(_inventoryManager.GetValue(ExchangeType.Score, ScoreType.Gem));
        PurseText.Text = _localizationManager.GetLocalizedString(TextPrefix + "purse", "gems", gems);
    }

    private void ShowGoods(IReadOnlyList<ExchangeData> goods)
    {
        DescriptionText.Text = _localizationManager.GetLocalizedString(TextPrefix + TextOf(Data.Reason), "goods", _goodsNames.Count(goods));
        Goods.Show(goods);
    }

    private void Confirm()
    {
        // The source may have gone since the last OnUpdate, and a late click must not buy.
        if (!Data.IsSourceActive())
        {
            Cancel();
            return;
        }
        // Hidden before the callback runs: should that call SpendGem again, a question still open
        // would be cancelled there, and OnCancelCallback would follow a consent.
        PopupManager.Hide(this);
        Data.OnGemSpendConfirmed?.Invoke();
    }

    private void Cancel()
    {
        Data.OnCancelCallback?.Invoke();
        CloseIfOpen(); // it may have gone with the button that asked
    }

    /// <summary>
    /// The result is the end of a text key: BuyEnergy gives "ui.popup.gem.confirmation.buyenergy".
    /// Reasons without an arm, such as BuyMergeEnergy, share the general "description".
    /// </summary>
    private static string TextOf(GemSpendReasonType reason) => reason switch
    {
        GemSpendReasonType.TimeSkip => "timedescription",
        GemSpendReasonType.BuyInsufficientResources => "buyinsufficientresources",
        GemSpendReasonType.BuyProductionSlot => "buyproductionslot",
        GemSpendReasonType.BuyEnergy => "buyenergy",
        GemSpendReasonType.BuyDynamite => "buydynamite",
        GemSpendReasonType.BuyRestorationStageResources => "buyrestorationstageresources",
        GemSpendReasonType.MerchantOrderTimeSkip => "merchantordertimeskip",
        GemSpendReasonType.CargoShipTimeSkip => "cargoshiptimeskip",
        GemSpendReasonType.TavernCooldownTimeSkip => "taverncooldowntimeskip",
        _ => "description",
    };
}

public sealed class GemSpendConfirmationPopupData() : PopupData(nameof(GemSpendConfirmationPopup))
{
    public int Price { get; init; }
    public GemSpendReasonType Reason { get; init; }

    /// <summary>What they get for it, where the question alone doesn't say.</summary>
    public IReadOnlyList<ExchangeData> Goods { get; init; } = [];
    /// <summary>
    /// Either callback may be null; the answer then just closes the popup.
    /// </summary>
    public Action? OnGemSpendConfirmed { get; init; }
    public Action? OnCancelCallback { get; init; }

    /// <summary>The button that asked is still there. Without it nothing is bought.</summary>
    public Func<bool> IsSourceActive { get; init; } = () => true;
}
