namespace BrindleCove.Framework.Ui.Widgets;

/// <summary>From where to where a bar fills.</summary>
public enum SlideDirection
{
    LeftToRight = 0,
    RightToLeft = 1,
    TopToBottom = 2,
    BottomToTop = 3,
}

/// <summary>A progress bar: the mask beside it cuts its picture where the progress ends. It sits on the object of the mask.</summary>
public sealed class MaskSlider : Component
{
    private RectMask _rectMask2D = null!; // set by Init
    private Tweener? _setSliderValue;
    private Action? _onCompleteSetSliderValue;

    /// <summary>From 0 to 1.</summary>
    public float SlideValue { get; private set; } = 1;

    /// <summary>The share at the beginning that stays hidden.</summary>
    public float TrailingSlideValue { get; private set; }
    public SlideDirection SlideDirection { get; set; }

    /// <summary>Runs by itself when it is made.</summary>
    public void Init() =>
        _rectMask2D = Object.Get<RectMask>() ?? throw new InvalidOperationException($"{this} needs a mask beside it");

    public float GetSlideValue() => SlideValue;
    public float GetTrailingSlideValue() => TrailingSlideValue;

    public void SetSlideValue(float value)
    {
        if (!this.IsAlive()) return;
        SlideValue = Math.Clamp(value, 0, 1);
        CutPicture();
    }

    public void SetTrailingSlideValue(float value)
    {
        if (!this.IsAlive()) return;
        TrailingSlideValue = Math.Clamp(value, 0, 1);
        CutPicture();
    }

    /// <summary>Moves there. A movement that still runs ends where it is, and its caller is told first.</summary>
    public void SetSliderValueInSecond(float endValue, float duration, Action? onComplete = null) =>
        SetSliderAfterDelay(endValue, duration, 0, onComplete);

    /// <inheritdoc cref="SetSliderValueInSecond"/>
    public void SetSliderAfterDelay(float endValue, float duration, float delay, Action? onComplete = null)
    {
        TellArrival();
        _setSliderValue?.Kill();
        _onCompleteSetSliderValue = onComplete;
        _setSliderValue = Tween.Value(SlideValue, endValue, duration, SetSlideValue).After(delay).On(this).OnComplete(TellArrival);
    }

    protected override void OnCreate() => Init();

    /// <summary>The bar may have been stretched or scaled since, and the window may have another size.</summary>
    protected override void OnLateUpdate() => CutPicture();

    private void TellArrival()
    {
        var told = _onCompleteSetSliderValue;
        _onCompleteSetSliderValue = null;
        told?.Invoke();
    }

    private void CutPicture()
    {
        var isHorizontal = SlideDirection is SlideDirection.LeftToRight or SlideDirection.RightToLeft;
        var size = ((RectTransform)Transform).Rect.Size;
        var length = isHorizontal ? size.X * WorldScale(Vector3.UnitX) : size.Y * WorldScale(Vector3.UnitY);
        var unit = MainCanvasScale;
        var (rest, trail) = (length * (1 - SlideValue) / unit, length * TrailingSlideValue / unit);
        var cut = _rectMask2D.Padding;
        _rectMask2D.Padding = SlideDirection switch
        {
            SlideDirection.LeftToRight => new(trail, cut.Top, rest, cut.Bottom),
            SlideDirection.RightToLeft => new(rest, cut.Top, trail, cut.Bottom),
            SlideDirection.TopToBottom => new(cut.Left, trail, cut.Right, rest),
            _ => new(cut.Left, rest, cut.Right, trail),
        };
    }

    private float MainCanvasScale
    {
        get
        {
            var top = Transform;
            while (top.Parent is { } parent) top = parent;
            return top.LocalScale.X;
        }
    }

    private float WorldScale(Vector3 axis) => Vector3.TransformNormal(axis, Transform.WorldMatrix).Length();
}
