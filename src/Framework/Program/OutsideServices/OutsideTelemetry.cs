/*
 * Times named stretches of work: Begin notes the real time under a new handle, and End takes the
 * handle back and logs the seconds that have passed.
 */
using System.Globalization;

namespace BrindleCove.Framework.Program.OutsideServices;

/// <summary>Measures how long the game loads.</summary>
public sealed class OutsideTelemetry() : OutsideService("Telemetry")
{
    private readonly Dictionary<ulong, (string What, double Since)> _running = [];
    private ulong _lastHandle;

    public void Start() => Note("started");

    public ulong Begin(string what)
    {
        _running.Add(++_lastHandle, (what, Time.RealNow));
        return _lastHandle;
    }

    public void End(ulong handle)
    {
        // Handles start at 1 and are removed here, so a second End with the same one logs nothing.
        if (_running.Remove(handle, out var recording))
            Note(string.Create(CultureInfo.InvariantCulture, $"{recording.What} took {Time.RealNow - recording.Since:0.00} s"));
    }
}
