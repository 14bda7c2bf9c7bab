using System.Globalization;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Buildings.Production.Work;
using BrindleCove.Game.Buildings.Products.Popup;
using BrindleCove.Game.Buildings.Upgrade;
using BrindleCove.Game.Economy.Gems;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Hud.Tweens;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Shop.Bank;

namespace BrindleCove.Game.Buildings.Production.Popup;

/// <summary>Each has a template of its own.</summary>
public enum SlotLook
{
    Running,

    /// <summary>For its turn.</summary>
    Waiting,
    Ready,
    Free,
    ForSale,

    /// <summary>It comes when the workshop is improved.</summary>
    ByStep,
}

/// <summary>One place on the board, with what can be done about it.</summary>
public sealed class ProductionSlotItem : Component
{
    [Inject] private readonly IProductionManager _productionManager = null!;
    [Inject] private readonly InventoryInfoProvider _inventoryInfoProvider = null!;
    [Inject] private readonly ITweenManager _tweenManager = null!;
    [Inject] private readonly GemPurse _gemPurse = null!;
    [Inject] private readonly LocalizationManager _localizationManager = null!;

    private (SlotLook Look, int Product, int Amount) _shown;

    // The template sets these: picture and amount only where goods lie, those with a question mark only where its look has them.
    public Image Icon { get; set; } = null!;
    public Label AmountText { get; set; } = null!;
    public DeedCountdown? RemainingTimeDifferenceUI { get; set; }
    public Button? ClaimButton { get; set; }
    public GemButton? CompleteWithGemButton { get; set; }
    public GemButton? PurchaseNewButton { get; set; }
    public Button? AddNewButton { get; set; }
    public Button? DeleteOrderButton { get; set; }
    public StageStar? Star { get; set; }
    public SceneObject? FreeText { get; set; }

    /// <summary>In the place of a star, which says nothing to whoever can't improve the workshop yet.</summary>
    public SceneObject? Lock { get; set; }

    /// <summary>In the place of a button that would only lead to a closed door.</summary>
    public Label? LevelText { get; set; }

    /// <summary>Stands where nobody is asked to finish it.</summary>
    public SceneObject? WorkText { get; set; }

    /// <summary>Takes its place while a recipe is under the finger.</summary>
    public SceneObject? Invitation { get; set; }

    public ProductionSlotModel? Slot { get; private set; }
    public bool IsClaimable => Slot?.State == ProductionSlotState.Complete;
    public RectTransform RectTransform => this.Rect();

    /// <summary>It needn't be made anew, which would close a question that the player reads.</summary>
    public bool StillShows(ProductionSlotModel slot, SlotLook look) =>
        Slot == slot && _shown == (look, slot.ResourceItemType, slot.ProductAmount);

    public void Init(ProductionPopupSlotArea area, MapItem mapItem, ProductionSlotModel slot, SlotLook look)
    {
        (Slot, _shown) = (slot, (look, slot.ResourceItemType, slot.ProductAmount));
        Object.Name = $"Slot_{slot.Id}";
        if (slot.State == ProductionSlotState.Empty) return;
        _inventoryInfoProvider.SetIcon(Icon, slot.ResourceItemType);
        AmountText.Text = CountText.Of(slot.ProductAmount);
        if (IsClaimable) ClaimButton!.Clicked.Add(() => _productionManager.TryClaimClaimableSlot(mapItem.Definition, slot.Id));
        else if (CompleteWithGemButton is { } finish)
        {
            var deed = area.DeedOf(slot);
            RemainingTimeDifferenceUI!.Show(deed, price => OnCompleteWithGemButtonClick(deed, price, finish));
            WorkText?.SetActive(!finish.IsWelcome);
        }
        if (DeleteOrderButton == null) return;
        DeleteOrderButton.Object.SetActive(_productionManager.CanCancelOrders(mapItem.Definition));
        DeleteOrderButton.Clicked.Add(() => DeleteOrderClick(area, mapItem, slot));
    }

    public void InitPurchaseNewButton(MapItem mapItem) => PurchaseNewButton!.Init(
        _productionManager.GetNewSlotGemAmount(mapItem.Definition), () => OnGemSpentForNewSlot(mapItem, PurchaseNewButton),
        GemSpendReasonType.BuyProductionSlot);

    /// <param name="star">The building has it when it brings the place.</param>
    /// <param name="level">The player needs it first; null: they have it.</param>
    /// <param name="open">Shows what it takes.</param>
    public void InitAddNewButton(int star, int? level, Action open)
    {
        Star!.Show(star);
        Star.Object.SetActive(level == null);
        Lock!.SetActive(level != null);
        AddNewButton!.Clicked.Add(open);
        AddNewButton.Object.SetActive(level == null);
        LevelText!.Object.SetActive(level != null);
        if (level is { } later)
            LevelText.Text = _localizationManager.GetLocalizedString("label.level", "level", later.ToString(CultureInfo.InvariantCulture));
    }

    /// <summary>What is under the finger may be let go here.</summary>
    public void SetInviting(bool isInviting)
    {
        FreeText?.SetActive(!isInviting);
        Invitation?.SetActive(isInviting);
    }

    private void OnCompleteWithGemButtonClick(GemDeed deed, int price, GemButton button)
    {
        var place = button.Transform.Position; // it is gone afterwards
        if (deed.Finish(price)) _tweenManager.ShowSpentGems(place, price);
    }

    private void DeleteOrderClick(ProductionPopupSlotArea area, MapItem mapItem, ProductionSlotModel slot)
    {
        _productionManager.RefreshCanceledOrder(mapItem.Definition, slot);
        area.Popup.Refresh(ProductionSlotAreaRefreshSource.ProductionTimersUpdated); // a recipe may be free again
    }

    private void OnGemSpentForNewSlot(MapItem mapItem, GemButton button)
    {
        var (price, place) = (button.Price, button.Transform.Position);
        if (_gemPurse.Ask(price, BankPopupShowSource.ProductionNewSlot) != null
            && _productionManager.PurchaseNewSlot(mapItem.Definition, price)) _tweenManager.ShowSpentGems(place, price);
    }
}
