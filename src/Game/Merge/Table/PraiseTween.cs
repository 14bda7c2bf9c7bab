/*
 * Plays a line of praise that swells from half size, stands still, then fades while it rises. The
 * template builds the tilted, empty label, OnSetData fills it with text and colour from TweenData,
 * and OnInit moves it aside and starts the sequence, which calls Arrive at its end.
 */
using BrindleCove.Game.Hud.Tweens;

namespace BrindleCove.Game.Merge.Table;

/// <summary>Pops up a little tilted, rests and fades.</summary>
public sealed class PraiseTween : ScreenBaseTween<TextTweenData>
{
    public static readonly Color Blue = Color.FromHex("#2687f2");

    private const float PopSeconds = 0.16f;
    private const float RestSeconds = 0.45f;
    private const float FadeSeconds = 0.3f;
    private static readonly Vector2 Aside = new(-96, 104);
    private static readonly Vector2 Size = new(700, 90);

    public static TweenSettings Settings { get; } = new(typeof(PraiseTween), new Template<ScreenBaseTween>(nameof(PraiseTween), b =>
    {
        var tween = b.New<Canvas>(nameof(PraiseTween)).Sized(Size.X, Size.Y).Object.Add<PraiseTween>();
        var style = TextStyle.On(Color.White, 66).OneLine with { Outline = new(Color.White, 0.24f, 0.02f) };
        tween.Words = b.Label(tween, style, "", Size.X, Size.Y).At(Align.MiddleCenter);
        tween.Words.Transform.LocalEulerAngles = new(0, 0, 9);
        return tween;
    }), Size, 2, 0);

    public Label Words { get; set; } = null!; // set by the template

    protected override void OnSetData() => (Words.Text, Words.Color) = (TweenData.TweenText ?? "", TweenData.TextColor);

    protected override void OnInit()
    {
        // Has to come before the sequence is built: the rise takes its goal from AnchoredPosition,
        // which must already include Aside.
        RectTransform.AnchoredPosition += Aside;
        RectTransform.LocalScale = new(0.5f);
        // 0.16 s of growing, 0.45 s of rest, then 0.3 s of fading and rising together: 0.91 s
        // until Arrive.
        Tween.Sequence().Append(RectTransform.ScaleTo(1, PopSeconds).Eased(Ease.OutBack)).Hold(RestSeconds)
            .Append(Words.FadeTo(0, FadeSeconds))
                .Join(RectTransform.AnchorTo(RectTransform.AnchoredPosition + new Vector2(0, 40), FadeSeconds))
            .On(this).OnComplete(Arrive);
    }
}
