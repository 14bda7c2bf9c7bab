using BrindleCove.Framework.Backend.Client;
using BrindleCove.Framework.Backend.JsonTree;
using BrindleCove.Framework.Backend.Transport;
using static BrindleCove.Framework.Backend.Services.PaymentService.Paths;

namespace BrindleCove.Framework.Backend.Services.PaymentService;

/// <summary>Packages as each store sells them, and their prices there. For those who keep the catalogue.</summary>
public static class VendorPackageOperations
{
    private const string VendorPackages = "/apps/{appId}/vendor-packages";
    private const string VendorPrices = VendorPackages + "/{vendorPackageId}/prices";

    public static void GetVendorPackagesAsync(
        this GameApi api, string appId, int? offset, int? limit, string? orderBy,
        Action<List<VendorPackage>> callback, Action<ApiException> error) =>
        api.Operation("GetVendorPackages", Method.GET, VendorPackages, appId).Page(offset, limit, orderBy).Send(callback, error);

    public static void CheckVendorPackagesAsync(
        this GameApi api, string appId, int? offset, int? limit, string? orderBy,
        Action<JsonObject> callback, Action<ApiException> error) =>
        api.Operation("CheckVendorPackages", Method.HEAD, VendorPackages, appId).Page(offset, limit, orderBy).Send(callback, error);

    public static void CreateVendorPackageAsync(
        this GameApi api, string appId, VendorPackageCreate? vendorPackageCreate,
        Action<CreatedResponse> callback, Action<ApiException> error) =>
        api.Operation("CreateVendorPackage", Method.POST, VendorPackages, appId).OptionalBody(vendorPackageCreate).Send(callback, error);

    public static void GetVendorPackageAsync(
        this GameApi api, string appId, int? id, Action<VendorPackageResponse> callback, Action<ApiException> error) =>
        api.Operation("GetVendorPackage", Method.GET, VendorPackages + Entry, appId, id).Send(callback, error);

    public static void CheckVendorPackageAsync(
        this GameApi api, string appId, int? id, Action<JsonObject> callback, Action<ApiException> error) =>
        api.Operation("CheckVendorPackage", Method.HEAD, VendorPackages + Entry, appId, id).Send(callback, error);

    public static void UpdateVendorPackageAsync(
        this GameApi api, string appId, int? id, VendorPackageBase? body, Action<bool> callback, Action<ApiException> error) =>
        api.Operation("UpdateVendorPackage", Method.PUT, VendorPackages + Entry, appId, id).OptionalBody(body).Send(callback, error);

    public static void DeleteVendorPackageAsync(
        this GameApi api, string appId, int? id, Action<bool> callback, Action<ApiException> error) =>
        api.Operation("DeleteVendorPackage", Method.DELETE, VendorPackages + Entry, appId, id).Send(callback, error);

    public static void GetVendorPackagePricesAsync(
        this GameApi api, string appId, int? vendorPackageId, int? offset, int? limit, string? orderBy,
        Action<List<VendorPackagePrice>> callback, Action<ApiException> error) =>
        api.Operation("GetVendorPackagePrices", Method.GET, VendorPrices, appId, vendorPackageId)
            .Page(offset, limit, orderBy).Send(callback, error);

    public static void CheckVendorPackagePricesAsync(
        this GameApi api, string appId, int? vendorPackageId, int? offset, int? limit, string? orderBy,
        Action<JsonObject> callback, Action<ApiException> error) =>
        api.Operation("CheckVendorPackagePrices", Method.HEAD, VendorPrices, appId, vendorPackageId)
            .Page(offset, limit, orderBy).Send(callback, error);

    public static void CreateVendorPackagePriceAsync(
        this GameApi api, string appId, int? vendorPackageId, VendorPackagePriceCreate? vendorPackagePriceCreate,
        Action<CreatedResponse> callback, Action<ApiException> error) =>
        api.Operation("CreateVendorPackagePrice", Method.POST, VendorPrices, appId, vendorPackageId)
            .OptionalBody(vendorPackagePriceCreate).Send(callback, error);

    public static void GetVendorPackagePriceAsync(
        this GameApi api, string appId, int? vendorPackageId, int? id,
        Action<VendorPackagePriceResponse> callback, Action<ApiException> error) =>
        api.Operation("GetVendorPackagePrice", Method.GET, VendorPrices + Entry, appId, vendorPackageId, id).Send(callback, error);

    public static void CheckVendorPackagePriceAsync(
        this GameApi api, string appId, int? vendorPackageId, int? id, Action<JsonObject> callback, Action<ApiException> error) =>
        api.Operation("CheckVendorPackagePrice", Method.HEAD, VendorPrices + Entry, appId, vendorPackageId, id)
            .Send(callback, error);

    public static void UpdateVendorPackagePriceAsync(
        this GameApi api, string appId, int? vendorPackageId, int? id, VendorPackagePriceBase? body,
        Action<bool> callback, Action<ApiException> error) =>
        api.Operation("UpdateVendorPackagePrice", Method.PUT, VendorPrices + Entry, appId, vendorPackageId, id)
            .OptionalBody(body).Send(callback, error);

    public static void DeleteVendorPackagePriceAsync(
        this GameApi api, string appId, int? vendorPackageId, int? id, Action<bool> callback, Action<ApiException> error) =>
        api.Operation("DeleteVendorPackagePrice", Method.DELETE, VendorPrices + Entry, appId, vendorPackageId, id)
            .Send(callback, error);
}
