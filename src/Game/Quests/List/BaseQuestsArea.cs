using System.Collections;
using BrindleCove.Framework.Content.RemoteValues;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Buildings.Restoration;
using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Hud;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Quests.Tasks;

namespace BrindleCove.Game.Quests.List;

/// <summary>
/// A list of quests at the edge of the screen. Its parts do the work: the rows, the panel beside them, the entrance of new
/// quests and the feast of finished ones. Heirs say which quests are listed, and in which order.
/// </summary>
public abstract class BaseQuestsArea : HudAreaBaseComponent
{
    [Inject] protected readonly SignalBus SignalBus = null!;
    [Inject] protected readonly MapLoadManager MapLoadManager = null!;
    [Inject] protected readonly QuestStage Stage = null!;
    [Inject] private readonly IRemoteConfigWrapper _remoteConfig = null!;
    [Inject] private readonly TaskHandlersManager _taskHandlersManager = null!;
    [Inject] private readonly TaskGuide _taskGuide = null!;
    [Inject] private readonly GoalBesidePanel _goal = null!;
    [Inject] private readonly QuestLists _lists = null!;

    private bool _isListening;
    private Routine? _readyCheck;

    public QuestRows Rows { get; set; } = null!; // all are set by the scene
    public QuestDetails Details { get; set; } = null!;
    public NewQuests NewQuests { get; set; } = null!;
    public QuestCompletion Completion { get; set; } = null!;

    public abstract QuestType QuestType { get; }
    public abstract IReadOnlyList<IQuestModel> GetSortedActiveQuests();
    public abstract bool IsQuestActive(IQuestModel quest);
    public abstract bool IsQuestCompleted(int questId);

    /// <summary>No quest of its island counts as done yet.</summary>
    public abstract bool BeginsChapter(IQuestModel quest);

    /// <summary>So far to the right the panel reaches when it is open, in pixels.</summary>
    public float EndOfPanel => this.Rect().ToWorld(new(this.Rect().Rect.XMax + Details.Panel.Rect().Rect.Width, 0, 0)).X;

    public override void RefreshView()
    {
        HideDetails();
        Rows.Clear();
        foreach (var quest in GetSortedActiveQuests()) Rows.CreateQuestItem(quest);
        SortItems();
        GoTopOfTheQuests();
    }

    public void ShowHint(QuestTaskModel task) => _taskGuide.LeadTo(task);
    public QuestAreaItem? GetQuestAreaItem(int questId) => Rows.Find(questId);
    public bool IsCompleteAnimationPlaying() => Completion.IsQuestCompletedDetailAnimationPlaying;
    public bool IsAnyAnimationPlaying() => IsCompleteAnimationPlaying() || Details.IsDetailShowAnimationPlaying;

    /// <summary>A lesson belongs to one of the listed quests.</summary>
    public bool IsAnyTutorialQuestActive() => Rows.All.Any(row => Stage.IsPartOfLesson(row.GetModel().GetQuestInfo().QuestId));

    public void SortItems() => Rows.Sort(GetSortedActiveQuests());
    public void GoTopOfTheQuests(Action? onArrived = null) => Rows.GoToTop(onArrived);

    public void ShowDetails(IQuestModel quest)
    {
        Rows.Find(quest.GetQuestInfo().QuestId)?.TakeStar();
        Details.MakeRoom();
        Open(quest);
    }

    public void HideDetails()
    {
        if (!Completion.IsSettingSeal) Details.Hide();
    }

    /// <summary>Another tap on the same row closes the panel. That of a finished quest closes by itself.</summary>
    public void OnItemClick(IQuestModel quest, QuestAreaItem row)
    {
        if (!IsQuestActive(quest))
        {
            Completion.ShowPanel(quest, row);
            return;
        }

        Rows.BringIntoView(row);
        if (Details.Panel.GetShownQuest() == quest) HideDetails();
        else
        {
            Details.MakeRoom(); // now: what is said of this quest may come before its panel
            Details.HideTheDetail(() => Open(quest));
            _goal.Bring(quest, EndOfPanel, isMarked: !Stage.IsLessonActive);
        }
    }

    /// <summary>Every quest for which something lies ready calls for the player. While they read a panel, the list doesn't move.</summary>
    public void CheckReadyTasks()
    {
        foreach (var row in Rows.All)
            if (_taskHandlersManager.IsAnyTaskReady(row.GetModel())) AnimateReady(row);
    }

    /// <summary>Where a setting wants it, the panel of the uppermost quest opens on arrival: if that is new, and this island's.</summary>
    public void TryShowNewQuestDetail(bool showHint)
    {
        if (!ShowQuestHintOnMapChange || IsAnyAnimationPlaying() || NewQuests.IsBusy) return;
        if (GetSortedActiveQuests() is [var first, ..] && first.GetQuestInfo().MapIndex == MapLoadManager.GetActiveMapIndex())
            NewQuests.ShowNewQuestDetail(first, showHint);
    }

    /// <summary>Waits for the heir's services, and listens to its signals.</summary>
    protected abstract IEnumerator OnAreaEnabled();

    protected override void OnCreate() => _lists.Add(this);
    protected override void OnEnable() => StartRoutine(Begin());

    protected override void OnDisable()
    {
        if (_isListening)
        {
            HideLockBin.RemoveLockChangedListener(OnLockChanged);
            ShowLockBin.RemoveLockChangedListener(OnLockChanged);
        }
        _isListening = false;
        base.OnDisable();
    }

    /// <summary>A list that leaves the screen sets the seal at once; the rewards fly all the same.</summary>
    protected override void OnAnimateHide()
    {
        if (Completion.IsSettingSeal) Details.Panel.ForceCompleteQuestFinishedAnimation();
        else HideDetails();
    }

    /// <summary>A part of a step is done.</summary>
    protected void ShowCount(int questId) => AfterLastStroke(() => Rows.Find(questId)?.Refresh());

    /// <summary>A step of a listed quest is done, or a part of one that the player should see.</summary>
    protected void ShowProgress(int questId) => AfterLastStroke(() =>
    {
        if (Rows.Find(questId) is not { } row || IsQuestCompleted(questId)) return;
        row.Refresh();
        Rows.BringIntoView(row);
        row.AnimateProgress();
    });

    /// <summary>
    /// A quest counts what is being cleared from the first stroke on, and a building once it is paid for. Its row does so after the last
    /// stroke.
    /// </summary>
    private void AfterLastStroke(Action tell) => StartRoutine(TellAfterLastStroke(tell));

    private void Open(IQuestModel quest)
    {
        if (Completion.IsSettingSeal) return;
        if (!Stage.IsLessonActive && Rows.Find(quest.GetQuestInfo().QuestId) != null) _goal.Uncover(quest);
        Details.Show(quest);
    }

    private bool ShowQuestHintOnMapChange => _remoteConfig.GetBool("quest_hint_on_map_change", false);

    private IEnumerator Begin()
    {
        while (MapLoadManager.GetActiveMap() == null) yield return null;
        Rows.Clicked = OnItemClick;
        yield return OnAreaEnabled();
        _isListening = true;
        ListenWhileEnabled<AnyScreenInteractionSignal>(Details.OnScreenInteraction);
        ListenWhileEnabled<PopupStateChangeSignal>(OnPopupStateChange);
        ListenWhileEnabled<StoryQuestScrollStartedSignal>(HideDetails);
        ListenWhileEnabled<ExpeditionChangeStartedSignal>(OnAnimateHide);
        ListenWhileEnabled<ExpeditionChangeStartedSignal>(NewQuests.StopIntroduction); // nobody expects it elsewhere
        ListenWhileEnabled<ExpeditionChangedSignal>(Completion.ReleaseLocks);
        ListenWhileEnabled<RestorationStageCompletedSignal>(OnRestorationStageCompleted);
        ListenWhileEnabled<MainSceneVisibleSignal>(OnMainSceneVisible);
        ListenWhileEnabled<DelayedInventoryUpdatedSignal>(InventoryUpdateDelayedCheck);
        HideLockBin.AddLockChangedListener(OnLockChanged);
        ShowLockBin.AddLockChangedListener(OnLockChanged);
        RefreshView();
    }

    private IEnumerator TellAfterLastStroke(Action tell)
    {
        var deeds = Stage.GetDeeds();
        while (Stage.IsAnyUnderWay(deeds) || Stage.IsBuildingRising) yield return null;
        tell();
    }

    /// <summary>One frame later, when everybody else has heard of it.</summary>
    private void InventoryUpdateDelayedCheck()
    {
        _readyCheck?.Stop();
        _readyCheck = StartRoutine(CheckNextFrame());
    }

    private IEnumerator CheckNextFrame()
    {
        yield return null;
        CheckReadyTasks();
    }

    private void AnimateReady(QuestAreaItem row)
    {
        try
        {
            row.AnimateReady(() =>
            {
                if (!IsCompleteAnimationPlaying() && !Details.Panel.IsShown()) Rows.BringIntoView(row);
            });
        }
        catch (Exception error)
        {
            var extra = error.GetExtra();
            (extra["Quest Type:"], extra["Quest ID:"]) = (QuestType.ToString(), row.GetModel().GetQuestInfo().QuestId);
            LogManager.sendLogErrorEvent(
                "CheckReadyTasks flare fail", LogPriority.NORMAL, nameof(BaseQuestsArea), nameof(CheckReadyTasks), extra);
            throw;
        }
    }

    private void OnLockChanged(bool isLocked) => HideDetails();

    private void OnPopupStateChange(PopupStateChangeSignal signal)
    {
        if (signal.PopupData != null) HideDetails();
    }

    private void OnRestorationStageCompleted(RestorationStageCompletedSignal signal)
    {
        if (signal.IsRestorationFinished) return;
        foreach (var row in Rows.All.Where(row => row.MapItemDefinitions.Contains(signal.MapItemDefinition)))
            ShowProgress(row.GetModel().GetQuestInfo().QuestId);
    }

    private void OnMainSceneVisible()
    {
        TryShowNewQuestDetail(showHint: true);
        CheckReadyTasks();
    }
}
