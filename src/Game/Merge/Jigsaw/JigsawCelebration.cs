using BrindleCove.Framework.Ui.Texts;

namespace BrindleCove.Game.Merge.Jigsaw;

/// <summary>The page is whole.</summary>
public sealed class JigsawCelebration : Component
{
    private const float FadeSeconds = 0.5f;
    private const float ShineSeconds = 1.1f;
    private const float ShineWay = 1200;

    /// <summary>The cuts stay to be guessed.</summary>
    private const float Wholeness = 0.84f;

    public Image Odda { get; set; } = null!; // all of these are set by the template
    public SceneObject Rays { get; set; } = null!;
    public IReadOnlyList<ParticleEmitter> Confetti { get; set; } = [];
    public Image Whole { get; set; } = null!;
    public Image Shine { get; set; } = null!;

    /// <summary>Who is in the picture, and what Odda has to say about it.</summary>
    public LocalizedLabelUI Caption { get; set; } = null!;

    public void Play()
    {
        Odda.Sprite = Pictures.FindPortrait("odda-happy");
        Rays.SetActive(true);
        Whole.FadeTo(Wholeness, FadeSeconds);
        Caption.Object.SetActive(true);
        Caption.Transform.LocalScale = Vector3.Zero;
        Caption.Transform.ScaleTo(1, FadeSeconds).Eased(Ease.OutBack).After(FadeSeconds);
        Shine.RectTransform.AnchorTo(Shine.RectTransform.AnchoredPosition + new Vector2(ShineWay, 0), ShineSeconds).After(FadeSeconds / 2);
        foreach (var confetti in Confetti) confetti.Play();
    }

    protected override void OnCreate()
    {
        Rays.SetActive(false);
        Caption.Object.SetActive(false);
        Whole.Color = Color.White.WithAlpha(0);
    }
}
