using BrindleCove.Framework.Backend.Client;
using BrindleCove.Framework.Backend.JsonTree;
using BrindleCove.Framework.Backend.Transport;
using static BrindleCove.Framework.Backend.Services.PaymentService.Paths;

namespace BrindleCove.Framework.Backend.Services.PaymentService;

/// <summary>The older catalogue, which serves all apps, and its orders. Nothing in the game calls it.</summary>
public static class LegacyOperations
{
    private const string LegacyPackages = "/packages";
    private const string LegacyPackageItems = LegacyPackages + "/{packageId}/items";
    private const string LegacyPackagePrices = LegacyPackages + "/{packageId}/prices";
    private const string Products = "/products";
    private const string ProductPrices = Products + "/{productId}/prices";
    private const string LegacyOrders = "/orders";
    private const string LegacyPackageSummary = "/userPackageSummary";

    public static void GetPackagesLegacyAsync(
        this GameApi api, int? id, string? appId, int? minAppVersion, int? maxAppVersion, string? storeId, string? referenceId,
        string? type, string? name,
        string? description, int? status, string? category, int? displayScope, int? displayOrder, int? offset, int? limit, string? orderBy,
        Action<List<PackageLegacy>> callback, Action<ApiException> error) =>
        api.Operation("GetPackagesLegacy", Method.GET, LegacyPackages)
            .PackageFilter(
                id, appId, minAppVersion, maxAppVersion, storeId, referenceId, type, name, description, status, category, displayScope,
                displayOrder, offset, limit, orderBy)
            .Send(callback, error);

    public static void CheckPackagesLegacyAsync(
        this GameApi api, int? id, string? appId, int? minAppVersion, int? maxAppVersion, string? storeId, string? referenceId,
        string? type, string? name,
        string? description, int? status, string? category, int? displayScope, int? displayOrder, int? offset, int? limit, string? orderBy,
        Action<JsonObject> callback, Action<ApiException> error) =>
        api.Operation("CheckPackagesLegacy", Method.HEAD, LegacyPackages)
            .PackageFilter(
                id, appId, minAppVersion, maxAppVersion, storeId, referenceId, type, name, description, status, category, displayScope,
                displayOrder, offset, limit, orderBy)
            .Send(callback, error);

    public static void CreatePackageLegacyAsync(
        this GameApi api, PackageCreateLegacy? packageCreateLegacy, Action<CreatedResponse> callback, Action<ApiException> error) =>
        api.Operation("CreatePackageLegacy", Method.POST, LegacyPackages).OptionalBody(packageCreateLegacy).Send(callback, error);

    public static void GetPackageLegacyAsync(
        this GameApi api, int? id, Action<PackageLegacyResponse> callback, Action<ApiException> error) =>
        api.Operation("GetPackageLegacy", Method.GET, LegacyPackages + Entry, id).Send(callback, error);

    public static void CheckPackageLegacyAsync(this GameApi api, int? id, Action<JsonObject> callback, Action<ApiException> error) =>
        api.Operation("CheckPackageLegacy", Method.HEAD, LegacyPackages + Entry, id).Send(callback, error);

    public static void UpdatePackageLegacyAsync(
        this GameApi api, int? id, PackageBaseLegacy? packageBaseLegacy, Action<bool> callback, Action<ApiException> error) =>
        api.Operation("UpdatePackageLegacy", Method.PUT, LegacyPackages + Entry, id).OptionalBody(packageBaseLegacy).Send(callback, error);

    public static void DeletePackageLegacyAsync(this GameApi api, int? id, Action<bool> callback, Action<ApiException> error) =>
        api.Operation("DeletePackageLegacy", Method.DELETE, LegacyPackages + Entry, id).Send(callback, error);

    public static void GetPackageItemsLegacyAsync(
        this GameApi api, int? packageId, int? offset, int? limit, string? orderBy,
        Action<List<PackageItemLegacy>> callback, Action<ApiException> error) =>
        api.Operation("GetPackageItemsLegacy", Method.GET, LegacyPackageItems, packageId)
            .Page(offset, limit, orderBy).Send(callback, error);

    public static void CheckPackageItemsLegacyAsync(
        this GameApi api, int? packageId, int? offset, int? limit, string? orderBy,
        Action<JsonObject> callback, Action<ApiException> error) =>
        api.Operation("CheckPackageItemsLegacy", Method.HEAD, LegacyPackageItems, packageId)
            .Page(offset, limit, orderBy).Send(callback, error);

    public static void CreatePackageItemLegacyAsync(
        this GameApi api, int? packageId, int? offset, int? limit, string? orderBy, PackageItemLegacyCreate? packageItemLegacyCreate,
        Action<CreatedResponse> callback, Action<ApiException> error) =>
        api.Operation("CreatePackageItemLegacy", Method.POST, LegacyPackageItems, packageId)
            .Page(offset, limit, orderBy).OptionalBody(packageItemLegacyCreate).Send(callback, error);

    public static void GetPackageItemLegacyAsync(
        this GameApi api, int? packageId, int? id, Action<PackageItemLegacyResponse> callback, Action<ApiException> error) =>
        api.Operation("GetPackageItemLegacy", Method.GET, LegacyPackageItems + Entry, packageId, id).Send(callback, error);

    public static void CheckPackageItemLegacyAsync(
        this GameApi api, int? packageId, int? id, Action<JsonObject> callback, Action<ApiException> error) =>
        api.Operation("CheckPackageItemLegacy", Method.HEAD, LegacyPackageItems + Entry, packageId, id).Send(callback, error);

    public static void UpdatePackageItemLegacyAsync(
        this GameApi api, int? packageId, int? id, PackageItemLegacyUpdate? packageItemLegacyUpdate,
        Action<bool> callback, Action<ApiException> error) =>
        api.Operation("UpdatePackageItemLegacy", Method.PUT, LegacyPackageItems + Entry, packageId, id)
            .OptionalBody(packageItemLegacyUpdate).Send(callback, error);

    public static void DeletePackageItemLegacyAsync(
        this GameApi api, int? packageId, int? id, Action<bool> callback, Action<ApiException> error) =>
        api.Operation("DeletePackageItemLegacy", Method.DELETE, LegacyPackageItems + Entry, packageId, id).Send(callback, error);

    public static void GetProductsAsync(
        this GameApi api, int? id, string? appId, int? status, int? offset, int? limit, string? orderBy,
        Action<List<Product>> callback, Action<ApiException> error) =>
        api.Operation("GetProducts", Method.GET, Products)
            .Query("id", id).Query("appId", appId).Query("status", status).Page(offset, limit, orderBy).Send(callback, error);

    public static void CheckProductsAsync(
        this GameApi api, int? id, string? appId, int? status, int? offset, int? limit, string? orderBy,
        Action<JsonObject> callback, Action<ApiException> error) =>
        api.Operation("CheckProducts", Method.HEAD, Products)
            .Query("id", id).Query("appId", appId).Query("status", status).Page(offset, limit, orderBy).Send(callback, error);

    public static void CreateProductAsync(
        this GameApi api, ProductCreate? productCreate, Action<CreatedResponse> callback, Action<ApiException> error) =>
        api.Operation("CreateProduct", Method.POST, Products).OptionalBody(productCreate).Send(callback, error);

    public static void GetProductAsync(this GameApi api, int? id, Action<ProductResponse> callback, Action<ApiException> error) =>
        api.Operation("GetProduct", Method.GET, Products + Entry, id).Send(callback, error);

    public static void CheckProductAsync(this GameApi api, int? id, Action<JsonObject> callback, Action<ApiException> error) =>
        api.Operation("CheckProduct", Method.HEAD, Products + Entry, id).Send(callback, error);

    public static void UpdateProductAsync(
        this GameApi api, int? id, ProductBase? productBase, Action<bool> callback, Action<ApiException> error) =>
        api.Operation("UpdateProduct", Method.PUT, Products + Entry, id).OptionalBody(productBase).Send(callback, error);

    public static void DeleteProductAsync(this GameApi api, int? id, Action<bool> callback, Action<ApiException> error) =>
        api.Operation("DeleteProduct", Method.DELETE, Products + Entry, id).Send(callback, error);

    public static void GetPackagePricesAsync(
        this GameApi api, int? packageId, int? offset, int? limit, string? orderBy,
        Action<List<PackagePrice>> callback, Action<ApiException> error) =>
        api.Operation("GetPackagePrices", Method.GET, LegacyPackagePrices, packageId).Page(offset, limit, orderBy).Send(callback, error);

    public static void CheckPackagePricesAsync(this GameApi api, int? packageId, Action<JsonObject> callback, Action<ApiException> error) =>
        api.Operation("CheckPackagePrices", Method.HEAD, LegacyPackagePrices, packageId).Send(callback, error);

    public static void CreatePackagePriceAsync(
        this GameApi api, int? packageId, PackagePriceCreate? packagePriceCreate,
        Action<CreatedResponse> callback, Action<ApiException> error) =>
        api.Operation("CreatePackagePrice", Method.POST, LegacyPackagePrices, packageId)
            .OptionalBody(packagePriceCreate).Send(callback, error);

    public static void GetPackagePriceAsync(
        this GameApi api, int? packageId, int? id, Action<PackagePriceResponse> callback, Action<ApiException> error) =>
        api.Operation("GetPackagePrice", Method.GET, LegacyPackagePrices + Entry, packageId, id).Send(callback, error);

    public static void CheckPackagePriceAsync(
        this GameApi api, int? packageId, int? id, Action<JsonObject> callback, Action<ApiException> error) =>
        api.Operation("CheckPackagePrice", Method.HEAD, LegacyPackagePrices + Entry, packageId, id).Send(callback, error);

    public static void UpdatePackagePriceAsync(
        this GameApi api, int? packageId, int? id, PackagePriceBase? body, Action<bool> callback, Action<ApiException> error) =>
        api.Operation("UpdatePackagePrice", Method.PUT, LegacyPackagePrices + Entry, packageId, id)
            .OptionalBody(body).Send(callback, error);

    public static void DeletePackagePriceAsync(
        this GameApi api, int? packageId, int? id, Action<bool> callback, Action<ApiException> error) =>
        api.Operation("DeletePackagePrice", Method.DELETE, LegacyPackagePrices + Entry, packageId, id).Send(callback, error);

    public static void GetProductPricesAsync(
        this GameApi api, int? productId, int? offset, int? limit, string? orderBy,
        Action<List<ProductPrice>> callback, Action<ApiException> error) =>
        api.Operation("GetProductPrices", Method.GET, ProductPrices, productId).Page(offset, limit, orderBy).Send(callback, error);

    public static void CheckProductPricesAsync(this GameApi api, int? productId, Action<JsonObject> callback, Action<ApiException> error) =>
        api.Operation("CheckProductPrices", Method.HEAD, ProductPrices, productId).Send(callback, error);

    public static void CreateProductPriceAsync(
        this GameApi api, int? productId, PriceCreate? priceCreate, Action<CreatedResponse> callback, Action<ApiException> error) =>
        api.Operation("CreateProductPrice", Method.POST, ProductPrices, productId).OptionalBody(priceCreate).Send(callback, error);

    public static void GetProductPriceAsync(
        this GameApi api, int? productId, int? id, Action<ProductPriceResponse> callback, Action<ApiException> error) =>
        api.Operation("GetProductPrice", Method.GET, ProductPrices + Entry, productId, id).Send(callback, error);

    public static void CheckProductPriceAsync(
        this GameApi api, int? productId, int? id, Action<JsonObject> callback, Action<ApiException> error) =>
        api.Operation("CheckProductPrice", Method.HEAD, ProductPrices + Entry, productId, id).Send(callback, error);

    public static void UpdateProductPriceAsync(
        this GameApi api, int? productId, int? id, PriceBase? priceBase, Action<bool> callback, Action<ApiException> error) =>
        api.Operation("UpdateProductPrice", Method.PUT, ProductPrices + Entry, productId, id).OptionalBody(priceBase).Send(callback, error);

    public static void DeleteProductPriceAsync(
        this GameApi api, int? productId, int? id, Action<bool> callback, Action<ApiException> error) =>
        api.Operation("DeleteProductPrice", Method.DELETE, ProductPrices + Entry, productId, id).Send(callback, error);

    public static void GetOrdersAsync(
        this GameApi api, int? id, string? userId, string? appId, int? packageId, int? vendorPackageId, string? gateway,
        string? transactionId,
        string? status, int? offset, int? limit, string? orderBy,
        Action<List<Order>> callback, Action<ApiException> error) =>
        api.Operation("GetOrders", Method.GET, LegacyOrders)
            .OrderFilter(id, userId, appId, packageId, vendorPackageId, gateway, transactionId, status, offset, limit, orderBy)
            .Send(callback, error);

    public static void CheckOrdersAsync(
        this GameApi api, int? id, string? userId, string? appId, int? packageId, int? vendorPackageId, string? gateway,
        string? transactionId,
        string? status, int? offset, int? limit, string? orderBy,
        Action<JsonObject> callback, Action<ApiException> error) =>
        api.Operation("CheckOrders", Method.HEAD, LegacyOrders)
            .OrderFilter(id, userId, appId, packageId, vendorPackageId, gateway, transactionId, status, offset, limit, orderBy)
            .Send(callback, error);

    public static void CreateOrderLegacyAsync(
        this GameApi api, OrderCreateLegacy? orderCreateLegacy, Action<OrderCreatedResponse> callback, Action<ApiException> error) =>
        api.Operation("CreateOrderLegacy", Method.POST, LegacyOrders).OptionalBody(orderCreateLegacy).Send(callback, error);

    public static void GetOrderAsync(this GameApi api, int? id, Action<OrderResponse> callback, Action<ApiException> error) =>
        api.Operation("GetOrder", Method.GET, LegacyOrders + Entry, id).Send(callback, error);

    public static void CheckOrderAsync(this GameApi api, int? id, Action<JsonObject> callback, Action<ApiException> error) =>
        api.Operation("CheckOrder", Method.HEAD, LegacyOrders + Entry, id).Send(callback, error);

    public static void UpdateOrderAsync(
        this GameApi api, int? id, string? message, OrderUpdate? orderUpdate, Action<bool> callback, Action<ApiException> error) =>
        api.Operation("UpdateOrder", Method.PUT, LegacyOrders + Entry, id)
            .Query("_message", message).OptionalBody(orderUpdate).Send(callback, error);

    public static void GetOrderLogsAsync(
        this GameApi api, int? id, int? offset, int? limit, string? orderBy, Action<List<OrderLog>> callback, Action<ApiException> error) =>
        api.Operation("GetOrderLogs", Method.GET, LegacyOrders + Entry + "/logs", id).Page(offset, limit, orderBy).Send(callback, error);

    public static void CheckOrderLogsAsync(this GameApi api, int? id, Action<JsonObject> callback, Action<ApiException> error) =>
        api.Operation("CheckOrderLogs", Method.HEAD, LegacyOrders + Entry + "/logs", id).Send(callback, error);

    public static void GetUserPackageSummaryLegacyAsync(
        this GameApi api, string userId, string? packageIds, Action<List<JsonObject>> callback, Action<ApiException> error) =>
        api.Operation("GetUserPackageSummaryLegacy", Method.GET, LegacyPackageSummary)
            .RequiredQuery("userId", userId).Query("packageIds", packageIds).Send(callback, error);

    public static void CheckUserPackageSummaryLegacyAsync(
        this GameApi api, string userId, string? packageIds, Action<JsonObject> callback, Action<ApiException> error) =>
        api.Operation("CheckUserPackageSummaryLegacy", Method.HEAD, LegacyPackageSummary)
            .RequiredQuery("userId", userId).Query("packageIds", packageIds).Send(callback, error);
}
