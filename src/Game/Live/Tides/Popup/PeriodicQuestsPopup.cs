/*
 * Shows a row for each active unfinished quest and swaps rows while the window is open. OnStart
 * builds the first rows, then listens: the row of a completed quest animates out before it is
 * destroyed, and a newly activated quest waits in a queue until no row is leaving. Rows are kept
 * by quest id. Signals that the event or its group of quests has ended or changed close the
 * window.
 */
using System.Collections;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Quests.Tasks;

namespace BrindleCove.Game.Live.Tides.Popup;

/// <summary>The quests of the day. One that is done leaves, and the next takes its place.</summary>
public sealed class PeriodicQuestsPopup : BrcBasePopup
{
    [Inject] private readonly PeriodicQuestManager _periodicQuestManager = null!;
    [Inject] private readonly SignalBus _signalBus = null!;

    private readonly Dictionary<int, PeriodicQuestUIItem> _questUIItems = [];
    private readonly Queue<PeriodicQuestModel> _activateQueue = [];
    /// <summary>
    /// Ids of the rows whose leaving animation still runs. The rows themselves stay in
    /// _questUIItems until its callback, so FindRewardPlace can still answer for them.
    /// </summary>
    private readonly HashSet<int> _currentRemovingItems = [];
    /// <summary>
    /// True while ActivateQueued runs, so a further signal only adds to the queue and the same
    /// routine shows both quests.
    /// </summary>
    private bool _isAnimatingActivation;

    public RectTransform QuestItemsRoot { get; set; } = null!; // these are set by the template
    public SceneObject AllDone { get; set; } = null!;
    public ClockParts EventTimer { get; set; } = null!;

    /// <summary>Till when there are tides.</summary>
    public SceneObject PauseAhead { get; set; } = null!;
    public ClockParts QuestGroupTimer { get; set; } = null!;

    /// <summary>From where the rewards of a quest fly; none if it isn't listed.</summary>
    public Vector3? FindRewardPlace(PeriodicQuestModel quest) => _questUIItems.GetValueOrDefault(quest.QuestData.QuestId)?.RewardPlace;

    public override void OnOutsideClick() => CloseIfOpen();

    public override void OnClose()
    {
        base.OnClose();
        foreach (var row in _questUIItems.Values)
        {
            row.SetQuestBadgeOld();
            row.StopAnimations();
        }
        _periodicQuestManager.Save();
        _signalBus.Fire<PeriodicQuestPopupClosedSignal>();
    }

    protected override void OnStart()
    {
        foreach (var quest in _periodicQuestManager.GetActiveUnfinishedQuests())
        {
            var row = GenerateItem(quest);
            if (quest.IsNew) row.AnimateOpening();
        }

        TellWhetherAllAreDone();
        EventTimer.Count(_periodicQuestManager.SecondsToEventEnd);
        PauseAhead.SetActive(_periodicQuestManager.IsPauseAhead);
        QuestGroupTimer.Count(_periodicQuestManager.SecondsToQuestGroupEnd);
        Listen<PeriodicQuestActivatedSignal>(OnQuestActivated);
        Listen<PeriodicQuestCompletedSignal>(OnQuestCompleted);
        Listen<PeriodicQuestEventEndSignal>(CloseIfOpen);
        Listen<PeriodicQuestGroupExpiredSignal>(CloseIfOpen);
        Listen<PeriodicQuestGroupChangedSignal>(CloseIfOpen);
        Listen<PeriodicQuestGroupActivatedSignal>(CloseIfOpen);
    }

    private PeriodicQuestUIItem GenerateItem(PeriodicQuestModel quest)
    {
        var row = PeriodicQuestTemplates.Row.Create(QuestItemsRoot);
        row.Init(quest);
        _questUIItems[quest.QuestData.QuestId] = row;
        return row;
    }

    private void OnQuestActivated(PeriodicQuestActivatedSignal signal)
    {
        if (IsClosing) return; // its row comes with the next window
        _activateQueue.Enqueue(signal.QuestModel);
        if (!_isAnimatingActivation) StartRoutine(ActivateQueued());
    }

    private IEnumerator ActivateQueued()
    {
        _isAnimatingActivation = true;
        while (_currentRemovingItems.Count > 0) yield return null;
        while (_activateQueue.TryDequeue(out var quest))
            if (!quest.AreAllProgressesComplete()) GenerateItem(quest).AnimateActivation(); // one may have been done while it waited
        _isAnimatingActivation = false;
        // Asked again because a queued quest that was done meanwhile gets no row: if no rows are
        // left, only now is the queue empty too.
        TellWhetherAllAreDone();
    }

    private void OnQuestCompleted(PeriodicQuestCompletedSignal signal)
    {
        var questId = signal.QuestModel.QuestData.QuestId;
        // A quest that still waits in the queue has no row to remove; ActivateQueued will skip it.
        if (!_questUIItems.TryGetValue(questId, out var row)) return;
        _currentRemovingItems.Add(questId);
        row.AnimateRemove(() =>
        {
            _questUIItems.Remove(questId);
            _currentRemovingItems.Remove(questId);
            row.Object.Destroy();
            TellWhetherAllAreDone();
        });
    }

    /// <summary>
    /// With no rows but one quest in the queue it stays hidden, or it would flash up between the
    /// last row's leaving and the next one's coming.
    /// </summary>
    private void TellWhetherAllAreDone() => AllDone.SetActive(_questUIItems.Count == 0 && _activateQueue.Count == 0);
}
