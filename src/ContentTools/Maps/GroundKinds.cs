using BrindleCove.Game.Map.Interaction.Colliders;
using BrindleCove.Painting.Ground;
using SkiaSharp;

namespace BrindleCove.ContentTools.Maps;

/// <summary>
/// What each cell of an island is made of: it decides where people walk and stop, and what splashes or rustles under a tap. The painted
/// ground tells it.
/// </summary>
internal static class GroundKinds
{
    /// <summary>As far as the camera sees past the map: from its corner to that of a wide window, at the farthest zoom.</summary>
    private const int Around = 46;

    /// <summary>Pixels across for each cell of a way's width, with the wet banks of a creek.</summary>
    private const int WayWidth = 110;

    /// <summary>So much ground must be seen below whoever stands there.</summary>
    private const int Foreground = 20;

    /// <summary>Near the sea creeks are painted wider than they are drawn, by so many pixels.</summary>
    private const int CreekEdge = -16;

    public static IEnumerable<(GroundColliderType Kind, List<RectI> Areas)> Of(Cover cover, Terrain terrain)
    {
        var plan = terrain.Plan;
        var area = new RectI(plan.Map.Left, plan.Map.Top, plan.Map.Width, plan.Map.Height).Grown(Around);
        var shapes = plan.Shapes.Where(shape => shape.Kind is "land" or "water" or "clear")
            .Select(shape => (shape.Kind, Outline: shape.Path(closed: true)))
            .Concat(plan.Shapes.Where(shape => shape.Kind is "creek" or "path").Select(way => (way.Kind, Outline: BedOf(way)))).ToList();
        var areas = Merge(area, cell => KindOf(GroundPlan.MiddleOf(cell.X, cell.Y), shapes, cover, terrain));
        return areas.GroupBy(part => part.Kind).OrderBy(group => group.Key)
            .Select(group => (group.Key, group.Select(part => part.Area).ToList()));
    }

    private static SKPath BedOf(GroundShape way)
    {
        using var paint = new SKPaint { Style = SKPaintStyle.Stroke, StrokeWidth = way.Size * WayWidth };
        using var course = way.Path(closed: false);
        return paint.GetFillPath(course);
    }

    private static GroundColliderType KindOf(SKPoint point, List<(string Kind, SKPath Outline)> shapes, Cover cover, Terrain terrain)
    {
        var here = shapes.FindAll(shape => shape.Outline.Contains(point.X, point.Y)).ConvertAll(shape => shape.Kind);
        // Where people walk, the line decides that is drawn; elsewhere what is painted, for that bends.
        if (here.Contains("creek") && here.Contains("path")) return GroundColliderType.Ford;
        if (here.Contains("creek") && here.Contains("clear")) return GroundColliderType.Water;
        if (here.Contains("clear"))
            return cover.Hides(point.X, point.Y) || cover.Hides(point.X, point.Y + Foreground)
                ? GroundColliderType.Tree
                : GroundColliderType.Ground;

        // The coast is painted rounder than it is drawn.
        if (here.FindLast(name => name is "land" or "water") != "land" || terrain.Land.At(point.X, point.Y) < 0)
            return terrain.Ice.At(point.X, point.Y) > 0 ? GroundColliderType.Ice : GroundColliderType.Water;

        if (terrain.Creek.At(point.X, point.Y) > CreekEdge) return GroundColliderType.Water;

        // Woods and cliffs are drawn as frames, and fill only a part of them.
        if (cover.Hides(point.X, point.Y)) return GroundColliderType.Tree;
        return terrain.OnFace(point.X, point.Y) ? GroundColliderType.Mountain : GroundColliderType.Ground;
    }

    /// <summary>Joins equal cells of a row, and equal pieces of rows that lie on each other.</summary>
    private static List<(GroundColliderType Kind, RectI Area)> Merge(RectI area, Func<Vector2I, GroundColliderType> kindOf)
    {
        var done = new List<(GroundColliderType Kind, RectI Area)>();
        var open = new Dictionary<(int X, int Width, GroundColliderType Kind), RectI>();
        for (var y = area.Y; y < area.YMax; y++)
        {
            var next = new Dictionary<(int X, int Width, GroundColliderType Kind), RectI>();
            for (var x = area.X; x < area.XMax;)
            {
                var (start, kind) = (x, kindOf(new(x, y)));
                while (x < area.XMax && kindOf(new(x, y)) == kind) x++;
                var key = (start, x - start, kind);
                next[key] = open.Remove(key, out var below) ? below with { Height = below.Height + 1 } : new(start, y, x - start, 1);
            }

            done.AddRange(open.Select(part => (part.Key.Kind, part.Value)));
            open = next;
        }

        done.AddRange(open.Select(part => (part.Key.Kind, part.Value)));
        return done;
    }
}
