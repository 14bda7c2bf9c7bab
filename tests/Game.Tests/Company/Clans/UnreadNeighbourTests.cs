/*
 * Opens the clan's windows while the list of members is missing, late or out of date. Interceptors
 * make chosen requests fail or count them, and a longer delay lets an answer come after the state
 * it belongs to has passed. The tests then look at the cached members or at what a window says:
 * not knowing the neighbours must not be shown as having none. The last two put a ban message into
 * the talk and check its notice.
 */
using BrindleCove.Framework.Backend.Clans;
using BrindleCove.Framework.Backend.Client;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Common.Company;
using BrindleCove.Game.Company.Clans;
using BrindleCove.Game.Company.Clans.Chat;
using BrindleCove.Game.Company.Clans.Emblems;
using BrindleCove.Game.Company.Clans.Popup.Home;
using BrindleCove.Game.Company.Clans.Popup.Members;
using BrindleCove.Game.Company.Clans.Popup.Notices;
using BrindleCove.Game.Company.Clans.Popup.Talk;
using BrindleCove.Support.Headless;
using static BrindleCove.Game.Tests.Company.Clans.NewNeighbour;

namespace BrindleCove.Game.Tests.Company.Clans;

/// <summary>The clan's windows while little is known of those who live there.</summary>
public sealed class UnreadNeighbourTests
{
    /// <summary>
    /// Only reading the members fails, so joining still works and the list stays empty. The usual
    /// question about leaving must appear, since an empty list doesn't mean that nobody else lives
    /// there.
    /// </summary>
    [Fact]
    public void Whoever_leaves_unread_neighbours_isnt_told_that_they_are_the_last()
    {
        using var game = ClanGame.Start(options => options.Interceptor = request =>
            request.Method == "GET" && IsAboutMembers(request) ? OrderlyHttp.Unreachable : null);
        game.JoinClan(ClanGame.LanternRow);
        Assert.Empty(game.Clans.CachedMyClanMembers);
        game.Get<PopupManager>().Show(new ClanClubInfoPopupData(game.Clans.CachedClanData!));
        game.Seconds(1);
        game.Tap("LeaveButton");
        game.Seconds(1);
        Assert.Equal("ui.popup.clan.confirmation.leave.message",
            game.Get<PopupManager>().GetActivePopup<ClanMemberLeaveConfirmationPopup>()!.InformationLabel.localizationKey);
    }

    [Fact]
    public void Those_of_a_former_clan_who_become_known_late_arent_taken_for_neighbours()
    {
        using var game = ClanGame.Start();
        game.JoinClan(ClanGame.LanternRow);
        // The question about the members takes 60 frames, and the delay is set back at once so
        // that leaving is quick. The answer thus arrives when the player is already gone.
        game.Loop.Http.FramesUnderWay = 60;
        game.Clans.GetMyClanMembers(useCachedData: false, _ => { }, _ => { });
        game.Loop.Http.FramesUnderWay = 1;
        game.Do(game.Clans.LeaveClan);
        // Longer than the 60 frames of the answer, so it has come and must have been dropped.
        game.Frames(90);
        Assert.Empty(game.Clans.CachedMyClanMembers);
    }

    [Fact]
    public void Whoever_moves_in_while_answers_get_lost_hears_of_the_others_without_opening_a_window()
    {
        // The answers still to be lost, in this order. A GET fails when its path ends with the one
        // at the head, which is then removed; all others pass.
        var lost = new Queue<string>();
        using var game = ClanGame.Start(options => options.Interceptor = request =>
        {
            // Without the query, so that the end of the path can be compared.
            var road = request.Url.Split('?')[0];
            if (request.Method != "GET" || !lost.TryPeek(out var next) || !road.EndsWith(next, StringComparison.Ordinal)) return null;
            lost.Dequeue();
            return OrderlyHttp.Unreachable;
        });
        game.RunUntil(() => game.Clans.ServiceState == ServiceState.Ready);
        // Queued only once the game is ready, or its own start would use them up. The clan is lost
        // once and the members twice.
        foreach (var answer in (string[])["/clan", "/members", "/members"]) lost.Enqueue(answer);
        // Joining reports a failure because the clan couldn't be read, although the player has
        // been taken in.
        Assert.Throws<ApiException>(
            () => game.Ask<ClanMember>((callback, error) => game.Clans.JoinAClan(ClanGame.LanternRow, callback, error)));
        game.Seconds(6);
        // After six seconds the clan is known and its members aren't. Both losses of the members'
        // list must be made good by the game's own later attempts, since no window is opened.
        Assert.Equal((true, 0), (game.Clans.HasClan, game.Clans.CachedMyClanMembers.Count));
        game.Seconds(16);
        Assert.Equal(25, game.Clans.CachedMyClanMembers.Count);
        Assert.Empty(lost);
    }

    [Fact]
    public void An_unread_list_doesnt_say_too_that_they_live_alone()
    {
        var isAway = false;
        using var game = ClanGame.Start(options => options.Interceptor = request =>
            isAway && IsAboutMembers(request) ? OrderlyHttp.Unreachable : null);
        game.RunUntil(() => game.Clans.ServiceState == ServiceState.Ready);
        game.Ask<ClanData>((callback, error) => game.Clans.CreateClan(
            "Odd Socks", "", ClanJoinMethods.Open, "", "en", ClanEmblemData.CreateDefault().Serialize(), [], callback, error));
        game.Get<PopupManager>().Show(new ClanPopupData(ClanTab.Members));
        // Alone in a clan of their own, the player first sees the remark. It has to be there, or
        // its absence at the end would prove nothing.
        game.RunUntil(() => Scenes.First<ClanMyClubTab>()?.Remark.Object.ActiveSelf == true);

        game.Seconds(11); // what was heard a moment ago would do
        isAway = true;
        var (tabs, room) = (Scenes.First<ClanPopup>()!.Tabs, Scenes.First<ClanMyClubTab>()!);
        // Leaving the tab and coming back makes the list ask again, this time without an answer.
        tabs.Chosen = (int)ClanTab.Chat;
        tabs.Chosen = (int)ClanTab.Members;
        game.RunUntil(() => room.Members.NoConnection.ActiveSelf, 60);
        Assert.False(room.Remark.Object.ActiveSelf);
    }

    /// <summary>Players begin without a name.</summary>
    [Theory]
    [InlineData("neighbour")]
    [InlineData("without a name")]
    [InlineData("without an account")]
    public void The_name_of_who_was_banned_is_asked_for_once(string who)
    {
        // The interceptor reads banned at each request, so it can be put in before the neighbours
        // are known. The placeholder matches nobody until then.
        var (asked, banned) = (0, "?");
        using var game = ClanGame.Start(options => options.Interceptor = request =>
        {
            if (request.Url.Contains($"/users/{banned}/data", StringComparison.Ordinal) && request.Method == "GET") asked++;
            return null;
        });
        game.JoinClan(ClanGame.LanternRow);
        game.RunUntil(() => game.Clans.CachedMyClanMembers.Count > 1);
        var neighbour = game.Clans.CachedMyClanMembers.First(member => member.UserId != game.MyId);
        // A neighbour has a name, the player has none yet, and the third id belongs to no account.
        // In the last two the notice falls back to Islander.
        banned = who switch { "neighbour" => neighbour.UserId, "without a name" => game.MyId, _ => "9999999999.brindlecove" };
        var talk = game.Get<ClanMessageBox>();
        talk.AddOrUpdateMessage(new()
        {
            MessageId = (talk.GetNewestMessageTime() + 1).ToString(System.Globalization.CultureInfo.InvariantCulture),
            senderId = banned,
            MessageType = WispMessageType.clan_member_ban_message,
            MessageContext = $$"""{"appuid":"{{banned}}"}""",
        });
        game.Get<PopupManager>().Show(new ClanPopupData());
        game.RunUntil(() => Scenes.First<ClanChatBanItem>() != null);
        game.Seconds(3);
        var list = Scenes.First<ClanChatList>()!;
        // Drawing the lines again must not ask again, even when the first question brought no
        // name. The list is copied because redrawing may change it.
        foreach (var line in list.ChatScroll.Items.ToList()) list.Redraw(line);
        game.Seconds(3);
        Assert.Equal(1, asked);
        var name = who == "neighbour" ? neighbour.CommonData.Name : "Islander";
        Assert.Contains($"{name} has left the game.", Scenes.All<ClanChatBanItem>().Select(notice => notice.Message.Text));
        Assert.Empty(game.Errors);
    }

    /// <summary>
    /// The filter for requests hides what people say but must leave the notice of a ban. The window
    /// is reopened first, so that the list is built with the new message.
    /// </summary>
    [Fact]
    public void Who_was_banned_is_also_seen_among_the_requests()
    {
        using var game = StartInClan();
        var (talk, who) = (game.Get<ClanMessageBox>(), game.Get<ClanManager>().CachedMyClanMembers[0].UserId);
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
        Assert.Empty(Rows<ClanChatItem>());
        Assert.Single(Rows<ClanChatBanItem>());
    }

    /// <summary>
    /// Goes by the address alone. One caller adds a check for GET and so leaves joining possible,
    /// while another cuts off all methods.
    /// </summary>
    private static bool IsAboutMembers(HttpRequest request) => request.Url.Contains("/members", StringComparison.Ordinal);
}
