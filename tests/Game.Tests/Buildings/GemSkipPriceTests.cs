/*
 * Checks what it costs in gems to skip a wait, from the price formula alone up to a remote setting
 * that reaches a bed in a running farm game.
 */
using BrindleCove.Game.Buildings;
using BrindleCove.Game.Buildings.Farming;

namespace BrindleCove.Game.Tests.Buildings;

public sealed class GemSkipPriceTests
{
    /// <summary>
    /// The rows from 0 seconds up fit 0.074343 × seconds^0.53 + 0.27223, rounded up: 120 seconds
    /// give about 1.21 and so 2 gems, 86,400 give about 31.004 and so 32.
    /// </summary>
    private static readonly GemSkipPrice Usual = new(0.074343f, 0.53f, 0.27223f, FreeSeconds: 0);

    [Theory]
    [InlineData(-1, 0)]
    [InlineData(0, 1)]
    [InlineData(60, 1)]
    [InlineData(120, 2)]
    [InlineData(300, 2)]
    [InlineData(600, 3)]
    [InlineData(3600, 6)]
    [InlineData(86_400, 32)]
    public void Longer_waits_cost_more_but_less_for_each_minute(float seconds, int gems) => Assert.Equal(gems, Usual.For(seconds));

    [Fact]
    public void The_last_seconds_can_be_a_gift()
    {
        // The gift ends just before FreeSeconds: 59.5 is free, 60 itself is paid.
        var price = Usual with { FreeSeconds = 60 };
        Assert.Equal((0, 1), (price.For(59.5f), price.For(60)));
        Assert.Equal(12, Usual.For(3600, factor: 2)); // rounded after the factor
    }

    [Fact]
    public void Whoever_runs_the_backend_can_make_the_gift_larger()
    {
        using var game = new FarmGame(change: content => content.SetRemoteValue("skip_free_with_gem_time", 86_400));
        var bed = game.ItemOf(0).Definition;
        game.Farms.ClaimCompletedFarm(bed);
        game.Farms.StartFarm(bed, game.Get<IBuildingInfoManager>().GetFarmBuildingInfo(bed.ItemSubType).Recipes[0]);
        // Producing shows that the 0 is the price of a growing crop and not of an empty bed.
        Assert.Equal((FarmState.Producing, 0), (game.StateOf(0), game.Farms.GetCompleteWithGemAmount(bed)));
    }
}
