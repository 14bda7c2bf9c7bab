namespace BrindleCove.Engine.Hosting;

/// <summary>Every clock of the engine comes from here, so that a test can move them.</summary>
public interface IClock
{
    /// <summary>Seconds since some fixed moment; stands while the machine sleeps.</summary>
    double Real { get; }

    /// <summary>As <see cref="Real"/>, with the time the machine slept.</summary>
    double Boot { get; }

    DateTime UtcNow { get; }
    TimeZoneInfo LocalZone { get; }

    /// <summary>Returns when the next frame is due. A test's clock moves on instead.</summary>
    void WaitForFrame(int targetFrameRate);
}
