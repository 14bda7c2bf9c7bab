using BrindleCove.Game.Map.Characters;

namespace BrindleCove.Game.Buildings.Restoration.Ruins;

/// <summary>Lets somebody from the story put the last hand to a building.</summary>
public sealed class RestoreAnimationTriggerController : Component
{
    [Inject] private readonly SignalBus _signalBus = null!;

    public StatePlayer? itemAnimator { get; set; } // all are set by the template
    public string ObjectAnimationName { get; set; } = "";
    public string CharacterAnimationName { get; set; } = "";

    /// <summary>The template of the character.</summary>
    public string CharacterName { get; set; } = "";
    public Renderer? ReferenceRendererForSorting { get; set; }

    /// <summary>Seconds of real time until the building begins to change.</summary>
    public float SkeletonDelay { get; set; } = 3;

    /// <param name="finishCallback">The character is done.</param>
    public void PlayAnimation(Action? finishCallback)
    {
        itemAnimator?.Play(ObjectAnimationName);
        _signalBus.Fire(new CharacterRestoreAnimationSignal(
            CharacterAnimationName, CharacterName, ReferenceRendererForSorting?.Order ?? 0, finishCallback));
    }

    public void PlayAnimationWithSkeleton(Action skeletonAnimationPlay, Action? finishCallback)
    {
        Tween.Delay(SkeletonDelay, skeletonAnimationPlay).Unscaled().On(this);
        PlayAnimation(finishCallback);
    }
}
