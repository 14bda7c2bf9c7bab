namespace BrindleCove.Game.Map.Bubbles;

/// <summary>
/// The bubbles that say for some seconds how long something rests, and those of chosen things that stay for a while only. A click on the
/// ground closes them, and Escape does the same.
/// </summary>
public sealed class RestBubbles
{
    private readonly Dictionary<SceneObject, Action> _closeByBubble = [];

    public bool IsAnyOpen => _closeByBubble.Keys.Any(IsSeen);

    /// <summary>It has just opened. Whoever closes it needn't say so.</summary>
    public void Add(SceneObject bubble, Action close)
    {
        foreach (var gone in _closeByBubble.Keys.Where(other => !other.IsAlive()).ToList()) _closeByBubble.Remove(gone); // with its island
        _closeByBubble[bubble] = close;
    }

    public void Close()
    {
        foreach (var (bubble, close) in _closeByBubble)
            if (IsSeen(bubble)) close();
        _closeByBubble.Clear();
    }

    private static bool IsSeen(SceneObject bubble) => bubble.IsAlive() && bubble.ActiveInHierarchy;
}
