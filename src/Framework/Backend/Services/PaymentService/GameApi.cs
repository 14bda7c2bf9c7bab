using BrindleCove.Framework.Backend.Client;
using BrindleCove.Framework.Backend.JsonTree;
using BrindleCove.Framework.Backend.Transport;

namespace BrindleCove.Framework.Backend.Services.PaymentService;

/// <summary>
/// What is sold, and who bought it. The game itself reads the packages and makes and ends orders; the rest is for those who keep
/// the catalogue.
/// </summary>
public sealed class GameApi(ApiClient apiClient, bool RetryEnabled) : ServiceApi(apiClient, RetryEnabled)
{
    private const string Orders = "/apps/{appId}/orders";
    private const string OrderItems = Orders + "/{orderId}/items";
    private const string UserOrders = "/apps/{appId}/users/{userId}/orders";
    private const string PackageSummary = "/apps/{appId}/users/{userId}/package-summary";
    private const string Packages = "/apps/{appId}/packages";
    private const string PackageItems = Packages + "/{packageId}/items";
    private const string PackageAttributes = Packages + "/{packageId}/attributes";
    private const string PackageRequirements = Packages + "/{packageId}/requirements";
    private const string VendorPackages = "/apps/{appId}/vendor-packages";
    private const string VendorPrices = VendorPackages + "/{vendorPackageId}/prices";
    private const string Entry = "/{id}";

    public void GetAppOrdersAsync(
        string appId, int? id, string? userId, int? packageId, int? vendorPackageId, string? gateway, string? transactionId, string? status, int? offset, int? limit, string? orderBy,
        Action<List<Order>> callback, Action<ApiException> error) =>
        Operation("GetAppOrders", Method.GET, Orders, appId)
            .Query("id", id).Query("userId", userId).Query("packageId", packageId).Query("vendorPackageId", vendorPackageId).Query("gateway", gateway).Query("transactionId", transactionId).Query("status", status).Query("_offset", offset).Query("_limit", limit).Query("_orderBy", orderBy).Send(callback, error);

    public void CheckAppOrdersAsync(
        string appId, int? id, string? userId, int? packageId, int? vendorPackageId, string? gateway, string? transactionId, string? status, int? offset, int? limit, string? orderBy,
        Action<JsonObject> callback, Action<ApiException> error) =>
        Operation("CheckAppOrders", Method.HEAD, Orders, appId)
            .Query("id", id).Query("userId", userId).Query("packageId", packageId).Query("vendorPackageId", vendorPackageId).Query("gateway", gateway).Query("transactionId", transactionId).Query("status", status).Query("_offset", offset).Query("_limit", limit).Query("_orderBy", orderBy).Send(callback, error);

    public void GetAppOrderAsync(string appId, int? id, Action<OrderResponse> callback, Action<ApiException> error) =>
        Operation("GetAppOrder", Method.GET, Orders + Entry, appId, id).Send(callback, error);

    public void CheckAppOrderAsync(string appId, int? id, Action<JsonObject> callback, Action<ApiException> error) =>
        Operation("CheckAppOrder", Method.HEAD, Orders + Entry, appId, id).Send(callback, error);

    public void UpdateAppOrderAsync(
        string appId, int? id, string? message, OrderUpdate? orderUpdate, Action<bool> callback, Action<ApiException> error) =>
        Operation("UpdateAppOrder", Method.PUT, Orders + Entry, appId, id)
            .Query("_message", message).OptionalBody(orderUpdate).Send(callback, error);

    public void GetOrderItemsAsync(
        string appId, int? orderId, int? offset, int? limit, string? orderBy,
        Action<List<OrderItem>> callback, Action<ApiException> error) =>
        Operation("GetOrderItems", Method.GET, OrderItems, appId, orderId).Page(offset, limit, orderBy).Send(callback, error);

    public void CheckOrderItemsAsync(
        string appId, int? orderId, int? offset, int? limit, string? orderBy, Action<JsonObject> callback, Action<ApiException> error) =>
        Operation("CheckOrderItems", Method.HEAD, OrderItems, appId, orderId).Page(offset, limit, orderBy).Send(callback, error);

    public void CreateOrderItemAsync(
        string appId, int? orderId, OrderItemCreate? orderItemCreate, Action<CreatedResponse> callback, Action<ApiException> error) =>
        Operation("CreateOrderItem", Method.POST, OrderItems, appId, orderId).OptionalBody(orderItemCreate).Send(callback, error);

    public void GetOrderItemAsync(string appId, int? orderId, int? id, Action<OrderItemResponse> callback, Action<ApiException> error) =>
        Operation("GetOrderItem", Method.GET, OrderItems + Entry, appId, orderId, id).Send(callback, error);

    public void CheckOrderItemAsync(string appId, int? orderId, int? id, Action<JsonObject> callback, Action<ApiException> error) =>
        Operation("CheckOrderItem", Method.HEAD, OrderItems + Entry, appId, orderId, id).Send(callback, error);

    public void UpdateOrderItemAsync(
        string appId, int? orderId, int? id, DispatchItemBase? body, Action<bool> callback, Action<ApiException> error) =>
        Operation("UpdateOrderItem", Method.PUT, OrderItems + Entry, appId, orderId, id)
            .OptionalBody(body).Send(callback, error);

    public void DeleteOrderItemAsync(string appId, int? orderId, int? id, Action<bool> callback, Action<ApiException> error) =>
        Operation("DeleteOrderItem", Method.DELETE, OrderItems + Entry, appId, orderId, id).Send(callback, error);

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

    public void GetPackageItemsAsync(
        string appId, int? packageId, int? offset, int? limit, string? orderBy,
        Action<List<PackageItem>> callback, Action<ApiException> error) =>
        Operation("GetPackageItems", Method.GET, PackageItems, appId, packageId).Page(offset, limit, orderBy).Send(callback, error);

    public void CheckPackageItemsAsync(
        string appId, int? packageId, int? offset, int? limit, string? orderBy, Action<JsonObject> callback, Action<ApiException> error) =>
        Operation("CheckPackageItems", Method.HEAD, PackageItems, appId, packageId)
            .Page(offset, limit, orderBy).Send(callback, error);

    public void CreatePackageItemAsync(
        string appId, int? packageId, PackageItemCreate? packageItemCreate, Action<CreatedResponse> callback, Action<ApiException> error) =>
        Operation("CreatePackageItem", Method.POST, PackageItems, appId, packageId)
            .OptionalBody(packageItemCreate).Send(callback, error);

    public void GetPackageItemAsync(
        string appId, int? packageId, int? id, Action<PackageItemResponse> callback, Action<ApiException> error) =>
        Operation("GetPackageItem", Method.GET, PackageItems + Entry, appId, packageId, id).Send(callback, error);

    public void CheckPackageItemAsync(string appId, int? packageId, int? id, Action<JsonObject> callback, Action<ApiException> error) =>
        Operation("CheckPackageItem", Method.HEAD, PackageItems + Entry, appId, packageId, id).Send(callback, error);

    public void UpdatePackageItemAsync(
        string appId, int? packageId, int? id, PackageItemBase? body, Action<bool> callback, Action<ApiException> error) =>
        Operation("UpdatePackageItem", Method.PUT, PackageItems + Entry, appId, packageId, id)
            .OptionalBody(body).Send(callback, error);

    public void DeletePackageItemAsync(string appId, int? packageId, int? id, Action<bool> callback, Action<ApiException> error) =>
        Operation("DeletePackageItem", Method.DELETE, PackageItems + Entry, appId, packageId, id).Send(callback, error);

    public void GetPackageAttributeValuesAsync(
        string appId, int? packageId, int? offset, int? limit, string? orderBy,
        Action<List<PackageAttributeValue>> callback, Action<ApiException> error) =>
        Operation("GetPackageAttributeValues", Method.GET, PackageAttributes, appId, packageId)
            .Page(offset, limit, orderBy).Send(callback, error);

    public void CheckPackageAttributeValuesAsync(
        string appId, int? packageId, int? offset, int? limit, string? orderBy, Action<JsonObject> callback, Action<ApiException> error) =>
        Operation("CheckPackageAttributeValues", Method.HEAD, PackageAttributes, appId, packageId)
            .Page(offset, limit, orderBy).Send(callback, error);

    public void CreatePackageAttributeValueAsync(
        string appId, int? packageId, PackageAttributeValueCreate? packageAttributeValueCreate,
        Action<CreatedResponse> callback, Action<ApiException> error) =>
        Operation("CreatePackageAttributeValue", Method.POST, PackageAttributes, appId, packageId)
            .OptionalBody(packageAttributeValueCreate).Send(callback, error);

    public void GetPackageAttributeValueAsync(
        string appId, int? packageId, int? id, Action<PackageAttributeValueResponse> callback, Action<ApiException> error) =>
        Operation("GetPackageAttributeValue", Method.GET, PackageAttributes + Entry, appId, packageId, id)
            .Send(callback, error);

    public void CheckPackageAttributeValueAsync(
        string appId, int? packageId, int? id, Action<JsonObject> callback, Action<ApiException> error) =>
        Operation("CheckPackageAttributeValue", Method.HEAD, PackageAttributes + Entry, appId, packageId, id)
            .Send(callback, error);

    public void UpdatePackageAttributeValueAsync(
        string appId, int? packageId, int? id, PackageAttributeValueBase? body, Action<bool> callback, Action<ApiException> error) =>
        Operation("UpdatePackageAttributeValue", Method.PUT, PackageAttributes + Entry, appId, packageId, id)
            .OptionalBody(body).Send(callback, error);

    public void DeletePackageAttributeValueAsync(
        string appId, int? packageId, int? id, Action<bool> callback, Action<ApiException> error) =>
        Operation("DeletePackageAttributeValue", Method.DELETE, PackageAttributes + Entry, appId, packageId, id)
            .Send(callback, error);

    public void GetPackageRequirementsAsync(
        string appId, int? packageId, int? offset, int? limit, string? orderBy,
        Action<List<PackageRequirement>> callback, Action<ApiException> error) =>
        Operation("GetPackageRequirements", Method.GET, PackageRequirements, appId, packageId)
            .Page(offset, limit, orderBy).Send(callback, error);

    public void CheckPackageRequirementsAsync(
        string appId, int? packageId, int? offset, int? limit, string? orderBy, Action<JsonObject> callback, Action<ApiException> error) =>
        Operation("CheckPackageRequirements", Method.HEAD, PackageRequirements, appId, packageId)
            .Page(offset, limit, orderBy).Send(callback, error);

    public void CreatePackageRequirementAsync(
        string appId, int? packageId, PackageRequirementCreate? packageRequirementCreate,
        Action<CreatedResponse> callback, Action<ApiException> error) =>
        Operation("CreatePackageRequirement", Method.POST, PackageRequirements, appId, packageId)
            .OptionalBody(packageRequirementCreate).Send(callback, error);

    public void GetPackageRequirementAsync(
        string appId, int? packageId, int? id, Action<PackageRequirementResponse> callback, Action<ApiException> error) =>
        Operation("GetPackageRequirement", Method.GET, PackageRequirements + Entry, appId, packageId, id).Send(callback, error);

    public void CheckPackageRequirementAsync(
        string appId, int? packageId, int? id, Action<JsonObject> callback, Action<ApiException> error) =>
        Operation("CheckPackageRequirement", Method.HEAD, PackageRequirements + Entry, appId, packageId, id)
            .Send(callback, error);

    public void UpdatePackageRequirementAsync(
        string appId, int? packageId, int? id, PackageRequirementBase? body, Action<bool> callback, Action<ApiException> error) =>
        Operation("UpdatePackageRequirement", Method.PUT, PackageRequirements + Entry, appId, packageId, id)
            .OptionalBody(body).Send(callback, error);

    public void DeletePackageRequirementAsync(string appId, int? packageId, int? id, Action<bool> callback, Action<ApiException> error) =>
        Operation("DeletePackageRequirement", Method.DELETE, PackageRequirements + Entry, appId, packageId, id)
            .Send(callback, error);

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
