/*
 * Runs whole map loads and map changes on small made-up islands and looks at what stands
 * afterwards. Each test builds an IslandGame, drives LoadMap or ChangeMap of the MapLoadManager
 * through game.Run, and then asks for items by cell, for signals heard, or for errors in the
 * loop's log. Listeners, clouds and changed content have to be set up before the load, because it
 * is the load that uses them. Home names only one pine at (3, 4); the beds that some tests find
 * around (11, 81) come in addition.
 */
using System.Text.Json;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Items.Looks;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Map.Sorting;

namespace BrindleCove.Game.Tests.Map;

public class MapLoadingTests
{
    [Fact]
    public void One_map_after_the_other_stands_with_its_items()
    {
        using var game = new IslandGame([Home, new SmallIsland("TreasureIsland", 2).With(MapItemType.Tree, "Oak", 8, 8)]);
        var maps = game.Get<MapLoadManager>();

        game.Run(maps.LoadMap("Base"));
        // The id is made of type, sub type and cell, so a pine at another cell gets another id.
        Assert.Equal("Tree_Pine_1_3-4", game.ItemAt(3, 4)!.Definition.Id);
        Assert.Equal("Farmbed", game.ItemAt(11, 82)!.Definition.ItemSubType);

        // Started without waiting for it, so the change back to Base is asked for while this one
        // is under way. That second request must have no effect: the game ends on TreasureIsland,
        // whose order id 2 was given above.
        var change = Routine.Start(maps.ChangeMap("TreasureIsland"));
        game.Run(maps.ChangeMap("Base")); // while the first change runs
        game.Loop.RunUntil(() => !change.IsRunning);

        Assert.Equal(("TreasureIsland", 2), (maps.GetActiveMapIndex(), maps.GetActiveMapOrderId()));
        Assert.Equal("Oak", game.ItemAt(8, 8)!.Definition.ItemSubType);
        Assert.Null(game.ItemAt(3, 4));
        Assert.Empty(game.Loop.Errors);
    }

    [Fact]
    public void Signals_tell_how_far_the_loading_is()
    {
        using var game = new IslandGame([Home]);
        // The whole list is compared at the end, so a signal that comes twice or in another place
        // fails the test just as a missing one does.
        var heard = new List<string>();
        var signals = game.Get<SignalBus>();
        signals.Subscribe<MapLoadingStartedSignal>(signal => heard.Add("begins " + signal.LoadingMapIndex));
        signals.Subscribe<MapLoadStartedSignal>(signal => heard.Add("data of " + signal.MapIndex));
        signals.Subscribe<MapRecalculateNavGroupsSignal>(signal => heard.Add("ways"));
        signals.Subscribe<MapItemsCreatedSignal>(signal => heard.Add("items"));
        signals.Subscribe<MapItemSortingsRefreshedSignal>(_ => heard.Add("order"));
        signals.Subscribe<MapLoadingCompletedSignal>(signal => heard.Add("done"));

        game.Run(game.Get<MapLoadManager>().LoadMap("Base"));

        Assert.Equal(["begins Base", "data of Base", "ways", "items", "order", "done"], heard);
    }

    [Fact]
    public void What_goes_while_items_appear_waits_for_the_last_of_them()
    {
        using var game = new IslandGame([Home.With(MapItemType.Tree, "Oak", 5, 5)]);
        var seen = new List<bool>();
        // Called from the handler of each created item, that is in the middle of the creation. The
        // callback notes whether both trees stand at the time it runs; run at once for the first
        // item, it would note false.
        void Ask() =>
            game.Map.MapItemsController.AddToRemoveListOrTrigger(() => seen.Add(game.ItemAt(3, 4) != null && game.ItemAt(5, 5) != null));
        game.Get<SignalBus>().Subscribe<MapItemCreatedSignal>(Ask);

        game.Run(game.Get<MapLoadManager>().LoadMap("Base"));
        var created = game.Map.MapItemsController.GetAllMapItems().Count;
        // One true for each created item: no callback was lost, run twice or run too early.
        Assert.Equal(Enumerable.Repeat(true, created), seen);
        // With no creation under way the callback runs within the call, so the count is one higher
        // without any frame passing.
        Ask();
        Assert.Equal(created + 1, seen.Count);
    }

    [Fact]
    public void An_outline_goes_and_leaves_the_thing_as_it_was()
    {
        using var game = new IslandGame([Home]);
        game.Run(game.Get<MapLoadManager>().LoadMap("Base"));
        var tree = game.ItemAt(3, 4)!;
        var outline = game.Get<MapMaterialReferences>().OutlineSpriteMaterial;
        foreach (var show in new[] { tree.SetNormalView, tree.SetGhostView, tree.SetFoggyView, tree.SetTransparentView, tree.SetRemoveView })
        {
            show();
            // Read after the view was set, as each view may bring its own material. RefreshView
            // has to give back this same object and not an equal copy.
            var before = tree.Renderers[0].Material;
            tree.Mark(outline, isInFront: true);
            Assert.Same(outline, tree.Renderers[0].Material);
            tree.RefreshView();
            Assert.Same(before, tree.Renderers[0].Material);
        }
    }

    /// <summary>Beds can be moved, so their order can't come with the map.</summary>
    [Fact]
    public void Beds_are_drawn_in_their_order_and_whoever_walks_between_them_too()
    {
        using var game = new IslandGame([Home]);
        game.Run(game.Get<MapLoadManager>().LoadMap("Base"));
        var order = game.Get<MapSortingManager>();
        // Throws where a cell has no value, so that a missing one can't pass as a number in the
        // comparisons below.
        int ValueAt(int x, int y) => order.TryGetSortingValue(new(x, y), out var value) ? value : throw new ArgumentException("no value");

        // The values rise from the bed at (12, 81) over the one at (10, 81) to the one at (10,
        // 79).
        Assert.True(ValueAt(12, 81) < ValueAt(10, 81));
        Assert.True(ValueAt(10, 81) < ValueAt(10, 79));
        // A bed covers two by two cells, so (11, 80) belongs to the bed at (10, 79). Both cells
        // give one value, and it is also the order that the bed's picture is drawn with.
        Assert.Equal(ValueAt(10, 79), ValueAt(11, 80));
        Assert.Equal(ValueAt(10, 79), game.ItemAt(10, 79)!.Renderers[0].Order);
        // No bed lies at (30, 30), and the lookup says so by returning false.
        Assert.False(order.TryGetSortingValue(new(30, 30), out _));
    }

    [Theory]
    [InlineData("NoSuchIsland")]
    [InlineData("NoScene")]
    public void A_map_that_cannot_be_loaded_brings_the_player_home(string broken)
    {
        // NoScene has its data in the content but no scene, while NoSuchIsland has neither. The
        // load thus breaks at two different points, and both have to end the same way.
        using var game = new IslandGame([Home], content: content => new SmallIsland("NoScene", 3).AddTo(content, withScene: false));
        var maps = game.Get<MapLoadManager>();
        game.Run(maps.LoadMap("Base"));

        game.Run(maps.ChangeMap(broken));

        // The flag has to be down again too, or the game would still count as changing maps.
        Assert.Equal(("Base", false), (maps.GetActiveMapIndex(), maps.IsChangingMap));
        Assert.NotNull(game.ItemAt(3, 4));
        Assert.Contains(game.Loop.Errors, error => error.Contains("The map could not be loaded", StringComparison.Ordinal));
        Assert.DoesNotContain(game.Loop.Log, line => line.Kind == LogKind.Exception); // that would end the game
    }

    [Theory]
    [InlineData("NobodyMakesThis", "stone")]
    [InlineData(MapTemplates.SpriteItem, "leaves")] // no such bits fly about
    public void One_thing_that_cannot_be_made_does_not_close_the_island(string use, string bits)
    {
        // The row is named after type and sub type, so it spoils the oak alone. One case names a
        // maker that does not exist, the other a real one with an argument it can't use.
        using var game = new IslandGame([Home.With(MapItemType.Tree, "Oak", 5, 5)], content: content =>
            content.AddRow("generated-map-items", new("Tree-Oak", BundleRowKind.Template)
            {
                Use = use,
                Arguments = new() { ["bits"] = JsonSerializer.SerializeToElement(bits) },
            }));

        game.Run(game.Get<MapLoadManager>().LoadMap("Base"));

        Assert.NotNull(game.ItemAt(3, 4));
        Assert.Null(game.ItemAt(5, 5));
        Assert.NotEmpty(game.Loop.Errors);
        Assert.DoesNotContain(game.Loop.Log, line => line.Kind == LogKind.Exception);
    }

    [Fact]
    public void A_bed_of_an_old_save_gives_way_to_what_stands_there_now()
    {
        // The oak stands on one cell of the bed whose main cell is (10, 81): 10 to 11 across and
        // 81 to 82 up. The whole bed has to go, not just that cell, while its neighbour at (12,
        // 81) stays.
        using var game = new IslandGame([Home.With(MapItemType.Tree, "Oak", 11, 82)]);

        game.Run(game.Get<MapLoadManager>().LoadMap("Base"));

        Assert.Equal("Oak", game.ItemAt(11, 82)!.Definition.ItemSubType);
        Assert.Null(game.ItemAt(10, 81));
        Assert.Equal("Farmbed", game.ItemAt(12, 81)!.Definition.ItemSubType);
    }

    [Theory]
    [InlineData("clear", MapItemViewState.Normal)]
    [InlineData("at the edge", MapItemViewState.Ghost)]
    [InlineData("deep", null)]
    [InlineData("deep, but seen from afar", MapItemViewState.Foggy)]
    [InlineData("deep, seen from afar, beside open ground", MapItemViewState.Ghost)]
    public void Fog_decides_what_exists_and_how_it_looks(string place, MapItemViewState? view)
    {
        var island = new SmallIsland("Base").With(MapItemType.Tree, "Pine", 20, 20);
        if (place.Contains("afar", StringComparison.Ordinal)) island.WithMeta(MetaType.VisibleUnderCloud, 20, 20, "Tall");
        using var game = new IslandGame([island]);
        // The item's own cell and its four neighbours are all deep in fog, so by default nothing
        // is created there and the expected view is null.
        if (place.StartsWith("deep", StringComparison.Ordinal))
            game.Clouds.Deep.UnionWith([new(20, 20), new(19, 20), new(21, 20), new(20, 19), new(20, 21)]);
        // With one of the four neighbours open, the same item counts as standing at the edge and
        // becomes a ghost instead of foggy.
        if (place.EndsWith("open ground", StringComparison.Ordinal)) game.Clouds.Deep.Remove(new(19, 20));
        if (place == "at the edge") game.Clouds.Edge.Add(new(20, 20));

        game.Run(game.Get<MapLoadManager>().LoadMap("Base"));

        Assert.Equal(view, game.ItemAt(20, 20)?.ViewState);
        // Only the foggy view lies in the cloud layer; ghosts are still drawn among the ordinary
        // items.
        var layer = view == MapItemViewState.Foggy ? MapLayers.Cloud : MapLayers.MapItem;
        if (view != null) Assert.Equal(layer, game.ItemAt(20, 20)!.Renderers[0].SortingLayer);
    }

    /// <summary>
    /// Built anew at each use, so what one test adds with With can't turn up in another.
    /// </summary>
    private static SmallIsland Home => new SmallIsland("Base").With(MapItemType.Tree, "Pine", 3, 4);
}
