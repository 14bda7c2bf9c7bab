namespace BrindleCove.Engine.Hosting;

/// <summary>The clocks behind <see cref="Waiting.Time"/>.</summary>
internal sealed class Clocks(IClock host)
{
    private const double LongestFrame = 0.25;

    /// <summary>Readings of the two clocks drift a little apart; a machine that slept is seconds ahead.</summary>
    private const double ShortestSleep = 1;

    private readonly double _start = host.Real;
    private readonly double _bootStart = host.Boot;
    private double _lastFrame = host.Real;
    private double _sceneStart;
    private double _sleepSoFar;

    public int Frame { get; private set; }
    public double Now { get; private set; }
    public double UnscaledNow { get; private set; }
    public double Delta { get; private set; }
    public double UnscaledDelta { get; private set; }
    public float Scale { get; set; } = 1;

    public double SceneNow => Now - _sceneStart;
    public double RealNow => host.Real - _start;
    public double BootNow => host.Boot - _bootStart;
    public DateTime UtcNow => host.UtcNow;
    public DateTime LocalNow => TimeZoneInfo.ConvertTimeFromUtc(host.UtcNow, host.LocalZone);

    private double Sleep => BootNow - RealNow;

    public void Advance()
    {
        var now = host.Real;

        // Up to the next microsecond: by a rounding error, 0.1 s would often take seven frames instead of six.
        UnscaledDelta = Math.Clamp(Math.Ceiling((now - _lastFrame) * 1e6) / 1e6, 0, LongestFrame);
        Delta = UnscaledDelta * Scale;
        _lastFrame = now;
        UnscaledNow += UnscaledDelta;
        Now += Delta;
        Frame++;
    }

    /// <summary>
    /// The time that just passed counts for nothing but the real clocks. If the machine slept meanwhile, that was part of this pause.
    /// </summary>
    public void SkipPause() => (_lastFrame, _sleepSoFar) = (host.Real, Sleep);

    public void StartScene() => _sceneStart = Now;

    /// <summary>True once after each sleep of the machine.</summary>
    public bool HasSlept()
    {
        var before = _sleepSoFar;
        _sleepSoFar = Sleep;
        return _sleepSoFar - before > ShortestSleep;
    }
}
