/*
 * Plays the block list through whole games against a RealServer and checks that silenced users
 * stay silenced through lost connections, lost preferences, a lost server store and late answers.
 * Each test first opens and closes one game, so that later games on the same folder, or on a copy
 * of it, belong to the same player. The tests block and unblock through Blocks, let the loop run
 * so that lists can travel, and then ask either a later game or LastList, which reads what the
 * server has recorded. OpenElsewhere plays the second device.
 */
using BrindleCove.Framework.Backend.Blocking;
using BrindleCove.Support.Saves;

namespace BrindleCove.Tests.Framework.Backend;

/// <summary>Whom the player has silenced.</summary>
public sealed class BlockingTests : IDisposable
{
    private readonly RealServer _server = new();
    private readonly DeviceFolder _device = new();

    public void Dispose()
    {
        _server.Dispose();
        _device.Dispose();
    }

    /// <summary>
    /// Resolved at each use and not kept in a field, because a test opens several games in turn and
    /// needs the manager of the one that is open now.
    /// </summary>
    private static UserBlockManager Blocks => Contexts.Project.Resolve<UserBlockManager>();

    [Fact]
    public void All_devices_of_the_player_know_it_and_the_last_word_counts_even_without_a_connection()
    {
        using (new OnlineGame(_server, _device.Path).UntilReady())
        {
        }
        using var other = _device.Copy();
        using (var game = new OnlineGame(_server, _device.Path).UntilReady())
        {
            // Both forms of an id must name the same user: "17.cove" is blocked here, and the
            // other device unblocks it as the number 17.
            Blocks.BlockUser("17.cove");
            Blocks.BlockUser(18);
            game.Loop.Seconds(2);
        }

        using (var game = OpenElsewhere(other))
        {
            game.Loop.RunUntil(() => Blocks.IsBlocked("17.cove") && Blocks.IsBlocked("18"));
            // The connection goes before the change, so the unblocking can't be sent by this game.
            // It has to be kept in the folder and go out when the device starts again.
            game.Loop.Http.IsOnline = false;
            Blocks.UnblockUser(17);
        }

        using (var game = OpenElsewhere(other))
        {
            game.Loop.Seconds(2);
            Assert.Equal((false, true), (Blocks.IsBlocked(17), Blocks.IsBlocked(18)));
            Assert.Empty(game.Loop.Errors);
        }
        // The quotes are escaped because the list travels as a string inside the JSON body. The
        // ending shows both the remaining 18 and the device that had the last word.
        Assert.EndsWith("""[18],\"DeviceId\":\"other\"}"}""", LastList(), StringComparison.Ordinal);

        using (var game = new OnlineGame(_server, _device.Path).UntilReady())
        {
            // This device still held 17 and 18 when it closed. It has to take over the newer list
            // before 19 is added, or 17 would come back and the list would read [17,18,19].
            game.Loop.RunUntil(() => !Blocks.IsBlocked(17));
            Blocks.BlockUser(19);
            game.Loop.Seconds(2);
        }
        Assert.Contains("[18,19]", LastList(), StringComparison.Ordinal);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)] // they silence somebody else before the account can tell
    public void Whoever_was_silenced_stays_so_when_the_preferences_are_lost(bool isOnline)
    {
        using (new OnlineGame(_server, _device.Path).UntilReady())
        {
        }
        using (var game = new OnlineGame(_server, _device.Path).UntilReady())
        {
            Blocks.BlockUser(17);
            game.Loop.Seconds(2);
        }

        File.Delete(Path.Combine(_device.Path, "preferences.json"));
        if (!isOnline)
        {
            using var game = new OnlineGame(_server, _device.Path);
            game.Loop.Http.IsOnline = false;
            // There is no UntilReady here, as the backend can't be reached. The block list must
            // get ready by itself, and 18 is blocked while this device knows nothing of 17.
            game.Loop.RunUntil(Blocks.IsReady);
            Blocks.BlockUser(18);
        }
        using (var game = new OnlineGame(_server, _device.Path).UntilReady())
        {
            game.Loop.RunUntil(() => Blocks.IsBlocked(17));
            // With a connection this is the first block of 18, without one it repeats the offline
            // block. The list must hold 18 once in both cases.
            Blocks.BlockUser(18);
            game.Loop.Seconds(2);
        }
        // The order depends on which of the two was known first, so both are accepted, but nothing
        // else may stand between the brackets.
        Assert.Matches(@"\[(17,18|18,17)\]", LastList());
    }

    [Fact]
    public void Whoever_was_silenced_elsewhere_stays_so_when_the_game_dies_before_the_backend_answers()
    {
        using (new OnlineGame(_server, _device.Path).UntilReady())
        {
        }
        using var other = _device.Copy();
        using (var game = OpenElsewhere(other))
        {
            Blocks.BlockUser(17);
            game.Loop.Seconds(2);
        }
        using (var game = new OnlineGame(_server, _device.Path).UntilReady())
        {
            // Offline before the block, so 18 stays unsent when this game closes and the next
            // start has to send it.
            game.Loop.Http.IsOnline = false;
            Blocks.BlockUser(18);
        }

        DeviceFolder dead;
        using (var game = new OnlineGame(_server, _device.Path).UntilReady())
        {
            // The folder is copied once the server has recorded a list with 18, which leaves it as
            // a game that died at that moment would. LastList finds a request from the start,
            // because the other device has sent its list with 17 before.
            game.Loop.RunUntil(() => LastList().Contains("18", StringComparison.Ordinal));
            dead = _device.Copy();
        }
        using (dead)
        using (var game = new OnlineGame(_server, dead.Path).UntilReady()) game.Loop.RunUntil(() => Blocks.IsBlocked(17));
    }

    [Fact]
    public void A_backend_that_has_lost_its_store_hears_again_who_is_silenced()
    {
        using (new OnlineGame(_server, _device.Path).UntilReady())
        {
        }
        using (var game = new OnlineGame(_server, _device.Path).UntilReady())
        {
            Blocks.BlockUser(17);
            game.Loop.Seconds(2);
        }

        _server.LoseStore();
        // Nothing is blocked in this game, so the list reaches the emptied store only if the start
        // sends it unasked. Deleting the preferences afterwards makes sure that 17 can come from
        // nowhere but the account.
        using (var game = new OnlineGame(_server, _device.Path).UntilReady()) game.Loop.Seconds(2);
        File.Delete(Path.Combine(_device.Path, "preferences.json"));
        using (var game = new OnlineGame(_server, _device.Path).UntilReady()) game.Loop.RunUntil(() => Blocks.IsBlocked(17));
    }

    [Fact]
    public void A_list_that_came_back_from_the_account_outlives_it()
    {
        using (new OnlineGame(_server, _device.Path).UntilReady())
        {
        }
        using (var game = new OnlineGame(_server, _device.Path).UntilReady())
        {
            Blocks.BlockUser(17);
            game.Loop.Seconds(2);
        }

        File.Delete(Path.Combine(_device.Path, "preferences.json"));
        using (var game = new OnlineGame(_server, _device.Path).UntilReady()) game.Loop.RunUntil(() => Blocks.IsBlocked(17));
        // From here the device holds the one copy of the list, and that copy came from the account
        // and not from a call to BlockUser.
        _server.LoseStore();
        using (var game = new OnlineGame(_server, _device.Path).UntilReady())
        {
            // Gives the answer of the emptied account time to arrive; it must not clear what the
            // device knows.
            game.Loop.Seconds(2);
            Assert.True(Blocks.IsBlocked(17));
        }
    }

    [Fact]
    public void A_list_that_is_sent_again_never_replaces_a_newer_one()
    {
        using (new OnlineGame(_server, _device.Path).UntilReady())
        {
        }
        using var game = new OnlineGame(_server, _device.Path).UntilReady();
        game.Loop.Seconds(2);
        _server.Instead = request =>
        {
            if (!IsList(request)) return null;
            // Removes itself after one refusal, so that the repeated list gets through to the
            // server.
            _server.Instead = null;
            return RealServer.Refusal(401, "token-expired");
        };
        Blocks.BlockUser(17);
        game.Loop.Seconds(1);
        // Blocked a second after the first list was refused, so a repeat of [17] and the newer
        // [17,18] are both due. Whatever their order, the last list recorded must hold both.
        Blocks.BlockUser(18);
        game.Loop.Seconds(15);
        Assert.Contains("[17,18]", LastList(), StringComparison.Ordinal);
    }

    [Fact]
    public void A_list_that_was_asked_for_before_and_comes_late_replaces_no_newer_one()
    {
        using (new OnlineGame(_server, _device.Path).UntilReady())
        {
        }
        using var other = _device.Copy();
        using (var elsewhere = OpenElsewhere(other))
        {
            Blocks.BlockUser(17);
            elsewhere.Loop.Seconds(2);
        }

        using var game = new OnlineGame(_server, _device.Path);
        var asked = 0;
        _server.Instead = request =>
        {
            // The counter stands last in the condition, so it counts just the requests for the
            // list. The first of them is under way for 300 frames, and everything else for one.
            var isSlow = request.Method == "GET" && request.Url.EndsWith("/blockedUsers", StringComparison.Ordinal) && asked++ == 0;
            game.Loop.Http.FramesUnderWay = isSlow ? 300 : 1;
            return null;
        };
        game.Loop.RunUntil(() => asked == 1);
        Blocks.BlockUser(18);
        game.Loop.Seconds(10);
        // The list was asked for twice. 17 shows that the other device's list arrived, and 18 that
        // the slow first answer didn't wipe out the block made while it was under way.
        Assert.Equal((2, true, true), (asked, Blocks.IsBlocked(17), Blocks.IsBlocked(18)));
    }

    private OnlineGame OpenElsewhere(DeviceFolder device)
    {
        var game = new OnlineGame(_server, device.Path, isFirst: false);
        // Set after the game is built and before it gets ready, so that the copied folder reports
        // itself as a device of its own. The first test finds this value as DeviceId in the list.
        Preferences.Set("DeviceUniqueIdentifier", "other");
        return game.UntilReady();
    }

    /// <summary>
    /// Throws if no list has been sent yet, so a test must let one travel before it asks.
    /// </summary>
    private string LastList() => System.Text.Encoding.UTF8.GetString(_server.Requests.Last(IsList).Body!);

    private static bool IsList(HttpRequest request) =>
        request.Method == "PUT" && request.Url.EndsWith("/blockedUsers", StringComparison.Ordinal);
}
