/*
 * Covers the screen from a point that depends on the character, keeps the text up for a while and
 * opens the screen again, each stage starting the next through its callback until the last one
 * completes the step.
 */
using BrindleCove.Game.Story.Cutscenes.Overlay;

namespace BrindleCove.Game.Story.Cutscenes.Commands.Flow;

/// <summary>Covers the screen, says something, and opens it again.</summary>
public sealed class CutsceneFadeExecutor : CutsceneCommandExecutor, INonSkippableCommandExecutor
{
    [Inject] private readonly CutsceneFadeComponent _cutsceneFade = null!;
    [Inject] private readonly FadePoint _fadePoint = null!;

    private string _translationKey = "";
    private string _character = "";
    private float _duration;
    private float _darkness;
    /// <summary>
    /// Null until the screen is covered, so a skip during the fade in finds nothing to stop.
    /// </summary>
    private Tweener? _delay;

    /// <summary>
    /// The pause is unscaled, so it lasts as long when game time is slowed or stopped.
    /// </summary>
    public override void Execute() => _cutsceneFade.PlayFadeIn(_fadePoint.Of(_character), _translationKey, () =>
        _delay = Tween.Delay(_duration, () => _cutsceneFade.PlayFadeOut(Complete)).Unscaled(), _darkness);

    public override void Skip()
    {
        // A delay left running would later play the fade out and complete the step a second time.
        _delay?.Kill();
        _cutsceneFade.Reset();
        Complete();
    }

    public override void ExecuteSkipped() => Complete();

    protected override void Read(CutsceneCommandParameters parameters) => (_translationKey, _character, _duration, _darkness) = (
        parameters.GetOptionalParam(StepKey.TranslationKey, ""), parameters.GetCharacter(),
        parameters.GetOptionalFloatParam(StepKey.Duration, 2), parameters.GetOptionalFloatParam(StepKey.Darkness, 1));
}
