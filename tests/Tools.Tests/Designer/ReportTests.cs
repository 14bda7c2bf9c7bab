/*
 * Checks the reports of the designer: the table of what an island gave and took, the writing of a
 * report to disk, and the sums for each zone.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Tools.Designer.Island.Report;
using BrindleCove.Tools.Designer.Layers;
using BrindleCove.Tools.Reports;

namespace BrindleCove.Tools.Tests.Designer;

public sealed class ReportTests
{
    /// <summary>Scores are told in the last lines. Goods that share a number with them stay goods.</summary>
    [Fact]
    public void The_table_tells_what_an_island_gave_and_took()
    {
        var report = new MapDesignerReportManager();
        var wood = new ExchangeData(ExchangeType.ResourceItem, ScoreType.Coin, 4);
        // The same wood object is passed twice, which must add up to 8 in the table. Its own value
        // has to stay 4, so the manager may not add into the object it was given.
        report.AddResource(ReportType.Collected, [new(ExchangeType.Score, ScoreType.Coin, 50), wood, wood]);
        report.AddResource(ReportType.Consumed, new ExchangeData(ExchangeType.Score, ScoreType.Coin, 20));
        report.AddEnergy(ReportType.Consumed, 7);
        Assert.Equal(4, wood.Value);

        // The 50 coins appear as "+50" near the end, and their row "2;1;0;" stays at 0. Wood has
        // the same subtype 1 but is no score, so it keeps its 8 in "3;1;8;".
        Assert.Equal(
            ["COLLECTED;", "Type;SubType;Value;", "2;1;0;", "3;1;8;", "CONSUMED;", "Type;SubType;Value;", "2;1;0;", "Coin;Gem;Energy;",
                "+50;+0;+0;", "-20;-0;-7;"],
            report.CreateTable().TrimEnd().Split('\n'));
    }

    /// <summary>The window would else name a file that isn't there.</summary>
    [Fact]
    public void Whoever_exports_hears_why_nothing_was_written()
    {
        using var game = TestGame.Start(start => start.Enters = false);
        var name = $"{Guid.NewGuid():N}";
        // Null means that the file was written; otherwise the reason comes back as text.
        Assert.Null(ReportFiles.Write(name, "Told"));
        try
        {
            Assert.Equal("Told", File.ReadAllText(ReportFiles.PathOf(name)));
            Assert.NotEmpty(ReportFiles.Write(name + "/below.csv", "Told")!); // a file is no folder
        }
        finally
        {
            File.Delete(ReportFiles.PathOf(name));
        }
    }

    [Fact]
    public void The_table_of_zones_adds_up_what_clearing_takes_and_gives()
    {
        var totals = new TotalItemExchanges();
        foreach (var wood in (int[])[2, 3]) totals.AddReward(new(ExchangeType.ResourceItem, 30, wood));
        totals.AddReward(new(ExchangeType.Score, ScoreType.Coin, 5));
        totals.AddRequirement(new(ExchangeType.ResourceItem, 1310, 1));
        totals.AddRequirement(new(ExchangeType.Score, ScoreType.Gem, 4));
        totals.AddEnergyRequirement(7);

        var table = ZoneReport.TableOf([new("Beach", 2, totals)], item => $"item {item}");
        Assert.Equal("Beach;2;7;0;5;0;4;item 30 5;item 1310 1;", table.Split('\n')[1]);
    }
}
