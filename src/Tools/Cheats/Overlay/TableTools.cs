/*
 * Builds the debug menu of the merge table and registers it under the path of
 * PanelResourcePath.DebugMenu. One canvas carries three components: DebugMenuPanel, its
 * DebugMenuView, and MergeCheatPanel, which is given the first as BoardTools. AddBoardTools and
 * AddThingTools fill their fields with buttons and inputs, and small helpers keep every row to the
 * same width. The rows hang in one column and appear in the order in which they are made, so
 * moving a block of code moves it on the screen.
 */
using BrindleCove.Game.Merge.Table;
using BrindleCove.MergeGame.Clicks;
using BrindleCove.MergeGame.Defaults;
using BrindleCove.MergeGame.Staff;
using BrindleCove.Tools.Kit;

namespace BrindleCove.Tools.Cheats.Overlay;

/// <summary>How the tools for the merge table look: a narrow board over the orders. All cells stay in sight.</summary>
internal static class TableTools
{
    /// <summary>
    /// The rows and the column's padding at both sides add up to it: 30 + 364 + 30 = 424.
    /// </summary>
    private const float Width = 424;
    private const float RowWidth = 364;
    private const float RowHeight = 54;
    private const float Gap = 8;

    public static void Register() => Templates.Add(MergeUtils.TemplateFolder + PanelResourcePath.DebugMenu, b =>
    {
        var root = b.New<Canvas>(UIPanelType.DebugMenu).Filling();
        // The height of 100 is only a start: the fitter below sets it by the rows, and from the
        // lower left corner the board grows upwards.
        var board = b.Board(root, Width, 100).At(Align.LowerLeft, 6, 10);
        var rows = board.Object.Add<Column>();
        (rows.Padding, rows.Spacing, rows.ChildAlignment) = (new Insets(30, 24, 30, 34), Gap, Align.UpperCenter);
        board.Object.Add<ContentFitter>().Vertical = true;

        var panel = root.Object.Add<DebugMenuPanel>();
        panel.View = b.AddBoardTools(rows, root.Object.Add<DebugMenuView>());
        b.Divider(rows, RowWidth - 40);
        // Shares the root object with the other two components. It needs the panel, so it comes
        // after it.
        var things = root.Object.Add<MergeCheatPanel>();
        things.BoardTools = panel;
        b.AddThingTools(rows, things);
        panel.View.CloseButton = b.CloseButton<TableButton>(board, 64).CenteredAt(Align.UpperRight, -18, -14).Named("CloseTools");
        // The button is a child of the board, whose column would otherwise lay it out as one more
        // row and make the board higher. Ignored, it keeps its place in the corner.
        panel.View.CloseButton.Object.Add<LayoutElement>().Ignore = true;
        panel.View.CloseButton.LeadsOut = true; // the board lies over the order that ends the lesson
        return panel;
    });

    /// <summary>
    /// Hands back the view it was given, filled, so that the caller can assign it in one step.
    /// </summary>
    private static DebugMenuView AddBoardTools(this Builder b, Column rows, DebugMenuView view)
    {
        view.VersionText = b.Heading(rows, "Board");

        var size = b.Row(rows);
        // Takes what the two fields and their gaps leave: 364 - 2 * (80 + 8) = 188.
        b.Caption(size, "Columns, rows", RowWidth - (2 * (80 + Gap)));
        view.XInput = b.Field(size, 80, 2).Named("Columns");
        view.YInput = b.Field(size, 80, 2).Named("Rows");
        // Starts without options, so they have to be filled in from outside. It stands in the
        // column itself and needs no row, being as wide as one.
        view.InitialBoardDropdown = b.LongDropdown(rows, RowWidth, RowHeight, []).Flat();

        var filler = b.Row(rows);
        b.Caption(filler, "Fills by itself", RowWidth - 100 - Gap);
        // The row lays out the group of 100, not the toggle, so the toggle can be placed and
        // scaled by hand within it.
        view.AutoGenerationToggle = b.Toggle(b.Group(filler, "Place").Sized(100, RowHeight)).CenteredAt(Align.MiddleRight, -44, 0);
        view.AutoGenerationToggle.Transform.LocalScale = new(0.8f, 0.8f, 1);

        var making = b.Row(rows);
        view.GenerateButton = b.Tool(making, "New thing");
        view.ResetButton = b.Tool(making, "Lay out anew");
        var saving = b.Row(rows);
        view.SaveButton = b.Tool(saving, "Save");
        view.LoadButton = b.Tool(saving, "Load");
        // Put straight into the column, so this one button of half width stands in the middle.
        view.QuestButton = b.Tool(rows, "Quests");
        return view;
    }

    private static void AddThingTools(this Builder b, Column rows, MergeCheatPanel panel)
    {
        // The label at the right of the heading, empty at first, is where the panel can give its
        // answers.
        panel.AnswerText = b.Heading(rows, "Things");

        var which = b.Row(rows);
        // The two fields fill the row: 224 + 8 + 132 = 364. The first serves for an id or for a
        // column, as its placeholder tells, and the second only for a row.
        panel.InputField = b.Field(which, 224).Named("Thing");
        panel.InputField.Placeholder = "Id or column";
        panel.InputField_2 = b.Field(which, RowWidth - 224 - Gap).Named("Row");
        panel.InputField_2.Placeholder = "Row";

        var things = b.Row(rows);
        panel.CreateItemButton = b.Tool(things, "Create");
        panel.HasItemButton = b.Tool(things, "Count");
        var taking = b.Row(rows);
        panel.ConsumeItemButton = b.Tool(taking, "Take one");
        panel.RemoveItemAtPositionButton = b.Tool(taking, "Clear cell");
        var rest = b.Row(rows);
        panel.ClearSpecialLocksButton = b.Tool(rest, "Open crates");
        panel.SaveButton = b.Tool(rest, "Save");
    }

    /// <returns>What is told at its right.</returns>
    private static Label Heading(this Builder b, Column rows, string text)
    {
        var row = b.Row(rows);
        // The heading takes 160, and the label returned gets the other 364 - 160 - 8 = 196 of the
        // row.
        b.Label(row, TextStyle.Heading.Aligned(Align.MiddleLeft).OneLine, text, 160, 44);
        return b.Label(row, TextStyle.Small.Aligned(Align.MiddleLeft).OneLine, "", RowWidth - 160 - Gap, 40);
    }

    /// <summary>
    /// The column centres its rows, but within a row things start at the left, so what is put in
    /// should add up to RowWidth, gaps included.
    /// </summary>
    private static Row Row(this Builder b, Column rows)
    {
        var row = b.New<Row>("Row", rows.Transform).Sized(RowWidth, RowHeight);
        (row.Spacing, row.ChildAlignment) = (Gap, Align.MiddleLeft);
        return row;
    }

    private static void Caption(this Builder b, Row row, string text, float width) =>
        b.Label(row, TextStyle.Number.Sized(25).Aligned(Align.MiddleLeft).OneLine, text, width, 44);

    /// <summary>
    /// The fields for the table's size pass a limit of 2; the others keep the default of 0.
    /// </summary>
    private static InputField Field(this Builder b, Row row, float width, int limit = 0)
    {
        var field = b.InputField(row, width, limit: limit).Sized(width, RowHeight).Flat();
        field.SetMargins(new(16, 4, 14, 6));
        return field;
    }

    /// <summary>
    /// Two fit in a row: (364 - 8) / 2 = 178 each. The object's name is the text without the sign
    /// before it, so changing a caption renames the button too.
    /// </summary>
    private static MiniBaseButton Tool(this Builder b, Component row, string text)
    {
        var button = b.Button<TableButton>(row, ButtonColor.Wood, "=" + text, (RowWidth - Gap) / 2, RowHeight).Named(text);
        button.Face().SetTextSize(23);
        return button;
    }
}
