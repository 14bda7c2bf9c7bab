using System.Reflection;
using SkiaSharp;

namespace BrindleCove.ArtBrush;

/// <summary>
/// All pictures that the brushes can draw. A class that draws some has a static table <c>Pictures</c>, from file name to brush.
/// </summary>
public static class Catalogue
{
    private const int Margin = 300;

    public static void Draw(string art, string partOfName) => Parallel.ForEach(
        Tables().SelectMany(t => t).Where(p => p.Key.Contains(partOfName, StringComparison.Ordinal)),
        picture => File.WriteAllText(Path.Combine(art, "world", picture.Key + ".svg"), Fit(picture.Value())));

    private static IEnumerable<Dictionary<string, Func<Picture>>> Tables() => typeof(Catalogue).Assembly.GetTypes()
        .Select(t => t.GetField("Pictures", BindingFlags.Public | BindingFlags.Static)?.GetValue(null))
        .OfType<Dictionary<string, Func<Picture>>>();

    /// <summary>Cuts the picture to what is painted, so that nothing is cropped and no atlas space is wasted.</summary>
    private static string Fit(Picture picture)
    {
        var (wide, high) = ((int)picture.Width + (2 * Margin), (int)picture.Height + (2 * Margin));
        var whole = SvgPicture.Parse("drawing", picture.Save(-Margin, -Margin, wide, high));
        using var half = new SKBitmap(new SKImageInfo(wide / 2, high / 2));
        using (var canvas = new SKCanvas(half))
        {
            canvas.Clear(SKColors.Transparent);
            canvas.Scale(.5f);
            if (whole.HasShadow)
            {
                canvas.DrawPicture(whole.Shadow());
            }

            canvas.DrawPicture(whole.Body());
        }

        // The last breath of a shadow would make the picture larger for nothing.
        var part = PaintedPart.Of(half, faintest: 4);
        return picture.Save((part.Left * 2) - Margin - 1, (part.Top * 2) - Margin - 1, (part.Width * 2) + 2, (part.Height * 2) + 2);
    }
}
