using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Painting.Ground;
using SkiaSharp;

namespace BrindleCove.ContentTools.Maps;

/// <summary>
/// Where plants and stones look as if they had grown there: trees in groves with meadows between, small things before them,
/// nothing on a path, and no crown before what players look for.
/// </summary>
internal sealed class FillerTaste
{
    private const int TreesInGrove = 4;
    private const int Candidates = 10;

    /// <summary>A crown covers that many cells behind its foot.</summary>
    private const int CrownHeight = 3;

    private readonly IReadOnlyDictionary<Vector2I, string> _taken;
    private readonly IReadOnlySet<Vector2I> _seen;
    private readonly List<GroundShape> _paths;
    private readonly List<SKPath> _beaches;
    private readonly List<Vector2> _groves = [];

    /// <param name="taken">What stands where. Whoever plants something adds it there.</param>
    /// <param name="seen">The cells of buildings and pieces of the story.</param>
    /// <param name="ground">Its paths stay open, its beaches bright.</param>
    /// <param name="zone">What is to be filled.</param>
    /// <param name="random">Puts the groves down.</param>
    public FillerTaste(
        IReadOnlyDictionary<Vector2I, string> taken, IReadOnlySet<Vector2I> seen, GroundPlan ground, MapZone zone, Random random)
    {
        (_taken, _seen) = (taken, seen);
        (_paths, _beaches) = ([.. ground.Of("path")], [.. ground.Of("sand").Select(sand => sand.Path(closed: true))]);
        var trees = zone.Fillers.Where(filler => IsTree(filler.Key)).Sum(filler => filler.Value);
        for (var count = (trees + TreesInGrove - 1) / TreesInGrove; count > 0; count--)
        {
            var places = Enumerable.Range(0, Candidates).Select(_ => new Vector2(
                zone.Cells.X + (random.NextSingle() * zone.Cells.Width), zone.Cells.Y + (random.NextSingle() * zone.Cells.Height)));
            _groves.Add(places.MaxBy(place =>
                Math.Min(6, _groves.Select(grove => (grove - place).Length()).DefaultIfEmpty(6).Min()) - (PathCover(place) * 4)));
        }
    }

    public float Of(string kind, Vector2I cell)
    {
        var isTree = IsTree(kind);
        var beauty = -4 * PathCover(new(cell.X + 0.5f, cell.Y + 0.5f));
        if (isTree && _beaches.Exists(beach => Lies(beach, cell))) beauty -= 3;
        if (isTree) beauty -= _groves.Min(grove => (grove - new Vector2(cell.X + 0.5f, cell.Y + 0.5f)).Length()) * 0.5f;
        for (var step = 1; step <= CrownHeight; step++)
        {
            if (isTree || (step == 1 && !IsLow(kind))) beauty -= Hides(cell, step);
            if (isTree) continue;
            if (_seen.Contains(new(cell.X - step, cell.Y - step))) beauty -= 2; // it would lie hidden behind a building
            else if (IsTree(_taken.GetValueOrDefault(new(cell.X - step, cell.Y - step), ""))) beauty -= 1.5f / step;
        }

        foreach (var near in RectI.Around(cell, 1))
            if (_taken.GetValueOrDefault(near) == kind && !isTree) beauty -= 0.5f;
        return beauty;
    }

    private float Hides(Vector2I cell, int step)
    {
        var behind = new Vector2I(cell.X + step, cell.Y + step);
        var worth = 0f;
        foreach (var hidden in new[] { behind, new(behind.X - 1, behind.Y), new(behind.X, behind.Y - 1) })
        {
            if (_seen.Contains(hidden)) worth += 2f;
            else if (_taken.TryGetValue(hidden, out var other) && !IsTree(other)) worth += 0.5f / step;
        }

        return worth;
    }

    /// <summary>1 in the middle of a path, 0 beside it.</summary>
    private float PathCover(Vector2 place)
    {
        var cover = 0f;
        foreach (var path in _paths)
        {
            for (var i = 1; i < path.Points.Length; i++)
            {
                var distance = DistanceTo(path.Points[i - 1], path.Points[i], place);
                cover = Math.Max(cover, Math.Clamp((path.Size / 2) + 0.7f - distance, 0, 1));
            }
        }

        return cover;
    }

    private static bool Lies(SKPath area, Vector2I cell)
    {
        var middle = GroundPlan.MiddleOf(cell.X, cell.Y);
        return area.Contains(middle.X, middle.Y);
    }

    private static float DistanceTo(SKPoint from, SKPoint to, Vector2 place)
    {
        var (start, way) = (new Vector2(from.X, from.Y), new Vector2(to.X - from.X, to.Y - from.Y));
        var share = Math.Clamp(Vector2.Dot(place - start, way) / Math.Max(way.LengthSquared(), 0.001f), 0, 1);
        return (place - start - (way * share)).Length();
    }

    private static bool IsLow(string kind) => kind.StartsWith(nameof(MapItemType.Flower), StringComparison.Ordinal);

    private static bool IsTree(string kind) => kind.StartsWith(nameof(MapItemType.Tree), StringComparison.Ordinal);
}
