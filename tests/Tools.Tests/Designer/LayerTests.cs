/*
 * Checks what the design desk draws over an island, and the layers and reports behind it. Three
 * tests open an island through PaintingTests.OpenIsland and read labels, marks or sums with the
 * services of the running game. The other three paint small layers of their own without a game, so
 * their expected cells can be followed by hand.
 */
using System.Globalization;
using BrindleCove.ContentTools.Serving;
using BrindleCove.Game.Map.Clearing;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Tools.Designer.Island.Report;
using BrindleCove.Tools.Designer.Layers;
using BrindleCove.Tools.Designer.Layers.Gizmos;
using BrindleCove.Tools.Designer.Making;

namespace BrindleCove.Tools.Tests.Designer;

public sealed class LayerTests
{
    /// <summary>The game doesn't read where nothing grows: the island stays, and its layers alone are others.</summary>
    [Fact]
    public void What_only_the_files_say_is_drawn_anew_each_time_they_were_made()
    {
        using var game = PaintingTests.OpenIsland();
        game.Tap("LayersButton");
        game.Frames(2);
        game.Tap("LayerZones");
        game.Frames(2);
        var (map, maker, drawn) = (game.Get<MapLoadManager>().GetActiveMap(), game.Get<IslandMaker>(), Landing());
        // The maker is told directly what the server would say, in the order of one run: making,
        // then done.
        maker.Hear(ServerWords.Making);
        maker.Hear(ServerWords.Done);
        game.Frames(2);
        // A new label object proves that the layer was drawn again, and the same map object that
        // the island was not loaded anew.
        Assert.NotSame(drawn, Landing());
        Assert.Same(map, game.Get<MapLoadManager>().GetActiveMap());
        Assert.Empty(game.Errors);

        static WorldText Landing() => Scenes.All<WorldText>().Single(text => text.Text.StartsWith("Landing: ", StringComparison.Ordinal));
    }

    [Fact]
    public void Each_layer_has_marks_and_the_dearest_things_are_red()
    {
        using var game = PaintingTests.OpenIsland("BramsDen");
        var layers = game.Get<IslandGizmos>().Of(game.Get<OpenIslandLayers>().Root!)
            .ToDictionary(layer => layer.Name, layer => layer.Marks().ToList());
        Assert.All(layers, layer => Assert.NotEmpty(layer.Value));

        var prices = layers["Energy"].ConvertAll(mark => (Energy: int.Parse(mark.Text, CultureInfo.InvariantCulture), mark.Color));
        var average = prices.Average(price => price.Energy);
        var (cheap, dear) = (prices.MinBy(price => price.Energy).Color, prices.MaxBy(price => price.Energy).Color);
        Assert.Equal(new Color(1, 0, 0, 1), dear);
        // Both limits are strict. With an average of 10, a price of 4 is cheap and 16 is dear,
        // while 5 and 15 are neither.
        Assert.All(prices, price => Assert.Equal((price.Energy < average / 2, price.Energy > average * 1.5),
            (price.Color == cheap, price.Color == dear)));

        // Neighbours that say the same say it once.
        var quests = layers[nameof(MetaType.QuestRequirement)];
        // At least one mark carries text and at most half of them do: of 11 marks, one to five.
        Assert.InRange(quests.Count(mark => mark.Text != ""), 1, quests.Count / 2);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void A_zone_counts_what_can_be_cleared_there()
    {
        using var game = PaintingTests.OpenIsland("BramsDen");
        var island = game.Get<OpenIslandLayers>().Root!.Definitions;
        var tree = island.MapItemDefinitions.First(item => item.ItemType == MapItemType.Tree);
        var chest = island.MapItemDefinitions.First(item => item.ItemType.IsTimerMapItem()); // it costs nothing but time
        // Each zone covers just the cells of one item, so counts and sums can be told apart per
        // item.
        var root = MapDesignerMainRoot.Of(
            island, [new("Tree", tree.Rect, []), new("Chest", chest.Rect, [])], new Dictionary<string, int>());
        var zones = ZoneReport.Of(root, game.Get<ItemPrices>()).ToList();
        Assert.Equal([("Tree", 1), ("Chest", 0)], zones.Select(zone => (zone.Zone, zone.Items)));
        Assert.Equal([game.Get<ClearingPrices>().GetRequiredEnergy(tree), 0], zones.Select(zone => zone.Sums.TotalEnergyRequirement));
    }

    [Fact]
    public void A_group_opens_from_the_cells_beside_it()
    {
        var layer = new VisibilityGroupLayer();
        layer.Paint(7, [new(4, 4)]);
        layer.Paint(2, [new(5, 4), new(6, 4)]);
        var groups = layer.GetVisibilityGroups();
        Assert.Equal([7, 2], groups.Select(group => group.Group));
        // These are the four cells that share a side with (4, 4), without the diagonal ones; (5,
        // 4) counts although group 2 holds it.
        Assert.Equal([new(4, 3), new(3, 4), new(5, 4), new(4, 5)], groups[0].BoundaryPositions);
        // Two cells side by side have eight neighbours, less the two that they are to each other:
        // six.
        Assert.Equal(6, groups[1].BoundaryPositions.Count);
        Assert.Contains(new Vector2I(4, 4), groups[1].BoundaryPositionsSet);
        Assert.DoesNotContain(groups[1].GroupedCells, groups[1].BoundaryPositionsSet.Contains);
    }

    [Fact]
    public void Zones_are_reported_in_the_order_of_their_numbers()
    {
        var layer = new ReportGroupLayer();
        // The number of tiles so far serves as y, so the paints land on (3, 0), (1, 1), (2, 2) and
        // (3, 3), and the cells tell their order.
        foreach (var group in new[] { 3, 1, 2, 3 }) layer.Paint(group, [new(group, layer.TileDataCollection.Count)]);
        var tiles = layer.GetReportTilesByGroup();
        Assert.Equal([1, 2, 3], tiles.Keys);
        Assert.Equal([new(3, 0), new(3, 3)], tiles[3]);
    }

    [Fact]
    public void A_cell_says_one_thing_of_each_kind()
    {
        var layer = new MetaTilemapLayer(new(MetaType.QuestRequirement) { Data = ["12"] });
        var (cell, other) = (new Vector2I(2, 3), new Vector2I(1, 3));
        layer.AddTile(cell);
        layer.AddTile(new MetaTileData(cell, new(MetaType.QuestRequirement) { Data = ["13"] }));
        layer.AddTiles([other]);
        // The second tile on the same cell has replaced "12" by "13", so two entries remain for
        // two cells.
        Assert.Equal("13", layer.GetAllMetas()[cell].Data.Single());
        Assert.Equal(2, layer.MetaTileDataList.Count);

        layer.ClearTileData(cell); // what is painted stays, and can be written anew
        Assert.True(layer.HasTile(cell));
        layer.Fix();
        // After Fix (1, 3) comes before (2, 3), though the latter was painted first.
        Assert.Equal([other, cell], layer.MetaTileDataList.Select(record => record.CellPosition));
        layer.RemoveTile(cell);
        // Repaint must neither bring back the removed cell nor lose the other.
        layer.Repaint();
        Assert.Equal((false, true), (layer.HasTile(cell), layer.HasTile(other)));
    }
}
