/*
 * Plays an owner's dealings with applicants and members by tapping through the clan window, and
 * checks what is on screen against what ClanManager has cached. Each test starts a game, founds a
 * clan with AwaitRequests and then shows those who knock with OpenRequests; the order matters, for
 * it is during the long absence in AwaitRequests that neighbours apply. Do carries out one deed on
 * the first of the other members. Tests share no state: interceptors keep their switches and
 * counts in locals.
 */
using System.Globalization;
using BrindleCove.Framework.Backend.Clans;
using BrindleCove.Framework.Backend.Services.ClanService;
using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Ui.Notices;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Common.Company;
using BrindleCove.Game.Company.Clans;
using BrindleCove.Game.Company.Clans.Chat;
using BrindleCove.Game.Company.Clans.Popup.Home;
using BrindleCove.Game.Company.Clans.Popup.Members;
using BrindleCove.Game.Economy.Rewards.Popup;
using BrindleCove.Game.Tests.Bank;
using static BrindleCove.Game.Tests.Company.Clans.Founder;
using static BrindleCove.Game.Tests.Company.Clans.NewNeighbour;

namespace BrindleCove.Game.Tests.Company.Clans;

/// <summary>Whoever runs a clan decides who comes in, who may do what, and who goes.</summary>
public sealed class ClanOwnerTests
{
    [Fact]
    public void An_owner_opens_the_door_gives_ranks_and_says_goodbye()
    {
        // The 60 comes back in the check on levels below: the lowest applicant must be under both
        // 60 and the highest applicant.
        using var game = NewNeighbour.Start(options => options.Level = 60);
        AwaitRequests(game);
        OpenRequests(game);
        var waiting = Rows<ClanMemberRequestItem>();
        // One is let in by hand and the rest are needed for the open door further down, so a
        // single applicant wouldn't do.
        Assert.True(waiting.Count > 1);
        game.Tap("AcceptButton");
        game.RunUntil(() => Rows<ClanMemberRequestItem>().Count == waiting.Count - 1);
        // The owner and the one just let in make two of thirty.
        game.RunUntil(() => Scenes.First<ClanMyClubTab>()!.Members.CountText!.Text == "2/30");
        game.Tap("clan.members.living");
        game.RunUntil(() => Rows<ClanMemberItem>().Count == 2);
        game.TapIn(nameof(ClanPopup), "InfoButton");
        game.Seconds(1);
        Assert.Equal("2/30", Popup<ClanClubInfoPopup>(game)!.MembersText.Text);
        game.Press(Key.Escape);
        game.Seconds(1);

        Do(game, "clan.menu.promote");
        game.RunUntil(() => Rows<ClanMemberItem>().Exists(row => row.ModeratorBadge.ActiveSelf));
        Do(game, "clan.menu.demote");
        game.RunUntil(() => !Rows<ClanMemberItem>().Exists(row => row.ModeratorBadge.ActiveSelf));
        // The row must go and the Kick line must reach the message box; waiting for both keeps the
        // next part from starting halfway.
        Do(game, "clan.menu.kick");
        game.RunUntil(() => Rows<ClanMemberItem>().Count == 1 && game.Get<ClanMessageBox>().GetMessages()
            .Any(line => line.Message is WispClanChatMessage { chatMessageType: ClanChatMessageTypes.Kick })); // all read it

        // Who still waits comes in as soon as the door is open, but for those below the level that is asked for by then.
        var clans = game.Get<ClanManager>();
        // Copied to a list, since the cached requests change once the clan is updated and the
        // levels are still needed after that.
        var levels = clans.CachedClanJoinRequests.Select(request => request.Data!.Level).ToList();
        // Somebody has to be too low for the new limit and somebody high enough, or the count of
        // members below would prove nothing.
        Assert.True(levels.Min() < Math.Min(levels.Max(), 60), string.Join(' ', levels));
        Change(game, form =>
        {
            // The limit becomes the lowest level plus one. With applicants of 12, 20 and 35 the
            // button is pressed until the label reads 13. The loop has no other end, so the form
            // must start at or below that number.
            game.Tap("More");
            while (form.MinLevelText.Text != $"{levels.Min() + 1}") form.LevelIncreaseButton.Clicked.Invoke();
        }, "UpdateButton");
        // With 12, 20 and 35 that is the owner and two others, three rows. All who share the
        // lowest level stay out.
        game.RunUntil(() => Rows<ClanMemberItem>().Count == 1 + levels.Count(level => level > levels.Min()));
        // Asks the backend instead of the cache. The answer is read from CachedClanJoinRequests
        // afterwards, so the callback has nothing to do. Those below the limit must be gone from
        // there as well.
        clans.GetClanJoinRequests(_ => { }, useCachedData: false);
        game.Seconds(1);
        Assert.Empty(clans.CachedClanJoinRequests);
        Assert.Empty(game.Errors);
    }

    /// <summary>They have sailed on, or somebody else has sent them away. Nobody is told that they themselves are no member.</summary>
    [Fact]
    public void Whoever_has_left_meanwhile_only_vanishes_from_the_list()
    {
        // Each deed uses up one applicant, so at least two have to wait.
        using var game = NewNeighbour.Start();
        AwaitRequests(game);
        OpenRequests(game);
        foreach (var deed in (string[])["clan.menu.kick", "clan.menu.promote"])
        {
            // The first round ends on the list of members, so the second has to come back to the
            // requests.
            game.Tap("clan.members.requests");
            game.Seconds(1);
            game.Tap("AcceptButton");
            game.RunUntil(() => Scenes.First<ClanMyClubTab>()!.Members.CountText!.Text == "2/30");
            game.Tap("clan.members.living");
            game.RunUntil(() => Rows<ClanMemberItem>().Count == 2);
            // Single also checks that there is exactly one member besides the player.
            var (clan, other) = (game.Clans.ActiveClanID.ToString(CultureInfo.InvariantCulture), game.Clans.CachedMyClanMembers
                .Single(member => member.UserId != game.MyId));
            // Sent by a ClanHelper made on the spot instead of through ClanManager, so the member
            // is gone at the backend while their row can still be tapped. Do needs that row.
            game.Ask<ClanMemberDeleteResponse>((callback, error) => new ClanHelper(game.Get<UserManager>().client!)
                .RemoveClanMember(clan, other.UserId, false, callback, error));
            Do(game, deed);
            // Do has accepted its own question by now, so a ConfirmationPopup found here would be
            // a notice about the failure. There must be none, and the clan window stays open.
            Assert.Equal((1, false, true),
                (Rows<ClanMemberItem>().Count, Popup<ConfirmationPopup>(game) != null, Popup<ClanPopup>(game) != null));
        }
        Assert.Empty(game.Errors);
    }

    /// <summary>Whoever comes next moves up below the mouse.</summary>
    [Theory]
    [InlineData("AcceptButton")]
    [InlineData("DeclineButton")]
    public void A_slow_double_click_answers_only_one_of_those_who_wait(string button)
    {
        using var game = NewNeighbour.Start();
        AwaitRequests(game);
        OpenRequests(game);
        var waiting = Rows<ClanMemberRequestItem>().Count;
        // The place is looked up once and kept. When the first row goes, the next one's button
        // lies at the same spot, which is what a double click would hit.
        var place = game.PlaceOf(button);
        game.Loop.Finger.Tap(place);
        game.RunUntil(() => Rows<ClanMemberRequestItem>().Count == waiting - 1);
        // Long enough for the next row to be there, short enough to count as the same double
        // click.
        game.Frames(3);
        game.Loop.Finger.Tap(place);
        game.Seconds(2);
        Assert.Equal(waiting - 1, Rows<ClanMemberRequestItem>().Count);
        // Two seconds later a tap at the same place counts again, so the button is only deaf for a
        // while.
        game.Loop.Finger.Tap(place);
        game.RunUntil(() => Rows<ClanMemberRequestItem>().Count == waiting - 2);
        Assert.Equal(waiting - 2, game.Get<ClanManager>().CachedClanJoinRequests.Count);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Whoever_couldnt_be_answered_still_waits_at_the_door()
    {
        // The interceptor reads this at each request, so a refusal can be switched on for a single
        // tap. While it is empty, everything goes through.
        var refusal = "";
        // GET requests are let through in any case, for the lists must still load.
        using var game = NewNeighbour.Start(options => options.Interceptor = request =>
            refusal == "" || request.Method == "GET" ? null : GatewayAnswer.Refusal(refusal));
        AwaitRequests(game);
        foreach (var (button, code) in ((string, string)[])
            [("AcceptButton", "forbidden"), ("DeclineButton", "forbidden"), ("DeclineButton", "no-request-found")])
        {
            OpenRequests(game);
            var waiting = Rows<ClanMemberRequestItem>().Count;
            refusal = code;
            game.Tap(button);
            game.Seconds(2);
            // Switched off before anything else is done, or the next round would start with
            // refusals.
            refusal = "";
            var isSettled = code == "no-request-found"; // somebody else has answered them
            // With four waiting, "forbidden" leaves four rows and a notice, while
            // "no-request-found" leaves three rows and no notice, since there is nothing left to
            // answer.
            Assert.Equal((isSettled ? waiting - 1 : waiting, !isSettled),
                (Rows<ClanMemberRequestItem>().Count, Scenes.First<ConfirmationPopup>() != null));
            // In the settled case there is no notice, hence the question mark.
            Scenes.First<ConfirmationPopup>()?.AcceptButton!.OnSubmit();
            game.Seconds(1);
        }
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Whom_a_choosier_clan_wouldnt_take_any_more_nobody_is_called_to(bool isListOpen)
    {
        using var game = NewNeighbour.Start();
        AwaitRequests(game);
        OpenRequests(game);
        // The count on the tab has to be right even when the rows themselves aren't on screen.
        if (!isListOpen) game.Tap("clan.members.living");
        var (clans, tab) = (game.Get<ClanManager>(), Scenes.All<ClanMyClubTab>().Single());
        var levels = clans.CachedClanJoinRequests.Select(request => request.Data!.Level).ToList();
        AskFor(levels.Max());
        // Only those with the highest level still fit. With 10, 20 and 20 two are left, so the tab
        // says "2" and the open list has two rows, the closed one none.
        var left = levels.Count(level => level == levels.Max());
        // Makes sure that somebody really is dropped.
        Assert.True(left < levels.Count);
        Assert.Equal((left.ToString(System.Globalization.CultureInfo.InvariantCulture), isListOpen ? left : 0),
            (tab.RequestCount.Text, Rows<ClanMemberRequestItem>().Count));

        // One more than the highest level shuts everybody out, and the count is hidden instead of
        // reading "0".
        AskFor(levels.Max() + 1);
        Assert.False(tab.RequestCount.Object.ActiveInHierarchy);
        if (!isListOpen) game.Tap("clan.members.requests");
        game.Seconds(1);
        Assert.Equal((true, "clan.members.nobody"), (tab.Requests.Remark.Object.ActiveInHierarchy, tab.Requests.Remark.localizationKey));

        game.IsOnline = false;
        game.Tap("clan.members.living");
        game.Seconds(120); // by then, what was heard is too old
        game.Tap("clan.members.requests");
        game.RunUntil(() => tab.Requests.Remark.Object.ActiveInHierarchy, 60);
        Assert.Equal("clan.members.offline", tab.Requests.Remark.localizationKey);

        // Goes past the form. It starts from the clan as it is cached, replaces its requirements
        // by the level alone, and throws if the update fails.
        void AskFor(int level)
        {
            var change = clans.CachedClanData!.ToClanRequest();
            change.requirements = new() { ["level"] = level };
            clans.UpdateClan(clans.ActiveClanID, change, _ => { }, error => throw error);
            game.Seconds(1);
        }
    }

    [Fact]
    public void Whoever_lets_somebody_in_and_goes_on_to_the_members_asks_for_them_once()
    {
        var asked = 0;
        using var game = NewNeighbour.Start(options => options.Interceptor = request =>
        {
            // Counts only what is asked about members; returning null lets the request go its way.
            if (request.Method == "GET" && request.Url.Contains("/members", StringComparison.Ordinal)) asked++;
            return null;
        });
        AwaitRequests(game);
        OpenRequests(game);
        game.Seconds(11); // what was heard a moment ago would do
        // Set back after the wait, so what was fetched on opening the window doesn't count.
        asked = 0;
        game.Tap("AcceptButton");
        game.RunUntil(() => Scenes.First<ClanMyClubTab>()!.Members.CountText!.Text == "2/30");
        game.Tap("clan.members.living");
        game.Seconds(1);
        // Letting somebody in and opening the list must share one request between them.
        Assert.Equal((2, 1), (Rows<ClanMemberItem>().Count, asked));
    }

    /// <summary>To the first of the others.</summary>
    private static void Do(TestGame game, string deed)
    {
        // Needs the list of members to be open. The place is looked up once, so both taps fall on
        // the same spot even with the menu already up.
        var button = game.PlaceOf("EditMember");
        game.Loop.Finger.Tap(button);
        game.Loop.Finger.Tap(button); // a double click leaves the menu open
        game.Seconds(1);
        game.Tap(deed);
        game.Seconds(1);
        Scenes.First<ConfirmationPopup>()!.AcceptButton!.OnSubmit(); // some deeds have a question of their own
        game.Seconds(1);
    }

    /// <summary>
    /// Founds a clan that takes members by request, claims the reward and stays away for 40,000
    /// seconds, a good eleven hours, in which neighbours knock.
    /// </summary>
    private static void AwaitRequests(TestGame game)
    {
        FillInForm(game, coins: 700);
        game.Tap("More"); // by request
        game.Tap("CreateButton");
        game.RunUntil(() => Popup<RewardPopup>(game) != null);
        Popup<RewardPopup>(game)!.OnClaimButtonClick();
        game.Seconds(3);
        game.CloseFor(40_000);
    }

    /// <summary>
    /// Opens the window at the members and turns to the requests. The pauses give each view time to
    /// appear before the next tap.
    /// </summary>
    private static void OpenRequests(TestGame game)
    {
        game.Get<PopupManager>().Show(new ClanPopupData(ClanTab.Members));
        game.Seconds(1);
        game.Tap("clan.members.requests");
        game.Seconds(1);
    }
}
