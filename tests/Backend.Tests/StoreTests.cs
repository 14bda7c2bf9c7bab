/*
 * Tests what becomes of the store over restarts, updates, damage, simultaneous starts and the
 * deletion of players. The usual pattern is to let one TestBackend work in a folder and dispose
 * it, then to change the files behind its back and open a second one on the same folder. KeepHouse
 * stands for the regular housekeeping that makes the copies and catches up on what was left
 * undone. Where the files themselves matter, ReadAll searches their bytes for words that must or
 * must not be there.
 */
using System.Globalization;
using System.Text;
using System.Text.Json.Nodes;
using BrindleCove.Backend.Storage;

namespace BrindleCove.Backend.Tests;

public sealed class StoreTests : IDisposable
{
    /// <summary>
    /// 8000 characters of plain text, which SQLite can't take for a database as the header is
    /// missing.
    /// </summary>
    private static readonly string Nonsense = string.Concat(Enumerable.Repeat("damaged ", 1000));

    private readonly TestFolder _folder = new();

    public void Dispose() => _folder.Dispose();

    [Fact]
    public void Players_and_their_saves_are_there_after_a_restart()
    {
        using (var before = new TestBackend(_folder.Path))
            before.AddPlayer("abc").Patch("Event", new { op = "replace", path = "/a", value = 1 });

        // LogIn, not AddPlayer: the player has to be known from the files.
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
            // Takes the store back to form 8 by removing what later forms have added. SQLite keeps
            // user_version in the file, and the next backend goes by it to bring the store up to
            // date. The time of the last request is lost with last_ask and must be found again
            // from the request itself.
            store.Run($"""
                ALTER TABLE users DROP COLUMN last_ask; ALTER TABLE users DROP COLUMN news_day; ALTER TABLE users DROP COLUMN news;
                ALTER TABLE tokens DROP COLUMN vid; ALTER TABLE clan_deeds DROP COLUMN report; DROP TABLE clan_message_lines;
                ALTER TABLE clan_lines ADD COLUMN mid INTEGER NOT NULL DEFAULT 0; ALTER TABLE clan_messages DROP COLUMN about;
                PRAGMA user_version=8;
                """);
        }

        using var backend = new TestBackend(_folder.Path);
        // Were the earlier request forgotten in the update, this one would be answered with 200
        // again.
        Assert.Equal("forbidden", new ClanPlayer(backend, "abc").AskForEnergy(1).ErrorCode);
        // The store is copied before it is changed, with the old form's number in the name.
        Assert.Single(Directory.GetFiles(_folder.Path, "copy-*-form-8.db"));
    }

    [Theory]
    [InlineData("damaged", 0, 3)]
    [InlineData("half", 0, 3)]
    [InlineData("empty", 0, 3)]
    [InlineData("gone", 0, 3)]
    [InlineData("gone but for its log", 0, 3)]
    [InlineData("damaged", 1, 2)]
    [InlineData("damaged", 3, null)]
    public void A_lost_store_begins_with_the_newest_copy_that_can_be_read(string damage, int damagedCopies, int? day)
    {
        var store = Path.Combine(_folder.Path, "backend.db");
        Assert.False(Store.IsIn(_folder.Path));
        string name;
        using (var before = new TestBackend(_folder.Path))
        {
            before.AddPlayer("abc");
            // Each round stores the day's number and then copies it. Counted from the start, the
            // copies are made on days 0, 1, 2001 and 2, so the third has the latest date although
            // the fourth is the newest. Expecting 3 below, and 2 when the newest copy is damaged,
            // shows that the order of making counts and not the date.
            for (var today = 0; today <= 3; today++)
            {
                before.LogIn("abc").Patch("Event", new { op = "replace", path = "/day", value = today });
                before.KeepHouse();

                // The second day a clock is years ahead. Its copy mustn't pass for the newest.
                before.Clock.Advance(today == 1 ? 2000 * 86_400 : today == 2 ? -1999 * 86_400 : 86_400);
            }
            name = before.LogIn("abc").Get(TestBackend.App + "/settings").Text("StoreName");
            File.Copy(store + "-wal", store + ".log"); // a clean end would take it along
        }
        // A number stands before the date in the names, so going down by name begins with the
        // newest copy. That many are made unreadable.
        foreach (var copy in Directory.GetFiles(_folder.Path, "copy-*").OrderDescending().Take(damagedCopies))
            File.WriteAllText(copy, Nonsense);
        // "gone" covers both cases without a store. "half" overwrites the second 4096 bytes of
        // each 8192 and leaves the beginning intact, so the file still looks like a database and
        // the damage shows only further in. "empty" leaves a file of no bytes, and "damaged" one
        // of plain text.
        if (damage.StartsWith("gone", StringComparison.Ordinal)) File.Delete(store);
        else File.WriteAllBytes(store, damage == "empty" ? [] : damage == "half" ? [.. File.ReadAllBytes(store)
            .Select((letter, place) => place % 8192 < 4096 ? letter : (byte)7)] : Encoding.UTF8.GetBytes(Nonsense));
        // Only the write-ahead log is left. SQLite takes a log beside a store for a part of it, so
        // this one mustn't get mixed up with the copy that is put in place.
        if (damage.EndsWith("log", StringComparison.Ordinal)) File.Move(store + ".log", store + "-wal");

        Assert.True(Store.IsIn(_folder.Path)); // so that commands don't refuse it either
        using var backend = new TestBackend(_folder.Path);
        // The same id in each case, even where no copy can be read and the store begins empty.
        Assert.Equal("1579834423.isle", backend.AddPlayer("abc").Id);
        var found = backend.LogIn("abc");
        Assert.Equal(day, found.Get(found.Me + "/data").Data["Event"]?["day"]!.GetValue<int>());
        // An unreadable store is set aside under a new name, not deleted. One that is gone leaves
        // nothing to set aside.
        Assert.Equal(damage.StartsWith("gone", StringComparison.Ordinal) ? 0 : 1, Directory.GetFiles(_folder.Path, "*unreadable*").Length);
        var settings = found.Get(TestBackend.App + "/settings");
        Assert.NotEqual(name, settings.Text("StoreName")); // by that games see that something is missing
        // Tells games whether the new store began with a copy or with nothing.
        Assert.Equal(day == null ? "false" : "true", settings.Text("IsStoreCopied"));
    }

    /// <summary>A game that still knows the lost one by its number would take the new one for it.</summary>
    [Theory]
    [InlineData(true, false)]
    [InlineData(true, true)]
    [InlineData(false, false)]
    public void No_order_gets_the_number_of_one_that_was_lost_with_the_store(bool hasCopy, bool isPutBackByHand)
    {
        int lost;
        var store = Path.Combine(_folder.Path, "backend.db");
        var clock = new ManualTime();
        using (var before = new TestBackend(_folder.Path, clock))
        {
            before.AddPlayer("abc");
            // Made before the orders, so the copy knows nothing of their numbers.
            if (hasCopy) before.KeepHouse();
            // The highest number of three orders, which the new store has to exceed.
            lost = Enumerable.Range(0, 3).Max(_ => Order(before));
        }
        // Moving the only copy into place leaves a store that can be read and no sign of a loss
        // but its age. The other way the store is missing, and the backend has to find the copy,
        // if there is one, by itself.
        if (isPutBackByHand) File.Move(Directory.GetFiles(_folder.Path, "copy-*").Single(), store, overwrite: true);
        else File.Delete(store);

        clock.Advance(3600);
        string name;
        using (var backend = new TestBackend(_folder.Path, clock))
        {
            backend.AddPlayer("abc");
            // Greater, not just different, so that none of the three lost numbers comes again.
            Assert.True(Order(backend) > lost);
            name = NameOf(backend);
        }
        using var next = new TestBackend(_folder.Path, clock);
        // A store gets a new name when something was lost. This plain restart must keep it.
        Assert.Equal(name, NameOf(next)); // nothing is missing there

        static string NameOf(TestBackend backend) => backend.LogIn("abc").Get(TestBackend.App + "/settings").Text("StoreName");

        static int Order(TestBackend backend)
        {
            var player = backend.LogIn("abc");
            return player.Do("POST", player.Me + "/orders", new { packageId = 101, vendorId = "google" }).Data["id"]!.GetValue<int>();
        }
    }

    /// <summary>Their save bears it, and so do all files of theirs.</summary>
    [Fact]
    public void A_player_whom_the_store_has_lost_keeps_their_number()
    {
        using var backend = new TestBackend(_folder.Path);
        var taken = backend.AddPlayer("first").Id;
        // The number is free, so the wish is granted. The next two ask for one that is taken, once
        // by such a wish and once by an ordinary player, and get another.
        Assert.Equal("1234567.isle", Create("abc", 1234567));
        Assert.NotEqual("1234567.isle", Create("def", 1234567));
        Assert.NotEqual(taken, Create("ghi", long.Parse(taken.Split('.')[0], CultureInfo.InvariantCulture)));
        Assert.NotEqual("7.isle", Create("jkl", 7)); // a neighbour's

        // Registers a new player who names the number they had before. The id is read after a
        // fresh login, so it is the one that was stored.
        string Create(string uvid, long formerId)
        {
            backend.Send("POST", TestBackend.App + "/users", backend.RequestToken().Text("access_token"),
                new { uvid, vid = "anon", credentials = backend.Prove(uvid), offlineId = formerId });
            return backend.LogIn(uvid).Id;
        }
    }

    [Fact]
    public void Backends_that_begin_at_once_share_their_secrets()
    {
        // This folder doesn't exist yet, so that the threads below also compete in making it.
        var options = new BackendOptions { StoreFolder = Path.Combine(_folder.Path, "new") };
        Assert.Null(BackendAccess.Find("http://test", options)); // a game that only looks for them draws none
        // Sixteen threads are demanded, as PLINQ would otherwise take a number that depends on the
        // machine. Whoever comes second must take over the secrets of the first and not write
        // their own over them.
        var secrets = Enumerable.Range(0, 16).AsParallel().WithDegreeOfParallelism(16)
            .Select(_ => BackendSecrets.LoadOrMake(options.StoreFolder)).ToList();
        Assert.Single(secrets.Distinct());
        Assert.Equal(secrets[0].ClientSecret, BackendAccess.Find("http://test", options)!.ClientSecret);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Backends_that_begin_at_once_share_their_store(bool hasCopy)
    {
        // This backend makes the secrets and the store, and a copy in just one of the cases. The
        // store is then deleted, so the threads below must begin one from the copy or from
        // nothing.
        using (var before = new TestBackend(_folder.Path))
            if (hasCopy) before.KeepHouse();
        File.Delete(Path.Combine(_folder.Path, "backend.db"));
        // Each thread opens the store and reads its name. A store begun anew gets a new name, so a
        // single name means that the threads share one store.
        var names = Enumerable.Range(0, 16).AsParallel().WithDegreeOfParallelism(16).Select(_ =>
        {
            using var store = Store.Open(_folder.Path, TimeProvider.System, null);
            return StoreHistory.Settings(store).First().Value;
        }).ToList();
        Assert.Single(names.Distinct());
    }

    [Fact]
    public void Three_daily_copies_are_kept()
    {
        // The name fits the pattern counted at the end, so three files there also mean that this
        // remnant is gone.
        File.WriteAllText(Path.Combine(_folder.Path, "copy-n000001-2020-01-01.db.new"), Nonsense); // the power went while it was made
        using var backend = new TestBackend(_folder.Path);
        // 120 hourly rounds over five days: neither the repetitions within a day nor the older
        // days may leave more than three copies.
        for (var hour = 0; hour < 24 * 5; hour++)
        {
            backend.KeepHouse();
            backend.Clock.Advance(3600);
        }
        Assert.Equal(3, Directory.GetFiles(_folder.Path, "copy-*").Length);
    }

    [Fact]
    public void Whoever_is_deleted_goes_from_the_files_too_and_the_others_stay_there()
    {
        using (var before = new TestBackend(_folder.Path))
        {
            before.AddPlayer("other").Patch("Event", new { op = "replace", path = "/a", value = "Others" });
            var player = before.AddPlayer("abc");
            player.Patch("Event", new { op = "replace", path = "/a", value = "Mine" });
            before.KeepHouse();
            // Three kinds of remnants that may hold a player's data: a store set aside, one that
            // was being written anew and an unfinished copy.
            foreach (var rest in (string[])["backend.db.unreadable-20200101000000", "backend.db.7.new", "copy-n000009-2020-01-01.db.new"])
                File.WriteAllText(Path.Combine(_folder.Path, rest), "Mine"); // the power went while it was made
            Assert.Equal(200, player.Do("POST", player.Me + "/self-opt-out").Status);
            // A failure in clearing the files would be told of in the log, while the player's
            // request succeeds all the same.
            Assert.DoesNotContain(before.Log, line => line.Contains("housekeeping", StringComparison.Ordinal));
            // Looked at while the backend still runs, so the write-ahead log is searched as well.
            foreach (var file in Directory.GetFiles(_folder.Path))
                Assert.DoesNotContain("Mine", ReadAll(file), StringComparison.Ordinal);
        }

        Assert.Empty(Directory.GetFiles(_folder.Path, "*unreadable*"));
        // Deleting the copy would also remove the player, but the others would then lose theirs.
        // So one has to be there, with the one word and without the other.
        var copy = File.ReadAllText(Assert.Single(Directory.GetFiles(_folder.Path, "copy-*")));
        Assert.Equal((true, false), (copy.Contains("Others", StringComparison.Ordinal), copy.Contains("Mine", StringComparison.Ordinal)));

        // Makes the next backend begin with the copy, which must not bring the deleted player
        // back.
        File.Delete(Path.Combine(_folder.Path, "backend.db"));
        using var backend = new TestBackend(_folder.Path);
        Assert.NotEqual(200, backend.RequestToken("abc").Status);
        Assert.Equal(200, backend.RequestToken("other").Status);
    }

    [Fact]
    public void The_page_of_whoever_is_deleted_goes_from_the_files_too()
    {
        string page;
        using (var before = new TestBackend(_folder.Path))
        {
            var player = before.AddPlayer("abc");
            var opened = player.Do("POST", TestBackend.App + "/harbourbook/pages", new { });
            page = opened.Text("id");
            // Adds the page to the player as a second identity, with the page's token as proof.
            var identity = new { uvid = page, vid = "ggs", credentials = opened.Text("token"), vat = 0 };
            Assert.Equal(200, player.Do("PUT", player.Me + "/vendorusers", identity).Status);
            // Shows first that the page's id can be found in the files at all. Otherwise its
            // absence after the deletion would prove nothing.
            Assert.Contains(Directory.GetFiles(_folder.Path), IsTold);
            Assert.Equal(200, player.Do("POST", player.Me + "/self-opt-out").Status);
            Assert.DoesNotContain(Directory.GetFiles(_folder.Path), IsTold);
        }

        // The player is already gone, so no deletion will come across this row. KeepHouse has to
        // find it.
        using (var store = new Storage.Database(Path.Combine(_folder.Path, "backend.db")))
            store.Run($"INSERT INTO book_pages(id, opened) VALUES({page}, 1)"); // as earlier versions have left it
        using var backend = new TestBackend(_folder.Path);
        backend.KeepHouse();
        Assert.DoesNotContain(Directory.GetFiles(_folder.Path), IsTold);

        bool IsTold(string file) => ReadAll(file).Contains(page, StringComparison.Ordinal);
    }

    [Fact]
    public void Whoever_is_deleted_while_another_process_reads_the_store_goes_from_its_files_later()
    {
        using var backend = new TestBackend(_folder.Path);
        var player = backend.AddPlayer("abc");
        player.Patch("Event", new { op = "replace", path = "/a", value = "Mine" });
        using (var reader = new Storage.Database(Path.Combine(_folder.Path, "backend.db")))
        {
            // In SQLite a plain BEGIN takes no lock yet. Only the query below starts the read,
            // which holds on to the old state until the connection is closed.
            reader.Run($"BEGIN");
            reader.Value<long>($"SELECT count(*) FROM users");
            Assert.Equal(200, player.Do("POST", player.Me + "/self-opt-out").Status);
        }
        // The old content can't leave the files while somebody reads it, so it is still there
        // after the request. The next KeepHouse, with the reader gone, has to finish the work.
        Assert.Contains(Directory.GetFiles(_folder.Path, "backend.db*"), IsTold);
        backend.KeepHouse();
        Assert.DoesNotContain(Directory.GetFiles(_folder.Path, "backend.db*"), IsTold);

        static bool IsTold(string file) => ReadAll(file).Contains("Mine", StringComparison.Ordinal);
    }

    /// <summary>As on a full disk, which takes neither a copy nor a store that is written anew.</summary>
    [Fact]
    public void Whoever_is_deleted_goes_from_the_files_after_the_next_start_if_it_could_not_be_done_before()
    {
        using (var before = new TestBackend(_folder.Path))
        {
            var player = before.AddPlayer("abc");
            player.Patch("Event", new { op = "replace", path = "/a", value = "Mine" });
            // The name under which the next copy would be written. A folder in that place makes
            // the attempt fail.
            var obstacle = Path.Combine(_folder.Path, $"copy-n000001-{before.Clock.Day()}.db.new");
            Directory.CreateDirectory(obstacle);
            Assert.Equal(200, player.Do("POST", player.Me + "/self-opt-out").Status);
            // Taken away only after the request, so that the second backend finds the way free.
            Directory.Delete(obstacle);
        }
        var store = Path.Combine(_folder.Path, "backend.db");
        // Proves that the deletion was left unfinished. What remains to be done must therefore be
        // known after the restart.
        Assert.Contains("Mine", ReadAll(store), StringComparison.Ordinal);

        using var backend = new TestBackend(_folder.Path);
        backend.KeepHouse();
        Assert.DoesNotContain("Mine", ReadAll(store), StringComparison.Ordinal);
    }

    [Fact]
    public void A_copy_that_cannot_be_made_is_told_of_and_old_records_go_all_the_same()
    {
        using var backend = new TestBackend(_folder.Path);
        // A record old enough to be removed by the same housekeeping whose copy is about to fail.
        var record = Path.Combine(Directory.CreateDirectory(Path.Combine(_folder.Path, "logs")).FullName, "dev-2020-01-01.jsonl");
        File.WriteAllText(record, "");
        Directory.CreateDirectory(Path.Combine(_folder.Path, $"copy-n000001-{backend.Clock.Day()}.db.new")); // in its way
        backend.KeepHouse();
        // One line in the log: the failed copy is told of once, and nothing else goes wrong.
        Assert.Contains("housekeeping", Assert.Single(backend.Log), StringComparison.Ordinal);
        Assert.False(File.Exists(record));
    }

    /// <summary>As on a full disk, which shows when all that a request has done is to be written.</summary>
    [Fact]
    public void What_could_not_be_stored_is_done_when_it_is_asked_again()
    {
        using var backend = new TestBackend(_folder.Path);
        var player = backend.AddPlayer("abc");
        using (var store = new Storage.Database(Path.Combine(_folder.Path, "backend.db")))
        {
            // No user has the number -1, and a deferred key is checked only at the commit. So the
            // order is written, the trigger adds the faulty row, and the whole request fails at
            // its end.
            store.Run($"CREATE TABLE full(num INTEGER REFERENCES users DEFERRABLE INITIALLY DEFERRED)");
            store.Run($"CREATE TRIGGER full_disk AFTER INSERT ON orders BEGIN INSERT INTO full VALUES(-1); END");
            Assert.Equal(500, Order().Status);
            store.Run($"DROP TRIGGER full_disk");
        }
        // Asked again under the same key, the backend must do the work now and not repeat the
        // answer 500. That the status can be set shows that the order is really there.
        Assert.Equal(200, player.Do("PUT", $"{player.Me}/orders/{Order().Data["id"]}", new { status = "Failed" }).Status);

        TestAnswer Order() =>
            backend.Send("POST", player.Me + "/orders", player.Token, new { packageId = 101, vendorId = "google" }, "same");
    }

    [Fact]
    public void Only_the_owner_can_read_the_files()
    {
        if (OperatingSystem.IsWindows()) return; // there, folders of a user are closed to others by themselves
        using var backend = new TestBackend(_folder.Path);
        backend.AddPlayer("abc");
        backend.KeepHouse();
        // Covers what the folder holds by then: the store, its copy and the other files beside
        // them must be open to their owner alone.
        foreach (var file in Directory.GetFiles(_folder.Path))
            Assert.Equal(UnixFileMode.UserRead | UnixFileMode.UserWrite, File.GetUnixFileMode(file));
    }

    /// <summary>Whoever knows the identity of a device is its player, and goods follow from the token of an order.</summary>
    [Fact]
    public void No_file_shows_what_a_game_logs_in_and_pays_with()
    {
        using var backend = new TestBackend(_folder.Path);
        var player = backend.AddPlayer("identity of a device");
        // Each of the four requests below gives an answer with a secret in it. The backend has to
        // be able to repeat that answer, yet its files may not show the secret.
        var details = new { requests = new[] { new { method = "GET", path = player.Me + "/details" } } };
        Assert.Contains("identity of a device", Send("POST", "/batch", details));
        var added = new { uvid = "that of another", vid = "anon", credentials = backend.Prove("that of another") };
        Assert.Contains("that of another", Send("PUT", player.Me + "/vendorusers", added));
        backend.AddPlayer("that of a third");
        var moved = new { uvid = "that of a third", vid = "anon", credentials = backend.Prove("that of a third") };
        Assert.Contains("that of a third", Send("POST", player.Me + "/vendorusers/merge", moved));
        var order = Send("POST", player.Me + "/orders", new { packageId = 101, vendorId = "google" });
        var token = JsonNode.Parse(order)!["data"]!["token"]!.GetValue<string>();

        string[] secrets = ["identity of a device", "that of another", "that of a third", token];
        // Read while the backend runs, so that the write-ahead log is there and is searched too.
        var files = string.Concat(Directory.GetFiles(_folder.Path, "backend.db*").Select(ReadAll));
        Assert.DoesNotContain(secrets, files.Contains);

        // Sent twice, as by a game that got no answer.
        string Send(string method, string road, object body)
        {
            // The road serves as the key of the request as well, so the second sending counts as a
            // repetition and must bring the same answer.
            var first = backend.Send(method, road, player.Token, body, road).Body.ToJsonString();
            Assert.Equal(first, backend.Send(method, road, player.Token, body, road).Body.ToJsonString());
            return first;
        }
    }

    [Fact]
    public void The_log_names_no_player_and_no_secret()
    {
        using var backend = new TestBackend(_folder.Path);
        var player = backend.AddPlayer("abc");
        player.Patch("Event", new { op = "replace", path = "/a", value = "word of the player" });
        player.Get($"{TestBackend.App}/data/Common?users={player.Id}");
        // A broken body, whose text must not get into the log with the error.
        backend.Send("POST", "/oauth2/token", body: "{abc");

        var log = string.Join('\n', backend.Log);
        // The log has the pattern of the road in place of the player's id and the keyword.
        Assert.Contains("PATCH /apps/{app}/users/{me}/data/{keyword} 200", log);
        // "abc" is both the player's identity and a part of the broken body, so the search covers
        // the two of them.
        string[] secrets = ["abc", player.Id.Split('.')[0], player.Token, backend.Access.ClientSecret, backend.Access.IdentitySecret,
            "word of the player"];
        Assert.All(secrets, secret => Assert.DoesNotContain(secret, log));
    }

    /// <summary>The backend has it open.</summary>
    private static string ReadAll(string path)
    {
        // Shares the file for writing too, since opening it would otherwise fail on Windows while
        // the backend writes.
        using var file = new FileStream(path, FileMode.Open, FileAccess.Read, FileShare.ReadWrite);
        // Latin-1 turns each byte into one character, so a binary file is read without loss and
        // plain words in it can be found.
        using var reader = new StreamReader(file, Encoding.Latin1);
        return reader.ReadToEnd();
    }
}
