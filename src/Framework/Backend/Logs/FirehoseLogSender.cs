using System.Collections;
using System.Text;
using BrindleCove.Framework.Backend.Client;
using BrindleCove.Framework.Backend.Services.LogService;
using BrindleCove.Framework.Program.Analytics.Records;

namespace BrindleCove.Framework.Backend.Logs;

/// <summary>
/// Brings log records to the backend, each kind in a request of its own. After several failures in a row it rests, each time longer.
/// </summary>
/// <param name="client">Knows the player, without whom nothing is taken.</param>
/// <param name="config">Names the stream of each kind.</param>
/// <param name="settings">Say when it rests.</param>
internal sealed class FirehoseLogSender(WispCoreClient client, FirehoseConfigElement config, FirehoseSettings settings)
{
    private int _runCount;
    private int logFailCount;
    private bool isLogFailBlocked;
    private int isLogFailBlockedRestartCount = 1;
    private double _blockStartTime;
    private bool _isAskingForIdentity;

    public int LogFailCountLimit => settings.FailCountLimit;
    public int LogFailCountDownTime => settings.FailCountDownTime;

    /// <summary>What the backend calls this run of the game; empty until it has answered.</summary>
    public string CognitoIdentityId { get; private set; } = "";
    public bool IsRunning => _runCount > 0;
    public bool IsSenderBlocked => isLogFailBlocked;

    /// <summary>Something can be sent now. Asks for the identity where there is none yet.</summary>
    public bool IsAvailable()
    {
        if (IsRunning || _isAskingForIdentity) return false;
        if (logFailCount >= LogFailCountLimit) (isLogFailBlocked, logFailCount, _blockStartTime) = (true, 0, Time.Now);
        if (isLogFailBlocked)
        {
            if (Time.Now - _blockStartTime <= LogFailCountDownTime * isLogFailBlockedRestartCount) return false;
            isLogFailBlocked = false;
            isLogFailBlockedRestartCount++;
        }

        if (CognitoIdentityId.Length > 0) return true;
        AskForIdentity();
        return false;
    }

    /// <summary>Exactly one of the callbacks runs, in a later frame; without a stream for that kind the first, at once.</summary>
    public void BatchSend(LogTypes kind, IList records, Action<RecordBatchResponse> success, Action<Exception> error)
    {
        if (!config.DeliveryStreamNames.TryGetValue(kind, out var stream))
        {
            App.Log(LogKind.Warning, $"Log records of kind {kind} have no stream and are dropped");
            success(new RecordBatchResponse());
            return;
        }

        _runCount++;
        var batch =
            new RecordBatch
            {
                records = [.. records.Cast<LogRecord>().Select(record => Convert.ToBase64String(Encoding.UTF8.GetBytes(record.ToJson())))]
            };
        client.LogsApi.PutRecordsAsync(stream, batch, OnTaken, OnFailed);

        void OnTaken(RecordBatchResponse response)
        {
            _runCount--;
            logFailCount = response.failed > 0 ? logFailCount + 1 : 0;
            success(response);
        }

        void OnFailed(ApiException failure)
        {
            _runCount--;
            logFailCount++;
            error(failure);
        }
    }

    private void AskForIdentity()
    {
        _isAskingForIdentity = true;
        client.LogsApi.CreateIdentityAsync(
            new IdentityRequest { pool = config.IdentityPoolId },
            response => (_isAskingForIdentity, CognitoIdentityId) = (false, response.identityId ?? ""),
            _ =>
            {
                _isAskingForIdentity = false;
                logFailCount++;
            });
    }
}
