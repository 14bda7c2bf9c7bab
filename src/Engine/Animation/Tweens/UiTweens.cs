/*
 * Builds tweens that lead one property of an interface object from its present value to the given
 * one. Each method hands Tween.Lead a getter and a setter; the getter serves when the tween first
 * starts, after any delay, so changes made until then count. The tween already runs when it is
 * returned.
 */
using System.Numerics;
using BrindleCove.Engine.Graphics;
using BrindleCove.Engine.UI;

namespace BrindleCove.Engine.Animation.Tweens;

/// <summary>Moves, fades and fills what the interface is made of.</summary>
public static class UiTweens
{
    /// <summary>
    /// Shares its target with SizeTo: Tween.Kill on this RectTransform ends both.
    /// </summary>
    public static Tweener AnchorTo(this RectTransform target, Vector2 anchoredPosition, float seconds) =>
        Tween.Lead<RectTransform, Vector2, Vector2Blend>(
            target, anchoredPosition, seconds, static t => t.AnchoredPosition, static (t, v) => t.AnchoredPosition = v);

    public static Tweener SizeTo(this RectTransform target, Vector2 sizeDelta, float seconds) =>
        Tween.Lead<RectTransform, Vector2, Vector2Blend>(target, sizeDelta, seconds, static t => t.SizeDelta,
            static (t, v) => t.SizeDelta = v);

    public static Tweener FadeTo(this CanvasGroup target, float alpha, float seconds) =>
        Tween.Lead<CanvasGroup, float, FloatBlend>(target, alpha, seconds, static t => t.Alpha, static (t, v) => t.Alpha = v);

    /// <summary>Keeps the colour.</summary>
    public static Tweener FadeTo(this Graphic target, float alpha, float seconds) =>
        Tween.Lead<Graphic, float, FloatBlend>(target, alpha, seconds, static t => t.Color.A,
            static (t, v) => t.Color = t.Color.WithAlpha(v));

    /// <summary>
    /// Writes alpha too. Beside a FadeTo on the same graphic, whichever steps later in the frame
    /// decides the alpha.
    /// </summary>
    public static Tweener ColorTo(this Graphic target, Color color, float seconds) =>
        Tween.Lead<Graphic, Color, ColorBlend>(target, color, seconds, static t => t.Color, static (t, v) => t.Color = v);

    /// <summary>
    /// With the default OutQuad, a fill from 0 to 1 stands at 0.75 after half its seconds;
    /// Eased(Ease.Linear) makes it steady.
    /// </summary>
    public static Tweener FillTo(this Image target, float amount, float seconds) =>
        Tween.Lead<Image, float, FloatBlend>(target, amount, seconds, static t => t.FillAmount, static (t, v) => t.FillAmount = v);
}
