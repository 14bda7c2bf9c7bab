using System.Numerics;
using BrindleCove.Engine.Hosting;
using BrindleCove.Engine.Objects;

namespace BrindleCove.Engine.Input;

/// <summary>The window, in pixels.</summary>
public static class Screen
{
    public static Vector2 Size => Platform.Size.ToVector2();

    /// <summary>The part that no notch or rounded corner covers: on a desktop all of it.</summary>
    public static Rect SafeArea => new(0, 0, Size.X, Size.Y);

    public static float Dpi => Platform.Dpi;

    public static bool FullScreen
    {
        get => Platform.FullScreen;
        set => Platform.FullScreen = value;
    }

    private static IPlatform Platform => GameLoop.Current.Host.Platform;
}
