namespace BrindleCove.Framework.Ui.Animations;

/// <summary>Plays a state and calls back once: when its clip says or shows that it has ended, or when another one is played.</summary>
public sealed class AnimationControl : Component
{
    private Action? _callback;
    private int _plays;

    public StatePlayer animator = null!; // set by the template

    /// <param name="animationName">The state.</param>
    /// <param name="callback">It must not play anything here: where another call has ended it, that would be replaced unheard.</param>
    public void Play(string animationName, Action? callback)
    {
        SafeCallback();
        _callback = callback;
        var play = ++_plays;

        // Not every clip has an event for its end, and whoever waits must not wait for ever.
        animator.PlayOnce(animationName, _ =>
        {
            if (play == _plays) SafeCallback(); // else it is the one before that has just been replaced
        });
    }

    /// <summary>Called by the last event of the clips.</summary>
    public void OnAnimationCompleteWithName(string animationName) => SafeCallback();

    public void SafeCallback()
    {
        var callback = _callback;
        _callback = null;
        callback?.Invoke();
    }
}
