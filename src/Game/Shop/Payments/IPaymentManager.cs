namespace BrindleCove.Game.Shop.Payments;

/// <summary>Sells packages: for money, for what the player has in the game, or for nothing.</summary>
public interface IPaymentManager : IService
{
    /// <summary>Whether anything can be bought for money now, and if not, why.</summary>
    IAPAvailability GetIAPAvailability();

    /// <summary>Every purchase ends in one <see cref="PaymentSuccessSignal"/> or <see cref="PaymentFailSignal"/>.</summary>
    void BuyPackage(Package package);

    /// <summary>None if there is no such package, or the player has had it as often as they may.</summary>
    Package? GetPackage(string appReferenceId, bool includeLimitReached = false);

    /// <summary>
    /// As the backend lists them, not by their <see cref="Package.DisplayOrder"/>, and without those that the player has had as often as
    /// they may.
    /// </summary>
    IReadOnlyList<Package> GetPackages(string category, bool includeLimitReached = false);

    /// <summary>Whole dollars that the player has paid so far.</summary>
    int GetTotalPayment();

    /// <summary>Seconds on the server's clock; none if they have never paid.</summary>
    long? GetLastPaymentTime();
}

public enum IAPAvailability
{
    InitializingManager = 0,
    ManagerFailed = 1,
    StoreFailPurchasingUnavailable = 2,
    StoreFailNoProductsAvailable = 3,
    StoreFailAppNotKnown = 4,
    StoreFailUnknown = 5,
    InitializingStore = 6,
    NoConnection = 7,
    CheckingConnection = 8,
    Available = 9,
}
