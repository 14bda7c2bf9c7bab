/*
 * Drives the designer's brush on an island and checks what its strokes do on screen and in the
 * island's JSON files. OpenIsland starts a test game with the design tool, PaintWith puts a tile
 * on the brush and paints one cell, and PaintedFiles.Save writes the gathered strokes into a
 * folder. Tests that need the island's own files work on a copy from CopyIsland, and LinesOf
 * compares that folder before and after. Strokes gather on the brush from call to call, so a test
 * that saves different strokes one after another calls Forget in between.
 */
using System.Text.Json;
using BrindleCove.ContentTools.Build;
using BrindleCove.ContentTools.Maps;
using BrindleCove.Game.Common.Features;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Cells;
using BrindleCove.Game.Map.Clouds;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Map.Wildlife.Animals;
using BrindleCove.Support.Saves;
using BrindleCove.Tools.Designer.Layers;
using BrindleCove.Tools.Designer.Layers.Gizmos;
using BrindleCove.Tools.Designer.Layers.Painting;

namespace BrindleCove.Tools.Tests.Designer;

public sealed class PaintingTests
{
    /// <summary>
    /// The island that OpenIsland opens by default and CopyIsland copies. Both must name the same
    /// one, or the strokes would be saved into the files of another island.
    /// </summary>
    private const string Island = "TreasureIsland";

    /// <summary>The content tools read what was painted, and nothing else has moved.</summary>
    [Fact]
    public void What_is_painted_stands_in_the_files_of_the_island()
    {
        using var game = OpenIsland();
        using var device = new DeviceFolder();
        var (folders, folder) = CopyIsland(device);
        // Both are read before anything is painted, because Save writes into this very folder and
        // they are what the result is compared with.
        var (before, lines) = (KeptFillers.Read(folders, Island).All.ToList(), LinesOf(folder));

        var (root, brush) = (game.Get<OpenIslandLayers>().Root!, game.Get<IslandBrush>());
        var palm = before.First(item => item.Kind == "Tree-Palm");
        var daisy = new MapDesignerTile("Flower-Daisy", new(1, 1));
        // The search does the painting: First stops at the first cell where Paint returns true, so
        // exactly one daisy is on the brush afterwards, and free is its cell.
        var free = root.Zones[0].Cells.ToIEnumerable().First(cell => PaintWith(brush, root, daisy, cell));
        Assert.False(PaintWith(brush, root, daisy, palm.Cell)); // something stands there
        Assert.False(PaintWith(brush, root, daisy, new(-1, -1)));
        // These four cells form a square of two by two, which the file must hold as the one
        // rectangle [1, 1, 2, 2] and not as four single cells.
        foreach (var cell in (Vector2I[])[new(1, 1), new(2, 1), new(1, 2), new(2, 2)])
            Assert.True(PaintWith(brush, root, new MetaTile(MetaType.NotInteractable), cell));
        brush.IsErasing = true;
        // With IsErasing set, the same call takes away what the tile names. The tile must be of
        // the palm's own kind, since the brush erases only the kind it holds.
        Assert.True(PaintWith(brush, root, new MapDesignerTile(palm.Kind, new(1, 1)), palm.Cell));
        Assert.True(PaintWith(brush, root, new MetaTile(MetaType.AlwaysVisible), new(39, 29)));
        new PaintedFiles(folder).Save(root, brush.Strokes);

        var after = KeptFillers.Read(folders, Island).All.ToList();
        // Except in one direction finds what is gone, in the other what is new. An item that had
        // merely been given another number or cell would turn up in both and fail the test.
        Assert.Equal([palm], before.Except(after));
        var planted = Assert.Single(after.Except(before));
        Assert.Equal((root.Zones[0].Name, daisy.Kind, free), (planted.Zone, planted.Kind, planted.Cell));
        // The new daisy is numbered above the daisies that stood in the file before, so it can't
        // be taken for one of them.
        Assert.True(planted.Number > before.Where(item => item.Kind == daisy.Kind).Max(item => item.Number));
        var remarks = MapSource.Read(folders, Island).Metas;
        Assert.Equal([new(1, 1, 2, 2)], remarks.Single(row => row.Type == MetaType.NotInteractable).Cells);
        var visible = remarks.Single(row => row.Type == MetaType.AlwaysVisible).Cells;
        // Erasing (39, 29) has to cut a hole into a remark of several cells. The areas of the
        // rectangles left must add up to 35, and none may still cover that cell.
        Assert.Equal((35, false), (visible.Sum(rect => rect.Width * rect.Height), visible.Exists(rect => rect.Contains(new(39, 29)))));
        Assert.Equal(2, lines.Except(LinesOf(folder)).Count()); // the palms of that zone, and the remark; the daisy has a line of its own
        Assert.Empty(game.Errors);
    }

    /// <summary>The content tools refuse an island on which a cell has two remarks of one type.</summary>
    [Fact]
    public void A_cell_never_gets_a_remark_twice()
    {
        using var game = OpenIsland();
        using var device = new DeviceFolder();
        var (root, brush) = (game.Get<OpenIslandLayers>().Root!, game.Get<IslandBrush>());
        // Any cell on which the loaded island already has a NavigationBlock will do, as the test
        // needs a remark that wasn't painted by the brush.
        var sea = root.Definitions.MetaDefinitionItems.First(cell => cell.HasMetaType(MetaType.NavigationBlock)).CellPosition;
        var block = new MetaTile(MetaType.NavigationBlock);
        Assert.False(PaintWith(brush, root, block, sea)); // it is there by itself
        brush.IsErasing = true;
        // Erasing and then painting the same remark leads back to where the island started, so the
        // two strokes must cancel out and leave nothing to save.
        Assert.True(PaintWith(brush, root, block, sea));
        brush.IsErasing = false;
        Assert.True(PaintWith(brush, root, block, sea));
        Assert.Empty(brush.Strokes);

        var note = new MetaTile(MetaType.NotInteractable);
        Assert.True(PaintWith(brush, root, note, sea));
        brush.IsErasing = true;
        Assert.True(PaintWith(brush, root, note, sea)); // nobody has written it yet
        Assert.Empty(brush.Strokes);
        // The note was painted and erased again, so a second erasing finds nothing. Paint returns
        // false, and WhyNot gives the reason for the tile that is still on the brush.
        Assert.False(PaintWith(brush, root, note, sea));
        Assert.Equal("No NotInteractable here", brush.WhyNot(root, sea));

        var file = Path.Combine(device.Path, "map.json");
        File.WriteAllText(file, """
            {
              "metas": [
                { "type": "AlwaysVisible", "cells": [[1, 1, 2, 1]] },
                { "type": "AlwaysVisible", "cells": [[5, 5, 1, 1], [6, 5, 1, 1]] }
              ]
            }
            """);
        // The strokes are made by hand and not by the brush, so Save alone has to compare them
        // with the rows in the file. The cell (3, 1) touches [1, 1, 2, 1], which covers x 1 and 2,
        // and widens it to [1, 1, 3, 1]. The cell (5, 5) is already in the second row and must not
        // be added to either.
        new PaintedFiles(device.Path).Save(root, [.. ((Vector2I[])[new(3, 1), new(5, 5)])
            .Select(cell => new Stroke(new MetaTile(MetaType.AlwaysVisible), cell, IsErased: false))]);
        var rows = JsonDocument.Parse(File.ReadAllText(file)).RootElement.GetProperty("metas").EnumerateArray();
        // GetRawText compares the text as it stands in the file, spaces included. The two
        // rectangles of the second row thus also have to stay apart, though they could be joined
        // into one.
        Assert.Equal(["[[1, 1, 3, 1]]", "[[5, 5, 1, 1], [6, 5, 1, 1]]"], rows.Select(row => row.GetProperty("cells").GetRawText()));
        Assert.Empty(game.Errors);
    }

    /// <summary>The cells turned red and then blue again, and nobody said why.</summary>
    [Fact]
    public void Whoever_erases_what_no_file_says_hears_that_it_stays()
    {
        using var game = OpenIsland();
        using var device = new DeviceFolder();
        var (root, brush, file) = (game.Get<OpenIslandLayers>().Root!, game.Get<IslandBrush>(), Path.Combine(device.Path, "map.json"));
        // The file has no metas at all, while the game still knows the blocks of the island. What
        // is erased below is therefore nowhere in the file to be taken out.
        File.WriteAllText(file, "{ \"zones\": {} }");
        brush.IsErasing = true;
        foreach (var cell in root.Definitions.MetaDefinitionItems.Where(cell => cell.HasMetaType(MetaType.NavigationBlock)).Take(2))
            Assert.True(PaintWith(brush, root, new MetaTile(MetaType.NavigationBlock), cell.CellPosition));
        var files = new PaintedFiles(device.Path);
        // Two cells were erased, yet Single demands one message: it is told once for the type, not
        // once for each cell.
        Assert.Contains("NavigationBlock stays", Assert.Single(files.Save(root, brush.Strokes)), StringComparison.Ordinal);
        Assert.Empty(files.Changes);
        Assert.Empty(game.Errors);
    }

    /// <summary>Authors save in the middle of a word, too, and the palette is read with each click.</summary>
    [Theory]
    [InlineData("""{ "metas": [{ "type": "AlwaysVisible" }] }""")]
    [InlineData("""{ "metas": [{ "cells": [[1, 1, 1, 1]] }] }""")]
    [InlineData("""{ "metas": [{ "type": "AlwaysVis", "cells": [[1, 1]] }], "zones": { "Beach": {} } }""")]
    [InlineData("""{ "zones": { "Beach": { "cells": [1, 2, 3] } } }""")]
    public void What_is_only_half_written_is_left_out(string map)
    {
        using var device = new DeviceFolder();
        File.WriteAllText(Path.Combine(device.Path, "map.json"), map);
        // Each of the four texts is valid JSON and only lacks something inside: the cells, the
        // type, a whole type name with a full rectangle, or rectangles in place of plain numbers.
        // Such a row or zone is skipped without an exception, whichever of the two readers comes
        // upon it.
        Assert.Empty(new PaintedFiles(device.Path).ReadRemarks());
        Assert.Empty(new PaintedFiles(device.Path).ReadZones());
    }

    /// <summary>As long as the island hasn't been made anew, or can't be.</summary>
    [Fact]
    public void What_is_saved_soon_after_takes_nobodys_place()
    {
        using var game = OpenIsland();
        using var device = new DeviceFolder();
        var (folders, folder) = CopyIsland(device);
        var (before, root, brush) =
            (KeptFillers.Read(folders, Island).All.ToList(), game.Get<OpenIslandLayers>().Root!, game.Get<IslandBrush>());
        var daisy = new MapDesignerTile("Flower-Daisy", new(1, 1));
        // Where paints as it searches, and Take stops it after the second daisy. ToList is needed
        // to run the search once and keep the cells, as a second pass would paint again.
        var cells = root.Zones[0].Cells.ToIEnumerable().Where(cell => PaintWith(brush, root, daisy, cell)).Take(2).ToList();
        // Saves the first daisy, then the second, then both once more. The game isn't started anew
        // in between, so the last round plants on cells that the files have already filled.
        foreach (var planted in (List<Vector2I>[])[[cells[0]], [cells[1]], cells])
        {
            // Without this the strokes of the round before would be saved again, and the rounds
            // would no longer test separate saves.
            brush.Forget();
            foreach (var cell in planted) PaintWith(brush, root, daisy, cell);
            Assert.Empty(new PaintedFiles(folder).Save(root, brush.Strokes));
        }

        var after = KeptFillers.Read(folders, Island).All.ToList();
        Assert.Empty(before.Except(after));
        // Each cell turns up once, although it was saved twice, and the daisies stand in the order
        // in which they were first saved.
        Assert.Equal(cells, after.Except(before).Select(item => item.Cell));

        brush.Forget();
        brush.IsErasing = true;
        Assert.True(PaintWith(brush, root, new MapDesignerTile("Tree-Banyan", new(1, 1)), new(9, 12))); // a quest waits for it
        var large = root.Definitions.MapItemDefinitions.First(item => item.Rect.Width > 1);
        var tile = new MapDesignerTile(MapDesignerMainRoot.KindOf(large), large.Rect.Size);
        // Each cell of the large item can be erased by itself, yet below only one message is
        // expected for the whole item, naming the corner of its rectangle.
        Assert.All(large.Rect.ToIEnumerable(), cell => Assert.True(PaintWith(brush, root, tile, cell)));
        // The messages hold more than the test cares for, so only the part between "error: " and "
        // stands" is compared, that is the kind and the cell.
        Assert.Equal(["Tree-Banyan at [9, 12]", $"{tile.Kind} at [{large.Rect.X}, {large.Rect.Y}]"],
            new PaintedFiles(folder).Save(root, brush.Strokes).Select(told => told.Split("error: ")[1].Split(" stands")[0]));
        Assert.Empty(game.Errors);
    }

    /// <summary>What lay under it in the files was lost without a word, or the content tools refused the island.</summary>
    [Fact]
    public void What_is_saved_before_the_island_is_made_anew_knows_what_was_saved_last()
    {
        using var game = OpenIsland();
        using var device = new DeviceFolder();
        var (folders, folder) = CopyIsland(device);
        var (brush, root) = (game.Get<IslandBrush>(), game.Get<OpenIslandLayers>().Root!);
        var boulder = new MapDesignerTile("Rock-Boulder", new(2, 2));
        // Finds a place where all four cells of a boulder are free, and paints it there. Forget
        // takes the boulder off again, so only the knowledge of the place is kept.
        var place = root.Zones.SelectMany(zone => zone.Cells.ToIEnumerable()).First(cell => PaintWith(brush, root, boulder, cell));
        brush.Forget();
        // One step right and one along y from the place lies the opposite corner of the two by two
        // boulder. The daisy there overlaps it without sharing its first cell.
        Assert.Empty(Save(new MapDesignerTile("Flower-Daisy", new(1, 1)), place + Vector2I.One));
        Assert.Empty(Save(new MetaTile(MetaType.QuestVisibility, "\"2009\""), new(1, 1)));
        // Taken after the two saves that succeed, so the comparison below shows that the two
        // refused ones wrote nothing.
        var before = LinesOf(folder);

        Assert.EndsWith($"Rock-Boulder isn't planted at [{place.X}, {place.Y}]: Flower-Daisy stands here.",
            Assert.Single(Save(boulder, place)), StringComparison.Ordinal);
        Assert.EndsWith("QuestVisibility: 2014 isn't painted where QuestVisibility: 2009 is.",
            Assert.Single(Save(new MetaTile(MetaType.QuestVisibility, "\"2014\""), new(1, 1))), StringComparison.Ordinal);
        Assert.Equal(before, LinesOf(folder));

        // Saves a single stroke. Paint must accept it even where an earlier save has put
        // something, because the root still shows the island as it was loaded; the refusal can
        // then only come from PaintedFiles.
        IReadOnlyList<string> Save(PaletteTile tile, Vector2I cell)
        {
            brush.Forget();
            Assert.True(PaintWith(brush, root, tile, cell));
            return new PaintedFiles(folder).Save(root, brush.Strokes);
        }
    }

    [Fact]
    public void A_quick_stroke_over_the_island_misses_no_cell_and_moves_nothing()
    {
        using var game = OpenIsland();
        var (brush, camera) = (game.Get<IslandBrush>(), game.Get<ICameraController>());
        game.Tap("BrushButton");
        Scenes.First<BrushBoard>()!.Take(new MetaTile(MetaType.NotInteractable)); // it stands further down in the list
        // Remembers where the camera stood, to show that dragging with a tile in hand paints and
        // doesn't push the map along.
        var view = camera.CameraPositionController.GetWorldPosition();
        game.Drag(Screen.Size * new Vector2(0.4f, 0.45f), Screen.Size * new Vector2(0.6f, 0.45f));
        game.Seconds(1);
        Assert.Equal(0, Vector3.Distance(view, camera.CameraPositionController.GetWorldPosition()), 0.001f);
        Assert.True(brush.Strokes.Count > 1);
        // Pairs each stroke with the one before it. Neighbours are 1 apart, or about 1.41 across a
        // corner, so both pass under 1.5, while a skipped cell gives at least 2 and fails.
        Assert.All(brush.Strokes.Skip(1)
            .Zip(brush.Strokes), pair => Assert.True(Vector2.Distance(pair.First.Cell.ToVector2(), pair.Second.Cell.ToVector2()) < 1.5f));
        game.Tap("TileBush-Fern");
        Assert.IsType<MapDesignerTile>(brush.Tile);
        game.Seconds(0.5f); // no double click
        // A tap on the tile that is already held puts it down, which is why Tile is null
        // afterwards.
        game.Tap("TileBush-Fern");
        Assert.Null(brush.Tile);

        var eraser = Scenes.First<BrushBoard>()!.EraserButton.Face();
        // The label and color of the button at rest, for comparison: switching the eraser on may
        // change only the color, and switching it off must bring the same color back.
        var (name, color) = (eraser.Label.Text, eraser.Color);
        game.Tap("EraserButton");
        Assert.Equal((true, name), (brush.IsErasing, eraser.Label.Text));
        Assert.NotEqual(color, eraser.Color);
        // The tap on the fern left the brush empty, so the remark has to be taken again. The same
        // drag with the eraser then goes over the painted cells and must cancel each of their
        // strokes.
        Scenes.First<BrushBoard>()!.Take(new MetaTile(MetaType.NotInteractable));
        game.Drag(Screen.Size * new Vector2(0.4f, 0.45f), Screen.Size * new Vector2(0.6f, 0.45f));
        Assert.Empty(brush.Strokes);
        // No text may float over the map that begins like the reason WhyNot gives when there is
        // nothing to erase.
        Assert.DoesNotContain(Scenes.All<WorldText>(), text => text.Text.StartsWith("No ", StringComparison.Ordinal));
        game.Tap("EraserButton");
        Assert.Equal((false, color), (brush.IsErasing, eraser.Color));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void What_was_saved_can_be_taken_back_until_somebody_else_has_written_there()
    {
        using var game = OpenIsland();
        using var device = new DeviceFolder();
        var (_, folder) = CopyIsland(device);
        var (brush, root, before) = (game.Get<IslandBrush>(), game.Get<OpenIslandLayers>().Root!, LinesOf(folder));
        var files = new PaintedFiles(folder);
        Assert.True(PaintWith(brush, root, new MetaTile(MetaType.NotInteractable), new(1, 1)));
        // Contains stops at the first cell that passes, so this paints one daisy and fails if the
        // zone has no room for it.
        Assert.Contains(root.Zones[0].Cells.ToIEnumerable(),
            cell => PaintWith(brush, root, new MapDesignerTile("Flower-Daisy", new(1, 1)), cell));
        files.Save(root, brush.Strokes);
        // A remark and a plant go into different files, so one save makes two changes, each with
        // its file and the text before and after.
        Assert.Equal(2, files.Changes.Count);

        // A single line break makes the second file differ from what was saved. TakeBack must then
        // refuse as a whole and leave the first file alone as well.
        File.AppendAllText(files.Changes[1].File, "\n");
        Assert.False(PaintedFiles.TakeBack(files.Changes));
        Assert.Equal(files.Changes[0].After, File.ReadAllText(files.Changes[0].File));
        File.WriteAllText(files.Changes[1].File, files.Changes[1].After);
        // The first file already holds its old text, the second still the new one. TakeBack has to
        // accept both states, or a return broken off halfway could never be finished.
        File.WriteAllText(files.Changes[0].File, files.Changes[0].Before); // as an attempt leaves it that the disk broke off
        Assert.True(PaintedFiles.TakeBack(files.Changes));
        Assert.Equal(before, LinesOf(folder));
    }

    /// <summary>Half of a stroke could neither be saved again nor taken back.</summary>
    [Fact]
    public void While_one_file_is_broken_none_is_written()
    {
        using var game = OpenIsland();
        using var device = new DeviceFolder();
        var (_, folder) = CopyIsland(device);
        // The text ends in the middle, so it can't be parsed. LinesOf is read only after this, as
        // the broken file has to stay as it is, too.
        File.WriteAllText(Path.Combine(folder, "fillers.json"), "{ \"Landing\": ");
        var (brush, root, before) = (game.Get<IslandBrush>(), game.Get<OpenIslandLayers>().Root!, LinesOf(folder));
        Assert.True(PaintWith(brush, root, new MetaTile(MetaType.NotInteractable), new(1, 1)));
        Assert.Contains(root.Zones[0].Cells.ToIEnumerable(),
            cell => PaintWith(brush, root, new MapDesignerTile("Flower-Daisy", new(1, 1)), cell));
        // ThrowsAny also accepts types derived from JsonException, which the parser throws for
        // malformed text; Throws would insist on the exact type.
        var error = Assert.ThrowsAny<JsonException>(() => new PaintedFiles(folder).Save(root, brush.Strokes));
        Assert.StartsWith("fillers.json: ", error.Message, StringComparison.Ordinal);
        // The remark belongs to a file that is whole, and still it isn't written: the broken one
        // has to be found before the first file is touched.
        Assert.Equal(before, LinesOf(folder));
    }

    /// <summary>Whoever had cleared the old one would never see the new one.</summary>
    [Fact]
    public void What_is_planted_never_gets_the_number_of_something_that_is_gone()
    {
        using var game = OpenIsland();
        using var device = new DeviceFolder();
        var (folders, folder) = CopyIsland(device);
        var (brush, root, numbers) = (game.Get<IslandBrush>(), game.Get<OpenIslandLayers>().Root!, Path.Combine(folder, "numbers.json"));
        Assert.Contains(root.Zones[0].Cells.ToIEnumerable(),
            cell => PaintWith(brush, root, new MapDesignerTile("Flower-Daisy", new(1, 1)), cell));
        // Two ways in which a merge can spoil the file: a conflict mark that is no JSON, and a
        // kind listed twice, where nobody can tell which number counts. Both must stop the save.
        foreach (var merged in (string[])["<<<<<<< HEAD", """{ "Flower-Daisy": 70, "Flower-Daisy": 9 }"""])
        {
            File.WriteAllText(numbers, merged);
            var before = LinesOf(folder);
            var error = Assert.ThrowsAny<JsonException>(() => new PaintedFiles(folder).Save(root, brush.Strokes));
            Assert.StartsWith("numbers.json: ", error.Message, StringComparison.Ordinal);
            Assert.Equal(before, LinesOf(folder));
        }

        File.WriteAllText(numbers, """{ "Flower-Daisy": 70 }""");
        // The daisy is still on the brush after the failed saves, so the same stroke is saved now.
        // With 70 noted as the last number it gets 71, whatever the daisies still standing are
        // numbered.
        Assert.Empty(new PaintedFiles(folder).Save(root, brush.Strokes));
        Assert.Equal(71, KeptFillers.Read(folders, Island).All.Where(item => item.Kind == "Flower-Daisy").Max(item => item.Number));
    }

    /// <summary>The fisher's point of the cove lies beyond the zero.</summary>
    [Theory]
    [InlineData(-2, 58)]
    [InlineData(4, 60)]
    public void The_cell_under_the_mouse_is_painted(int x, int y)
    {
        using var game = OpenIsland("Base");
        var (brush, camera, cell) = (game.Get<IslandBrush>(), game.Get<ICameraController>(), new Vector2I(x, y));
        game.Tap("BrushButton");
        Scenes.First<BrushBoard>()!.Take(new MetaTile(MetaType.NotInteractable));
        // Brings the cell into view first, since a tap can only reach what is on the screen. The
        // frames after it let the camera arrive before the point is worked out.
        camera.SetPositionAndZoom(cell, 0);
        game.Frames(2);
        // Goes from the cell to its center in the world and on to the screen, and the brush has to
        // find the way back. Rounding toward zero would miss the cell with x = -2.
        game.Loop.Finger.Tap(camera.GetCamera().WorldToScreen(CellPlaces.CenterOf(cell)));
        game.Frames(2);
        Assert.Equal(cell, Assert.Single(brush.Strokes).Cell);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void A_cell_that_stays_empty_says_why()
    {
        using var game = OpenIsland();
        var (brush, root) = (game.Get<IslandBrush>(), game.Get<OpenIslandLayers>().Root!);
        var landing = root.Zones[0];
        var items = root.Definitions.MapItemDefinitions;
        var palm = items.First(item => landing.Cells.Contains(item.Rect.Position) && MapDesignerMainRoot.KindOf(item) == "Tree-Palm");
        // A cell that is kept free and has no item on it, so that "stands here" can't be the
        // answer in place of "Kept free".
        var kept = landing.Keep[0].ToIEnumerable().First(cell => !items.Exists(item => item.Rect.Contains(cell)));
        foreach (var (cell, reason) in ((Vector2I, string)[])
            [(new(-1, 3), "Off the map"), (new(1, 1), "In no zone"), (kept, "Kept free in Landing"),
                (palm.Rect.Position, "Tree-Palm stands here")])
        {
            Assert.False(PaintWith(brush, root, new MapDesignerTile("Flower-Daisy", new(1, 1)), cell));
            Assert.Equal(reason, brush.WhyNot(root, cell));
        }

        brush.IsErasing = true;
        // The daisy is still the tile in hand, and a palm stands on the cell. The eraser looks for
        // the kind it holds, not for whatever is there.
        Assert.Equal("No Flower-Daisy here", brush.WhyNot(root, palm.Rect.Position));
    }

    [Theory]
    [InlineData(12, 80)] // in the garden
    [InlineData(95, 88)] // under a bed for trees that can be bought one day
    public void Nothing_is_planted_where_players_lay_beds(int x, int y)
    {
        using var game = OpenIsland("Base");
        var (brush, root, cell) = (game.Get<IslandBrush>(), game.Get<OpenIslandLayers>().Root!, new Vector2I(x, y));
        Assert.False(PaintWith(brush, root, new MapDesignerTile("Flower-Daisy", new(1, 1)), cell));
        Assert.Equal("Players lay beds here", brush.WhyNot(root, cell));
    }

    [Fact]
    public void The_palette_has_a_picture_of_everything_that_grows_there()
    {
        using var game = OpenIsland();
        game.Tap("BrushButton");
        game.Frames(2);
        // The cards of things that grow carry their kind in the name, like "TileBush-Fern", so the
        // hyphen tells them from the cards of remarks.
        var rows = Scenes.First<BrushBoard>()!.List.Content.Children.Select(row => row.Children.First().Object)
            .Where(card => card.Name.Contains('-', StringComparison.Ordinal)).ToList();
        // Assert.All passes on an empty list, so this makes sure that there are cards to look at.
        Assert.True(rows.Count > 5);
        Assert.All(rows, card => Assert.True(card.Transform.Children.Count() > 1, card.Name));
    }

    /// <summary>Also comments, and rows of several lines.</summary>
    [Fact]
    public void Remarks_that_nobody_has_painted_stay_as_their_author_wrote_them()
    {
        using var game = OpenIsland();
        using var device = new DeviceFolder();
        var file = Path.Combine(device.Path, "map.json");
        File.WriteAllText(file, """
            {
              "metas": [
                // the view from the jetty – and beyond
                { "type": "AlwaysVisible",
                  "cells": [[1, 1, 2, 1]] },
                { "type": "QuestVisibility", "data": ["7"], "cells": [[9, 9, 1, 1]] },
                { "type": "NotInteractable", "cells": [[5, 5, 1, 1]] } // the pond
              ]
            }
            """);
        // The order counts, as "8" can only be painted on (9, 9) once "7" is erased there. The row
        // of "7" loses its only cell and goes, the pond grows from [5, 5, 1, 1] to [5, 5, 2, 1],
        // and "8" gets a new row at the end.
        new PaintedFiles(device.Path).Save(game.Get<OpenIslandLayers>().Root!,
        [
            new(new MetaTile(MetaType.QuestVisibility, "\"7\""), new(9, 9), IsErased: true),
            new(new MetaTile(MetaType.NotInteractable), new(6, 5), IsErased: false),
            new(new MetaTile(MetaType.QuestVisibility, "\"8\""), new(9, 9), IsErased: false),
        ]);
        // The whole text is compared, so the untouched row keeps its line break and both comments
        // stay. The pond's row is no longer the last and needs a comma, which has to stand before
        // its comment.
        Assert.Equal("""
            {
              "metas": [
                // the view from the jetty – and beyond
                { "type": "AlwaysVisible",
                  "cells": [[1, 1, 2, 1]] },
                { "type": "NotInteractable", "cells": [[5, 5, 2, 1]] }, // the pond
                { "type": "QuestVisibility", "data": ["8"], "cells": [[9, 9, 1, 1]] }
              ]
            }
            """, File.ReadAllText(file));
    }

    [Fact]
    public void Whose_head_looks_out_of_the_fog_is_seen_whole_when_it_is_lifted()
    {
        using var game = DesignerDesk.SitAtDesk(tool: DesignerTool.Design, island: "Base");
        var giraffe = Scenes.First<GiraffeAI>()!;
        Assert.False(giraffe.Body.Object.ActiveSelf);
        game.Tap("AllVisibleToggleButton");
        game.Seconds(1);
        Assert.True(giraffe.Body.Object.ActiveSelf);
    }

    [Fact]
    public void The_fog_can_be_lifted_and_comes_back()
    {
        using var game = OpenIsland();
        var (clouds, map) = (game.Get<ICloudManager>(), game.Get<MapLoadManager>().GetActiveMap()!);
        var (hidden, items) = (Hidden(), Count());
        Assert.True(hidden > 100);
        game.Tap("AllVisibleToggleButton");
        game.Seconds(2);
        Assert.Equal(0, Hidden());
        // More items exist on the map once the fog is lifted, so the button does more than hide
        // the clouds.
        Assert.True(Count() > items);
        game.Tap("AllVisibleToggleButton");
        game.Tap("CloudToggleButton");
        game.Seconds(2);
        // The same number of cells is hidden again, though the clouds themselves are switched off:
        // the second button only hides the picture and opens no cell.
        Assert.Equal((hidden, false), (Hidden(), game.Get<CloudsController>().Transform.Children.First().Object.ActiveSelf));
        Assert.Empty(game.Errors);

        // Counts afresh at each call. A cell that belongs to two groups counts twice, which does
        // no harm as the numbers are only compared with each other and with zero.
        int Hidden() =>
            map.MapDefinitions.VisibilityGroups.SelectMany(group => group.GroupedCells).Count(cell => !clouds.IsClearPosition(cell));
        int Count() => map.MapItemsController.GetAllMapItems().Count();
    }

    /// <summary>Whoever stands beside a sight of another zone sees nothing of that zone for it.</summary>
    [Fact]
    public void The_cells_framed_round_the_fog_open_it()
    {
        using var game = OpenIsland("Base");
        var root = game.Get<OpenIslandLayers>().Root!;
        // Collected over all groups, so a frame passes if its cell is on the boundary of any of
        // them.
        var opening = root.Definitions.VisibilityGroups.SelectMany(group => group.BoundaryPositions).ToHashSet();
        var fog = game.Get<IslandGizmos>().Of(root).Find(layer => layer.Name == "Fog groups")!;
        var framed = fog.Marks().Where(mark => mark.IsFrame).ToList();
        Assert.NotEmpty(framed);
        Assert.All(framed, mark => Assert.Contains(mark.Cells.Position, opening));
    }

    [Fact]
    public void A_large_thing_painted_by_mistake_goes_again_from_any_of_its_cells()
    {
        using var game = OpenIsland();
        var (root, brush) = (game.Get<OpenIslandLayers>().Root!, game.Get<IslandBrush>());
        var boulder = new MapDesignerTile("Rock-Boulder", new(2, 2));
        var cell = root.Zones.SelectMany(zone => zone.Cells.ToIEnumerable()).First(cell => PaintWith(brush, root, boulder, cell));
        brush.IsErasing = true;
        // The boulder was painted from its first cell and is erased from the opposite one. The
        // stroke must go as a whole, though the two cells differ.
        Assert.True(brush.Paint(root, cell + Vector2I.One));
        Assert.Empty(brush.Strokes);
    }

    /// <summary>
    /// Copies the island's files into the device folder, so that a test can write and break them
    /// without touching the real content. The folders returned point to the copy, and the content
    /// tools read it through them.
    /// </summary>
    private static (ContentFolders Folders, string Folder) CopyIsland(DeviceFolder device)
    {
        var folders = new ContentFolders(device.Path, "");
        var folder = Directory.CreateDirectory(Path.Combine(folders.Maps, Island)).FullName;
        foreach (var file in Directory.GetFiles(Path.Combine(ContentFolders.Find().Maps, Island)))
            File.Copy(file, Path.Combine(folder, Path.GetFileName(file)));
        return (folders, folder);
    }

    /// <summary>
    /// The tile stays on the brush after the call, and tests rely on that when they ask WhyNot or
    /// call Paint directly afterwards.
    /// </summary>
    private static bool PaintWith(IslandBrush brush, MapDesignerMainRoot root, PaletteTile tile, Vector2I cell)
    {
        brush.Tile = tile;
        return brush.Paint(root, cell);
    }

    /// <summary>
    /// A set of lines from all JSON files, so neither order nor repetition counts. The comma at the
    /// end is cut off, because a row that merely gets a successor would otherwise look changed.
    /// </summary>
    private static HashSet<string> LinesOf(string folder) =>
        [.. Directory.GetFiles(folder, "*.json").SelectMany(File.ReadAllLines).Select(line => line.TrimEnd(','))];

    /// <summary>
    /// Runs the game for two seconds before handing it over, so that the island and the designer's
    /// layers are there to be asked for. The caller has to dispose of it.
    /// </summary>
    internal static TestGame OpenIsland(string island = Island)
    {
        var game = TestGame.Start(start =>
        {
            start.Island = island;
            start.Parts = new GameParts(typeof(BaseCheat).Assembly) { Tool = DesignerTool.Design, ToolIsland = island };
        });
        game.Seconds(2);
        return game;
    }
}
