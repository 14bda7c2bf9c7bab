using System.Numerics;
using BrindleCove.Engine.Animation.Tweens;
using BrindleCove.Engine.Input;
using BrindleCove.Engine.Objects;
using BrindleCove.Engine.Waiting;

namespace BrindleCove.Engine.UI.Controls;

/// <summary>Shows a part of a larger content, which the player drags. Past its ends it gives way like rubber.</summary>
[NeedsRect]
public class ScrollView : Component, IBeginDrag, IDrag, IEndDrag, IScroll, IPointerDown
{
    internal const float WheelStep = 90; // for a notch

    private const float ReturnRate = 0.2f; // share of the way back to the end, per frame at 60
    private const float SlowestSpeed = 5;
    private const float RubberStrength = 0.55f;
    private const float Deceleration = 0.135f; // share of the speed that is left after a second

    private Vector2 _velocity; // units per second
    private Vector2 _shown = new(float.NaN);
    private int? _finger; // that drags it
    private int _lastDragFrame;
    private int _turn; // of whoever moves it

    public RectTransform Content { get; set; } = null!; // set by whoever builds the view
    public RectTransform Viewport { get; set; } = null!;
    public bool Horizontal { get; set; }
    public bool Vertical { get; set; } = true;

    public bool CanDrag
    {
        get;
        set
        {
            field = value;
            if (!value) _finger = null; // it has to come again
        }
    } = true;

    /// <summary>Told of the normalized position.</summary>
    public CallList<Vector2> Changed { get; } = new();

    public RectTransform RectTransform => (RectTransform)Transform;

    protected bool IsDragged => _finger != null;

    /// <summary>
    /// 0 to 1 from left to right and from bottom to top, so a vertical list begins at 1. Content that fits lies at its beginning.
    /// </summary>
    public Vector2 NormalizedPosition
    {
        get
        {
            var (offset, room) = (Offset, Room);
            return new(room.X > 0 ? offset.X / room.X : 0, room.Y > 0 ? 1 - (offset.Y / room.Y) : 1);
        }
        set
        {
            TakeOver();
            Show(value);
        }
    }

    /// <summary>How far the content can move.</summary>
    protected Vector2 Room => Vector2.Max(Vector2.Zero, ContentSize - Viewport.Rect.Size);

    /// <summary>The distance of the viewport from the content's upper left corner, to the right and downwards.</summary>
    protected Vector2 Offset
    {
        get
        {
            var (content, view) = (Content.Rect, Viewport.Rect);
            var (place, scale) = (Content.LocalPosition, Content.LocalScale);
            return new(view.X - (place.X + (content.X * scale.X)), place.Y + (content.YMax * scale.Y) - view.YMax);
        }
        set
        {
            var change = Offset - value;
            if (!Horizontal) change.X = 0;
            if (!Vertical) change.Y = 0;
            if (change != Vector2.Zero) Content.AnchoredPosition += new Vector2(change.X, -change.Y);
        }
    }

    private Vector2 ContentSize => Content.Rect.Size * new Vector2(Content.LocalScale.X, Content.LocalScale.Y);

    /// <summary>It no longer glides.</summary>
    public void Stop() => _velocity = default;

    /// <summary>
    /// Scrolls by itself to a <see cref="NormalizedPosition"/>. If somebody takes the view over on the way, it stays with them. The tween
    /// ends in its time all the same, for whoever waits for it.
    /// </summary>
    public Tweener ScrollTo(Vector2 normalizedPosition, float seconds)
    {
        TakeOver();
        var turn = _turn;
        return Tween.Lead<ScrollView, Vector2, Vector2Blend>(this, normalizedPosition, seconds, static view => view.NormalizedPosition,
            (view, position) =>
            {
                if (view._turn == turn) view.Show(position);
            });
    }

    /// <summary>Scrolls just far enough to show the child whole.</summary>
    public void BringIntoView(RectTransform child)
    {
        Span<Vector3> corners = stackalloc Vector3[4];
        child.WorldCorners(corners);
        var (low, high, view) = (Viewport.ToLocal(corners[0]), Viewport.ToLocal(corners[2]), Viewport.Rect);
        var right = Math.Max(0, high.X - view.XMax) - Math.Max(0, view.X - low.X);
        var down = Math.Max(0, view.Y - low.Y) - Math.Max(0, high.Y - view.YMax);
        TakeOver();
        Offset = Vector2.Clamp(Offset + new Vector2(right, down), Vector2.Zero, Room);
        TellChange();
    }

    public virtual void OnPointerDown(PointerEvent e) => Stop();

    public virtual void OnBeginDrag(PointerEvent e)
    {
        if (!CanDrag || IsDragged) return;
        _finger = e.TouchId;
        TakeOver();
    }

    public virtual void OnDrag(PointerEvent e)
    {
        if (_finger != e.TouchId) return;
        var move = Viewport.ToUnits(e.Delta) * new Vector2(-1, 1);
        var past = Past(Offset);
        if (past.X * move.X > 0) move.X *= Rubber(past.X, Viewport.Rect.Width);
        if (past.Y * move.Y > 0) move.Y *= Rubber(past.Y, Viewport.Rect.Height);
        Offset += move;
        _lastDragFrame = Time.Frame;
        if (Time.UnscaledDelta > 0) _velocity = Vector2.Lerp(_velocity, move / Time.UnscaledDelta, 0.5f);
        TellChange();
    }

    public virtual void OnEndDrag(PointerEvent e)
    {
        if (_finger == e.TouchId) _finger = null;
    }

    public virtual void OnScroll(PointerEvent e)
    {
        if (!CanDrag) return;
        TakeOver();
        var notches = Vertical ? new Vector2(e.Scroll.X, -e.Scroll.Y) : new Vector2(e.Scroll.X - e.Scroll.Y, 0);
        Offset = Vector2.Clamp(Offset + (notches * WheelStep), Vector2.Zero, Room);
        TellChange();
    }

    /// <summary>A hidden list isn't told that the finger has left it, and what was still gliding would go on when it comes back.</summary>
    internal override void OnSwitched()
    {
        _finger = null;
        TakeOver();
    }

    /// <summary>The player or a caller moves it now, and what it did by itself has to end.</summary>
    protected virtual void TakeOver()
    {
        _turn++;
        Stop();
    }

    protected override void OnLateUpdate()
    {
        if (!IsDragged) Glide();
        else if (_lastDragFrame != Time.Frame) _velocity *= 1 - Time.Share(0.3f); // a finger that rests before it lifts throws nothing
        TellChange();
    }

    private void Show(Vector2 normalizedPosition)
    {
        Offset = new Vector2(normalizedPosition.X, 1 - normalizedPosition.Y) * Room;
        TellChange();
    }

    private void Glide()
    {
        var past = Past(Offset);
        if (past == Vector2.Zero && _velocity == Vector2.Zero) return;
        var seconds = Time.UnscaledDelta;
        _velocity *= MathF.Pow(Deceleration, seconds);
        if (past.X != 0) _velocity = _velocity with { X = 0 };
        if (past.Y != 0) _velocity = _velocity with { Y = 0 };
        if (_velocity.Length() < SlowestSpeed) Stop();

        var back = past.Length() < 0.5f ? past : past * Time.Share(ReturnRate);
        Offset += (_velocity * seconds) - back;
    }

    /// <summary>How far the content was pulled over one of its ends.</summary>
    private Vector2 Past(Vector2 offset) =>
        (offset - Vector2.Clamp(offset, Vector2.Zero, Room)) * new Vector2(Horizontal ? 1 : 0, Vertical ? 1 : 0);

    private static float Rubber(float past, float length)
    {
        var share = 1 + (MathF.Abs(past) / Math.Max(length * RubberStrength, 1));
        return 1 / (share * share);
    }

    private protected void TellChange()
    {
        var position = NormalizedPosition;
        if (position == _shown) return;
        var isFirst = float.IsNaN(_shown.X);
        _shown = position;
        if (!isFirst) Changed.Invoke(position);
    }
}
