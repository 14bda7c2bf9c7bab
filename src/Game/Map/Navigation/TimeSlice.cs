using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Core.Texts;

namespace BrindleCove.Game.Map.Navigation;

/// <summary>
/// How long a job may hold up a frame: a share of the frame's time that the server sets. <see cref="IsOver"/> is asked after
/// each piece of work.
/// </summary>
public struct TimeSlice
{
    private readonly double _seconds;
    private double _start;

    private TimeSlice(double seconds, double start) => (_seconds, _start) = (seconds, start);

    public static TimeSlice Start(IUserManager userManager, string multiplierKey, string usualMultiplier) =>
        Start(ReadInterval(userManager, multiplierKey, usualMultiplier));
    public static TimeSlice Start(float seconds) => new(seconds, Time.RealNow);

    /// <summary>The setting tells how many frames it lasts; what can't be read is one.</summary>
    /// <returns>Seconds.</returns>
    public static float ReadInterval(IUserManager userManager, string multiplierKey, string usualMultiplier) =>
        userManager.getSettings(multiplierKey, usualMultiplier).ParseOrDefaultFloat(1) / App.TargetFrameRate;

    /// <summary>For work that has to be done inside one call.</summary>
    public static TimeSlice Endless => new(double.PositiveInfinity, 0);

    /// <summary>True: wait for the next frame, then <see cref="Restart"/>.</summary>
    public readonly bool IsOver => !double.IsPositiveInfinity(_seconds) && Time.RealNow - _start > _seconds;
    public void Restart() => _start = Time.RealNow;
}
