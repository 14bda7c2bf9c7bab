using System.Globalization;
using BrindleCove.Desktop;

namespace BrindleCove.Tests.Desktop;

public sealed class SuddenEndTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("cove-end-").FullName;

    [Fact]
    public void A_game_that_ended_in_the_middle_is_told_of_once()
    {
        List<string> told = [];
        using (Start()) { }
        Start(); // and no end: the machine has lost its power
        Assert.Empty(told);
        using (var next = FaultWatch.Begin(_folder, told.Add, Environment.CurrentManagedThreadId))
        {
            Assert.Empty(told); // the first picture comes before it
            next.TellLastEnd();
        }

        using (Start()) { }
        var log = Path.Combine(_folder, "logs", "crash.log");
        Assert.Contains(log, Assert.Single(told), StringComparison.Ordinal);
        Assert.Contains("didn't end by itself", File.ReadAllText(log), StringComparison.Ordinal);

        FaultWatch Start()
        {
            var watch = FaultWatch.Begin(_folder, told.Add, Environment.CurrentManagedThreadId);
            watch.TellLastEnd();
            return watch;
        }
    }

    /// <summary>Only the thread of the window can show a message.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_fault_is_written_down_and_told_once(bool isOnWindowThread)
    {
        List<string> told = [];
        var (thread, words) = (Environment.CurrentManagedThreadId, new FaultWords(CultureInfo.CurrentUICulture));
        var failed = FaultWatch.Begin(_folder, told.Add, isOnWindowThread ? thread : -1); // and no end
        failed.OnFault(this, new UnhandledExceptionEventArgs(new InvalidOperationException("No hive on the island"), isTerminating: true));
        Assert.Equal(isOnWindowThread ? 1 : 0, told.Count);
        Assert.Contains("No hive on the island", File.ReadAllText(Path.Combine(_folder, "logs", "crash.log")), StringComparison.Ordinal);

        using var next = FaultWatch.Begin(_folder, told.Add, thread);
        next.TellLastEnd();
        Assert.StartsWith(isOnWindowThread ? words.JustNow : words.LastTime, Assert.Single(told), StringComparison.Ordinal);
    }

    /// <summary>Whoever turns the computer off over the message would else read it at each start.</summary>
    [Fact]
    public void A_game_that_is_killed_before_it_has_begun_owes_its_player_no_message()
    {
        List<string> told = [];
        var thread = Environment.CurrentManagedThreadId;
        FaultWatch.Begin(_folder, told.Add, thread); // and no end
        FaultWatch.Begin(_folder, _ =>
        {
            using var killed = FaultWatch.Begin(_folder, told.Add, thread);
            killed.TellLastEnd();
        }, thread).TellLastEnd();
        Assert.Empty(told);

        using var next = FaultWatch.Begin(_folder, told.Add, thread);
        next.TellLastEnd();
        Assert.Single(told); // for the game went on after the message
    }

    /// <summary>As long as it stands, the loop that else answers later starts doesn't run.</summary>
    [Fact]
    public void A_message_keeps_no_later_start_waiting()
    {
        var told = 0;
        FaultWatch.Begin(_folder, _ => { }, Environment.CurrentManagedThreadId); // and no end
        using var game = Preparation.Begin(["--data", _folder], _ =>
        {
            told++;
            Assert.Null(RunningGame.Claim(_folder));
        }, Environment.CurrentManagedThreadId)!;
        game.Running.ListenToLaterStarts();
        game.Faults.TellLastEnd();
        Assert.Equal((1, false), (told, game.Running.TakeRequest()));
    }

    /// <summary>By the time of a fault the game counts and sorts in English, whatever the player speaks.</summary>
    [Fact]
    public void A_sudden_end_is_told_in_the_language_of_the_desktop()
    {
        CultureInfo.CurrentUICulture = CultureInfo.GetCultureInfo("de-AT");
        List<string> told = [];
        FaultWatch.Begin(_folder, told.Add, Environment.CurrentManagedThreadId);
        using var next = FaultWatch.Begin(_folder, told.Add, Environment.CurrentManagedThreadId);
        CultureInfo.CurrentUICulture = CultureInfo.GetCultureInfo("en-US");
        next.TellLastEnd();
        Assert.StartsWith("Beim letzten Mal", Assert.Single(told), StringComparison.Ordinal);
    }

    /// <summary>The backend, which keeps the last save, ends after it.</summary>
    [Fact]
    public void Nothing_keeps_the_watch_over_a_game_from_ending()
    {
        var watch = FaultWatch.Begin(_folder, _ => { }, Environment.CurrentManagedThreadId);
        File.Delete(Path.Combine(_folder, "playing.txt"));
        Directory.CreateDirectory(Path.Combine(_folder, "playing.txt")); // stands for a file that somebody else has open
        watch.Dispose();
    }

    [Fact]
    public void A_mark_that_somebody_else_has_open_keeps_nobody_from_playing()
    {
        List<string> told = [];
        FaultWatch.Begin(_folder, told.Add, Environment.CurrentManagedThreadId);
        using (File.Open(Path.Combine(_folder, "playing.txt"), FileMode.Open, FileAccess.ReadWrite, FileShare.None))
        {
            using var next = FaultWatch.Begin(_folder, told.Add, Environment.CurrentManagedThreadId);
            next.TellLastEnd();
        }

        Assert.Single(told);
    }

    public void Dispose() => Directory.Delete(_folder, recursive: true);
}
