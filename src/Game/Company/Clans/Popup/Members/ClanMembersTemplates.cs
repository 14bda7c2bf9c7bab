/*
 * Builds the members' room of the clan window, the popup for peeking into a clan and the popup
 * that describes one, together with their rows. Register adds the popups under their names, while
 * Tab and Request are handed out as templates for others to create. The builders only lay things
 * out, fill in the properties of the component and leave the texts empty; the component writes
 * them later. MemberList and MakeMember serve both the room and the peek popup, with isPeek
 * choosing the measures. MakeRoom can be called again later to change the height of the list.
 */
using BrindleCove.Framework.Backend.Clans;
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Company.Clans.Emblems;
using BrindleCove.Game.Company.Clans.Popup.Home;
using BrindleCove.Game.Company.Clans.Popup.Shared;
using BrindleCove.Game.Company.Profile;

namespace BrindleCove.Game.Company.Clans.Popup.Members;

/// <summary>How the people of a clan look.</summary>
public static class ClanMembersTemplates
{
    /// <summary>
    /// Narrower than RoomWidth by 42, which is the space that the scroll bar takes at the right of
    /// the list.
    /// </summary>
    private const float ListWidth = 1074;
    /// <summary>
    /// This and the two tops are distances down from the upper edge of the room. The list is
    /// therefore 792 - 34 = 758 high without toggles and 792 - 136 = 656 with them.
    /// </summary>
    private const float ListBottom = 792;
    private const float ListTop = 34;
    private const float ListTopBelowToggles = 136;
    /// <summary>
    /// Two of these stand side by side: 2 * 520 = 1040, within the 1074 - 8 = 1066 that the scroll
    /// area has.
    /// </summary>
    private const float MemberWidth = 520;
    /// <summary>
    /// Peeking has one column only, so a row nearly fills the 552 - 8 = 544 of that popup's list.
    /// </summary>
    private const float PeekWidth = 526;
    private const float MemberHeight = 104;
    /// <summary>
    /// Fits into the 1116 - 8 = 1108 of the request list, leaving 12 at either side.
    /// </summary>
    private const float RequestWidth = 1084;

    public static Template<ClanMyClubTab> Tab { get; } = new(nameof(ClanMyClubTab), MakeTab);
    public static Template<ClanMemberRequestItem> Request { get; } = new(nameof(ClanMemberRequestItem), MakeRequest);

    public static void Register()
    {
        // The names must be those that the popup's data passes on, as ClanClubInfoPopupData does,
        // or the template isn't found.
        Templates.Add(PopupTemplateManager.Path + nameof(ClanPeakPopup), MakePeak);
        Templates.Add(PopupTemplateManager.Path + nameof(ClanClubInfoPopup), MakeInfo);
    }

    /// <summary>Without the choice between members and requests the list has the whole height.</summary>
    internal static void MakeRoom(ClanMyClubTabMembers members, bool hasToggles)
    {
        var top = hasToggles ? ListTopBelowToggles : ListTop;
        // Heights count upwards, so a distance from the top goes in as a negative number. The
        // lower edge stays at 792 whichever top is used.
        members.Sized(ListWidth, ListBottom - top).At(Align.UpperLeft, ClanHomeTemplates.RoomX, -top);
    }

    public static void ShowJoinMethod(ClanData clan, Image icon, LocalizedLabelUI text)
    {
        // Everything that isn't Open gets the lock and the text for a private clan.
        var isOpen = clan.JoinMethod == ClanJoinMethods.Open;
        icon.Sprite = Pictures.Icon(isOpen ? "home" : "lock");
        text.SetLocalizationTextKey(isOpen ? ClanConstants.PUBLIC_CLAN_KEY : ClanConstants.PRIVATE_CLAN_KEY);
    }

    private static ClanMyClubTab MakeTab(Builder b)
    {
        var tab = b.New<ClanMyClubTab>(nameof(ClanMyClubTab)).Filling();
        var card = b.ColumnCard(tab, 332);
        b.Icon(card, "friends", 128).CenteredAt(Align.UpperCenter, 0, -92);
        var count = b.Label(card, TextStyle.Number.Sized(46).OneLine, "", 300, 58).CenteredAt(Align.UpperCenter, 0, -182);
        tab.InviteButton = b.Button(card, ButtonColor.Wood, "clan.button.share", 246, 80).CenteredAt(Align.LowerCenter, 0, 58)
            .Named("ShareButton");
        b.AddIcon(tab.InviteButton, "share");

        b.AddToggles(tab);
        // Made with the full height first. MakeRoom below puts it in its place and can shorten it
        // once the toggles are shown.
        tab.Members = b.MemberList(tab, ListWidth, ListBottom - ListTop, 2, isPeek: false);
        // Bubbles of the rows open over the whole room, not inside the list, where they would be
        // bound to its bounds.
        tab.Members.Window = tab.Rect();
        // The count stands on the card in the column, but it is the list that knows the number and
        // writes it.
        tab.Members.CountText = count;
        MakeRoom(tab.Members, hasToggles: false);
        // A child of the list, so it stays in its middle when the height changes and is hidden
        // along with it.
        tab.Remark = b.Text(tab.Members, TextStyle.Hint, "clan.members.alone", ListWidth - 120).At(Align.MiddleCenter);
        tab.Remark.Object.SetActive(false);
        tab.Requests = b.RequestList(tab);
        return tab;
    }

    private static void AddToggles(this Builder b, ClanMyClubTab tab)
    {
        var row = b.Group(tab, "Toggles").Sized(700, 78).At(Align.UpperLeft, ClanHomeTemplates.RoomX, -46);
        var group = row.Object.Add<ToggleGroup>();
        // The whole row is handed over, so that the tab can show or hide both toggles at once.
        tab.ToggleRow = row.Object;
        tab.MembersToggle = b.ViewToggle(row, group, "clan.members.living", 0, isOn: true);
        // Starts 16 behind the first toggle: 328 + 16 = 344. It ends at 672, within the 700 of the
        // row.
        tab.RequestsToggle = b.ViewToggle(row, group, "clan.members.requests", 344, isOn: false);
        tab.RequestCount = b.Badge(tab.RequestsToggle, "", 42);
        // The parent is the badge around the number. It stays hidden until the tab has requests to
        // count.
        tab.RequestCount.Transform.Parent!.Object.SetActive(false);
    }

    private static Toggle ViewToggle(this Builder b, Component row, ToggleGroup group, string key, float x, bool isOn)
    {
        var toggle = b.New<Toggle>(key, row.Transform).Sized(328, 74).At(Align.UpperLeft, x, 0);
        // Both looks are built and given to the toggle, which can then switch between them.
        toggle.OffLook = b.Inset(toggle, 328, 74).Filling().Object;
        toggle.OnLook = b.ChosenCard(toggle, 328, 74).Filling().Object;
        b.Text(toggle, TextStyle.Heading.Sized(28).OneLine, key, 290, 42).At(Align.MiddleCenter, 0, 2);
        // The state is set before the toggle joins its group, so each enters it already on or off,
        // and exactly one of the two is on.
        toggle.SetQuietly(isOn);
        toggle.Group = group;
        return toggle;
    }

    private static ClanMyClubTabMembers MemberList(this Builder b, Component parent, float width, float height, int lanes, bool isPeek)
    {
        var ground = b.Inset(parent, width, height);
        // The component sits on the ground itself, so moving or sizing it, as MakeRoom does, moves
        // everything in it.
        var members = ground.Object.Add<ClanMyClubTabMembers>();
        // The 8 and 12 taken off here are the insets set below, 4 + 4 across and 6 + 6 down. The
        // builder makes a row of the width that suits the number of lanes.
        members.Scroll = b.VirtualList<ClanMember, ClanMyClubTabMembers>(
            ground, width - 8, height - 12, builder => MakeMember(builder, isPeek ? PeekWidth : MemberWidth, isPeek), 12, lanes);
        members.Scroll.Padding = new Insets(0, 12, 0, 12);
        if (!isPeek) b.StretchedThumb(members.Scroll);
        // Ties the list to the edges of its ground. Without it a list resized by MakeRoom would
        // keep the height it was built with.
        members.Scroll.Filling(new Insets(4, 6, 4, 6));
        members.Loading = b.Waiting(ground);
        members.NoConnection = b.Text(ground, TextStyle.Hint, "clan.members.offline", width - 80, 44).At(Align.MiddleCenter).Object;
        // Hidden until a read fails; the waiting sign stands in the same ground.
        members.NoConnection.SetActive(false);
        return members;
    }

    /// <summary>As high as the list is by then.</summary>
    private static void StretchedThumb(this Builder b, ScrollView list)
    {
        // Anchored to the right edge from bottom to top, so it grows and shrinks with the list. It
        // begins 14 outside that edge and ends at 42, which makes it 28 wide and uses up the room
        // that ListWidth leaves free.
        var bar = b.ScrollThumb(list).Bar;
        (bar.AnchorMin, bar.AnchorMax) = (new(1, 0), Vector2.One);
        (bar.OffsetMin, bar.OffsetMax) = (new(14, 0), new(42, 0));
    }

    private static ClanMemberItem MakeMember(Builder b, float width, bool isPeek)
    {
        var item = b.New<RectTransform>("Member").Sized(width, MemberHeight).Object.Add<ClanMemberItem>();
        item.Ground = b.PersonRow(item, width, MemberHeight).Filling();
        item.Avatar = b.Face(item, 80).CenteredAt(Align.MiddleLeft, 60, 3);
        // Both badges lie on nearly the same spot over the face. That works because a member has
        // one type, so UpdateContent shows one of them at most.
        item.OwnerBadge = b.Icon(item, "home", 44).CenteredAt(Align.MiddleLeft, 26, 38).Object;
        item.ModeratorBadge = b.Icon(item, "keepers-key", 42).CenteredAt(Align.MiddleLeft, 26, 34).Object;
        // The name starts at 114. In the own clan it is 520 - 220 = 300 wide and ends at 414,
        // before the button that begins at 437. Peeking shows no button, so there it may be 386
        // wide.
        item.Name = b.Label(item, TextStyle.Heading.Sized(27).Aligned(Align.MiddleLeft).OneLine, "", width - (isPeek ? 140 : 220), 40)
            .AsName().At(Align.UpperLeft, 114, -10);
        // LevelStar returns the label inside the star, so to place the star its parent has to be
        // moved.
        item.Level = b.LevelStar(item, 56);
        ((RectTransform)item.Level.Transform.Parent!).CenteredAt(Align.LowerLeft, 141, 33);

        // Heart and number share a group so that they vanish together in peek mode, where the
        // points aren't shown.
        var help = b.Group(item, "Help").Sized(140, 40).At(Align.LowerLeft, 180, 12);
        b.Icon(help, "heart", 36).CenteredAt(Align.MiddleLeft, 18, 0);
        item.HelpPoint = b.Label(help, TextStyle.Number.Sized(26).Aligned(Align.MiddleLeft).OneLine, "", 90, 36)
            .At(Align.MiddleLeft, 44, 0);
        item.HelpArea = help.Object;
        item.BlockMark = b.Icon(item, "sound-off", 40).CenteredAt(Align.LowerLeft, 336, 32).Object;
        item.EditButton = b.RoundButton<VelButton>(item, "more", 62).Named("EditMember").CenteredAt(Align.MiddleRight, -52, 3);
        return item;
    }

    private static ClanMyClubTabRequests RequestList(this Builder b, Component tab)
    {
        // Requests are only seen with the toggles above them, so this list needs just the one
        // height of 656.
        var height = ListBottom - ListTopBelowToggles;
        var ground = b.Inset(tab, ClanHomeTemplates.RoomWidth, height).At(Align.UpperLeft, ClanHomeTemplates.RoomX, -ListTopBelowToggles);
        var requests = ground.Object.Add<ClanMyClubTabRequests>();
        requests.Scroll = b.ScrollList(ground, ClanHomeTemplates.RoomWidth - 8, height - 24, 16).At(Align.MiddleCenter);
        requests.Loading = b.Waiting(ground);
        requests.Remark = b.Text(ground, TextStyle.Hint, "clan.members.nobody", ClanHomeTemplates.RoomWidth - 80).At(Align.MiddleCenter);
        // The room opens with the members, whose toggle starts as the chosen one, so the requests
        // begin hidden.
        ground.Object.SetActive(false);
        return requests;
    }

    private static ClanMemberRequestItem MakeRequest(Builder b)
    {
        var item = b.New<RectTransform>(nameof(ClanMemberRequestItem)).Sized(RequestWidth, 106).Object.Add<ClanMemberRequestItem>();
        var row = b.PersonRow(item, RequestWidth, 106).At(Align.MiddleCenter);
        // Everything visible hangs on the inner row, which is given out as Content. Moving or
        // fading that takes it all along, while the item itself keeps its place and size in the
        // list.
        item.Content = row.RectTransform;
        item.Avatar = b.Face(row, 82).CenteredAt(Align.MiddleLeft, 64, 3);
        item.Name = b.Label(row, TextStyle.Heading.Sized(29).Aligned(Align.MiddleLeft).OneLine, "", 340, 44).AsName()
            .At(Align.MiddleLeft, 126, 3);
        item.Level = b.LevelStar(row, 60);
        ((RectTransform)item.Level.Transform.Parent!).CenteredAt(Align.MiddleLeft, 530, 3);
        // Its right edge is at 1084 - 248 = 836, and the wider accept button begins at 1084 - 20 -
        // 216 = 848. Whoever widens one of them has only these 12 between them.
        item.DeclineButton = b.Button(row, ButtonColor.Grey, "clan.button.reject", 168, 78).At(Align.MiddleRight, -248, 2)
            .Named("DeclineButton");
        item.AcceptButton = b.Button(row, ButtonColor.Green, "clan.button.accept", 216, 78).At(Align.MiddleRight, -20, 2)
            .Named("AcceptButton");
        return item;
    }

    private static ClanPeakPopup MakePeak(Builder b)
    {
        var popup = b.Popup<ClanPeakPopup>(640, 960, ribbon: RibbonColor.Purple, footer: false);
        var window = popup.Frame().Window;
        popup.ClanName = popup.Frame().Title.AsName();
        popup.ClanEmblem = b.Emblem(window, 130).CenteredAt(Align.UpperLeft, 116, -148);
        popup.Description = b.Written(window, TextStyle.Hint.Sized(26).Aligned(Align.MiddleLeft), 400, 72).At(Align.UpperLeft, 206, -84);
        // Icon and text are only placeholders for the layout; which ones appear depends on how the
        // clan takes people.
        popup.JoinIcon = b.Icon(window, "home", 46).CenteredAt(Align.UpperLeft, 228, -186);
        popup.JoinText = b.Text(window, TextStyle.Heading.Sized(28).Aligned(Align.MiddleLeft).OneLine, "", 196, 42)
            .At(Align.UpperLeft, 262, -165);
        popup.MinLevel = b.LevelStar(window, 58);
        ((RectTransform)popup.MinLevel.Transform.Parent!).CenteredAt(Align.UpperLeft, 510, -186);
        // One lane, beginning at 244 and ending at 244 + 674 = 918, within the popup's 960.
        // Peeking gets no stretched scroll bar, as there is no free space beside the list.
        popup.Members = b.MemberList(window, 552, 674, 1, isPeek: true).At(Align.UpperCenter, 0, -244);
        popup.Members.Window = window;
        return popup;
    }

    private static ClanClubInfoPopup MakeInfo(Builder b)
    {
        var popup = b.Popup<ClanClubInfoPopup>(600, 880, ribbon: RibbonColor.Purple);
        var window = popup.Frame().Window;
        popup.ClanName = popup.Frame().Title.AsName();
        // Has the same middle as the crest and is built before it.
        b.Glow(window, 140).CenteredAt(Align.UpperCenter, 0, -184);
        popup.ClanEmblem = b.Emblem(window, 196).CenteredAt(Align.UpperCenter, 0, -184);
        popup.Description = b.Written(window, TextStyle.Hint.Sized(27), 500, 72).CenteredAt(Align.UpperCenter, 0, -338);
        // The rows are 80 high and 92 apart, so 12 stay free between them. The last one ends at
        // 572 + 80 = 652, above the line with the join method.
        popup.MembersText = b.Fact(window, "friends", "clan.tab.members", -388);
        popup.MinLevelText = b.Fact(window, "star", "clan.create.level", -480);
        popup.TotalScoreText = b.Fact(window, "check", "clan.info.together", -572);
        popup.JoinIcon = b.Icon(window, "home", 46).CenteredAt(Align.UpperCenter, -106, -700);
        popup.JoinText = b.Text(window, TextStyle.Heading.Sized(28).Aligned(Align.MiddleLeft).OneLine, "", 260, 42)
            .At(Align.UpperCenter, 58, -679);
        // All three buttons share the footer and have the same width, because Refresh leaves at
        // most one of them active.
        popup.LeaveButton = b.Button(popup.Footer, ButtonColor.Grey, "clan.button.leave", 258).Named("LeaveButton");
        popup.JoinButton = b.Button(popup.Footer, ButtonColor.Green, "clan.button.join", 258).Named("JoinButton");
        popup.RequestToJoinButton = b.Button(popup.Footer, ButtonColor.Green, "clan.button.apply", 258).Named("RequestToJoinButton");
        popup.InfoButton = b.InfoButton(window, 74).CenteredAt(Align.LowerRight, -84, 86);
        return popup;
    }

    /// <summary>
    /// Only the label for the value is returned, since icon and caption never change. It is aligned
    /// to the right, so numbers of different length end at the same edge.
    /// </summary>
    private static Label Fact(this Builder b, Component window, string icon, string key, float y)
    {
        var row = b.Slice(window, "list-row", 498, 80, 0.9f).At(Align.UpperCenter, 0, y);
        b.Icon(row, icon, 50).CenteredAt(Align.MiddleLeft, 56, 2);
        b.Text(row, TextStyle.Heading.Sized(28).Aligned(Align.MiddleLeft).OneLine, key, 250, 42).At(Align.MiddleLeft, 98, 2);
        return b.Label(row, TextStyle.Number.Sized(30).Aligned(Align.MiddleRight).OneLine, "", 130, 42).At(Align.MiddleRight, -28, 2);
    }
}
