using System.Globalization;
using System.Text.Json.Serialization;
using BrindleCove.Framework.Core.Files;
using BrindleCove.Framework.Data;

namespace BrindleCove.Game.Shop.Payments;

/// <summary>
/// The one thing that is sold: in the store for money, in the game for what the player has, or given away. Packages are kept
/// for the next start as JSON with these names.
/// </summary>
public sealed record Package
{
    public const int NoBuyLimit = int.MaxValue;
    public const int OpenAppVersion = 999_999_999;

    public int Id { get; init; }
    public string? Type { get; init; }
    public string? Category { get; init; }
    public List<PackageItem> Items { get; init; } = [];
    public List<PackageRequirement> Requirements { get; init; } = [];
    public string? Name { get; init; }
    public string? Description { get; init; }
    public int DisplayOrder { get; init; }

    /// <summary>What the game calls it, for ever.</summary>
    public string? AppReferenceId { get; init; }

    /// <summary>What the store calls it. None for what isn't sold there.</summary>
    public string? StoreReferenceId { get; init; }

    /// <summary>How often an offer may open by itself again after the first time; 0 or less for any number.</summary>
    public int MaxShowUpUser { get; init; } = -1;

    /// <summary>Versions of the game as one number: 1.2.3 is 1002003.</summary>
    public int MinAppVersion { get; init; }
    public int MaxAppVersion { get; init; } = OpenAppVersion;
    public int Priority { get; init; }

    /// <summary>"A" to "D".</summary>
    public List<string>? TestGroups { get; init; }

    /// <summary>It costs what the player has in the game, or nothing.</summary>
    public bool IsInGame { get; init; }
    public bool IsFree { get; init; }
    public InGamePrice? InGamePrice { get; init; }

    /// <summary>When an event's offer comes and goes, in seconds on the server's clock. Without an end it never comes.</summary>
    public long StartTime { get; init; }
    public long EndTime { get; init; }

    /// <summary>Seconds for which an offer lasts.</summary>
    public int LifeTime { get; init; }
    public int BuyLimit { get; init; } = NoBuyLimit;

    /// <summary>The price in dollars that the backend knows.</summary>
    public VendorInfo? PelkoVendorInfo { get; init; }

    /// <summary>What the store says; in the list of the last run, what it said then. None if it has told nothing yet.</summary>
    public VendorInfo? StoreVendorInfo { get; set; }

    /// <summary>How it looks and is offered, once <see cref="DeserializeAttributes"/> has been called.</summary>
    [JsonIgnore] public PackageAppData Attributes { get; set; } = new();
    public string? RawAttributes { get; init; }

    /// <exception cref="System.Text.Json.JsonException">Nobody can read them.</exception>
    public void DeserializeAttributes() => Attributes = JsonSupport.LoadFromString<PackageAppData>(RawAttributes);

    /// <summary>Whole dollars, rounded up: how a player's payments are added up.</summary>
    public int GetUsdPriceAsInt() => IsInGame || PelkoVendorInfo == null ? 0 : (int)MathF.Ceiling((float)PelkoVendorInfo.LocalizedPrice);
}

/// <param name="Type">An exchange type, as a text of digits.</param>
/// <param name="SubType">As a text of digits too.</param>
public sealed record PackageItem(string? Type, string? SubType, int Amount, int DisplayOrder, PackageItemOperationType OperationType)
{
    /// <param name="scoreType">A <see cref="ScoreType"/>.</param>
    public bool IsScore(int scoreType) => Type == Text(ExchangeType.Score) && SubType == Text(scoreType);

    private static string Text(int number) => number.ToString(CultureInfo.InvariantCulture);
}

public enum PackageItemOperationType
{
    Add = 1,
    Set = 2,
    Unlock = 3,
}

/// <inheritdoc cref="PackageItem"/>
public sealed record InGamePrice(string? Type, string? SubType, int Amount);

/// <summary>What a store says about one of its products.</summary>
public sealed record VendorInfo
{
    public bool AvailableToPurchase { get; set; }
    public string? IsoCurrencyCode { get; set; }
    public string? LocalizedDescription { get; set; }
    public decimal LocalizedPrice { get; set; }
    public string? LocalizedPriceString { get; set; }
    public string? LocalizedTitle { get; set; }
}
