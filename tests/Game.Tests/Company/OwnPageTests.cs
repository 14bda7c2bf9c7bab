/*
 * Plays the game through the harbour book and the settings as a player would, pressing buttons and
 * letting game time pass, then checks whose game is running and whether its page is open. StateOf
 * tells how the page stands and NameOf who is playing. Where a step should lead somewhere, the
 * test runs until it has; where nothing should happen, it waits a fixed time and looks.
 * Interceptors spoil chosen requests, and their flags are captured locals, so a test can break or
 * mend the line between two steps.
 */
using BrindleCove.Framework.Backend.Services.BookService;
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Loading;
using BrindleCove.Framework.Ui.Notices;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Company.Accounts;
using BrindleCove.Game.Company.Accounts.Book;
using BrindleCove.Game.Economy.Levels;
using BrindleCove.Game.Hud.Popup;
using BrindleCove.Support.Headless;
using static BrindleCove.Game.Tests.Company.BookPlayer;

namespace BrindleCove.Game.Tests.Company;

/// <summary>A page in the harbour book belongs to its player, whatever happens to the line.</summary>
public sealed class OwnPageTests
{
    /// <summary>The backend has done what it was asked, but the game hasn't heard so.</summary>
    [Theory]
    [InlineData("/details", true)]
    [InlineData("/vendorusers", true)]
    [InlineData("/vendorusers", false)]
    public void Whose_page_was_written_on_a_bad_line_opens_it_and_lets_somebody_else_begin(string lost, bool opensIt)
    {
        // The interceptor needs the backend too, so it is kept in a local. With ??= a repeated
        // call of the factory gets the same one, and pages already written stay.
        var (backend, isLost) = (default(BackendInMemory), true);
        using var game = TestGame.Start(options =>
        {
            options.Island = "Base";
            options.Backend = (clock, own) => backend ??= new(clock, own);
            options.Interceptor = request =>
            {
                // Null lets the request through as usual. Otherwise the backend carries it out
                // first and only the answer is lost. EndsWith keeps the cases apart:
                // "/vendorusers" doesn't catch "/vendorusers/merge".
                if (!isLost || !request.Url.EndsWith(lost, StringComparison.Ordinal)) return null;
                backend!.Answer(request);
                return OrderlyHttp.Unreachable;
            };
        });
        using var _ = backend;
        Call(game, "Maren");
        game.OpenHarbourBook().NewPageButton.OnSubmit();
        // Depending on the lost call, the game either shows a notice or connects all the same, so
        // either ends the wait.
        game.RunUntil(() => game.IsShown("ConfirmationPopup") || StateOf(game) == ApiState.Connected, 60);
        game.RunUntil(() => !LoadingPanel.IsLoadingActive, 60);
        // The line is mended before the notice is accepted, so whatever follows from that press
        // gets its answers. The notice may not be there, hence the null check.
        isLost = false;
        Scenes.First<ConfirmationPopup>()?.AcceptButton!.OnSubmit();
        game.Seconds(1);
        // Without opensIt, the next player begins straight away, though the first page may still
        // not be open.
        if (opensIt && StateOf(game) != ApiState.Connected)
        {
            game.OpenHarbourBook().LineOf("Maren").OpenButton.OnSubmit();
            game.RunUntil(() => StateOf(game) == ApiState.Connected && !LoadingPanel.IsLoadingActive, 20);
            Assert.False(game.IsShown("DataSelectionPopup")); // there is only one game to go on with
        }

        game.OpenHarbourBook().NewPageButton.OnSubmit();
        Accept(game);
        game.RunUntil(() => !game.IsInMainScene, 30);
        // Kill comes only after the main scene is left, when the change is under way; the name is
        // then read from the game that comes up again.
        game.Kill();
        Assert.NotEqual("Maren", NameOf(game));
    }

    /// <summary>They have nothing yet that they would have to choose between.</summary>
    [Fact]
    public void Who_has_hardly_begun_goes_on_with_the_game_whose_page_they_open()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        LetTwoBegin(game);
        game.RunUntil(() => StateOf(game) == ApiState.Connected, 20);
        // At level 1 the game brings the simple UserCloudDataFoundPopup; the tests that set level
        // 3 get the choice between two games instead.
        game.Get<LevelManager>().SetLevel(1);
        game.OpenHarbourBook().LineOf("Maren").OpenButton.OnSubmit();
        game.RunUntil(() => game.IsShown(nameof(UserCloudDataFoundPopup)), 20);
        game.Seconds(1);
        Scenes.First<UserCloudDataFoundPopup>()!.AcceptButton!.OnSubmit();
        game.RunUntil(() => !game.IsInMainScene, 30);
        game.Enter();
        Assert.Equal("Maren", NameOf(game));
    }

    /// <summary>There they would look for it.</summary>
    [Fact]
    public void Whoever_has_played_what_the_cloud_cant_get_doesnt_change_to_another_game()
    {
        var isBroken = false;
        // The flag is read at each request, so the setup runs on a good line and POSTs to "/batch"
        // fail only once it is set.
        using var game = TestGame.Start(options => (options.Island, options.Interceptor) = ("Base", request =>
            isBroken && request.Method == "POST" && request.Url.EndsWith("/batch", StringComparison.Ordinal)
                ? OrderlyHttp.Unreachable : null));
        LetTwoBegin(game);
        game.RunUntil(() => StateOf(game) == ApiState.Connected, 20);
        var question = game.OpenPage("Maren");
        isBroken = true;
        // The new name is given after the line broke, so it exists only in this game. Changing now
        // would lose it, and that is what must hold the player back.
        Call(game, "Tobias");
        question.ChooseCloudButton.OnSubmit();
        Accept(game);
        // Nothing is meant to happen, so there is no event to wait for; a full minute gives a
        // wrong change time to show.
        game.Seconds(60);
        Assert.Equal((true, "Tobias"), (game.IsInMainScene, NameOf(game)));
    }

    [Fact]
    public void Who_taps_another_page_while_their_name_is_written_still_gets_their_own()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        var chosen = "";
        var book = new BookPages { most = 4, pages = [new() { id = "1" }] };
        // The popup gets a book made here and its own callback, so the test sees the bare choice.
        // A null id stands for a new page and becomes "a new one"; the line below it would give
        // "1".
        game.Get<PopupManager>().Show(new HarbourBookPopupData(book, openId: null, id => chosen = id ?? "a new one", () => { }));
        game.Seconds(1);
        var popup = Scenes.First<HarbourBookPopup>()!;
        // No game time passes between the two presses, so the second falls while the first is
        // still being dealt with.
        popup.NewPageButton.OnSubmit();
        popup.Lines[0].OpenButton.OnSubmit();
        game.Seconds(2);
        Assert.Equal("a new one", chosen);
    }

    [Fact]
    public void The_tick_in_the_settings_closes_a_page_until_its_player_opens_it_again()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.OpenHarbourBook().NewPageButton.OnSubmit();
        game.RunUntil(() => StateOf(game) == ApiState.Connected, 20);
        game.Get<PopupManager>().Show(new SettingsPopupData());
        game.Seconds(1);
        Scenes.First<VendorConnectionButtonBehaviour>()!.ConnectedButton.OnSubmit();
        Assert.Equal(ApiState.Reconnect, StateOf(game));
        // A page otherwise opens by itself after a start, so the closed state has to outlast both
        // the restart and twenty seconds of play.
        game.CloseFor(10);
        game.Seconds(20);
        Assert.Equal(ApiState.Reconnect, StateOf(game));

        game.OpenHarbourBook().Lines[0].OpenButton.OnSubmit();
        game.RunUntil(() => StateOf(game) == ApiState.Connected, 20);
        Assert.False(game.IsShown("DataSelectionPopup") || game.IsShown("ConfirmationPopup"));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Until_there_is_a_connection_the_settings_say_why_the_book_stays_shut()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.IsOnline = false;
        // Going offline before closing makes the game come up without a connection, not merely
        // lose one.
        game.CloseFor(60);
        game.Get<PopupManager>().Show(new SettingsPopupData());
        game.Seconds(1);
        var row = Scenes.First<VendorConnectionButtonBehaviour>()!;
        foreach (var button in (VelButton[])[row.DisabledButton, row.RowButton])
        {
            // Emptied before each press, or the second button could pass on the text that the
            // first one left.
            game.Get<TooltipComponent>().Text.Text = "";
            button.OnSubmit();
            Assert.StartsWith("This needs a connection.", game.Get<TooltipComponent>().Text.Text);
        }

        game.IsOnline = true;
        // The same row is watched, so the button has to appear without the settings being opened
        // again.
        game.RunUntil(() => row.ConnectButton.Object.ActiveInHierarchy, 60);
    }
}
