/*
 * Starts the whole framework without a screen and checks what players meet when something outside
 * goes wrong: a refused login, a foreign answer, a wrong clock or a lost connection. Tests bring a
 * StartedFramework to the point where its services are ready, then bend requests with Interceptor,
 * fire signals or shift the time. An Interceptor that returns null leaves the request to its usual
 * answer. Popups need time to open and close, so the tests let frames or seconds pass before they
 * ask PopupManager what is shown.
 */
using BrindleCove.Framework.Backend.Clock;
using BrindleCove.Framework.Backend.Connection;
using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Ui.DataSelection;
using BrindleCove.Framework.Ui.Notices;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Quitting;
using BrindleCove.Support.Headless;
using BrindleCove.Support.Saves;

namespace BrindleCove.Framework.Tests.Core;

public sealed class FullStartTests
{
    [Fact]
    public void Every_service_becomes_ready()
    {
        using var framework = new StartedFramework();
        framework.UntilReady();
        Assert.Empty(framework.Game.Errors);
    }

    /// <summary>As a search for viruses does, or a backup.</summary>
    [Fact]
    public void A_start_waits_for_who_plays_while_another_program_holds_the_note_of_them()
    {
        using var device = new DeviceFolder();
        // A first run that is closed at once, so that Account.json exists on the device for the
        // second one.
        using (new StartedFramework(device.Path).UntilReady()) { }
        using var framework = new StartedFramework(device.Path);
        // The start runs ten frames while the file is held. It must neither fail nor report an
        // error, and has to become ready once the handle is released.
        using (File.Open(Path.Combine(device.Path, "Account.json"), FileMode.Open, FileAccess.Read, FileShare.None))
            framework.Game.Frames(10);
        framework.UntilReady();
        Assert.Empty(framework.Game.Errors);
    }

    /// <summary>The backend may be there and yet take nobody in. Whoever has played here before goes on without it.</summary>
    [Fact]
    public void A_login_that_fails_ends_nobodys_game()
    {
        using var framework = new StartedFramework().UntilReady();
        // Only the login fails, while other requests are answered as usual. The restart below is
        // what makes the game log in again.
        framework.Interceptor = request => request.Url.EndsWith("/token", StringComparison.Ordinal) ? OrderlyHttp.Unreachable : null;
        QuitHelper.GetInstance().RestartGame("test", "Test");
        framework.Game.Frames(5);
        // Fetched only after the restart has begun, so that the test doesn't watch managers from
        // before it.
        var (users, popups) = (framework.Get<UserManager>(), framework.Get<PopupManager>());
        framework.Game.RunUntil(popups.IsAnyPopupOpen, maxSeconds: 120);
        framework.Game.Seconds(1);

        // The back button answers the popup. It has to close while the user stays alive, which
        // means that the game goes on.
        framework.Get<BackButtonHelper>().OnBackButtonClick();
        framework.Game.Seconds(1);
        Assert.Equal((false, true), (popups.IsAnyPopupOpen(), users.IsAlive()));
    }

    [Fact]
    public void Whoever_has_played_here_before_goes_on_although_the_backend_refuses_them()
    {
        using var framework = new StartedFramework().UntilReady();
        var (users, popups) = (framework.Get<UserManager>(), framework.Get<PopupManager>());
        framework.Project.Signals.Fire(new UnknownPermissionErrorSignal());
        framework.Game.Seconds(1);
        // With no confirmation open the title is null, so the comparison fails instead of
        // throwing.
        Assert.Equal("ui.popup.confirmation.refused.title", popups.GetActivePopup<ConfirmationPopup>()?.Data.Title);

        framework.Get<BackButtonHelper>().OnBackButtonClick();
        framework.Game.Seconds(1);
        Assert.Equal((false, true), (popups.IsAnyPopupOpen(), users.IsAlive()));
    }

    /// <summary>As the page on which a hotel's network wants to be paid.</summary>
    [Fact]
    public void Who_starts_where_somebody_else_answers_is_told()
    {
        using var framework = new StartedFramework().UntilReady();
        // A status of 200 with an empty body: the status alone must not be enough to pass for the
        // backend.
        framework.Interceptor = request => request.Url.EndsWith("/health", StringComparison.Ordinal)
            ? new(HttpEnd.Finished, 200, "", [], new Dictionary<string, string>())
            : null;
        QuitHelper.GetInstance().RestartGame("test", "Test");
        framework.Game.Frames(5);
        framework.Game.RunUntil(() => framework.Get<PopupManager>().IsOpen<NetworkInterceptedPopup>(), maxSeconds: 10);
    }

    [Fact]
    public void Whoever_cannot_be_told_of_a_wrong_clock_between_two_scenes_is_told_later()
    {
        using var framework = new StartedFramework().UntilReady();
        var popups = framework.Get<PopupManager>();
        var canvas = popups.DefaultCanvas!.Object;
        var name = canvas.Name;
        // Under another name the canvas isn't found by the update below, which leaves the popups
        // without one, as between two scenes.
        canvas.Name = "Gone";
        popups.UpdatePopupCanvas(true);
        // The offset is in seconds, so this is five days, or 432000. The popup can't open now, and
        // that must not count as having told the player.
        Timestamp.ServerTimeOffset = 5 * 86400;
        Assert.False(popups.IsAnyPopupOpen());

        canvas.Name = name;
        // Nobody updates the canvas by hand here. Setting an offset anew has to find it again and
        // show the error.
        Timestamp.ServerTimeOffset = 6 * 86400;
        Assert.True(popups.IsOpen<ErrorPopup>());
    }

    [Fact]
    public void A_wrong_clock_is_told_after_another_error()
    {
        using var framework = new StartedFramework().UntilReady();
        var popups = framework.Get<PopupManager>();
        popups.Show(new ErrorPopupData("another"));
        // Another ErrorPopup is already open, so this message has to wait for it and must neither
        // replace it nor get lost.
        Timestamp.ServerTimeOffset = 5 * 86400;
        framework.Game.Seconds(1);
        popups.Hide<ErrorPopup>();
        framework.Game.Seconds(1);
        Assert.Equal("ui.popup.error.timedifference", popups.GetActivePopup<ErrorPopup>()?.Data.ErrorText);
    }

    /// <summary>Until the backend answers, nobody knows whether they have set it right or wrong.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Whoever_sets_the_clock_while_the_game_is_away_is_only_told_if_it_is_wrong_now(bool isRight)
    {
        using var framework = new StartedFramework().UntilReady();
        // Apart from the health check nothing gets through, so that no time from the server
        // arrives before the test hands one in.
        framework.Interceptor = request => request.Url.EndsWith("/health", StringComparison.Ordinal) ? null : OrderlyHttp.Unreachable;
        framework.Game.Window.Minimize();
        framework.Game.Frames(1);
        // Moves the device's clock ten days ahead while the window is minimized, as a player would
        // in the settings.
        framework.Game.Clock.Start += TimeSpan.FromDays(10);
        framework.Game.Window.Restore();
        framework.Game.Seconds(2);
        Assert.False(framework.Get<PopupManager>().IsOpen<ErrorPopup>());

        // If the server agrees with the device's new time, there is no difference and no popup.
        // Otherwise the server keeps to the time that the game had reckoned with, ten days off the
        // device, and the error has to open.
        Timestamp.UpdateServerTime(isRight ? Timestamp.GetSystemLocalTime() : Timestamp.GetServerTimeInSeconds());
        Assert.Equal(!isRight, framework.Get<PopupManager>().IsOpen<ErrorPopup>());
    }

    [Fact]
    public void Whoever_has_set_the_clock_right_while_the_game_was_closed_is_not_told_that_it_is_wrong()
    {
        // Install runs before the start, so the game finds a difference of ten days noted from an
        // earlier run. The start has to measure afresh and end with 0.
        using var framework = new StartedFramework(install: _ => Preferences.Set(Timestamp.TimeCheckKey, 10 * 86400)).UntilReady();
        framework.Game.Seconds(1);
        Assert.Equal((0, false), (Timestamp.ServerTimeOffset, framework.Get<PopupManager>().IsOpen<ErrorPopup>()));
    }

    [Theory]
    [InlineData("the clock is wrong")]
    [InlineData("somebody else answers")]
    [InlineData("there is a newer version")]
    public void What_comes_by_itself_stays_when_the_player_is_clicking_through_the_game(string news)
    {
        using var framework = new StartedFramework().UntilReady();
        var popups = framework.Get<PopupManager>();
        if (news == "the clock is wrong") Timestamp.ServerTimeOffset = 5 * 86400;
        else if (news == "there is a newer version") popups.Queue(new PopupData(nameof(VersionReminderPopup)));
        else
        {
            // Every request now gets an empty 200, as if a stranger answered, and the check below
            // makes the game notice it at once.
            framework.Interceptor = _ => new(HttpEnd.Finished, 200, "", [], new Dictionary<string, string>());
            framework.Get<ConnectionManager>().CheckNetworkStatus(true);
        }

        framework.Game.RunUntil(popups.IsAnyPopupOpen, maxSeconds: 10);
        // Enter and a tap near the corner are what a player who clicks along may do just as the
        // popup appears. Neither may close it.
        framework.Game.Press(Key.Enter);
        framework.Game.Seconds(0.6f);
        framework.Game.Finger.Tap(new Vector2(20, 20));
        framework.Game.Seconds(1);
        Assert.True(popups.IsAnyPopupOpen());
    }

    /// <summary>What they do meanwhile may be lost.</summary>
    [Theory]
    [InlineData("begin.restart.title")]
    [InlineData("ui.popup.confirmation.user.locked.title")]
    [InlineData("ui.popup.confirmation.no.connection.title")]
    [InlineData(nameof(BannedPopup))]
    public void Whoever_cannot_play_on_reads_so_until_they_quit_or_start_again(string news)
    {
        using var framework = new StartedFramework().UntilReady();
        framework.Set("IsRestartEnabled", "False");
        framework.Set("LatePopupDisconnectTimer", "30");
        var popups = framework.Get<PopupManager>();
        // An unrelated question is open beforehand, so the news has to come out on top of it.
        popups.Show(new ConfirmationPopupData("Another question", "", null, "Yes", null));
        if (news == "begin.restart.title") framework.Get<FreshStart>().Begin("test", "begin.");
        else if (news == nameof(BannedPopup)) framework.Project.Signals.Fire(new BannedUserSignal());
        else if (news == "ui.popup.confirmation.no.connection.title") framework.Project.Signals.Fire(new ConnectionLostSignal(30));
        else framework.Project.Signals.Fire(new LockedUserSignal());
        // Twice, because the news has to stand up to each hiding of all popups, not just to the
        // first.
        for (var journey = 0; journey < 2; journey++) LookAfter(popups.HideActivePopups);
        if (news == "ui.popup.confirmation.no.connection.title")
        {
            // For a lost connection the button starts the game again instead of quitting, so the
            // popup needn't stay and the test ends here.
            popups.Uppermost!.AcceptButton!.OnSubmit(); // starts the game again
            Assert.DoesNotContain(framework.Game.Errors, error => error.Contains("disposed", StringComparison.Ordinal));
            return;
        }

        // Quitting now only minimizes the window. The game runs on behind it, so the popup still
        // has to be there when the player comes back.
        framework.Get<QuitHelper>().QuitAction = QuitActionType.Minimize; // as the server may want it
        LookAfter(() => popups.Uppermost!.AcceptButton!.OnSubmit());
        Assert.True(framework.Game.Window.IsMinimized);

        void LookAfter(Action deed)
        {
            deed();
            framework.Game.Seconds(1);
            // Confirmations share one popup and are told apart by their title, the others by their
            // name. With no popup open this is null and fails.
            Assert.Equal(news, popups.Uppermost?.Data is ConfirmationPopupData question ? question.Title : popups.Uppermost?.Data.Name);
        }
    }
}
