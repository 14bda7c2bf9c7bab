/*
 * Checks that a cap on a stock trims what rewards bring in, and that a chest is let past it. Both
 * tests start a game whose content is changed first: furnace recipes get a cap of 30 and cleared
 * map items pay 15 wheat. One test asks the reward filter directly, the other clears items and
 * watches the stock.
 */
using System.Text.Json.Nodes;
using BrindleCove.Framework.Data;
using BrindleCove.Game.Economy.Rewards;
using BrindleCove.Game.Map.Clearing;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Scene;

namespace BrindleCove.Game.Tests.Buildings;

public sealed class FurnaceCapTests
{
    private const int Wheat = 80;

    /// <summary>The cabin takes no more than 30 wheat, and the player holds 20.</summary>
    [Fact]
    public void Nobody_finds_more_bait_than_they_can_use()
    {
        using var game = Start();
        List<ExchangeData> found =
            [new(ExchangeType.ResourceItem, Wheat, 8), new(ExchangeType.ResourceItem, Wheat, 8), new(ExchangeType.Score, Wheat, 8)];
        // Room is left for 30 - 20 = 10: the first 8 fits, the second is cut to 2, and the score
        // passes whole although it carries the same number as wheat.
        Assert.Equal(20, game.Count(Wheat));
        Assert.Equal([8, 2, 8], game.Get<IRewardPackManager>().FilterCappedResources(found).Select(find => find.Value));
    }

    /// <summary>Its bubble shows what lies in it, and that is all there.</summary>
    [Fact]
    public void Only_a_chest_gives_more_bait_than_that()
    {
        using var game = Start();
        var chest = Find(MapItemType.Chest).First();
        game.Get<IMapItemRemoveManager>().RemoveMapItemsWithPowerUp([.. Find(MapItemType.Tree).Take(3)]); // in a single blast
        game.Seconds(5);
        // Three trees at 15 would bring 45, but only 10 fit. The chest is then opened on a full
        // stock, so its 15 can only come from passing the cap.
        Assert.Equal(30, game.Count(Wheat));
        Assert.True(game.Get<IMapItemRemoveManager>().TryRemoveMapItem(chest, isApplicationQuiting: false, partialRemovable: true));
        Assert.Equal(45, game.Count(Wheat));

        IEnumerable<MapItem> Find(MapItemType type) => game.Get<MapLoadManager>().GetActiveMap()!.MapItemsController.GetAllMapItems()
            .Where(item => item.Definition.ItemType == type);
    }

    /// <summary>Whatever is cleared holds 15 of it.</summary>
    private static TestGame Start() => TestGame.Start(options => (options.Island, options.Content) = ("Base", content =>
    {
        content.LiftFog("Base");
        content.ChangeTable("MapItems", items =>
        {
            // A JsonNode can have only one parent, so each item needs an array of its own.
            foreach (var info in items["MapItemInfos"]!.AsArray())
                info!["BaseRewards"] = new JsonArray(new JsonObject { ["t"] = ExchangeType.ResourceItem, ["st"] = Wheat, ["v"] = 15 });
        });
        var table = File.ReadAllText(Path.Combine(content.Folder, "collections", "FurnaceBuildings.json"));
        // Replace returns the text unchanged when the fragment isn't found, and the game would
        // then start without the cap.
        content.Add("collections", new()
        {
            ["FurnaceBuildings"] =
                table.Replace("\"ProgressAmount\":2}", "\"ProgressAmount\":2,\"ProductCap\":30}", StringComparison.Ordinal),
        });
    }
    ));
}
