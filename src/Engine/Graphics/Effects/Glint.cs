using BrindleCove.Engine.Objects;
using SkiaSharp;

namespace BrindleCove.Engine.Graphics.Effects;

/// <summary>The light of <see cref="ColorLook.Shine"/>: a slanting stripe that crosses the picture in steps, then rests.</summary>
internal static class Glint
{
    public const int Steps = 48;
    private const double SecondsPerRound = 4;
    private const double SecondsPerStep = 1 / 60.0;

    private static readonly Lazy<SKRuntimeEffect> Light = new(static () => Shaders.Compile(ShaderText + """
        uniform float moment; uniform float2 size;
        half4 main(float2 p) { return half4(glint(p * size, moment)); }
        """));

    /// <summary>Its width is measured in pixels of the picture.</summary>
    public static string ShaderText => $$"""
        half glint(float2 p, float moment) {
            float away = fract((p.x + p.y * 0.5) / 420 - moment / {{Steps}} + 0.5) - 0.5;
            return half(0.6 * smoothstep(0.07, 0.0, abs(away)));
        }

        """;

    /// <summary>0 while it rests, else 1 to <see cref="Steps"/>.</summary>
    public static int StepAt(double seconds)
    {
        var step = (int)(seconds % SecondsPerRound / SecondsPerStep);
        return step < Steps ? step + 1 : 0;
    }

    /// <summary>The light alone, in a square from (0, 0) to (1, 1).</summary>
    /// <param name="step">What <see cref="StepAt"/> has answered.</param>
    /// <param name="size">Of the picture that it runs over, in pixels.</param>
    public static SKShader Shader(int step, Vector2I size)
    {
        using var uniforms = new SKRuntimeEffectUniforms(Light.Value) { ["moment"] = (float)step, ["size"] = new SKPoint(size.X, size.Y) };
        return Light.Value.ToShader(uniforms);
    }
}
