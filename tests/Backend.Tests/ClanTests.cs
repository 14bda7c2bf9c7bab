/*
 * Checks how players find clans, get in, live with neighbours, leave, and delete their accounts.
 * Tests act through ClanPlayer and let time pass on the backend's manual clock, which moves for
 * everybody on that backend. Most expectations therefore depend on the sum of all waits so far,
 * and several tests turn the clock back to see that times from the future do no lasting harm.
 * Search builds the query for the two tests that look for clans, and one test opens the database
 * file itself to look for what is left of a deleted player.
 */
using System.Globalization;
using System.Runtime.CompilerServices;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace BrindleCove.Backend.Tests;

/// <summary>Finding a clan, coming and leaving.</summary>
public sealed class ClanTests : IDisposable
{
    private const int Minute = 60;
    private const int Hour = 3600;
    private const int Day = 86_400;

    /// <summary>
    /// A new backend for each test, since xUnit creates the class anew every time. The fixed start
    /// keeps what depends on the time of day the same in every run.
    /// </summary>
    private readonly TestBackend _backend = new(clock: ManualTime.At(1_790_000_000));

    public void Dispose() => _backend.Dispose();

    /// <summary>
    /// Sends six groups of wishes at once, whose counts 5 + 2 + 2 + 1 + 0 + 5 add up to the fifteen
    /// clans expected.
    /// </summary>
    [Fact]
    public void The_first_search_finds_fifteen_clans_and_none_twice()
    {
        var now = _backend.Clock.GetUtcNow().ToUnixTimeSeconds();
        // Values are sent as text, numbers included: 15 becomes "15".
        object Wish(string name, string op, object value) => new { name, op, value = value.ToString() };
        var (open, asked, english, small) = (Wish("howToJoin", "eq", "open"), Wish("howToJoin", "eq", "by_request"),
            Wish("language", "eq", "en"), Wish("memberCount", "lt", 15));
        var (home, talks, acts) =
            (Wish("country", "eq", "US"), Wish("lastSocialActivityTime", "gt", now - 172800), Wish("lastActivityTime", "gt", now - 604800));
        // More than 14 and fewer than 15 members exclude each other, so a clan is either big or
        // small and can't match both kinds of group.
        var (notFull, big, notTiny) = (Wish("memberCount", "lt", 30), Wish("memberCount", "gt", 14), Wish("memberCount", "gt", 4));
        // The casts to int? give every element the same anonymous type, without which the array
        // would have no common type.
        var groups = new[]
        {
            new { count = 5, filler = (int?)null, filter = new[] { big, notFull, open, home, talks, acts } },
            new { count = 2, filler = (int?)null, filter = new[] { notTiny, small, open, home, talks, acts } },
            new { count = 2, filler = (int?)null, filter = new[] { big, notFull, open, english, talks, acts } },
            new { count = 1, filler = (int?)null, filter = new[] { notTiny, small, open, english, talks, acts } },
            new { count = 0, filler = (int?)1, filter = new[] { notFull, open, english, acts } },
            new { count = 5, filler = (int?)null, filter = new[] { notFull, asked, home, talks, acts } },
        };
        var found = Search(new ClanPlayer(_backend, "abc", level: 12), groups, """{"level":12}""");
        // Together with the next line this rules out repeats: fifteen different clans among
        // exactly fifteen results, though a clan may match several groups.
        Assert.Equal(15, found.Distinct().Count());
        Assert.Equal(15, found.Count);
        Assert.DoesNotContain(found, id => id is 19 or 20); // full, by invitation

        var byName =
            new[] { new { count = 40, filler = (int?)null, filter = new[] { Wish("name", "eq", "slow boats") } },
            new { count = 0, filler = (int?)1, filter = new[] { Wish("name", "contains", "BOATS") } } };
        // Both groups look for the same clan, in different case and by different operators; it
        // must be listed once.
        Assert.Equal([6], Search(new ClanPlayer(_backend, "def"), byName, null));
    }

    /// <summary>
    /// One clan for each way the door can behave: 1 is open, 19 is full, 15 wants to be asked, 20
    /// takes people by invitation, and 21 doesn't exist.
    /// </summary>
    [Theory]
    [InlineData(1, 200, null)]
    [InlineData(19, 403, "clan-is-full")]
    [InlineData(15, 403, "must-send-request")]
    [InlineData(20, 403, "must-send-request")]
    [InlineData(21, 404, "invalid-clan-id")]
    public void Clans_decide_who_may_just_come_in(int clan, int status, string? code)
    {
        var answer = new ClanPlayer(_backend, "abc").Join(clan);
        Assert.Equal((status, code), (answer.Status, answer.ErrorCode));
    }

    [Fact]
    public void A_clan_that_wants_to_be_asked_opens_after_a_minute_and_says_so_once()
    {
        var player = new ClanPlayer(_backend, "abc");
        Assert.Equal(200, player.Send("POST", "15/requests", new { userId = player.Id }).Status);
        // The first request is still pending, so a second one is refused rather than added.
        Assert.Equal("already-have-request", player.Send("POST", "15/requests", new { userId = player.Id }).ErrorCode);
        Assert.Equal("Goat Parliament",
            player.Get(player.Me + "/clans/requests?extend=1").Data["items"]![0]!["data"]!["name"]!.GetValue<string>());
        // 59 seconds after asking the player is still outside. The two seconds of the next wait
        // make it 61, just past the minute.
        Assert.Equal(404, player.Wait(59).Get(player.Me + "/clan").Status);

        Assert.Equal(15, player.Wait(2).Get(player.Me + "/clan").Data["id"]!.GetValue<int>());
        // Single fails on two letters as well as on none, which is the "once" of the test's name.
        var notice = Assert.Single(player.Letters("ClanSystemMessage"));
        Assert.Equal((15, 3), (notice["message"]!["cid"]!.GetValue<int>(), notice["message"]!["st"]!.GetValue<int>()));

        // What was said before stands above them, at its own time.
        var chat = player.Chat(15);
        // The line of kind 1 from the player marks their arrival. FindIndex gives -1 if there is
        // none, and the range below then fails; it starts at 1 so that at least one older line
        // stands above.
        var join = chat.FindIndex(line => line.Kind == 1 && line.From == player.Id);
        Assert.InRange(join, 1, 30);
        // The chat comes oldest first. A line more than four hours older than the arrival shows
        // that earlier talk keeps its own time instead of being stamped on entry.
        Assert.True(chat[0].Time < chat[join].Time - (4 * Hour));
        // Being let in uses the request up.
        Assert.Equal(0, player.Get(player.Me + "/clans/requests?extend=1").Data["count"]!.GetValue<int>());
    }

    /// <summary>
    /// The bodies and queries hold JSON with repeated keys, wrong types, broken text or an
    /// invisible name, partly as text inside other JSON. Each has to end in a refusal by the
    /// backend, not in a server error.
    /// </summary>
    [Theory]
    [InlineData("POST", "/apps/isle/clans", """{"name":"A","howToJoin":"open","emblem":"{\"1\":\"1\",\"1\":\"2\"}"}""")]
    [InlineData("POST", "/apps/isle/clans", """{"name":"A","howToJoin":"open","emblem":"{\"1\":{}}"}""")]
    [InlineData("POST", "/apps/isle/clans", """{"name":"A","howToJoin":"open","emblem":"\\"}""")]
    [InlineData("POST", "/apps/isle/clans", """{"name":"\u200B","howToJoin":"open","emblem":"{\"1\":\"1\"}"}""")]
    [InlineData("GET", "/apps/isle/clans/multisearch?filterlist=[{\"count\":1,\"count\":2,\"filter\":[]}]", null)]
    [InlineData("GET", "/apps/isle/clans/multisearch?filterlist=[]&info={\"level\":1,\"level\":2}", null)]
    [InlineData("POST", "1/counters", """{"type":"Request","phase":"New","tasks":[{"goal":6,"on":{"complete":[1]}}]}""")]
    [InlineData("POST", "1/counters", """{"type":"Request","phase":"New","tasks":[{"goal":6,"on":{"complete":[{"assets":1,"assets":2}]}}]}""")]
    public void Nonsense_inside_a_value_is_refused_like_any_other(string method, string road, string? body)
    {
        var player = new ClanPlayer(_backend, "abc");
        // Roads without a slash lie inside clan 1. Without joining, the answer would be a 403 for
        // not being a member, which the range below accepts without the body having been looked
        // at.
        if (road[0] != '/') player.Join(1);
        Assert.InRange(player.Send(method, road, body).Status, 400, 403);
    }

    [Theory]
    [InlineData("open")]
    [InlineData("by_request")]
    public void Neighbours_find_a_clan_that_a_player_has_founded(string howToJoin)
    {
        var player = new ClanPlayer(_backend, "abc");
        var clan = player.Found("Hats", howToJoin).Data["id"]!.GetValue<int>();
        // The waits add up: the looks happen 1, 3, 7 and 17 minutes after the founding and find 0,
        // 1, 2 and 3 neighbours. Select runs them in order while the lists are compared.
        Assert.Equal([0, 1, 2, 3], new[] { 1 * Minute, 2 * Minute, 4 * Minute, 10 * Minute }.Select(wait => Neighbours(player.Wait(wait))));
        // An open clan fills up by itself to 24 members, the founder and 23 neighbours. One that
        // wants to be asked still has its founder alone, as nobody has answered the requests.
        Assert.Equal(howToJoin == "open" ? 23 : 0, player.Wait(40 * Day).Get($"{clan}/members").Data["count"]!.GetValue<int>() - 1);

        // Single also makes sure that there is exactly one owner after the year, and that the
        // founder hasn't been replaced while away.
        var year = player.Wait(365 * Day).Get($"{clan}/members").Data["items"]!.AsArray();
        Assert.Equal(player.Id,
            year.Single(member => member!["member"]!["type"]!.GetValue<int>() == 1)!["member"]!["userId"]!.GetValue<string>());

        // Counts neighbours where they show: among the members less the founder if the clan is
        // open, otherwise among the waiting requests.
        int Neighbours(ClanPlayer visitor) => howToJoin == "open"
            ? visitor.Get($"{clan}/members").Data["count"]!.GetValue<int>() - 1
            : visitor.Get($"{clan}/requests?schema=Common").Data["count"]!.GetValue<int>();
    }

    /// <summary>Games turn away at once whoever is below the level of their clan.</summary>
    [Fact]
    public void Only_who_may_come_in_knocks_and_nobody_knocks_again_at_once()
    {
        var player = new ClanPlayer(_backend, "abc", level: 50);
        // The founder's level 50 meets the clan's 40. Neighbours who knock are held to the same
        // minimum below.
        var clan = player.Found("Hats", "by_request", level: 40).Data["id"]!.GetValue<int>();
        // Every round waits, checks who is at the door and turns them all away, so whoever is
        // there next time has knocked since. The final ToList runs the rounds once; without it
        // each later use of the sequence would wait and reject again.
        var asked = new[] { 3 * Minute, 4 * Minute, 10 * Minute, Day }.SelectMany(wait =>
        {
            var items = player.Wait(wait).Get($"{clan}/requests?schema=Common").Data["items"]!.AsArray().Select(item => item!).ToList();
            Assert.All(items, item => Assert.InRange(item["data"]!["l"]!.GetValue<int>(), 40, 100));
            foreach (var item in items)
                Assert.Equal(200, player.Send("PATCH", $"{clan}/requests/{item["request"]!["id"]}", new { status = "rejected" }).Status);
            return items.Select(item => item["request"]!["userId"]!.GetValue<string>());
        }).ToList();
        Assert.InRange(asked.Count, 4, 20);
        // Distinct keeps the first of each id in order, so the lists are equal exactly if nobody
        // came twice.
        Assert.Equal(asked.Distinct(), asked);
    }

    [Theory]
    [InlineData("open")]
    [InlineData("by_request")]
    public void A_neighbour_who_moves_in_says_who_they_are(string howToJoin)
    {
        var player = new ClanPlayer(_backend, "abc");
        var clan = player.Found("Hats", howToJoin).Data["id"]!.GetValue<int>();
        // Three minutes are enough for the first neighbour. At an open clan they are inside
        // already; otherwise the loop lets in whoever has asked.
        player.Wait(3 * Minute);
        foreach (var item in player.Get($"{clan}/requests").Data["items"]!.AsArray())
            player.Send("POST", $"{clan}/members", new { userId = item!["request"]!["userId"]!.GetValue<string>() });
        // Read from the same content file as the neighbours' lines, so the test doesn't depend on
        // their wording. The chat has to contain one of them word for word.
        var lines = Settings.ContentFiles.Read<Neighbours.LinesFile>("lines.en.json").Own.Values;
        Assert.Contains(player.Wait(Minute).Chat(clan), line => lines.Contains(line.Text));
    }

    /// <summary>Whoever has knocked gives up after a week, and others come.</summary>
    [Theory]
    [InlineData(22)]
    [InlineData(400)]
    public void A_founder_who_was_away_for_long_finds_neighbours_at_the_door(int days)
    {
        var player = new ClanPlayer(_backend, "abc");
        var clan = player.Found("Hats", "by_request").Data["id"]!.GetValue<int>();
        var waiting = player.Wait(days * Day).Get($"{clan}/requests").Data["items"]!.AsArray()
            .Select(item => item!["request"]!["userId"]!.GetValue<string>()).ToList();
        // The lower limit shows that the door isn't deserted after a long absence, the upper one
        // that requests don't pile up with the days: 400 days must stay within the same ten as 22.
        Assert.InRange(waiting.Count, 3, 10);

        foreach (var neighbour in waiting)
            Assert.Equal(200, player.Send("POST", $"{clan}/members", new { userId = neighbour }).Status);
        // Everybody who was waiting has been let in, so whoever is at the door now has come within
        // these two days.
        Assert.NotEqual(0, player.Wait(2 * Day).Get($"{clan}/requests").Data["count"]!.GetValue<int>());
    }

    [Fact]
    public void Nobody_waits_at_the_door_for_a_day_because_a_clock_was_ahead()
    {
        // The request is made while the clock is a day ahead, and so bears a time that lies in the
        // future once the clock is put right.
        var player = new ClanPlayer(_backend, "abc").Wait(Day);
        Assert.Equal(200, player.Send("POST", "15/requests", new { userId = player.Id }).Status);
        Assert.Equal(404, player.Wait(-Day).Get(player.Me + "/clan").Status);
        // Two minutes suffice after the correction. If the wait were counted from the time of the
        // request, it would last a day and two minutes.
        Assert.Equal(15, player.Wait(2 * Minute).Get(player.Me + "/clan").Data["id"]!.GetValue<int>());
    }

    [Fact]
    public void Nobody_waits_at_the_door_for_a_year_because_a_clock_was_ahead()
    {
        var player = new ClanPlayer(_backend, "abc");
        var clan = player.Found("Hats", "by_request").Data["id"]!.GetValue<int>();
        var asked = Ids(365 * Day);
        Assert.NotEmpty(asked);
        // The result isn't needed, but the call is: it turns the clock back and lets the backend
        // see the clan at the earlier time.
        Ids(-365 * Day);
        // Eight days is more than the week after which a neighbour gives up. None of the requests
        // made in the wrong year may still be there.
        Assert.Empty(asked.Intersect(Ids(8 * Day)));

        // Moves the clock on every call, so the order of the calls above is their timeline.
        List<int> Ids(int seconds) => [.. player.Wait(seconds).Get($"{clan}/requests").Data["items"]!.AsArray()
            .Select(item => item!["request"]!["id"]!.GetValue<int>())];
    }

    [Fact]
    public void A_clan_that_a_player_has_founded_has_done_no_tasks_without_players()
    {
        var player = new ClanPlayer(_backend, "abc");
        var clan = player.Found("Hats").Data["id"]!.GetValue<int>();
        player.Wait(70 * Day);
        // Seventy days with neighbours and no helping player must leave the score at zero, in
        // contrast to clan 1 below.
        Assert.Equal(0, player.Get($"{clan}").Data["totalScore"]!.GetValue<int>());
        Assert.InRange(player.Get("1").Data["totalScore"]!.GetValue<int>(), 30, 60); // neighbours were busy long before
    }

    [Fact]
    public void Whoever_comes_to_a_clan_finds_somebody_to_help_at_any_hour()
    {
        // Steps of five hours give ten different times of day: 0, 5, 10, 15 and 20 hours after the
        // start, then 1, 6, 11, 16 and 21 on the next days.
        for (var clan = 1; clan <= 10; clan++, _backend.Clock.Advance(5 * Hour))
        {
            // A new player each round is logged in at the current time, so the clock can be moved
            // without Wait.
            var player = new ClanPlayer(_backend, $"player {clan}");
            player.Join(clan);
            Assert.Contains(player.Get($"{clan}/counters?_limit=200").Data.AsArray(),
                request => request!["tasks"]![0]!["current"]!.GetValue<int>() < 30);
        }
    }

    [Fact]
    public void Whoever_talks_is_there_at_any_hour()
    {
        var player = new ClanPlayer(_backend, "abc");
        var clan = player.Found("Hats").Data["id"]!.GetValue<int>();
        // Gives the first neighbours time to move in, as there must be somebody to answer.
        player.Wait(20 * Minute);
        var talks = 0;
        for (var hour = 0; hour < 24; hour++)
        {
            player.Say(clan, "Good day, is anybody here?");
            player.Wait(Hour);
            var now = _backend.Clock.GetUtcNow().ToUnixTimeSeconds();
            // Looks up when each member was last seen. A line from somebody who is no member makes
            // the lookup below throw, which fails the test as well.
            var lastSeen = player.Get($"{clan}/members").Data["items"]!.AsArray()
                .ToDictionary(item => item!["member"]!["userId"]!.GetValue<string>(),
                    item => item!["member"]!["lastActivityTime"]!.GetValue<long>());
            foreach (var line in player.Chat(clan).Where(line => line.IsFromNeighbour && line.Time > now - Hour))
            {
                // Whoever spoke within the last hour must also have been seen within it, and not
                // later than now.
                Assert.InRange(now - lastSeen[line.From], 0, Hour);
                talks++;
            }
        }
        // Without this the test would pass if nobody ever spoke, since the loop above would have
        // nothing to check.
        Assert.True(talks > 12);
    }

    [Fact]
    public void Nobody_was_seen_in_the_future_after_a_clock_was_ahead()
    {
        var player = new ClanPlayer(_backend, "abc");
        // Joining and chatting a year ahead gives the backend a reason to note activity there,
        // before the clock goes back by the same year. The two hours in between remain.
        player.Wait(365 * Day).Join(1);
        player.Wait(2 * Hour).Chat(1);
        player.Wait(-365 * Day);
        for (var hour = 0; hour < 24; hour++)
        {
            var now = _backend.Clock.GetUtcNow().ToUnixTimeSeconds();
            // Runs once an hour for a day, so a future time can't hide at one particular hour. The
            // lower limit also demands that everybody was seen within the last day.
            Assert.All(player.Get("1/members").Data["items"]!.AsArray(), item =>
                Assert.InRange(item!["member"]!["lastActivityTime"]!.GetValue<long>(), now - Day, now));
            player.Wait(Hour);
        }
    }

    [Fact]
    public void Whoever_is_sent_away_doesnt_come_again_and_an_owner_who_leaves_hands_over()
    {
        var player = new ClanPlayer(_backend, "abc");
        var clan = player.Found("Hats").Data["id"]!.GetValue<int>();
        // The second entry is the neighbour who came first; the founder takes the other place.
        var first = player.Wait(3 * Minute).Get($"{clan}/members").Data["items"]![1]!["member"]!["userId"]!.GetValue<string>();
        player.Say(clan, "How do I grow wheat?"); // a neighbour is about to tell
        Assert.Equal(200, player.Send("DELETE", $"{clan}/members/{first}").Status);
        // Remembers how long the chat is after the removal, so that Skip leaves just the lines
        // written from here on.
        var heard = player.Chat(clan).Count;
        player.Say(clan, "xqzzt brrm"); // it may be a cry for help, so somebody answers even where nobody lives
        // Exactly one neighbour may answer within the minute, and not the one sent away, although
        // their answer to the first question was still due.
        Assert.NotEqual(first, Assert.Single(player.Wait(Minute).Chat(clan).Skip(heard), line => line.IsFromNeighbour).From);
        player.Wait(Hour);
        // The housekeeping runs before the long wait, so the ban has to outlast it as well as the
        // 60 days.
        _backend.KeepHouse();
        Assert.DoesNotContain(player.Wait(60 * Day)
            .Get($"{clan}/members").Data["items"]!.AsArray(), member => member!["member"]!["userId"]!.GetValue<string>() == first);

        Assert.Equal(200, player.Send("DELETE", $"{clan}/members/{player.Id}").Status);
        // Single shows that the clan has one owner again, neither none nor two.
        Assert.Single(player.Get($"{clan}/members").Data["items"]!.AsArray(), member => member!["member"]!["type"]!.GetValue<int>() == 1);
        // Leaving has freed the player to found another clan.
        Assert.Equal(200, player.Found("Boots").Status);
    }

    [Fact]
    public void A_founder_who_has_left_finds_their_clan_again()
    {
        var (founder, other, late) = (new ClanPlayer(_backend, "abc"), new ClanPlayer(_backend, "def"), new ClanPlayer(_backend, "ghi"));
        var clan = founder.Found("Hats", "by_request").Data["id"]!.GetValue<int>();
        var neighbour = founder.Wait(3 * Minute).Get($"{clan}/requests").Data["items"]![0]!["request"]!["userId"]!.GetValue<string>();
        // With a neighbour inside there is somebody to take over when the founder leaves.
        Assert.Equal(200, founder.Send("POST", $"{clan}/members", new { userId = neighbour }).Status);
        Assert.Equal(200, other.Wait(0).Send("POST", $"{clan}/requests", new { userId = other.Id }).Status);
        Assert.Equal(404, other.Wait(Hour).Get(other.Me + "/clan").Status); // that is for the founder to decide

        Assert.Equal(200, founder.Wait(0).Send("DELETE", $"{clan}/members/{founder.Id}").Status);
        // The founder has to ask like everybody else, since the clan still works by request. The
        // late player asks at the same moment, for comparison.
        Assert.Equal(200, founder.Send("POST", $"{clan}/requests", new { userId = founder.Id }).Status);
        Assert.Equal(200, late.Wait(0).Send("POST", $"{clan}/requests", new { userId = late.Id }).Status);
        Assert.Equal(clan, founder.Wait(2 * Minute).Get(founder.Me + "/clan").Data["id"]!.GetValue<int>());
        var owner = Assert.Single(founder.Get($"{clan}/members").Data["items"]!.AsArray(),
            member => member!["member"]!["type"]!.GetValue<int>() == 1);
        Assert.Equal(founder.Id, owner!["member"]!["userId"]!.GetValue<string>()); // a neighbour has only looked after it
        // This request had been left lying for an hour under the founder. It was granted once a
        // neighbour looked after the clan, while the late player's, made at the founder's return,
        // was not.
        Assert.Equal(clan, other.Wait(0).Get(other.Me + "/clan").Data["id"]!.GetValue<int>());
        Assert.Equal(404, late.Wait(Hour).Get(late.Me + "/clan").Status); // that is for the founder to decide again
    }

    [Fact]
    public void A_founder_finds_their_clan_again_also_if_two_players_have_looked_after_it()
    {
        var (founder, heir, last) = (new ClanPlayer(_backend, "abc"), new ClanPlayer(_backend, "def"), new ClanPlayer(_backend, "ghi"));
        var clan = founder.Found("Hats").Data["id"]!.GetValue<int>();
        // The heir joins a second earlier, so the clan goes to them first and to the last one
        // afterwards.
        Assert.Equal((200, 200), (heir.Join(clan).Status, last.Wait(1).Join(clan).Status));
        Assert.Equal(200, founder.Send("DELETE", $"{clan}/members/{founder.Id}").Status);
        // Evaluated from left to right: the rank is read while the heir still owns the clan, and
        // then the heir leaves.
        Assert.Equal((1, 200), (heir.RankIn(clan), heir.Send("DELETE", $"{clan}/members/{heir.Id}").Status));
        // The last player has inherited by now. The heir returns before the founder, yet must not
        // get the clan back; that is the founder's alone.
        Assert.Equal((1, 200, 200), (last.RankIn(clan), heir.Join(clan).Status, founder.Join(clan).Status));
        // Whoever owned the clan when the founder came back stays on as moderator, while the heir,
        // who had left in between, is a plain member.
        Assert.Equal((1, 2, 3), (founder.RankIn(clan), heir.RankIn(clan), last.RankIn(clan)));
    }

    /// <summary>
    /// Clan 11 has 30 places and three of them are taken, so 27 of 64 get in and 64 - 27 = 37 are
    /// refused.
    /// </summary>
    [Fact]
    public void Sixty_four_players_at_one_door_fill_the_clan_and_no_more()
    {
        // ToList creates all players beforehand, so that just the joining runs in parallel.
        var players = Enumerable.Range(0, 64).Select(number => new ClanPlayer(_backend, "p" + number)).ToList();
        // Up to 64 joins run at once, in no fixed order. Who gets in is left to chance, so the
        // test counts answers and doesn't look at names.
        var answers = players.AsParallel().WithDegreeOfParallelism(64).Select(player => player.Join(11)).ToList();
        Assert.Equal((27, 37),
            (answers.Count(answer => answer.Status == 200), answers.Count(answer => answer.ErrorCode == "clan-is-full")));
        Assert.Equal(30, players[0].Get("11/members").Data["count"]!.GetValue<int>());
    }

    [Fact]
    public void Who_deletes_their_account_is_gone_from_their_clan_with_all_they_said()
    {
        var (player, other) = (new ClanPlayer(_backend, "abc"), new ClanPlayer(_backend, "def"));
        player.Join(1);
        other.Join(1);
        player.Say(1, "my hens are well");
        player.Send("POST", "1/users/messages",
            new { type = "ClanRewardableActionMessage", message = new { crat = 2, at = 0, name = "Ada" } });
        // Shows that the letter had arrived; otherwise its absence after the deletion would prove
        // nothing.
        Assert.Contains(other.Letters("ClanRewardableActionMessage"), IsFromPlayer);
        Assert.Equal(200, player.Send("POST", player.Me + "/self-opt-out", new { }).Status);
        Assert.DoesNotContain(other.Chat(1), line => line.From == player.Id);
        Assert.DoesNotContain(other.Letters("ClanRewardableActionMessage"), IsFromPlayer);
        Assert.Equal("member-not-found", other.Get($"1/members/{player.Id}").ErrorCode);

        bool IsFromPlayer(JsonNode letter) => letter["from"]!.GetValue<string>() == player.Id;
    }

    [Fact]
    public void What_they_did_to_others_no_longer_tells_who_it_was()
    {
        // Uses a backend of its own that keeps its data in a folder, since the test reads the
        // database file. Disposal runs in reverse, so the store and the backend are closed before
        // the folder goes.
        using var folder = new TestFolder();
        using var backend = new TestBackend(folder.Path);
        var (player, other) = (new ClanPlayer(backend, "abc"), new ClanPlayer(backend, "def"));
        // This and the next steps leave the player's number in four tables: a request to clan 15,
        // membership of their own clan, a report on a line, and a member sent away.
        Assert.Equal(200, player.Send("POST", "15/requests", new { userId = player.Id }).Status);
        var clan = player.Found("Hats").Data["id"]!.GetValue<int>();
        other.Join(clan);
        other.Say(clan, "Your hat is ugly");
        var line = player.Chat(clan).Single(line => line.Text == "Your hat is ugly");
        Assert.Equal(200, player.Send("POST", $"{clan}/messages/{line.Id}/report").Status);
        Assert.Equal(200, player.Send("DELETE", $"{clan}/members/{other.Id}").Status);
        using var store = new Storage.Database(Path.Combine(folder.Path, "backend.db"));
        // The tables hold the number before the dot of the id: 1000 for 1000.isle.
        var number = long.Parse(player.Id.Split('.')[0], CultureInfo.InvariantCulture);
        // Confirms that the search finds traces at all, so that the empty result after the
        // deletion means something. A table can turn up once per column, hence Distinct.
        Assert.Equal(["clan_kicks", "clan_members", "clan_reports", "clan_requests"], Traces().Order().Distinct());

        Assert.Equal(200, player.Send("POST", player.Me + "/self-opt-out", new { }).Status);
        Assert.Empty(Traces());
        Assert.Equal(0, store.Value<long>($"SELECT count(*) FROM clan_kicks")); // nor whom a clan that is gone has sent away

        // Asks the schema for the INTEGER columns of all tables whose names begin with clan, and
        // keeps those where the number occurs. New clan tables are thus covered without a change
        // here. Names can't be parameters in SQL, so they are put into the text, while {{0}}
        // leaves a {0} for the number. ToList runs the queries at once.
        IEnumerable<string> Traces() => store
            .Rows($"""
                SELECT t.name, c.name FROM sqlite_schema t JOIN pragma_table_info(t.name) c
                WHERE t.type='table' AND t.name LIKE 'clan%' AND c.type='INTEGER'
                """, row => (Table: row.GetString(0), Column: row.GetString(1)))
            .Where(place => store.Value<long>(FormattableStringFactory.Create(
                $"SELECT count(*) FROM {place.Table} WHERE {place.Column}={{0}}", number)) > 0)
            .Select(place => place.Table).ToList();
    }

    [Theory]
    [InlineData(0)]
    [InlineData(300)] // days by which the clock was ahead when they began
    public void A_clan_is_found_while_its_people_play_even_if_they_say_nothing(int daysAhead)
    {
        _backend.Clock.Advance(daysAhead * Day);
        var owner = new ClanPlayer(_backend, "owner");
        var clan = owner.Found("Hats").Data["id"]!.GetValue<int>();
        // Back to the present. With 300 days ahead, the founding now lies in the future and would
        // keep the clan in every search if it still counted as activity.
        _backend.Clock.Advance(-daysAhead * Day);
        // The owner merely looks at their clan. This sets its last activity to the present, and
        // the next look comes eight days later, beyond the seven that the search allows.
        owner.Wait(0).Get(owner.Me + "/clan");
        Assert.Empty(Find(8 * Day));
        owner.Wait(0).Get(owner.Me + "/clan");
        // Another look by the owner starts the count again: six days later the clan is found, and
        // with the two more of the next line, eight in all, it is not.
        Assert.Equal([clan], Find(6 * Day));
        Assert.Empty(Find(2 * Day));

        // Moves the clock first, then searches as somebody else, so that the search itself is no
        // activity of the clan's people.
        List<int> Find(int seconds)
        {
            _backend.Clock.Advance(seconds);
            var weekAgo = _backend.Clock.GetUtcNow().ToUnixTimeSeconds() - (7 * Day);
            object[] wishes =
                [new { name = "name", op = "eq", value = "Hats" }, new { name = "lastActivityTime", op = "gt", value = $"{weekAgo}" }];
            return Search(new ClanPlayer(_backend, "stranger"), new[] { new { count = 40, filter = wishes } }, null);
        }
    }

    /// <summary>
    /// Gives the ids in the order of the answer and keeps repeats, so callers can check for them.
    /// </summary>
    private static List<int> Search(ClanPlayer player, object groups, string? info)
    {
        // The groups travel as JSON inside the query and are escaped, because their braces, quotes
        // and spaces have no place in an address.
        var query =
            $"{TestBackend.App}/clans/multisearch?filterlist={Uri.EscapeDataString(JsonSerializer.Serialize(groups))}&_orderBy=lastActivityTime%3ADESC";
        // Without info the parameter is left out altogether instead of being sent empty.
        var answer = player.Get(info == null ? query : query + "&info=" + Uri.EscapeDataString(info));
        return [.. answer.Data["items"]!.AsArray().Select(clan => clan!["id"]!.GetValue<int>())];
    }
}
