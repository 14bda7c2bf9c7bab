/*
 * Lays out the starting board of each week from the grid of its theme. All walks the weeks, and
 * ThingsOf reads the grid cell by cell, where ThingAt and ChainOf turn a letter and a rank into
 * the definition of a thing. The list that comes out feeds both DocumentOf, for the board's file,
 * and the special locks in MergeRows, so the two agree on places.
 */
using System.Text.Json.Nodes;
using System.Text.RegularExpressions;
using System.Xml.Linq;
using BrindleCove.ContentTools.Build;
using BrindleCove.ContentTools.Collections;
using BrindleCove.Game.Merge.Content;
using BrindleCove.MergeGame.Board;

namespace BrindleCove.ContentTools.Merging;

/// <summary>
/// How each week's table lies at its start. "content/merge/tables.json" holds a grid for each theme, and the week puts its own chains into
/// it.
/// </summary>
internal sealed partial class MergeTables(string file, IReadOnlyDictionary<string, JsonObject> collections)
{
    /// <summary>The names of the tables that take part.</summary>
    public static readonly string Weeks = ContentTables.NameOf<MergeEventDataCollection>();
    public static readonly string Things = ContentTables.NameOf<TileDefinitionTable>();
    public static readonly string Chains = ContentTables.NameOf<TileRecipeTable>();

    private readonly JsonObject _written = ContentJson.ReadObject(file);
    /// <summary>
    /// The steps of each chain by its id, lowest rank first, as ThingAt uses the rank as an index.
    /// Two chains with one id make ToDictionary throw.
    /// </summary>
    private readonly Dictionary<int, JsonArray> _chains = Rows(collections, Chains)
        .ToDictionary(chain => (int)chain["Id"]!, chain => chain["TileEvolveStepIds"]!.AsArray());
    private readonly Dictionary<int, string> _types = Rows(collections, Things)
        .ToDictionary(thing => (int)thing["Id"]!, thing => (string)thing["TileType"]!);

    /// <summary>By the name of the board, in the order of the weeks.</summary>
    public IEnumerable<(string Board, List<Thing> Things)> All() => Rows(collections, Weeks)
        .Select(week =>
            ((string)week["BoardId"]!, ThingsOf((string)week["Theme"]!, [.. week["Recipes"]!.AsArray().Select(recipe => (int)recipe!)])));

    /// <summary>The document that the game builds the board from.</summary>
    public XDocument DocumentOf(List<Thing> things) =>
        new(new XElement("ArrayOfTileElementSave", things.Select((thing, i) => new XElement("TileElementSave",
        new XElement("InstanceId", i + 1),
        new XElement("DefinitionId", thing.Definition),
        new XElement("Position", new XElement("x", thing.X), new XElement("y", thing.Y)),
        new XElement("State", thing.State),
        new XElement("Type", _types[thing.Definition])))));

    /// <summary>
    /// The file shows the board as it is seen, but y grows upwards: of seven lines the first has y
    /// 6 and the last y 0. A "." takes up its column and yields nothing.
    /// </summary>
    private List<Thing> ThingsOf(string theme, int[] recipes)
    {
        var grid = _written[theme]?.AsArray()
            ?? throw new ContentException($"{file}: there is no table \"{theme}\", though a week has this theme.");
        return
        [
            .. from line in grid.Select((cells, i) =>
                (Cells: ((string)cells!).Split(' ', StringSplitOptions.RemoveEmptyEntries), Y: grid.Count - 1 - i))
               from cell in line.Cells.Select((text, x) => (Text: text, X: x))
               where cell.Text != "."
               select ThingAt(cell.X, line.Y, cell.Text, recipes),
        ];
    }

    /// <summary>
    /// "3:B4" is the fourth step of chain B, SpecialLocked until stage 3; "=X1" lies free with
    /// state None; "a1" is Locked, and small letters mean the same as capitals. A rank of 0 or
    /// beyond the chain's end finds no step and is refused like a misspelt cell.
    /// </summary>
    private Thing ThingAt(int x, int y, string text, int[] recipes)
    {
        var parts = Written().Match(text).Groups;
        var state = parts[1].Success ? TileElementState.None : parts[2].Success ? TileElementState.SpecialLocked : TileElementState.Locked;
        return parts[0].Success
            && ChainOf(parts[3].Value.ToUpperInvariant(), recipes)?.ElementAtOrDefault(parts[4].Value[0] - '1') is { } thing
            ? new(x, y, (int)thing, state, parts[2].Success ? int.Parse(parts[2].ValueSpan) : 0)
            : throw new ContentException(
                $"{file}: \"{text}\" is no cell. Known are \".\", \"a1\", \"=X1\" and \"3:B4\", with a letter and a rank that exist.");
    }

    /// <summary>
    /// Letters under "always" mean the same chain in every week and go first; else A is the week's
    /// first recipe, B its second. A letter past the last recipe becomes id 0, which gives null
    /// unless a chain has that id.
    /// </summary>
    private JsonArray? ChainOf(string letter, int[] recipes) =>
        _chains.GetValueOrDefault((int?)_written["always"]?[letter] ?? recipes.ElementAtOrDefault(letter[0] - 'A'));

    /// <summary>
    /// Each table is an object with exactly one array among its fields, whatever that is called;
    /// Single throws otherwise.
    /// </summary>
    private static IEnumerable<JsonObject> Rows(IReadOnlyDictionary<string, JsonObject> collections, string name) =>
        collections[name].Select(field => field.Value).OfType<JsonArray>().Single().OfType<JsonObject>();

    [GeneratedRegex(@"^(?:(=)|([1-9]):)?([A-Za-z])(\d)$")]
    private static partial Regex Written();

    /// <param name="OpensAt">The stage of the bar that frees it, 0 if none does.</param>
    internal sealed record Thing(int X, int Y, int Definition, TileElementState State, int OpensAt);
}
