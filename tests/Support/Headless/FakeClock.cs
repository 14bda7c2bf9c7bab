namespace BrindleCove.Support.Headless;

/// <summary>A clock that a test moves. Each frame counts for a <see cref="FrameLength"/>, however long it takes.</summary>
public sealed class FakeClock : IClock
{
    public const int FramesPerSecond = 60;

    /// <summary>A quarter of a second. A frame never counts for more.</summary>
    public const int LongestFrame = FramesPerSecond / 4;

    private long _sixtieths;
    private double _skipped;
    private double _slept;

    /// <summary>The device's clock at the start of the test.</summary>
    public DateTime Start { get; set; } = new(2027, 3, 1, 9, 0, 0, DateTimeKind.Utc);
    public TimeZoneInfo LocalZone { get; set; } = TimeZoneInfo.Utc;

    /// <summary>In sixtieths of a second: usually one.</summary>
    public int FrameLength { get; set; } = 1;

    public double Real => (_sixtieths / (double)FramesPerSecond) + _skipped;
    public double Boot => Real + _slept;
    public DateTime UtcNow => Start.AddSeconds(Boot);

    public void WaitForFrame(int targetFrameRate) => _sixtieths += FrameLength;

    /// <summary>Time passes without a frame.</summary>
    public void Skip(double seconds) => _skipped += seconds;

    /// <summary>The machine sleeps; only <see cref="Boot"/> and the date go on.</summary>
    public void Sleep(double seconds) => _slept += seconds;
}
