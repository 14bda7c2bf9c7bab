using BrindleCove.Framework.Backend.Client;
using BrindleCove.Framework.Backend.JsonTree;
using BrindleCove.Framework.Backend.Transport;

namespace BrindleCove.Framework.Backend.Services.PaymentService;

// The older catalogue, which serves all apps, and its orders. Nothing in the game calls it.
public sealed partial class GameApi
{
    private const string LegacyPackages = "/packages";
    private const string LegacyPackageItems = LegacyPackages + "/{packageId}/items";
    private const string LegacyPackagePrices = LegacyPackages + "/{packageId}/prices";
    private const string Products = "/products";
    private const string ProductPrices = Products + "/{productId}/prices";
    private const string LegacyOrders = "/orders";
    private const string LegacyPackageSummary = "/userPackageSummary";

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
        Operation("GetPackageItemsLegacy", Method.GET, LegacyPackageItems, packageId)
            .Page(offset, limit, orderBy).Send(callback, error);

    public void CheckPackageItemsLegacyAsync(
        int? packageId, int? offset, int? limit, string? orderBy, Action<JsonObject> callback, Action<ApiException> error) =>
        Operation("CheckPackageItemsLegacy", Method.HEAD, LegacyPackageItems, packageId)
            .Page(offset, limit, orderBy).Send(callback, error);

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
            .Query("id", id).Query("appId", appId).Query("status", status).Page(offset, limit, orderBy).Send(callback, error);

    public void CheckProductsAsync(
        int? id, string? appId, int? status, int? offset, int? limit, string? orderBy,
        Action<JsonObject> callback, Action<ApiException> error) =>
        Operation("CheckProducts", Method.HEAD, Products)
            .Query("id", id).Query("appId", appId).Query("status", status).Page(offset, limit, orderBy).Send(callback, error);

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
        Operation("CreatePackagePrice", Method.POST, LegacyPackagePrices, packageId)
            .OptionalBody(packagePriceCreate).Send(callback, error);

    public void GetPackagePriceAsync(int? packageId, int? id, Action<PackagePriceResponse> callback, Action<ApiException> error) =>
        Operation("GetPackagePrice", Method.GET, LegacyPackagePrices + Entry, packageId, id).Send(callback, error);

    public void CheckPackagePriceAsync(int? packageId, int? id, Action<JsonObject> callback, Action<ApiException> error) =>
        Operation("CheckPackagePrice", Method.HEAD, LegacyPackagePrices + Entry, packageId, id).Send(callback, error);

    public void UpdatePackagePriceAsync(
        int? packageId, int? id, PackagePriceBase? body, Action<bool> callback, Action<ApiException> error) =>
        Operation("UpdatePackagePrice", Method.PUT, LegacyPackagePrices + Entry, packageId, id)
            .OptionalBody(body).Send(callback, error);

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
}
