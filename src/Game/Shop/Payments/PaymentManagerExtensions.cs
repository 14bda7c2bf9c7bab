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
}
