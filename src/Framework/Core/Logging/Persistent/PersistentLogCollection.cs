namespace BrindleCove.Framework.Core.Logging.Persistent;

/// <summary>The kept records, run by run. Only closed runs are written to the file.</summary>
public sealed class PersistentLogCollection
{
    /// <summary>The oldest run is dropped above this.</summary>
    private const int MostSessions = 10;

    public List<LogSession> OldSessions = [];

    internal LogSession CurrentSession { get; private set; } = new();

    /// <param name="oldest">What was logged before is forgotten, however seldom the game runs.</param>
    public void DropBefore(long oldest)
    {
        foreach (var session in OldSessions) session.DropBefore(oldest);
        OldSessions.RemoveAll(session => !session.HasLog());
    }

    public void StartNewSession() => CurrentSession = new LogSession();

    public void CloseSession()
    {
        if (!CurrentSession.HasLog()) return;
        OldSessions.Add(CurrentSession);
        if (OldSessions.Count > MostSessions) OldSessions.RemoveRange(0, OldSessions.Count - MostSessions);
    }
}
