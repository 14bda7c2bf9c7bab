using System.Diagnostics.CodeAnalysis;
using System.Globalization;
using BrindleCove.Framework.Backend.Client;
using BrindleCove.Framework.Backend.Clock;
using BrindleCove.Framework.Backend.Services.PaymentService;
using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Core.Files;
using BrindleCove.Framework.Data.Records;
using BrindleCove.Game.Shop.Payments.Catalogue;

namespace BrindleCove.Game.Shop.Payments.Orders;

public enum LocalOrderStatus
{
    Invalid = 0,
    Started = 1,
    Failed = 3,
    Settled = 7,
}

/// <summary>The player's orders at the backend, and a copy of each in the save for as long as it isn't over.</summary>
public sealed class OrderBook
{
    [Inject] private readonly UserManager _userManager = null!;
    [Inject] private readonly PaymentRecords _records = null!;

    private Dictionary<string, WispPaymentWaitingOrderData> Orders => _records.Record.PaymentWaitingOrders;

    public IReadOnlyList<WispPaymentWaitingOrderData> All => [.. Orders.Values];

    public void CreateRemoteOrder(Package package, Action<int> success, Action<ApiException> error) =>
        GetPackageProvider().CreateOrder(
            package, (orderId, token) =>
            {
                AddLocalOrderInfo(orderId, token, package);
                success(orderId);
            }, error);

    /// <summary>Tells the backend how the order has ended.</summary>
    /// <param name="answered">
    /// The backend knows how it has ended, be it so or otherwise, or has no such order. Not called after any other error.
    /// </param>
    /// <param name="token">See <see cref="TokenOf"/>. For whoever may have deleted the copy meanwhile.</param>
    public void UpdateRemoteOrderStatus(int orderId, OrderStatus status, string? message, Action? answered = null, string? token = null)
    {
        if (orderId < 1) return;
        token ??= TokenOf(orderId);
        GetPackageProvider().UpdateOrderStatus(orderId, token, status, message, _ => answered?.Invoke(), e =>
        {
            LogManager.sendLogEvent(
                "Cannot change order status. Check Details", LogPriority.HIGH, nameof(PackageProvider), nameof(UpdateRemoteOrderStatus),
                new Dictionary<string, object?>
                {
                    ["orderId"] = orderId,
                    ["orderStatus"] = status.ToString(),
                    ["orderStatusMessage"] = message
                }.AppendExceptionExtra(e));
            if (e.IsNotFound()) answered?.Invoke();
        });
    }

    /// <summary>Without it the backend settles no order that has one. Only the copy in the save knows it.</summary>
    public string? TokenOf(int orderId) => Orders.GetValueOrDefault(Key(orderId))?.OrderToken;

    public void AddLocalOrderInfo(int orderId, string? orderToken, Package package)
    {
        Orders[Key(orderId)] = new()
        {
            OrderId = orderId,
            OrderToken = orderToken,
            PackageId = package.Id,
            PackageRefId = package.StoreReferenceId,
            PackageAppRefId = package.AppReferenceId,
            OrderStatus = (int)LocalOrderStatus.Started,
            UpdateTime = Timestamp.GetServerTimeInSeconds(),
            Package = JsonSupport.Serialize(package),
        };
        _records.Save();
    }

    public void UpdateLocalOrderStatus(int orderId, LocalOrderStatus status)
    {
        if (!Orders.TryGetValue(Key(orderId), out var order)) return;
        order.OrderStatus = (int)status;
        order.UpdateTime = Timestamp.GetServerTimeInSeconds();
        _records.Save();
    }

    public void DeleteLocalOrderInfo(int orderId)
    {
        if (Orders.Remove(Key(orderId))) _records.Save();
    }

    /// <summary>The newest order that is under way for this product of the store.</summary>
    public bool TryGetWaitingOrderInfo(string productId, [NotNullWhen(true)] out WispPaymentWaitingOrderData? order)
    {
        order = Orders.Values.Where(known => known.PackageRefId == productId && known.OrderStatus == (int)LocalOrderStatus.Started)
            .MaxBy(known => known.OrderId);
        return order != null;
    }

    public bool TryGetOrderInfo(int orderId, [NotNullWhen(true)] out WispPaymentWaitingOrderData? order) =>
        Orders.TryGetValue(Key(orderId), out order);

    /// <summary>What the player was promised, whatever is sold today. None if the order doesn't say it.</summary>
    public static Package? GetOrderedPackage(WispPaymentWaitingOrderData order)
    {
        if (string.IsNullOrEmpty(order.Package)) return null;
        try
        {
            var package = JsonSupport.LoadFromString<Package>(order.Package);
            package.DeserializeAttributes();
            return package;
        }
        catch (System.Text.Json.JsonException e)
        {
            LogManager.sendLogErrorEvent(
                "Cannot read the package of an order", LogPriority.HIGH, nameof(OrderBook), nameof(GetOrderedPackage),
                new Dictionary<string, object?> { ["orderId"] = order.OrderId }.AppendExceptionExtra(e));
            return null;
        }
    }

    private PackageProvider GetPackageProvider() => new(_userManager.client!);
    private static string Key(int orderId) => orderId.ToString(CultureInfo.InvariantCulture);
}
