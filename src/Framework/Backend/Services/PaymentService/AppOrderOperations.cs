using BrindleCove.Framework.Backend.Client;
using BrindleCove.Framework.Backend.JsonTree;
using BrindleCove.Framework.Backend.Transport;
using static BrindleCove.Framework.Backend.Services.PaymentService.Paths;

namespace BrindleCove.Framework.Backend.Services.PaymentService;

/// <summary>The orders of all players, for those who look after them.</summary>
public static class AppOrderOperations
{
    private const string Orders = "/apps/{appId}/orders";
    private const string OrderItems = Orders + "/{orderId}/items";

    public static void GetAppOrdersAsync(
        this GameApi api, string appId, int? id, string? userId, int? packageId, int? vendorPackageId, string? gateway,
        string? transactionId,
        string? status, int? offset, int? limit, string? orderBy,
        Action<List<Order>> callback, Action<ApiException> error) =>
        api.Operation("GetAppOrders", Method.GET, Orders, appId)
            .OrderFilter(id, userId, null, packageId, vendorPackageId, gateway, transactionId, status, offset, limit, orderBy)
            .Send(callback, error);

    public static void CheckAppOrdersAsync(
        this GameApi api, string appId, int? id, string? userId, int? packageId, int? vendorPackageId, string? gateway,
        string? transactionId,
        string? status, int? offset, int? limit, string? orderBy,
        Action<JsonObject> callback, Action<ApiException> error) =>
        api.Operation("CheckAppOrders", Method.HEAD, Orders, appId)
            .OrderFilter(id, userId, null, packageId, vendorPackageId, gateway, transactionId, status, offset, limit, orderBy)
            .Send(callback, error);

    public static void GetAppOrderAsync(
        this GameApi api, string appId, int? id, Action<OrderResponse> callback, Action<ApiException> error) =>
        api.Operation("GetAppOrder", Method.GET, Orders + Entry, appId, id).Send(callback, error);

    public static void CheckAppOrderAsync(
        this GameApi api, string appId, int? id, Action<JsonObject> callback, Action<ApiException> error) =>
        api.Operation("CheckAppOrder", Method.HEAD, Orders + Entry, appId, id).Send(callback, error);

    public static void UpdateAppOrderAsync(
        this GameApi api, string appId, int? id, string? message, OrderUpdate? orderUpdate,
        Action<bool> callback, Action<ApiException> error) =>
        api.Operation("UpdateAppOrder", Method.PUT, Orders + Entry, appId, id)
            .Query("_message", message).OptionalBody(orderUpdate).Send(callback, error);

    public static void GetOrderItemsAsync(
        this GameApi api, string appId, int? orderId, int? offset, int? limit, string? orderBy,
        Action<List<OrderItem>> callback, Action<ApiException> error) =>
        api.Operation("GetOrderItems", Method.GET, OrderItems, appId, orderId).Page(offset, limit, orderBy).Send(callback, error);

    public static void CheckOrderItemsAsync(
        this GameApi api, string appId, int? orderId, int? offset, int? limit, string? orderBy,
        Action<JsonObject> callback, Action<ApiException> error) =>
        api.Operation("CheckOrderItems", Method.HEAD, OrderItems, appId, orderId).Page(offset, limit, orderBy).Send(callback, error);

    public static void CreateOrderItemAsync(
        this GameApi api, string appId, int? orderId, OrderItemCreate? orderItemCreate,
        Action<CreatedResponse> callback, Action<ApiException> error) =>
        api.Operation("CreateOrderItem", Method.POST, OrderItems, appId, orderId).OptionalBody(orderItemCreate).Send(callback, error);

    public static void GetOrderItemAsync(
        this GameApi api, string appId, int? orderId, int? id, Action<OrderItemResponse> callback, Action<ApiException> error) =>
        api.Operation("GetOrderItem", Method.GET, OrderItems + Entry, appId, orderId, id).Send(callback, error);

    public static void CheckOrderItemAsync(
        this GameApi api, string appId, int? orderId, int? id, Action<JsonObject> callback, Action<ApiException> error) =>
        api.Operation("CheckOrderItem", Method.HEAD, OrderItems + Entry, appId, orderId, id).Send(callback, error);

    public static void UpdateOrderItemAsync(
        this GameApi api, string appId, int? orderId, int? id, DispatchItemBase? body, Action<bool> callback, Action<ApiException> error) =>
        api.Operation("UpdateOrderItem", Method.PUT, OrderItems + Entry, appId, orderId, id)
            .OptionalBody(body).Send(callback, error);

    public static void DeleteOrderItemAsync(
        this GameApi api, string appId, int? orderId, int? id, Action<bool> callback, Action<ApiException> error) =>
        api.Operation("DeleteOrderItem", Method.DELETE, OrderItems + Entry, appId, orderId, id).Send(callback, error);
}
