using BrindleCove.Framework.Backend.Clock;
using BrindleCove.Framework.Core.Device;

namespace BrindleCove.Game.Analytics;

internal static class Installation
{
    /// <summary>Seconds since the game was first started here, by this machine's clock.</summary>
    public static long Age => Timestamp.GetLocalTime() - VelSystemInfoHelper.GetSystemInfo().ApplicationInstallDate;
}
