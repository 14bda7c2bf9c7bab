/*
 * Checks that doors which a saved level had opened are still open after a restart: none at 26, the
 * boards at 27, the winds as well at 28.
 */
using BrindleCove.Game.Economy.Levels;
using BrindleCove.Game.Economy.Unlocks;

namespace BrindleCove.Game.Tests.Economy;

public sealed class KeptDoorsTests
{
    /// <summary>Boards once opened at level 27, and winds at 28.</summary>
    [Theory]
    [InlineData(26, false, false)]
    [InlineData(27, true, false)]
    [InlineData(28, true, true)]
    public void A_save_from_before_something_moved_keeps_what_was_open(int level, bool hasBoards, bool hasWinds)
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        var unlocks = game.Get<UnlockManager>();
        // The reset is handed back as an enumerator, so it takes a MoveNext to run it.
        unlocks.ResetData().MoveNext();
        foreach (var earlierMove in (string[])["Noted", "NotedFirstEvening"]) unlocks.SetUnlocked("LiveDoor", earlierMove);
        game.Get<LevelManager>().SetLevel(level);
        game.CloseFor(60);
        var doors = game.Get<KeptDoors>();
        Assert.Equal((hasBoards, hasWinds), (doors.Has(LiveDoor.Boards), doors.Has(LiveDoor.Winds)));
    }
}
