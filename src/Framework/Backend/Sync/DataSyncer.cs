using BrindleCove.Framework.Backend.Client;
using BrindleCove.Framework.Backend.JsonTree;
using BrindleCove.Framework.Backend.Services.CustomdataService;
using BrindleCove.Framework.Backend.Transport;
using BrindleCove.Framework.Data;

namespace BrindleCove.Framework.Backend.Sync;

/// <summary>Keeps the backend's document of one keyword like the record here, by sending only what differs.</summary>
public sealed class DataSyncer(string objectName, WispCoreClient client)
{
    private const float WaitSeconds = 0.05f;

    /// <summary>Another game has begun since. This one hears of it when it looks the next time.</summary>
    private const string OtherSession = "other-session";

    /// <summary>Fields that were sent, and nobody knows whether they arrived.</summary>
    private readonly HashSet<string> _unsure = [];

    private State _status = State.WaitingServerInit;
    private SerializableData? _lastData;
    private bool _isOnWait;
    private bool _isErrorLogged;

    private enum State
    {
        /// <summary>Nobody knows yet what the backend holds.</summary>
        WaitingServerInit = 0,
        Idle = 1,
        Busy = 2,
    }

    public string Keyword => objectName;

    /// <summary>Takes the record out of the player's documents, or an empty one, and remembers it as what the backend holds.</summary>
    /// <exception cref="System.Text.Json.JsonException">The document can't be read.</exception>
    public SerializableData LoadDataFrom(JsonObject? response, Type recordType) => LoadData(GetDataFrom(response), recordType);

    /// <summary>The backend is known to hold this record.</summary>
    public void UpdateServerLastKnownData(SerializableData record)
    {
        Remember(record.Clone());
        if (_status == State.WaitingServerInit) _status = State.Idle;
    }

    /// <summary>Both know the backend to hold the same.</summary>
    public bool Agrees(DataSyncer other) => PatchGenerator.CreatePatches(_lastData!, other._lastData!).Count == 0;

    /// <summary>
    /// Sends the differences; inside a batch they travel with it. Exactly one of the callbacks runs: the first only when
    /// the backend holds the record, at once if it did already.
    /// </summary>
    public void PersistAsync(SerializableData record, Action<SerializableData>? successCallback, Action<ApiException>? error = null)
    {
        var safeCopy = record.Clone();
        safeCopy.Serialize();
        if (_status == State.Idle) Send(safeCopy, successCallback, error);
        else if (_isOnWait) error?.Invoke(NotSent());
        else WaitAsync(safeCopy, successCallback, error).Forget();
    }

    private string? GetDataFrom(JsonObject? response) =>
        response?.ContainsKey(objectName) == true ? response[objectName]?.AsText() : null;

    private SerializableData LoadData(string? document, Type recordType)
    {
        var record = SaveJson.ReadRecord(document, recordType);
        UpdateServerLastKnownData(record);
        return record;
    }

    private void Send(SerializableData safeCopy, Action<SerializableData>? successCallback, Action<ApiException>? error)
    {
        var patches = PatchGenerator.CreatePatches(_lastData!, safeCopy, _unsure);
        if (patches.Count == 0)
        {
            successCallback?.Invoke(safeCopy);
            return;
        }

        client.DataApi.PatchUserDataBySchemaAsync(client.config.AppId, client.appuid, objectName, null, patches, _ =>
        {
            OnPersisted(safeCopy);
            successCallback?.Invoke(safeCopy);
        }, e =>
        {
            _status = State.Idle;
            if (e.MayPass()) _unsure.UnionWith(patches.Select(PatchGenerator.FieldOf)); // the backend may have done it all the same
            OnPersistError(patches, e);
            error?.Invoke(e);
        }, client.SessionId);
        _status = State.Busy;
    }

    private void OnPersisted(SerializableData held)
    {
        _status = State.Idle;
        Remember(held);
    }

    private void Remember(SerializableData held)
    {
        _lastData = held;
        _unsure.Clear();
    }

    private async Task WaitAsync(SerializableData safeCopy, Action<SerializableData>? successCallback, Action<ApiException>? error)
    {
        _isOnWait = true;
        await Wait.RealSeconds(WaitSeconds);
        _isOnWait = false;
        if (_status == State.Idle) Send(safeCopy, successCallback, error);
        else error?.Invoke(NotSent());
    }

    private ApiException NotSent() => new(StatusCodes.BatchError, $"\"{objectName}\" is still on its way", null);

    // Without the values: they are the player's, and those of orders hold what settles them.
    private void OnPersistError(List<Patch> patches, ApiException apiException)
    {
        if (apiException.IsUnanswered() || apiException.IsBatchError() || apiException.Says(OtherSession)) return;
        var extra = new Dictionary<string, object?> { ["keyword"] = objectName }.AppendExceptionExtra(apiException);
        if (!_isErrorLogged)
        {
            _isErrorLogged = true;
            extra["serializedPatches"] = patches.Select(patch => $"{patch.op} {patch.path}").ToList();
        }
        LogManager.sendLogErrorEvent("Cannot sync custom data to server", LogPriority.HIGH, extra: extra);
    }
}
