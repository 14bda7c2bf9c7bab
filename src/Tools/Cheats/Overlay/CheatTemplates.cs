/*
 * Builds the object trees of the cheat window, the rows of its list, the note for a missing island
 * and the panel of a pinned entry. Register puts only the window under a template path; the other
 * templates are static fields whose Create is called directly, as CheatView does for NeedsIsland
 * and Pinned. Each build method makes the objects, adds the component that runs them and fills
 * that component's properties, so the components find their buttons and labels there and needn't
 * search. BuildPopup leaves the right half to AddView, and BuildPinned gets its three buttons from
 * SmallButton.
 */
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Tools.Kit;

namespace BrindleCove.Tools.Cheats.Overlay;

/// <summary>How the cheats look.</summary>
internal static class CheatTemplates
{
    /// <summary>
    /// The widths belong together. The list starts at 29 and ends at 29 + 414 = 443, the entry runs
    /// from 467 to 467 + 724 = 1191, and 29 stay free at the right edge of 1220, as at the left.
    /// </summary>
    private const float Width = 1220;
    private const float Height = 950;
    private const float ListWidth = 414;
    /// <summary>
    /// Narrower than the list's ground: placed at 8, the rows end at 382 of 414, which leaves 32 at
    /// their right.
    /// </summary>
    private const float RowWidth = 374;
    private const float EntryX = 467;
    private const float EntryWidth = 724;

    public static readonly Template<CheatButtonItem> ListRow = new("CheatRow", BuildRow);
    public static readonly Template<Image> ListLine =
        new("Line", b => b.Divider(b.New<RectTransform>("Line").Sized(RowWidth, 24), RowWidth - 40).At(Align.MiddleCenter));
    /// <summary>
    /// 700 wide, as is the scroll list of the entry, because CheatView puts it into that list in
    /// place of the arguments.
    /// </summary>
    public static readonly Template<RectTransform> NeedsIsland = new("NeedsIsland", b =>
    {
        var place = b.New<RectTransform>("NeedsIsland").Sized(EntryWidth - 24, 300);
        b.Label(place, TextStyle.Hint, "Needs the island", EntryWidth - 24, 60).At(Align.MiddleCenter);
        return place;
    });

    public static readonly Template<CheatGUIView> Pinned = new(nameof(CheatGUIView), BuildPinned);

    /// <summary>
    /// The key ends in the name of the CheatPopup type, so renaming the type changes the key as
    /// well.
    /// </summary>
    public static void Register() => Templates.Add(PopupTemplateManager.Path + nameof(CheatPopup), BuildPopup);

    private static CheatPopup BuildPopup(Builder b)
    {
        var popup = b.Overlay<CheatPopup>();
        var board = b.Board(popup.Body, Width, Height).At(Align.UpperRight, -24, -108);
        popup.SearchField = b.InputField(board, ListWidth).Sized(ListWidth, 66).At(Align.UpperLeft, 29, -30).Named("SearchField");
        b.Icon(popup.SearchField, "search", 44).CenteredAt(Align.MiddleRight, -38, 0);
        // Keeps typed text clear of the search icon: centred 38 from the right edge and 44 wide,
        // it reaches 60 inwards, and the margin is 70.
        popup.SearchField.SetMargins(new(22, 6, 70, 8));

        // Fills the height between its neighbours: the search field ends at 30 + 66 = 96 and this
        // starts at 108. It ends at 844, and the button below the list starts at 950 - 30 - 62 =
        // 858.
        var ground = b.Inset(board, ListWidth, 736).At(Align.UpperLeft, 29, -108);
        var list = b.ScrollList(ground, RowWidth, 712, spacing: 0).At(Align.UpperLeft, 8, -10);
        popup.CheatItemRoot = list.Content;
        b.NarrowThumb(list, closer: 10);

        // Gets the whole board, since one button of the view stands outside the view's own group,
        // under the list.
        popup.CheatView = b.AddView(board);
        popup.CloseButton = b.CloseButton<VelButton>(board, 72).CenteredAt(Align.UpperRight, -26, -18);
        return popup;
    }

    private static CheatView AddView(this Builder b, Image board)
    {
        var view = b.Group(board, nameof(CheatView)).Sized(EntryWidth, Height - 60)
            .At(Align.UpperLeft, EntryX, -22).Object.Add<CheatView>();
        view.Icon = b.Icon(view, "settings", 74).At(Align.UpperLeft, 0, 0);
        // Starts at 88 to clear the icon of 74, and ends at 88 + 574 = 662 of 724, so that a long
        // name doesn't run under the window's close button in the corner.
        view.CheatName = b.Label(view, TextStyle.Heading.Sized(44).Aligned(Align.MiddleLeft).OneLine, "", EntryWidth - 150, 60)
            .At(Align.UpperLeft, 88, -8);
        b.Divider(view, EntryWidth - 12).At(Align.UpperLeft, 0, -84);

        // As wide as ArgumentLook.Paper, so change both together. It ends at 116 + 690 = 806, just
        // above the buttons, which start at 890 - 78 = 812.
        view.ArgumentParent = b.ScrollList(view, 700, 690, spacing: 0).At(Align.UpperLeft, 0, -116);
        b.NarrowThumb(view.ArgumentParent, closer: 10);

        var pin = b.Button<VelButton>(view, ButtonColor.Wood, "=Pin", 218, 78).At(Align.LowerLeft, 0, 0).Named("FloatButton");
        b.AddIcon(pin, "pin").Transform.MoveToBack();
        view.FloatButton = pin;
        view.ApplyButton = b.Button(view, ButtonColor.Green, "=Apply", 334, 78).At(Align.LowerRight, -6, 0).Named("ApplyButton");
        // Hangs on the board and not on the view, as it belongs under the list, yet CheatView
        // holds it and handles its click.
        view.CleanBundleCacheButton =
            b.Button(board, ButtonColor.Grey, "=Clean bundle cache", ListWidth, 62).At(Align.LowerLeft, 29, 30)
                .Named("CleanBundleCacheButton");
        view.CleanBundleCacheButton.Face().SetTextSize(24);
        return view;
    }

    private static CheatButtonItem BuildRow(Builder b)
    {
        // An image that can't be seen but covers the whole row, so that the button can be hit
        // anywhere on it and not only on the icon or the text.
        var ground = b.New<Image>("CheatRow").Sized(RowWidth, 56);
        ground.Color = Color.Clear;
        var item = ground.Object.Add<CheatButtonItem>();
        item.Button = ground.Object.Add<Button>();
        item.ChosenImage = b.ChosenCard(ground, RowWidth, 56, 0.6f).At(Align.MiddleCenter);
        // The mark lies over the ground and would otherwise catch the touches meant for the row's
        // button.
        item.ChosenImage.TakesTouches = false;
        // A new row starts as not chosen; the mark has to be switched on from outside.
        item.ChosenImage.Object.SetActive(false);
        item.Icon = b.Icon(ground, "settings", 40).CenteredAt(Align.MiddleLeft, 30, 1);
        // Runs from 62 to 62 + 264 = 326. The star, 28 wide and centred 26 from the right edge,
        // begins at 334, so a long name stops before it.
        item.Label = b.Label(ground, TextStyle.Number.Sized(25).Aligned(Align.MiddleLeft).OneLine, "", RowWidth - 110, 40)
            .At(Align.MiddleLeft, 62, 1);
        item.StarImage = b.Picture(ground, Pictures.Ui("stage-star"), 28).CenteredAt(Align.MiddleRight, -26, 1);
        return item;
    }

    private static CheatGUIView BuildPinned(Builder b)
    {
        // Width, Margin and HeadHeight are taken from CheatGUIView, so the panel's measures are
        // changed there and not here.
        var root = b.New<Canvas>(nameof(CheatGUIView)).Sized(CheatGUIView.Width, 400).At(Align.UpperRight, -CheatGUIView.Margin, -132);
        var view = root.Object.Add<CheatGUIView>();
        b.Glass(root, CheatGUIView.Width, 400).Filling();
        view.Title = b.Label(root, TextStyle.OnGlass.Sized(29).Aligned(Align.MiddleLeft).OneLine, "", 390, 36).At(Align.UpperLeft, 22, -16);
        view.CloseButton = b.SmallButton(root, ButtonColor.Grey, "Close", 0);
        view.ResetButton = b.SmallButton(root, ButtonColor.Wood, "Reset", 1);
        view.ApplyButton = b.SmallButton(root, ButtonColor.Green, "Apply", 2);
        view.AutoRefresh = b.Checkbox(root).CenteredAt(Align.UpperLeft, 40, -124);
        // The checkbox is made smaller by its scale and centred on its point, so the caption
        // beside it can start at a fixed 66.
        view.AutoRefresh.Transform.LocalScale = new(0.55f, 0.55f, 1);
        b.Label(root, TextStyle.OnGlass.Sized(21).Aligned(Align.MiddleLeft), "Auto Refresh", 150, 32).At(Align.UpperLeft, 66, -108);
        b.Label(root, TextStyle.OnGlass.Sized(17).Colored(ToolPieces.PaleInk).Aligned(Align.MiddleRight), "(Disables value edit)", 190, 32)
            .At(Align.UpperRight, -18, -108);
        view.ArgumentParent = b.ScrollList(root, 386, 240, spacing: 0).At(Align.UpperLeft, 22, -CheatGUIView.HeadHeight);
        return view;
    }

    /// <summary>
    /// Place counts from 0 at the left: 122 wide and 132 apart, the buttons start at 22, 154 and
    /// 286, and the last one ends at 408. The object is named by the bare text, without the sign
    /// before it.
    /// </summary>
    private static VelButton SmallButton(this Builder b, Component parent, ButtonColor color, string text, int place)
    {
        var button = b.Button(parent, color, "=" + text, 122, 46).At(Align.UpperLeft, 22 + (place * 132), -58).Named(text);
        button.Face().SetTextSize(21);
        return button;
    }
}
