using System.IO.Enumeration;
using System.Text.Json;
using System.Text.Json.Serialization;
using BrindleCove.ContentTools.Atlases;
using BrindleCove.ContentTools.Build;
using BrindleCove.Framework.Core.Files;
using BrindleCove.Painting;
using SkiaSharp;

namespace BrindleCove.ContentTools.Moving;

/// <summary>
/// Which pictures of the world move by themselves, and how. "motion.json" beside them tells it by their names; light behind windows
/// and smoke over chimneys are found by their colours, so a new house has both from the start.
/// </summary>
public sealed class MovingPictures
{
    private const string FileName = "motion.json";

    /// <summary>Pixels of the picture "light" from its middle to where one no longer sees it.</summary>
    private const float LightRadius = 40;

    /// <summary>So many times as wide as its window is the light.</summary>
    private const float Halo = 1.5f;

    private const string Light = "light";
    private const string Smoke = "smoke";
    private const int Puffs = 3;

    /// <summary>Else a misspelt word would change nothing, a second one undo the first, and nobody would know why.</summary>
    private static readonly JsonSerializerOptions Strict = new(ContentFormat.Options)
    {
        UnmappedMemberHandling = JsonUnmappedMemberHandling.Disallow,
        AllowDuplicateProperties = false,
    };

    private readonly Source _source;

    private MovingPictures(Source source) => _source = source;

    /// <summary>Without such a file nothing moves; windows and chimneys still have their light and smoke.</summary>
    public static MovingPictures Of(string folder)
    {
        var file = Path.Combine(folder, FileName);
        if (!File.Exists(file)) return new(new([], [], []));
        var source = ContentJson.Read(file, text => JsonSerializer.Deserialize<Source>(text, Strict))
            ?? throw new ContentException($"{file}: it is empty.");
        if (source is not { Moving: not null, Still: not null, Parts: not null })
            throw new ContentException($"{file}: \"moving\", \"still\" and \"parts\" must all stand in it, even if they are empty.");
        var pictures = ContentFolders.FilesIn(folder, "*.svg").Select(picture => Path.GetFileNameWithoutExtension(picture))
            .ToHashSet(StringComparer.Ordinal);
        RefuseUndrawable(source.Parts, pictures, file);
        RefuseIdle(source, pictures, file);
        foreach (var picture in pictures)
        {
            if (MotionsOf(source, picture) is [var first, var second, ..])
                throw new ContentException($"{file}: \"{picture}\" fits both \"{first}\" and \"{second}\", but moves in one way only.");
        }

        return new(source);
    }

    /// <summary>One part without a picture, and the game can't draw the island on which it stands.</summary>
    private static void RefuseUndrawable(Dictionary<string, List<Place>> parts, HashSet<string> pictures, string file)
    {
        foreach (var (whole, places) in parts)
        {
            if (places?.TrueForAll(place => place is { Picture: not null, At.Length: 2, Right: null or { Length: 2 } }) != true)
                throw new ContentException(
                    $"{file}: each of the \"parts\" of \"{whole}\" needs a \"picture\", two numbers \"at\", and if any, two \"right\".");
            if (places.Select(place => place.Picture).Prepend(whole).FirstOrDefault(name => !pictures.Contains(name)) is { } unknown)
            {
                throw new ContentException(
                    $"{ContentJson.PlaceOf(file, unknown)}: \"parts\" of \"{whole}\": there is no \"{unknown}.svg\" beside this file.");
            }
        }
    }

    /// <summary>A pattern that fits no picture is misspelt, or its picture has another name now.</summary>
    private static void RefuseIdle(Source source, HashSet<string> pictures, string file)
    {
        var patterns = source.Moving.Values.Append(source.Still).Append(source.Reflected ?? []).SelectMany(list => list);
        if (patterns.FirstOrDefault(pattern => !pictures.Any(picture => Fits(pattern, picture))) is { } idle)
            throw new ContentException($"{ContentJson.PlaceOf(file, idle)}: no picture beside this file is called \"{idle}\".");
    }

    /// <summary>The picture's sprite with what moves in it. Its shadow stays on the ground.</summary>
    public BakedSprite Describe(BakedSprite sprite, SvgPicture picture)
    {
        if (sprite.Name != picture.Name) return sprite;
        var foot = picture.Foot;
        var parts = PartsOf(picture)
            .Select(part =>
                new AtlasPart(part.Name, [(part.At.X - foot.X) / WorldSprites.PixelsPerUnit,
                (foot.Y - part.At.Y) / WorldSprites.PixelsPerUnit], part.Scale, part.Right))
            .ToList();
        return sprite with { Motion = MotionOf(picture.Name), Parts = parts.Count == 0 ? null : parts };
    }

    /// <summary>It always lies in open water, which shows it upside down.</summary>
    public bool IsReflected(string picture) => _source.Reflected?.Exists(pattern => Fits(pattern, picture)) == true;

    private string? MotionOf(string picture) => MotionsOf(_source, picture) is [var motion] ? motion.ToString() : null;

    private static List<Motion> MotionsOf(Source source, string picture) => source.Still.Exists(pattern => Fits(pattern, picture))
        ? []
        : [.. source.Moving.Where(motion => motion.Value.Exists(pattern => Fits(pattern, picture))).Select(motion => motion.Key)];

    private IEnumerable<Part> PartsOf(SvgPicture picture)
    {
        foreach (var place in _source.Parts.GetValueOrDefault(picture.Name, []))
            yield return new(place.Picture, new(place.At[0], place.At[1]), place.Scale, place.Right);
        if (MotionOf(picture.Name) != null || _source.Still.Exists(pattern => Fits(pattern, picture.Name))) yield break;
        foreach (var light in PaintedGradient.Of(picture).Where(gradient => gradient.IsLitWindow))
            yield return new(Light, light.Middle, light.Radius * Halo / LightRadius);
        if (PaintedGradient.Of(picture).Where(gradient => gradient.IsSmoke).MinBy(gradient => gradient.Radius) is not { } chimney)
            yield break;
        for (var i = 0; i < Puffs; i++) yield return new(Smoke, chimney.Middle, 1);
    }

    private static bool Fits(string pattern, string name) => FileSystemName.MatchesSimpleExpression(pattern, name);

    private sealed record Part(string Name, SKPoint At, float Scale, float[]? Right = null);

    /// <param name="Moving">Patterns of names for each motion.</param>
    /// <param name="Still">What no pattern and no colour moves.</param>
    /// <param name="Parts">What moves on a picture, in its own units.</param>
    /// <param name="Reflected">What the sea mirrors.</param>
    private sealed record Source(Dictionary<Motion, List<string>> Moving, List<string> Still, Dictionary<string, List<Place>> Parts,
        List<string>? Reflected = null);

    /// <param name="Right">See <see cref="AtlasPart"/>.</param>
    private sealed record Place(string Picture, float[] At, float Scale = 1, float[]? Right = null);
}
