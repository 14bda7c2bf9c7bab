/*
 * Leads tints, volumes and material values to a goal through Tween.Lead. The object passed in is
 * what Tween.Kill looks for by reference; only the material tween runs on a wrapper and names its
 * material afterwards with On.
 */
using System.Numerics;
using BrindleCove.Engine.Audio;
using BrindleCove.Engine.Graphics;

namespace BrindleCove.Engine.Animation.Tweens;

/// <summary>Changes how the world looks and sounds.</summary>
public static class WorldTweens
{
    /// <summary>Keeps the colour.</summary>
    public static Tweener FadeTo(this Renderer target, float alpha, float seconds) =>
        Tween.Lead<Renderer, float, FloatBlend>(target, alpha, seconds, static t => t.Tint.A,
            static (t, v) => t.Tint = t.Tint.WithAlpha(v));

    /// <summary>
    /// Leads all of the tint, alpha included, so it competes with a FadeTo on the same renderer.
    /// </summary>
    public static Tweener ColorTo(this Renderer target, Color tint, float seconds) =>
        Tween.Lead<Renderer, Color, ColorBlend>(target, tint, seconds, static t => t.Tint, static (t, v) => t.Tint = v);

    /// <summary>
    /// Reaching 0 only silences the source; stopping it takes an OnComplete call.
    /// </summary>
    public static Tweener VolumeTo(this AudioSource target, float volume, float seconds) =>
        Tween.Lead<AudioSource, float, FloatBlend>(target, volume, seconds, static t => t.Volume, static (t, v) => t.Volume = v);

    /// <summary>The material itself changes: use a copy of a shared one.</summary>
    public static Tweener To(this Material target, string property, Vector4 value, float seconds) =>
        Tween.Lead<MaterialProperty, Vector4, Vector4Blend>(
            new(target, property), value, seconds, static p => p.Material.GetVector(p.Name), static (p, v) => p.Material.Set(p.Name, v))
            .On(target);

    /// <summary>
    /// Carries the name beside the material, so that the getter and setter need no captured state.
    /// Each call makes a new one, which no caller could pass to Tween.Kill.
    /// </summary>
    private sealed record MaterialProperty(Material Material, string Name);
}
