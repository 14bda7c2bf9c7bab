namespace BrindleCove.Game.Hud.Tweens;

/// <summary>A picture that flies over the interface.</summary>
public abstract class ScreenBaseTween : BaseTween
{
    /// <summary>The amount beside the picture.</summary>
    public Label? TweenText { get; set; }

    public abstract void SetData(TweenData tweenData);

    public void Init(int tweenOrder, Vector3 targetPosition, Action? onComplete, bool isShowText)
    {
        TweenText?.Object.SetActive(isShowText);
        Init(tweenOrder, targetPosition, onComplete);
    }
}

/// <summary>A picture that shows data of one kind.</summary>
public abstract class ScreenBaseTween<TData> : ScreenBaseTween where TData : TweenData
{
    protected TData TweenData { get; private set; } = null!; // set before it sets out

    public sealed override void SetData(TweenData tweenData)
    {
        TweenData = (TData)tweenData;
        OnSetData();
    }

    protected abstract void OnSetData();
}
