using BrindleCove.Framework.Ui.Arranging;
using BrindleCove.Framework.Ui.Effects;

namespace BrindleCove.Framework.Ui.Controls;

/// <summary>What happens on the way of a dragged item. Everything may be left out.</summary>
public sealed record DragCalls
{
    public Action? OnBeginDrag { get; init; }
    public Action? OnDrag { get; init; }

    /// <summary>
    /// What of the map the finger comes over: everything on its way, however fast it is, and again and again what it rests on.
    /// </summary>
    public Action<Hit>? OnDragHit { get; init; }

    /// <summary>It was let go and hasn't done its work on the way: gets the copy, and the call that clears it away.</summary>
    public Action<SceneObject?, Action>? OnCancelCollect { get; init; }

    /// <summary>It was let go after its work. The copy is gone already.</summary>
    public Action? OnCancelDestroy { get; init; }

    /// <summary>Asked when it is let go. Yes: it has done its work on the way, and <see cref="OnCancelDestroy"/> follows.</summary>
    public Func<bool>? CanDestroy { get; init; }
    public Func<bool>? CanDrag { get; init; }
    public Func<bool>? CanContinueDrag { get; init; }
    public Action<SceneObject>? OnDraggableItemInstantiated { get; init; }
}

/// <summary>Something on a screen that can be pulled off, as a copy of its own, onto other things or the map.</summary>
public sealed class DraggableItemComponent : Component, IBeginDrag, IDrag, IEndDrag
{
    /// <summary>A share of the screen's height, small enough to meet everything that can be aimed at.</summary>
    private const float LookStep = 1 / 60f;

    private DragCalls _calls = new();
    private Vector2 _lookedAt;
    private int _lookedInFrame;
    private SceneObject? _draggedItem;
    private RectTransform? _draggedItemRect;

    /// <summary>Makes the copy; without it, the rectangle given by <see cref="AssignDraggedItemRect"/> itself moves.</summary>
    public ITemplate? DraggedItemTemplate;
    public RectTransform CanvasRT = null!; // both are set by its owner before it can be dragged
    public Transform DraggableItemRoot = null!;

    /// <summary>It never goes to the map.</summary>
    public bool IsUI;

    public GrayscaleChangerUI? GrayscaleChangerUI { get; private set; }
    public bool IsDragEnabled { get; private set; } = true;
    public bool IsDragging { get; private set; }

    /// <summary>In units of the canvas, from its lower left corner.</summary>
    public Vector2 LastPosition { get; private set; }
    public Vector2 LastDelta { get; private set; }

    public void Init(DragCalls calls) => _calls = calls;

    /// <summary>Whoever drags it just then lets go of it with their next move.</summary>
    public void SetDragEnabled(bool isEnabled) => IsDragEnabled = isEnabled;
    public void AssignDraggedItemRect(RectTransform rect) => _draggedItemRect = rect;

    public void OnBeginDrag(PointerEvent e)
    {
        if (!IsDragEnabled || IsDragging || Input.TouchCount != 1 || _calls.CanDrag?.Invoke() == false) return;
        if (_draggedItem.IsAlive()) Tween.Kill(_draggedItem.Transform, complete: true); // the last one is home before the next sets out
        IsDragging = true;
        _lookedAt = e.PressPosition;
        LastPosition = ToCanvas(e.Position);
        if (DraggedItemTemplate != null) MakeCopy(DraggedItemTemplate);
        _calls.OnBeginDrag?.Invoke();
    }

    public void OnDrag(PointerEvent e)
    {
        if (!IsDragging) return;
        if (!IsDragEnabled || Input.TouchCount != 1 || _calls.CanContinueDrag?.Invoke() == false)
        {
            Cancel(e.Position);
            return;
        }

        LastPosition = ToCanvas(e.Position);
        LastDelta = ToCanvas(e.Delta);
        if (!_draggedItemRect.IsAlive()) return;
        _calls.OnDrag?.Invoke();
        if (_draggedItem.IsAlive()) PlaceCopy();
        else _draggedItemRect.AnchoredPosition += LastDelta;
        if (!IsUI) LookAlongWay(e.Position);
    }

    public void OnEndDrag(PointerEvent e)
    {
        if (IsDragging) Cancel(e.IsCanceled ? e.PressPosition : e.Position); // the window was lost: it never left its place
    }

    /// <summary>Whether a point of the canvas lies in the rectangle, its rim included.</summary>
    public bool IsPointInRT(Vector2 canvasPoint, RectTransform rect)
    {
        var area = UIUtils.GetWorldRect(rect);
        var (low, high) = (ToCanvas(area.Position), ToCanvas(area.Position + area.Size));
        return Vector2.Clamp(canvasPoint, low, high) == canvasPoint;
    }

    public void ClearDraggableItem()
    {
        _draggedItem.Alive()?.Destroy();
        (_draggedItem, _draggedItemRect, GrayscaleChangerUI) = (null, null, null);
    }

    /// <summary>A finger that rests reports nothing, but what lies under it may have changed.</summary>
    protected override void OnUpdate()
    {
        if (IsDragging && !IsUI && _draggedItemRect.IsAlive() && Input.TouchCount == 1 && Time.Frame != _lookedInFrame)
            LookAtMap(_lookedAt);
    }

    /// <summary>Hidden, it would never hear that it was let go.</summary>
    protected override void OnDisable()
    {
        if (!IsDragging) return;
        IsDragging = false;
        ClearDraggableItem();
    }

    private void Cancel(Vector2 pixels)
    {
        LastPosition = ToCanvas(pixels);
        try
        {
            End();
        }
        finally
        {
            IsDragging = false;
        }
    }

    private void End()
    {
        if (_calls.CanDestroy?.Invoke() == true)
        {
            ClearDraggableItem();
            _calls.OnCancelDestroy?.Invoke();
        }
        else if (_calls.OnCancelCollect != null)
        {
            var copy = _draggedItem;
            _calls.OnCancelCollect(copy, () => Clear(copy));
        }
        else if (_draggedItem != null)
        {
            ClearDraggableItem();
        }
    }

    /// <summary>The next copy may be under the finger by now.</summary>
    private void Clear(SceneObject? copy)
    {
        if (copy == _draggedItem) ClearDraggableItem();
        else copy.Alive()?.Destroy();
    }

    private void MakeCopy(ITemplate template)
    {
        _draggedItem = template.Create(DraggableItemRoot).Object;
        _draggedItemRect = (RectTransform)_draggedItem.Transform;
        GrayscaleChangerUI = _draggedItem.GetBelow<GrayscaleChangerUI>();
        PlaceCopy();
        _calls.OnDraggableItemInstantiated?.Invoke(_draggedItem);
    }

    private void PlaceCopy() => _draggedItemRect!.Position = CanvasRT.ToWorld(new Vector3(LastPosition + CanvasRT.Rect.Position, 0));

    /// <summary>Between two reports of a fast finger lies a whole field.</summary>
    private void LookAlongWay(Vector2 pixels)
    {
        var from = _lookedAt;
        var steps = Math.Max(1, (int)MathF.Ceiling(Vector2.Distance(from, pixels) / (Screen.Size.Y * LookStep)));
        for (var i = 1; i <= steps && IsDragging; i++) LookAtMap(Vector2.Lerp(from, pixels, i / (float)steps));
        (_lookedAt, _lookedInFrame) = (pixels, Time.Frame);
    }

    private void LookAtMap(Vector2 pixels)
    {
        if (_calls.OnDragHit != null && Camera.Main is { } camera && Picking.Ray(camera.ScreenToWorld(pixels), camera.Forward, out var hit))
            _calls.OnDragHit(hit);
    }

    private Vector2 ToCanvas(Vector2 pixels) => pixels / Screen.Size * CanvasRT.Rect.Size;
}
