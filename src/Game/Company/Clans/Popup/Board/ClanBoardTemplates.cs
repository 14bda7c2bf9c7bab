/*
 * Builds the clan board from code: a tab with a card of rewards and a tilted parchment sheet on a
 * wall, and the window that hands over the rewards. Register stores the window under its path,
 * while the tab is reached through the Tab property, whose template runs MakeTab. MakeTab creates
 * the ClanBoardTab first, then AddGifts and AddSheet fill its properties with the parts they make.
 * Pictures and amounts start empty here, so the tab must fill them before they show anything.
 */
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Company.Clans.Board;
using BrindleCove.Game.Company.Clans.Popup.Home;
using BrindleCove.Game.Company.Clans.Popup.Shared;
using BrindleCove.Game.Company.Profile;
using BrindleCove.Game.Economy.Rewards.Popup;
using BrindleCove.Game.Hud;

namespace BrindleCove.Game.Company.Clans.Popup.Board;

/// <summary>How the board looks: a sheet on a wooden wall.</summary>
public static class ClanBoardTemplates
{
    /// <summary>
    /// Sets how many gift rows AddGifts makes, and so the length of tab.Rewards. A higher number
    /// needs a new layout, since the rows run down towards the text at the bottom of the card.
    /// </summary>
    internal const int MostRewards = 3;

    private const float SheetWidth = 760;
    private const float SheetHeight = 520;

    public static Template<ClanBoardTab> Tab { get; } = new(nameof(ClanBoardTab), MakeTab);

    /// <summary>
    /// The key is ClanBoardGifts.Window and not a type name, because the window itself is a plain
    /// RewardPopup. Whoever opens it has to ask for that same name.
    /// </summary>
    public static void Register() => Templates.Add(PopupTemplateManager.Path + ClanBoardGifts.Window, b =>
    {
        var popup = b.Popup<RewardPopup>(920, 0, ribbon: RibbonColor.Gold);
        // The rays are made after the popup and are larger than it, so they have to go to the back
        // or they would lie over its content.
        b.Sunburst(popup, 1500).CenteredAt(Align.MiddleCenter, 0, 60).Transform.MoveToBack();
        b.Picture(popup.Body, Pictures.Ui("clan-board"), 222);
        b.AddRewards(popup, 800);
        popup.OpenSound = "clanTaskComplete";
        return popup;
    });

    private static ClanBoardTab MakeTab(Builder b)
    {
        var tab = b.New<ClanBoardTab>(nameof(ClanBoardTab)).Filling();
        b.AddGifts(tab);
        // The wall is a mask, so the wide picture and the snail are cut at its rounded edge. Its
        // place comes from ClanHomeTemplates, which keeps it in line with the room there.
        var wall = b.New<RectMask>("Wall", tab.Transform).Sized(ClanHomeTemplates.RoomWidth, 770)
            .At(Align.UpperLeft, ClanHomeTemplates.RoomX, ClanHomeTemplates.RoomY);
        wall.CornerRadius = 24;
        b.Picture(wall, Pictures.Ui("board-wall"), 770).At(Align.MiddleCenter);
        b.Picture(wall, Pictures.Ui("snail"), 76).CenteredAt(Align.LowerRight, -84, 42);
        b.AddSheet(tab, wall);
        return tab;
    }

    private static void AddGifts(this Builder b, ClanBoardTab tab)
    {
        var card = b.ColumnCard(tab, 578, -194);
        var ribbon = b.Slice(card, "ribbon-small-gold", 296, 74, 0.8f).CenteredAt(Align.UpperCenter, 0, 0);
        b.Text(ribbon, TextStyle.On(Ink.OnGold, 29).OneLine, "clan.board.reward", 220, 44).At(Align.MiddleCenter, 0, 7);
        // The rows stand 130 apart, at -108, -238 and -368 for i = 0, 1 and 2. A fourth would be
        // centred at -498.
        tab.Rewards = [.. Enumerable.Range(0, MostRewards).Select(i => b.Gift(card, -108 - (i * 130)))];
        b.Text(card, TextStyle.Hint.Sized(25), "clan.board.share", 314, 98).CenteredAt(Align.LowerCenter, 0, 76);
    }

    private static AmountParts Gift(this Builder b, Component card, float y)
    {
        var row = b.Group(card, "Gift").Sized(260, 110).CenteredAt(Align.UpperCenter, 0, y);
        b.Glow(row, 62).CenteredAt(Align.MiddleLeft, 78, 0);
        // The picture is null and the label below is empty until somebody fills them through the
        // returned AmountParts, which also carries the row itself.
        var icon = b.Picture(row, null, 98).CenteredAt(Align.MiddleLeft, 78, 0);
        return new(row, icon, b.Label(row, TextStyle.Number.Sized(42).Aligned(Align.MiddleLeft).OneLine, "", 110, 54)
            .At(Align.MiddleLeft, 152, 0));
    }

    private static void AddSheet(this Builder b, ClanBoardTab tab, Component wall)
    {
        var sheet = b.Slice(wall, "panel-parchment", SheetWidth, SheetHeight).CenteredAt(Align.MiddleCenter, 4, -30);
        // What hangs on the sheet turns with it, so the positions below are given as if the sheet
        // were straight.
        sheet.Transform.LocalEulerAngles = new(0, 0, -1);
        tab.Sheet = sheet.RectTransform;
        b.Picture(sheet, Pictures.Ui("pin-coral"), 40).CenteredAt(Align.UpperCenter, 0, -10);
        tab.DeedText = b.Text(sheet, TextStyle.Hint.Sized(27), "clan.board.title", 680, 40).CenteredAt(Align.UpperCenter, 0, -62);
        b.Glow(sheet, 104).CenteredAt(Align.UpperCenter, 0, -174);
        tab.Thumbnail = b.Picture(sheet, null, 164).CenteredAt(Align.UpperCenter, 0, -174);
        tab.FindButton = b.TapArea<VelButton>(tab.Thumbnail, "FindButton");
        tab.TaskName = b.Label(sheet, TextStyle.Heading.Sized(39).OneLine, "", 660, 54).CenteredAt(Align.UpperCenter, 0, -304);
        var bar = b.GoalBar(sheet, 596, 52).CenteredAt(Align.UpperCenter, 0, -370);
        tab.Slider = bar.Object.Add<TaskItemSlider>();
        tab.Slider.Bar = bar;

        // This group and DoneText lie at nearly the same height, -440 and -438, so showing both
        // would put one over the other. Both are kept as objects that can be switched on and off
        // whole.
        var open = b.Group(sheet, "Open").Sized(620, 80).CenteredAt(Align.UpperCenter, 0, -440);
        tab.Avatar = b.Face(open, 68).CenteredAt(Align.MiddleLeft, 78, 0);
        tab.MineText = b.Text(open, TextStyle.Heading.Sized(31).Aligned(Align.MiddleLeft).OneLine, "clan.board.mine", 250, 44)
            .At(Align.MiddleLeft, 126, 0);
        tab.Clock = b.Stay(open, 200);
        tab.Clock.Root.At(Align.MiddleRight, -16, 0);
        tab.OpenArea = open.Object;
        tab.DoneText = b.Text(sheet, TextStyle.Heading.Sized(29), "clan.board.done", 620, 44).CenteredAt(Align.UpperCenter, 0, -438).Object;
        var seal = b.Picture(sheet, Pictures.Ui("wax-seal"), 112).CenteredAt(Align.UpperCenter, 206, -176);
        b.Icon(seal, "check", 62).CenteredAt(Align.MiddleCenter);
        tab.Seal = seal.RectTransform;
        // The seal starts hidden, so a newly built sheet looks unfinished until the tab shows it
        // through tab.Seal.
        seal.Object.SetActive(false);
    }
}
