using System.Globalization;

namespace BrindleCove.Framework.Core.Device;

public static class Battery
{
    private const string Folder = "/sys/class/power_supply/BAT0/";

    /// <summary>From 0 to 1, or -1 without a battery or where nobody says.</summary>
    public static float Level =>
        int.TryParse(Read("capacity"), NumberStyles.Integer, CultureInfo.InvariantCulture, out var percent) ? percent / 100f : -1;

    /// <summary>"Charging", "Discharging", "Not charging", "Full" or "Unknown".</summary>
    public static string Status => Read("status") ?? "Unknown";

    private static string? Read(string file)
    {
        try
        {
            return File.Exists(Folder + file) ? File.ReadAllText(Folder + file).Trim() : null;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            return null;
        }
    }
}
