/*
 * Puts sixty crop beds, twelve tree beds and four poultry houses on one island and checks that
 * their work allocates hardly any memory per frame. Fill lays out the map before the game starts,
 * Begin sets the producers going through their managers, and Measure runs once before Begin and
 * once after it, so the difference is what the work adds. Then more than an hour of game time
 * passes and the crops, trees and animals have to be finished, which shows that the cheap frames
 * were frames of real growth.
 */
using System.Diagnostics;
using BrindleCove.Framework.Data;
using BrindleCove.Game.Buildings;
using BrindleCove.Game.Buildings.Animals;
using BrindleCove.Game.Buildings.Farming;
using BrindleCove.Game.Buildings.Restoration;
using BrindleCove.Game.Buildings.TreeFarms;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Scene;

namespace BrindleCove.Game.Tests.Buildings.Farming;

public sealed class LargeFarmTests
{
    private const int Beds = 60;
    private const int Trees = 12;
    private const int Houses = 4;
    private const int AnimalsPerHouse = 4;

    private const int Frames = 600;

    /// <summary>What all of it may leave behind in each frame, beyond what an idle island does.</summary>
    private const long BytesPerFrame = 2048;

    [Fact]
    public void A_farm_of_the_largest_size_grows_without_work_in_each_frame()
    {
        using var game = new FarmGame(Fill, content => content.Add("collections", new() { ["TreeFarmPosts"] = Posts }));
        foreach (var house in Items(game, MapItemType.AnimalBuilding))
            game.Get<IRestorationManager>().AutoCompleteRestoration("Base", house.Definition);
        game.Whole.CloseFor(1);
        game.Get<ICameraController>().SetPositionAndZoom(new(20, 50), 1);
        game.Whole.Seconds(1);
        foreach (var (type,
            subType) in new[] { (ExchangeType.Score, ScoreType.Coin), (ExchangeType.ResourceItem, 160), (ExchangeType.ResourceItem, 2090) })
            game.Give(type, subType, 10_000);
        // Goods are given and the camera is set before this first measurement, so that Begin is
        // what sets the two apart.
        var idle = Measure(game);
        Begin(game);
        game.Whole.Seconds(5); // everything has flown to its place
        var busy = Measure(game);
        Assert.True(busy.Bytes - idle.Bytes < BytesPerFrame, $"In each frame {busy}, while an idle island takes {idle}");

        // 3700 seconds outlast the slowest of the three kinds of production, and the animals have
        // to add up to 4 * 4 = 16.
        game.Whole.Seconds(3700);
        Assert.Equal(Beds, Items(game, MapItemType.FarmBuilding)
            .Count(bed => game.Farms.GetFarmModel(bed.Definition).State == FarmState.Complete));
        Assert.Equal(Trees, Items(game, MapItemType.TreeFarmBed)
            .Count(bed => game.Get<ITreeFarmManager>().GetTreeFarmModel(bed.Definition).State == TreeFarmState.ReadyToClaim));
        Assert.Equal(Houses * AnimalsPerHouse, Items(game, MapItemType.AnimalBuilding)
            .Sum(house => game.Get<IAnimalBuildingManager>().GetAnimalCountAtState(house.Definition, AnimalState.ReadyToClaim)));
        Assert.Empty(game.Whole.Errors);
    }

    /// <summary>
    /// Both limits are 20 at level 1, above the twelve tree beds, so neither of them stops
    /// PlantTree in Begin.
    /// </summary>
    private const string Posts = """
        {"TreeFarmPostInfos":[{"Id":1,"Type":"Main","TreeFarmBedType":"TreeFarmBed","BedLimits":[{"Level":1,"Limit":20}],
        "TreeLimits":[{"Type":601,"LimitInfos":[{"Level":1,"Limit":20}]}]}]}
        """;

    /// <summary>
    /// Sixty frames run uncounted first, so that what is set up once stays out of the average.
    /// Integer division drops the remainder, so fewer than 600 bytes in all 600 frames count as 0.
    /// Allocations on other threads aren't seen, and the time serves the message alone.
    /// </summary>
    private static (long Bytes, double Milliseconds) Measure(FarmGame game)
    {
        game.Whole.Frames(60);
        var (before, watch) = (GC.GetAllocatedBytesForCurrentThread(), Stopwatch.StartNew());
        game.Whole.Frames(Frames);
        return ((GC.GetAllocatedBytesForCurrentThread() - before) / Frames, watch.Elapsed.TotalMilliseconds / Frames);
    }

    private static void Fill(SmallIsland island)
    {
        // Adds 56 beds, while the test counts 60 in the end, so four have to stand on the island
        // already. Bed 59 lands at x = 2 + 11 * 3 = 35 and y = 40 + 4 * 3 = 52; a step of 3 leaves
        // one cell free between beds two cells wide.
        for (var i = 4; i < Beds; i++)
            island.With(MapItemType.FarmBuilding, "Farmbed", 2 + (i % 12 * 3), 40 + (i / 12 * 3), width: 2, height: 2);
        for (var i = 0; i < Trees; i++)
            island.With(MapItemType.TreeFarmBed, "TreeFarmBed", 2 + (i % 6 * 5), 58 + (i / 6 * 4), width: 3, height: 3);
        for (var i = 0; i < Houses; i++) island.With(MapItemType.AnimalBuilding, "Poultry", 2 + (i * 7), 68, width: 5, height: 5);
        // TreeFarmModel falls back to this id where a bed's data names no post, which puts the
        // beds above under this post's limits.
        island.With(MapItemType.TreeFarmPost, "Main", 36, 60, post => post.Id = TreeFarmModel.DEFAULT_TREE_POST);
    }

    private static void Begin(FarmGame game)
    {
        var infos = game.Get<IBuildingInfoManager>();
        var carrots = infos.GetFarmBuildingInfo("Farmbed").Recipes.Single(recipe => recipe.Product == FarmGame.Carrot);
        foreach (var bed in Items(game, MapItemType.FarmBuilding).Select(item => item.Definition))
        {
            if (game.Farms.GetFarmModel(bed).State == FarmState.Complete) game.Farms.ClaimCompletedFarm(bed);
            game.Farms.StartFarm(bed, carrots);
        }

        var trees = game.Get<ITreeFarmManager>();
        foreach (var bed in Items(game, MapItemType.TreeFarmBed).Select(item => item.Definition))
            Assert.True(trees.PlantTree(bed, 601) && trees.StartProduction(bed));

        var (animals, hen) = (game.Get<IAnimalBuildingManager>(), infos.GetAnimalBuildingInfo("Poultry").Recipes[0]);
        foreach (var house in Items(game, MapItemType.AnimalBuilding))
        {
            // The animals have to be bought first, since the slots started below are the ones they
            // fill.
            for (var i = 0; i < AnimalsPerHouse; i++) Assert.NotNull(animals.TryPurchaseAnimal(house, hen));
            foreach (var slot in animals.GetSlotModels(house.Definition).Take(AnimalsPerHouse))
                Assert.True(animals.StartProduction(house.Definition, slot));
        }
    }

    private static List<MapItem> Items(FarmGame game, MapItemType type) =>
        [.. game.Get<MapLoadManager>().GetActiveMap()!.MapItemsController.GetAllMapItems().Where(item => item.Definition.ItemType == type)];
}
