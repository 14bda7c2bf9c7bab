/*
 * Asks /health for the backend's state, with no app id or other value in the path, by GET for a
 * Health or by HEAD for a JsonObject.
 */
using BrindleCove.Framework.Backend.Client;
using BrindleCove.Framework.Backend.JsonTree;
using BrindleCove.Framework.Backend.Transport;

namespace BrindleCove.Framework.Backend.Services.HealthService;

/// <summary>Whether the backend is up. Our own only answers <see cref="CheckHealthAsync"/>.</summary>
public sealed class GameApi(ApiClient apiClient, bool RetryEnabled) : ServiceApi(apiClient, RetryEnabled), IGameApi
{
    public void GetHealthAsync(Action<Health> callback, Action<ApiException> error) =>
        Operation("GetHealth", Method.GET, "/health").Send(callback, error);

    /// <summary>
    /// A HEAD response has no body, so status and ver need GetHealthAsync.
    /// </summary>
    public void CheckHealthAsync(Action<JsonObject> callback, Action<ApiException> error) =>
        Operation("CheckHealth", Method.HEAD, "/health").Send(callback, error);
}
