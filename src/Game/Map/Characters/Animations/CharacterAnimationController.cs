namespace BrindleCove.Game.Map.Characters.Animations;

/// <summary>
/// What one character does with his body. A new request ends the one before: its callback is called then.
/// </summary>
public abstract class CharacterAnimationController : Component
{
    public const string WALK_ANIMATION_STATE_NAME = "Walk";
    public const string IDLE_ANIMATION_STATE_NAME = "Idle";
    public const string WORK_ANIMATION_STATE_NAME = "Work";
    public const string CUSTOM_ANIMATION_STATE_NAME = "Custom";

    /// <summary>In which the thing in his hands appeared; it goes with that state.</summary>
    public StateInfo CharacterItemCreatedStateInfo { get; set; }

    public abstract void Init(CharacterModel model);
    public abstract void OnCharacterMoveStarted(CharacterMoveStartedSignal signal);
    public abstract void OnCharacterFacingChange(CharacterFacingChangeSignal signal);
    public abstract void OnCharacterMoveEnded(CharacterMoveEndedSignal signal);
    public abstract void OnCharacterMoveCanceled(CharacterMoveCanceledSignal signal);
    public abstract void PlayIdleAnimation();
    public abstract void PlayWalkAnimation();
    public abstract void PlayRunAnimation();

    /// <param name="onStartCallback">Called at once.</param>
    /// <param name="onCompleteCallback">The work is done, or something else came first.</param>
    /// <param name="onHalfwayCallback">Half of it is done. Not called when it is interrupted before.</param>
    public abstract void PlayWorkAnimation(Action? onStartCallback, Action? onCompleteCallback, Action? onHalfwayCallback);
    public abstract void PlayCustomStartAnimation(Action? onCompleteCallback);
    public abstract void PlayCustomAnimation(Action? onCompleteCallback);
    public abstract void PlayAnimation(string animationStateName, Action? onCompleteCallback);
    public abstract void StopAnimation();
    public abstract void OnAnimationComplete(StateInfo stateInfo);

    /// <summary>Puts into his hands what belongs to the animation.</summary>
    public abstract void CreateCharacterItemIfExists(string animationName);
    public abstract void ForceRemoveCharacterItem();
    public abstract void FadeIn(Action onComplete);
    public abstract void FadeOut(Action onComplete);
    public abstract void SetColor(Color color);
    public abstract void FillWorkProgressBar(Action? onHalfwayCallback);

    public void TryRemoveCharacterItemWithStateEnd(StateInfo stateInfo)
    {
        if (stateInfo.Name == CharacterItemCreatedStateInfo.Name) ForceRemoveCharacterItem();
    }
}
