/*
 * Checks how merge energy refills while the game is closed: a theory sets the amount held, closes
 * the game for a given time, then compares the energy and the event's board.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Merge.Events;

namespace BrindleCove.Game.Tests.Merge;

/// <summary>What Odda's trunk costs.</summary>
public sealed class ElbowGreaseTests
{
    private const int Minute = 60;
    /// <summary>
    /// Eight days, one more than a week, so that another event's board must be active on return.
    /// </summary>
    private const int NextWeek = 8 * 24 * 60 * Minute;

    /// <summary>It may have cost gems.</summary>
    [Theory]
    [InlineData(0, (3 * Minute) + 20, 3)]
    [InlineData(18, 9 * Minute, 20)]
    [InlineData(0, NextWeek, 20)]
    [InlineData(35, 9 * Minute, 35)]
    [InlineData(35, NextWeek, 35)]
    public void It_comes_back_as_far_as_its_limit_and_what_was_bought_beyond_that_stays(int held, int secondsAway, int expected)
    {
        using var game = TestGame.Start(options => (options.Island, options.Content) = ("Base", content =>
        {
            // With a cap of 20 and a point a minute, 200 seconds give 3 whole points, and 18 plus
            // 9 stops at 20.
            content.SetConfiguration("Merge_Energy_Cap", "20");
            content.SetConfiguration("Merge_Energy_Duration", "60");
        }
        ));
        game.Seconds(2);
        var week = game.Get<MergeEventManager>().GetActiveEvent()!.BoardId;
        game.Get<InventoryManager>().SetValue(ExchangeType.Score, ScoreType.MergeEnergy, held);
        game.CloseFor(secondsAway);
        game.Seconds(2);
        Assert.Equal((expected, secondsAway == NextWeek),
            (TableGame.Energy(game), game.Get<MergeEventManager>().GetActiveEvent()!.BoardId != week));
        Assert.Empty(game.Errors);
    }
}
