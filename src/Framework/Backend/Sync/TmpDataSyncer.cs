using System.Text.Json;
using BrindleCove.Framework.Backend.Client;
using BrindleCove.Framework.Backend.JsonTree;
using BrindleCove.Framework.Backend.Services.TmpdataService;
using BrindleCove.Framework.Backend.Transport;
using BrindleCove.Framework.Core.Files;
using SlotData = BrindleCove.Framework.Backend.Services.TmpdataService.Data;

namespace BrindleCove.Framework.Backend.Sync;

/// <summary>
/// A small value of the player on the backend that vanishes on time. Where no error callback is given, errors are logged.
/// </summary>
public sealed class TmpDataSyncer(string tmpDataId, WispCoreClient client)
{
    private static readonly Action<ApiException> ErrorHandling = UnhandledErrors.LogFor(nameof(TmpDataSyncer));

    private string AppId => client.config.AppId;

    public void loadAsync(Action<SlotData> callback, Action<ApiException>? error = null) =>
        client.TmpdataApi.GetDataAsync(AppId, client.appuid, tmpDataId, callback, error ?? ErrorHandling);

    /// <summary>
    /// Reads the JSON that <see cref="SetAsync"/> wrote; an empty value gives a new object. One that can't be read as such is an error.
    /// </summary>
    public void loadAsync<T>(Action<T> callback, Action<ApiException>? error = null) where T : class =>
        loadAsync(data => callback(Read<T>(TextOf(data))), error);

    public void deleteAsync(Action<DeleteResponse> callback, Action<ApiException>? error = null) =>
        client.TmpdataApi.DeleteDataAsync(AppId, client.appuid, tmpDataId, callback, error ?? ErrorHandling);

    /// <param name="obj">A text is written as it is, anything else as its JSON.</param>
    /// <param name="duration">Seconds.</param>
    public void SetAsync(
        object obj, long duration, Action<JsonObject> callback, Action<ApiException> error, CancellationToken abort = default) =>
        client.TmpdataApi.UpdateDataAsync(
            AppId, client.appuid, tmpDataId, new SlotData { ttl = duration, value = obj as string ?? JsonSupport.Serialize(obj) }, callback,
            error, abort);

    /// <summary>None for a slot without a value.</summary>
    public static string? TextOf(SlotData data) => (data.value as JsonObject)?.AsText();

    /// <exception cref="ApiException">It is no such value.</exception>
    private static T Read<T>(string? text) where T : class
    {
        try
        {
            return JsonSupport.LoadFromString<T>(text);
        }
        catch (JsonException e)
        {
            throw new ApiException(StatusCodes.ClientError, e.Message, null, e);
        }
    }
}
