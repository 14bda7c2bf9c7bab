/*
 * Players' games are reached here from other devices through the pages of a shared book. Open
 * yields a page's id and a token; Join ties that page to the account of the player as an identity
 * of the kind "ggs", LogIn enters the account with it, and Merge moves it to another account. The
 * tests hand the answer of Open from one helper to the next. The folder stays when Restart
 * replaces the backend, so pages and accounts have to come back from the store, and time moves
 * when a test advances the clock.
 */
using System.Text.Json.Nodes;

namespace BrindleCove.Backend.Tests;

public sealed class HarbourBookTests : IDisposable
{
    private const int Day = 86_400;
    private const string Pages = TestBackend.App + "/harbourbook/pages";

    private readonly TestFolder _folder = new();
    /// <summary>
    /// Restart puts another backend here, so a test has to read this field anew after it.
    /// </summary>
    private TestBackend _backend;

    public HarbourBookTests() => _backend = new TestBackend(_folder.Path);

    public void Dispose()
    {
        _backend.Dispose();
        _folder.Dispose();
    }

    [Fact]
    public void Two_players_change_places_and_each_finds_their_own_game()
    {
        var games = new Dictionary<string, string>();
        foreach (var name in new[] { "Maren", "Tobo" })
        {
            var player = _backend.AddPlayer(name);
            player.Patch("Common", new { op = "replace", path = "/na", value = name });
            var page = Open(player, null);
            Assert.Equal(404, LogIn(page).Status); // nobody's yet
            Assert.Equal(200, Join(player, page).Status);
            games.Add(name, page.Text("id"));
        }

        var device = _backend.LogIn("Maren");
        for (var i = 0; i < 10; i++)
        {
            // Rounds 0, 3, 6 and 9 begin with a new backend on the same store. The device logs in
            // after that, since a TestPlayer belongs to the backend it was made with.
            if (i % 3 == 0) Restart();
            device = _backend.LogIn(i % 2 == 0 ? "Maren" : "Tobo");
            var next = i % 2 == 0 ? "Tobo" : "Maren";
            var listed = Listed(device);
            Assert.Equal(["Maren", "Tobo"], listed.Select(page => page["data"]!["na"]!.GetValue<string>()).Order());
            Assert.Single(listed, page => page["mine"]!.GetValue<bool>());

            // The page leads to the other account. Of the identities with which devices play it, it shows only marks.
            _backend.Clock.Advance(60);
            // Opening a page by its id yields a token for it, and the login with that token gives
            // the uid and access token of the account behind it, here that of the player whose
            // turn is next.
            var login = LogIn(Open(device, games[next]));
            var other = new TestPlayer(_backend, login.Text("uid"), login.Text("access_token"));
            var details = other.Get(other.Me + "/details").Data;
            Assert.Equal([games[next] + ".ggs"], details["vendors"]!.AsArray().Select(vendor => vendor!["vuid"]!.GetValue<string>()));
            Assert.DoesNotContain(next + ".anon", details.ToJsonString(), StringComparison.Ordinal);
            Assert.Equal(_backend.LogIn(next).Get(other.Me + "/details").Data["marks"]!.ToJsonString(), details["marks"]!.ToJsonString());
            // A login by way of a page can read the game but can't delete the account. From the
            // player's own login the same request is accepted, as the test of the four pages
            // shows.
            Assert.Equal(403, other.Do("POST", other.Me + "/self-opt-out", new { }).Status);
            Assert.Equal(next, other.Get(other.Me + "/data").Data["Common"]!["na"]!.GetValue<string>());
            Assert.Equal(listed[0]["id"]!.GetValue<string>(), Listed(device)[0]["id"]!.GetValue<string>()); // it was only looked at so far
            // Now the account behind the page opens it itself, and that puts the page first in the
            // list. The opening by the other account above left the order as it was.
            Open(other, games[next]);
            Assert.Equal(games[next], Listed(device)[0]["id"]!.GetValue<string>());
        }
    }

    [Fact]
    public void A_page_outlives_the_preferences_and_the_secrets()
    {
        var player = _backend.AddPlayer("lost");
        var page = Open(player, null);
        Join(player, page);
        var marks = player.Get(player.Me + "/details").Data["marks"]!.ToJsonString();
        // The marks are taken before the secrets go, to be compared with those that the account
        // shows afterwards.
        LoseSecrets();

        var stranger = _backend.AddPlayer("new");
        var found = Assert.Single(Listed(stranger));
        Assert.Equal(403, LogIn(page).Status); // signed with what was lost
        // The list comes from the store and still knows the page. Opening it again gives a token
        // signed with the new secrets, which leads to the old account.
        var login = LogIn(Open(stranger, found["id"]!.GetValue<string>()));
        Assert.Equal(player.Id, login.Text("uid"));

        // By these their devices find what they keep beside the save, whether or not they have played since.
        Assert.Equal(marks, new TestPlayer(_backend, login.Text("uid"), login.Text("access_token"))
            .Get(player.Me + "/details").Data["marks"]!.ToJsonString());

        LoseSecrets();
        player = _backend.LogIn("lost");
        Assert.Contains(player.Get(player.Me + "/details").Data["vendors"]!.AsArray(),
            vendor => vendor!["vuid"]!.GetValue<string>() == page.Text("id") + ".ggs");
    }

    [Fact]
    public void The_book_has_four_pages_and_wastes_none()
    {
        for (var i = 0; i < 4; i++)
        {
            var player = _backend.AddPlayer("player" + i);
            // Eight openings for four players: if a page without a game kept its place, the book
            // would be full after the second player.
            Open(player, null); // the game is killed before it writes on it
            Assert.Equal(200, Join(player, Open(player, null)).Status);
        }

        var last = _backend.AddPlayer("last");
        Assert.Equal("book-full", Open(last, null).ErrorCode);
        // An id that the book doesn't know is answered with 404 even while the book is full.
        Assert.Equal(404, Open(last, "123456789012").Status);
        var gone = _backend.LogIn("player2");
        // Deleting an account takes its page out of the book, so three are left and a new one can
        // be opened.
        gone.Do("POST", gone.Me + "/self-opt-out", new { });
        Assert.Equal(3, Listed(last).Count);
        Assert.Equal(200, Open(last, null).Status);
    }

    [Fact]
    public void Two_games_that_want_a_new_page_at_once_get_one_each()
    {
        var (player, other) = (_backend.AddPlayer("abc"), _backend.AddPlayer("other"));
        // Both pages are open before either is joined. With the same id for both, the second Join
        // would get 409, as it does for a page that belongs to another account.
        var (page, next) = (Open(player, null), Open(other, null));
        Assert.Equal((200, 200), (Join(other, next).Status, Join(player, page).Status));
    }

    [Fact]
    public void An_identity_changes_hands_only_with_its_proof()
    {
        var (player, other) = (_backend.AddPlayer("abc"), _backend.AddPlayer("other"));
        var page = Open(player, null);
        Join(player, page);
        Assert.Equal("moved_vuids", Merge(player, page).Data.AsObject().First().Key); // it is theirs already
        Assert.Equal(409, Join(other, page).Status);
        // Four proofs that fail: a token with its first part replaced, the token of a page for
        // another identity, the proof of another name, and a good proof for a name that no account
        // has. The last gets 404 instead of 403.
        Assert.Equal(403, Merge(other, page.Text("id"), "x." + page.Text("token").Split('.')[1], "ggs").Status);
        Assert.Equal(403, Merge(other, "abc", page.Text("token"), "ggs").Status);
        Assert.Equal(403, Merge(other, "abc", _backend.Prove("other"), "anon").Status);
        Assert.Equal(404, Merge(other, "nobody", _backend.Prove("nobody"), "anon").Status);
        Assert.Equal(0, CountOrdersToStop());
        Begin("running");
        // The mark was written for 60 seconds and is long out of date after three days, yet its
        // game may still wake and must then be told to stop.
        for (var day = 0; day < 3; day++) // its machine sleeps from here on
        {
            _backend.Clock.Advance(Day);
            _backend.KeepHouse();
        }
        (player, other) = (_backend.LogIn("abc"), _backend.LogIn("other"));

        Assert.Equal($"{page.Text("id")}.ggs", Merge(other, page).Data["moved_vuids"]![0]!.GetValue<string>());
        Assert.Equal(other.Id, LogIn(page).Text("uid"));
        Assert.Equal(player.Id, _backend.LogIn("abc").Id); // their game is still there
        // The repeated request must not leave a second order, so the count below stays at 1.
        Merge(other, page); // they have had no answer, and ask again
        _backend.Clock.Advance(600);
        _backend.KeepHouse();
        // The same mark means the same running game, so the order stays. A different mark, as
        // "next" below, means that the game was started again, and the order is withdrawn.
        Begin("running"); // the game that has to stop wakes, and only writes its mark again
        Assert.Equal(1, CountOrdersToStop());
        Begin("next");
        Assert.Equal(0, CountOrdersToStop());
        Assert.Equal(403, player.Do("POST", other.Me + "/messages", new { exp = 100, type = "Session", message = new { } }).Status);

        var own = Open(player, null);
        Join(player, own);
        // An account can hold one page at most. Neither Merge nor Join may give it a second,
        // whether that page is another's or new.
        Assert.Equal(409, Merge(player, page).Status); // each has a page of their own
        Assert.Equal(409, Join(other, own).Status);
        Assert.Equal(409, Join(player, Open(player, null)).Status);

        // Both local functions use the player that the variable holds when they are called, so
        // after the new login they speak with that one.
        void Begin(string mark) => player.Do("PUT", player.Me + "/tmpdata/session", new { ttl = 60, value = mark });
        int CountOrdersToStop() => player.Get(player.Me + "/messages").Data.AsArray()
            .Count(letter => letter!["type"]!.GetValue<string>() == "Session");
    }

    [Fact]
    public void A_page_stands_behind_the_device_also_after_a_clock_was_set_back()
    {
        var player = _backend.AddPlayer("abc");
        _backend.Clock.Advance(-Day);
        // The page is joined a day before the account was made, by the clock. Sorted by time
        // alone, it would stand before the identity of the device.
        Join(player, Open(player, null));
        Assert.Equal("abc.anon", player.Get(player.Me + "/details").Data["vendors"]![0]!["vuid"]!.GetValue<string>());
    }

    /// <summary>A prize lasts for two weeks, and a keepsake comes only once.</summary>
    [Fact]
    public void Whoever_only_looks_at_a_page_leaves_its_player_their_share_of_the_weeks_task()
    {
        var player = new ClanPlayer(_backend, "Tobo");
        player.Join(1);
        var page = Open(_backend.LogIn("Tobo"), null);
        Join(_backend.LogIn("Tobo"), page);
        var task = player.Get($"1/members/{player.Id}/counters?_limit=200").Data[0]!;
        player.Send("PUT", $"1/members/{player.Id}/counters/{task["id"]}/tasks/0/progress?force=1", new { value = 1 });

        _backend.Clock.Advance(8 * Day);
        var login = LogIn(Open(_backend.AddPlayer("Maren"), page.Text("id")));
        Assert.Equal(200, new TestPlayer(_backend, login.Text("uid"), login.Text("access_token")).Get(player.Me + "/data").Status);
        // The visit was on day 8, and this is day 23. Had the visit fetched the prize for Tobo, it
        // would have run out on day 22 and no letter would be left.
        Assert.Single(player.Wait(15 * Day).Letters("CounterServiceMessage"));
    }

    private void LoseSecrets()
    {
        File.Delete(Path.Combine(_folder.Path, "secrets.json"));
        Restart();
    }

    private void Restart()
    {
        // The old backend closes its store before the new one opens it, and its clock is handed
        // on, so that time goes on from where it was.
        _backend.Dispose();
        _backend = new TestBackend(_folder.Path, _backend.Clock);
    }

    /// <summary>
    /// Without an id this asks for a new page, with one for a page that is in the book.
    /// </summary>
    private static TestAnswer Open(TestPlayer player, string? id) => player.Do("POST", Pages, new { id });

    private static List<JsonNode> Listed(TestPlayer player) => [.. player.Get(Pages).Data["pages"]!.AsArray().Select(page => page!)];

    private TestAnswer LogIn(TestAnswer page) => _backend.RequestToken(page.Text("id"), page.Text("token"), vid: "ggs");

    private static TestAnswer Join(TestPlayer player, TestAnswer page) =>
        player.Do("PUT", player.Me + "/vendorusers",
            new { uvid = page.Text("id"), vid = "ggs", credentials = page.Text("token"), vat = 0 });

    private static TestAnswer Merge(TestPlayer player, TestAnswer page) => Merge(player, page.Text("id"), page.Text("token"), "ggs");

    /// <summary>
    /// Identity and proof are given apart, so that a test can send a pair that doesn't match.
    /// </summary>
    private static TestAnswer Merge(TestPlayer player, string uvid, string credentials, string vid) =>
        player.Do("POST", player.Me + "/vendorusers/merge", new { uvid, vid, credentials });
}
