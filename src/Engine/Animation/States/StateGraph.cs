using BrindleCove.Engine.Animation.Clips;

namespace BrindleCove.Engine.Animation.States;

/// <summary>The states an object can be in, and what leads from one to the next. Players share it.</summary>
public sealed class StateGraph
{
    private readonly Dictionary<string, State> _states = [];

    internal State? First { get; private set; }

    /// <summary>The first state added is the one that a player begins with.</summary>
    public State Add(string name, Clip? clip = null)
    {
        var state = new State(name, clip);
        _states.Add(name, state);
        First ??= state;
        return state;
    }

    internal State? Find(string name) => _states.GetValueOrDefault(name);
}

/// <summary>Open while the parameter is triggered, true or 1.</summary>
internal readonly record struct Passage(string Parameter, string Next);
