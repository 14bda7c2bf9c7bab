using System.Globalization;

namespace BrindleCove.Game.Buildings.Restoration.Ruins;

/// <summary>Plays a figure between two stages of a building: entry i leads from look i to the next one.</summary>
public sealed class StageSkeletonTransitionController : Component
{
    public const string TRANSITION_PRE_FIX = "Transition_";

    /// <summary>Each below an object of its own.</summary>
    public List<Rig> SkeletonList { get; } = [];

    public void Init() => DisableAllTransitionStages();

    public void DisableAllTransitionStages()
    {
        foreach (var skeleton in SkeletonList) SetShown(skeleton, false);
    }

    /// <param name="stage">The stage that is reached; at 0 there is nothing to play.</param>
    /// <param name="completeCallback">The new stage can be shown.</param>
    public void PlayTransitionSkeleton(int stage, Action? completeCallback)
    {
        DisableAllTransitionStages(); // one that still plays never ends then, and its stage is skipped
        if (stage == 0)
        {
            completeCallback?.Invoke();
            return;
        }

        var skeleton = SkeletonList[stage - 1];
        SetShown(skeleton, true);
        skeleton.Track0.Play(TRANSITION_PRE_FIX + (stage - 1).ToString(CultureInfo.InvariantCulture), false,
            () => OnTransitionComplete(skeleton, completeCallback));
    }

    private static void OnTransitionComplete(Rig skeleton, Action? completeCallback)
    {
        SetShown(skeleton, false);
        completeCallback?.Invoke();
    }

    private static void SetShown(Rig skeleton, bool on)
    {
        skeleton.Transform.Parent?.Object.SetActive(on);
        skeleton.Object.SetActive(on);
    }
}
