namespace BrindleCove.Framework.Ui.Animations;

/// <summary>Turns the events of clips into events that code can hear.</summary>
public sealed class AnimationEventListener : Component
{
    /// <summary>Plays the clips that carry the events.</summary>
    public StatePlayer Animator = null!; // set by the template

    public event Action<string>? OnAnimationStartedEvent;
    public event Action<string>? OnAnimationCompleteEvent;
    public event Action<string>? OnAnimationSpecialEvent;

    // Called by the clips.
    public void OnAnimationStarted(string stateName) => OnAnimationStartedEvent?.Invoke(stateName);
    public void OnAnimationComplete(string stateName) => OnAnimationCompleteEvent?.Invoke(stateName);
    public void OnAnimationSpecialEventFired(string key) => OnAnimationSpecialEvent?.Invoke(key);
}
