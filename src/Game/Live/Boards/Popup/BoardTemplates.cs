/*
 * Builds the contest windows in code and registers each maker under the name by which the popup
 * data asks for it. The loading and reward windows are added once; the board, the invitation and
 * the rules once for each entry in Boards, so the contests share their makers and differ in names,
 * texts and icons. A maker creates the parts, places them and hands them to the popup's
 * properties, and the popup classes fill in the values later. Register must therefore have run
 * before one of these windows is shown.
 */
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Common.Company;
using BrindleCove.Game.Company.Profile;
using BrindleCove.Game.Economy.Rewards;
using BrindleCove.Game.Economy.Rewards.Peek;
using BrindleCove.Game.Economy.Rewards.Popup;
using BrindleCove.Game.Hud;
using BrindleCove.Game.Live.Boards.Contests;
using BrindleCove.Game.Live.Boards.Points;
using BrindleCove.Game.Live.Frame;

namespace BrindleCove.Game.Live.Boards.Popup;

/// <summary>How the windows of the contests look.</summary>
public static class BoardTemplates
{
    /// <summary>
    /// Shared by the list, the veil over it and the cells, which must keep the same width to cover
    /// each other.
    /// </summary>
    private const float RowWidth = 1040;
    /// <summary>
    /// With rows of 100 and gaps of 8, six rows take 640 and a seventh would end at 748, so its
    /// last 6 units are cut off until the list is scrolled.
    /// </summary>
    private const float ListHeight = 742;
    /// <summary>
    /// Also the height of the band in which Roon stands, so he keeps his place when the window
    /// beside him is lower.
    /// </summary>
    private const float BoardHeight = 930;

    /// <summary>The names that the backend gives, the texts of each, those of the button that joins, and a picture for each rule.</summary>
    private static readonly (string Name, string Texts, string Button, string[] Icons)[] Boards =
    [
        (EnergyLeaderboardManager.Name, "board.energy", "leaderboard.entry.popup", ["task-tree", "snow-star", "clock", "gift"]),
        (TradeRaceManager.Name, "board.race", "traderace.popup.entry.button", ["task-order", "trade-race-cup", "clock", "gift"]),
    ];

    /// <summary>
    /// Two contests give eight templates: the two shared ones and three for each contest.
    /// </summary>
    public static void Register()
    {
        Add(nameof(LeaderboardLoadPopup), MakeLoading);
        Add(nameof(BoardRewardPopup), MakeReward);
        foreach (var (name, texts, button, icons) in Boards)
        {
            // The loop variables are new in each round, so each maker keeps the texts of its own
            // contest although it runs much later.
            Add(TournamentGameHandler.GetLeaderboardPopupName(name), b => b.MakeBoard(texts));
            Add(TournamentGameHandler.GetLeaderboardEntryInfoPopupName(name), b => b.MakeEntry(texts, button));
            Add(TournamentGameHandler.GetLeaderboardInfoPopupName(name), b => b.MakeRules(texts, icons));
        }
    }

    /// <summary>
    /// The type parameter lets each maker return its own popup class; the path in front of the name
    /// must be the one under which templates are looked up.
    /// </summary>
    private static void Add<T>(string name, Func<Builder, T> make) where T : BasePopup =>
        Templates.Add(PopupTemplateManager.Path + name, make);

    private static LeaderboardLoadPopup MakeLoading(Builder b)
    {
        var popup = b.Overlay<LeaderboardLoadPopup>();
        b.Text(popup.Body, TextStyle.On(Ink.OnTeal, 40), "leaderboard.entry.popup.joining", 600, 60).At(Align.MiddleCenter);
        return popup;
    }

    /// <summary>
    /// The order of creation matters here: list, veil, own row, touch area. What comes later lies
    /// above what came before.
    /// </summary>
    private static LeaderboardPopup MakeBoard(this Builder b, string texts)
    {
        var popup = b.Popup<LeaderboardPopup>(1200, BoardHeight, texts + ".title", footer: false);
        var window = popup.Frame().Window;
        window.AnchoredPosition += new Vector2(130, 0); // beside the one who counts
        popup.Remark = b.Roon(popup);
        popup.InfoButton = b.RoundButton<VelButton>(window, "info", 78).CenteredAt(Align.UpperLeft, 4, -8);
        popup.Timer = b.Stay(window, 210);
        popup.Timer.Root.CenteredAt(Align.UpperCenter, 0, -92);
        // The list makes its cells with MakeCell and hands them the BoardContext that
        // LeaderboardPopup sets before it fills in the members.
        popup.List = b.VirtualList<TournamentMember, BoardContext>(window, RowWidth, ListHeight, MakeCell, LeaderboardPopup.RowGap)
            .At(Align.UpperLeft, 54, -138);
        b.ScrollThumb(popup.List);
        // Has the size and place of the list and lies between it and the own row, so the other
        // places fade at the end while the player's stays bright. It starts fully transparent and
        // lets touches through.
        popup.Fade = b.New<Image>("Fade", window).Sized(RowWidth, ListHeight).At(Align.UpperLeft, 54, -138);
        (popup.Fade.Color, popup.Fade.TakesTouches) = (Color.FromHex("#fdf0d5").WithAlpha(0), false); // the window's paper
        popup.Fade.Object.SetActive(false);
        // Ten units wider than the list on either side (44 against 54 from the left, 1060 against
        // 1040 wide), but with the same top and height, so that positions in the list hold for the
        // floating row, too.
        var own = b.Group(window, "Own").Sized(RowWidth + 20, ListHeight).At(Align.UpperLeft, 44, -138);
        popup.SelfItem = b.MakeRow(own, RowWidth + 20);
        popup.SelfItem.Ground.TakesTouches = false; // the list below scrolls under it, too
        popup.SelfItem.Rect().CenteredAt(Align.UpperCenter, 0, 0);
        // Made last so that it covers everything in the window. It stays off until the result is
        // shown, or it would swallow the touches meant for the list and the buttons.
        popup.Anywhere = b.TapArea<VelButton>(window, "Anywhere");
        popup.Anywhere.Object.SetActive(false);
        return popup;
    }

    /// <summary>He stands beside the window, at the foot of the screen however low the window is: he is painted down to the belt.</summary>
    /// <returns>What he says.</returns>
    private static Label Roon(this Builder b, BasePopup popup)
    {
        // The band takes its width from the parent but has a fixed height around the middle, so
        // the places of the guest and his bubble, counted from its lower left corner, don't depend
        // on the height of the window.
        var beside = b.Onlookers(popup).Rect();
        (beside.AnchorMin, beside.AnchorMax, beside.SizeDelta) = (new(0, 0.5f), new(1, 0.5f), new(0, BoardHeight));
        b.Guest(beside, "roon-happy", 500).CenteredAt(Align.LowerLeft, -130, 166);
        var bubble = b.Bubble(beside, 336, 100).CenteredAt(Align.LowerLeft, -134, 478);
        return b.Label(bubble, TextStyle.Body.Sized(28), "", 300, 80).At(Align.MiddleCenter, 0, 2);
    }

    /// <summary>
    /// The outer place belongs to the list, which moves it; the row is a child so that it can be
    /// hidden for the player's own place without losing the gap.
    /// </summary>
    private static Cell<TournamentMember, BoardContext> MakeCell(Builder b)
    {
        var cell = b.New<RectTransform>("Place").Sized(RowWidth, LeaderboardPopup.RowHeight).Object.Add<LeaderboardListItem>();
        cell.Row = b.MakeRow(cell, RowWidth);
        // Centred without an offset, since LeaderboardListItem sets the row back to position zero
        // with each update.
        cell.Row.Rect().At(Align.MiddleCenter);
        return cell;
    }

    /// <summary>
    /// Serves both the cells and the floating own row. Most parts are placed from the left edge and
    /// the gifts from the right, so the wider own row needs no numbers of its own.
    /// </summary>
    private static BoardRow MakeRow(this Builder b, Component parent, float width)
    {
        var ground = b.Slice(parent, "list-row", width, LeaderboardPopup.RowHeight);
        var row = ground.Object.Add<BoardRow>();
        row.Ground = ground;
        // Shares its spot with the rank number below; BoardRow.Init shows the medal or writes the
        // number, not both.
        row.RankIcon = b.Picture(ground, Pictures.Ui("medal-1"), 88).CenteredAt(Align.MiddleLeft, 60, 0);
        row.RankText = b.Label(ground, TextStyle.Heading.Sized(38), "", 90, 50).CenteredAt(Align.MiddleLeft, 60, 0);
        row.Face = b.Face(ground, 80);
        row.Face.Rect().CenteredAt(Align.MiddleLeft, 158, 0);
        row.NameText = b.Label(ground, TextStyle.Heading.Sized(34).Aligned(Align.MiddleLeft).OneLine, "", 290, 50).AsName()
            .At(Align.MiddleLeft, 216, 0);
        // BoardRow.Init replaces this picture with the token of the contest.
        row.Token = b.Icon(ground, "energy", 50).CenteredAt(Align.MiddleLeft, 542, 0);
        row.ScoreText = b.Label(ground, TextStyle.Heading.Sized(34).Aligned(Align.MiddleLeft).OneLine, "", 130, 50)
            .At(Align.MiddleLeft, 580, 0);
        var gifts = b.Row(ground, 32, Align.MiddleRight);
        gifts.Rect().Sized(310, 84).At(Align.MiddleRight, -36, 4);
        // BoardRow fills these slots by index. With three rewards all are used; with five, two are
        // shown and the chest holds the other three.
        row.Gifts = [.. Enumerable.Range(0, BoardRow.MostGifts).Select(_ => b.CountedGift(gifts, 68))];
        // The row lays out this place and not the chest itself, so the gifts beside it keep still
        // while the chest is away.
        row.ChestPlace = b.Group(gifts, "ChestPlace").Sized(76, 76);
        row.Chest = b.PeekableReward(row.ChestPlace, 76).At(Align.MiddleCenter);
        return row;
    }

    private static BoardRewardPopup MakeReward(Builder b)
    {
        var popup = b.Popup<BoardRewardPopup>(540, 0, ribbon: RibbonColor.Gold);
        // Far wider than the window, so it must go behind everything else or it would cover the
        // face and the rewards.
        b.Sunburst(popup, 1300).CenteredAt(Align.MiddleCenter, 0, 60).Transform.MoveToBack();
        var place = b.Group(popup.Body, "Place").Sized(460, 216);
        popup.Face = b.Face(place, 200);
        popup.Face.Rect().CenteredAt(Align.MiddleCenter);
        popup.Medal = b.Picture(place, Pictures.Ui("medal-1"), 120).CenteredAt(Align.MiddleCenter, 92, -52);
        // A child of the medal picture, so the number sits on it and moves with it.
        popup.RankText = b.Label(popup.Medal, TextStyle.Number.Sized(48).OneLine, "", 100, 60).At(Align.MiddleCenter, 0, 4);
        var score = b.Row(popup.Body, 12);
        popup.Token = b.Icon(score, "energy", 54);
        popup.ScoreText = b.Label(score, TextStyle.Heading.Sized(40).OneLine, "", 130, 52);
        // The label takes the width of its number, which keeps icon and score together whether it
        // has one digit or five.
        popup.ScoreText.Object.Add<ContentFitter>().Horizontal = true;
        b.AddRewards(popup, 460);
        return popup;
    }

    private static LeaderboardEntryInfoPopup MakeEntry(this Builder b, string texts, string button)
    {
        var popup = b.Popup<LeaderboardEntryInfoPopup>(560, 0, texts + ".title");
        // One popup class serves each contest, so it is told how its keys begin: for the trade
        // race it builds "board.race.howto.1" and "traderace.popup.entry.button.join" from these
        // two.
        popup.Texts = (texts, button);
        // The same shift as for the board, which leaves room for Roon on the left.
        popup.Frame().Window.AnchoredPosition += new Vector2(130, 0);
        b.Roon(popup).Write(texts + ".invitation");
        popup.InfoButton = b.RoundButton<VelButton>(popup.Frame().Window, "info", 70).CenteredAt(Align.UpperLeft, 4, -8);
        popup.Timer = b.Stay(popup.Body);
        var points = b.Inset(popup.Body, 430, 144);
        b.Glow(points, 60).CenteredAt(Align.MiddleLeft, 110, 0);
        popup.Token = b.Icon(points, "energy", 104).CenteredAt(Align.MiddleLeft, 110, 0);
        // Right-aligned and ending 116 from the right edge, while the maximum begins at 114 (14
        // plus its width of 100). The two labels thus read as one, such as "7/10", though only the
        // first changes colour.
        popup.CurrentText = b.Label(points, TextStyle.Heading.Sized(62).Aligned(Align.MiddleRight), "", 110, 76)
            .At(Align.MiddleRight, -116, 0);
        popup.MaximumText = b.Label(points, TextStyle.Heading.Sized(62).Aligned(Align.MiddleLeft), "", 100, 76)
            .At(Align.MiddleRight, -14, 0);
        popup.InfoText = b.Label(popup.Body, TextStyle.Heading.Sized(30), "", 460);
        var prize = b.Inset(popup.Body, 430, 112);
        // Has as many slots as a row on the board has gifts.
        popup.Present = GoodsRow.Make(b, prize, 80, BoardRow.MostGifts);
        popup.Present.At(Align.MiddleCenter);
        b.Icon(popup.Present, "gift", 84).Transform.MoveToBack(); // comes first in the row
        b.Text(popup.Body, TextStyle.Hint, "board.ready", 460);
        b.Text(popup.Body, TextStyle.Hint.Sized(22), "company.honest", 460).Object.Add<HonestText>();
        // Has no text yet: LeaderboardEntryInfoPopup.Refresh writes it, as it changes while the
        // player is joining.
        popup.AcceptButton = popup.JoinButton = b.Button<VelButton>(popup.Footer, ButtonColor.Green, 270);
        return popup;
    }

    private static LeaderboardInfoPopup MakeRules(this Builder b, string texts, string[] icons)
    {
        var popup = b.Popup<LeaderboardInfoPopup>(590, 0, "howto.title", RibbonColor.Teal);
        // Icons and texts are paired by position, and the keys count from 1: the first icon goes
        // with ".howto.1". A new icon needs a text with the next number, and the first text is
        // also shown in the invitation.
        for (var i = 0; i < icons.Length; i++) b.Rule(popup.Body, icons[i], $"{texts}.howto.{i + 1}");

        // LeaderboardInfoPopup closes itself through this property and has no other handler of its
        // own.
        popup.AcceptButton = b.Button(popup.Footer, ButtonColor.Green, "verb.gotit", 250);
        return popup;
    }
}
