/*
 * Sets up the small orchard that the tree tests share and offers short ways to look at it and work
 * in it. NewGame builds the island, gives the player water and coins and turns the camera to the
 * beds, so that a test can tap at once. The Sweep methods act as a finger would, while ItemAt and
 * State read the result from the map and the tree manager.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Game.Buildings.TreeFarms;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Scene;

namespace BrindleCove.Game.Tests.Buildings.Farming;

/// <summary>A post with a tree bed beside it, and what a first tree needs.</summary>
internal static class OrchardGame
{
    public const int AppleTree = 601;
    public const int PlumTree = 602;
    public const int Water = 2090;
    public const int Apple = 2010;
    public const int Plum = 2020;
    public const string Post = "TreeFarmPost_Main_1_1";
    public const string FirstBedId = "TreeFarmBed_TreeFarmBed_1_1";
    public const string SecondBedId = "TreeFarmBed_TreeFarmBed_1_2";

    public static FarmGame NewGame(Action<SmallIsland>? fill = null, Action<TestContent>? change = null)
    {
        var game = new FarmGame(
            island =>
            {
                fill?.Invoke(island);
                // The bed covers the cells from 16, 60 to 18, 62, so its middle is 17, 61, the
                // default of State. The two pivots are cells where a bed bought at the post may be
                // laid.
                island.With(MapItemType.TreeFarmBed, "TreeFarmBed", 16, 60, bed => bed.Id = FirstBedId, width: 3, height: 3)
                    .With(MapItemType.TreeFarmPost, "Main", 21, 61, post => post.Id = Post)
                    .WithMeta(MetaType.TreeFarmBedPivot, 16, 65, "Main").WithMeta(MetaType.TreeFarmBedPivot, 21, 65, "Main");
            },
            change);
        // Enough for three waterings, and for an apple tree at 120 and a plum tree at 260
        // together.
        game.Give(ExchangeType.ResourceItem, Water, 3);
        game.Give(ExchangeType.Score, ScoreType.Coin, 500);
        Look(game);
        return game;
    }

    public static void AddSecondBed(SmallIsland island) =>
        island.With(MapItemType.TreeFarmBed, "TreeFarmBed", 12, 64, bed => bed.Id = SecondBedId, width: 3, height: 3);

    /// <summary>
    /// Has to be called again after CloseFor, before a test taps something on the map.
    /// </summary>
    public static void Look(FarmGame game)
    {
        game.Get<ICameraController>().SetPositionAndZoom(new(19, 63), 0.2f);
        game.Whole.Seconds(1);
    }

    /// <summary>
    /// An empty cell gives null in spite of the return type, so callers name cells on which
    /// something stands.
    /// </summary>
    public static MapItem ItemAt(FarmGame game, int x, int y) =>
        game.Get<MapLoadManager>().GetActiveMap()!.MapItemsController.GetMapItemAtCell(new(x, y))!;
    public static TreeFarmState State(FarmGame game, int x = 17, int y = 61) =>
        game.Get<ITreeFarmManager>().GetTreeFarmModel(ItemAt(game, x, y).Definition).State;

    public static void Sweep(FarmGame game, string thing, params string[] beds)
    {
        game.Whole.Tap(FirstBedId);
        game.Whole.Seconds(1);
        game.Whole.Sweep(thing, [.. beds.Select(game.Whole.PlaceOnMap)], 0.3f);
        game.Whole.Seconds(1);
    }

    /// <summary>
    /// Expects the window of the bed to be open already. A call without beds binds to this overload
    /// and not to the one with params, which would tap the bed first.
    /// </summary>
    public static void Sweep(FarmGame game, string thing)
    {
        game.Whole.Sweep(thing, [game.Whole.PlaceOnMap(FirstBedId)], 0.3f);
        game.Whole.Seconds(1);
    }
}
