namespace BrindleCove.Engine.Waiting;

/// <summary>The clocks of the running game, all in seconds.</summary>
public static class Time
{
    /// <summary>Runs with <see cref="Scale"/> and stands while paused.</summary>
    public static double Now => throw new NotImplementedException();

    /// <summary>As <see cref="Now"/>, from 0 at each single load of a scene.</summary>
    public static double SceneNow => throw new NotImplementedException();

    /// <summary>Ignores <see cref="Scale"/>, stands while paused.</summary>
    public static double UnscaledNow => throw new NotImplementedException();

    /// <summary>Real seconds since the start, pauses included.</summary>
    public static double RealNow => throw new NotImplementedException();

    /// <summary>As <see cref="RealNow"/>, the machine's sleep included.</summary>
    public static double BootNow => throw new NotImplementedException();

    /// <summary>Never above 0.25 s times <see cref="Scale"/>.</summary>
    public static float Delta => throw new NotImplementedException();
    public static float UnscaledDelta => throw new NotImplementedException();

    /// <summary>The device's clock; the game's own "now" comes from the server.</summary>
    public static DateTime UtcNow => throw new NotImplementedException();
    public static DateTime LocalNow => throw new NotImplementedException();
    public static float Scale { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }
    public static int Frame => throw new NotImplementedException();

    /// <summary>What moves by a fixed share each frame at 60 frames a second, moves by this share now.</summary>
    public static float Share(float at60) => throw new NotImplementedException();
}
