/*
 * Covers one entry of the tree picker and the young tree dragged out of it. TreeFarmSelectItem
 * compares the trees of its kind with their limit and locks itself by level or by count.
 * TreeFarmDragStartArea tells the base class's sweep which beds count, whether they are empty and
 * whether the player can pay, and does the planting. The count is asked of ITreeFarmManager each
 * time, so Refuse can notice that the sweep itself has used up the limit.
 */
using System.Globalization;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Buildings.Plants;
using BrindleCove.Game.Buildings.Products.Popup;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Map.Items;

namespace BrindleCove.Game.Buildings.TreeFarms.Popup;

/// <summary>One kind of tree. There may be only so many of it.</summary>
public sealed class TreeFarmSelectItem : BaseSelectItem
{
    [Inject] private readonly ITreeFarmManager _treeFarmManager = null!;

    public RanchItemInfo TreeInfo { get; private set; } = null!; // set by Init

    /// <summary>Whoever drags it out at once sees no other price.</summary>
    public Label PriceText { get; set; } = null!; // set by the template

    /// <summary>How many may still be planted.</summary>
    public int Left
    {
        get
        {
            var (count, limit) = Planted;
            // A limit of 3 with 1 planted leaves 2. A limit of 2 with 3 planted gives 0 and not
            // -1, which keeps the test for 0 in IsLocked true.
            return Math.Max(0, limit - count);
        }
    }

    public void Init(MapItem bed, RanchItemInfo tree, Action<BaseSelectItem> onSelected, RectTransform canvasRT,
        Transform draggableItemRoot)
    {
        // Set before the Init calls below, because Planted reads it, and with it Left, IsLocked
        // and RefreshIcons.
        TreeInfo = tree;
        Object.Name = $"Tree_{tree.SubType}";
        PriceText.Text = tree.Requirement.Value.ToString(CultureInfo.InvariantCulture);
        Init(bed, tree.Product, tree.UnlockLevel, onSelected);
        DragStartArea.Init(bed, tree.Product, canvasRT, null, draggableItemRoot);
    }

    /// <summary>How much fruit there is doesn't matter here.</summary>
    public override void Refresh() => AmountText.Text = "";

    public override void RefreshIcons()
    {
        base.RefreshIcons();
        LevelLockArea.SetActive(IsLocked());
        // A kind at its limit shows its numbers, such as 3/3. When the level is what locks it, the
        // text is left to the base class.
        if (IsLocked() && !IsLevelLocked) UnlockText.Text = string.Create(CultureInfo.InvariantCulture, $"{Planted.Count}/{Planted.Limit}");
        PriceText.Transform.Parent!.Object.SetActive(!IsLocked());
    }

    public override bool IsLocked() => base.IsLocked() || Left == 0;

    private (int Count, int Limit) Planted => _treeFarmManager.CountTrees(MapItem.Definition, TreeInfo.SubType);
}

/// <summary>A young tree under the finger.</summary>
public sealed class TreeFarmDragStartArea : BedSweepArea
{
    [Inject] private readonly ITreeFarmManager _treeFarmManager = null!;
    [Inject] private readonly RanchItemManager _ranchItemManager = null!;
    [Inject] private readonly TooltipComponent _tooltip = null!;
    [Inject] private readonly FirstBed _firstBed = null!;

    public override void Init(MapItem mapItem, int resourceItemType, RectTransform canvasRT, RectTransform? dragEndArea,
        Transform draggableItemRoot)
    {
        base.Init(mapItem, resourceItemType, canvasRT, dragEndArea, draggableItemRoot);
        // FindBed asks FirstBed about each bed the sweep meets, so it has to know the bed of this
        // window beforehand.
        _firstBed.Await(mapItem);
    }

    public override void OnPointerDown(PointerEvent e)
    {
        // A tree can lack both the level and room under its limit; the level is told first then.
        // An entry that isn't locked shows no tooltip.
        if (SelectItem.IsLevelLocked)
            _tooltip.AnimateShow("top.tooltip.treefarmbed.treelocked", SelectItem.TellLevel(SelectItem.UnlockLevel));
        else if (SelectItem.IsLocked()) _tooltip.AnimateShow(TreeFarmTexts.LimitReached);
    }

    protected override int Price => _ranchItemManager.GetRanchItemInfo(Tree).Requirement.Value;
    protected override bool CanPay => _treeFarmManager.IsTreeReady(Tree);

    /// <summary>The last tree that may be planted doesn't end the sweep.</summary>
    protected override bool CanGoOn => Enabled;

    protected override bool IsEmpty(MapItem bed) =>
        _treeFarmManager.GetTreeFarmModel(bed.Definition).State == TreeFarmState.Empty;

    /// <summary>
    /// A bed that FirstBed turns down counts as no bed at all.
    /// </summary>
    protected override MapItem? FindBed(Hit hit) => base.FindBed(hit) is { } bed && _firstBed.TryReach(bed) ? bed : null;

    /// <summary>The sweep itself may have planted the last one.</summary>
    protected override bool Refuse()
    {
        // While some are left, the reason lies elsewhere and the base class deals with it. At 0
        // only the limit is told.
        if (Item.Left > 0) return base.Refuse();
        _tooltip.AnimateShow(TreeFarmTexts.LimitReached);
        return true;
    }

    protected override bool Plant(MapItem bed) => _treeFarmManager.PlantTree(bed.Definition, Tree);

    /// <summary>
    /// The cast holds because the Tree template pairs this drag area with a TreeFarmSelectItem.
    /// </summary>
    private TreeFarmSelectItem Item => (TreeFarmSelectItem)SelectItem;
    private int Tree => Item.TreeInfo.SubType;
}
