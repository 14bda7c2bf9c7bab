/*
 * Buys a bed of a kind that is known from changed content tables alone, and finds it on the map.
 * AddHerbBed edits the content while the game is being set up, and the purchase then goes through
 * the same post lookup, place search and Buy call as for other kinds.
 */
using BrindleCove.Game.Buildings;
using BrindleCove.Game.Buildings.Farming;
using BrindleCove.Game.Map.Items;

namespace BrindleCove.Game.Tests.Buildings.Farming;

public sealed class NewBedTests
{
    /// <summary>All that a new kind takes are rows.</summary>
    [Fact]
    public void A_bed_of_a_kind_that_stands_nowhere_yet_can_be_bought()
    {
        using var game = TestGame.Start(options =>
        {
            options.Island = "Base";
            options.Content = AddHerbBed;
        });
        var (beds, post) = (game.Get<FarmPlacement>(), game.Get<IBuildingInfoManager>().FindFarmPostOf("HerbBed")!);
        Assert.True(beds.Buy(post, beds.FindPlace(post)!.Value));
        Assert.Single(Scenes.All<MapItem>(), bed => bed.Definition.ItemSubType == "HerbBed");
        Assert.Empty(game.Errors);
    }

    private static void AddHerbBed(TestContent content)
    {
        // The kind has to be spelled alike in all three rows: the bed, the post that sells it, and
        // the map item, which borrows the flower bed's look.
        content.ChangeTable("FarmBuildings", table => table["FarmBuildings"]![1]!["Type"] = "HerbBed");
        content.ChangeTable("FarmPosts", table => table["FarmPostInfos"]![1]!["FarmBuildingType"] = "HerbBed");
        content.CopyRow("generated-map-items", "FarmBuilding-Flowerbed", "FarmBuilding-HerbBed");
    }
}
