using System.Globalization;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Buildings.Timed;
using BrindleCove.Game.Economy.Gems;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Shop.Bank;

namespace BrindleCove.Game.Buildings.Products.Popup;

/// <summary>
/// Something that grows, and the compost that is dragged over it. Held over one place it works once a second; another place
/// gets some at once.
/// </summary>
public abstract class FertilizerArea : BaseActionArea
{
    [Inject] protected readonly LocalizationManager LocalizationManager = null!;
    [Inject] protected readonly InventoryInfoProvider InventoryInfoProvider = null!;
    [Inject] private readonly TooltipComponent _tooltip = null!;
    [Inject] private readonly IBankPopupOpener _bankPopupOpener = null!;
    [Inject] private readonly GemOffers _gemOffers = null!;

    private Helpings? _helpings;

    public GrowSlip GrowSlip { get; set; } = null!; // set by the template

    /// <summary>What the window is about.</summary>
    protected MapItem Bed { get; private set; } = null!; // set by Init

    /// <summary>What there is and what it does.</summary>
    protected abstract (int Item, int Count, int Seconds) Fertilizer { get; }
    protected abstract string MissingText { get; }
    protected abstract BankPopupShowSource BankSource { get; }

    private Helpings Helpings => _helpings ??= new(_tooltip, _bankPopupOpener, MissingText, BankSource);

    public virtual void Init(MapItem bed)
    {
        Bed = bed;
        Init();
    }

    public override void Init()
    {
        base.Init();
        var goods = new ExchangeData(ExchangeType.ResourceItem, Fertilizer.Item, 1);
        InventoryInfoProvider.SetNamedIcon(ActionItem.Icon, goods);
        InventoryInfoProvider.SetNamedIcon(ActionItem.GrayIcon, goods);
        RefreshFertilizer();
    }

    public void RefreshFertilizer()
    {
        var (_, count, seconds) = Fertilizer;
        ActionItem.Root.Object.SetActive(count > 0 || _gemOffers.AreOn); // only what they have, or what they want offered
        ActionItem.Amount.Text = count.ToString(CultureInfo.InvariantCulture);
        ActionItem.ShowAvailable(count > 0);
        ActionItem.ShowTag(Shortcuts.SavedTime(seconds));
    }

    public override void OnPointerDown(PointerEvent e)
    {
        base.OnPointerDown(e);
        if (Fertilizer.Count > 0) Helpings.Begin();
        else Helpings.TellMissing();
    }

    /// <summary>The dragged one loses its colours: there is none left.</summary>
    public void SetGrayscale() => DraggableItem.GrayscaleChangerUI?.ChangeToGrayscale();

    /// <summary>What grows there. None: nothing does.</summary>
    protected abstract object? FindGrowing(MapItem bed);
    protected abstract bool Use(MapItem bed);

    protected override void UseOnce()
    {
        Give(Bed);
        IsUsed = false; // the next drag counts for itself
        if (FindGrowing(Bed) == null) CancelDestroy();
        else RefreshFertilizer();
    }

    /// <summary>Somebody may bring more, or it is bought.</summary>
    protected override void OnCreate() => Listen<InventoryUpdatedSignal>(() =>
    {
        if (Bed is not null && !DraggableItem.IsDragging) RefreshFertilizer();
    });

    protected override bool CanDrag() => base.CanDrag() && Fertilizer.Count > 0;
    protected override bool CanContinueDrag() => Enabled;

    protected override void OnItemInstantiated(SceneObject copy)
    {
        copy.Get<DraggableItem>()?.Init(Fertilizer.Item);
        base.OnItemInstantiated(copy);
    }

    protected override void CompleteMoveBackAnim()
    {
        RefreshFertilizer();
        base.CompleteMoveBackAnim();
    }

    protected override void DragHit(Hit hit)
    {
        if (hit.Collider.Object.Get<MapItemCollider>()?.MapItem is { } bed) Give(bed);
    }

    /// <summary>A sweep that has run out says so once; only pressing the empty tool again and again leads to the bank.</summary>
    private void Give(MapItem bed)
    {
        if (FindGrowing(bed) is not { } growing || !Helpings.IsDue(growing, Fertilizer.Count)) return;
        IsUsed = true;
        if (!Use(bed)) SetGrayscale();
    }
}
