using BrindleCove.Framework.Backend.Clock;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Data.Records;

namespace BrindleCove.Game.Shop.Payments;

/// <summary>
/// What the save knows of the player's purchases. It changes in the same call in which they get the goods, so that no written save
/// holds the one without the other.
/// </summary>
public sealed class PaymentRecords
{
    private const int RememberedDeliveries = 100;

    [Inject] private readonly DataManager _dataManager = null!;

    /// <summary>Whole dollars.</summary>
    public int TotalPayment => Record.TotalPayment;

    /// <summary>Seconds on the server's clock; none if the player has never paid.</summary>
    public long? LastPaymentTime => Record.LastPaymentTime < 1 ? null : Record.LastPaymentTime;

    internal WispPaymentData Record => _dataManager.GetData<WispPaymentData>(WispDataConstants.WISPDATA_KEYWORD_PAYMENT)!;

    public bool IsLimitReached(Package package) => !string.IsNullOrEmpty(package.AppReferenceId)
        && Record.PackageBuyCounts.GetValueOrDefault(package.AppReferenceId) >= package.BuyLimit;

    /// <summary>The goods of this delivery, a purchase at the store or a letter, have been given.</summary>
    public bool IsDelivered(string deliveryId) => Record.DeliveredPurchases.Contains(deliveryId);

    /// <param name="deliveryId">"" for a letter without a number: another one must not pass for it.</param>
    public void NoteDelivery(string deliveryId)
    {
        if (deliveryId.Length == 0) return;
        var known = Record.DeliveredPurchases;
        known.Add(deliveryId);
        if (known.Count > RememberedDeliveries) known.RemoveAt(0);
        Save();
    }

    public void UpdateTotalPayment(Package package)
    {
        Record.TotalPayment += package.GetUsdPriceAsInt();
        Record.LastPaymentTime = Timestamp.GetServerTimeInSeconds();
        Save();
    }

    public void UpdatePackageBuyCounts(Package package)
    {
        if (string.IsNullOrEmpty(package.AppReferenceId)) return;
        Record.PackageBuyCounts[package.AppReferenceId] = Record.PackageBuyCounts.GetValueOrDefault(package.AppReferenceId) + 1;
        Save();
    }

    internal void Save() => _dataManager.SetData(WispDataConstants.WISPDATA_KEYWORD_PAYMENT, Record, true);
}
