using System.Text.Json;
using System.Text.Json.Serialization;

namespace BrindleCove.ArtBrush.Interface;

/// <summary>
/// What is to be seen in the first picture of an island, in pixels of a view of 1920 x 1080. Lines are written as "x y, x y", things as
/// "name x y size", with an "m" behind it where they are mirrored. Each has a file beside the brushes.
/// </summary>
public sealed record IslandScene
{
    private const string Folder = "tools/ArtBrush/Interface/FirstPictures";

    private static readonly JsonSerializerOptions Names =
        new(JsonSerializerDefaults.Web) { Converters = { new JsonStringEnumConverter() } };

    /// <summary>Whose light it has.</summary>
    public required string Hour { get; init; }
    public required string Sun { get; init; }

    /// <summary>From above, where the sea ends.</summary>
    public double Horizon { get; init; } = 420;

    /// <summary>"x y width height" of each high cloud.</summary>
    public string Clouds { get; init; } = "";

    /// <summary>"x y size" of each gull in the air.</summary>
    public string Birds { get; init; } = "";
    public required GroundKind Ground { get; init; }

    /// <summary>Of the ground: where the sun is, in the middle, and right before the viewer.</summary>
    public required string[] Soil { get; init; }

    /// <summary>From the darkest to the lightest blade.</summary>
    public required string[] Grass { get; init; }

    /// <summary>The outlines of land, the farthest first.</summary>
    public required string[] Lands { get; init; }

    /// <summary>"x y width" from the viewer to the far end.</summary>
    public string Way { get; init; } = "";

    /// <summary>Somebody once laid it with slabs of stone. Grass has come back between them.</summary>
    public bool IsPaved { get; init; }

    /// <summary>Where somebody has walked.</summary>
    public string[] Tracks { get; init; } = [];

    /// <summary>"from to foot size tree tree ..."</summary>
    public string[] Woods { get; init; } = [];

    /// <summary>
    /// What floats has a "~" before its name, what gives light a "*": it throws no shadow. What somebody has built or put there has a "#": it
    /// may stand askew, and grass grows before its foot.
    /// </summary>
    public string[] Things { get; init; } = [];

    /// <summary>"x y" of four points, which bend the way that fireflies take from where they were caught.</summary>
    public string Swarm { get; init; } = "";

    /// <summary>"x y reach" of warm light that falls on the ground from a lamp high over it.</summary>
    public string Pools { get; init; } = "";

    /// <summary>"x y reach" of each lantern far off.</summary>
    public string Lights { get; init; } = "";

    /// <summary>"x y, x y width" of the light of a lighthouse: its lamp, and where its beam ends.</summary>
    public string Beam { get; init; } = "";

    /// <summary>Right before the viewer: they make room when the picture goes.</summary>
    public string[] Near { get; init; } = [];

    /// <summary>Where Maren, Arlen and Tobo will stand. They are the game's, and only seen in a sketch.</summary>
    public string[] Party { get; init; } = [];

    public static IEnumerable<(string Map, IslandScene Scene)> All(string art) =>
        Directory.GetFiles(Path.Combine(art, "..", "..", Folder), "*.json").Order(StringComparer.Ordinal)
            .Select(file => (Path.GetFileNameWithoutExtension(file), JsonSerializer.Deserialize<IslandScene>(File.ReadAllText(file), Names)!));

    /// <summary>The numbers of each place on a line.</summary>
    public static double[][] Read(string line) =>
        [.. line.Split(',', StringSplitOptions.RemoveEmptyEntries).Select(place => Array.ConvertAll(Words(place), double.Parse))];

    public static string[] Words(string line) => line.Split(' ', StringSplitOptions.RemoveEmptyEntries);

    public static Point[] Points(string line) => [.. Read(line).Select(place => new Point(place[0], place[1]))];
}

public enum GroundKind
{
    Meadow,
    Beach,
    Snow,
}

/// <summary>A picture and the place of its foot.</summary>
public readonly record struct Thing(string Name, Point Foot, double Size, bool IsMirrored, bool Floats, bool Shines = false, bool IsHeavy = false)
{
    public static Thing Read(string text)
    {
        var part = IslandScene.Words(text);
        var name = part[0].TrimStart('~', '*', '#');
        var marks = part[0][..^name.Length];
        return new(name.Contains('/') ? name : "world/" + name, new(double.Parse(part[1]), double.Parse(part[2])), double.Parse(part[3]),
            part.Length > 4, marks.Contains('~'), marks.Contains('*'), marks.Contains('#'));
    }
}
