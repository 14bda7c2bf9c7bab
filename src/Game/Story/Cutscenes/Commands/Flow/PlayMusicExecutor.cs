/*
 * Fires the tune as an OtherTuneSignal; CutsceneCleanup later fires one with null if the scene's
 * data holds this command, even where the scene never got as far as it.
 */
using BrindleCove.Game.Common.Moments;

namespace BrindleCove.Game.Story.Cutscenes.Commands.Flow;

/// <summary>Another tune, until the scene ends.</summary>
public sealed class PlayMusicExecutor : InstantCommandExecutor
{
    [Inject] private readonly SignalBus _signalBus = null!;

    private string _tune = "";
    private bool _isSudden;

    protected override void Run() => _signalBus.Fire(new OtherTuneSignal(_tune, _isSudden));

    protected override void Read(CutsceneCommandParameters parameters) =>
        (_tune, _isSudden) = (parameters.GetOptionalParam(StepKey.Tune, ""), parameters.GetOptionalBoolParam(StepKey.IsSudden, false));
}
