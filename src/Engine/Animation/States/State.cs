using BrindleCove.Engine.Animation.Clips;

namespace BrindleCove.Engine.Animation.States;

/// <summary>One state of a <see cref="StateGraph"/>. Without a clip, everything stands as if nothing played.</summary>
public sealed class State
{
    private readonly List<Passage> _passages = [];

    internal State(string name, Clip? clip) => (Name, Clip) = (name, clip);

    public string Name { get; }
    public Clip? Clip { get; }
    public float Speed { get; set; } = 1;

    /// <summary>Seconds in which the pose of the state before fades out.</summary>
    public float FadeIn { get; set; }

    /// <summary>A parameter from 0 to 1 that says where in its clip it starts, so that copies are out of step.</summary>
    public string? StartsAt { get; set; }

    internal string? Next { get; private set; }
    internal IReadOnlyList<Passage> Passages => _passages;

    /// <summary>Where it leads when its clip has ended.</summary>
    public State Then(string next)
    {
        Next = next;
        return this;
    }

    /// <summary>Where it leads as soon as the parameter is triggered, true or 1.</summary>
    public State When(string parameter, string next)
    {
        _passages.Add(new(parameter, next));
        return this;
    }
}
