namespace BrindleCove.Game.Map.Characters.Idling;

/// <summary>Moves the picture of somebody in a window. Whoever wants to see them move calls them by the name of its object.</summary>
public sealed class SpineAnimatedCharacterBehaviour : Component
{
    public string CharacterName => Object.Name;
    public string CurrentAnimation { get; private set; } = nameof(CharacterAnimation.Idle);
    public bool IsLooping { get; private set; } = true;

    /// <summary>All that shows them.</summary>
    public List<StatePlayer> AnimationRoots { get; } = [];

    protected override void OnEnable() => Listen<CharacterSpineAnimationChangedSignal>(signal =>
    {
        if (signal.CharacterName != CharacterName || (signal.AnimationName == CurrentAnimation && signal.IsLoop == IsLooping)) return;
        (CurrentAnimation, IsLooping) = (signal.AnimationName, signal.IsLoop);
        foreach (var root in AnimationRoots.Where(root => root.Object.ActiveInHierarchy)) Play(root);
    });

    private void Play(StatePlayer root)
    {
        if (IsLooping) root.Play(CurrentAnimation);
        else
        {
            root.PlayOnce(CurrentAnimation, end =>
            {
                if (end == AnimationEnd.Replaced) return;
                (CurrentAnimation, IsLooping) = (nameof(CharacterAnimation.Idle), true);
                root.Play(CurrentAnimation);
            });
        }
    }
}
