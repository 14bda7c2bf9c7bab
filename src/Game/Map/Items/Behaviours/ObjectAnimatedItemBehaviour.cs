using BrindleCove.Game.Map.Scene;

namespace BrindleCove.Game.Map.Items.Behaviours;

/// <summary>Shows one of several objects below the item: the one that bears the name of the animation.</summary>
public sealed class ObjectAnimatedItemBehaviour : MapItemBehaviour
{
    public string CurrentAnimation { get; set; } = "";
    public List<SceneObject> AnimationStates { get; } = [];

    public override void Init()
    {
        RefreshView();
        IsInitialized = true;
    }

    public void SetAnimation(string animationName)
    {
        if (CurrentAnimation == animationName) return;
        CurrentAnimation = animationName;
        RefreshView();
    }

    // Also while the story hides the item.
    protected override void OnCreate() => Listen<MapItemAnimationChangedSignal>(OnAnimationChanged);

    private void RefreshView()
    {
        foreach (var state in AnimationStates) state.SetActive(state.Name == CurrentAnimation);
    }

    private void OnAnimationChanged(MapItemAnimationChangedSignal signal)
    {
        if (IsInitialized && signal.MapItemDefinition == MapItem.Definition) SetAnimation(signal.AnimationName);
    }
}
