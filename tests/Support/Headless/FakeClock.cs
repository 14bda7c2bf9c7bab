namespace BrindleCove.Support.Headless;

/// <summary>A clock that a test moves. Each frame takes a sixtieth of a second, however long it takes.</summary>
public sealed class FakeClock : IClock
{
    public const int FramesPerSecond = 60;

    private long _frames;
    private double _skipped;
    private double _slept;

    /// <summary>The device's clock at the start of the test.</summary>
    public DateTime Start { get; set; } = new(2027, 3, 1, 9, 0, 0, DateTimeKind.Utc);
    public TimeZoneInfo LocalZone { get; set; } = TimeZoneInfo.Utc;

    public double Real => (_frames / (double)FramesPerSecond) + _skipped;
    public double Boot => Real + _slept;
    public DateTime UtcNow => Start.AddSeconds(Boot);

    public void WaitForFrame(int targetFrameRate) => _frames++;

    /// <summary>Time passes without a frame.</summary>
    public void Skip(double seconds) => _skipped += seconds;

    /// <summary>The machine sleeps; only <see cref="Boot"/> and the date go on.</summary>
    public void Sleep(double seconds) => _slept += seconds;
}
