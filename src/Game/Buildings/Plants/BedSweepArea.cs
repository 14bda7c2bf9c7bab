using BrindleCove.Game.Buildings.Products.Popup;
using BrindleCove.Game.Economy.MissingItems;
using BrindleCove.Game.Map.Items;

namespace BrindleCove.Game.Buildings.Plants;

/// <summary>Seeds or a young tree under the finger: every empty bed that it crosses gets some, while nothing is in the way.</summary>
public abstract class BedSweepArea : BaseDragStartArea
{
    [Inject] private readonly CoinShortage _coinShortage = null!;

    private bool _hasPlanted;
    private bool _isRefused;

    public override void Init(MapItem mapItem, int resourceItemType, RectTransform canvasRT, RectTransform? dragEndArea,
        Transform draggableItemRoot)
    {
        base.Init(mapItem, resourceItemType, canvasRT, dragEndArea, draggableItemRoot);
        DraggableItem.Init(new()
        {
            OnBeginDrag = BeginDrag,
            OnDragHit = DragHit,
            OnCancelCollect = CancelDrag,
            OnCancelDestroy = EndSweep,
            CanDestroy = () => _hasPlanted,
            CanDrag = CanDrag,
            CanContinueDrag = () => CanGoOn && !_isRefused,
            OnDraggableItemInstantiated = OnDraggableItemInstantiated,
        });
    }

    public override bool CanBeUsed => base.CanBeUsed && CanPay && !IsDone;

    /// <summary>Without a sweep, for the bed of the window. That closes once there is nothing left to do.</summary>
    public override void UseOnce()
    {
        Begin();
        Fill(MapItem);
        if (IsDone) Window.CloseIfOpen();
    }

    /// <summary>For one bed.</summary>
    protected abstract int Price { get; }
    protected abstract bool CanPay { get; }
    protected virtual bool CanGoOn => CanDrag();

    protected abstract bool IsEmpty(MapItem bed);

    /// <summary>Something grows in the bed of the window. Heirs may count other beds, too.</summary>
    protected virtual bool IsDone => !IsEmpty(MapItem);

    /// <summary>What the finger is on.</summary>
    protected virtual MapItem? FindBed(Hit hit) => hit.Collider.Object.Get<MapItemCollider>()?.MapItem;

    /// <summary>Tells what is in the way of planting another one. False: nothing is.</summary>
    protected virtual bool Refuse()
    {
        if (CanPay) return false;
        _coinShortage.ShowWay(Price);
        return true;
    }

    /// <summary>False if it stays empty.</summary>
    protected abstract bool Plant(MapItem bed);

    protected override void BeginDrag()
    {
        Begin();
        base.BeginDrag();
        Window.ShowContent(false);
    }

    protected override void CancelDrag(SceneObject? draggedItemObj, Action onComplete) =>
        AnimateMoveBackItems(draggedItemObj, onComplete, () => Window.ShowContent(true));

    /// <summary>It was let go after something was planted.</summary>
    protected virtual void EndSweep() => Window.CloseIfOpen();

    /// <summary>The player takes it up.</summary>
    private void Begin() => (_hasPlanted, _isRefused) = (false, false);

    private MapItemPopup Window => MapItemPopup.Of(this);

    private void DragHit(Hit hit)
    {
        if (FindBed(hit) is { } bed && bed.GetTypeTuple() == MapItem.GetTypeTuple()) Fill(bed);
    }

    /// <summary>Nothing happens to a bed in which something grows.</summary>
    private void Fill(MapItem bed)
    {
        if (!IsEmpty(bed) || _isRefused) return;
        _isRefused = Refuse();
        if (!_isRefused) _hasPlanted |= Plant(bed);
    }
}
