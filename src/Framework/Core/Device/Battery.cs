using System.Globalization;

namespace BrindleCove.Framework.Core.Device;

public static class Battery
{
    private const string Supplies = "/sys/class/power_supply";

    /// <summary>From 0 to 1, or -1 without a battery or where nobody says.</summary>
    public static float Level =>
        int.TryParse(Read("capacity"), NumberStyles.Integer, CultureInfo.InvariantCulture, out var percent) ? percent / 100f : -1;

    /// <summary>"Charging", "Discharging", "Not charging", "Full" or "Unknown".</summary>
    public static string Status => Read("status") ?? "Unknown";

    private static string? Read(string file)
    {
        try
        {
            // The only one is "BAT1" on many a machine.
            return Directory.Exists(Supplies) && Directory.EnumerateDirectories(Supplies, "BAT*").Order().FirstOrDefault() is { } battery
                ? File.ReadAllText(Path.Combine(battery, file)).Trim()
                : null;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            return null;
        }
    }
}
