using System.Globalization;
using System.Text;
using System.Text.RegularExpressions;

namespace BrindleCove.Framework.Core.Texts;

/// <summary>Reads numbers and names from texts that may be wrong, and changes how texts are written.</summary>
public static partial class VelStringExtensions
{
    /// <summary>
    /// A declared member by name (in any case) or number, or a combination for a flag enumeration. Anything else gives
    /// the default.
    /// </summary>
    public static T ToEnum<T>(this string? strValue, T defaultValue) where T : struct, Enum
    {
        if (!Enum.TryParse<T>(strValue, ignoreCase: true, out var value)) return defaultValue;
        // The name of an undeclared value is its number.
        var name = value.ToString();
        return char.IsDigit(name[0]) || name[0] == '-' ? defaultValue : value;
    }

    /// <summary>Reads plain digits with an optional sign: "4,200" and "4.2" give the default.</summary>
    public static int ParseOrDefault(this string? str, int defaultValue = 0) =>
        int.TryParse(str, NumberStyles.Integer, CultureInfo.InvariantCulture, out var value) ? value : defaultValue;

    /// <summary>Reads a number with a decimal point, whatever the language of the machine: "1,5" gives the default.</summary>
    public static float ParseOrDefaultFloat(this string? str, float defaultValue = 0) =>
        float.TryParse(str, NumberStyles.Float, CultureInfo.InvariantCulture, out var value) ? value : defaultValue;

    public static string FirstCharToUpper(this string input) => char.ToUpper(input[0]) + input[1..].ToLower();

    /// <summary>A text of one or two characters gives its first one only.</summary>
    public static string? ToCamelCase(this string? st)
    {
        if (string.IsNullOrEmpty(st)) return st;
        var first = char.ToLower(st[0]).ToString();
        return st.Length > 2 ? first + st[1..] : first;
    }

    /// <summary>"MapItemType" becomes "Map Item Type".</summary>
    public static string SplitCamelCase(this string input) => CapitalLetter().Replace(input, " $0").Trim();

    /// <summary>Decodes entities and written-out line breaks.</summary>
    public static string ConvertEncodedStringToNormal(this string? text) =>
        new StringBuilder(text)
            .Replace("&lt;", "<")
            .Replace("&gt;", ">")
            .Replace("&quot;", "\"")
            .Replace("&apos;", "'")
            .Replace("&amp;", "&")
            .Replace("\\n", "\n")
            .ToString();

    [GeneratedRegex("[A-Z]")]
    private static partial Regex CapitalLetter();
}
