using BrindleCove.Framework.Backend.Client;
using BrindleCove.Framework.Backend.JsonTree;
using BrindleCove.Framework.Backend.Transport;

namespace BrindleCove.Framework.Backend.Services.PaymentService;

// Packages as each store sells them, and their prices there. For those who keep the catalogue.
public sealed partial class GameApi
{
    private const string VendorPackages = "/apps/{appId}/vendor-packages";
    private const string VendorPrices = VendorPackages + "/{vendorPackageId}/prices";

    public void GetVendorPackagesAsync(
        string appId, int? offset, int? limit, string? orderBy, Action<List<VendorPackage>> callback, Action<ApiException> error) =>
        Operation("GetVendorPackages", Method.GET, VendorPackages, appId).Page(offset, limit, orderBy).Send(callback, error);

    public void CheckVendorPackagesAsync(
        string appId, int? offset, int? limit, string? orderBy, Action<JsonObject> callback, Action<ApiException> error) =>
        Operation("CheckVendorPackages", Method.HEAD, VendorPackages, appId).Page(offset, limit, orderBy).Send(callback, error);

    public void CreateVendorPackageAsync(
        string appId, VendorPackageCreate? vendorPackageCreate, Action<CreatedResponse> callback, Action<ApiException> error) =>
        Operation("CreateVendorPackage", Method.POST, VendorPackages, appId).OptionalBody(vendorPackageCreate).Send(callback, error);

    public void GetVendorPackageAsync(string appId, int? id, Action<VendorPackageResponse> callback, Action<ApiException> error) =>
        Operation("GetVendorPackage", Method.GET, VendorPackages + Entry, appId, id).Send(callback, error);

    public void CheckVendorPackageAsync(string appId, int? id, Action<JsonObject> callback, Action<ApiException> error) =>
        Operation("CheckVendorPackage", Method.HEAD, VendorPackages + Entry, appId, id).Send(callback, error);

    public void UpdateVendorPackageAsync(
        string appId, int? id, VendorPackageBase? body, Action<bool> callback, Action<ApiException> error) =>
        Operation("UpdateVendorPackage", Method.PUT, VendorPackages + Entry, appId, id).OptionalBody(body).Send(callback, error);

    public void DeleteVendorPackageAsync(string appId, int? id, Action<bool> callback, Action<ApiException> error) =>
        Operation("DeleteVendorPackage", Method.DELETE, VendorPackages + Entry, appId, id).Send(callback, error);

    public void GetVendorPackagePricesAsync(
        string appId, int? vendorPackageId, int? offset, int? limit, string? orderBy,
        Action<List<VendorPackagePrice>> callback, Action<ApiException> error) =>
        Operation("GetVendorPackagePrices", Method.GET, VendorPrices, appId, vendorPackageId)
            .Page(offset, limit, orderBy).Send(callback, error);

    public void CheckVendorPackagePricesAsync(
        string appId, int? vendorPackageId, int? offset, int? limit, string? orderBy,
        Action<JsonObject> callback, Action<ApiException> error) =>
        Operation("CheckVendorPackagePrices", Method.HEAD, VendorPrices, appId, vendorPackageId)
            .Page(offset, limit, orderBy).Send(callback, error);

    public void CreateVendorPackagePriceAsync(
        string appId, int? vendorPackageId, VendorPackagePriceCreate? vendorPackagePriceCreate,
        Action<CreatedResponse> callback, Action<ApiException> error) =>
        Operation("CreateVendorPackagePrice", Method.POST, VendorPrices, appId, vendorPackageId)
            .OptionalBody(vendorPackagePriceCreate).Send(callback, error);

    public void GetVendorPackagePriceAsync(
        string appId, int? vendorPackageId, int? id, Action<VendorPackagePriceResponse> callback, Action<ApiException> error) =>
        Operation("GetVendorPackagePrice", Method.GET, VendorPrices + Entry, appId, vendorPackageId, id).Send(callback, error);

    public void CheckVendorPackagePriceAsync(
        string appId, int? vendorPackageId, int? id, Action<JsonObject> callback, Action<ApiException> error) =>
        Operation("CheckVendorPackagePrice", Method.HEAD, VendorPrices + Entry, appId, vendorPackageId, id)
            .Send(callback, error);

    public void UpdateVendorPackagePriceAsync(
        string appId, int? vendorPackageId, int? id, VendorPackagePriceBase? body, Action<bool> callback, Action<ApiException> error) =>
        Operation("UpdateVendorPackagePrice", Method.PUT, VendorPrices + Entry, appId, vendorPackageId, id)
            .OptionalBody(body).Send(callback, error);

    public void DeleteVendorPackagePriceAsync(
        string appId, int? vendorPackageId, int? id, Action<bool> callback, Action<ApiException> error) =>
        Operation("DeleteVendorPackagePrice", Method.DELETE, VendorPrices + Entry, appId, vendorPackageId, id)
            .Send(callback, error);
}
