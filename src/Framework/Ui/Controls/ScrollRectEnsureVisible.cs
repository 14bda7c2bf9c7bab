namespace BrindleCove.Framework.Ui.Controls;

/// <summary>Scrolls a view until one of its items stands in the middle.</summary>
public sealed class ScrollRectEnsureVisible : Component
{
    private Tweener? _tween;

    /// <summary>Ends at the rim of the content. A view that has nothing to scroll stays where it is.</summary>
    public Tweener CenterOnItem(RectTransform target, float seconds, Action? onComplete = null)
    {
        var view = Object.Get<ScrollView>() ?? throw new InvalidOperationException($"{this} needs a scroll view beside it");
        var away = Center(target, view) - Center(view.Viewport, view);
        var room = view.Content.Rect.Size - view.Viewport.Rect.Size;
        var position = view.NormalizedPosition;
        if (view.Horizontal && room.X > 0) position.X = Math.Clamp(position.X + (away.X / room.X), 0, 1);
        if (view.Vertical && room.Y > 0) position.Y = Math.Clamp(position.Y + (away.Y / room.Y), 0, 1);

        _tween?.Kill();
        _tween = view.ScrollTo(position, seconds);
        if (onComplete != null) _tween.OnComplete(onComplete);
        return _tween;
    }

    protected override void OnDestroy() => _tween?.Kill();

    private static Vector2 Center(RectTransform rect, ScrollView view)
    {
        var center = view.Transform.ToLocal(rect.ToWorld(new Vector3(rect.Rect.Center, 0)));
        return new(center.X, center.Y);
    }
}
