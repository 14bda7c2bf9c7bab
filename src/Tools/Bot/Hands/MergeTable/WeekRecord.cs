using BrindleCove.Framework.Data;

namespace BrindleCove.Tools.Bot.Hands.MergeTable;

/// <summary>What a player did in a week at the merge table, and what it brought.</summary>
public sealed class WeekRecord
{
    private readonly Dictionary<(int Type, int SubType), int> _gained = [];

    public int Today { get; set; }

    /// <summary>Things out of the trunk; each costs one of the table's energy.</summary>
    public int Draws { get; set; }
    public int Merges { get; set; }
    public int Orders { get; set; }
    public int Sold { get; set; }

    /// <summary>The fewest free cells at the end of a visit.</summary>
    public int LeastFree { get; set; } = int.MaxValue;

    /// <summary>On which day each stage was reached, counted from 1.</summary>
    public List<int> StageDays { get; } = [];

    public int Coins => Gained(ExchangeType.Score, ScoreType.Coin);
    public int Gems => Gained(ExchangeType.Score, ScoreType.Gem);

    public int Gained(int type, int subType) => _gained.GetValueOrDefault((type, subType));

    public void Note(IReadOnlyList<ExchangeData> exchanges)
    {
        foreach (var exchange in exchanges.Where(exchange => exchange.Value > 0))
            _gained[(exchange.Type, exchange.SubType)] = Gained(exchange.Type, exchange.SubType) + exchange.Value;
    }

    public override string ToString() =>
        $"{Draws} things, {Merges} merges, {Orders} orders, "
        + $"{StageDays.Count} stages (days {string.Join(' ', StageDays)}), {Coins} coins, {Gems} gems, {Sold} sold, {LeastFree} cells free";
}
