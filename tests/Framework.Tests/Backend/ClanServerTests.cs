/*
 * Takes one player through clan life on a RealServer: finding a clan, joining, chatting, asking
 * for energy and adding to a shared counter. The steps build on each other, since the clan found
 * first supplies the id for the rest and the player must be a member before the others react. Each
 * call goes through Ask, which runs the game's loop until a callback comes and hands the answer
 * back like a return value. Between steps the loop is run on, to give the clan's other members
 * time to act.
 */
using System.Globalization;
using BrindleCove.Framework.Backend.Clans;
using BrindleCove.Framework.Backend.Client;
using BrindleCove.Framework.Backend.Services.ClanService;
using BrindleCove.Framework.Backend.Services.CounterService;
using BrindleCove.Framework.Backend.Services.MessageService;
using BrindleCove.Framework.Backend.Sync;

namespace BrindleCove.Tests.Framework.Backend;

/// <summary>The game's own calls against the real backend and its neighbours.</summary>
public sealed class ClanServerTests : IDisposable
{
    private readonly RealServer _server = new();
    private readonly OnlineGame _game;

    public ClanServerTests() => _game = new OnlineGame(_server).UntilReady();

    public void Dispose()
    {
        // The game closes while its server is still there.
        _game.Dispose();
        _server.Dispose();
    }

    [Fact]
    public void A_player_finds_a_clan_talks_asks_for_energy_and_shares_the_weeks_task()
    {
        var client = _game.Users.client!;
        var (clans, counters, messages) = (new ClanHelper(client), new ClanCounterHelper(client), new MessagesSyncer(client));
        // Asks for clans with fewer than 30 members that are open, so the first one found can be
        // joined straight away without an invitation or a request.
        var found = Ask<ClansResponse>((callback, error) => clans.GetClansWithMultiSearch(
            [new() { count = 5, filter = [new() { name = "memberCount", op = "lt", value = "30" },
                new() { name = "howToJoin", op = "eq", value = "open" }] }],
            new OrderMethod("lastActivityTime", OrderType.DESC), new() { ["level"] = 12 }, callback, error));
        Assert.Equal(5, found.items!.Count);
        var clan = found.items[0].id!.Value;

        Assert.Equal(client.appuid, Ask<ClanMember>((callback, error) => clans.JoinAClan(Text(clan), callback, error)).userId);
        Assert.Equal(clan, Ask<Clan>(clans.GetActiveClan).id);
        var members = Ask<ClanMembersResponse>((callback, error) => clans.GetClanMembers(Text(clan), "Common", callback, error)).items!;
        // The search counted the members before the player joined, so the list is one longer.
        Assert.Equal(found.items[0].memberCount + 1, members.Count);

        var said = Ask<Message>((callback, error) =>
            messages.sendClanMessageAsync(clan, new { m = "hello", typ = 0, id = client.appuid, name = "Ada", cd = "" }, "ClanChatMessage",
                2_592_000, callback, error));
        _game.Loop.Seconds(60);
        // Loads from the player's own message on, whose id comes as text and is read with the
        // invariant culture. At least one message must then come from somebody else.
        var answers = Ask<List<Message>>((callback, error) =>
            messages.loadClanMessagesAsync(clan, double.Parse(said.mid!, CultureInfo.InvariantCulture), 500, callback, error));
        Assert.Contains(answers, message => message.from != client.appuid);

        // Taken from the game's clock, which the loop moves on, and not from the machine's. The
        // request ends 172,800 seconds later, which is two days.
        var now = (long)_game.Loop.Clock.UtcNow.Subtract(DateTime.UnixEpoch).TotalSeconds;
        var request = Ask<Counter>((callback, error) => counters.CreateCounter(Text(clan), new()
        {
            type = "Request",
            phase = "New",
            startDate = now,
            endDate = now + 172_800,
            exp = now + 172_800,
            data = new { UserName = "Ada" },
            tasks = [
                new() { goal = 60, conditions = new() { maxAmountPerUser = 6 },
                on = new() { progress = [], complete = [new() { assets = [], subject = new() { type = "user" } }] } }],
        }, callback, error));
        Counter full;
        var patience = 14; // where there are few of them, they come again after an hour
        // Each round lets ten minutes pass before it looks, and there are at most fourteen, so it
        // waits up to 140 minutes. That leaves room for members who come back after an hour.
        do
        {
            _game.Loop.Seconds(600);
            full = Ask<List<Counter>>((callback, error) => counters.GetCounters(Text(clan), null, 200, callback, error))
                .Single(counter => counter.id == request.id);
        }
        while (full.tasks![0].current < 60 && --patience > 0);
        // The player doesn't help with their own request. In a clan of four, three helpers are
        // expected; with six or more others, it is six. The goal of 60 must be reached either way.
        Assert.Equal((60, Math.Min(6, members.Count - 1)), (full.tasks[0].current, full.tasks[0].actors!.Count));

        var board =
            Assert.Single(Ask<List<Counter>>((callback, error) => counters.GetMemberCounters(Text(clan), null, 200, callback, error)));
        var progress = Ask<ProgressResponse>((callback, error) =>
            counters.AddToMemberCounter(Text(clan), board.id!, 0, 3, isForced: true, callback, error));
        // Actors are keyed by kind and id, so the player's share stands under "user:" followed by
        // their id.
        Assert.Equal(3, progress.actors!["user:" + client.appuid].value);
    }

    /// <summary>
    /// T is a class so that null can mean "no answer yet": the wait ends as soon as either half of
    /// the pair is set. An error then fails the test at the step that caused it.
    /// </summary>
    private T Ask<T>(Action<Action<T>, Action<ApiException>> call) where T : class
    {
        (T? Answer, ApiException? Error) outcome = default;
        call(answer => outcome.Answer = answer, error => outcome.Error = error);
        _game.Loop.RunUntil(() => outcome != default, maxSeconds: 60);
        Assert.Null(outcome.Error);
        return outcome.Answer!;
    }

    private static string Text(int number) => number.ToString(CultureInfo.InvariantCulture);
}
