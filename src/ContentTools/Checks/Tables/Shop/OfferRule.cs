/*
 * Checks the packages that are offers: the window they open in, the requirements that players must
 * meet, and the parcels on the map that they fill. Check runs FaultsOf on each package alone, then
 * EmptyParcels over all of them together, since a parcel is filled if any one package names it.
 * For a requirement, its type picks the handler from Requirements, and that handler decides which
 * operators, fields and values are right.
 */
using System.Globalization;
using System.Text.Json;
using System.Text.Json.Nodes;
using BrindleCove.ContentTools.Build;
using BrindleCove.ContentTools.Checks.Islands;
using BrindleCove.Framework.Core.Files;
using BrindleCove.Framework.Data;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Quests.Tasks;
using BrindleCove.Game.Shop.Offers.Help;
using BrindleCove.Game.Shop.Offers.Popup;
using BrindleCove.Game.Shop.Offers.Present;
using BrindleCove.Game.Shop.Offers.Requirements;
using BrindleCove.Game.Shop.Offers.Special;

namespace BrindleCove.ContentTools.Checks.Tables.Shop;

/// <summary>
/// An offer comes to those for whom it is meant, in a window in which they can answer it: each kind has its own. And no parcel is empty.
/// </summary>
public sealed class OfferRule : IContentRule
{
    private static readonly string[] Sales = [OfferTemplates.Basket, OfferTemplates.Small, OfferTemplates.Decoration];

    /// <summary>
    /// Maps a category to the windows that its offers may open. A category that isn't listed here
    /// may name any window, or none.
    /// </summary>
    private static readonly Dictionary<string, string[]> Windows = new()
    {
        [SpecialOfferChoice.SpecialOffers] = Sales,
        [SpecialOfferChoice.EventOffers] = Sales,
        [PopOfferManager.Category] = [OfferTemplates.Gift],
        [ComplementaryOfferManager.IapCategoryComplementaryOffer] = [OfferTemplates.HelpingHand],
    };

    /// <summary>
    /// Filled from the game's own handlers, so a new kind of requirement is known here without a
    /// change. Two handlers with the same RequirementType would make ToDictionary throw and the
    /// whole rule fail to load.
    /// </summary>
    private static readonly Dictionary<string, IOfferRequirementHandler> Requirements =
        Participants.Of<IOfferRequirementHandler>().ToDictionary(handler => handler.RequirementType);

    public IEnumerable<Mistake> Check(GameContent content)
    {
        // Entries that are no JSON objects are dropped here and get no mistake from this rule.
        var packages = content.Packages.OfType<JsonObject>().ToList();
        return
        [
            .. packages.SelectMany(package => FaultsOf(content, package)
                .Select(fault => PackageRows.Wrong(package["id"], fault))),
            .. EmptyParcels(content, packages),
        ];
    }

    private static IEnumerable<string> FaultsOf(GameContent content, JsonObject package)
    {
        // A package of a listed category without a "PopupName" fails as well, since null is in
        // none of the lists.
        if (Windows.TryGetValue(PackageRows.CategoryOf(package), out var windows)
            && !windows.Contains(package["attributes"]?["PopupName"]?.ToString()))
            yield return $"its \"PopupName\" must be {string.Join(" or ", windows)}.";
        foreach (var requirement in (package["requirements"] as JsonArray ?? []).OfType<JsonObject>())
        {
            // The tests below form one chain, so a requirement gives one mistake at most. The type
            // comes first, because the other tests need its handler. An unknown type with a wrong
            // operator is reported for its type, and the operator shows up once that is right.
            var (type, comparison) = (requirement["type"]?.ToString() ?? "", requirement["operator"]?.ToString());
            if (!Requirements.TryGetValue(type, out var handler))
                yield return $"nobody would ever get it, for there is no requirement \"{type}\".";
            else if (OperatorsFor(handler) is { Length: > 0 } operators && !operators.Contains(comparison))
                yield return $"the \"operator\" of its \"{type}\" must be {string.Join(" or ", operators)}.";
            else if (handler is ExchangeDataOfferRequirementHandler && !IsReadable($"{requirement["field"]}"))
                yield return $"nobody would ever get it: the \"field\" of its \"{type}\" must say of what, such as {{\"t\":2,\"st\":2}}.";
            else if (WantedFor(content, handler, $"{requirement["value"]}") is { } wanted)
                yield return $"the \"value\" of its \"{type}\" must be {wanted}.";
        }
    }

    /// <summary>It says what the player has to hold, in a way that the game understands.</summary>
    private static bool IsReadable(string field)
    {
        try
        {
            // The JSON text null parses without an exception but yields no object, so it has to be
            // refused by the comparison.
            return JsonSerializer.Deserialize<ExchangeData>(field, JsonSupport.Options) != null;
        }
        catch (JsonException)
        {
            return false;
        }
    }

    /// <summary>Others would be met by everybody or by nobody.</summary>
    private static string[] OperatorsFor(IOfferRequirementHandler handler) => handler switch
    {
        GoldPassPurchasedOfferRequirementHandler => [], // it compares nothing
        QuestRequirementHandler => ["in", "nin", "contains"],
        _ => ["eq", "neq", "lt", "lte", "gt", "gte"],
    };

    /// <summary>None if players can meet it.</summary>
    private static string? WantedFor(GameContent content, IOfferRequirementHandler handler, string value)
    {
        // Gives the text for the mistake, or null if the value fits. Kinds without an arm of their
        // own are compared with a whole number.
        return handler switch
        {
            GoldPassPurchasedOfferRequirementHandler => bool.TryParse(value, out _) ? null : "true or false",
            FinishedStoryQuestsOfferRequirementHandler =>
                AreAmong(content.Story) ? null : "quests of the story, with commas between them",
            FinishedEventQuestsOfferRequirementHandler =>
                AreAmong(content.Events.SelectMany(island => island.AllQuests)) ? null : "quests of events, with commas between them",
            _ => IsNumber(value, out _) ? null : "a whole number",
        };

        // Every part must be a known quest: in "12,15" an unknown 15 spoils the whole value. Split
        // keeps empty parts, so "12,,15" fails, too.
        bool AreAmong(IEnumerable<BaseQuestInfo> quests) =>
            value.Split(',').All(part => IsNumber(part, out var id) && quests.Any(quest => quest.QuestId == id));

        static bool IsNumber(string text, out int number) =>
            int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out number);
    }

    private static IEnumerable<Mistake> EmptyParcels(GameContent content, IEnumerable<JsonObject> packages)
    {
        // The names are split at the commas and not trimmed: "box1, box2" gives " box2", which
        // doesn't match the sub type "box2". Hence the words about blanks in the mistake.
        var filled = packages.Where(package => PackageRows.CategoryOf(package) == PopOfferManager.Category)
            .SelectMany(package => (package["attributes"]?["MapItems"]?.ToString() ?? "").Split(',')).ToHashSet();
        return content.MapItems.Where(info => info.Type.IsOfferItem() && !filled.Contains(info.SubType))
            .Select(info => info.Wrong(
                $"nothing is in it. Name it in the \"MapItems\" of a {PopOfferManager.Category} in {PackageRows.File}, without blanks."));
    }
}
