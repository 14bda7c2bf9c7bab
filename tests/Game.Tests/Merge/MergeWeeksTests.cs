using BrindleCove.Soak.MergeTable;

namespace BrindleCove.Game.Tests.Merge;

public sealed class MergeWeeksTests
{
    /// <summary>
    /// The figures for which orders, stages and drops were written. Whoever changes one of them sees here what it does to a week.
    /// </summary>
    [Theory]
    [InlineData(false, 780, 60, 1900)]
    [InlineData(true, 770, 57, 1800)]
    public void Who_comes_once_a_day_has_eight_good_weeks(bool isCareless, int things, int orders, int coins)
    {
        var weeks = TableWeeks.Play(8, isCareless, seed: 1, out var errors);
        Assert.Empty(errors);
        Assert.Equal(8, weeks.Select(week => week.Name).Distinct().Count());
        Assert.All(weeks, played =>
        {
            Assert.Equal(0, played.Week.Sold); // nobody was ever stuck
            Assert.InRange(played.Week.StageDays[4], 1, 4); // the keepsake
            Assert.InRange(played.Week.LeastFree, 5, 48);
        });
        IsNear(things, weeks.Average(week => week.Week.Draws));
        IsNear(orders, weeks.Average(week => week.Week.Orders));
        IsNear(coins, weeks.Average(week => week.Week.Coins));
    }

    private static void IsNear(int planned, double played) => Assert.InRange(played, planned * 0.8, planned * 1.2);
}
