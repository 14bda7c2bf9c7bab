using BrindleCove.Game.Economy.Gems;
using BrindleCove.Game.Economy.Unlocks;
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
    [Inject] private readonly GemOffers _gemOffers = null!;
    [Inject] private readonly ShopDoor _shopDoor = null!;

    public List<Package> Offered(string category) =>
        [.. _paymentManager.GetPackages(category).Where(_requirementsHandlersManager.AreAllRequirementsMet)];

    /// <summary>Packs, and the baskets that stand before the player now. Whoever wants no offers sees only the packs.</summary>
    public List<Package> OfferedBundles() =>
        [.. Offered(Packs), .. _gemOffers.AreOn ? _specialOfferManager.GetActiveBankSpecialOffers() : []];

    /// <summary>Something of that kind is sold that holds this.</summary>
    public bool IsBankCategoryHaveExchangeData(string category, int type, int subType) =>
        _shopDoor.IsKnown && _paymentManager.IsReady()
            && Offered(category).Exists(package => _paymentHandler.IsBankPackageHaveExchangeData(package, type, subType));
}
