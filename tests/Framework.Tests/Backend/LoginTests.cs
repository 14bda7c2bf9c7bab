/*
 * Follows a player's account through first start, return, play alone, loss and deletion, with an
 * OnlineGame against a RealServer. A second game on the path of _device finds what the first has
 * left on the disk, so the first is disposed before the next one starts. Faults come from the
 * server: Instead answers in its place unless it returns null, AnswersToLose drops an answer,
 * Stop() and LoseStore() take away the connection or the players. The tests then compare ids,
 * levels, service states and the texts in Signals.
 */
using System.Text.Json.Nodes;
using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Data.Records;
using BrindleCove.Framework.Data.Saving;
using BrindleCove.Support.Saves;

namespace BrindleCove.Tests.Framework.Backend;

public sealed class LoginTests : IDisposable
{
    private readonly RealServer _server = new();
    private readonly DeviceFolder _device = new();

    public void Dispose()
    {
        _server.Dispose();
        _device.Dispose();
    }

    [Fact]
    public void The_first_minute_of_a_new_player()
    {
        using var game = new OnlineGame(_server, _device.Path).UntilReady();
        game.Loop.Seconds(2);

        var me = "/apps/brindlecove/users/" + game.Users.GetWispAppUID();
        // The exact calls in their order, so one call more or less at the start fails here. A
        // token is asked for before the user is created and again afterwards.
        Assert.Equal(
        [
            "HEAD /health", "POST /oauth2/token", "POST /apps/brindlecove/users", "POST /oauth2/token", "POST /batch",
            $"PUT {me}/tmpdata/session", $"GET {me}/data", "POST /batch",
        ], _server.Calls);
        Assert.Equal(50, game.Data.GetData<WispInventoryData>(WispDataConstants.WISPDATA_KEYWORD_INVENTORY)!.Score["3"]);
        Assert.Empty(game.Loop.Errors);
    }

    /// <summary>Else they would read that the neighbours have lost something.</summary>
    [Fact]
    public void Who_is_made_only_at_the_second_try_passes_for_nobody_who_was_lost()
    {
        var tries = 0;
        // The counter goes up only for creations, because the second condition isn't reached for
        // other requests. The first creation is refused, the second passes, so two tries are
        // expected.
        _server.Instead = request => request.Url.EndsWith("/users", StringComparison.Ordinal) && tries++ == 0
            ? RealServer.Refusal(503, "busy")
            : null;
        using var game = new OnlineGame(_server, _device.Path).UntilReady();
        Assert.Equal((2, false), (tries, game.Users.client!.IsMadeAnew));
    }

    [Fact]
    public void Who_is_made_only_at_the_second_start_passes_for_nobody_who_was_lost()
    {
        _server.Instead = request =>
            request.Url.EndsWith("/users", StringComparison.Ordinal) ? RealServer.Refusal(503, "busy") : null;
        // With creation refused throughout, this start fails and leaves a device whose player was
        // never made. The next start finds that device with the server answering again.
        using (var first = new OnlineGame(_server, _device.Path))
            first.Loop.RunUntil(() => first.Users.ServiceState == ServiceState.Failed);
        _server.Instead = null;
        using var game = new OnlineGame(_server, _device.Path).UntilReady();
        Assert.False(game.Users.client!.IsMadeAnew);
    }

    /// <summary>Who hears of them may begin the game anew, and it reads the copy.</summary>
    [Fact]
    public void Settings_are_kept_before_anybody_hears_of_them()
    {
        using var game = new OnlineGame(_server, _device.Path);
        var isKept = new List<bool>();
        // Looks at the moment of the signal whether the copy is there already. A single true also
        // means that the signal came once.
        Contexts.Project.Resolve<SignalBus>().Subscribe<SettingsUpdatedSignal>(() => isKept.Add(Preferences.Has("WispSettings")));
        game.UntilReady();
        Assert.Equal([true], isKept);
    }

    [Fact]
    public void Who_fails_at_hearing_of_the_connection_keeps_nobody_else_from_it()
    {
        using var game = new OnlineGame(_server, _device.Path).UntilReady();
        var hasHeard = false;
        // The handler that throws is added first on purpose: a plain event call would stop at it
        // and never reach the second.
        game.Users.OnWispConnect += () => throw new InvalidOperationException("They have a fault");
        game.Users.OnWispConnect += () => hasHeard = true;
        game.Users.ReconnectServer();
        Assert.True(hasHeard);
    }

    [Fact]
    public void A_returning_player_plays_before_the_backend_has_answered()
    {
        string id;
        using (var before = new OnlineGame(_server, _device.Path).UntilReady()) id = before.Users.GetWispAppUID();

        using var game = new OnlineGame(_server, _device.Path);
        // Ready means here that play can begin with what is on the disk. The check that follows
        // shows that the login isn't through yet.
        game.Loop.RunUntil(game.Users.IsReady);
        Assert.NotEqual(PelkoStatus.Online, game.Users.PelkoStatus);
        game.UntilReady();
        Assert.Equal(id, game.Users.GetWispAppUID());
        Assert.Empty(game.Signals);
    }

    [Fact]
    public void Whoever_loses_the_preferences_comes_back_as_the_same_player_with_the_save()
    {
        string id;
        using (var before = new OnlineGame(_server, _device.Path).UntilReady())
        {
            id = before.Users.GetWispAppUID();
            before.SetLevel(7);
            before.SaveToCloud();
        }
        // Removes the files of the preferences only. Whatever else the device folder holds stays,
        // and that is what the player is recognised by.
        foreach (var file in Directory.GetFiles(_device.Path, "*references*")) File.Delete(file);

        using var game = new OnlineGame(_server, _device.Path).UntilReady();
        Assert.Equal((id, 7), (game.Users.GetWispAppUID(), game.Level));
        Assert.True(Contexts.Project.Resolve<Losses>().IsNoted(Loss.Preferences));
    }

    [Fact]
    public void Whose_very_first_start_is_killed_has_lost_nothing()
    {
        using (var before = new OnlineGame(_server, _device.Path))
        {
            // Requests take a hundred frames now, so the game can be ended as soon as Account.json
            // appears, while the login is still going on.
            before.Loop.Http.FramesUnderWay = 100;
            before.Loop.RunUntil(() => File.Exists(Path.Combine(_device.Path, "Account.json")));
        }
        foreach (var file in Directory.GetFiles(_device.Path, "*references*")) File.Delete(file); // they weren't written yet

        using var game = new OnlineGame(_server, _device.Path).UntilReady();
        // The account file is there without preferences, just as after a loss, yet this start must
        // not note one.
        Assert.False(Contexts.Project.Resolve<Losses>().IsNoted(Loss.Preferences));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Whoever_loses_the_preferences_keeps_what_only_this_device_knows(bool isOnline)
    {
        using (var before = new OnlineGame(_server, _device.Path).UntilReady())
        {
            before.SetLevel(7);
            before.SaveToCloud();
            _server.Stop();
            // The server has stopped, so level 9 exists only on this device while the backend
            // still has 7. The device's level must win, with or without a connection.
            before.SetLevel(9);
        }
        foreach (var file in Directory.GetFiles(_device.Path, "*references*")) File.Delete(file);
        if (isOnline) _server.Start();

        using var game = new OnlineGame(_server, _device.Path);
        // Without a server the game can't get online, so this case waits only for the save to be
        // read.
        if (isOnline) game.UntilReady();
        else game.Loop.RunUntil(game.Data.IsReady);
        Assert.Equal(9, game.Level);
    }

    [Fact]
    public void A_player_who_began_alone_gets_an_account_and_keeps_the_save()
    {
        _server.Stop();
        using var game = new OnlineGame(_server, _device.Path);
        game.Loop.RunUntil(game.Data.IsReady);
        var offlineId = game.Users.GetWispAppUID();
        var client = game.Users.client;
        game.SetLevel(3);
        // A minute without the backend must change nothing: the service stays ready, the player
        // offline, and no failure follows.
        game.Loop.Seconds(60); // nothing happens to them

        Assert.Equal((ServiceState.Ready, PelkoStatus.Offline), (game.Users.ServiceState, game.Users.PelkoStatus));
        _server.Start();
        var known = "";
        // Reads the stored id while the signal is being given, so it catches the order in which
        // the steps are taken.
        Contexts.Project.Resolve<SignalBus>().Subscribe<RealUserCreatedSignal>(() => known = Preferences.GetText("WispAppUserID"));
        game.UntilReady();
        Assert.Equal([$"{offlineId} is now {game.Users.GetWispAppUID()}"], game.Signals);
        Assert.Equal(offlineId, known); // a crash now, before the save has moved, must find them as they were
        // Others may hold on to the client, so the change of account has to happen inside the same
        // object.
        Assert.Same(client, game.Users.client);
        Assert.Equal(3, game.Level);
    }

    /// <summary>Behind the window that tells of the full disk they log in all the same.</summary>
    [Fact]
    public void A_player_who_gets_an_account_on_a_start_without_room_finds_the_save_at_the_next()
    {
        _server.Stop();
        using (var alone = new OnlineGame(_server, _device.Path))
        {
            alone.Loop.RunUntil(alone.Data.IsReady);
            alone.SetLevel(3);
        }
        _server.Start();
        var reserve = Path.Combine(_device.Path, "buffer_file");
        File.Delete(reserve);
        // A folder under the name of the reserve file keeps that file from being written, which
        // makes the start behave as if the disk were full.
        Directory.CreateDirectory(reserve);
        using (var game = new OnlineGame(_server, _device.Path))
        {
            // Waits for the login alone, since the data service fails on this start and would
            // never become ready.
            game.Loop.RunUntil(() => game.Users.PelkoStatus == PelkoStatus.Online);
            Assert.Equal((ServiceState.Failed, 1), (game.Data.ServiceState, game.Signals.Count));
        }
        Directory.Delete(reserve);

        using var next = new OnlineGame(_server, _device.Path).UntilReady();
        Assert.Equal(3, next.Level);
        // Repeats the save until it succeeds, which shows that the moved save is accepted under
        // the new account.
        next.Loop.RunUntil(next.SaveToCloud, maxSeconds: 60);
    }

    [Fact]
    public void Who_is_killed_while_their_account_takes_over_goes_on_with_it()
    {
        string id;
        using (var before = new OnlineGame(_server, _device.Path).UntilReady())
        {
            id = before.Users.GetWispAppUID();
            before.SetLevel(3);
            // Puts back the mark of a player who began alone, although id and save already belong
            // to the account. The next start must go on with them and must not move anything a
            // second time.
            Preferences.Set("WispAppIsMockUser", 1); // they had begun alone, and this would have gone next
        }

        using var game = new OnlineGame(_server, _device.Path).UntilReady();
        Assert.Equal((id, 3, false), (game.Users.GetWispAppUID(), game.Level, game.Users.IsOfflineStart));
        Assert.Empty(game.Signals);
    }

    [Theory]
    [InlineData(3)]
    [InlineData(9)]
    public void Whoever_looks_away_while_their_account_is_made_keeps_the_save(int frames)
    {
        _server.Stop();
        using (var alone = new OnlineGame(_server, _device.Path))
        {
            alone.Loop.RunUntil(alone.Data.IsReady);
            alone.SetLevel(3);
        }
        _server.Start();

        using var game = new OnlineGame(_server, _device.Path);
        game.Loop.Http.FramesUnderWay = 10;
        // Both frame counts lie below the ten that a request takes, so the game is minimized while
        // an answer is still under way.
        game.Loop.Frames(frames);
        game.Loop.Minimize(seconds: 1);
        game.UntilReady();
        game.Loop.RunUntil(game.SaveToCloud, maxSeconds: 60);
        Assert.Equal(3, game.Level);
        Assert.DoesNotContain("other player", game.Signals);
    }

    [Theory]
    [InlineData(403, "account-suspended", "banned")]
    [InlineData(403, "account-locked", "locked")]
    [InlineData(451, "account-deleted", "deleted")]
    [InlineData(403, "else", "refused")]
    public void An_account_that_may_not_play_ends_the_start_and_says_why(int status, string errorCode, string signal)
    {
        // Three of the cases share status 403, so the error code has to decide which signal is
        // given. A code that isn't known ends as "refused".
        _server.Instead = request =>
            request.Url.EndsWith("/token", StringComparison.Ordinal) ? RealServer.Refusal(status, errorCode) : null;
        using var game = new OnlineGame(_server, _device.Path);
        game.Loop.RunUntil(() => game.Users.ServiceState.IsTerminalState());

        Assert.Equal((ServiceState.Failed, PelkoStatus.Offline), (game.Users.ServiceState, game.Users.PelkoStatus));
        Assert.Equal([signal], game.Signals);
        // Only a deleted account leaves the mark of an opt-out, not one that is banned, locked or
        // refused.
        Assert.Equal(signal == "deleted", game.Users.IsUserOptOut());
    }

    [Theory]
    [InlineData("soon", "bearer")]
    [InlineData("99999999999999999999", "bearer")]
    [InlineData("3600", "seal")]
    public void A_login_that_nobody_can_use_ends_the_start(string seconds, string type)
    {
        // The cases are a lifetime that is no number, one too large for 64 bits, and a token type
        // that isn't known. Each must end in Failed and not leave the start hanging.
        _server.Instead = request => request.Url.EndsWith("/token", StringComparison.Ordinal) ? OtherPlayer(seconds, type) : null;
        using var game = new OnlineGame(_server, _device.Path);
        game.Loop.RunUntil(() => game.Users.ServiceState == ServiceState.Failed);
    }

    [Theory]
    [InlineData(403, "account-suspended", "banned")]
    [InlineData(403, "account-locked", "locked")]
    [InlineData(451, "account-deleted", "deleted")]
    public void An_account_that_is_shut_while_they_play_says_why_once(int status, string errorCode, string signal)
    {
        using var game = new OnlineGame(_server, _device.Path).UntilReady();
        // The health check passes, so the backend counts as reachable. Other requests are told
        // that their token has expired, which sends the client for a new one, and that is refused.
        _server.Instead = request => request.Url.EndsWith("/health", StringComparison.Ordinal) ? null
            : request.Url.EndsWith("/token", StringComparison.Ordinal) ? RealServer.Refusal(status, errorCode)
            : RealServer.Refusal(401, "token-expired");
        game.Loop.Seconds(400);
        // Many requests fail in 400 seconds, but the player may be told only once.
        Assert.Equal([signal], game.Signals);
        Assert.Equal(PelkoStatus.Offline, game.Users.PelkoStatus);
    }

    /// <summary>Its token has run out as well, so the first thing it asks for is a new one.</summary>
    [Fact]
    public void An_account_that_was_shut_while_the_machine_slept_is_not_asked_for_again_and_again()
    {
        using var game = new OnlineGame(_server, _device.Path).UntilReady();
        _server.Instead = request =>
            request.Url.EndsWith("/token", StringComparison.Ordinal) ? RealServer.Refusal(403, "account-suspended") : null;
        game.Loop.Sleep(100_000);
        game.Loop.Seconds(60);
        Assert.Equal(["banned"], game.Signals);

        // The calls up to here include the refused one. After clearing them, another minute must
        // bring no further request for a token.
        _server.Requests.Clear();
        game.Loop.Seconds(60);
        Assert.DoesNotContain("POST /oauth2/token", _server.Calls);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Whom_the_backend_has_lost_goes_on_as_themselves(bool isPlaying)
    {
        // Not a using declaration, because the variable may get a second game below. The test
        // disposes whichever is left at its end.
        var game = new OnlineGame(_server, _device.Path).UntilReady();
        var id = game.Users.GetWispAppUID();
        game.SetLevel(7);
        game.SaveToCloud();
        // The player who isn't playing has to be gone before the store is lost, so the loss is met
        // at a start and not during play.
        if (!isPlaying) game.Dispose();
        _server.LoseStore();
        if (!isPlaying) game = new OnlineGame(_server, _device.Path).UntilReady();

        game.Loop.RunUntil(game.SaveToCloud, maxSeconds: 120);
        Assert.Equal((id, 7, PelkoStatus.Online), (game.Users.GetWispAppUID(), game.Level, game.Users.PelkoStatus));
        if (!isPlaying)
        {
            // The last creation is the one after the loss, as the first made the player
            // originally. It must ask for the old id, of which the part before the dot is
            // compared.
            var creation = _server.Requests.Last(request => request.Url.EndsWith("/users", StringComparison.Ordinal));
            Assert.Equal(id!.Split('.')[0], $"{JsonNode.Parse(creation.Body!)!["offlineId"]}"); // or somebody else might get it first
        }

        Assert.Empty(game.Signals);
        game.Dispose();
    }

    [Theory]
    [InlineData(1, 2)]
    [InlineData(4, 4)] // all of that login: the next one finds them
    public void Whom_the_backend_has_lost_is_made_anew_once_also_if_answers_get_lost(int lost, int expectedTries)
    {
        using (new OnlineGame(_server, _device.Path).UntilReady())
        {
        }
        _server.LoseStore();
        var tries = 0;
        _server.Instead = request =>
        {
            // The creation still reaches the server, only its answer is dropped. With one lost
            // answer the second try is answered, which makes two. With four lost, a later login
            // finds the player, so no fifth creation follows.
            if (request.Url.EndsWith("/users", StringComparison.Ordinal) && tries++ < lost) _server.AnswersToLose = 1;
            return null;
        };
        using var game = new OnlineGame(_server, _device.Path);
        game.Loop.RunUntil(() => game.Users.PelkoStatus == PelkoStatus.Online, maxSeconds: 120);
        Assert.Equal((expectedTries, true), (tries, game.Users.client!.IsMadeAnew)); // so they hear what the loss has cost them
    }

    [Fact]
    public void Another_player_under_the_same_identity_is_no_reason_to_touch_the_save()
    {
        using (new OnlineGame(_server, _device.Path).UntilReady())
        {
        }
        // Every login now answers with the uid of somebody else, although the device sends its own
        // identity.
        _server.Instead = request => request.Url.EndsWith("/token", StringComparison.Ordinal) ? OtherPlayer() : null;

        using var game = new OnlineGame(_server, _device.Path);
        game.Loop.RunUntil(() => game.Signals.Count > 0);
        Assert.Equal(["other player"], game.Signals);
        // The id on the device is given up, so that the save that lies there isn't used in the
        // other player's name.
        Assert.False(game.Users.HasLocalAPPUID());
        game.Dispose();

        // The other player's game lies on the backend. Without it, nobody may begin a new one in their name.
        _server.Stop();
        using var alone = new OnlineGame(_server, _device.Path);
        alone.Loop.RunUntil(() => alone.Users.ServiceState.IsTerminalState());
        Assert.Equal((ServiceState.Failed, false), (alone.Users.ServiceState, alone.Users.IsOfflineStart));
    }

    [Fact]
    public void New_settings_reach_the_running_game_and_nonsense_in_them_stops_nothing()
    {
        using var game = new OnlineGame(_server, _device.Path).UntilReady();
        var updates = 0;
        Contexts.Project.Resolve<SignalBus>().Subscribe<SettingsUpdatedSignal>(() => updates++);
        // TestId is no number and LateDisconnectTimer is empty, while the other two values can be
        // used. RestRetryTimes is JSON inside a string and has to be read a second time.
        _server.Instead = request => request.Url.EndsWith("/settings", StringComparison.Ordinal)
            ? RealServer.Answer("""{"status":"success","data":{"TestId":"x","LateDisconnectTimer":"","DataSyncPeriodCloud":90,"RestRetryTimes":"{\"all\":[1]}"}}""")
            : null;
        game.Loop.Seconds(650); // two refreshes

        // Two refreshes bring the same settings, but only the first gives a signal. Read as a
        // number the bad TestId gives 0, read as text it stays "x".
        Assert.Equal((1, 0, "x"), (updates, game.Users.getTestId(), game.Users.getSettings("TestId")));
        Assert.Equal("90", game.Users.getSettings("DataSyncPeriodCloud"));
        Assert.Equal([1], BrindleCove.Framework.Backend.Transport.RestClient.RetryTimes);
        // Losing and finding the connection again shows that the empty timer doesn't disturb that
        // either.
        _server.Stop();
        game.Loop.RunUntil(() => game.Users.PelkoStatus == PelkoStatus.Offline, maxSeconds: 60);
        _server.Start();
        game.Loop.RunUntil(() => game.Users.PelkoStatus == PelkoStatus.Online, maxSeconds: 60);
    }

    [Fact]
    public void After_a_deletion_the_device_forgets_the_player()
    {
        string id;
        using (var before = new OnlineGame(_server, _device.Path).UntilReady())
        {
            id = before.Users.GetWispUniqueIdentifier();
            before.Users.OptOutUser();
        }
        string[] running = ["running.lock", "playing.txt"]; // another game must still keep away, and the next start tell of a sudden end
        // Written after the first game has closed, so they are there when the next start finds the
        // opt-out.
        foreach (var file in running) File.WriteAllText(Path.Combine(_device.Path, file), "");
        using (var deleted = new OnlineGame(_server, _device.Path))
        {
            deleted.Loop.RunUntil(() => deleted.Users.ServiceState == ServiceState.Failed);
            // Clears the player's save folder but has to leave the two files above alone. The
            // identity goes as well, as the last check shows.
            deleted.Users.ResetOptOut();
            Assert.False(Directory.Exists(Path.Combine(_device.Path, "PelkoSave")));
            Assert.All(running, file => Assert.True(File.Exists(Path.Combine(_device.Path, file))));
        }

        using var game = new OnlineGame(_server, _device.Path).UntilReady();
        Assert.NotEqual(id, game.Users.GetWispUniqueIdentifier());
    }

    [Fact]
    public void A_deletion_of_which_only_the_answer_is_lost_is_no_failure()
    {
        using var game = new OnlineGame(_server, _device.Path).UntilReady();
        _server.AnswersToLose = 1;
        // Null means that neither callback has run, so the loop can wait for an answer of either
        // kind.
        bool? isDeleted = null;
        game.Users.RequestUserDeletion(null, () => isDeleted = true, _ => isDeleted = false);
        game.Loop.RunUntil(() => isDeleted != null, maxSeconds: 60);
        Assert.True(isDeleted);
    }

    [Fact]
    public void Who_was_deleted_elsewhere_while_they_play_leaves_nothing_behind()
    {
        using (new OnlineGame(_server, _device.Path).UntilReady())
        {
        }
        _server.Instead = request =>
            request.Url.EndsWith("/token", StringComparison.Ordinal) ? RealServer.Refusal(451, "account-deleted") : null;

        using (var game = new OnlineGame(_server, _device.Path))
        {
            // The game reads its save and can be played although the login is refused, so both
            // conditions come true in the same run.
            game.Loop.RunUntil(() => game.Data.IsReady() && game.Users.IsUserOptOut());
            game.SetLevel(3);
            LogManager.sendLogEvent("Somebody reached level 3"); // nobody takes it in this run
            // Kept in a variable because ResetOptOut() is called after the contexts are destroyed.
            // In that order, anything written while they close is there to be cleared.
            var users = game.Users;
            Contexts.DestroyAll();
            users.ResetOptOut();
        }
        Assert.False(Directory.Exists(Path.Combine(_device.Path, "PelkoSave")));
        using var next = new OnlineGame(_server, _device.Path);
        // The record logged before the deletion must not turn up at the next start, so waiting log
        // records have to go together with the save.
        Assert.Empty(RecordingLogger.Add().Dev("Somebody reached level 3"));
    }

    /// <summary>
    /// A login answer for a player with another uid. Three braces mark the inserted values, so the
    /// double braces that close the JSON stay plain text.
    /// </summary>
    private static HttpAnswer OtherPlayer(string seconds = "3600", string type = "bearer") => RealServer.Answer(
        $$$"""
        {"status":"success","data":{"access_token":"x","expires_in":"{{{seconds}}}","token_type":"{{{type}}}","uid":"5.brindlecove"}}
        """);
}
