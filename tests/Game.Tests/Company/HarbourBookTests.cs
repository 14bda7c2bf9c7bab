using System.Text;
using BrindleCove.Backend;
using BrindleCove.Framework.Backend.Clock;
using BrindleCove.Framework.Backend.Identity;
using BrindleCove.Framework.Backend.Services.BookService;
using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Core.Files;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Data.Saving;
using BrindleCove.Framework.Ui.DataSelection;
using BrindleCove.Framework.Ui.Loading;
using BrindleCove.Framework.Ui.Notices;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Common.Company;
using BrindleCove.Game.Company.Accounts;
using BrindleCove.Game.Company.Accounts.Book;
using BrindleCove.Game.Company.Clans.Search;
using BrindleCove.Game.Company.Friends;
using BrindleCove.Game.Company.Friends.Gifts;
using BrindleCove.Game.Company.Friends.Gifts.Popup;
using BrindleCove.Game.Company.Profile;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Economy.Levels;
using BrindleCove.Game.Hud.Popup;
using BrindleCove.Game.Start.Preloading;

namespace BrindleCove.Game.Tests.Company;

public sealed class HarbourBookTests
{
    [Fact]
    public void Two_players_change_places_ten_times_and_each_finds_their_game()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        var coins = new Dictionary<string, int>();
        Call(game, "Maren");
        Earn(game, coins, 1000);
        Preferences.Set("Clans", 3); // from when all players of a computer had one place for such things
        Assert.Equal(3, NoteOf(game));
        game.OpenHarbourBook().NewPageButton.OnSubmit();
        game.RunUntil(() => StateOf(game) == ApiState.Connected, 20);

        game.OpenHarbourBook().NewPageButton.OnSubmit(); // somebody else would like to play
        Accept(game);
        game.Enter();
        Assert.NotEqual("Maren", NameOf(game));
        Call(game, "Tobo");
        Earn(game, coins, 7);

        for (var i = 0; i < 10; i++)
        {
            var next = NameOf(game) == "Maren" ? "Tobo" : "Maren";
            Earn(game, coins, 10 + i);
            var book = game.OpenHarbourBook();
            Assert.Equal(["Maren", "Tobo"],
                book.Lines.Where(line => line.Object.ActiveInHierarchy).Select(line => line.NameText.Text).Order());
            book.LineOf(next).OpenButton.OnSubmit();
            game.RunUntil(() => game.IsShown("DataSelectionPopup"), 20);
            game.Seconds(1);
            Scenes.First<DataSelectionPopup>()!.ChooseCloudButton.OnSubmit();
            var before = Preferences.GetText("WispUniqueIdentifier");
            Accept(game);
            game.RunUntil(() => Preferences.GetText("WispUniqueIdentifier") != before, 30);

            if (i % 3 == 1)
            {
                // Nobody may begin anew in the name of somebody whose game can't be reached just now.
                game.IsOnline = false;
                game.Seconds(30);
                Assert.False(game.IsInMainScene || game.IsShown("PlayButton"));
                game.IsOnline = true;
            }
            if (i % 3 > 0) game.Kill();
            else game.Enter();

            Assert.Equal((next, coins[next], next == "Maren" ? 3 : 0),
                (NameOf(game), game.Count(ExchangeType.Score, ScoreType.Coin), NoteOf(game)));
            game.RunUntil(() => StateOf(game) == ApiState.Connected, 20); // their page opens by itself
            Assert.False(game.IsShown("DataSelectionPopup"));
        }
    }

    [Theory]
    [InlineData("Neighbours")]
    [InlineData("NewsOfNeighbours")]
    public void When_the_store_is_lost_everybody_keeps_their_game_and_hears_of_it(string loss)
    {
        var isLost = false;
        using var game = TestGame.Start(options => (options.Island, options.WhileClosed) = ("Base", folder =>
        {
            var store = BackendOptions.FolderBeside(folder);
            if (!isLost) return;
            isLost = false;
            if (loss == "Neighbours") Directory.Delete(store, recursive: true);
            else File.Move(Path.Combine(store, "backend.db"), Path.Combine(store, "copy-2026-01-01.db"));
        }
        ));
        var coins = new Dictionary<string, int>();
        Call(game, "Maren");
        Earn(game, coins, 1000);
        LetSomebodyElseBegin(game);
        game.Enter();
        Call(game, "Tobo");
        Earn(game, coins, 7);
        game.Seconds(70);
        isLost = true;
        game.CloseFor(10);

        foreach (var (name, next) in (IEnumerable<(string, string)>)[("Tobo", "Maren"), ("Maren", "Tobo")])
        {
            Assert.Equal((name, coins[name]), (NameOf(game), game.Count(ExchangeType.Score, ScoreType.Coin)));
            game.RunUntil(() => Losses.IsNoted(Enum.Parse<Loss>(loss)), 60);
            game.AnswerGreetings(last: ConfirmationPopupData.PopupName);
            Assert.Contains(Scenes.All<Label>(), label => label.Text.Contains("harbour office", StringComparison.Ordinal));
            Scenes.First<ConfirmationPopup>()!.AcceptButton!.OnSubmit();
            game.Seconds(2);
            Assert.False(Losses.IsNoted(Enum.Parse<Loss>(loss)));
            game.RunUntil(() => StateOf(game) == ApiState.Connected, 20);
            game.OpenPage(next).ChooseCloudButton.OnSubmit();
            Accept(game);
            game.RunUntil(() => !game.IsInMainScene, 30);
            game.Enter();
        }
    }

    [Fact]
    public void Whom_a_new_store_could_not_take_in_at_once_is_brought_back_by_the_next_start()
    {
        var (isLost, maren) = (false, "");
        using var game = TestGame.Start(options =>
        {
            options.Island = "Base";
            options.WhileClosed = folder =>
            {
                if (isLost) Directory.Delete(BackendOptions.FolderBeside(folder), recursive: true);
                isLost = false;
            };
            // It has a fault with her account, and with no other.
            options.Interceptor = request => maren != "" && request.Method == "POST" && request.Url.EndsWith("/users", StringComparison.Ordinal)
                && Encoding.UTF8.GetString(request.Body!).Contains(maren, StringComparison.Ordinal)
                    ? new(HttpEnd.Finished, 500, "Fault", "{}"u8.ToArray(), new Dictionary<string, string> { ["X-Gateway-Version"] = "1" })
                    : null;
        });
        Call(game, "Maren");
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
        Assert.False(Losses.IsNoted(Loss.Neighbours));

        maren = "";
        game.CloseFor(10);
        game.RunUntil(() => Losses.IsNoted(Loss.Neighbours), 60);
        game.AnswerGreetings();
        game.RunUntil(() => StateOf(game) == ApiState.Connected, 20);
        Assert.Equal(["Maren", "Tobo"],
            game.OpenHarbourBook().Lines.Where(line => line.Object.ActiveInHierarchy).Select(line => line.NameText.Text).Order());
    }

    [Fact]
    public void A_page_that_could_not_be_opened_at_the_start_opens_by_itself_a_little_later()
    {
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
        game.Get<PopupManager>().Show(new SettingsPopupData());
        game.Seconds(1);
        isBusy = false;
        game.RunUntil(() => StateOf(game) == ApiState.Connected, 60);
        Assert.True(Scenes.First<VendorConnectionButtonBehaviour>()!.ConnectedButton.Object.ActiveSelf);
        game.RunUntil(() => game.Get<IFriendManager>().GetAllFriends().Count == 5, 20);
    }

    [Fact]
    public void The_settings_lead_to_the_book_from_the_whole_row()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.RunUntil(() => game.Get<SocialApiManager>().IsReady(), 30);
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
        var now = Timestamp.GetServerTimeInSeconds();
        Assert.Equal(("harbourbook.opened.yesterday", "harbourbook.opened.today"), (LastOpened.KeyOf(now - 14_400), LastOpened.KeyOf(now)));
    }

    [Fact]
    public void The_title_says_who_plays_and_leads_to_the_others()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        Call(game, "Maren");
        LetSomebodyElseBegin(game);
        game.RunUntil(() => game.IsShown("PlayerButton"), 60);
        Assert.False(game.IsShown("SaveProgressButton"));
        game.Tap("PlayerButton");
        game.RunUntil(() => game.IsShown(nameof(HarbourBookPopup)), 20);
        game.Seconds(1);
        Assert.Contains(Scenes.First<HarbourBookPopup>()!.Lines, line => line.OpenButton.Object.ActiveInHierarchy
            && line.NameText.Text == "Maren");
    }

    [Fact]
    public void The_longest_name_stays_in_its_place()
    {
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
            Assert.NotEmpty(labels);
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

        var name = Scenes.First<PreloaderView>()!.PlayerButton.Face().Label;
        Assert.Equal("Islander", name.Text);
        game.Get<LocalizationManager>().ChangeLanguage("de");
        game.Seconds(1);
        Assert.Equal("Inselkind", name.Text);
    }

    /// <summary>With one click, though their game has never been kept anywhere.</summary>
    [Fact]
    public void Whoever_begins_a_new_game_finds_the_old_one_again()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        var coins = new Dictionary<string, int>();
        Call(game, "Maren");
        Earn(game, coins, 1000);
        game.OpenHarbourBook().NewGameButton.OnSubmit();
        Accept(game);
        game.Enter();
        Assert.NotEqual("Maren", NameOf(game));

        game.RunUntil(() => StateOf(game) == ApiState.Connected, 20);
        var book = game.OpenHarbourBook();
        Assert.False(book.NewGameButton.Object.ActiveSelf); // now the other button says so
        book.LineOf("Maren").OpenButton.OnSubmit();
        game.RunUntil(() => game.IsShown("DataSelectionPopup"), 20);
        game.Seconds(1);
        Scenes.First<DataSelectionPopup>()!.ChooseCloudButton.OnSubmit();
        Accept(game);
        game.RunUntil(() => !game.IsInMainScene, 30);
        game.Enter();
        Assert.Equal(("Maren", coins["Maren"]), (NameOf(game), game.Count(ExchangeType.Score, ScoreType.Coin)));
    }

    [Fact]
    public void A_change_of_places_that_breaks_off_leaves_both_games_whole()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        var coins = new Dictionary<string, int>();
        Call(game, "Maren");
        Earn(game, coins, 1000);
        LetSomebodyElseBegin(game);
        game.Enter();
        Call(game, "Tobo");
        Earn(game, coins, 7);
        game.Seconds(70);

        var seen = new HashSet<string>();
        for (var frames = 0; frames < 24; frames += 2)
        {
            var next = NameOf(game) == "Maren" ? "Tobo" : "Maren";
            game.OpenHarbourBook().LineOf(next).OpenButton.OnSubmit();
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
            seen.Add($"{frames < 12} {NameOf(game) == next}");
            Assert.Equal(coins[NameOf(game)], game.Count(ExchangeType.Score, ScoreType.Coin));
            game.RunUntil(() => StateOf(game) == ApiState.Connected, 20);
        }
        Assert.Contains("True False", seen); // too early
        Assert.Contains("False True", seen);
    }

    [Fact]
    public void Whoever_ends_the_game_instead_of_an_answer_finds_the_same_game_again()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        Call(game, "Maren");
        LetSomebodyElseBegin(game);
        game.Enter();
        Call(game, "Tobo");
        game.RunUntil(() => StateOf(game) == ApiState.Connected, 20);
        game.Get<LevelManager>().SetLevel(1);
        game.OpenHarbourBook().LineOf("Maren").OpenButton.OnSubmit();
        game.RunUntil(() => game.IsShown(nameof(UserCloudDataFoundPopup)), 20);
        game.Seconds(1);
        game.CloseFor(10);
        Assert.Equal("Tobo", NameOf(game));
    }

    [Fact]
    public void Who_looks_at_anothers_page_and_stays_keeps_their_own_open()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        Call(game, "Maren");
        LetSomebodyElseBegin(game);
        game.Enter();
        Call(game, "Tobo");
        game.RunUntil(() => StateOf(game) == ApiState.Connected, 20);
        game.Get<LevelManager>().SetLevel(3);

        foreach (var leave in (Action[])[() => game.Press(Key.Escape), () => Scenes.First<DataSelectionPopup>()!.CloseButton.OnSubmit()])
        {
            game.OpenPage("Maren");
            leave();
            game.Seconds(3);
            Assert.Equal(("Tobo", ApiState.Connected, false), (NameOf(game), StateOf(game), game.IsShown("DataSelectionPopup")));
        }
    }

    [Fact]
    public void Who_stays_can_play_on_while_their_own_page_is_still_opened()
    {
        var isBusy = false;
        using var game = TestGame.Start(options => (options.Island, options.Interceptor) = ("Base", request =>
            isBusy && request.Method == "POST" && request.Url.EndsWith("/harbourbook/pages", StringComparison.Ordinal)
                ? new(HttpEnd.ReadTimeout, 0, "", [], new Dictionary<string, string>())
                : null));
        Call(game, "Maren");
        LetSomebodyElseBegin(game);
        game.Enter();
        Call(game, "Tobo");
        game.RunUntil(() => StateOf(game) == ApiState.Connected, 20);
        game.Get<LevelManager>().SetLevel(3);
        game.OpenPage("Maren");

        isBusy = true;
        game.Press(Key.Escape);
        game.Seconds(3);
        Assert.False(LoadingPanel.IsLoadingActive);
        isBusy = false;
        game.RunUntil(() => StateOf(game) == ApiState.Connected, 60);
        Assert.Equal("Tobo", NameOf(game));
    }

    [Fact]
    public void Who_closes_the_book_while_their_name_is_written_has_their_page()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.OpenHarbourBook().NewPageButton.OnSubmit();
        game.Seconds(0.8f);
        game.Press(Key.Escape);
        game.RunUntil(() => StateOf(game) == ApiState.Connected, 20);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Whoever_has_themselves_deleted_takes_nobody_along()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        var coins = new Dictionary<string, int>();
        Call(game, "Maren");
        Earn(game, coins, 1000);
        LetSomebodyElseBegin(game);
        game.Enter();
        Call(game, "Tobo");
        game.RunUntil(() => StateOf(game) == ApiState.Connected, 20);

        game.Get<UserManager>().RequestUserDeletion(null, () => { }, _ => { });
        game.RunUntil(() => game.Get<UserManager>().IsUserOptOut());
        game.CloseFor(1); // with it goes what this device has of them

        var page = game.OpenHarbourBook().Lines.Single(line => line.Object.ActiveInHierarchy);
        Assert.Equal("Maren", page.NameText.Text);
        page.OpenButton.OnSubmit();
        game.RunUntil(() => game.IsShown("DataSelectionPopup"), 20);
        game.Seconds(1);
        Scenes.First<DataSelectionPopup>()!.ChooseCloudButton.OnSubmit();
        Accept(game);
        game.RunUntil(() => !game.IsInMainScene, 30);
        game.Enter();
        Assert.Equal(("Maren", coins["Maren"]), (NameOf(game), game.Count(ExchangeType.Score, ScoreType.Coin)));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_game_that_is_given_up_can_be_put_back_for_thirty_days(bool keepsDevice)
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        var coins = new Dictionary<string, int>();
        Call(game, "Maren");
        Earn(game, coins, 1000);
        game.OpenHarbourBook().NewPageButton.OnSubmit();
        game.RunUntil(() => StateOf(game) == ApiState.Connected, 20);
        game.Seconds(70); // the cloud has it

        // As on another computer, or after everything here was lost.
        var folder = Files.DataFolder;
        game.IsOnline = false;
        game.CloseFor(1, enters: false);
        Preferences.DeleteAll();
        foreach (var path in Directory.GetFileSystemEntries(folder).Where(path => Path.GetFileName(path) != Files.LockFile))
            Files.Delete(path);
        Preferences.Set("Vel.Consent.AcceptedRevision", BrindleCove.Framework.Program.Consent.ConsentInfo.Revision);
        game.IsOnline = true;
        game.Kill();

        Call(game, "Tobo");
        Earn(game, coins, 7);
        var book = game.OpenHarbourBook();
        Assert.Equal("Maren", book.Lines[0].NameText.Text);
        book.Lines[0].OpenButton.OnSubmit();
        game.RunUntil(() => game.IsShown("DataSelectionPopup"), 20);
        game.Seconds(1);
        var question = Scenes.First<DataSelectionPopup>()!;
        (keepsDevice ? question.ChooseLocalButton : question.ChooseCloudButton).OnSubmit();
        Accept(game);
        game.Seconds(1);
        if (keepsDevice) game.RunUntil(() => StateOf(game) == ApiState.Connected && !game.IsShown("DataSelectionPopup"), 20);
        else game.Enter();
        var (kept, lost) = keepsDevice ? ("Tobo", "Maren") : ("Maren", "Tobo");
        Assert.Equal((kept, coins[kept]), (NameOf(game), game.Count(ExchangeType.Score, ScoreType.Coin)));
        game.Seconds(70);

        var copy = File.ReadAllBytes(Directory.GetFiles(JsonSupport.GetPersistentFilePath(GivenUpGames.Folder)).Single());
        var save = JsonSupport.GetPersistentFilePath($"PelkoSave/{game.Get<UserManager>().GetWispAppUID()}_data.json");
        game.CloseFor(10, enters: false);
        File.WriteAllBytes(save, copy);
        game.RunUntil(() => game.IsShown("DataSelectionPopup"), 60);
        game.Seconds(1);
        Scenes.First<DataSelectionPopup>()!.ChooseLocalButton.OnSubmit();
        Accept(game);
        game.RunUntil(() => game.IsShown("PlayButton") && !game.IsShown("DataSelectionPopup"), 60);
        game.Tap("PlayButton");
        game.RunUntil(() => game.IsInMainScene);
        Assert.Equal((lost, coins[lost]), (NameOf(game), game.Count(ExchangeType.Score, ScoreType.Coin)));

        game.CloseFor(31 * 86_400);
        Assert.Empty(Directory.GetFiles(JsonSupport.GetPersistentFilePath(GivenUpGames.Folder)));
    }

    [Fact]
    public void Friends_come_with_the_page_and_each_parcel_is_opened_once()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.OpenHarbourBook().NewPageButton.OnSubmit();
        game.RunUntil(() => game.Get<IFriendManager>().GetAllFriends().Count == 5, 20);
        game.RunUntil(() => game.Get<IFriendManager>().GetAllFriends().All(friend => friend.CommonData.Name is { Length: > 0 }), 20);

        game.Get<InventoryManager>().SetValue(ExchangeType.ResourceItem, 1200, 1000); // the storage is more than full
        int[] things = [4740, 40, 810]; // a long absence brings more of the others
        int[] Held() => [.. things.Select(thing => game.Count(thing))];
        Action?[] closings = [() => game.Press(Key.Escape), game.Kill, ClickBeside, null]; // the last one they don't see
        for (var week = 0; week < closings.Length; week++)
        {
            var before = Held();
            game.CloseFor((week == 2 ? 14 : 7) * 86_400);
            game.RunUntil(() => game.Get<PopupManager>().IsInQueue<GiftParcelPopup>(), 60);
            Assert.Equal(before, Held()); // it counts when they see it
            var expected = before.Select(count => count + 1);
            if (closings[week] is { } close)
            {
                game.AnswerGreetings(last: nameof(GiftParcelPopup));
                Assert.True(game.IsShown(nameof(GiftParcelPopup)));
                Assert.Equal(expected, Held());
                game.Seconds(2); // they look at it
                close();
                game.Seconds(100);
                Assert.False(game.IsShown(nameof(GiftParcelPopup)));
                Assert.Equal(expected, Held());
            }
            game.Kill();
            game.AnswerGreetings(); // what they haven't seen comes with a window again
            game.Seconds(100);
            Assert.Equal(expected, Held());
        }

        // It comes late, when nothing else happens, and in that very moment the game ends.
        var last = Held();
        game.IsOnline = false;
        game.CloseFor(7 * 86_400);
        game.Seconds(5);
        game.IsOnline = true;
        game.RunUntil(() => game.Get<PopupManager>().IsInQueue<GiftParcelPopup>() || game.Get<PopupManager>().IsOpen<GiftParcelPopup>(), 60);
        game.Kill();
        game.AnswerGreetings();
        game.Seconds(100);
        Assert.Equal(last.Select(count => count + 1), Held());

        void ClickBeside()
        {
            game.Loop.Finger.Tap(new(5, 5)); // meant for the island
            game.Seconds(1.5f);
            game.Loop.Finger.Tap(new(5, 5));
        }
    }

    [Fact]
    public void A_friend_shows_on_their_clan_also_when_it_is_searched_by_name()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.OpenHarbourBook().NewPageButton.OnSubmit();
        game.RunUntil(() => game.Get<IFriendManager>().GetAllFriends().Count == 5, 20);
        IReadOnlyList<ClanEntry>? found = null;
        game.Get<FriendClanInfoManager>().Refresh(() => game.Get<ClanSearch>().FindByName("boat", clans => found = clans));
        game.RunUntil(() => found != null, 20);
        Assert.NotNull(Assert.Single(found!, entry => entry.Clan.Name == "Slow Boats").Friend);
    }

    [Fact]
    public void No_neighbour_keeps_a_face_that_the_player_chooses()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.OpenHarbourBook().NewPageButton.OnSubmit();
        var friends = game.Get<IFriendManager>();
        game.RunUntil(() => friends.GetAllFriends().Count == 5
            && friends.GetAllFriends().All(friend => friend.CommonData.AvatarId > 0), 20);
        foreach (var friend in friends.GetAllFriends())
        {
            game.Get<IProfileManager>().ChangeAvatar(friend.CommonData.AvatarId);
            game.RunUntil(() => game.Get<IProfileManager>()
                .GetUserAvatarInfo(friend.Id).AvatarId != game.Get<IProfileManager>().GetAvatarType(), 20);
        }
    }

    [Fact]
    public void Each_friend_gets_and_is_asked_once_a_day()
    {
        const int Sent = 50, Wanted = 4740; // what the third friend has; of each there is one parcel at a time
        using var game = TestGame.Start(options => options.Island = "Base");
        game.OpenHarbourBook().NewPageButton.OnSubmit();
        game.RunUntil(() => game.Get<IFriendManager>().GetAllFriends().Count == 5, 20);
        game.Get<InventoryManager>().SetValue(ExchangeType.ResourceItem, Sent, 10);
        game.Get<InventoryManager>().SetValue(ExchangeType.ResourceItem, Wanted, 0);
        game.RunUntil(() => game.Get<SocialInteractionManager>().IsReady());

        // What doesn't arrive comes back, and another try is free.
        game.IsOnline = false;
        Assert.Equal((true, false), SendTo(0));
        Assert.Equal(10, game.Count(Sent));
        game.IsOnline = true;
        game.Seconds(60);
        Assert.Equal((true, true), SendTo(0));
        Assert.Equal((false, null), SendTo(0));
        Assert.Equal((false, null), SendTo(1));
        Assert.Equal(8, game.Count(Sent));
        game.Kill();
        game.RunUntil(() => game.Get<SocialInteractionManager>().IsReady() && game.Get<IFriendManager>().GetAllFriends().Count == 5, 60);
        Assert.Equal((false, null), SendTo(1));

        Assert.Equal((true, false), (Ask(), Ask()));
        game.CloseFor(86_400);
        OpenParcel();
        Assert.Equal(1, game.Count(Wanted));
        Assert.Equal((true, true), SendTo(1));
        Assert.True(Ask());
        game.CloseFor(14 * 86_400);
        OpenParcel();
        Assert.Equal((2, 6), (game.Count(Wanted), game.Count(Sent)));

        var received = 0;
        game.Get<SignalBus>().Subscribe<GiftReceivedSignal>(() => received++);
        Assert.True(Ask());
        game.Loop.Clock.Skip(86_400);
        game.RunUntil(() => received > 0, 180);

        // Nobody waits until a clock that was wrong comes to that day again.
        game.CloseFor(-7 * 86_400);
        game.RunUntil(() => game.Get<SocialInteractionManager>().IsReady(), 60);
        Assert.True(Ask());

        (bool, bool?) SendTo(int friend)
        {
            bool? hasArrived = null;
            var isSent = game.Get<SocialInteractionManager>().SendGift(
                game.Get<IFriendManager>().GetAllFriends()[friend].Id, new ExchangeData(ExchangeType.ResourceItem, Sent, 2), arrived =>
                    hasArrived = arrived);
            game.Seconds(60);
            return (isSent, hasArrived);
        }

        void OpenParcel()
        {
            game.RunUntil(() => game.Get<PopupManager>().IsInQueue<GiftParcelPopup>(), 60);
            game.AnswerGreetings(last: nameof(GiftParcelPopup));
            game.Seconds(60);
        }

        bool Ask()
        {
            var isAsked = game.Get<SocialInteractionManager>().SendGiftRequest(
                game.Get<IFriendManager>().GetAllFriends()[2].Id, new ExchangeData(ExchangeType.ResourceItem, Wanted, 1));
            game.Seconds(5);
            return isAsked;
        }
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

    /// <summary>Whoever plays gets a page, and the next player a new one.</summary>
    private static void LetSomebodyElseBegin(TestGame game)
    {
        game.OpenHarbourBook().NewPageButton.OnSubmit();
        game.RunUntil(() => StateOf(game) == ApiState.Connected, 20);
        game.OpenHarbourBook().NewPageButton.OnSubmit();
        Accept(game);
    }

    private static void Accept(TestGame game)
    {
        game.RunUntil(() => game.IsShown("ConfirmationPopup"), 20);
        game.Seconds(1);
        Scenes.First<ConfirmationPopup>()!.AcceptButton!.OnSubmit();
    }

    private static int NoteOf(TestGame game) => game.Get<PlayerPreferences>().GetInt("Clans");
    private static ApiState StateOf(TestGame game) => game.Get<SocialApiManager>().GetApiState(VendorType.ggs);
    private static string NameOf(TestGame game) => game.Get<IProfileManager>().GetUsername();
    private static void Call(TestGame game, string name) => Assert.True(game.Get<IProfileManager>().ChangeUsername(name));

    private static void Earn(TestGame game, Dictionary<string, int> coins, int amount)
    {
        game.Get<ExchangeManager>().ProcessAtomic([new(ExchangeType.Score, ScoreType.Coin, amount)], 0, 0);
        coins[NameOf(game)] = game.Count(ExchangeType.Score, ScoreType.Coin);
    }
}
