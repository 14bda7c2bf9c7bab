using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Common.Moments;

namespace BrindleCove.Game.Story.Cutscenes.Commands.Flow;

/// <summary>Another tune, until the scene ends.</summary>
public sealed class PlayMusicExecutor : CutsceneCommandExecutor
{
    public const string Name = "PlayMusic";

    [Inject] private readonly SignalBus _signalBus = null!;

    private string _tune = "";
    private bool _isSudden;

    public override void Execute()
    {
        _signalBus.Fire(new OtherTuneSignal(_tune, _isSudden));
        Complete();
    }

    public override void ExecuteSkipped() => Complete();

    protected override void Read(KeyValueParameters parameters) =>
        (_tune, _isSudden) = (parameters.GetOptionalParam(StepKey.Tune, ""), parameters.GetOptionalBoolParam(StepKey.IsSudden, false));
}
