/*
 * Checks the requests that the helpers for clans, counters, boards, scores, leagues and events
 * send, and how answers about events are read, without a backend. The constructor gives the
 * TestLoop a server function that writes each request into _sent and replies with whatever _answer
 * returns, and it builds a client that already has the id "7.a". A test calls the helpers, runs
 * the loop until the requests are there and compares them as text, in order. Where the result of a
 * call matters, its callback or Fail leaves it in _outcome.
 */
using System.Text;
using BrindleCove.Framework.Backend.Boards;
using BrindleCove.Framework.Backend.Clans;
using BrindleCove.Framework.Backend.Client;
using BrindleCove.Framework.Backend.Identity;

namespace BrindleCove.Tests.Framework.Backend;

/// <summary>What clans, boards and events ask of the backend in the player's name.</summary>
public sealed class ClanAndBoardTests : IDisposable
{
    private readonly List<string> _sent = [];
    private readonly TestLoop _loop;
    private readonly WispCoreClient _client;
    /// <summary>
    /// Read anew for each request, so a test can replace it after the constructor has run, as long
    /// as it does so before its call is sent.
    /// </summary>
    private Func<HttpRequest, HttpAnswer> _answer = _ => RealServer.Answer("{}");
    private string _outcome = "";

    public ClanAndBoardTests()
    {
        _loop = TestLoop.Start(new()
        {
            Server = _ => request =>
            {
                // Cuts off the common start of the address and undoes the escaping, so that
                // expected lines can be written plainly. TrimEnd removes the blank that is left
                // where a request has no body.
                _sent.Add(
                    $"{request.Method} {Uri.UnescapeDataString(request.Url["http://server/apps/a/".Length..])} {Encoding.UTF8.GetString(request.Body ?? [])}".TrimEnd());
                return _answer(request);
            },
        });
        _client =
            new(new WispConfig { Endpoint = "http://server", AppId = "a" }, VendorType.anon, "x", null, VendorAuthenticationType.Default, 0)
            {
                // Set by hand because nobody logs in here. The helpers take it from the client
                // wherever a path or body names the player.
                appuid = "7.a",
            };
    }

    public void Dispose() => _loop.Dispose();

    [Fact]
    public void The_player_and_their_choices_are_filled_in()
    {
        var (clans, counters, boards) = (new ClanHelper(_client), new ClanCounterHelper(_client), new LeaderboardsHelper(_client));
        // Arguments that are null are left out of the query, while the offset is sent even though
        // it is 0. In a body it is different: the lines expected below show fields such as
        // "custom" written out as null.
        clans.GetClans(null, new OrderMethod("score", OrderType.DESC), true, null, 0, null, _ => { }, Fail);
        clans.GetClansWithMultiSearch(
            [new() { count = 5, filter = [new() { name = "memberCount", op = "lt", value = "30" }] }], null, new() { ["level"] = 12 }, _ =>
                { }, Fail);
        clans.SendClanJoinRequest("3", _ => { }, Fail);
        clans.UpdateClanJoinRequest("3", "9", ClanJoinRequestResponseStatus.rejected, _ => { }, Fail);
        clans.GetUserClanJoinRequests(false, _ => { }, Fail);
        // An ordinary touch has no body at all; a social one names its activity type.
        clans.TouchClan("3", isSocial: false);
        clans.TouchClan("3", isSocial: true);
        // A value of 0 is still sent, and isForced becomes force=1 in the query, or force=0 for
        // the labelled counter below.
        counters.AddToCounter("3", "c", 0, 0, isForced: true, _ => { }, Fail);
        counters.DeleteMemberCounters("3", ["c", "d"], _ => { }, Fail);
        counters.AddToLabeledCounter("3", "event", "c", 1, 5, isForced: false, _ => { }, Fail);
        boards.GetLeaderboardsMembersAsync("b", null, ["7.a", "8.a"], null, _ => { }, Fail);
        boards.JoinToLeaderboardAsync("b", 3, "me", _ => { }, Fail);
        // The object ends up as JSON text inside the "tag" string, which is why its quotes are
        // escaped in the expected line; "customDiff" stays null.
        boards.VoteLeaderboardMemberAsync("b", "8.a", 2, new { face = 1 }, _ => { }, Fail);
        boards.GetTopNUserAndMeFromLeaderboardAsync("b", 40, ignoreStatus: true, _ => { }, Fail);
        boards.UpdateLeaderboardsMemberAsync("b", 12, "me", _ => { }, Fail);
        // The number must match the calls above, so a new call needs a new expected line and a
        // higher count. With a count too low, the comparison could run before the last request is
        // in.
        _loop.RunUntil(() => _sent.Count == 15);
        Assert.Equal(
            [
                "GET clans?random=1&_orderBy=score:DESC&_offset=0",
                """GET clans/multisearch?filterlist=[{"count":5,"filler":null,"filter":[{"name":"memberCount","op":"lt","value":"30"}]}]&info={"level":12}""",
                """POST clans/3/requests {"userId":"7.a"}""",
                """PATCH clans/3/requests/9 {"status":"rejected"}""",
                "GET users/7.a/clans/requests",
                "POST clans/3/touch",
                """POST clans/3/touch {"activityType":"social"}""",
                """PUT clans/3/counters/c/tasks/0/progress?force=1 {"value":0}""",
                "DELETE clans/3/members/7.a/counters/batch?cids=c,d",
                """PUT clans/3/labeled-counters/event/counters/c/tasks/1/progress?force=0 {"value":5}""",
                "GET leaderboards/b/members?appuids=7.a,8.a",
                """POST users/7.a/leaderboards/b/members {"custom":null,"points":3,"tag":"me"}""",
                """POST users/7.a/leaderboards/b/members/8.a {"customDiff":null,"points":2,"tag":"{\"face\":1}"}""",
                "GET users/7.a/leaderboards/b/members?algorithm=rangeWithMe&count=40&ignoreStatus=true",
                """PUT leaderboards/b/members/7.a {"customDiff":null,"points":12,"tag":"me"}""",
            ], _sent);
    }

    [Fact]
    public void Scores_and_leagues_are_asked_for_by_their_names()
    {
        var (scores, leagues) = (new ScoreSyncer(_client), new LeagueHelper(_client));
        scores.GetScoresAsync(_ => { }, Fail);
        scores.GetScoresByIdAsync("b", ["8.a", "9.a"], _ => { }, Fail);
        // Uses the same address as the call before it, with the player's own id filled in as the
        // one to look up.
        scores.GetScoreByLeaderboardAsync("b", _ => { });
        scores.GetScoresByListAsync("b", "rivals", _ => { }, Fail);
        scores.SetScoreAsync("b", 12, "me", _ => { }, Fail);
        leagues.GetLeagues(5, 10, "level", _ => { }, Fail);
        leagues.GetLeague("gold", _ => { }, Fail);
        leagues.GetSeasons(5, 10, "start", _ => { }, Fail);
        leagues.GetPreviousSeason(_ => { }, Fail);
        leagues.GetCurrentSeason(_ => { }, Fail);
        leagues.GetNextSeason(_ => { }, Fail);
        leagues.GetSeason(3, _ => { }, Fail);
        leagues.GetGroup("g", _ => { }, Fail);
        _loop.RunUntil(() => _sent.Count == 13);
        Assert.Equal(
            [
                "GET users/7.a/scores",
                "GET users/7.a/leaderboards/b/scores?uids=8.a,9.a",
                "GET users/7.a/leaderboards/b/scores?uids=7.a",
                "GET users/7.a/lists/rivals/leaderboards/b/scores",
                """POST users/7.a/leaderboards/b/scores {"score":12,"tag":"me"}""",
                "GET leagues?_limit=5&_offset=10&_orderBy=level",
                "GET leagues/gold",
                "GET seasons?_limit=5&_offset=10&_orderBy=start",
                "GET seasons/previous",
                "GET seasons/current",
                "GET seasons/next",
                "GET seasons/3",
                "GET league-groups/g",
            ], _sent);
    }

    [Fact]
    public void Without_counters_nothing_is_asked()
    {
        new ClanCounterHelper(_client)
            .DeleteMemberCounters("3", [], answer => _outcome = $"{answer.deleted!.Count} {answer.failed!.Count}", Fail);
        // Checked before the loop has turned, so the callback must have been called at once, with
        // two empty lists and not with null.
        Assert.Equal("0 0", _outcome);
        // Two frames would let a request that was merely queued show up.
        _loop.Frames(2);
        Assert.Empty(_sent);
    }

    /// <summary>
    /// "traderace" finds event 5, the first of two, whatever the case of the letters. For "Default"
    /// the backend answers well but has no such event, so the 404 arises on this side and the
    /// service still counts as working. Only the 503 marks it as faulty.
    /// </summary>
    [Theory]
    [InlineData("traderace", 200, "5", true)]
    [InlineData("Default", 200, "404 No current event found", true)]
    [InlineData("TradeRace", 503, "503 Error calling GetCurrentMultiEvents: Error getting Response: Reason", false)]
    public void The_first_event_of_a_type_is_found_and_faults_are_remembered(string type, int status, string outcome, bool isOk)
    {
        // The body is the same in all three cases, so the status alone makes the last one fail.
        _answer = _ => RealServer.Answer("""[{"id":4,"type":"Buff"},{"id":5,"type":"TradeRace"},{"id":6,"type":"TradeRace"}]""", status);
        var events = new EventHelper(_client);
        events.GetCurrentEvent(type, found => _outcome = $"{found.id}", Fail);
        _loop.RunUntil(() => _outcome.Length > 0);
        Assert.Equal((outcome, isOk), (_outcome, events.IsServiceOk));
    }

    [Fact]
    public void Ways_into_a_clan_have_the_backends_words()
    {
        // Goes through the whole enum, so a value added without a word of its own, or with one
        // that can't be read back, fails here.
        foreach (var method in Enum.GetValues<ClanJoinMethods>()) Assert.Equal(method, method.ToClanJoinString().ToClanJoinEnum());
        Assert.Equal(ClanJoinMethods.ByInvite, "by_invite".ToClanJoinEnum());
        // An unknown word throws and doesn't fall back to some default, and "Open" with a capital
        // letter counts as unknown.
        Assert.Throws<InvalidOperationException>(() => "Open".ToClanJoinEnum());
    }

    /// <summary>
    /// Joins code and message into the text that the event cases expect, such as "404 No current
    /// event found".
    /// </summary>
    private void Fail(ApiException e) => _outcome = $"{e.ErrorCode} {e.Message}";
}
