namespace BrindleCove.Backend.Tests;

public sealed class StoreTests : IDisposable
{
    private readonly TestFolder _folder = new();

    public void Dispose() => _folder.Dispose();

    [Fact]
    public void Players_and_their_saves_are_there_after_a_restart()
    {
        using (var before = new TestBackend(_folder.Path)) before.AddPlayer("abc").Patch("Event", new { op = "replace", path = "/a", value = 1 });

        using var backend = new TestBackend(_folder.Path);
        var player = backend.LogIn("abc");
        Assert.Equal(1, player.Get(player.Me + "/data").Data["Event"]!["a"]!.GetValue<int>());
    }

    /// <summary>Until then it was the requests themselves that told when somebody had asked last.</summary>
    [Fact]
    public void Whoever_asked_for_energy_before_an_update_waits_after_it()
    {
        using (var before = new TestBackend(_folder.Path))
        {
            var player = new ClanPlayer(before, "abc");
            player.Join(1);
            Assert.Equal(200, player.AskForEnergy(1).Status);
        }
        using (var store = new Storage.Database(Path.Combine(_folder.Path, "backend.db")))
        {
            store.Run($"""
                ALTER TABLE users DROP COLUMN last_ask; ALTER TABLE users DROP COLUMN news_day; ALTER TABLE users DROP COLUMN news;
                PRAGMA user_version=8;
                """);
        }

        using var backend = new TestBackend(_folder.Path);
        Assert.Equal("forbidden", new ClanPlayer(backend, "abc").AskForEnergy(1).ErrorCode);
        Assert.Single(Directory.GetFiles(_folder.Path, "copy-*-form-8.db"));
    }

    [Fact]
    public void A_store_that_cant_be_read_is_put_aside_and_nobody_is_kept_from_playing()
    {
        using (var before = new TestBackend(_folder.Path)) before.AddPlayer("abc");
        File.WriteAllText(Path.Combine(_folder.Path, "backend.db"), string.Concat(Enumerable.Repeat("damaged ", 1000)));

        using var backend = new TestBackend(_folder.Path);
        Assert.Equal("1579834423.isle", backend.AddPlayer("abc").Id);
        Assert.Single(Directory.GetFiles(_folder.Path, "*unreadable*"));
        Assert.Contains(backend.Log, line => line.Contains("put aside", StringComparison.Ordinal));
    }

    [Fact]
    public void Three_daily_copies_are_kept()
    {
        using var backend = new TestBackend(_folder.Path);
        for (var hour = 0; hour < 24 * 5; hour++)
        {
            backend.KeepHouse();
            backend.Clock.Advance(3600);
        }
        Assert.Equal(3, Directory.GetFiles(_folder.Path, "copy-*.db").Length);
    }

    [Fact]
    public void Only_the_owner_can_read_the_files()
    {
        if (OperatingSystem.IsWindows()) return; // there, folders of a user are closed to others by themselves
        using var backend = new TestBackend(_folder.Path);
        backend.AddPlayer("abc");
        backend.KeepHouse();
        foreach (var file in Directory.GetFiles(_folder.Path))
            Assert.Equal(UnixFileMode.UserRead | UnixFileMode.UserWrite, File.GetUnixFileMode(file));
    }

    [Fact]
    public void The_log_names_no_player_and_no_secret()
    {
        using var backend = new TestBackend(_folder.Path);
        var player = backend.AddPlayer("abc");
        player.Patch("Event", new { op = "replace", path = "/a", value = "word of the player" });
        player.Get($"{TestBackend.App}/data/Common?users={player.Id}");
        backend.Send("POST", "/oauth2/token", body: "{abc");

        var log = string.Join('\n', backend.Log);
        Assert.Contains("PATCH /apps/{app}/users/{me}/data/{keyword} 200", log);
        string[] secrets = ["abc", player.Id.Split('.')[0], player.Token, backend.Access.ClientSecret, backend.Access.IdentitySecret, "word of the player"];
        Assert.All(secrets, secret => Assert.DoesNotContain(secret, log));
    }
}
