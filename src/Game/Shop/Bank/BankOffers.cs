using BrindleCove.Framework.Data;
using BrindleCove.Game.Shop.Offers.Requirements;
using BrindleCove.Game.Shop.Offers.Special;
using BrindleCove.Game.Shop.Payments;

namespace BrindleCove.Game.Shop.Bank;

/// <summary>What this player could buy in the bank now.</summary>
public sealed class BankOffers
{
    public const string Gems = "Gem";
    public const string Packs = "Pack";

    [Inject] private readonly IPaymentManager _paymentManager = null!;
    [Inject] private readonly IPaymentHandler _paymentHandler = null!;
    [Inject] private readonly RequirementsHandlersManager _requirementsHandlersManager = null!;
    [Inject] private readonly SpecialOfferManager _specialOfferManager = null!;

    public List<Package> Offered(string category) => [.. _paymentManager.GetPackages(category)
        .Where(package => _requirementsHandlersManager.AreAllRequirementsMet(package.AppReferenceId ?? "", package.Requirements))];

    /// <summary>Packs, and the baskets that stand before the player now.</summary>
    public List<Package> OfferedBundles() => [.. Offered(Packs), .. _specialOfferManager.GetActiveBankSpecialOffers()];

    /// <summary>Some pack holds this.</summary>
    public bool IsInPack(int type, int subType) => _paymentManager.IsReady() && Offered(Packs).Exists(pack => Holds(pack, type, subType));

    /// <param name="package">What is sold.</param>
    /// <param name="type">An <see cref="ExchangeType"/>.</param>
    /// <param name="subType">Which of them.</param>
    public bool Holds(Package package, int type, int subType) =>
        _paymentHandler.PackageToExchange(package)?.Exists(item => item.Type == type && item.SubType == subType) == true;
}
