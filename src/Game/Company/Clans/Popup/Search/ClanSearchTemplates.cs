/*
 * Builds the window for players without a clan, the tab with the search and the list, and the
 * cards in it. Register makes only the window with its tabs and an empty room; ClanEnterPopup
 * creates the contents from Rooms when a tab is first shown. MakeJoinTab hands MakeItem to the
 * list as the builder of its cards. MakeRoom and PlaceLock are also called later, by ClanJoinTab
 * and ClanJoinTabItem, because those places depend on what is shown.
 */
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Common.Company;
using BrindleCove.Game.Company.Clans.Emblems;
using BrindleCove.Game.Company.Clans.Popup.Forms;
using BrindleCove.Game.Company.Clans.Popup.Shared;
using BrindleCove.Game.Company.Clans.Search;
using BrindleCove.Game.Company.Profile;

namespace BrindleCove.Game.Company.Clans.Popup.Search;

/// <summary>How the list of clans looks.</summary>
public static class ClanSearchTemplates
{
    private const float Side = 58;
    /// <summary>
    /// The window's 1600 less Side on the left and on the right. Two cards of 720 fit next to each
    /// other.
    /// </summary>
    private const float ListWidth = 1484;
    private const float ListHeight = 614;
    private const float ListTop = 140;
    private const float HeadlineHeight = 44;
    private const float CardWidth = 720;
    private const float CardHeight = 169;
    private const float TextX = 162;
    private const float ButtonWidth = 212;
    private const float FriendX = 130;
    private const float LockBesideFriendX = 30;

    /// <summary>Join one, start one.</summary>
    public static IReadOnlyList<ITemplate> Rooms { get; } =
        [new Template<ClanJoinTab>(nameof(ClanJoinTab), MakeJoinTab), ClanFormTemplates.CreateTab];

    /// <summary>
    /// The tab labels must stand in the order of Rooms, since ClanEnterPopup uses the chosen index
    /// for both and opens index 1 for starting a clan.
    /// </summary>
    public static void Register() => Templates.Add(PopupTemplateManager.Path + nameof(ClanEnterPopup), b =>
    {
        var popup = b.Popup<ClanEnterPopup>(1600, 870, footer: false).At(Align.MiddleCenter, 0, -46);
        var window = popup.Frame().Window;
        // The tabs are used in place of a title, so the whole title piece is hidden and not just
        // its text.
        popup.Frame().Title.Transform.Parent!.Object.SetActive(false);
        popup.Tabs = b.Tabs(window, "clan.tab.join", "clan.tab.start");
        popup.Room = b.Group(window, "Room").Filling();
        // Has to come last: Room fills the window and was added later, so it would lie over the
        // button.
        popup.Frame().CloseButton.Transform.MoveToFront();
        return popup;
    });

    /// <summary>A headline above the list takes some of its height.</summary>
    internal static void MakeRoom(ScrollView list, bool hasHeadline)
    {
        // The lower edge stays where it is: 140 + 614 = 754 without a headline, 184 + 570 = 754
        // with one. It is the list's parent that is resized, so the list must sit directly in its
        // ground.
        var top = hasHeadline ? HeadlineHeight : 0;
        ((RectTransform)list.Transform.Parent!).Sized(ListWidth, ListHeight - top).At(Align.UpperLeft, Side, -ListTop - top);
    }

    private static ClanJoinTab MakeJoinTab(Builder b)
    {
        var tab = b.New<ClanJoinTab>(nameof(ClanJoinTab)).Filling();
        tab.SearchField = b.InputField(tab, 636, "clan.search.field", ClanFormTemplates.LongestName).At(Align.UpperLeft, Side, -42)
            .Named("SearchField");
        tab.SearchButton = b.PictureButton<VelButton>(tab.SearchField, Pictures.Icon("search"), 56).CenteredAt(Align.MiddleRight, -46, 1)
            .Named("SearchButton");
        tab.RefreshButton = b.RoundButton<VelButton>(tab, "refresh", 82).CenteredAt(Align.UpperLeft, 754, -78).Named("RefreshButton");
        tab.InfoButton = b.InfoButton(tab).CenteredAt(Align.UpperRight, -104, -78);

        var ground = b.Inset(tab, ListWidth, ListHeight);
        // 8 narrower and 12 lower than the ground, which matches the insets of 4 and 6 on each
        // side below.
        tab.Scroll = b.VirtualList<ClanEntry, ClanJoinTab>(ground, ListWidth - 8, ListHeight - 12, MakeItem, 10, 2);
        tab.Scroll.Padding = new Insets(0, 12, 0, 12);
        // Tied to the ground's edges, so the list shrinks with it when MakeRoom takes height away.
        tab.Scroll.Filling(new Insets(4, 6, 4, 6));
        MakeRoom(tab.Scroll, hasHeadline: false);
        // Lies in the ground, as the remark does, so both stay in the middle of the list's area
        // when that changes.
        tab.Loading = b.Waiting(ground);
        tab.Remark = b.Text(ground, TextStyle.Hint, "clan.search.none", 900, 44).At(Align.MiddleCenter);
        // Belongs to the tab, for it stands above the ground. Its centre is 158 down, so it ends
        // at 179, just before the shortened list begins at 184.
        tab.RecommendedText = b.Text(tab, TextStyle.Heading.Sized(28), "clan.search.instead", 900, 42)
            .CenteredAt(Align.UpperCenter, 0, -ListTop - 18).Object;
        tab.RecommendedText.SetActive(false);
        b.Text(tab, TextStyle.Hint.Sized(26), "company.honest", 1300, 40)
            .CenteredAt(Align.LowerCenter, 0, 66).Object.Add<HonestText>();
        return tab;
    }

    /// <summary>On the emblem's corner, or on the other one if somebody looks out there.</summary>
    internal static void PlaceLock(SceneObject icon, bool isBesideFriend) =>
        ((RectTransform)icon.Transform).CenteredAt(Align.LowerLeft, isBesideFriend ? LockBesideFriendX : FriendX, 32);

    private static ClanJoinTabItem MakeItem(Builder b)
    {
        var item = b.New<RectTransform>("Clan").Sized(CardWidth, CardHeight).Object.Add<ClanJoinTabItem>();
        item.Ground = b.Card(item, CardWidth, CardHeight).Filling();
        item.ClanEmblem = b.Emblem(item, 122).CenteredAt(Align.MiddleLeft, 80, 8);
        item.PeakButton = b.TapArea<VelButton>(item.ClanEmblem, "PeakButton");
        item.Friend = b.Face(item, 54).CenteredAt(Align.LowerLeft, FriendX, 32);
        // Gets no place here: ClanJoinTabItem calls PlaceLock for each entry.
        item.LockIcon = b.Icon(item, "lock", 46).Object;

        // 720 - 162 - 212 - 46 = 300. The 46 are the button's distance of 20 from the right edge
        // and a gap of 26 between text and button.
        var textWidth = CardWidth - TextX - ButtonWidth - 46;
        item.Name = b.Label(item, TextStyle.Heading.Sized(29).Aligned(Align.MiddleLeft).OneLine, "", textWidth, 42).AsName()
            .At(Align.UpperLeft, TextX, -12);
        item.Description = b.Written(item, TextStyle.Hint.Sized(23).Aligned(Align.UpperLeft), textWidth, 66)
            .At(Align.UpperLeft, TextX, -52);
        b.Icon(item, "friends", 36).CenteredAt(Align.LowerLeft, TextX + 18, 30);
        item.MembersText = b.Label(item, TextStyle.Number.Sized(25).Aligned(Align.MiddleLeft).OneLine, "", 160, 36)
            .At(Align.LowerLeft, TextX + 44, 12);

        // The three buttons and the text for a full clan lie on the same spot, and
        // ClanJoinTabItem.ShowButton leaves one of them visible. A new state needs its own case
        // there, or two would overlap.
        item.JoinButton = b.Way(item, ButtonColor.Green, "clan.button.join").Named("JoinButton");
        item.ApplyButton = b.Way(item, ButtonColor.Green, "clan.button.apply").Named("ApplyButton");
        item.CancelButton = b.Way(item, ButtonColor.Grey, "clan.button.cancel").Named("CancelButton");
        item.FullText = b.Text(item, TextStyle.Hint.Sized(27), "ui.popup.clanenter.join.tween.clanfull", ButtonWidth, 44)
            .At(Align.MiddleRight, -20, 0).Object;
        return item;
    }

    /// <summary>
    /// As wide as ButtonWidth and 20 from the right edge. FullText and textWidth count on the same
    /// numbers.
    /// </summary>
    private static VelButton Way(this Builder b, Component item, ButtonColor color, string key) =>
        b.Button(item, color, key, ButtonWidth, 78).At(Align.MiddleRight, -20, 0);
}
