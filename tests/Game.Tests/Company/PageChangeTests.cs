/*
 * Lets two players, mostly Maren and Tobo, take turns in one TestGame and checks that name, coins
 * and other kept things come back with the right game. A test first brings both games about, often
 * with LetTwoBegin or AskForMaren, then opens the other's page, chooses the device's or the
 * cloud's game and confirms with Accept. The game leaves the main scene for the change, and Enter
 * or Kill brings it up again. The coins dictionary holds what each name should own, so one lookup
 * by the name that appears finds a mixed-up game. Flags that spoil the line are set only after the
 * setup, which needs a good one.
 */
using BrindleCove.Framework.Backend.Identity;
using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Core.Files;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Data.Records;
using BrindleCove.Framework.Ui.DataSelection;
using BrindleCove.Framework.Ui.Loading;
using BrindleCove.Framework.Ui.Notices;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Common.Company;
using BrindleCove.Game.Company.Accounts;
using BrindleCove.Game.Company.Help;
using BrindleCove.Game.Economy.Gems;
using BrindleCove.Game.Economy.Levels;
using BrindleCove.Support.Headless;
using static BrindleCove.Game.Tests.Company.BookPlayer;

namespace BrindleCove.Game.Tests.Company;

/// <summary>Players change places at one machine, and each finds their own game.</summary>
public sealed class PageChangeTests
{
    [Fact]
    public void Two_players_change_places_ten_times_and_each_finds_their_game()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        var coins = new Dictionary<string, int>();
        Call(game, "Maren");
        Earn(game, coins, 1000);
        Preferences.Set("Clans", 3); // from when all players of a computer had one place for such things
        // Read while Maren is the only player, so the old shared value becomes hers. The rounds
        // below expect 3 for her and 0 for Tobo, who must not inherit it.
        Assert.Equal(3, NoteOf(game));
        game.OpenHarbourBook().NewPageButton.OnSubmit();
        game.RunUntil(() => StateOf(game) == ApiState.Connected, 20);

        game.OpenHarbourBook().NewPageButton.OnSubmit(); // somebody else would like to play
        Accept(game);
        game.Enter();
        Assert.NotEqual("Maren", NameOf(game));
        Call(game, "Tobo");
        Earn(game, coins, 7);

        // Ten rounds, each starting with the player whom the last one brought back; the remainder
        // of i by 3 picks how the change ends.
        for (var i = 0; i < 10; i++)
        {
            var next = NameOf(game) == "Maren" ? "Tobo" : "Maren";
            // The sum differs each round, from 10 to 19, so an outdated save shows as a wrong
            // count when this player returns.
            Earn(game, coins, 10 + i);
            var book = game.OpenHarbourBook();
            // Hidden lines are left out, and the names are sorted because their order in the book
            // doesn't matter here.
            Assert.Equal(["Maren", "Tobo"],
                book.Lines.Where(line => line.Object.ActiveInHierarchy).Select(line => line.NameText.Text).Order());
            game.OpenPage(book.LineOf(next)).ChooseCloudButton.OnSubmit();
            // Has to be read before Accept: once the change has begun, it could already be the new
            // identifier, and the wait below would never end.
            var before = Preferences.GetText("WispUniqueIdentifier");
            Accept(game);
            game.RunUntil(() => Preferences.GetText("WispUniqueIdentifier") != before, 30);

            if (i % 3 == 1)
            {
                // Nobody may begin anew in the name of somebody whose game can't be reached just now.
                game.IsOnline = false;
                // With the line down for thirty seconds, the game may neither go in nor offer the
                // Play button, since either would let a player begin with an empty game.
                game.Seconds(30);
                Assert.False(game.IsInMainScene || game.IsShown("PlayButton"));
                game.IsOnline = true;
            }
            // Rounds 0, 3, 6 and 9 go in the usual way; the others are killed right after the
            // identifier has changed, and 1, 4 and 7 have been offline before that.
            if (i % 3 > 0) game.Kill();
            else game.Enter();

            Assert.Equal((next, coins[next], next == "Maren" ? 3 : 0),
                (NameOf(game), game.Count(ExchangeType.Score, ScoreType.Coin), NoteOf(game)));
            game.RunUntil(() => StateOf(game) == ApiState.Connected, 20); // their page opens by itself
            Assert.False(game.IsShown("DataSelectionPopup"));
        }
    }

    /// <summary>With one click, though their game has never been kept anywhere.</summary>
    [Fact]
    public void Whoever_begins_a_new_game_finds_the_old_one_again()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        var coins = new Dictionary<string, int>();
        Call(game, "Maren");
        Earn(game, coins, 1000);
        // This is the button for a new game, pressed while Maren has no page. Her line is looked
        // up further down, so the press must also have put her game in the book.
        game.OpenHarbourBook().NewGameButton.OnSubmit();
        Accept(game);
        game.Enter();
        Assert.NotEqual("Maren", NameOf(game));

        // Nobody presses a page button after Enter, so the new player's page has to open by
        // itself.
        game.RunUntil(() => StateOf(game) == ApiState.Connected, 20);
        var book = game.OpenHarbourBook();
        Assert.False(book.NewGameButton.Object.ActiveSelf); // now the other button says so
        game.OpenPage(book.LineOf("Maren")).ChooseCloudButton.OnSubmit();
        Accept(game);
        game.RunUntil(() => !game.IsInMainScene, 30);
        game.Enter();
        Assert.Equal(("Maren", coins["Maren"]), (NameOf(game), game.Count(ExchangeType.Score, ScoreType.Coin)));
    }

    [Fact]
    public void Whoever_comes_back_goes_on_with_the_count_of_their_own_play()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        // Gives the first player's session a length that can be recognised when they come back.
        game.Seconds(200);
        // Must listen before LetTwoBegin, because the record of the ended session is written
        // during that change. Single also fails if it is written twice.
        var log = RecordingLogger.Add(isMain: false);
        LetTwoBegin(game);
        var end = log.Records.Single(record => record.Id == 300101);
        // It was the player's first session, so its own length and the total must be equal.
        Assert.Equal(end.Extra!["sessionDuration"], end.Extra["sessionTotalDuration"]);
        Assert.Equal(1, Played().SessionNo);
        game.RunUntil(() => StateOf(game) == ApiState.Connected, 20);
        game.OpenPage("Maren").ChooseCloudButton.OnSubmit();
        Accept(game);
        game.RunUntil(() => !game.IsInMainScene, 30);
        game.Enter();
        // Maren's first session was number 1, so her return makes 2. Had the count stayed with the
        // device, Tobo's session would have counted too and this would be 3.
        Assert.Equal(2, Played().SessionNo);
        // Under 200 would mean that her first session was forgotten. The 100 seconds above it
        // leave room for the steps of the test.
        Assert.InRange(Played().SessionTotalDuration, 200, 300);

        // Fetched anew at each call, because the data belongs to whoever is playing at that
        // moment.
        WispAppInfoData Played() => game.Get<DataManager>().GetData<WispAppInfoData>(WispDataConstants.WISPDATA_KEYWORD_APPINFO)!;
    }

    [Fact]
    public void A_change_of_places_that_breaks_off_leaves_both_games_whole()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        var coins = new Dictionary<string, int>();
        LetTwoBegin(game, coins);
        game.Seconds(70);

        var seen = new HashSet<string>();
        // Twelve rounds, with 0, 2, 4 and so on up to 22 frames between the answer and the kill,
        // so the break falls at a different point of the change each time.
        for (var frames = 0; frames < 24; frames += 2)
        {
            var next = NameOf(game) == "Maren" ? "Tobo" : "Maren";
            game.OpenHarbourBook().LineOf(next).OpenButton.OnSubmit();
            // Either question may come, depending on how far the present game has got, so the
            // round answers whichever is shown.
            game.RunUntil(() => game.IsShown("DataSelectionPopup") || game.IsShown(nameof(UserCloudDataFoundPopup)), 20);
            game.Seconds(1);
            if (Scenes.First<DataSelectionPopup>() is { } question)
            {
                question.ChooseCloudButton.OnSubmit();
                Accept(game);
            }
            else Scenes.First<UserCloudDataFoundPopup>()!.AcceptButton!.OnSubmit();
            game.Frames(frames);
            game.Kill();
            // Notes whether the kill came early, under 12 frames, and whether the change had gone
            // through: a kill at 4 frames that leaves the old player gives "True False".
            seen.Add($"{frames < 12} {NameOf(game) == next}");
            // Looks the coins up by the name that came back, so either player is right, but one's
            // name with the other's coins is not.
            Assert.Equal(coins[NameOf(game)], game.Count(ExchangeType.Score, ScoreType.Coin));
            // The page must be open before the next round begins, since that opens the other one
            // from it.
            game.RunUntil(() => StateOf(game) == ApiState.Connected, 20);
        }
        Assert.Contains("True False", seen); // too early
        // Both outcomes have to turn up, or the 24 frames no longer reach across the moment of
        // change and the test would prove nothing about it.
        Assert.Contains("False True", seen);
    }

    [Fact]
    public void Whoever_ends_the_game_instead_of_an_answer_finds_the_same_game_again()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        LetTwoBegin(game);
        game.RunUntil(() => StateOf(game) == ApiState.Connected, 20);
        game.Get<LevelManager>().SetLevel(1);
        game.OpenHarbourBook().LineOf("Maren").OpenButton.OnSubmit();
        game.RunUntil(() => game.IsShown(nameof(UserCloudDataFoundPopup)), 20);
        game.Seconds(1);
        // The question is open and unanswered when the game closes; an answer that nobody gave
        // must not count as a yes.
        game.CloseFor(10);
        Assert.Equal("Tobo", NameOf(game));
    }

    [Fact]
    public void Who_looks_at_anothers_page_and_stays_keeps_their_own_open()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        LetTwoBegin(game);
        game.RunUntil(() => StateOf(game) == ApiState.Connected, 20);
        // Level 3 gives the full question with its choice; level 1 would bring
        // UserCloudDataFoundPopup, which has no CloseButton used here.
        game.Get<LevelManager>().SetLevel(3);

        // Two ways out of the question, Escape and the close button, each tried on a freshly
        // opened page.
        foreach (var leave in (Action[])[() => game.Press(Key.Escape), () => Scenes.First<DataSelectionPopup>()!.CloseButton.OnSubmit()])
        {
            game.OpenPage("Maren");
            leave();
            game.Seconds(3);
            Assert.Equal(("Tobo", ApiState.Connected, false), (NameOf(game), StateOf(game), game.IsShown("DataSelectionPopup")));
        }
    }

    /// <summary>The island on which they are may go, and takes all windows along.</summary>
    [Fact]
    public void Who_is_torn_from_the_question_about_a_new_game_keeps_their_own_page_open()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.OpenHarbourBook().NewPageButton.OnSubmit();
        game.RunUntil(() => StateOf(game) == ApiState.Connected, 20);
        game.OpenHarbourBook().NewPageButton.OnSubmit();
        game.RunUntil(() => game.IsShown(ConfirmationPopupData.PopupName), 20);
        game.Seconds(1);
        // Takes the question away without any of its buttons being pressed, so the game gets no
        // answer from the player and still has to return to their own page.
        game.Get<PopupManager>().HideActivePopups();
        game.Seconds(5);
        game.OpenHarbourBook().LaterButton.OnSubmit();
        game.Seconds(5);
        Assert.Equal((ApiState.Connected, false), (StateOf(game), game.Get<PopupManager>().IsAnyPopupOpen())); // nobody is asked again
    }

    [Fact]
    public void Who_stays_can_play_on_while_their_own_page_is_still_opened()
    {
        var isBusy = false;
        // Only opening a page runs into a timeout; everything else goes through, so the player is
        // online but their page can't be opened again.
        using var game = TestGame.Start(options => (options.Island, options.Interceptor) = ("Base", request =>
            isBusy && request.Method == "POST" && request.Url.EndsWith("/harbourbook/pages", StringComparison.Ordinal)
                ? new(HttpEnd.ReadTimeout, 0, "", [], new Dictionary<string, string>())
                : null));
        LetTwoBegin(game);
        game.RunUntil(() => StateOf(game) == ApiState.Connected, 20);
        game.Get<LevelManager>().SetLevel(3);
        game.OpenPage("Maren");

        // Set once the question is shown, because getting there needs the same request.
        isBusy = true;
        game.Press(Key.Escape);
        game.Seconds(3);
        // The page is still not open here, yet no loading panel may stand in the way of play.
        Assert.False(LoadingPanel.IsLoadingActive);
        isBusy = false;
        // No button is pressed after the line is mended: the game has to try again by itself, and
        // sixty seconds leave time for that.
        game.RunUntil(() => StateOf(game) == ApiState.Connected, 60);
        Assert.Equal("Tobo", NameOf(game));
    }

    [Fact]
    public void Who_closes_the_book_while_their_name_is_written_has_their_page()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.OpenHarbourBook().NewPageButton.OnSubmit();
        // Long enough for the press to take effect, short enough that the name is still being
        // written when Escape comes.
        game.Seconds(0.8f);
        game.Press(Key.Escape);
        game.RunUntil(() => StateOf(game) == ApiState.Connected, 20);
        Assert.Empty(game.Errors);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_game_that_is_given_up_can_be_put_back_for_thirty_days(bool keepsDevice)
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        var coins = new Dictionary<string, int>();
        var question = AskForMaren(game, coins);
        (keepsDevice ? question.ChooseLocalButton : question.ChooseCloudButton).OnSubmit();
        Accept(game);
        game.Seconds(1);
        if (keepsDevice) game.RunUntil(() => StateOf(game) == ApiState.Connected && !game.IsShown("DataSelectionPopup"), 20);
        else game.Enter();
        // Whoever isn't kept is the one given up: choosing the device keeps Tobo, who is playing,
        // and choosing the cloud keeps Maren.
        var (kept, lost) = keepsDevice ? ("Tobo", "Maren") : ("Maren", "Tobo");
        Assert.Equal((kept, coins[kept]), (NameOf(game), game.Count(ExchangeType.Score, ScoreType.Coin)));
        game.Seconds(70);

        // Single also checks that exactly one game was put aside. The copy is read now, before
        // later choices add to the folder.
        var copy = File.ReadAllBytes(Directory.GetFiles(JsonSupport.GetPersistentFilePath(GivenUpGames.Folder)).Single());
        // The path carries the present player's id, because the copy has to lie where the game
        // will look for its save at the next start.
        var save = JsonSupport.GetPersistentFilePath($"PelkoSave/{game.Get<UserManager>().GetWispAppUID()}_data.json");
        // The save is replaced while the game is closed, or the running game could write over it.
        // It stays outside the main scene, since the question comes before that.
        game.CloseFor(10, enters: false);
        File.WriteAllBytes(save, copy);
        game.RunUntil(() => game.IsShown("DataSelectionPopup"), 60);
        game.Seconds(1);
        // The local game is now the one that was given up, so choosing it puts it back in place of
        // the one kept before.
        Scenes.First<DataSelectionPopup>()!.ChooseLocalButton.OnSubmit();
        Accept(game);
        game.RunUntil(() => game.IsShown("PlayButton") && !game.IsShown("DataSelectionPopup"), 60);
        game.Tap("PlayButton");
        game.RunUntil(() => game.IsInMainScene);
        Assert.Equal((lost, coins[lost]), (NameOf(game), game.Count(ExchangeType.Score, ScoreType.Coin)));

        // 31 days of 86,400 seconds are one more than the thirty allowed. The folder must then be
        // empty, so the game given up by the second choice has to go as well.
        game.CloseFor(31 * 86_400);
        Assert.Empty(Directory.GetFiles(JsonSupport.GetPersistentFilePath(GivenUpGames.Folder)));
    }

    /// <summary>Or nothing would look for the answer there.</summary>
    [Fact]
    public void Whoever_goes_on_at_another_computer_has_still_written_to_the_help_desk()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        var isSent = false;
        // Written before AskForMaren, so by the player who becomes Maren there. Tobo must not have
        // it, and it must return with her game.
        game.Get<ZendeskManager>().Write("Who ate my carrots?", sent => isSent = sent);
        game.RunUntil(() => isSent);
        AskForMaren(game, []).ChooseCloudButton.OnSubmit();
        Assert.False(game.Get<ZendeskManager>().HasWritten); // Tobo hasn't
        Accept(game);
        game.RunUntil(() => !game.IsInMainScene, 30);
        game.Enter();
        Assert.True(game.Get<ZendeskManager>().HasWritten);
    }

    /// <summary>Or whoever wants no company is invited again there.</summary>
    [Fact]
    public void What_a_player_has_switched_holds_at_another_computer_too()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        (game.Get<CompanySwitch>().IsOn, game.Get<GemOffers>().AreOn) = (true, true);
        // All three switches are set opposite to what Tobo is expected to have, so a value that
        // leaks from one player to the other shows in either direction.
        game.Get<GemButtonManager>().GemConfirmationEnabled = false;
        AskForMaren(game, []).ChooseCloudButton.OnSubmit();
        Assert.Equal((false, false, true), Switched()); // by Tobo
        Accept(game);
        game.RunUntil(() => !game.IsInMainScene, 30);
        game.Enter();
        Assert.Equal((true, true, false), Switched());

        (bool, bool, bool) Switched() =>
            (game.Get<CompanySwitch>().IsOn, game.Get<GemOffers>().AreOn, game.Get<GemButtonManager>().GemConfirmationEnabled);
    }

    [Theory]
    [InlineData("/vendorusers", "Tobo")]
    [InlineData("/vendorusers/merge", "Maren")] // it is done, and says so when asked again
    public void Nobody_loses_their_game_to_an_answer_that_gets_lost(string call, string player)
    {
        // While lost is "none", no address used here ends in it and everything passes, so the
        // setup isn't disturbed.
        var (backend, lost) = (default(BackendInMemory), "none");
        using var game = TestGame.Start(options =>
        {
            options.Island = "Base";
            options.Backend = (clock, own) => backend ??= new(clock, own);
            options.Interceptor = request =>
            {
                if (!request.Url.EndsWith(lost, StringComparison.Ordinal)) return null;
                // Reset at the first match, so just one answer is lost and a repeated request gets
                // through.
                lost = "none";
                backend!.Answer(request);
                return OrderlyHttp.Unreachable;
            };
        });
        using var _ = backend;
        var coins = new Dictionary<string, int>();
        var question = AskForMaren(game, coins);
        lost = call;
        question.ChooseCloudButton.OnSubmit();
        Accept(game);
        game.Seconds(20);
        // Shows that the chosen call was really made and its answer lost; otherwise the test could
        // pass without trying anything.
        Assert.Equal("none", lost);
        // After a restart only what was kept counts: a lost "/vendorusers" leaves Tobo in place,
        // while after a lost merge the game has asked again and gone over to Maren.
        game.Kill();
        Assert.Equal((player, coins[player]), (NameOf(game), game.Count(ExchangeType.Score, ScoreType.Coin)));
    }

    /// <summary>The page has gone over to their game, and nobody has told them.</summary>
    [Fact]
    public void Who_keeps_their_game_on_a_bad_line_isnt_asked_to_choose_between_it_and_itself()
    {
        using var line = new BadLine();
        using var game = line.Start();
        var coins = new Dictionary<string, int>();
        var question = AskForMaren(game, coins);
        // From here the backend still does what it is asked, so the page goes over to Tobo's game
        // although the game hears of a failure.
        line.LosesAnswers = true;
        question.ChooseLocalButton.OnSubmit();
        Accept(game);
        game.Seconds(1);
        Accept(game); // it couldn't be done, they read
        line.LosesAnswers = false;
        game.Seconds(1);
        game.OpenHarbourBook().Lines[0].OpenButton.OnSubmit();
        // Opening the page again has to end in a connection without a question, since both sides
        // are now the same game.
        game.RunUntil(() => StateOf(game) == ApiState.Connected && !LoadingPanel.IsLoadingActive, 20);
        Assert.Equal((false, "Tobo", coins["Tobo"]),
            (game.IsShown("DataSelectionPopup"), NameOf(game), game.Count(ExchangeType.Score, ScoreType.Coin)));
    }

    [Theory]
    [InlineData(403, true)]
    [InlineData(403, false)]
    [InlineData(409, true)] // the two can't become one, but the player can still change games
    [InlineData(409, false)]
    public void Games_that_cannot_become_one_are_both_kept(int status, bool keepsDevice)
    {
        var isRefused = false;
        using var game = TestGame.Start(options => (options.Island, options.Interceptor) = ("Base", request =>
            isRefused && request.Url.EndsWith("/vendorusers/merge", StringComparison.Ordinal)
                ? new(HttpEnd.Finished, status, "", "{}"u8.ToArray(), new Dictionary<string, string> { ["X-Gateway-Version"] = "1" })
                : null));
        var coins = new Dictionary<string, int>();
        var question = AskForMaren(game, coins);
        isRefused = true;
        (keepsDevice ? question.ChooseLocalButton : question.ChooseCloudButton).OnSubmit();
        Accept(game);
        game.Seconds(5);
        // After 409 the player is asked again and can still change games; after 403 there is only
        // a notice. The loading panel must be gone in both cases.
        Assert.Equal((status == 409, false), (game.IsShown("DataSelectionPopup"), LoadingPanel.IsLoadingActive));
        Assert.Equal(status == 403, game.IsShown("ConfirmationPopup"));
        // Of the four cases only 409 with the cloud chosen ends with Maren; the other three leave
        // Tobo in his game.
        var changes = status == 409 && !keepsDevice;
        if (changes)
        {
            Scenes.First<DataSelectionPopup>()!.ChooseCloudButton.OnSubmit();
            Accept(game);
            game.RunUntil(() => !game.IsInMainScene, 30);
        }
        game.Kill();
        var player = changes ? "Maren" : "Tobo";
        Assert.Equal((player, coins[player]), (NameOf(game), game.Count(ExchangeType.Score, ScoreType.Coin)));
        // The refusal is lifted before the book is opened. The page must still bear Maren's name,
        // as a refused merge may not have altered it.
        isRefused = false;
        Assert.Equal("Maren", game.OpenHarbourBook().Lines[0].NameText.Text);
    }

    /// <summary>Then two games become one only for whoever stays with theirs.</summary>
    [Theory]
    [InlineData(true, "Tobo")]
    [InlineData(false, "Maren")]
    public void Who_plays_on_several_devices_goes_on_with_the_game_that_they_choose(bool keepsDevice, string player)
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        var coins = new Dictionary<string, int>();
        AskForMaren(game, coins);
        game.Press(Key.Escape);
        // Adds another sign-in to the user who is playing, Tobo, directly through the helper. The
        // game is then closed and started, and the next question is asked of a user with several
        // devices.
        game.Get<UserManager>().UserHelper!.addVendorAsync(VendorType.anon, "another device", VendorAuthenticationType.Default, _ => { });
        game.CloseFor(10);

        var question = game.OpenPage("Maren");
        // Makes sure that the special question is shown; with the ordinary one the test would
        // check the wrong case.
        Assert.Equal("ui.popup.dataselection.onlylocalmerge.title", question.TitleLocalizedLabelUI.localizationKey);
        (keepsDevice ? question.ChooseLocalButton : question.ChooseCloudButton).OnSubmit();
        Accept(game);
        // A fixed wait suits both choices, as only one of them changes the game, and Kill then
        // shows what was really kept.
        game.Seconds(10);
        game.Kill();
        Assert.Equal((player, coins[player]), (NameOf(game), game.Count(ExchangeType.Score, ScoreType.Coin)));
        game.RunUntil(() => StateOf(game) == ApiState.Connected, 20); // the page is theirs
    }

    /// <summary>
    /// Goes through PlayerPreferences, not the shared Preferences, so the value is that of the
    /// present player; the tests expect 0 where they have none.
    /// </summary>
    private static int NoteOf(TestGame game) => game.Get<PlayerPreferences>().GetInt("Clans");
}
