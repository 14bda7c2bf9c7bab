using BrindleCove.Framework.Data;

namespace BrindleCove.Game.Shop.Payments;

/// <summary>Gives what is in packages, and takes what they cost in the game.</summary>
public interface IPaymentHandler : IService
{
    /// <summary>Gives everything in the package or, saying false, nothing.</summary>
    bool SettlePayment(Package package);

    /// <summary>Takes what a package costs in the game. False, and nothing is taken, if the player can't pay, or it is free.</summary>
    /// <exception cref="InvalidOperationException">The package costs money.</exception>
    bool MakeInGamePayment(Package package);

    /// <summary>Gives back what <see cref="MakeInGamePayment"/> has taken.</summary>
    /// <exception cref="InvalidOperationException">The package costs money.</exception>
    void FailPayment(Package package);

    /// <summary>What the log is to say of its purchase, besides what it says of every one.</summary>
    Dictionary<string, object?> CreateExtra(Package package);

    /// <summary>What is in the package, in the order in which it is shown. None if a part of it can't be given.</summary>
    List<ExchangeData>? PackageToExchange(Package package);

    /// <summary>One thing of a package. None if it can't be given.</summary>
    ExchangeData? PackageItemToExchange(Package package, PackageItem item);

    /// <summary>What a package costs in the game, as a gain or a loss. None if it is free or for money, or can't be read.</summary>
    ExchangeData? InGamePriceToExchange(Package package, bool isSpend);
}
