using BrindleCove.Framework.Backend.Client;
using BrindleCove.Framework.Backend.JsonTree;
using BrindleCove.Framework.Backend.Transport;

namespace BrindleCove.Framework.Backend.Services.PaymentService;

/// <inheritdoc cref="IGameApi"/>
public sealed partial class GameApi(ApiClient apiClient, bool RetryEnabled) : ServiceApi(apiClient, RetryEnabled), IGameApi
{
    private const string Packages = "/apps/{appId}/packages";

    /// <summary>Behind the path of a list: one of it.</summary>
    private const string Entry = "/{id}";

    private const string UserOrders = "/apps/{appId}/users/{userId}/orders";
    private const string PackageSummary = "/apps/{appId}/users/{userId}/package-summary";

    public void GetUserOrdersAsync(
        string appId, string userId, int? offset, int? limit, string? orderBy, Action<List<Order>> callback, Action<ApiException> error) =>
        Operation("GetUserOrders", Method.GET, UserOrders, appId, userId).Page(offset, limit, orderBy).Send(callback, error);

    public void CheckUserOrdersAsync(
        string appId, string userId, int? offset, int? limit, string? orderBy, Action<JsonObject> callback, Action<ApiException> error) =>
        Operation("CheckUserOrders", Method.HEAD, UserOrders, appId, userId).Page(offset, limit, orderBy).Send(callback, error);

    public void CreateOrderAsync(
        string appId, string userId, OrderCreateFromPackage? body, Action<OrderCreatedResponse> callback, Action<ApiException> error) =>
        Operation("CreateOrder", Method.POST, UserOrders, appId, userId).OptionalBody(body).Send(callback, error);

    public void UpdateUserOrderAsync(
        string appId, string userId, int? id, string? message, OrderUpdate? orderUpdate,
        Action<bool> callback, Action<ApiException> error) =>
        Operation("UpdateUserOrder", Method.PUT, UserOrders + Entry, appId, userId, id)
            .Query("_message", message).OptionalBody(orderUpdate).Send(callback, error);

    public void GetUserOrderLogsAsync(
        string appId, string userId, int? id, int? offset, int? limit, string? orderBy,
        Action<List<OrderLog>> callback, Action<ApiException> error) =>
        Operation("GetUserOrderLogs", Method.GET, UserOrders + Entry + "/logs", appId, userId, id)
            .Page(offset, limit, orderBy).Send(callback, error);

    public void CheckUserOrderLogsAsync(string appId, string userId, int? id, Action<JsonObject> callback, Action<ApiException> error) =>
        Operation("CheckUserOrderLogs", Method.HEAD, UserOrders + Entry + "/logs", appId, userId, id).Send(callback, error);

    public void GetUserPackageSummaryAsync(
        string appId, string userId, string? packageIds, Action<List<JsonObject>> callback, Action<ApiException> error) =>
        Operation("GetUserPackageSummary", Method.GET, PackageSummary, appId, userId).Query("packageIds", packageIds).Send(callback, error);

    public void CheckUserPackageSummaryAsync(
        string appId, string userId, string? packageIds, Action<JsonObject> callback, Action<ApiException> error) =>
        Operation("CheckUserPackageSummary", Method.HEAD, PackageSummary, appId, userId)
            .Query("packageIds", packageIds).Send(callback, error);

    public void GetPackagesAsync(
        string appId, int? offset, int? limit, string? orderBy, Action<List<Package>> callback, Action<ApiException> error) =>
        Operation("GetPackages", Method.GET, Packages, appId).Page(offset, limit, orderBy).Send(callback, error);

    public void CheckPackagesAsync(
        string appId, int? offset, int? limit, string? orderBy, Action<JsonObject> callback, Action<ApiException> error) =>
        Operation("CheckPackages", Method.HEAD, Packages, appId).Page(offset, limit, orderBy).Send(callback, error);

    public void CreatePackageAsync(
        string appId, PackageCreate? packageCreate, Action<CreatedResponse> callback, Action<ApiException> error) =>
        Operation("CreatePackage", Method.POST, Packages, appId).OptionalBody(packageCreate).Send(callback, error);

    public void GetPackageAsync(string appId, int? id, Action<PackageResponse> callback, Action<ApiException> error) =>
        Operation("GetPackage", Method.GET, Packages + Entry, appId, id).Send(callback, error);

    public void CheckPackageAsync(string appId, int? id, Action<JsonObject> callback, Action<ApiException> error) =>
        Operation("CheckPackage", Method.HEAD, Packages + Entry, appId, id).Send(callback, error);

    public void UpdatePackageAsync(string appId, int? id, PackageBase? body, Action<bool> callback, Action<ApiException> error) =>
        Operation("UpdatePackage", Method.PUT, Packages + Entry, appId, id).OptionalBody(body).Send(callback, error);

    public void DeletePackageAsync(string appId, int? id, Action<bool> callback, Action<ApiException> error) =>
        Operation("DeletePackage", Method.DELETE, Packages + Entry, appId, id).Send(callback, error);

    public void GetStatusAsync(Action<Status> callback, Action<ApiException> error) =>
        Operation("GetStatus", Method.GET, "/status").Send(callback, error);

    public void HeadStatusAsync(Action<JsonObject> callback, Action<ApiException> error) =>
        Operation("HeadStatus", Method.HEAD, "/status").Send(callback, error);

    public void GetStatusVerboseAsync(Action<StatusVerbose> callback, Action<ApiException> error) =>
        Operation("GetStatusVerbose", Method.GET, "/status/verbose").Send(callback, error);

    public void HeadStatusVerboseAsync(Action<JsonObject> callback, Action<ApiException> error) =>
        Operation("HeadStatusVerbose", Method.HEAD, "/status/verbose").Send(callback, error);

    public void GetStatusMetricsAsync(Action<Metrics> callback, Action<ApiException> error) =>
        Operation("GetStatusMetrics", Method.GET, "/status/metrics").Send(callback, error);

    public void HeadStatusMetricsAsync(Action<JsonObject> callback, Action<ApiException> error) =>
        Operation("HeadStatusMetrics", Method.HEAD, "/status/metrics").Send(callback, error);

    public void GetMetricsAsync(Action<Metrics> callback, Action<ApiException> error) =>
        Operation("GetMetrics", Method.GET, "/metrics").Send(callback, error);

    public void HeadMetricsAsync(Action<JsonObject> callback, Action<ApiException> error) =>
        Operation("HeadMetrics", Method.HEAD, "/metrics").Send(callback, error);

    public void GetDocsAsync(string doc, Action<string> callback, Action<ApiException> error) =>
        Operation("GetDocs", Method.GET, "/docs/{doc}", doc).Send(callback, error);

    public void HeadDocsAsync(string doc, Action<JsonObject> callback, Action<ApiException> error) =>
        Operation("HeadDocs", Method.HEAD, "/docs/{doc}", doc).Send(callback, error);
}
