/*
 * Turns four corner colours and a placed layout into a Skia shader. Make fills in the uniforms of
 * one small program, which is compiled on first use and then shared.
 */
using BrindleCove.Engine.Graphics;
using BrindleCove.Engine.Graphics.Effects;
using SkiaSharp;

namespace BrindleCove.Engine.UI.Text;

/// <summary>Colours letters from four corners: across the whole text sideways, within each line from top to bottom.</summary>
internal static class GradientShader
{
    /// <summary>
    /// fract starts the vertical blend again on each line: with top 10 and height 20, y = 35 gives
    /// 1.25, so 0.25. Skia expects premultiplied colour, hence c.rgb * c.a.
    /// </summary>
    private const string Source = """
        uniform float4 upperLeft;
        uniform float4 upperRight;
        uniform float4 lowerLeft;
        uniform float4 lowerRight;
        uniform float4 area; // left, top, width, height of a line

        half4 main(float2 p) {
            float x = clamp((p.x - area.x) / area.z, 0, 1);
            float y = fract((p.y - area.y) / area.w);
            float4 c = mix(mix(upperLeft, upperRight, x), mix(lowerLeft, lowerRight, x), y);
            return half4(half3(c.rgb * c.a), half(c.a));
        }
        """;

    private static readonly Lazy<SKRuntimeEffect> Effect = new(static () => Shaders.Compile(Source));

    public static SKShader Make(Gradient4 corners, TextLayout layout)
    {
        // Places stays empty until the layout's Place has run; Min would throw on it.
        var left = layout.Places.Length > 0 ? layout.Places.Min(place => place.X) : 0;
        // The shader divides by width and height, so both are kept at 1 or more.
        using var uniforms = new SKRuntimeEffectUniforms(Effect.Value)
        {
            ["upperLeft"] = Values(corners.UpperLeft),
            ["upperRight"] = Values(corners.UpperRight),
            ["lowerLeft"] = Values(corners.LowerLeft),
            ["lowerRight"] = Values(corners.LowerRight),
            ["area"] = new[] { left, layout.Top, Math.Max(layout.Width, 1), Math.Max(layout.LineStep, 1) },
        };
        return Effect.Value.ToShader(uniforms);
    }

    private static float[] Values(Color color) => [color.R, color.G, color.B, color.A];
}
