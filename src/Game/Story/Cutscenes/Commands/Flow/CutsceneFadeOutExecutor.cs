/*
 * Opens the screen again and gives back the skip lock of CutsceneFadeInExecutor, with
 * ExecuteSkipped as the one way out for playing, skipping and passing over.
 */
using BrindleCove.Game.Story.Cutscenes.Overlay;

namespace BrindleCove.Game.Story.Cutscenes.Commands.Flow;

public sealed class CutsceneFadeOutExecutor : CutsceneCommandExecutor, INonSkippableCommandExecutor
{
    [Inject] private readonly ICutscenePlayer _cutscenePlayer = null!;
    [Inject] private readonly CutsceneFadeComponent _cutsceneFade = null!;

    public override void Execute() => _cutsceneFade.PlayFadeOut(ExecuteSkipped);

    public override void Skip()
    {
        _cutsceneFade.Reset();
        ExecuteSkipped();
    }

    public override void ExecuteSkipped()
    {
        // Released before Complete, so that whatever follows on completion finds the lock gone.
        _cutscenePlayer.SkipLockBin.Remove(CutsceneFadeInExecutor.SkipLock);
        Complete();
    }
}
