/*
 * Runs a FileLogger inside a headless project and looks at what it leaves in the logs folder.
 * Records enter through LogManager, and the logger appends them as one JSON object a line to
 * game.log, moves full files on to game.1.log up to game.4.log, and drops what is too old at a
 * start. Normal records may wait in memory, so tests call SaveForQuit before they read them, while
 * warnings and errors are written at once. Ages are measured with the game's clock, which is why
 * tests set file times from Timestamp instead of leaving those of the disk.
 */
using BrindleCove.Framework.Backend.Clock;
using BrindleCove.Support.Headless;
using BrindleCove.Support.Saves;

namespace BrindleCove.Framework.Tests.Core.Logging;

public sealed class FileLoggerTests
{
    [Fact]
    public void A_log_that_may_not_be_written_stops_no_game()
    {
        using var project = TestProject.Start(container => container.BindSelfAndInterfaces<FileLogger>().AsObject().Single().Eager());
        // A folder with the name of the log keeps the logger from opening it as a file.
        // CreateDirectory would throw if the file were there already, so this has to come before
        // the first record is written.
        Directory.CreateDirectory(Engine.Disk.Files.FullPath("logs/game.log"));
        LogManager.sendLogEvent("lost", LogPriority.NORMAL);
        project.Game.Seconds(10);
        Assert.DoesNotContain(project.Game.Log, line => line.Kind == LogKind.Exception);
    }

    /// <summary>Nobody gets to save after a crash.</summary>
    [Fact]
    public void Each_frame_of_a_start_and_every_warning_are_on_the_disk_at_once()
    {
        using var project = TestProject.Start(container => container.BindSelfAndInterfaces<FileLogger>().AsObject().Single().Eager());
        AssertIsWrittenInEachFrame();

        // After two minutes the start is over, and a normal record is no longer written straight
        // away. The warning below is on the disk without a frame in between.
        project.Game.Seconds(120);
        LogManager.sendLogEvent("in play", LogPriority.NORMAL);
        Assert.DoesNotContain("in play", LastLine());
        LogManager.sendLogWarningEvent("trouble", LogPriority.NORMAL);
        Assert.Contains("trouble", LastLine());

        var scene = Scenes.Active.Name;
        // Destroying the contexts and loading the scene again is a second start in the same
        // process, and it has to write in each frame like the first.
        Contexts.DestroyAll();
        Scenes.Load(scene);
        project.Game.Frames(3);
        AssertIsWrittenInEachFrame();

        void AssertIsWrittenInEachFrame()
        {
            // The second text is logged one frame after the first, so each frame needs its own
            // write for both to be found.
            foreach (var text in (string[])["at the start", "a frame later"])
            {
                LogManager.sendLogEvent(text, LogPriority.NORMAL);
                project.Game.Frames(1);
                Assert.Contains(text, LastLine());
            }
        }

        static string LastLine() => File.ReadLines(Engine.Disk.Files.FullPath("logs/game.log")).Last();
    }

    /// <summary>Such as how the last run ended. The player may start the game again in its process.</summary>
    [Fact]
    public void What_was_logged_before_there_was_a_log_stands_in_it_once()
    {
        var starts = 0;
        using var project = TestProject.Start(container =>
        {
            LogManager.sendLogErrorEvent($"Early in start {++starts}");
            // With this the FileLogger is not the main logger, so early records go on waiting
            // until RecordingLogger.Add brings one. The container callback runs at each start,
            // hence the counter.
            container.Bind<bool>().AsInstance(false).Id("Is Main Logger").OnlyInto<FileLogger>();
            container.BindSelfAndInterfaces<FileLogger>().AsObject().Single().Eager();
        });
        var (scene, file) = (Scenes.Active.Name, Engine.Disk.Files.FullPath("logs/game.log"));
        File.SetLastWriteTimeUtc(file, Timestamp.GetSystemLocalDateTime()); // or it would be too old
        Contexts.DestroyAll();
        Scenes.Load(scene);
        project.Game.Frames(3);
        RecordingLogger.Add();
        project.Get<FileLogger>().SaveForQuit();
        // The whole sequence is compared, so a record that is lost, doubled or out of order fails
        // the test.
        Assert.Equal(["Early in start 1", "Early in start 2"],
            File.ReadLines(file).Select(WordOf).Where(word => word?.StartsWith("Early", StringComparison.Ordinal) == true));
    }

    [Fact]
    public void The_log_stays_within_its_five_files()
    {
        using var project = TestProject.Start(container => container.BindSelfAndInterfaces<FileLogger>().AsObject().Single().Eager());
        // Ten records make about 1 MB, so a file takes two batches, and a third would pass 2 MiB.
        // The 15 batches come to 15 MB, more than five files can hold, so the oldest have to go.
        var text = new string('w', 100_000);

        for (var i = 0; i < 150; i++)
        {
            LogManager.sendLogEvent($"{i} {text}", LogPriority.NORMAL);
            if (i % 10 == 9) project.Get<FileLogger>().SaveForQuit();
        }

        var files = new DirectoryInfo(Engine.Disk.Files.FullPath("logs")).GetFiles().OrderBy(file => file.Name).ToList();
        Assert.Equal(["game.1.log", "game.2.log", "game.3.log", "game.4.log", "game.log"], files.Select(file => file.Name));
        Assert.All(files, file => Assert.InRange(file.Length, 1, 2 * 1024 * 1024));
        // The newest is last, and nothing between is lost.
        Assert.Contains("149 www", File.ReadLines(files[^1].FullName).Last());
        // game.1.log is the file that was moved last. Batches pair up from the start, so it holds
        // records 120 to 139, and the last batch stands alone in game.log.
        Assert.Contains("139 www", File.ReadLines(files[0].FullName).Last());
    }

    [Fact]
    public void What_is_logged_while_another_program_holds_the_log_comes_later()
    {
        using var project = TestProject.Start(container => container.BindSelfAndInterfaces<FileLogger>().AsObject().Single().Eager());
        LogManager.sendLogWarningEvent("before");
        var file = Engine.Disk.Files.FullPath("logs/game.log");
        // FileShare.None keeps the logger from opening the file, so this record cannot be written
        // yet. It has to be kept and written before the next one. The file must exist for
        // FileMode.Open, which the first warning sees to.
        using (File.Open(file, FileMode.Open, FileAccess.Read, FileShare.None)) LogManager.sendLogWarningEvent("meanwhile");
        LogManager.sendLogWarningEvent("afterwards");
        Assert.Equal(["before", "meanwhile", "afterwards"], File.ReadLines(file).TakeLast(3).Select(WordOf));
    }

    /// <summary>As on Windows, while somebody reads it. A folder in the way does the same everywhere.</summary>
    [Fact]
    public void A_full_log_that_cant_be_moved_loses_no_record()
    {
        using var project = TestProject.Start(container => container.BindSelfAndInterfaces<FileLogger>().AsObject().Single().Eager());
        // A folder stands in each of the four places that a full log could move to. The four
        // records of 1 MB pass the limit of 2 MiB, so game.log has to grow beyond it rather than
        // drop one.
        for (var age = 1; age < 5; age++) Directory.CreateDirectory(Engine.Disk.Files.FullPath($"logs/game.{age}.log"));
        var text = new string('w', 1_000_000);
        for (var i = 0; i < 4; i++)
        {
            LogManager.sendLogEvent($"{i} {text}", LogPriority.NORMAL);
            project.Get<FileLogger>().SaveForQuit();
        }

        var records = File.ReadLines(Engine.Disk.Files.FullPath("logs/game.log")).Where(line => line.Contains(text));
        Assert.Equal(4, records.Count());
    }

    /// <summary>
    /// The limit lies between 13 and 15 days, and it holds for the log as well as for unsent
    /// records in the FirehoseLogger folder. The first run makes both files and ages them, the
    /// second start clears up.
    /// </summary>
    [Theory]
    [InlineData(13, true)]
    [InlineData(15, false)]
    public void A_log_of_long_ago_goes_at_the_next_start(int days, bool isKept)
    {
        using var device = new DeviceFolder();
        var file = Path.Combine(device.Path, "logs", "game.log");
        var unsent = Path.Combine(Directory.CreateDirectory(Path.Combine(device.Path, "FirehoseLogger")).FullName, "Log_0000000001.json");
        using (var project = Start())
        {
            LogManager.sendLogEvent("old", LogPriority.NORMAL);
            project.Get<FileLogger>().SaveForQuit();
            File.WriteAllText(unsent, "{}");
            foreach (var old in (string[])[file, unsent]) File.SetLastWriteTimeUtc(old, Timestamp.GetSystemLocalDateTime().AddDays(-days));
        }
        // In the case of 15 days this also shows that the start itself has not made a new
        // game.log, so in the other case it is the old one that is found.
        using (Start()) Assert.Equal((isKept, isKept), (File.Exists(file), File.Exists(unsent)));

        TestProject Start() => TestProject.Start(
            container => container.BindSelfAndInterfaces<FileLogger>().AsObject().Single()
                .Eager(), new HeadlessOptions { DataFolder = device.Path });
    }

    /// <summary>Who plays little fills a file in months.</summary>
    [Fact]
    public void The_first_lines_of_a_log_go_while_it_is_still_written()
    {
        using var device = new DeviceFolder();
        // Each entry is a run on a later day with the lines expected after it, of which the last
        // is logged by that run. On day 20 the first line is 20 days old and goes, the second is
        // 10 days old and stays.
        foreach (var (day, lines) in (ReadOnlySpan<(int, string[])>)[(0, ["first"]), (10, ["first", "second"]), (20, ["second", "third"])])
        {
            using var project = TestProject.Start(
                container => container.BindSelfAndInterfaces<FileLogger>().AsObject().Single().Eager(), new HeadlessOptions
                {
                    DataFolder = device.Path,
                    Server = clock =>
                    {
                        // The project hands over its clock before it starts, so the logger already
                        // sees the later day when it looks for old lines. Requests then find no
                        // server.
                        clock.Skip(TimeSpan.FromDays(day).TotalSeconds);
                        return _ => OrderlyHttp.Unreachable;
                    },
                });
            LogManager.sendLogWarningEvent(lines[^1]);
            var file = Path.Combine(device.Path, "logs", "game.log");
            Assert.Equal(lines, File.ReadLines(file).Select(WordOf).Where(word => word is "first" or "second" or "third"));
            File.SetLastWriteTimeUtc(file, Timestamp.GetSystemLocalDateTime()); // or the whole file would be too old
        }
    }

    [Fact]
    public void An_old_log_that_another_program_holds_keeps_no_other()
    {
        using var device = new DeviceFolder();
        var logs = Directory.CreateDirectory(Path.Combine(device.Path, "logs")).FullName;
        var (held, other) = (Path.Combine(logs, "game.1.log"), Path.Combine(logs, "game.2.log"));
        foreach (var file in (string[])[held, other])
        {
            File.WriteAllText(file, """{"time":"2001-01-01 00:00:00","message":"old"}""");
            // The date of the file lies far ahead, so only the time inside the record can make it
            // old.
            File.SetLastWriteTimeUtc(file, new DateTime(2100, 1, 1, 0, 0, 0, DateTimeKind.Utc)); // the files are still written
        }

        // The held file cannot be removed while it is open here. That must not end the clearing
        // before the other one is gone.
        using (File.Open(held, FileMode.Open, FileAccess.Read, FileShare.None))
        using (TestProject.Start(container => container.BindSelfAndInterfaces<FileLogger>().AsObject().Single().Eager(),
            new HeadlessOptions { DataFolder = device.Path }))
            Assert.Equal((true, false), (File.Exists(held), File.Exists(other)));
    }

    /// <summary>Files bear the date that the device's clock has, also while nobody can believe it.</summary>
    [Fact]
    public void The_last_log_of_a_machine_with_an_empty_battery_is_not_old()
    {
        using var device = new DeviceFolder();
        var file = Path.Combine(device.Path, "logs", "game.log");
        using (Start()) LogManager.sendLogErrorEvent("It has crashed");
        // By the clock of the next start, two hours after the epoch, this file is one hour old.
        // Measured against a real date it would be decades old and be deleted.
        File.SetLastWriteTimeUtc(file, DateTime.UnixEpoch.AddHours(1));
        using (Start()) Assert.Contains("It has crashed", File.ReadAllText(file));

        TestProject Start() => TestProject.Start(
            container => container.BindSelfAndInterfaces<FileLogger>().AsObject().Single().Eager(), new HeadlessOptions
            {
                DataFolder = device.Path,
                Server = clock =>
                {
                    clock.Start = DateTime.UnixEpoch.AddHours(2);
                    return _ => OrderlyHttp.Unreachable;
                },
            });
    }

    /// <summary>
    /// Takes the message out of a log line. It throws on a line that is not valid JSON, so a
    /// half-written record fails the test, and gives null if there is no message.
    /// </summary>
    private static string? WordOf(string line) => (string?)System.Text.Json.Nodes.JsonNode.Parse(line)!["message"];
}
