using BrindleCove.Framework.Data;
using BrindleCove.Support.LongPlay;

namespace BrindleCove.Game.Tests.Story;

/// <summary>A taste of what tests/Soak plays for hours.</summary>
public sealed class LongPlayTests
{
    private static readonly int[] Goods = [30, 10, 1100];

    [Theory]
    [InlineData("Base")]
    [InlineData("TreasureIsland")]
    public void Whoever_clears_an_open_island_meets_no_fault_and_loses_nothing(string island)
    {
        using var game = TestGame.Start(start => start.Island = island);
        var player = new PatientPlayer(game);
        player.Play(seconds: 150);
        Assert.Empty(game.Errors);
        Assert.True(player.Cleared > 10, $"Only {player.Cleared} things cleared");

        game.Seconds(5); // until the last goods have arrived
        int[] Holdings() => [game.Count(ExchangeType.Score, ScoreType.Coin), .. Goods.Select(item => game.Count(item))];
        var before = Holdings();
        game.CloseFor(1);
        Assert.Equal(before, Holdings());
        Assert.Empty(game.Errors);
    }
}
