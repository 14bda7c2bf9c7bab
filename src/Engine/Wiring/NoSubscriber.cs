namespace BrindleCove.Engine.Wiring;

/// <summary>What happens if a signal is fired and nobody listens. Without a declaration nothing does.</summary>
public enum NoSubscriber
{
    Warn,
    Throw,
}
