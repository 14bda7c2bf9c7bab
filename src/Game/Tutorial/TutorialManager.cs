/*
 * Picks and runs one TutorialStep at a time. Signals, a poll in OnUpdate and the end of a lesson
 * lead to CheckTutorials, which takes the first due step and starts it with a callback to
 * OnComplete. OnComplete clears _activeTutorial, announces the end and looks again, so one lesson
 * can lead straight to the next. Checking, starting and following a lesson go through wrappers
 * that catch errors and hand them to GiveUp, which bars the step. _activeTutorial is the state on
 * which it all turns: only while it is null can a lesson begin.
 */
using System.Collections;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Common.Live;
using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Common.Tutorial;
using BrindleCove.Game.Map.Navigation.Reachability;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Quests.List;
using BrindleCove.Game.Quests.Story;
using BrindleCove.Game.Story.Cutscenes;
using BrindleCove.Game.Tutorial.Lessons;

namespace BrindleCove.Game.Tutorial;

/// <summary>
/// Gives the scripted lessons, one at a time. Each begins only while nothing else is on the screen. Nothing is saved: a lesson whose quest
/// is still open after a restart begins anew.
/// </summary>
public sealed class TutorialManager : Manager, ITutorialManager, IInterruptible
{
    public const float SecondsBetweenLooks = 1;

    [Inject] private readonly SignalBus _signalBus = null!;
    [Inject] private readonly ICutscenePlayQueue _cutscenePlayQueue = null!;
    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly MapLoadManager _mapLoadManager = null!;
    [Inject] private readonly IMapEventManager _mapEventManager = null!;
    [Inject] private readonly ILoadingScreen _loadingScreen = null!;
    [Inject] private readonly IStoryQuestManager _storyQuestManager = null!;
    [Inject] private readonly List<TutorialStep> _tutorialSteps = [];

    /// <summary>
    /// Steps that threw an error. Nothing takes them out again, so they stay barred for as long as
    /// this manager lives.
    /// </summary>
    private readonly HashSet<TutorialStep> _failed = [];
    private TutorialStep? _activeTutorial;
    private bool _isAnyPopupOpen;
    private bool _isInterrupted;
    private double _nextLook;

    public override bool AwaitsPlayer => _loadingScreen.AwaitsPlayer;
    public override IReadOnlyList<IService?> GetDependencies() => [_mapEventManager];

    public void CheckTutorials()
    {
        if (!IsReady() || _isInterrupted || _activeTutorial != null || _isAnyPopupOpen || _mapLoadManager.GetActiveMap() == null) return;
        if (!_cutscenePlayQueue.IsIdle) return;
        if (_tutorialSteps.Find(IsDue) is not { } next) return;
        // Set before Start, because a step may finish or throw inside StartTutorial, and
        // OnComplete and GiveUp let go only of the active step.
        _activeTutorial = next;
        Start(next);
        // A step that ended within Start has already been cleared by OnComplete, whose own look
        // may have begun another. Its start is then not announced after its end.
        if (_activeTutorial == next) _signalBus.Fire(new TutorialStepStartedSignal(next));
    }

    public bool IsTutorialActive<T>() => _activeTutorial is T;
    public bool IsAnyTutorialActive() => _activeTutorial != null;
    /// <summary>
    /// Asks the steps alone and skips the other conditions of CheckTutorials, so it can be true
    /// while a popup or an interruption holds lessons back.
    /// </summary>
    public bool IsAnyTutorialDue() => _tutorialSteps.Exists(IsDue);
    public T? GetActiveTutorial<T>() where T : class => (T?)(object?)_activeTutorial;

    /// <summary>
    /// Goes by quests: the lesson found need not be running or due.
    /// </summary>
    public T? FindOpenLesson<T>() where T : class =>
        _tutorialSteps.Find(step => step is T && step.GetRelatedQuestIds().Any(_storyQuestManager.IsActive)) as T;

    public bool IsAnyTutorialStepRelatedToQuestId(int questId) =>
        _tutorialSteps.Exists(step => step.GetRelatedQuestIds().Contains(questId));
    public bool IsIntroducedByLesson(int questId) =>
        _tutorialSteps.Exists(step => !step.ComesWhenQuiet && step.GetRelatedQuestIds().Contains(questId));

    /// <summary>Whoever plays something else can't see what a lesson points at. It comes back when they do.</summary>
    public void LockInterrupt()
    {
        // Set before OnComplete, which looks for the next lesson at once and would otherwise start
        // one in the middle of the interruption.
        _isInterrupted = true;
        if (_activeTutorial is not { } lesson) return;
        lesson.Reset();
        OnComplete(lesson);
    }

    public void UnlockInterrupt() => _isInterrupted = false;

    protected override void OnUpdate()
    {
        // A guided lesson is followed each frame; other lessons run by themselves until they call
        // back. No look is taken while either is active.
        if (_activeTutorial is GuidedLesson lesson) Follow(lesson);
        else if (_activeTutorial == null && Time.UnscaledNow > _nextLook)
        {
            // Some of what a lesson waits for has no signal of its own, such as a player who hesitates.
            _nextLook = Time.UnscaledNow + SecondsBetweenLooks;
            CheckTutorials();
        }
    }

    protected override IEnumerator InitializeManager()
    {
        Listen<StoryQuestActivatedSignal>(OnQuestActivated);
        // Listened to before loading ends, so _isAnyPopupOpen is up to date at the first look. The
        // looks that signals cause until then stop at IsReady.
        Listen<PopupStateChangeSignal>(OnPopupStateChanged);
        Listen<CutsceneQueuePlayFinishedSignal>(CheckTutorials);
        Listen<ExpeditionChangedSignal>(CheckTutorials);
        Listen<MainSceneVisibleSignal>(CheckTutorials);
        Listen<PathOpenedSignal>(CheckTutorials);
        Listen<StoryQuestAreaItemAddedSignal>(CheckTutorials);
        while (!_loadingScreen.IsLoadingComplete()) yield return null;
        SetManagerReady();
        CheckTutorials();
    }

    private bool IsDue(TutorialStep step)
    {
        if (_failed.Contains(step)) return false;
        try
        {
            return step.CanActivate();
        }
        catch (Exception error)
        {
            GiveUp(step, error);
            return false;
        }
    }

    private void Start(TutorialStep step)
    {
        try
        {
            step.StartTutorial(() => OnComplete(step));
        }
        catch (Exception error)
        {
            GiveUp(step, error);
        }
    }

    private void Follow(GuidedLesson lesson)
    {
        try
        {
            lesson.Follow();
        }
        catch (Exception error)
        {
            GiveUp(lesson, error);
        }
    }

    /// <summary>A lesson with an error lets go of everything, and doesn't come again. The player goes on without it.</summary>
    private void GiveUp(TutorialStep step, Exception error)
    {
        LogManager.sendLogErrorEvent(
            "A lesson can't go on", LogPriority.HIGH, nameof(TutorialManager), step.GetType().Name, error.GetExtra());
        // Barred before OnComplete, whose look could otherwise choose the same broken step again.
        _failed.Add(step);
        // A step that failed while merely being asked whether it is due was never started, so
        // there is nothing to reset.
        if (_activeTutorial != step) return;
        step.Reset();
        OnComplete(step);
    }

    private void OnComplete(TutorialStep step)
    {
        // Drops a callback that comes late or twice, such as one from a step that LockInterrupt
        // has already ended.
        if (_activeTutorial != step) return;
        _activeTutorial = null;
        _signalBus.Fire(new TutorialStepEndedSignal(step));
        CheckTutorials();
    }

    /// <summary>A quest with a scene before it waits for the end of that scene.</summary>
    private void OnQuestActivated(StoryQuestActivatedSignal signal)
    {
        if (string.IsNullOrEmpty(signal.StoryQuestModel.QuestInfo.PreCutsceneName)) CheckTutorials();
    }

    private void OnPopupStateChanged(PopupStateChangeSignal signal)
    {
        // A popup that closes while another waits in the queue still counts as open, so no lesson
        // slips in between two windows.
        _isAnyPopupOpen = signal.PopupData != null || !_popupManager.IsQueueEmpty();
        CheckTutorials();
    }
}
