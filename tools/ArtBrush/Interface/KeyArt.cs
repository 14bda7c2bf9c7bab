using SkiaSharp;

namespace BrindleCove.ArtBrush.Interface;

/// <summary>
/// The cove at dawn, for the loading screen: 1920 x 1080, from the sky forward to the meadow.
/// The upper middle stays free for the logo, the lower middle for the loading bar and a tip.
/// </summary>
public sealed class KeyArt(SKCanvas canvas, Func<string, Prop> art)
{
    /// <summary>A little more colour and contrast for the whole picture.</summary>
    private static readonly float[] Rich =
    [
        1.19f, -.07f, -.04f, 0, -.035f,
        -.035f, 1.15f, -.035f, 0, -.035f,
        -.035f, -.07f, 1.18f, 0, -.035f,
        0, 0, 0, 1, 0,
    ];

    public void Paint()
    {
        using var colours = new SKPaint { ColorFilter = SKColorFilter.CreateColorMatrix(Rich) };
        canvas.SaveLayer(colours);
        PaintSea(new MorningSea(canvas, art));
        PaintShore(new MorningShore(canvas, art));
        canvas.Restore();
    }

    private static void PaintSea(MorningSea sea)
    {
        sea.Sky();
        sea.Clouds();
        sea.FarIslands();
        sea.Sea();
        sea.Mist();
        sea.Ship();
    }

    private static void PaintShore(MorningShore shore)
    {
        shore.Land();
        shore.Grass();
        shore.Village();
        shore.Flowers();
        shore.Heroes();
        shore.Frame();
        shore.Air();
    }
}
