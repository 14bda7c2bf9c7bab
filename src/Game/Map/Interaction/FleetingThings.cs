namespace BrindleCove.Game.Map.Interaction;

/// <summary>
/// What is open only until the player turns to something else, such as the bubble that says how long a building rests. A click elsewhere
/// closes it, and Escape does the same.
/// </summary>
public sealed class FleetingThings
{
    private readonly Dictionary<SceneObject, Action> _closeByThing = [];

    public bool IsAnyOpen => _closeByThing.Keys.Any(IsSeen);

    /// <summary>It has just opened. Whoever closes it needn't say so.</summary>
    public void Add(SceneObject thing, Action close)
    {
        foreach (var gone in _closeByThing.Keys.Where(other => !other.IsAlive()).ToList()) _closeByThing.Remove(gone); // with its island
        _closeByThing[thing] = close;
    }

    public void Close()
    {
        foreach (var (thing, close) in _closeByThing)
            if (IsSeen(thing)) close();
        _closeByThing.Clear();
    }

    private static bool IsSeen(SceneObject thing) => thing.IsAlive() && thing.ActiveInHierarchy;
}
