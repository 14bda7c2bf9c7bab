using SkiaSharp;

namespace BrindleCove.Support.Pictures;

/// <summary>The pictures that tests compare with.</summary>
public static class KnownPicture
{
    private static readonly string Drawn = Path.Combine(AppContext.BaseDirectory, "drawn");

    /// <param name="picture">What was drawn.</param>
    /// <param name="name">The file's name without its end.</param>
    /// <param name="tolerance">How far it may differ.</param>
    /// <param name="folder">Where the test's source lies; the pictures are below it.</param>
    public static void Compare(SKBitmap picture, string name, Tolerance tolerance, string folder)
    {
        var path = Path.Combine(folder, "Pictures", name + ".png");
        if (!File.Exists(path))
            throw new PictureException($"No picture to compare with at {path}. If {Save(picture, name)} looks right, put it there");

        using var known = SKBitmap.Decode(path);
        if ((known.Width, known.Height) != (picture.Width, picture.Height))
            throw new PictureException($"{name} is {picture.Width} x {picture.Height} now, not {known.Width} x {known.Height}");

        var share = ShareOff(known, picture, tolerance.Step);
        if (share <= tolerance.Share) return;
        throw new PictureException($"{name} looks different: {share:P1} of its pixels. Now: {Save(picture, name)}, before: {path}");
    }

    /// <summary>The share of pixels of which a channel differs by more than the step.</summary>
    public static float ShareOff(SKBitmap a, SKBitmap b, int step)
    {
        var off = 0;
        var (first, second) = (a.Pixels, b.Pixels);
        for (var i = 0; i < first.Length; i++)
        {
            if (Distance(first[i], second[i]) > step) off++;
        }

        return off / (float)first.Length;
    }

    private static int Distance(SKColor a, SKColor b) =>
        Math.Max(Math.Max(Math.Abs(a.Red - b.Red), Math.Abs(a.Green - b.Green)),
            Math.Max(Math.Abs(a.Blue - b.Blue), Math.Abs(a.Alpha - b.Alpha)));

    private static string Save(SKBitmap picture, string name)
    {
        Directory.CreateDirectory(Drawn);
        var path = Path.Combine(Drawn, name + ".png");
        using var png = picture.Encode(SKEncodedImageFormat.Png, 100);
        File.WriteAllBytes(path, png.ToArray());
        return path;
    }
}

public sealed class PictureException(string message) : Exception(message);
