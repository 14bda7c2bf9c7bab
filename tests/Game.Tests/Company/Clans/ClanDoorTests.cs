/*
 * Drives a running game through its popups, buttons and managers, and checks how a player comes
 * into a clan, is invited, asks, leaves or is kept out. Each test starts a game of its own and
 * disposes of it at the end, so nothing carries over from one to the next. Within a test the order
 * counts: an action is followed by Seconds, Frames or RunUntil, which let the game work it off
 * before the check. Tests that aren't about the name set "Juno" beforehand where the question for
 * it would get in the way. Several restart the same game with Kill or CloseFor to see what
 * outlives a start.
 */
using BrindleCove.Framework.Backend.Clans;
using BrindleCove.Framework.Backend.Client;
using BrindleCove.Framework.Content.Configuration;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Notices;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Common.Company;
using BrindleCove.Game.Company.Clans;
using BrindleCove.Game.Company.Clans.Chat;
using BrindleCove.Game.Company.Clans.Help;
using BrindleCove.Game.Company.Clans.Hud;
using BrindleCove.Game.Company.Clans.Popup.Forms;
using BrindleCove.Game.Company.Clans.Popup.Home;
using BrindleCove.Game.Company.Clans.Popup.Notices;
using BrindleCove.Game.Company.Clans.Popup.Search;
using BrindleCove.Game.Company.Profile;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Economy.Levels;
using BrindleCove.Game.Economy.Rewards.Popup;
using BrindleCove.Game.Shop.Bank.Popup;
using BrindleCove.Game.Story.Guides;
using BrindleCove.Game.Tests.Bank;
using BrindleCove.Support.Headless;
using static BrindleCove.Game.Tests.Company.Clans.NewNeighbour;

namespace BrindleCove.Game.Tests.Company.Clans;

/// <summary>How a player finds neighbours, and which doors stay shut.</summary>
public sealed class ClanDoorTests
{
    [Fact]
    public void One_hears_the_coins_for_a_clan_but_not_those_for_another_name()
    {
        using var game = NewNeighbour.Start();
        var ears = new Ears(game.Loop);
        game.Get<IProfileManager>().ChangeUsername("Juno");
        // A fixed purse, set before the form opens, so that the purchase doesn't hang on what a
        // new player happens to own.
        game.Get<InventoryManager>().SetValue(ExchangeType.Score, ScoreType.Coin, 800);
        game.Get<PopupManager>().Show(new ClanEnterPopupData(joinTabEnabled: false));
        Assert.True(IsHeard("Odd Socks", () => Scenes.All<ClanCreateTab>().Single().CreateButton));
        game.Get<PopupManager>().Show(new PopupData(nameof(ClanEditPopup)));
        Assert.False(IsHeard("Odder Socks", () => Popup<ClanEditPopup>(game)!.PaidUpdateButton));

        // Types a name, submits and tells whether the purchase sound came. The button is passed as
        // a function because it is looked up after the first wait, when its popup stands.
        bool IsHeard(string name, Func<VelButton> button)
        {
            game.Seconds(1);
            Scenes.All<ClanForm>().Single().NameInputField.Text = name;
            // Empties what was heard so far, or the sound of an earlier step would count for this
            // one.
            ears.TakeHeard();
            button().OnSubmit();
            // Waits for the new name to arrive, so silence after the second call means a change of
            // name that went through without the sound, not one that failed.
            game.RunUntil(() => game.Get<ClanManager>().CachedClanData?.Name == name);
            game.Seconds(1);
            return ears.TakeHeard().Contains("itemPurchase");
        }
    }

    /// <summary>
    /// The game is killed while the reward popup stands, at once or five seconds later. In both
    /// cases exactly 100 coins must have come in the end: none lost, and none given twice.
    /// </summary>
    [Theory]
    [InlineData(0)] // neither the gift nor that it was given has reached the disk
    [InlineData(5)]
    public void Somebody_is_invited_finds_neighbours_and_gets_one_basket(int secondsToKill)
    {
        using var game = NewNeighbour.Start(options => options.IsInvited = true);
        game.RunUntil(() => Popup<ClanJoinPopup>(game) != null);
        Popup<ClanJoinPopup>(game)!.AcceptButton!.OnSubmit();
        game.Seconds(1);
        var name = Popup<NameEditPopup>(game)!; // others will see them
        name.Name.Field.Text = "Juno";
        name.AcceptButton!.OnSubmit();
        game.Seconds(1);
        Assert.NotNull(Popup<ClanEnterPopup>(game));

        // Counted after the invitation and the naming but before joining, so the difference of 100
        // is the basket's alone.
        var coins = game.Count(ExchangeType.Score, Coin);
        game.TapIn("Clan Lantern Row", "JoinButton");
        game.RunUntil(() => Popup<RewardPopup>(game) != null);
        game.Seconds(secondsToKill);
        game.Kill();
        game.Tap("ClanButton");
        game.Seconds(2);
        Assert.NotNull(Popup<ClanPopup>(game));
        // The popup may or may not come back after the kill. If it doesn't, the claim is skipped
        // and the coins must be there already.
        Popup<RewardPopup>(game)?.OnClaimButtonClick();
        game.Seconds(3);
        Assert.Equal(coins + 100, game.Count(ExchangeType.Score, Coin));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Whoever_looks_round_as_the_basket_comes_still_sees_it()
    {
        using var game = NewNeighbour.Start();
        game.Get<IProfileManager>().ChangeUsername("Juno");
        Knock(game);
        game.Seconds(1);
        game.TapIn("Clan Lantern Row", "JoinButton");
        game.RunUntil(() => Popup<RewardPopup>(game) != null);
        game.Seconds(1);
        // A tap near the corner, away from the basket, must not close the popup.
        game.Loop.Finger.Tap(new(30, 30));
        game.Seconds(1);
        Assert.NotNull(Popup<RewardPopup>(game));
    }

    /// <summary>Their open requests are only known when the list stands already, and then it is drawn anew.</summary>
    [Fact]
    public void Whoever_is_asked_for_a_name_first_joins_the_clan_that_they_have_chosen()
    {
        using var game = NewNeighbour.Start();
        game.Get<PopupManager>().Show(new ClanEnterPopupData(joinTabEnabled: true));
        game.Seconds(1);
        game.TapIn("Clan Lantern Row", "JoinButton");
        game.Seconds(1);
        // Setting the list's own items again draws its rows anew while the question for the name
        // is still open. The join must therefore remember the clan itself and not depend on the
        // row that was tapped.
        var list = Scenes.All<ClanJoinTab>().Single().Scroll;
        list.SetItems(list.Items);
        var name = Popup<NameEditPopup>(game)!;
        name.Name.Field.Text = "Juno";
        name.AcceptButton!.OnSubmit();
        game.RunUntil(() => game.Get<ClanManager>().HasClan);
        Assert.Equal("Lantern Row", game.Get<ClanManager>().CachedClanData!.Name);

        var talk = game.Get<ClanMessageBox>(); // two greet them by it within half a minute
        // The player's own lines are left out, so the name must come from somebody else. A line
        // without text compares null with true and doesn't count.
        game.RunUntil(() => talk.GetMessages().Any(line => line.senderId != game.MyId
            && ((WispClanChatMessage)line.Message).message?.Contains("Juno", StringComparison.Ordinal) == true), maxSeconds: 30);
    }

    [Fact]
    public void The_bank_leads_from_the_form_for_a_new_clan_to_those_that_there_are()
    {
        using var game = NewNeighbour.Start(options => (options.Level, options.WantsGemOffers) = (15, true));
        game.Get<PopupManager>().Show(new ClanEnterPopupData(joinTabEnabled: false));
        game.Seconds(1);
        Scenes.All<ClanForm>().Single().NameInputField.Text = "Odd Socks";
        // Emptied after the form has opened, so that pressing the create button leads to the bank
        // instead of founding the clan.
        game.Get<InventoryManager>().SetValue(ExchangeType.Score, Coin, 0);
        game.Tap("CreateButton");
        game.Seconds(1);
        Popup<BankPopup>(game)!.SetTab(ScoreType.Energy);
        game.Seconds(1);
        Scenes.First<BankEnergyArea>()!.AskFriendsButton.OnSubmit();
        game.Seconds(2);
        // The popup was first opened on the form for a new clan; tab 0 shows that coming from the
        // bank turned it to the list of clans.
        Assert.Equal(0, Popup<ClanEnterPopup>(game)!.Tabs.Chosen);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Whoever_asks_to_be_let_in_is_asked_for_a_name_first()
    {
        using var game = NewNeighbour.Start();
        game.Get<PopupManager>().Show(new ClanEnterPopupData(joinTabEnabled: true));
        game.Seconds(1);
        var list = Scenes.All<ClanJoinTab>().Single().Scroll;
        // Cuts the list down to one clan that lets people in by request, so the tap on the apply
        // button can't land on another row. First throws if the list holds no such clan.
        list.SetItems([list.Items.First(entry => entry.Clan.JoinMethod == ClanJoinMethods.ByRequest)]);
        game.Frames(2);
        game.Tap("ApplyButton");
        game.Seconds(1);
        // The tap alone must send nothing: the request goes out once the name is accepted, which
        // the wait below looks for.
        Assert.Empty(game.Get<ClanManager>().CachedUserClanJoinRequests);
        var name = Popup<NameEditPopup>(game)!;
        name.Name.Field.Text = "Juno";
        name.AcceptButton!.OnSubmit();
        game.RunUntil(() => game.Get<ClanManager>().CachedUserClanJoinRequests.Count == 1);
        Assert.Empty(game.Errors);
    }

    /// <summary>Nobody has opened its window yet, as when they were let in while the game was closed.</summary>
    [Fact]
    public void The_door_goes_when_a_clan_becomes_known_later()
    {
        using var game = NewNeighbour.Start();
        game.JoinClan(ClanGame.LanternRow);
        // Offline before closing, so the next start can't learn from the backend that there is a
        // clan, and the door shows.
        game.IsOnline = false;
        game.CloseFor(60);
        game.RunUntil(() => game.Get<ClanDoor>().IsOn);
        game.IsOnline = true;
        game.RunUntil(() => game.Clans.HasClan, maxSeconds: 120);
        game.Seconds(1);
        // Both values are compared at once: the way to the clan has to appear and the door has to
        // go, not just one of them.
        Assert.Equal((true, false), (game.Get<ClanArea>().IsShown(), game.Get<ClanDoor>().IsOn));
    }

    [Fact]
    public void Who_was_turned_down_can_ask_again()
    {
        using var game = NewNeighbour.Start();
        game.Get<IProfileManager>().ChangeUsername("Juno");
        game.Get<PopupManager>().Show(new ClanEnterPopupData(joinTabEnabled: true));
        game.Seconds(1);
        var list = Scenes.All<ClanJoinTab>().Single().Scroll;
        list.SetItems([list.Items.First(entry => entry.Clan.JoinMethod == ClanJoinMethods.ByRequest)]);
        game.Frames(2);
        // The place is kept because the first tap changes what the row offers there. The second
        // tap has to hit the same spot, whatever button it holds by then.
        var apply = game.PlaceOf("ApplyButton");
        game.Loop.Finger.Tap(apply);
        game.Seconds(0.2f);
        game.Loop.Finger.Tap(apply); // a double click takes nothing back
        game.Seconds(1);
        var clans = game.Get<ClanManager>();
        // Ends the request through the manager, behind the popup's back. Single also proves that
        // the double click left exactly one request.
        game.Ask<ClanJoinRequest>((callback, error) => clans.UpdateClanJoinRequest(
            clans.CachedUserClanJoinRequests.Single(), ClanJoinRequestResponseStatus.cancelled, callback, error));

        // The row still offers to cancel a request that no longer stands. Pressing it brings a
        // popup, and once that is accepted the apply button is back.
        game.Tap("CancelButton");
        game.Seconds(1);
        Popup<ConfirmationPopup>(game)!.AcceptButton!.OnSubmit();
        game.Seconds(1);
        game.Tap("ApplyButton");
        game.RunUntil(() => clans.CachedUserClanJoinRequests.Count == 1);
        game.Seconds(1);
        game.Tap("CancelButton"); // or think better of it
        // This time the request is real, so cancelling takes it back without a popup to accept;
        // the check below makes sure that none is left open.
        game.RunUntil(() => clans.CachedUserClanJoinRequests.Count == 0);
        game.Seconds(1);
        Assert.Equal((true, false), (game.IsShown("ApplyButton"), game.IsShown(nameof(ConfirmationPopup))));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void That_neighbours_are_made_up_is_said_wherever_one_meets_them()
    {
        using var game = NewNeighbour.Start();
        Assert.True(SaysIt());
        game.CloseFor(60);
        Assert.True(SaysIt());

        // Opens the list, looks for the text and closes the popup again with Escape, so that the
        // second call starts from the same state. Calling it on both sides of a restart shows that
        // the text isn't a one-time notice.
        bool SaysIt()
        {
            game.Get<PopupManager>().Show(new ClanEnterPopupData(joinTabEnabled: true));
            game.Seconds(1);
            var isSaid = Scenes.All<HonestText>().Any();
            game.Press(Key.Escape);
            game.Seconds(1);
            return isSaid;
        }
    }

    [Fact]
    public void The_way_there_tells_of_news_to_whoever_asks_and_quests_point_at_it()
    {
        using var game = StartInClan();
        game.Press(Key.Escape);
        game.Seconds(1);
        game.CloseFor(60_000);
        // Looked up after the restart, so that it belongs to the new scene.
        var area = Scenes.All<ClanArea>().Single();
        game.RunUntil(() => HasNews(game));
        // There is news by now, yet the button doesn't show it unasked.
        Assert.False(area.NotifText.Object.ActiveInHierarchy);

        game.Get<IGuideManager>().AddClanGuide();
        game.Seconds(1);
        // The guide's picture stands until the button is tapped, and must be gone once the clan is
        // open.
        Assert.True(game.Get<GuidePictures>().IsAnyShown);
        game.Tap("ClanButton");
        game.Seconds(1);
        Assert.False(game.Get<GuidePictures>().IsAnyShown);
        Assert.NotNull(Popup<ClanPopup>(game));
        Assert.Empty(game.Errors);
    }

    /// <summary>In a clan of two nobody greets them meanwhile.</summary>
    [Fact]
    public void Who_has_seen_that_they_may_ask_for_energy_hears_of_no_news_at_the_next_start()
    {
        using var game = NewNeighbour.Start();
        LookAtFounder(game);
        game.Press(Key.Escape);
        game.Seconds(1);
        // Help can still be asked for, so the missing news at the end comes from having seen it,
        // not from there being nothing to tell.
        Assert.True(game.Get<ClanHelpManager>().IsHelpAvailable());
        game.CloseFor(1);
        // Without this wait the last check could pass merely because the chat hadn't loaded yet.
        game.RunUntil(() => game.Get<ClanChatManager>().IsChatReady());
        game.Seconds(1);
        Assert.False(HasNews(game));
    }

    [Fact]
    public void What_was_said_while_the_player_was_away_is_new_to_them()
    {
        using var game = ClanGame.Start();
        game.JoinClan(ClanGame.LanternRow);
        // A long absence gives the neighbours time to talk; what they said has to count as new
        // when the clan is opened.
        game.CloseFor(60_000);
        game.OpenClan();
        Assert.NotEmpty(game.Get<ClanChatManager>().GetNewChatMessages(100));
    }

    /// <summary>They are told that a neighbour looks after it until they are back.</summary>
    [Fact]
    public void Whoever_has_left_their_own_clan_finds_it_among_those_nearby()
    {
        using var game = NewNeighbour.Start();
        game.Get<IProfileManager>().ChangeUsername("Juno");
        game.RunUntil(() => game.Clans.ServiceState == ServiceState.Ready);
        game.Ask<ClanData>((callback, error) => game.Clans.CreateClan(
            "Odd Socks", "", ClanJoinMethods.Open, "US", "en", """{"1":"3"}""", new() { ["level"] = 1 }, callback, error));
        // Three days pass one at a time, with the game awake in between, before the founder
        // leaves; then twenty days go by in one stretch.
        for (var days = 0; days < 3; days++) Pass(86_400);
        game.Do(game.Clans.LeaveClan);
        Pass(20 * 86_400);
        game.Get<PopupManager>().Show(new ClanEnterPopupData(joinTabEnabled: true));
        // While the tab is missing the comparison with null is false, so this waits for both the
        // tab and its first entries.
        game.RunUntil(() => Scenes.First<ClanJoinTab>()?.Scroll.Items.Count > 0);
        Assert.Contains(Scenes.First<ClanJoinTab>()!.Scroll.Items, entry => entry.Clan.Name == "Odd Socks");
        Assert.Empty(game.Errors);

        // Minimizes the game for the given time and then runs it for ten seconds, so that it can
        // catch up before the next step.
        void Pass(float seconds)
        {
            game.Minimize(seconds);
            game.Seconds(10);
        }
    }

    [Fact]
    public void Whoever_has_found_neighbours_isnt_invited_any_more()
    {
        using var game = NewNeighbour.Start(options => (options.Level, options.IsInvited) = (11, true));
        game.Get<IProfileManager>().ChangeUsername("Juno");
        // Going from level 11 to 15 is what puts the invitation in the queue.
        game.Get<LevelManager>().SetLevel(15);
        // Checked first, or the last line would also pass if no invitation had ever been queued.
        Assert.True(game.Get<PopupManager>().IsInQueue<ClanJoinPopup>());
        game.Get<PopupManager>().Show(new ClanEnterPopupData(joinTabEnabled: true));
        game.Seconds(1);
        game.TapIn("Clan Lantern Row", "JoinButton");
        game.RunUntil(() => Popup<ClanPopup>(game) != null);
        Assert.False(game.Get<PopupManager>().IsInQueue<ClanJoinPopup>());
    }

    [Fact]
    public void The_invitation_goes_when_somebody_lets_them_in()
    {
        using var game = NewNeighbour.Start(options => options.IsInvited = true);
        game.RunUntil(() => Popup<ClanJoinPopup>(game) != null);
        // Joins through the service and not through the popup, which stands open meanwhile and has
        // to close by itself.
        game.Ask<ClanMember>((callback, error) => game.Clans.JoinAClan(ClanGame.LanternRow, callback, error));
        game.Seconds(1);
        Assert.Null(Popup<ClanJoinPopup>(game));
    }

    [Fact]
    public void Whoever_was_sent_away_is_told_once()
    {
        using var game = NewNeighbour.Start();
        game.Get<PopupManager>().Queue(new ClanKickedPopupData(new WispMessageInfo()));
        game.Seconds(1);
        // Compares the key of the text, so the test holds whatever the wording is.
        Assert.Equal("ui.popup.clan.confirmation.kicked.message", Popup<ConfirmationPopup>(game)!.InformationLabel.localizationKey);
        Popup<ConfirmationPopup>(game)!.AcceptButton!.OnSubmit();
        game.Seconds(1);
        Assert.False(game.Get<PopupManager>().IsAnyPopupOpen());
        Assert.Empty(game.Errors);
    }

    /// <summary>
    /// The backend carries out the leaving, but the game gets an error for an answer. It has to
    /// keep the clan while answers fail, and let go of it once it gets a proper one.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)] // they were alone there, and the clan is gone
    public void Whoever_has_left_without_an_answer_hears_soon_that_they_are_out(bool isOwnClan)
    {
        // Both are declared ahead because the functions below capture them: the backend is filled
        // in during the start, and the bad answer is changed as the test goes on.
        var (backend, bad) = (default(BackendInMemory), default(HttpAnswer));
        using var game = ClanGame.Start(options =>
        {
            options.Backend = (clock, own) => backend = new(clock, own);
            options.Interceptor = request =>
            {
                if (!request.Url.Contains("/members/", StringComparison.Ordinal)) return null;
                // The backend handles the request first, and its answer is then swapped for the
                // bad one. So the member is gone there although the game hears of a failure.
                if (request.Method == "DELETE") backend!.Answer(request);
                return bad;
            };
        });
        // Comes after the start, which has set it by now. Disposal runs backwards, so the backend
        // goes before the game.
        using var _ = backend;
        game.RunUntil(() => game.Clans.ServiceState == ServiceState.Ready);
        if (!isOwnClan) game.JoinClan(ClanGame.LanternRow);
        else game.Ask<ClanData>((callback, error) =>
            game.Clans.CreateClan("Hats", "", ClanJoinMethods.ByRequest, "US", "en", """{"1":"3"}""", [], callback, error));
        var left = 0;
        // Subscribed before the first attempt, so a signal sent too early or twice would show in
        // the count.
        game.Get<SignalBus>().Subscribe<ClanLeaveSignal>(() => left++);
        bad = isOwnClan ? GatewayAnswer.Broken : OrderlyHttp.Unreachable;
        Assert.Throws<ApiException>(() => game.Do(game.Clans.LeaveClan));
        // Neither a dead line nor a broken answer proves that the player is out, so after ten
        // seconds of each the clan must still be there.
        foreach (var next in (HttpAnswer[])[OrderlyHttp.Unreachable, GatewayAnswer.Broken]) // the first times that the game asks, too
        {
            bad = next;
            game.Seconds(10);
            Assert.True(game.Clans.HasClan);
        }
        // From here on the interceptor answers nothing itself, and the next question about the
        // member gets a true reply.
        bad = null;
        game.RunUntil(() => !game.Clans.HasClan, 30);
        Assert.Equal(1, left);
    }

    [Fact]
    public void Below_the_level_the_way_is_locked_and_says_so()
    {
        // Level 11 lies below the 15 that the tooltip names, so the button is hidden even though
        // the player is to be invited.
        using var game = NewNeighbour.Start(options => (options.Level, options.IsInvited) = (11, true));
        var area = Scenes.All<ClanArea>().Single();
        Assert.False(area.IsShown());

        game.Get<ConfigurationManager>().SetOverrideConfiguration("Hud.ShowsLockedButtons", "true");
        // The setting was changed while the game runs, and the view has to be refreshed to take it
        // up.
        area.RefreshView();
        game.RunUntil(area.IsCompletelyShown);
        game.Tap("ClanButton");
        game.Seconds(2.5f); // slow readers are still at it
        Assert.Equal((true, "Neighbours come at level 15."),
            (game.Get<TooltipComponent>().IsShowing, game.Get<TooltipComponent>().Text.Text.Trim()));
        // Reaching the level named in the tooltip brings the invitation at once.
        game.Get<LevelManager>().SetLevel(15);
        Assert.True(game.Get<PopupManager>().IsInQueue<ClanJoinPopup>());
    }
}
