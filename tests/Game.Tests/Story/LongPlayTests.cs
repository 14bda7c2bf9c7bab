/*
 * Lets a PatientPlayer play freely for a short while and checks what must hold whatever it does:
 * no errors, no goods lost on closing, and no attempt at work for which the energy is missing.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Game.Economy.Energy;
using BrindleCove.Game.Economy.Exchange;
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
        // Holdings reads the counts anew at each call, so the second reading shows what the
        // reopened game has loaded.
        game.CloseFor(1);
        Assert.Equal(before, Holdings());
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Whoever_has_spent_their_last_energy_on_a_tree_looks_for_other_things_to_do_than_trees()
    {
        using var game = TestGame.Start(start => start.Island = "Base");
        // Brings the energy to exactly 1 by adding the difference: with 20 in hand, 1 - 20 gives
        // -19.
        game.Get<ExchangeManager>()
            .ProcessAtomic(new ExchangeData(ExchangeType.Score, ScoreType.Energy, 1 - game.Count(ExchangeType.Score, ScoreType.Energy)),
            LogConstants.CHEAT_APPLY, 0);
        var refused = 0;
        game.Get<SignalBus>().Subscribe<MapItemEnergyInsufficientSignal>(_ => refused++);
        new PatientPlayer(game).Play(seconds: 30);
        Assert.Equal(0, refused);
    }
}
