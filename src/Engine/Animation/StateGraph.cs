namespace BrindleCove.Engine.Animation;

/// <summary>The states an object can be in, and what leads from one to the next. Players share it.</summary>
public sealed class StateGraph
{
    /// <summary>The first state added is the one that a player begins with.</summary>
    public State Add(string name, Clip? clip = null) => throw new NotImplementedException();

    /// <summary>Leads there from any state as soon as the parameter has the value; a trigger counts as 1.</summary>
    public StateGraph When(string parameter, string next, int value = 1) => throw new NotImplementedException();
}

/// <summary>One state of a <see cref="StateGraph"/>.</summary>
public sealed class State
{
    internal State(string name, Clip? clip) => (Name, Clip) = (name, clip);

    public string Name { get; }
    public Clip? Clip { get; }
    public float Speed { get; set; } = 1;

    /// <summary>Seconds in which the pose of the state before fades out.</summary>
    public float FadeIn { get; set; }

    /// <summary>Where it leads when its clip has ended.</summary>
    public State Then(string next) => throw new NotImplementedException();

    /// <summary>Where it leads as soon as the parameter has the value; a trigger counts as 1, true as 1 and false as 0.</summary>
    public State When(string parameter, string next, int value = 1) => throw new NotImplementedException();
}
