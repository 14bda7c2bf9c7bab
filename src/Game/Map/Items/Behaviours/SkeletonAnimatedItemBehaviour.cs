using System.Collections;
using BrindleCove.Game.Map.Scene;

namespace BrindleCove.Game.Map.Items.Behaviours;

/// <summary>Plays animations on the figures of an item by name.</summary>
public sealed class SkeletonAnimatedItemBehaviour : MapItemBehaviour
{
    private const string Idle = "Idle";

    private readonly Dictionary<Rig, Routine> _pendingStops = [];

    public string CurrentAnimation { get; private set; } = Idle;
    public bool IsLooping { get; private set; }

    /// <summary>Off: a figure that idles stands still.</summary>
    public bool LoopingOnIdle { get; set; }
    public List<Rig> AnimationRoots { get; } = [];

    public override void Init()
    {
        CurrentAnimation = AnimationRoots.FirstOrDefault()?.Track0.Current?.Name ?? Idle;
        IsLooping = true;
        RefreshView();
        IsInitialized = true;
    }

    public void SetAnimation(string animationName, bool isLooping)
    {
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
        CurrentAnimation = Idle;
        Play(root, loops: true);
    }

    private void Play(Rig root, bool loops, Action? onEnd = null)
    {
        if (_pendingStops.Remove(root, out var pending)) pending.Stop();
        root.Enabled = true;
        root.Track0.Speed = 1;
        root.Track0.Play(CurrentAnimation, loops, onEnd);
        if (CurrentAnimation == Idle && !LoopingOnIdle) _pendingStops[root] = StartRoutine(StandStill(root));
    }

    /// <summary>Once it has come to rest.</summary>
    private IEnumerator StandStill(Rig root)
    {
        yield return Wait.Seconds(root.Track0.Mix);
        _pendingStops.Remove(root);
        if (root.IsAlive()) root.Track0.Speed = 0;
    }

    private void OnAnimationChanged(MapItemAnimationChangedSignal signal)
    {
        if (IsInitialized && signal.MapItemDefinition == MapItem.Definition) SetAnimation(signal.AnimationName, signal.IsLoop);
    }
}
