using BrindleCove.Engine.Objects;

namespace BrindleCove.Engine.Animation;

/// <summary>
/// Plays the states of a graph on its object and what is below it. What is asked for takes effect in the animation step
/// of the frame, or in <see cref="Advance"/>.
/// </summary>
public sealed class StatePlayer : Component
{
    public StateGraph Graph { get; set; } = new();
    public bool IgnoresTimeScale { get; set; }
    public float Speed { get; set; } = 1;

    /// <summary>Kept while the object is inactive, and played when it wakes.</summary>
    /// <param name="state">A state of the graph.</param>
    /// <param name="layer">Layers play side by side; the higher one is applied last.</param>
    /// <param name="from">The share of the clip to start at. Without it, a state that is already playing goes on.</param>
    public void Play(string state, int layer = 0, float? from = null) => throw new NotImplementedException();

    /// <summary>Moves on by hand. With 0, what was asked for is entered inside the call.</summary>
    public void Advance(float seconds) => throw new NotImplementedException();

    /// <summary>Plays it from its start and answers exactly once. Only a scene that is unloaded gives no answer.</summary>
    public void PlayOnce(string state, Action<AnimationEnd> ended) => throw new NotImplementedException();

    public StateInfo Current(int layer = 0) => throw new NotImplementedException();
    public void Set(string parameter, bool value) => throw new NotImplementedException();
    public void Set(string parameter, int value) => throw new NotImplementedException();

    /// <summary>Counts until a transition uses it up.</summary>
    public void Trigger(string parameter) => throw new NotImplementedException();

    /// <summary>From now on this player plays another clip in that state.</summary>
    public void ReplaceClip(string state, Clip clip) => throw new NotImplementedException();

    public event Action<StateInfo> Entered { add => throw new NotImplementedException(); remove => throw new NotImplementedException(); }
    public event Action<StateInfo> Updated { add => throw new NotImplementedException(); remove => throw new NotImplementedException(); }
    public event Action<StateInfo> Left { add => throw new NotImplementedException(); remove => throw new NotImplementedException(); }
}
