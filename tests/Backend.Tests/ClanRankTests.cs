/*
 * Checks which rank may do what in a clan, and how ranks are won, passed on and lost. Each test
 * founds a clan or enters an existing one through ClanPlayer, acts as several people, and compares
 * error codes or the ranks that RankIn reads: 1 owner, 2 member, 3 moderator. The tests with
 * neighbours let days pass on the backend's manual clock and help with the clan's counters through
 * Help. The order of calls matters throughout, as one step sets the ranks that the next relies on.
 */
using System.Text.Json.Nodes;

namespace BrindleCove.Backend.Tests;

/// <summary>Who may do what in a clan.</summary>
public sealed class ClanRankTests : IDisposable
{
    /// <summary>
    /// In seconds, as Wait takes them.
    /// </summary>
    private const int Minute = 60;
    private const int Day = 86_400;

    /// <summary>
    /// xUnit makes a new instance of the class for each test, so every test has its own backend,
    /// and its clock starts at the same moment.
    /// </summary>
    private readonly TestBackend _backend = new(clock: ManualTime.At(1_790_000_000));

    public void Dispose() => _backend.Dispose();

    /// <summary>
    /// Runs a table of calls that must all be refused, then shows that the owner may do some of the
    /// same things when the conditions are met.
    /// </summary>
    [Fact]
    public void Nobody_does_what_their_rank_cant()
    {
        var (owner, member, stranger) =
            (new ClanPlayer(_backend, "owner"), new ClanPlayer(_backend, "member"), new ClanPlayer(_backend, "stranger"));
        var clan = owner.Found("Hats").Data["id"]!.GetValue<int>();
        // Whoever joins an open clan starts as a plain member, which the refusals below rely on.
        Assert.Equal(200, member.Join(clan).Status);
        object form =
            new { name = "Mine", description = "", emblem = """{"1":"1"}""", howToJoin = "open", requirements = new { level = 1 } };
        (ClanPlayer Who, string Method, string Road, object? Body, string Code)[] refused =
        [
            (member, "PUT", $"{clan}", form, "forbidden"),
            (member, "PUT", $"{clan}/members/{member.Id}/type", new { value = 3 }, "forbidden"),
            (owner, "PUT", $"{clan}/members/{owner.Id}/type", new { value = 2 }, "forbidden"),
            (owner, "PUT", $"{clan}/members/{member.Id}/type", new { value = 1 }, "bad-request"),
            (member, "DELETE", $"{clan}/members/{owner.Id}", null, "forbidden"),
            (stranger, "DELETE", $"{clan}/members/{member.Id}", null, "forbidden"),
            (member, "GET", $"{clan}/requests", null, "forbidden"),
            (stranger, "GET", $"{clan}/messages", null, "not-member"),
            (stranger, "GET", $"{clan}/counters", null, "not-member"),
            (stranger, "POST", $"{clan}/messages", new { type = "ClanChatMessage", message = new { m = "x" } }, "not-member"),
            (member, "POST", $"{clan}/messages", new { type = "SupportMessage", message = new { m = "x" } }, "forbidden"),
            (member, "POST", $"{clan}/messages", new { type = "ClanChatMessage", message = new { m = "x", typ = 0, id = owner.Id } },
                "forbidden"),
            (owner, "POST", $"{clan}/messages", new { type = "ClanChatMessage", message = new { m = "", typ = 1, id = stranger.Id } },
                "forbidden"),
            (member, "POST", $"{clan}/messages", new { type = "ClanChatMessage", message = new { m = "", typ = 1, id = owner.Id } },
                "forbidden"),
            (member, "POST", $"{clan}/messages", new { type = "ClanChatMessage", message = new { m = "", typ = 2, id = member.Id } },
                "forbidden"),
            (member, "POST", $"{clan}/messages", new { type = "ClanChatMessage", message = new { m = "x", typ = 3, id = owner.Id } },
                "forbidden"),
            (owner, "POST", $"{clan}/members", new { userId = stranger.Id }, "no-request-found"),
            (member, "POST", $"{clan}/members", new { userId = stranger.Id }, "forbidden"),
            (member, "POST", "2/members", new { userId = member.Id }, "already-have-clan"),
            (member, "PUT", $"{clan}/members/{owner.Id}/counters/week-1/tasks/0/progress", new { value = 1 }, "forbidden"),
            (member, "POST", $"{TestBackend.App}/users/{owner.Id}/messages",
                new { type = "ClanSystemMessage", message = new { aId = member.Id, cid = clan, st = 1 } }, "forbidden"),
            (member, "POST", $"{TestBackend.App}/users/{owner.Id}/messages",
                new { type = "ClanSystemMessage", message = new { aId = member.Id, cid = clan, st = 2 } }, "forbidden"),
            (member, "POST", $"{TestBackend.App}/users/{owner.Id}/messages",
                new { type = "ClanSystemMessage", message = new { aId = member.Id, cid = clan, st = 3 } }, "forbidden"),
            (stranger, "POST", $"{TestBackend.App}/users/{owner.Id}/messages",
                new { type = "ClanSystemMessage", message = new { aId = owner.Id, cid = clan, st = 2 } }, "forbidden"),
            (member, "POST", $"{TestBackend.App}/users/{owner.Id}/messages", new { type = "CounterServiceMessage", message = new { } },
                "forbidden"),
        ];
        // A refused call changes nothing, so the rows don't disturb each other and the member is
        // still a plain member afterwards. The exact code is compared, because a call refused for
        // another reason would prove nothing about ranks.
        Assert.All(refused, call => Assert.Equal(call.Code, call.Who.Send(call.Method, call.Road, call.Body).ErrorCode));

        Assert.Equal(200, owner.Send("PUT", $"{clan}/members/{member.Id}/type", new { value = 3 }).Status);
        Assert.Equal(200, owner.Send("DELETE", $"{clan}/members/{member.Id}?decreaseClanScore=true").Status);
        // The same kind of letter was forbidden to the member above. Here it comes from the owner
        // and goes to somebody the owner has just sent away, so the removal has to come first.
        Assert.Equal(200, owner.Send("POST", $"{TestBackend.App}/users/{member.Id}/messages",
            new { type = "ClanSystemMessage", message = new { aId = owner.Id, cid = clan, mes = "", st = 1 } }).Status);
        Assert.Equal("member-not-found", member.Get($"{clan}/members/{member.Id}").ErrorCode);
    }

    [Fact]
    public void Only_who_has_asked_takes_a_request_back_and_only_its_clan_turns_it_down()
    {
        var (owner, other, asker) =
            (new ClanPlayer(_backend, "owner"), new ClanPlayer(_backend, "other"), new ClanPlayer(_backend, "asker"));
        var clan = owner.Found("Hats", "by_request").Data["id"]!.GetValue<int>();
        // Makes the other player an owner too, but of another clan: the first refusal below shows
        // that this rank counts for nothing at Hats.
        other.Found("Boots");
        var request = asker.Send("POST", $"{clan}/requests", new { userId = asker.Id }).Data["id"];
        (ClanPlayer Who, string Status, string? Code)[] answers =
        [
            (other, "rejected", "forbidden"), (owner, "cancelled", "forbidden"), (asker, "rejected", "forbidden"),
            (asker, "cancelled", null), (owner, "rejected", "no-request-found"),
        ];
        // The order is part of the test. The first three attempts leave the request standing, the
        // asker then cancels it (no error code, so null), and the owner's late rejection finds no
        // request any more.
        Assert.All(answers, answer => Assert.Equal(answer.Code,
            answer.Who.Send("PATCH", $"{clan}/requests/{request}", new { status = answer.Status }).ErrorCode));
    }

    [Fact]
    public void An_owner_who_leaves_hands_over_to_a_moderator_before_all_others()
    {
        var (owner, first, moderator) = (new ClanPlayer(_backend, "abc"), new ClanPlayer(_backend, "def"), new ClanPlayer(_backend, "ghi"));
        var clan = owner.Found("Hats").Data["id"]!.GetValue<int>();
        // The moderator joins a second after the first member. Seniority alone would favour the
        // first, so the result below can come from rank.
        Assert.Equal((200, 200), (first.Join(clan).Status, moderator.Wait(1).Join(clan).Status));
        Assert.Equal(200, owner.Send("PUT", $"{clan}/members/{moderator.Id}/type", new { value = 3 }).Status);
        Assert.Equal(200, owner.Send("DELETE", $"{clan}/members/{owner.Id}").Status);
        // The first member stays at 2 and the moderator rises to 1.
        Assert.Equal((2, 1), (first.RankIn(clan), moderator.RankIn(clan)));
    }

    [Fact]
    public void A_clan_has_two_moderators_and_whoever_looked_after_it_is_no_third()
    {
        var founder = new ClanPlayer(_backend, "founder");
        var clan = founder.Found("Hats").Data["id"]!.GetValue<int>();
        ClanPlayer[] others = [.. new[] { "abc", "def", "ghi" }.Select(name => new ClanPlayer(_backend, name))];
        // One second lies between the arrivals, so abc has been there longest, then def, then ghi.
        Assert.All(others, other => Assert.Equal(200, other.Wait(1).Join(clan).Status));
        // The promotions run in order while the results are compared: abc and def take the two
        // places, and ghi is one too many.
        Assert.Equal([null, null, "forbidden"], others.Select(other => MakeModerator(founder, other)));

        // The clan passes to abc, a moderator until now. That frees one of the two places, so abc
        // can promote ghi in the next step.
        Assert.Equal(200, founder.Send("DELETE", $"{clan}/members/{founder.Id}").Status);
        Assert.Null(MakeModerator(others[0], others[2]));
        Assert.Equal(200, founder.Join(clan).Status);
        // The founder is owner again on return. With def and ghi holding both moderator places,
        // abc falls back to plain member instead of becoming a third.
        Assert.Equal([1, 2, 3, 3], others.Prepend(founder).Select(player => player.RankIn(clan)));

        // Gives null when the promotion succeeds, otherwise the error code.
        string? MakeModerator(ClanPlayer owner, ClanPlayer member) =>
            owner.Send("PUT", $"{clan}/members/{member.Id}/type", new { value = 3 }).ErrorCode;
    }

    [Fact]
    public void Who_helps_a_lot_becomes_a_moderator_and_sees_who_wants_to_come_in()
    {
        var (player, other) = (new ClanPlayer(_backend, "abc"), new ClanPlayer(_backend, "def"));
        // Clan 15 wants to be asked, so both send a request; a plain Join would be refused.
        foreach (var asker in (ClanPlayer[])[player, other]) asker.Send("POST", "15/requests", new { userId = asker.Id });
        var helps = 0;
        // RankIn gives 0 until they are let in, so the loop simply goes on. It ends when both are
        // moderators or after 60 days, and the assertion below tells the two apart.
        for (var day = 0; day < 60 && (player.RankIn(15) != 3 || other.Wait(0).RankIn(15) != 3); day++)
        {
            // A quarter of a day here and three quarters at the end make one day per round. Both
            // players try each counter, since + evaluates both sides; the counter is counted once
            // if either help was accepted.
            foreach (var counter in player.Wait(Day / 4).Get("15/counters?_limit=200").Data.AsArray())
                if (Help(player, 15, counter!) + Help(other.Wait(0), 15, counter!) > 0) helps++;
            player.Wait(Day * 3 / 4);
        }
        Assert.Equal((3, 3), (player.RankIn(15), other.Wait(0).RankIn(15)));
        // Guards the pace: the rank must come neither after a handful of helps nor only after a
        // flood of them.
        Assert.InRange(helps, 20, 100);
        // Two stepped back
        Assert.Equal(2, player.Get("15/members").Data["items"]!.AsArray()
            .Count(member => member!["member"]!["type"]!.GetValue<int>() == 3));
        Assert.Contains(player.Letters("ClanSystemMessage"), letter => letter["message"]!["st"]!.GetValue<int>() == 2);

        // Somebody knocks; what the player leaves for a day, the owner does.
        var asked = Assert.Single(player.Wait((2 * Day) + Minute).Get("15/requests?schema=Common").Data["items"]!.AsArray())!;
        // The asker's name comes along because the request names schema=Common.
        Assert.NotNull(asked["data"]!["na"]);
        Assert.Equal(0, player.Wait(Day).Get("15/requests").Data["count"]!.GetValue<int>());
        // The list is empty because the asker was let in, not turned away: they are a member now.
        Assert.Equal(200, player.Get($"15/members/{asked["request"]!["userId"]}").Status);
    }

    [Fact]
    public void Nobody_becomes_a_moderator_within_two_weeks_however_much_they_help()
    {
        var player = new ClanPlayer(_backend, "abc");
        Assert.Equal(200, player.Join(1).Status);
        var helps = 0;
        // 13 * 6 = 78 looks, four hours apart, make exactly 13 days.
        for (var look = 0; look < 13 * 6; look++)
            helps += player.Wait(Day / 6).Get("1/counters?_limit=200").Data.AsArray().Sum(counter => Help(player, 1, counter!));
        Assert.InRange(helps, 20, 200);
        // The tuple is evaluated from left to right: still a member after 13 days, then a
        // moderator once one more day completes the two weeks.
        Assert.Equal((2, 3), (player.RankIn(1), player.Wait(Day).RankIn(1)));
    }

    /// <summary>
    /// Adds one to the first task and returns 1 if it was accepted. A refusal is no failure here
    /// but 0, so callers can add the results up.
    /// </summary>
    private static int Help(ClanPlayer player, int clan, JsonNode counter) =>
        player.Send("PUT", $"{clan}/counters/{counter["id"]}/tasks/0/progress?force=1", new { value = 1 }).Status == 200 ? 1 : 0;
}
