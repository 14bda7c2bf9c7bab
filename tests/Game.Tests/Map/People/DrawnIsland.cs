using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;

namespace BrindleCove.Game.Tests.Map.People;

/// <summary>
/// An island drawn with letters, the highest row first; every walk begins at "P". "." is free, "#" closed for good, "t" a tree,
/// "k" a tree that asks for a key, "g" ground that one can cross, "r" a ruin, and digits are free cells of a zone that opens as a
/// whole.
/// </summary>
internal static class DrawnIsland
{
    public const string Index = "TreasureIsland";

    public static SmallIsland Of(params string[] rows)
    {
        var island = new SmallIsland(Index, 2);
        var map = island.Definitions;
        map.MapRect = map.CameraRect = map.CloudRect = new(0, 0, rows[0].Length, rows.Length);
        var zones = new Dictionary<char, List<Vector2I>>();
        foreach (var cell in map.MapRect)
        {
            var letter = rows[rows.Length - 1 - cell.Y][cell.X];
            if (letter == 'P') map.GridPivot = cell;
            if (letter == '#') island.WithMeta(MetaType.NavigationBlock, cell.X, cell.Y);
            if (ItemOf(letter) is var (type, subType)) island.With(type, subType, cell.X, cell.Y);
            if (char.IsDigit(letter)) (zones.TryGetValue(letter, out var zone) ? zone : zones[letter] = []).Add(cell);
        }

        foreach (var (letter, cells) in zones) map.VisibilityGroups.Add(new(letter - '0', cells, [.. Around(cells)]));
        return island;
    }

    /// <summary>A meadow with a tree in its only gate at (6, 5), and behind that more of it, which opens as a whole.</summary>
    public static SmallIsland WithGate() =>
        Of([.. Enumerable.Repeat("......#11111111111111", 5), "P.....t11111111111111", .. Enumerable.Repeat("......#11111111111111", 5)]);

    /// <summary>The cells of an area in the same letters: "o" belongs to it.</summary>
    public static string[] Draw(SmallIsland island, Func<Vector2I, bool> belongs)
    {
        var map = island.Definitions.MapRect;
        return [.. Enumerable.Range(0, map.Height).Select(row => string.Concat(
            Enumerable.Range(0, map.Width).Select(x => belongs(new(x, map.Height - 1 - row)) ? 'o' : '.')))];
    }

    private static (MapItemType Type, string SubType)? ItemOf(char letter) => letter switch
    {
        't' => (MapItemType.Tree, "Pine"),
        'k' => (MapItemType.Tree, "Oak"),
        'g' => (MapItemType.Ground, "Planks"),
        'r' => (MapItemType.RestorableBuilding, "Bridge"),
        _ => null,
    };

    private static IEnumerable<Vector2I> Around(List<Vector2I> cells) =>
        cells.SelectMany(cell => MapConstants.NeighbourOffsetstFour.Select(offset => cell + offset)).Except(cells).Concat(cells);
}
