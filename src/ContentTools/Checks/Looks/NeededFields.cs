using System.Text.Json.Nodes;
using BrindleCove.Game.Buildings.Animals;
using BrindleCove.Game.Buildings.Claimables.OnMap;
using BrindleCove.Game.Buildings.Farming;
using BrindleCove.Game.Buildings.Furnaces;
using BrindleCove.Game.Buildings.Lighthouse;
using BrindleCove.Game.Buildings.Mines;
using BrindleCove.Game.Buildings.Production.OnMap;
using BrindleCove.Game.Buildings.Taverns.OnMap;
using BrindleCove.Game.Buildings.TreeFarms;
using BrindleCove.Game.Decorations.Items;
using BrindleCove.Game.Merge.Hosting;

namespace BrindleCove.ContentTools.Checks.Looks;

/// <summary>The fields of a row without which the game can't make its item at all.</summary>
internal static class NeededFields
{
    private static readonly Dictionary<string, string[]> ByUse = new()
    {
        [AnimalTemplates.House] = ["stages", "places", "animals"],
        [ClaimableTemplates.GivingDecoration] = ["stages"],
        [DecorationItemTemplates.Kind] = ["picture"],
        [FarmTemplates.Bed] = ["picture"],
        [FurnacesInstaller.Furnace] = ["stages"],
        [FurnacesInstaller.SkeletonFurnace] = ["stages", "figure"],
        [FurnacesInstaller.WindowedFurnace] = ["stages"],
        [LighthouseInstaller.Kind] = ["stages", "looks"],
        [MinesInstaller.Mine] = ["stages"],
        [NetLoft.Kind] = ["stages"],
        [TavernMapTemplates.Tavern] = ["stages"],
        [TreeTemplates.Bed] = ["picture"],
        [WorkshopTemplates.Workshop] = ["stages"],
    };

    /// <summary>Some fields ask for others, whatever the item is.</summary>
    private static readonly Dictionary<string, string[]> ByField = new()
    {
        ["bare"] = ["picture", "ringFor"],
        ["floats"] = ["picture"],
        ["gift"] = ["stages"],
        ["scene"] = ["quest"],
    };

    public static IEnumerable<string> MissingIn(JsonObject row) =>
        ByUse.GetValueOrDefault((string?)row["use"] ?? "", [])
            .Concat(row.SelectMany(field => ByField.GetValueOrDefault(field.Key, [])))
            .Distinct().Where(field => row[field] == null);
}
