using BrindleCove.MergeGame.Clicks;
using BrindleCove.MergeGame.Looks;

namespace BrindleCove.MergeGame.Board;

/// <summary>Turns what a finger does to an element into taps, double taps and drags.</summary>
public sealed class TileTouch : Component, IPointerDown, IPointerHeld, IPointerUp
{
    /// <summary>The longest press that the thing itself answers. A longer one only chooses it.</summary>
    private const float CLICK_THRESHOLD = 0.15f;

    /// <summary>From the first touch to the second.</summary>
    private const float _doubleClickTime = 0.5f;

    /// <summary>A finger that trembles takes nothing up.</summary>
    private const float ShortestWay = 0.02f;

    /// <summary>Whoever takes a snack farther than a click slips, and takes it up again at once, doesn't want to eat it.</summary>
    private const float LongestSlip = 0.2f;

    /// <summary>What the dragged element lies over, in the order in which it got there.</summary>
    private readonly List<TileElement> _trigeredLists = [];

    private Vector3 _moveOffset;
    private TouchTime _moveStartTime;
    private TouchTime? _clickTime;
    private int? _finger;

    // Set by the template.
    public TileElement Element { get; set; } = null!;

    /// <summary>A finger lies on it, or drags it.</summary>
    public bool IsHeld => _finger != null;

    private bool IsInteractionAllowed => ClickManager.Instance.IsColliderClickActive && Element.TileBehaviour.IsInteractionEnabled();

    public void OnPointerDown(PointerEvent e)
    {
        if (!IsInteractionAllowed || TileElement.CurrentlyDraggingTile != null) return;
        _finger = e.TouchId;
        Tween.Kill(Transform);
        Element.TileBehaviour.Focus();
        var isSecond = _clickTime?.IsDoubleClick(_doubleClickTime) == true;
        _clickTime = isSecond ? null : TouchTime.Now;
        _moveOffset = Transform.Position - PointUnder(e);
        _moveStartTime = TouchTime.Now;
        Element.TileMap.TriggerMouseDownAction();
        if (isSecond) Element.OnTileDoubleClicked();
    }

    public void OnPointerHeld(PointerEvent e)
    {
        if (_finger != e.TouchId) return;
        Element.TellDrag();
        Element.SelectedSprite.SetActive(false);
        if (IsInteractionAllowed && Element.TileBehaviour.CanMove()) Follow(e);
    }

    public void OnPointerUp(PointerEvent e)
    {
        if (_finger != e.TouchId) return;
        var isDragged = Element.isMoving && IsInteractionAllowed && Element.TileBehaviour.CanMove();
        if (isDragged) Follow(e);
        var target = isDragged ? FindGoal() : null;
        End();
        if (!IsInteractionAllowed)
        {
            Element.MoveBackToParent();
            return;
        }

        Element.TileBehaviour.Unfocus();
        if (e.IsCanceled) PutBack();
        else if (target != null) Drop(target);
        else Tap();
    }

    /// <summary>The finger may stay where it is, but it holds nothing any more.</summary>
    internal void LetGo()
    {
        if (_finger != null) End();
    }

    protected override void OnDisable() => LetGo();

    private void Drop(TileElement target)
    {
        if (!target.TileBehaviour.CanMerge(Element)) BoardSounds.Play(BoardSounds.Drop);
        Element.MoveToLocation(target);
    }

    private void PutBack()
    {
        Element.MoveBackToParent();
        Element.TileMap.MarkChosen();
    }

    private void Tap()
    {
        Element.TileMap.TriggerMouseAction(Element);
        if (_moveStartTime.IsClick(CLICK_THRESHOLD)) Element.OnTileClicked();
        Element.MoveBackToParent();
    }

    private void End()
    {
        _finger = null;
        Element.isMoving = false;
        if (TileElement.CurrentlyDraggingTile == Element) TileElement.CurrentlyDraggingTile = null;
        foreach (var element in _trigeredLists) element.ShowIntersection(false);
        _trigeredLists.Clear();
    }

    private void Follow(PointerEvent e)
    {
        var place = PointUnder(e) + _moveOffset;
        if (!Element.isMoving)
        {
            if (Vector3.Distance(place, Transform.Position) < ShortestWay) return;
            BoardSounds.Play(BoardSounds.Lift);
        }

        Element.isMoving = true;
        TileElement.CurrentlyDraggingTile = Element;
        Transform.Position = place;
        if (DistanceTo(Element.Cell.Transform) > LongestSlip * LongestSlip) _clickTime = null;
        LookWhatLiesBelow();
        MarkTarget();
    }

    private Vector3 PointUnder(PointerEvent e)
    {
        var point = Element.TileMap.Camera.ScreenToWorld(e.Position);
        return point with { Z = Element.TileMap.BoardContainer.Position.Z };
    }

    private void LookWhatLiesBelow()
    {
        for (var i = _trigeredLists.Count - 1; i >= 0; i--)
        {
            if (Overlaps(_trigeredLists[i])) continue;
            _trigeredLists[i].ShowIntersection(false);
            _trigeredLists.RemoveAt(i);
        }

        var cells = Element.TileMap.GetBoardValuesList();
        for (var i = 0; i < cells.Count; i++)
        {
            var other = cells[i].Item;
            if (other != Element && !_trigeredLists.Contains(other) && Overlaps(other)) _trigeredLists.Add(other);
        }
    }

    private bool Overlaps(TileElement other)
    {
        if (!other.Collider.Enabled) return false;
        var (away, reach) = (other.Transform.Position - Transform.Position, Element.Collider.Size);
        return MathF.Abs(away.X) < reach.X && MathF.Abs(away.Y) < reach.Y;
    }

    /// <summary>The mark stays where it is until that element is left.</summary>
    private void MarkTarget()
    {
        for (var i = 0; i < _trigeredLists.Count; i++)
        {
            if (_trigeredLists[i].isIntersectionParticleActive) return;
        }

        if (Nearest(CanMerge) is { } target) Element.TileMap.TriggerIntersectionAction(target);
    }

    /// <summary>
    /// What it was dropped on. While its own place is nearer, only what it can be merged with takes it from there, for that was marked: a
    /// click may slip a little.
    /// </summary>
    private TileElement? FindGoal() =>
        Nearest(static (_, _) => true) is { } target && DistanceTo(target.Transform) < DistanceTo(Element.Cell.Transform)
            ? target
            : Nearest(CanMerge);

    private static bool CanMerge(TileElement mine, TileElement other) => other.TileBehaviour.CanMerge(mine);

    /// <summary>Of two that are equally near, the one that was reached last.</summary>
    private TileElement? Nearest(Func<TileElement, TileElement, bool> fits)
    {
        var (nearest, least) = ((TileElement?)null, float.MaxValue);
        for (var i = 0; i < _trigeredLists.Count; i++)
        {
            if (!fits(Element, _trigeredLists[i])) continue;
            var distance = DistanceTo(_trigeredLists[i].Transform);
            if (distance <= least) (nearest, least) = (_trigeredLists[i], distance);
        }

        return nearest;
    }

    private float DistanceTo(Transform place) => Vector3.DistanceSquared(place.Position, Transform.Position);
}
