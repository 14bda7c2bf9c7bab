using System.Collections.Concurrent;
using BrindleCove.ContentTools.Build;
using BrindleCove.Painting;
using BrindleCove.Painting.Ground;
using SkiaSharp;

namespace BrindleCove.ContentTools.Ground;

/// <summary>The ground of one map as its description "ground.txt" tells, ready to be painted in any part.</summary>
public sealed class MapPainter
{
    /// <summary>The code that a painted ground depends on.</summary>
    public static readonly string[] Code = ["src/ContentTools/Ground", "tools/Painting"];

    /// <summary>What is painted into the ground has a quarter less colour than what can be touched.</summary>
    private static readonly SKColorFilter Quiet = Stamp.Tint(.75f, .92f, .95f, .96f);

    public const string FileName = "ground.txt";

    private readonly MapGround _ground;

    private MapPainter(GroundPlan plan, Func<string, Stamp> load)
    {
        Pieces = new GroundPieces(plan);
        var scenery = new ConcurrentDictionary<string, Stamp>();
        _ground = new MapGround(plan, Pieces.Area, name => scenery.GetOrAdd(name, load));
    }

    public GroundPieces Pieces { get; }
    public Terrain Terrain => _ground.Terrain;

    /// <summary>Those whose ground is described.</summary>
    public static IEnumerable<string> MapsIn(ContentFolders folders) => folders.MapsWith(FileName);

    public static bool Exists(ContentFolders folders, string map) => File.Exists(DescriptionOf(folders, map));

    /// <summary>
    /// What a ground is painted from, below the sources: its description, and the pictures that it names as scenery.
    /// </summary>
    public static IReadOnlyList<string> SourcesOf(ContentFolders folders, string map)
    {
        var description = $"maps/{map}/{FileName}";
        try
        {
            return [description, .. PlanOf(folders, map).Of("scenery").Select(shape => $"art/world/{shape.Word}.svg").Distinct()];
        }
        catch (FormatException)
        {
            return [description]; // whoever paints it tells the author
        }
    }

    public static MapPainter Of(ContentFolders folders, string map) =>
        new(PlanOf(folders, map), picture => Load(folders, map, picture));

    public static GroundPlan PlanOf(ContentFolders folders, string map) => GroundPlan.Read(DescriptionOf(folders, map));

    public Cover FindCover() => _ground.FindCover();

    public SKBitmap Paint(SKRectI part) => _ground.Paint(part);

    private static string DescriptionOf(ContentFolders folders, string map) => Path.Combine(folders.Maps, map, FileName);

    private static Stamp Load(ContentFolders folders, string map, string picture)
    {
        var file = Path.Combine(folders.Art, "world", picture + ".svg");
        return File.Exists(file)
            ? Stamp.Load(file, Quiet)
            : throw new ContentException($"{DescriptionOf(folders, map)}: there is no picture \"{picture}\" in content/art/world.");
    }
}
