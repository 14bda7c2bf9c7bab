namespace BrindleCove.Game.Map.Interaction;

/// <summary>
/// What is open only until the player turns to something else, such as the bubble that says how long a building rests. A click elsewhere
/// closes it, and Escape does the same.
/// </summary>
public sealed class FleetingThings
{
    private readonly Dictionary<SceneObject, Action> _closeByThing = [];

    /// <summary>May be asked in every frame.</summary>
    public bool IsAnyOpen
    {
        get
        {
            foreach (var thing in _closeByThing.Keys)
                if (IsSeen(thing)) return true;
            return false;
        }
    }

    /// <summary>It has just opened. Whoever closes it needn't say so, unless it can still be seen.</summary>
    public void Add(SceneObject thing, Action close)
    {
        foreach (var gone in _closeByThing.Keys.Where(other => !other.IsAlive()).ToList()) _closeByThing.Remove(gone); // with its island
        _closeByThing[thing] = close;
    }

    /// <summary>It is closed, and stays in sight.</summary>
    public void Remove(SceneObject thing) => _closeByThing.Remove(thing);

    public void Close()
    {
        var open = _closeByThing.Where(entry => IsSeen(entry.Key)).ToList();
        _closeByThing.Clear();
        foreach (var (_, close) in open) close();
    }

    private static bool IsSeen(SceneObject thing) => thing.IsAlive() && thing.ActiveInHierarchy;
}
