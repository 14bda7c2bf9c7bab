using System.Collections;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Common.Access;
using BrindleCove.Game.Common.Live;
using BrindleCove.Game.Economy.Gems;
using BrindleCove.Game.Map.Clearing;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Quests.Story;
using BrindleCove.Tools.Bot.Jobs;
using BrindleCove.Tools.Bot.Quests;
using BrindleCove.Tools.Bot.Remarks;
using BrindleCove.Tools.Bot.Reports;

namespace BrindleCove.Tools.Bot;

/// <summary>
/// Plays an island by itself, quest by quest. In a dead end it begins again with the most urgent quest; if that doesn't help either, it
/// stops and says why.
/// </summary>
public sealed class AutoPlayManager : Manager
{
    private const float STUCK_CHECK_PERIOD = 5;

    /// <summary>So often it begins again without having got anywhere.</summary>
    private const int MostVainRestarts = 4;

    /// <summary>So many windows may come one after the other, say for presents.</summary>
    private const int MostWindowsInARow = 12;
    private const float RemarkSeconds = 1;
    private const float ReasonSeconds = 5;

    [Inject] private readonly AutoPlayState _state = null!;
    [Inject] private readonly CheatManager _cheatManager = null!;
    [Inject] private readonly MapLoadManager _mapLoadManager = null!;
    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly SignalBus _signalBus = null!;
    [Inject] private readonly GemButtonManager _gemButtonManager = null!;
    [Inject] private readonly AutoPlayToolTipHandler _toolTipHandler = null!;
    [Inject] private readonly AutoPlayQuestHandler _questHandler = null!;
    [Inject] private readonly AutoPlayTaskController _taskController = null!;
    [Inject] private readonly AutoPlayPopupHandler _popupHandler = null!;
    [Inject] private readonly AutoPlayCutsceneHandler _cutsceneHandler = null!;
    [Inject] private readonly AutoPlayFailureHandler _failureHandler = null!;
    [Inject] private readonly AutoPlayReportHandler _reportHandler = null!;
    [Inject] private readonly AutoPlayUtils _utils = null!;
    [Inject] private readonly AutoPlayJobController _jobController = null!;

    private readonly Wait _stuckCheckYield = Wait.Seconds(STUCK_CHECK_PERIOD);
    private bool _isInitialized;
    private int _vainRestarts;
    private int _windowsInARow;

    /// <inheritdoc cref="AutoPlayState.PlaysByHand"/>
    public bool PlaysByHand { get => _state.PlaysByHand; set => _state.PlaysByHand = value; }

    /// <summary>Nothing takes pictures yet.</summary>
    public bool IsScreenCaptureAllowed { get; }

    public bool IsPlaying() => _state.IsPlaying;
    public bool IsPaused() => _state.IsPaused;

    /// <summary>Has to come before the first start, when the island's screen is there. Later calls do nothing.</summary>
    public void LazyInit()
    {
        if (_isInitialized) return;
        _taskController.Init();
        _questHandler.Init();
        Listen<AutoPlayHinderedSignal>(PauseAutoPlay);
        Listen<AutoPlayUnhinderedSignal>(signal => GoOn(signal.Window));
        Listen<AutoPlayAtEndSignal>(signal => StopAutoPlay(signal.Reason, signal.Details));
        Listen<StoryQuestTaskProgressSignal>(NoteProgress);
        Listen<EventQuestTaskProgressSignal>(NoteProgress);
        Listen<MapItemRemoveProcessEndedSignal>(NoteProgress);
        _isInitialized = true;
    }

    /// <summary>Begins with the most urgent quest, also if it plays already.</summary>
    public void StartAutoPlay() => _utils.StartCoroutine(AutoPlayCo());

    /// <summary>Whoever calls it starts it again.</summary>
    public void PauseAutoPlay()
    {
        Unsubscribe();
        _questHandler.Reset();
        _state.IsPaused = true;
        _signalBus.Fire<AutoPlayPausedSignal>();
    }

    /// <summary>Ends a report that is being written, too, and shows it.</summary>
    /// <param name="reason">Why it stops by itself.</param>
    /// <param name="details">More about the reason.</param>
    public void StopAutoPlay(AutoPlayToolTipReason? reason = null, string details = "")
    {
        Unsubscribe();
        Reset();
        _toolTipHandler.Animate(AutoPlayToolTipReason.Stop, "", RemarkSeconds);
        // The reason covers the report
        if (reason is { } why) _toolTipHandler.Animate(why, details, _reportHandler.IsRecording ? RemarkSeconds : ReasonSeconds);
        (_state.IsPlaying, _state.IsPaused) = (false, false);
        NoteProgress();
        if (_reportHandler.IsRecording) _reportHandler.StopRecording();
        _signalBus.Fire<AutoPlayStoppedSignal>();
    }

    /// <summary>Says what is in the way.</summary>
    public bool CanStart()
    {
        var reasons = FindHindrances();
        _toolTipHandler.Animate(reasons);
        return reasons.Count == 0;
    }

    private List<AutoPlayToolTipReason> FindHindrances()
    {
        var reasons = new List<AutoPlayToolTipReason>();
        if (!_cheatManager.IsCheatAllowed(CheatTypes.IN_GAME_OVERLAY)) reasons.Add(AutoPlayToolTipReason.CheatNotAllowed);
        if (!PlaysByHand && MapTypeHelper.IsBaseMap(_mapLoadManager.GetActiveMapIndex())) reasons.Add(AutoPlayToolTipReason.InBaseMap);
        return reasons;
    }

    private void GiveUp(string reason) => StopAutoPlay(AutoPlayToolTipReason.JobsStuck, reason);

    /// <summary>Gives up if nothing but windows happens any more.</summary>
    private void GoOn(string? window)
    {
        if (window != null && ++_windowsInARow > MostWindowsInARow) GiveUp($"{window} keeps coming back.");
        else StartAutoPlay();
    }

    private IEnumerator AutoPlayCo()
    {
        Unsubscribe();
        Reset();
        if (!CanStart())
        {
            if (IsPlaying()) StopAutoPlay(FindHindrances()[0]); // the farewell scene has brought it home while it paused
            yield break;
        }

        (_state.IsPlaying, _state.IsPaused) = (true, false);
        _toolTipHandler.Animate(AutoPlayToolTipReason.Start, "", RemarkSeconds);
        yield return Wait.Seconds(1);
        SetConfiguration();
        Subscribe();
        if (!PlaysByHand && (_cutsceneHandler.TryHandleRunningScene() || _popupHandler.TryHandleOpenPopup())) yield break;
        _questHandler.SetQuestType();
        _questHandler.ProcessFirstActiveQuest();
        if (!IsPlaying()) yield break; // there was none
        _utils.StartCoroutine(CheckAnyJobIsStuck());
        _signalBus.Fire<AutoPlayStartedSignal>();
    }

    /// <summary>Gems are spent without a question. That is for good: whoever wants to be asked again says so in the settings.</summary>
    private void SetConfiguration() => _gemButtonManager.GemConfirmationEnabled = false;

    private IEnumerator CheckAnyJobIsStuck()
    {
        while (IsPlaying() && !IsPaused())
        {
            yield return _stuckCheckYield;
            if (!IsStuck) continue;
            if (_vainRestarts++ == MostVainRestarts)
            {
                GiveUp(_failureHandler.LastFailure ?? _failureHandler.GetCurrentStatus());
                yield break;
            }

            PauseAutoPlay();
            _toolTipHandler.Animate(AutoPlayToolTipReason.JobsStuck, "Restarting...", RemarkSeconds);
            yield return Wait.Seconds(1);
            StartAutoPlay();
            yield break;
        }
    }

    /// <summary>
    /// Its hands may be busy for long without a word, such as at the merge table. They know themselves when they get nowhere.
    /// </summary>
    private bool IsStuck => PlaysByHand
        ? _toolTipHandler.IsNoActionAwhile() && !_taskController.IsTaskRunning
        : _toolTipHandler.IsNoActionAwhile() || _jobController.IsExceedsMaxJobAmount() || _jobController.IsLastJobStuck();

    private void NoteProgress()
    {
        (_vainRestarts, _windowsInARow) = (0, 0);
        _failureHandler.Forget(); // or it would be named when something else stops it
    }

    private void Subscribe()
    {
        _questHandler.Subscribe();
        _taskController.Subscribe();
        if (PlaysByHand) return; // who has hands sees to windows and scenes themselves
        _popupHandler.Subscribe();
        _cutsceneHandler.Subscribe();
    }

    private void Unsubscribe()
    {
        _questHandler.Unsubscribe();
        _taskController.Unsubscribe();
        _popupHandler.Unsubscribe();
        _cutsceneHandler.Unsubscribe();
    }

    private void Reset()
    {
        _questHandler.Reset();
        _popupHandler.Reset();
        _cutsceneHandler.Reset();
        _toolTipHandler.Reset();
        _utils.Reset();
        _popupManager.HideActivePopups();
    }
}
