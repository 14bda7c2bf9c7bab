namespace BrindleCove.Framework.Ui.Animations;

/// <summary>Wipes something away from the left.</summary>
public sealed class AnimatedHideMask : Component
{
    private float _width;
    private float _maskDuration;
    private Action? _onComplete;

    public RectMask RectMask2D = null!; // set by the template, on the thing that is wiped away

    public void Initialize(float duration, Action? onComplete)
    {
        (_maskDuration, _onComplete) = (duration, onComplete);
        _width = ((RectTransform)RectMask2D.Transform).Rect.Width;
    }

    public void StartMasking()
    {
        var tween = Tween.Value(0, _width, _maskDuration, left => RectMask2D.Padding = RectMask2D.Padding with { Left = left })
            .Eased(Ease.Linear).On(this);
        if (_onComplete != null) tween.OnComplete(_onComplete);
    }
}
