/*
 * Fills a test's content with a small island, the looks of its furnace and mine, and the tables
 * behind them, so that tests can reckon with fixed numbers. The tables lean on one another: the
 * furnace row names the prize Fish_Clown, which FurnacePrizes defines, and the resource types used
 * as food, tool, reward or find have their rows in ResourceItems.
 */
using System.Text.Json;

namespace BrindleCove.Game.Tests.Buildings.Workshops;

/// <summary>A cabin whose fish bring 5 energy, 1 gem and 2 planks for 10 points, and a mine in which a lamp finds 2 stones twice.</summary>
internal static class FurnaceIsland
{
    /// <summary>
    /// The furnace argument completes the kind of map item, so "WindowedFurnace" becomes
    /// "MapItem.WindowedFurnace"; prizes goes unchanged into ProductLimit.
    /// </summary>
    public static void Add(SmallIsland island, TestContent content, string furnace, int prizes)
    {
        island.AddTo(content);
        const string cook = """
            {"joints":[{"name":"cook"}],"views":{"315":[{"joint":"cook","slot":"cook","sprite":"nut-cook"}]},"moves":{"Idle":{"length":1},"Producing":{"length":1}}}
            """;
        // The picture's name yields both stages: "fishing-cabin" gives "fishing-cabin-0" and
        // "fishing-cabin". Both buildings share one figure.
        foreach (var (name, kind, picture) in new[
            ] { ("FurnaceBuilding-FishingCabin", furnace, "fishing-cabin"), ("MineBuilding-Mine", "Mine", "mine-entrance") })
        {
            content.AddRow("generated-map-items", new(name, Engine.Assets.BundleRowKind.Template)
            {
                Use = "MapItem." + kind,
                Arguments = new()
                {
                    ["stages"] = JsonSerializer.SerializeToElement(new[] { picture + "-0", picture }),
                    ["figure"] = JsonSerializer.Deserialize<JsonElement>(cook),
                },
            });
        }
        // The furnace has a single prize with probability 100, so which one comes is fixed. Type
        // 40 is the food that tests tap as Food_40.
        content.Add("collections", new()
        {
            ["FurnaceBuildings"] = $$"""
                {"FurnaceBuildings":[{"Id":1,"Type":"FishingCabin","TranslationKey":"building.FishingCabin","Theme":"Zoomed","HasFilm":true,"ProductLimit":{{prizes}},
                 "Ingredients":[{"Type":40,"ProgressAmount":5}],"Prizes":[{"Type":"Fish_Clown","Probability":100}]}]}
                """,
            ["FurnacePrizes"] = """
                {"FurnacePrizes":[{"Id":7,"Type":"Fish_Clown","TranslationKey":"fish","TargetProgress":10,"Cooldown":600,
                 "BaseRewards":[{"t":2,"st":3,"v":5},{"t":2,"st":2,"v":1},{"t":3,"st":60,"v":2}]}]}
                """,
            ["MineBuildings"] = """
                {"MineBuildings":[{"Id":1,"Type":"Mine","TranslationKey":"building.Mine","MineEquipmentInfos":[{"Type":1680,"MineEquipmentSlots":[
                 {"RandomRewards":[{"Probability":1,"Rewards":[{"t":3,"st":10,"v":2}]}]},{"RandomRewards":[{"Probability":1,"Rewards":[{"t":3,"st":10,"v":2}]}]}]}]}]}
                """,
            ["ResourceItems"] = """
                {"ResourceItemInfos":[{"Type":40,"Category":"Raw","GemValue":1},{"Type":60,"Category":"Raw","GemValue":1},
                 {"Type":1680,"Category":"Raw","GemValue":1},{"Type":10,"Category":"Raw","GemValue":1}]}
                """,
        });
    }
}
