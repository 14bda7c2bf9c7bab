using System.Globalization;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Kit;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Framework.Ui.Texts.Durations;
using BrindleCove.Game.Buildings.Production.Work;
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
    private const double SecondsBetweenUpdates = 0.25;

    [Inject] private readonly IProductionManager _productionManager = null!;
    [Inject] private readonly InventoryInfoProvider _inventoryInfoProvider = null!;
    [Inject] private readonly LocalizationManager _localizationManager = null!;
    [Inject] private readonly ITweenManager _tweenManager = null!;
    [Inject] private readonly IBankPopupOpener _bankPopupOpener = null!;

    private MapItem _mapItem = null!; // set by Init
    private GemDeed? _deed;
    private double _next;

    // The template sets these; those with a question mark only where its look has them.
    public Image Icon { get; set; } = null!;
    public Label AmountText { get; set; } = null!;
    public BarParts? Bar { get; set; }
    public Button? Button { get; set; }
    public Button? CancelButton { get; set; }
    public StageStar? Star { get; set; }
    public SceneObject? FreeText { get; set; }

    /// <summary>Stands where nobody is asked to finish it.</summary>
    public SceneObject? WorkText { get; set; }

    /// <summary>Takes its place while a recipe is under the finger.</summary>
    public SceneObject? Invitation { get; set; }

    public ProductionSlotModel? Slot { get; private set; }
    public bool IsClaimable => Slot?.State == ProductionSlotState.Complete;
    public RectTransform RectTransform => this.Rect();

    public void Init(ProductionPopupSlotArea area, MapItem mapItem, ProductionSlotModel slot)
    {
        (_mapItem, Slot) = (mapItem, slot);
        Object.Name = $"Slot_{slot.Id}";
        if (slot.State == ProductionSlotState.Empty) return;
        _inventoryInfoProvider.SetIcon(Icon, slot.ResourceItemType);
        AmountText.Text = slot.ProductAmount > 1 ? "x" + slot.ProductAmount.ToString(CultureInfo.InvariantCulture) : "";
        if (IsClaimable) Button!.Clicked.Add(() => _productionManager.TryClaimClaimableSlot(mapItem.Definition, slot.Id));
        else if (Button is GemButton finish)
        {
            _deed = area.DeedOf(slot);
            finish.Init(_deed.Price(), () => Finish(finish), GemSpendReasonType.TimeSkip);
            WorkText?.SetActive(!finish.IsWelcome);
            ShowTime();
        }
        if (CancelButton == null) return;
        CancelButton.Object.SetActive(_productionManager.CanCancelOrders(mapItem.Definition));
        CancelButton.Clicked.Add(() =>
        {
            _productionManager.RefreshCanceledOrder(mapItem.Definition, slot);
            area.Refresh(ProductionSlotAreaRefreshSource.Init);
        });
    }

    public void InitPurchase(MapItem mapItem)
    {
        _mapItem = mapItem;
        var buy = (GemButton)Button!;
        buy.Init(_productionManager.GetNewSlotGemAmount(mapItem.Definition), () => Purchase(buy), GemSpendReasonType.BuyProductionSlot);
    }

    /// <param name="stage">The stage that brings the place.</param>
    /// <param name="open">Shows what it takes.</param>
    public void InitStep(int stage, Action open)
    {
        Star!.Show(stage);
        Button!.Clicked.Add(open);
    }

    /// <summary>What is under the finger may be let go here.</summary>
    public void SetInviting(bool isInviting)
    {
        FreeText?.SetActive(!isInviting);
        Invitation?.SetActive(isInviting);
    }

    protected override void OnUpdate()
    {
        if (_deed != null && Time.Now >= _next) ShowTime();
    }

    private void ShowTime()
    {
        _next = Time.Now + SecondsBetweenUpdates;
        var left = _deed!.Remaining();
        Bar!.Show(_deed.Whole > 0 ? (_deed.Whole - left) / _deed.Whole : 1);
        Bar.Label.Text = new DurationText(TimeFormat.Stopwatch, 2, TimeSpanKey.Hour)
            .Write(TimeSpan.FromSeconds(MathF.Ceiling(left)), _localizationManager);
        ((GemButton)Button!).Refresh(_deed.Price());
    }

    private void Finish(GemButton button)
    {
        var (price, place) = (button.Price, button.Transform.Position);
        if (_productionManager.CompleteSlotWithGem(_mapItem.Definition, Slot!, price)) ShowSpent(price, place);
    }

    private void Purchase(GemButton button)
    {
        var (price, place) = (button.Price, button.Transform.Position);
        if (_productionManager.PurchaseNewSlot(_mapItem.Definition, price)) ShowSpent(price, place);
        else _bankPopupOpener.Open(BankPopupShowSource.ProductionNewSlot, ScoreType.Gem);
    }

    private void ShowSpent(int price, Vector3 place)
    {
        if (price < 1) return;
        _tweenManager.CreateSpendTweenToTarget<FloatingExchangeTween>(
            place, new(new ExchangeData(ExchangeType.Score, ScoreType.Gem, -price)), true, null, null, false);
    }
}
