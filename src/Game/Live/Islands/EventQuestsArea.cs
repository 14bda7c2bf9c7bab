/*
 * Feeds the quest area with the event story quests of the active map, in display order and then by
 * id. From its start on, each map load decides whether the main story's area is locked away, so
 * that the two don't show together. The quest signals are heard only while the area is enabled,
 * and only once the event manager is ready. They then lead to the completion sequence, to the list
 * of new quests or to the progress display.
 */
using System.Collections;
using BrindleCove.Game.Common.Live;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Quests.List;
using BrindleCove.Game.Quests.Tasks;

namespace BrindleCove.Game.Live.Islands;

/// <summary>On the island of an event its own story takes the place of the other one.</summary>
public sealed class EventQuestsArea : BaseQuestsArea
{
    private const string StoryLock = "EventVisible";

    [Inject] private readonly MapEventManager _mapEventManager = null!;
    [Inject] private readonly StoryQuestsArea _storyQuestsArea = null!;

    public override QuestType QuestType => QuestType.EventQuest;

    /// <summary>Those of the island where the player is. Elsewhere the list is empty.</summary>
    public override IReadOnlyList<IQuestModel> GetSortedActiveQuests() =>
        [.. _mapEventManager.GetEventStoryQuestsInState(QuestState.Activated).Where(IsHere).OrderBy(quest => quest.QuestInfo.DisplayOrder)
            .ThenBy(quest => quest.QuestInfo.QuestId)];

    public override bool IsQuestActive(IQuestModel quest) => _mapEventManager.IsQuestInActivatedState(quest.GetQuestInfo().QuestId);
    public override bool IsQuestCompleted(int questId) => _mapEventManager.IsQuestCompleted(questId);
    /// <summary>
    /// True until one story quest of the same map is claimed. With none claimed there, each quest
    /// of that map begins the chapter; after the first claim, none does.
    /// </summary>
    public override bool BeginsChapter(IQuestModel quest) =>
        !_mapEventManager.GetEventStoryQuestsInState(QuestState.Claimed)
            .Any(done => done.QuestInfo.MapIndex == quest.GetQuestInfo().MapIndex);

    protected override void OnStart()
    {
        base.OnStart();
        MakeRoomOn(MapLoadManager.GetActiveMapIndex());
        // Takes the index of the map being loaded, so the lock changes as loading starts and not
        // when it completes.
        Listen<MapLoadingStartedSignal>(signal => MakeRoomOn(signal.LoadingMapIndex));
    }

    protected override IEnumerator OnAreaEnabled()
    {
        while (!_mapEventManager.IsReady()) yield return null;
        ListenWhileEnabled<MapLoadingCompletedSignal>(RefreshView);
        ListenWhileEnabled<EventStartedSignal>(RefreshView);
        ListenWhileEnabled<EventQuestFinishedSignal>(OnQuestFinished);
        ListenWhileEnabled<EventQuestActivatedSignal>(OnQuestActivated);
        ListenWhileEnabled<EventQuestTaskProgressSignal>(OnTaskProgress);
    }

    /// <summary>
    /// Adds or removes one fixed key, so other locks in the bin stay as they are.
    /// </summary>
    private void MakeRoomOn(string? mapIndex)
    {
        if (MapTypeHelper.IsEventMap(mapIndex)) _storyQuestsArea.HideLockBin.Add(StoryLock);
        else _storyQuestsArea.HideLockBin.Remove(StoryLock);
    }

    /// <summary>
    /// The rewarded signal goes along as a callback, so the completion sequence decides when it is
    /// fired.
    /// </summary>
    private void OnQuestFinished(EventQuestFinishedSignal signal)
    {
        var quest = signal.EventQuestModel;
        if (quest.IsEventStoryQuest)
            Completion.StartQuestCompletedSequence(quest, () => SignalBus.Fire(new EventQuestRewardedSignal(quest)));
    }

    private void OnQuestActivated(EventQuestActivatedSignal signal)
    {
        var quest = signal.EventQuestModel;
        if (quest.IsEventStoryQuest && IsHere(quest)) NewQuests.Add(quest);
    }

    private bool IsHere(EventQuestModel quest) => quest.QuestInfo.MapIndex == MapLoadManager.GetActiveMapIndex();

    private void OnTaskProgress(EventQuestTaskProgressSignal signal)
    {
        var quest = signal.EventQuestModel;
        if (!quest.IsEventStoryQuest) return;
        ShowCount(quest.QuestInfo.QuestId);
        // The last step still updates the count above, but progress is shown only while something
        // is left to do.
        if (!quest.AreAllProgressesComplete()) ShowProgress(quest.QuestInfo.QuestId);
    }
}
