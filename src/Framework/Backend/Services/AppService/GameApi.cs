/*
 * Reads an app's server settings with one GET, whose path is completed by appID; the dictionary
 * arrives through callback, a failure through error.
 */
using BrindleCove.Framework.Backend.Client;
using BrindleCove.Framework.Backend.Transport;

namespace BrindleCove.Framework.Backend.Services.AppService;

public sealed class GameApi(ApiClient apiClient, bool RetryEnabled) : ServiceApi(apiClient, RetryEnabled)
{
    /// <summary>The server settings by their names.</summary>
    public void GetSettingsAsync(string appID, Action<Dictionary<string, string>> callback, Action<ApiException> error) =>
        Operation("GetSettings", Method.GET, "/apps/{appID}/settings", appID).Send(callback, error);
}
