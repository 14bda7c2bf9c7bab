namespace BrindleCove.Engine.Wiring;

/// <summary>What happens if a signal is fired and nobody listens.</summary>
public enum NoSubscriber
{
    Accept,
    Warn,
    Throw,
}
