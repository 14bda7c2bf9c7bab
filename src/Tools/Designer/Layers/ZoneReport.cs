/*
 * Sums up, zone by zone, what the destroyable basic items of the open island cost and give, and
 * writes the sums as semicolon-separated text. Of is lazy: each zone is worked out only when its
 * row is asked for, as TableOf does in its loop, so the island's state at that moment counts.
 */
using System.Globalization;
using System.Text;
using BrindleCove.Framework.Data;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Tools.Designer.Island.Report;

namespace BrindleCove.Tools.Designer.Layers;

/// <summary>What it costs and gives to clear all trees, rocks and the like in a zone.</summary>
public sealed record ZoneReport(string Zone, int Items, TotalItemExchanges Sums)
{
    public const string FileName = "MapDesigner-Zones.csv";

    public static IEnumerable<ZoneReport> Of(MapDesignerMainRoot root, ItemPrices prices)
    {
        foreach (var (group, cells) in root.ReportGroups.GetReportTilesByGroup())
        {
            var (zone, sums, items) = (cells.ToHashSet(), new TotalItemExchanges(), 0);
            foreach (var item in root.Definitions.MapItemDefinitions)
            {
                // Only the cell at Rect.Position decides, so an item across a border isn't split
                // between zones. prices.Add has to stay last, since it is handed the sums and must
                // see only items that passed the other tests.
                if (item.IsDestroyable && item.ItemType.IsBasicMapItem() && zone.Contains(item.Rect.Position) && prices.Add(item, sums))
                    items++;
            }

            // Groups count from 1, the list from 0: group 1 is Zones[0].
            yield return new(root.Zones[group - 1].Name, items, sums);
        }
    }

    /// <summary>With the goods in the last columns.</summary>
    /// <param name="zones">A row for each.</param>
    /// <param name="nameOf">Tells what a resource item is called.</param>
    public static string TableOf(IEnumerable<ZoneReport> zones, Func<int, string> nameOf)
    {
        var text = new StringBuilder("Zone;Items;Energy;Energy back;Coins;Gems;Gems needed;Goods;Needed;\n");
        foreach (var (zone, items, sums) in zones)
        {
            text.Append(CultureInfo.InvariantCulture, $"{zone};{items};{sums.TotalEnergyRequirement};");
            // Same order as the headings Energy back, Coins and Gems.
            foreach (var score in (int[])[ScoreType.Energy, ScoreType.Coin, ScoreType.Gem])
                text.Append(CultureInfo.InvariantCulture, $"{sums.GetReward(ExchangeType.Score, score)};");
            text.Append(CultureInfo.InvariantCulture, $"{sums.GetRequirement(ExchangeType.Score, ScoreType.Gem)};");
            // Rewards fill Goods, requirements Needed. Without resource items the cell stays
            // empty, but its semicolon keeps the columns aligned.
            foreach (var totals in (IReadOnlyDictionary<int, SortedDictionary<int, int>>[])[sums.TotalRewards, sums.TotalRequirements])
                text.AppendJoin(", ", (totals.GetValueOrDefault(ExchangeType.ResourceItem) ?? [])
                    .Select(item => $"{nameOf(item.Key)} {item.Value}")).Append(';');
            text.Append('\n');
        }

        return text.ToString();
    }
}
