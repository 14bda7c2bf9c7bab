/*
 * Breaks the file that remembers promised rewards and checks what a later start makes of it. The
 * tests commit the same 50 coins through the exchange manager of an EconomyGame, then forbid
 * writing, damage the file or lock it. The first two kill the game and count the coins after a
 * restart; the last asks the log itself through ISaveCompanion.
 */
using BrindleCove.Framework.Core.Files;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Data.Saving;
using BrindleCove.Game.Economy.Exchange.Commits;

namespace BrindleCove.Game.Tests.Economy;

/// <summary>The file that remembers promised rewards.</summary>
public sealed class CommitLogTests
{
    private const int Reason = 200010;

    private static readonly ExchangeData Reward = new(ExchangeType.Score, ScoreType.Coin, 50);

    [Fact]
    public void A_reward_that_no_disk_could_take_is_noted_as_soon_as_there_is_room()
    {
        using var game = new EconomyGame().Start();
        game.Set(ExchangeType.Score, ScoreType.Coin, 10);
        JsonSupport.EnableWrite = false;
        game.Exchanges.Commit(Reward, Reason, 7);
        game.Get<ExchangeCommitLog>().Write();
        game.Game.Seconds(1);
        JsonSupport.EnableWrite = true;
        // Nobody calls Write again after the failed one, so the save below has to bring the
        // promise along: 10 coins + 50 after the restart.
        game.Set(ExchangeType.ResourceItem, EconomyGame.Wood, 1);
        game.Save();
        game.Kill().Start();
        game.Game.Seconds(2);
        Assert.Equal(60, game.Coins);
    }

    [Fact]
    public void A_damaged_log_is_kept_for_whoever_can_still_read_it()
    {
        using var game = new EconomyGame().Start();
        game.Exchanges.Commit(Reward, Reason, 7);
        game.Save();
        var log = FindLog();
        File.WriteAllText(log, "half a lo");
        game.Kill().Start();
        game.Game.Seconds(2);
        Assert.Single(Directory.GetFiles(Path.Combine(Files.DataFolder, "Damaged")));
        Assert.Equal(150, game.Coins);
    }

    [Fact]
    public void A_log_that_cannot_be_read_now_is_awaited_and_one_that_never_can_stops_no_start()
    {
        using var game = new EconomyGame().Start();
        game.Exchanges.Commit(Reward, Reason, 7);
        game.Save();
        var path = FindLog();
        // Split cuts at the first underscore alone, so a player's name that holds another one
        // stays whole: X_a_b gives a_b.
        var (log, player) = ((ISaveCompanion)game.Get<ExchangeCommitLog>(), Path.GetFileNameWithoutExtension(path).Split('_', 2)[1]);
        using (File.Open(path, FileMode.Open, FileAccess.ReadWrite, FileShare.None)) Assert.True(log.IsHeld(player));
        Assert.False(log.IsHeld(player));

        if (!OperatingSystem.IsLinux()) return; // the rest needs a file that is there and can't be read
        File.Delete(path);
        // The link exists, yet reading from its start fails, even for root, whom file permissions
        // wouldn't stop.
        File.CreateSymbolicLink(path, "/proc/self/mem");
        var unread = new ExchangeCommitLog();
        ((ISaveCompanion)unread).OnSaveOpened(player, SavePoint.BeginLine());
        Assert.Empty(unread.Pending);
    }

    /// <summary>
    /// Single throws unless there is just one such file, so call it after a save.
    /// </summary>
    private static string FindLog() => Directory.GetFiles(Path.Combine(Files.DataFolder, "XML"), "CommittedExchanges*").Single();
}
