namespace BrindleCove.Game.Shop.Payments.Store;

/// <summary>
/// Sells packages that have a price in dollars. It keeps every purchase and delivers it at each start, until it is confirmed: so nothing
/// is lost, and whoever listens must be ready to hear of a purchase twice.
/// </summary>
public interface IStore
{
    /// <summary>Gets ready to sell these, in a later frame, and delivers what waits.</summary>
    /// <param name="packages">Only those with a <see cref="Package.StoreReferenceId"/>.</param>
    void Start(IReadOnlyList<Package> packages, IStoreListener listener);

    /// <summary>
    /// What the player pays with, if the store gives them that itself. None: it takes money, and doesn't know how much they have.
    /// </summary>
    PebblePocket? Pocket => null;

    /// <summary>None if it isn't sold, or the store hasn't started.</summary>
    VendorInfo? Find(string productId);

    /// <summary>Lets the player pay. The listener hears what came of it.</summary>
    void Buy(string productId);

    /// <summary>What was paid for and hasn't been confirmed.</summary>
    IReadOnlyList<StorePurchase> GetPending();

    /// <summary>The player has their goods: the store may forget the purchase.</summary>
    void Confirm(StorePurchase purchase);
}

/// <param name="TransactionId">No other purchase has it.</param>
public sealed record StorePurchase(string TransactionId, string ProductId);

public interface IStoreListener
{
    void OnInitialized();
    void OnInitializeFailed(StoreInitializationFailureReason reason, string? message);

    /// <summary>The player has paid, now or some time ago.</summary>
    void ProcessPurchase(StorePurchase purchase);
    void OnPurchaseFailed(string productId, PurchaseFailureReason reason, string message);
}

public enum StoreInitializationFailureReason
{
    PurchasingUnavailable = 0,
    NoProductsAvailable = 1,
    AppNotKnown = 2,
}

public enum PurchaseFailureReason
{
    PurchasingUnavailable = 0,
    ExistingPurchasePending = 1,
    ProductUnavailable = 2,
    SignatureInvalid = 3,
    UserCancelled = 4,
    PaymentDeclined = 5,
    DuplicateTransaction = 6,
    Unknown = 7,
}
