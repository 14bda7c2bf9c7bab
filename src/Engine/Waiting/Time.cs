using BrindleCove.Engine.Hosting;

namespace BrindleCove.Engine.Waiting;

/// <summary>The clocks of the running game, all in seconds.</summary>
public static class Time
{
    private const float FramesPerSecond = 60;

    private static Clocks Clocks => GameLoop.Current.Clocks;

    /// <summary>Runs with <see cref="Scale"/> and stands while paused.</summary>
    public static double Now => Clocks.Now;

    /// <summary>As <see cref="Now"/>, from 0 at each single load of a scene.</summary>
    public static double SceneNow => Clocks.SceneNow;

    /// <summary>Ignores <see cref="Scale"/>, stands while paused.</summary>
    public static double UnscaledNow => Clocks.UnscaledNow;

    /// <summary>Real seconds since the start, pauses included. It moves on within a frame.</summary>
    public static double RealNow => Clocks.RealNow;

    /// <summary>As <see cref="RealNow"/>, the machine's sleep included.</summary>
    public static double BootNow => Clocks.BootNow;

    /// <summary>Never above 0.25 s times <see cref="Scale"/>.</summary>
    public static float Delta => (float)Clocks.Delta;

    /// <summary>Never above 0.25 s, however long the frame took.</summary>
    public static float UnscaledDelta => (float)Clocks.UnscaledDelta;

    /// <summary>The device's clock; the game's own "now" comes from the server.</summary>
    public static DateTime UtcNow => Clocks.UtcNow;
    public static DateTime LocalNow => Clocks.LocalNow;

    public static float Scale
    {
        get => Clocks.Scale;
        set => Clocks.Scale = value >= 0 ? value : throw new ArgumentOutOfRangeException(nameof(value), value, "Time can't run backwards");
    }

    public static int Frame => Clocks.Frame;

    /// <summary>What moves by a fixed share each frame at 60 frames a second, moves by this share now.</summary>
    public static float Share(float at60)
    {
        var frames = UnscaledDelta * FramesPerSecond;
        return MathF.Abs(frames - 1) < 0.001f ? at60 : 1 - MathF.Pow(1 - at60, frames);
    }
}
