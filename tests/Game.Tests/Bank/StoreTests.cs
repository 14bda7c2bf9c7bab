using BrindleCove.Game.Shop.Payments;
using BrindleCove.Game.Shop.Payments.Catalogue;
using BrindleCove.Game.Shop.Payments.Store;

namespace BrindleCove.Game.Tests.Bank;

public class StoreTests
{
    [Fact]
    public void Whoever_shows_a_purchase_cannot_break_it_off()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        var log = RecordingLogger.Add(isMain: false);
        game.Get<SignalBus>().Subscribe<PaymentSuccessSignal>(() => throw new InvalidOperationException("The window is broken"));
        game.Get<IPaymentManager>().BuyPackage(game.Get<PackageCatalogue>().Packages.First(package => package.IsFree));
        Assert.Single(log.Dev("PaymentSuccessEvent got exception."));
    }

    [Theory]
    [InlineData(0, "In App Purchases is not currently available. Message: shut", IAPAvailability.StoreFailPurchasingUnavailable)]
    [InlineData(1, "No products available for purchase. Message: shut", IAPAvailability.StoreFailNoProductsAvailable)]
    [InlineData(2, "Application not defined in the store. Message: shut", IAPAvailability.StoreFailAppNotKnown)]
    [InlineData(7, null, IAPAvailability.StoreFailUnknown)]
    public void A_store_that_stays_shut_says_why(int reason, string? logged, IAPAvailability availability)
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        var log = RecordingLogger.Add(isMain: false);
        game.Get<StoreSales>().OnInitializeFailed((StoreInitializationFailureReason)reason, "shut");
        Assert.Equal(logged, log.Records.SingleOrDefault()?.Text);
        Assert.Equal(availability, game.Get<IPaymentManager>().GetIAPAvailability());
    }
}
