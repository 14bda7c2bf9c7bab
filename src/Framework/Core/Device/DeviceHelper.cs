using System.Globalization;
using System.Text.RegularExpressions;
using BrindleCove.Framework.Core.Texts;

namespace BrindleCove.Framework.Core.Device;

/// <summary>What the backend and the reports are told about the machine.</summary>
public static partial class DeviceHelper
{
    private const float TabletInches = 6.5f;

    private static readonly (string Name, Regex Version)[] Systems =
        [("Android", RgAnd()), ("iPhone", RgIph()), ("iOS", RgIos()), ("iPadOS", RgIpd()), ("Windows", RgWin())];

    public static string GetPlatform() =>
        OperatingSystem.IsAndroid() ? "android"
        : OperatingSystem.IsIOS() ? "ios"
        : OperatingSystem.IsWindows() ? "windows"
        : "other";

    /// <summary>The version in the name of the system; the whole name where it isn't known how versions are written there.</summary>
    public static string GetOsVersion() => VersionIn(App.Device.System);

    /// <summary>-1 where the version doesn't begin with a number.</summary>
    public static int GetMajorOsVersion() => GetOsVersion().Split('.')[0].ParseOrDefault(-1);

    /// <summary>-1 where the system has no such level.</summary>
    public static int GetAndroidSdkLevel() => RgApi().Match(App.Device.System).Groups[1].Value.ParseOrDefault(-1);

    /// <summary>The diagonal.</summary>
    public static float GetScreenInch() => Screen.Size.Length() / Screen.Dpi;

    public static string GetDeviceType() => GetScreenInch() > TabletInches ? "tablet" : "phone";

    public static string GetCpuArchitecture() => IntPtr.Size switch
    {
        8 => "64 bit",
        4 => "32 bit",
        var size => "Unknown ptr size -> " + size.ToString(CultureInfo.InvariantCulture),
    };

    /// <summary>A guess from memory and processor.</summary>
    public static int GetDeviceYear()
    {
        var info = DeviceCategorizationHelper.SystemInfo;
        return info.GetSystemMemory() switch
        {
            <= 768 => info.GetProcessorCount() >= 2 ? 2010 : 2009,
            <= 1024 => info.GetProcessorFreq() >= 1300 ? 2012 : 2011,
            <= 1536 => info.GetProcessorFreq() >= 1800 ? 2013 : 2012,
            <= 2048 => 2013,
            <= 3072 => 2014,
            <= 5120 => 2015,
            _ => 2016,
        };
    }

    private static string VersionIn(string system)
    {
        foreach (var (name, version) in Systems)
            if (system.Contains(name, StringComparison.Ordinal)) return version.Match(system).Groups[1].Value;
        return system;
    }

    [GeneratedRegex(@"Android OS ([\w(.)?]*)")]
    private static partial Regex RgAnd();

    [GeneratedRegex(@"iPadOS ([\w(.)?]*)")]
    private static partial Regex RgIpd();

    [GeneratedRegex(@"iPhone OS ([\w(.)?]*)")]
    private static partial Regex RgIph();

    [GeneratedRegex(@"iOS ([\w(.)?]*)")]
    private static partial Regex RgIos();

    [GeneratedRegex(@"Windows ([\w(.)?]*)")]
    private static partial Regex RgWin();

    [GeneratedRegex(@"API-(\d+)")]
    private static partial Regex RgApi();
}
