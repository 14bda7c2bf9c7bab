using System.Globalization;

namespace BrindleCove.Framework.Core.Device;

public static class Battery
{
    private const string CapacityFile = "/sys/class/power_supply/BAT0/capacity";

    /// <summary>From 0 to 1, or -1 without a battery or where nobody says.</summary>
    public static float Level
    {
        get
        {
            try
            {
                return File.Exists(CapacityFile) ? int.Parse(File.ReadAllText(CapacityFile), CultureInfo.InvariantCulture) / 100f : -1;
            }
            catch (Exception e) when (e is IOException or UnauthorizedAccessException or FormatException)
            {
                return -1;
            }
        }
    }
}
