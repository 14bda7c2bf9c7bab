/*
 * Holds the scene for some seconds, none by default, on a tween that ignores the time scale.
 */
namespace BrindleCove.Game.Story.Cutscenes.Commands.Flow;

public sealed class WaitExecutor : CutsceneCommandExecutor
{
    private float _duration;
    private Tweener? _delay;

    public override void Execute() => _delay = Tween.Delay(_duration, Complete).Unscaled();

    public override void Skip()
    {
        // Stops the delay from completing later; it is null until Execute has run.
        _delay?.Kill();
        Complete();
    }

    public override void ExecuteSkipped() => Complete();

    protected override void Read(CutsceneCommandParameters parameters) => _duration = parameters.GetOptionalFloatParam(StepKey.Duration, 0);
}
