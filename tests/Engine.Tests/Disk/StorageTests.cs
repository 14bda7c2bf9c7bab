/*
 * Tries out Files, Preferences, DiskQueue and FileLock on real files. Where a restart matters, a
 * test makes a temporary folder and starts several TestLoops on it one after the other; the end of
 * each using block stands for the end of the program, which also writes preferences that nobody
 * has flushed. Short preferences share preferences.json while long texts get files of their own,
 * so several tests look at the folder as well as at the values. Such a folder is deleted by the
 * test itself once the last game has ended.
 */
using BrindleCove.Support;

namespace BrindleCove.Tests.Engine.Disk;

public sealed class StorageTests
{
    [Theory]
    [InlineData("saves/a.json", true)]
    [InlineData("saves/../a.json", true)]
    [InlineData("../a.json", false)]
    [InlineData("/etc/a.json", false)]
    [InlineData("saves/../../a.json", false)]
    public void A_path_that_leaves_the_data_folder_is_refused(string path, bool isInside)
    {
        using var game = TestLoop.Start();
        if (isInside)
        {
            Files.WriteText(path, "text");
            // A full path is accepted too, as long as it lies inside the data folder. What counts
            // is where a path ends up: "saves/../a.json" climbs but stays inside.
            Assert.Equal("text", Files.ReadText(Path.Combine(Files.DataFolder, path)));
            return;
        }

        Assert.Throws<ArgumentException>(() => Files.WriteText(path, "text"));
        Assert.Throws<ArgumentException>(() => Files.ReadText(path));
        Assert.Throws<ArgumentException>(() => Files.Delete(path));
        // This neighbour's path begins with the same letters as the data folder, so a mere
        // comparison of the beginnings would let it pass.
        Assert.Throws<ArgumentException>(() => Files.WriteText(Files.DataFolder + "-beside/a.json", "text"));
    }

    [Fact]
    public void A_write_that_was_cut_short_leaves_the_old_file()
    {
        using var game = TestLoop.Start();
        Files.WriteText("saves/a.json", "old");
        Files.WriteText("saves/b.json", "other");
        File.WriteAllText(Path.Combine(Files.DataFolder, "saves/a.json.new"), "ha"); // what a kill leaves behind

        Assert.Equal("old", Files.ReadText("saves/a.json"));
        // The leftover with the ending .new must neither be listed nor be taken for the real file,
        // and it must not hinder the next write to a.json.
        Assert.Equal([Path.Combine("saves", "a.json"), Path.Combine("saves", "b.json")], Files.List("saves"));
        Files.WriteText("saves/a.json", "new");
        Files.Append("saves/a.json", "er");
        Assert.Equal("newer", Files.ReadText("saves/a.json"));
        // Delete takes a whole folder with what is in it, and listing a folder that is gone gives
        // nothing instead of throwing.
        Files.Delete("saves");
        Assert.False(Files.Exists("saves/b.json"));
        Assert.Null(Files.ReadText("saves/b.json"));
        Assert.Empty(Files.List("saves"));
    }

    [Fact]
    public void Bytes_come_back_as_they_were_written_until_their_file_is_deleted()
    {
        using var game = TestLoop.Start();
        Assert.Null(Files.ReadBytes("faces/7.png"));
        Files.WriteBytes("faces/7.png", [0, 255, 13, 10]);
        Files.WriteBytes("faces/8.png", [8]);
        Assert.Equal<byte>([0, 255, 13, 10], Files.ReadBytes("faces/7.png")!);
        Files.Delete("faces/7.png");
        Assert.Null(Files.ReadBytes("faces/7.png"));
        Assert.Equal<byte>([8], Files.ReadBytes("faces/8.png")!);
    }

    [Fact]
    public void Preferences_survive_a_restart_of_the_program_with_their_types()
    {
        var folder = Directory.CreateTempSubdirectory("cove-test-");
        using (TestLoop.Start(new() { DataFolder = folder.FullName }))
        {
            Preferences.Set("whole", 2);
            Preferences.Set("fraction", 2f);
            Preferences.Set("text", "2");
            Preferences.Set("large", 5_000_000_000);
            Preferences.Set("gone", 1);
            Preferences.Delete("gone");
        }

        using (var game = TestLoop.Start(new() { DataFolder = folder.FullName }))
        {
            Assert.Equal((2, 2f, "2"), (Preferences.GetInt("whole"), Preferences.GetFloat("fraction"), Preferences.GetText("text")));
            // A value of another type counts as missing: the text "2" is not parsed as a number,
            // and the whole 2 is not turned into a fraction, so the given defaults 7 and 8 come
            // back.
            Assert.Equal((7, 8f, "none"),
                (Preferences.GetInt("text", 7), Preferences.GetFloat("whole", 8), Preferences.GetText("gone", "none")));
            // Here a conversion does take place: a value set as an int can be read as a long.
            Assert.Equal((5_000_000_000, 2, 7),
                (Preferences.GetLong("large"), Preferences.GetLong("whole"), Preferences.GetLong("gone", 7)));
            Assert.Equal(["fraction", "large", "text", "whole"], Preferences.All().Keys.Order());
            // Nothing is set in this run, so its end has nothing to write and the damage is still
            // there for the next one.
            File.WriteAllText(Path.Combine(folder.FullName, "preferences.json"), "{ha");
        }

        using (var game = TestLoop.Start(new() { DataFolder = folder.FullName }))
        {
            Assert.False(Preferences.Has("whole"));
            Assert.Contains("preferences", Assert.Single(game.Errors));
            Preferences.Set("whole", 3);
        }

        // The next Set writes a new preferences.json, so the unreadable text must have been put
        // aside and not lost.
        Assert.Equal("{ha", File.ReadAllText(Path.Combine(folder.FullName, "preferences.json.damaged")));

        folder.Delete(recursive: true);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Each_flush_writes_what_has_changed_since_the_last_one(bool isLater)
    {
        using var game = TestLoop.Start();
        Preferences.Set("kept", 1);
        Preferences.Set("gone", 1);
        Assert.Contains("\"gone\": 1", Written(), StringComparison.Ordinal);
        Preferences.Delete("gone");
        Assert.DoesNotContain("gone", Written(), StringComparison.Ordinal);
        Preferences.Set("kept", 2);
        Assert.Contains("\"kept\": 2", Written(), StringComparison.Ordinal);

        // Each call needs a change since the one before, as it first checks that something is
        // unwritten. FlushLater can be checked at once here because the game was not asked to use
        // workers.
        string Written()
        {
            Assert.False(Preferences.AreWritten);
            if (isLater) Preferences.FlushLater();
            else Preferences.Flush();
            Assert.True(Preferences.AreWritten);
            return Files.ReadText("preferences.json")!;
        }
    }

    [Fact]
    public void Preferences_that_another_program_holds_are_read_later_and_not_written_anew()
    {
        var folder = Directory.CreateTempSubdirectory("cove-test-");
        using (TestLoop.Start(new() { DataFolder = folder.FullName })) Preferences.Set("whole", 2);
        using (TestLoop.Start(new() { DataFolder = folder.FullName }))
        {
            // FileShare.None keeps the game from reading the file. Set must then throw, because
            // going on with an empty set would later overwrite "whole"; once the file is free, the
            // same call works and both values are kept.
            using (File.Open(Path.Combine(folder.FullName, "preferences.json"), FileMode.Open, FileAccess.Read, FileShare.None))
                Assert.Throws<IOException>(() => Preferences.Set("other", 1));
            Preferences.Set("other", 1);
        }

        using (TestLoop.Start(new() { DataFolder = folder.FullName }))
            Assert.Equal((2, 1), (Preferences.GetInt("whole"), Preferences.GetInt("other")));
        folder.Delete(recursive: true);
    }

    [Theory]
    [InlineData(FileOptions.None, 2)]
    [InlineData(FileOptions.DeleteOnClose, 0)] // a search for viruses may take away what it has held
    public void A_game_waits_for_preferences_that_another_program_soon_lets_go(FileOptions end, int expected)
    {
        var folder = Directory.CreateTempSubdirectory("cove-test-");
        using (TestLoop.Start(new() { DataFolder = folder.FullName })) Preferences.Set("whole", 2);
        var file = Path.Combine(folder.FullName, "preferences.json");
        // With DeleteOnClose the file vanishes as the holder lets go, so the waiting game finds no
        // preferences and GetInt gives 0 instead of 2.
        var holder = new FileStream(file, FileMode.Open, FileAccess.Read, FileShare.None, bufferSize: 1, end);
        // The timer lets go after 100 milliseconds, while GetInt is already asking; the read must
        // outlast that time instead of failing.
        using (TestLoop.Start(new() { DataFolder = folder.FullName }))
        using (new Timer(_ => holder.Dispose(), null, dueTime: 100, Timeout.Infinite))
            Assert.Equal(expected, Preferences.GetInt("whole"));
        folder.Delete(recursive: true);
    }

    [Fact]
    public void Flushed_preferences_are_on_the_disk_though_an_earlier_write_still_waits()
    {
        var folder = Directory.CreateTempSubdirectory("cove-test-");
        var file = Path.Combine(folder.FullName, "preferences.json");
        using var isFree = new ManualResetEventSlim();
        using (TestLoop.Start(new() { DataFolder = folder.FullName, UsesWorkers = true }))
        {
            // Blocks the queue until isFree is set, so the write of FlushLater is stuck behind it.
            // Flush must therefore write by itself; if it waited for the queue, the test would
            // hang.
            DiskQueue.Current.Run(isFree.Wait);
            Preferences.Set("coins", 7);
            Preferences.FlushLater();
            Preferences.Flush();
            // Looked up before the queue is released, since afterwards the waiting write could
            // have made the file as well. The check itself comes after Set, so that a failure
            // doesn't leave the game waiting for a blocked queue at its end.
            var isWritten = File.Exists(file);
            isFree.Set();
            Assert.True(isWritten);
        }

        Assert.Contains("coins", File.ReadAllText(file), StringComparison.Ordinal);
        folder.Delete(recursive: true);
    }

    [Theory]
    [InlineData(false, "begun waiting")]
    [InlineData(true, "begun")]
    public void Only_a_game_that_is_killed_leaves_unwritten_what_waits_for_the_disk(bool isKilled, string written)
    {
        var folder = Directory.CreateTempSubdirectory("cove-test-");
        var game = TestLoop.Start(new() { DataFolder = folder.FullName, UsesWorkers = true });
        var loop = game.Loop;
        using var hasBegun = new ManualResetEventSlim();
        // The first job holds the queue until the game is quitting, so the second is surely still
        // waiting by then. An orderly end runs both; a kill lets the running one finish and drops
        // the other.
        DiskQueue.Current.Run(() =>
        {
            hasBegun.Set();
            Patience.Until(() => loop.IsQuitting, "the end of the game");
            Write("begun");
        });
        DiskQueue.Current.Run(() => Write("waiting"));
        // Without this wait a kill could come before the first job has begun, and then not even
        // "begun" would be certain.
        Assert.True(hasBegun.Wait(Patience.Longest));
        if (isKilled) game.Kill();
        else game.Dispose();

        Assert.Equal(written, string.Join(' ', folder.GetFiles().Select(file => file.Name).Order()));
        folder.Delete(recursive: true);

        void Write(string name) => File.WriteAllText(Path.Combine(folder.FullName, name), "");
    }

    [Theory]
    [InlineData("deleted", false)]
    [InlineData("wiped with all others", false)]
    [InlineData("written anew after somebody has wiped the disk", true)]
    [InlineData("kept", true)]
    public void Long_preferences_lie_beside_the_others(string fate, bool isThere)
    {
        var folder = Directory.CreateTempSubdirectory("cove-test-");
        // 7 characters times 2000 make 14,000, with quotes, line breaks and an umlaut that must
        // all come back unchanged. The name of the preference has characters that not every file
        // system allows in a file name.
        var text = string.Concat(Enumerable.Repeat("\"Möwe\"\n", 2000));
        using (TestLoop.Start(new() { DataFolder = folder.FullName }))
        {
            // The older text is flushed so that it has a file before it is replaced. Only one text
            // file may be left in the end.
            Preferences.Set("Some: Long/Text", "an older one" + text);
            Preferences.Flush();
            Preferences.Set("Some: Long/Text", text);
        }

        Assert.True(new FileInfo(Path.Combine(folder.FullName, "preferences.json")).Length < 1000);
        using (TestLoop.Start(new() { DataFolder = folder.FullName }))
        {
            Assert.Equal(text, Preferences.GetText("Some: Long/Text"));
            if (fate == "deleted") Preferences.Delete("Some: Long/Text");
            if (fate == "wiped with all others") Preferences.DeleteAll();
            // The game has read the text by now but has not changed it. After the wipe, setting
            // the short preference must bring the long one back to the disk too.
            if (fate.StartsWith("written anew", StringComparison.Ordinal)) Files.Delete("");
            Preferences.Set("short", 1);
        }

        Assert.Equal(isThere, Directory.GetFiles(folder.FullName, "*.txt", SearchOption.AllDirectories).Length == 1);
        using (TestLoop.Start(new() { DataFolder = folder.FullName }))
            Assert.Equal((isThere ? text : "", 1), (Preferences.GetText("Some: Long/Text"), Preferences.GetInt("short")));
        folder.Delete(recursive: true);
    }

    [Theory]
    [InlineData("{ha", true)]
    [InlineData(null, false)] // somebody has deleted it, perhaps the player themselves
    public void Long_preferences_outlive_a_damaged_file_and_go_with_a_lost_one(string? file, bool isThere)
    {
        var folder = Directory.CreateTempSubdirectory("cove-test-");
        var (path, text) = (Path.Combine(folder.FullName, "preferences.json"), new string('a', 5000));
        using (TestLoop.Start(new() { DataFolder = folder.FullName })) Preferences.Set("Some: Long/Text", text);
        File.Delete(path);
        if (file != null) File.WriteAllText(path, file);
        using (TestLoop.Start(new() { DataFolder = folder.FullName }))
        {
            Assert.Equal(isThere ? text : "", Preferences.GetText("Some: Long/Text"));
            Preferences.Set("short", 1);
            Preferences.Flush();
            // If preferences.json is damaged, the long text is still found in its own file. If it
            // is missing, that counts as deleting everything, and the flush clears away the
            // orphaned file.
            Assert.Equal(isThere ? 1 : 0, Files.List("preferences").Count());
            Preferences.DeleteAll();
            Preferences.Flush();
            Assert.Empty(Files.List("preferences"));
        }

        folder.Delete(recursive: true);
    }

    /// <summary>It moves from one file to another, and the old one mustn't come back.</summary>
    [Theory]
    [InlineData(10, 5000)]
    [InlineData(5000, 10)]
    [InlineData(5000, 6000)]
    public void A_preference_that_becomes_much_longer_or_shorter_is_kept_as_it_was_last(int lengthBefore, int length)
    {
        var folder = Directory.CreateTempSubdirectory("cove-test-");
        using (TestLoop.Start(new() { DataFolder = folder.FullName }))
        {
            Preferences.Set("text", new string('a', lengthBefore));
            // Puts the first length on the disk. Without this flush the second Set would only
            // replace a value in memory, and nothing would have to move.
            Preferences.Flush();
            Preferences.Set("text", new string('b', length));
        }

        using (TestLoop.Start(new() { DataFolder = folder.FullName }))
            Assert.Equal(new string('b', length), Preferences.GetText("text"));
        folder.Delete(recursive: true);
    }

    [Fact]
    public void A_held_file_is_free_as_soon_as_its_holder_lets_go()
    {
        var path = Path.GetTempFileName();
        // The outer lock is still held while the inner call asks for the same file, so null means
        // that somebody else has it.
        using (FileLock.TryTake(path)) Assert.Null(FileLock.TryTake(path));
        using (var later = FileLock.TryTake(path)) Assert.NotNull(later);
        File.Delete(path);
        // The path has just been deleted, so there is no folder to hold the lock. That must throw,
        // as null would look like a lock held by another and a caller might wait for it in vain.
        Assert.Throws<DirectoryNotFoundException>(() => FileLock.TryTake(Path.Combine(path, "lock")));
    }
}
