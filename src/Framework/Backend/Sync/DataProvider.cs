using BrindleCove.Framework.Backend.Client;
using BrindleCove.Framework.Backend.JsonTree;
using BrindleCove.Framework.Backend.Routines;
using BrindleCove.Framework.Backend.Services.CustomdataService;

namespace BrindleCove.Framework.Backend.Sync;

/// <summary>
/// Reads and patches the documents that the backend keeps of players, one for each keyword of the save. Where no error
/// callback is given, errors are logged.
/// </summary>
public sealed class DataProvider(WispCoreClient client)
{
    private static readonly Action<ApiException> ErrorHandling = UnhandledErrors.LogFor(nameof(DataProvider));

    private string AppId => client.config.AppId;

    /// <summary>All documents of the player, by keyword.</summary>
    public void getDataAsync(Action<JsonObject> callback, Action<ApiException>? error = null) =>
        getDataByIdAsync(client.appuid, callback, error);

    public void getDataAsync(string path, Action<JsonObject> callback) => getDataByIdAsync(client.appuid, path, null, callback);

    public void getDataAsync(string path, List<string>? fields, Action<JsonObject> callback) =>
        getDataByIdAsync(client.appuid, path, fields, callback);

    public void getDataByIdAsync(string appuid, Action<JsonObject> callback, Action<ApiException>? error = null) =>
        client.DataApi.GetUserDataAsync(AppId, appuid, callback, error ?? ErrorHandling);

    public void getDataByIdAsync(string appuid, string path, Action<JsonObject> callback) => getDataByIdAsync(appuid, path, null, callback);

    /// <param name="fields">None or no entries: the whole document.</param>
    public void getDataByIdAsync(
        string appuid, string path, List<string>? fields, Action<JsonObject> callback, Action<ApiException>? error = null) =>
        client.DataApi.GetUserDataBySchemaAsync(AppId, appuid, path, JoinIfAny(fields), callback, error ?? ErrorHandling);

    /// <summary>One document of many players, by their ids.</summary>
    /// <exception cref="ApiException">No players are given.</exception>
    public void getBatchDataByIdAsync(
        List<string> appuidList, string path, List<string>? fields,
        Action<Dictionary<string, JsonObject>> callback, Action<ApiException> error) =>
        client.DataApi.GetUsersDataAsync(AppId, path, JoinIfAny(appuidList), JoinIfAny(fields), callback, error);

    public void getListDataAsync(string listId, string path, Action<Dictionary<string, JsonObject>> callback) =>
        getListDataAsync(listId, path, [], callback);

    /// <summary>One document of each member of a list of the player.</summary>
    public void getListDataAsync(
        string listId, string path, List<string>? fields,
        Action<Dictionary<string, JsonObject>> callback, Action<ApiException>? error = null) =>
        client.DataApi.GetUserListCustomDataAsync(
            AppId, client.appuid, path, listId, fields == null ? null : string.Join(',', fields), callback, error ?? ErrorHandling);

    public void sendPatchAsync(
        string appuid, string keyword, List<Patch>? patchlist, Action<JsonObject>? callback, Action<ApiException>? error = null)
    {
        error ??= ErrorHandling;
        if (patchlist is not { Count: > 0 })
        {
            error(new ApiException(0, "DataProvider.sendPatchAsync need List<PatchRequest>", null));
            return;
        }

        client.DataApi.PatchUserDataBySchemaAsync(AppId, appuid, keyword, null, patchlist, response => callback?.Invoke(response), e =>
        {
            Debugger.error(nameof(sendPatchAsync), $"message: {e.Message}, code: {e.ErrorCode}");
            error(e);
        });
    }

    private static string? JoinIfAny(List<string>? texts) => texts is { Count: > 0 } ? string.Join(',', texts) : null;
}
