/*
 * Builds the chart popup, and holds the templates for the pages and islands that are added to it
 * later. Register stores Make under the popup's name; Make sets up the fixed part with home, the
 * scroll area and the pager, and fills the popup's properties. The pages are created from Page in
 * ExpeditionPopup.OnStart, and each page creates its islands from MapButton. Places and sign sizes
 * are also read by those classes, so changing them here moves islands, ways and names together.
 */
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Popups;

namespace BrindleCove.Game.Expeditions.Chart;

/// <summary>The chart in its frame: home stands left of the dotted line, the journey right of it.</summary>
public static class ExpeditionPopupTemplate
{
    private const float Width = 1592;
    private const float Height = 836;
    private const float PageLeft = 360;
    /// <summary>
    /// 1592 - 360 = 1232, the part that turns; the left 360 stays where it is.
    /// </summary>
    private const float PageWidth = Width - PageLeft;
    private const float IslandSize = 186;
    private const float HomeSize = 222;

    /// <summary>The sign with an island's name. A long one has a wider sign.</summary>
    internal const float PlateWidth = 256;
    /// <summary>
    /// With rivets a sign reaches 324 + 22 = 346. Islands next to each other differ by at least 222
    /// in height, and those at a similar height are at least 408 apart, so the signs have room.
    /// </summary>
    internal const float WidestPlate = 324;
    /// <summary>
    /// Counted on both sides, so the text has 30 less than the sign.
    /// </summary>
    internal const float PlateRim = 15;

    /// <summary>A sign with rivets is so much wider, and the longest name still ends before them.</summary>
    internal const float RivetRoom = 22;

    /// <summary>On a page, from its upper left corner, downwards.</summary>
    public static IReadOnlyList<Vector2> ExpeditionButtonPlaceHolders { get; } =
        [new(142, 318), new(388, 540), new(608, 272), new(816, 512), new(1016, 262)];

    /// <summary>From the last island of the page before.</summary>
    public static Vector2 WayIn { get; } = new(-60, 244);
    /// <summary>
    /// Lies at x 1302, 70 beyond the right edge, so the line runs out of the page instead of
    /// stopping on it.
    /// </summary>
    public static Vector2 WayOut { get; } = new(PageWidth + 70, 300);

    internal static TextStyle OnPaper { get; } = TextStyle.Heading.Sized(26).Colored(Ink.OnWood).OneLine;
    internal static TextStyle OnTeal { get; } = TextStyle.On(Ink.OnTeal, 27).OneLine;

    /// <summary>
    /// Built without a parent, since the page supplies one on Create. Home comes from the same
    /// method, only larger.
    /// </summary>
    public static Template<ExpeditionPopupMapButton> MapButton { get; } = new("Island", b => NewIsland(b, null, IslandSize));

    public static Template<ExpeditionPopupPage> Page { get; } = new("Page", b =>
    {
        var page = b.New<RectTransform>("Page").Sized(PageWidth, Height).Object.Add<ExpeditionPopupPage>();
        // Neither way has points yet; ExpeditionPopupPage.DrawWay sets them.
        page.WayAhead = b.Way(page, DashedWay.Ahead, 7);
        page.WaySoFar = b.Way(page, DashedWay.Open, 9);
        return page;
    });

    public static void Register() => Templates.Add(PopupTemplateManager.Path + nameof(ExpeditionPopup), Make);

    private static ExpeditionPopup Make(Builder b)
    {
        var popup = b.Popup<ExpeditionPopup>(1640, 884, "travel.chart", footer: false).CenteredAt(Align.MiddleCenter, 0, -34);
        var chart = b.Picture(popup.Frame().Window, Pictures.Ui("sea-chart"), Height).CenteredAt(Align.MiddleCenter, 0, 3);
        chart.Transform.SiblingIndex = 1;

        // The first leg leaves the fixed part of the chart.
        var firstIsland = ExpeditionButtonPlaceHolders[0] + new Vector2(PageLeft, 0);
        // Places count from the page's edge, so the first island at x 142 lies at 502 on the
        // chart. The leg belongs to the first page only, and ShowPager hides it on the others.
        popup.WayFromHome = b.Way(chart, DashedWay.Open, 9, new Vector2(292, 240), firstIsland);
        var border = b.New<DottedLine>("Border", chart.Transform).Sized(8, 620).CenteredAt(Align.UpperLeft, 356, -426);
        // The line is mere decoration and mustn't catch taps.
        border.TakesTouches = false;
        b.Picture(chart, Pictures.Ui("sea-serpent"), 92).CenteredAt(Align.UpperLeft, 486, -704);
        popup.BaseMapButton = NewIsland(b, chart, HomeSize).CenteredAt(Align.UpperLeft, 183, -237);
        b.Icon(popup.BaseMapButton, "home", 76).CenteredAt(Align.MiddleCenter, -85, 83);
        popup.EventMapButton = b.TapArea<VelButton>(chart, "EventMapButton").CenteredAt(Align.UpperLeft, 183, -575).Sized(148, 148);
        popup.EventMapButton.AddTapSound();
        popup.EventMapButton.Object.Add<PressScale>();
        // Hidden until an event needs it.
        popup.EventMapButton.Object.SetActive(false);

        popup.TickMeaning = b.Group(chart, "TickMeaning").Sized(300, 52).CenteredAt(Align.UpperLeft, 190, -752);
        b.CheckDisc(popup.TickMeaning, 46).CenteredAt(Align.MiddleLeft, 36, 0);
        b.Text(popup.TickMeaning, OnPaper.Aligned(Align.MiddleLeft), "expedition.popup.tick", 220, 40).At(Align.MiddleLeft, 70, 0);

        popup.Scroll = b.New<SlideableScrollExtension>("Pages", chart.Transform).Sized(PageWidth, Height).At(Align.UpperRight);
        (popup.Scroll.Horizontal, popup.Scroll.Vertical) = (true, false);
        // Invisible, but it gives the open sea between the islands something to drag.
        popup.Scroll.Object.Add<Image>().Color = Color.Clear;
        popup.Scroll.Viewport = b.New<RectMask>("Viewport", popup.Scroll.Transform).Filling().Rect();
        var row = b.New<Row>("Content", popup.Scroll.Viewport).Sized(PageWidth, Height).At(Align.UpperLeft);
        // Lets the content grow in width with each page that is added to the row.
        row.Object.Add<ContentFitter>().Horizontal = true;
        popup.Scroll.Content = row.RectTransform;

        popup.Pager = b.Pager(popup.Scroll).HearKeys();
        popup.Pager.Dots.At(Align.LowerCenter, 0, 60);
        // Its place here is provisional: PlaceShip hangs it on the player's island, or hides it if
        // that isn't on the chart.
        popup.Ship = b.Icon(chart, "task-travel", 108);
        return popup;
    }

    private static ExpeditionPopupMapButton NewIsland(Builder b, Component? parent, float size)
    {
        var root = parent == null ? b.New<RectTransform>("Island") : b.Group(parent, "Island");
        root.Sized(size, size);
        var ground = root.Object.Add<Image>();
        // Clear, so that the whole square takes the tap and not just the drawn parts.
        ground.Color = Color.Clear;
        var button = root.Object.Add<ExpeditionPopupMapButton>();
        button.Button = root.Object.Add<VelButton>();
        root.Object.Add<PressScale>();
        button.Island = b.Island(root, size).CenteredAt(Align.MiddleCenter);
        button.Island.HasRays = true;
        button.NameBackground = b.Slice(root, "list-row", PlateWidth, 58, 0.6f).CenteredAt(Align.LowerCenter, 0, -32);
        // 256 - 30 = 226, the same width that a short name gets in EnableSelectedNameBackground.
        button.NameText = b.Label(button.NameBackground, OnPaper, "", PlateWidth - (2 * PlateRim), 40).At(Align.MiddleCenter, 0, 2);
        button.TaskText = b.Label(root, OnPaper.Sized(22), "", PlateWidth, 34).CenteredAt(Align.LowerCenter, 0, -78);
        button.Timer = b.Stay(root, 176, 46);
        // The height follows the size: about 26 for an island of 186, and 31 for home with 222.
        button.Timer.Root.CenteredAt(Align.LowerCenter, 0, size * 0.14f);
        return button;
    }
}
