using System.Collections;
using System.Globalization;
using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Common.Live;
using BrindleCove.Game.Hud;
using BrindleCove.Game.Live.Islands;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Quests.List;
using BrindleCove.Game.Quests.Story;
using BrindleCove.Game.Quests.Tasks;
using BrindleCove.Game.Story.Cutscenes;
using BrindleCove.Game.Story.Guides;
using BrindleCove.Game.Story.TitleCards;
using BrindleCove.Tools.Bot.Jobs;
using BrindleCove.Tools.Bot.Remarks;

namespace BrindleCove.Tools.Bot.Quests;

/// <summary>Chooses the quest, opens it as a player would, and goes on to the next one.</summary>
public sealed class AutoPlayQuestHandler
{
    private const int UnknownPriority = -1;
    private const int LastPriority = 1;
    private const int UsualPriority = 999;
    private const float SecondsToCelebrate = 1.5f;

    [Inject] private readonly AutoPlayToolTipHandler _toolTipHandler = null!;
    [Inject] private readonly AutoPlayState _state = null!;
    [Inject] private readonly AutoPlayTaskController _taskController = null!;
    [Inject] private readonly AutoPlayJobController _jobController = null!;
    [Inject] private readonly AutoPlayPopupHandler _popupHandler = null!;
    [Inject] private readonly AutoPlayUtils _utils = null!;
    [Inject] private readonly EventPay _eventPay = null!;
    [Inject] private readonly SignalBus _signalBus = null!;
    [Inject] private readonly IBasicMapItemInteractionHandler _bubbles = null!;
    [Inject] private readonly MapLoadManager _mapLoadManager = null!;
    [Inject] private readonly MapEventManager _mapEventManager = null!;
    [Inject] private readonly IGuideManager _guideManager = null!;
    [Inject] private readonly HudController _hudController = null!;
    [Inject] private readonly MapDescriptorCinematic _titleCard = null!;
    [Inject] private readonly ICutscenePlayQueue _scenes = null!;

    private StoryQuestsArea _storyQuestsArea = null!; // both are found by Init
    private EventQuestsArea _eventQuestsArea = null!;
    private Routine? _opening;

    public QuestType QuestType { get; private set; }

    /// <summary>-1: none is played.</summary>
    public int CurrentQuestId { get; private set; } = -1;

    /// <summary>The last quest's scene would else begin after it has stopped, and wait for a player with the whole screen hidden.</summary>
    private bool IsSceneDue => !_state.IsPaused && !_scenes.IsIdle;

    private BaseQuestsArea Area => QuestType == QuestType.EventQuest ? _eventQuestsArea : _storyQuestsArea;

    public void Init()
    {
        _storyQuestsArea = _hudController.Object.GetBelow<StoryQuestsArea>(inactive: true)!;
        _eventQuestsArea = _hudController.Object.GetBelow<EventQuestsArea>(inactive: true)!;
    }

    public void Reset()
    {
        CurrentQuestId = -1;
        _opening?.Stop(); // else who pauses meanwhile would begin the quest all the same
        _taskController.Reset();
    }

    public void Subscribe()
    {
        _signalBus.Subscribe<EventQuestFinishedSignal>(OnEventQuestFinished);
        _signalBus.Subscribe<StoryQuestFinishedSignal>(OnStoryQuestFinished);
    }

    public void Unsubscribe()
    {
        _signalBus.TryUnsubscribe<EventQuestFinishedSignal>(OnEventQuestFinished);
        _signalBus.TryUnsubscribe<StoryQuestFinishedSignal>(OnStoryQuestFinished);
    }

    public void SetQuestType() =>
        QuestType = MapTypeHelper.IsEventMap(_mapLoadManager.GetActiveMapIndex()) && _mapEventManager.GetCurrentEventInfo() != null
        ? QuestType.EventQuest : QuestType.StoryQuest;

    public void ProcessFirstActiveQuest() => _utils.StartCoroutine(ProcessFirst());

    /// <summary>In the order of the screen.</summary>
    public IEnumerable<IQuestModel> GetActiveQuests() => Area.GetSortedActiveQuests();

    /// <summary>None if this island has no quest left. Only who plays by hand sails to others.</summary>
    public IQuestModel? GetPrioritizedActiveQuestModel() => GetActiveQuests()
        .Where(quest => _state.PlaysByHand || QuestType == QuestType.EventQuest
            || quest.GetQuestInfo().MapIndex == _mapLoadManager.GetActiveMapIndex())
        .OrderByDescending(GetPriority).FirstOrDefault();

    /// <summary>Decorations wait for the rest of the island.</summary>
    public static int GetPriority(IQuestModel quest) =>
        !Enum.TryParse<TaskType>(quest.GetQuestInfo().Tasks[0].Type, out var type) ? UnknownPriority
        : type == TaskType.HaveDecorationItem ? LastPriority : UsualPriority;

    /// <summary>The first tap opens its details, the second one closes them.</summary>
    public void InvokeQuestDetailUI(int questId) => Area.GetQuestAreaItem(questId)?.Button.Clicked.Invoke();

    private IEnumerator ProcessFirst()
    {
        if (GetPrioritizedActiveQuestModel() is not { } quest)
        {
            if (!_state.PlaysByHand && QuestType == QuestType.EventQuest && _eventPay.IsAnyLeft) yield return _eventPay.Claim();
            while (!_state.PlaysByHand && IsSceneDue) yield return null;
            if (!_state.IsPaused)
                _signalBus.Fire(new AutoPlayAtEndSignal(AutoPlayToolTipReason.NoActiveQuest, "Nothing is left to do on this island."));
            yield break;
        }

        CurrentQuestId = quest.GetQuestInfo().QuestId; // before the gifts: one of them may be all that it asks for
        if (!_state.PlaysByHand) yield return _jobController.GenerateAndProcessJob<AutoPlayCollectGiftsJob>(null);
        yield return _opening = _utils.StartCoroutine(Process(quest));
    }

    private IEnumerator Process(IQuestModel quest)
    {
        yield return WaitForList();
        InvokeQuestDetailUI(CurrentQuestId);
        _toolTipHandler.Animate(AutoPlayToolTipReason.QuestProcessStart,
            string.Create(CultureInfo.InvariantCulture, $"Quest ID: {CurrentQuestId}"), 1);
        yield return Wait.Seconds(1);
        yield return WaitForList();
        InvokeQuestDetailUI(CurrentQuestId);
        _taskController.AddTasksOfQuestProcessQueue(quest);
        _taskController.CheckQueue();
    }

    /// <summary>The quest before is celebrated first. An island that shows its name waits for a touch.</summary>
    private IEnumerator WaitForList()
    {
        while (Area.IsAnyAnimationPlaying() || _titleCard.IsPlaying)
        {
            if (_titleCard.IsWaitingForTouch) _signalBus.Fire(new AnyScreenInteractionSignal(default));
            yield return null;
        }
    }

    private void OnStoryQuestFinished(StoryQuestFinishedSignal signal) => _utils.StartCoroutine(Finish(signal.StoryQuestModel));

    private void OnEventQuestFinished(EventQuestFinishedSignal signal)
    {
        _utils.StartCoroutine(Finish(signal.EventQuestModel));
        _eventPay.CountQuest();
    }

    private IEnumerator Finish(IQuestModel quest)
    {
        if (quest.GetQuestInfo().QuestId != CurrentQuestId || !_state.IsPlaying) yield break;
        _bubbles.ClearAll();
        _guideManager.ResetGuide();
        yield return Wait.Seconds(SecondsToCelebrate);
        // Somebody who was helped gives his thanks first
        while (!_state.PlaysByHand && _popupHandler.IsRelatedPopupActive()) yield return null;
        yield return TryClaimEventQuestRewards(quest);
        if (_state.IsPaused) yield break;
        Reset();
        ProcessFirstActiveQuest();
    }

    /// <summary>Now and then, after a quest of an event.</summary>
    private IEnumerator TryClaimEventQuestRewards(IQuestModel quest)
    {
        if (!_state.PlaysByHand && !_state.IsPaused && quest is EventQuestModel && _eventPay.IsDue) yield return _eventPay.Claim();
    }
}
