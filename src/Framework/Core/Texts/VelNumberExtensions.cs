using System.Globalization;

namespace BrindleCove.Framework.Core.Texts;

public static class VelIntExtensions
{
    /// <summary>With group separators: "1,234,567".</summary>
    public static string ToFormat(this int value) => value.ToString("n0", CultureInfo.CurrentCulture);

    /// <summary>"+1500", "-7", "0".</summary>
    public static string ToSignedString(this int value) => value.ToString("+#;-#;0", CultureInfo.InvariantCulture);
}

public static class VelFloatExtensions
{
    /// <summary>Up to so many decimal places; negative places round to tens, hundreds and so on.</summary>
    public static float RoundUp(this float input, int places)
    {
        var factor = MathF.Pow(10, places);
        return MathF.Ceiling(input * factor) / factor;
    }
}

public static class VersionExtensions
{
    /// <summary>A number that grows with the version. "1.33" has no build and is one less than "1.33.0".</summary>
    public static int ToInt(this Version version) => (version.Major * 1_000_000) + (version.Minor * 1_000) + version.Build;
}
