namespace BrindleCove.Framework.Core.Logging.Persistent;

/// <summary>The kept records, run by run. Only closed runs are written to the file.</summary>
public sealed class PersistentLogCollection
{
    /// <summary>The oldest run is dropped above this.</summary>
    private const int MostSessions = 10;

    public List<LogSession> OldSessions = [];

    private LogSession _currentLogSession = new();

    /// <param name="oldest">What was logged before is forgotten, however seldom the game runs.</param>
    public void DropBefore(long oldest)
    {
        foreach (var session in OldSessions) session.DropBefore(oldest);
        OldSessions.RemoveAll(session => !session.HasLog());
    }

    public void StartNewSession() => _currentLogSession = new();

    public void CloseSession()
    {
        if (!_currentLogSession.HasLog()) return;
        OldSessions.Add(_currentLogSession);
        if (OldSessions.Count > MostSessions) OldSessions.RemoveRange(0, OldSessions.Count - MostSessions);
    }

    /// <summary>What this run of the game has kept so far.</summary>
    public void ReplayRun() => _currentLogSession.ReplayLogs();

    public void AddAccessLog(AccessLog log) => LogSession.Add(_currentLogSession.AccessLogs, log);
    public void AddActionLog(ActionLog log) => LogSession.Add(_currentLogSession.ActionLogs, log);
    public void AddDiffLog(DiffLog log) => LogSession.Add(_currentLogSession.DiffLogs, log);
    public void AddDevLog(DevLog log) => LogSession.Add(_currentLogSession.DevLogs, log);
    public void AddPaymentLog(PaymentLog log) => LogSession.Add(_currentLogSession.PaymentLogs, log);
    public void AddStateLog(StateLog log) => LogSession.Add(_currentLogSession.StateLogs, log);
    public void AddPerformanceLog(PerformanceLog log) => LogSession.Add(_currentLogSession.PerformanceLogs, log);
}
