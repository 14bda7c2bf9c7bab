/*
 * Works the staff tools at the merge table: laying out the board, making and removing things,
 * opening crates, saving and loading, and starting or resetting the table. Most tests begin with
 * OpenTools, which goes to the table, plays the lesson and opens the tools. They then tap buttons
 * by name and read the board from TileMap.Instance, whose saved tiles Describe turns into lines
 * that can be compared.
 */
using System.Globalization;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Common.Merge;
using BrindleCove.Game.Merge.Orders;
using BrindleCove.MergeGame.Behaviours;
using BrindleCove.MergeGame.Board;
using BrindleCove.MergeGame.Panels;
using BrindleCove.MergeGame.Play;
using BrindleCove.MergeGame.Staff;
using BrindleCove.Tools.Cheats.Entries.Story;

namespace BrindleCove.Tools.Tests.Cheats;

/// <summary>What makers change while they sit at the merge table.</summary>
public sealed class TableToolsTests
{
    /// <summary>
    /// The board begins with 8 by 6 cells. "7x", an empty field and 99 all leave it so, although 99
    /// is a number, while "7" gives 7 by 6, which is 42 cells. A refused text stays in the field,
    /// but an empty one is filled with the present 8.
    /// </summary>
    [Fact]
    public void The_board_is_laid_out_in_another_size_and_stays_as_it_is_when_that_is_no_number()
    {
        using var game = OpenTools();
        var panel = Scenes.First<DebugMenuPanel>()!;
        var view = panel.View;
        Assert.Equal(("8", "6"), (view.XInput.Text, view.YInput.Text));
        // Taken before the first change, so a board of another width must be centred on the same
        // spot as the old one.
        var middle = BoardScene.MiddleOf(TileMap.Instance);
        foreach (var (columns, expected) in new[] { ("7x", 8), ("", 8), ("99", 8), ("7", 7) })
        {
            view.XInput.Text = columns;
            game.Tap("Lay out anew");
            game.Seconds(0.5f);
            Assert.Equal(
                (new Vector2(expected, 6), expected * 6), (TileMap.Instance.BoardSize, TileMap.Instance.GetBoardValuesList().Count));
            Assert.Equal(columns == "" ? "8" : columns, view.XInput.Text);
            Assert.Equal(middle, BoardScene.MiddleOf(TileMap.Instance)); // where the table is
        }

        view.YInput.Text = "8";
        game.Tap("Lay out anew");
        // With eight rows the camera has to make room: the middle of each cell must lie at least
        // 50 pixels from the upper and lower edge of the screen.
        Assert.All(TileMap.Instance.GetBoardValuesList(), cell =>
            Assert.InRange(TileMap.Instance.Camera.WorldToScreen(cell.Transform.Position).Y, 50, TileMap.Instance.Camera.PixelSize.Y - 50));

        game.Tap("CloseTools");
        Assert.False(panel.IsVisible);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Where_quests_have_a_panel_a_new_board_has_them_shown_anew()
    {
        using var game = OpenTools();
        var quests = new QuestPanel();
        // The panel is put in by the test and writes down what it hears. The order counts, since
        // show followed by hide would leave the quests out of sight.
        UIManager.Instance.AddPanel(UIPanelType.QuestPanel, quests);
        game.Tap("Lay out anew");
        Assert.Equal(["hide", "show"], quests.Heard);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Things_come_and_go_and_crates_open()
    {
        using var game = OpenTools();
        var panel = Scenes.First<MergeCheatPanel>()!;
        var thing = TileMap.Instance.GetSave().First(tile => tile.State == TileElementState.Locked).DefinitionId;
        // The later counts are measured against this one: two more after two taps on Create, one
        // more after Take one, and the same again once the cell is cleared.
        var before = CountFree();
        panel.InputField.Text = thing.ToString(CultureInfo.InvariantCulture);
        game.Tap("Create");
        game.Tap("Create");
        Assert.Equal(before + 2, CountFree());
        game.Tap("Count");
        Assert.Equal(TileRemoveManager.Instance.HasItemOnBoard(thing).ToString(CultureInfo.InvariantCulture), panel.AnswerText.Text);

        game.Tap("Take one");
        Assert.Equal(before + 1, CountFree());
        // A thing whose state is None is looked for, because the locked one that gave its id isn't
        // what Clear cell takes. Clearing the same cell twice must then answer that nothing free
        // is there.
        var place = TileMap.Instance.GetSave().First(tile => tile.DefinitionId == thing && tile.State == TileElementState.None).Position;
        (panel.InputField.Text, panel.InputField_2.Text) = ($"{place.x}", $"{place.y}");
        game.Tap("Clear cell");
        Assert.Equal(before, CountFree());
        Assert.True(TileMap.Instance[place]!.IsEmpty);
        game.Tap("Clear cell");
        Assert.Equal("Nothing free there", panel.AnswerText.Text);

        // Without crates on the board at this point, the check after the tap would prove nothing.
        Assert.Contains(TileMap.Instance.GetSave(), tile => tile.State == TileElementState.SpecialLocked);
        game.Tap("Open crates");
        Assert.DoesNotContain(TileMap.Instance.GetSave(), tile => tile.State == TileElementState.SpecialLocked);

        // Whoever names no cell doesn't mean the corner.
        (panel.InputField.Text, panel.InputField_2.Text) = ("", "");
        // The corner must hold a free thing for the test to mean anything. If empty fields were
        // read as 0 and 0, the tap would clear it.
        Assert.Equal(TileElementState.None, TileMap.Instance[new(0, 0)]!.Item.SaveData!.State);
        game.Tap("Clear cell");
        Assert.False(TileMap.Instance[new(0, 0)]!.IsEmpty);
        Assert.Empty(game.Errors);

        int CountFree() => TileRemoveManager.Instance.GetItemCountOnBoard(thing);
    }

    [Fact]
    public void Whatever_is_tried_out_the_saved_board_comes_back()
    {
        using var game = OpenTools();
        // A thing is added before saving, so that the saved board isn't simply the one with which
        // the table began.
        game.Tap("New thing");
        var saved = Describe();
        game.Tap("Save");
        foreach (var change in new[] { "Lay out anew", "Open crates" })
        {
            game.Tap(change);
            // Makes sure that the change did something, or else Load would pass without having
            // restored anything.
            Assert.NotEqual(saved, Describe());
            game.Tap("Load");
            Assert.Equal(saved, Describe());
        }

        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Whoever_sleeps_on_the_saved_board_sleeps_when_it_comes_back()
    {
        const string Hen = "903";
        using var game = OpenTools();
        Scenes.First<MergeCheatPanel>()!.InputField.Text = Hen;
        game.Tap("Create");
        game.RunUntil(() => FindHen().IsResting);
        game.Tap("Save");
        var seconds = FindHen().SecondsToWake;
        game.Tap("Lay out anew");
        // Time spent on another board must not count as sleep. Had these 20 seconds been taken
        // off, the hen would wake far sooner than the 5 seconds of leeway allow.
        game.Seconds(20);
        game.Tap("Load");
        Assert.True(FindHen().IsResting);
        Assert.InRange(FindHen().SecondsToWake, seconds - 5, seconds + 1);
        Assert.Empty(game.Errors);

        // Looked up afresh for each question, as laying out and loading fill the board anew.
        // Single demands that the hen is the one generator there.
        static GeneratorTileBehaviour FindHen() =>
            TileMap.Instance.GetBoardValuesList().Select(cell => cell.Item.TileBehaviour).OfType<GeneratorTileBehaviour>().Single();
    }

    [Fact]
    public void Orders_count_what_lies_there_after_each_change()
    {
        using var game = OpenTools();
        game.Seconds(3);
        var ask = Scenes.First<MergeOrderRequirement>()!;
        Scenes.First<MergeCheatPanel>()!.InputField.Text = ask.DefinitionId.ToString(CultureInfo.InvariantCulture);
        // The field holds the id that the order asks for, so Create adds one of it, and the other
        // taps change the board as a whole. After each the order must show the present count over
        // the required amount. The name of the change stands in both tuples, so a failure tells
        // which one it was.
        foreach (var change in new[] { "Create", "Lay out anew", "Open crates", "Load" })
        {
            game.Tap(change);
            game.Seconds(0.5f);
            var count = TileRemoveManager.Instance.GetItemCountOnBoard(ask.DefinitionId);
            Assert.Equal((change, $"{count}/{ask.RequiredAmount}"), (change, ask.AmountText.Text));
        }

        Assert.Empty(game.Errors);
    }

    /// <summary>Whoever stayed at the old one would lose all that they do there.</summary>
    [Fact]
    public void Whoever_resets_everything_leaves_and_finds_a_new_board()
    {
        using var game = OpenTools();
        // Opening the crates sets the old board apart from a fresh one, so that the comparison at
        // the end can tell them apart.
        game.Tap("Open crates");
        var old = Describe();
        game.Cheat<CheatMergeGame>().Press("Reset All Data");
        // The reset leads away from the table by itself. Starting again has to wait until that is
        // over.
        game.RunUntil(() => !game.Get<IMergeLaunchManager>().IsAway);
        game.Get<IMergeLaunchManager>().StartMerge();
        game.RunUntil(() => TileMap.IsManagerActive() && TileMap.Instance.IsLoaded());
        Assert.NotEqual(old, Describe());
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Whoever_goes_to_the_table_finds_no_window_over_it()
    {
        using var game = TestGame.Start(start => (start.Island, start.IsStaff) = ("Base", true));
        game.TapTitleAway();
        // The window with the entries is still open when Start is tapped, and it must be gone once
        // the table has loaded.
        ChooseEntry(game);
        game.Tap("Start");
        game.RunUntil(() => TileMap.IsManagerActive() && TileMap.Instance.IsLoaded());
        Assert.False(game.Get<PopupManager>().IsAnyPopupOpen());
        Assert.Empty(game.Errors);
    }

    /// <summary>
    /// One line per tile with its place, id and state, in the order of the save. Other things, such
    /// as how long a hen still sleeps, don't show here and are checked by themselves.
    /// </summary>
    private static List<string> Describe() =>
        TileMap.Instance.GetSave().ConvertAll(tile => $"{tile.Position} {tile.DefinitionId} {tile.State}");

    /// <summary>
    /// The order matters: the board must be loaded before the lesson can be played, and the lesson
    /// done before the tools are opened over it.
    /// </summary>
    private static TestGame OpenTools()
    {
        var game = TestGame.Start(start => (start.Island, start.IsStaff) = ("Base", true));
        game.Get<IMergeLaunchManager>().StartMerge();
        game.RunUntil(() => TileMap.IsManagerActive() && TileMap.Instance.IsLoaded());
        game.PlayMergeLesson();
        ChooseEntry(game);
        game.Tap("Board Tools");
        game.Seconds(1);
        return game;
    }

    /// <summary>
    /// F1 brings up the entries and the typed word picks those for merging. The pauses let the
    /// window and its list catch up before the next tap.
    /// </summary>
    private static void ChooseEntry(TestGame game)
    {
        game.Press(Key.F1);
        game.Seconds(1);
        game.Loop.Type("MERGE");
        game.Seconds(0.5f);
    }

    private sealed class QuestPanel : IBasePanel
    {
        public List<string> Heard { get; } = [];

        public void SetData(BasePanelData data) { }
        public void Show() => Heard.Add("show");
        public void Hide() => Heard.Add("hide");
        public void SetVisible(bool isVisible) { }
    }
}
