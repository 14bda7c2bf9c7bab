/*
 * Checks friendships and the letters that friends and built-in neighbours send, all through the
 * backend's routes. A player gets the neighbours by linking a page, which AddWithPage does, and
 * finds real friends by their page ids through Befriend. Letters then arrive as the clock moves,
 * and Letters and Take read and remove them for the player held in _player. Many tests therefore
 * move the clock, log in again and look. KeepHouse runs the backend's upkeep by hand, and where a
 * test calls it between two moves of the clock, its place matters.
 */
using System.Text.Json.Nodes;
using BrindleCove.Calendar;

namespace BrindleCove.Backend.Tests;

public sealed class FriendTests : IDisposable
{
    private const long Monday = 1_791_187_200;

    /// <summary>
    /// The backend keeps backend.db in here, which lets tests open the database themselves or start
    /// a second backend on it.
    /// </summary>
    private readonly TestFolder _folder = new();
    private readonly TestBackend _backend;
    /// <summary>
    /// It is replaced after each new login, because the helpers below act through it.
    /// </summary>
    private TestPlayer _player;

    public FriendTests()
    {
        _backend = new TestBackend(_folder.Path);
        // The clock is set before the player is added, so that whatever is dated at that point
        // counts from Monday.
        _backend.Clock.MoveTo(Monday);
        _player = AddWithPage("abc", out _);
    }

    public void Dispose()
    {
        // The backend goes first, since its database lies in the folder.
        _backend.Dispose();
        _folder.Dispose();
    }

    [Fact]
    public void Five_neighbours_come_with_the_page_and_have_names()
    {
        var friends = List(_player, "anon");
        Assert.Equal(["401", "402", "403", "404", "405"], friends.Select(friend => friend["uvid"]!.GetValue<string>()));
        var faces = _player.Get(
            $"{TestBackend.App}/data/Common?users={string.Join(',', friends.Select(friend => friend["appuid"]))}").Data.AsObject();
        Assert.All(friends, friend => Assert.NotEmpty(faces[friend["appuid"]!.GetValue<string>()]!["na"]!.GetValue<string>()));
        // A player who has linked no page has no neighbours.
        Assert.Empty(List(_backend.AddPlayer("other"), "anon"));

        // Without appuids the request answers ok but removes nobody. With them, an id that makes
        // no sense is passed over and the others still count.
        Assert.Equal("ok", _player.Do("DELETE", _player.Me + "/lists/friends").Data.GetValue<string>());
        Assert.Equal(5, List(_player, "anon").Count);
        _player.Do("DELETE", _player.Me + "/lists/friends?appuids=402.isle,nonsense");
        Assert.Equal(4, List(_player, "anon").Count);
    }

    [Fact]
    public void Whom_an_earlier_version_gave_no_friends_gets_them_with_the_next_start()
    {
        // The block closes this connection before the next request. The empty list after it shows
        // that the running backend keeps no copy of the friends.
        using (var store = new Storage.Database(Path.Combine(_folder.Path, "backend.db"))) store.Run($"DELETE FROM friends");
        Assert.Empty(List(_player, "anon"));
        // It shares the folder and the clock with the first backend, so it stands for a restart at
        // the same moment.
        using var later = new TestBackend(_folder.Path, _backend.Clock);
        Assert.Equal(5, List(later.LogIn("abc"), "anon").Count);
    }

    [Fact]
    public void Each_neighbour_sends_something_on_two_days_a_week_and_never_two_at_once()
    {
        var received = new Dictionary<string, int>();
        // Four weeks with two letters a week make the 8 expected of each neighbour, 40 in all.
        for (var day = 0; day < 28; day++)
        {
            _backend.Clock.MoveTo(Monday + (day * LiveCalendar.Day) + 1);
            _player = _backend.LogIn("abc");
            // Looking again after taking would find a letter that comes back or is followed at
            // once by another, and would push the count above 8.
            for (var look = 0; look < 3; look++)
            {
                foreach (var letter in Letters())
                {
                    received[Sender(letter)] = received.GetValueOrDefault(Sender(letter)) + 1;
                    Take(letter);
                }
            }
        }
        Assert.Equal(5, received.Count);
        Assert.All(received, friend => Assert.Equal(8, friend.Value));

        // After a month away: one parcel of each, and nothing once they are opened.
        _backend.Clock.Advance(30 * LiveCalendar.Day);
        _player = _backend.LogIn("abc");
        // Five senders and five letters together mean exactly one from each.
        Assert.Equal(5, Letters().Select(Sender).Distinct().Count());
        Assert.Equal(5, Letters().Count);

        // Left until they are too old, they stand in the way of no others.
        _backend.Clock.Advance(30 * LiveCalendar.Day);
        _player = _backend.LogIn("abc");
        Assert.Equal(5, Letters().Count);
        foreach (var letter in Letters()) Take(letter);
        Assert.Empty(Letters());
    }

    [Fact]
    public void Whose_clock_was_a_year_ahead_goes_on_getting_gifts()
    {
        _backend.Clock.MoveTo(Monday + (365 * LiveCalendar.Day));
        _player = _backend.LogIn("abc");
        Assert.Equal(5, Letters().Count);
        foreach (var letter in Letters()) Take(letter);
        // This request is dated a year ahead too, and its gift has to arrive all the same once the
        // clock is right.
        Assert.Equal(200, Write("GiftRequestMessage", "403.isle").Status);

        _backend.Clock.MoveTo(Monday + LiveCalendar.Day);
        // The upkeep has to run after the clock has gone back and before the player looks. Only
        // the gift asked for is then waiting; the neighbours' own follow within the week.
        _backend.KeepHouse();
        _player = _backend.LogIn("abc");
        Assert.Equal("403.isle", Sender(Assert.Single(Letters())));
        Take(Letters()[0]);
        _backend.Clock.Advance(7 * LiveCalendar.Day);
        _player = _backend.LogIn("abc");
        Assert.Equal(5, Letters().Count);
    }

    [Fact]
    public void Friends_found_while_the_clock_was_a_year_ahead_send_gifts_when_it_is_right_again()
    {
        _backend.Clock.MoveTo(Monday + (365 * LiveCalendar.Day));
        // These friendships begin a year ahead, so anything reckoned from their start lies in the
        // future once the clock goes back.
        AddWithPage("late", out _);
        _backend.Clock.MoveTo(Monday);
        _backend.KeepHouse();
        _backend.Clock.Advance(7 * LiveCalendar.Day);
        Assert.Equal(5, Letters(_backend.LogIn("late")).Count);
    }

    [Fact]
    public void Letters_outlive_an_evening_whose_clock_is_a_year_ahead()
    {
        var letters = Ids();
        Assert.NotEmpty(letters);
        _backend.KeepHouse();
        _backend.Clock.MoveTo(Monday + (365 * LiveCalendar.Day));
        // Several rounds of upkeep run under the wrong clock, when the letters look long expired,
        // and none of them may be deleted.
        for (var hour = 0; hour < 4; hour++) _backend.KeepHouse();
        _backend.Clock.MoveTo(Monday + LiveCalendar.Day);
        _player = _backend.LogIn("abc");
        // New letters may have joined them; only the loss of an old one counts.
        Assert.Empty(letters.Except(Ids()));

        List<string> Ids() => Letters().ConvertAll(letter => letter["mid"]!.GetValue<string>());
    }

    [Fact]
    public void What_a_neighbour_is_asked_for_comes_a_minute_later_once()
    {
        // The mailbox is emptied first, so that a letter found later can only be the one asked
        // for.
        foreach (var letter in Letters()) Take(letter);
        Assert.Equal(200, Write("GiftRequestMessage", "403.isle").Status);
        Assert.Equal("already-sent", Write("GiftRequestMessage", "403.isle").ErrorCode);
        Assert.Equal("forbidden", Write("GiftRequestMessage", "404.isle", type: 2, subType: 2).ErrorCode); // nobody has gems to give away
        Assert.Empty(Letters());
        _backend.Clock.Advance(60);
        var gift = Assert.Single(Letters());
        // The neighbour sends just the goods that Write asked for by default, type 3 and subtype
        // 1200.
        Assert.Equal(("403.isle", 3, 1200),
            (Sender(gift), gift["message"]!["gty"]!.GetValue<int>(), gift["message"]!["gsty"]!.GetValue<int>()));
        Take(gift);
        Assert.Empty(Letters());
    }

    [Fact]
    public void Friends_write_once_a_day_and_strangers_never()
    {
        var other = AddWithPage("other", out var page);
        Assert.Equal(403, Write("GiftMessage", other.Id).Status);
        Assert.Equal([page], Ids(Befriend(_player, "ggs", page, "nobody"), "valid"));
        Assert.Equal(["other"], Ids(Befriend(_player, "anon", "other"), "invalid")); // what a device knows is a password
        Assert.Equal([page], List(_player, "ggs").Select(friend => friend["uvid"]!.GetValue<string>()));
        // This route takes the number before the dot, for players and neighbours alike.
        var numbers = new[] { other.Id.Split('.')[0], "401", "499" };
        Assert.Equal(["499"],
            Ids(_player.Do("POST", _player.Me + "/lists/friends/members", new { list = new { appuid = numbers } }), "invalid"));

        // The calls run from top to bottom and only the seventh gets through, so refused letters
        // don't use up the day's one. The sixth names someone in fId who is not the receiver in
        // its path, and the last goes to a player who doesn't exist.
        Assert.Equal([403, 403, 403, 403, 403, 403, 200, 403, 403, 403, 404], [
            Write("GiftMessage", other.Id, subType: 1L << 40).Status, // no game could read it
            Write("GiftMessage", other.Id, subType: 987_654).Status, // it has neither a name nor a picture
            Write("GiftMessage", other.Id, type: 4, subType: 99).Status,
            Write("GiftMessage", other.Id, type: 1).Status, // a level
            Write("GiftMessage", other.Id, type: 5).Status, // a season pass
            _player.Do("POST", other.Me + "/messages",
                new { type = "GiftMessage", message = new { fId = _player.Id, gty = 3, gsty = 1 } }).Status,
            Write("GiftMessage", other.Id).Status,
            Write("GiftMessage", other.Id).Status,
            Write("giftmessage", other.Id).Status,
            Write("GiftMessage", _player.Id).Status,
            Write("GiftMessage", "77777.isle").Status,
        ]);
        // The receiver has neighbours too, whose letters may lie beside this one.
        var gift = Assert.Single(Letters(other), letter => Sender(letter) == _player.Id);
        Assert.Equal(Monday + (14 * LiveCalendar.Day), gift["exp"]!.GetValue<long>()); // however long their game wants it to stay
        // Upkeep must not forget that today's letter has been sent.
        _backend.KeepHouse();
        Assert.Equal("already-sent", Write("GiftMessage", other.Id).ErrorCode);

        // Whole-number division drops the started day: with days of 4, moment 10 gives 10 / 4 * 4
        // + 4 = 12. The limit thus follows the calendar day, not the time since the last letter.
        _backend.Clock.MoveTo((Monday / LiveCalendar.Day * LiveCalendar.Day) + LiveCalendar.Day); // midnight
        _player = _backend.LogIn("abc");
        Assert.Equal(200, Write("GiftMessage", other.Id).Status);

        other = _backend.LogIn("other");
        // From here on the player is gone for others: not listed, not to be written to and not to
        // be found by page.
        other.Do("POST", other.Me + "/self-opt-out", new { });
        Assert.DoesNotContain(List(_player, "anon"), friend => friend["appuid"]!.GetValue<string>() == other.Id);
        Assert.Equal(404, Write("GiftRequestMessage", other.Id).Status);
        Assert.Equal([page], Ids(Befriend(_player, "ggs", page), "invalid"));
        using var store = new Storage.Database(Path.Combine(_folder.Path, "backend.db"));
        // The friend column holds the number alone, so 12 becomes the pattern 12.% and matches an
        // id such as 12.isle.
        Assert.Equal(0, store.Value<long>($"SELECT count(*) FROM friend_letters WHERE {other.Id} LIKE friend||'.%'"));
    }

    [Fact]
    public void Whoever_ends_a_friendship_gets_no_more_letters_either()
    {
        var other = AddWithPage("other", out var page);
        Befriend(_player, "ggs", page);
        // One side ends it, and the other side loses both the entry in the list and the right to
        // write.
        other.Do("DELETE", $"{other.Me}/lists/friends?appuids={_player.Id}");
        Assert.DoesNotContain(List(_player, "anon"), friend => friend["appuid"]!.GetValue<string>() == other.Id);
        Assert.Equal(403, Write("GiftMessage", other.Id).Status);
    }

    /// <summary>A vendor tells the game of so many at once.</summary>
    [Fact]
    public void Whoever_knows_500_people_can_ask_for_all_of_them() => Assert.Equal(
        500, Ids(Befriend(_player, "ggs", [.. Enumerable.Range(1, 500).Select(number => $"{number}")]), "invalid").Count());

    /// <summary>
    /// Opening a page gives an id and a token, and the PUT ties the page to the player, with the
    /// token as proof. The id handed out is what others pass to Befriend under "ggs".
    /// </summary>
    private TestPlayer AddWithPage(string name, out string page)
    {
        var player = _backend.AddPlayer(name);
        var opened = player.Do("POST", TestBackend.App + "/harbourbook/pages", new { });
        page = opened.Text("id");
        player.Do("PUT", player.Me + "/vendorusers", new { uvid = page, vid = "ggs", credentials = opened.Text("token") });
        return player;
    }

    /// <summary>
    /// Writes from _player. The receiver stands in the path and again in fId, and exp lies far
    /// beyond what the backend grants.
    /// </summary>
    private TestAnswer Write(string kind, string to, int type = 3, long subType = 1200) =>
        _player.Do("POST", $"{TestBackend.App}/users/{to}/messages",
            new { exp = 2_000_000_000, type = kind, message = new { fId = to, gty = type, gsty = subType } });

    /// <summary>
    /// Each call asks the backend anew, for 100 letters at most, and returns a list of its own, so
    /// callers can take letters while they walk through it.
    /// </summary>
    private List<JsonNode> Letters(TestPlayer? player = null) =>
        [.. (player ?? _player).Get((player ?? _player).Me + "/messages?_cursor=0&_limit=100").Data.AsArray().Select(letter => letter!)];

    /// <summary>
    /// This deletes as _player only, so it can't empty the mailbox of a player passed to Letters.
    /// </summary>
    private void Take(JsonNode letter) => _player.Do("DELETE", $"{_player.Me}/messages?mids={letter["mid"]}");

    private static string Sender(JsonNode letter) => letter["from"]!.GetValue<string>();

    /// <summary>
    /// The answer sorts the ids sent into "valid" and "invalid", which Ids reads by name.
    /// </summary>
    private static TestAnswer Befriend(TestPlayer player, string vid, params string[] lst) =>
        player.Do("POST", player.Me + "/lists/friends", new { vid, lst });

    private static List<JsonNode> List(TestPlayer player, string vid) =>
        [.. player.Get($"{player.Me}/lists/friends?vid={vid}").Data["list"]!.AsArray().Select(friend => friend!)];

    private static IEnumerable<string> Ids(TestAnswer answer, string member) =>
        answer.Data[member]!.AsArray().Select(id => id!.GetValue<string>());
}
