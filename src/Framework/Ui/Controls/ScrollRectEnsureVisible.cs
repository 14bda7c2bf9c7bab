namespace BrindleCove.Framework.Ui.Controls;

/// <summary>Scrolls a view until one of its items stands in the middle.</summary>
public sealed class ScrollRectEnsureVisible : Component
{
    private Tweener? _tween;

    /// <summary>Ends at the rim of the content. A view that has nothing to scroll stays where it is.</summary>
    public Tweener CenterOnItem(RectTransform target, float seconds, Action? onComplete = null)
    {
        var view = Object.Get<ScrollView>() ?? throw new InvalidOperationException($"{this} needs a scroll view beside it");
        var away = GetWorldPointInWidget(view.RectTransform, GetWidgetWorldPoint(target))
            - GetWorldPointInWidget(view.RectTransform, GetWidgetWorldPoint(view.Viewport));
        var room = view.Content.Rect.Size - view.Viewport.Rect.Size;
        var position = view.NormalizedPosition;
        if (view.Horizontal && room.X > 0) position.X = Math.Clamp(position.X + (away.X / room.X), 0, 1);
        if (view.Vertical && room.Y > 0) position.Y = Math.Clamp(position.Y + (away.Y / room.Y), 0, 1);

        _tween?.Kill();
        _tween = view.ScrollTo(position, seconds);
        if (onComplete != null) _tween.OnComplete(onComplete);
        return _tween;
    }

    /// <summary>The middle of a rectangle.</summary>
    public static Vector3 GetWidgetWorldPoint(RectTransform target) => target.ToWorld(new Vector3(target.Rect.Center, 0));

    /// <summary>A place of the world in the terms of a rectangle.</summary>
    public static Vector3 GetWorldPointInWidget(RectTransform target, Vector3 worldPoint) => target.ToLocal(worldPoint);

    protected override void OnDestroy() => _tween?.Kill();
}
