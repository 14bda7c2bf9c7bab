namespace BrindleCove.Framework.Backend.Session;

/// <summary>Outlives a restart inside the process, as whoever set it may.</summary>
internal sealed class SessionState : EngineSystem
{
    public Action? OnMultipleSession { get; set; }
}
