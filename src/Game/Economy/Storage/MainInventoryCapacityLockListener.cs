/*
 * Holds one lock on the capacity checker from the start of a tutorial step to its end, and while
 * it is held the checker lets exchanges through.
 */
using System.Collections;
using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Common.Tutorial;

namespace BrindleCove.Game.Economy.Storage;

/// <summary>A full storage doesn't get in the way of a lesson.</summary>
public sealed class MainInventoryCapacityLockListener : Service
{
    private const string TUTORIAL_LOCK = "TutorialLock";

    [Inject] private readonly IInventoryCapacitySurpassChecker _checker = null!;
    [Inject] private readonly ITutorialManager _tutorialManager = null!;

    public override IReadOnlyList<IService?> GetDependencies() => [_checker];

    protected override IEnumerator InitializeManager()
    {
        Listen<TutorialStepStartedSignal>(OnTutorialStepStarted);
        Listen<TutorialStepEndedSignal>(OnTutorialStepEnded);
        // A step may have begun before the listeners were added, and its signal won't come again.
        // The tutorial manager isn't among the dependencies, hence the question whether it is
        // ready.
        if (_tutorialManager.IsReady() && _tutorialManager.IsAnyTutorialActive()) OnTutorialStepStarted();
        SetManagerReady();
        yield break;
    }

    private void OnTutorialStepStarted() => _checker.AddAlwaysSurpassLock(TUTORIAL_LOCK);
    private void OnTutorialStepEnded() => _checker.RemoveAlwaysSurpassLock(TUTORIAL_LOCK);
}
