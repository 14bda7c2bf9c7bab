using System.Globalization;
using System.Text;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Tools.Designer.Island.Report;

namespace BrindleCove.Tools.Designer.Layers;

/// <summary>What it costs and gives to clear all that stands in a zone.</summary>
public sealed record ZoneReport(string Zone, int Items, MapDesignerReportManager Sums)
{
    public const string FileName = "MapDesigner-Zones.csv";

    public static IEnumerable<ZoneReport> Of(MapDesignerMainRoot root, ItemPrices prices)
    {
        foreach (var (group, cells) in root.ReportGroups.GetReportTilesByGroup())
        {
            var (zone, sums) = (cells.ToHashSet(), new MapDesignerReportManager());
            var items = root.Definitions.MapItemDefinitions.Count(item =>
                item.IsDestroyable && item.ItemType.IsBasicMapItem() && zone.Contains(item.Rect.Position) && prices.Book(item, sums));
            yield return new(root.Zones[group - 1].Name, items, sums);
        }
    }

    /// <summary>As a table, with the goods in the last column.</summary>
    /// <param name="file">Is written anew.</param>
    /// <param name="zones">A row for each.</param>
    /// <param name="nameOf">Tells what a resource item is called.</param>
    /// <exception cref="IOException">It can't be written.</exception>
    public static void Write(string file, IEnumerable<ZoneReport> zones, Func<int, string> nameOf)
    {
        var text = new StringBuilder("Zone;Items;Energy;Energy back;Coins;Gems;Goods;\n");
        foreach (var (zone, items, sums) in zones)
        {
            var goods = sums.GetList(ReportType.Collected).Where(row => row.Type == Framework.Data.ExchangeType.ResourceItem).Select(row => $"{nameOf(row.SubType)} {row.Value}");
            text.Append(
                CultureInfo.InvariantCulture,
                $"{zone};{items};{sums.GetEnergy(ReportType.Consumed)};{sums.GetEnergy(ReportType.Collected)};{sums.GetCoin(ReportType.Collected)};{sums.GetGem(ReportType.Collected)};{string.Join(", ", goods)};\n");
        }

        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllText(file, text.ToString());
    }
}
