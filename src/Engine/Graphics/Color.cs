using System.Globalization;
using System.Numerics;
using System.Runtime.Intrinsics;
using SkiaSharp;

namespace BrindleCove.Engine.Graphics;

/// <summary>A colour of four floats from 0 to 1, not premultiplied.</summary>
public readonly record struct Color(float R, float G, float B, float A = 1)
{
    public static Color White => new(1, 1, 1);
    public static Color Black => new(0, 0, 0);
    public static Color Clear => new(0, 0, 0, 0);

    public Color WithAlpha(float alpha) => new(R, G, B, alpha);
    public static Color Lerp(Color from, Color to, float share) =>
        FromVector(Vector4.Lerp(from.ToVector(), to.ToVector(), share));

    public Vector4 ToVector() => new(R, G, B, A);
    public static Color FromVector(Vector4 v) => new(v.X, v.Y, v.Z, v.W);

    /// <summary>Alpha, red, green, blue from the highest byte down, as the drawing layer takes it.</summary>
    public uint ToArgb() => ArgbOf(ToVector());

    /// <summary>The same for Skia, of something that is only seen to this share.</summary>
    public SKColor ToSkia(float share = 1) => new(WithAlpha(A * share).ToArgb());

    internal static uint ArgbOf(Vector4 color)
    {
        var channels = Vector128.Clamp(Vector128.Shuffle(color.AsVector128(), Vector128.Create(2, 1, 0, 3)), Vector128<float>.Zero,
            Vector128<float>.One);
        var numbers = Vector128.ConvertToInt32((channels * 255) + Vector128.Create(0.5f)).AsUInt32();
        var halves = Vector128.Narrow(numbers, numbers);
        return Vector128.Narrow(halves, halves).AsUInt32().ToScalar();
    }

    /// <summary>Reads "#rrggbb" or "#rrggbbaa", with or without the hash.</summary>
    /// <exception cref="FormatException">It is neither.</exception>
    public static Color FromHex(string hex) => ReadHex(hex) ?? throw new FormatException($"No colour: \"{hex}\"");

    /// <summary>As <see cref="FromHex"/>, but none if it is no colour.</summary>
    public static Color? ReadHex(string? hex)
    {
        var digits = hex?.TrimStart('#') ?? "";
        if (digits.Length == 6) digits += "ff";
        if (digits.Length != 8 || !uint.TryParse(digits, NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out var value))
            return null;
        return new((value >> 24) / 255f, ((value >> 16) & 255) / 255f, ((value >> 8) & 255) / 255f, (value & 255) / 255f);
    }
}
