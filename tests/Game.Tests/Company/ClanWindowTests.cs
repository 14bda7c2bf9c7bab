/*
 * Plays the clan windows through the screen, with the local backend's neighbours around. Start
 * gives a player at level 14 with company; StartInClan goes on through MoveIn, which names them
 * Juno, joins Lantern Row by way of the bell, claims the welcome reward and leaves the clan window
 * open. Tests then tap, let time pass with Seconds, Frames or RunUntil, and look at the result
 * through Popup and Rows, which see only what is shown at that moment. Trouble is made by going
 * offline, by an interceptor that swallows requests, or by Kill and CloseFor, after which the game
 * is up again with what was kept.
 */
using System.Globalization;
using BrindleCove.Framework.Backend.Blocking;
using BrindleCove.Framework.Backend.Clans;
using BrindleCove.Framework.Backend.Clock;
using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Content.Configuration;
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
using BrindleCove.Game.Company.Help.Popup;
using BrindleCove.Game.Company.Profile;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Economy.Levels;
using BrindleCove.Game.Economy.Rewards.Popup;
using BrindleCove.Game.Story.Guides;
using BrindleCove.Support.Headless;

namespace BrindleCove.Game.Tests.Company;

/// <summary>A player among neighbours, as they see it: everything here is tapped.</summary>
public sealed class ClanWindowTests
{
    private const int Coin = ScoreType.Coin;
    private const int Energy = ScoreType.Energy;

    [Theory]
    [InlineData(0)] // neither the gift nor that it was given has reached the disk
    [InlineData(5)]
    public void Somebody_is_invited_finds_neighbours_and_gets_one_basket(int secondsToKill)
    {
        using var game = Start(options => options.IsInvited = true);
        game.RunUntil(() => Popup<ClanJoinPopup>(game) != null);
        Popup<ClanJoinPopup>(game)!.AcceptButton!.OnSubmit();
        game.Seconds(1);
        var name = Popup<NameEditPopup>(game)!; // others will see them
        name.Name.Field.Text = "Juno";
        name.AcceptButton!.OnSubmit();
        game.Seconds(1);
        Assert.NotNull(Popup<ClanEnterPopup>(game));

        // Taken before joining, because the welcome basket is worth 100 coins and must be counted
        // exactly once at the end.
        var coins = game.Count(ExchangeType.Score, Coin);
        game.TapIn("Clan Lantern Row", "JoinButton");
        game.RunUntil(() => Popup<RewardPopup>(game) != null);
        game.Seconds(secondsToKill);
        game.Kill();
        game.Tap("ClanButton");
        game.Seconds(2);
        Assert.NotNull(Popup<ClanPopup>(game));
        // Whether the reward is offered again depends on how much was kept before the kill, hence
        // the question mark. Either way the sum below has to be the same: neither lost nor given
        // twice.
        Popup<RewardPopup>(game)?.OnClaimButtonClick();
        game.Seconds(3);
        Assert.Equal(coins + 100, game.Count(ExchangeType.Score, Coin));
        Assert.Empty(game.Errors);
    }

    /// <summary>Their open requests are only known when the list stands already, and then it is drawn anew.</summary>
    [Fact]
    public void Whoever_is_asked_for_a_name_first_joins_the_clan_that_they_have_chosen()
    {
        using var game = Start();
        game.Get<PopupManager>().Show(new ClanEnterPopupData(joinTabEnabled: true));
        game.Seconds(1);
        game.TapIn("Clan Lantern Row", "JoinButton");
        game.Seconds(1);
        var list = Scenes.All<ClanJoinTab>().Single().Scroll;
        // Setting the same items draws the rows anew while the name question is still open. The
        // join that follows must go to the clan that was tapped, even though its row has been
        // rebuilt.
        list.SetItems(list.Items);
        var name = Popup<NameEditPopup>(game)!;
        name.Name.Field.Text = "Juno";
        name.AcceptButton!.OnSubmit();
        game.RunUntil(() => game.Get<ClanManager>().HasClan);
        Assert.Equal("Lantern Row", game.Get<ClanManager>().CachedClanData!.Name);
    }

    [Fact]
    public void Whoever_asks_to_be_let_in_is_asked_for_a_name_first()
    {
        using var game = Start();
        game.Get<PopupManager>().Show(new ClanEnterPopupData(joinTabEnabled: true));
        game.Seconds(1);
        var list = Scenes.All<ClanJoinTab>().Single().Scroll;
        // Only one clan that lets people in by request stays in the list, so that there is one
        // ApplyButton to tap. The two frames let its row be built.
        list.SetItems([list.Items.First(entry => entry.Clan.JoinMethod == ClanJoinMethods.ByRequest)]);
        game.Frames(2);
        game.Tap("ApplyButton");
        game.Seconds(1);
        // No request may leave before others have a name to read.
        Assert.Empty(game.Get<ClanManager>().CachedUserClanJoinRequests);
        var name = Popup<NameEditPopup>(game)!;
        name.Name.Field.Text = "Juno";
        name.AcceptButton!.OnSubmit();
        game.RunUntil(() => game.Get<ClanManager>().CachedUserClanJoinRequests.Count == 1);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Who_was_turned_down_can_ask_again()
    {
        using var game = Start();
        game.Get<IProfileManager>().ChangeUsername("Juno");
        game.Get<PopupManager>().Show(new ClanEnterPopupData(joinTabEnabled: true));
        game.Seconds(1);
        var list = Scenes.All<ClanJoinTab>().Single().Scroll;
        list.SetItems([list.Items.First(entry => entry.Clan.JoinMethod == ClanJoinMethods.ByRequest)]);
        game.Frames(2);
        game.Tap("ApplyButton");
        game.Seconds(1);
        var clans = game.Get<ClanManager>();
        // The request is ended through the manager and not by a tap, so the window has to cope
        // with a change that it didn't make itself. The row still offers to cancel what is already
        // over.
        game.Ask<ClanJoinRequest>((callback, error) => clans.UpdateClanJoinRequest(
            clans.CachedUserClanJoinRequests.Single(), ClanJoinRequestResponseStatus.cancelled, callback, error));

        game.Tap("CancelButton");
        game.Seconds(1);
        Popup<ConfirmationPopup>(game)!.AcceptButton!.OnSubmit();
        game.Seconds(1);
        game.Tap("ApplyButton");
        // The second request has to be made like the first, in spite of the one that has ended.
        game.RunUntil(() => clans.CachedUserClanJoinRequests.Count == 1);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Neighbours_lend_energy_and_borrow_some()
    {
        using var game = StartInClan();
        var before = game.Count(ExchangeType.Score, Energy);
        game.Tap("RequestButton");
        game.Seconds(1);
        game.Press(Key.Escape);
        // An hour in which the neighbours can fill the request.
        game.Seconds(3600);
        game.Tap("ClanButton");
        game.RunUntil(() => Rows<ClanChatHelpItem>().Any(row => row.Deed.Button.Object.ActiveInHierarchy && IsOwn(row)));
        before = game.Count(ExchangeType.Score, Energy);
        // Collects what was lent. A request is worth 30, and the range leaves up to 10 for energy
        // that grows meanwhile.
        Rows<ClanChatHelpItem>().First(IsOwn).Deed.Button.OnSubmit();
        game.Seconds(3);
        Assert.InRange(game.Count(ExchangeType.Score, Energy) - before, 30, 40); // it grows by itself, too

        game.Tap("RequestFilterToggle"); // or what others say would push it out of sight
        // A long limit, because it is up to the neighbours when one of them asks for something.
        game.RunUntil(() => Rows<ClanChatHelpItem>().Any(CanHelp), 40_000);
        before = game.Count(ExchangeType.Score, Energy);
        // The row is kept, since the check after the tap is about this one: its button must be
        // gone, while other rows may still offer theirs.
        var row = Rows<ClanChatHelpItem>().First(CanHelp);
        row.Deed.Button.OnSubmit();
        game.Seconds(1);
        Assert.False(CanHelp(row));
        // Helping brings the helper 5 energy, and one more may have grown by itself.
        Assert.InRange(game.Count(ExchangeType.Score, Energy) - before, 5, 6);
        Assert.Empty(game.Errors);

        // MoveIn has named the player Juno, so the name tells their own rows from those of others.
        static bool IsOwn(ClanChatHelpItem row) => row.Name.Text == "Juno";
        static bool CanHelp(ClanChatHelpItem row) => !IsOwn(row) && row.Deed.Button.Object.ActiveInHierarchy;
    }

    [Fact]
    public void A_request_that_fills_before_their_eyes_still_says_what_it_is_for()
    {
        using var game = StartInClan();
        game.Tap("RequestButton");
        game.Tap("RequestFilterToggle"); // or what others say would push it out of sight
        // An open request shows the long slider, a filled one the other. The pattern is also false
        // while there is no row yet, so the wait needs no null check.
        game.RunUntil(() => Own() is { LongSlider.Object.ActiveSelf: true });
        game.RunUntil(() => Own() is { Slider.Object.ActiveSelf: true }, 1200);
        // The window stays open all the while, so the row has to switch sliders and carry the full
        // amount over by itself.
        Assert.Equal("30/30", Own()!.Slider.Bar.Text.Text);

        static ClanChatHelpItem? Own() => Rows<ClanChatHelpItem>().Find(row => row.Name.Text == "Juno");
    }

    [Fact]
    public void Who_closes_the_house_before_it_stands_isnt_looked_after_any_longer()
    {
        using var game = StartInClan();
        game.Press(Key.Escape);
        // The window is hidden 0, 1, 2, 3 and 4 frames after it was shown, so that closing meets
        // it at different points of its construction.
        for (var frames = 0; frames < 5; frames++)
        {
            game.RunUntil(() => !game.Get<PopupManager>().IsAnyPopupOpen());
            var house = game.Get<PopupManager>().Show(new ClanPopupData())!;
            game.Frames(frames);
            game.Get<PopupManager>().Hide(house);
            game.Seconds(2);
            // An open clan window has messages checked at a pace of its own. If closing early left
            // that pace in place, the game would go on asking the backend for a window that is
            // gone.
            Assert.Equal(IMessageManager.UsualCheckPeriod, game.Get<IMessageManager>().CheckMessagePeriod);
        }

        Assert.Empty(game.Errors);
    }

    /// <summary>
    /// Markup and placeholders stay as typed and aren't carried out. The line separator U+2028 and
    /// the direction override U+202E each become a space, so "one", "two" and "eert" stay on one
    /// line and in order. The joiner U+200D stays, because without it the emoji would fall apart
    /// into a woman and a sheaf.
    /// </summary>
    [Theory]
    [InlineData("<size=400%>[[level]] <sprite=1>", "<size=400%>[[level]] <sprite=1>")]
    [InlineData("one\u2028two\u202Eeert", "one two eert")]
    [InlineData("👩\u200D🌾", "👩\u200D🌾")]
    public void What_players_write_is_only_text(string written, string seen)
    {
        Assert.Equal(seen, PlayersWords.ToLine(written));
        using var game = StartInClan();
        game.Get<ClanMessageManager>().Say(written, error => throw error);
        // Looks for the words in the chat row itself, after the way through the backend, so both
        // the cleaning function and the display are tested.
        game.RunUntil(() => Rows<ClanChatItem>().Any(row => row.Message.PlainText == seen));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void What_they_have_listened_to_doesnt_call_them_again()
    {
        using var game = StartInClan();
        var talk = game.Get<ClanMessageManager>().MessageBox;
        var last = talk.GetNewestMessageTime();
        // Somebody has to speak while the window is open. What is shown there counts as heard, so
        // nothing is left as new a second later.
        game.RunUntil(() => talk.GetNewestMessageTime() > last, 300);
        game.Seconds(1);
        Assert.Empty(game.Get<ClanChatManager>().GetNewChatMessages(100));
    }

    [Fact]
    public void That_neighbours_are_made_up_is_said_wherever_one_meets_them()
    {
        using var game = Start();
        // Asked before and after a restart, since a notice that is given only once would pass the
        // first time and fail the second.
        Assert.True(SaysIt());
        game.CloseFor(60);
        Assert.True(SaysIt());

        bool SaysIt()
        {
            game.Get<PopupManager>().Show(new ClanEnterPopupData(joinTabEnabled: true));
            game.Seconds(1);
            // Looked up while the window is open; Escape takes the text away with it.
            var isSaid = Scenes.All<HonestText>().Any();
            game.Press(Key.Escape);
            game.Seconds(1);
            return isSaid;
        }
    }

    /// <summary>Others play here, too, and the clan service takes no reports.</summary>
    [Fact]
    public void Who_can_read_is_said_and_complaints_find_somebody()
    {
        // The two settings go together in this case: a shared backend changes the hint in the
        // message field, and with the clan service's reports switched off a complaint has to take
        // another way, which is the letter checked below.
        using var game =
            StartInClan(options => (options.Settings["IsBackendShared"], options.Settings["EnableClanChatReport"]) = ("true", "false"));
        Assert.Equal("Players on your network can read this. All others are made up.",
            Scenes.All<ClanChatTab>().Single().MessageField.PlaceholderLabel!.Text);

        // Only a row with a button leads to the menu for reporting its author, so the test waits
        // until such a line has come.
        game.RunUntil(() => Rows<ClanChatItem>().Exists(row => row.Button != null), 300);
        var line = Rows<ClanChatItem>().Find(row => row.Button != null)!;
        var who = line.Name.Text;
        line.Button!.OnSubmit();
        game.Seconds(1);
        game.Tap("clan.menu.report");
        game.Seconds(1);
        Popup<ConfirmationPopup>(game)!.AcceptButton!.OnSubmit();
        game.Seconds(1);
        // The letter opens in place of a report to the clan service. Even if it is closed
        // unwritten, the lines of that person are gone from the chat.
        Assert.True(game.IsShown(nameof(WriteLetterPopup)));
        game.Press(Key.Escape);
        game.Seconds(1);
        Assert.DoesNotContain(Rows<ClanChatItem>(), row => row.Name.Text == who);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Words_that_couldnt_be_sent_wait_before_what_was_written_since()
    {
        using var game = StartInClan();
        var tab = Scenes.All<ClanChatTab>().Single();
        game.IsOnline = false;
        tab.MessageField.Text = "Hello?";
        // The line is under way and will fail, but that isn't known yet. What is typed in the
        // meantime goes into a field that is empty again.
        tab.SendMessageButton.OnSubmit();
        game.Frames(2);
        game.Type("Anybody?");
        Assert.Equal("Anybody?", tab.MessageField.Text);
        game.RunUntil(() => Popup<NoConnectionPopup>(game) != null, 60);
        // The failed words come back in front of the new ones, in the order in which they were
        // written, and nothing typed since is lost.
        Assert.Equal("Hello? Anybody?", tab.MessageField.Text);

        // Answering the notice closes the clan window as well, as the check below shows. The draft
        // must therefore outlive the window and be there when it is next opened.
        Popup<NoConnectionPopup>(game)!.OnInteract();
        game.Seconds(2);
        Assert.Null(Popup<ClanPopup>(game));
        game.IsOnline = true;
        game.RunUntil(game.Get<ClanManager>().IsOnline);
        game.Tap("ClanButton");
        game.Seconds(2);
        Assert.Equal("Hello? Anybody?", Scenes.All<ClanChatTab>().Single().MessageField.Text);
    }

    [Fact]
    public void Times_in_the_chat_go_on_after_a_look_into_another_room()
    {
        using var game = StartInClan();
        game.Get<ClanMessageManager>().Say("Hello", error => throw error);
        game.RunUntil(() => Hello() != null);
        game.IsOnline = false; // so that nothing new moves the rows
        var justNow = Hello()!.Time!.Text;
        // A look at the board and back takes two seconds, too short for the text of the time to
        // change, so it must be the same as before.
        Popup<ClanPopup>(game)!.Tabs.Chosen = (int)ClanTab.Board;
        game.Seconds(1);
        Popup<ClanPopup>(game)!.Tabs.Chosen = (int)ClanTab.Chat;
        game.Seconds(1);
        Assert.Equal(justNow, Hello()!.Time!.Text);
        // Offline, no new row can cause a redraw, so the text changes only if the row goes on
        // counting after the switch of tabs. A little over a minute is enough for the next step.
        game.RunUntil(() => Hello()!.Time!.Text != justNow, 61);

        static ClanChatItem? Hello() => Rows<ClanChatItem>().Find(row => row.Message.PlainText == "Hello");
    }

    [Fact]
    public void Words_that_come_late_stand_where_they_were_said()
    {
        using var game = StartInClan();
        var (box, list) = (game.Get<ClanMessageManager>().MessageBox, Scenes.All<ClanChatList>().Single());
        game.Get<ClanMessageManager>().Say("Hello", error => throw error);
        game.Seconds(5);
        // Half a second older than the newest line, yet added after it. If the newest is from 100,
        // this one is from 99.5 and belongs before it.
        box.AddOrUpdateMessage(Line(game, box.GetNewestMessageTime() - 0.5, "Late"));
        list.AddNewer();
        var times = list.Scroll.Items.Select(line => line.Entry.Timestamp).ToList();
        Assert.Contains(box.GetNewestMessageTime() - 0.5, times);
        // The list must be in order of time and not of arrival.
        Assert.Equal(times.Order(), times);
    }

    [Fact]
    public void Whom_the_player_has_silenced_they_dont_hear()
    {
        using var game = Start();
        var ears = new Ears(game.Loop);
        MoveIn(game);
        var (box, list) = (game.Get<ClanMessageManager>().MessageBox, Scenes.All<ClanChatList>().Single());
        game.IsOnline = false; // so that nobody else speaks
        // Drops what was heard while moving in, so that the next check is about the next line
        // alone.
        ears.TakeHeard();
        Say("Good morning!");
        Assert.Contains("clanMessage", ears.TakeHeard());

        // The same member in whose name Line writes, so the second greeting comes from somebody
        // silenced.
        game.Get<UserBlockManager>().BlockUser(game.Get<ClanManager>().CachedMyClanMembers[0].UserId);
        Say("Good morning!!");
        Assert.DoesNotContain("clanMessage", ears.TakeHeard());

        void Say(string words)
        {
            // A second later than the newest line, so that the list takes it for a new one at its
            // end.
            box.AddOrUpdateMessage(Line(game, box.GetNewestMessageTime() + 1, words));
            list.AddNewer();
            game.Seconds(1);
        }
    }

    [Fact]
    public void A_long_talk_has_rows_only_for_what_is_seen()
    {
        using var game = StartInClan();
        // All 500 are older than what is there already. The window is closed and opened again, so
        // that it builds its list from the filled box.
        game.Get<ClanMessageManager>().MessageBox.AddOrUpdateMessages(ManyLines(game, 500));
        game.Press(Key.Escape);
        game.Seconds(1);
        game.Tap("ClanButton");
        game.Seconds(1);
        var list = Scenes.All<ClanChatList>().Single();
        for (var i = 0; i < 200; i++)
        {
            // Goes to the far end of the scroll range again and again, with a frame each time for
            // the list to bring in more old lines there.
            list.Scroll.NormalizedPosition = Vector2.One;
            game.Frames(1);
        }
        var lines = list.Scroll.Items.Where(line => line.Kind == ChatLineKind.Talk).Select(line => line.Entry.Timestamp).ToList();
        // Everything has been loaded and is in order, and still there are at most 20 cells,
        // because rows are made only for the visible part and not for each line.
        Assert.True(lines.Count >= 500 && lines.SequenceEqual(lines.Order()));
        Assert.InRange(Scenes.All<ChatCell>().Count(), 1, 20);
    }

    [Fact]
    public void Who_was_banned_is_also_seen_among_the_requests()
    {
        using var game = StartInClan();
        var (talk, who) = (game.Get<ClanMessageManager>().MessageBox, game.Get<ClanManager>().CachedMyClanMembers[0].UserId);
        // Written as if the clan service had sent it: a ban message one second newer than the
        // newest, naming the member in its context.
        talk.AddOrUpdateMessages([new()
        {
            MessageId = (talk.GetNewestMessageTime() + 1).ToString(System.Globalization.CultureInfo.InvariantCulture),
            senderId = who,
            MessageType = WispMessageType.clan_member_ban_message,
            MessageContext = $$"""{"appuid":"{{who}}"}""",
        }]);
        game.Press(Key.Escape);
        game.Seconds(1);
        game.Tap("ClanButton");
        game.Seconds(1);
        game.Tap("RequestFilterToggle");
        game.Seconds(2);
        // Under the request filter what people say is hidden, but the notice of the ban remains,
        // and it is there once.
        Assert.Empty(Rows<ClanChatItem>());
        Assert.Single(Rows<ClanChatNoticeItem>());
    }

    [Fact]
    public void Whoever_founds_a_clan_pays_once_and_rules_there()
    {
        using var game = Start();
        game.Get<IProfileManager>().ChangeUsername("Juno");
        // One coin less than the 700 that a clan costs.
        game.Get<InventoryManager>().SetValue(ExchangeType.Score, Coin, 699);
        Knock(game);
        game.Seconds(1);
        Popup<ClanEnterPopup>(game)!.Tabs.Chosen = 1;
        game.Seconds(1);
        game.Tap("CreateButton"); // it needs a name
        Assert.Null(game.Get<ClanManager>().CachedClanData);
        // The spaces around the name are there to be cut off; the clan founded below is called
        // "Odd Socks".
        Scenes.All<ClanCreateTab>().Single().Form.NameInputField.Text = "  Odd Socks ";
        game.Tap("CreateButton"); // and coins
        game.Seconds(1);
        Assert.True(game.Get<TooltipComponent>().IsShowing);
        Assert.StartsWith("You don't have enough coins.", game.Get<TooltipComponent>().Text.Text, StringComparison.Ordinal);
        Assert.Null(game.Get<ClanManager>().CachedClanData);
        // Closes what the refusal has put over the form, which keeps its name for the second try.
        game.Get<PopupManager>().HideActivePopup();
        game.Seconds(1);

        // 800 less the price of 700 leaves the 100 checked below. The two refused taps before must
        // have cost nothing.
        game.Get<InventoryManager>().SetValue(ExchangeType.Score, Coin, 800);
        game.Tap("CreateButton");
        game.RunUntil(() => Popup<ClanPopup>(game) != null);
        Assert.Equal((100, "Odd Socks"), (game.Count(ExchangeType.Score, Coin), game.Get<ClanManager>().CachedClanData!.Name));
        // They ask for no more than they have themselves
        Assert.Equal(game.Get<LevelManager>().GetLevel(), game.Get<ClanManager>().CachedClanData!.RequiredLevel);
        game.RunUntil(() => Popup<RewardPopup>(game) != null);
        Popup<RewardPopup>(game)!.OnClaimButtonClick();
        game.Seconds(3);

        // A new description is free: the 100 coins left and the 100 from the welcome reward make
        // 200. The new name after it costs 50, which leaves 150.
        Change(game, form => form.DescriptionInputField.Text = "Bring one. Find another.", "UpdateButton");
        Assert.Equal(200, game.Count(ExchangeType.Score, Coin));
        Change(game, form => form.NameInputField.Text = "Odder Socks", "PaidUpdateButton");
        Assert.Equal((150, "Odder Socks"), (game.Count(ExchangeType.Score, Coin), game.Get<ClanManager>().CachedClanData!.Name));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Who_has_just_moved_in_has_a_face_of_their_own()
    {
        using var game = Start();
        FillInForm(game, coins: 700);
        game.Tap("CreateButton");
        game.RunUntil(() => Popup<RewardPopup>(game) != null);
        Popup<RewardPopup>(game)!.OnClaimButtonClick();
        Popup<ClanPopup>(game)!.Tabs.Chosen = (int)ClanTab.Chat;
        game.RunUntil(() => Rows<ClanChatItem>().Exists(row => row.Button != null), 600);
        game.Seconds(1);
        // One avatar on the screen serves for all the comparisons: it is given one user id after
        // the other, and its picture is noted each time.
        var newcomer = Rows<ClanChatItem>().First(row => row.Button != null).Avatar;
        var his = newcomer.AvatarImage.Sprite;
        newcomer.Init(game.Get<UserManager>().GetWispAppUID());
        game.Seconds(1);
        var own = newcomer.AvatarImage.Sprite;
        newcomer.Init("999999.brindlecove"); // nothing is known of them
        game.Seconds(1);
        // The neighbour, the player and somebody unknown must have three different pictures. An
        // unknown one who looked like the player would be taken for them.
        Assert.Equal(3, new[] { his, own, newcomer.AvatarImage.Sprite }.Distinct().Count());
        // Back to the player's own face first, so that a picture which fails to change is noticed
        // below.
        newcomer.Init(game.Get<UserManager>().GetWispAppUID());
        game.Seconds(1);
        // 9999 stands for a face that this game doesn't have. It must not fall back to the
        // player's own.
        game.Get<IProfileManager>().UpdateAvatarInfo("999998.brindlecove", 9999, null, Timestamp.GetServerTimeInSeconds(), 0);
        newcomer.Init("999998.brindlecove"); // their game is newer, and has more faces
        game.Seconds(1);
        Assert.NotEqual(own, newcomer.AvatarImage.Sprite);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void A_clan_opens_as_soon_as_a_busy_machine_has_time_for_it()
    {
        var isBusy = false;
        // Returning null lets a request pass. Only the batch requests fail, and only while the
        // machine is busy, so joining itself still works.
        using var game = Start(options => options.Interceptor = request =>
            isBusy && request.Url.EndsWith("/batch", StringComparison.Ordinal) ? OrderlyHttp.Unreachable : null);
        game.RunUntil(() => game.Get<ClanManager>().ServiceState == ServiceState.Ready);
        isBusy = true;
        game.Get<ClanManager>().JoinAClan(ClanGame.LanternRow, _ => { }, error => throw error);
        game.RunUntil(() => game.Get<ClanManager>().HasClan);
        // Long enough for the reading of the new clan to fail repeatedly. Afterwards the window
        // has to open within 2, so it mustn't sit out a long pause before the next try.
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
        // No time passes between this and the first check, so the window is seen before it has
        // heard how many are there. The label must stay hidden rather than show a wrong number.
        var house = (ClanPopup)game.Get<PopupManager>().Show(new ClanPopupData())!;
        Assert.False(house.OnlineText.Object.ActiveInHierarchy);
        game.RunUntil(() => house.OnlineText.Object.ActiveInHierarchy);
        Assert.EndsWith(" at home", house.OnlineText.Text);
    }

    /// <summary>The clan service keeps what it has granted.</summary>
    [Fact]
    public void A_clan_and_its_name_are_paid_for_even_if_the_game_ends_at_once()
    {
        using var game = Start();
        FillInForm(game, coins: 800);
        // Founding costs 700 of the 800 coins and leaves 100; the new name costs 50 of those. The
        // welcome reward isn't claimed in this test, so it doesn't count here.
        PayAndKill("CreateButton", 100);

        game.RunUntil(() => game.Get<ClanManager>().HasClan);
        game.Get<PopupManager>().Show(new PopupData(nameof(ClanEditPopup)));
        game.Seconds(1);
        Popup<ClanEditPopup>(game)!.Form.NameInputField.Text = "Odder Socks";
        PayAndKill("PaidUpdateButton", 50);
        game.RunUntil(() => game.Get<ClanManager>().CachedClanData?.Name == "Odder Socks");

        void PayAndKill(string button, int coinsLeft)
        {
            game.Tap(button);
            // Waits for the payment and then leaves the game only two frames. After the kill the
            // coins must still be gone, so the payment has to be kept at once and not with the
            // next regular save.
            game.RunUntil(() => game.Count(ExchangeType.Score, Coin) == coinsLeft);
            game.Frames(2);
            game.Kill();
            Assert.Equal(coinsLeft, game.Count(ExchangeType.Score, Coin));
        }
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)] // the question got lost, not the answer
    public void What_the_clan_service_has_granted_is_paid_for_even_if_nobody_heard_of_it(bool isGranted)
    {
        // Both are captured by the callbacks below: the test changes isCutOff while the game runs,
        // and the backend has to be known to the interceptor.
        var (backend, isCutOff) = (default(BackendInMemory), false);
        using var game = Start(options =>
        {
            // Made once and handed out again after each kill, so that the clan service remembers
            // what it has granted while the game forgets.
            options.Backend = (clock, own) => backend ??= new(clock, own);
            options.Interceptor = request =>
            {
                // The request is really carried out, but the game hears only that nobody could be
                // reached. If nothing is granted, the backend never sees it.
                if (isCutOff && isGranted) backend!.Answer(request);
                return isCutOff ? OrderlyHttp.Unreachable : null;
            };
        });
        // The test has made the backend and must dispose it. It stands after Start, because before
        // that the variable is still null.
        using var _ = backend;
        FillInForm(game, coins: 800);
        AskAndKill("CreateButton");
        // Granted, the clan exists and 100 of 800 coins are left. Not granted, there is no clan
        // and all 800 are there.
        Assert.Equal((isGranted, isGranted ? 100 : 800), (game.Get<ClanManager>().HasClan, game.Count(ExchangeType.Score, Coin)));
        // Without a clan there is no name to change.
        if (!isGranted) return;

        game.Get<PopupManager>().Show(new PopupData(nameof(ClanEditPopup)));
        game.Seconds(1);
        Popup<ClanEditPopup>(game)!.Form.NameInputField.Text = "Odder Socks";
        AskAndKill("PaidUpdateButton");
        Assert.Equal(("Odder Socks", 50), (game.Get<ClanManager>().CachedClanData!.Name, game.Count(ExchangeType.Score, Coin)));
        // A second restart must not charge for the same name again.
        game.Kill();
        game.Seconds(5);
        Assert.Equal(50, game.Count(ExchangeType.Score, Coin));

        void AskAndKill(string button)
        {
            // The line is cut only around the tap, and is good again before the restart. So the
            // game can find out from the service, once that is ready, what became of its request.
            isCutOff = true;
            game.Tap(button);
            game.Seconds(2);
            isCutOff = false;
            game.Kill();
            game.RunUntil(() => game.Get<ClanManager>().ServiceState == ServiceState.Ready);
            game.Seconds(1);
        }
    }

    [Fact]
    public void An_owner_opens_the_door_gives_ranks_and_says_goodbye()
    {
        using var game = Start();
        FillInForm(game, coins: 700);
        game.Tap("More"); // by request
        game.Tap("CreateButton");
        game.RunUntil(() => Popup<RewardPopup>(game) != null);
        Popup<RewardPopup>(game)!.OnClaimButtonClick();
        game.Seconds(3);
        // Away for 40,000 seconds, in which neighbours ask to be let in. More than one is needed,
        // since one is accepted now and the others have to be still waiting at the end.
        game.CloseFor(40_000);

        game.Get<PopupManager>().Show(new ClanPopupData(ClanTab.Members));
        game.Seconds(1);
        game.Tap("clan.members.requests");
        game.Seconds(1);
        // Rows returns a list of its own, so its count stays that of the beginning although rows
        // vanish from the screen.
        var waiting = Rows<ClanMemberRequestItem>();
        Assert.True(waiting.Count > 1);
        game.Tap("AcceptButton");
        game.RunUntil(() => Rows<ClanMemberRequestItem>().Count == waiting.Count - 1);
        game.Tap("clan.members.living");
        // The owner and the one just accepted.
        game.RunUntil(() => Rows<ClanMemberItem>().Count == 2);
        game.TapIn(nameof(ClanPopup), "InfoButton");
        game.Seconds(1);
        Assert.Equal("2", Popup<ClanClubInfoPopup>(game)!.MembersText.Text);
        game.Press(Key.Escape);
        game.Seconds(1);

        Do(game, "clan.menu.promote");
        game.RunUntil(() => Rows<ClanMemberItem>().Exists(row => row.ModeratorBadge.ActiveSelf));
        Do(game, "clan.menu.kick");
        game.RunUntil(() => Rows<ClanMemberItem>().Count == 1);

        // Who still waits comes in as soon as the door is open to all.
        game.Tap("EditButton");
        game.Seconds(1);
        game.Tap("More");
        game.Tap("UpdateButton");
        // With 4 waiting at first, one was accepted and sent away again, so 3 are left; with the
        // owner that makes 4, the number from the beginning.
        game.RunUntil(() => Rows<ClanMemberItem>().Count == waiting.Count);
        Assert.Empty(game.Errors);

        static void Do(TestGame game, string deed)
        {
            // Opens the menu of a member, picks the deed there and confirms it. Each step waits a
            // second for the next window.
            game.Tap("EditMember");
            game.Seconds(1);
            game.Tap(deed);
            game.Seconds(1);
            Scenes.First<ConfirmationPopup>()!.AcceptButton!.OnSubmit(); // some deeds have a question of their own
            game.Seconds(1);
        }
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
        game.Seconds(1);
        // Leaving must clear away everything that belongs to the old clan: the membership, its
        // window and the info window that the question was opened from.
        Assert.False(game.Get<ClanManager>().HasClan || Popup<ClanPopup>(game) != null || Popup<ClanClubInfoPopup>(game) != null);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Without_the_backend_the_island_goes_on()
    {
        using var game = StartInClan();
        game.IsOnline = false;
        // Time for the game to notice that the backend is gone, before a line is sent.
        game.Seconds(20);
        var field = Scenes.All<ClanChatTab>().Single();
        field.MessageField.Text = "Hello?";
        field.SendMessageButton.OnSubmit();
        game.RunUntil(() => Popup<NoConnectionPopup>(game) != null, 60);
        Assert.Equal("Hello?", field.MessageField.Text);
        game.Seconds(1);
        game.Press(Key.Enter); // answers the notice, and doesn't send the line again
        game.Seconds(2);
        Assert.Null(Popup<NoConnectionPopup>(game));
        // The button must lead to the notice again and not to an empty clan window.
        game.Tap("ClanButton");
        game.Seconds(2);
        Assert.NotNull(Popup<NoConnectionPopup>(game));
    }

    [Fact]
    public void The_way_there_tells_of_news_to_whoever_asks_and_quests_point_at_it()
    {
        using var game = StartInClan();
        game.Press(Key.Escape);
        game.Seconds(1);
        // Long enough for the neighbours to have said something that the player hasn't seen.
        game.CloseFor(60_000);
        var area = Scenes.All<ClanArea>().Single();
        // The news is told in the name of the button, for whoever asks for it. The number stays
        // hidden, as plain talk isn't reason enough for it.
        game.RunUntil(() => area.FindName(game.Get<LocalizationManager>()) == "The neighbours have news");
        Assert.False(area.NotifText.Object.ActiveInHierarchy);

        game.Get<IGuideManager>().AddClanGuide();
        game.Seconds(1);
        Assert.True(game.Get<GuidePictures>().IsAnyShown);
        // The tap that the guide asks for ends it: its pictures vanish and the window opens.
        game.Tap("ClanButton");
        game.Seconds(1);
        Assert.False(game.Get<GuidePictures>().IsAnyShown);
        Assert.NotNull(Popup<ClanPopup>(game));
        Assert.Empty(game.Errors);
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
        // The hours in the background let neighbours fill the request. The time in front
        // afterwards lets the game learn of it without the window being opened.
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
        var talk = Scenes.All<ClanChatList>().Single().Scroll;
        Assert.NotNull(talk.CellOf(talk.Items.Count - 1)); // it begins with the newest, however old their request is
        game.Press(Key.Escape);
        game.Seconds(1);
        // Opening the window has taken the talk off the count, but the lent energy still waits, so
        // the number has to be there.
        var before = news.Count();
        Assert.True(Scenes.All<ClanArea>().Single().NotifText.Object.ActiveInHierarchy);
        // This call reports a refusal without saying why. An empty exception is made for it, so
        // that Ask ends and throws instead of waiting on.
        game.Ask<ExchangeData>((callback, error) => help.AcceptEnergyRequest(
            help.GetActiveClanCounters().Single(request => request.CreatorId == game.MyId), callback, () => error(new(0, "", null))));
        // Exactly the one filled request disappears from the count.
        Assert.Equal(before - 1, news.Count());

        void AssertNumber()
        {
            var (number, count) = (Scenes.All<ClanArea>().Single().NotifText, game.Get<ClanNews>().Count());
            Assert.True(number.Object.ActiveInHierarchy);
            // The number may be lower than the count, but it is at least 1 while the energy waits.
            Assert.InRange(int.Parse(number.Text, CultureInfo.InvariantCulture), 1, count);
        }
    }

    [Fact]
    public void What_they_have_seen_and_left_doesnt_call_them_at_the_next_start()
    {
        using var game = StartInClan();
        game.Press(Key.Escape);
        game.Seconds(1);
        game.CloseFor(60_000);
        game.RunUntil(() => game.Get<ClanChatManager>().IsChatReady());
        game.Tap("ClanButton");
        game.Seconds(2);
        game.Press(Key.Escape);
        game.Seconds(1);
        // What is still counted after a look into the window was left there knowingly.
        var left = game.Get<ClanNews>().Count();
        Assert.True(left > 0);

        game.CloseFor(1, enters: false);
        // Set between closing and entering, so that the answers are slow from the start. A number
        // drawn before all of them are in would count old things as new.
        game.Loop.Http.FramesUnderWay = 10; // the backend has a lot to do
        game.Enter();
        game.RunUntil(() => game.Get<ClanChatManager>().IsChatReady());
        game.Seconds(5);
        var number = Scenes.All<ClanArea>().Single().NotifText;
        // A hidden number counts as 0.
        var shown = number.Object.ActiveInHierarchy ? int.Parse(number.Text, CultureInfo.InvariantCulture) : 0;
        // Only what has been added may be shown: with 3 left behind and 5 counted now, at most 2.
        Assert.InRange(shown, 0, game.Get<ClanNews>().Count() - left);
    }

    [Fact]
    public void Whoever_has_found_neighbours_isnt_invited_any_more()
    {
        using var game = Start(options => (options.Level, options.IsInvited) = (11, true));
        game.Get<IProfileManager>().ChangeUsername("Juno");
        // Reaching the level puts the invitation in the queue, but it isn't shown yet. The player
        // then finds a clan by another way, and the queued invitation must go.
        game.Get<LevelManager>().SetLevel(15);
        Assert.True(game.Get<PopupManager>().IsInQueue<ClanJoinPopup>());
        game.Get<PopupManager>().Show(new ClanEnterPopupData(joinTabEnabled: true));
        game.Seconds(1);
        game.TapIn("Clan Lantern Row", "JoinButton");
        game.RunUntil(() => Popup<ClanPopup>(game) != null);
        Assert.False(game.Get<PopupManager>().IsInQueue<ClanJoinPopup>());
    }

    [Fact]
    public void Neighbours_who_couldnt_be_read_are_there_at_the_next_look()
    {
        var isBusy = false;
        // Only the list of members fails while the backend is busy; the rest of the window works
        // on.
        using var game = StartInClan(options => options.Interceptor = request =>
            isBusy && request.Url.Contains("/members", StringComparison.Ordinal) ? OrderlyHttp.Unreachable : null);
        var tabs = Popup<ClanPopup>(game)!.Tabs;
        game.Seconds(11); // what was heard a moment ago would do
        isBusy = true;
        tabs.Chosen = (int)ClanTab.Members;
        game.RunUntil(() => Rows<ClanMyClubTabMembers>().Exists(list => list.NoConnection.ActiveSelf), 60);
        isBusy = false;
        // The failed list must not be kept as the answer: going to another tab and back has to
        // read it again.
        tabs.Chosen = (int)ClanTab.Chat;
        game.Seconds(1);
        tabs.Chosen = (int)ClanTab.Members;
        game.RunUntil(() => Rows<ClanMemberItem>().Count > 0);
    }

    [Fact]
    public void Neighbours_are_called_as_the_players_new_language_has_it()
    {
        using var game = StartInClan();
        game.Press(Key.Escape);
        game.Get<LocalizationManager>().ChangeLanguage("de");
        game.Seconds(70); // the backend has heard of it
        // Read after the language has changed but before the window is opened. The task still has
        // its old name here, and opening the board has to bring the new one.
        var before = game.Get<ClanBoard>().Task!.Name;
        game.Get<PopupManager>().Show(new ClanPopupData(ClanTab.Board));
        game.Seconds(2);
        Assert.Equal("Laternenzeile", Popup<ClanPopup>(game)!.ClanName.Text);
        Assert.NotEqual(before, game.Get<ClanBoard>().Task!.Name);
        Assert.Equal(game.Get<ClanBoard>().Task!.Name, Scenes.First<ClanBoardTab>()!.TaskName.Text);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void The_picture_on_the_board_leads_to_the_work()
    {
        using var game = StartInClan();
        Popup<ClanPopup>(game)!.Tabs.Chosen = (int)ClanTab.Board;
        game.RunUntil(() => game.Get<ClanDeeds>().Task != null);
        game.Tap("FindButton");
        // Which of the two comes depends on the task of the day: a picture that points at
        // something, or a tooltip. The clan window must be out of the way in both cases.
        game.RunUntil(() => game.Get<GuidePictures>().IsAnyShown || game.Get<TooltipComponent>().IsShowing);
        Assert.Null(Popup<ClanPopup>(game));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Whoever_was_sent_away_is_told_once()
    {
        using var game = Start();
        // Queued with an empty message, as the text of the notice doesn't depend on it. Once
        // accepted, nothing may follow.
        game.Get<PopupManager>().Queue(new ClanKickedPopupData(new WispMessageInfo()));
        game.Seconds(1);
        Assert.Equal("ui.popup.clan.confirmation.kicked.message", Popup<ConfirmationPopup>(game)!.InformationLabel.localizationKey);
        Popup<ConfirmationPopup>(game)!.AcceptButton!.OnSubmit();
        game.Seconds(1);
        Assert.False(game.Get<PopupManager>().IsAnyPopupOpen());
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Below_the_level_the_way_is_locked_and_says_so()
    {
        using var game = Start(options => (options.Level, options.IsInvited) = (11, true));
        var area = Scenes.All<ClanArea>().Single();
        Assert.False(area.IsShown());

        // The button is hidden below the level unless this setting is on. The area is refreshed by
        // hand so that it takes notice.
        game.Get<ConfigurationManager>().SetOverrideConfiguration("Hud.ShowsLockedButtons", "true");
        area.RefreshView();
        game.RunUntil(area.IsCompletelyShown);
        game.Tap("ClanButton");
        game.Seconds(0.5f);
        // A tap on the locked button gives the reason in a tooltip. Reaching that level then
        // queues the invitation.
        Assert.Equal((true, "Neighbours come at level 15."),
            (game.Get<TooltipComponent>().IsShowing, game.Get<TooltipComponent>().Text.Text.Trim()));
        game.Get<LevelManager>().SetLevel(15);
        Assert.True(game.Get<PopupManager>().IsInQueue<ClanJoinPopup>());
    }

    private static TestGame Start(Action<TestGameOptions>? more = null) => TestGame.Start(options =>
    {
        (options.Island, options.Level, options.WantsCompany) = ("Base", 14, true);
        // Comes last, so that a test can change island, level and company, too.
        more?.Invoke(options);
    });

    /// <summary>Whoever has no neighbours yet finds them in the bell.</summary>
    private static void Knock(TestGame game)
    {
        // The door in the bell appears only after a while. Until there are neighbours, the clan
        // button itself must stay hidden, which is checked on the way.
        game.RunUntil(() => game.Get<ClanDoor>().IsOn);
        Assert.False(game.Get<ClanArea>().IsShown());
        game.Tap("BellButton");
        game.Seconds(0.5f);
        game.Tap("ClanDoorButton");
    }

    private static TestGame StartInClan(Action<TestGameOptions>? more = null)
    {
        var game = Start(more);
        MoveIn(game);
        return game;
    }

    /// <summary>
    /// The name is set first, because joining without one would bring up the name question. The
    /// reward is claimed so that it doesn't cover the clan window that the tests go on with.
    /// </summary>
    private static void MoveIn(TestGame game)
    {
        game.Get<IProfileManager>().ChangeUsername("Juno");
        Knock(game);
        game.Seconds(1);
        game.TapIn("Clan Lantern Row", "JoinButton");
        game.RunUntil(() => Popup<RewardPopup>(game) != null);
        Popup<RewardPopup>(game)!.OnClaimButtonClick();
        game.Seconds(3);
    }

    private static void Change(TestGame game, Action<ClanForm> change, string button)
    {
        game.Tap("EditButton");
        game.Seconds(1);
        change(Popup<ClanEditPopup>(game)!.Form);
        game.Tap(button);
        // The form closes when the change has gone through, so waiting for that makes the new
        // values readable afterwards.
        game.RunUntil(() => Popup<ClanEditPopup>(game) == null);
        game.Seconds(1);
    }

    private static IEnumerable<WispMessageInfo> ManyLines(TestGame game, int count)
    {
        // Places all lines before the oldest one: with that at 1000 and a count of 500 they run
        // from 499 to 998, a second apart.
        var first = game.Get<ClanMessageManager>().MessageBox.GetOldestMessageTime() - count - 1;
        return Enumerable.Range(0, count).Select(i => Line(game, first + i, $"Line {i}"));
    }

    /// <summary>
    /// Makes a chat line by the first member of the clan. The time serves as the message id,
    /// written the same way in every culture. The words go into the JSON as they are, so they
    /// mustn't contain quotes or backslashes.
    /// </summary>
    private static WispMessageInfo Line(TestGame game, double time, string words)
    {
        var who = game.Get<ClanManager>().CachedMyClanMembers[0].UserId;
        return new()
        {
            MessageId = time.ToString(CultureInfo.InvariantCulture),
            senderId = who,
            MessageType = WispMessageType.ClanChatMessage,
            MessageContext = $$"""{"m":"{{words}}","typ":0,"id":"{{who}}","name":"Wick","cd":""}""",
        };
    }

    /// <summary>All is ready for the first clan of a player who has so much.</summary>
    private static void FillInForm(TestGame game, int coins)
    {
        game.Get<IProfileManager>().ChangeUsername("Juno");
        game.Get<InventoryManager>().SetValue(ExchangeType.Score, Coin, coins);
        // Saved before the form opens, so that a test which kills the game starts again with this
        // name and these coins.
        game.Get<DataManager>().Save();
        game.Get<PopupManager>().Show(new ClanEnterPopupData(joinTabEnabled: false));
        game.Seconds(1);
        Scenes.All<ClanForm>().Single().NameInputField.Text = "Odd Socks";
    }

    /// <summary>
    /// Null if no popup of this type is active, which tests use both to wait and to check that a
    /// window has closed.
    /// </summary>
    private static T? Popup<T>(TestGame game) where T : BasePopup => game.Get<PopupManager>().GetActivePopup<T>();
    /// <summary>
    /// A new list of what is visible at this moment. Rows that exist but are switched off are left
    /// out, and later changes on the screen don't alter its count.
    /// </summary>
    private static List<T> Rows<T>() where T : Component => [.. Scenes.All<T>().Where(row => row.Object.ActiveInHierarchy)];
}
