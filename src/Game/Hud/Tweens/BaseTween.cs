namespace BrindleCove.Game.Hud.Tweens;

/// <summary>One small picture on its way. It comes from a pool and goes back there.</summary>
public abstract class BaseTween : Component
{
    private Action? _onComplete;

    /// <summary>Seconds between the icons of one reward: a copy of what stands in its <see cref="TweenSettings"/>, which decide.</summary>
    public float TimeBetweenTweens { get; set; } // set by the template

    /// <summary>Its number in the batch.</summary>
    public int TweenOrder { get; private set; }

    /// <summary>In pixels.</summary>
    public Vector3 TargetPosition { get; private set; }

    public RectTransform RectTransform => (RectTransform)Transform;

    /// <param name="tweenOrder">Its number in the batch.</param>
    /// <param name="targetPosition">Where it lands, in pixels.</param>
    /// <param name="onComplete">Called once, when its way has ended.</param>
    public void Init(int tweenOrder, Vector3 targetPosition, Action? onComplete)
    {
        (TweenOrder, TargetPosition, _onComplete) = (tweenOrder, targetPosition, onComplete);
        OnInit();
    }

    /// <summary>Sets out. Its last step calls <see cref="Arrive"/>.</summary>
    protected abstract void OnInit();

    protected void Arrive()
    {
        var onComplete = _onComplete;
        _onComplete = null;
        onComplete?.Invoke();
    }
}
