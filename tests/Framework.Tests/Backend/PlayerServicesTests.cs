/*
 * Tries the syncers, the data provider and the user helper of a logged-in game against a
 * RealServer. Callbacks write what they heard into _outcome, and Outcome runs the loop until
 * something is there, then clears it for the next step. Where a test needs a certain answer, it
 * sets Instead on the server. xUnit makes a new instance for each test, so each has its own server
 * and game.
 */
using BrindleCove.Framework.Backend.Client;
using BrindleCove.Framework.Backend.Identity;
using BrindleCove.Framework.Backend.Services.CustomdataService;
using BrindleCove.Framework.Backend.Sync;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Data.Records;

namespace BrindleCove.Tests.Framework.Backend;

/// <summary>What features ask of the backend for the player.</summary>
public sealed class PlayerServicesTests : IDisposable
{
    private readonly RealServer _server = new();
    private readonly OnlineGame _game;
    /// <summary>
    /// Empty means that nothing was heard yet, so a callback must write at least one character.
    /// </summary>
    private string _outcome = "";

    public PlayerServicesTests() => _game = new OnlineGame(_server).UntilReady();

    public void Dispose()
    {
        // The game goes first, because its requests use the server's transport.
        _game.Dispose();
        _server.Dispose();
    }

    [Fact]
    public void A_slot_gives_back_what_was_put_into_it_until_its_time_is_over()
    {
        var slot = new TmpDataSyncer("note", _game.Users.client!);
        slot.SetAsync(new List<int> { 3, 5 }, 60, _ => _outcome = "written", Fail);
        Assert.Equal("written", Outcome());
        slot.loadAsync<List<int>>(numbers => _outcome = string.Join(' ', numbers), Fail);
        Assert.Equal("3 5", Outcome());
        // The value was stored for 60 seconds and the backend follows the game's clock, so 61
        // seconds of the loop are enough to lose it, without real waiting.
        _game.Loop.Seconds(61);
        slot.loadAsync(_ => _outcome = "still there", Fail);
        Assert.Equal("404", Outcome());
    }

    /// <summary>Whoever waits for a value must hear something, also after an update that gives it another form.</summary>
    [Fact]
    public void A_value_of_another_form_is_an_error()
    {
        var slot = new TmpDataSyncer("note", _game.Users.client!);
        slot.SetAsync("no list", 60, _ => _outcome = "written", Fail);
        Assert.Equal("written", Outcome());
        // The slot holds a text and is asked for a list. The failed reading has to reach the error
        // callback as 500.
        slot.loadAsync<List<int>>(_ => _outcome = "a list", Fail);
        Assert.Equal("500", Outcome());
    }

    [Fact]
    public void An_identity_that_leads_here_already_counts_as_joined()
    {
        // Only the merge is answered here; null lets other requests through to the backend.
        _server.Instead = request => request.Url.EndsWith("/merge", StringComparison.Ordinal)
            ? RealServer.Refusal(409, "") with { Reason = "same userbase" }
            : null;
        _game.Users.UserHelper!.mergeVendorAsync(
            VendorType.ggs, "17", "token", VendorAuthenticationType.Default, answer =>
                _outcome = $"joined {answer.moved_vuids?.Count}", Fail);
        // The answer has no moved_vuids, so the count is null and prints as nothing after the
        // space.
        Assert.Equal("joined ", Outcome());
    }

    [Fact]
    public void An_error_that_nobody_wants_to_hear_of_is_written_down()
    {
        var log = RecordingLogger.Add();
        // Set after the login in the constructor, so only the two calls below are refused.
        _server.Instead = _ => RealServer.Refusal(400, "bad-request");
        new UserListsSyncer(UserListsSyncer.Friends, _game.Users.client!).SetListAsync("anon", "401", _ => { });
        new MessagesSyncer(_game.Users.client!).sendMessageAsync("401", new { }, "GiftMessage", 60, _ => { });
        // Neither call gets an error callback, so there is no outcome to wait for and the loop
        // just runs on.
        _game.Loop.Seconds(2);
        Assert.Equal(
            ["UserListsSyncer.ErrorHandling", "MessageSyncer.ErrorHandling"],
            log.Dev("Missing Error Handling").Select(record => record.Source));
    }

    [Fact]
    public void A_patch_without_changes_is_a_mistake_and_isnt_sent()
    {
        var sent = _server.Requests.Count;
        _game.Users.DataProvider!.sendPatchAsync(_game.Users.GetWispAppUID(), "Event", new List<Patch>(), null, e => _outcome = e.Message);
        // Read without Outcome, so the error must come within the call itself, before another
        // frame runs.
        Assert.Equal(("DataProvider.sendPatchAsync need List<PatchRequest>", sent), (_outcome, _server.Requests.Count));
    }

    /// <summary>Two that are on their way at once could arrive in the wrong order.</summary>
    [Fact]
    public void Of_a_record_that_is_still_on_its_way_one_more_waits_and_others_are_not_called_saved()
    {
        var syncer = new DataSyncer(WispDataConstants.WISPDATA_KEYWORD_BADGE, _game.Users.client!);
        syncer.LoadDataFrom(null, typeof(WispBadgeData));
        var story = new List<string>();
        // All three are handed over before a frame runs. The first is on its way, the second
        // waits, and the third is refused before the others are answered, hence its place at the
        // front of the story.
        foreach (var count in new[] { 1, 2, 3 })
        {
            syncer.PersistAsync(
                new WispBadgeData { Badges = { ["gift"] = count } }, _ => story.Add($"{count} saved"), _ => story.Add($"{count} refused"));
        }
        _game.Loop.RunUntil(() => story.Count == 3);
        Assert.Equal(["3 refused", "1 saved", "2 saved"], story);
    }

    private void Fail(ApiException e) => _outcome = e.ErrorCode.ToString();

    /// <summary>
    /// Clearing the field matters: otherwise the next call would return at once with the old text.
    /// </summary>
    private string Outcome()
    {
        _game.Loop.RunUntil(() => _outcome.Length > 0, maxSeconds: 60);
        var outcome = _outcome;
        _outcome = "";
        return outcome;
    }
}
