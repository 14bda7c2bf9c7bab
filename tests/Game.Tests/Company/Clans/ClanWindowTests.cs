/*
 * Plays the clan windows in a headless game, from a first knock at the door to leaving again. Each
 * test starts a game of its own and disposes of it at the end; the class has no fields, so nothing
 * passes from one test to the next. A test acts through taps, keys, popups or managers, lets time
 * pass, and then reads what labels, popups and managers say. Seconds lets a fixed span go by,
 * while RunUntil waits for a condition, and where a test ends with RunUntil that wait is its
 * check. Services are looked up through game.Get, neighbours act through an OtherPlayer, and a
 * backend in trouble is played by IsOnline, an Interceptor or FramesUnderWay.
 */
using System.Globalization;
using BrindleCove.Framework.Backend.Client;
using BrindleCove.Framework.Backend.Clock;
using BrindleCove.Framework.Backend.Transport;
using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Notices;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Common.Company;
using BrindleCove.Game.Company.Clans;
using BrindleCove.Game.Company.Clans.Board;
using BrindleCove.Game.Company.Clans.Chat;
using BrindleCove.Game.Company.Clans.Help;
using BrindleCove.Game.Company.Clans.Hud;
using BrindleCove.Game.Company.Clans.Popup.Board;
using BrindleCove.Game.Company.Clans.Popup.Forms;
using BrindleCove.Game.Company.Clans.Popup.Home;
using BrindleCove.Game.Company.Clans.Popup.Members;
using BrindleCove.Game.Company.Clans.Popup.Notices;
using BrindleCove.Game.Company.Clans.Popup.Search;
using BrindleCove.Game.Company.Clans.Popup.Talk;
using BrindleCove.Game.Company.Profile;
using BrindleCove.Game.Economy.Rewards.Popup;
using BrindleCove.Game.Story.Guides;
using BrindleCove.Support.Headless;
using static BrindleCove.Game.Tests.Company.Clans.NewNeighbour;

namespace BrindleCove.Game.Tests.Company.Clans;

/// <summary>A player among neighbours, as they see it: everything here is tapped.</summary>
public sealed class ClanWindowTests
{
    [Fact]
    public void The_longest_name_of_a_clan_stays_in_its_place()
    {
        // M is among the broadest letters of a proportional font, so thirty of them ask for far
        // more room than a usual name of that length.
        var name = new string('M', 30);
        using var game = NewNeighbour.Start();
        game.Get<IProfileManager>().ChangeUsername("Juno");
        _ = new OtherPlayer(game, "open", name);
        Knock(game);
        game.Seconds(1);
        var list = Scenes.All<ClanJoinTab>().Single();
        list.SearchField.Text = name;
        list.SearchButton.OnSubmit();
        // The answer takes a while, and until then the rows of the earlier list may still stand
        // there. Reading row 0 at once could measure another clan's name.
        game.RunUntil(() => Rows<ClanJoinTabItem>().Count == 1);
        AssertFits(Rows<ClanJoinTabItem>()[0].Name);
        Rows<ClanJoinTabItem>()[0].PeakButton.OnSubmit();
        game.Seconds(1);
        AssertFits(Popup<ClanPeakPopup>(game)!.ClanName);
        game.Press(Key.Escape);
        game.Seconds(1);

        game.Tap("JoinButton");
        // Joining brings a reward first, which has to be claimed before the clan's own window can
        // be measured.
        game.RunUntil(() => Popup<RewardPopup>(game) != null);
        Popup<RewardPopup>(game)!.OnClaimButtonClick();
        game.Seconds(3);
        AssertFits(Popup<ClanPopup>(game)!.ClanName);
        game.TapIn(nameof(ClanPopup), "InfoButton");
        game.Seconds(1);
        AssertFits(Popup<ClanClubInfoPopup>(game)!.ClanName);
        game.Press(Key.Escape);
        game.Seconds(1);
        // Shown by its name and not by a button, so this part says only whether the title fits,
        // not who gets to open the popup.
        game.Get<PopupManager>().Show(new PopupData(nameof(ClanEditPopup)));
        game.Seconds(1);
        AssertFits(Popup<ClanEditPopup>(game)!.Title);

        // The text is compared first because a shortened name would fit without any trouble. The
        // lower bound of 1 catches a label that has drawn nothing, and the 0.1 leaves room for
        // rounding.
        void AssertFits(Label label)
        {
            Assert.Equal(name, label.Text);
            Assert.InRange(label.DrawnSize.X, 1, label.Rect().Rect.Width + 0.1f);
        }
    }

    /// <summary>
    /// Both buttons ask the backend for a list, so both have to tell a missing answer from an empty
    /// one.
    /// </summary>
    [Theory]
    [InlineData("RefreshButton")]
    [InlineData("SearchButton")]
    public void A_search_that_nobody_answers_hasnt_found_that_there_is_no_club(string button)
    {
        using var game = NewNeighbour.Start();
        game.Get<IProfileManager>().ChangeUsername("Juno");
        Knock(game);
        game.Seconds(1);
        var list = Scenes.All<ClanJoinTab>().Single();
        list.SearchField.Text = "Lantern Row";
        // The connection goes only after the list has opened, so that it is the search that fails
        // and not the way into the window.
        game.IsOnline = false;
        game.Tap(button);
        game.RunUntil(() => list.Remark.Object.ActiveInHierarchy, 60);
        Assert.Equal("No connection", list.Remark.Object.Get<Label>()!.Text);
    }

    [Fact]
    public void Who_closes_the_house_before_it_stands_isnt_looked_after_any_longer()
    {
        using var game = StartInClan();
        game.Press(Key.Escape);
        // The house is closed 0, 1, 2, 3 and 4 frames after it was shown, so that the closing
        // meets its opening at different stages. Any step of the opening that still runs
        // afterwards has to notice that the house is gone.
        for (var frames = 0; frames < 5; frames++)
        {
            game.RunUntil(() => !game.Get<PopupManager>().IsAnyPopupOpen());
            var house = game.Get<PopupManager>().Show(new ClanPopupData())!;
            game.Frames(frames);
            game.Get<PopupManager>().Hide(house);
            // Two seconds give late steps of the opening time to do their harm. A window that set
            // its own period after being hidden would leave something other than UsualCheckPeriod
            // behind, and nobody would set it back.
            game.Seconds(2);
            Assert.Equal(IMessageManager.UsualCheckPeriod, game.Get<IMessageManager>().CheckMessagePeriod);
        }

        Assert.Empty(game.Errors);
    }

    [Fact]
    public void A_clan_opens_as_soon_as_a_busy_machine_has_time_for_it()
    {
        var isBusy = false;
        // The lambda reads isBusy anew at each request, so changing the variable below changes the
        // backend in the middle of the game. Only addresses ending in /batch fail; with null the
        // request takes its usual way.
        using var game = NewNeighbour.Start(options => options.Interceptor = request =>
            isBusy && request.Url.EndsWith("/batch", StringComparison.Ordinal) ? OrderlyHttp.Unreachable : null);
        game.RunUntil(() => game.Get<ClanManager>().ServiceState == ServiceState.Ready);
        // Busy only once the clan service is ready, as the start isn't what is tested. Joining has
        // to succeed while /batch fails, or HasClan would never come true here.
        isBusy = true;
        game.Get<ClanManager>().JoinAClan(ClanGame.LanternRow, _ => { }, error => throw error);
        game.RunUntil(() => game.Get<ClanManager>().HasClan);
        // Long enough for many attempts to fail. A pause between attempts that had grown meanwhile
        // mustn't hold up the window, which has only 2 seconds once the tap is made.
        game.Seconds(50);
        isBusy = false;
        game.Tap("ClanButton");
        game.RunUntil(() => Popup<ClanPopup>(game) != null, 2);
    }

    [Fact]
    public void How_many_are_at_home_has_a_place_only_once_it_is_known()
    {
        using var game = StartInClan();
        game.Press(Key.Escape);
        game.RunUntil(() => !game.Get<PopupManager>().IsAnyPopupOpen());
        // No frame passes between Show and the next line, so the number can't be known yet and its
        // label has to be hidden. A house that was already open would have had time to learn it,
        // which is why that one is closed first.
        var house = (ClanPopup)game.Get<PopupManager>().Show(new ClanPopupData())!;
        Assert.False(house.ChatToogleOnlineMemberCountText.Object.ActiveInHierarchy);
        game.RunUntil(() => house.ChatToogleOnlineMemberCountText.Object.ActiveInHierarchy);
        Assert.EndsWith(" at home", house.ChatToogleOnlineMemberCountText.Text);
    }

    [Fact]
    public void Escape_closes_what_can_be_done_to_a_neighbour_before_the_house()
    {
        using var game = StartInClan();
        Popup<ClanPopup>(game)!.Tabs.Chosen = (int)ClanTab.Members;
        game.RunUntil(() => Rows<ClanMemberItem>().Count > 1);
        // Not every row has its edit button active, so the first that has one is taken. More than
        // one row is awaited above, since a single one might be the player's own.
        Rows<ClanMemberItem>().First(row => row.EditButton.Object.ActiveSelf).EditButton.OnSubmit();
        game.Seconds(1);
        Assert.True(game.IsShown("clan.menu.mute"));
        // One Escape closes one layer: after the first the menu is gone and the house still open,
        // after the second both are gone. The menu is checked both times, so it can't come back
        // with the second.
        foreach (var isHouseOpen in (bool[])[true, false])
        {
            game.Press(Key.Escape);
            game.Seconds(1);
            Assert.Equal((false, isHouseOpen), (game.IsShown("clan.menu.mute"), Popup<ClanPopup>(game) != null));
        }
    }

    [Fact]
    public void Whoever_is_given_a_key_while_they_look_at_their_neighbours_sees_what_it_opens()
    {
        using var game = ClanGame.Start();
        var other = LookAtFounder(game);
        // The rank goes up and down again while the same tab stays open, so row and badge have to
        // follow without being opened anew. For Moderator both must be there, for User neither;
        // waiting for just one of them would miss a half-done change.
        foreach (var rank in (ClanMemberType[])[ClanMemberType.Moderator, ClanMemberType.User])
        {
            other.SetRank((int)rank);
            var hasKey = rank == ClanMemberType.Moderator;
            game.RunUntil(() => Scenes.First<ClanMyClubTab>()!.ToggleRow.ActiveInHierarchy == hasKey
                && Rows<ClanMemberItem>().Exists(row => row.ModeratorBadge.ActiveSelf) == hasKey);
        }
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Leaving_is_asked_for_and_leads_back_to_the_list()
    {
        using var game = StartInClan();
        game.TapIn(nameof(ClanPopup), "InfoButton");
        game.Seconds(1);
        game.Tap("LeaveButton");
        game.Seconds(1);
        var question = Popup<ClanMemberLeaveConfirmationPopup>(game)!;
        Assert.Equal(ButtonColor.Red, ((BrindleCove.Framework.Ui.Buttons.VelButton)question.AcceptButton!).Face().Color);
        question.AcceptButton!.OnSubmit();
        game.RunUntil(() => Popup<ClanEnterPopup>(game) != null);
        // The list is there before the old windows have surely gone, so they get a second to
        // close. The check below joins three conditions, and any one of them fails it: still
        // having a clan, the clan's window, or its info popup.
        game.Seconds(1);
        Assert.False(game.Get<ClanManager>().HasClan || Popup<ClanPopup>(game) != null || Popup<ClanClubInfoPopup>(game) != null);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Without_the_backend_the_island_goes_on()
    {
        using var game = StartInClan();
        game.IsOnline = false;
        game.Seconds(20);
        var field = Scenes.All<ClanChatTab>().Single();
        field.MessageField.Text = "Hello?";
        field.SendMessageButton.OnSubmit();
        game.RunUntil(() => Popup<NoConnectionPopup>(game) != null, 60);
        // What couldn't be sent stays in the field, so that nobody has to type it again.
        Assert.Equal("Hello?", field.MessageField.Text);
        game.Seconds(1);
        game.Press(Key.Enter); // answers the notice, and doesn't send the line again
        game.Seconds(2);
        // The notice has to be gone here, or the last check would find the old one instead of the
        // one that the tap on the button brings.
        Assert.Null(Popup<NoConnectionPopup>(game));
        game.Tap("ClanButton");
        game.Seconds(2);
        Assert.NotNull(Popup<NoConnectionPopup>(game));
    }

    [Fact]
    public void The_number_on_the_button_stays_while_lent_energy_waits()
    {
        using var game = StartInClan();
        game.Tap("RequestButton");
        game.Seconds(1);
        game.Press(Key.Escape);

        // It is filled while they play, and nobody has opened the window since.
        game.CloseFor(60);
        game.Minimize(30_000);
        game.Seconds(90);
        AssertNumber();

        // Nobody says anything new right after a start.
        game.CloseFor(60);
        game.Seconds(1);
        AssertNumber();

        var (news, help) = (game.Get<ClanNews>(), game.Get<ClanHelpManager>());
        game.Get<PopupManager>().Show(new ClanPopupData());
        game.Seconds(5);
        var talk = Scenes.All<ClanChatList>().Single().ChatScroll;
        Assert.NotNull(talk.CellOf(talk.Items.Count - 1)); // it begins with the newest, however old their request is
        game.Press(Key.Escape);
        game.Seconds(1);
        // Others may have lent something too, so the count is compared with itself: taking the one
        // filled request makes it smaller by exactly one. Single also demands that the player has
        // one request and no more.
        var lent = news.CountLent();
        Assert.True(Scenes.All<ClanArea>().Single().NotifText.Object.ActiveInHierarchy);
        game.Ask<ExchangeData>((callback, error) => help.AcceptEnergyRequest(
            help.GetActiveClanCounters().Single(request => request.CreatorId == game.MyId), callback, () => error(new(0, "", null))));
        Assert.Equal(lent - 1, news.CountLent());

        void AssertNumber()
        {
            // The label may show less than the news counts but never more, and never 0: with a
            // count of 3, the numbers 1 to 3 pass.
            var (number, count) = (Scenes.All<ClanArea>().Single().NotifText, game.Get<ClanNews>().Count(0, 0));
            Assert.True(number.Object.ActiveInHierarchy);
            Assert.InRange(int.Parse(number.Text, CultureInfo.InvariantCulture), 1, count);
        }
    }

    /// <summary>Only two live there, and nobody who is made up speaks.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)] // they have been there with a game that noted how much they saw
    public void What_they_have_seen_and_left_is_no_news_at_the_next_start_but_what_comes_later_is(bool wasFormerGame)
    {
        using var game = NewNeighbour.Start();
        var other = LookAtFounder(game);
        other.AskForEnergy();
        game.RunUntil(() => Left() == 1, 60);
        game.Press(Key.Escape);
        game.Seconds(1);
        // Puts the preferences into the state such a game leaves behind: a time and a number are
        // noted, but no last seen message. It is done after the window has closed and before the
        // game does, so that the next start finds them.
        if (wasFormerGame)
        {
            game.Get<PlayerPreferences>().Set("ClanLastMessageTimePlayerPrefKey", Timestamp.GetServerTimeInSeconds());
            game.Get<PlayerPreferences>().Set("Brc.SeenClanNews", 2);
            game.Get<PlayerPreferences>().Delete("Brc.SeenClanMessage");
        }

        // The game comes back without entering, so that the slow backend is in place before the
        // first requests of the entry go out.
        game.CloseFor(1, enters: false);
        game.Loop.Http.FramesUnderWay = 10; // the backend has a lot to do
        game.Enter();
        game.RunUntil(() => game.Get<ClanChatManager>().IsChatReady());
        game.Seconds(5);
        Assert.Equal((1, false), (Left(), HasNews(game))); // it still waits

        game.Loop.Http.FramesUnderWay = 1;
        other.Say("Low tide today.");
        game.RunUntil(() => HasNews(game), 60);
        // 172,800 seconds are two days. With the request gone, only the unseen message can still
        // be news, so this shows that it outlasts a restart.
        game.CloseFor(172_800); // his request is gone by now
        game.RunUntil(() => game.Get<ClanChatManager>().IsChatReady());
        game.Seconds(1);
        Assert.True(HasNews(game));

        int Left() => game.Get<ClanNews>().Count(0, 0);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void After_a_clock_that_was_ahead_only_what_comes_then_is_news(bool hasAsked)
    {
        // Three days in seconds. What is seen in that time may be noted with a time that still
        // lies ahead once the clock is right again.
        const int Ahead = 259_200;
        using var game = NewNeighbour.Start();
        var other = LookAtFounder(game);
        game.CloseFor(Ahead);
        game.AnswerGreetings();
        game.Tap("ClanButton");
        other.Say("Low tide today.");
        if (hasAsked) other.AskForEnergy();
        game.Seconds(300); // until nobody answers any more
        game.Get<PopupManager>().Hide(Popup<ClanPopup>(game)!);
        game.Seconds(1);

        // 60 - 259,200 is -259,140: the clock goes back, and the two closings together move it on
        // by just one minute.
        game.CloseFor(60 - Ahead);
        game.RunUntil(() => game.Get<ClanChatManager>().IsChatReady());
        game.Seconds(5);
        Assert.False(HasNews(game));
        // With hasAsked a new message has to count as news, without it a first request for energy.
        // So both kinds are tried against what was noted while the clock was ahead.
        if (hasAsked) other.Say("High tide today.");
        else other.AskForEnergy();
        game.RunUntil(() => HasNews(game), 120);
    }

    [Fact]
    public void Neighbours_who_couldnt_be_read_are_there_at_the_next_look()
    {
        var isBusy = false;
        using var game = StartInClan(options => options.Interceptor = request =>
            isBusy && request.Url.Contains("/members", StringComparison.Ordinal) ? OrderlyHttp.Unreachable : null);
        var tabs = Popup<ClanPopup>(game)!.Tabs;
        game.Seconds(11); // what was heard a moment ago would do
        isBusy = true;
        tabs.Chosen = (int)ClanTab.Members;
        game.RunUntil(() => Rows<ClanMyClubTabMembers>().Exists(list => list.NoConnection.ActiveSelf), 60);
        isBusy = false;
        // Leaving the tab and coming back is the next look. The backend answers again before that,
        // so the failed attempt mustn't be kept as the answer.
        tabs.Chosen = (int)ClanTab.Chat;
        game.Seconds(1);
        tabs.Chosen = (int)ClanTab.Members;
        game.RunUntil(() => Rows<ClanMemberItem>().Count > 0);
    }

    [Fact]
    public void Whoever_calls_others_from_their_club_says_to_which_game()
    {
        using var game = StartInClan();
        Popup<ClanPopup>(game)!.Tabs.Chosen = (int)ClanTab.Members;
        game.Seconds(1);
        game.Tap("ShareButton");
        // Only the beginning is compared, as what follows isn't this test's matter. The tooltip
        // tells the player that something happened, since a clipboard shows nothing by itself.
        Assert.StartsWith("Brindle Cove: ", game.Loop.Window.Clipboard, StringComparison.Ordinal);
        Assert.True(game.Get<TooltipComponent>().IsShowing);
    }

    [Fact]
    public void Neighbours_are_called_as_the_players_new_language_has_it()
    {
        using var game = StartInClan();
        game.Press(Key.Escape);
        game.Get<LocalizationManager>().ChangeLanguage("de");
        game.Seconds(70); // the backend has heard of it
        // Taken after the change of language but before the window opens: the task still has its
        // old name here, and opening the board has to bring the new one. Read any later, it would
        // equal the name it is compared with.
        var before = game.Get<ClanBoard>().Task!.Name;
        game.Get<PopupManager>().Show(new ClanPopupData(ClanTab.Board));
        game.Seconds(2);
        Assert.Equal("Laternenzeile", Popup<ClanPopup>(game)!.ClanName.Text);
        Assert.NotEqual(before, game.Get<ClanBoard>().Task!.Name);
        Assert.Equal(game.Get<ClanBoard>().Task!.Name, Scenes.First<ClanBoardTab>()!.TaskName.Text);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void An_answer_that_comes_too_late_disturbs_nothing_that_is_asked_meanwhile()
    {
        using var game = StartInClan();
        var (wait, popups) = (game.Get<ClanWait>(), game.Get<PopupManager>());
        var late = wait.Begin();
        game.RunUntil(() => popups.IsOpen<ConfirmationPopup>(), maxSeconds: 60); // there is none
        game.Press(Key.Escape);
        game.Seconds(1);

        var next = wait.Begin();
        game.Seconds(1);
        // The first wait ran out long ago, yet its answer now comes as a success and as a failure.
        // Neither may close the load popup, which belongs to the second wait by now.
        late.End();
        late.Fail(new ApiException(StatusCodes.NetworkError, "", null));
        game.Seconds(1);
        Assert.True(popups.IsOpen<ClanLoadPopup>());
        next.End();
        game.Seconds(1);
        // Looked at again after the second wait has ended, in case the late failure had only been
        // waiting for its turn to show a notice.
        Assert.False(popups.IsOpen<ClanLoadPopup>() || popups.IsOpen<NoConnectionPopup>());
    }

    [Fact]
    public void The_picture_on_the_board_leads_to_the_work()
    {
        using var game = StartInClan();
        Popup<ClanPopup>(game)!.Tabs.Chosen = (int)ClanTab.Board;
        game.RunUntil(() => game.Get<ClanDeeds>().Task != null);
        game.Tap("FindButton");
        // Depending on the task, the way to it is shown by a picture or told by a tooltip, and
        // either will do. The house has to close, or it would stand in front of what is shown.
        game.RunUntil(() => game.Get<GuidePictures>().IsAnyShown || game.Get<TooltipComponent>().IsShowing);
        Assert.Null(Popup<ClanPopup>(game));
        Assert.Empty(game.Errors);
    }
}
