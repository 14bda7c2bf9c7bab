/*
 * Plays the harbour book in a headless game, where several players keep a page each in one store
 * and take turns at the same installation. Many tests hand TestGame.Start two hooks: WhileClosed
 * changes files between two runs, and Interceptor answers a request in the backend's place or
 * returns null to let it through. The hooks read local variables that the test changes later, so a
 * flag must be set before the closing or the click it is meant for. Then Seconds and RunUntil let
 * time pass, and popups, labels and StateOf show the outcome. Steps such as LetTwoBegin, Call and
 * Accept come from BookPlayer.
 */
using System.Text;
using BrindleCove.Backend;
using BrindleCove.Framework.Backend.Clock;
using BrindleCove.Framework.Backend.Identity;
using BrindleCove.Framework.Backend.Services.BookService;
using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Data.Saving;
using BrindleCove.Framework.Ui.Loading;
using BrindleCove.Framework.Ui.Notices;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Common.Company;
using BrindleCove.Game.Company.Accounts;
using BrindleCove.Game.Company.Accounts.Book;
using BrindleCove.Game.Company.Friends;
using BrindleCove.Game.Company.Profile;
using BrindleCove.Game.Hud.Popup;
using BrindleCove.Game.Start.Preloading;
using BrindleCove.Support.Headless;
using static BrindleCove.Game.Tests.Company.BookPlayer;

namespace BrindleCove.Game.Tests.Company;

public sealed class HarbourBookTests
{
    /// <summary>
    /// The text picks the kind of damage and is also parsed as the Loss that the game has to note,
    /// so both values must stay names of that enum.
    /// </summary>
    [Theory]
    [InlineData("Neighbours")]
    [InlineData("NewsOfNeighbours")]
    public void When_the_store_is_lost_everybody_keeps_their_game_and_who_has_company_hears_of_it(string loss)
    {
        var isLost = false;
        using var game = TestGame.Start(options => (options.Island, options.WhileClosed) = ("Base", folder =>
        {
            var store = BackendOptions.FolderBeside(folder);
            // The flag is taken back before the damage is done, so one closing loses the store and
            // a later one leaves the new store alone.
            if (!isLost) return;
            isLost = false;
            // For Neighbours the whole folder goes. Otherwise only backend.db is renamed, so the
            // folder remains and an older copy can be found in it.
            if (loss == "Neighbours") Directory.Delete(store, recursive: true);
            else File.Move(Path.Combine(store, "backend.db"), Path.Combine(store, "copy-2026-01-01.db"));
        }
        ));
        // LetTwoBegin fills this with the coins of each player by name. They are compared after
        // the loss to show that neither game went back or was mixed up with the other.
        var coins = new Dictionary<string, int>();
        LetTwoBegin(game, coins);
        game.Get<CompanySwitch>().IsOn = true; // Tobo's
        game.Seconds(70);
        isLost = true;
        game.CloseFor(10);

        // Each pair names who plays now and whose page is opened next. Tobo starts and opens
        // Maren's page, then Maren opens Tobo's, so both pages have to work in the new store.
        foreach (var (name, next) in (IEnumerable<(string, string)>)[("Tobo", "Maren"), ("Maren", "Tobo")])
        {
            Assert.Equal((name, coins[name]), (NameOf(game), game.Count(ExchangeType.Score, ScoreType.Coin)));
            // Only Tobo's game had the company switch turned on, so only he gets the message.
            // Maren's turn skips this block and checks that nothing is noted.
            if (name == "Tobo")
            {
                game.RunUntil(() => game.Get<Losses>().IsNoted(Enum.Parse<Loss>(loss)), 60);
                game.AnswerGreetings(last: ConfirmationPopupData.PopupName);
                Assert.Contains(Scenes.All<Label>(), label => label.Text.Contains("harbour office", StringComparison.Ordinal));
                Scenes.First<ConfirmationPopup>()!.AcceptButton!.OnSubmit();
            }
            // Tobo needs two seconds for his answer to clear the note. Maren gets thirty, so that
            // a note which came late would still be caught.
            game.Seconds(name == "Tobo" ? 2 : 30);
            Assert.False(game.Get<Losses>().IsNoted(Enum.Parse<Loss>(loss)));
            game.RunUntil(() => StateOf(game) == ApiState.Connected, 20);
            game.OpenPage(next).ChooseCloudButton.OnSubmit();
            Accept(game);
            // Accepting another page takes the game out of the main scene. Enter must wait for
            // that, or it would act on the scene that is about to go.
            game.RunUntil(() => !game.IsInMainScene, 30);
            game.Enter();
        }
    }

    /// <summary>The new store knows them by then.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Who_closes_the_game_before_it_hears_of_a_lost_store_is_told_at_the_next_start(bool arePreferencesLost)
    {
        // isMade turns true when the game posts a new user. The interceptor only watches for this
        // and returns null, so the request itself goes on.
        var (isLost, isMade) = (false, false);
        using var game = TestGame.Start(options =>
        {
            (options.Island, options.WantsCompany) = ("Base", true);
            options.WhileClosed = folder =>
            {
                if (!isLost) return;
                isLost = false;
                Directory.Delete(BackendOptions.FolderBeside(folder), recursive: true);
                if (!arePreferencesLost) return;
                // The pattern leaves out the first letter, so it matches whether the file's name
                // begins with a capital or not.
                foreach (var file in Directory.GetFiles(folder, "*references*")) File.Delete(file);
            };
            options.Interceptor = request =>
            {
                isMade |= request.Method == "POST" && request.Url.EndsWith("/users", StringComparison.Ordinal);
                return null;
            };
        });
        game.Seconds(10);
        (isLost, isMade) = (true, false);
        // The first start has had time to post a user as well, so isMade was set back to false
        // just before. From here on it can only mean the user made in the new store.
        game.CloseFor(10, enters: false);
        // The game is killed one frame after it asks the new store for a user. That store may know
        // the player from then on, so the next start can't rely on finding them unknown and has to
        // learn of the loss in another way.
        game.RunUntil(() => isMade);
        game.Frames(1);
        game.Kill();
        game.RunUntil(() => game.Get<Losses>().IsNoted(Loss.Neighbours), 60);
    }

    [Fact]
    public void Whose_save_was_damaged_hears_of_it_though_somebody_else_plays_first()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        LetTwoBegin(game);
        game.Get<Losses>().Note(Loss.Save); // of Tobo, who plays
        // Maren plays first and must neither see the message nor carry the note. Then Tobo's page
        // is opened, and his note must have outlasted her turn. The flag in each pair is the
        // expected answer for both checks.
        foreach (var (name, isLost) in (IEnumerable<(string, bool)>)[("Maren", false), ("Tobo", true)])
        {
            game.RunUntil(() => StateOf(game) == ApiState.Connected, 20);
            game.OpenPage(name).ChooseCloudButton.OnSubmit();
            Accept(game);
            game.RunUntil(() => !game.IsInMainScene, 30);
            game.Enter();
            game.AnswerGreetings(last: ConfirmationPopupData.PopupName);
            Assert.Equal((name, isLost), (NameOf(game), game.Get<Losses>().IsNoted(Loss.Save)));
            Assert.Equal(isLost, Scenes.All<Label>().Any(label => label.Text.Contains("A wave came in", StringComparison.Ordinal)));
        }
    }

    [Theory]
    [InlineData("/users")]
    [InlineData("/harbourbook/pages")] // her save is there, but not her page
    [InlineData("/vendorusers")]
    public void Whom_a_new_store_could_not_take_in_at_once_is_brought_back_by_the_next_start(string fault)
    {
        // As long as maren holds no identifier, the interceptor refuses nothing. Once it is set,
        // writing requests to the chosen path get a 500, while GET still works. The slash in
        // "/users" matters: "/vendorusers" doesn't end with it, so the cases stay apart.
        var (isLost, maren) = (false, "");
        using var game = TestGame.Start(options =>
        {
            (options.Island, options.WantsCompany) = ("Base", true);
            options.WhileClosed = folder =>
            {
                if (isLost) Directory.Delete(BackendOptions.FolderBeside(folder), recursive: true);
                isLost = false;
            };
            // It has a fault with her account and no other, or with all pages.
            options.Interceptor = request => maren != "" && request.Method != "GET" && request.Url.EndsWith(fault, StringComparison.Ordinal)
                && (fault != "/users" || Encoding.UTF8.GetString(request.Body!).Contains(maren, StringComparison.Ordinal))
                    ? new(HttpEnd.Finished, 500, "Fault", "{}"u8.ToArray(), new Dictionary<string, string> { ["X-Gateway-Version"] = "1" })
                    : null;
        });
        Call(game, "Maren");
        // The identifier has to be read while Maren still plays, because the next line lets
        // somebody else begin.
        var identity = Preferences.GetText("WispUniqueIdentifier");
        LetSomebodyElseBegin(game);
        game.Enter();
        Call(game, "Tobo");
        game.Seconds(70);
        (isLost, maren) = (true, identity);
        game.CloseFor(10, enters: false);
        game.RunUntil(() => game.IsShown("PlayButton"), 60);
        game.Tap("PlayButton");
        game.RunUntil(() => game.IsInMainScene);
        game.Seconds(30);
        // Half a minute in the main scene with the fault still there must not note the loss, since
        // Maren isn't back in the store yet.
        Assert.False(game.Get<Losses>().IsNoted(Loss.Neighbours));

        // This ends the fault. The next start can finish what the last one couldn't, and only then
        // is the loss noted.
        maren = "";
        game.CloseFor(10);
        game.RunUntil(() => game.Get<Losses>().IsNoted(Loss.Neighbours), 60);
        game.AnswerGreetings();
        game.RunUntil(() => StateOf(game) == ApiState.Connected, 20);
        // Lines can also hold rows that aren't in use, so inactive ones are left out. The names
        // are sorted because the order of the pages isn't what is tested.
        Assert.Equal(["Maren", "Tobo"],
            game.OpenHarbourBook().Lines.Where(line => line.Object.ActiveInHierarchy).Select(line => line.NameText.Text).Order());
    }

    [Fact]
    public void A_page_that_could_not_be_opened_at_the_start_opens_by_itself_a_little_later()
    {
        // While this is set, opening a page ends in a read timeout without any answer, but other
        // requests still get through.
        var isBusy = false;
        using var game = TestGame.Start(options => (options.Island, options.Interceptor) = ("Base", request =>
            isBusy && request.Method == "POST" && request.Url.EndsWith("/harbourbook/pages", StringComparison.Ordinal)
                ? new(HttpEnd.ReadTimeout, 0, "", [], new Dictionary<string, string>())
                : null));
        game.OpenHarbourBook().NewPageButton.OnSubmit();
        game.RunUntil(() => StateOf(game) == ApiState.Connected, 20);

        isBusy = true;
        game.CloseFor(10);
        game.Seconds(20);
        Assert.NotEqual(ApiState.Connected, StateOf(game));
        // The settings are opened while there is no connection, so the later check of
        // ConnectedButton shows that an open window follows the change without being opened again.
        game.Get<PopupManager>().Show(new SettingsPopupData());
        game.Seconds(1);
        isBusy = false;
        game.RunUntil(() => StateOf(game) == ApiState.Connected, 60);
        Assert.True(Scenes.First<VendorConnectionButtonBehaviour>()!.ConnectedButton.Object.ActiveSelf);
        game.RunUntil(() => game.Get<IFriendManager>().GetAllFriends().Count == 5, 20);
    }

    /// <summary>Another's is locked, or the list of them can't be read just now.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Whoever_cannot_open_another_page_keeps_their_own(bool isLocked)
    {
        // Unlike a fault in POST alone, this one also stops the list of pages from being read.
        var isBusy = false;
        using var game = TestGame.Start(options => (options.Island, options.Interceptor) = ("Base", request =>
            isBusy && request.Url.EndsWith("/harbourbook/pages", StringComparison.Ordinal) ? OrderlyHttp.Unreachable : null));
        // This is the first player's identifier. It must be taken before LetTwoBegin, after which
        // Tobo is the one who plays.
        var maren = game.Get<UserManager>().GetWispAppUID();
        LetTwoBegin(game);
        game.RunUntil(() => StateOf(game) == ApiState.Connected, 20);

        if (isLocked)
        {
            // The desk is disposed of before the book opens. Change has to return true, or the
            // page wouldn't be locked and the test would prove nothing.
            using (var desk = game.OpenDesk()) Assert.True(desk.Change(maren, "locked", role: null));
            game.OpenHarbourBook().LineOf("Maren").OpenButton.OnSubmit();
        }
        else
        {
            isBusy = true;
            game.Get<SocialApiManager>().StartVendorConnection(VendorType.ggs, isSwitch: false, onComplete: null, showLoading: true);
        }

        game.RunUntil(() => game.IsShown(ConfirmationPopupData.PopupName), 30); // it says that nothing came of it
        // The connection was started with showLoading, so a failure has to take the panel away as
        // well, or it would lie over the message.
        Assert.False(LoadingPanel.IsLoadingActive);
        isBusy = false;
        game.RunUntil(() => StateOf(game) == ApiState.Connected, 60);
        // A restart shows that the failed attempt left nothing behind that would open Maren's page
        // instead of Tobo's.
        game.CloseFor(10);
        game.RunUntil(() => StateOf(game) == ApiState.Connected, 20);
        Assert.Equal("Tobo", NameOf(game));
    }

    [Fact]
    public void The_settings_lead_to_the_book_from_the_whole_row()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.RunUntil(() => game.Get<SocialApiManager>().IsReady(), 30);
        // Connect and Connected are two states: the first offers a connection, the second has one.
        Assert.Equal(ApiState.Connect, StateOf(game)); // they have no page yet
        game.Get<PopupManager>().Show(new SettingsPopupData());
        game.Seconds(1);
        Scenes.First<VendorConnectionButtonBehaviour>()!.RowButton.OnSubmit();
        game.RunUntil(() => game.IsShown(nameof(HarbourBookPopup)), 20);
    }

    [Fact]
    public void A_page_that_cannot_be_read_hides_none_of_the_others()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        // The first page has data that can't be read and the second has none at all. The bad one
        // still takes a row, which is why the click below goes to Lines[1] and must hand over the
        // id "2".
        var book = new BookPages { most = 4, pages = [new() { id = "1", data = "no record" }, new() { id = "2" }] };
        var chosen = "";
        game.Get<PopupManager>().Show(new HarbourBookPopupData(book, openId: null, id => chosen = id, () => { }));
        game.Seconds(1);
        Scenes.First<HarbourBookPopup>()!.Lines[1].OpenButton.OnSubmit();
        Assert.Equal("2", chosen);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void The_book_counts_days_as_its_players_do()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.Loop.Clock.LocalZone = TimeZoneInfo.CreateCustomTimeZone("West", TimeSpan.FromHours(-8), null, null); // it is past midnight
        // Four hours ago is yesterday only if it is before 04:00 in the local zone, which is
        // before 12:00 in UTC. Four hours before that is still the same day in UTC, so a count by
        // UTC days would wrongly say today.
        var now = Timestamp.GetServerTimeInSeconds();
        Assert.Equal(("harbourbook.opened.yesterday", "harbourbook.opened.today"), (LastOpened.KeyOf(now - 14_400), LastOpened.KeyOf(now)));
    }

    /// <summary>It is the first of March, and last year's ended 335 days ago.</summary>
    [Fact]
    public void Last_years_March_and_last_weeks_Sunday_arent_taken_for_this_ones()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        // 365 days ago was the first of March, so 335 days ago was the 31st and 334 the first of
        // April. March would share its number with the present month and so becomes long ago,
        // while April can still be named.
        Assert.Equal(("harbourbook.opened.longago", "harbourbook.opened.month4"), (KeyOf(335), KeyOf(334)));
        game.Loop.Clock.Sleep(2 * 86_400); // to a Wednesday: last week began nine days ago
        // Two days before Wednesday is Monday, the first day of this week. Three days before is
        // Sunday and belongs to the last one.
        Assert.Equal(("harbourbook.opened.thisweek", "harbourbook.opened.lastweek"), (KeyOf(2), KeyOf(3)));
        // Nine days ago is the Monday on which last week began. Ten days ago is the Sunday before
        // it, so the month is named instead.
        Assert.Equal(("harbourbook.opened.lastweek", "harbourbook.opened.month2"), (KeyOf(9), KeyOf(10)));

        static string KeyOf(int daysAgo) => LastOpened.KeyOf(Timestamp.GetServerTimeInSeconds() - (daysAgo * 86_400L));
    }

    [Fact]
    public void The_title_says_who_plays_and_leads_to_the_others()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        Call(game, "Maren");
        LetSomebodyElseBegin(game);
        game.RunUntil(() => game.IsShown("PlayerButton"), 60);
        // The title shows one of two buttons: PlayerButton for somebody with a page,
        // SaveProgressButton for somebody without.
        Assert.False(game.IsShown("SaveProgressButton"));
        game.Tap("PlayerButton");
        game.RunUntil(() => game.IsShown(nameof(HarbourBookPopup)), 20);
        game.Seconds(1);
        Assert.Contains(Scenes.First<HarbourBookPopup>()!.Lines, line => line.OpenButton.Object.ActiveInHierarchy
            && line.NameText.Text == "Maren");
    }

    /// <summary>It takes them for somebody new, and the book can't be read at once.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)] // the backend answers after the title is there
    public void Whose_game_has_lost_its_data_finds_the_book_on_the_title(bool isLate)
    {
        // questions counts the readings of the book after the loss. Its increment stands last in
        // the condition, so other requests don't raise it. The first reading is refused and the
        // second goes through, which makes the two expected at the end.
        var (isLost, questions) = (false, 0);
        using var game = TestGame.Start(options =>
        {
            options.Island = "Base";
            options.WhileClosed = folder =>
            {
                // The flag isn't taken back here, because the interceptor needs it after the
                // closing too.
                if (!isLost) return;
                // This deletes the game's own folder and not the store beside it, so the backend
                // still has the page that the game has forgotten.
                Directory.Delete(folder, recursive: true);
                Directory.CreateDirectory(folder);
                options.IsOnline = !isLate;
            };
            options.Interceptor = request => isLost && request.Method == "GET"
                && request.Url.EndsWith("/harbourbook/pages", StringComparison.Ordinal) && questions++ == 0
                    ? OrderlyHttp.Unreachable : null;
        });
        game.OpenHarbourBook().NewPageButton.OnSubmit();
        game.RunUntil(() => StateOf(game) == ApiState.Connected, 20);
        isLost = true;
        game.CloseFor(10, enters: false);
        // In the late case the title must be there before the backend can be reached. Otherwise
        // the book might be read on the way to it.
        if (isLate) game.RunUntil(() => game.IsShown("PlayButton"), 60);
        game.IsOnline = true;
        game.RunUntil(() => game.IsShown("SaveProgressButton"), 60);
        Assert.Equal(2, questions);
    }

    [Fact]
    public void Whoever_has_no_page_is_offered_one_even_if_the_backend_answers_after_the_title_is_there()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.IsOnline = false;
        game.CloseFor(10, enters: false);
        game.RunUntil(() => game.IsShown("PlayButton"), 60);
        Assert.False(game.IsShown("SaveProgressButton"));
        game.IsOnline = true;
        game.RunUntil(() => game.IsShown("SaveProgressButton"), 120);
    }

    [Fact]
    public void The_longest_name_stays_in_its_place()
    {
        // M is one of the widest letters, so a name made of it takes about as much room as a name
        // can.
        var name = new string('M', UsernameValidityChecker.LongestName);
        using var game = TestGame.Start(options => options.Island = "Base");
        Call(game, name);
        game.Get<PopupManager>().Show(new SettingsPopupData());
        game.Seconds(1);
        AssertFits();
        game.Press(Key.Escape);
        game.Seconds(1);

        game.OpenHarbourBook().NewPageButton.OnSubmit();
        game.Seconds(0.5f);
        AssertFits();
        game.RunUntil(() => StateOf(game) == ApiState.Connected, 20);

        game.CloseFor(10, enters: false);
        game.RunUntil(() => game.IsShown("PlayerButton"), 60);
        AssertFits();

        void AssertFits()
        {
            var labels = Scenes.All<Label>().Where(label => label.Object.ActiveInHierarchy && label.Text == name).ToList();
            // Assert.All passes on an empty list, so without this check a name that isn't shown
            // anywhere would count as fitting.
            Assert.NotEmpty(labels);
            // The lower bound catches a label that draws nothing, and the 0.1 above allows for
            // rounding.
            Assert.All(labels, label => Assert.InRange(label.DrawnSize.X, 1, label.Rect().Rect.Width + 0.1f));
        }
    }

    [Fact]
    public void The_title_confirms_a_first_page()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.CloseFor(10, enters: false);
        game.RunUntil(() => game.IsShown("SaveProgressButton"), 60);
        game.Tap("SaveProgressButton");
        game.RunUntil(() => game.IsShown("SaveProgressPopup"), 20);
        game.Seconds(1);
        game.Press(Key.Enter);
        game.RunUntil(() => game.IsShown(nameof(HarbourBookPopup)), 20);
        game.Seconds(1);
        Scenes.First<HarbourBookPopup>()!.NewPageButton.OnSubmit();
        game.RunUntil(() => game.IsShown("PlayerButton"), 20);
        Assert.Contains(Scenes.All<TooltipComponent>(), remark => remark.IsShowing
            && remark.Text.Text.Trim() == "A copy of your game is kept now.");

        // The label is kept from before the change of language. Reading the same object again
        // shows that its text changes in place, without a new title.
        var name = Scenes.First<PreloaderView>()!.PlayerButton.Face().Label;
        Assert.Equal("Saved games", name.Text);
        game.Get<LocalizationManager>().ChangeLanguage("de");
        game.Seconds(1);
        Assert.Equal("Spielstände", name.Text);
    }

    [Fact]
    public void A_click_on_a_book_that_is_closing_changes_nothing()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.TapTitleAway();
        var book = game.OpenHarbourBook();
        game.Press(Key.Escape);
        // Both clicks must fall while the book is still on its way out, and this makes sure of it.
        Assert.True(book.IsClosing);
        book.LaterButton.OnSubmit();
        book.NewPageButton.OnSubmit();
        game.Seconds(2);
        Assert.True(game.IsInMainScene);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Whoever_closes_the_book_is_told_nothing()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.TapTitleAway();
        game.OpenHarbourBook().LaterButton.OnSubmit();
        game.Seconds(3);
        Assert.False(game.Get<PopupManager>().IsAnyPopupOpen() || LoadingPanel.IsLoadingActive);
        Assert.Equal(ApiState.Connect, StateOf(game));
    }

    [Fact]
    public void Whoever_cannot_reach_the_book_hears_so_at_once_and_a_slow_one_opens()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.TapTitleAway();
        // The manager has to be ready before the line is cut, so that it is the request for the
        // book that fails and not the start.
        game.RunUntil(() => game.Get<SocialApiManager>().IsReady(), 30);
        game.IsOnline = false;
        Ask();
        game.RunUntil(() => game.IsShown(ConfirmationPopupData.PopupName), maxSeconds: 1.5f);
        game.Press(Key.Escape);
        game.Seconds(1);

        game.IsOnline = true;
        // An answer now takes twelve seconds, which fits into the twenty allowed below. Two such
        // waits in a row would take 24 and fail.
        game.Loop.Http.FramesUnderWay = 12 * FakeClock.FramesPerSecond;
        Ask();
        game.RunUntil(() => game.IsShown(nameof(HarbourBookPopup)), 20);

        void Ask() => game.Get<ISocialApiManager>()
            .StartVendorConnection(VendorType.ggs, isSwitch: false, onComplete: null, showLoading: true);
    }

    /// <summary>Whoever helps a player who misses their game finds the way that it took.</summary>
    [Fact]
    public void The_log_tells_what_a_sign_in_has_meant_for_the_game()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        // The recorder is added after the start, so the list below begins with the sign-in.
        var log = RecordingLogger.Add(isMain: false);
        game.OpenHarbourBook().NewPageButton.OnSubmit();
        game.RunUntil(() => log.Dev("Player Vendor Added").Any(), 20);
        // The whole list is compared in order, so one more record from SocialApiManager during the
        // sign-in breaks this test as surely as a missing one. The class name is cut from the
        // source to leave the method.
        Assert.Equal(
            [
                "AssociateToWispUser: Vendor login success vendor check", "GetUserWithVendor: New social user. Check Details!",
                "AssociateToWispUser: Vendor login success trying add user", "OnPlayerVendorAdd: Player Vendor Added",
            ],
            log.Records.Where(record => record.Source.StartsWith("SocialApiManager.", StringComparison.Ordinal))
                .Select(record => $"{record.Source["SocialApiManager.".Length..]}: {record.Text}"));
        var extra = log.Dev("Vendor login success vendor check").Single().Extra!;
        Assert.Equal(("ggs", game.Get<IGamesPlatform>().UserId), (extra["vendor"], extra["incomingVendorUserId"]));
    }
}
