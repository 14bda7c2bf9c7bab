using BrindleCove.Framework.Backend.Client;

namespace BrindleCove.Framework.Backend.Services.PaymentService;

/// <summary>By what orders and packages can be looked for. What is null doesn't count.</summary>
internal static class Filters
{
    public static ServiceCall OrderFilter(
        this ServiceCall call, int? id, string? userId, string? appId, int? packageId, int? vendorPackageId, string? gateway,
        string? transactionId, string? status, int? offset, int? limit, string? orderBy) =>
        call.Query("id", id).Query("userId", userId).Query("appId", appId).Query("packageId", packageId)
            .Query("vendorPackageId", vendorPackageId).Query("gateway", gateway).Query("transactionId", transactionId)
            .Query("status", status).Page(offset, limit, orderBy);

    public static ServiceCall PackageFilter(
        this ServiceCall call, int? id, string? appId, int? minAppVersion, int? maxAppVersion, string? storeId, string? referenceId,
        string? type, string? name, string? description, int? status, string? category, int? displayScope, int? displayOrder,
        int? offset, int? limit, string? orderBy) =>
        call.Query("id", id).Query("appId", appId).Query("minAppVersion", minAppVersion).Query("maxAppVersion", maxAppVersion)
            .Query("storeId", storeId).Query("referenceId", referenceId).Query("type", type).Query("name", name)
            .Query("description", description).Query("status", status).Query("category", category)
            .Query("displayScope", displayScope).Query("displayOrder", displayOrder).Page(offset, limit, orderBy);
}
