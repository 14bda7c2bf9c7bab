/*
 * Checks what members of a clan do for each other: requests for energy that neighbours and players
 * fill, the letters and thanks that follow, and the weekly task with its shares. Each test starts
 * on a Monday at noon, with a player in clan 1. Time passes only when a test moves the clock,
 * mostly through Wait, which returns the player so that the next request can follow. Find and
 * Current read a request, Board and Mine the weekly task.
 */
using System.Text.Json.Nodes;

namespace BrindleCove.Backend.Tests;

/// <summary>Energy between neighbours, and the task they share. The game gives out goods on these answers.</summary>
public sealed class ClanHelpTests : IDisposable
{
    private const int Minute = 60;
    private const int Hour = 3600;
    private const int Day = 86_400;
    private const long Monday = 1_789_977_600; // 8:00, when a new task hangs on the board

    /// <summary>
    /// Four hours after the new task was hung up, so 12:00. The sums of days and hours in the tests
    /// below start from here.
    /// </summary>
    private readonly TestBackend _backend = new(clock: ManualTime.At(Monday + (4 * Hour)));
    private readonly ClanPlayer _player;

    public ClanHelpTests()
    {
        _player = new ClanPlayer(_backend, "abc");
        _player.Join(1);
    }

    public void Dispose() => _backend.Dispose();

    [Fact]
    public void A_players_request_fills_in_minutes_and_is_collected_once()
    {
        var request = _player.AskForEnergy(1).Data;
        var road = $"1/counters/{request["id"]}";
        Assert.Equal((0, "New"), (Current(request), request["phase"]!.GetValue<string>()));
        // A request that isn't full can't be collected, and nobody can fill their own.
        Assert.Equal("forbidden", _player.Send("PATCH", road, new { phase = "Accepted" }).ErrorCode);
        Assert.Equal("forbidden", _player.Send("PUT", road + "/tasks/0/progress?force=1", new { value = 10 }).ErrorCode);

        // Neighbours help bit by bit: after two minutes something has come, but not all. After
        // nine minutes in total the 60 are complete, given by six helpers, each of whom has sent
        // one letter.
        var before = Current(Find(_player.Wait(2 * Minute), request));
        Assert.InRange(before, 10, 50);
        var full = Find(_player.Wait(7 * Minute), request);
        Assert.Equal((60, 6), (Current(full), full["tasks"]![0]!["actors"]!.AsObject().Count));
        Assert.Equal(6, _player.Letters("ClanHelpNotificationMessage")
            .Count(letter => letter["message"]!["mi"]!["CounterId"]!.ToString() == request["id"]!.ToString()));

        var other = new ClanPlayer(_backend, "def");
        // Joining comes first in the tuple, so the refusal is given to a member of the same clan
        // and concerns the ownership of the request.
        Assert.Equal((200, "forbidden"), (other.Join(1).Status, other.Send("PATCH", road, new { phase = "Accepted" }).ErrorCode));
        Assert.Equal("Accepted", _player.Send("PATCH", road, new { phase = "Accepted" }).Text("phase"));
        // The second attempt is refused, else the energy could be collected twice.
        Assert.Equal("forbidden", _player.Send("PATCH", road, new { phase = "Accepted" }).ErrorCode);
    }

    /// <summary>Former versions have kept whatever a game sent.</summary>
    [Theory]
    [InlineData("{")]
    [InlineData("[]")]
    [InlineData("null")]
    [InlineData("""{"data":{"UserName":5},"tasks":[1]}""")]
    [InlineData("""{"data":{"UserName":"a\nb"},"tasks":[{"conditions":{"maxAmountPerUser":"x"}}]}""")]
    public void A_request_that_nobody_can_read_shuts_no_member_out(string form)
    {
        using var folder = new TestFolder();
        using var backend = new TestBackend(folder.Path, ManualTime.At(Monday + (4 * Hour)));
        var (asking, helping) = (new ClanPlayer(backend, "abc"), new ClanPlayer(backend, "def"));
        Assert.Equal((200, 200), (asking.Join(1).Status, helping.Join(1).Status));
        var request = asking.AskForEnergy(1).Data;
        // Goes past the checks of the backend and replaces the stored form with one that is no
        // JSON, of the wrong kind or with wrong types inside. The store is closed before the next
        // request.
        using (var store = new Storage.Database(Path.Combine(folder.Path, "backend.db")))
            store.Run($"UPDATE clan_helps SET form={form}");
        // The request must still be listed for others, count from 0 and take help. Were it to fail
        // while being read, everybody in the clan would lose the list.
        Assert.Equal(0, Current(Find(helping, request)));
        Assert.Equal(200, helping.Send("PUT", $"1/counters/{request["id"]}/tasks/0/progress", new { value = 10 }).Status);
        Assert.Equal(10, Current(Find(asking, request)));
    }

    [Fact]
    public void Those_who_move_in_help_a_founder_and_take_the_turns_of_those_who_leave()
    {
        var founder = new ClanPlayer(_backend, "founder");
        var clan = founder.Found("Hats").Data["id"]!.GetValue<int>();
        var request = founder.AskForEnergy(clan).Data;
        founder.Wait(7 * Minute);
        // The new clan has only its founder at first; two neighbours have moved in after seven
        // minutes.
        Assert.Equal(2, People().Count);
        Assert.Equal(200, founder.Send("DELETE", $"{clan}/members/{People()[0]}").Status);
        // With one of them sent away the request is still filled, by six helpers in all as the
        // letters show.
        Assert.Equal(60, Current(Find(founder.Wait(5 * Hour), request, clan)));
        Assert.Equal(6, founder.Letters("ClanHelpNotificationMessage").Count);

        // Everybody but the founder, read anew at each call.
        List<string> People() => [.. founder.Get($"{clan}/members").Data["items"]!.AsArray()
            .Select(item => item!["member"]!["userId"]!.GetValue<string>()).Where(id => id != founder.Id)];
    }

    [Fact]
    public void A_player_asks_every_six_hours_and_for_nothing_but_energy()
    {
        // Goods other than energy are refused, and so is a goal above 60.
        Assert.Equal("forbidden",
            _player.AskForEnergy(1, assets: new[] { new { type = "2", subtype = "2", value = 1000, place = "Message" } }).ErrorCode);
        Assert.Equal("forbidden", _player.AskForEnergy(1, goal: 61).ErrorCode);
        // Sixty-four requests at once, under only two request ids. One id wins and all its repeats
        // get the same request; the other id comes too early and is refused. Two different ids in
        // the answers would mean that two requests were made.
        var answers = Enumerable.Range(0, 64).AsParallel().WithDegreeOfParallelism(64)
            .Select(number => _player.AskForEnergy(1, $"try-{number % 2}")).ToList();
        // Repeats get the same answer
        Assert.Single(answers.Where(answer => answer.Status == 200).Select(answer => answer.Data["id"]!.ToString()).Distinct());
        // Five hours are too short; the sixth, in the next line, is enough.
        Assert.Equal("forbidden", _player.Wait(5 * Hour).AskForEnergy(1).ErrorCode);
        Assert.Equal(200, _player.Wait(Hour).AskForEnergy(1).Status);
    }

    /// <summary>Else energy would have no end.</summary>
    [Theory]
    [InlineData("", "forbidden")]
    [InlineData("staff", null)]
    public void Only_makers_take_a_request_back_and_ask_again_at_once(string role, string? refusal)
    {
        using var backend = new TestBackend(clock: ManualTime.At(Monday), options: new BackendOptions { Role = role });
        var player = new ClanPlayer(backend, "abc");
        player.Join(1);
        var request = player.AskForEnergy(1).Data["id"];
        // Null means that there is no error code, so the request was carried out. Without the role
        // both the removal and the new request are refused.
        Assert.Equal(refusal, player.Send("DELETE", $"1/counters/{request}").ErrorCode);
        Assert.Equal(refusal, player.AskForEnergy(1).ErrorCode);
    }

    /// <summary>Everybody's game reads what one of them has sent.</summary>
    [Fact]
    public void A_broken_request_breaks_nothing_for_the_others()
    {
        var now = _backend.Clock.GetUtcNow().ToUnixTimeSeconds();
        // In a string with two dollar signs, two braces mark a value. The blanks between closing
        // braces keep them from being read as such a mark.
        var answer = _player.Send("POST", "1/counters", $$"""
            {"type":"Request","phase":"New","startDate":"x","endDate":[],"exp":{{now + 100}},"lastUpdateTime":{},"data":{"UserName":"Ada","x":{} },
            "tasks":[{"goal":60,"current":{},"index":"x","conditions":{"maxAmountPerUser":6,"x":[]},"on":{"progress":[],"x":null} }]}
            """);
        Assert.Equal(200, answer.Status);
        var seen = Find(_player, answer.Data).AsObject();
        // The members are listed in order and in full, so anything passed on unasked fails here:
        // "lastUpdateTime" and the "x" fields are gone, and "id", "createDate" and "from" were
        // added.
        Assert.Equal(["type", "startDate", "endDate", "exp", "data", "tasks", "id", "createDate", "from", "phase"],
            seen.Select(member => member.Key));
        // An unreadable start becomes the present time, and an unreadable end takes over the valid
        // "exp".
        Assert.Equal((now, now + 100, "Ada"),
            (seen["startDate"]!.GetValue<long>(), seen["endDate"]!.GetValue<long>(), seen["data"]!["UserName"]!.GetValue<string>()));
        // "on" is dropped from the task, and "actors" is added.
        Assert.Equal(["goal", "conditions", "index", "current", "actors"], seen["tasks"]![0]!.AsObject().Select(member => member.Key));
    }

    [Fact]
    public void Notices_push_no_gift_out_of_the_box()
    {
        var friend = new ClanPlayer(_backend, "def");
        friend.Join(1);
        var request = friend.AskForEnergy(1).Data["id"]!.ToString();
        for (var gift = 0; gift < 995; gift++) _backend.Give(friend.Id, new Messages.SupportGift("", []));
        // A notice needs a deed before it, so the same call succeeds only after the help in the
        // next line.
        Assert.Equal("forbidden", Tell(request, 0).ErrorCode); // they haven't helped yet
        Assert.Equal(200, _player.Send("PUT", $"1/counters/{request}/tasks/0/progress?force=1", new { value = 10 }).Status);
        Assert.Equal("forbidden", Tell(request, 0, to: _player).ErrorCode); // who has asked for nothing
        // Leading zeros make twenty spellings of one id, each with another name in the notice.
        // Only the first is sent; the other 19 must be recognised as the same request, else one
        // deed could bring any number of letters.
        var codes = Enumerable.Range(0, 20).Select(number => Tell(new string('0', number) + request, number).ErrorCode).ToList();
        Assert.Equal([null, .. Enumerable.Repeat("already-sent", 19)], codes);
        friend.Wait(20 * Minute);
        for (var gift = 0; gift < 3; gift++) _backend.Give(friend.Id, new Messages.SupportGift("", []));
        // A name that is an object instead of a text is refused as malformed.
        Assert.Equal(400, Tell(request, 1, name: new { }).Status);

        // Sends a notice of help to the friend unless another receiver is given. The name may be
        // anything, so that a wrong type can be tried.
        TestAnswer Tell(string counter, int number, object? name = null, ClanPlayer? to = null) =>
            _player.Send("POST", (to ?? friend).Me + "/messages", new
            {
                type = "ClanHelpNotificationMessage",
                exp = 1000,
                message = new { msg = "1", name = name ?? $"Ada {number}", cd = "", mi = new { CounterId = counter }, x = new { } },
            });
    }

    /// <summary>The button in the game insists.</summary>
    [Theory]
    [InlineData("", 7, "bad-request")]
    [InlineData("", 6, null)]
    [InlineData("?force=1", 10, null)]
    [InlineData("?force=1", 11, "bad-request")]
    public void Whoever_insists_may_give_more_than_the_asker_wants_of_each(string query, int value, string? refusal)
    {
        var friend = new ClanPlayer(_backend, "def");
        friend.Join(1);
        var request = friend.AskForEnergy(1).Data["id"]!.ToString();
        // Without force the asker's limit counts: 6 is accepted and 7 isn't. With force=1 the
        // limit is 10, so 11 is refused even then.
        Assert.Equal(refusal, _player.Send("PUT", $"1/counters/{request}/tasks/0/progress{query}", new { value }).ErrorCode);
    }

    [Fact]
    public void Another_clan_gives_no_second_request()
    {
        Assert.Equal(200, _player.AskForEnergy(1).Status);
        _player.Send("DELETE", $"1/members/{_player.Id}");
        _player.Join(2);
        // The six hours belong to the player and not to the clan. One hour after the move it is
        // too early, five more make six.
        Assert.Equal("forbidden", _player.Wait(Hour).AskForEnergy(2).ErrorCode);
        Assert.Equal(200, _player.Wait(5 * Hour).AskForEnergy(2).Status);
    }

    [Fact]
    public void Whoever_comes_back_to_their_clan_finds_the_energy_that_they_were_given()
    {
        var request = _player.AskForEnergy(1).Data;
        // The request is full when the player leaves. It must survive the hour without its owner
        // and still be collectable afterwards.
        _player.Wait(20 * Minute).Send("DELETE", $"1/members/{_player.Id}");
        Assert.Equal(200, _player.Wait(Hour).Join(1).Status);
        Assert.Equal(60, Current(Find(_player, request)));
        Assert.Equal("Accepted", _player.Send("PATCH", $"1/counters/{request["id"]}", new { phase = "Accepted" }).Text("phase"));
    }

    [Theory]
    [InlineData(365)]
    [InlineData(3)] // no farther than neighbours plan
    public void Whose_clock_was_days_ahead_waits_six_hours_and_no_longer(int days)
    {
        // Asks under the wrong clock, which is then set back to Tuesday 8:00, so the request lies
        // in the future at that moment.
        var request = _player.Wait(days * Day).AskForEnergy(1).Data;
        _player.Say(1, "my grandpa died");
        var now = Monday + Day;
        _backend.Clock.MoveTo(now);
        var mended = Find(_player.Wait(0), request);
        // The times of the request are pulled back to the present, and it expires two days from
        // now. Otherwise the wait would last until the wrong date was reached.
        Assert.Equal([now, now, now + (2 * Day)], ((string[])["createDate", "startDate", "exp"])
            .Select(time => mended[time]!.GetValue<long>()));
        // Setting the clock back doesn't give a free request either: six hours count from the
        // mended time. Meanwhile neighbours fill it as usual.
        Assert.Equal("forbidden", _player.AskForEnergy(1).ErrorCode);
        Assert.Equal(60, Current(Find(_player.Wait(20 * Minute), request)));
        Assert.Equal(200, _player.Wait(6 * Hour).AskForEnergy(1).Status);
    }

    [Fact]
    public void A_tired_neighbour_is_helped_once_by_everybody()
    {
        var friend = new ClanPlayer(_backend, "def");
        friend.Join(1);
        var request = WaitForRequest();
        var road = $"1/counters/{request["id"]}/tasks/0/progress?force=1";
        // More than 10 at once is refused, also with force=1.
        Assert.Equal("bad-request", _player.Send("PUT", road, new { value = 11 }).ErrorCode);
        var answers = Enumerable.Range(0, 64).AsParallel().WithDegreeOfParallelism(64)
            .Select(_ => _player.Send("PUT", road, new { value = 10 })).ToList();
        // Of 64 equal deeds at the same moment exactly one counts. The others must be refused and
        // not merely ignored, because the game gives out goods on the answers.
        var helped = Assert.Single(answers, answer => answer.Status == 200);
        Assert.Equal(Current(request) + 10, helped.Data["current"]!.GetValue<int>());
        // The friend may still help after the player; 5 come on top of the 10. Wait(0) lets no
        // further time pass.
        Assert.Equal(helped.Data["current"]!.GetValue<int>() + 5,
            friend.Wait(0).Send("PUT", road, new { value = 5 }).Data["current"]!.GetValue<int>());
        // A neighbour's request is full at 30, unlike that of a player with 60.
        Assert.Equal(30, Current(Find(_player.Wait(12 * Hour), request)));

        var late = new ClanPlayer(_backend, "late");
        late.Join(1);
        Assert.Equal("no-request-found", late.Send("PUT", road, new { value = 10 }).ErrorCode); // nothing is missing any more
    }

    [Fact]
    public void Whoever_helps_all_who_ask_one_after_the_other_is_thanked_twice_a_day_at_most()
    {
        var founder = new ClanPlayer(_backend, "founder");
        var clan = founder.Found("Hats").Data["id"]!.GetValue<int>();
        // All lines with which any voice says thanks, with the name filled in, so that they can be
        // recognised in the chat.
        var thanks = Settings.ContentFiles.Read<Neighbours.LinesFile>("lines.en.json").Voices.Values
            .SelectMany(voice => voice[Neighbours.Occasion.Thanks]).Select(line => line.Replace("[you]", "Ada", StringComparison.Ordinal))
            .ToHashSet();
        founder.Wait(20 * Day);
        var heard = Enumerable.Range(0, 20).Select(_ =>
        {
            // Each round lasts exactly a day: a minute less than that, then one point for every
            // open request, one after the other, then a minute for the answers.
            foreach (var counter in founder.Wait(Day - Minute).Get($"{clan}/counters?_limit=200").Data.AsArray())
                founder.Send("PUT", $"{clan}/counters/{counter!["id"]}/tasks/0/progress?force=1", new { value = 1 });
            var now = _backend.Clock.GetUtcNow().ToUnixTimeSeconds();
            // Only lines since the deeds count, not thanks from earlier rounds.
            return founder.Wait(Minute).Chat(clan).Count(line => line.Time >= now && thanks.Contains(line.Text));
        }).ToList();
        // Two must really be reached on some day. A maximum of 0 or 1 would mean that the
        // neighbours hardly thank at all.
        Assert.Equal(2, heard.Max());
    }

    [Fact]
    public void Nobody_is_asked_to_help_somebody_who_has_left()
    {
        for (var day = 0; day < 200; day++)
        {
            // The day passes here, before the members are read; the requests are read at the same
            // time, so the two lists belong together.
            var members = _player.Wait(Day).Get("1/members").Data["items"]!.AsArray().Select(item => item!["member"]!["userId"]!.ToString());
            var askers = _player.Get("1/counters").Data.AsArray().Select(help => help!["from"]!["id"]!.ToString());
            Assert.Empty(askers.Except(members));
        }
    }

    [Fact]
    public void Some_neighbours_help_more_than_others()
    {
        var boats = new ClanPlayer(_backend, "boats");
        boats.Join(6);
        // Counts for each helper in how many of the clan's requests they appear. The busiest must
        // be at least two ahead of the laziest.
        var helps = boats.Wait(2 * Day).Get("6/counters?_limit=200").Data.AsArray()
            .SelectMany(counter => counter!["tasks"]![0]!["actors"]!.AsObject()).CountBy(actor => actor.Key).Select(helper => helper.Value)
                .ToList();
        Assert.True(helps.Max() > helps.Min() + 1, string.Join(' ', helps));
    }

    [Theory]
    [InlineData(1, 6)] // one deed: the neighbours finish on Sunday evening
    [InlineData(300, 4)] // most of it: done on Friday
    public void One_deed_is_a_share_of_the_weeks_task(int deeds, int dayDone)
    {
        var task = Board();
        Assert.Equal("Active", task["phase"]!.GetValue<string>());
        var road = $"1/members/{_player.Id}/counters/{task["id"]}/tasks/0/progress?force=1";
        var goal = task["tasks"]![0]!["goal"]!.GetValue<int>();
        // One report can't bring more than the whole goal.
        Assert.Equal("bad-request", _player.Send("PUT", road, new { value = goal + 1 }).ErrorCode);
        // A deed is an 800th of the goal. With a goal of 1,600, 300 deeds give 300 * 1600 / 800 +
        // 1 = 601. The division rounds down, and the 1 keeps a small goal from giving 0.
        var count = deeds * goal / 800 + 1;
        Assert.Equal(count,
            _player.Send("PUT", road, new { value = count }, "same").Data["actors"]!["user:" + _player.Id]!["value"]!.GetValue<int>());
        // The same request id once more: the count must stay as it was.
        _player.Send("PUT", road, new { value = count }, "same");
        Assert.Equal(count, Mine());

        var day = 0;
        // Waits day by day until the prize arrives. Starting on Monday, 6 stands for Sunday and 4
        // for Friday, with a day of tolerance on both sides.
        for (; _player.Letters("CounterServiceMessage").Count == 0; day++) _player.Wait(Day);
        Assert.InRange(day, dayDone - 1, dayDone + 1);
        var assets = _player.Letters("CounterServiceMessage").Single()["message"]!["Assets"]!.AsArray();
        Assert.Equal([("2", "3", 40), ("2", "2", 2)], assets.Take(2)
            .Select(asset => (asset!["type"]!.GetValue<string>(), asset["subtype"]!.GetValue<string>(), asset["value"]!.GetValue<int>())));
        // Another day brings no second prize for the same task.
        Assert.Single(_player.Wait(Day).Letters("CounterServiceMessage"));
    }

    [Fact]
    public void Neighbours_finish_the_weeks_task_at_six_on_Sunday_evening()
    {
        _player.Send("PUT", $"1/members/{_player.Id}/counters/{Board()["id"]}/tasks/0/progress?force=1", new { value = 1 });
        // From Monday 12:00, six days and six hours lead to Sunday 18:00. A minute before that
        // there is no letter yet.
        _player.Wait((6 * Day) + (6 * Hour) - Minute);
        Assert.Empty(_player.Letters("CounterServiceMessage"));
        Assert.Single(_player.Wait(Minute).Letters("CounterServiceMessage"));
    }

    [Fact]
    public void Those_who_play_at_the_same_time_get_their_shares_at_the_same_time()
    {
        var friend = new ClanPlayer(_backend, "friend");
        friend.Join(1);
        foreach (var player in (ClanPlayer[])[_player, friend])
            player.Send("PUT", $"1/members/{player.Id}/counters/{Board()["id"]}/tasks/0/progress?force=1", new { value = 1 });
        _player.Wait((6 * Day) + (6 * Hour) - Minute);
        // Both must have nothing a minute before and one letter each a minute later, no matter
        // whose request makes the backend look first.
        Assert.Equal((0, 0), (CountPrizes(_player), CountPrizes(friend)));
        _player.Wait(Minute);
        Assert.Equal((1, 1), (CountPrizes(_player), CountPrizes(friend)));

        // The clock is shared and has been moved already, so this adds no time.
        static int CountPrizes(ClanPlayer player) => player.Wait(0).Letters("CounterServiceMessage").Count;
    }

    [Fact]
    public void Whoever_leaves_their_clan_gets_their_share_all_the_same()
    {
        _player.Send("PUT", $"1/members/{_player.Id}/counters/{Board()["id"]}/tasks/0/progress?force=1", new { value = 1 });
        _player.Send("DELETE", $"1/members/{_player.Id}");
        // Leaving brings the share neither early nor at once. It arrives within the two days after
        // these five, when the task is done.
        for (var day = 0; day < 5; day++) Assert.Empty(_player.Wait(Day).Letters("CounterServiceMessage"));
        Assert.Single(_player.Wait(2 * Day).Letters("CounterServiceMessage"));
    }

    /// <summary>A game that got no answer tells the same again, also after hours. Older games don't number what they tell.</summary>
    [Fact]
    public void A_numbered_report_of_deeds_counts_once()
    {
        var road = $"1/members/{_player.Id}/counters/{Board()["id"]}/tasks/0/progress?force=1";
        // Each accepted report brings 2. The second 7 is a repeat, while the two without a number
        // count separately: 7, 8, 9 and twice none make 5 * 2 = 10.
        foreach (var report in (long?[])[7, 7, 8, null, null, 9])
        {
            Assert.Equal(200, _player.Send("PUT", road, report == null ? new { value = 2 } : new { value = 2, report }).Status);
            _player.Wait(3600);
        }
        Assert.Equal(10, Mine());
    }

    /// <summary>What was done in the last seconds of a week arrives in the next one, whose task may be much smaller.</summary>
    [Fact]
    public void Deeds_of_the_week_before_are_taken_and_answered_for_that_week()
    {
        for (var week = 0; week < 12; week++)
        {
            var task = Board();
            var goal = task["tasks"]![0]!["goal"]!.GetValue<int>();
            // Reports the whole goal of the old task a week later, under the old id. Measured
            // against a smaller new goal it would be refused.
            var late = _player.Wait(7 * Day)
                .Send("PUT", $"1/members/{_player.Id}/counters/{task["id"]}/tasks/0/progress?force=1", new { value = goal });
            Assert.Equal((200, goal, goal), (late.Status, late.Data["current"]!.GetValue<int>(), late.Data["goal"]!.GetValue<int>()));
            // The new task must not get any of it. Twelve weeks are tried, because the goals
            // differ from week to week.
            Assert.Equal(0, Mine());
        }
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_fourth_share_brings_a_keepsake_however_long_it_takes(bool doesFriendPlayOn)
    {
        var (gifts, friend) = (new List<string>(), new ClanPlayer(_backend, "friend"));
        friend.Join(1);
        for (var week = 0; week < 5; week++)
        {
            // One deed a round is enough for a share.
            _player.Send("PUT", $"1/members/{_player.Id}/counters/{Board()["id"]}/tasks/0/progress?force=1", new { value = 1 });
            // Either the friend keeps asking the backend during that week, or nobody does and all
            // the time has to be caught up later. The result must be the same.
            if (doesFriendPlayOn) friend.Wait(7 * Day).Letters("");
            else _backend.Clock.Advance(7 * Day);
            foreach (var letter in _player.Wait(14 * Day).Letters("CounterServiceMessage"))
            {
                gifts.Add(string.Join(' ', letter["message"]!["Assets"]!.AsArray().Select(asset => asset!["subtype"]!.GetValue<string>())));
                // Taken out of the box, so that the next round doesn't count this letter again.
                _player.Send("DELETE", $"{_player.Me}/messages?mids={letter["mid"]}");
            }
        }
        Assert.Equal(5, gifts.Count);
        // Only the fourth of the five gifts ends with the keepsake, and the fifth is an ordinary
        // one again. A round takes 21 days, so the shares needn't come from weeks in a row.
        Assert.Equal([false, false, false, true, false], gifts.Select(gift => gift.EndsWith("2301", StringComparison.Ordinal)));
    }

    /// <summary>
    /// What the player has done for the present task; 0 as long as they aren't among its actors.
    /// </summary>
    private int Mine() => Board()["tasks"]![0]!["actors"]!["user:" + _player.Id]?["value"]!.GetValue<int>() ?? 0;
    /// <summary>
    /// The task of the present week, read anew at each call. After a week has passed it is another
    /// one with another id.
    /// </summary>
    private JsonNode Board() => _player.Get($"1/members/{_player.Id}/counters?_limit=200").Data[0]!;

    /// <summary>
    /// Lets hours pass until some request in clan 1 has less than 20, so there is room for the
    /// deeds of the test. How much time has gone by afterwards isn't fixed.
    /// </summary>
    private JsonNode WaitForRequest()
    {
        while (true)
        {
            if (_player.Wait(Hour).Get("1/counters?_limit=200").Data.AsArray()
                .FirstOrDefault(counter => Current(counter!) < 20) is { } found) return found;
        }
    }

    /// <summary>
    /// Reads the present state of a request from the list of the clan. Fails if it is missing or
    /// there twice.
    /// </summary>
    private static JsonNode Find(ClanPlayer player, JsonNode counter, int clan = 1) =>
        player.Get($"{clan}/counters?_limit=200").Data.AsArray().Single(other => other!["id"]!.ToString() == counter["id"]!.ToString())!;

    private static int Current(JsonNode counter) => counter["tasks"]![0]!["current"]!.GetValue<int>();
}
