namespace BrindleCove.Game.Shop.Payments;

/// <summary>What a game of the house wants to know of its packages.</summary>
public abstract class PackageAttributes;

/// <summary>What all games with chains of offers want to know.</summary>
public abstract class VelPackageAttributes : PackageAttributes
{
    public List<ChainOfferPackageOrderMap>? ChainOfferPackageOrderMap { get; set; }
}

/// <summary>How designers want a package to look and to be offered. All times are seconds.</summary>
public sealed class PackageAppData : VelPackageAttributes
{
    public bool IsSale { get; set; }

    /// <summary>A picture; see <c>PackagePictures</c>.</summary>
    public string? Icon { get; set; }

    /// <summary>The key of a text.</summary>
    public string? Title { get; set; }

    /// <summary>Percent.</summary>
    public int Discount { get; set; }
    public bool BestPrice { get; set; }
    public bool MostPopular { get; set; }
    public int Weight { get; set; }

    /// <summary>1 says "One each" on the card. What counts is <see cref="Package.BuyLimit"/>.</summary>
    public int? BuyLimit { get; set; }
    public int ActivateCycleTime { get; set; }
    public bool IsOneTime { get; set; }
    public int PopupCooldown { get; set; }
    public bool IsHudOffer { get; set; }
    public string? PopupName { get; set; }
    public bool ShowInBank { get; set; }
    public int ShowLifeTime { get; set; }
    public string? MapItems { get; set; }
    public bool OnEnergyFinished { get; set; }
    public string? OfferSpecialSprite { get; set; }

    /// <summary>Whose present it is: the name of somebody who has a portrait.</summary>
    public string? Giver { get; set; }
    public int? Cooldown { get; set; }

    // Packages may have these, too. Nothing here looks at them.
    public string? BuyCountKey { get; set; }
    public string? Theme { get; set; }
    public bool DiscountOnFirstPurchase { get; set; }
    public int DiscountInLastNSeconds { get; set; }
    public string? DiscountedPackRefId { get; set; }
    public string? BackgroundColor { get; set; }
    public bool Highlighted { get; set; }
    public bool AfterStarterPack { get; set; }
}

/// <summary>The place of a package in a chain of offers.</summary>
public sealed class ChainOfferPackageOrderMap
{
    public int order { get; set; }
    public int eventId { get; set; }
}
