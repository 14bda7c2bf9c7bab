/*
 * Reads, writes and deletes one value per player and slot. The three calls share one path and
 * differ in the HTTP method; the outcome comes through callback or error.
 */
using BrindleCove.Framework.Backend.Client;
using BrindleCove.Framework.Backend.JsonTree;
using BrindleCove.Framework.Backend.Transport;

namespace BrindleCove.Framework.Backend.Services.TmpdataService;

/// <summary>Small values of a player that vanish on time.</summary>
public sealed class GameApi(ApiClient apiClient, bool RetryEnabled) : ServiceApi(apiClient, RetryEnabled)
{
    /// <summary>
    /// The ids passed to Operation follow the order of these placeholders.
    /// </summary>
    private const string Slot = "/apps/{appID}/users/{userID}/tmpdata/{slotID}";

    public void GetDataAsync(string appID, string userID, string slotID, Action<Data> callback, Action<ApiException> error) =>
        Operation("GetData", Method.GET, Slot, appID, userID, slotID).Send(callback, error);

    /// <summary>
    /// The lifetime travels in the body, as data.ttl. Without a token from the caller, the default
    /// one never cancels the write.
    /// </summary>
    public void UpdateDataAsync(
        string appID, string userID, string slotID, Data data, Action<JsonObject> callback, Action<ApiException> error,
        CancellationToken abort = default) =>
        Operation("UpdateData", Method.PUT, Slot, appID, userID, slotID).Body(data).Send(callback, error, abort);

    public void DeleteDataAsync(string appID, string userID, string slotID, Action<DeleteResponse> callback, Action<ApiException> error) =>
        Operation("DeleteData", Method.DELETE, Slot, appID, userID, slotID).Send(callback, error);
}
