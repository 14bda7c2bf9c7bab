namespace BrindleCove.Desktop;

/// <summary>Where the player has let the window stand, neither full screen nor maximised nor minimised.</summary>
public sealed class SettledArea
{
    /// <summary>Some desktops make a window as large as the screen before they say that it is maximised.</summary>
    private const ulong MillisecondsToSettle = 500;

    private RectI _latest;
    private ulong _since;

    /// <summary>None: it hasn't stood anywhere yet.</summary>
    public RectI? Area { get; private set; }

    /// <param name="area">Of the window now.</param>
    /// <param name="now">In milliseconds.</param>
    public void Note(RectI area, ulong now)
    {
        if (area != _latest) (_latest, _since) = (area, now);
        else if (now - _since >= MillisecondsToSettle) Area = area;
    }
}
