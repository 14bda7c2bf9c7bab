using BrindleCove.Framework.Ui.Arranging;
using BrindleCove.Framework.Ui.Controls;
using BrindleCove.Framework.Ui.Locks;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Sounds;
using BrindleCove.Game.Map.Items;

namespace BrindleCove.Game.Buildings.Products.Popup;

/// <summary>Lets something that can be chosen be dragged out of its window. What that does is up to its heirs.</summary>
public abstract class BaseDragStartArea : Component, IPointerDown
{
    [Inject] protected readonly PopupManager PopupManager = null!;
    [Inject] protected readonly SoundManager SoundManager = null!;
    [Inject] protected readonly SignalBus SignalBus = null!;

    public BaseSelectItem SelectItem { get; set; } = null!; // both are set by the template
    public DraggableItemComponent DraggableItem { get; set; } = null!;

    public MapItem MapItem { get; private set; } = null!; // these are set by Init
    public int ItemType { get; private set; }
    public RectTransform CanvasRT { get; private set; } = null!;

    /// <summary>What is let go in here has arrived. None: it has to reach the map.</summary>
    public RectTransform? DragEndArea { get; private set; }

    /// <summary>While it holds a key, nothing can be taken out.</summary>
    public StringLockBin InteractionLockBin { get; } = new();

    public virtual void Init(MapItem mapItem, int resourceItemType, RectTransform canvasRT, RectTransform? dragEndArea,
        Transform draggableItemRoot)
    {
        (MapItem, ItemType, CanvasRT, DragEndArea) = (mapItem, resourceItemType, canvasRT, dragEndArea);
        (DraggableItem.CanvasRT, DraggableItem.DraggableItemRoot) = (canvasRT, draggableItemRoot);
    }

    /// <summary>The finger is on it: what is locked says why.</summary>
    public abstract void OnPointerDown(PointerEvent e);

    public bool CanDrag() => Enabled && !SelectItem.IsLocked() && !InteractionLockBin.IsLocked();

    /// <summary>It can be dragged now, and would do something where it belongs.</summary>
    public virtual bool CanBeUsed => CanDrag();

    public void OnDraggableItemInstantiated(SceneObject draggedItemObj)
    {
        draggedItemObj.Get<DraggableItem>()?.Init(ItemType);
        SelectItem.OnDragItemInstantiated(draggedItemObj);
    }

    /// <summary>A click: as if it had been dragged to where it belongs.</summary>
    public abstract void UseOnce();

    /// <summary>For what belongs into <see cref="DragEndArea"/>: whatever of the map it crosses means nothing.</summary>
    protected void DragWithinWindow()
    {
        DraggableItem.IsUI = true;
        DraggableItem.Init(new()
        {
            OnBeginDrag = BeginDrag,
            OnCancelCollect = CancelDrag,
            CanDrag = CanDrag,
            CanContinueDrag = CanDrag,
            OnDraggableItemInstantiated = OnDraggableItemInstantiated,
        });
    }

    /// <summary>It is taken out.</summary>
    protected virtual void BeginDrag()
    {
        SelectItem.SetSelected();
        SelectItem.HideIcon();
    }

    /// <summary>It was let go.</summary>
    protected abstract void CancelDrag(SceneObject? draggedItemObj, Action onComplete);

    /// <summary>It flies into the building and is gone.</summary>
    protected void AnimateStartItems(SceneObject? draggedItemObj, Action onComplete)
    {
        SelectItem.ShowIcon();
        if (draggedItemObj?.Transform is not RectTransform rect || !draggedItemObj.IsAlive())
        {
            onComplete();
            return;
        }
        Tween.Kill(rect);
        rect.ScaleTo(0, DraggedCopies.FlySeconds);
        rect.MoveTo(new Vector3(UIUtils.GetWorldRectCenter(DragEndArea ?? CanvasRT), 0), DraggedCopies.FlySeconds).OnComplete(onComplete);
    }

    /// <summary>It flies back to where it was taken.</summary>
    protected void AnimateMoveBackItems(SceneObject? draggedItemObj, Action onComplete, Action? arrived = null) =>
        draggedItemObj.AnimateMoveBackSelection(SelectItem.GetIconPosition(), () =>
        {
            onComplete();
            if (!SelectItem.IsAlive()) return;
            SelectItem.ShowIcon();
            arrived?.Invoke();
        });
}

internal static class DraggedCopies
{
    public const float FlySeconds = 0.3f;

    /// <summary>A dragged copy goes back to its place and its size.</summary>
    public static void AnimateMoveBackSelection(this SceneObject? copy, Vector3 home, Action arrived)
    {
        if (copy?.IsAlive() != true)
        {
            arrived();
            return;
        }
        Tween.Kill(copy.Transform);
        copy.Transform.ScaleTo(1, FlySeconds);
        copy.Transform.MoveTo(home, FlySeconds).OnComplete(arrived);
    }
}
