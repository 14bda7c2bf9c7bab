/*
 * Checks that a save survives when the player's id changes, even if the game is killed or cannot
 * write in between. The tests drive a SavedGame through start, save, kill and restart, and
 * GiveAccount changes the id on the way. Save and Level both go through the common record, whose
 * level is the mark by which a save is known again. Companion notes under which id it was opened
 * and moved, and can hold up a start.
 */
using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Core.Files;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Data.Records;
using BrindleCove.Framework.Data.Saving;
using BrindleCove.Support.Saves;

namespace BrindleCove.Framework.Tests.Data;

/// <summary>Whoever began without the backend, or was lost by it, gets another id while they play.</summary>
public sealed class NewAccountTests
{
    private const string Common = WispDataConstants.WISPDATA_KEYWORD_COMMON;
    private const string OldId = "17.cove";
    private const string NewId = "99.cove";

    [Theory]
    [InlineData("nothing", OldId)] // killed before the preferences had the new id
    [InlineData("nothing", NewId)]
    [InlineData("a full disk", NewId)]
    [InlineData("a disk that is full after a write has begun", NewId)]
    public void They_keep_the_save_whatever_comes_between(string obstacle, string idAfterwards)
    {
        using var game = new SavedGame().Start();
        // With 0 frames the save has been asked for but no frame has followed when writing is
        // switched off; the other rows get 3 frames first.
        Save(game, level: 4, frames: obstacle.EndsWith("begun", StringComparison.Ordinal) ? 0 : 3);
        JsonSupport.EnableWrite = obstacle == "nothing";
        GiveAccount(game);
        game.Game.Frames(3);
        game.Kill();

        // Sets what the next start finds: the old id stands for a kill before the preferences were
        // written, the new one for a kill after that.
        game.User.AppUserId = idAfterwards;
        game.GoOffline();
        game.Start();
        Assert.Equal(4, Level(game));
        Assert.DoesNotContain(game.Game.Errors, error => error.Contains("Cannot found save file.", StringComparison.Ordinal));
    }

    /// <summary>Their first game was killed before it had saved, and no backend knows them.</summary>
    [Theory]
    [InlineData(PelkoStatus.Offline)]
    [InlineData(PelkoStatus.Connecting)] // the network is there, but nobody will let them in
    public void Who_began_offline_and_has_no_save_yet_begins_once_more(PelkoStatus atStart)
    {
        using var game = new SavedGame();
        game.GoOffline();
        (game.User.BrandNewUser, game.User.IsOfflineStart, game.User.PelkoStatus) = (false, true, atStart);
        game.Start(waitUntilReady: false);
        game.Game.Seconds(1);
        // In the Offline row this changes nothing; in the Connecting row it ends the wait for a
        // login.
        game.User.PelkoStatus = PelkoStatus.Offline;
        game.Game.Seconds(1);
        Assert.Equal(ServiceState.Ready, game.Data.ServiceState);
    }

    [Fact]
    public void The_old_files_stay_until_the_preferences_have_the_new_id()
    {
        using var game = new SavedGame().Start();
        Save(game, level: 4);
        // Read before the id changes, so that it names the file of the old id.
        var former = game.SaveFile;
        // No file can be created where a directory has its name, so the flush in GiveAccount
        // cannot bring the new id to disk.
        var obstacle = Directory.CreateDirectory(Path.Combine(game.Folder, "preferences.json.new")); // the way to them leads over it
        GiveAccount(game);
        Save(game, level: 5);
        Assert.True(File.Exists(former));

        obstacle.Delete();
        Save(game, level: 6);
        Assert.False(File.Exists(former));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Nothing_stays_under_the_old_id(bool isMovedAtOnce)
    {
        var companion = new Companion();
        using var game = new SavedGame(container => container.Bind<ISaveCompanion>().AsInstance(companion)).Start();
        Save(game, level: 2);
        Save(game, level: 3);
        // With writing off the move cannot reach the disk now and is left to the next start.
        JsonSupport.EnableWrite = isMovedAtOnce;
        GiveAccount(game);
        game.Kill();

        game.GoOffline();
        game.Start();
        Save(game, level: 4);
        Save(game, level: 5);
        // The stars and the search through subfolders also find copies with something before or
        // after the id in their names.
        Assert.Empty(Directory.GetFiles(game.Folder, $"*{OldId}*", SearchOption.AllDirectories));
        // OnSaveMoved changes Place alone, so after a late move OpenedAt still shows the old id
        // while Place shows the new one.
        Assert.Equal((isMovedAtOnce ? NewId : OldId, NewId), (companion.OpenedAt, companion.Place));
    }

    /// <summary>Rewards stand there that would be lost if the game went on without it.</summary>
    [Fact]
    public void A_save_is_not_opened_before_the_file_that_must_agree_with_it_can_be_read()
    {
        var companion = new Companion();
        using var game = new SavedGame(container => container.Bind<ISaveCompanion>().AsInstance(companion)).Start();
        Save(game, level: 2);
        game.Kill();
        game.GoOffline();
        (companion.OpenedAt, companion.IsFileHeld) = (null, true);
        game.Start(waitUntilReady: false);
        game.Game.Seconds(20);
        Assert.Equal((false, null), (game.Data.IsReady(), companion.OpenedAt));

        companion.IsFileHeld = false;
        game.Game.RunUntil(() => game.Data.IsReady());
        Assert.Equal((2, OldId), (Level(game), companion.OpenedAt));
    }

    /// <summary>
    /// The id is set before the signal, so that listeners already find the new one, and the flush
    /// comes last.
    /// </summary>
    private static void GiveAccount(SavedGame game)
    {
        game.User.AppUserId = NewId;
        game.Project.Signals.Fire(new RealUserCreatedSignal(OldId, NewId));
        Preferences.Flush(); // as the login does, with the new id
    }

    private static int Level(SavedGame game) => game.Record<WispCommonData>(Common).Level;

    /// <summary>
    /// The changed record goes back through SetData before Save, and the frames after it give the
    /// write time to run.
    /// </summary>
    private static void Save(SavedGame game, int level, int frames = 3)
    {
        var record = game.Record<WispCommonData>(Common);
        record.Level = level;
        game.Data.SetData(Common, record);
        game.Data.Save();
        game.Game.Frames(frames);
    }

    /// <summary>Notes where it would keep its file.</summary>
    private sealed class Companion : ISaveCompanion
    {
        public string? OpenedAt { get; set; }
        public string? Place { get; private set; }
        public bool IsFileHeld { get; set; }

        public bool IsHeld(string appUserId) => IsFileHeld;
        public void OnSaveOpened(string appUserId, SavePoint last) => OpenedAt = Place = appUserId;
        public void OnSaveMoved(string appUserId) => Place = appUserId;

        public void OnSaving(SavePoint state)
        {
        }

        public void OnSaved(SavePoint state)
        {
        }
    }
}
