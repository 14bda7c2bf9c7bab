using System.Numerics;
using BrindleCove.Engine.Graphics.Loading;
using BrindleCove.Engine.Hosting;
using BrindleCove.Engine.Objects;
using BrindleCove.Engine.UI.Text;
using SkiaSharp;

namespace BrindleCove.Engine.UI.Drawing;

/// <summary>
/// Has other threads make the letters of a window that is about to appear. Skia keeps them for everybody; each new one costs it
/// some ten microseconds, and a window may need hundreds.
/// </summary>
internal static class LettersAhead
{
    private const int Threads = 3;

    /// <param name="window">A canvas that nobody has seen yet.</param>
    public static void Make(Canvas window)
    {
        if (!GameLoop.Current.Get<CanvasSystem>().KeepsStill) return;
        window.HasLetters = true;
        GameLoop.Current.Get<TextureLoader>().Rest(); // a window that is drawn for the first time is dear enough
        var size = GameLoop.Current.Host.Platform.Size;
        var recorders = new SKPictureRecorder[Threads];
        for (var i = 0; i < Threads; i++) (recorders[i] = new()).BeginRecording(SKRect.Create(size.X, size.Y));
        var count = 0;
        Write(window.RectTransform, CanvasSystem.RestingPlaceOf(window.RectTransform), size, recorders, ref count);
        foreach (var recorder in recorders)
        {
            var letters = recorder.EndRecording();
            recorder.Dispose();
            GameLoop.Current.Get<Workers>().Run(() => Draw(letters, size), static (_, error) =>
            {
                if (error != null) App.Log(error, nameof(LettersAhead));
            });
        }
    }

    private static void Write(RectTransform node, Matrix3x2 place, Vector2I size, SKPictureRecorder[] recorders, ref int count)
    {
        if (node.Object.Get<CanvasGroup>() is { Enabled: true, Alpha: <= 0 }) return;
        if (node.Object.Get<Label>() is { Enabled: true } label)
        {
            var canvas = recorders[count++ % Threads].RecordingCanvas;
            canvas.SetMatrix(place.ToWindow(size));
            label.DrawLetters(canvas);
        }

        foreach (var below in node.Below)
        {
            if (below is RectTransform { Object.ActiveSelf: true } child)
                Write(child, child.LocalMatrix * place, size, recorders, ref count);
        }
    }

    /// <summary>Where doesn't matter.</summary>
    private static bool Draw(SKPicture letters, Vector2I size)
    {
        using var surface = SKSurface.Create(new SKImageInfo(size.X, size.Y, SKColorType.Alpha8, SKAlphaType.Premul));
        surface.Canvas.DrawPicture(letters);
        letters.Dispose();
        return true;
    }
}
