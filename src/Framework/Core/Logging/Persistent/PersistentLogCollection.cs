namespace BrindleCove.Framework.Core.Logging.Persistent;

/// <summary>The kept records, run by run. Only closed runs are written to the file.</summary>
public sealed class PersistentLogCollection
{
    /// <summary>The oldest run is dropped above this.</summary>
    private const int MostSessions = 10;

    public List<LogSession> OldSessions = [];

    internal LogSession CurrentSession { get; private set; } = new();

    public void StartNewSession() => CurrentSession = new LogSession();

    public void CloseSession()
    {
        if (!CurrentSession.HasLog()) return;
        OldSessions.Add(CurrentSession);
        if (OldSessions.Count > MostSessions) OldSessions.RemoveRange(0, OldSessions.Count - MostSessions);
    }
}
