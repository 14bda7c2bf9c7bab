/*
 * Builds the shader whose alpha decides how much of a picture a mask material keeps: 1 keeps a
 * point, 0 removes it. Of picks a compiled effect, fills its uniforms from the material and hands
 * the caller a new shader to dispose; LayerLook lays it over the picture with DstIn.
 */
using BrindleCove.Engine.Objects;
using SkiaSharp;

namespace BrindleCove.Engine.Graphics.Effects;

/// <summary>
/// What masks keep of a picture, drawn in a square whose upper left corner is (0, 0) and whose lower right one is (1, 1).
/// The values of the materials count from the lower left corner.
/// </summary>
internal static class MaskShaders
{
    /// <summary>
    /// Cuts a round hole: alpha is 0 within the radius. Heights are scaled by aspect, so the radius
    /// counts in picture widths and the hole stays round.
    /// </summary>
    private static readonly SKRuntimeEffect Circle = Shaders.Compile("""
        uniform float4 place; uniform float radius; uniform float aspect;
        half4 main(float2 p) {
            float away = distance(float2(p.x, p.y * aspect), float2(place.x, (1 - place.y) * aspect));
            return half4(smoothstep(radius - 0.004, radius + 0.004, away));
        }
        """);

    /// <summary>
    /// Inside the rectangle both parts of away are negative, so the inside is removed. Upwards
    /// (0.2, 0.6) becomes 0.4 to 0.8 from the top.
    /// </summary>
    private static readonly SKRuntimeEffect Rectangle = Shaders.Compile("""
        uniform float4 across; uniform float4 upwards; uniform float soft;
        half4 main(float2 p) {
            float2 low = float2(across.x, 1 - upwards.y), high = float2(across.y, 1 - upwards.x);
            float2 away = max(low - p, p - high);
            return half4(smoothstep(-soft, soft, max(away.x, away.y)));
        }
        """);

    /// <summary>
    /// With border (0.08, 0), x = 0.04 keeps half; the lower limit avoids dividing by zero and
    /// leaves top and bottom sharp.
    /// </summary>
    private static readonly SKRuntimeEffect Fade = Shaders.Compile("""
        uniform float4 border;
        half4 main(float2 p) {
            float2 kept = saturate(min(p, 1 - p) / max(border.xy, 0.0001));
            return half4(kept.x * kept.y);
        }
        """);

    public static SKShader? Of(Material material, Vector2I size) => material.Effect switch
    {
        MaterialEffect.CircleMask => Build(Circle, values =>
        {
            values["place"] = Four(material, MaterialKeys.Position);
            values["radius"] = material.GetFloat(MaterialKeys.Size);
            // Without the cast, 100 / 200 would be 0.
            values["aspect"] = (float)size.Y / size.X;
        }),
        MaterialEffect.RectangleMask => Build(Rectangle, values =>
        {
            values["across"] = Four(material, MaterialKeys.HorizontalEdge);
            values["upwards"] = Four(material, MaterialKeys.VerticalEdge);
            values["soft"] = material.GetFloat(MaterialKeys.Margin);
        }),
        MaterialEffect.FadeMask => Build(Fade, values => values["border"] = Four(material, MaterialKeys.Size)),
        _ => null,
    };

    private static float[] Four(Material material, string property)
    {
        var value = material.GetVector(property);
        return [value.X, value.Y, value.Z, value.W];
    }

    private static SKShader Build(SKRuntimeEffect effect, Action<SKRuntimeEffectUniforms> fill)
    {
        using var uniforms = new SKRuntimeEffectUniforms(effect);
        fill(uniforms);
        return effect.ToShader(uniforms);
    }
}
