namespace BrindleCove.Framework.Backend.Connection;

/// <summary>The backend doesn't answer. Fires every few seconds with the time since it last did.</summary>
public sealed record ConnectionLostSignal(int Seconds);
