using BrindleCove.Framework.Backend.Clock;

namespace BrindleCove.Game.Shop.Payments;

public static class PaymentManagerExtensions
{
    /// <summary>
    /// The package as it is sold now, for whoever has kept one: one for money as it is, if the store has told its price. Of all others none
    /// if it is no longer sold, or the player has had it as often as they may.
    /// </summary>
    public static Package? RefreshPackage(this IPaymentManager paymentManager, Package package) =>
        package.StoreVendorInfo != null ? package
        : package.AppReferenceId is { Length: > 0 } name ? paymentManager.GetPackage(name)
        : null;

    /// <summary>Since 1970 for who has never paid, or whose payment lies ahead: a wrong clock has noted that.</summary>
    public static long GetSecondsSincePayment(this IPaymentManager paymentManager)
    {
        var now = Timestamp.GetServerTimeInSeconds();
        return paymentManager.GetLastPaymentTime() is { } last && last <= now ? now - last : now;
    }
}
