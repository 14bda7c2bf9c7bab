/*
 * Compares the cells that the built map bundles call ground with the water and scenery of the
 * ground plans. CellsOf reads the cells from a bundle, while MapPainter supplies the plan and
 * paints the single pixels that IsWater judges. The tests therefore need bundles that were built
 * from the current plans.
 */
using System.Text.Json.Nodes;
using BrindleCove.ContentTools.Build;
using BrindleCove.ContentTools.Ground;
using BrindleCove.Painting.Ground;
using SkiaSharp;

namespace BrindleCove.ContentTools.Tests.Art;

/// <summary>Holds what the game knows of the ground against what a player sees there.</summary>
public sealed class CreekTests
{
    private static readonly ContentFolders Folders = ContentFolders.Find();

    [Theory]
    [InlineData("Base")]
    [InlineData("BramsDen")]
    [InlineData("GardensOfGold")]
    [InlineData("TreasureIsland")]
    [InlineData("Tutorial")]
    public void Where_one_can_stand_beside_a_creek_no_water_is_painted(string map)
    {
        var (painter, plan) = (MapPainter.Of(Folders, map), MapPainter.PlanOf(Folders, map));
        // Gathers the cells around points along each creek. Of these only the ones the game treats
        // as ground are kept, and none of them may look like water.
        var banks =
            plan.Of("creek").SelectMany(creek => creek.Along(1)).SelectMany(place => Around((int)place.X, (int)place.Y)).ToHashSet();
        banks.IntersectWith(CellsOf(map, "Ground"));

        // An empty set would let the next check pass without looking at a single cell.
        Assert.NotEmpty(banks);
        Assert.DoesNotContain(banks, cell => IsWater(painter, cell));
    }

    /// <summary>It is painted with more bends than it is drawn with.</summary>
    [Fact]
    public void Grass_does_not_splash_where_a_creek_is_painted_further_away() =>
        Assert.Contains(new Vector2I(39, 67), CellsOf("Base", "Ground")); // below the orchard slope

    [Fact]
    public void No_scenery_stands_in_a_creek()
    {
        const int Bank = 16; // in pixels
        foreach (var map in MapPainter.MapsIn(Folders))
        {
            var plan = MapPainter.PlanOf(Folders, map);
            if (!plan.Of("creek").Any()) continue;
            var terrain = new Terrain(plan, new GroundPieces(plan).Area);
            // A foot counts as standing in the creek when the value there is above -16, which
            // keeps a strip of bank free as well. The "is var" part always matches and only gives
            // the place a name.
            Assert.DoesNotContain(plan.Of("scenery").SelectMany(shape => shape.Points.Select(cell => (map, shape.Word, cell))),
                thing => GroundPlan.At(thing.cell.X, thing.cell.Y) is var foot && terrain.Creek.At(foot.X, foot.Y) > -Bank);
        }
    }

    /// <summary>
    /// Seven by seven cells with the given one in the middle: around 10, 10 both directions run
    /// from 7 to 13.
    /// </summary>
    private static IEnumerable<Vector2I> Around(int x, int y)
    {
        foreach (var cell in new RectI(x - 3, y - 3, 7, 7)) yield return cell;
    }

    /// <summary>As the game reads it.</summary>
    private static IEnumerable<Vector2I> CellsOf(string map, string kind)
    {
        var bundle =
            JsonNode.Parse(File.ReadAllText(Path.Combine(Folders.Bundles, "processed_map_" + map.ToLowerInvariant(), "bundle.json")))!;
        // Only one row of the bundle is used, the first that has any ground. Its rectangles are x,
        // y, width and height, and are spread out into single cells.
        var ground = bundle["rows"]!.AsArray().Select(row => row!["ground"]).First(found => found != null)!;
        foreach (var rect in ground.AsArray().Where(part => (string)part!["kind"]! == kind).SelectMany(part => part!["rects"]!.AsArray()))
            foreach (var cell in new RectI((int)rect![0]!, (int)rect[1]!, (int)rect[2]!, (int)rect[3]!)) yield return cell;
    }

    private static bool IsWater(MapPainter painter, Vector2I cell)
    {
        // Paints just the one pixel in the middle of the cell instead of the whole map.
        var middle = GroundPlan.MiddleOf(cell.X, cell.Y);
        using var spot = painter.Paint(SKRectI.Create((int)middle.X, (int)middle.Y, 1, 1));
        var colour = spot.GetPixel(0, 0);
        // Blue has to lead red by more than 60 and also exceed green: 70, 150, 190 is water, 120,
        // 150, 100 is not.
        return colour.Blue > colour.Red + 60 && colour.Blue > colour.Green;
    }
}
