/*
 * Fills the holes in the built content so that a game finds the tables, islands and farm beds
 * listed here. The first read of Folder runs Make, which wraps the build's folder in a TestContent
 * and adds only what Has doesn't find, so whatever the build already holds is kept. Later reads
 * return the same path without checking again.
 */
using System.Text.Json;
using BrindleCove.Framework.Core.Files;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Scene;

namespace BrindleCove.Support;

/// <summary>
/// The content that the build made, with small tables and empty islands where designers have written none yet. It is made
/// once for all tests of a process.
/// </summary>
internal static class ContentWithoutGaps
{
    /// <summary>
    /// The position here is the island's order, in the MapInfos table and in its own map alike:
    /// Tutorial 0, Base 1, TreasureIsland 2. It must stay above Tables, whose initializer reads it,
    /// because static fields are set from top to bottom.
    /// </summary>
    private static readonly string[] Islands = ["Tutorial", "Base", "TreasureIsland"];

    private static readonly Dictionary<string, string> Tables = new()
    {
        ["Settings"] = """{"Settings":[{"Name":"Energy.Base.Max.Value","A":"50"},{"Name":"Energy.Add.Duration","A":"100"}]}""",
        ["ExperienceTargets"] = """{"ExperienceTargets":[{"Level":1,"Experience":100,"RewardGroups":[{}]}]}""",
        ["MapItems"] = """{"MapItemInfos":[]}""",
        ["MapInfos"] = $$"""{"Maps":[{{string.Join(',', Islands.Select((map, order) => $$"""{"TemplateName":"{{map}}","Order":{{order}},"IsPlayable":true}"""))}}]}""",
        ["ResourceItems"] = """{"ResourceItemInfos":[{"Type":80,"Category":"Farm"},{"Type":170,"Category":"Crafted"},{"Type":60,"Category":"Crafted"}]}""",
        ["ResourceItemRewardConvertInfos"] = "{}",
        ["RanchItems"] = "{}",
        ["RewardPacks"] = """{"RewardPacks":[]}""",
        ["EnergyCapacityStageInfos"] = """{"EnergyCapacityStageInfos":[{"Stage":1,"CapacityIncrease":5,"UpgradeRequirements":[]}]}""",
        ["InventoryStageInfos"] = """{"InventoryStageInfos":[{"Stage":1,"Capacity":75,"UpgradeRequirements":[]}]}""",
        ["StoryQuests"] = """{"StoryQuests":[]}""",
    };

    private static readonly string[] EmptyTables =
    [
        "AnimalBuildings", "CargoPortBuildings", "ClaimableBuildings", "CoinValues", "Cutscenes", "Dialogues", "FarmBuildings", "FarmPosts",
        "FurnaceBuildings", "FurnacePrizes", "GameBuildings", "MerchantBuildings", "MineBuildings", "ProductionBuildings",
        "RestorableBuildings", "SailBuildings", "SpeechBubbles",
        "TavernBuildings", "TavernFoods", "TreeFarmBeds", "TreeFarmPosts",
    ];

    /// <summary>
    /// Threads that ask at the same time wait for a single run of Make. If it throws, later reads
    /// throw the same exception again instead of retrying.
    /// </summary>
    private static readonly Lazy<string> Made = new(Make);

    public static string Folder => Made.Value;

    private static string Make()
    {
        var built = ContentFolder.Find();
        var content = new TestContent(built);
        // Disposal waits for the end of the process, because games go on reading from the folder
        // long after Make has returned.
        AppDomain.CurrentDomain.ProcessExit += (_, _) => content.Dispose();
        foreach (var (name, table) in Tables)
            if (!content.Has("collections", name)) content.Add("collections", new() { [name] = table });
        foreach (var name in EmptyTables)
            if (!content.Has("collections", name)) content.Add("collections", new() { [name] = "{}" });
        foreach (var (island, order) in Islands.Select((island, order) => (island, order)))
        {
            // The template alone decides: where it is missing, AddIsland adds the map data along
            // with it.
            if (!content.Has(BundleHelper.GetMapBundleName(island), BundleHelper.GetMapTemplateName(island)))
                AddIsland(content, island, order);
        }

        foreach (var bed in (string[])["FarmBuilding-Farmbed", "FarmBuilding-Flowerbed", "TreeFarmBed-TreeFarmBed"])
            if (!content.Has("generated-map-items", bed)) content.AddRow("generated-map-items", Item(bed, "farm-bed"));
        return content.Folder;
    }

    private static void AddIsland(TestContent content, string island, int order)
    {
        var map = new MapDefinitions
        {
            Index = island,
            OrderId = order,
            MapRect = new(0, 0, 40, 100),
            CameraRect = new(0, 0, 40, 100),
            CloudRect = new(0, 0, 40, 100),
            GridPivot = new(8, 78),
            ZoomHardLimits = new(6, 15),
        };
        // Each of the 40 by 100 cells gets an entry. The value falls by 10 with every step in x or
        // y, from 0 at (0, 0) to -1380 at (39, 99).
        for (var x = 0; x < map.MapRect.Width; x++)
            for (var y = 0; y < map.MapRect.Height; y++) map.MapCellItemSortDataList.Add(new(new(x, y), -10 * (x + y)));
        var bundle = BundleHelper.GetMapBundleName(island);
        content.Add(bundle, new() { [BundleHelper.GetMapDataName(island)] = JsonSerializer.Serialize(map, ContentFormat.Options) });
        content.AddRow(bundle, new(BundleHelper.GetMapTemplateName(island), BundleRowKind.Template) { Use = MapTemplates.Map });
    }

    /// <summary>
    /// The picture's name is passed as a JSON array with one string in it, not as a bare string.
    /// </summary>
    private static BundleRow Item(string name, string picture) => new(name, BundleRowKind.Template)
    {
        Use = MapTemplates.SpriteItem,
        Arguments = new() { ["picture"] = JsonSerializer.SerializeToElement((string[])[picture]) },
    };
}
