using BrindleCove.Game.Story.Night;

namespace BrindleCove.Game.Story.Cutscenes.Commands.Flow;

/// <summary>Lets boats come through the night. The scene goes on while they sail.</summary>
public sealed class SendBoatsExecutor : CutsceneCommandExecutor
{
    [Inject] private readonly Nightfall _nightfall = null!;

    private int _count;
    private Vector2I _from;
    private Vector2I _to;
    private float _duration;
    private bool _stay;

    public override void Execute()
    {
        _nightfall.SendBoats(_count, _from, _to, _duration, _stay);
        Complete();
    }

    /// <summary>They lie where they would have been by then: the player may see the water again before the scene ends.</summary>
    public override void ExecuteSkipped()
    {
        if (_nightfall.IsNight) _nightfall.SendBoats(_count, _from, _to, seconds: 0, _stay);
        Complete();
    }

    protected override void Read(CutsceneCommandParameters parameters) => (_count, _from, _to, _duration, _stay) = (
        parameters.GetOptionalIntParam(StepKey.Count, 1), parameters.GetCell(), parameters.GetTargetCell(),
        parameters.GetOptionalFloatParam(StepKey.Duration, 10), parameters.GetOptionalBoolParam(StepKey.Stay, false));
}
