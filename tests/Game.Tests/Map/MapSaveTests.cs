/*
 * Checks what a save keeps of the map: cleared and placed things, custom states, partial payments
 * and owed rewards. A DeviceFolder stands for the player's device: a game is started on it,
 * changed and disposed, and a second game on the same folder shows what was kept. Start lays out
 * the same five items each time, so whatever differs after a restart comes from the save or from
 * changeOak. A few tests need no game and work on the data models directly.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Map.State;
using BrindleCove.Support.Saves;

namespace BrindleCove.Game.Tests.Map;

public class MapSaveTests
{
    private static readonly ExchangeData Wood = new(ExchangeType.ResourceItem, 30, 3);

    [Fact]
    public void What_was_cleared_stays_away_and_what_was_placed_stays()
    {
        using var device = new DeviceFolder();
        using (var game = Start(device))
        {
            Clear(game, 3, 4);
            Clear(game, 5, 4);
            // The cell has to be free in the map data before the bed is placed on it.
            Assert.Null(game.Get<IMapPlacementDataManager>()
                .GetActiveMapDataModel()!.MapItemDefinitionsByRectPositions.GetValueOrDefault(new(3, 4)));
            game.Get<IMapPlacementDataManager>().AddPlacement(
                new("Base", MapItemType.FarmBuilding, "Farmbed",
                    new(3, 4, 2, 2))
                { Id = MapPlacementConstants.MAP_ITEM_ID_PREFIX + "-bought" });
        }

        using var again = Start(device);
        // The bed covers 3 to 4 across and 4 to 5 up, so (4, 5) is its far corner; it must fill
        // its whole rectangle after the restart and not just its main cell.
        Assert.Equal("Farmbed", again.ItemAt(4, 5)!.Definition.ItemSubType);
        Assert.Null(again.ItemAt(5, 4));
        // Nobody touched this pine, so a load that drops too much would fail here.
        Assert.NotNull(again.ItemAt(13, 4));
        Assert.Empty(again.Loop.Errors);
    }

    [Fact]
    public void What_has_grown_again_is_there_though_it_was_cleared_twice()
    {
        var (pine, other) = (new Vector2I(3, 4), new Vector2I(5, 4));
        var clears = new MapClearDataModel("Base");
        // The other tree still stands, so the clearing is kept for the single cell. It is noted
        // twice, and the one Restore below has to take back both.
        for (var i = 0; i < 2; i++) clears.Clear(pine, isOccupied: cell => cell == other);
        clears.Restore(pine);
        Assert.False(clears.IsCleared(pine));
    }

    /// <summary>Whoever clears everything for years would else have a save that grows with each tree.</summary>
    [Fact]
    public void An_area_that_is_bare_takes_one_line_and_no_earlier()
    {
        var (pine, other) = (new Vector2I(3, 4), new Vector2I(5, 4));
        var clears = new MapClearDataModel("Base");
        clears.Clear(pine, isOccupied: cell => cell == other);
        Assert.Equal((true, false), (clears.IsCleared(pine), clears.IsCleared(other)));
        // Now nothing is left standing, so the single cells are folded into one entry for the
        // chunk: one chunk and no positions remain, yet both cells still count as cleared.
        clears.Clear(other, isOccupied: _ => false);
        Assert.Equal((true, true), (clears.IsCleared(pine), clears.IsCleared(other)));
        Assert.Equal((1, 0), (clears.ClearedChunks.Count, clears.ClearedPositions.Count));
    }

    /// <summary>Else one damaged row would keep the whole game from starting.</summary>
    [Fact]
    public void Things_that_have_lost_their_name_do_no_harm()
    {
        // The state and the placement below carry no id. They must still be taken in: one state,
        // and a two by two placement that fills four cells.
        var states = MapCustomStatesModel.FromWispData("Base", new() { CustomStates = [new()] });
        var placed = new MapPlacementsDataModel("Base", new() { Placements = [new() { Width = 2, Height = 2 }] });
        var map = new UnifiedMapDataModel(new() { MapRect = new(0, 0, 9, 9) });
        foreach (var item in placed.PlacementModelsByMainPosition.Values) map.AddItem(item);
        Assert.Equal((1, 4), (states.ModelDataById.Count, map.MapItemDefinitionsByRectPositions.Count));
    }

    [Fact]
    public void Essential_things_come_back_until_they_are_gone_for_good()
    {
        using var device = new DeviceFolder();
        using (var game = Start(device)) Clear(game, 7, 7);
        using (var game = Start(device))
        {
            Assert.NotNull(game.ItemAt(7, 7));
            // Only the mark is taken away here; the item is not cleared again. The clearing from
            // the first game then counts at the next start.
            game.Get<EssentialMapItemsManager>().MakeNoLongerEssential(game.ItemAt(7, 7)!.Definition);
        }

        using var again = Start(device);
        Assert.Null(again.ItemAt(7, 7));
    }

    /// <summary>
    /// Being essential and being impossible to destroy are tried one at a time, as either has to be
    /// enough to bring the oak back.
    /// </summary>
    [Theory]
    [InlineData(true, true)]
    [InlineData(false, false)]
    public void What_a_new_version_makes_indispensable_stands_again_on_bare_ground_and_nothing_else(bool isEssential, bool isDestroyable)
    {
        using var device = new DeviceFolder();
        using (var game = Start(device))
        {
            Clear(game, 13, 4);
            Clear(game, 17, 7);
            // Makes sure that the save holds a bare chunk, so that the oak has to come back
            // against such an entry as well. The changed definition reaches only the second start;
            // the pine has to stay away there.
            Assert.Single(game.Get<MapClearDataManager>().GetMapClearDataModel("Base").ClearedChunks);
        }

        using var again = Start(device, oak => (oak.IsEssential, oak.IsDestroyable) = (isEssential, isDestroyable));
        Assert.Equal((false, true), (again.ItemAt(13, 4) != null, again.ItemAt(17, 7) != null));
    }

    /// <summary>
    /// The tree's whole reward is 3 wood: with 1 given before, 3 - 1 = 2 are still owed.
    /// </summary>
    [Theory]
    [InlineData(0, 3)]
    [InlineData(1, 2)]
    public void What_goes_by_itself_gives_what_it_still_owes_and_only_once(int given, int owed)
    {
        using var device = new DeviceFolder();
        using var game = Start(device);
        var tree = game.ItemAt(3, 4)!.Definition;
        // Only notes the wood as given and puts none into the inventory, which is why the count
        // below is 2 and not 3.
        if (given > 0) game.Get<MapClearDataManager>().PartiallyRemoveMapItem(tree, 4, [new(Wood.Type, Wood.SubType, given)]);
        game.Get<OwedRewards>().Give(tree);
        Assert.Equal(owed, Count(game, Wood.Type, Wood.SubType));
        // The tree is gone now, and asking for its reward again must add nothing.
        Clear(game, 3, 4);
        game.Get<OwedRewards>().Give(tree);
        Assert.Equal(owed, Count(game, Wood.Type, Wood.SubType));
    }

    [Fact]
    public void States_and_payments_of_single_items_are_kept()
    {
        using var device = new DeviceFolder();
        using (var game = Start(device))
        {
            var tree = game.ItemAt(3, 4)!.Definition;
            // Two payments for one tree add up in one record: 4 + 3 = 7 energy, and 3 + 3 = 6 wood
            // in a single entry.
            game.Get<MapClearDataManager>().PartiallyRemoveMapItem(tree, 4, [Wood]);
            game.Get<MapClearDataManager>().PartiallyRemoveMapItem(tree, 3, [Wood]);
            var heard = new List<string>();
            game.Get<SignalBus>().Subscribe<CustomStateAddedSignal>(signal => heard.Add(signal.CustomStateValue));
            // Both values go to the same key, so the later one replaces the first. The second is
            // stored without a signal but must still be the one found after the restart.
            foreach (var (state, isSeen) in new[] { ("1", true), ("2", false) })
                game.Get<IMapItemCustomStateDataManager>().AddCustomState("Base", tree.Id!, "VisualState", state, notify: isSeen);
            Assert.Equal(["1"], heard); // what shall be seen later is only kept
        }

        using var again = Start(device);
        var definition = again.ItemAt(3, 4)!.Definition;
        var record = again.Get<MapClearDataManager>().GetPartiallyClearedData(definition)!;
        Assert.Equal((7, 6), (record.SpentEnergy, record.PartiallyGivenBaseRewards.Single().Value));
        Assert.Equal("2", again.Get<IMapItemCustomStateDataManager>().GetCustomState("Base", definition.Id!, "VisualState"));
    }

    [Fact]
    public void A_killed_game_never_keeps_the_price_without_the_deed()
    {
        using var device = new DeviceFolder();
        Start(device).Dispose();
        var copies = new List<DeviceFolder>();
        using (var game = Start(device))
        {
            var exchanges = game.Get<ExchangeManager>();
            // Price, promised wood and removed tree follow each other without a frame in between,
            // so no copy below is taken halfway through them.
            exchanges.ProcessAtomic(new ExchangeData(ExchangeType.Score, ScoreType.Energy, -10), 200001, 0);
            exchanges.Commit(Wood, 200010, 0);
            Clear(game, 3, 4);
            // Each copy is what would be left if the game were killed at that moment. Copy 0 is
            // taken before any frame, copies 0 to 3 before the explicit save, copy 4 is the first
            // after it, and copy 6 the first after the wood was handed over. The last copy follows
            // a wait of 20 seconds.
            for (var i = 0; i < 8; i++)
            {
                copies.Add(device.Copy());
                if (i == 3) game.Get<DataManager>().Save();
                if (i == 5) exchanges.Submit(Wood, 200010, 0);
                game.Loop.Seconds(i < 6 ? 0.1f : 20);
            }
        }

        var ends = new HashSet<(int Energy, int Wood, bool Stands)>();
        foreach (var copy in copies)
        {
            using (var game = Start(copy))
            {
                // What flew when the game ended is owed until the whole scene stands.
                var wood = Count(game, Wood.Type, Wood.SubType) + game.Get<ExchangeManager>().GetPromised(Wood.Type, Wood.SubType);
                ends.Add((Count(game, ExchangeType.Score, ScoreType.Energy), wood, game.ItemAt(3, 4) != null));
            }

            // The game on the copy is disposed before its folder goes.
            copy.Dispose();
        }

        // Either nothing happened, with 50 energy, no wood and the tree standing, or everything
        // did, with 50 - 10 = 40 energy, 3 wood and no tree. Any mixture fails.
        Assert.Subset(new HashSet<(int, int, bool)> { (50, 0, true), (40, 3, false) }, ends);
        // Without this the test would also pass if nothing were ever saved.
        Assert.Contains((40, 3, false), ends);
    }

    private static IslandGame Start(DeviceFolder device, Action<MapItemDefinition>? changeOak = null)
    {
        var island = new SmallIsland("Base").With(MapItemType.Tree, "Pine", 3, 4).With(MapItemType.Tree, "Pine", 5, 4)
            .With(MapItemType.Tree, "Pine", 13, 4).With(MapItemType.Tree, "Oak", 17, 7, changeOak)
            .With(MapItemType.Other, "Driftwood", 7, 7, item => item.IsEssential = true);
        var game = new IslandGame([island], device.Path);
        game.Run(game.Get<MapLoadManager>().LoadMap("Base"));
        return game;
    }

    /// <summary>
    /// There has to be an item on the cell. It is fetched first, since the steps after that take it
    /// out of the map data and out of the lookup by cell. No energy is paid and no reward given
    /// here.
    /// </summary>
    private static void Clear(IslandGame game, int x, int y)
    {
        var item = game.ItemAt(x, y)!;
        game.Get<IMapPlacementDataManager>().RemoveMapItem(item.Definition);
        game.Map.MapItemsController.RemoveMapItemFromLookupDictionary(item.Definition);
        item.Object.SetActive(false);
    }

    /// <summary>
    /// Counts what is in the inventory only; wood that is promised but not yet handed over has to
    /// be added by the caller.
    /// </summary>
    private static int Count(IslandGame game, int type, int subType) => game.Get<InventoryManager>().GetValue(type, subType);
}
