/*
 * Turns the texts of a clan search into predicates and an order, and runs them over clans that the
 * caller supplies. Read refuses the whole search if any group, filter or order isn't understood.
 * Run sorts once, then lets the groups take in turn from one shared list of what is left.
 */
using System.Globalization;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace BrindleCove.Backend.Clans;

internal sealed record FoundClan(Clan Clan, int Members);

/// <summary>
/// Groups of wishes, each for so many clans. No clan is found twice; what a group can't give, the groups that may fill up do.
/// </summary>
internal sealed record ClanSearch(IReadOnlyList<SearchGroup> Groups, long? Level, Func<FoundClan, IComparable> OrderBy, bool IsDescending)
{
    /// <summary>
    /// Serves filters and order alike, so a new entry can be used for both. Values must be long or
    /// string, for Compare casts whatever isn't long to string; hence the cast of the member count.
    /// </summary>
    private static readonly Dictionary<string, Func<FoundClan, IComparable>> Fields = new()
    {
        ["name"] = found => found.Clan.Name.ToUpperInvariant(),
        ["country"] = found => found.Clan.Country,
        ["language"] = found => found.Clan.Language,
        ["howToJoin"] = found => found.Clan.HowToJoin,
        ["score"] = _ => 0L,
        ["memberCount"] = found => (long)found.Members,
        ["lastActivityTime"] = found => found.Clan.LastActivity,
        ["lastSocialActivityTime"] = found => found.Clan.LastTalk,
    };

    /// <summary>None if it can't be understood.</summary>
    /// <exception cref="JsonException">It is no JSON.</exception>
    public static ClanSearch? Read(string? groups, string? info, string? orderBy)
    {
        // An empty array passes and finds nothing.
        if (groups == null || StrictJson.Parse(groups) is not JsonArray { Count: <= Limits.ClanFilterGroups } list) return null;
        var read = list.Select(ReadGroup).ToList();
        // Exactly two parts, in capitals: "name", "name:asc" and "name:ASC:x" are all refused.
        var order = (orderBy ?? "name:ASC").Split(':');
        // Without a level, Run sets no upper bound.
        var level = info == null ? null : (StrictJson.Parse(info) as JsonObject)?.Number("level");
        return read.Contains(null) || order.Length != 2 || !Fields.TryGetValue(order[0], out var field) || order[1] is not ("ASC" or "DESC")
            ? null
            : new(read!, level, field, order[1] == "DESC");
    }

    /// <summary>
    /// The result is sorted within each take, not as a whole.
    /// </summary>
    public List<FoundClan> Run(IReadOnlyList<FoundClan> clans)
    {
        var allowed = clans.Where(found => found.Clan.Level <= (Level ?? long.MaxValue));
        var left = (IsDescending ? allowed.OrderByDescending(OrderBy) : allowed.OrderBy(OrderBy)).ToList();
        var results = new List<FoundClan>();
        foreach (var group in Groups) Take(group, group.Count);
        // With A for 3 and a filler B for 5, where A finds 1 and B finds 5, the sum is 8 and B may
        // take 2 more.
        var all = Groups.Sum(group => group.Count);
        foreach (var group in Groups.Where(group => group.FillsUp)) Take(group, all - results.Count);
        return results;

        void Take(SearchGroup group, int count)
        {
            // Made a list before anything is removed, as the query reads from the same list. A
            // group without wishes takes any clan.
            var found = left.Where(clan => group.Wishes.All(wish => wish(clan))).Take(count).ToList();
            results.AddRange(found);
            left.RemoveAll(found.Contains);
        }
    }

    private static SearchGroup? ReadGroup(JsonNode? node)
    {
        if (node is not JsonObject group || group["filter"] is not JsonArray filters) return null;
        // A missing count is 0: such a group takes nothing in the first round, but may still fill
        // up.
        if ((group.Number("count") ?? 0) is not (>= 0 and <= Limits.ClansFound and var count)) return null;
        var wishes = filters.Select(filter => filter is JsonObject wish ? ReadWish(wish) : null).ToList();
        return wishes.Contains(null) ? null : new((int)count, group.Number("filler") == 1, wishes!);
    }

    private static Predicate<FoundClan>? ReadWish(JsonObject wish)
    {
        if (wish.Text("name") is not { } name || !Fields.TryGetValue(name, out var field) || wish.Text("value") is not { } text)
            return null;
        // Works on numbers by their digits: "1" is found in 10 and 21.
        if (wish.Text("op") == "contains") return found => field(found).ToString()!.Contains(text, StringComparison.OrdinalIgnoreCase);
        Predicate<int>? fits = wish.Text("op") switch
        {
            "eq" => order => order == 0,
            "ne" => order => order != 0,
            "lt" => order => order < 0,
            "gt" => order => order > 0,
            _ => null,
        };
        // The field stands on the left: 9 members are "lt" 30, which as text they wouldn't be.
        // Text that is no number counts as 0.
        return fits == null ? null : found => fits(Compare(field(found), text));
    }

    /// <summary>Numbers as numbers.</summary>
    private static int Compare(IComparable value, string text) => value is long number
        ? number.CompareTo(long.TryParse(text, CultureInfo.InvariantCulture, out var other) ? other : 0)
        : string.Compare((string)value, text, StringComparison.OrdinalIgnoreCase);
}

/// <param name="FillsUp">Makes up for what others couldn't give.</param>
internal sealed record SearchGroup(int Count, bool FillsUp, IReadOnlyList<Predicate<FoundClan>> Wishes);
