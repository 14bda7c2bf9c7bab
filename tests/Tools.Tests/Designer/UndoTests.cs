/*
 * Tests how painted strokes and saved files are taken back with Ctrl+Z, and how PaintedFiles
 * behaves when a write fails or the ground is taken. Most tests go through a running game: strokes
 * gather in IslandBrush.Strokes, a save moves them into files and pushes its changes on
 * IslandBrush.Saved, and Undo sends the keys. The two tests of PaintedFiles alone hand it their
 * strokes directly. Files are written to a DeviceFolder.
 */
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Support.Saves;
using BrindleCove.Tools.Designer.Layers;
using BrindleCove.Tools.Designer.Layers.Painting;

namespace BrindleCove.Tools.Tests.Designer;

public sealed class UndoTests
{
    /// <summary>Nobody lets go of the keys in time, and nothing brings back what was saved.</summary>
    [Fact]
    public void Keys_held_down_take_back_strokes_but_nothing_that_was_saved()
    {
        using var game = StartPainting();
        using var device = new DeviceFolder();
        var (brush, file) = (game.Get<IslandBrush>(), Path.Combine(device.Path, "map.json"));
        File.WriteAllText(file, "after");
        // Stands for an earlier save: the file holds "after", and taking the save back must write
        // "before".
        brush.Saved.Push([new(file, "before", "after")]);
        foreach (var height in (float[])[0.4f, 0.45f, 0.5f]) game.Drag(At(0.4f, height), At(0.6f, height));
        var all = brush.Strokes.Count;
        Undo(game);
        // One press takes back at least two strokes, so more than a single cell, yet leaves at
        // least four, so not all three drags.
        Assert.InRange(brush.Strokes.Count, 4, all - 2);
        // Six key-downs for the two drags that are left. The surplus repeats reach the saved
        // change and must stop there, so the file still says "after".
        Undo(game, repeats: 5);
        Assert.Equal((0, "after"), (brush.Strokes.Count, File.ReadAllText(file)));
        // The key was let go in between, so this is a fresh press, and that may take back a save.
        Undo(game);
        Assert.Equal("before", File.ReadAllText(file));
        // Nothing is left to take back, and pressing anyway must not raise an error.
        Undo(game);
        Assert.Empty(game.Errors);
    }

    /// <summary>Else nothing could take back the rest of it.</summary>
    [Fact]
    public void A_stroke_can_be_taken_back_once_it_has_ended()
    {
        using var game = StartPainting();
        var brush = game.Get<IslandBrush>();
        // The finger stays down, so the stroke is still under way when the keys come and has to
        // survive them.
        game.Loop.Finger.Press(At(0.4f, 0.45f));
        Undo(game);
        Assert.Single(brush.Strokes);
        game.Loop.Finger.SlideTo(At(0.6f, 0.45f), seconds: 0.2f);
        game.Loop.Finger.Release();
        Undo(game);
        Assert.Empty(brush.Strokes);
    }

    [Fact]
    public void Nothing_is_taken_back_behind_a_question()
    {
        using var game = StartPainting();
        var brush = game.Get<IslandBrush>();
        game.Drag(At(0.4f, 0.45f), At(0.6f, 0.45f));
        var painted = brush.Strokes.Count;
        // With strokes unsaved, Escape brings up the question instead of leaving. The second it
        // gets lets the window open before the keys are tried.
        game.Press(Key.Escape);
        game.Seconds(1);
        Undo(game);
        Assert.Equal(painted, brush.Strokes.Count);
        game.Press(Key.Escape); // they stay
        game.Seconds(1);
        Undo(game);
        Assert.Empty(brush.Strokes);
        Assert.Empty(game.Errors);
    }

    /// <summary>Another program had one of the two files open.</summary>
    [Theory]
    [InlineData("map.json")]
    [InlineData("fillers.json")]
    public void What_was_saved_by_half_can_be_saved_again(string held)
    {
        using var game = PaintingTests.OpenIsland();
        using var device = new DeviceFolder();
        var (root, map) = (game.Get<OpenIslandLayers>().Root!, Path.Combine(device.Path, "map.json"));
        // A rectangle is x, y, width, height: [1, 1, 2, 1] covers the cells (1, 1) and (2, 1).
        // Erasing (1, 1) below leaves [2, 1, 1, 1], which the test looks for at the end.
        File.WriteAllText(map, """{ "metas": [{ "type": "AlwaysVisible", "cells": [[1, 1, 2, 1]] }] }""");
        // WhyNotPlant gives null where nothing speaks against planting, so this is the first cell
        // that can take a flower of one by one.
        var free = root.Zones[0].Cells.ToIEnumerable()
            .First(cell => IslandBrush.WhyNotPlant(root, new(cell.X, cell.Y, 1, 1), []) == null);
        Stroke[] strokes =
        [
            new(new MetaTile(MetaType.AlwaysVisible), new(1, 1), IsErased: true),
            new(new MapDesignerTile("Flower-Daisy", new(1, 1)), free, IsErased: false),
        ];
        // A folder under the name with ".new" blocks the save from writing there, so it fails for
        // that file just as if another program held it.
        var obstacle = Directory.CreateDirectory(Path.Combine(device.Path, held + ".new"));
        Assert.True(PaintedFiles.IsOfFile(Assert.ThrowsAny<Exception>(() => new PaintedFiles(device.Path).Save(root, strokes))));
        obstacle.Delete();
        Assert.Empty(new PaintedFiles(device.Path).Save(root, strokes)); // it would say that the remark stays
        Assert.Contains("[[2, 1, 1, 1]]", File.ReadAllText(map), StringComparison.Ordinal);
        // One kind, whichever file was blocked: the flower is neither lost nor entered as a second
        // kind by saving the same strokes again.
        Assert.Single(new PaintedFiles(device.Path).ReadKinds());
    }

    /// <summary>Another program had the second file open.</summary>
    [Fact]
    public void Strokes_stay_until_all_is_written_and_what_was_written_can_be_taken_back()
    {
        using var game = PaintingTests.OpenIsland();
        using var device = new DeviceFolder();
        var (root, brush, board) = (game.Get<OpenIslandLayers>().Root!, game.Get<IslandBrush>(), Scenes.First<BrushBoard>()!);
        // One stroke for each file: the meta tile goes to map.json, the flower to fillers.json.
        Paint(new MetaTile(MetaType.NotInteractable));
        Paint(new MapDesignerTile("Flower-Daisy", new(1, 1)));
        var obstacle = Directory.CreateDirectory(Path.Combine(device.Path, "map.json.new"));
        board.Save(root, new(device.Path));
        // fillers.json was written and its change can be taken back, but both strokes stay, since
        // map.json failed. The next save adds the change of map.json on top, which makes two.
        Assert.Equal((2, 1), (brush.Strokes.Count, brush.Saved.Count));
        obstacle.Delete();
        board.Save(root, new(device.Path));
        Assert.Equal((0, 2), (brush.Strokes.Count, brush.Saved.Count));

        var files = (string[])["map.json", "fillers.json"];
        Assert.Equal([true, true], files.Select(IsWritten));
        // Saved is a stack: map.json was written last and is taken back first, then fillers.json.
        Undo(game);
        Assert.Equal([false, true], files.Select(IsWritten));
        Undo(game);
        Assert.Equal([false, false], files.Select(IsWritten));
        Assert.Empty(game.Errors);

        // A file that was taken back has to exist still, without any list in it; if it were gone,
        // reading it would throw.
        bool IsWritten(string file) => File.ReadAllText(Path.Combine(device.Path, file)).Contains('[', StringComparison.Ordinal);

        void Paint(PaletteTile tile)
        {
            brush.Tile = tile;
            // Contains stops at the first cell for which Paint returns true, so exactly one stroke
            // is added, on the first cell that takes the tile.
            Assert.Contains(root.Zones[0].Cells.ToIEnumerable(), cell => brush.Paint(root, cell));
        }
    }

    /// <summary>The author gave it to something else while they lay there. The content tools would refuse the whole island.</summary>
    [Fact]
    public void Strokes_over_ground_that_is_taken_since_are_told_and_left_out()
    {
        using var game = PaintingTests.OpenIsland();
        using var device = new DeviceFolder();
        var root = game.Get<OpenIslandLayers>().Root!;
        var palm = root.Definitions.MapItemDefinitions.Find(item => MapDesignerMainRoot.KindOf(item) == "Tree-Palm")!.Rect.Position;
        var files = new PaintedFiles(device.Path);
        // Only the two flowers are told of, each with its own reason. Planting a palm where one
        // stands already and erasing that palm add no remark, and none of the four strokes leads
        // to a change.
        Assert.Equal(
            [
                $"fillers.json: error: Flower-Daisy isn't planted at [{palm.X}, {palm.Y}]: Tree-Palm stands here.",
                "fillers.json: error: Flower-Daisy isn't planted at [1, 1]: In no zone.",
            ],
            files.Save(root,
            [
                Planted("Flower-Daisy", palm), Planted("Flower-Daisy", new(1, 1)), Planted("Tree-Palm", palm),
                new(new MapDesignerTile("Tree-Palm", new(1, 1)), palm, IsErased: true),
            ]));
        Assert.Empty(files.Changes);

        static Stroke Planted(string kind, Vector2I cell) => new(new MapDesignerTile(kind, new(1, 1)), cell, IsErased: false);
    }

    /// <summary>
    /// Opens the island with the brush in hand. The board can be found only after the button was
    /// tapped, and a tile must be taken before a drag paints.
    /// </summary>
    private static TestGame StartPainting()
    {
        var game = PaintingTests.OpenIsland();
        game.Tap("BrushButton");
        Scenes.First<BrushBoard>()!.Take(new MetaTile(MetaType.NotInteractable));
        return game;
    }

    /// <summary>
    /// Takes shares of the screen, so that drags don't depend on its size: (0.4, 0.5) of 1000 by
    /// 600 is the point (400, 300).
    /// </summary>
    private static Vector2 At(float x, float y) => Screen.Size * new Vector2(x, y);

    /// <summary>
    /// Holds Ctrl+Z for one press and the given number of repeats, then lets go: 0 gives one
    /// key-down, 5 gives six. Each event gets a frame of its own, so that the game handles them one
    /// by one.
    /// </summary>
    private static void Undo(TestGame game, int repeats = 0)
    {
        for (var i = 0; i <= repeats; i++) Report(isDown: true, isRepeated: i > 0);
        Report(isDown: false, isRepeated: false);

        void Report(bool isDown, bool isRepeated)
        {
            game.Loop.Window.Report(new PlatformEvent.KeyChanged(Key.Z, isDown, isRepeated, Control: true));
            game.Frames(1);
        }
    }
}
