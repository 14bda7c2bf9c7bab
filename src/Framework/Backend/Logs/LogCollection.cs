using System.Collections;
using BrindleCove.Framework.Program.Analytics.Records;

namespace BrindleCove.Framework.Backend.Logs;

/// <summary>Records on their way to the backend, also in the files that wait for it.</summary>
public sealed class LogCollection
{
    /// <summary>What is sent first if there is too much.</summary>
    private static readonly LogTypes[] ByImportance =
        [LogTypes.Access, LogTypes.Payment, LogTypes.State, LogTypes.Action, LogTypes.Diff, LogTypes.Dev, LogTypes.Performance];

    public List<AccessLog> accessLogs = [];
    public List<ActionLog> actionLogs = [];
    public List<DevLogEntry> devLogs = [];
    public List<PaymentLog> paymentLogs = [];
    public List<StateLog> stateLogs = [];
    public List<DiffLog> diffLogs = [];
    public List<PerformanceLog> performanceLogs = [];

    public int GetLogCount() => ByImportance.Sum(kind => GetLogList(kind).Count);

    /// <exception cref="ArgumentException">There is no such kind.</exception>
    public IList GetLogList(LogTypes kind) => kind switch
    {
        LogTypes.Dev => devLogs,
        LogTypes.Access => accessLogs,
        LogTypes.Action => actionLogs,
        LogTypes.State => stateLogs,
        LogTypes.Payment => paymentLogs,
        LogTypes.Diff => diffLogs,
        LogTypes.Performance => performanceLogs,
        _ => throw new ArgumentException("Unsupported LogType", nameof(kind)),
    };

    /// <summary>When its oldest record was logged; none if there is none.</summary>
    public long? FindOldestTime() => All.Min(record => record.logTime);

    /// <summary>What was logged earlier is forgotten.</summary>
    public void DropBefore(long oldest)
    {
        foreach (var records in ByImportance.Select(GetLogList))
        {
            for (var i = records.Count - 1; i >= 0; i--)
                if (((IPlayerRecord)records[i]!).logTime < oldest) records.RemoveAt(i);
        }
    }

    public void Add(LogCollection newer)
    {
        foreach (var kind in ByImportance)
            foreach (var record in newer.GetLogList(kind)) GetLogList(kind).Add(record);
    }

    /// <summary>Takes out so many records, the important ones first, the older ones before the newer.</summary>
    public LogCollection GetBatchCollection(int max)
    {
        var (batch, room) = (new LogCollection(), max);
        foreach (var kind in ByImportance)
        {
            var (from, to) = (GetLogList(kind), batch.GetLogList(kind));
            for (; room > 0 && from.Count > 0; room--)
            {
                to.Add(from[0]);
                from.RemoveAt(0);
            }
        }
        return batch;
    }

    /// <summary>
    /// Records may be older than the player's account. One that names nobody stays as it is. The others are signed with the run that sends
    /// them, also those that an earlier one has left.
    /// </summary>
    public void FixPlayerIds(long playerId, string clientIp, string identityId)
    {
        foreach (var record in All.Where(record => record.playerId != null))
            (record.playerId, record.clientIp, record.cognitoId) = (playerId, clientIp, identityId);
    }

    private IEnumerable<IPlayerRecord> All => ByImportance.SelectMany(kind => GetLogList(kind).Cast<IPlayerRecord>());
}
