using BrindleCove.Framework.Backend.Client;
using BrindleCove.Framework.Backend.JsonTree;
using BrindleCove.Framework.Backend.Transport;

namespace BrindleCove.Framework.Backend.Services.PaymentService;

// The orders of all players, for those who look after them.
public sealed partial class GameApi
{
    private const string Orders = "/apps/{appId}/orders";
    private const string OrderItems = Orders + "/{orderId}/items";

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
}
