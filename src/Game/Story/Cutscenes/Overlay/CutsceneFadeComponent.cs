using BrindleCove.Framework.Ui.Texts;

namespace BrindleCove.Game.Story.Cutscenes.Overlay;

/// <summary>Closes the view upon a point, says something in the dark, and opens it again.</summary>
public sealed class CutsceneFadeComponent : Component
{
    private const float _duration = 0.5f;

    [Inject] private readonly LocalizationManager _localizationManager = null!;

    public SceneObject Canvas { get; set; } = null!; // these three are set by whoever builds the scene
    public CircleVeil Image { get; set; } = null!;
    public Label Text { get; set; } = null!;

    /// <param name="screenPositionTarget">As a share of the screen, from its lower left corner.</param>
    /// <param name="translationKey">What is said.</param>
    /// <param name="onComplete">It can be read. Not called after <see cref="Reset"/>.</param>
    /// <param name="darkness">Less than 1 lets the island shine through.</param>
    public void PlayFadeIn(Vector2 screenPositionTarget, string translationKey, Action onComplete, float darkness = 1)
    {
        Canvas.SetActive(true);
        Text.Text = _localizationManager.GetLocalizedString(translationKey);
        Text.Color = Text.Color.WithAlpha(0);
        StopTweens();
        (Image.Position, Image.Color) = (screenPositionTarget, Color.White.WithAlpha(darkness));
        MoveVeil(1, -Image.Margin, () => Text.FadeTo(1, _duration).On(Text).OnComplete(onComplete));
    }

    /// <param name="onComplete">The view is open. Not called after <see cref="Reset"/>.</param>
    public void PlayFadeOut(Action onComplete)
    {
        Canvas.SetActive(true);
        StopTweens();
        Text.FadeTo(0, _duration).On(Text);
        MoveVeil(0, 1, () =>
        {
            Canvas.SetActive(false);
            onComplete();
        });
    }

    /// <summary>Opens the view at once. What was on its way is forgotten, or it would cover the map again.</summary>
    public void Reset()
    {
        StopTweens();
        Canvas.SetActive(false);
    }

    private void MoveVeil(float from, float to, Action onComplete) =>
        Tween.Value(from, to, _duration, size => Image.Size = size).Eased(Ease.Linear).On(Image).OnComplete(onComplete);

    private void StopTweens()
    {
        Tween.Kill(Image);
        Tween.Kill(Text);
    }
}
