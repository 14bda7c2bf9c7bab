namespace BrindleCove.Game.Shop.Payments;

/// <summary>The player has bought a package and has what is in it.</summary>
/// <param name="IsSupport">Kept for a store that knows such purchases; here it is always false.</param>
/// <param name="TotalPayment">What the player has paid so far, in whole dollars.</param>
public sealed record PaymentSuccessSignal(Package Package, bool IsSupport, int TotalPayment);

/// <summary>A purchase has come to nothing.</summary>
/// <param name="Package">None if the game doesn't know what the store failed to sell.</param>
public sealed record PaymentFailSignal(
    Package? Package, bool IsUserCanceled = false, bool IsSupport = false, bool FailedFromStore = false);

/// <summary>The backend has told what there is to buy.</summary>
public sealed record OnlinePackagesReceivedSignal;

/// <summary>The store has told its prices.</summary>
public sealed record StoreProductsReceivedSignal;
