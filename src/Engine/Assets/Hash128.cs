using System.Globalization;

namespace BrindleCove.Engine.Assets;

/// <summary>The content hash that tells two versions of a bundle apart.</summary>
public readonly record struct Hash128(UInt128 Value)
{
    public static Hash128 Parse(string hex) => new(UInt128.Parse(hex, NumberStyles.HexNumber, CultureInfo.InvariantCulture));
    public static bool IsHash(string text) =>
        text.Length == 32 && UInt128.TryParse(text, NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out _);
    public override string ToString() => Value.ToString("x32", CultureInfo.InvariantCulture);
}
