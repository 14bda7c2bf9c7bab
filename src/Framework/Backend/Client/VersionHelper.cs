using System.Globalization;
using System.Text.RegularExpressions;
using BrindleCove.Framework.Core.Device;
using BrindleCove.Framework.Core.Texts;

namespace BrindleCove.Framework.Backend.Client;

/// <summary>Versions as one number each, so that they can be compared: 1.33.8 is 1033008.</summary>
public static partial class VersionHelper
{
    public static int getGameVersion() => getVersion(App.Version);

    /// <summary>Of the system that the game runs on. Some give their version only within a longer name: "Ubuntu 24.04.1 LTS".</summary>
    public static int getOSVersion() => getVersion(NumbersInName().Match(DeviceHelper.GetOsVersion()).Value);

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

    [GeneratedRegex(@"\d+(\.\d+)*")]
    private static partial Regex NumbersInName();
}
