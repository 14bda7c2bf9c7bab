using BrindleCove.Framework.Ui.Controls;
using BrindleCove.Framework.Ui.Popups;

namespace BrindleCove.Game.Buildings.Products.Popup;

/// <summary>
/// A tool that is dragged out of a window over the map, such as the basket for the harvest. Unless its heirs want it otherwise, letting it
/// go ends the window once it has done something; before that it flies back to its place. A click does its work without a way over the map.
/// </summary>
public abstract class BaseActionArea : Component, IPointerDown, IPointerUp, IPointerClick
{
    [Inject] protected readonly PopupManager PopupManager = null!;
    [Inject] protected readonly SignalBus SignalBus = null!;

    /// <summary>Holds the tool and everything else that belongs to the area.</summary>
    public RectTransform Place { get; set; } = null!; // these are set by the template
    public ArcItemParts ActionItem { get; set; } = null!;
    public DraggableItemComponent DraggableItem { get; set; } = null!;
    public SlidyItem SlidyItem { get; set; } = null!;

    /// <summary>It can be dragged now, and there is something in it if there has to be.</summary>
    public bool CanBeUsed => CanDrag();

    /// <summary>Something was done with it since it was taken out.</summary>
    protected bool IsUsed { get; set; }

    public virtual void Init()
    {
        IsUsed = false;
        DraggableItem.Init(new()
        {
            OnBeginDrag = BeginDrag,
            OnDragHit = DragHit,
            OnCancelCollect = CancelCollect,
            OnCancelDestroy = CancelDestroy,
            CanDestroy = CanDestroy,
            CanDrag = CanDrag,
            CanContinueDrag = CanContinueDrag,
            OnDraggableItemInstantiated = OnItemInstantiated,
        });
    }

    /// <param name="above">From the middle of what the window is about, at which it points.</param>
    public void HangAt(float above)
    {
        ActionItem.Root.AnchoredPosition = new(0, above);
        PointAt(Window.WayToThing);
    }

    /// <param name="place">From the middle of <see cref="Place"/>.</param>
    public void PointAt(Vector2 place) => ActionItem.PointAt(place);

    public virtual void OnPointerDown(PointerEvent e)
    {
        if (CanDrag()) SlidyItem.MoveUp();
    }

    public void OnPointerUp(PointerEvent e) => SlidyItem.MoveDown();

    public void OnPointerClick(PointerEvent e)
    {
        var isPutBack = DraggableItem.IsDragging;
        if (!isPutBack && CanDrag()) UseOnce();
    }

    protected virtual bool CanDrag() => Enabled;
    protected virtual bool CanContinueDrag() => CanDrag();
    protected virtual bool CanDestroy() => IsUsed;

    /// <summary>It was let go after it had done something.</summary>
    protected virtual void CancelDestroy() => Window.CloseIfOpen();

    /// <summary>It was clicked: it does its work without being dragged.</summary>
    protected abstract void UseOnce();

    /// <summary>What of the map lies under the finger.</summary>
    protected abstract void DragHit(Hit hit);

    protected virtual void BeginDrag()
    {
        ActionItem.ShowPicture(false);
        Window.ShowContent(false);
    }

    protected virtual void OnItemInstantiated(SceneObject copy) => copy.Transform.LocalScale *= SlidyItem.ScaleMultiplier;

    protected virtual void CancelCollect(SceneObject? draggedItem, Action onCompleted) =>
        draggedItem.AnimateMoveBackSelection(ActionItem.Icon.Transform.Position, () =>
        {
            onCompleted();
            if (!this.IsAlive()) return;
            ActionItem.ShowPicture(true);
            CompleteMoveBackAnim();
        });

    /// <summary>What was dragged and let go beside its goal is back in its place.</summary>
    protected virtual void CompleteMoveBackAnim() => Window.ShowContent(true);

    private MapItemPopup Window => MapItemPopup.Of(this);
}
