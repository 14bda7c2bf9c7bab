/*
 * Runs the first-visit lesson as a coroutine that goes through four steps in turn. Init decides
 * whether there is a lesson, reports ready, and then either tells the subscribers at once or hands
 * over to ExecuteTutorialSteps. A step that has something to wait for locks the board down to what
 * it needs and is polled frame by frame; EndMove then frees the board again. Two flags are kept
 * apart: tutorialActive marks a running lesson, tutorialDone keeps a later Init from starting one.
 */
using System.Collections;
using BrindleCove.MergeGame.Board;
using BrindleCove.MergeGame.Clicks;
using BrindleCove.MergeGame.Library;
using BrindleCove.MergeGame.Play;

namespace BrindleCove.MergeGame.Lesson;

/// <summary>The lesson of the first visit. Whoever leaves it half-way never sees it again.</summary>
public sealed class MergeGameTutorialManager : MiniGameBaseManager<MergeGameTutorialManager>
{
    private readonly List<ITutorialSubscriber> _subscribers = [];
    private bool tutorialDone;

    /// <summary>Things come out in the cell of the lesson, and nowhere else.</summary>
    public static bool IsLessonOn => IsManagerActive() && Instance.tutorialActive;

    public bool tutorialActive { get; private set; }

    /// <summary>The host's hand. Without one there is no lesson.</summary>
    public ITutorialPointer? pointerInfo { get; set; }

    public override IEnumerator Init()
    {
        var model = MergeGameManager.Instance.MergeGameDataModel;
        // Decided before the manager reports ready, so whoever waits for that finds IsLessonOn
        // settled. The model's own flag isn't asked here: to skip the lesson,
        // setTutorialDone(true) must come before Init.
        tutorialActive = !tutorialDone && pointerInfo != null && CheckBoardState() && TutorialPointHelper.GetTutorialEnabled();
        SetManagerReady();
        ClickManager.Instance.ActivateAllButtons();
        if (!tutorialActive)
        {
            TellSubscribers();
            yield break;
        }

        model.IsTutorialComplete = true;
        MergeGameManager.Instance.KeepGame();
        yield return ExecuteTutorialSteps(pointerInfo!);
    }

    public bool IsTutorialComplete() => tutorialDone;

    public void setTutorialDone(bool done)
    {
        tutorialDone = done;
        if (done) TellSubscribers();
    }

    public void AddDelegate(ITutorialSubscriber subscriber)
    {
        if (!_subscribers.Contains(subscriber)) _subscribers.Add(subscriber);
    }

    public void RemoveDelegate(ITutorialSubscriber subscriber) => _subscribers.Remove(subscriber);

    /// <summary>Both things that the lesson merges with lie there.</summary>
    public static bool CheckBoardState() =>
        TileMap.Instance[TutorialPointHelper.GetTutorialFirstMergePoint()] is { IsEmpty: false }
        && TileMap.Instance[TutorialPointHelper.GetTutorialSecondMergePoint()] is { IsEmpty: false };

    private void TellSubscribers()
    {
        // Goes over a copy, so a subscriber may remove itself while it is being told.
        foreach (var subscriber in _subscribers.ToList()) subscriber.OnTutorialComplete();
    }

    private static void StartNextStep(ITutorialStep step)
    {
        step.Start();
        step.SetInfoPointer();
    }

    private static void EndMove(ITutorialPointer pointer)
    {
        InteractionManager.Instance.TriggerActivate();
        ClickManager.Instance.ActivateAllButtons();
        pointer.Hide();
    }

    private IEnumerator ExecuteTutorialSteps(ITutorialPointer pointer)
    {
        var (made, first, second) =
            (TutorialPointHelper.GetTutorialGeneratePoint(), TutorialPointHelper.GetTutorialFirstMergePoint(),
                TutorialPointHelper.GetTutorialSecondMergePoint());
        // The order matters: the second merge starts from the cell where the first one ended. Each
        // merge step looks into its cells only in Start, when the step before it is over.
        ITutorialStep[] tutorialSteps =
        [
            new GeneratorStep(pointer), new MergeTwoItemsStep(pointer, made, first), new MergeTwoItemsStep(pointer, first, second),
            new CompleteOrderStep(pointer),
        ];
        foreach (var currentTutorialStep in tutorialSteps)
        {
            StartNextStep(currentTutorialStep);
            while (!currentTutorialStep.IsComplete) yield return null;
            EndMove(pointer);
        }

        // Cleared before the subscribers are told, so they already find IsLessonOn false.
        tutorialActive = false;
        setTutorialDone(true);
        MergeGameManager.Instance.SaveGame(false);
    }
}
