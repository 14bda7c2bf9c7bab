/*
 * Turns the short wishes of "orders.json" into order rows, round by round and in the order of the
 * customers. Read checks the shape of the file first, then Order has Ask take each wish apart,
 * prices the sum and picks the customer's thanks by its size. MergeRows.AddTo stores the result
 * among the collections. Anything malformed ends in a ContentException that names the file.
 */
using System.Text.Json.Nodes;
using System.Text.RegularExpressions;
using BrindleCove.ContentTools.Build;
using BrindleCove.Framework.Data;

namespace BrindleCove.ContentTools.Merging;

/// <summary>
/// The wishes at the merge table. "content/merge/orders.json" holds them in short ("2B3 A4"), and what they pay follows from what goes into
/// them: a thing is worth two of the rank below.
/// </summary>
internal static partial class MergeOrders
{
    private const int CoinsForFour = 5;

    /// <summary>From so many things of the first rank on a wish counts as middling, and as large.</summary>
    private static readonly int[] Sizes = [12, 40];

    /// <summary>The rows of "MergeOrderInfoCollection".</summary>
    public static JsonArray Read(string file)
    {
        var written = ContentJson.ReadObject(file);
        var customers = written["customers"]!.AsArray();
        var rounds = written["rounds"]!.AsArray().Select(round => round!.AsArray()).ToList();
        // Zip below stops at the shorter list, so without this check surplus wishes or customers
        // would silently drop out.
        if (rounds.Find(round => round.Count != customers.Count) is { } uneven)
            throw new ContentException(
                $"{file}: {uneven.ToJsonString()} has {uneven.Count} wishes, and there are {customers.Count} customers.");
        // Order picks one of the thanks by how many of the Sizes are reached, 0 to 2, so index 2
        // must exist.
        if (customers.FirstOrDefault(customer => customer!["thanks"] is not JsonArray thanks || thanks.Count <= Sizes.Length) is { } silent)
            throw new ContentException($"{file}: {silent["name"]} needs three \"thanks\": for a small wish, a middling and a large one.");
        return [.. rounds.SelectMany(round => round.Zip(customers, (wish, customer) => Order(file, (string)wish!, customer!)))];
    }

    private static JsonObject Order(string file, string wish, JsonNode customer)
    {
        var asks = wish.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(ask => Ask(file, ask)).ToList();
        // Tier counts from 0, and each rank doubles the worth: "2B3 A4" is (2 << 2) + (1 << 3) =
        // 16 things of the first rank.
        var things = asks.Sum(ask => ask.Count << ask.Tier);
        // Coins round up and tokens to the nearest, halves upwards, but never below one: 16 things
        // pay 20 coins and 4 tokens, 10 pay 15 and 3, a single one 5 and 1.
        var coins = CoinsForFour * (int)Math.Ceiling(things / 4f);
        var tokens = Math.Max(1, (int)Math.Round(things / 4f, MidpointRounding.AwayFromZero));
        var thanks = customer["thanks"]![Sizes.Count(size => things >= size)]!;
        // Rewards of the same kind become one row, so thanks paid in coins are added to the coins
        // of the wish.
        var rewards = new[]
        {
            (Type: ExchangeType.Score, SubType: ScoreType.Coin, Amount: coins),
            (Type: (int)thanks["t"]!, SubType: (int)thanks["st"]!, Amount: (int)thanks["v"]!),
            (Type: ExchangeType.ResourceItem, SubType: MergeRows.Token, Amount: tokens),
        }.GroupBy(reward => (reward.Type, reward.SubType), reward => reward.Amount);
        return new()
        {
            ["Rewards"] = new JsonArray([.. rewards.Select(kind => Reward(kind.Key.Type, kind.Key.SubType, kind.Sum()))]),
            ["MergeOrderItemInfos"] = new JsonArray([.. asks.Select(ask => (JsonNode)new JsonObject
            {
                ["RecipeIndex"] = ask.Chain,
                ["TierNo"] = ask.Tier,
                ["RequiredCount"] = ask.Count,
            })]),
        };
    }

    /// <summary>
    /// Without a leading number one thing is asked for. Chain and rank become indexes from 0: "2B3"
    /// gives (2, 1, 2).
    /// </summary>
    private static (int Count, int Chain, int Tier) Ask(string file, string ask)
    {
        var parts = Written().Match(ask).Groups;
        return parts[0].Success
            ? (parts[1].Length == 0 ? 1 : int.Parse(parts[1].ValueSpan), parts[2].Value[0] - 'A', parts[3].Value[0] - '1')
            : throw new ContentException($"{file}: \"{ask}\" is no wish. Two things of the third rank of chain B are written as \"2B3\".");
    }

    private static JsonObject Reward(int type, int subType, int amount) => new() { ["t"] = type, ["st"] = subType, ["v"] = amount };

    [GeneratedRegex("^([1-9]?)([A-D])([1-7])$")]
    private static partial Regex Written();
}
