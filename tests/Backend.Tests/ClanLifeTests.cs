/*
 * Lets clans live through hours or years on a manual clock and checks what players then see of
 * their neighbours, the members that the backend moves by itself. A test starts a TestBackend at
 * Start, acts through ClanPlayer, moves time on with Wait or the clock, and reads chat, members or
 * requests. Tests about restarts, crashes or older stores open several backends on the one folder,
 * and some change the database directly in between. Chats overlap from look to look, so the longer
 * tests gather lines by id before they count them.
 */
using System.Runtime.CompilerServices;
using BrindleCove.Support;

namespace BrindleCove.Backend.Tests;

/// <summary>Years of neighbours, told whenever somebody looks.</summary>
public sealed class ClanLifeTests : IDisposable
{
    private const long Start = 1_790_000_000;
    private const int Hour = 3600;
    private const int Day = 86_400;
    /// <summary>
    /// Kinds of chat line, compared with ChatEntry.Kind and sent as typ when a player posts such
    /// news. Plain talk has kind 0.
    /// </summary>
    private const int Come = 1;
    private const int Gone = 2;
    private const int SmallClan = 13;
    /// <summary>
    /// 20 MiB, that is 20,971,520 bytes.
    /// </summary>
    private const int StoreBytes = 20 * 1024 * 1024;

    /// <summary>
    /// xUnit creates the class anew for each test case, so no two cases share this folder. Within a
    /// case, whatever opens it sees the same store.
    /// </summary>
    private readonly TestFolder _folder = new();

    public void Dispose() => _folder.Dispose();

    [Fact]
    public void Ten_years_in_all_clans_leave_a_small_store_and_a_lively_chat()
    {
        using var backend = new TestBackend(_folder.Path, ManualTime.At(Start));
        var players = Enumerable.Range(1, 18).Select(clan => (Clan: clan, Player: new ClanPlayer(backend, "p" + clan, level: 50))).ToList();
        // Clans that refuse a direct Join get a request instead, and their neighbours must let the
        // player in later.
        foreach (var (clan, player) in players)
            if (player.Join(clan).Status != 200) player.Send("POST", $"{clan}/requests", new { userId = player.Id });

        // Twenty rounds of 182 days make 3,640 days, just short of ten years.
        for (var half = 0; half < 20; half++)
        {
            // The clock moves once per round and the players then wait 0 seconds, so all 18 look
            // at the same moment. A wait of half a year for each would add up to nine years a
            // round.
            backend.Clock.Advance(182 * Day);
            foreach (var (clan, player) in players) player.Wait(0).Chat(clan);
            backend.KeepHouse();
        }
        Assert.All(players, entry => Assert.InRange(entry.Player.Chat(entry.Clan).Count, 1, 60));
        Assert.All(players, entry => Assert.InRange(entry.Player.Get($"{entry.Clan}/members").Data["count"]!.GetValue<int>(), 3, 30));
        // The pattern also takes in files that SQLite keeps beside the database, such as its
        // write-ahead log, which would otherwise hide part of the size.
        Assert.InRange(Directory.GetFiles(_folder.Path, "backend.db*").Sum(file => new FileInfo(file).Length), 0, StoreBytes);
        Assert.DoesNotContain(backend.Log, line => line.Contains("Exception", StringComparison.Ordinal));
    }

    /// <summary>As where a disk is full.</summary>
    [Theory]
    [InlineData("UPDATE ON clan_life")]
    [InlineData("INSERT ON clan_messages")]
    public void Players_are_answered_whatever_befalls_their_neighbours(string deed)
    {
        using var backend = new TestBackend(_folder.Path, ManualTime.At(Start));
        var player = new ClanPlayer(backend, "abc");
        player.Join(1);
        var before = player.Chat(1).Select(line => line.Id).ToList();
        // A second connection to the store that the running backend uses, so the failure begins
        // and ends without a restart.
        using (var store = new Storage.Database(Path.Combine(_folder.Path, "backend.db")))
        {
            // Run takes the values in an interpolated string as parameters, but SQL allows none
            // for the event and table of a trigger. The deed is therefore put into the text first
            // and handed over as a format without arguments.
            store.Run(FormattableStringFactory.Create($"CREATE TRIGGER full BEFORE {deed} BEGIN SELECT RAISE(ABORT, 'full'); END"));
            // The same ids as before mean two things: the chat was still answered, and nothing
            // that the neighbours did in those eight hours was half kept.
            Assert.Equal(before, player.Wait(8 * Hour).Chat(1).Select(line => line.Id));
            Assert.Contains(backend.Log, line => line.Contains("in the life of", StringComparison.Ordinal));
            store.Run($"DROP TRIGGER full");
        }
        // With the trigger gone, another eight hours must bring new lines. A failure may delay the
        // neighbours' life but not end it.
        Assert.True(player.Wait(8 * Hour).Chat(1).Count > before.Count);
    }

    [Fact]
    public void A_clan_is_there_at_once_after_a_month_away()
    {
        using var backend = new TestBackend(_folder.Path, ManualTime.At(Start));
        var player = new ClanPlayer(backend, "abc");
        player.Join(1);
        var times = new List<double>();
        for (var month = 0; month < 60; month++)
        {
            player.Wait(30 * Day);
            times.Add(ThreadTime.Of(() => player.Chat(1)));
        }
        // The quickest of 60 visits is judged, so a pause of the machine during some of them does
        // not fail the test.
        Assert.InRange(times.Min(), 0, 20);
    }

    [Fact]
    public void A_few_dry_lines_a_day_and_none_again_within_a_month()
    {
        using var backend = new TestBackend(clock: ManualTime.At(Start));
        var player = new ClanPlayer(backend, "abc");
        player.Join(1);
        player.Wait(2 * Hour);
        // Keyed by id, because a line may still stand in the chat on the next day's look and must
        // count once.
        var said = new Dictionary<string, ChatEntry>();
        for (var day = 0; day < 180; day++)
            foreach (var line in player.Wait(Day).Chat(1).Where(line => line.IsFromNeighbour && line.Kind == 0)) said[line.Id] = line;

        var perDay = said.Values.GroupBy(line => (int)((line.Time - Start) / Day)).Select(day => day.Count()).ToList();
        // Over 180 days this allows 720 to 1,440 lines.
        Assert.InRange(said.Count / 180.0, 4, 8);
        Assert.InRange(perDay.Max(), 1, 24);
        Assert.InRange(180 - perDay.Count, 0, 8); // a quiet day now and then

        // Greetings come whenever somebody does.
        var again = said.Values.GroupBy(line => line.Text)
            .SelectMany(line => line.Select(entry => entry.Time).Order()
                .ToList() is var times ? times.Zip(times.Skip(1), (first, next) => (line.Key, Days: (next - first) / Day)) : [])
            .Where(gap => gap.Days < 29).ToList();
        // Each text's times are sorted and compared with the next one. A text said on days 3, 20
        // and 60 has gaps of 17 and 40 days, and the first of them counts as a repeat. Up to 19
        // repeats pass, as greetings depend on who comes, and the message lists them when there
        // are more.
        Assert.True(again.Count < 20, string.Join('\n', again));
    }

    [Fact]
    public void Whoever_sails_on_is_followed_by_somebody_else()
    {
        using var backend = new TestBackend(clock: ManualTime.At(Start));
        var player = new ClanPlayer(backend, "abc", level: 50);
        Assert.Equal(200, player.Join(SmallClan).Status);
        var seen = new Dictionary<string, ChatEntry>();
        // A look a day gathers the moves while they still stand in the chat; one look after 500
        // days would show just the latest lines.
        for (var day = 0; day < 500; day++)
            foreach (var line in player.Wait(Day).Chat(SmallClan).Where(line => line.IsFromNeighbour && line.Kind is Come or Gone))
                seen[line.Id] = line;

        var moves = seen.Values.OrderBy(line => line.Time).ToList();
        var gone = moves.FindAll(line => line.Kind == Gone);
        Assert.InRange(gone.Count, 25, 60);
        // Nobody who left may come back within 29 days. Arrivals before the departure give a
        // negative difference and do not count.
        Assert.DoesNotContain(moves, line => line.Kind == Come
            && gone.Exists(other => other.From == line.From && line.Time - other.Time is > 0 and < 29 * Day));
        // Counts departures of whoever had arrived last before them. With 40 departures at most 10
        // may be of that kind, so that it is not usually the newcomer who goes.
        var latest = gone.Count(line => moves.FindLast(other => other.Kind == Come && other.Time < line.Time)?.From == line.From);
        Assert.InRange(latest, 0, gone.Count / 4);
    }

    [Fact]
    public void Nobody_sails_on_from_a_clan_that_a_player_has_founded()
    {
        using var backend = new TestBackend(clock: ManualTime.At(Start));
        var player = new ClanPlayer(backend, "abc");
        var clan = player.Found("Hats").Data["id"]!.GetValue<int>();
        for (var day = 0; day < 100; day++) Assert.DoesNotContain(player.Wait(Day).Chat(clan), line => line.Kind == Gone);
    }

    [Fact]
    public void A_new_clan_hears_once_of_the_weeks_task()
    {
        using var backend = new TestBackend(clock: ManualTime.At(Start));
        var player = new ClanPlayer(backend, "abc");
        var clan = player.Found("Hats").Data["id"]!.GetValue<int>();
        // A look each minute for two hours gives the backend 120 chances to repeat the news, and
        // the single match below shows that it took one.
        for (var minute = 0; minute < 120; minute++) player.Wait(60).Chat(clan);
        Assert.Single(player.Chat(clan), line => line.Text.Contains("board", StringComparison.OrdinalIgnoreCase));
    }

    /// <summary>Also where the player came after it had been named, and in weeks in which all lines that name it rest.</summary>
    [Fact]
    public void Nobody_hears_that_half_is_done_of_a_task_they_do_not_know()
    {
        var lines = Settings.ContentFiles.Read<Neighbours.LinesFile>("lines.en.json").Everybody;
        // The part from the first bracket on is filled in before a line is said, so the text ahead
        // of it serves to recognise the line. The lines for half of a task are compared whole
        // further down.
        var named = lines[Neighbours.Occasion.TaskNew].Select(line => line.Split('[')[0]).ToList();
        using var backend = new TestBackend(clock: ManualTime.At(Start));
        var player = new ClanPlayer(backend, "abc");
        // Joins one day after the end of the turn that runs at Start, so the player arrives when
        // the next turn is already under way.
        player.Wait((int)(Clans.Tasks.SharedTask.TurnAt(Start).End - Start) + Day).Join(1);
        var said = new Dictionary<string, ChatEntry>();
        for (var day = 0; day < 140; day++)
            foreach (var line in player.Wait(Day).Chat(1).Where(line => line.IsFromNeighbour)) said[line.Id] = line;

        var halves = said.Values.Where(line => lines[Neighbours.Occasion.TaskHalf].Contains(line.Text)).ToList();
        // Assert.All passes on an empty list, so without this the next check could hold while
        // testing nothing.
        Assert.NotEmpty(halves);
        // For each such line there must be an earlier one that names the task, said no sooner than
        // the start of the same turn. A name heard in the turn before does not help.
        Assert.All(halves, half => Assert.Contains(said.Values, line => line.Time < half.Time
            && line.Time >= Clans.Tasks.SharedTask.TurnAt((long)half.Time).Start && named.Exists(line.Text.StartsWith)));
    }

    [Fact]
    public void A_clan_whose_clock_was_a_year_ahead_goes_on_talking_of_the_weeks_task()
    {
        using var backend = new TestBackend(clock: ManualTime.At(Start));
        var player = new ClanPlayer(backend, "abc");
        player.Join(1);
        // These lines carry times from the year ahead and may stay in the chat when the clock goes
        // back. Their ids are kept so that old talk of the board cannot satisfy the check at the
        // end.
        var ahead = player.Wait(365 * Day).Chat(1).Select(line => line.Id).ToHashSet();

        // Sets the clock back by 364 days while the store keeps what the clan did in the year
        // ahead.
        backend.Clock.MoveTo(Start + Day);
        var said = new List<ChatEntry>();
        for (var day = 0; day < 10; day++) said.AddRange(player.Wait(Day).Chat(1).Where(line => !ahead.Contains(line.Id)));
        Assert.Contains(said, line => line.Text.Contains("board", StringComparison.OrdinalIgnoreCase));
    }

    [Fact]
    public void A_clan_that_has_let_a_player_in_meanwhile_has_lived_on_since()
    {
        using var backend = new TestBackend(clock: ManualTime.At(Start));
        var player = new ClanPlayer(backend, "abc");
        Assert.Equal(200, player.Send("POST", "15/requests", new { userId = player.Id }).Status);
        // The player's own clan is found, so the request was granted at some time within the 20
        // hours.
        Assert.Equal(200, player.Wait(20 * Hour).Get(player.Me + "/clan").Status);
        // The newest line must be at least three hours past Start, which shows life beyond the
        // first hours, and not later than the present moment.
        Assert.InRange(player.Chat(15).Max(line => line.Time), Start + (3 * Hour), Start + (20 * Hour));
    }

    [Theory]
    [InlineData(2)]
    [InlineData(8)] // others would have been missed by then
    public void Whoever_is_let_in_while_they_are_away_is_welcomed_when_they_come(int days)
    {
        using var backend = new TestBackend(clock: ManualTime.At(Start));
        var player = new ClanPlayer(backend, "abc", name: "Zebedee");
        player.Send("POST", "15/requests", new { userId = player.Id });
        Assert.Equal(200, player.Wait(days * Day).Get(player.Me + "/clan").Status);
        // Exactly two lines hold the name, whether the player was away for two days or eight. The
        // name is an unusual one so that no other line matches by chance.
        Assert.Equal(2, player.Wait(60).Chat(15).Count(line => line.Text.Contains("Zebedee", StringComparison.Ordinal)));
    }

    /// <summary>Stores of earlier versions hold such clans.</summary>
    [Fact]
    public void Neighbours_find_the_way_again_to_a_clan_that_they_had_forgotten()
    {
        var (clock, clan) = (ManualTime.At(Start), 0);
        using (var before = new TestBackend(_folder.Path, clock))
            clan = new ClanPlayer(before, "abc").Found("Hats").Data["id"]!.GetValue<int>();
        // Without its errands the clan has nothing planned that would bring anybody. The first
        // backend is closed by then, so it cannot write them again.
        using (var store = new Storage.Database(Path.Combine(_folder.Path, "backend.db"))) store.Run($"DELETE FROM clan_errands");

        using var backend = new TestBackend(_folder.Path, clock);
        var player = new ClanPlayer(backend, "abc");
        // The waits run in order as the sequence is read: at once the founder is alone, and 25
        // hours later one neighbour has come.
        Assert.Equal([1, 2], new[] { 0, 25 * Hour }
            .Select(wait => player.Wait(wait).Get($"{clan}/members").Data["count"]!.GetValue<int>()));
    }

    [Fact]
    public void Whoever_has_waited_in_vain_leaves_the_door_to_others()
    {
        using var backend = new TestBackend(clock: ManualTime.At(Start));
        var founder = new ClanPlayer(backend, "abc");
        var clan = founder.Found("Hats", "by_request").Data["id"]!.GetValue<int>();
        // The waits add up, so the door is seen on day 1 and on day 9. The founder answers nobody,
        // and all who stood there first must have gone by the second look.
        var (first, next) = (AtDoor(Day), AtDoor(8 * Day));
        Assert.NotEmpty(first);
        Assert.NotEmpty(next);
        Assert.Empty(first.Intersect(next));

        List<string> AtDoor(int seconds) => [.. founder.Wait(seconds).Get($"{clan}/requests").Data["items"]!.AsArray()
            .Select(item => item!["request"]!["userId"]!.GetValue<string>())];
    }

    [Fact]
    public void Those_who_come_to_a_new_clan_look_different()
    {
        using var backend = new TestBackend(clock: ManualTime.At(Start));
        var player = new ClanPlayer(backend, "abc");
        var clan = player.Found("Hats").Data["id"]!.GetValue<int>();
        var people = player.Wait(40 * Day).Get($"{clan}/members").Data["items"]!.AsArray()
            .Select(item => item!["member"]!["userId"]!.GetValue<string>()).Where(id => id != player.Id).ToList();
        var seen = player.Get($"{TestBackend.App}/data/Common?users={string.Join(',', people)}").Data.AsObject();
        Assert.InRange(people.Count, 20, 30);
        // Some may share a look: of 25 neighbours at least 20 must differ.
        Assert.InRange(seen.Select(person => person.Value!["aid"]!.GetValue<int>()).Distinct().Count(), people.Count * 0.8, people.Count);
    }

    [Fact]
    public void A_clan_whose_founder_has_left_goes_on_growing()
    {
        using var backend = new TestBackend(clock: ManualTime.At(Start));
        var (founder, friend) = (new ClanPlayer(backend, "abc"), new ClanPlayer(backend, "def"));
        var clan = founder.Found("Hats", "by_request").Data["id"]!.GetValue<int>();
        friend.Send("POST", $"{clan}/requests", new { userId = friend.Id });
        // Three minutes are enough for a neighbour to ask as well, so both a neighbour and the
        // friend live in the clan when the founder leaves.
        foreach (var item in founder.Wait(180).Get($"{clan}/requests").Data["items"]!.AsArray().Reverse()) // the neighbour first
            Assert.Equal(200, founder.Send("POST", $"{clan}/members",
                new { userId = item!["request"]!["userId"]!.GetValue<string>() }).Status);

        Assert.Equal(200, founder.Send("DELETE", $"{clan}/members/{founder.Id}").Status);
        // The clan takes members by request and the test grants none after the founder has gone,
        // so growth to 8 or more shows that somebody in the clan lets them in.
        Assert.InRange(friend.Wait(5 * Day).Get($"{clan}/members").Data["count"]!.GetValue<int>(), 8, 14);
    }

    /// <summary>There are only so many neighbours, and others found clans, too.</summary>
    [Fact]
    public void Nobody_comes_to_a_clan_without_players_until_its_founder_is_back()
    {
        using var backend = new TestBackend(clock: ManualTime.At(Start));
        var (founder, other) = (new ClanPlayer(backend, "abc"), new ClanPlayer(backend, "def"));
        var clan = founder.Found("Hats").Data["id"]!.GetValue<int>();
        founder.Wait(Day).Chat(clan);
        Assert.Equal(200, founder.Send("DELETE", $"{clan}/members/{founder.Id}").Status);
        // The other player reads the count without joining, so the clan stays without players
        // while the 30 days pass.
        var left = Count(other.Wait(0));
        Assert.Equal(left, Count(other.Wait(30 * Day)));

        Assert.Equal(200, founder.Wait(0).Join(clan).Status);
        // The founder accounts for one of the two, so at least one neighbour must have followed.
        // If 3 were left, 5 or more are expected.
        Assert.InRange(Count(founder.Wait(30 * Day)), left + 2, 30);

        int Count(ClanPlayer player) => player.Get($"{clan}/members").Data["count"]!.GetValue<int>();
    }

    [Theory]
    [InlineData(false, false, "invalid-clan-id")]
    [InlineData(true, false, "invalid-clan-id")] // it would have awaited them
    [InlineData(false, true, null)]
    public void A_clan_goes_with_its_founder_unless_another_player_lives_there(bool hasLeft, bool hasFriend, string? answer)
    {
        using var backend = new TestBackend(clock: ManualTime.At(Start));
        var (founder, friend) = (new ClanPlayer(backend, "abc"), new ClanPlayer(backend, "def"));
        var clan = founder.Found("Hats").Data["id"]!.GetValue<int>();
        // Neighbours live there already, so the clan's end below cannot come from its being empty.
        Assert.InRange(founder.Wait(Day).Get($"{clan}/members").Data["count"]!.GetValue<int>(), 2, 30);
        // Leaves a call for help in the clan, which must vanish with the founder where the clan
        // itself stays.
        founder.AskForEnergy(clan);
        // The friend has to be in before the founder goes, as it is their presence that keeps the
        // clan.
        if (hasFriend) friend.Wait(0).Join(clan);
        if (hasLeft) Assert.Equal(200, founder.Send("DELETE", $"{clan}/members/{founder.Id}").Status);
        Assert.Equal(200, founder.Send("POST", founder.Me + "/self-opt-out", new { }).Status);
        Assert.Equal(answer, friend.Wait(0).Get($"{clan}").ErrorCode);
        // In the other cases the clan is gone and there is nothing more to ask of it.
        if (!hasFriend) return;
        Assert.DoesNotContain(friend.Get($"{clan}/counters").Data.AsArray(), help => help!["from"]!["id"]!.ToString() == founder.Id);
        Assert.Equal(200, friend.Send("DELETE", $"{clan}/members/{friend.Id}").Status);
        Assert.Equal("invalid-clan-id", friend.Get($"{clan}").ErrorCode); // none is left who could come back to it
    }

    /// <summary>Neighbours greet them by name, and a moderator who lets them in tells all others.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Whoever_deletes_themselves_is_no_longer_named_in_the_chat(bool hasUpdated)
    {
        const string Hens = "my hens are well";
        var clock = ManualTime.At(Start);
        int clan;
        using (var before = new TestBackend(_folder.Path, clock))
        {
            var (founder, player) = (new ClanPlayer(before, "abc", name: "Tobo"), new ClanPlayer(before, "def", name: "Ada"));
            clan = founder.Found("Hats").Data["id"]!.GetValue<int>();
            founder.Wait(Day).Chat(clan);
            player.Wait(0).Join(clan);
            // The founder posts this news, but it is about the other player. Deleting just what a
            // player wrote themselves would leave it, so such lines have to be found by whom they
            // are about.
            var news = new { type = "ClanChatMessage", message = new { m = "", typ = Come, id = player.Id, name = "Ada", cd = "" } };
            Assert.Equal(200, founder.Wait(0).Send("POST", $"{clan}/messages", news).Status);
            var chat = player.Wait(2 * Hour).Chat(clan);
            // These two checks make sure that both kinds of line exist before the deletion;
            // otherwise their absence at the end would prove nothing.
            Assert.Contains(chat, line => line.IsFromNeighbour && line.Text.Contains("Ada", StringComparison.Ordinal));
            Assert.Contains(chat, line => line.From == founder.Id && line.Name == "Ada");
        }
        if (hasUpdated)
        {
            // Takes the store back to a state in which messages do not record whom they are about.
            // The second backend has to remove the name from those lines all the same.
            using var store = new Storage.Database(Path.Combine(_folder.Path, "backend.db"));
            store.Run($"ALTER TABLE clan_messages DROP COLUMN about; PRAGMA user_version=12");
        }

        using var backend = new TestBackend(_folder.Path, clock);
        var (left, gone) = (new ClanPlayer(backend, "abc", name: "Tobo"), new ClanPlayer(backend, "def", name: "Ada"));
        left.Say(clan, Hens);
        Assert.Equal(200, gone.Send("POST", gone.Me + "/self-opt-out", new { }).Status);
        var rest = left.Wait(Hour).Chat(clan);
        // The founder's own line must outlast the deletion, so emptying the whole chat would not
        // pass.
        Assert.Contains(rest, line => line.Text == Hens);
        // Name and text are joined to search both at once, since a greeting has the name in its
        // text and the founder's news has it as the name.
        Assert.DoesNotContain(rest, line => line.Text != Hens && $"{line.Name} {line.Text}".Contains("Ada", StringComparison.Ordinal));
    }

    [Fact]
    public void What_neighbours_of_another_version_had_planned_keeps_nobody_from_their_clan()
    {
        var clock = ManualTime.At(Start);
        using (var before = new TestBackend(_folder.Path, clock)) new ClanPlayer(before, "abc").Join(1);
        // Plans a deed due in an hour that the backend does not know. The day's wait below passes
        // that time, and the chat must still be answered without an exception in the log.
        using (var store = new Storage.Database(Path.Combine(_folder.Path, "backend.db")))
            store.Run($"INSERT INTO clan_errands(clan_id, due, errand) VALUES(1, {Start + Hour}, {"{\"do\":\"dance\"}"})");

        using var backend = new TestBackend(_folder.Path, clock);
        Assert.NotEmpty(new ClanPlayer(backend, "abc").Wait(Day).Chat(1));
        Assert.DoesNotContain(backend.Log, line => line.Contains("Exception", StringComparison.Ordinal));
    }

    [Fact]
    public void Whoever_lived_in_a_clan_that_a_new_version_lacks_is_free_to_join_another()
    {
        var (clock, count) = (ManualTime.At(Start), 0);
        using (var before = new TestBackend(_folder.Path, clock))
        {
            var player = new ClanPlayer(before, "abc");
            // Counted before the player joins, so it is the number of neighbours alone that the
            // last check expects again.
            count = player.Get("1/members").Data["count"]!.GetValue<int>();
            player.Join(1);
        }
        // Moves the whole of clan 1, the player included, to a number that stands for a clan no
        // longer there. Clan 1 is left empty.
        using (var store = new Storage.Database(Path.Combine(_folder.Path, "backend.db")))
            store.Run($"UPDATE clan_members SET clan_id=99 WHERE clan_id=1");

        using var backend = new TestBackend(_folder.Path, clock);
        var free = new ClanPlayer(backend, "abc");
        // Would be refused if the membership in clan 99 still bound the player.
        Assert.Equal(200, free.Join(2).Status);
        Assert.Equal(count, free.Get("1/members").Data["count"]!.GetValue<int>()); // the neighbours have moved in anew
    }

    /// <summary>Players found clans, and neighbours move there whom a new version may want for one of its own.</summary>
    [Fact]
    public void A_new_clan_whose_first_neighbour_lives_elsewhere_has_an_owner_who_lets_players_in()
    {
        const int Asked = 15;
        var clock = ManualTime.At(Start);
        // Starting a backend and closing it is enough to fill the store with the clans and their
        // neighbours.
        using (new TestBackend(_folder.Path, clock)) { }
        using (var store = new Storage.Database(Path.Combine(_folder.Path, "backend.db")))
        {
            var (owner, user) = ((int)Clans.Rank.Owner, (int)Clans.Rank.User);
            // The owner must move to clan 2 before the rest are deleted, or the deletion would
            // take them too. Clan 15 is then empty and its first neighbour is an ordinary member
            // elsewhere.
            store.Run($"UPDATE clan_members SET clan_id=2, rank={user} WHERE clan_id={Asked} AND rank={owner}");
            store.Run($"DELETE FROM clan_members WHERE clan_id={Asked}");
        }

        using var backend = new TestBackend(_folder.Path, clock);
        var player = new ClanPlayer(backend, "abc");
        Assert.Equal(200, player.Send("POST", $"{Asked}/requests", new { userId = player.Id }).Status);
        // A request is granted by somebody in the clan with the right to do so, so finding the
        // player's clan here shows that it has an owner again.
        Assert.Equal(200, player.Wait(20 * Hour).Get(player.Me + "/clan").Status);
    }

    [Fact]
    public void A_crash_at_any_time_changes_nothing_that_neighbours_do()
    {
        using var crashed = new TestFolder();
        // Both runs follow the same timetable in folders of their own, so any difference comes
        // from the restarts.
        var (calm, wild) = (Live(_folder.Path, crashes: false), Live(crashed.Path, crashes: true));
        Assert.Equal(calm, wild);
        // Two runs in which nothing happened would be equal as well; the range rules that out.
        Assert.InRange(calm.Count, 40, 400);

        static List<string> Live(string folder, bool crashes)
        {
            var clock = ManualTime.At(Start);
            var backends = new List<TestBackend> { new(folder, clock) };
            var player = new ClanPlayer(backends[0], "abc");
            player.Join(1);
            var seen = new List<string>();
            for (var visit = 0; visit < 60; visit++)
            {
                // Gives uneven gaps from 0 to just under 11 hours, the same in both runs: 977
                // seconds before visit 1, and 40,057 - 39,600 = 457 before visit 41.
                clock.Advance((visit * 977) % (11 * Hour));
                if (crashes)
                {
                    // The earlier backend is not disposed here, so nothing it would do on closing
                    // reaches the store before the next one opens it. The list keeps them all for
                    // disposal at the end.
                    backends.Add(new TestBackend(folder, clock)); // the other one never came to an end
                    player = new ClanPlayer(backends[^1], "abc");
                }
                player.Wait(0);
                if (visit % 3 == 0) player.AskForEnergy(1);
                // Ids are compared along with names and words, so a restarted backend must also
                // arrive at the same ids. Letters are compared as whole JSON.
                seen.AddRange(player.Chat(1).Select(line => $"{line.Id} {line.Name}: {line.Text}"));
                seen.AddRange(player.Letters("ClanHelpNotificationMessage").Select(letter => letter.ToJsonString()));
            }
            foreach (var backend in backends) backend.Dispose();
            // Lines seen on several visits count once, in the order in which they first appeared,
            // so the comparison covers order as well.
            return [.. seen.Distinct()];
        }
    }
}
