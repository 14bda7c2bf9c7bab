using BrindleCove.Framework.Ui.Arranging;
using BrindleCove.Game.Start.Preloading;
using SkiaSharp;

namespace BrindleCove.Desktop;

/// <summary>
/// Shows the picture of the loading screen as soon as there is a window, and keeps it there until the loading screen can be seen whole.
/// Until then the game's own frames would be black.
/// </summary>
public sealed class TitleSurface(ISurface surface, Task<SKImage?> picture) : ISurface
{
    /// <summary>Then the loading screen is shown as it is: better half a picture than one that stands still for ever.</summary>
    private const int MostFramesHeld = 60;
    private int _held;

    public Vector2I Size => surface.Size;
    public GRContext? Graphics => surface.Graphics;

    /// <summary>On any thread, for it takes as long as opening the window. None if the content has no such picture.</summary>
    /// <param name="contentFolder">Where the built content lies.</param>
    /// <param name="width">The window's, before a larger screen enlarges it. What is much larger takes longer to get to the screen.</param>
    public static SKImage? ReadPicture(string contentFolder, int width)
    {
        var file = width <= WindowPlace.Usual.Width ? PreloaderScene.SmallKeyArt : PreloaderScene.KeyArt + ".webp";
        using var codec = SKCodec.Create(Path.Combine(contentFolder, Assets.ResourceBundle, file));
        if (codec == null) return null;
        var size = codec.GetScaledDimensions(Math.Min(1, width / (float)codec.Info.Width));
        using var pixels = new SKBitmap(codec.Info.WithSize(size).WithColorType(SKColorType.Bgra8888));
        if (codec.GetPixels(pixels.Info, pixels.GetPixels()) != SKCodecResult.Success) return null;
        pixels.SetImmutable(); // or the picture would be a copy
        return SKImage.FromBitmap(pixels);
    }

    /// <summary>Before there is a surface to draw on. False: it has to wait for one.</summary>
    public static bool ShowBefore(DesktopWindow window, Task<SKImage?> picture)
    {
        if (!DesktopCopy.IsPossible || picture.GetAwaiter().GetResult() is not { } title) return false;
        using var pixels = title.PeekPixels();
        return DesktopCopy.Draw(window, pixels, SKRectI.Round(PlaceOf(title, window.PixelSize)));
    }

    public void ShowTitle()
    {
        using var title = picture.GetAwaiter().GetResult();
        if (title != null && surface is GlSurface card)
        {
            using var pixels = title.PeekPixels();
            card.Copy(pixels, SKRectI.Round(PlaceOf(title, Size)));
        }
        else
        {
            var canvas = surface.Begin();
            canvas.Clear(SKColors.Black);
            if (title != null) canvas.DrawImage(title, PlaceOf(title, Size), new SKSamplingOptions(SKFilterMode.Linear));
        }

        surface.Present();
    }

    public SKCanvas Begin() => surface.Begin();

    public void Present()
    {
        if (_held < MostFramesHeld && !IsLoadingScreenWhole) _held++;
        else
        {
            _held = MostFramesHeld;
            surface.Present();
        }
    }

    private static SKRect PlaceOf(SKImage title, Vector2I window)
    {
        var (room, size) = (new Vector2(window.X, window.Y), new Vector2(title.Width, title.Height));
        var (scale, up) = BackgroundFitterUI.Fit(room, size);
        var (corner, extent) = (((room - (size * scale)) / 2) - new Vector2(0, up), size * scale);
        return SKRect.Create(corner.X, corner.Y, extent.X, extent.Y);
    }

    private static bool IsLoadingScreenWhole => Scenes.IsLoaded(SceneNames.Preloader) && PicturesInView.AreThere;
}
