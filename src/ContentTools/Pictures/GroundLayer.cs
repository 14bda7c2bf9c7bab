/*
 * Lays the ground under all other layers of the picture. Draw asks the fingerprints whether the
 * baked bundle is up to date, and then either reads its atlases or has the painter make the
 * squares anew. Both ways work on many threads and meet in Put, which lets one at a time onto the
 * canvas.
 */
using System.Text.Json;
using BrindleCove.ContentTools.Atlases;
using BrindleCove.ContentTools.Build;
using BrindleCove.ContentTools.Ground;
using BrindleCove.Game.Map.Scene;
using SkiaSharp;

namespace BrindleCove.ContentTools.Pictures;

/// <summary>
/// The painted ground. To paint a large island takes a while, so the pieces of the game are taken as long as they are up to date.
/// </summary>
public sealed class GroundLayer : IMapPictureLayer
{
    private static readonly SKSamplingOptions Smooth = new(SKFilterMode.Linear, SKMipmapMode.Linear);

    public int Order => 0;
    public string? Option => null;

    public void Draw(DrawnIsland island, SKCanvas canvas)
    {
        var baked = GroundBundles.RecipeOf(island.Folders, island.Name);
        if (new Fingerprints(island.Folders).IsUpToDate(baked)) DrawBaked(Path.Combine(island.Folders.Bundles, baked.Bundle), canvas);
        else Paint(MapPainter.Of(island.Folders, island.Name), canvas);
    }

    private static void DrawBaked(string bundle, SKCanvas canvas)
    {
        // The far atlas comes first, so the half one covers it wherever both have a piece.
        foreach (var atlas in new[] { GroundPicture.FarAtlas, GroundPicture.HalfAtlas })
        {
            var file = JsonSerializer.Deserialize<AtlasFile>(File.ReadAllText(Path.Combine(bundle, atlas + ".json")), BundleFile.Json)!;
            Parallel.ForEach(file.Sprites.Values, sprite =>
            {
                // Forces the pixels to be decoded here, in parallel; otherwise that could wait
                // until the drawing, inside the lock.
                using var image = SKImage.FromEncodedData(Path.Combine(bundle, file.Pages[sprite.Page]))
                    .ToRasterImage(ensurePixelData: true);
                Put(image, PlaceOf(sprite), canvas);
            });
        }
    }

    private static SKRect PlaceOf(AtlasSprite sprite)
    {
        // A sprite with half the pixels per unit is drawn at twice its size. The pivot's y counts
        // from the bottom: 0 puts the lower edge at the origin, 1 the upper edge.
        var scale = WorldSprites.PixelsPerUnit / sprite.PixelsPerUnit;
        var (width, height) = (sprite.Rect[2] * scale, sprite.Rect[3] * scale);
        return SKRect.Create(-sprite.Pivot[0] * width, (sprite.Pivot[1] - 1) * height, width, height);
    }

    private static void Paint(MapPainter painter, SKCanvas canvas)
    {
        // Read before the threads start, and in map pixels, so it can be compared with the
        // squares.
        var seen = canvas.LocalClipBounds;
        Parallel.ForEach(painter.Pieces.Squares(GroundPieces.Size).Where(square => seen.IntersectsWith(square)), square =>
        {
            using var painted = painter.Paint(square);
            using var image = SKImage.FromBitmap(painted);
            Put(image, square, canvas);
        });
    }

    private static void Put(SKImage image, SKRect place, SKCanvas canvas)
    {
        // An SKCanvas must not be used by several threads at once.
        lock (canvas)
        {
            canvas.DrawImage(image, place, Smooth);
        }
    }
}
