/*
 * Derives the rows of two game tables, orders and special locks, from the short files and puts
 * them into the collections. MergeOrders reads the orders; MergeTables lays out the boards, from
 * which LocksOf picks the crates.
 */
using System.Text.Json.Nodes;
using BrindleCove.ContentTools.Build;
using BrindleCove.ContentTools.Collections;
using BrindleCove.Game.Merge.Content;

namespace BrindleCove.ContentTools.Merging;

/// <summary>The tables of the merge game that follow from what is written in short in "content/merge".</summary>
internal static class MergeRows
{
    public const string Folder = "merge";

    /// <summary>The item that fills the week's bar.</summary>
    public const int Token = 1400;

    private static readonly string Orders = ContentTables.NameOf<MergeOrderInfoCollection>();
    private static readonly string Locks = ContentTables.NameOf<MergeTileSpecialLockCollection>();

    /// <summary>Where authors find what these tables are made from.</summary>
    public static readonly IReadOnlyDictionary<string, (string File, string Part)> Sources = new Dictionary<string, (string, string)>
    {
        [Orders] = ("orders", "customers"),
        [Locks] = ("tables", "crates"),
    };

    /// <summary>
    /// Changes the caller's dictionary and replaces rows already under these two names. The tables
    /// of weeks, things and chains must be in it before, for MergeTables reads them. Without the
    /// folder nothing is touched.
    /// </summary>
    public static void AddTo(Dictionary<string, JsonObject> collections, ContentFolders folders)
    {
        if (!Directory.Exists(Path.Combine(folders.Sources, Folder))) return;
        collections[Orders] = new() { ["MergeOrderInfos"] = MergeOrders.Read(FileOf(folders, "orders")) };
        var tables = new MergeTables(FileOf(folders, "tables"), collections);
        collections[Locks] =
            new() { ["SpecialLockDatas"] = new JsonArray([.. tables.All().SelectMany(table => LocksOf(table.Board, table.Things))]) };
    }

    public static string FileOf(ContentFolders folders, string name) => Path.Combine(folders.Sources, Folder, name + ".json");

    /// <summary>
    /// Only cells written with a stage, such as "3:B4", have OpensAt above 0. X and Y are those the
    /// board's document gives the same thing, so lock and crate meet.
    /// </summary>
    private static IEnumerable<JsonNode> LocksOf(string board, List<MergeTables.Thing> things) =>
        things.Where(thing => thing.OpensAt > 0).Select(crate => new JsonObject
        {
            ["BoardId"] = board,
            ["X"] = crate.X,
            ["Y"] = crate.Y,
            ["LockType"] = nameof(MergeTileSpecialLockType.CascadeLevelLock),
            ["UnlockValue"] = crate.OpensAt,
        });
}
