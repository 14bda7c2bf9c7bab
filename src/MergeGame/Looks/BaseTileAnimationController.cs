using BrindleCove.MergeGame.Board;

namespace BrindleCove.MergeGame.Looks;

/// <summary>Plays the states of <see cref="TileClips"/> on the view of a thing.</summary>
public abstract class BaseTileAnimationController<TView> : Component, ITileAnimationController where TView : TileAnimationView
{
    private Action? _immediateCompleteAnimation;
    private bool _isDestroying;

    // Set by the template.
    public TView AnimationView { get; set; } = null!;
    public StatePlayer Animator { get; set; } = null!;

    public virtual void Init(TileElement element, TileAnimationModel model)
    {
        AnimationView.SetView(model);
        if (element.Object.Get<TileTouch>() is { IsHeld: true }) Focus(); // a bubble has burst in the player's hand
    }

    /// <summary>Draws the same thing anew, for hosts whose pictures change.</summary>
    public void UpdateView()
    {
        if (AnimationView.TileAnimationModel is { } model) AnimationView.SetView(model);
    }

    public virtual void Destroy()
    {
        if (!_isDestroying) Object.Destroy();
    }

    public virtual void Clear()
    {
        var pending = _immediateCompleteAnimation;
        _immediateCompleteAnimation = null;
        pending?.Invoke();
    }

    public virtual void Focus() => AnimationView.SetLayer(BoardLayers.FOCUS_SORTING_LAYER);
    public virtual void Unfocus() => AnimationView.SetLayer(BoardLayers.UNFOCUS_SORTING_LAYER);
    public virtual void Lift(float height) => AnimationView.Lift(height);

    public virtual void AnimateMerge(Action? onComplete = null)
    {
        PlayAnimation(TileClips.Merge, onComplete);
        BoardEffect.ShowMerge(Transform.Position);
    }

    public virtual void AnimateCreate(Action? onComplete = null) => PlayAnimation(TileClips.Create, onComplete);
    public virtual void AnimateFly() => PlayAnimation(TileClips.Fly);
    public virtual void AnimateCompleteQuest(Action? onComplete = null) => PlayAnimation(TileClips.CompleteQuest, onComplete);
    public virtual void AnimateClick() => PlayAnimation(TileClips.Click);
    public virtual void AnimateHint() => PlayAnimation(TileClips.Hint);
    public virtual void AnimateFreeze() => PlayAnimation(TileClips.Freeze);

    public virtual void ContinueIdle()
    {
        if (Animator.Current().Name == TileClips.Freeze) ResetAnimation();
    }

    public virtual void ResetAnimation() => PlayAnimation(TileClips.Idle);

    /// <summary>The view stays behind where it is, shows how the thing ends, and goes. What lies there now is another's business.</summary>
    public virtual void AnimateDestroy(string state = TileClips.Merge, float delay = 0)
    {
        if (_isDestroying) return;
        _isDestroying = true;
        Transform.SetParent(TileMap.Instance.BoardContainer);
        AnimationView.SetLayer(BoardLayers.FOCUS_SORTING_LAYER);
        if (delay > 0) Tween.Delay(delay, () => PlayLast(state)).On(this);
        else PlayLast(state);
    }

    /// <summary>
    /// Its completion is called once: at the end, when another state takes its place, or by <see cref="Clear"/>. Once a view is on its way
    /// out, this does nothing, and the completion isn't called.
    /// </summary>
    protected void PlayAnimation(string name, Action? onComplete = null)
    {
        if (_isDestroying) return;
        Clear();
        if (onComplete == null)
        {
            Animator.Play(name, from: 0);
            return;
        }

        _immediateCompleteAnimation = onComplete;
        Animator.PlayOnce(name, _ =>
        {
            if (_immediateCompleteAnimation == onComplete) Clear();
        });
    }

    private void PlayLast(string state) => Animator.PlayOnce(state, _ => Object.Destroy());
}
