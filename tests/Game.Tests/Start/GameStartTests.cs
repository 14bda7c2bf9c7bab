/*
 * Follows the way from the first frame to the island: consent, loading, the title with its play
 * button, and the entry, along with what may go wrong on it. With Enters set to false a test stays
 * before the island and goes on by itself, by Enter or by a tap. CloseFor closes the game and
 * starts it again, which shows what has been kept. Loading times are read from the log entry
 * "Loading durations", so a RecordingLogger must be added before that entry is written. The
 * installer at the end belongs to a single test and gives it a greeting that throws.
 */
using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Data.Saving;
using BrindleCove.Framework.Ui.Loading;
using BrindleCove.Framework.Ui.Notices;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Quitting;
using BrindleCove.Game.Common.Features;
using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Economy.Levels;
using BrindleCove.Game.Hud.Areas;
using BrindleCove.Game.Hud.Popup;
using BrindleCove.Game.Start.Preloading;
using BrindleCove.Support.Saves;

namespace BrindleCove.Game.Tests.Start;

public class GameStartTests
{
    /// <summary>
    /// Ties the installer at the end to the one test that names it as its tool, so the failing
    /// greeting is bound in no other game.
    /// </summary>
    public const string BadGreeting = "BadGreeting";

    [Fact]
    public void The_player_is_asked_for_consent_once()
    {
        using var game = TestGame.Start(options => (options.HasConsent, options.Enters) = (false, false));
        var log = RecordingLogger.Add(isMain: false);
        game.RunUntil(() => game.IsShown("ConsentPopup"));
        game.Seconds(30);
        game.Press(Key.Escape);
        game.Seconds(0.1f);
        // A tenth of a second after the key the button is caught in motion: Escape doesn't close
        // the window but points to the button that does.
        Assert.NotEqual(Vector3.One, Scenes.First<ConsentPopup>()!.AcceptButton!.Transform.LocalScale);
        game.Seconds(1);
        Assert.True(game.IsShown("ConsentPopup"));
        Assert.False(game.IsShown("PlayButton")); // there is no other way on
        Assert.False(App.IsInHurry);

        game.TapIn("ConsentPopup", "Button");
        // Loading begins in earnest only after the consent, and the hurry is the sign of it.
        game.RunUntil(() => App.IsInHurry);
        // The tip may exist before it has anything to say, so both its visibility and its text are
        // awaited.
        game.RunUntil(() => Scenes.First<PreloaderTip>() is { Object.ActiveInHierarchy: true } tip
            && tip.Object.Get<Label>()!.Text.Length > 0);
        game.RunUntil(() => game.IsShown("PlayButton"), maxSeconds: 60);
        Assert.False(game.IsShown("SaveProgressButton")); // they haven't played yet
        game.Seconds(20); // they look around first
        game.Enter();
        game.Seconds(30);
        // They wait for the player, at the welcome and at the island's name
        Assert.Empty(log.Dev("Services still not started after 10 seconds"));
        game.CloseFor(60, enters: false);
        game.RunUntil(() => game.IsShown("PlayButton"));
        // The second start must not ask again. The button for saving progress is there now,
        // because this player has something to lose.
        Assert.Equal((false, true), (game.IsShown("ConsentPopup"), game.IsShown("SaveProgressButton")));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void A_message_that_comes_while_the_loading_screen_fades_waits_on_the_island()
    {
        using var game = TestGame.Start(options => (options.Island, options.Enters) = ("Base", false));
        game.RunUntil(() => game.IsShown("PlayButton"), maxSeconds: 60);
        game.Tap("PlayButton");
        // A few frames after the tap the loading screen is still fading, which is the moment when
        // a new window could get lost with it.
        game.Frames(5);
        game.Get<PopupManager>().Show(new PopupData(nameof(BannedPopup)));
        game.RunUntil(() => game.IsInMainScene);
        game.Seconds(3);
        Assert.True(game.IsShown(nameof(BannedPopup)));
        Assert.Empty(game.Errors);
    }

    /// <summary>The title of the island and scenes would wait for it.</summary>
    [Fact]
    public void No_window_is_open_when_the_island_comes_into_sight()
    {
        using var game = TestGame.Start(options => (options.Island, options.Enters, options.Picture) = ("Base", false, (320, 180)));
        game.RunUntil(() => game.IsShown("PlayButton"), maxSeconds: 60);
        // It stays null if the signal never comes, and Assert.False fails on null too. So the test
        // can't pass without having looked.
        bool? isAnyOpen = null;
        game.Get<SignalBus>().Subscribe<MainSceneVisibleSignal>(
            () => isAnyOpen = game.Get<PopupManager>().IsAnyPopupOpen());
        game.Enter();
        Assert.False(isAnyOpen);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Whoever_has_lost_something_reads_of_it_before_they_begin()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.TapTitleAway();
        // The loss is noted in the running game and must outlast the restart, as it is told at the
        // next start.
        game.Get<Losses>().Note(Loss.Save);
        game.CloseFor(60);
        game.RunUntil(() => game.IsShown("ConfirmationPopup"), maxSeconds: 10);
        game.Press(Key.Enter); // meant for something else: nobody can have read it yet
        game.Seconds(2);
        // The note stays until the window is really answered. If the game ended before that, the
        // next start would tell of the loss again.
        Assert.True(game.Get<Losses>().IsNoted(Loss.Save));
        game.Press(Key.Enter);
        game.Seconds(2);
        Assert.False(game.Get<Losses>().IsNoted(Loss.Save));
        Assert.Empty(game.Errors);
    }

    private static SettingsPopup Settings => Scenes.First<SettingsPopup>()!;

    [Fact]
    public void Who_has_not_begun_yet_can_change_the_settings_and_leave()
    {
        using var game = TestGame.Start(options => options.Enters = false);
        game.RunUntil(() => game.IsShown("PlayButton"), maxSeconds: 60);
        game.Seconds(1);
        game.Tap("TitleSettingsButton");
        game.RunUntil(() => game.IsShown("SettingsPopup"));
        // The array is built once, while the settings are open, so both buttons belong to that
        // window. It has to stay open under the windows that they open.
        foreach (var (button, window) in new[] { (Settings.ThanksButton, "ThanksPopup"), (Settings.LanguageButton, "LanguageSelectPopup") })
        {
            game.Seconds(1);
            button.OnSubmit();
            game.RunUntil(() => game.IsShown(window));
            game.Seconds(1);
            game.Press(Key.Escape);
        }

        game.Seconds(1);
        game.Press(Key.Escape);
        game.RunUntil(() => !game.IsShown("SettingsPopup"));
        // The Escape that closes the settings must not reach the title as well, where it would
        // lead to leaving the game.
        Assert.False(QuitHelper.GetInstance().IsQuitting);

        game.Seconds(1);
        game.Tap("TitleQuitButton");
        game.Frames(1);
        Assert.True(QuitHelper.GetInstance().IsQuitting);
        Assert.Empty(game.Errors);
    }

    [Theory]
    [InlineData("terms", "The game is yours to play", false)]
    [InlineData("privacy", "Your game stays on this computer", true)]
    public void What_the_player_agrees_to_can_be_read(string link, string text, bool leavesByKey)
    {
        using var game = TestGame.Start(options => (options.HasConsent, options.Enters) = (false, false));
        game.RunUntil(() => game.IsShown("ConsentPopup"));
        game.Seconds(1);
        // A tap at the link's own place goes the way of a real finger, so it also proves that the
        // link can be hit.
        game.Loop.Finger.Tap(PlaceOf(link, Scenes.First<ConsentPopup>()!.Info.TargetLabel!));
        game.RunUntil(() => game.IsShown("HousePagePopup"));
        Assert.StartsWith(text, Scenes.First<HousePagePopup>()!.Text.Text);

        game.Seconds(1);
        if (leavesByKey) game.Press(Key.Escape);
        else game.TapIn("HousePagePopup", "CloseButton");
        game.RunUntil(() => !game.IsShown("HousePagePopup"));
        // Reading the page is no consent: the question must still be there when the page is
        // closed.
        Assert.True(game.IsShown("ConsentPopup"));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void The_screen_may_go_dark_only_for_those_who_have_just_begun()
    {
        using var game = TestGame.Start();
        Assert.False(game.Loop.Window.StaysAwake);
        // At the level of a new player the window lets the screen go dark. Level 2 changes that at
        // once, and the restart shows that it is set again from the save.
        game.Get<LevelManager>().SetLevel(2);
        Assert.True(game.Loop.Window.StaysAwake);
        game.CloseFor(60);
        Assert.True(game.Loop.Window.StaysAwake);
    }

    /// <summary>The connection is fine, so nobody should look for a fault there.</summary>
    [Fact]
    public void Who_brings_the_key_of_another_backend_is_told_so()
    {
        using var game = TestGame.Start(options =>
            (options.Enters, options.Interceptor) = (false, request => request.Url.EndsWith("/token", StringComparison.Ordinal)
            ? new(HttpEnd.Finished, 403, "Forbidden", """{"status":"error","error":{"code":"invalid-credentials"}}"""u8.ToArray(), new Dictionary<string, string> { ["X-Gateway-Version"] = "1" })
            : null));
        game.RunUntil(() => game.IsShown("ConfirmationPopup"), maxSeconds: 60);
        game.Seconds(5);
        // Collects the visible texts of the whole screen and not only of the window, so that
        // advice about the connection isn't overlooked on the loading screen behind it.
        var texts = Scenes.All<Label>().Where(label => label.Object.ActiveInHierarchy).Select(label => label.Text).ToList();
        Assert.Contains(texts, text => text.Contains("--secrets", StringComparison.Ordinal));
        Assert.DoesNotContain(texts, text => text.Contains("check your connection", StringComparison.Ordinal));
    }

    [Fact]
    public void Every_start_tells_how_long_it_took_and_where()
    {
        using var game = TestGame.Start(options => options.Enters = false);
        var log = RecordingLogger.Add(isMain: false);
        game.RunUntil(() => game.IsShown("PlayButton"), maxSeconds: 60);
        // Assert.Single also makes sure that a start writes the entry only once. The values are
        // typed as objects, since the details of the main scene are a dictionary of their own.
        var times = (IReadOnlyDictionary<string, object?>)Assert.Single(log.Dev("Loading durations")).Extra!["loadingStats"]!;
        Assert.All(["WispInit", "DataInit", "MainScene", "TotalDuration", "ServerTimeOffset"], key => Assert.Contains(key, times.Keys));
        var phases = (IReadOnlyDictionary<string, float>)times["MainScene_Details"]!;
        Assert.All(["LoadScene", "ActivateScene", "WaitReady"], phase => Assert.Contains(phase, phases.Keys));
    }

    [Fact]
    public void A_break_at_the_title_counts_for_no_later_start()
    {
        using var game = TestGame.Start(options => options.Enters = false);
        game.RunUntil(() => game.IsShown("PlayButton"), maxSeconds: 60);
        game.Loop.Minimize(600);
        game.Get<QuitHelper>().RestartGame("Test");
        // The first start has already written its entry, so a logger added now sees only that of
        // the restart.
        var log = RecordingLogger.Add(isMain: false);
        game.RunUntil(() => log.Dev("Loading durations").Any(), maxSeconds: 60);
        var times = (IReadOnlyDictionary<string, object?>)log.Dev("Loading durations").Single().Extra!["loadingStats"]!;
        // Equal totals mean that no time away was taken off this start. If the 600 seconds at the
        // title were carried over, the two would lie that far apart.
        Assert.Equal(times["TotalDuration"], times["ScreenOnTotalDuration"]);
    }

    [Fact]
    public void Only_the_time_away_is_taken_off_that_of_loading()
    {
        using var game = TestGame.Start(options => options.Enters = false);
        var log = RecordingLogger.Add(isMain: false);
        game.RunUntil(() => Scenes.All<PreloaderSceneLoader>().Any());
        // Each round has 10 seconds away and then a jump of 60 seconds with the game in front.
        // Only the first kind may be taken off, so the totals differ by 2 × 10 = 20. If the jumps
        // were taken off too, it would be 140.
        for (var i = 0; i < 2; i++)
        {
            game.Loop.Minimize(10);
            game.Loop.Frames(1);
            game.Loop.Clock.Skip(60);
        }
        game.RunUntil(() => log.Dev("Loading durations").Any(), maxSeconds: 60);
        var times = (IReadOnlyDictionary<string, object?>)log.Dev("Loading durations").Single().Extra!["loadingStats"]!;
        Assert.Equal(20, (float)times["TotalDuration"]! - (float)times["ScreenOnTotalDuration"]!, 1f);
    }

    [Fact]
    public void Loading_is_measured_outside_if_the_server_wants_it()
    {
        using var game = TestGame.Start(options => options.Settings["APTunerEnabled"] = "true");
        // Each measurement has to be reported exactly once. A second line would mean that it was
        // started or ended twice.
        Assert.All(["Scene 3", "Loading group"], what =>
            Assert.Single(game.Loop.Log, line => line.Text.StartsWith($"Telemetry: {what} took", StringComparison.Ordinal)));
    }

    [Fact]
    public void A_game_that_does_not_go_on_names_who_holds_it()
    {
        using var game = TestGame.Start();
        game.Get<PopupManager>().AddQueueLock("Forgetful");
        // The condition can't come true, so RunUntil must give up. Its message has to name the
        // holder of the lock, or a test that hangs would give no hint of the cause.
        var stuck = Assert.Throws<TimeoutException>(() => game.RunUntil(() => false, maxSeconds: 0.1f));
        Assert.Contains("Forgetful", stuck.Message);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)] // the very first start, without a network
    public void Every_service_gets_up(bool isOnline)
    {
        using var game = TestGame.Start(options => options.IsOnline = isOnline);
        game.Seconds(5);
        // Offline, a service that declares that it may wait for the connection is excused. The
        // others must be ready or disabled in both cases. Names and states are selected so that a
        // failure shows which service is stuck.
        Assert.Empty(Scenes.All<Service>()
            .Where(service => service.ServiceState is not (ServiceState.Ready or ServiceState.Disabled)
                && (isOnline || !service.MayWaitForConnection))
            .Select(service => $"{service.GetType().Name} {service.ServiceState}"));
        Assert.Empty(game.Errors);
    }

    /// <summary>Nobody can be asked who they are, so what the first start has left behind must do.</summary>
    [Theory]
    [InlineData("")]
    [InlineData("WispSettings")]
    [InlineData("WispSettings WispAppUserID WispAppIsMockUser")]
    public void A_first_start_without_network_may_be_killed_at_any_moment(string missing)
    {
        using var game = TestGame.Start(options => (options.IsOnline, options.Enters) = (false, false));
        // The id of the user marks the moment of the kill. Taking keys away afterwards imitates an
        // earlier one: the last case removes three, the id itself among them.
        game.RunUntil(() => Preferences.Has("WispAppUserID"));
        foreach (var key in missing.Split(' ', StringSplitOptions.RemoveEmptyEntries)) Preferences.Delete(key);
        // The removal has to be on the disk before the kill, or the next start could still find
        // the old values.
        Preferences.Flush();
        game.Kill();
        Assert.True(game.IsInMainScene);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void A_full_disk_lets_the_game_start_and_say_so()
    {
        using var device = new DeviceFolder();
        // A folder with the name of a file keeps that file from being written, so saving fails
        // here just as it would without space, and on any machine.
        foreach (var taken in (string[])["buffer_file", "preferences.json.new"])
            Directory.CreateDirectory(Path.Combine(device.Path, taken));
        using var game = TestGame.Start(options => (options.Save, options.Enters) = (device.Path, false));
        game.RunUntil(() => game.IsShown("DiskFullPopup"));
        game.Seconds(20);
        Assert.True(game.IsShown("DiskFullPopup"));
        // The full disk is the real cause. A general window about a failed start would hide it.
        Assert.False(game.IsShown("ConfirmationPopup"));
        Assert.Contains(Scenes.All<Label>(), label => label.Text.Contains("start the game again", StringComparison.Ordinal));

        game.Get<QuitHelper>().RestartGame("Test");
        // Without these frames the wait could be met by the window of the old run, before the
        // restart has taken it away.
        game.Frames(2);
        game.RunUntil(() => game.IsShown("DiskFullPopup"));
        // Failed writes may be logged as errors, so only exceptions are ruled out here.
        Assert.DoesNotContain(game.Loop.Log, line => line.Kind == LogKind.Exception);
    }

    [Fact]
    public void Who_agrees_to_the_terms_on_a_full_disk_is_shown_no_bar_that_never_moves()
    {
        using var device = new DeviceFolder();
        Directory.CreateDirectory(Path.Combine(device.Path, "buffer_file"));
        using var game = TestGame.Start(options => (options.Save, options.HasConsent, options.Enters) = (device.Path, false, false));
        game.RunUntil(() => game.IsShown("DiskFullPopup") && game.IsShown("ConsentPopup"));
        // The button is pressed directly, so it doesn't matter which of the two windows lies on
        // top.
        Scenes.First<ConsentPopup>()!.AcceptButton!.OnSubmit();
        game.Seconds(5);
        // With nothing being loaded, neither the hurry nor the bar may be there: both would
        // promise progress that can't come.
        Assert.Equal((false, false), (App.IsInHurry, Scenes.First<PreloaderView>()!.loadingSlider.Track.Object.ActiveInHierarchy));
    }

    /// <summary>Saves outlive the scenes that they remember.</summary>
    [Fact]
    public void A_scene_that_the_content_has_lost_keeps_nobody_out()
    {
        using var device = new DeviceFolder();
        // The first game must be closed before the second starts on the same folder. Its save,
        // made on the island, then meets content whose table of cutscenes has no entries.
        using (var before = TestGame.Start(options => (options.Save, options.Island) = (device.Path, "Base"))) before.Seconds(1);
        using var game = TestGame.Start(options => (options.Save, options.Later, options.Content) = (device.Path, 60, content =>
            content.Add("collections", new() { ["Cutscenes"] = "{}" })));
        Assert.True(game.IsInMainScene);
    }

    [Fact]
    public void The_counters_wait_for_the_island()
    {
        using var game = TestGame.Start(options => (options.Enters, options.Island) = (false, "Base"));
        game.RunUntil(() => game.IsShown("PlayButton"), maxSeconds: 60);
        var counter = Scenes.First<CoinArea>()!;
        // The counter already exists at the title, so its own state is asked and not whether it
        // can be found.
        Assert.False(counter.IsShown());
        game.Enter();
        game.Seconds(1);
        Assert.True(counter.IsShown());
    }

    [Fact]
    public void Who_may_not_play_is_told_so()
    {
        using var game = TestGame.Start();
        game.Get<UserManager>().BanLocalUser();
        // Without a network the backend can't repeat the ban, so the next start has to know it
        // from the device.
        game.IsOnline = false;
        game.CloseFor(1, enters: false);
        game.RunUntil(() => game.IsShown("BannedPopup"));
        game.Seconds(5);
        Assert.False(game.IsShown("PlayButton"));
    }

    [Fact]
    public void A_start_that_fails_says_so_and_offers_another()
    {
        var refuses = true;
        using var game = TestGame.Start(options => (options.Enters, options.Interceptor) =
            (false, request => refuses && request.Url.EndsWith("/token", StringComparison.Ordinal) ? Refusal() : null));
        game.RunUntil(() => game.IsShown("ConfirmationPopup"));
        // The five minutes stand for a player who reads or goes away. The game must neither go on
        // by itself nor count them as loading later.
        game.Seconds(300);
        Assert.False(game.IsShown("PlayButton"));

        refuses = false;
        game.TapIn("ConfirmationPopup", "Button"); // try again
        var log = RecordingLogger.Add(isMain: false);
        game.RunUntil(() => game.IsShown("PlayButton"), maxSeconds: 60);
        var times = (IReadOnlyDictionary<string, object?>)log.Dev("Loading durations").Single().Extra!["loadingStats"]!;
        // The range would be left if the 300 seconds before the tap were counted, so the clocks
        // must begin anew with the second try.
        Assert.All(["TotalDuration", "WispInit"], phase => Assert.InRange((float)times[phase]!, 0, 60)); // without the time to read
    }

    [Fact]
    public void A_greeting_that_fails_keeps_nobody_from_playing()
    {
        // Naming this assembly and the tool brings in BadGreetingInstaller, whose greeting throws
        // as soon as it is its turn.
        using var game = TestGame.Start(options => options.Parts = new GameParts(typeof(GameStartTests).Assembly) { Tool = BadGreeting });
        game.RunUntil(() => game.Get<ILoadingScreen>().IsLoadingComplete());
        // Exactly one error: the failure is reported, but it neither repeats nor stops the
        // loading.
        Assert.Single(game.Errors);
    }

    [Fact]
    public void At_the_way_in_Escape_asks_whether_to_leave_and_Enter_begins()
    {
        using var game = TestGame.Start(options => options.Enters = false);
        // This key comes while the game still loads. It must be dropped and not kept until the
        // title, where it would open the question about leaving.
        game.Press(Key.Escape);
        game.RunUntil(() => game.IsShown("PlayButton"), maxSeconds: 60);
        Assert.False(game.IsShown("ConfirmationPopup")); // too early
        game.Press(Key.Escape);
        game.RunUntil(() => game.IsShown("ConfirmationPopup"));
        game.Seconds(1);
        game.Press(Key.Escape);
        game.RunUntil(() => !game.IsShown("ConfirmationPopup"));

        // The notice is made straight from its template and so is unknown to the PopupManager.
        // Enter must be stopped by what lies over the button, not by a list of open windows.
        var notice = Templates.Get(VersionUpdatePopup.TemplatePath)!.Create();
        game.Press(Key.Enter);
        Assert.False(Scenes.First<PreloaderSceneLoader>()!.IsPlayButtonClicked()); // it lies under the notice
        // It has to be gone at once, because the next key follows without a frame between.
        notice.Object.DestroyNow();
        game.Press(Key.Enter);
        game.RunUntil(() => game.IsInMainScene);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Closing_the_window_keeps_what_was_just_won()
    {
        using var game = TestGame.Start();
        // No time passes between the win and the close, so it can't be a regular save that keeps
        // the coins: closing must write them.
        game.Get<InventoryManager>().SetValue(ExchangeType.Score, ScoreType.Coin, 4321);
        game.CloseFor(60);
        Assert.Equal(4321, game.Count(ExchangeType.Score, ScoreType.Coin));
        Assert.Empty(game.Errors);
    }

    /// <summary>
    /// The code is one that the game has no special notice for, so the general window with its
    /// offer to try again appears.
    /// </summary>
    private static HttpAnswer Refusal() => new(
        HttpEnd.Finished, 403, "", """{"status":"error","error":{"code":"else"}}"""u8.ToArray(), new Dictionary<string, string> { ["X-Gateway-Version"] = "1" });

    private static Vector2 PlaceOf(string link, Label label)
    {
        // Tries points 6 apart, row by row from the top, and returns the first on the link: at
        // most 120 rows of 214 points on a screen of 1280 by 720. A link must cover one of these
        // points to be found. If none does, the exception shows the label's text, so a renamed
        // link is easy to spot.
        for (var y = 0; y < 720; y += 6)
            for (var x = 0; x < 1280; x += 6)
                if (label.LinkAt(new(x, y)) == link) return new(x, y);
        throw new InvalidOperationException($"No link \"{link}\" in \"{label.Text}\"");
    }
}

/// <summary>
/// Found through the assembly that the test passes on, and used only if the tool has this name. The
/// two must stay the same, or the test would start without the greeting and find no error.
/// </summary>
[OnlyInTool(GameStartTests.BadGreeting)]
public sealed class BadGreetingInstaller : FeatureInstaller
{
    public override void InstallBindings() => Container.BindSelfAndInterfaces<Mumbler>().AsObject().Single();

    private sealed class Mumbler : IGreeting
    {
        /// <summary>
        /// Places it among the greetings at the rank of a notice about losses, so it runs on the
        /// way in, where a failure could hold up the player.
        /// </summary>
        public GreetingOrder Order => GreetingOrder.Loss;
        public void Greet() => throw new InvalidOperationException("Hm");
    }
}
