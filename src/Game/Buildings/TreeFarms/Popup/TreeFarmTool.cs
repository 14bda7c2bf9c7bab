/*
 * Lets a tool be used on tree beds, either once on the window's own bed or by dragging it over
 * several. TreeFarmTool finds the bed under the finger and calls Use when the drag enters it; the
 * basket claims the fruit there, and the feed area starts production. The feed area also shows the
 * stock of what the tree drinks and can't be dragged without any.
 */
using System.Globalization;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Sounds;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Buildings.Products.Popup;
using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Buildings.TreeFarms.Popup;

/// <summary>Something that is dragged over tree beds.</summary>
public abstract class TreeFarmTool : BaseActionArea
{
    [Inject] protected readonly ITreeFarmManager TreeFarmManager = null!;

    [Inject] private readonly FirstBed _firstBed = null!;

    private MapItem? _touched;

    protected MapItem Bed { get; private set; } = null!; // set by Init

    public void Init(MapItem bed)
    {
        // Set before Init() runs, since the feed area's override reads Bed through Water.
        Bed = bed;
        _firstBed.Await(bed);
        Init();
    }

    protected override void UseOnce()
    {
        if (Use(Bed.Definition)) CancelDestroy();
    }

    /// <summary>False if nothing was done.</summary>
    protected abstract bool Use(MapItemDefinition bed);

    protected override void BeginDrag()
    {
        base.BeginDrag();
        // Forgotten here so that a new drag can begin on the bed where the last one ended.
        _touched = null;
    }

    protected override void DragHit(Hit hit)
    {
        var bed = hit.Collider.Object.Get<MapItemCollider>()?.MapItem;
        if (bed == null || !TreeFarmManager.IsTreeFarmBed(bed.Definition) || !_firstBed.TryReach(bed)) bed = null;
        // Keeps a finger resting on a bed from using it with each hit. For hits on bed A, A,
        // something else and A again, Use runs at the first and the last, because anything that
        // isn't an accepted bed resets _touched to null.
        if (bed == _touched) return;
        _touched = bed;
        // One bed that was served marks the drag as used; a later refusal doesn't take that back.
        if (bed != null && Use(bed.Definition)) IsUsed = true;
    }
}

/// <summary>The basket.</summary>
public sealed class TreeFarmCollectArea : TreeFarmTool
{
    protected override bool Use(MapItemDefinition bed) => TreeFarmManager.ClaimProduction(bed);
}

/// <summary>What the tree drinks.</summary>
public sealed class TreeFarmFeedArea : TreeFarmTool
{
    [Inject] private readonly InventoryInfoProvider _inventoryInfoProvider = null!;
    [Inject] private readonly InventoryManager _inventoryManager = null!;
    [Inject] private readonly TooltipComponent _tooltip = null!;
    [Inject] private readonly SoundManager _soundManager = null!;

    public override void Init()
    {
        base.Init();
        _inventoryInfoProvider.SetIcon(ActionItem.Icon, Water);
        _inventoryInfoProvider.SetIcon(ActionItem.GrayIcon, Water);
        ActionItem.Amount.Text = Stock.ToString(CultureInfo.InvariantCulture);
        ActionItem.ShowAvailable(Stock > 0);
    }

    public override void OnPointerDown(PointerEvent e)
    {
        base.OnPointerDown(e);
        if (Stock > 0) return;
        _soundManager.PlaySoundIfExists(MomentSounds.FailedSound);
        _tooltip.AnimateShow(TreeFarmTexts.NothingToDrink);
    }

    protected override bool CanDrag() => base.CanDrag() && Stock > 0;
    /// <summary>
    /// Stock counts only when the drag begins, so using up the last of it midway doesn't cut the
    /// sweep short.
    /// </summary>
    protected override bool CanContinueDrag() => Enabled;
    /// <summary>
    /// Works on whichever bed was touched, while the icon, the amount and the stock check go by the
    /// tree in the window's own bed.
    /// </summary>
    protected override bool Use(MapItemDefinition bed) => TreeFarmManager.StartProduction(bed);

    protected override void OnItemInstantiated(SceneObject copy)
    {
        copy.Get<DraggableItem>()?.Init(Water);
        base.OnItemInstantiated(copy);
    }

    /// <summary>Unlike the basket: whoever puts the water back is done here.</summary>
    protected override void CompleteMoveBackAnim() => CancelDestroy();

    /// <summary>
    /// Asked anew at each use; 0 if the bed has no tree.
    /// </summary>
    private int Water => TreeFarmManager.GetTree(Bed.Definition)?.Ingredient ?? 0;
    private int Stock => _inventoryManager.GetValue(ExchangeType.ResourceItem, Water);
}
