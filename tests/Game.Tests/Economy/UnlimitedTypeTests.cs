/*
 * Checks that the free time of an unlimited kind runs out by the clock, even across a restart, and
 * that setting it again replaces what was left, while the finished signal is kept for a real end.
 */
using BrindleCove.Game.Economy.UnlimitedTypes;

namespace BrindleCove.Game.Tests.Economy;

public sealed class UnlimitedTypeTests
{
    private const int Life = (int)UnlimitedType.Life;

    [Theory]
    [InlineData(1800, true)]
    [InlineData(3700, false)]
    public void What_is_free_for_an_hour_costs_again_in_time_though_the_game_was_closed(int secondsAway, bool isFree)
    {
        using var game = new EconomyGame().Start();
        Assert.True(game.Get<UnlimitedTypeManager>().SetUnlimitedTime(Life, 3600));
        game.Close(secondsAway).Start();
        Assert.Equal(isFree, game.Get<UnlimitedTypeManager>().IsActive(Life));
    }

    [Fact]
    public void A_new_time_takes_the_place_of_what_was_left_and_none_ends_it()
    {
        using var game = new EconomyGame().Start();
        var (kinds, ended) = (game.Get<UnlimitedTypeManager>(), new List<int>());
        game.Signals.Subscribe<UnlimitedTypeFinishedSignal>(signal => ended.Add(signal.SubType));
        kinds.SetUnlimitedTime(Life, 3600);
        game.Game.Clock.Skip(1800);
        // The 600 seconds replace the 1,800 still left instead of adding to them.
        Assert.True(kinds.SetUnlimitedTime(Life, 600));
        Assert.InRange(kinds.GetRemainingTime(Life), 590, 600);
        Assert.Empty(ended);

        // Zero ends the kind at once: the call returns false and the finished signal fires once.
        Assert.False(kinds.SetUnlimitedTime(Life, 0));
        Assert.Equal((false, 0), (kinds.IsActive(Life), kinds.GetRemainingTime(Life)));
        Assert.Equal([Life], ended);
    }
}
