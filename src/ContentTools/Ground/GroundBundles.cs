/*
 * Paints the ground of a map and saves it as WebP squares with three atlases. Make paints each big
 * square as four quarters, shrinks these into the half-size picture, and shrinks that into the far
 * one, so the ground is painted only once for all three. The big squares run in parallel and share
 * the two lists and the far canvas, which are used under locks. The atlases are described after
 * the loop, when the lists are complete.
 */
using System.Text.Json;
using BrindleCove.ContentTools.Atlases;
using BrindleCove.ContentTools.Build;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Scene;
using SkiaSharp;

namespace BrindleCove.ContentTools.Ground;

/// <summary>
/// The painted ground of each map, in three atlases: "Ground" sharp and "GroundHalf" at half size, both in squares and only where one
/// can look, and "GroundFar", the whole sea and land in one small picture that lies under them. The pivot of every
/// sprite is the lowest corner of cell (0, 0), so that all of them are placed there.
/// </summary>
public sealed class GroundBundles : IBundleSource
{
    /// <summary>
    /// At half size such a square of 2048 fills a picture of 1024, as large as those of the full
    /// set.
    /// </summary>
    private const int HalfSquare = 2 * GroundPieces.Size;
    private const int FarShrink = 8;
    private const int Quality = 88;

    /// <summary>Takes the middle of four pixels when a picture is drawn at half its size.</summary>
    private static readonly SKSamplingOptions Halving = new(SKFilterMode.Linear);

    /// <summary>
    /// The far picture shrinks a half-size square from 1024 to 256 pixels. At a quarter of the size
    /// plain linear sampling would skip pixels; the mipmaps take them in.
    /// </summary>
    private static readonly SKSamplingOptions Smooth = new(SKFilterMode.Linear, SKMipmapMode.Linear);

    public IEnumerable<BundleRecipe> Recipes(ContentFolders folders) =>
        MapPainter.MapsIn(folders).Select(map => RecipeOf(folders, map));

    /// <summary>
    /// The description is read here for its sources, but the painter is made only when the recipe
    /// runs.
    /// </summary>
    public static BundleRecipe RecipeOf(ContentFolders folders, string map) => new(
        BundleHelper.GetGroundBundleName(map),
        MapPainter.SourcesOf(folders, map),
        [.. MapPainter.Code, "src/ContentTools/Atlases/WorldSprites.cs", "src/Engine/Assets/AtlasFile.cs",
            "src/Game/Map/Scene/GroundPicture.cs"],
        bundle => Make(bundle, MapPainter.Of(folders, map)))
    { Seconds = 25 };

    private static string Make(BundleWriter bundle, MapPainter painter)
    {
        var pieces = painter.Pieces;
        using var far = new SKBitmap(new SKImageInfo(pieces.Area.Width / FarShrink, pieces.Area.Height / FarShrink));
        using var farCanvas = new SKCanvas(far);
        var full = new List<Square>();
        var half = new List<Square>();

        Parallel.ForEach(pieces.Squares(HalfSquare), four =>
        {
            using var small = new SKBitmap(new SKImageInfo(GroundPieces.Size, GroundPieces.Size));
            using (var canvas = new SKCanvas(small))
            {
                foreach (var part in Quarters(four))
                {
                    // Painted even if nobody can look there, because the half and far pictures
                    // need this quarter too.
                    using var painted = painter.Paint(part);
                    if (pieces.IsSeen(part))
                    {
                        Add(full, Save(bundle, painted, "full", part));
                    }

                    DrawInto(canvas, painted, ShrinkTo(part, four, 2), Halving);
                }
            }

            // Asked again for the big square, which can be seen when only one of its quarters is.
            if (pieces.IsSeen(four))
            {
                Add(half, Save(bundle, small, "half", four));
            }

            // A canvas can't be drawn on by several threads at once.
            lock (farCanvas)
            {
                DrawInto(farCanvas, small, ShrinkTo(four, pieces.Area, FarShrink), Smooth);
            }
        });

        // Parallel.ForEach has waited for all squares, so the lists and the far picture are
        // finished and need no lock from here on.
        Describe(bundle, GroundPicture.FullAtlas, full, 1);
        Describe(bundle, GroundPicture.HalfAtlas, half, 2);
        Describe(bundle, GroundPicture.FarAtlas, [Save(bundle, far, "far", pieces.Area)], FarShrink);
        return $"{full.Count} pieces of ground";
    }

    /// <summary>
    /// Row by row, from the upper left.
    /// </summary>
    private static IEnumerable<SKRectI> Quarters(SKRectI four) =>
        from y in new[] { four.Top, four.MidY }
        from x in new[] { four.Left, four.MidX }
        select SKRectI.Create(x, y, four.Width / 2, four.Height / 2);

    /// <summary>
    /// Call it only when the picture is finished, since it can't be changed afterwards. The image
    /// uses the bitmap's own pixels and is therefore disposed of before the caller lets go of the
    /// bitmap.
    /// </summary>
    private static void DrawInto(SKCanvas canvas, SKBitmap painted, SKRect place, SKSamplingOptions sampling)
    {
        painted.SetImmutable(); // else the image is a copy
        using var image = SKImage.FromBitmap(painted);
        canvas.DrawImage(image, place, sampling);
    }

    /// <summary>
    /// Where a part lies in the smaller picture of the whole: the lower right quarter of a 2048
    /// square, shrunk by 2, starts at (512, 512) and is 512 wide.
    /// </summary>
    private static SKRect ShrinkTo(SKRectI part, SKRectI whole, float shrink) =>
        SKRect.Create((part.Left - whole.Left) / shrink, (part.Top - whole.Top) / shrink, part.Width / shrink, part.Height / shrink);

    /// <summary>
    /// The name counts in steps of 1024 from cell (0, 0) and may be negative: a square at (-2048,
    /// 1024) is "-2_1". Squares of the half set are therefore two apart.
    /// </summary>
    private static Square Save(BundleWriter bundle, SKBitmap painted, string set, SKRectI place)
    {
        var name = $"{set}/{place.Left / GroundPieces.Size}_{place.Top / GroundPieces.Size}";
        using var file = File.Create(bundle.PathOf(name + ".webp"));
        painted.Encode(file, SKEncodedImageFormat.Webp, Quality);
        return new Square(name, place);
    }

    private static void Add(List<Square> squares, Square square)
    {
        lock (squares)
        {
            squares.Add(square);
        }
    }

    private static void Describe(BundleWriter bundle, string name, List<Square> squares, int shrink)
    {
        // Threads add the squares in any order. Sorting them first gives the same pages on each
        // run, and the page number of a sprite is its index in the list of files below.
        squares.Sort((a, b) => string.CompareOrdinal(a.Name, b.Name));
        var sprites = squares.Select((square, page) => (square.Name, Sprite: Sprite(square.Place, page, shrink)))
            .ToDictionary(s => s.Name, s => s.Sprite);
        var atlas = new AtlasFile([.. squares.Select(s => s.Name + ".webp")], sprites) { Kept = 0 };
        File.WriteAllText(bundle.AddFile(name, BundleRowKind.Atlas, ".json"), JsonSerializer.Serialize(atlas, BundleFile.Json));
    }

    /// <summary>
    /// The pivot is a fraction of the square, from the left and from the bottom, and may lie far
    /// outside it: Left -2048 at Width 1024 gives 2, two widths to the right. Size and pixels per
    /// unit are divided by the same shrink, so a square covers the same ground in each atlas.
    /// </summary>
    private static AtlasSprite Sprite(SKRectI place, int page, int shrink) => new(
        page,
        [0, 0, place.Width / shrink, place.Height / shrink],
        [-place.Left / (float)place.Width, place.Bottom / (float)place.Height],
        [0, 0, 0, 0],
        WorldSprites.PixelsPerUnit / shrink);

    /// <summary>
    /// Place is in pixels at full zoom in all three sets; only Sprite divides it by the shrink.
    /// </summary>
    private readonly record struct Square(string Name, SKRectI Place);
}
