/*
 * Turns the contents and in-game prices of packages into exchanges and has ExchangeManager carry
 * them out. Items and prices both go through ToExchange, where null means that the entry can't be
 * used. For an in-game sale the caller first takes the price with MakeInGamePayment, then gives
 * the goods with SettlePayment, and calls FailPayment to return the price if that fails. The
 * extensions at the end use the same conversions only to look into packages.
 */
using System.Collections;
using System.Globalization;
using BrindleCove.Framework.Data;
using BrindleCove.Game.Economy.Exchange;

namespace BrindleCove.Game.Shop.Payments;

public sealed class PaymentHandler : Service, IPaymentHandler
{
    [Inject] private readonly ExchangeManager _exchangeManager = null!;

    public override IReadOnlyList<IService?> GetDependencies() => [_exchangeManager];

    /// <summary>
    /// If one item can't be converted the list is null, so nothing is given and the result is
    /// false.
    /// </summary>
    public bool SettlePayment(Package package) =>
        PackageToExchange(package) is { } exchanges && _exchangeManager.ProcessAtomic(exchanges, ReasonOf(package), package.Id);

    /// <summary>
    /// A free package has no price, so it would end in the error below; callers must skip this step
    /// for it. False means either an unreadable price or a refusal by ExchangeManager, and only the
    /// first is logged here.
    /// </summary>
    public bool MakeInGamePayment(Package package)
    {
        ThrowIfSoldForMoney(package, nameof(MakeInGamePayment));
        if (InGamePriceToExchange(package, isSpend: true) is { } price)
            return _exchangeManager.ProcessAtomic(price, VelLogConstants.PACKAGE_BUY_COMPLETE_INGAME, package.Id);
        LogError($"MakeInGamePayment is unsuccessful for package : {package.Id}", nameof(MakeInGamePayment));
        return false;
    }

    public void FailPayment(Package package)
    {
        ThrowIfSoldForMoney(package, nameof(FailPayment));
        // Nothing was taken for a free package, so there is nothing to return.
        if (package.IsFree) return;
        if (InGamePriceToExchange(package, isSpend: false) is { } price)
            _exchangeManager.ProcessAtomic(price, VelLogConstants.PACKAGE_BUY_FAIL_INGAME, package.Id);
        else LogError($"FailPayment unsuccessful for package : {package.Id}", nameof(FailPayment));
    }

    public Dictionary<string, object?> CreateExtra(Package package) => [];

    /// <summary>
    /// All or nothing: a single item that can't be converted makes the whole result null. Items
    /// with the same DisplayOrder keep their order, as OrderBy is stable.
    /// </summary>
    public List<ExchangeData>? PackageToExchange(Package package)
    {
        var exchanges = package.Items.OrderBy(item => item.DisplayOrder).Select(item => PackageItemToExchange(package, item)).ToList();
        return exchanges.Contains(null) ? null : exchanges.ConvertAll(exchange => exchange!);
    }

    public ExchangeData? PackageItemToExchange(Package package, PackageItem item) =>
        ToExchange(package, item.Type, item.SubType, item.Amount, "Item", nameof(PackageToExchange));

    /// <summary>
    /// With isSpend the exchange is negated to take the price; without it the amount stays as it
    /// is, which is how FailPayment gives it back.
    /// </summary>
    public ExchangeData? InGamePriceToExchange(Package package, bool isSpend)
    {
        if (package.InGamePrice is not { } price
            || ToExchange(package, price.Type, price.SubType, price.Amount, "InGamePrice",
                "GetSpendableExchange") is not { } exchange) return null;
        return isSpend ? exchange.Negative() : exchange;
    }

    /// <summary>
    /// Not ready until scores can be given, so that services which depend on this one don't settle
    /// packages too early.
    /// </summary>
    protected override IEnumerator InitializeManager()
    {
        while (!_exchangeManager.CanGiveType(ExchangeType.Score)) yield return null;
        SetManagerReady();
    }

    /// <summary>
    /// Free is asked first because a converted free package is in-game too, and would otherwise be
    /// booked as a paid one.
    /// </summary>
    private static int ReasonOf(Package package) =>
        package.IsFree ? VelLogConstants.PACKAGE_BUY_COMPLETE_FREE
        : package.IsInGame ? VelLogConstants.PACKAGE_BUY_COMPLETE_INGAME
        : VelLogConstants.PACKAGE_BUY_COMPLETE;

    private static ExchangeData? ToExchange(Package package, string? type, string? subType, int amount, string what, string method)
    {
        // This also catches items that came without an amount, since the conversion gives them 0.
        if (amount < 1)
        {
            LogError($"Invalid {what} amount in package -> {package.Name} : type: {type}: subtype {subType}", method);
            return null;
        }
        // A missing type or subtype counts as 0, but a text that is no whole number is refused.
        // Type "3" without a subtype and amount 50 gives (3, 0, 50); type "gold" gives null.
        if (int.TryParse(type ?? "0", CultureInfo.InvariantCulture, out var first)
            && int.TryParse(subType ?? "0", CultureInfo.InvariantCulture, out var second))
            return new ExchangeData(first, second, amount);
        LogError($"Invalid Item format in package -> {package.Name} : type: {type}: subtype {subType}", method);
        return null;
    }

    private static void ThrowIfSoldForMoney(Package package, string method)
    {
        if (!package.IsInGame)
            throw new InvalidOperationException($"PaymentHandler.{method} called for package : {package.Name} isInGame : False");
    }

    private static void LogError(string message, string method) =>
        LogManager.sendLogErrorEvent(message, LogPriority.HIGH, nameof(PaymentHandler), method);
}

public static class PaymentHandlerExtensions
{
    /// <summary>
    /// A package that can't be given in full has a null list and therefore counts as not containing
    /// the type.
    /// </summary>
    public static bool IsBankPackageHaveExchangeData(this IPaymentHandler handler, Package package, int type, int subType) =>
        handler.PackageToExchange(package)?.Exists(new ExchangeTypeTuple(type, subType).IsSameType) == true;

    /// <summary>All that is in them. A package of which a part can't be given is left out.</summary>
    public static List<ExchangeData> GetRewardsForPackages(this IPaymentHandler handler, IEnumerable<Package> packages) =>
        [.. packages.SelectMany(package => handler.PackageToExchange(package) ?? [])];

    /// <summary>What is in a package, by what happens with it. None if a part of it can't be given.</summary>
    public static ILookup<PackageItemOperationType, ExchangeData>? GetPackageItemOperations(this IPaymentHandler handler, Package package)
    {
        // These keep the order of Items, not DisplayOrder. A package without items gives an empty
        // lookup, not null.
        var items = package.Items.ConvertAll(item => (item.OperationType, Exchange: handler.PackageItemToExchange(package, item)));
        return items.Exists(item => item.Exchange == null) ? null : items.ToLookup(item => item.OperationType, item => item.Exchange!);
    }

    /// <summary>It is sold for money, and somebody has said for how much.</summary>
    public static bool IsStorePackage(this Package package) => !package.IsInGame && package.HasVendorInfo();

    /// <summary>It is free, or costs something that the player can have.</summary>
    public static bool IsValidInGamePricePackage(this IPaymentHandler handler, Package package) =>
        !package.HasVendorInfo() && (package.IsFree || (package.IsInGame && handler.InGamePriceToExchange(package, isSpend: true) != null));

    private static bool HasVendorInfo(this Package package) => (package.StoreVendorInfo ?? package.PelkoVendorInfo) != null;
}
