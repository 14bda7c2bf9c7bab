using BrindleCove.Engine.Animation.Clips;

namespace BrindleCove.Engine.Animation.States;

/// <summary>The states an object can be in, and what leads from one to the next. Players share it.</summary>
public sealed class StateGraph
{
    private readonly Dictionary<string, State> _states = [];
    private readonly List<Passage> _passages = [];

    /// <summary>Where a player begins.</summary>
    internal State? First { get; private set; }

    /// <summary>Passages that are open in every state.</summary>
    internal IReadOnlyList<Passage> Passages => _passages;

    /// <summary>The first state added is the one that a player begins with.</summary>
    public State Add(string name, Clip? clip = null)
    {
        var state = new State(name, clip);
        _states.Add(name, state);
        First ??= state;
        return state;
    }

    /// <summary>Leads there from any other state as soon as the parameter has the value; a trigger counts as 1.</summary>
    public StateGraph When(string parameter, string next, int value = 1)
    {
        _passages.Add(new(parameter, value, next));
        return this;
    }

    internal State? Find(string name) => _states.GetValueOrDefault(name);
}

/// <summary>Open while the parameter has the value.</summary>
internal readonly record struct Passage(string Parameter, int Value, string Next);
