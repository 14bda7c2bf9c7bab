using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Buildings.Products;
using BrindleCove.Game.Economy.Coins;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Map.Items;

namespace BrindleCove.Game.Buildings.TreeFarms.Popup;

/// <summary>One kind of tree. There may be only so many of it.</summary>
public sealed class TreeFarmSelectItem : BaseSelectItem
{
    [Inject] private readonly ITreeFarmManager _treeFarmManager = null!;

    public RanchItemInfo Tree { get; private set; } = null!; // set by Init

    /// <summary>How many may still be planted.</summary>
    public int Left => _treeFarmManager.GetPost(MapItem.Definition) is { } post
        ? Math.Max(0, _treeFarmManager.GetItemCurrentLimit(post, Tree.SubType) - _treeFarmManager.GetTreeCountAtPost(post.MapIndex, post.Id!, Tree.SubType))
        : 0;

    public void Init(MapItem bed, RanchItemInfo tree, Action<BaseSelectItem> onSelected, RectTransform canvasRT, Transform draggableItemRoot)
    {
        Tree = tree;
        Object.Name = $"Tree_{tree.SubType}";
        Init(bed, tree.Product, tree.UnlockLevel, onSelected);
        DragStartArea.Init(bed, tree.Product, canvasRT, null, draggableItemRoot);
    }

    /// <summary>How much fruit there is doesn't matter here.</summary>
    public override void Refresh() => AmountText.Text = "";

    public override bool IsLocked() => base.IsLocked() || Left == 0;

    /// <summary>The arrow always says where it goes.</summary>
    public override void SetSelected(bool selectedByHint) => base.SetSelected(selectedByHint: true);
}

/// <summary>A young tree under the finger: every empty bed that it crosses gets one, as long as there are coins.</summary>
public sealed class TreeFarmDragStartArea : BaseDragStartArea
{
    [Inject] private readonly ITreeFarmManager _treeFarmManager = null!;
    [Inject] private readonly RanchItemManager _ranchItemManager = null!;
    [Inject] private readonly CoinShortage _coinShortage = null!;
    [Inject] private readonly TooltipComponent _tooltip = null!;
    [Inject] private readonly FirstBed _firstBed = null!;

    private bool _hasPlanted;
    private bool _lacksCoins;

    public override void Init(MapItem mapItem, int resourceItemType, RectTransform canvasRT, RectTransform? dragEndArea, Transform draggableItemRoot)
    {
        base.Init(mapItem, resourceItemType, canvasRT, dragEndArea, draggableItemRoot);
        _firstBed.Await(mapItem);
        DraggableItem.Init(new()
        {
            OnBeginDrag = BeginDrag,
            OnDragHit = DragHit,
            OnCancelCollect = CancelDrag,
            OnCancelDestroy = Close,
            CanDestroy = () => _hasPlanted,
            CanDrag = CanDrag,
            CanContinueDrag = () => Enabled && !_lacksCoins,
            OnDraggableItemInstantiated = OnDraggableItemInstantiated,
        });
    }

    public override void OnPointerDown(PointerEvent e)
    {
        if (SelectItem.IsLevelLocked)
            _tooltip.AnimateShow("top.tooltip.treefarmbed.treelocked", SelectItem.TellLevel(SelectItem.UnlockLevel));
        else if (SelectItem.IsLocked()) _tooltip.AnimateShow("top.tooltip.treefarmbed.treelimitreached");
    }

    protected override void CancelDrag(SceneObject? copy, Action clear) => AnimateMoveBackItems(copy, clear, () => ShowWindow(true));

    private int Tree => ((TreeFarmSelectItem)SelectItem).Tree.SubType;

    private void BeginDrag()
    {
        (_hasPlanted, _lacksCoins) = (false, false);
        SelectItem.SetSelected(selectedByHint: false);
        SelectItem.HideIcon();
        ShowWindow(false);
    }

    private void DragHit(Hit hit)
    {
        if (hit.Collider.Object.Get<MapItemCollider>()?.MapItem is not { } bed || bed.GetTypeTuple() != MapItem.GetTypeTuple() || !_firstBed.Allows(bed)) return;
        if (_treeFarmManager.GetTreeFarmModel(bed.Definition).State != TreeFarmState.Empty) return;
        if (_lacksCoins) return;
        if (_treeFarmManager.IsTreeReady(Tree)) _hasPlanted |= _treeFarmManager.PlantTree(bed.Definition, Tree);
        else
        {
            _lacksCoins = true;
            _coinShortage.ShowWay(_ranchItemManager.GetRanchItemInfo(Tree).Requirement.Value);
        }
    }

    private void ShowWindow(bool isShown) => PopupManager.GetActivePopup<TreeFarmPopup>()?.ShowContent(isShown);

    private void Close()
    {
        if (PopupManager.IsOpen<TreeFarmPopup>()) PopupManager.Hide<TreeFarmPopup>();
    }
}
