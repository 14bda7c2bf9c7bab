/*
 * Tells which fields a content row, or a nested part of it, still lacks before the game can build
 * the item. MissingIn joins two lists of demands: those for the value of "use", and those that
 * each field already present brings with it. Doubles are dropped, and what remains is reported if
 * it is absent or null in the part. A row with "bare" and "picture", for example, still lacks
 * "ringFor".
 */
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

/// <summary>The fields without which the game can't make an item at all.</summary>
internal static class NeededFields
{
    /// <summary>
    /// A use that isn't listed here asks for nothing by itself, but ByField still applies to its
    /// fields. A lighthouse with only "stages" would be told of "looks" and "nightLooks". Entries
    /// are set by index, so of two constants with equal values the later would silently win.
    /// </summary>
    private static readonly Dictionary<string, string[]> ByUse = new()
    {
        [AnimalTemplates.House] = ["stages", "places", "animals"],
        [ClaimableTemplates.GivingDecoration] = ["stages"],
        [DecorationItemTemplates.Kind] = ["picture"],
        [FarmTemplates.Bed] = ["picture"],
        [FurnacesInstaller.Furnace] = ["stages"],
        [FurnacesInstaller.SkeletonFurnace] = ["stages", "figure"],
        [FurnacesInstaller.WindowedFurnace] = ["stages"],
        [LighthouseInstaller.Kind] = ["stages", "looks", "nightLooks"],
        [MinesInstaller.Mine] = ["stages"],
        [NetLoft.Kind] = ["stages"],
        [TavernMapTemplates.Tavern] = ["stages"],
        [TreeTemplates.Bed] = ["picture"],
        [WorkshopTemplates.Workshop] = ["stages"],
    };

    /// <summary>Some fields ask for others beside them, whatever the item is.</summary>
    private static readonly Dictionary<string, string[]> ByField = new()
    {
        ["bare"] = ["picture", "ringFor"],
        ["floats"] = ["picture"],
        ["gift"] = ["stages"],
        ["joints"] = ["views", "moves"],
        ["scene"] = ["quest"],
        ["views"] = ["joints"],
    };

    /// <param name="part">A row, or something in it that has fields, such as its figure.</param>
    public static IEnumerable<string> MissingIn(JsonObject part) =>
        ByUse.GetValueOrDefault((string?)part["use"] ?? "", [])
            .Concat(part.SelectMany(field => ByField.GetValueOrDefault(field.Key, [])))
            .Distinct().Where(field => part[field] == null);
}
