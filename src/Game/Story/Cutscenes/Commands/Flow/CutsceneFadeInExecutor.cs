/*
 * Closes the fade at a point from FadePoint and completes through its callback, while the skip
 * lock taken in Read outlasts the command.
 */
using BrindleCove.Game.Story.Cutscenes.Overlay;

namespace BrindleCove.Game.Story.Cutscenes.Commands.Flow;

/// <summary>Covers the screen. It stays covered, and the scene can't be skipped, until a "CutsceneFadeOut" opens it.</summary>
public sealed class CutsceneFadeInExecutor : CutsceneCommandExecutor, INonSkippableCommandExecutor
{
    public const string SkipLock = "FadeIn";

    [Inject] private readonly ICutscenePlayer _cutscenePlayer = null!;
    [Inject] private readonly CutsceneFadeComponent _cutsceneFade = null!;
    [Inject] private readonly FadePoint _fadePoint = null!;

    private string _translationKey = "";
    private string _character = "";

    /// <summary>
    /// The point is worked out only now, so it fits where the character stands at this moment;
    /// without one it is (0.5, 0.5).
    /// </summary>
    public override void Execute() => _cutsceneFade.PlayFadeIn(_fadePoint.Of(_character), _translationKey, Complete);

    public override void Skip()
    {
        _cutsceneFade.Reset();
        Complete();
    }

    public override void ExecuteSkipped() => Complete();

    protected override void Read(CutsceneCommandParameters parameters)
    {
        (_translationKey, _character) = (parameters.GetOptionalParam(StepKey.TranslationKey, ""), parameters.GetCharacter());
        // Init calls Read, so the lock is held even if only ExecuteSkipped follows.
        // CutsceneFadeOutExecutor removes it, or CutsceneCleanup when the scene finishes.
        _cutscenePlayer.SkipLockBin.Add(SkipLock);
    }
}
