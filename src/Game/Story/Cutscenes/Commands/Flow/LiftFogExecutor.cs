using BrindleCove.Game.Map.Clouds;

namespace BrindleCove.Game.Story.Cutscenes.Commands.Flow;

/// <summary>What is left of the fog goes from the island, for good. Whoever skips the scene has a clear sky all the same.</summary>
public sealed class LiftFogExecutor : CutsceneCommandExecutor
{
    [Inject] private readonly ICloudManager _cloudManager = null!;

    private float _duration;

    public override void Execute() => _cloudManager.LiftForGood(_duration, Complete);
    public override void Skip() => Complete();

    public override void ExecuteSkipped()
    {
        _cloudManager.LiftForGood(_duration, Complete);
        Complete();
    }

    protected override void Read(CutsceneCommandParameters parameters) => _duration = parameters.GetOptionalFloatParam(StepKey.Duration, 6);
}
