using System.Globalization;
using BrindleCove.Framework.Core.Device;
using BrindleCove.Framework.Core.Texts;

namespace BrindleCove.Framework.Backend.Client;

/// <summary>Versions as one number each, so that they can be compared: 1.33.8 is 1033008.</summary>
public static class VersionHelper
{
    public static int getGameVersion() => getVersion(App.Version);

    /// <summary>Of the system that the game runs on.</summary>
    public static int getOSVersion() => getVersion(DeviceHelper.GetOsVersion());

    /// <summary>
    /// Missing and unreadable parts count as 0. The builds of some systems have five digits, which stand behind the others: 10.0.19045 is
    /// 1000019045.
    /// </summary>
    public static int getVersion(string version)
    {
        var parts = version.Split('.');
        return string.Create(CultureInfo.InvariantCulture, $"{Part(parts, 0)}{Part(parts, 1):000}{Part(parts, 2):000}").ParseOrDefault();
    }

    private static int Part(string[] parts, int index) => Math.Max(0, parts.ElementAtOrDefault(index).ParseOrDefault());
}
