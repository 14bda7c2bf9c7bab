using System.Text.Json.Nodes;
using System.Text.RegularExpressions;
using BrindleCove.Framework.Data;
using BrindleCove.Game.Buildings.Sail;
using BrindleCove.Game.Buildings.Timed;
using BrindleCove.Game.Economy.Items;

namespace BrindleCove.ContentTools.Checks.Tables;

/// <summary>
/// Whatever players can hold comes from somewhere and is good for something, and truly says so. That one can sell it isn't enough.
/// </summary>
public sealed class UseRule : IContentRule
{
    /// <summary>What players get. All else that names goods asks for them.</summary>
    private static readonly HashSet<string> Gifts =
        ["Rewards", "BaseRewards", "RandomRewards", "RewardItem", "ExpirationRewards", "BoostedRewards", "BonusReward", "AdRewards",
            "Reward", "FreeRewards", "GoldPassRewards", "Product", "ProgressRewards"];

    /// <summary>Lists of plain numbers, and single ones.</summary>
    private static readonly HashSet<string> Requests = ["ResourceItems", "Ingredient"];

    /// <summary>Their parts name goods by "Type".</summary>
    private static readonly HashSet<string> Tools = ["Ingredients", "MineEquipmentInfos"];

    /// <summary>What no player gets any more, though the rows may still have it.</summary>
    private const string Unread = "CompensationReward";

    /// <summary>The settings that name what helps beds and animals.</summary>
    internal static readonly string[] Helpers = [FertilizerKind.SpecialFeedKey, FertilizerKind.CompostKey];

    public IEnumerable<Mistake> Check(GameContent content)
    {
        var (given, wanted) = (new HashSet<int>(), new HashSet<int>());
        foreach (var row in content.Rows) Sort(row.Json, "", isGift: false, given, wanted);
        // An island that can't be played yet is a promise, and so is what leads there.
        foreach (var stage in content.RowsOf<SailBuildingInfoCollection>().SelectMany(ship => ship.Parts())
            .Where(part => content.Maps.Exists(map => !map.IsPlayable && map.TemplateName == (string?)part["RequiredMapIndex"])))
            given.UnionWith(stage["Ingredients"]!.AsArray().Select(item => (int)item!["st"]!));
        var helpers = Helpers.Select(content.Setting).ToList();
        wanted.UnionWith(helpers);
        foreach (var good in content.Goods.Values.Where(good =>
            good.Category is not (ResourceItemCategory.Hidden or ResourceItemCategory.Event)))
        {
            if (!given.Contains(good.Type))
                yield return good.Wrong("nothing yields it. Let something do so, or make it \"Hidden\" until then.");
            if (!wanted.Contains(good.Type))
                yield return good.Wrong("nothing asks for it. Give it a use in a price, a recipe or an order.");
            foreach (var (language, texts) in content.Texts)
                if (texts.TryGetValue(good.InfoTranslationKey, out var info) && !info.Contains('\n'))
                    yield return new($"texts/{language}", good.InfoTranslationKey,
                        "it doesn't say what the goods are for. Add that on a second line, after \"\\n\".");
        }

        foreach (var mistake in FalsePromises(content, helpers)) yield return mistake;
    }

    /// <summary>
    /// Who reads that a building takes the goods keeps them for it. Only whole names are found, not "the kitchen" for one with a view.
    /// </summary>
    /// <param name="content">With its texts.</param>
    /// <param name="helpers">They help where nothing asks for them.</param>
    private static IEnumerable<Mistake> FalsePromises(GameContent content, List<int> helpers)
    {
        var buildings = content.Rows.Where(row => $"{row.Json["TranslationKey"]}".StartsWith("building.", StringComparison.Ordinal))
            .Select(row => (Key: $"{row.Json["TranslationKey"]}", Wanted: WantedIn(row))).ToList();
        return from good in content.Goods.Values
               where !helpers.Contains(good.Type)
               from language in content.Texts
               let info = language.Value.GetValueOrDefault(good.InfoTranslationKey, "")
               from building in buildings
               where !building.Wanted.Contains(good.Type)
               let name = language.Value.GetValueOrDefault(building.Key, building.Key)
               where Regex.IsMatch(info, $@"\b{Regex.Escape(name)}\b", RegexOptions.IgnoreCase)
               select new Mistake($"texts/{language.Key}", good.InfoTranslationKey,
                   $"\"{name}\" doesn't ask for these goods. Name what does.");
    }

    private static HashSet<int> WantedIn(ContentRow row)
    {
        var wanted = new HashSet<int>();
        Sort(row.Json, "", isGift: false, [], wanted);
        return wanted;
    }

    private static void Sort(JsonNode? node, string place, bool isGift, HashSet<int> given, HashSet<int> wanted)
    {
        if (node is JsonArray list)
        {
            foreach (var part in list) Sort(part, place, isGift, given, wanted);
            return;
        }

        if (node is not JsonObject fields) return;
        if (fields.ContainsKey("t") && (int?)fields["t"] == ExchangeType.ResourceItem) (isGift ? given : wanted).Add((int)fields["st"]!);
        if (Tools.Contains(place) && fields["Type"] is JsonValue tool) wanted.Add((int)tool);
        foreach (var (name, value) in fields.Where(field => field.Key != Unread))
        {
            if (value is JsonValue number && number.TryGetValue(out int good) && (Gifts.Contains(name) || Requests.Contains(name)))
                (Gifts.Contains(name) ? given : wanted).Add(good);
            else if (value is JsonArray numbers && Requests.Contains(name))
                (isGift ? given : wanted).UnionWith(numbers.OfType<JsonValue>().Select(entry => (int)entry));
            else Sort(value, name, isGift || Gifts.Contains(name), given, wanted);
        }
    }
}
