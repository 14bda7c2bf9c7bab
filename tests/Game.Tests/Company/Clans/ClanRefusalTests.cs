/*
 * Checks notices, tooltips and windows when the clan service refuses, is slow or can't be reached,
 * and that a later try still works. RefuseWhenTold installs an interceptor that reads _refusal at
 * each request, so a test sets the code, presses a button, lets some time pass and mostly clears
 * it again before going on. MoveIn puts the player into a first clan with the clan window open;
 * OpenList starts outside any clan with the list of clans on screen. Some tests go round the
 * interceptor and hand an error straight to the handler or delay the answers.
 */
using BrindleCove.Framework.Backend.Clans;
using BrindleCove.Framework.Backend.Client;
using BrindleCove.Framework.Backend.Connection;
using BrindleCove.Framework.Backend.Transport;
using BrindleCove.Framework.Ui.Loading;
using BrindleCove.Framework.Ui.Notices;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Common.Company;
using BrindleCove.Game.Company.Clans;
using BrindleCove.Game.Company.Clans.News;
using BrindleCove.Game.Company.Clans.Popup.Home;
using BrindleCove.Game.Company.Clans.Popup.Members;
using BrindleCove.Game.Company.Clans.Popup.Notices;
using BrindleCove.Game.Company.Clans.Popup.Search;
using BrindleCove.Game.Company.Clans.Popup.Talk;
using BrindleCove.Game.Company.Clans.Search;
using BrindleCove.Game.Economy.Levels;
using BrindleCove.Game.Economy.Rewards.Popup;
using BrindleCove.Game.Tests.Bank;
using BrindleCove.Support.Headless;
using static BrindleCove.Game.Tests.Company.Clans.NewNeighbour;

namespace BrindleCove.Game.Tests.Company.Clans;

/// <summary>What the player sees when the clan service says no, or says nothing yet. The next try finds all as it was.</summary>
public sealed class ClanRefusalTests
{
    /// <summary>
    /// The code to refuse with; empty means that nothing is refused. The test framework makes a new
    /// object for each test, so each starts with it empty.
    /// </summary>
    private string _refusal = "";

    [Fact]
    public void Energy_that_couldnt_be_given_or_taken_waits_for_the_next_try()
    {
        // First the player helps somebody else and gets a gift, then collects what neighbours gave
        // them. Both go through the same Try: refused once, then repeated.
        using var game = ClanGame.Start(RefuseWhenTold);
        var other = new OtherPlayer(game, "open");
        MoveIn(game, other.Clan);
        other.AskForEnergy();
        Try(isOwn: false, expected: 5);

        game.Do(game.Clans.LeaveClan);
        // The other player's clan has done its part. Here neighbours answer the player's own
        // request, given time.
        game.JoinClan(ClanGame.LanternRow);
        game.Do(game.Help.CreateLifeRequest);
        game.Seconds(600);
        game.Get<PopupManager>().HideActivePopups();
        game.Seconds(1);
        game.Get<PopupManager>().Show(new ClanPopupData(ClanTab.Chat));
        game.Seconds(1);
        game.Tap("RequestFilterToggle"); // or what others say would push it out of sight
        Try(isOwn: true, expected: 35);

        // The expected number is the whole energy afterwards, not the gain. The local Ready finds
        // a row whose button can be pressed: one with a gift on it for somebody else's request,
        // one without for the player's own. It looks afresh at each call, since rows may be
        // replaced when the window closes and opens again.
        void Try(bool isOwn, int expected)
        {
            game.RunUntil(() => Ready() != null, 7200); // neighbours take their time
            var before = game.Energy;
            // Set just for this one press. It is cleared before the notice is accepted, so the
            // second try gets through.
            _refusal = "forbidden";
            Ready()!.Deed.Button.OnSubmit();
            game.Seconds(2);
            _refusal = "";
            Popup<ConfirmationPopup>(game)!.AcceptButton!.OnSubmit(); // they are told
            game.Seconds(1);
            // A refused press must neither give nor take anything.
            Assert.Equal(before, game.Energy);
            if (Popup<ClanPopup>(game) == null) game.Tap("ClanButton"); // it has closed behind the notice
            game.RunUntil(() => Ready() != null);
            Ready()!.Deed.Button.OnSubmit();
            game.Seconds(3);
            Assert.Equal(expected, game.Energy);

            // Neighbours may ask for some meanwhile; only helping brings a gift
            ClanChatHelpItem? Ready() => Rows<ClanChatHelpItem>()
                .Find(row => row.Deed.Button.Object.ActiveInHierarchy && row.Deed.Gift.ActiveSelf != isOwn);
        }
    }

    [Fact]
    public void News_bring_their_gift_at_a_tap_and_ones_own_are_seen_too()
    {
        using var game = ClanGame.Start();
        var other = new OtherPlayer(game, "open");
        MoveIn(game, other.Clan);
        other.TellLevelUp();
        // The player's own news come by a signal in the game, the other's through the backend.
        // Both have to show up as rows, each of its own kind.
        game.Get<SignalBus>().Fire(new ClanRewardableActionSignal((int)ClanRewardableActionType.LevelUp));
        game.RunUntil(() => Rows<ClanChatRewardActionItem>().Count == 1 && Rows<ClanChatSelfRewardableActionItem>().Count == 1, 60);
        Assert.NotEmpty(Rows<ClanChatSelfRewardableActionItem>().Single().Message.Text);
        var deed = Rows<ClanChatRewardActionItem>().Single().Deed;
        // Pressed twice on purpose: the energy must end at 5, so the second press brings no second
        // gift.
        deed.Button.OnSubmit();
        deed.Button.OnSubmit();
        game.Seconds(3);
        Assert.Equal((5, true), (game.Energy, deed.DoneText.Object.ActiveInHierarchy));
        // Starts over to see that the gift was kept and isn't given again.
        game.Kill();
        game.OpenClan();
        Assert.Equal(5, game.Energy);
        Assert.Empty(game.Errors);
    }

    [Theory]
    [InlineData("clan-is-full", true)]
    [InlineData("already-have-clan", false)] // the list of others is no use to them
    public void Whom_a_clan_refuses_is_told_why(string refusal, bool staysInList)
    {
        using var game = OpenList();
        foreach (var (join, button) in ((ClanJoinMethods, string)[])
            [(ClanJoinMethods.ByRequest, "ApplyButton"), (ClanJoinMethods.Open, "JoinButton")])
        {
            // After "already-have-clan" the window has closed, so the second round has to open it
            // again. After "clan-is-full" it is still there.
            if (Popup<ClanEnterPopup>(game) == null) game.Get<PopupManager>().Show(new ClanEnterPopupData(joinTabEnabled: true));
            game.Seconds(1);
            var list = Scenes.All<ClanJoinTab>().Single().Scroll;
            var all = list.Items;
            // Buttons are tapped by name, so only one clan is left in the list. A full one won't
            // do, as it is the service that has to refuse.
            list.SetItems([all.First(entry => entry.Clan.JoinMethod == join && !entry.Clan.IsFull)]);
            game.Frames(2);
            _refusal = refusal;
            game.Tap(button);
            game.Seconds(2);
            _refusal = "";
            // The key is made of the code, for instance "clan-error-clan-is-full".
            Assert.Equal($"clan-error-{refusal}", Popup<ConfirmationPopup>(game)!.InformationLabel.localizationKey);
            Popup<ConfirmationPopup>(game)!.AcceptButton!.OnSubmit();
            game.Seconds(1);
            Assert.Equal((false, staysInList), (game.Clans.HasClan, Popup<ClanEnterPopup>(game) != null));
            // Without the whole list back, the second round would look for a clan of the other
            // kind among the single one left, and First would throw.
            if (staysInList) list.SetItems(all);
        }
    }

    /// <summary>It tells makers where game and backend disagree.</summary>
    [Theory]
    [InlineData(ClanJoinMethods.Open)]
    [InlineData(ClanJoinMethods.ByRequest)]
    public void The_log_names_the_window_from_which_one_went_to_a_second_clan(ClanJoinMethods joinMethod)
    {
        using var game = OpenList();
        // Added before the first try, so it holds the records of both tries.
        var log = RecordingLogger.Add(isMain: false);
        var list = Scenes.All<ClanJoinTab>().Single().Scroll;
        var entry = list.Items.First(entry => entry.Clan.JoinMethod == joinMethod && !entry.Clan.IsFull);
        list.SetItems([entry]);
        game.Frames(2);
        // Stays set to the end, so the try from the info window is refused as well.
        _refusal = "already-have-clan";
        game.Tap(joinMethod == ClanJoinMethods.Open ? "JoinButton" : "ApplyButton");
        AssertNamed(nameof(ClanJoinTabItem));

        game.Get<PopupManager>().HideActivePopups();
        game.Seconds(1);
        // The same clan once more, this time from its own window, so the log has to name another
        // caller.
        game.Get<PopupManager>().Show(new ClanClubInfoPopupData(entry.Clan));
        game.Seconds(1);
        var window = Popup<ClanClubInfoPopup>(game)!;
        (joinMethod == ClanJoinMethods.Open ? window.JoinButton : window.RequestToJoinButton).OnSubmit();
        AssertNamed(nameof(ClanClubInfoPopup));

        void AssertNamed(string caller)
        {
            game.Seconds(2);
            // Takes what stands before the first dot of each source, so "A.B" gives "A".
            var sources = log.Dev("already-have-clan RestoreError").Select(record => record.Source.Split('.')[0]).ToList();
            Assert.NotEmpty(sources);
            // Records of the first try are still in the log at the second, so only the last one
            // tells who called just now.
            Assert.Equal(caller, sources[^1]);
        }
    }

    /// <summary>
    /// The status decides, and for 401 the connection too: online the clans aren't available,
    /// offline there is no connection. The words alone decide nothing, as "bad-words" comes with
    /// both 500 and 403 and leads to different windows.
    /// </summary>
    [Theory]
    [InlineData(StatusCodes.NetworkError, "", nameof(NoConnectionPopup))]
    [InlineData(StatusCodes.Abort, "", nameof(NoConnectionPopup))]
    [InlineData(StatusCodes.BatchError, "", nameof(ClanNotAvailablePopup))]
    [InlineData(500, "bad-words", nameof(ClanNotAvailablePopup))]
    [InlineData(401, "", nameof(ClanNotAvailablePopup))]
    [InlineData(401, "", nameof(NoConnectionPopup), false)]
    [InlineData(403, "bad-words", nameof(ConfirmationPopup))]
    public void Whose_fault_it_is_is_said(int status, string message, string notice, bool isOnline = true)
    {
        using var game = NewNeighbour.Start();
        game.IsOnline = isOnline;
        // Read from the left: whether the internet is reached is compared with isOnline. The
        // handler may only be asked once the ConnectionManager has noticed the change.
        game.RunUntil(() => game.Get<ConnectionManager>().InternetStatus == InternetReachability.Internet == isOnline, 60);
        // The error is made by hand, so no request has to fail for it.
        game.Get<ClanErrorHandler>().Handle(new ApiException(status, message, null));
        game.Seconds(1);
        Assert.True(game.Get<PopupManager>().IsOpen(notice));
    }

    [Fact]
    public void Who_looks_at_another_clan_leaves_theirs_only_for_one_that_takes_them()
    {
        // The first has room for the player, the second is full.
        const int LongBreakfast = 2, HarbourChoir = 19;
        using var game = ClanGame.Start(RefuseWhenTold);
        game.Get<IProfileManager>().ChangeUsername("Juno");
        MoveIn(game, ClanGame.LanternRow);
        game.Press(Key.Escape);
        game.Seconds(1);
        // No question about leaving comes up here, so Agree isn't called; a tooltip is the whole
        // answer.
        Look(HarbourChoir).JoinButton.OnSubmit();
        Assert.True(game.Get<TooltipComponent>().IsShowing); // there is no chair
        game.Press(Key.Escape);
        game.Seconds(1);

        Look(LongBreakfast).JoinButton.OnSubmit();
        Agree();
        // Having agreed, the player goes straight from one clan to the other.
        game.RunUntil(() => game.Clans.ActiveClanID == LongBreakfast);
        game.Seconds(3);
        game.Get<PopupManager>().HideActivePopups();
        game.Seconds(1);

        Look(ClanGame.GoatParliament).RequestToJoinButton.OnSubmit();
        Agree();
        game.RunUntil(() => game.Clans.CachedUserClanJoinRequests.Count == 1);
        game.Seconds(1);
        // A clan that takes members by request doesn't let them in at once: after agreeing they
        // have left the old one, are in none, and have one request waiting.
        Assert.Equal((false, null), (game.Clans.HasClan, Popup<ClanClubInfoPopup>(game)));
        Assert.Empty(game.Errors);

        // Fetches the clan from the directory and shows its window, so the buttons work on what
        // the backend says just then.
        ClanClubInfoPopup Look(int clan)
        {
            var data = game.Ask<ClanData>((callback, error) => game.Get<ClanDirectory>().GetClanInfo(clan, callback, error));
            game.Get<PopupManager>().Show(new ClanClubInfoPopupData(data));
            game.Seconds(1);
            return Popup<ClanClubInfoPopup>(game)!;
        }

        // Accepts the question whether to leave the present clan, after a second in which it can
        // open.
        void Agree()
        {
            game.Seconds(1);
            Popup<ClanMemberLeaveConfirmationPopup>(game)!.AcceptButton!.OnSubmit();
        }
    }

    [Fact]
    public void A_search_says_what_it_lacks_and_a_clan_whom_it_takes()
    {
        using var game = OpenList();
        var tab = Scenes.All<ClanJoinTab>().Single();
        // With nothing typed in, a tooltip is all that comes of it.
        tab.SearchButton.OnSubmit();
        Assert.True(game.Get<TooltipComponent>().IsShowing);

        tab.SearchField.Text = "Nobody is called so";
        tab.SearchButton.OnSubmit();
        game.RunUntil(() => tab.Scroll.Items.Count > 0);
        // For a name that nobody has, other clans are listed, and a text says that they are only
        // recommended.
        Assert.True(tab.RecommendedText.ActiveInHierarchy);

        tab.SearchField.Text = "Lantern Row";
        tab.SearchButton.OnSubmit();
        // A name that is found gives just that clan, and the text goes away.
        game.RunUntil(() => tab.Scroll.Items.Count == 1);
        Assert.False(tab.RecommendedText.ActiveInHierarchy);
        // One level too low: the clan asks for 12, and the tooltip has to name that number.
        game.Get<LevelManager>().SetLevel(11);
        game.TapIn("Clan Lantern Row", "JoinButton");
        game.Seconds(1);
        Assert.Contains("12", game.Get<TooltipComponent>().Text.Text, StringComparison.Ordinal);
        Assert.False(game.Clans.HasClan);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Who_asks_for_energy_too_soon_is_told_to_wait()
    {
        using var game = StartInClan();
        game.Tap("RequestButton");
        game.Seconds(1);
        game.Tap("RequestButton");
        game.Seconds(0.5f);
        Assert.True(game.Get<TooltipComponent>().IsShowing);
        // The second tap must not have made another request; the predicate looks at the player's
        // own alone.
        Assert.Single(game.Help.GetActiveClanCounters(), request => request.CreatorId == game.MyId);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Who_knocks_before_the_clan_is_known_gets_in_as_soon_as_it_is()
    {
        // While http is null the interceptor leaves the delay alone, so the first part can set it
        // for all requests. Once it is set, only batches take framesForMany frames and all else
        // takes one.
        var (http, framesForMany) = (default(OrderlyHttp), 1);
        using var game = ClanGame.Start(options => options.Interceptor = request =>
        {
            http?.FramesUnderWay = request.Url.EndsWith("/batch", StringComparison.Ordinal) ? framesForMany : 1;
            return null;
        });
        MoveIn(game, ClanGame.LanternRow);
        game.Press(Key.Escape);
        game.Seconds(1);
        // For the first knock each answer takes 60 frames, and the state of the connection is
        // forgotten, so the clan can't be known yet when the button is tapped.
        game.Loop.Http.FramesUnderWay = 60;
        game.Get<ConnectionManager>().CheckInternetConnection(resetState: true);
        Knock(opens: true);

        // From here on the interceptor sets the delay.
        http = game.Loop.Http;
        // A batch of 60 frames is waited for and the clan opens; at 900 the waiting ends with the
        // notice that clans aren't available.
        foreach (var (frames, opens) in ((int, bool)[])[(60, true), (900, false)])
        {
            framesForMany = frames;
            // Leaving and joining again makes the clan unknown once more without starting a new
            // game.
            game.Do(game.Clans.LeaveClan);
            game.Ask<ClanMember>((callback, error) => game.Clans.JoinAClan(ClanGame.LanternRow, callback, error));
            Knock(opens);
        }

        void Knock(bool opens)
        {
            game.Tap("ClanButton");
            game.Frames(5);
            // Five frames after the tap the answer is still on its way, so the loading panel shows
            // and no window has opened.
            Assert.Equal((true, null), (LoadingPanel.IsLoadingActive, Popup<ClanPopup>(game)));
            game.RunUntil(() => !LoadingPanel.IsLoadingActive);
            // Exactly one of the two windows comes once the loading is over.
            Assert.Equal((opens, !opens), (Popup<ClanPopup>(game) != null, Popup<ClanNotAvailablePopup>(game) != null));
            game.Seconds(1);
            game.Press(Key.Escape);
            game.Seconds(1);
            // Whichever it was, Escape has closed it, so the next knock starts from an empty
            // screen.
            Assert.False(game.Get<PopupManager>().IsAnyPopupOpen());
        }
    }

    /// <summary>They see what is said there, and the basket for a first clan is out of the way.</summary>
    private static void MoveIn(TestGame game, int clan)
    {
        // Only for the first clan in a game, since it waits for the reward. The clan window is
        // left open.
        game.JoinClan(clan);
        game.Tap("ClanButton");
        game.RunUntil(() => Popup<RewardPopup>(game) != null);
        Popup<RewardPopup>(game)!.OnClaimButtonClick();
        game.Seconds(3);
    }

    /// <summary>
    /// The list is shown only once the service is ready. The caller owns the game and has to
    /// dispose of it.
    /// </summary>
    private TestGame OpenList()
    {
        var game = ClanGame.Start(RefuseWhenTold);
        game.Get<IProfileManager>().ChangeUsername("Juno");
        game.RunUntil(() => game.Clans.ServiceState == ServiceState.Ready);
        game.Get<PopupManager>().Show(new ClanEnterPopupData(joinTabEnabled: true));
        game.Seconds(1);
        return game;
    }

    /// <summary>
    /// Refuses only what changes something: GET requests and addresses without "/clans/" pass, as
    /// does everything while _refusal is empty.
    /// </summary>
    private void RefuseWhenTold(TestGameOptions options) => options.Interceptor = request =>
        _refusal == "" || request.Method == "GET" || !request.Url.Contains("/clans/", StringComparison.Ordinal) ? null
            : GatewayAnswer.Refusal(_refusal);
}
