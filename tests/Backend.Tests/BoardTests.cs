/*
 * Checks the contests and their boards: which contest runs when, how points are added and how the
 * player is ranked among 39 computed rivals. Each test starts ten hours into a contest with a
 * player who hasn't joined yet. Join, Add and Read send the game's requests, and Me sums up the
 * player's place. Whoever moves the clock by an hour or more must log in again, since tokens have
 * run out by then.
 */
using System.Text.Json.Nodes;
using BrindleCove.Backend.Boards;
using BrindleCove.Support;

namespace BrindleCove.Backend.Tests;

public sealed class BoardTests : IDisposable
{
    private const string App = TestBackend.App;
    private const int Energy = 1_000_144;
    /// <summary>
    /// Unix seconds of a Monday, 8:00 UTC. The contest ends five days later, on Saturday at the
    /// same hour.
    /// </summary>
    private const long Start = 1_791_187_200;
    private const long End = Start + (5 * 86400);
    private const long Hour = 3600;

    private readonly TestBackend _backend = new();
    private readonly TestPlayer _player;

    public BoardTests()
    {
        // Moved before the player is added, else their token would have run out at once.
        _backend.Clock.MoveTo(Start + (10 * Hour));
        _player = _backend.AddPlayer("abc");
    }

    /// <summary>
    /// Each player has a board of their own, such as lb-1000144-1579834423.
    /// </summary>
    private string Board => $"lb-{Energy}-{_player.Id.Split('.')[0]}";

    public void Dispose() => _backend.Dispose();

    [Theory]
    [InlineData(10 * Hour, 117, 128, 34, 0)]
    [InlineData(120 * Hour, 1410, 1537, 417, 0)]
    [InlineData(5000 * Hour, 1410, 1537, 417, 0)]
    public void Rivals_earn_their_points_until_the_end(long after, long first, long second, long twentieth, long last)
    {
        // The fixed seed makes the points repeatable. The list isn't sorted by points: after ten
        // hours the first has 117 and the second 128. After 120 hours the contest is over, so
        // 5,000 hours give the same.
        var rivals = new Rivals(new Chance("test")).Of(LiveEvent.Find(Energy, Start)!, Start + after).ToList();
        Assert.Equal(39, rivals.Select(rival => rival.Neighbour).Distinct().Count());
        Assert.Equal((first, second, twentieth, last), (rivals[0].Score, rivals[1].Score, rivals[19].Score, rivals[38].Score));
    }

    [Fact]
    public void Points_outlive_an_evening_whose_clock_is_a_year_ahead()
    {
        Join();
        Add(100);
        _backend.KeepHouse();
        _backend.Clock.Advance(365 * 24 * Hour);
        // Tidying up under the wrong clock must not throw away the board. Back in the running
        // contest, 20 points on top of 100 make 120.
        for (var hour = 0; hour < 4; hour++) _backend.KeepHouse();
        _backend.Clock.MoveTo(Start + (34 * Hour));
        Assert.Equal("120", Add(20, _backend.LogIn("abc")).Text("scr"));
    }

    [Theory]
    [InlineData(10 * Hour, "Default", "Default TradeRace")] // Monday
    [InlineData(73 * Hour, "Default TradeRace", "Default TradeRace")] // Thursday
    [InlineData(121 * Hour, "TradeRace", "Default TradeRace")] // Saturday
    [InlineData(145 * Hour, "", "Default TradeRace")] // Sunday
    public void Two_contests_share_the_week(long after, string running, string next)
    {
        var time = Start + after;
        _backend.Clock.MoveTo(time);
        // The token from the constructor may be too old for the new time.
        var player = _backend.LogIn("abc");
        var (now, then) = (player.Get(App + "/multievents/current").Data.AsArray(), player.Get(App + "/multievents/next").Data.AsArray());
        Assert.Equal((running, next), (Types(now), Types(then)));
        // The start belongs to the contest, the end doesn't.
        Assert.All(now, contest => Assert.InRange(time, contest!["startTime"]!.GetValue<long>(), contest["endTime"]!.GetValue<long>() - 1));
        Assert.All(then, contest => Assert.True(contest!["startTime"]!.GetValue<long>() > time));
        // What the lists say about a contest must be the same as what is told when it is asked for
        // by its id.
        Assert.All([.. now, .. then], contest => Assert.Equal(
            contest!.ToJsonString(), player.Get($"{App}/events/{contest["id"]}").Data.ToJsonString()));

        static string Types(JsonArray contests) => string.Join(' ', contests.Select(contest => contest!["type"]!.GetValue<string>()));
    }

    [Fact]
    public void Points_count_until_the_end_and_the_board_stands_still_after_it()
    {
        Assert.Equal(403, Add(5).Status); // they don't take part yet
        var joined = Join();
        Assert.Equal((200, Board), (joined.Status, joined.Text("leaderboardId")));
        _backend.Clock.Advance(60);
        // Joining again a minute later gives the first answer and changes nothing.
        Assert.Equal(joined.Data.ToJsonString(), Join().Data.ToJsonString());
        // Ranks count from 0: 36 rivals have points already, and three without any stand behind
        // the player.
        Assert.Equal((36, 0), Me()); // before the rivals without a point

        Assert.Equal("100", Add(100).Text("scr"));
        Assert.Equal("120", Add(20).Text("scr"));
        Assert.Equal((2, 120), Me());
        // A single report may bring 100,000 points at most. Only the first of the four counts,
        // which makes 100,120.
        Assert.Equal((200, 400, 400, 400), (Add(100_000).Status, Add(100_001).Status, Add(-1).Status, Add(null).Status));

        _backend.Clock.MoveTo(End);
        var player = _backend.LogIn("abc");
        // At the very second of the end points are no longer added, but the report isn't refused:
        // it gets the score as it stands.
        Assert.Equal("100120", Add(50, player).Text("scr"));
        var final = Read(player).ToJsonString();
        Assert.Equal(403, Join(player).Status);

        _backend.Clock.MoveTo(End + (30 * 86400));
        _backend.KeepHouse(); // whoever comes back only now still finds their prize
        player = _backend.LogIn("abc");
        // The quickest of five reads is measured, so that a single slow one doesn't fail the test.
        Assert.InRange(Enumerable.Range(0, 5).Min(_ => ThreadTime.Of(() => Assert.Equal(final, Read(player).ToJsonString()))), 0, 20);

        // The board is still there 30 days after the end, and gone after 60.
        _backend.Clock.MoveTo(End + (60 * 86400));
        _backend.KeepHouse();
        player = _backend.LogIn("abc");
        Assert.Equal(404, player.Get($"{player.Me}/leaderboards/{Board}/members").Status);
    }

    /// <summary>A game that got no answer tells the same again, and one that crashed may know less. Older games tell no total.</summary>
    [Fact]
    public void Points_that_the_board_has_already_do_not_count_again()
    {
        Join();
        (int Points, int? Total, string Score)[] reports =
            [(300, 300, "300"), (300, 300, "300"), (290, 290, "300"), (20, 310, "310"), (5, null, "315"), (5, null, "320")];
        // With a total, only what is missing up to it is added: 20 points with a total of 310 turn
        // 300 into 310, not 320. A lower total, 290, takes nothing away. Without a total each
        // report counts in full, so 5 and 5 lead to 320.
        Assert.All(reports, report => Assert.Equal(report.Score, Add(report.Points, total: report.Total).Text("scr")));
    }

    [Fact]
    public void A_player_looks_as_their_game_has_told_last()
    {
        Join();
        foreach (var (tag, status, shown) in new[] { ("Ada", 200, "Ada"), (null, 200, "Ada"), (new string('x', 1001), 400, "Ada") })
        {
            // No tag leaves the former one in place; one of 1,001 letters is refused and changes
            // nothing.
            Assert.Equal(status, _player.Do("PUT", $"{App}/leaderboards/{Board}/members/{_player.Id}", new { points = 1, tag }).Status);
            Assert.Equal(shown, Read(_player)[_player.Id]!["tag"]!.GetValue<string>());
        }
    }

    [Fact]
    public void A_board_has_a_place_for_each_and_equals_stand_behind_the_player()
    {
        Join();
        Add(128); // as many as the second of the rivals
        var members = Read(_player).AsObject().Select(member => member.Value!).ToList();
        // The members already come in the order of their ranks, which the next lines rely on: the
        // player is at 0, the rival with equal points at 1.
        Assert.Equal(Enumerable.Range(0, 40), members.Select(member => int.Parse(member["rank"]!.GetValue<string>())));
        Assert.Equal(_player.Id, members[0]["id"]!.GetValue<string>());
        Assert.Equal("128", members[1]["scr"]!.GetValue<string>());
        Assert.All(members.Skip(1), member =>
        {
            // The tag is itself JSON in a string and has to be parsed once more.
            var face = JsonNode.Parse(member["tag"]!.GetValue<string>())!;
            Assert.NotEmpty(face["Name"]!.GetValue<string>());
            Assert.InRange(face["AvatarId"]!.GetValue<int>(), 2, 999);
        });
    }

    [Fact]
    public void Nobody_plays_for_another_or_in_a_contest_that_does_not_run()
    {
        Join();
        var other = _backend.AddPlayer("other");
        var body = new { points = 5, tag = "" };
        // In order: joining for another, points for another, own points on a foreign board,
        // reading that board, a board that doesn't exist, and two contests other than the running
        // one, of which one gets 403 and the other 404.
        Assert.Equal(
            [403, 403, 403, 403, 404, 403, 404],
            [
                _backend.Send("POST", $"{App}/events/{Energy}/users", other.Token, new { memberId = _player.Id }).Status,
                _backend.Send("PUT", $"{App}/leaderboards/{Board}/members/{_player.Id}", other.Token, body).Status,
                _backend.Send("PUT", $"{App}/leaderboards/{Board}/members/{other.Id}", other.Token, body).Status,
                other.Get($"{other.Me}/leaderboards/{Board}/members").Status,
                _backend.Send("PUT", $"{App}/leaderboards/energy/members/{other.Id}", other.Token, body).Status,
                _backend.Send("POST", $"{App}/events/{Energy + 1}/users", other.Token, new { memberId = other.Id }).Status,
                _backend.Send("POST", $"{App}/events/{Energy + 2}/users", other.Token, new { memberId = other.Id }).Status,
            ]);
        // None of the refused requests has touched the player's board.
        Assert.Equal((36, 0), Me());
    }

    [Fact]
    public void Requests_side_by_side_count_once_each_also_after_a_crash()
    {
        using var folder = new TestFolder();
        using var backend = new TestBackend(folder.Path, _backend.Clock);
        var player = backend.AddPlayer("abc");
        Join(player);
        // Calls 0 and 1 share an id, 2 and 3 the next, and so on: 64 calls, 32 ids, 32 points.
        // Both calls of a pair get 200.
        Parallel.For(0, 64, i => Assert.Equal(200, Add(1, player, "request " + (i / 2)).Status)); // each is sent twice

        // What lies on the disk at this moment is all that a killed backend leaves.
        using var after = new TestFolder();
        // Copied while the first backend is still open, so nothing that it would write on closing
        // can help.
        foreach (var file in Directory.GetFiles(folder.Path)) File.Copy(file, Path.Combine(after.Path, Path.GetFileName(file)));
        using var next = new TestBackend(after.Path, _backend.Clock);
        player = next.LogIn("abc");
        // This id was answered before the copy and must not count again, so only the next request
        // adds a point: 32 + 1 = 33.
        Add(1, player, "request 7");
        Assert.Equal("33", Add(1, player, "another").Text("scr"));
    }

    /// <summary>
    /// The member is always _player, while token and backend come from the argument. That also fits
    /// another backend, because "abc" gets the same id there.
    /// </summary>
    private TestAnswer Join(TestPlayer? player = null) =>
        (player ?? _player).Backend.Send("POST", $"{App}/events/{Energy}/users", (player ?? _player).Token,
            new { memberId = _player.Id, score = (int?)null, tag = "{}" });

    /// <summary>
    /// Adds points to the board of _player. Null for points or total is sent as null, and the
    /// request id matters only where repeats are tested.
    /// </summary>
    private TestAnswer Add(int? points, TestPlayer? player = null, string? requestId = null, int? total = null) =>
        (player ?? _player).Backend.Send("PUT", $"{App}/leaderboards/{Board}/members/{_player.Id}", (player ?? _player).Token,
        new { customDiff = (int?)null, points, total, tag = "{}" }, requestId);

    private JsonNode Read(TestPlayer player) =>
        player.Get($"{player.Me}/leaderboards/{Board}/members?algorithm=rangeWithMe&count=40&ignoreStatus=true").Data;

    /// <summary>The player's rank and points.</summary>
    private (int Rank, int Score) Me()
    {
        var me = Read(_player)[_player.Id]!;
        // Both numbers are sent as strings.
        return (int.Parse(me["rank"]!.GetValue<string>()), int.Parse(me["scr"]!.GetValue<string>()));
    }
}
