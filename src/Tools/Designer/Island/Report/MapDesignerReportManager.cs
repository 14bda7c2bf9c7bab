/*
 * Keeps two running tallies, one for what was collected and one for what was consumed. AddCleared
 * flattens the sums of a TotalItemExchanges into single exchanges and books them through
 * Tally.Add, which sends energy, coins and gems to counters and the rest to rows. The getters and
 * CreateTable read the same live tallies, so an export shows what the popup would show at that
 * moment. No method here empties a tally.
 */
using System.Globalization;
using System.Text;
using BrindleCove.Framework.Data;
using BrindleCove.Tools.Reports;

namespace BrindleCove.Tools.Designer.Island.Report;

public enum ReportType { Collected = 0, Consumed = 1 }

/// <summary>Adds up what the island would have given and taken since it was last made.</summary>
public sealed class MapDesignerReportManager
{
    public const string FileName = "MapDesignerManager-Report.csv";

    private readonly Tally _collected = new();
    private readonly Tally _consumed = new();

    public void AddCleared(TotalItemExchanges totals)
    {
        AddResource(ReportType.Collected, ListOf(totals.TotalRewards));
        AddResource(ReportType.Consumed, ListOf(totals.TotalRequirements));
        // This energy is a sum of its own beside TotalRequirements, so the line above doesn't
        // bring it in.
        AddEnergy(ReportType.Consumed, totals.TotalEnergyRequirement);
    }

    public void AddResource(ReportType type, IEnumerable<ExchangeData> exchanges)
    {
        foreach (var exchange in exchanges) AddResource(type, exchange);
    }

    public void AddResource(ReportType type, ExchangeData exchange) => Of(type).Add(exchange);
    /// <summary>
    /// The three number methods raise just the counter, whereas the same amount given as an
    /// ExchangeData also leaves a row of 0.
    /// </summary>
    public void AddEnergy(ReportType type, int value) => Of(type).Energy += value;
    public void AddCoin(ReportType type, int value) => Of(type).Coin += value;
    public void AddGem(ReportType type, int value) => Of(type).Gem += value;
    public int GetEnergy(ReportType type) => Of(type).Energy;
    public int GetCoin(ReportType type) => Of(type).Coin;
    public int GetGem(ReportType type) => Of(type).Gem;

    /// <summary>
    /// The live rows, in the order in which each thing first came. Coins, gems and energy are counted apart and stay 0 here.
    /// </summary>
    public IReadOnlyCollection<ExchangeData> GetList(ReportType type) => Of(type).Rows.Values;

    /// <returns>Why it can't be written, or null. The tallies stay.</returns>
    public string? CreateFileReport() => ReportFiles.Write(FileName, CreateTable());

    /// <summary>
    /// Lists the rows of both sides, then one line of totals for each. With 5 coins, 2 gems and 30
    /// energy consumed, the last line reads -5;-2;-30; and an untouched side reads -0;-0;-0;.
    /// </summary>
    internal string CreateTable()
    {
        var text = new StringBuilder();
        AddTable(text, "COLLECTED", _collected);
        AddTable(text, "CONSUMED", _consumed);
        text.Append("Coin;Gem;Energy;\n");
        AddTotals(text, '+', _collected);
        AddTotals(text, '-', _consumed);
        return text.Append(Environment.NewLine).ToString();
    }

    private Tally Of(ReportType type) => type == ReportType.Collected ? _collected : _consumed;

    /// <summary>
    /// Turns the nested sums back into one exchange for each pair: type 2 with subtype 7 at 3
    /// becomes (2, 7, 3). As both levels are sorted, kinds that are new in one call get their rows
    /// in ascending order.
    /// </summary>
    private static IEnumerable<ExchangeData> ListOf(IReadOnlyDictionary<int, SortedDictionary<int, int>> totals) =>
        totals.SelectMany(type => type.Value.Select(kind => new ExchangeData(type.Key, kind.Key, kind.Value)));

    private static void AddTable(StringBuilder text, string title, Tally tally)
    {
        text.Append(title).Append(";\nType;SubType;Value;\n");
        foreach (var row in tally.Rows.Values) text.Append(CultureInfo.InvariantCulture, $"{row.Type};{row.SubType};{row.Value};\n");
    }

    /// <summary>
    /// The sign is a character set before the number, not part of it, so the totals have to be zero
    /// or more.
    /// </summary>
    private static void AddTotals(StringBuilder text, char sign, Tally tally) =>
        text.Append(CultureInfo.InvariantCulture, $"{sign}{tally.Coin};{sign}{tally.Gem};{sign}{tally.Energy};\n");

    private sealed class Tally
    {
        // Numbers repeat from kind to kind: without the kind, a stick of dynamite would count as a coin.
        public Dictionary<(int Type, int SubType), ExchangeData> Rows { get; } = [];
        public int Energy { get; set; }
        public int Coin { get; set; }
        public int Gem { get; set; }

        public void Add(ExchangeData exchange)
        {
            var key = (exchange.Type, exchange.SubType);
            // Starts a row of its own at 0 instead of keeping the given exchange, because later
            // amounts are added to the row in place.
            if (!Rows.TryGetValue(key, out var row)) Rows.Add(key, row = new(exchange.Type, exchange.SubType, 0));
            // The type is tested first, as a resource may have the same subtype number as a coin.
            // 5 coins raise Coin by 5 and leave their row at 0; 5 of a resource raise its row.
            if (exchange.Type != ExchangeType.Score) row.Value += exchange.Value;
            else if (exchange.SubType == ScoreType.Energy) Energy += exchange.Value;
            else if (exchange.SubType == ScoreType.Coin) Coin += exchange.Value;
            else if (exchange.SubType == ScoreType.Gem) Gem += exchange.Value;
            else row.Value += exchange.Value;
        }
    }
}
