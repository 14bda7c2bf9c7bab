/*
 * Checks how ProductionSchedule reckons with plain lists of seconds: how long a new recipe waits
 * and when waiting ones end.
 */
using BrindleCove.Game.Buildings.Production.Work;

namespace BrindleCove.Game.Tests.Buildings.Workshops;

public sealed class ProductionScheduleTests
{
    /// <summary>
    /// With n lines the wait is the n-th largest end, or 0 while fewer ends than lines are given.
    /// </summary>
    [Theory]
    [InlineData(1, new float[0], 0)]
    [InlineData(1, new float[] { 60 }, 60)]
    [InlineData(1, new float[] { 60, 150 }, 150)]
    [InlineData(2, new float[] { 60 }, 0)]
    [InlineData(2, new float[] { 60, 90 }, 60)]
    [InlineData(2, new float[] { 60, 90, 90 }, 90)] // the third waits for the first: both lines end at 90
    [InlineData(2, new float[] { 60, 90, 100, 95 }, 95)]
    public void A_new_recipe_waits_for_the_first_free_line(int lines, float[] ends, float wait) =>
        Assert.Equal(wait, ProductionSchedule.GetRemainingTimeOfNextProduction(ends, lines));

    /// <summary>
    /// The lines come free at 50 and 90, so the recipes end at 50+30=80, 80+30=110 and 90+10=100,
    /// listed in queue order.
    /// </summary>
    [Fact]
    public void What_waits_is_made_one_after_the_other() =>
        Assert.Equal([80, 110, 100], ProductionSchedule.EndsOf([50, 90], [30, 30, 10], 2));
}
