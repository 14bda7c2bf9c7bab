/*
 * Checks how the game ends, minimises, restarts and pauses through QuitHelper and PauseHelper. A
 * test starts a framework, usually defines an empty scene named Quit, asks for the quit and then
 * runs the loop until IsQuitting, since leaving takes several frames. Before the end, the actions
 * in TriggerBeforeQuitActions run and unsent player data goes to the backend. Neither a failing
 * action nor an unreachable server may keep the game open.
 */
using System.Text;
using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Ui.Badges;
using BrindleCove.Framework.Ui.Quitting;
using BrindleCove.Support.Headless;
using BrindleCove.Tests.Framework.Backend;

namespace BrindleCove.Framework.Tests.Core;

public sealed class QuitHelperTests
{
    /// <summary>
    /// Asks for the instance at each use. It is one shared object that a restart keeps, so whatever
    /// a test sets on it stays until something sets it anew.
    /// </summary>
    private static QuitHelper Quit => QuitHelper.GetInstance();

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Quitting_lets_services_finish_first(bool isAsync)
    {
        using var framework = new StartedFramework().UntilReady();
        Scenes.Define("Quit", _ => { });
        Quit.QuitAsync = isAsync;
        var lastWords = 0;
        Quit.TriggerBeforeQuitActions += () => lastWords++;

        Quit.QuitGame("test");
        // A second request while the first is under way must not run the actions again, hence the
        // single count below.
        Quit.QuitGame("test again");

        framework.Game.RunUntil(() => framework.Game.Loop.IsQuitting);
        Assert.Equal(1, lastWords);
        Assert.Empty(framework.Game.Errors);
    }

    [Fact]
    public void A_window_that_is_minimised_on_the_way_out_stops_nothing()
    {
        using var framework = new StartedFramework().UntilReady();
        Scenes.Define("Quit", _ => { });
        Quit.QuitGame("test");
        // No frame has run since the request, so the window is minimised while the quit is still
        // ahead.
        framework.Game.Window.Minimize();
        framework.Game.Seconds(2);
        Assert.True(framework.Game.Loop.IsQuitting);
    }

    /// <summary>Whoever leaves a game that lies broken must get out.</summary>
    [Fact]
    public void A_service_that_fails_at_the_end_holds_nobody_up()
    {
        using var framework = new StartedFramework().UntilReady();
        Scenes.Define("Quit", _ => { });
        var lastWords = 0;
        // The failing action is added first on purpose. Calling a delegate with several targets
        // stops at the first exception, so the second one runs only if each is called by itself.
        Quit.TriggerBeforeQuitActions += () => throw new InvalidOperationException("broken");
        Quit.TriggerBeforeQuitActions += () => lastWords++;

        Quit.QuitGame("test");

        framework.Game.RunUntil(() => framework.Game.Loop.IsQuitting);
        Assert.Equal(1, lastWords);
    }

    [Theory]
    [InlineData("is there")]
    [InlineData("is out of reach")] // then they don't wait for long
    [InlineData("takes nothing")] // it isn't asked again in every frame
    public void What_the_player_has_just_won_reaches_the_cloud_before_the_game_ends(string backend)
    {
        using var framework = new StartedFramework().UntilReady();
        Scenes.Define("Quit", _ => { });
        // Lets the requests of the start go by before the interceptor begins to collect, so that
        // mainly the badge is seen.
        framework.Game.Seconds(2);
        var sent = new List<string>();
        framework.Interceptor = request =>
        {
            if (request.Body != null) sent.Add(Encoding.UTF8.GetString(request.Body));
            // Null gives no answer of its own. The second case reports success but confirms
            // nothing, so the badge stays unsent from the game's point of view.
            return backend == "is there" ? null
                : backend == "takes nothing" ? RealServer.Answer("""{"status":"success","data":{"responses":[]}}""")
                : OrderlyHttp.Unreachable;
        };
        framework.Get<BadgeManager>().AddBadge("won");

        Quit.QuitGame("test");
        // The limit of two seconds is part of the test: even without a server the player must be
        // out by then.
        framework.Game.RunUntil(() => framework.Game.Loop.IsQuitting, maxSeconds: 2);
        // At least one request must carry the badge. The upper bound catches a retry in every
        // frame, which would go far beyond ten in this time.
        Assert.InRange(sent.Count(body => body.Contains("/data/Badge", StringComparison.Ordinal)), 1, 10);
    }

    [Theory]
    [InlineData("Minimize", true)]
    [InlineData("NoAction", false)]
    public void The_server_decides_what_quitting_means(string action, bool isMinimized)
    {
        using var framework = new StartedFramework().UntilReady();
        // With two dollar signs only the doubled braces are filled in, so for Minimize the setting
        // reads {"all":"Minimize"}.
        framework.Set("QuitActionGgl", $$"""{"all":"{{action}}"}""");
        Assert.Equal(action, Quit.QuitAction.ToString());

        Quit.QuitGame("test");
        framework.Game.Frames(5);

        // In both cases the loop goes on. NoAction differs from Minimize only in leaving the
        // window as it is.
        Assert.Equal((isMinimized, false), (framework.Game.Window.IsMinimized, framework.Game.Loop.IsQuitting));
    }

    [Fact]
    public void A_setting_that_cant_be_read_changes_nothing()
    {
        using var framework = new StartedFramework().UntilReady();
        // This is no boolean and the next value is broken JSON, so QuitAsync has to stay true and
        // QuitAction has to stay Quit.
        framework.Set("QuitAsyncGgl", "perhaps");
        framework.Set("QuitActionGgl", "{");
        framework.Set("QuitOnBackButtonGgl", """{"all":false}""");

        Assert.Equal((true, QuitActionType.Quit, false), (Quit.QuitAsync, Quit.QuitAction, Quit.EnableQuitOnBackButton));
    }

    [Fact]
    public void A_closed_window_ends_the_game_even_if_the_server_wants_it_minimised()
    {
        using var framework = new StartedFramework().UntilReady();
        Scenes.Define("Quit", _ => { });
        Quit.QuitAction = QuitActionType.Minimize;

        // The request comes from the window and not from QuitGame, and so the Minimize set above
        // does not apply to it.
        framework.Game.Window.Report(new PlatformEvent.QuitRequested());

        framework.Game.RunUntil(() => framework.Game.Loop.IsQuitting);
        Assert.False(framework.Game.Window.IsMinimized);
    }

    [Fact]
    public void The_game_starts_again_in_its_process()
    {
        using var framework = new StartedFramework().UntilReady();
        var player = framework.Get<UserManager>().GetWispAppUID();
        // Several rounds, because a restarted run must itself be able to restart. Each round
        // compares the services before and after.
        for (var restart = 0; restart < 3; restart++)
        {
            var before = framework.Get<BadgeManager>();
            before.AddBadge("seen");
            // Throws when it is run, so a restart must not treat these as its own last actions.
            Quit.TriggerBeforeQuitActions += () => Assert.Fail("Belongs to the run before");

            Quit.RestartGame("test", "Test");
            framework.Game.Frames(5);
            framework.UntilReady();

            // The old service must be destroyed and a new one in its place, while the badge comes
            // back from what was saved.
            Assert.False(before.IsAlive());
            Assert.NotSame(before, framework.Get<BadgeManager>());
            Assert.True(framework.Get<BadgeManager>().HasBadge("seen"));
            Assert.True(Contexts.Project.Resolve<bool>("IsRestarted"));
        }
        Assert.Equal(player, framework.Get<UserManager>().GetWispAppUID());
        Assert.Empty(framework.Game.Errors);

        // The same object, filled with the services of the new run.
        Scenes.Define("Quit", _ => { });
        // Drops the failing actions that the rounds have added, since a real quit does run them.
        Quit.TriggerBeforeQuitActions = null;
        Quit.QuitGame("test");
        framework.Game.RunUntil(() => framework.Game.Loop.IsQuitting);
    }

    /// <summary>Something may set out to start the game again while its player closes it.</summary>
    [Fact]
    public void A_restart_in_the_middle_of_a_quit_ends_the_game()
    {
        using var framework = new StartedFramework().UntilReady();
        Scenes.Define("Quit", _ => { });
        Quit.QuitGame("test");
        // The quit wins: the restart that comes after it neither brings the game back nor leaves
        // an error.
        Quit.RestartGame("test", "Test");
        framework.Game.RunUntil(() => framework.Game.Loop.IsQuitting);
        Assert.Empty(framework.Game.Errors);
    }

    [Fact]
    public void A_restart_that_fails_ends_the_game()
    {
        using var framework = new StartedFramework().UntilReady();
        // No scene of this name is defined. A restart that can't load its scene has to end the
        // game instead of leaving the player with nothing.
        Quit.RestartGame("test", "Nowhere");
        framework.Game.RunUntil(() => framework.Game.Loop.IsQuitting);
    }

    [Fact]
    public void A_pause_saves_and_holds_the_save_until_the_screen_is_given_back()
    {
        using var framework = new StartedFramework().UntilReady();
        var isDone = false;
        PauseHelper.GetInstance().TriggerPauseEvents(() => isDone = true);

        framework.Game.RunUntil(() => isDone);

        // The lock is still held after the callback, so nothing more is written locally while the
        // game is paused.
        Assert.True(framework.Get<BrindleCove.Framework.Data.DataManager>().ForceDisableLocalSync.IsLocked());
    }
}
