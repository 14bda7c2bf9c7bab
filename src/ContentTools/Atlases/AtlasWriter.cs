using System.Text.Json;
using BrindleCove.ContentTools.Build;
using SkiaSharp;

namespace BrindleCove.ContentTools.Atlases;

/// <summary>Places sprites on as few pages as possible and saves pages and description.</summary>
public static class AtlasWriter
{
    /// <summary>What every bundle with an atlas is made by.</summary>
    public static readonly string[] Code =
    [
        "src/ContentTools/Atlases", "src/Engine/Assets/AtlasFile.cs", "src/Engine/Assets/PaintedSquares.cs", "tools/Painting/SvgPicture.cs",
        "tools/Painting/PaintedPart.cs", "tools/Painting/Coverage.cs", "tools/Painting/LowSun.cs", "tools/Painting/Palette.cs",
    ];

    private const int LargestPage = 4096;

    /// <summary>
    /// Clear pixels round each sprite. Seen from afar, a pixel at its edge is mixed from a square of that many, and neighbours
    /// would show as thin lines.
    /// </summary>
    private const int Margin = 8;

    private static readonly SKPngEncoderOptions Quick = new(SKPngEncoderFilterFlags.Sub, zLibLevel: 4);

    /// <summary>Lets go of the sprites, whose pixels take memory that the garbage collector doesn't see.</summary>
    /// <param name="largestPage">
    /// In pixels, wide and high. A frame brings a page to the graphics card; if the player sees that frame, it should be small.
    /// </param>
    /// <param name="partyOf">
    /// Sprites that are rarely seen, but then together: each party has pages of its own, which the game only holds while it draws one of
    /// them. None: it always holds it.
    /// </param>
    /// <returns>A few words on what was written.</returns>
    public static string Write(
        BundleWriter bundle, string name, IReadOnlyList<BakedSprite> sprites, int largestPage = LargestPage,
        Func<BakedSprite, string?>? partyOf = null)
    {
        try
        {
            return WriteKept(bundle, name, sprites, largestPage, partyOf);
        }
        finally
        {
            foreach (var sprite in sprites) sprite.Dispose();
        }
    }

    /// <summary>The same for sprites that will be needed again.</summary>
    public static string WriteKept(
        BundleWriter bundle, string name, IReadOnlyList<BakedSprite> sprites, int largestPage = LargestPage,
        Func<BakedSprite, string?>? partyOf = null)
    {
        var parties = sprites.ToLookup(sprite => partyOf?.Invoke(sprite) ?? "", StringComparer.Ordinal);
        var pages = Pack([.. parties[""]], largestPage);
        var kept = pages.Count;
        foreach (var party in parties.Where(party => party.Key != "").OrderBy(party => party.Key, StringComparer.Ordinal))
            pages.AddRange(Pack([.. party], largestPage));
        var files = pages.Select((_, i) => $"{name}-{i + 1}.png").ToList();
        Parallel.For(0, pages.Count, i => SavePage(pages[i], bundle.PathOf(files[i])));

        var places = pages.SelectMany((page, i) => page.Sprites.Select(s => (s.Sprite.Name, Place: Describe(s.Sprite, s.At, i))))
            .OrderBy(s => s.Name, StringComparer.Ordinal)
            .ToDictionary(s => s.Name, s => s.Place);
        var file = new AtlasFile(files, places) { Kept = kept < pages.Count ? kept : null };
        File.WriteAllText(bundle.AddFile(name, BundleRowKind.Atlas, ".json"), JsonSerializer.Serialize(file, BundleFile.Json));
        return $"{sprites.Count} sprites on {pages.Count} page{(pages.Count == 1 ? "" : "s")}";
    }

    private static List<Page> Pack(IReadOnlyList<BakedSprite> sprites, int largestPage)
    {
        var left = sprites.OrderByDescending(s => s.Pixels.Height).ThenByDescending(s => s.Pixels.Width)
            .ThenBy(s => s.Name, StringComparer.Ordinal).ToList();
        var pages = new List<Page>();
        while (left.Count > 0)
        {
            var page = SmallestPageFor(left, largestPage);
            if (page.Sprites.Count == 0)
            {
                throw new ContentException($"Picture \"{left[0].Name}\" is larger than a page of {largestPage} pixels.");
            }

            pages.Add(page);
            var placed = page.Sprites.Select(s => s.Sprite).ToHashSet();
            left.RemoveAll(placed.Contains);
        }

        return pages;
    }

    private static Page SmallestPageFor(List<BakedSprite> sprites, int largestPage)
    {
        for (var size = Math.Min(256, largestPage); ; size = Math.Min(size * 2, largestPage))
        {
            var page = Fill(sprites, size);
            if (page.Sprites.Count == sprites.Count || size == largestPage)
            {
                return page;
            }
        }
    }

    private static Page Fill(List<BakedSprite> sprites, int size)
    {
        var packer = new PagePacker(size - Margin, size - Margin);
        var placed = new List<(BakedSprite, SKPointI)>();
        foreach (var sprite in sprites)
        {
            if (packer.Place(sprite.Pixels.Width + Margin, sprite.Pixels.Height + Margin) is { } at)
            {
                placed.Add((sprite, new SKPointI(at.X + Margin, at.Y + Margin)));
            }
        }

        return new Page(placed, new SKSizeI(packer.UsedWidth + Margin, packer.UsedHeight + Margin));
    }

    private static void SavePage(Page page, string file)
    {
        using var pixels = new SKBitmap(new SKImageInfo(page.Size.Width, page.Size.Height));
        using (var canvas = new SKCanvas(pixels))
        {
            canvas.Clear(SKColors.Transparent);
            foreach (var (sprite, at) in page.Sprites)
            {
                canvas.DrawBitmap(sprite.Pixels, at.X, at.Y, SKSamplingOptions.Default);
            }
        }

        using var pixmap = pixels.PeekPixels();
        using var stream = File.Create(file);
        pixmap.Encode(stream, Quick);
    }

    private static AtlasSprite Describe(BakedSprite sprite, SKPointI at, int page)
    {
        var (wide, high) = (sprite.Pixels.Width, sprite.Pixels.Height);
        var border = sprite.Border;
        return new AtlasSprite(
            page,
            [at.X, at.Y, wide, high],
            [Round(sprite.Pivot.X / wide), Round(1 - (sprite.Pivot.Y / high))],
            [border.Left, border.Top, border.Right, border.Bottom],
            sprite.PixelsPerUnit)
        { Motion = sprite.Motion, Parts = sprite.Parts, Outline = sprite.Outline, Painted = sprite.Painted };
    }

    private static float Round(float part) => MathF.Round(part, 4);

    private sealed record Page(IReadOnlyList<(BakedSprite Sprite, SKPointI At)> Sprites, SKSizeI Size);
}
