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

    /// <summary>Each time: the story may hide the item and show it later.</summary>
    protected override void OnEnable() => Listen<MapItemAnimationChangedSignal>(OnAnimationChanged);

    private void RefreshView()
    {
        foreach (var state in AnimationStates) state.SetActive(state.Name == CurrentAnimation);
    }

    private void OnAnimationChanged(MapItemAnimationChangedSignal signal)
    {
        if (IsInitialized && signal.MapItemDefinition == MapItem.Definition) SetAnimation(signal.AnimationName);
    }
}
