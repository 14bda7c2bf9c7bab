/*
 * Checks that a month spent under the scene locks changes neither the island event, the season nor
 * the gift day, and that all three move on after unlocking. Look takes the three values as one
 * tuple, so two moments can be compared at once.
 */
using BrindleCove.Game.Live.Islands;
using BrindleCove.Game.Live.Presents;
using BrindleCove.Game.Live.Season;
using BrindleCove.Game.Merge.Hosting;
using static BrindleCove.Game.Tests.Live.SeasonGame;

namespace BrindleCove.Game.Tests.Live;

public sealed class PauseAtTableTests
{
    /// <summary>They sit at the merge table for a month.</summary>
    [Fact]
    public void Nothing_ends_or_begins_at_home_before_the_player_is_back_from_the_table()
    {
        using var game = TestGame.Start(options => (options.Island, options.Level, options.Later) = ("Base", 28, IslandTime.SecondsTo(1)));
        game.RunUntil(() => game.Get<MapEventManager>().GetCurrentEventInfo() != null, 30);
        // An unclaimed gift would keep its day, and the last check needs the day to change.
        game.Get<DailyGiftManager>().ClaimDailyGift();
        var before = Look();
        game.Get<SceneInterruptManager>().LockAll();
        game.Loop.Clock.Skip(30 * Day);
        // Without these seconds nothing would have had a chance to change, and the comparison
        // would prove little.
        game.Seconds(5);
        Assert.Equal(before, Look());

        game.Get<SceneInterruptManager>().UnlockAll();
        game.Seconds(5);
        var after = Look();
        Assert.True(after.Island != before.Island && after.Season != before.Season && after.Gift != before.Gift);

        (int? Island, int Season, int Gift) Look() => (
            game.Get<MapEventManager>().GetCurrentEventInfo()?.Id, game.Get<GoldPassManager>().CurrentGoldPassId,
            game.Get<DailyGiftManager>().GetCurrentGiftDay());
    }
}
