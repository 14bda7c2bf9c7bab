/*
 * Keeps one animation name and loop flag for the rigs of an item and plays them on each rig that
 * is alive and active. Init takes the name from the first rig; after that,
 * MapItemAnimationChangedSignal changes it through SetAnimation. An animation that does not loop
 * falls back to idle when it ends. Until Init has run, signals and enabling have no effect.
 */
using BrindleCove.Game.Map.Items.Looks;
using BrindleCove.Game.Map.Scene;

namespace BrindleCove.Game.Map.Items.Behaviours;

/// <summary>Plays animations on the figures of an item by name.</summary>
public sealed class SkeletonAnimatedItemBehaviour : MapItemBehaviour
{
    public string CurrentAnimation { get; private set; } = MapItemFigure.Idle;
    public bool IsLooping { get; private set; }

    /// <summary>Off: a figure that idles stands still.</summary>
    public bool LoopingOnIdle { get; set; }
    public List<Rig> AnimationRoots { get; } = [];

    public override void Init()
    {
        CurrentAnimation = AnimationRoots.FirstOrDefault()?.Track0.Current?.Name ?? MapItemFigure.Idle;
        IsLooping = true;
        RefreshView();
        IsInitialized = true;
    }

    public void SetAnimation(string animationName, bool isLooping)
    {
        // An equal request does not restart what is running. Once a one-shot has ended, the name
        // is idle again, so the same one-shot can be played anew.
        if (CurrentAnimation == animationName && IsLooping == isLooping) return;
        (CurrentAnimation, IsLooping) = (animationName, isLooping);
        RefreshView();
    }

    protected override void OnCreate() => Listen<MapItemAnimationChangedSignal>(OnAnimationChanged);

    /// <summary>The story may hide the item and show it later. What it was told meanwhile is played then.</summary>
    protected override void OnEnable()
    {
        if (IsInitialized) RefreshView();
    }

    private void RefreshView()
    {
        foreach (var root in AnimationRoots)
        {
            if (root.IsAlive() && root.Object.ActiveInHierarchy) Play(root, IsLooping, IsLooping ? null : () => ReturnToIdle(root));
        }
    }

    private void ReturnToIdle(Rig root)
    {
        CurrentAnimation = MapItemFigure.Idle;
        Play(root, loops: true);
    }

    private void Play(Rig root, bool loops, Action? onEnd = null)
    {
        // Set at every play, because an idle may have left the speed at 0 and the next animation
        // would stand still.
        root.Track0.Speed = CurrentAnimation == MapItemFigure.Idle && !LoopingOnIdle ? 0 : 1;
        root.Track0.Play(CurrentAnimation, loops, onEnd);
    }

    private void OnAnimationChanged(MapItemAnimationChangedSignal signal)
    {
        if (IsInitialized && signal.MapItemDefinition == MapItem.Definition) SetAnimation(signal.AnimationName, signal.IsLoop);
    }
}
