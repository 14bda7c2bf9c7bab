using BrindleCove.Game.Common.Moments;

namespace BrindleCove.Game.Story.Cutscenes.Commands.Flow;

/// <summary>The light of the lighthouse goes round once, fast enough to be followed.</summary>
public sealed class TurnLampExecutor : InstantCommandExecutor
{
    [Inject] private readonly SignalBus _signalBus = null!;

    private float _duration;

    protected override void Run() => _signalBus.Fire(new LampTurnSignal(_duration));
    protected override void Read(CutsceneCommandParameters parameters) => _duration = parameters.GetOptionalFloatParam(StepKey.Duration, 6);
}
