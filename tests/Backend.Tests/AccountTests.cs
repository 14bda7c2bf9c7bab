/*
 * Checks how accounts are created, proven, shut, deleted and shown, through requests to a backend
 * in the test process. Most tests use the shared backend of the instance. Those that must restart
 * a backend, damage its files or read its tables put one on a folder of their own and open the
 * database there with OpenStore.
 */
using System.Runtime.CompilerServices;
using BrindleCove.Backend.Accounts;
using BrindleCove.Backend.Storage;

namespace BrindleCove.Backend.Tests;

public sealed class AccountTests : IDisposable
{
    /// <summary>
    /// The test framework makes a new instance for each test case, so none sees the players of
    /// another.
    /// </summary>
    private readonly TestBackend _backend = new();

    public void Dispose() => _backend.Dispose();

    [Fact]
    public void A_player_gets_the_same_id_even_from_an_empty_store()
    {
        // The number comes from the name: a second backend that knows nothing of the first gives
        // "abc" the same one.
        Assert.Equal("1579834423.isle", _backend.AddPlayer("abc").Id);

        using var lost = new TestBackend();
        Assert.Equal("1579834423.isle", lost.AddPlayer("abc").Id);
        // A player whom the backend doesn't know gets 404; a known one with a bad proof gets 403,
        // as tested below.
        Assert.Equal(404, lost.RequestToken("somebody").Status);
    }

    [Fact]
    public void A_number_that_somebody_has_already_is_passed_over()
    {
        using var folder = new TestFolder();
        using var backend = new TestBackend(folder.Path);
        // Takes the number that "abc" would get, so the player receives the next one, 1579834424.
        // The store is closed again before the backend writes.
        using (var store = OpenStore(folder)) store.Run($"INSERT INTO users(num, created) VALUES(1579834423, 1)");

        Assert.Equal("1579834424.isle", backend.AddPlayer("abc").Id);
        // Counting on doesn't reach 2,147,483,647 but starts over at 100,000.
        Assert.Equal(100_000, AppUserId.After(2_147_483_646)); // the last number that the game can keep
    }

    [Fact]
    public void A_known_player_is_given_back_only_when_asked_for()
    {
        var created = _backend.CreateUser("abc");
        // A new player's answer has no "crs". Only a request with crm 1 gets an existing player
        // back, marked by 2000 in that field; without it the answer is 409.
        Assert.False(created.Data.AsObject().ContainsKey("crs"));
        Assert.Equal(409, _backend.CreateUser("abc").Status);
        var givenBack = _backend.CreateUser("abc", crm: 1);
        Assert.Equal((2000, created.Text("appuid")), (givenBack.Data["crs"]!.GetValue<int>(), givenBack.Text("appuid")));
    }

    [Fact]
    public void Nobody_logs_in_without_proof()
    {
        _backend.AddPlayer("abc");
        var proof = _backend.Prove("abc");
        // In each of these one thing is wrong: the secret, whose proof it is, a letter too many in
        // front, four too few at the end, or no proof at all. The answer is the same for all, so
        // it doesn't tell which.
        var refused = new[]
        {
            _backend.RequestToken("abc", secret: "wrong"),
            _backend.RequestToken("abc", credential: _backend.Prove("other")),
            _backend.RequestToken("abc", credential: "x" + proof),
            _backend.RequestToken("abc", credential: proof[..^4]),
            _backend.RequestToken("abc", credential: ""),
        };
        Assert.All(refused, answer => Assert.Equal((403, "invalid-credentials"), (answer.Status, answer.ErrorCode)));
    }

    [Theory]
    [InlineData("""{"user_id":"abc","user_id":"abc"}""")]
    [InlineData("""{"user_id":"abc","algorithm":"\ud800"}""")]
    [InlineData("""["abc"]""")]
    [InlineData("nonsense")]
    public void A_signed_identity_that_can_not_be_read_is_no_proof(string identity)
    {
        // The backend's own helper signs the text, so the refusal must come from reading it: a
        // name given twice, half of a surrogate pair, a list instead of an object, and no JSON.
        _backend.AddPlayer("abc");
        var answer = _backend.RequestToken("abc", credential: _backend.Sign(identity));
        Assert.Equal((403, "invalid-credentials"), (answer.Status, answer.ErrorCode));
    }

    [Theory]
    [InlineData("banned", "account-suspended")]
    [InlineData("locked", "account-locked")]
    public void An_account_that_was_shut_says_why_and_can_be_opened_again(string state, string errorCode)
    {
        var player = _backend.AddPlayer("abc");
        Assert.True(_backend.Change(player.Id, state));
        // The token from before the change is refused with 401, which gives no reason; only the
        // new login tells it with 403.
        Assert.Equal(401, player.Get(player.Me + "/data").Status); // their game logs in anew, and hears it
        var answer = _backend.RequestToken("abc");
        Assert.Equal((403, errorCode), (answer.Status, answer.ErrorCode));
        var other = _backend.AddPlayer("other"); // nor does their device come in as somebody else
        // Here a player in good standing offers the proof of the shut account, and gets the code
        // of that account.
        Assert.Equal(errorCode, other.Do("POST", other.Me + "/vendorusers/merge",
            new { uvid = "abc", vid = "anon", credentials = _backend.Prove("abc") }).ErrorCode);

        // Opening can set a role at the same time; "sut" in the details then shows it.
        Assert.True(_backend.Change(player.Id, "active", "staff"));
        player = _backend.LogIn("abc");
        Assert.Equal("staff", player.Get(player.Me + "/details").Data["apps"]![0]!["sut"]!.GetValue<string>());

        player.Do("POST", player.Me + "/self-opt-out", new { });
        // After the player has deleted themselves the state can't be changed, which is told by
        // false. "deleted" isn't a state that can be set from here at all, so it throws.
        Assert.False(_backend.Change(player.Id, "active"));
        Assert.Throws<ArgumentException>(() => _backend.Change(player.Id, "deleted"));
    }

    [Fact]
    public void A_player_who_deletes_themselves_is_forgotten_and_can_not_come_back()
    {
        using var folder = new TestFolder();
        using var backend = new TestBackend(folder.Path);
        var (player, other) = (backend.AddPlayer("abc"), backend.AddPlayer("other"));
        foreach (var somebody in (TestPlayer[])[player, other])
            backend.Send("PUT", somebody.Me + "/tmpdata/gifts", somebody.Token, new { value = "x" });

        // The refused attempt with the other player's token comes first: after the real deletion
        // it would no longer show that ownership is checked.
        Assert.Equal(403, backend.Send("POST", player.Me + "/self-opt-out", other.Token, new { }).Status);
        Assert.Equal(200, backend.Send("POST", player.Me + "/self-opt-out", player.Token, new { }).Status);

        Assert.Equal(401, player.Get(player.Me + "/details").Status);
        // Not 404, as for somebody unknown: the backend still knows that this player was deleted.
        Assert.Equal(451, backend.RequestToken("abc").Status);
        Assert.Equal(200, other.Get(other.Me + "/tmpdata/gifts").Status);
        Assert.False(backend.Give(player.Id, new Messages.SupportGift("", [])));
        using var store = OpenStore(folder);
        // Both players had stored one slot, and the one of the other player remains.
        // count(uvid_enc) skips nulls, so 0 means that no value is left there, even though the row
        // of the identity stays.
        Assert.Equal((1, 0), (store.Value<long>($"SELECT count(*) FROM slots"),
            store.Value<long>($"SELECT count(uvid_enc) FROM identities WHERE num=1579834423")));
    }

    [Fact]
    public void Of_a_deleted_player_only_purchases_stay_and_what_shuts_them_out()
    {
        using var folder = new TestFolder();
        using var backend = new TestBackend(folder.Path);
        // The last request below joins contest 1000144, which is possible only while it runs.
        backend.Clock.MoveTo(1_791_190_800); // a contest runs
        var player = new ClanPlayer(backend, "abc");
        Assert.True(backend.Give(player.Id, new Messages.SupportGift("", [])));
        // These fill the tables that are listed next. If one of them failed, its table would be
        // empty from the start and the check after the deletion would prove nothing.
        Assert.All([
            player.Join(1),
            player.Say(1, "Good morning"),
            player.AskForEnergy(1),
            player.Send("PUT", player.Me + "/tmpdata/gifts", new { value = "x" }, requestId: "1"),
            player.Send("POST", player.Me + "/orders", new { packageId = 101, vendorId = "google" }),
            player.Send("POST", player.Me + "/questions", new { text = "Where is the mill?" }),
            player.Send("POST", $"{TestBackend.App}/auxiliaries/af/users/{player.Id}", new { auxuid = "x" }),
            player.Send("POST", $"{TestBackend.App}/events/1000144/users", new { memberId = player.Id }),
        ], answer => Assert.Equal(200, answer.Status));

        using var store = OpenStore(folder);
        // A new table that keeps a player's number shows up here as soon as one of the requests
        // above writes to it, and must then be cleared on deletion, too.
        Assert.Equal(
            [
                "auxiliaries", "clan_errands", "clan_helps", "clan_members", "clan_messages", "documents", "event_members", "identities",
                "messages", "orders", "questions", "replays", "slots", "tokens", "users",
            ], TablesWithThem());
        Assert.Equal(200, player.Send("POST", player.Me + "/self-opt-out", new { }).Status);
        Assert.Equal(["identities", "orders", "users"], TablesWithThem());

        // Searches every column of every table for the player's number, the part of the id before
        // the dot, also in the middle of a longer text. The doubled braces leave {0} in the
        // finished string, so the number is handed over as an argument, while table and column
        // names become part of the statement. Sorting by table gives the order that the expected
        // lists have.
        IEnumerable<string> TablesWithThem() => store
            .Rows($"SELECT t.name, c.name FROM sqlite_schema t JOIN pragma_table_info(t.name) c WHERE t.type='table' ORDER BY 1",
                row => (Table: row.GetString(0), Column: row.GetString(1)))
            .Where(place => store.Value<long>(FormattableStringFactory.Create(
                $"SELECT count(*) FROM \"{place.Table}\" WHERE instr(\"{place.Column}\", {{0}})", player.Id.Split('.')[0])) > 0)
            .Select(place => place.Table).Distinct();
    }

    [Fact]
    public void The_energy_that_deleted_players_gave_stays_and_no_longer_tells_from_whom_it_came()
    {
        var (asking, first, second) = (new ClanPlayer(_backend, "abc"), new ClanPlayer(_backend, "def"), new ClanPlayer(_backend, "ghi"));
        foreach (var player in (ClanPlayer[])[asking, first, second]) player.Join(1);
        var request = asking.AskForEnergy(1).Data["id"]!.ToString();
        // Eight is more than a member may give without force=1.
        foreach (var player in (ClanPlayer[])[first, second])
            Assert.Equal(200, player.Send("PUT", $"1/counters/{request}/tasks/0/progress?force=1", new { value = 8 }).Status);

        foreach (var player in (ClanPlayer[])[first, second]) player.Send("POST", player.Me + "/self-opt-out", new { });
        var task = asking.Get("1/counters?_limit=200").Data.AsArray().Single(help => help!["id"]!.ToString() == request)!["tasks"]![0]!;
        // Two helpers gave 8 each, and the sum of 16 outlasts both.
        Assert.Equal(16, task["current"]!.GetValue<int>());
        // The keys end with the id of the helper, hence the comparison of the endings.
        Assert.All(task["actors"]!.AsObject(), actor => Assert.False(actor.Key.EndsWith(first.Id) || actor.Key.EndsWith(second.Id)));
    }

    [Fact]
    public void A_token_counts_for_an_hour_and_for_its_owner_only()
    {
        var player = _backend.AddPlayer("abc");
        var other = _backend.AddPlayer("other");
        string[] own = ["/details", "/data", "/tmpdata/session", "/messages", "/clan", "/clans/requests"];

        // Reading with a foreign token is tested for all of these but /data; for /data it is
        // writing, in the next line.
        Assert.All(own.Except(["/data"]), road => Assert.Equal(403, other.Get(player.Me + road).Status));
        Assert.Equal(403, _backend.Send("PATCH", player.Me + "/data/Common", other.Token, "[]").Status);
        Assert.Equal(403, _backend.Send("PUT", player.Me + "/tmpdata/session", other.Token, new { value = "x" }).Status);
        Assert.Equal(403,
            _backend.Send("POST", $"{TestBackend.App}/auxiliaries/af/users/{player.Id}", other.Token, new { auxuid = "x" }).Status);
        Assert.Equal("x", player.Do("POST", $"{TestBackend.App}/auxiliaries/af/users/{player.Id}", new { auxuid = "x" }).Text("auxuid"));
        // A valid token that belongs to no player gets 403; no token or an invented one gets 401.
        Assert.Equal(403, _backend.Send("GET", player.Me + "/data", _backend.RequestToken().Text("access_token")).Status);
        Assert.Equal(401, _backend.Send("GET", player.Me + "/data").Status);
        Assert.Equal(401, _backend.Send("GET", player.Me + "/data", "guess").Status);

        // The token still counts after 3,599 seconds, also when the backend has tidied up in
        // between, and no longer after 3,600.
        _backend.Clock.Advance(3599);
        _backend.KeepHouse();
        Assert.Equal(200, player.Get(player.Me + "/data").Status);
        _backend.Clock.Advance(1);
        Assert.Equal(401, player.Get(player.Me + "/data").Status);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Details_show_the_identity_to_its_owner_also_after_the_secrets_were_lost(bool isDamaged)
    {
        using var folder = new TestFolder();
        // Closed before its files are touched, so that the next backend has to read them anew.
        using (var before = new TestBackend(folder.Path)) before.AddPlayer("abc");
        var secrets = Path.Combine(folder.Path, "secrets.json");
        // The byte 0xff occurs in no valid UTF-8, so the file keeps its length but can't be read
        // as text any more.
        if (isDamaged)
            File.WriteAllBytes(secrets, [.. File.ReadAllBytes(secrets).Select((letter, place) => place == 20 ? (byte)0xff : letter)]);
        else File.Delete(secrets);

        using var backend = new TestBackend(folder.Path);
        // The player logs in before the details are read, so the backend has seen their identity
        // again since the loss.
        var player = backend.LogIn("abc");
        var details = player.Get(player.Me + "/details").Data;
        Assert.Equal("abc.anon", details["vendors"]![0]!["vuid"]!.GetValue<string>());
        Assert.Equal(player.Id, details["apps"]![0]!["appuid"]!.GetValue<string>());
        Assert.Empty(details["apps"]![0]!["dvc"]!.AsArray());
    }

    /// <summary>
    /// A second connection to the file that the backend uses, also while that runs. The caller
    /// closes it.
    /// </summary>
    private static Database OpenStore(TestFolder folder) => new(Path.Combine(folder.Path, "backend.db"));
}
