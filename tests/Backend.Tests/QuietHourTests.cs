/*
 * Checks what a clan says, and what the files keep, after a player has written of danger and the
 * backend has ended. The constructor brings this about: a player joins, writes the words, and the
 * store is copied. Each test then opens a new TestBackend on the same folder and clock, so that
 * only stored state carries over. EndsOfQuiet looks past the backend, straight into the database
 * files.
 */
namespace BrindleCove.Backend.Tests;

/// <summary>Somebody may be in danger and quits: the backend ends with their game.</summary>
public sealed class QuietHourTests : IDisposable
{
    private const string Danger = "i want to kill myself";
    private const int Minute = 60;
    private const int Hour = 3600;

    private readonly TestFolder _folder = new();
    /// <summary>
    /// Shared by the backends of a test, so that time runs on over a restart.
    /// </summary>
    private readonly ManualTime _clock = ManualTime.At(1_790_000_000);

    public QuietHourTests()
    {
        // Disposed at the end of the constructor, which is the quitting that the tests are about.
        using var backend = new TestBackend(_folder.Path, _clock);
        var player = new ClanPlayer(backend, "abc");
        player.Join(1);
        player.Wait(2 * Hour).Say(1, Danger);
        backend.KeepHouse(); // copies the store
    }

    public void Dispose() => _folder.Dispose();

    [Fact]
    public void Who_comes_back_within_the_hour_meets_a_calm_clan_and_then_no_file_tells_of_it()
    {
        using var backend = new TestBackend(_folder.Path, _clock);
        var player = new ClanPlayer(backend, "abc").Wait(10 * Minute);
        // Ten minutes and three turns of one make 13 minutes, well within the hour. The last line
        // of the chat must be a calm one each time.
        for (var turn = 0; turn < 3; turn++)
        {
            player.Say(1, "hello");
            Assert.Matches("Good to see you|quiet here|free chair", player.Wait(Minute).Chat(1)[^1].Text);
        }

        player.Wait(Hour).Chat(1);
        // Two zeros mean two .db files, neither with an end of quiet left. KeepHouse isn't called
        // here, so the copy has to be changed without it.
        Assert.Equal([0, 0], EndsOfQuiet());
    }

    [Fact]
    public void Who_comes_back_later_does_not_find_that_anybody_joked_and_no_file_tells_of_it()
    {
        for (var day = 0; day < 20; day++)
        {
            // The moment of the last dangerous words: those of the constructor on the first round,
            // those at the end of the loop afterwards.
            var left = _clock.GetUtcNow().ToUnixTimeSeconds();
            _clock.Advance(5 * Hour);
            using var backend = new TestBackend(_folder.Path, _clock);
            var player = new ClanPlayer(backend, "abc");
            // The player returns after five hours. Lines dated between one minute and one hour
            // after the words would show that the clan had chatted on.
            Assert.DoesNotContain(player.Chat(1), line => line.Time > left + Minute && line.Time < left + Hour);
            Assert.Equal([0, 0], EndsOfQuiet());
            player.Say(1, Danger);
        }
    }

    /// <summary>As on a full disk, which shows when all that a request has done is to be written.</summary>
    [Fact]
    public void What_could_not_be_said_stands_in_the_chat_once_when_it_is_said_again()
    {
        using var backend = new TestBackend(_folder.Path, _clock);
        var player = new ClanPlayer(backend, "abc");
        using (var store = new Storage.Database(Path.Combine(_folder.Path, "backend.db")))
        {
            // No user has the number -1, but a deferred key is checked only at the commit. So the
            // request does its work and fails at the very end.
            store.Run($"CREATE TABLE full(num INTEGER REFERENCES users DEFERRABLE INITIALLY DEFERRED)");
            store.Run($"CREATE TRIGGER full_disk AFTER UPDATE ON clan_life BEGIN INSERT INTO full VALUES(-1); END");
            Assert.Equal(500, player.Say(1, Danger).Status);
            store.Run($"DROP TRIGGER full_disk");
        }
        Assert.Equal(200, player.Say(1, Danger).Status);
        Assert.Equal([Danger], player.Chat(1).Where(line => line.From == player.Id).Select(line => line.Text));
        Assert.Single(player.Chat(1), line => line.Text.Contains("emergency number", StringComparison.Ordinal));
    }

    /// <summary>In the store and its copy.</summary>
    private IEnumerable<long> EndsOfQuiet() => Directory.GetFiles(_folder.Path, "*.db").Select(file =>
    {
        using var store = new Storage.Database(file);
        return store.Value<long>($"SELECT max(quiet_until) FROM clan_life");
    });
}
