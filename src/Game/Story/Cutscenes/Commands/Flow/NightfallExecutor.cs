/*
 * Lets Nightfall darken the island and completes on its callback; CutsceneCleanup ends the night
 * when the scene finishes.
 */
using BrindleCove.Game.Story.Night;

namespace BrindleCove.Game.Story.Cutscenes.Commands.Flow;

/// <summary>It grows dark, until the scene ends.</summary>
public sealed class NightfallExecutor : CutsceneCommandExecutor
{
    [Inject] private readonly Nightfall _nightfall = null!;

    private float _darkness;
    private float _duration;

    public override void Execute() => _nightfall.Fall(_darkness, _duration, Complete);
    /// <summary>
    /// The fall goes on, and its late callback only completes a second time.
    /// </summary>
    public override void Skip() => Complete();
    /// <summary>
    /// No night falls here, which is why SendBoatsExecutor checks IsNight when skipped.
    /// </summary>
    public override void ExecuteSkipped() => Complete();

    protected override void Read(CutsceneCommandParameters parameters) =>
        (_darkness, _duration) =
            (parameters.GetOptionalFloatParam(StepKey.Darkness, 0.8f), parameters.GetOptionalFloatParam(StepKey.Duration, 2));
}
