/*
 * Turns a JSON description and its page pictures into a SpriteAtlas, in one of two ways. Decode
 * reads the description and the pixels, and Finish hands those pixels to the textures. ReadNow and
 * Open read only the description, so a page's picture is asked for when it is first drawn. Both
 * ways end in Build, which gives the atlas a lookup that makes sprites on demand.
 */
using System.Numerics;
using System.Runtime.InteropServices;
using System.Text.Json;
using BrindleCove.Engine.Assets;
using BrindleCove.Engine.Hosting;
using BrindleCove.Engine.Objects;
using SkiaSharp;

namespace BrindleCove.Engine.Graphics.Loading;

/// <summary>The rows of kind "atlas": a description and its pages.</summary>
public sealed class AtlasReader : AssetReader
{
    private readonly TextureLoader _loader = GameLoop.Current.Get<TextureLoader>();

    public override string Kind => "atlas";
    public override bool TakesLong => true;

    public override object? Decode(AssetRow row)
    {
        var file = ReadFile(row.Path);
        // With Kept at 2 and five pages, only pages 0 and 1 are read ahead; without Kept, all five
        // are.
        return new Decoded(file, _loader.IsNeeded
            ? [.. file.Pages.Take(file.Kept ?? int.MaxValue).Select(page => _loader.Decode(PagePath(row.Path, page)))]
            : []);
    }

    public override object? Finish(AssetRow row, object? decoded)
    {
        var (file, pictures) = (Decoded)decoded!;
        var pages = PagesOf(file, row.Path);
        // The pictures belong to the first pages, in the same order, so one index serves both.
        // Take also marks the page as asked for, or drawing it would read the file again.
        for (var i = 0; i < pictures.Length; i++) pages[i].Take(pictures[i]);
        return Build(file, pages);
    }

    public override object? ReadNow(AssetRow row, Type wanted) => Open(row.Path);

    public override void Release(object asset) => ((SpriteAtlas)asset).Dispose();

    /// <summary>At once, with pages that follow when they are first drawn.</summary>
    public static SpriteAtlas Open(string path)
    {
        var file = ReadFile(path);
        return Build(file, PagesOf(file, path));
    }

    private static AtlasFile ReadFile(string path) =>
        JsonSerializer.Deserialize<AtlasFile>(File.ReadAllText(path), BundleFile.Json)
            ?? throw new InvalidDataException($"No atlas in {path}");

    /// <summary>
    /// A comparison with a null Kept is false, so without it no page is passing.
    /// </summary>
    private static FileTexture[] PagesOf(AtlasFile file, string path) =>
        [.. file.Pages.Select((page, i) => new FileTexture(PagePath(path, page)) { IsPassing = i >= file.Kept })];

    private static string PagePath(string path, string page) => Path.Combine(Path.GetDirectoryName(path)!, page);

    /// <summary>A sprite is made when somebody first asks for it: of the thousands of a start, most are never shown.</summary>
    private static SpriteAtlas Build(AtlasFile file, FileTexture[] pages)
    {
        var made = new Dictionary<string, Sprite>(StringComparer.Ordinal);
        return new(file.Sprites.Keys, Find, pages);

        Sprite? Find(string sprite)
        {
            if (made.TryGetValue(sprite, out var known)) return known;
            if (!file.Sprites.TryGetValue(sprite, out var row)) return null;
            // Noted before its parts are looked up, so that a part leading back to this sprite
            // finds it here instead of recursing without end.
            made.Add(sprite, known = Sprite(sprite, row, pages[row.Page]));
            if (row.Parts is { } parts) known.Parts = [.. parts.Select(part => Part(part, Find(part.Sprite)!))];
            return known;
        }
    }

    /// <summary>
    /// Right turns only the first axis. Without it, a Scale of 2 gives (2, 0) and (0, 2).
    /// </summary>
    private static SpritePart Part(AtlasPart row, Sprite sprite) =>
        new(sprite, new(row.Place[0], row.Place[1]), (row.Right is [var x, var y] ? new(x, y) : Vector2.UnitX) * row.Scale,
            Vector2.UnitY * row.Scale);

    /// <summary>
    /// Outline is a flat list of pairs: 1, 2, 3, 4 becomes (1, 2) and (3, 4). An unknown Motion
    /// throws only once the sprite is asked for.
    /// </summary>
    private static Sprite Sprite(string name, AtlasSprite row, Texture page) => new(
        name,
        page,
        new Rect(row.Rect[0], row.Rect[1], row.Rect[2], row.Rect[3]),
        new(row.Pivot[0], row.Pivot[1]),
        new Insets(row.Border[0], row.Border[1], row.Border[2], row.Border[3]),
        row.PixelsPerUnit)
    {
        Motion = row.Motion == null ? Motion.None : Enum.Parse<Motion>(row.Motion),
        Outline = row.Outline == null ? null : MemoryMarshal.Cast<float, Vector2>(row.Outline).ToArray(),
        Painted = row.Painted == null ? null : new(row.Rect[2], row.Rect[3], row.Painted),
    };

    private sealed record Decoded(AtlasFile File, SKImage[] Pages);
}
