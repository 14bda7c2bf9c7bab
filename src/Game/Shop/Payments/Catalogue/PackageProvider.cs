using System.Globalization;
using BrindleCove.Framework.Backend.Client;
using BrindleCove.Framework.Backend.Services.PaymentService;
using BrindleCove.Framework.Core.Files;

namespace BrindleCove.Game.Shop.Payments.Catalogue;

/// <summary>What the backend knows of packages and orders.</summary>
public sealed class PackageProvider(WispCoreClient client)
{
    private const int PageSize = 100;
    private const string Money = "fiat";

    /// <summary>All that are sold here. One that the game doesn't understand is left out.</summary>
    public void GetPackages(Action<List<Package>> callback, Action<ApiException> error) => ReadPage(0, [], callback, error);

    /// <param name="callback">Gets the order's id and its token.</param>
    public void CreateOrder(Package package, Action<int, string?> callback, Action<ApiException> error)
    {
        var prices = new Dictionary<string, string?>
        {
            ["localizedPrice"] = package.StoreVendorInfo?.LocalizedPrice.ToString(CultureInfo.InvariantCulture),
            ["isoCurrencyCode"] = package.StoreVendorInfo?.IsoCurrencyCode,
        };
        client.PaymentApi.CreateOrderAsync(client.config.AppId, client.appuid, new OrderCreateFromPackage
        {
            packageId = package.Id,
            vendorId = PaymentConstants.VendorStoreId,
            gateway = PaymentConstants.Gateway,
            currency = new() { type = Money, code = package.PelkoVendorInfo?.IsoCurrencyCode },
            appData = JsonSupport.Serialize(prices),
        }, order => callback(order.id ?? throw new ApiException(500, "The order has no id", null), order.token), error);
    }

    /// <param name="callback">Gets false if the order has ended otherwise, or can't be settled with this token.</param>
    /// <param name="token">The one that came with the order.</param>
    public void UpdateOrderStatus(int orderId, string? token, OrderStatus status, string? message, Action<bool> callback,
        Action<ApiException> error) =>
        client.PaymentApi.UpdateUserOrderAsync(
            client.config.AppId, client.appuid, orderId, message, new OrderUpdate { status = status.ToString(), token = token }, callback,
            error);

    private void ReadPage(int offset, List<Package> found, Action<List<Package>> callback, Action<ApiException> error) =>
        client.PaymentApi.GetPackagesAsync(client.config.AppId, offset, PageSize, null, page =>
        {
            found.AddRange(page.Where(IsSoldHere).Select(Convert).OfType<Package>());
            if (page.Count < PageSize) callback(found);
            else ReadPage(offset + PageSize, found, callback, error);
        }, error);

    private static bool IsSoldHere(Framework.Backend.Services.PaymentService.Package package) =>
        package.vendors is { } vendors && (vendors.self ?? vendors.Of(PaymentConstants.VendorStoreId)) != null;

    private static Package? Convert(Framework.Backend.Services.PaymentService.Package package)
    {
        try
        {
            return package.ConvertPackage(PaymentConstants.VendorStoreId);
        }
        catch (Exception e) // whatever it is: the others are sold all the same
        {
            LogManager.sendLogErrorEvent(
                "Cannot read package", LogPriority.HIGH, nameof(PackageProvider), nameof(GetPackages),
                new Dictionary<string, object?> { ["packageId"] = package.id }.AppendExceptionExtra(e));
            return null;
        }
    }
}
