/*
 * Lays chosen SVG pictures out in rows on a grass-coloured sheet and writes it as a PNG. Arrange
 * fixes the places in already zoomed pixels, and Save takes both the sheet's size and the drawing
 * positions from them.
 */
using SkiaSharp;

namespace BrindleCove.ArtBrush;

/// <summary>Pictures side by side on grass, to judge a new one beside old ones.</summary>
public static class Sheet
{
    private const int Widest = 1800;
    private const int Gap = 10;

    public static void Save(string art, string file, float zoom, string[] names)
    {
        var places =
            Arrange(names.SelectMany(n => Directory.GetFiles(art, n, SearchOption.AllDirectories).Order()).Select(SvgPicture.Load), zoom);
        // At least one file must match, since Max throws on an empty list. The fraction cut off by
        // the cast is taken from the Gap at the border.
        using var sheet =
            SKSurface.Create(new SKImageInfo((int)places.Max(p => p.Place.Right) + Gap, (int)places.Max(p => p.Place.Bottom) + Gap));
        sheet.Canvas.Clear(SKColor.Parse(Palette.Grass[3]));
        foreach (var (picture, place) in places)
        {
            sheet.Canvas.Save();
            sheet.Canvas.Translate(place.Left, place.Top);
            sheet.Canvas.Scale(zoom);
            if (picture.HasShadow)
            {
                sheet.Canvas.DrawPicture(picture.Shadow());
            }

            sheet.Canvas.DrawPicture(picture.Body());
            sheet.Canvas.Restore();
        }

        using var image = sheet.Snapshot();
        using var png = image.Encode(SKEncodedImageFormat.Png, 100);
        File.WriteAllBytes(file, png.ToArray());
    }

    private static List<(SvgPicture Picture, SKRect Place)> Arrange(IEnumerable<SvgPicture> pictures, float zoom)
    {
        var places = new List<(SvgPicture, SKRect)>();
        float x = Gap, y = Gap, rowHeight = 0;
        foreach (var picture in pictures)
        {
            var (wide, high) = (picture.Box.Width * zoom, picture.Box.Height * zoom);
            // Three pictures 600 wide start at 10, 620 and 1230; the third would end at 1830, so
            // it opens a new row. The first test lets an overwide picture stay where a row begins.
            if (x > Gap && x + wide > Widest)
            {
                (x, y, rowHeight) = (Gap, y + rowHeight + Gap, 0);
            }

            places.Add((picture, SKRect.Create(x, y, wide, high)));
            x += wide + Gap;
            rowHeight = Math.Max(rowHeight, high);
        }

        return places;
    }
}
