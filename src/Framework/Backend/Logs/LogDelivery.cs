using System.Collections;
using BrindleCove.Framework.Backend.Client;
using BrindleCove.Framework.Backend.Clock;
using BrindleCove.Framework.Backend.Services.LogService;

namespace BrindleCove.Framework.Backend.Logs;

/// <summary>Brings log records to the backend in batches. While it can't, they wait in files, which go first when it can again.</summary>
/// <param name="client">Knows the player.</param>
/// <param name="settings">Say how many records make a batch.</param>
/// <param name="isOnline">Whether the backend can be reached.</param>
internal sealed class LogDelivery(WispCoreClient client, FirehoseLogSender sender, FirehoseSettings settings, Func<bool> isOnline)
{
    /// <summary>The backend's word for a record that it will never take.</summary>
    private const string MalformedRecord = "malformed-record";

    /// <summary>While neither the backend nor the disk takes anything.</summary>
    private const int MostInMemory = 1000;

    private static readonly LogTypes[] SendingOrder =
        [LogTypes.Dev, LogTypes.Access, LogTypes.Action, LogTypes.Diff, LogTypes.State, LogTypes.Payment, LogTypes.Performance];

    private readonly LogFiles _files = new();

    /// <summary>It is tried again at the next check, and with the few records that are saved at once.</summary>
    private bool _hasDiskFailed;

    /// <summary>New records, to be sent or written with the next save.</summary>
    public LogCollection Pending { get; private set; } = LogFiles.TakeFormerFile();

    /// <summary>There is enough for a batch, and the disk hasn't just refused one.</summary>
    public bool IsFull => Pending.GetLogCount() >= settings.MaxSyncCount && !_hasDiskFailed;

    /// <summary>Sends what waits, or puts it into a file.</summary>
    public void Save()
    {
        if (isOnline() && sender.IsAvailable()) SaveLogsToServer();
        else SaveLogsToLocal();
    }

    // A fault of the disk is logged, and that record must find an empty list.
    public void SaveLogsToLocal()
    {
        Pending.DropBefore(Timestamp.GetServerTimeInSeconds() - (long)TimeSpan.FromDays(FileLogger.DaysKept).TotalSeconds);
        if (Pending.GetLogCount() == 0) return;
        var records = Pending;
        Pending = new();
        _hasDiskFailed = !_files.Write(records, settings.MaxSyncCount);
        if (!_hasDiskFailed) return;
        records.Add(Pending);
        Pending = records.GetBatchCollection(MostInMemory);
    }

    private void SaveLogsToServer()
    {
        var file = _files.GetNextFileToSend();
        var batch = file != null ? LogFiles.Read(file) : Pending.GetBatchCollection(settings.MaxSyncCount);
        if (file != null && Pending.GetLogCount() >= settings.MaxSyncCount) SaveLogsToLocal();
        batch.FixPlayerIds(client.GetLongAppUserId(), ApiClient.ClientIp, sender.CognitoIdentityId);
        if (batch.GetLogCount() > 0) SendLogToFirehoseBatch(batch, file);
        else if (file != null) LogFiles.Delete(file);
    }

    /// <summary>What isn't taken waits again. When everything has been answered, the next batch goes.</summary>
    /// <param name="file">Where the batch waited. It goes with the last answer: until then the game may end.</param>
    private void SendLogToFirehoseBatch(LogCollection batch, string? file)
    {
        var kinds = SendingOrder.Where(kind => batch.GetLogList(kind).Count > 0).ToList();
        var open = kinds.Count;
        foreach (var kind in kinds)
        {
            var records = batch.GetLogList(kind);
            sender.BatchSend(kind, records, response => End(kind, FindUntaken(kind, records, response)), _ => End(kind, records));
        }

        void End(LogTypes kind, IEnumerable refused)
        {
            foreach (var record in refused) Pending.GetLogList(kind).Add(record);
            if (--open > 0) return;
            if (file != null) LogFiles.Delete(file);
            Save();
        }
    }

    /// <summary>What may go again. A record that nobody can read never arrives, and would go for ever.</summary>
    private static IEnumerable<object?> FindUntaken(LogTypes kind, IList records, RecordBatchResponse response)
    {
        if (response.failed == 0 || response.errors is not { } errors) return [];
        var refused = records.Cast<object?>().Zip(errors).Where(answer => answer.Second != null)
            .ToLookup(answer => answer.Second == MalformedRecord, answer => answer.First);
        if (refused.Contains(true))
            App.Log(LogKind.Warning, $"{refused[true].Count()} log records of kind {kind} are malformed and are dropped");
        return refused[false];
    }
}
