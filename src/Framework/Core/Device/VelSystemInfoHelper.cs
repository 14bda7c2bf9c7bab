/*
 * Gathers build number, install and update times, model, locale and system version into one
 * record, handed out through a PerGame holder. The update time is the last write of the running
 * program's file; the install time comes from the preferences, where GetInstallDate writes it if
 * no readable one is there.
 */
using System.Globalization;
using BrindleCove.Framework.Backend.Clock;

namespace BrindleCove.Framework.Core.Device;

/// <param name="ApplicationInstallDate">Unix seconds, as the date of the update.</param>
public sealed record VelSystemInfo(
    int ApplicationBuildNumber, long ApplicationInstallDate, long ApplicationUpdateDate, string DeviceModel, string DeviceLocale,
    int OSVersionCode, string OSBuildNumber);

/// <summary>Knows since when the game is installed here.</summary>
public static class VelSystemInfoHelper
{
    internal const string InstallDateKey = "Brc.Installed";

    private static readonly PerGame<VelSystemInfo> _systemInfo = new(LoadInfoFromDevice);

    public static VelSystemInfo GetSystemInfo() => _systemInfo.Value;

    /// <summary>
    /// OSVersionCode is -1 where the system's name holds no "API-" number.
    /// </summary>
    private static VelSystemInfo LoadInfoFromDevice() => new(
        ApplicationBuildNumber: Backend.Client.VersionHelper.getGameVersion(),
        ApplicationInstallDate: GetInstallDate(),
        ApplicationUpdateDate: new DateTimeOffset(File.GetLastWriteTimeUtc(Environment.ProcessPath!)).ToUnixTimeSeconds(),
        App.Device.Model,
        CultureInfo.InstalledUICulture.Name,
        DeviceHelper.GetAndroidSdkLevel(),
        DeviceHelper.GetOsVersion());

    // The first start counts: files of the program are replaced by every update.
    private static long GetInstallDate()
    {
        // NumberStyles.None takes digits alone, so a missing, signed or padded text counts as no
        // date.
        if (long.TryParse(Preferences.GetText(InstallDateKey), NumberStyles.None, CultureInfo.InvariantCulture, out var known))
            return known;
        var now = Timestamp.GetSystemLocalTime();
        Preferences.Set(InstallDateKey, now.ToString(CultureInfo.InvariantCulture));
        // Flushed at once, so the next start finds this date instead of setting a later one.
        Preferences.Flush();
        return now;
    }
}
