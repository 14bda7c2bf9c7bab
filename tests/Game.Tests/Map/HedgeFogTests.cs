/*
 * Checks that a hedge counts as done, and the fog behind it opens, even if the hedge is found at
 * an awkward moment. BeginToTurn brings the wheel to the gap between being cleared and being gone,
 * and two tests create a hedge within that gap. The third lets a hedge wait for a ruin that is
 * mended while another island is open.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Game.Buildings.Restoration;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Map.Clearing;
using BrindleCove.Game.Map.Clouds;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.RemoteItems;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Map.State;

namespace BrindleCove.Game.Tests.Map;

public sealed class HedgeFogTests
{
    private const string Island = "GardensOfGold";
    private const string Wheel = "Other_SluiceWheel_3_1";
    private const string Hedge = "RemoteAltered_DryHedge_3_1";
    private const string FarHedge = "RemoteAltered_DryHedge_3_2";

    /// <summary>Two people clear things: one is still at the wheel when the other uncovers the hedge.</summary>
    [Fact]
    public void The_fog_opens_behind_a_hedge_that_is_found_while_its_wheel_turns()
    {
        using var game = TestGame.Start(options => options.Island = Island);
        game.TapTitleAway();
        // Energy is set beforehand so that a lack of it can't keep the wheel from being cleared.
        game.Get<InventoryManager>().SetValue(ExchangeType.Score, ScoreType.Energy, 500);
        var wheel = game.Reveal(Wheel, Hedge);
        var items = game.Get<MapLoadManager>().GetActiveMap()!.MapItemsController;
        var hedge = items.GetAllMapItems().Single(item => item.Definition.Id == Hedge);
        game.Seconds(5);
        // The hedge leaves the lookup and the scene, but its definition is kept, so CreateMapItem
        // can later make it anew as if it had just been found.
        items.RemoveMapItemFromLookupDictionary(hedge.Definition);
        hedge.Object.Destroy();

        BeginToTurn(game, wheel);
        // Counted while the wheel turns and before the hedge is back, as the number that has to
        // grow.
        var seen = CountSeen(game);
        items.CreateMapItem(hedge.Definition);
        game.Seconds(15);
        var opened = CountSeen(game);
        // A fresh calculation must give the same number of clear cells as play did. That alone
        // would also hold if nothing had opened, so the count must have grown as well.
        game.Get<ICloudManager>().BuildCloudPositions(asyncWaitNavigationCalculations: false);
        Assert.Equal(CountSeen(game), opened);
        Assert.True(opened > seen);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void A_wheel_opens_both_its_hedges_when_one_is_found_while_it_turns()
    {
        using var game = TestGame.Start(options =>
        {
            options.Island = Island;
            // The table leads from a hedge to the items it waits for; here the far hedge is made
            // to wait for the same wheel.
            options.Content = content => content.ChangeMap(Island, map => map.RemoteSwitchMapItems[FarHedge] = [Wheel]);
        });
        game.TapTitleAway();
        game.Get<InventoryManager>().SetValue(ExchangeType.Score, ScoreType.Energy, 500);
        var wheel = game.Reveal(Wheel, Hedge, FarHedge);
        game.Seconds(5);
        BeginToTurn(game, wheel);
        var map = game.Get<MapLoadManager>().GetActiveMap()!;
        map.MapItemsController.CreateMapItem(map.MapDefinitions.MapItemDefinitionsById[FarHedge]);
        // The far hedge was created when the wheel already counted as cleared, so it is done at
        // once. The other one stood there before and is done only when the wheel has finished.
        Assert.Equal((false, true), (IsOpen(Hedge), IsOpen(FarHedge)));
        game.Seconds(15);
        Assert.Equal((true, true), (IsOpen(Hedge), IsOpen(FarHedge)));
        Assert.Empty(game.Errors);

        bool IsOpen(string hedge) => game.Get<IRemoteMapItemsManager>().IsAlteredMapItemCompleted(Island, hedge);
    }

    /// <summary>A quest that ends by itself mends also where nobody is.</summary>
    [Fact]
    public void A_hedge_that_waits_for_a_ruin_is_open_if_that_was_mended_meanwhile()
    {
        const string Ruin = "RestorableBuilding_SunFountain_3_1";
        using var game = TestGame.Start(options =>
        {
            options.Island = Island;
            options.Content = content => content.ChangeMap(Island, map => map.RemoteSwitchMapItems[Hedge] = [Ruin]);
        });
        // The player has to be elsewhere before the ruin is mended, so that only the data of the
        // island can change. That is also why the ruin is looked up by the island's name and not
        // on the active map.
        game.SailTo(MapTypeHelper.BaseMapIndex);
        game.Get<IRestorationManager>().AutoCompleteRestoration(
            Island, game.Get<IMapPlacementDataManager>().GetMapDataModel(Island)!.MapItemDefinitionsByDefinitionId[Ruin]);
        game.SailTo(Island);
        game.Reveal(Hedge);
        Assert.True(game.Get<IRemoteMapItemsManager>().IsAlteredMapItemCompleted(Island, Hedge));
        Assert.Empty(game.Errors);
    }

    /// <summary>The wheel counts as cleared by then, but still stands there.</summary>
    private static void BeginToTurn(TestGame game, MapItem wheel)
    {
        game.Get<IMapItemRemoveManager>().TryRemoveMapItem(wheel, isApplicationQuiting: false, partialRemovable: false);
        // TryRemoveMapItem only sets the removal going, so the game runs on until the data says
        // that the cell is cleared.
        game.RunUntil(() => game.Get<MapClearDataManager>().IsPositionCleared(Island, wheel.Definition.Rect.Position), maxSeconds: 60);
        // A little way into the turn. If the wheel were gone by now, the gap would be missed, and
        // the assertion says so.
        game.Seconds(0.3f);
        Assert.True(wheel.Object.ActiveInHierarchy);
    }

    private static int CountSeen(TestGame game)
    {
        var (clouds, map, count) = (game.Get<ICloudManager>(), game.Get<MapLoadManager>().GetActiveMap()!, 0);
        foreach (var cell in map.MapDefinitions.MapRect) count += clouds.IsClearPosition(cell) ? 1 : 0;
        return count;
    }
}
