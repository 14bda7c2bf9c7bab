using System.Numerics;
using BrindleCove.Engine.Graphics;
using BrindleCove.Engine.Hosting;
using BrindleCove.Engine.Input.Colliders;
using BrindleCove.Engine.Objects;
using BrindleCove.Engine.UI.Controls;
using BrindleCove.Engine.UI.Drawing;

namespace BrindleCove.Engine.Input.Touches;

/// <summary>One touch from its beginning to its end, and who takes part in it.</summary>
internal sealed class Press
{
    private Vector2 _pressPosition;
    private SceneObject? _hit;
    private (SceneObject Front, SceneObject Meant)? _aim;
    private SceneObject? _pressed;
    private SceneObject? _clickable;
    private SceneObject? _draggable;
    private bool _isDragging;
    private bool _mayClick;

    public Touch Touch { get; private set; }

    /// <summary>The interface under the touch as it was when the frame began, the front one first.</summary>
    public List<SceneObject> UiHits { get; } = [];

    public bool IsOver => Touch.IsOver;

    private bool IsNew => Touch.Phase == TouchPhase.Began;
    private bool IsCanceled => Touch.Phase == TouchPhase.Canceled;

    /// <summary>The pointer itself is between its two fingers, and they press nothing.</summary>
    private bool IsOfPinch => Touch.IsOfPinch;

    /// <summary>Looks at what lies under the touch now. Nobody is told yet.</summary>
    public void Follow(Touch touch, GameLoop loop)
    {
        Touch = touch;
        UiHits.Clear();
        _hit = null;
        if (IsOfPinch) return;
        HitTester.Find(loop.Get<CanvasSystem>(), touch.Position, UiHits, isTopEnough: false);
        if (UiHits.Count > 0) _hit = UiHits[0];
        if (_hit != null || Camera.Main is not { } camera) return;
        if (!loop.Get<ColliderWorld>().Ray(camera.ScreenToWorld(touch.Position), camera.Forward, out var hit)) return;
        _hit = FindMeant(hit.Collider.Object, loop.Get<PointerSystem>().AimAid);
    }

    public void Begin(PointerSystem pointers)
    {
        if (!IsNew || IsOfPinch) return;
        _pressPosition = Touch.Position;
        _isDragging = false;
        _mayClick = true;
        var isRepeated = UiHits.Count > 0 && pointers.LastClick.IsRepeatedOn(_hit, Touch.Position);
        if (!isRepeated) pointers.Select(Handlers.Owner<Selectable>(_hit), Touch.Position);
        _draggable = Handlers.Owner<IDrag>(_hit) ?? Handlers.Owner<IBeginDrag>(_hit);
        if (isRepeated) return;
        _clickable = Handlers.Owner<IPointerClick>(_hit);
        TakePress(Handlers.Owner<IPointerDown>(_hit) ?? Handlers.Owner<IPointerUp>(_hit)
            ?? Handlers.Owner<IPointerHeld>(_hit) ?? _clickable);
        if (_pressed != _draggable) _draggable?.Get<ScrollView>()?.Stop(); // a list that glides stops under its buttons, too
    }

    public void Move(float threshold)
    {
        if (!IsNew && !IsOver && Touch.Delta != Vector2.Zero) Drag(threshold);
        if (IsOver || !_pressed.IsAlive()) return;
        Handlers.Tell<IPointerHeld, PointerEvent>(_pressed, Event(), static (handler, e) => handler.OnPointerHeld(e));
    }

    public void End(PointerSystem pointers)
    {
        if (!IsOver) return;
        if (_pressed != null) Handlers.Tell<IPointerUp, PointerEvent>(_pressed, Event(), static (handler, e) => handler.OnPointerUp(e));
        if (_mayClick && !IsCanceled && _clickable != null && Handlers.Owner<IPointerClick>(_hit) == _clickable)
        {
            pointers.LastClick.Note(_clickable, Touch.Position);
            Handlers.Tell<IPointerClick, PointerEvent>(_clickable, Event(), static (handler, e) => handler.OnPointerClick(e));
        }

        if (_isDragging) EndDrag();
        (_pressed, _clickable, _draggable, _hit, _aim, _isDragging) = (null, null, null, null, null, false);
    }

    /// <summary>
    /// The aid may search the whole map. On the way it is only asked when something else comes to the front: in a pan the map goes along.
    /// </summary>
    private SceneObject FindMeant(SceneObject front, IAimAid? aid)
    {
        if (IsNew || IsOver || _aim?.Front != front) _aim = (front, Aim(aid, Touch.Position, front));
        return _aim.Value.Meant;
    }

    /// <summary>Where it fails, the front thing is touched.</summary>
    private static SceneObject Aim(IAimAid? aid, Vector2 pixels, SceneObject hit)
    {
        try
        {
            return aid?.Aim(pixels, hit) ?? hit;
        }
        catch (Exception error)
        {
            App.Log(error, nameof(IAimAid));
            return hit;
        }
    }

    private void TakePress(SceneObject? target)
    {
        _pressed = target;
        if (target != null) Handlers.Tell<IPointerDown, PointerEvent>(target, Event(), static (handler, e) => handler.OnPointerDown(e));
    }

    private void Drag(float threshold)
    {
        if (!_draggable.IsAlive()) return;
        if (!_isDragging)
        {
            if (Vector2.Distance(Touch.Position, _pressPosition) < threshold) return;
            _isDragging = true;
            if (_pressed == null) TakePress(_draggable); // until now it was only the second half of a double click
            if (_pressed != _draggable) LeavePressed();
            _mayClick &= _clickable == _draggable;
            Handlers.Tell<IBeginDrag, PointerEvent>(_draggable, Event(), static (handler, e) => handler.OnBeginDrag(e));
        }

        Handlers.Tell<IDrag, PointerEvent>(_draggable, Event(), static (handler, e) => handler.OnDrag(e));
    }

    /// <summary>A list that is dragged by one of its buttons doesn't click that button.</summary>
    private void LeavePressed()
    {
        _mayClick = false;
        if (_pressed != null) Handlers.Tell<IPointerUp, PointerEvent>(_pressed, Event(), static (handler, e) => handler.OnPointerUp(e));
        _pressed = null;
    }

    private void EndDrag()
    {
        if (!IsCanceled && Handlers.Owner<IDrop>(_hit) is { } target)
        {
            Handlers.Tell<IDrop, PointerEvent>(target, Event(), static (handler, e) => handler.OnDrop(e));
        }

        if (_draggable.IsAlive()) Handlers.Tell<IEndDrag, PointerEvent>(_draggable, Event(), static (handler, e) => handler.OnEndDrag(e));
    }

    private PointerEvent Event()
    {
        var owner = _isDragging ? _draggable : _pressed;
        return new(Touch.Id, Touch.Position, Touch.Delta, _pressPosition, _hit.Alive(), owner.Alive(), default) { IsCanceled = IsCanceled };
    }
}
