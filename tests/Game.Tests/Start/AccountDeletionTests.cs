/*
 * Checks how an account is deleted, from the button in the help popup to a game begun as somebody
 * new. The player types a word, confirms, and once the deletion has gone through sees OptOutPopup,
 * where they begin anew or quit. The user ID taken before is compared with the one after, and the
 * save folder shows what was left. Other tests cover a kill halfway and a deletion that fails.
 */
using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Core.Files;
using BrindleCove.Framework.Ui.AccountDeletion;
using BrindleCove.Framework.Ui.Arranging;
using BrindleCove.Framework.Ui.Loading;
using BrindleCove.Framework.Ui.Notices;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Company.Help.Popup;

namespace BrindleCove.Game.Tests.Start;

public sealed class AccountDeletionTests
{
    /// <summary>
    /// The whole way in one go, each popup being awaited before it is used.
    /// </summary>
    [Fact]
    public void Whoever_types_that_they_mean_it_begins_as_somebody_new()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        var before = game.Get<UserManager>().GetWispAppUID();
        game.Get<PopupManager>().Show<ZendeskSupportPopup>();
        game.Seconds(1);
        // A real tap at the middle of the button, so it must be visible and not covered. The later
        // buttons are submitted directly.
        game.Loop.Finger.Tap(UIUtils.GetWorldRectCenter((RectTransform)Scenes.First<ZendeskSupportPopup>()!.DeleteAccountButton.Transform));
        game.RunUntil(() => game.IsShown("DeleteAccountPopup"));
        game.Seconds(1);
        Scenes.First<DeleteAccountPopup>()!.DeleteButton.OnSubmit();
        game.RunUntil(() => game.IsShown("DeleteAccountAreYouSurePopup"));
        game.Seconds(1);

        var sure = Scenes.First<DeleteAccountAreYouSurePopup>()!;
        // The button to confirm appears only once the word has been typed.
        Assert.False(sure.ConfirmButton.Object.ActiveSelf);
        sure.ConfirmationInputField.Text = "okay";
        Assert.True(sure.ConfirmButton.Object.ActiveSelf);
        sure.ConfirmButton.OnSubmit();
        game.RunUntil(() => game.IsShown("OptOutPopup"));
        game.Seconds(1);
        Scenes.First<OptOutPopup>()!.StartNewGameButton.OnSubmit();
        // The save must be gone within two frames of the choice, before the new start asks for
        // consent.
        game.Frames(2);
        Assert.False(Directory.Exists(JsonSupport.GetPersistentFilePath("PelkoSave")));
        game.RunUntil(() => game.IsShown("ConsentPopup")); // they are somebody new to everybody
        game.Seconds(1);
        game.TapIn("ConsentPopup", "Button");
        game.Enter();
        Assert.NotEqual(before, game.Get<UserManager>().GetWispAppUID());
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)] // the session ends, and the game in the same frame
    public void Whoever_quits_afterwards_leaves_nothing_behind(bool isLoggedOut)
    {
        string[] left = [];
        // WhileClosed is called with the save folder between two runs, the only time at which
        // nobody is writing there. What it finds is kept for the check at the end.
        using var game = TestGame.Start(options => (options.Island, options.WhileClosed) =
            ("Base", folder => left = [.. Directory.EnumerateFileSystemEntries(folder)]));
        var before = game.Get<UserManager>().GetWispAppUID();
        var sure = game.Get<PopupManager>().Show<DeleteAccountAreYouSurePopup>()!;
        game.Seconds(1);
        sure.ConfirmationInputField.Text = "okay";
        sure.ConfirmButton.OnSubmit();
        game.RunUntil(() => game.IsShown("OptOutPopup"));
        game.Seconds(1);
        // Both requests to quit are reported with no frame between them, so the second comes
        // before the game could deal with the first.
        if (!isLoggedOut) Scenes.First<OptOutPopup>()!.QuitButton.OnSubmit();
        else for (var i = 0; i < 2; i++) game.Loop.Window.Report(new PlatformEvent.QuitRequested());
        // The game has to reach its own end first, for that is when it clears up. Only then is it
        // closed and started again.
        game.RunUntil(() => game.Loop.Loop.IsQuitting);
        game.CloseFor(60);
        Assert.Empty(left);
        Assert.NotEqual(before, game.Get<UserManager>().GetWispAppUID());
    }

    /// <summary>
    /// The deletion is accepted, but the game dies before it has cleared its folder. The next start
    /// must take up where it stopped.
    /// </summary>
    [Fact]
    public void Whoever_is_killed_before_everything_is_forgotten_can_begin_anew_all_the_same()
    {
        string[] left = [];
        // Only the names are kept, so that the save can be looked for without its path.
        using var game = TestGame.Start(options => (options.Island, options.WhileClosed) =
            ("Base", folder => left = [.. Directory.EnumerateFileSystemEntries(folder).Select(Path.GetFileName).OfType<string>()]));
        var before = game.Get<UserManager>().GetWispAppUID();
        // Goes past the popups and straight to the user manager. The empty callbacks don't matter,
        // as the state is awaited below.
        game.Get<UserManager>().RequestUserDeletion(null, () => { }, _ => { });
        game.RunUntil(() => game.Get<UserManager>().IsUserOptOut());
        var popup = game.Get<PopupManager>().Show<OptOutPopup>()!;
        game.Seconds(1);
        popup.QuitButton.OnSubmit();
        game.RunUntil(() => game.Loop.Loop.IsQuitting);
        // It must not try to enter, for the next start stops at OptOutPopup instead of going on to
        // the island.
        game.Kill(enters: false);
        Assert.Contains("PelkoSave", left);

        // That the user has opted out outlives the kill, so the choice is offered again.
        game.RunUntil(() => game.IsShown("OptOutPopup"), 60);
        game.Seconds(1);
        Scenes.First<OptOutPopup>()!.StartNewGameButton.OnSubmit();
        game.RunUntil(() => game.IsShown("ConsentPopup"), 60);
        game.Seconds(1);
        game.TapIn("ConsentPopup", "Button");
        game.Enter();
        Assert.NotEqual(before, game.Get<UserManager>().GetWispAppUID());
    }

    /// <summary>
    /// Without a connection the request gets nowhere, and with one it is answered with status 500.
    /// Each has its own notice.
    /// </summary>
    [Theory]
    [InlineData(false, "NoConnectionPopup")]
    [InlineData(true, "ErrorPopup")] // the backend has a fault
    public void If_nothing_could_be_deleted_the_player_hears_why_and_plays_on(bool isOnline, string notice)
    {
        using var game = TestGame.Start(options =>
        {
            options.IsOnline = isOnline;
            // Only the request to opt out gets the fault. For all others null is returned, and
            // they take their usual way.
            options.Interceptor = request => !request.Url.Contains("/self-opt-out", StringComparison.Ordinal) ? null
                : new(HttpEnd.Finished, 500, "Fault", "{}"u8.ToArray(), new Dictionary<string, string> { ["X-Gateway-Version"] = "1" });
        });
        var sure = game.Get<PopupManager>().Show<DeleteAccountAreYouSurePopup>()!;
        game.Seconds(1);
        sure.ConfirmationInputField.Text = "okay";
        sure.ConfirmButton.OnSubmit();
        game.RunUntil(() => game.IsShown(notice), 60);
        // A panel left standing would keep the player from going on.
        Assert.False(LoadingPanel.IsLoadingActive);
        Assert.False(game.Get<UserManager>().IsUserOptOut());
        Assert.True(sure.IsAlive()); // for another try
    }
}
