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
    private const string PackageAttributeKinds = "/apps/{appId}/package-attributes";
    private const string PackageCategories = "/apps/{appId}/package-categories";
    private const string PackageDisplayScopes = "/apps/{appId}/package-display-scopes";
    private const string PackageRequirementTypes = "/apps/{appId}/package-requirement-types";
    private const string PackageTypes = "/apps/{appId}/package-types";
    private const string LegacyPackages = "/packages";
    private const string LegacyPackageItems = LegacyPackages + "/{packageId}/items";
    private const string LegacyPackagePrices = LegacyPackages + "/{packageId}/prices";
    private const string Products = "/products";
    private const string ProductPrices = Products + "/{productId}/prices";
    private const string LegacyOrders = "/orders";
    private const string LegacyPackageSummary = "/userPackageSummary";
    private const string Entry = "/{id}";

    public void GetAppOrdersAsync(
        string appId, int? id, string? userId, int? packageId, int? vendorPackageId, string? gateway, string? transactionId,
        string? status, int? offset, int? limit, string? orderBy,
        Action<List<Order>> callback, Action<ApiException> error) =>
        Operation("GetAppOrders", Method.GET, Orders, appId)
            .OrderFilter(id, userId, null, packageId, vendorPackageId, gateway, transactionId, status, offset, limit, orderBy)
            .Send(callback, error);

    public void CheckAppOrdersAsync(
        string appId, int? id, string? userId, int? packageId, int? vendorPackageId, string? gateway, string? transactionId,
        string? status, int? offset, int? limit, string? orderBy,
        Action<JsonObject> callback, Action<ApiException> error) =>
        Operation("CheckAppOrders", Method.HEAD, Orders, appId)
            .OrderFilter(id, userId, null, packageId, vendorPackageId, gateway, transactionId, status, offset, limit, orderBy)
            .Send(callback, error);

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

    public void GetPackageAttributesAsync(
        string appId, int? offset, int? limit, string? orderBy, Action<List<PackageAttribute>> callback, Action<ApiException> error) =>
        Operation("GetPackageAttributes", Method.GET, PackageAttributeKinds, appId).Page(offset, limit, orderBy).Send(callback, error);

    public void CheckPackageAttributesAsync(string appId, Action<JsonObject> callback, Action<ApiException> error) =>
        Operation("CheckPackageAttributes", Method.HEAD, PackageAttributeKinds, appId).Send(callback, error);

    public void CreatePackageAttributeAsync(
        string appId, PackageAttributeCreate? packageAttributeCreate, Action<CreatedResponse> callback, Action<ApiException> error) =>
        Operation("CreatePackageAttribute", Method.POST, PackageAttributeKinds, appId)
            .OptionalBody(packageAttributeCreate).Send(callback, error);

    public void GetPackageAttributeAsync(string appId, int? id, Action<PackageAttributeResponse> callback, Action<ApiException> error) =>
        Operation("GetPackageAttribute", Method.GET, PackageAttributeKinds + Entry, appId, id).Send(callback, error);

    public void CheckPackageAttributeAsync(string appId, int? id, Action<JsonObject> callback, Action<ApiException> error) =>
        Operation("CheckPackageAttribute", Method.HEAD, PackageAttributeKinds + Entry, appId, id).Send(callback, error);

    public void UpdatePackageAttributeAsync(
        string appId, int? id, PackageAttributeBase? body, Action<bool> callback, Action<ApiException> error) =>
        Operation("UpdatePackageAttribute", Method.PUT, PackageAttributeKinds + Entry, appId, id)
            .OptionalBody(body).Send(callback, error);

    public void DeletePackageAttributeAsync(string appId, int? id, Action<bool> callback, Action<ApiException> error) =>
        Operation("DeletePackageAttribute", Method.DELETE, PackageAttributeKinds + Entry, appId, id).Send(callback, error);

    public void GetPackageCategoriesAsync(
        string appId, int? offset, int? limit, string? orderBy, Action<List<PackageCategory>> callback, Action<ApiException> error) =>
        Operation("GetPackageCategories", Method.GET, PackageCategories, appId).Page(offset, limit, orderBy).Send(callback, error);

    public void CheckPackageCategoriesAsync(string appId, Action<JsonObject> callback, Action<ApiException> error) =>
        Operation("CheckPackageCategories", Method.HEAD, PackageCategories, appId).Send(callback, error);

    public void CreatePackageCategoryAsync(
        string appId, PackageCategoryCreate? packageCategoryCreate, Action<CreatedResponse> callback, Action<ApiException> error) =>
        Operation("CreatePackageCategory", Method.POST, PackageCategories, appId).OptionalBody(packageCategoryCreate).Send(callback, error);

    public void GetPackageCategoryAsync(string appId, int? id, Action<PackageCategoryResponse> callback, Action<ApiException> error) =>
        Operation("GetPackageCategory", Method.GET, PackageCategories + Entry, appId, id).Send(callback, error);

    public void CheckPackageCategoryAsync(string appId, int? id, Action<JsonObject> callback, Action<ApiException> error) =>
        Operation("CheckPackageCategory", Method.HEAD, PackageCategories + Entry, appId, id).Send(callback, error);

    public void UpdatePackageCategoryAsync(
        string appId, int? id, PackageCategoryBase? packageCategoryBase, Action<bool> callback, Action<ApiException> error) =>
        Operation("UpdatePackageCategory", Method.PUT, PackageCategories + Entry, appId, id)
            .OptionalBody(packageCategoryBase).Send(callback, error);

    public void DeletePackageCategoryAsync(string appId, int? id, Action<bool> callback, Action<ApiException> error) =>
        Operation("DeletePackageCategory", Method.DELETE, PackageCategories + Entry, appId, id).Send(callback, error);

    public void GetPackageDisplayScopesAsync(
        string appId, int? offset, int? limit, string? orderBy, Action<List<PackageDisplayScope>> callback, Action<ApiException> error) =>
        Operation("GetPackageDisplayScopes", Method.GET, PackageDisplayScopes, appId).Page(offset, limit, orderBy).Send(callback, error);

    public void CheckPackageDisplayScopesAsync(string appId, Action<JsonObject> callback, Action<ApiException> error) =>
        Operation("CheckPackageDisplayScopes", Method.HEAD, PackageDisplayScopes, appId).Send(callback, error);

    public void CreatePackageDisplayScopeAsync(
        string appId, PackageDisplayScopeCreate? packageDisplayScopeCreate, Action<CreatedResponse> callback, Action<ApiException> error) =>
        Operation("CreatePackageDisplayScope", Method.POST, PackageDisplayScopes, appId)
            .OptionalBody(packageDisplayScopeCreate).Send(callback, error);

    public void GetPackageDisplayScopeAsync(
        string appId, int? id, Action<PackageDisplayScopeResponse> callback, Action<ApiException> error) =>
        Operation("GetPackageDisplayScope", Method.GET, PackageDisplayScopes + Entry, appId, id).Send(callback, error);

    public void CheckPackageDisplayScopeAsync(string appId, int? id, Action<JsonObject> callback, Action<ApiException> error) =>
        Operation("CheckPackageDisplayScope", Method.HEAD, PackageDisplayScopes + Entry, appId, id).Send(callback, error);

    public void UpdatePackageDisplayScopeAsync(
        string appId, int? id, PackageDisplayScopeBase? packageDisplayScopeBase, Action<bool> callback, Action<ApiException> error) =>
        Operation("UpdatePackageDisplayScope", Method.PUT, PackageDisplayScopes + Entry, appId, id)
            .OptionalBody(packageDisplayScopeBase).Send(callback, error);

    public void DeletePackageDisplayScopeAsync(string appId, int? id, Action<bool> callback, Action<ApiException> error) =>
        Operation("DeletePackageDisplayScope", Method.DELETE, PackageDisplayScopes + Entry, appId, id).Send(callback, error);

    public void GetPackageRequirementTypesAsync(
        string appId, int? offset, int? limit, string? orderBy,
        Action<List<PackageRequirementType>> callback, Action<ApiException> error) =>
        Operation("GetPackageRequirementTypes", Method.GET, PackageRequirementTypes, appId)
            .Page(offset, limit, orderBy).Send(callback, error);

    public void CheckPackageRequirementTypesAsync(
        string appId, int? offset, int? limit, string? orderBy, Action<JsonObject> callback, Action<ApiException> error) =>
        Operation("CheckPackageRequirementTypes", Method.HEAD, PackageRequirementTypes, appId)
            .Page(offset, limit, orderBy).Send(callback, error);

    public void CreatePackageRequirementTypeAsync(
        string appId, PackageRequirementTypeCreate? packageRequirementTypeCreate,
        Action<CreatedResponse> callback, Action<ApiException> error) =>
        Operation("CreatePackageRequirementType", Method.POST, PackageRequirementTypes, appId)
            .OptionalBody(packageRequirementTypeCreate).Send(callback, error);

    public void GetPackageRequirementTypeAsync(
        string appId, int? id, Action<PackageRequirementTypeResponse> callback, Action<ApiException> error) =>
        Operation("GetPackageRequirementType", Method.GET, PackageRequirementTypes + Entry, appId, id).Send(callback, error);

    public void CheckPackageRequirementTypeAsync(string appId, int? id, Action<JsonObject> callback, Action<ApiException> error) =>
        Operation("CheckPackageRequirementType", Method.HEAD, PackageRequirementTypes + Entry, appId, id).Send(callback, error);

    public void UpdatePackageRequirementTypeAsync(
        string appId, int? id, PackageRequirementTypeBase? body, Action<bool> callback, Action<ApiException> error) =>
        Operation("UpdatePackageRequirementType", Method.PUT, PackageRequirementTypes + Entry, appId, id)
            .OptionalBody(body).Send(callback, error);

    public void DeletePackageRequirementTypeAsync(string appId, int? id, Action<bool> callback, Action<ApiException> error) =>
        Operation("DeletePackageRequirementType", Method.DELETE, PackageRequirementTypes + Entry, appId, id).Send(callback, error);

    public void GetPackageTypesAsync(string appId, Action<List<PackageType>> callback, Action<ApiException> error) =>
        Operation("GetPackageTypes", Method.GET, PackageTypes, appId).Send(callback, error);

    public void CheckPackageTypesAsync(string appId, Action<JsonObject> callback, Action<ApiException> error) =>
        Operation("CheckPackageTypes", Method.HEAD, PackageTypes, appId).Send(callback, error);

    public void GetPackageTypeAsync(string appId, int? id, Action<PackageTypeResponse> callback, Action<ApiException> error) =>
        Operation("GetPackageType", Method.GET, PackageTypes + Entry, appId, id).Send(callback, error);

    public void CheckPackageTypeAsync(string appId, int? id, Action<JsonObject> callback, Action<ApiException> error) =>
        Operation("CheckPackageType", Method.HEAD, PackageTypes + Entry, appId, id).Send(callback, error);

    public void GetPackageReferencesAsync(
        string appId, string? vendorId, int? offset, int? limit, string? orderBy,
        Action<List<PackageReference>> callback, Action<ApiException> error) =>
        Operation("GetPackageReferences", Method.GET, "/apps/{appId}/package-references", appId)
            .Query("vendorId", vendorId).Query("_offset", offset).Query("_limit", limit).Query("_orderBy", orderBy).Send(callback, error);

    public void GetPackagesLegacyAsync(
        int? id, string? appId, int? minAppVersion, int? maxAppVersion, string? storeId, string? referenceId, string? type, string? name,
        string? description, int? status, string? category, int? displayScope, int? displayOrder, int? offset, int? limit, string? orderBy,
        Action<List<PackageLegacy>> callback, Action<ApiException> error) =>
        Operation("GetPackagesLegacy", Method.GET, LegacyPackages)
            .PackageFilter(
                id, appId, minAppVersion, maxAppVersion, storeId, referenceId, type, name, description, status, category, displayScope,
                displayOrder, offset, limit, orderBy)
            .Send(callback, error);

    public void CheckPackagesLegacyAsync(
        int? id, string? appId, int? minAppVersion, int? maxAppVersion, string? storeId, string? referenceId, string? type, string? name,
        string? description, int? status, string? category, int? displayScope, int? displayOrder, int? offset, int? limit, string? orderBy,
        Action<JsonObject> callback, Action<ApiException> error) =>
        Operation("CheckPackagesLegacy", Method.HEAD, LegacyPackages)
            .PackageFilter(
                id, appId, minAppVersion, maxAppVersion, storeId, referenceId, type, name, description, status, category, displayScope,
                displayOrder, offset, limit, orderBy)
            .Send(callback, error);

    public void CreatePackageLegacyAsync(
        PackageCreateLegacy? packageCreateLegacy, Action<CreatedResponse> callback, Action<ApiException> error) =>
        Operation("CreatePackageLegacy", Method.POST, LegacyPackages).OptionalBody(packageCreateLegacy).Send(callback, error);

    public void GetPackageLegacyAsync(int? id, Action<PackageLegacyResponse> callback, Action<ApiException> error) =>
        Operation("GetPackageLegacy", Method.GET, LegacyPackages + Entry, id).Send(callback, error);

    public void CheckPackageLegacyAsync(int? id, Action<JsonObject> callback, Action<ApiException> error) =>
        Operation("CheckPackageLegacy", Method.HEAD, LegacyPackages + Entry, id).Send(callback, error);

    public void UpdatePackageLegacyAsync(
        int? id, PackageBaseLegacy? packageBaseLegacy, Action<bool> callback, Action<ApiException> error) =>
        Operation("UpdatePackageLegacy", Method.PUT, LegacyPackages + Entry, id).OptionalBody(packageBaseLegacy).Send(callback, error);

    public void DeletePackageLegacyAsync(int? id, Action<bool> callback, Action<ApiException> error) =>
        Operation("DeletePackageLegacy", Method.DELETE, LegacyPackages + Entry, id).Send(callback, error);

    public void GetPackageItemsLegacyAsync(
        int? packageId, int? offset, int? limit, string? orderBy, Action<List<PackageItemLegacy>> callback, Action<ApiException> error) =>
        Operation("GetPackageItemsLegacy", Method.GET, LegacyPackageItems, packageId).Page(offset, limit, orderBy).Send(callback, error);

    public void CheckPackageItemsLegacyAsync(
        int? packageId, int? offset, int? limit, string? orderBy, Action<JsonObject> callback, Action<ApiException> error) =>
        Operation("CheckPackageItemsLegacy", Method.HEAD, LegacyPackageItems, packageId).Page(offset, limit, orderBy).Send(callback, error);

    public void CreatePackageItemLegacyAsync(
        int? packageId, int? offset, int? limit, string? orderBy, PackageItemLegacyCreate? packageItemLegacyCreate,
        Action<CreatedResponse> callback, Action<ApiException> error) =>
        Operation("CreatePackageItemLegacy", Method.POST, LegacyPackageItems, packageId)
            .Page(offset, limit, orderBy).OptionalBody(packageItemLegacyCreate).Send(callback, error);

    public void GetPackageItemLegacyAsync(
        int? packageId, int? id, Action<PackageItemLegacyResponse> callback, Action<ApiException> error) =>
        Operation("GetPackageItemLegacy", Method.GET, LegacyPackageItems + Entry, packageId, id).Send(callback, error);

    public void CheckPackageItemLegacyAsync(int? packageId, int? id, Action<JsonObject> callback, Action<ApiException> error) =>
        Operation("CheckPackageItemLegacy", Method.HEAD, LegacyPackageItems + Entry, packageId, id).Send(callback, error);

    public void UpdatePackageItemLegacyAsync(
        int? packageId, int? id, PackageItemLegacyUpdate? packageItemLegacyUpdate, Action<bool> callback, Action<ApiException> error) =>
        Operation("UpdatePackageItemLegacy", Method.PUT, LegacyPackageItems + Entry, packageId, id)
            .OptionalBody(packageItemLegacyUpdate).Send(callback, error);

    public void DeletePackageItemLegacyAsync(int? packageId, int? id, Action<bool> callback, Action<ApiException> error) =>
        Operation("DeletePackageItemLegacy", Method.DELETE, LegacyPackageItems + Entry, packageId, id).Send(callback, error);

    public void GetProductsAsync(
        int? id, string? appId, int? status, int? offset, int? limit, string? orderBy,
        Action<List<Product>> callback, Action<ApiException> error) =>
        Operation("GetProducts", Method.GET, Products)
            .Query("id", id).Query("appId", appId).Query("status", status).Query("_offset", offset).Query("_limit", limit)
            .Query("_orderBy", orderBy).Send(callback, error);

    public void CheckProductsAsync(
        int? id, string? appId, int? status, int? offset, int? limit, string? orderBy,
        Action<JsonObject> callback, Action<ApiException> error) =>
        Operation("CheckProducts", Method.HEAD, Products)
            .Query("id", id).Query("appId", appId).Query("status", status).Query("_offset", offset).Query("_limit", limit)
            .Query("_orderBy", orderBy).Send(callback, error);

    public void CreateProductAsync(ProductCreate? productCreate, Action<CreatedResponse> callback, Action<ApiException> error) =>
        Operation("CreateProduct", Method.POST, Products).OptionalBody(productCreate).Send(callback, error);

    public void GetProductAsync(int? id, Action<ProductResponse> callback, Action<ApiException> error) =>
        Operation("GetProduct", Method.GET, Products + Entry, id).Send(callback, error);

    public void CheckProductAsync(int? id, Action<JsonObject> callback, Action<ApiException> error) =>
        Operation("CheckProduct", Method.HEAD, Products + Entry, id).Send(callback, error);

    public void UpdateProductAsync(int? id, ProductBase? productBase, Action<bool> callback, Action<ApiException> error) =>
        Operation("UpdateProduct", Method.PUT, Products + Entry, id).OptionalBody(productBase).Send(callback, error);

    public void DeleteProductAsync(int? id, Action<bool> callback, Action<ApiException> error) =>
        Operation("DeleteProduct", Method.DELETE, Products + Entry, id).Send(callback, error);

    public void GetPackagePricesAsync(
        int? packageId, int? offset, int? limit, string? orderBy, Action<List<PackagePrice>> callback, Action<ApiException> error) =>
        Operation("GetPackagePrices", Method.GET, LegacyPackagePrices, packageId).Page(offset, limit, orderBy).Send(callback, error);

    public void CheckPackagePricesAsync(int? packageId, Action<JsonObject> callback, Action<ApiException> error) =>
        Operation("CheckPackagePrices", Method.HEAD, LegacyPackagePrices, packageId).Send(callback, error);

    public void CreatePackagePriceAsync(
        int? packageId, PackagePriceCreate? packagePriceCreate, Action<CreatedResponse> callback, Action<ApiException> error) =>
        Operation("CreatePackagePrice", Method.POST, LegacyPackagePrices, packageId).OptionalBody(packagePriceCreate).Send(callback, error);

    public void GetPackagePriceAsync(int? packageId, int? id, Action<PackagePriceResponse> callback, Action<ApiException> error) =>
        Operation("GetPackagePrice", Method.GET, LegacyPackagePrices + Entry, packageId, id).Send(callback, error);

    public void CheckPackagePriceAsync(int? packageId, int? id, Action<JsonObject> callback, Action<ApiException> error) =>
        Operation("CheckPackagePrice", Method.HEAD, LegacyPackagePrices + Entry, packageId, id).Send(callback, error);

    public void UpdatePackagePriceAsync(
        int? packageId, int? id, PackagePriceBase? body, Action<bool> callback, Action<ApiException> error) =>
        Operation("UpdatePackagePrice", Method.PUT, LegacyPackagePrices + Entry, packageId, id).OptionalBody(body).Send(callback, error);

    public void DeletePackagePriceAsync(int? packageId, int? id, Action<bool> callback, Action<ApiException> error) =>
        Operation("DeletePackagePrice", Method.DELETE, LegacyPackagePrices + Entry, packageId, id).Send(callback, error);

    public void GetProductPricesAsync(
        int? productId, int? offset, int? limit, string? orderBy, Action<List<ProductPrice>> callback, Action<ApiException> error) =>
        Operation("GetProductPrices", Method.GET, ProductPrices, productId).Page(offset, limit, orderBy).Send(callback, error);

    public void CheckProductPricesAsync(int? productId, Action<JsonObject> callback, Action<ApiException> error) =>
        Operation("CheckProductPrices", Method.HEAD, ProductPrices, productId).Send(callback, error);

    public void CreateProductPriceAsync(
        int? productId, PriceCreate? priceCreate, Action<CreatedResponse> callback, Action<ApiException> error) =>
        Operation("CreateProductPrice", Method.POST, ProductPrices, productId).OptionalBody(priceCreate).Send(callback, error);

    public void GetProductPriceAsync(int? productId, int? id, Action<ProductPriceResponse> callback, Action<ApiException> error) =>
        Operation("GetProductPrice", Method.GET, ProductPrices + Entry, productId, id).Send(callback, error);

    public void CheckProductPriceAsync(int? productId, int? id, Action<JsonObject> callback, Action<ApiException> error) =>
        Operation("CheckProductPrice", Method.HEAD, ProductPrices + Entry, productId, id).Send(callback, error);

    public void UpdateProductPriceAsync(int? productId, int? id, PriceBase? priceBase, Action<bool> callback, Action<ApiException> error) =>
        Operation("UpdateProductPrice", Method.PUT, ProductPrices + Entry, productId, id).OptionalBody(priceBase).Send(callback, error);

    public void DeleteProductPriceAsync(int? productId, int? id, Action<bool> callback, Action<ApiException> error) =>
        Operation("DeleteProductPrice", Method.DELETE, ProductPrices + Entry, productId, id).Send(callback, error);

    public void GetOrdersAsync(
        int? id, string? userId, string? appId, int? packageId, int? vendorPackageId, string? gateway, string? transactionId,
        string? status, int? offset, int? limit, string? orderBy,
        Action<List<Order>> callback, Action<ApiException> error) =>
        Operation("GetOrders", Method.GET, LegacyOrders)
            .OrderFilter(id, userId, appId, packageId, vendorPackageId, gateway, transactionId, status, offset, limit, orderBy)
            .Send(callback, error);

    public void CheckOrdersAsync(
        int? id, string? userId, string? appId, int? packageId, int? vendorPackageId, string? gateway, string? transactionId,
        string? status, int? offset, int? limit, string? orderBy,
        Action<JsonObject> callback, Action<ApiException> error) =>
        Operation("CheckOrders", Method.HEAD, LegacyOrders)
            .OrderFilter(id, userId, appId, packageId, vendorPackageId, gateway, transactionId, status, offset, limit, orderBy)
            .Send(callback, error);

    public void CreateOrderLegacyAsync(
        OrderCreateLegacy? orderCreateLegacy, Action<OrderCreatedResponse> callback, Action<ApiException> error) =>
        Operation("CreateOrderLegacy", Method.POST, LegacyOrders).OptionalBody(orderCreateLegacy).Send(callback, error);

    public void GetOrderAsync(int? id, Action<OrderResponse> callback, Action<ApiException> error) =>
        Operation("GetOrder", Method.GET, LegacyOrders + Entry, id).Send(callback, error);

    public void CheckOrderAsync(int? id, Action<JsonObject> callback, Action<ApiException> error) =>
        Operation("CheckOrder", Method.HEAD, LegacyOrders + Entry, id).Send(callback, error);

    public void UpdateOrderAsync(int? id, string? message, OrderUpdate? orderUpdate, Action<bool> callback, Action<ApiException> error) =>
        Operation("UpdateOrder", Method.PUT, LegacyOrders + Entry, id)
            .Query("_message", message).OptionalBody(orderUpdate).Send(callback, error);

    public void GetOrderLogsAsync(
        int? id, int? offset, int? limit, string? orderBy, Action<List<OrderLog>> callback, Action<ApiException> error) =>
        Operation("GetOrderLogs", Method.GET, LegacyOrders + Entry + "/logs", id).Page(offset, limit, orderBy).Send(callback, error);

    public void CheckOrderLogsAsync(int? id, Action<JsonObject> callback, Action<ApiException> error) =>
        Operation("CheckOrderLogs", Method.HEAD, LegacyOrders + Entry + "/logs", id).Send(callback, error);

    public void GetUserPackageSummaryLegacyAsync(
        string userId, string? packageIds, Action<List<JsonObject>> callback, Action<ApiException> error) =>
        Operation("GetUserPackageSummaryLegacy", Method.GET, LegacyPackageSummary)
            .RequiredQuery("userId", userId).Query("packageIds", packageIds).Send(callback, error);

    public void CheckUserPackageSummaryLegacyAsync(
        string userId, string? packageIds, Action<JsonObject> callback, Action<ApiException> error) =>
        Operation("CheckUserPackageSummaryLegacy", Method.HEAD, LegacyPackageSummary)
            .RequiredQuery("userId", userId).Query("packageIds", packageIds).Send(callback, error);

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
