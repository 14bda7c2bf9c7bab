using System.Globalization;
using SkiaSharp;

namespace BrindleCove.Engine.Graphics.Effects;

/// <summary>
/// What the colour effects look like, written once: as the text of the shader that draws the world, and as filters
/// for what is drawn singly.
/// </summary>
internal static class ColorLooks
{
    // Rows for red, green, blue and alpha; each with the share of red, green, blue and alpha and a constant.
    private static readonly Dictionary<ColorLook, float[]> Matrices = new()
    {
        [ColorLook.Gray] = [.30f, .55f, .15f, 0, 0, .30f, .55f, .15f, 0, 0, .30f, .55f, .15f, 0, 0, 0, 0, 0, 1, 0],
        [ColorLook.Foggy] = Towards(0xc3d8f6, share: .78f, alpha: .9f),
        [ColorLook.ClearQueue] = Towards(0xffffff, share: .3f, alpha: .75f),
        [ColorLook.Remove] = Towards(0xfff6b0, share: .2f, alpha: 1),
        [ColorLook.Glow] = Towards(0xfff5b5, share: .7f, alpha: 1),
    };

    public static ColorLook Of(MaterialEffect effect) => effect switch
    {
        MaterialEffect.Gray => ColorLook.Gray,
        MaterialEffect.Foggy => ColorLook.Foggy,
        MaterialEffect.ClearQueue => ColorLook.ClearQueue,
        MaterialEffect.Remove => ColorLook.Remove,
        MaterialEffect.Glow => ColorLook.Glow,
        MaterialEffect.Shine => ColorLook.Shine,
        _ => ColorLook.Plain,
    };

    public static SKColorFilter? Filter(ColorLook look) =>
        Matrices.TryGetValue(look, out var matrix) ? SKColorFilter.CreateColorMatrix(matrix) : null;

    /// <summary>A function <c>half4 look(half4 c, float kind)</c> for colours that are multiplied by their alpha.</summary>
    public static string ShaderText() =>
        "half4 look(half4 c, float kind) {\n" + string.Concat(Matrices.Select(entry => Case(entry.Key, entry.Value))) + "return c; }\n";

    private static string Case(ColorLook look, float[] m)
    {
        string Row(int row) => Format($"dot(c, half4({m[row]}, {m[row + 1]}, {m[row + 2]}, {m[row + 4]}))");
        return Format($"if (kind == {(float)look}) return half4({Row(0)}, {Row(5)}, {Row(10)}, c.a) * {m[18]};\n");
    }

    private static string Format(FormattableString text) => text.ToString(CultureInfo.InvariantCulture);

    private static float[] Towards(int rgb, float share, float alpha)
    {
        float Channel(int shift) => ((rgb >> shift) & 255) / 255f * share;
        var keep = 1 - share;
        return [keep, 0, 0, 0, Channel(16), 0, keep, 0, 0, Channel(8), 0, 0, keep, 0, Channel(0), 0, 0, 0, alpha, 0];
    }
}
