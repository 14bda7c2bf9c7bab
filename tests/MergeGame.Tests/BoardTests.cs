/*
 * Plays the merge board through TestTable, which lays it out from rows of text, and checks what
 * lies there after taps, drags, time and calls to the managers. A number is a definition id; n
 * after it is a net, c a crate, b a bubble, and a dot a bare cell. The last row is y 0 and its
 * left end x 0, so tests name cells from the bottom left. The callback changes the FakeHost before
 * the board is laid out, and later changes go through table.Host. The last tests check sizes,
 * sounds and ground pieces.
 */
using BrindleCove.MergeGame.Board;
using BrindleCove.MergeGame.Library;
using BrindleCove.MergeGame.Looks;
using BrindleCove.MergeGame.Play;

namespace BrindleCove.Tests.MergeGame;

public sealed class BoardTests
{
    /// <summary>
    /// Four entries are read and two remain. The locked 1 at (1, 0) comes first and keeps its cell,
    /// so the 2 for the same cell is dropped, and x 7 lies outside a board three cells wide. The 21
    /// at y 1 stands in the upper row.
    /// </summary>
    [Fact]
    public void The_first_board_comes_from_its_document()
    {
        using var table = new TestTable(
            host =>
            {
                // Without a saved game the board has to come from the documents of the host.
                host.Saved = null;
                host.FirstBoards["week"] = """
                    <?xml version="1.0" encoding="utf-8"?>
                    <ArrayOfTileElementSave>
                      <TileElementSave><InstanceId>1</InstanceId><DefinitionId>1</DefinitionId><Position><x>1</x><y>0</y></Position><State>Locked</State></TileElementSave>
                      <TileElementSave><InstanceId>2</InstanceId><DefinitionId>2</DefinitionId><Position><x>1</x><y>0</y></Position><State>None</State></TileElementSave>
                      <TileElementSave><InstanceId>3</InstanceId><DefinitionId>21</DefinitionId><Position><x>0</x><y>1</y></Position><State>None</State><Type>Generator</Type></TileElementSave>
                      <TileElementSave><InstanceId>4</InstanceId><DefinitionId>2</DefinitionId><Position><x>7</x><y>0</y></Position><State>None</State></TileElementSave>
                    </ArrayOfTileElementSave>
                    """;
            },
            ". . .", ". . .");
        // Only the 21 counts as discovered: the 1 is still under its net, and the two dropped
        // entries leave no trace.
        Assert.Equal(["21 . .", ". 1n ."], table.Rows);
        Assert.Equal([21], MergeDiscoverManager.Instance.GetDiscoveries());
        table.KillAndReturn();
        Assert.Equal(["21 . .", ". 1n ."], table.Rows);
    }

    /// <summary>Another program may hold its file for a while.</summary>
    [Fact]
    public void A_first_board_that_cannot_be_read_is_laid_out_on_the_next_visit()
    {
        // Nothing can be laid out from this text, so the table begins bare. That state must not be
        // taken for the player's own board, or the good document below would never be read.
        using var table = new TestTable(host => (host.Saved, host.FirstBoards["week"]) = (null, ""), ". .");
        table.Host.FirstBoards["week"] = """
            <ArrayOfTileElementSave>
              <TileElementSave><InstanceId>1</InstanceId><DefinitionId>2</DefinitionId></TileElementSave>
            </ArrayOfTileElementSave>
            """;
        table.KillAndReturn();
        Assert.Equal(["2 ."], table.Rows);
        // The document puts the 2 at (0, 0), since it gives no position. After the drag, finding
        // it at (1, 0) proves that the second return uses the player's board and not the document
        // again.
        table.Drag((0, 0), (1, 0));
        table.KillAndReturn();
        Assert.Equal([". 2"], table.Rows);
    }

    [Fact]
    public void A_board_that_fills_by_itself_stops_when_a_new_one_is_laid_out()
    {
        using var table = new TestTable(". . . .");
        table.Map.SetActiveAutoGenerator(true);
        // Two things have come after 4.5 seconds. The same wait after the new layout must bring
        // none, which shows that the old filling has ended and not merely paused.
        table.Wait(4.5f);
        Assert.Equal(2, table.Map.GetSave().Count);
        table.Map.InitialBoards["week"] = "<ArrayOfTileElementSave />";
        table.Map.SelectedBoardKey = "week";
        table.Map.Load(MergeGameDataState.Initial);
        table.Wait(4.5f);
        Assert.Equal([". . . ."], table.SavedRows);
    }

    [Fact]
    public void A_board_that_is_laid_out_anew_is_saved_and_keeps_no_timer_of_the_old_one()
    {
        // The hen must not lay alone here, so the one timer that is counted below comes from the
        // tap.
        using var table = new TestTable(host => host.HensLayAlone = false, ". . .", ". 21 .");
        table.Tap((1, 0));
        Assert.Single(table.Host.Timers);
        table.Map.InitialBoards["week"] = """
            <ArrayOfTileElementSave>
              <TileElementSave><InstanceId>1</InstanceId><DefinitionId>2</DefinitionId></TileElementSave>
            </ArrayOfTileElementSave>
            """;
        table.Map.SelectedBoardKey = "week";
        // Timers are kept by the host under a key and would outlive the thing that started them.
        // Resetting has to delete them, or the host would go on counting for a hen that is gone.
        table.Map.Reset();
        Assert.Equal([". . .", "2 . ."], table.SavedRows);
        Assert.Empty(table.Host.Timers);
    }

    [Fact]
    public void What_moves_by_itself_has_a_template_of_its_own_and_is_hidden_in_a_crate()
    {
        using var table = new TestTable(
            host =>
            {
                // The path must match what FakeHost.InstantiatePrefab looks up: "Board/" and then
                // the path it is given. The cell (1, 0) has to be shut as well, so that the crate
                // of the second fish stays closed.
                Templates.Add("Board/" + TileAnimationView.AnimatedThings + "fish", b => b.New<StatePlayer>("fish"));
                host.Shut.Add(new(1, 0));
            },
            "41 41c");
        // Two fish lie on the board but one player is found, so the one in the crate has none.
        // Updating the view again must not add a second player to the first fish.
        Assert.Single(Scenes.All<StatePlayer>(), player => player.Object.Name == "fish");
        ((NormalAnimatonController)table[0, 0].TileBehaviour.GetAnimator()!).UpdateView();
        table.Game.Frames(1);
        Assert.Single(Scenes.All<StatePlayer>(), player => player.Object.Name == "fish");
    }

    [Fact]
    public void A_thing_that_has_left_the_game_leaves_the_others_on_the_table()
    {
        // FakeHost has no definition 999, so that entry is dropped while the others keep their
        // cells. The drag then shows that its cell is really free and can be used.
        using var table = new TestTable("999 1 2n");
        Assert.Equal([". 1 2n"], table.Rows);
        table.Drag((1, 0), (0, 0));
        Assert.Equal(["1 . 2n"], table.SavedRows);
    }

    [Fact]
    public void A_thing_that_was_a_generator_in_an_older_game_is_what_it_is_now()
    {
        // The saved type says generator, but definition 1 is a plain link of the chain 1, 2, 3, 4.
        // Two of them still merge into a 2, so the definition wins over the save.
        using var table = new TestTable(host => host.Saved!.Board[0].Type = TileElementType.Generator, "1 . 1");
        table.Drag((0, 0), (2, 0));
        Assert.Equal([". . 2"], table.SavedRows);
    }

    [Fact]
    public void Crates_open_when_their_host_says_so_and_leave_a_net()
    {
        // Both cells are shut at first, so the first check changes nothing. Opening (0, 0) in the
        // host has no effect until the next check, which turns its crate into a net.
        using var table = new TestTable(host => host.Shut.UnionWith([new(0, 0), new(1, 0)]), "1c 2c 1");
        TileLockManager.Instance.ReCheckSpecialUnlocks();
        Assert.Equal(["1c 2c 1"], table.Rows);
        table.Host.Shut.Remove(new(0, 0));
        TileLockManager.Instance.ReCheckSpecialUnlocks();
        Assert.Equal(["1n 2c 1"], table.SavedRows);
        // A net can't be dragged away but takes a twin: the free 1 dropped on it makes a free 2.
        // The crate beside it stays, as its cell is still shut.
        table.Drag((2, 0), (0, 0));
        Assert.Equal(["2 2c ."], table.Rows);
    }

    [Fact]
    public void A_tapped_crate_gives_the_mark_back_to_the_chosen_thing_and_to_no_other()
    {
        // Three cases follow: the mark stays with a chosen thing, doesn't come back once nothing
        // is chosen, and doesn't pass to a newcomer in the same cell.
        using var table = new TestTable(host => host.Shut.Add(new(2, 0)), "1 . 2c");
        table.Tap((0, 0));
        table.Tap((2, 0));
        Assert.True(table[0, 0].SelectedSprite.ActiveSelf);
        table.Tap((1, 0)); // on the bare table: nothing is chosen any more
        table.Tap((2, 0));
        Assert.False(table[0, 0].SelectedSprite.ActiveSelf);

        table.Tap((0, 0));
        TileRemoveManager.Instance.RemoveMergeItemFromBoard(0, 0);
        // The chosen 1 is gone and a 3 now lies in its cell. If the choice were remembered by
        // place alone, tapping the crate would mark the 3.
        table.Map[new(0, 0)]!.FillCellFixed(3);
        table.Tap((2, 0));
        Assert.False(table[0, 0].SelectedSprite.ActiveSelf);
    }

    [Fact]
    public void Who_waits_for_an_animation_hears_also_if_another_takes_its_place()
    {
        using var table = new TestTable("1 .");
        var (view, told) = (table[0, 0].TileBehaviour.GetAnimator()!, new List<string>());
        // The merge begins before any frame has passed, so the creation can't have ended by
        // itself. Its listener must be told at that moment, or whoever waits for it would wait
        // forever.
        view.AnimateCreate(() => told.Add("created"));
        view.AnimateMerge(() => told.Add("merged"));
        Assert.Equal(["created"], told);
        table.Wait(1);
        Assert.Equal(["created", "merged"], told);
    }

    [Fact]
    public void Orders_take_only_what_is_free()
    {
        // Four 1s lie here, but only those at (2, 1) and (0, 0) are free. The first count below
        // leaves out net and bubble, the second includes them.
        using var table = new TestTable("1n 1b 1", "1 . 2");
        Assert.Equal(2, TileRemoveManager.Instance.GetItemCountOnBoard(1));
        Assert.Equal(4, TileRemoveManager.Instance.HasItemOnBoard(1));
        for (var x = 0; x < 2; x++) Assert.False(TileRemoveManager.Instance.RemoveMergeItemFromBoard(x, 1));
        // The order wants three 1s and a 2, but only two 1s are free. Those two and the 2 go; the
        // missing one neither stops the rest nor makes the order reach for the net or the bubble.
        TileRemoveManager.Instance.RemoveMergeItemsForOrder([1, 1, 1, 2]);
        Assert.Equal(["1n 1b .", ". . ."], table.SavedRows);
    }

    [Fact]
    public void New_things_find_room_until_there_is_none_and_each_has_its_own_number()
    {
        // Six cells with one taken leave room for five. The 2 passed below is the id of a
        // generator, not of a thing; what comes out is NextItem of the host, which is 1.
        using var table = new TestTable(". . 2n", ". . .");
        for (var i = 0; i < 5; i++) Assert.True(table.Map.GenerateNewTile(2, table.Map.BoardContainer));
        Assert.False(table.Map.GenerateNewTile(2, table.Map.BoardContainer));
        Assert.Equal(["1 1 2n", "1 1 1"], table.SavedRows); // they are there before they have landed
        Assert.Equal(6, table.Map.GetSave().Select(tile => tile.InstanceId).Distinct().Count());
        table.Wait(1);
        Assert.Equal(5, table.Host.Told.Count(line => line == "landed 1"));
    }

    [Fact]
    public void What_is_taken_or_locked_while_a_finger_holds_it_goes_back()
    {
        // The 3 at the far end is there on purpose: the finger will be over it when a 3 takes the
        // place of the held 1, and a wrong drop would merge both into a 4.
        using var table = new TestTable("1 . 3");
        table.Game.Finger.Press(table.PixelOf((0, 0)));
        table.Game.Finger.MoveTo(table.PixelOf((2, 0)));
        Assert.Same(table[0, 0], TileElement.CurrentlyDraggingTile);
        TileRemoveManager.Instance.RemoveMergeItemFromBoard(1);
        Assert.Null(TileElement.CurrentlyDraggingTile);
        table.Map[new(0, 0)]!.FillCellFixed(3); // as a hen does
        table.Wait(0.5f);
        // The finger is still down, but the newcomer must rest in its cell and not follow it.
        Assert.Equal(Vector3.Zero, table[0, 0].Transform.LocalPosition);
        table.Game.Finger.Release();
        table.Wait(0.5f);
        Assert.Equal(["3 . 3"], table.Rows);
        Assert.Null(TileElement.CurrentlyDraggingTile);

        table.Game.Finger.Press(table.PixelOf((2, 0)));
        table.Game.Finger.MoveTo(table.PixelOf((0, 0)));
        // Clicks are switched off in the middle of the drag. Letting go over the other 3 must then
        // send the held one home without a merge, and nothing may count as held afterwards.
        BrindleCove.MergeGame.Clicks.ClickManager.Instance.DisableColliderClick();
        table.Game.Finger.Release();
        table.Wait(0.5f);
        Assert.Equal(["3 . 3"], table.Rows);
        Assert.Null(TileElement.CurrentlyDraggingTile);
        Assert.Equal(Vector3.Zero, table[2, 0].Transform.LocalPosition);
    }

    [Fact]
    public void A_held_thing_is_under_the_finger_in_the_same_frame_and_its_twin_leans_towards_it()
    {
        // The thing itself jumps to the finger at once while its body trails behind, so just after
        // the move to the right the body's x is below zero. Half a second later it has caught up,
        // and the twin at (3, 0) leans left towards it.
        using var table = new TestTable("1 . . 1");
        table.Game.Finger.Press(table.PixelOf((0, 0)));
        table.Game.Finger.MoveTo(table.PixelOf((2, 0)));
        Assert.Equal(table[2, 0].Transform.Position.X, table[0, 0].Transform.Position.X, 3);
        Assert.True(table[0, 0].Body.LocalPosition.X < 0);
        table.Wait(0.5f);
        Assert.Equal(0, table[0, 0].Body.LocalPosition.X, 2);
        Assert.True(table[3, 0].Body.LocalPosition.X < -0.03f);
        table.Game.Finger.Release();
        table.Wait(1);
        // Positions and scales of the bodies are compared exactly, so a leaning or growing that
        // doesn't end at rest fails here.
        Assert.All(table.Map.GetBoardValuesList(),
            cell => Assert.Equal((Vector3.Zero, Vector3.One), (cell.Item.Body.LocalPosition, cell.Item.Body.LocalScale)));
    }

    /// <summary>What is made each frame makes the collector stop the game now and then.</summary>
    [Fact]
    public void A_full_board_makes_no_garbage_while_something_is_held()
    {
        // All 48 cells are full. The two slides come before the measuring, so what is made once at
        // the start of a drag doesn't count.
        using var table = new TestTable([.. Enumerable.Repeat("1 2 3 4 1 2 3 31", 6)]);
        table.Game.Finger.Press(table.PixelOf((0, 0)));
        table.Game.Finger.SlideTo(table.PixelOf((3, 3)), 1);
        table.Game.Finger.SlideTo(table.PixelOf((5, 1)), 1);
        var before = GC.GetAllocatedBytesForCurrentThread();
        table.Game.Frames(60);
        // The limit is 100 bytes a frame, 6000 for the 60 frames. Only what this thread allocates
        // is counted.
        Assert.InRange(GC.GetAllocatedBytesForCurrentThread() - before, 0, 60 * 100);
        table.Game.Finger.Release();
    }

    [Theory]
    [InlineData(1600, 900)]
    [InlineData(2560, 720)]
    [InlineData(600, 1200)]
    public void The_whole_table_is_seen_in_any_window_and_the_room_behind_it_has_no_edge(int width, int height)
    {
        // The table is 16 by 9. In a window of 2560 by 720 the view is 32 by 9: twice as wide as
        // needed and exactly high enough, so the smaller ratio is 1. The picture of 8 by 6 must
        // then grow four times to 32 by 24, which covers both directions and is exact in one.
        using var table = new TestTable("1");
        var (room, fitter) = (new SceneObject("Room").Add<SpriteRenderer>(), new SceneObject("Fitter").Add<MergeGameAdjustBoard>());
        (fitter.Camera, fitter.Background, fitter.Size) = (table.Map.Camera, room, new(16, 9));
        table.Game.Frames(2);
        table.Game.Window.Resize(new(width, height));
        table.Game.Frames(2);
        using var texture = new Texture2D(8, 6);
        // The picture changes after the window has been fitted, so the fitter must notice a new
        // picture as well as a new window size.
        MiniUtils.SetSpriteFromTexture(room, texture, 0); // the picture of the week comes later
        table.Game.Frames(2);
        var seen = table.Map.Camera.ViewSize;
        Assert.Equal(1, Math.Min(seen.X / 16, seen.Y / 9), 3);
        Assert.Equal(1, Math.Min(8 * room.Transform.LocalScale.X / seen.X, 6 * room.Transform.LocalScale.Y / seen.Y), 3);
    }

    /// <summary>One that is left out comes late, and nobody notices when its file is missing.</summary>
    [Fact]
    public void Every_sound_of_the_board_is_made_ready() => Assert.Subset(
        BoardSounds.All.ToHashSet(), typeof(BoardSounds).GetFields().Select(sound => (string)sound.GetRawConstantValue()!).ToHashSet());

    /// <summary>
    /// The 7 and 5 are the last column and the last row of a board of 8 by 6, and y 5 is the top.
    /// Light and dark alternate with x + y: (3, 3) gives 6 and is light, (3, 0) gives 3 and is
    /// dark. A name without either word is the dark one, as with (0, 5).
    /// </summary>
    [Theory]
    [InlineData(0, 5, BackgroundPiece.TopLeft)]
    [InlineData(0, 0, BackgroundPiece.BottomLeftLight)]
    [InlineData(0, 3, BackgroundPiece.LeftDark)]
    [InlineData(7, 5, BackgroundPiece.TopRightLight)]
    [InlineData(3, 0, BackgroundPiece.BottomDark)]
    [InlineData(3, 3, BackgroundPiece.CenterLight)]
    public void The_ground_fits_its_place(int x, int y, BackgroundPiece piece) =>
        Assert.Equal(piece, TileBackgroundController.PieceAt(new(x, y), 7, 5));
}
