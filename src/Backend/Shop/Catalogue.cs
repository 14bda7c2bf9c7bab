using System.Globalization;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace BrindleCove.Backend.Shop;

/// <summary>
/// What is sold and for how much, from the content. One wrong package would cost the game its whole shop, so such ones are left
/// out and named in the log.
/// </summary>
internal sealed class Catalogue
{
    private static readonly string[] Types =
    [
        "standard", "offer.static", "offer.limited.public.time", "offer.limited.public.amount", "offer.limited.private.time",
        "offer.limited.private.amount",
    ];

    private static readonly string[] CreditTypes = ["add", "set", "unlock"];
    private static readonly string[] TestGroups = ["A", "B", "C", "D"];

    /// <summary>The row of the calendar with which a package comes and goes. Games don't know it.</summary>
    private const string CalendarRow = "cycle";

    /// <summary>All backends of a process sell the same.</summary>
    private static readonly Lazy<Catalogue> OfContent = new(() => new(ContentFiles.Read("packages.json")["packages"]!.AsArray()));

    private readonly SortedDictionary<long, Package> _packages = [];
    private readonly List<string> _mistakes = [];

    public Catalogue(JsonArray packages)
    {
        var names = new HashSet<string>();
        foreach (var package in packages.OfType<JsonObject>())
            if (Add(package, names) is { } mistake) _mistakes.Add($"Package {package["id"]} isn't sold: {mistake}");
    }

    /// <summary>What is wrong with those that aren't sold.</summary>
    public IReadOnlyList<string> Mistakes => _mistakes;

    public static Catalogue Shipped(Action<string>? log)
    {
        var shipped = OfContent.Value;
        foreach (var mistake in shipped.Mistakes) log?.Invoke(mistake);
        return shipped;
    }

    /// <summary>By id, so that pages fit together.</summary>
    /// <param name="now">What comes with the calendar gets the dates of its running turn, or else of the next one.</param>
    public JsonArray Page(int offset, int limit, long now) =>
        new([.. _packages.Values.Skip(offset).Take(limit).Select(package => Dated(package, now))]);

    /// <summary>None if there is no such package or it isn't sold for money.</summary>
    public Offer? Find(long packageId) => _packages.TryGetValue(packageId, out var package) ? package.Offer : null;

    /// <summary>What is wrong with it; none if it is sold from now on.</summary>
    private string? Add(JsonObject package, HashSet<string> names)
    {
        try
        {
            if (FindMistake(package) is { } mistake) return mistake;
            var (id, content) = (package.Number("id")!.Value, Package.Of(package));
            return names.Add(package.Text("referenceId")!) && _packages.TryAdd(id, content)
                ? null
                : "there is another of its id or name";
        }
        catch (Exception e) when (e is JsonException or InvalidOperationException)
        {
            return e.Message;
        }
    }

    private static JsonNode Dated(Package package, long now)
    {
        var dated = JsonObject.Create(package.Content)!;
        if (package.Row is not { } row) return dated;
        var turn = LiveCalendar.Ours.RunningOrNext(row, now);
        dated.Remove(CalendarRow);
        (dated["startTime"], dated["endTime"]) = (turn.Start, turn.End);
        return dated;
    }

    private static Offer? OfferOf(JsonObject package)
    {
        if (package["vendors"]?[Offer.Store] is not JsonObject store) return null;
        var price = (store["prices"] as JsonArray)?.OfType<JsonObject>()
            .LastOrDefault(price => price["currency"]?["code"]?.ToString() == Offer.Currency);
        return price?["amount"] is JsonValue amount && amount.TryGetValue<decimal>(out var dollars) && dollars > 0
            && store.Text("vendorItemId") is { Length: > 0 } product
            ? new Offer(package.Text("referenceId")!, product, dollars)
            : null;
    }

    private static string? FindMistake(JsonObject package)
    {
        if (package.Number("id") is not > 0) return "it has no id";
        if (package.Text("referenceId") is not { Length: > 0 }) return "it has no name";
        if (!Types.Contains(package.Text("type"))) return "its type is unknown";
        if (!TestGroups.All(group => package["testGroups"] is JsonArray groups && groups.Any(known => known?.ToString() == group)))
            return "not all players may see it";
        if (package["items"] is not JsonArray { Count: > 0 } items || !items.All(IsItem)) return "an item can't be given";
        if (package.Text(CalendarRow) is { } row && !LiveCalendar.Ours.HasRow(row))
            return $"the calendar has no row \"{row}\"";
        return package["vendors"]?["self"] == null && OfferOf(package) == null ? "it has no price in dollars" : null;
    }

    private static bool IsItem(JsonNode? item) =>
        item is JsonObject && CreditTypes.Contains(item["creditType"]?.ToString()) && item["amount"] is JsonValue amount
            && amount.TryGetValue<int>(out var count) && count > 0
            && IsNumber(item["asset"]?["type"]) && IsNumber(item["asset"]?["code"]);

    private static bool IsNumber(JsonNode? text) => int.TryParse(text?.ToString(), NumberStyles.None, CultureInfo.InvariantCulture, out _);

    /// <param name="Row">Of the calendar, if it comes and goes.</param>
    /// <param name="Offer">None if it isn't sold for money.</param>
    private sealed record Package(JsonElement Content, string? Row, Offer? Offer)
    {
        public static Package Of(JsonObject package) =>
            new(JsonSerializer.SerializeToElement(package), package.Text(CalendarRow), OfferOf(package));
    }
}

/// <summary>A package that costs money.</summary>
/// <param name="ProductId">What the store calls it.</param>
internal sealed record Offer(string ReferenceId, string ProductId, decimal Price)
{
    public const string Currency = "USD";

    /// <summary>The only one in which it is sold, as packages and orders call it.</summary>
    public const string Store = "google";
}
