/*
 * Checks each package of the shop for what would keep it from being sold, shown or drawn as
 * written. Check joins four passes for every package: Sale for its fields, readers and category,
 * Dates for its time, Steps for its place on the chain offers, and Looks for its attributes.
 * FindUnreadable and IsReadable try the game's own reading code and take an exception as the
 * answer. Only Sale needs the whole list, to find packages that share an id.
 */
using System.Text.Json;
using System.Text.Json.Nodes;
using BrindleCove.Calendar;
using BrindleCove.ContentTools.Build;
using BrindleCove.ContentTools.Resources;
using BrindleCove.Framework.Backend.Client;
using BrindleCove.Framework.Backend.TestGroups;
using BrindleCove.Framework.Core.Files;
using BrindleCove.Game.Shop.Bank;
using BrindleCove.Game.Shop.Offers.Chain;
using BrindleCove.Game.Shop.Offers.Help;
using BrindleCove.Game.Shop.Offers.Present;
using BrindleCove.Game.Shop.Offers.Special;
using BrindleCove.Game.Shop.Payments;
using BrindleCove.Game.Shop.Payments.Popup;

namespace BrindleCove.ContentTools.Checks.Tables.Shop;

/// <summary>
/// Every package comes into the shop, and looks as its author wanted. The backend leaves out those that it doesn't understand.
/// </summary>
public sealed class PackageRule : IContentRule
{
    private static readonly string[] Names = ["id", "referenceId"];
    /// <summary>
    /// Names has to stand above this line. Static fields are set in the order of the text, and
    /// spreading Names before it is set would throw.
    /// </summary>
    private static readonly string[] Needed = [.. Names, "type", "items", "vendors"];

    /// <summary>Packages may have these, but nothing comes of them.</summary>
    private static readonly string[] WithoutEffect =
    [
        nameof(PackageAppData.BuyCountKey), nameof(PackageAppData.Theme), nameof(PackageAppData.DiscountOnFirstPurchase),
        nameof(PackageAppData.DiscountInLastNSeconds), nameof(PackageAppData.DiscountedPackRefId), nameof(PackageAppData.BackgroundColor),
        nameof(PackageAppData.Highlighted), nameof(PackageAppData.AfterStarterPack),
    ];

    /// <summary>The shop is the same for everybody.</summary>
    private static readonly TestGroup[] Groups = [TestGroup.A, TestGroup.B, TestGroup.C, TestGroup.D];

    /// <summary>Where the game shows packages.</summary>
    private static readonly string[] Categories =
    [
        BankOffers.Gems, BankOffers.Packs, PaymentConstants.IapCategoryGoldPass, SpecialOfferChoice.SpecialOffers,
        SpecialOfferChoice.EventOffers, PopOfferManager.Category, ComplementaryOfferManager.IapCategoryComplementaryOffer,
        OfferConstants.IapChainOfferCategory,
    ];

    /// <summary>Offers that stand behind a button of the screen, in the bank, or in both.</summary>
    private static readonly string[] Baskets = [SpecialOfferChoice.SpecialOffers, SpecialOfferChoice.EventOffers];
    private static readonly string[] Windows = [nameof(PackageAppData.IsHudOffer), nameof(PackageAppData.ShowInBank)];

    private static readonly string[] Times = ["cycle", "startTime", "endTime"];

    public IEnumerable<Mistake> Check(GameContent content)
    {
        var packages = content.Packages.OfType<JsonObject>().ToList();
        // The query is lazy, so the checks run while the caller enumerates the result.
        return packages.SelectMany(package =>
            Sale(packages, package).Concat(Dates(package)).Concat(Steps(content, package)).Concat(Looks(content, package))
                .Select(fault => PackageRows.Wrong(package["id"], fault)));
    }

    private static IEnumerable<string> Sale(List<JsonObject> packages, JsonObject package)
    {
        var category = PackageRows.CategoryOf(package);
        // An empty array counts as absent, so "items": [] is reported like no "items" at all.
        foreach (var field in Needed.Where(field => package[field] is null or JsonArray { Count: 0 }))
            yield return $"it is never sold without \"{field}\".";
        if (FindUnreadable(package) is { } reason) yield return $"it is never sold, for the shop can't read it. {reason}";
        // All four groups must be listed: with A, B and C alone, the package is a mistake because
        // D is not there.
        if (Groups.Any(group => package["testGroups"] is not JsonArray known || known.All(name => $"{name}" != $"{group}")))
            yield return $"it is never sold without \"testGroups\", and those must be {string.Join(", ", Groups)}.";
        // "other != package" compares references, so a package isn't its own double. Both packages
        // of a pair are reported. The values are compared as text, which makes 7 and "7" the same.
        foreach (var name in Names.Where(name => packages.Exists(other => other != package && $"{other[name]}" == $"{package[name]}")))
            yield return $"another package has its \"{name}\", too, and only one of them is sold.";
        if (!Categories.Contains(category))
            yield return $"nobody would ever see it, for its \"category\" must be one of {string.Join(", ", Categories)}.";
        // Only a JSON true counts. The text "true" in quotes has another kind and leaves the offer
        // unseen.
        if (Baskets.Contains(category)
            && !Array.Exists(Windows, window => package["attributes"]?[window]?.GetValueKind() == JsonValueKind.True))
            yield return $"nobody would ever see it without {string.Join(" or ", Windows.Select(window => $"\"{window}\": true"))}.";
        // The "!" holds because a life time could only be read if there are attributes.
        if ($"{package["attributes"]?[nameof(PackageAppData.ShowLifeTime)]}" is not ("" or "0")
            && package["attributes"]![nameof(PackageAppData.IsHudOffer)]?.GetValueKind() != JsonValueKind.True)
            yield return
                $"its \"{nameof(PackageAppData.ShowLifeTime)}\" has no effect without \"{nameof(PackageAppData.IsHudOffer)}\": true.";
        // Exactly MostContents items still fit; one more is a mistake.
        if (package["items"] is JsonArray { Count: > ResultTemplates.MostContents })
            yield return $"whoever buys it is shown no more than {ResultTemplates.MostContents} of its \"items\".";
        if (category == OfferConstants.IapChainOfferCategory && package["maxOrdersUser"] != null)
            yield return "a gangway counts its steps, so none may go: leave out \"maxOrdersUser\".";
        // A "BuyLimit" without any "maxOrdersUser" differs as well, so a package that promises a
        // limit must have both.
        if (package["attributes"]?[nameof(PackageAppData.BuyLimit)] is { } promised && $"{promised}" != $"{package["maxOrdersUser"]}")
            yield return $"its card goes by \"{nameof(PackageAppData.BuyLimit)}\", the shop by \"maxOrdersUser\", and they differ.";
    }

    /// <summary>None if all of it can be read.</summary>
    private static string? FindUnreadable(JsonObject package)
    {
        // This comes before the trial reading, which would let a quoted number through. Only the
        // first such number is named, so a second one appears after the first is corrected.
        if (Numbers(package).FirstOrDefault(number => number.GetValueKind() != JsonValueKind.Number) is { } quoted)
            return $"{quoted.ToJsonString()} must be a number, without quotes.";
        try
        {
            // Only the exception matters here, not the result. The clone is needed because a
            // JsonNode can have just one parent: adding the package itself would throw an
            // InvalidOperationException, which the catch below would take for an unreadable
            // package.
            OfflineStart.PackagesOf(new JsonArray(package.DeepClone()));
            return null;
        }
        catch (Exception error) when (error is ApiException or ArgumentException or InvalidOperationException)
        {
            // A JsonException inside is explained for authors. Any other message is put on a
            // single line.
            return error.InnerException is JsonException mistake
                ? AuthorMistakes.Explain(mistake)
                : error.Message.ReplaceLineEndings(" ");
        }
    }

    /// <summary>The game would take these in quotes, too, but the backend doesn't.</summary>
    private static IEnumerable<JsonNode> Numbers(JsonObject package) =>
        (package["vendors"]?[PaymentConstants.VendorIdGoogle]?["prices"] as JsonArray ?? []).Select(price => price?["amount"])
            .Prepend(package["id"]).OfType<JsonNode>();

    private static IEnumerable<string> Dates(JsonObject package)
    {
        var comesAndGoes = PackageRows.CategoryOf(package) == SpecialOfferChoice.EventOffers;
        // Names only the first of the three fields that is set, even if there are more.
        if (!comesAndGoes && Array.Find(Times, time => package[time] != null) is { } useless)
            yield return $"only an {SpecialOfferChoice.EventOffers} comes and goes with its \"{useless}\".";
        // This holds for all categories, so a "cycle" with an unknown row on a package that isn't
        // an event offer gives two mistakes.
        if (package["cycle"] is { } row && !LiveCalendar.Ours.HasRow($"{row}"))
            yield return $"it is never sold, for live/calendar.json has no row \"{row}\".";
        // An "endTime" is enough without a "cycle", but a "startTime" alone is not.
        if (comesAndGoes && package["cycle"] == null && package["endTime"] == null)
            yield return "it never comes without a \"cycle\", which names a row of live/calendar.json.";
    }

    /// <summary>Where it lies on the gangways.</summary>
    private static IEnumerable<string> Steps(GameContent content, JsonObject package)
    {
        var gangways = content.Table<ChainOfferCollection>().ChainOfferData;
        // One package may lie on several gangways, with one entry and one eventId for each.
        var places = ContentRow.PartsOf(package["attributes"]?[nameof(PackageAppData.ChainOfferPackageOrderMap)])
            .Select(place => place.Number(nameof(ChainOfferPackageOrderMap.eventId))).ToList();
        // Only packages of the chain category must have a place, but the ids below are checked for
        // every package that names some.
        if (PackageRows.CategoryOf(package) == OfferConstants.IapChainOfferCategory && places.Count == 0)
            yield return $"it lies on no gangway without a \"{nameof(PackageAppData.ChainOfferPackageOrderMap)}\".";
        foreach (var id in places)
            if (!gangways.Exists(gangway => gangway.Id == id)) yield return $"it lies on no gangway, for ChainOffers has no Id {id}.";
    }

    private static IEnumerable<string> Looks(GameContent content, JsonObject package)
    {
        foreach (var (attribute, value) in package["attributes"] as JsonObject ?? [])
        {
            // GetProperty minds upper and lower case, so "title" isn't taken for Title. The three
            // tests form a chain: whether a picture or text exists is asked only of an attribute
            // that is known and readable.
            if (typeof(PackageAppData).GetProperty(attribute) == null || WithoutEffect.Contains(attribute))
                yield return $"nobody reads its attribute \"{attribute}\".";
            else if (!IsReadable(attribute, value))
                yield return $"it is never sold, for its \"{attribute}\" can't be {value?.ToJsonString()}.";
            else if (!Exists(content, attribute, $"{value}")) yield return $"there is no \"{value}\" that could be its \"{attribute}\".";
        }
    }

    /// <summary>The game reads all attributes of a package, or none.</summary>
    private static bool IsReadable(string attribute, JsonNode? value)
    {
        try
        {
            // The attribute is read alone in a fresh object, so a failure can be pinned on it. The
            // value is cloned because it already belongs to the package.
            JsonSupport.LoadFromString<PackageAppData>(new JsonObject { [attribute] = value?.DeepClone() }.ToJsonString());
            return true;
        }
        catch (JsonException)
        {
            return false;
        }
    }

    /// <summary>
    /// The order of the arms matters for Icon: a name that IsPile accepts needs no picture, and the
    /// others fall through to the search in the folders. A Giver called "x" needs a portrait
    /// "x-happy". Attributes without an arm point to nothing that is looked up here, so they pass.
    /// </summary>
    private static bool Exists(GameContent content, string attribute, string value) => attribute switch
    {
        nameof(PackageAppData.Title) => content.FirstTexts.ContainsKey(value),
        nameof(PackageAppData.Icon) when PackagePictures.IsPile(value, out _) => true,
        nameof(PackageAppData.Icon) or nameof(PackageAppData.OfferSpecialSprite) =>
            content.Folders.FindPicture("icons", value) != null || content.Folders.FindPicture("ui", value) != null,
        nameof(PackageAppData.Giver) => content.Folders.FindPicture("portraits", value + "-happy") != null,
        _ => true,
    };
}
