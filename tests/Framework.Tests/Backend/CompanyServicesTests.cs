/*
 * Runs contests, leaderboards and friends lists through the game's client against a RealServer.
 * The callbacks of a call write their result into the shared field _outcome, Fail writes the error
 * code there, and Outcome() turns the game loop until something has arrived. So calls go one after
 * another, and an unexpected error shows as its code in the compared text. OpenPage() gets the
 * vendor identity that the friends test logs in with.
 */
using BrindleCove.Framework.Backend.Boards;
using BrindleCove.Framework.Backend.Client;
using BrindleCove.Framework.Backend.Identity;
using BrindleCove.Framework.Backend.JsonTree;
using BrindleCove.Framework.Backend.Sync;
using BrindleCove.Framework.Backend.Transport;

namespace BrindleCove.Tests.Framework.Backend;

/// <summary>What players do with others, through the game's own client and the real backend.</summary>
public sealed class CompanyServicesTests : IDisposable
{
    private readonly RealServer _server = new();
    private readonly OnlineGame _game;
    /// <summary>
    /// Empty means that no answer has come yet, so a callback that stored an empty string would
    /// leave Outcome() waiting.
    /// </summary>
    private string _outcome = "";

    public CompanyServicesTests() => _game = new OnlineGame(_server).UntilReady();

    private WispCoreClient Client => _game.Users.client!;

    public void Dispose()
    {
        // The game goes before the server it was built on, so it never closes against a server
        // that is already gone.
        _game.Dispose();
        _server.Dispose();
    }

    [Fact]
    public void A_player_joins_a_contest_and_finds_themselves_on_its_board()
    {
        var (events, boards) = (new EventHelper(Client), new LeaderboardsHelper(Client));
        var running = 0;
        // running stays 0 until a contest answers. After a 404 the clock skips 86,400 seconds, one
        // day, and the range check allows tries on days 0 to 3, so a contest must turn up by the
        // fourth try.
        for (var day = 0; running == 0; day++) // on some days of the week there is none
        {
            events.GetCurrentEvent("default", contest => _outcome = $"{running = contest.id!.Value}", Fail);
            if (Outcome() == "404") _game.Loop.Clock.Skip(86_400);
            Assert.InRange(day, 0, 3);
        }

        var board = "";
        events.JoinEvent(running, "{\"Name\":\"Maren\"}", member => _outcome = board = member.leaderboardId!, Fail);
        Assert.StartsWith("lb-", Outcome());
        boards.UpdateLeaderboardsMemberAsync(board, 70_000, "{\"Name\":\"Maren\"}", me => _outcome = me.scr!, Fail);
        Assert.Equal("70000", Outcome());
        // Forty members are asked for and forty must come, the player among them, or the lookup by
        // appuid would throw. The expected rank of 0 shows that places count from zero.
        boards.GetTopNUserAndMeFromLeaderboardAsync(board, 40, true, members =>
            _outcome = $"{members.Count} {members[Client.appuid].rank}", Fail);
        Assert.Equal("40 0", Outcome());
        events.GetNextEvent("TradeRace", contest => _outcome = contest.appData!, Fail);
        Assert.Contains("\"LeaderboardName\":\"TradeRace\"", Outcome());
        // The success callback writes "there", so a contest that was found after all fails the
        // comparison instead of leaving the loop to wait.
        events.GetEvent(running + 9, _ => _outcome = "there", Fail);
        Assert.Equal("404", Outcome());
    }

    [Fact]
    public void A_page_of_the_harbour_book_brings_friends()
    {
        var (page, proof) = OpenPage();
        _game.Users.UserHelper!.addVendorAsync(VendorType.ggs, page, proof, VendorAuthenticationType.Default,
            answer => _outcome = answer.vuid!, Fail);
        Assert.Equal(page + ".ggs", Outcome());
        _game.Users.UserHelper!.mergeVendorAsync(VendorType.ggs, page, proof, VendorAuthenticationType.Default,
            answer => _outcome = $"{answer.moved_vuids!.Count}", Fail);
        Assert.Equal("0", Outcome()); // it is here already

        var friends = new UserListsSyncer("friends", Client);
        friends.GetListAsync("anon", list => _outcome = string.Join(' ', list.Keys), Fail);
        Assert.Equal("401.anon 402.anon 403.anon 404.anon 405.anon", Outcome());
        // 499 isn't among the friends listed above, so only 401 comes back as valid.
        friends.AddListMemberByIdAsync(["401", "499"], valid => _outcome = string.Join(' ', valid!));
        Assert.Equal("401", Outcome());
        // Deleting takes the id with the app's suffix, while adding took the bare one.
        friends.DeleteListAsync([$"401.{Client.config.AppId}"], answer => _outcome = answer ?? "failed");
        Assert.Equal("ok", Outcome());

        // A second client that knows only the page and its proof must end at the same appuid,
        // which shows that the page now leads to this player.
        var other = new WispCoreClient(Client.config, VendorType.ggs, page, proof, VendorAuthenticationType.Default, 0);
        other.SetUserTokenAsync(player => _outcome = player!, Fail);
        Assert.Equal(Client.appuid, Outcome());
    }

    private (string Id, string Proof) OpenPage()
    {
        var answer = new ApiClient(_server.Config.Endpoint, null, 0)
        {
            Authenticator = AuhenticatorFactory.Create(Client.Token!, () => { }, ""),
        };
        // The answer's data is the whole body as text, so id and token are read from the "data"
        // object inside it.
        answer.CallApiAsync($"/apps/{Client.config.AppId}/harbourbook/pages", Method.POST, null, "{}", page => _outcome = page.data!, 0);
        var opened = Json.toObject(Outcome())!["data"]!;
        return (opened["id"]!.AsText()!, opened["token"]!.AsText()!);
    }

    private void Fail(ApiException e) => _outcome = e.ErrorCode.ToString();

    private string Outcome()
    {
        _game.Loop.RunUntil(() => _outcome.Length > 0, maxSeconds: 60);
        var outcome = _outcome;
        // Cleared before returning, or the next call would be taken as answered by this outcome.
        _outcome = "";
        return outcome;
    }
}
