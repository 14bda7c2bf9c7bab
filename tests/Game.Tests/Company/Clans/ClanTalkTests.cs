/*
 * Checks the clan chat from both ends: what the player writes, sends or complains about in the
 * window, and what ClanChatManager and the message box make of lines that come in. Most tests
 * start inside a clan with the chat open. Where the time of a line matters, ClanTalk makes it and
 * it goes straight into the box; the open list takes it up only at AddNewer. Going offline is used
 * both to make sending fail and to keep neighbours quiet.
 */
using BrindleCove.Framework.Backend.Blocking;
using BrindleCove.Framework.Ui.Notices;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Common.Company;
using BrindleCove.Game.Company.Clans;
using BrindleCove.Game.Company.Clans.Chat;
using BrindleCove.Game.Company.Clans.Hud;
using BrindleCove.Game.Company.Clans.Popup.Home;
using BrindleCove.Game.Company.Clans.Popup.Talk;
using BrindleCove.Game.Company.Help.Popup;
using BrindleCove.Support.Headless;
using static BrindleCove.Game.Tests.Company.Clans.ClanTalk;
using static BrindleCove.Game.Tests.Company.Clans.NewNeighbour;

namespace BrindleCove.Game.Tests.Company.Clans;

public sealed class ClanTalkTests
{
    /// <summary>
    /// Markup stays as it was typed. The line separator and the sign that turns the direction each
    /// become a space, but the joiner inside an emoji has to stay, or one picture would fall into
    /// two.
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
        // The same text must come out again in the chat, so the row shows it plainly and doesn't
        // read it as markup.
        game.RunUntil(() => Rows<ClanChatItem>().Any(row => row.Message.PlainText == seen));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void What_nobody_would_see_isnt_said()
    {
        const string ZeroWidthSpace = "\u200B";
        using var game = StartInClan();
        var tab = Scenes.All<ClanChatTab>().Single();
        tab.MessageField.Text = ZeroWidthSpace;
        tab.SendMessageButton.OnSubmit();
        // Still in the field, so it wasn't taken for sending.
        Assert.Equal(ZeroWidthSpace, tab.MessageField.Text);
    }

    [Fact]
    public void What_they_have_listened_to_doesnt_call_them_again()
    {
        using var game = StartInClan();
        var talk = game.Get<ClanMessageBox>();
        var last = talk.GetNewestMessageTime();
        // Waits until a neighbour has spoken while the chat is open; otherwise there would be
        // nothing that could count as new.
        game.RunUntil(() => talk.GetNewestMessageTime() > last, 300);
        game.Seconds(1);
        Assert.Empty(game.Get<ClanChatManager>().GetNewChatMessages(100));
    }

    /// <summary>Others play here, too, and the clan service takes no reports.</summary>
    [Fact]
    public void Who_can_read_is_said_and_complaints_find_somebody()
    {
        // The first setting changes the hint in the field, the second decides where a complaint
        // goes.
        using var game =
            StartInClan(options => (options.Settings["IsBackendShared"], options.Settings["EnableClanChatReport"]) = ("true", "false"));
        Assert.Equal("Other players on this computer can read this. All others are made up.",
            Scenes.All<ClanChatTab>().Single().MessageField.PlaceholderLabel!.Text);

        var who = Complain(game);
        // With reports switched off, the complaint becomes a letter.
        Assert.True(game.IsShown(nameof(WriteLetterPopup)));
        game.Press(Key.Escape);
        game.Seconds(1);
        // The writer's rows are gone at once, looked up by the name that Complain returned.
        Assert.DoesNotContain(Rows<ClanChatItem>(), row => row.Name.Text == who);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void A_complaint_that_doesnt_arrive_says_so_and_silences_them_all_the_same()
    {
        using var game = StartInClan(options => options.Settings["EnableClanChatReport"] = "true");
        var who = Complain(game, isOnline: false);
        // Checked before the notice is waited for: silencing doesn't depend on whether the report
        // arrives.
        Assert.DoesNotContain(Rows<ClanChatItem>(), row => row.Name.Text == who);
        game.RunUntil(() => Popup<NoConnectionPopup>(game) != null, 60);
    }

    [Fact]
    public void Words_that_couldnt_be_sent_wait_before_what_was_written_since()
    {
        using var game = StartInClan();
        var tab = Scenes.All<ClanChatTab>().Single();
        game.IsOnline = false;
        // Two lines, to see that they come back in the order in which they were sent.
        foreach (var line in (string[])["Hello?", "Anybody?"])
        {
            tab.MessageField.Text = line;
            tab.SendMessageButton.OnSubmit();
            game.Frames(2);
        }

        game.Type("It's me");
        // Nothing but the new words, so the two sent lines had left the field and come back only
        // when sending fails.
        Assert.Equal("It's me", tab.MessageField.Text);
        game.RunUntil(() => Popup<NoConnectionPopup>(game) != null, 60);
        game.Seconds(1);
        // What failed goes in front of what was typed meanwhile, with a space between.
        Assert.Equal("Hello? Anybody? It's me", tab.MessageField.Text);

        Popup<NoConnectionPopup>(game)!.OnInteract();
        game.Seconds(2);
        // Accepting the notice closes the clan window too. The words have to outlast that and be
        // there when it opens again.
        Assert.Null(Popup<ClanPopup>(game));
        game.IsOnline = true;
        game.RunUntil(game.Get<ClanManager>().IsOnline);
        game.Tap("ClanButton");
        game.Seconds(2);
        Assert.Equal("Hello? Anybody? It's me", Scenes.All<ClanChatTab>().Single().MessageField.Text);
    }

    [Fact]
    public void Nothing_is_lost_of_what_is_too_long_for_one_line()
    {
        using var game = StartInClan();
        var tab = Scenes.All<ClanChatTab>().Single();
        // With the space between them that makes 341 characters, more than goes out at one time.
        var (first, second) = (new string('a', 190), new string('b', 150));
        game.IsOnline = false;
        tab.MessageField.Text = first;
        tab.SendMessageButton.OnSubmit();
        game.Frames(2);
        tab.MessageField.Text = second;
        game.RunUntil(() => Popup<NoConnectionPopup>(game) != null, 60);
        Popup<NoConnectionPopup>(game)!.OnInteract();
        game.Seconds(2);
        game.IsOnline = true;
        game.RunUntil(game.Get<ClanManager>().IsOnline);
        game.Tap("ClanButton");
        game.Seconds(2);

        // The window was closed and opened again, so the tab is looked up anew.
        tab = Scenes.All<ClanChatTab>().Single();
        var said = "";
        // Each round notes what the field holds and then sends it; the rest has to move up into
        // the field after the first.
        for (var i = 0; i < 2; i++)
        {
            said += tab.MessageField.Text;
            tab.SendMessageButton.OnSubmit();
            game.Seconds(1);
        }

        // Put together, both parts give all that was written, with the space and without a gap at
        // the cut, and nothing is left over.
        Assert.Equal(($"{first} {second}", ""), (said, tab.MessageField.Text));
    }

    [Fact]
    public void Times_in_the_chat_go_on_after_a_look_into_another_room()
    {
        using var game = StartInClan();
        game.Get<ClanMessageManager>().Say("Hello", error => throw error);
        game.RunUntil(() => Hello() != null);
        game.IsOnline = false; // so that nothing new moves the rows
        var justNow = Hello()!.Time!.Text;
        // Turning to another tab and back is what could stop the times.
        Popup<ClanPopup>(game)!.Tabs.Chosen = (int)ClanTab.Board;
        game.Seconds(1);
        Popup<ClanPopup>(game)!.Tabs.Chosen = (int)ClanTab.Chat;
        game.Seconds(1);
        // Only about two seconds have passed, so the row must still say the same.
        Assert.Equal(justNow, Hello()!.Time!.Text);
        // Within about a minute the text has to move on, which shows that the times are still
        // being renewed. Hello looks the row up at each call, in case it has been replaced.
        game.RunUntil(() => Hello()!.Time!.Text != justNow, 61);

        static ClanChatItem? Hello() => Rows<ClanChatItem>().Find(row => row.Message.PlainText == "Hello");
    }

    [Fact]
    public void Where_only_requests_are_shown_and_nobody_has_one_that_is_said()
    {
        using var game = ClanGame.Start();
        var other = new OtherPlayer(game, "open");
        game.JoinClan(other.Clan);
        game.RunUntil(() => !game.Get<PopupManager>().IsAnyPopupOpen());
        game.Get<PopupManager>().Show(new ClanPopupData(ClanTab.Chat));
        // Somebody says something but asks for nothing, so the filter has lines to hide and no
        // request to show.
        other.Say("Is anybody here?");
        game.RunUntil(() => Rows<ClanChatItem>().Count > 0);
        var filter = Scenes.All<ClanChatTab>().Single().RequestFilterToggle;
        var told = new List<bool>();
        // Keeps what each signal says, so a toggle that fired twice or not at all would show up in
        // the list at the end.
        game.Get<SignalBus>().Subscribe<ClanHelpFilterSignal>(signal => told.Add(signal.HelpOnly));
        filter.OnSubmit();
        game.RunUntil(IsSaid, 5);
        filter.OnSubmit();
        game.RunUntil(() => Rows<ClanChatItem>().Count > 0);
        Assert.False(IsSaid());
        Assert.Equal([true, false], told);

        static bool IsSaid() => Rows<Label>().Exists(label => label.Text == "Nobody needs energy just now");
    }

    [Fact]
    public void Words_that_come_late_stand_where_they_were_said()
    {
        using var game = StartInClan();
        var (box, list) = (game.Get<ClanMessageBox>(), Scenes.All<ClanChatList>().Single());
        game.Get<ClanMessageManager>().Say("Hello", error => throw error);
        game.Seconds(5);
        // Half a second older than the newest line, so it belongs above that one although it comes
        // after it.
        box.AddOrUpdateMessage(Line(game, box.GetNewestMessageTime() - 0.5, "Late"));
        list.AddNewer();
        var times = list.ChatScroll.Items.Select(line => line.Entry.Timestamp).ToList();
        Assert.Contains(box.GetNewestMessageTime() - 0.5, times);
        // Put at the end, the late line would break this order.
        Assert.Equal(times.Order(), times);
    }

    [Fact]
    public void Who_has_come_or_gone_is_said_for_a_week_to_those_who_lived_there_then()
    {
        const int Day = 86_400;
        using var game = ClanGame.Start();
        game.JoinClan(new OtherPlayer(game, "open").Clan);
        var joined = game.Clans.GetActiveClanMemberInfo()!.JoinTime;
        // What happened one second before the player joined is left out; the three things after it
        // are told, oldest first.
        Assert.Equal(["Wick has joined", "Wick has sailed on", "Wick isn't here any more"], Read(
            (joined - 1, ClanChatMessageTypes.Join), (joined + 1, ClanChatMessageTypes.Join),
            (joined + 2, ClanChatMessageTypes.Leave), (joined + 3, ClanChatMessageTypes.Kick)));

        // Nine days later, what happened on the first day is about eight days old and gone, while
        // that of the third day is about six days old and still told. The three from before have
        // gone as well.
        game.CloseFor(9 * Day);
        Assert.Equal(["Wick has sailed on"], Read(
            (joined + Day, ClanChatMessageTypes.Join), (joined + (3 * Day), ClanChatMessageTypes.Leave)));

        // Waits until the chat can take lines and no window is open, puts the news in and opens
        // the chat on them. The id belongs to no member of the clan.
        List<string> Read(params (long Time, ClanChatMessageTypes What)[] news)
        {
            game.RunUntil(() => game.Get<ClanChatManager>().IsChatReady() && !game.Get<PopupManager>().IsAnyPopupOpen());
            game.Get<ClanMessageBox>().AddOrUpdateMessages(news.Select(one => Line("999999.brindlecove", one.Time, "", one.What)));
            game.Get<PopupManager>().Show(new ClanPopupData(ClanTab.Chat));
            game.Seconds(1);
            Scenes.All<ClanChatList>().Single().ChatScroll.NormalizedPosition = Vector2.One; // others have come and gone since
            game.Seconds(1);
            // Sorted by height on the screen, which gives the order in which a player reads them.
            // Notices about other people are left out by name.
            return [.. Rows<ClanChatNoticeItem>().OrderByDescending(row => row.Transform.Position.Y).Select(row => row.Message.Text)
                .Where(text => text.StartsWith("Wick", StringComparison.Ordinal))];
        }
    }

    [Fact]
    public void Whom_the_player_has_silenced_they_dont_hear()
    {
        using var game = NewNeighbour.Start();
        var ears = new Ears(game.Loop);
        MoveIn(game);
        var (box, list) = (game.Get<ClanMessageBox>(), Scenes.All<ClanChatList>().Single());
        game.IsOnline = false; // so that nobody else speaks
        // Empties what has been heard so far, so the next look finds only the sounds of the line
        // said in between.
        ears.TakeHeard();
        Say("Good morning!");
        Assert.Contains("clanMessage", ears.TakeHeard());

        // The same member for whom Line speaks, so what follows comes from somebody who is
        // silenced.
        game.Get<UserBlockManager>().BlockUser(game.Get<ClanManager>().CachedMyClanMembers[0].UserId);
        Say("Good morning!!");
        Assert.DoesNotContain("clanMessage", ears.TakeHeard());

        // With the chat closed, a new line could count as news; from a silenced member it must
        // not.
        game.Press(Key.Escape);
        game.Seconds(1);
        var news = game.Get<ClanNews>().Count(0, 0);
        Hear("Good morning!!!");
        Assert.Equal(news, game.Get<ClanNews>().Count(0, 0));

        void Say(string words)
        {
            Hear(words);
            list.AddNewer();
            game.Seconds(1);
        }

        // One second after the newest each time, so the line is the latest and could be taken for
        // new.
        void Hear(string words) => box.AddOrUpdateMessage(Line(game, box.GetNewestMessageTime() + 1, words));
    }

    [Fact]
    public void What_was_heard_before_the_clock_was_set_back_isnt_new_for_ever()
    {
        using var game = ClanGame.Start();
        game.JoinClan(ClanGame.LanternRow);
        // Fills the cache, so the second reading could be answered from it.
        ReadAll();
        // What is cached now carries a time that lies a day ahead. Judged by age alone it would
        // stay fresh for that whole day.
        game.Loop.Clock.Start -= TimeSpan.FromDays(1);
        var before = game.Loop.Http.Requests.Count;
        ReadAll();
        var asked = game.Loop.Http.Requests.Skip(before).Select(request => request.Url).ToList();
        // Though cached data is allowed, both lists must be asked for again.
        Assert.Contains(asked, url => url.Contains("/members", StringComparison.Ordinal));
        Assert.Contains(asked, url => url.Contains("/requests", StringComparison.Ordinal));

        void ReadAll()
        {
            game.Ask<IReadOnlyList<ClanMember>>((callback, error) => game.Clans.GetMyClanMembers(useCachedData: true, callback, error));
            game.Ask<IReadOnlyList<ClanJoinRequest>>((callback, _) => game.Clans.GetMyClanJoinRequests(callback, useCachedData: true));
        }
    }

    [Fact]
    public void The_chat_is_one_list_by_time_and_nothing_comes_twice()
    {
        using var game = ClanGame.Start();
        game.JoinClan(ClanGame.LanternRow);
        var chat = game.Get<ClanChatManager>();
        for (var i = 0; i < 30; i++) game.Get<ClanMessageManager>().Say($"line {i}", _ => { });
        game.Seconds(1);

        // Filled backwards: each page of up to ten is older than the one before and goes in front,
        // until an empty page ends it.
        List<ClanChatItemData> shown = [];
        while (chat.GetChatContentsBefore(10) is { Count: > 0 } page) shown.InsertRange(0, page);
        // The sorting keeps entries of equal time in place, so the lists differ only if one really
        // stands in the wrong place.
        Assert.Equal(shown.OrderBy(entry => entry.Timestamp), shown);
        // An entry is told apart by the id of its request together with that of its message, so a
        // repeated one would make the second count smaller.
        Assert.Equal(shown.Count,
            shown.Select(entry => (entry.ActiveClanCounter?.Id, entry.WispMessageInfo?.MessageId)).Distinct().Count());
        Assert.True(shown.Count(entry => !entry.IsCounter) >= 30);
        // Having paged through everything leaves nothing unread.
        Assert.Empty(chat.GetNewChatMessages(100));

        // Neighbours have something to say to that, too.
        for (var i = 30; i < 45; i++) game.Get<ClanMessageManager>().Say($"line {i}", _ => { });
        game.Seconds(1);
        // Taken before the paging, since that uses up what is new.
        List<string> unread = [.. chat.GetNewChatMessages(100).Select(entry => entry.Id)], newer = [];
        // Fifteen are the player's own; the rest leaves room for what neighbours add.
        Assert.InRange(unread.Count, 15, 40);
        while (chat.GetChatContentsAfter(10) is { Count: > 0 } page) newer.AddRange(page.Select(entry => entry.Id));
        // Both ways of asking must give the same entries in the same order.
        Assert.Equal(unread, newer);
        Assert.Empty(game.Errors);
    }

    /// <summary>The backend's time decides what is new, for it writes the times of all lines.</summary>
    [Fact]
    public void A_device_that_is_ahead_of_the_others_misses_nothing()
    {
        BackendInMemory? backend = null;
        // The backend is made at the first call and handed out again at later ones, so it outlasts
        // a new start of the game.
        using var game = ClanGame.Start(options =>
            options.Backend = (clock, plan) => backend ??= new(new SlowClock(clock), plan));
        var other = new OtherPlayer(game, "open");
        game.JoinClan(other.Clan);
        other.Say("Is anybody here?");
        game.Seconds(6);
        // By the backend's clock the line is an hour older than the device's time. Measured
        // against the device it would look long past, yet it has to count as new.
        Assert.Contains(game.Get<ClanChatManager>().GetNewChatMessages(100), line => line.WispId == other.Id);
        Assert.Empty(game.Errors);
        backend!.Dispose();
    }

    /// <summary>An hour behind the device.</summary>
    private sealed class SlowClock(FakeClock device) : IClock
    {
        public double Real => device.Real;
        public double Boot => device.Boot;
        /// <summary>
        /// Only the date is moved. Real and Boot run with the device, so both measure the same
        /// spans of time.
        /// </summary>
        public DateTime UtcNow => device.UtcNow.AddHours(-1);
        public TimeZoneInfo LocalZone => device.LocalZone;
        public void WaitForFrame(int targetFrameRate) { }
    }

    /// <summary>About whoever has said something.</summary>
    private static string Complain(TestGame game, bool isOnline = true)
    {
        // Waits until somebody has spoken whose row has a button, since the menu opens from that.
        game.RunUntil(() => Rows<ClanChatItem>().Exists(row => row.Button != null), 300);
        var line = Rows<ClanChatItem>().Find(row => row.Button != null)!;
        // Kept now, for the row is gone once they are silenced, and the caller looks for the name
        // afterwards.
        var who = line.Name.Text;
        // Switched only when the row is there, as a game that is offline from the start would wait
        // for words in vain.
        game.IsOnline = isOnline;
        line.Button!.OnSubmit();
        game.Seconds(1);
        game.Tap("clan.menu.report");
        game.Seconds(1);
        Assert.Contains(who, Popup<ConfirmationPopup>(game)!.InformationLabel.GetText(), StringComparison.Ordinal); // won't be heard again
        Popup<ConfirmationPopup>(game)!.AcceptButton!.OnSubmit();
        game.Seconds(1);
        return who;
    }
}
