/*
 * Offers the health question in two forms, one with details and one without, both answered through
 * callbacks.
 */
using BrindleCove.Framework.Backend.Client;
using BrindleCove.Framework.Backend.JsonTree;

namespace BrindleCove.Framework.Backend.Services.HealthService;

/// <summary>Whether the backend is up.</summary>
public interface IGameApi
{
    void CheckHealthAsync(Action<JsonObject> callback, Action<ApiException> error);
    void GetHealthAsync(Action<Health> callback, Action<ApiException> error);
}
