namespace BrindleCove.Benchmarks.Frame;

/// <summary>Never waits: each frame comes a sixtieth of a second after the last one.</summary>
internal sealed class SteadyClock : IClock
{
    private int _frames;

    public double Real => _frames / 60.0;
    public double Boot => Real;
    public DateTime UtcNow => DateTime.UtcNow;
    public TimeZoneInfo LocalZone => TimeZoneInfo.Utc;
    public void WaitForFrame(int targetFrameRate) => _frames++;
}
