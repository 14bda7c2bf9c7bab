/*
 * Lets a second player act on the backend that the headless game talks to, and checks what the
 * game makes of it. OtherPlayer founds the clan, by request or open, and then lets in, promotes,
 * sends away, asks or writes; its silent variants leave out the letter that would tell the game.
 * Most tests weigh two sources against each other: the letters, and the game's own question for
 * its clan, whose address ends in "/clan" and which an interceptor can cut off alone. Listen
 * writes down the join and leave signals in their order, so that a missing or doubled one shows.
 */
using BrindleCove.Framework.Backend.Client;
using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Ui.Notices;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Common.Company;
using BrindleCove.Game.Company.Accounts;
using BrindleCove.Game.Company.Clans;
using BrindleCove.Game.Company.Clans.Chat;
using BrindleCove.Game.Company.Clans.Hud;
using BrindleCove.Game.Company.Clans.News;
using BrindleCove.Game.Company.Clans.Popup.Home;
using BrindleCove.Game.Company.Clans.Popup.Notices;
using BrindleCove.Game.Company.Clans.Popup.Search;
using BrindleCove.Game.Company.Clans.Search;
using BrindleCove.Game.Company.Friends;
using BrindleCove.Support.Headless;

namespace BrindleCove.Game.Tests.Company.Clans;

/// <summary>Two real players in one clan.</summary>
public sealed class ClanNeighbourTests
{
    [Fact]
    public void Ranks_hold_both_see_the_same_talk_and_whoever_is_sent_away_is_out()
    {
        using var game = ClanGame.Start();
        var (other, told) = (new OtherPlayer(game, "by_request"), Listen(game));
        game.RunUntil(() => game.Clans.ServiceState == ServiceState.Ready);
        // The clan is joined by request, so walking straight in is refused, and the code in the
        // answer tells the player what to do instead.
        var refusal =
            Assert.Throws<ApiException>(() => game.Ask<ClanMember>((callback, error) => game.Clans.JoinAClan(other.Clan, callback, error)));
        Assert.Equal("must-send-request", refusal.ErrorData!._code);
        game.Ask<ClanJoinRequest>((callback, error) => game.Clans.SendClanJoinRequest(other.Clan, callback, error));
        Assert.Equal("Other hats", Assert.Single(game.Clans.CachedUserClanJoinRequests).ClanData!.Name);

        other.LetIn();
        Assert.Equal(["join Other hats"], told);
        Assert.Equal(ClanMemberType.User, game.Clans.GetActiveClanMemberInfo()!.Type);
        // A plain member can't send anybody away, least of all the owner. The error comes from the
        // service.
        Assert.Equal("Error calling RemoveMember: forbidden", Assert.Throws<ApiException>(
            () => game.Do((callback, error) => game.Clans.RemoveMember(other.Id, "", callback, error))).Message);

        game.OpenClan();
        var (talk, box) = (game.Get<ClanMessageManager>(), game.Get<ClanMessageBox>());
        talk.Say("first", _ => { });
        other.Say("second");
        talk.Say("third", _ => { });
        game.Seconds(1);
        // Both must have the same messages in the same order, compared by id, although the game's
        // own were sent without waiting for an answer.
        Assert.Equal(other.Read().Select(line => line.mid), box.GetMessages().Select(line => line.MessageId));
        // The filter leaves out whatever else stands in the box. The cast comes before it, so a
        // message of another type would already throw there.
        Assert.Equal(["first", "second", "third"], box.GetMessages()
            .Select(line => ((WispClanChatMessage)line.Message).message).Where(text => text is "first" or "second" or "third"));

        // The rank goes to the backend as the number 3 and is a Moderator in the game.
        other.SetRank(3);
        Assert.Equal(ClanMemberType.Moderator, game.Clans.GetActiveClanMemberInfo()!.Type);

        other.SendAway();
        // Being sent away is told as "kicked" and not as "left", and the earlier join isn't
        // repeated.
        Assert.Equal(["join Other hats", "kicked"], told);
        Assert.Null(game.Clans.GetActiveClanMemberInfo());
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void What_a_letter_says_waits_until_the_clan_answers()
    {
        var isBroken = false;
        // Only the question for the own clan fails. Letters still arrive, so the game knows of
        // news that it can't confirm yet.
        using var game = ClanGame.Start(options => options.Interceptor = request =>
            isBroken && request.Url.EndsWith("/clan", StringComparison.Ordinal) ? OrderlyHttp.Unreachable : null);
        var (other, told) = (new OtherPlayer(game, "by_request"), Listen(game));
        game.RunUntil(() => game.Clans.ServiceState == ServiceState.Ready);
        game.Ask<ClanJoinRequest>((callback, error) => game.Clans.SendClanJoinRequest(other.Clan, callback, error));
        Miss(other.LetIn, "join Other hats");
        Miss(other.SendAway, "kicked");
        game.RunUntil(() => game.IsShown(nameof(ConfirmationPopup)));
        Scenes.First<ConfirmationPopup>()!.AcceptButton!.OnSubmit();
        // Long enough for the letters to be looked at again. Neither a second popup nor a letter
        // may be left after the first was accepted.
        game.Seconds(70);
        Assert.False(game.Get<PopupManager>().IsAnyPopupOpen()); // it is said once
        Assert.Empty(game.Get<IMessageManager>().GetMessages(WispMessageType.ClanSystemMessage));
        Assert.Empty(game.Errors);

        // The deed happens while the clan doesn't answer. After 70 seconds the letter alone must
        // not have been believed; once the clan answers, the next try can take minutes, hence 310
        // seconds. Single also catches news told twice, and the list is emptied for the next deed.
        void Miss(Action deed, string news)
        {
            isBroken = true;
            deed();
            game.Seconds(70);
            Assert.DoesNotContain(news, told);
            isBroken = false;
            game.Seconds(310);
            Assert.Equal(news, Assert.Single(told));
            told.Clear();
        }
    }

    /// <summary>They had no clan when the game asked for it, and the letter comes before it has heard all.</summary>
    [Fact]
    public void Whoever_is_let_in_while_the_game_starts_hears_it()
    {
        // The three steer the start. While isAway, the clan can't be reached. After that it says
        // once more that there is no clan, and the question for the open join requests that
        // follows sets isAsked and ends the interference.
        var (isAway, isAsked, http) = (true, false, default(OrderlyHttp));
        using var game = ClanGame.Start(options => options.Interceptor = request =>
        {
            if (isAsked) return null;
            // Holds the letters back until the clan has given its outdated answer.
            if (request.Url.Contains("/messages?", StringComparison.Ordinal)) return OrderlyHttp.Unreachable;
            if (request.Url.EndsWith("/clan", StringComparison.Ordinal)) return isAway ? OrderlyHttp.Unreachable : NotFound;
            // This request gets 1000 frames, which keeps the clan service from getting ready for
            // so long. The letter can overtake it.
            if (isAway || !request.Url.Contains("/clans/requests", StringComparison.Ordinal)) return null;
            (isAsked, http!.FramesUnderWay) = (true, 1000);
            return null;
        });
        // Can be set only when the game exists. The interceptor needs it no earlier, because
        // isAway makes it return before that.
        http = game.Loop.Http;
        var (other, told, letters) = (new OtherPlayer(game, "by_request"), Listen(game), game.Get<IMessageManager>());
        game.Ask<ClanJoinRequest>((callback, error) => game.Clans.SendClanJoinRequest(other.Clan, callback, error));
        other.LetIn();
        isAway = false;
        game.RunUntil(() => isAsked, maxSeconds: 700);
        // Later requests are quick again, while the one under way keeps its 1000 frames.
        http.FramesUnderWay = 1;
        game.RunUntil(() =>
        {
            letters.CheckMessages();
            return letters.GetMessages(WispMessageType.ClanSystemMessage).Count > 0;
        });
        // Proves that the order is the one wanted: the letter is here, and the service still isn't
        // ready.
        Assert.NotEqual(ServiceState.Ready, game.Clans.ServiceState);
        game.RunUntil(() => game.Clans.ServiceState == ServiceState.Ready, maxSeconds: 100);
        game.Seconds(1);
        Assert.Equal(["join Other hats"], told);
    }

    [Fact]
    public void Whoever_was_let_in_without_knowing_hears_it_when_they_ask_elsewhere()
    {
        using var game = ClanGame.Start();
        var (other, told) = (new OtherPlayer(game, "by_request"), Listen(game));
        game.RunUntil(() => game.Clans.ServiceState == ServiceState.Ready);
        game.Ask<ClanJoinRequest>((callback, error) => game.Clans.SendClanJoinRequest(other.Clan, callback, error));
        // No letter is sent, so the game goes on believing that its request is open.
        other.LetInSilently();
        game.Clans.SendClanJoinRequest(ClanGame.GoatParliament, _ => { }, _ => { }); // this one finds the clan, too
        // The refusal is what tells the game that it has a clan. Two requests run into it, and
        // still the join is told once.
        Assert.Equal("already-have-clan", Assert.Throws<ApiException>(() => game.Ask<ClanJoinRequest>((callback, error) =>
            game.Clans.SendClanJoinRequest(ClanGame.GoatParliament, callback, error))).ErrorData!._code);
        game.Seconds(1);
        Assert.Equal(["join Other hats"], told);
        // The letter comes after all and has nothing new to say, so the list stays at one.
        other.Tell(ClanSystemMessageType.RequestAccept);
        Assert.Single(told);
        Assert.Empty(game.Errors);
    }

    /// <summary>The clan doesn't answer the first who asks, and the next one hears of it before that asks again.</summary>
    [Theory]
    [InlineData("by_request")]
    [InlineData("open")]
    public void Whoever_has_just_moved_in_hears_it_also_if_the_next_news_are_quicker(string howToJoin)
    {
        var isBroken = false;
        using var game = ClanGame.Start(options => options.Interceptor = request =>
            isBroken && request.Url.EndsWith("/clan", StringComparison.Ordinal) ? OrderlyHttp.Unreachable : null);
        var (other, told) = (new OtherPlayer(game, howToJoin), Listen(game));
        game.RunUntil(() => game.Clans.ServiceState == ServiceState.Ready);
        isBroken = true;
        // The backend lets the player in, but the look at the clan that follows fails, and with it
        // the whole join.
        if (howToJoin == "open") Assert.Throws<ApiException>(
            () => game.Ask<ClanMember>((callback, error) => game.Clans.JoinAClan(other.Clan, callback, error)));
        else
        {
            game.Ask<ClanJoinRequest>((callback, error) => game.Clans.SendClanJoinRequest(other.Clan, callback, error));
            other.LetIn();
        }

        isBroken = false;
        // News of the new rank make the game ask for its clan again, now with success. It must
        // tell of the join that it missed, and not of the rank alone.
        other.SetRank(3);
        game.Seconds(10);
        Assert.Equal(["join Other hats"], told);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void A_sixth_request_takes_the_place_of_the_first_also_if_that_was_turned_down()
    {
        using var game = ClanGame.Start();
        var other = new OtherPlayer(game, "by_request");
        game.RunUntil(() => game.Clans.ServiceState == ServiceState.Ready);
        // Five requests are the most that are kept. The first goes to the other player's clan, so
        // that it can be turned down before the sixth is sent.
        int[] clans = [other.Clan, 14, 15, 16, 17, 18];
        foreach (var clan in clans.SkipLast(1)) Ask(clan);
        other.TurnDown(game.Clans.CachedUserClanJoinRequests[0].Id);
        Ask(clans[^1]);
        // The first has made room and the others keep their order: 14, 15, 16, 17, 18.
        Assert.Equal(clans.Skip(1), game.Clans.CachedUserClanJoinRequests.Select(request => request.ClanId));
        Assert.Empty(game.Errors);

        void Ask(int clan) =>
            game.Ask<ClanJoinRequest>((callback, error) => game.Clans.SendClanJoinRequest(clan, callback, error));
    }

    [Fact]
    public void Clans_of_friends_stand_first_with_the_faces_of_the_friends()
    {
        using var game = ClanGame.Start();
        game.OpenHarbourBook().NewPageButton.OnSubmit();
        game.RunUntil(() => game.Get<IFriendManager>().GetAllFriends().Count == 5);
        var other = new OtherPlayer(game, "by_request");
        other.Befriend(game.Get<IGamesPlatform>().UserId!);

        // The friendship was made behind the game's back. After the new start it finds the other
        // player's clan as a sixth beside those of its five friends.
        game.Kill();
        game.RunUntil(() => game.Get<FriendClanInfoManager>().GetClans().Count == 6);
        Assert.Equal(other.Id, game.Get<FriendClanInfoManager>().GetClans().Single(clan => clan.Key.Id == other.Clan).Value.Single().Id);
        game.Get<PopupManager>().Show(new ClanEnterPopupData(joinTabEnabled: true));
        // More than ten rows means that clans of strangers have been loaded too, without which the
        // order below couldn't be judged.
        game.RunUntil(() => Scenes.All<ClanJoinTab>().SingleOrDefault()?.Scroll.Items.Count > 10);
        var clans = Scenes.All<ClanJoinTab>().Single().Scroll.Items;
        // Six rows with a friend at the top, none further down, and no clan listed both as a
        // friend's and as a stranger's.
        Assert.Equal(6, clans.TakeWhile(entry => entry.Friend != null).Count());
        Assert.All(clans.Skip(6), entry => Assert.Null(entry.Friend));
        Assert.Equal(clans.Count, clans.DistinctBy(entry => entry.Clan.Id).Count());
        var theirs = Scenes.All<ClanJoinTabItem>().Single(row => row.Name.Text == "Other hats");
        // The friend's face is shown, and the lock, since this clan is joined by request.
        Assert.True(theirs.Friend.Object.ActiveInHierarchy && theirs.LockIcon.ActiveInHierarchy);

        game.Press(Key.Escape);
        game.Seconds(1);
        other.Leave();
        game.Get<PopupManager>().Show(new ClanEnterPopupData(joinTabEnabled: true));
        game.RunUntil(() => Scenes.All<ClanJoinTab>().SingleOrDefault()?.Scroll.Items.Count > 10);
        Assert.DoesNotContain(Scenes.All<ClanJoinTab>().Single().Scroll.Items, entry => entry.Clan.Id == other.Clan);
        Assert.Empty(game.Errors);
    }

    /// <summary>The game hears of it only after the player has asked themselves.</summary>
    [Fact]
    public void A_request_that_is_heard_of_late_is_shown_all_the_same()
    {
        using var game = ClanGame.Start();
        var other = new OtherPlayer(game, "open");
        game.JoinClan(other.Clan);
        var chat = game.Get<ClanChatManager>();
        // Pages back through the chat, ten entries at a time, until nothing older is left. What
        // comes later can then be asked for with GetChatContentsAfter alone.
        while (chat.GetChatContentsBefore(10).Count > 0) { }
        // A period of 0 stops the regular checks, so the other player's request stays unheard
        // until the test allows it.
        game.Help.SetCheckPeriod(0, checkNow: false);

        var his = other.AskForEnergy();
        game.Seconds(2);
        game.Do(game.Help.CreateLifeRequest);
        Assert.Equal(game.MyId, Assert.Single(chat.GetChatContentsAfter(10), entry => entry.IsCounter).WispId);
        game.Help.SetCheckPeriod(5, checkNow: true);
        game.Seconds(1);
        // His request is two seconds older than the player's own, which the chat has already
        // handed out. It must come all the same, and the player's own must not come again.
        Assert.Equal(his, Assert.Single(chat.GetChatContentsAfter(10), entry => entry.IsCounter).Id);
        Assert.Empty(game.Errors);
    }

    /// <summary>Wherever the pages of the chat end.</summary>
    [Fact]
    public void Who_asks_in_the_same_second_is_shown_too()
    {
        using var game = ClanGame.Start();
        var other = new OtherPlayer(game, "open");
        game.JoinClan(other.Clan);
        other.AskForEnergy();
        game.Do(game.Help.CreateLifeRequest);
        game.Help.SetCheckPeriod(5, checkNow: true);
        game.Seconds(1);
        // No further check may replace the requests, or the start dates set below would be lost.
        game.Help.SetCheckPeriod(0, checkNow: false);
        var requests = game.Help.GetActiveClanCounters().ToList();
        // Puts both requests at the very same time, so that time alone can't tell which of them
        // was already shown.
        foreach (var request in requests) request.StartDate = requests[0].StartDate;

        var (chat, shown) = (game.Get<ClanChatManager>(), new List<string>());
        chat.ResetCursors();
        // Pages of one entry put a page's end between the two requests. The pattern fits a list of
        // exactly one, so the loop ends with the first empty page.
        while (chat.GetChatContentsBefore(1) is [var entry])
            if (entry.IsCounter) shown.Add(entry.Id);
        Assert.Equal(2, requests.Count);
        // Both sides are sorted, as the order of two requests of the same second doesn't matter
        // here, only that neither is missing or doubled.
        Assert.Equal(requests.Select(request => request.Id).Order(), shown.Order());
    }

    [Fact]
    public void News_bring_a_gift_once_and_only_from_members()
    {
        using var game = ClanGame.Start();
        var other = new OtherPlayer(game, "open");
        game.JoinClan(other.Clan);
        other.TellLevelUp();
        var letter = Assert.Single(Read());
        Assert.Equal(5, game.Get<ClanRewardableActionManager>().Collect(letter)!.ExchangeData.Value);
        // The gift is taken already, so a second try on the same letter yields null.
        Assert.Null(game.Get<ClanRewardableActionManager>().Collect(letter));
        game.Kill();
        game.OpenClan();
        Assert.Equal(5, game.Energy);
        Assert.Empty(Read());
        // Eight days on, the letter whose gift was taken must still not be offered again.
        game.CloseFor(8 * 86_400);
        game.OpenClan();
        Assert.Empty(Read());

        other.TellLevelUp();
        Assert.Single(Read());
        other.Leave();
        // The game has to learn that the sender is gone before it can leave out their news, so the
        // members are fetched anew.
        game.Ask<IReadOnlyList<ClanMember>>((callback, error) => game.Clans.GetMyClanMembers(false, callback, error));
        Assert.Empty(Read());
        Assert.Empty(game.Errors);

        // Everything up to the latest possible time, at most 100 entries, and of these just the
        // other player's, so that news from elsewhere don't disturb the counts.
        List<WispMessageInfo> Read() =>
            [.. game.Get<ClanRewardableActionManager>().GetRewardsBefore(double.MaxValue, 100).Where(news => news.senderId == other.Id)];
    }

    [Fact]
    public void Whoever_begins_without_a_connection_hears_later_that_they_were_sent_away()
    {
        var isBroken = false;
        using var game = ClanGame.Start(options => options.Interceptor = request =>
            isBroken && request.Url.EndsWith("/clan", StringComparison.Ordinal) ? OrderlyHttp.Unreachable : null);
        var other = new OtherPlayer(game, "open");
        game.JoinClan(other.Clan);
        // The game is closed before it can hear of this and begins again without a connection,
        // still believing in its clan.
        other.SendAwaySilently();
        game.IsOnline = false;
        game.CloseFor(60);
        game.RunUntil(() => Scenes.First<ClanArea>() is { IsAwake: true });

        (game.IsOnline, isBroken) = (true, true); // the letter is there before the clan answers
        game.RunUntil(() => game.Get<UserManager>().PelkoStatus == PelkoStatus.Online, 400);
        other.Tell(ClanSystemMessageType.Kick);
        // The letter is kept, since nobody has confirmed it yet. Were it used up now, the player
        // wouldn't hear of it later.
        Assert.Single(game.Get<IMessageManager>().GetMessages(WispMessageType.ClanSystemMessage));
        isBroken = false;
        game.RunUntil(() => game.Clans.ServiceState == ServiceState.Ready, 400);
        game.RunUntil(() => game.IsShown(nameof(ConfirmationPopup)), 60);
        Assert.Equal("ui.popup.clan.confirmation.kicked.message", Scenes.First<ConfirmationPopup>()!.InformationLabel.localizationKey);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Whoever_was_sent_away_without_a_letter_finds_the_way_to_others()
    {
        using var game = ClanGame.Start();
        var other = new OtherPlayer(game, "open");
        game.JoinClan(other.Clan);
        other.SendAwaySilently();
        // The game still believes it has a clan and opens that clan's popup. The outdated belief
        // must end at the popup for finding a clan, with clan and helps forgotten.
        game.Get<PopupManager>().Show(new ClanPopupData());
        game.RunUntil(() => game.Get<PopupManager>().IsOpen<ClanEnterPopup>());
        Assert.False(game.Clans.HasClan || game.Help.AreHelpsLoaded());
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Whoever_leaves_a_clan_that_has_just_sent_them_away_is_out()
    {
        using var game = ClanGame.Start();
        var (other, told) = (new OtherPlayer(game, "open"), Listen(game));
        game.JoinClan(other.Clan);
        other.SendAwaySilently();
        // The backend knows no membership any more, but leaving must not fail for that: Do would
        // throw. The last thing told is "left", as the player wished it.
        game.Do(game.Clans.LeaveClan);
        Assert.Equal((false, "left"), (game.Clans.HasClan, told[^1]));
    }

    [Fact]
    public void Whoever_has_another_clan_by_now_isnt_told_that_they_were_sent_away()
    {
        using var game = ClanGame.Start();
        var (other, popups) = (new OtherPlayer(game, "open"), game.Get<PopupManager>());
        game.JoinClan(other.Clan);
        game.RunUntil(() => game.Get<ClanArea>().IsAwake);
        // The lock keeps the popup about being sent away in the queue while the player joins
        // another clan. By the time it could be shown it is no longer true.
        popups.AddQueueLock("Test"); // another window is open
        other.SendAway();
        Assert.True(popups.IsInQueue<ClanKickedPopup>());
        game.JoinClan(ClanGame.LanternRow);
        popups.RemoveQueueLock("Test");
        // The condition is looked at again and again, so the check in it watches the whole wait.
        // The wait ends when the letter has been used up.
        game.RunUntil(() =>
        {
            Assert.False(game.IsShown(nameof(ConfirmationPopup)));
            return game.Get<IMessageManager>().GetMessages(WispMessageType.ClanSystemMessage).Count == 0;
        }, 100);
        game.Seconds(2);
        Assert.False(game.IsShown(nameof(ConfirmationPopup)));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void News_wait_until_the_clan_answers_also_while_somebody_else_plays()
    {
        var isBroken = false;
        using var game = ClanGame.Start(options => options.Interceptor = request =>
            isBroken && request.Url.EndsWith("/clan", StringComparison.Ordinal) ? OrderlyHttp.Unreachable : null);
        var other = new OtherPlayer(game, "open");
        game.JoinClan(other.Clan);
        // The game starts again without an answer from its clan, so the level-up fired next can't
        // be passed on yet.
        isBroken = true;
        game.CloseFor(60);
        game.Get<SignalBus>().Fire(new ClanRewardableActionSignal((int)ClanRewardableActionType.LevelUp));
        var me = game.Get<UserManager>().GetWispUniqueIdentifier();
        // Another player takes over and then the first one returns, with a new start each time.
        // The waiting news must outlive both and must not go out under the wrong name.
        foreach (var player in (string[])["somebody", me])
        {
            game.Get<UserManager>().ChangeWispUniqueIdentifier(player);
            game.CloseFor(60);
        }

        game.Seconds(60);
        Assert.Empty(other.ReadNews());
        isBroken = false;
        game.RunUntil(() => game.Clans.ServiceState == ServiceState.Ready, 400);
        game.Seconds(2);
        // Sent once the clan answers, and no more than once, in spite of all the starts in
        // between.
        Assert.Single(other.ReadNews());
        Assert.Empty(game.Errors);
    }

    /// <summary>
    /// A proper answer that there is no clan. Unlike OrderlyHttp.Unreachable, it isn't a failure
    /// that leaves the question open.
    /// </summary>
    private static HttpAnswer NotFound { get; } =
        new(HttpEnd.Finished, 404, "Not Found", [], new Dictionary<string, string> { ["X-Gateway-Version"] = "1" });

    /// <summary>
    /// The list goes on growing after it is returned. What was fired before the call is missing
    /// from it, so the tests listen before the other player does anything.
    /// </summary>
    private static List<string> Listen(TestGame game)
    {
        var told = new List<string>();
        game.Get<SignalBus>().Subscribe<ClanJoinSignal>(signal => told.Add("join " + signal.ClanData.Name));
        game.Get<SignalBus>().Subscribe<ClanLeaveSignal>(signal => told.Add(signal.IsKick() ? "kicked" : "left"));
        return told;
    }
}
