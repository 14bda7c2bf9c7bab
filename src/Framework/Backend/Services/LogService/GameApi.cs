/*
 * Posts to paths below /logs: one call asks for an identity, the other sends a batch of records to
 * a named stream.
 */
using BrindleCove.Framework.Backend.Client;
using BrindleCove.Framework.Backend.Transport;

namespace BrindleCove.Framework.Backend.Services.LogService;

/// <summary>Takes log records, each kind in a stream of its own.</summary>
public sealed class GameApi(ApiClient apiClient, bool RetryEnabled) : ServiceApi(apiClient, RetryEnabled)
{
    public void CreateIdentityAsync(IdentityRequest request, Action<IdentityResponse> callback, Action<ApiException> error) =>
        Operation("CreateIdentity", Method.POST, "/logs/identity").Body(request).Send(callback, error);

    /// <summary>
    /// Getting the callback doesn't mean that all records were taken, so look at the response: if
    /// the second of three was refused, errors holds null, a text, null.
    /// </summary>
    public void PutRecordsAsync(string stream, RecordBatch batch, Action<RecordBatchResponse> callback, Action<ApiException> error) =>
        Operation("PutRecords", Method.POST, "/logs/{stream}", stream).Body(batch).Send(callback, error);
}
