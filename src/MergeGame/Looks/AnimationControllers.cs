namespace BrindleCove.MergeGame.Looks;

public sealed class NormalAnimatonController : BaseTileAnimationController<TileAnimationView>
{
    /// <summary>Shown while its twin is dragged.</summary>
    public SceneObject DragHintParticleRoot { get; set; } = null!; // set by the template

    public void SetEnabledHintParticles(bool isShown) => DragHintParticleRoot.SetActive(isShown);
}

public sealed class ConsumableAnimatonController : BaseTileAnimationController<TileAnimationView>;

public sealed class GeneratorAnimationController : BaseTileAnimationController<TileAnimationView>
{
    public void AnimateCharged()
    {
        AnimationView.ContainerColorModifier.ColorModifier = Color.White;
        PlayAnimation(TileClips.Charged);
    }

    public void AnimateDepleted()
    {
        AnimationView.ContainerColorModifier.ColorModifier = TileClips.AsleepColor;
        PlayAnimation(TileClips.Depleted);
    }
}

public sealed class CombinerAnimationController : BaseTileAnimationController<TileAnimationView>
{
    public void AnimateCharged() => PlayAnimation(TileClips.Charged);
    public void AnimateDepleted() => PlayAnimation(TileClips.Depleted);
}

public sealed class LockedAnimatonController : BaseTileAnimationController<LockedTileAnimationView>
{
    /// <summary>The lock bursts and is gone.</summary>
    public void AnimateUnlock(float delay = 0) => AnimateDestroy(TileClips.Unlock, delay);
}

public sealed class TimedAnimatonController : BaseTileAnimationController<TimedAnimationView>
{
    public void AnimateCountDown() => PlayAnimation(TileClips.CountDown);

    /// <summary>The bubble bursts and is gone.</summary>
    public void AnimateTimeFinish() => AnimateDestroy(TileClips.TimeFinish);

    /// <summary>The bubble opens and is gone.</summary>
    public void AnimateUnlock() => AnimateDestroy(TileClips.Unlock);
}
