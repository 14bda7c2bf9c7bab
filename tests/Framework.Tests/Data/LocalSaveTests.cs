/*
 * Checks the save on this device: what a write contains, which copy is read when one is damaged,
 * held or missing, and how writes here and in the cloud wait for each other. A save exists as a
 * file, a copy in the preferences and a backup that is one write behind. The helpers Change, Write
 * and Save hand a record over, store what was handed over, or do both. Kill ends a game without a
 * last save, and going offline keeps the cloud from filling gaps, so the next start shows only
 * what the device had.
 */
using BrindleCove.Framework.Backend.Identity;
using BrindleCove.Framework.Core.Files;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Data.Records;
using BrindleCove.Framework.Data.Saving;
using BrindleCove.Support.Saves;

namespace BrindleCove.Framework.Tests.Data;

public sealed class LocalSaveTests
{
    private const string Common = WispDataConstants.WISPDATA_KEYWORD_COMMON;
    private const string Inventory = WispDataConstants.WISPDATA_KEYWORD_INVENTORY;
    private const string MapClearDict = WispDataConstants.WISPDATA_KEYWORD_MAPCLEARDICT;

    [Fact]
    public void What_was_written_survives_a_kill_and_what_was_not_is_lost_as_a_whole()
    {
        using var game = new SavedGame().Start();
        Save(game, level: 7);
        // Handed over but not written, so it has to be gone after the kill.
        Change(game, level: 8);
        game.Kill();

        game.GoOffline();
        game.Start();
        Assert.Equal(7, Level(game));
        Assert.Empty(game.Game.Errors);
    }

    /// <summary>Most of a save's text is taken over from the one before.</summary>
    [Fact]
    public void Each_save_holds_all_records_as_they_are_now()
    {
        using var game = new SavedGame().Start();
        foreach (var level in new[] { 2, 3 })
        {
            var purse = game.Record<WispInventoryData>(Inventory);
            // At level 2 the held record is changed in place, at level 3 a copy takes its place.
            // Text reused from the save before must be renewed in both cases.
            purse.Score["3"] = level * 100;
            if (level == 3) purse = purse.Copy(); // another record in the place of the one before
            game.Data.SetData(Inventory, purse);
            Save(game, level);
            Save(game, level);
            var document = SaveJson.Read<PelkoDataModel>(game.Document());
            Assert.Equal((level, level * 100), (document.Common.Level, document.Inventory.Score["3"]));
            // Writing the document anew must give exactly the stored text, so no reused part may
            // differ from a full write.
            Assert.Equal(game.Document(), SaveJson.Write(document));
        }
    }

    // The file, its copy in the preferences and the backup hold the levels 3, 3 and 2.
    [Theory]
    [InlineData("cut short", 3)]
    [InlineData("", 3)]
    [InlineData("null", 3)]
    [InlineData("{}", 3)]
    [InlineData("no save at all", 3)]
    [InlineData("of another player", 3)]
    [InlineData("changed", 3)]
    [InlineData("changed, preferences lost", 2)]
    [InlineData("cut short, preferences lost", 2)]
    [InlineData("gone, preferences lost", 2)]
    [InlineData("fine, preferences lost", 3)]
    [InlineData("put back from earlier", 3)]
    [InlineData("put back from earlier, preferences lost", 2)]
    public void A_damaged_save_gives_way_to_the_best_copy_that_is_left(string damage, int level)
    {
        using var game = new SavedGame().Start();
        Save(game, level: 1);
        // The file as it was at level 1. Put back later, it is a proper save and only too old.
        var earlier = File.ReadAllText(game.SaveFile);
        Save(game, level: 2);
        Save(game, level: 3);
        // Encrypted with the installation's own key, so it can be decrypted and read. That it is
        // refused has to come from another check than the encryption.
        var changed = Aes.Encrypt(
            game.Document().Replace("\"l\":3", "\"l\":9", StringComparison.Ordinal), InstallationSecrets.Current.Key,
            InstallationSecrets.Current.Vector);
        game.Kill();
        if (damage.EndsWith("preferences lost", StringComparison.Ordinal)) LosePreferences(game);
        // The word before the comma says what happens to the file; the loss of the preferences is
        // handled on its own above.
        Damage(game, damage.Split(',')[0], damage.StartsWith("put back", StringComparison.Ordinal) ? earlier : changed);
        game.GoOffline();
        game.Start();
        Assert.Equal(level, Level(game));
        // A loss is noted only if the backup with level 2 had to be used. The preferences hold
        // level 3, so nothing is missing with them.
        Assert.Equal(level < 3, game.Get<Losses>().IsNoted(Loss.Save));
        // A file that can't be used is moved to a folder of its own and kept. With a file that is
        // fine or gone there is nothing to move.
        Assert.Equal(damage.StartsWith("fine", StringComparison.Ordinal)
            || damage.StartsWith("gone", StringComparison.Ordinal) ? 0 : 1, SetAside(game));

        // The damaged file must not have become the backup.
        Save(game, level: 4);
        game.Kill();
        File.Delete(game.SaveFile);
        // With the file and the preferences gone, only the backup is left. Saving level 4 made it
        // from the save before, so it has to hold the level that was recovered: 2 after a start
        // from the backup, 3 otherwise.
        LosePreferences(game);
        game.Start();
        Assert.Equal(level, Level(game));
    }

    /// <summary>A backup or a search for viruses may look into the file for longer than anybody waits.</summary>
    [Fact]
    public void A_save_that_another_program_holds_is_read_from_its_copy()
    {
        using var game = new SavedGame().Start();
        Save(game, level: 2);
        Save(game, level: 3);
        game.Kill();
        game.GoOffline();
        // The file is held only while the game starts. Level 3 can then come only from the
        // preferences, as the backup has level 2.
        using (File.Open(game.SaveFile, FileMode.Open, FileAccess.ReadWrite, FileShare.None)) game.Start();
        Assert.Equal(3, Level(game));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Neither_a_backup_nor_a_new_game_replaces_a_save_that_is_held_for_a_moment(bool hasBackup)
    {
        using var game = new SavedGame().Start();
        Save(game, level: 2);
        Save(game, level: 3);
        game.Kill();
        game.GoOffline();
        if (!hasBackup) File.Delete(game.BackupFile);
        // Without the preferences the game could only turn to the older backup or begin anew. Both
        // would cost the player level 3.
        LosePreferences(game);
        using (File.Open(game.SaveFile, FileMode.Open, FileAccess.ReadWrite, FileShare.None))
        {
            // The start can't finish while the file is held, so the test doesn't wait for it and
            // moves time on by itself.
            game.Start(waitUntilReady: false);
            // With a backup the hold is tested for a second, without one for a whole minute. In
            // both cases the service must still be waiting.
            game.Game.Seconds(hasBackup ? 1 : 60);
            Assert.Equal(ServiceState.Initializing, game.Data.ServiceState);
        }

        game.Game.RunUntil(() => game.Data.IsReady());
        Assert.Equal(3, Level(game));
    }

    /// <summary>A bad spot on the disk.</summary>
    [TheoryOnLinux]
    [InlineData(true)]
    [InlineData(false)]
    public void A_copy_that_the_disk_does_not_give_back_stops_no_start(bool isBackup)
    {
        using var game = new SavedGame().Start();
        Save(game, level: 2);
        Save(game, level: 3);
        game.Kill();
        game.GoOffline();
        var copy = isBackup ? game.BackupFile : game.SaveFile;
        File.Delete(copy);
        // This path can be opened, but reading from its beginning fails with an input error, as a
        // bad sector would.
        File.CreateSymbolicLink(copy, "/proc/self/mem");
        game.Start();
        // Level 3 comes from the file if the backup is bad, and from the preferences if the file
        // is. The unreadable copy is set aside in both cases.
        Assert.Equal((3, 1), (Level(game), SetAside(game)));
    }

    [Fact]
    public void A_save_of_a_newer_version_is_left_alone_and_the_player_is_told()
    {
        using var game = new SavedGame().Start();
        var record = game.Record<WispCommonData>(Common);
        record.Version = "9.0.0";
        game.Data.SetData(Common, record);
        game.Close();
        var file = File.ReadAllText(game.SaveFile);

        game.GoOffline();
        game.Start(waitUntilReady: false);
        game.Game.Seconds(5);

        Assert.Equal(["update the game"], game.Updater.Prompts);
        game.Close();
        // Neither the refused start nor the closing may write, or the newer version would find its
        // save changed.
        Assert.Equal(file, File.ReadAllText(game.SaveFile));
    }

    [Fact]
    public void Offline_without_any_readable_copy_the_start_ends_in_a_question()
    {
        using var game = new SavedGame().Start();
        Save(game, level: 2);
        game.Close();
        // Takes away the backup and the preferences, and the next lines leave only a file that is
        // no save. Offline the cloud can't help either.
        Directory.Delete(Path.GetDirectoryName(game.BackupFile)!, recursive: true);
        LosePreferences(game);
        File.WriteAllText(game.SaveFile, "no save");
        game.GoOffline();
        game.Start(waitUntilReady: false);
        var errors = new List<DataErrorType>();
        // The start has only begun here. Its failure falls in the frames that run below, and it
        // must be reported exactly once.
        DataManager.OnDataError += errors.Add;
        game.Game.Seconds(1);

        Assert.Equal([DataErrorType.Local], errors);
        Assert.Equal(ServiceState.Failed, game.Data.ServiceState);
    }

    /// <summary>The cloud may lack what was played last. On a new device nothing is missed.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Whoever_goes_on_with_the_copy_of_the_cloud_hears_that_theirs_is_lost(bool hasPlayedHere)
    {
        using var game = new SavedGame().Start();
        Save(game, level: 9);
        game.Close();
        Directory.Delete(Path.GetDirectoryName(game.BackupFile)!, recursive: true);
        File.WriteAllText(game.SaveFile, "no save");
        // Without any preferences the device looks as if nobody had played on it, so no loss may
        // be noted.
        if (!hasPlayedHere) LosePreferences(game);
        game.Cloud.BeginEmpty();
        game.Cloud.Records![WispDataConstants.WISPDATA_KEYWORD_APPINFO] = new WispAppInfoData { LastDevice = "another" };
        ((WispCommonData)game.Cloud.Records[Common]).Level = 7;
        game.Start(waitUntilReady: false);
        // Removes only the copy of the save. What else the preferences hold stays, and that is the
        // one difference between the two rows.
        Preferences.Delete("Pelko.LocalStorage.PlayerSave");
        game.Game.RunUntil(() => game.Data.IsReady());

        Assert.Equal((7, hasPlayedHere), (Level(game), game.Get<Losses>().IsNoted(Loss.Save)));
    }

    [Fact]
    public void A_write_that_fails_is_reported_and_made_up_for()
    {
        using var game = new SavedGame().Start();
        Change(game, level: 5);
        JsonSupport.EnableWrite = false;
        Assert.False(Write(game));
        JsonSupport.EnableWrite = true;
        // Nothing is handed over again in between. The failed write must have left the record
        // marked as unsaved.
        Assert.True(Write(game));
        game.Kill();

        game.GoOffline();
        game.Start();
        Assert.Equal(5, Level(game));
    }

    [Theory]
    [InlineData(false, false)]
    [InlineData(true, false)] // some services make a new record each time
    [InlineData(true, true)]
    public void A_write_that_had_to_wait_holds_a_deed_and_its_price_or_neither(bool isNewRecord, bool isSavingForbiddenSince)
    {
        using var game = new SavedGame().Start();
        Change(game, level: 2);
        game.Data.SyncData(false);
        Change(game, level: 3);
        var isWritten = false;
        game.Data.SyncData(false, _ => isWritten = true); // waits for the one before
        if (isSavingForbiddenSince) game.Data.ForceDisableLocalSync.Add("scene");

        const string island = "Base";
        var (purse, cleared) = (game.Record<WispInventoryData>(Inventory), game.Record<WispMapClearDictData>(MapClearDict));
        purse.Score["3"] = -5;
        // The purse is changed in place, while the cleared maps may become another object. A
        // waiting write that held on to the old objects would then see the new score without the
        // new map.
        if (isNewRecord) cleared = cleared.Copy();
        cleared.MapClears[island] = new() { MapIndex = island };
        game.Data.SetData(Inventory, purse);
        game.Data.SetData(MapClearDict, cleared);
        game.Game.RunUntil(() => isWritten);
        game.Kill();

        game.GoOffline();
        game.Start();
        // Both changes may be there or both missing; one alone would be a price without its deed
        // or the other way round.
        Assert.Equal(game.Record<WispInventoryData>(Inventory).Score.ContainsKey("3"),
            game.Record<WispMapClearDictData>(MapClearDict).MapClears.ContainsKey(island));
    }

    [Fact]
    public void The_cloud_hears_nothing_that_is_not_safe_here()
    {
        using var game = new SavedGame { UsesWorkers = true }.Start();
        var levels = new List<int>();
        var isReady = false;
        game.Data.SyncData(true, null, _ => isReady = true);
        game.PlayUntil(() => isReady);

        using var slowDisk = new ManualResetEventSlim();
        DiskQueue.Current.Run(() => slowDisk.Wait(Patience.Longest)).Forget();
        for (var level = 2; level < 4; level++)
        {
            Change(game, level);
            // Reads the cloud at the moment of the answer, so each answer shows which level had
            // arrived by then.
            game.Data.SyncData(true, null, _ => levels.Add(((WispCommonData)game.Cloud.Records![Common]).Level));
            game.Game.Frames(100);
        }
        // Copied before the disk is let go, because the list fills up afterwards. It has to be
        // empty: as long as the write here waits, the cloud must wait too.
        var early = levels.ToList();
        slowDisk.Set();
        game.PlayUntil(() => levels.Count == 2);

        Assert.Empty(early);
        Assert.Equal([2, 3], levels);
    }

    /// <summary>Before an advertisement, and while the disk is full, only the cloud takes what is new.</summary>
    [Fact]
    public void What_has_waited_for_this_device_takes_no_newer_record_from_the_cloud()
    {
        using var game = new SavedGame { UsesWorkers = true }.Start();
        var isReady = false;
        game.Data.SyncData(true, null, _ => isReady = true);
        game.PlayUntil(() => isReady);

        using var slowDisk = new ManualResetEventSlim();
        DiskQueue.Current.Run(() => slowDisk.Wait(Patience.Longest)).Forget();
        var answers = 0;
        Change(game, level: 2);
        game.Data.SyncData(true, null, _ => answers++);
        // Level 2 is waiting for the blocked disk. From here on this device is left out, so level
        // 3 can go to the cloud without waiting.
        game.Data.ForceDisableLocalSync.Add("pause");
        Change(game, level: 3);
        game.Data.SyncData(true, null, _ => answers++);
        slowDisk.Set();
        game.PlayUntil(() => answers == 2);

        // Level 2 is done only after the disk is free again. Coming late, it must not replace
        // level 3.
        Assert.Equal(3, ((WispCommonData)game.Cloud.Records![Common]).Level);
    }

    [Fact]
    public void Saves_that_wait_for_a_write_that_fails_reach_the_cloud_all_the_same()
    {
        using var game = new SavedGame().Start();
        game.Game.Frames(10);
        BlockSaveFile(game);
        var answers = new List<bool>();
        for (var level = 2; level < 4; level++)
        {
            Change(game, level);
            game.Data.SyncData(true, null, answers.Add);
        }
        game.Game.Seconds(2);

        // These answers are the cloud's. A failed write here must not hold back the records for
        // good, nor let them arrive in the wrong order.
        Assert.Equal([true, true], answers);
        Assert.Equal(3, ((WispCommonData)game.Cloud.Records![Common]).Level);
    }

    [Fact]
    public void Who_asks_while_others_are_told_hears_of_their_own_write()
    {
        using var game = new SavedGame().Start();
        game.Game.Frames(10);
        var answers = new List<bool>();
        Change(game, level: 2);
        game.Data.SyncData(false);
        // Called while the result of a good write is being told. It blocks the file and asks for
        // another write, which can only fail.
        game.Data.SyncData(false, _ =>
        {
            BlockSaveFile(game);
            Change(game, level: 3);
            game.Data.SyncData(false, answers.Add);
        });
        game.Data.SyncData(false, _ => game.Data.SyncData(false, answers.Add));
        game.Game.Seconds(2);

        // Both asked during the telling, so both must get the result of the new write. A true
        // would be the answer to the write before.
        Assert.Equal([false, false], answers);
    }

    [Fact]
    public void A_backup_that_cannot_be_written_costs_no_save()
    {
        using var game = new SavedGame().Start();
        Save(game, level: 2);
        Directory.CreateDirectory(game.BackupFile + ".new"); // the way to it leads over a file of this name
        Save(game, level: 3);
        // The save itself answered true within Save, and the file has the new level although no
        // backup could be made of the old one.
        Assert.Equal(3, SaveJson.Read<PelkoDataModel>(game.Document()).Common.Level);
    }

    [Fact]
    public void Minimising_saves_what_services_still_hold()
    {
        using var game = new SavedGame(container => container.BindSelf<LateSaver>().AsComponent().Eager()).Start();
        game.Game.RunUntil(() => game.Get<LateSaver>().IsReady());
        // Known only to the service so far. The record gets it when minimising makes the services
        // save.
        game.Get<LateSaver>().Level = 6;
        game.Game.Window.Minimize();
        game.Game.Frames(1);
        // Leaves no other chance to save, so level 6 can come only from the frame after
        // minimising.
        game.Kill();

        game.GoOffline();
        game.Start();
        Assert.Equal(6, Level(game));
    }

    /// <summary>No file can take the place of a folder.</summary>
    private static void BlockSaveFile(SavedGame game)
    {
        File.Delete(game.SaveFile);
        Directory.CreateDirectory(game.SaveFile);
    }

    private static int Level(SavedGame game) => game.Record<WispCommonData>(Common).Level;

    /// <summary>
    /// Changes the record in memory and hands it over. Nothing is written until somebody asks for
    /// it.
    /// </summary>
    private static void Change(SavedGame game, int level)
    {
        var record = game.Record<WispCommonData>(Common);
        record.Level = level;
        game.Data.SetData(Common, record);
    }

    private static void Save(SavedGame game, int level)
    {
        Change(game, level);
        Assert.True(Write(game));
    }

    /// <summary>
    /// Runs the loop until the write on this device is answered, and returns that answer, so a
    /// failure can be tested as well. The cloud isn't asked.
    /// </summary>
    private static bool Write(SavedGame game)
    {
        bool? answer = null;
        game.Data.SyncData(false, isSuccess => answer = isSuccess);
        game.Game.RunUntil(() => answer != null);
        game.Game.Frames(2);
        return answer!.Value;
    }

    private static void LosePreferences(SavedGame game) => File.Delete(Path.Combine(game.Folder, "preferences.json"));

    /// <summary>
    /// Counts the files that a start has put aside as unusable. The folder may not exist yet, which
    /// counts as none.
    /// </summary>
    private static int SetAside(SavedGame game)
    {
        var folder = Path.Combine(game.Folder, "Damaged");
        return Directory.Exists(folder) ? Directory.GetFiles(folder).Length : 0;
    }

    /// <summary>
    /// Brings the file into the state the word names. The third argument is whatever text shall be
    /// put in its place, be it an altered save or an earlier one.
    /// </summary>
    private static void Damage(SavedGame game, string damage, string changed)
    {
        var text = File.ReadAllText(game.SaveFile);
        switch (damage)
        {
            case "fine":
                break;
            case "gone":
                File.Delete(game.SaveFile);
                break;
            case "cut short":
                File.WriteAllText(game.SaveFile, text[..(text.Length / 2)]);
                break;
            case "changed" or "put back from earlier":
                File.WriteAllText(game.SaveFile, changed);
                break;
            case "of another player":
                // The level is far above the others, so it would show at once if this save were
                // taken.
                File.WriteAllText(game.SaveFile, """{"AppUserId":"5.cove","Common":{"l":90}}""");
                break;
            default:
                // A word without a case of its own is written as the content of the file: nothing,
                // "null", "{}" or plain words.
                File.WriteAllText(game.SaveFile, damage);
                break;
        }
    }

    /// <summary>Hands its record over only when it is told to save.</summary>
    private sealed class LateSaver : Manager
    {
        [Inject] private readonly DataManager _dataManager = null!;

        public int Level { get; set; }

        protected override bool IsUseAssetLoader => false;

        public override IReadOnlyList<IService?> GetDependencies() => [_dataManager];

        public override void SaveData(bool isImmediate)
        {
            var record = _dataManager.GetData<WispCommonData>(Common)!;
            record.Level = Level;
            // Hands the wish for an immediate save on to the DataManager, which does the writing.
            _dataManager.SetData(Common, record, isImmediate);
        }

        protected override System.Collections.IEnumerator InitializeManager()
        {
            // There is nothing to load, so the service is ready in its first step.
            SetManagerReady();
            yield break;
        }
    }

    private sealed class TheoryOnLinuxAttribute : TheoryAttribute
    {
        public TheoryOnLinuxAttribute()
        {
            // A test with a Skip text is reported as skipped and not run. The path used to provoke
            // the read error exists only on Linux.
            if (!OperatingSystem.IsLinux()) Skip = "Needs a file that is there and can't be read";
        }
    }
}
