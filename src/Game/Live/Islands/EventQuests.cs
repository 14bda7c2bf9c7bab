using BrindleCove.Framework.Ui.Badges;
using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Common.Live;
using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Levels;
using BrindleCove.Game.Economy.Rewards;
using BrindleCove.Game.Expeditions.Farewell;
using BrindleCove.Game.Quests.Story;
using BrindleCove.Game.Quests.Tasks;

namespace BrindleCove.Game.Live.Islands;

/// <summary>
/// Hands out the quests of an event, counts for them and pays them. The steps of an island's story are paid as soon as they are done; the
/// small jobs wait until the player takes their pay.
/// </summary>
public sealed class EventQuests
{
    [Inject] private readonly EventProgress _progress = null!;
    [Inject] private readonly TaskHandlersManager _taskHandlersManager = null!;
    [Inject] private readonly LevelManager _levelManager = null!;
    [Inject] private readonly ExchangeManagerWrapper _exchangeManagerWrapper = null!;
    [Inject] private readonly RewardGiver _rewardGiver = null!;
    [Inject] private readonly BadgeManager _badgeManager = null!;
    [Inject] private readonly SignalBus _signalBus = null!;
    [Inject] private readonly ILoadingScreen _loadingScreen = null!;

    /// <summary>Told when nothing of the event is left to do or to take.</summary>
    public Action EverythingClaimed { get; set; } = () => { };

    /// <summary>Also those that wait. None while no event is played.</summary>
    public IEnumerable<EventQuestModel> GetAllQuests() => _progress.Current == null ? [] : _progress.Model!.EventQuestModelsById.Values;

    public IEnumerable<EventQuestModel> GetQuestsInState(QuestState state) => GetAllQuests().Where(quest => quest.State == state);

    /// <summary>The small jobs of the event's window.</summary>
    public IEnumerable<EventQuestModel> GetPopupQuests() => GetAllQuests().Where(quest => quest.QuestInfo.IsEventPopupQuest);
    public IEnumerable<EventQuestModel> GetPopupQuestsInState(QuestState state) => GetPopupQuests().Where(quest => quest.State == state);

    /// <summary>The steps of the stories of all its islands.</summary>
    public IEnumerable<EventQuestModel> GetEventStoryQuests() => GetAllQuests().Where(quest => quest.IsEventStoryQuest);
    public IEnumerable<EventQuestModel> GetCurrentMapStoryQuests() =>
        GetEventStoryQuests().Where(quest => IsQuestFromCurrentMap(quest.QuestInfo));

    public EventQuestModel? TryGetQuestModel(int questId) =>
        _progress.Current == null ? null : _progress.Model!.EventQuestModelsById.GetValueOrDefault(questId);

    /// <summary>False for a quest that the player hasn't met yet.</summary>
    public bool IsQuestInState(int questId, QuestState state) => TryGetQuestModel(questId)?.State == state;
    public bool IsQuestInWaitingState(int questId) => IsQuestInState(questId, QuestState.Waiting);
    public bool IsQuestInActivatedState(int questId) => IsQuestInState(questId, QuestState.Activated);
    public bool IsQuestInFinishedState(int questId) => IsQuestInState(questId, QuestState.Finished);
    public bool IsQuestInClaimedState(int questId) => IsQuestInState(questId, QuestState.Claimed);

    /// <summary>Both the event's quests and those of the island on which it is played.</summary>
    public void CheckNewQuests()
    {
        if (_progress.Current is not { } island) return;
        var isChanged = false;
        foreach (var quest in island.AllQuests)
        {
            if (TryGetQuestModel(quest.QuestId) is not { } model)
            {
                _progress.Model!.EventQuestModelsById.Add(quest.QuestId, model = new(quest));
                isChanged = true;
            }

            var isHere = island.EventQuestInfosById.ContainsKey(quest.QuestId) || IsQuestFromCurrentMap(quest);
            if (!isHere || model.State != QuestState.Waiting || !AreQuestRequirementsReady(quest)) continue;
            model.State = QuestState.Activated;
            Announce(model);
            isChanged = true;
        }

        if (!isChanged) return;
        _progress.Save();
        CheckAlreadyFinished();
    }

    /// <summary>What a quest asks for may have been done before it began.</summary>
    public void CheckAlreadyFinished()
    {
        var open = GetOpenQuests();
        foreach (var quest in open.Where(quest => !quest.AreAllProgressesComplete())) RefreshTasksOfQuest(quest);
        if (CompleteQuests(open.FindAll(quest => quest.AreAllProgressesComplete()))) CheckNewQuests();
    }

    /// <summary>Something was done on the event's island.</summary>
    public void Count(DeedReport deed)
    {
        var counter = new QuestCounter<EventQuestModel>(TellProgress, TellCompleted, ignoresMap: quest => quest.IsEventWideQuest);
        var counted = counter.Count(GetOpenQuests()
            .Where(quest => !quest.IsEventStoryQuest || IsQuestFromCurrentMap(quest.QuestInfo)), deed);
        if (CompleteQuests(counted.Complete)) CheckNewQuests();
        if (counted.IsCounted) _progress.Save();
    }

    public bool AreQuestRequirementsReady(EventQuestInfo quest) =>
        _levelManager.GetLevel() >= quest.RequiredLevel
            && quest.RequiredQuestIds.TrueForAll(id => TryGetQuestModel(id) is { IsCompleted: true });

    public bool IsQuestFromCurrentMap(EventQuestInfo quest) => quest.MapIndex == _progress.Map?.TemplateName;

    /// <summary>A map without a story counts as told.</summary>
    public bool AreAllStoryQuestOfMapClaimed(string mapIndex) =>
        StoryOf(mapIndex).All(quest => IsQuestInClaimedState(quest.QuestId));

    public bool AreAllStoryQuestOfMapFinished(string mapIndex) =>
        !StoryOf(mapIndex).Any(quest => IsQuestInWaitingState(quest.QuestId) || IsQuestInActivatedState(quest.QuestId));

    /// <summary>Small jobs that aren't done, or not taken yet.</summary>
    public int CountOpenJobs() => GetPopupQuests().Count(quest => quest.State != QuestState.Claimed);

    public bool AreAllStoryQuestsOfEventClaimed() =>
        _progress.GetLastMapInfo() is { } last && AreAllStoryQuestOfMapClaimed(last.TemplateName);

    public bool AreAllEventWideQuestsClaimed() =>
        _progress.Current?.EventWideQuests.TrueForAll(quest => IsQuestInClaimedState(quest.QuestId)) ?? false;

    /// <summary>Gives what it brings. Tokens are the player's in this very call, whatever becomes of the game while they fly.</summary>
    /// <param name="quest">Finished.</param>
    /// <param name="submitRewards">
    /// Gives all of it at once. Else somebody lets the rewards fly, and hands them over when they arrive.
    /// </param>
    public void ClaimQuest(EventQuestModel quest, bool submitRewards)
    {
        if (quest.State == QuestState.Claimed) return;
        var info = quest.QuestInfo;
        quest.State = QuestState.Claimed;
        quest.Promises = info.Rewards.ConvertAll(reward => _exchangeManagerWrapper.HandleConditionalExchange(
            reward, LogConstants.EVENT_QUEST_ACCEPTED, info.QuestId, forceProcess: submitRewards || EventTokens.IsToken(reward)));

        _progress.SaveToDisk();
        _signalBus.Fire(new EventQuestClaimedSignal(quest));
        Log(LogConstants.EVENT_QUEST_ACCEPTED, info.QuestId);
        if (quest.IsEventStoryQuest) EndMapIfClaimed(info.MapIndex);
        if (AreAllStoryQuestsOfEventClaimed() && AreAllEventWideQuestsClaimed()) EverythingClaimed();
    }

    /// <summary>
    /// For the makers: all of it counts as done. A step of an island's story is paid, too, but what the whole island brings doesn't come.
    /// </summary>
    public void CheatCompleteQuest(EventQuestModel quest)
    {
        quest.CompleteTasks();
        if (quest.IsEventStoryQuest) ClaimQuest(quest, submitRewards: true);
        else FinishQuest(quest);
        CheckNewQuests();
    }

    /// <summary>For the makers: it is open, also if it would wait for others.</summary>
    public void CheatResetQuest(EventQuestModel quest)
    {
        foreach (var task in quest.TaskModels) task.ChangeProgress(0);
        quest.State = QuestState.Activated;
        _progress.Save();
    }

    /// <summary>The first one that asks for such a thing.</summary>
    public EventQuestModel? FindOpenQuest(TaskType taskType) => GetQuestsInState(QuestState.Activated)
        .FirstOrDefault(quest => quest.TaskModels.Any(task => task.TaskInfo.Type == taskType.ToString()));

    private List<EventQuestModel> GetOpenQuests() => [.. GetQuestsInState(QuestState.Activated)];

    private IEnumerable<EventQuestInfo> StoryOf(string mapIndex) =>
        _progress.Current?.MapQuestInfosByMap.GetValueOrDefault(mapIndex)?.Values.Where(quest => quest.IsEventStoryQuest) ?? [];

    private void RefreshTasksOfQuest(EventQuestModel quest)
    {
        foreach (var task in quest.TaskModels.Where(task => !task.IsProgressComplete()))
        {
            var progress = _taskHandlersManager.GetTrueProgress(task);
            if (progress == task.Progress) continue;
            task.ChangeProgress(progress);
            TellProgress(quest, task);
            if (task.IsProgressComplete()) TellCompleted(quest, task);
            _progress.Save();
        }
    }

    /// <summary>False if there are none.</summary>
    private bool CompleteQuests(IReadOnlyList<EventQuestModel> quests)
    {
        // The list on the island hands over what a step brings. What is done before anybody sees it is found again then.
        var seen = quests.Where(quest => !quest.IsEventStoryQuest || _loadingScreen.IsLoadingComplete()).ToList();

        // Whoever hears of the first one may have ended another.
        foreach (var quest in seen.Where(quest => quest.State == QuestState.Activated))
        {
            FinishQuest(quest);
            if (!quest.QuestInfo.IsEventPopupQuest) ClaimQuest(quest, submitRewards: false);
        }

        return seen.Count > 0;
    }

    private void FinishQuest(EventQuestModel quest)
    {
        if (quest.IsCompleted) return;
        quest.State = QuestState.Finished;
        Log(LogConstants.EVENT_QUEST_FINISHED, quest.QuestInfo.QuestId);
        _signalBus.Fire(new EventQuestFinishedSignal(quest));
        if (quest.IsEventStoryQuest) EndStep(quest);
        _progress.Save();
    }

    private void EndStep(EventQuestModel quest)
    {
        _badgeManager.ClearBadge(QuestBadges.Of(quest.QuestInfo.QuestId));
        _signalBus.Fire(new AnyStoryQuestFinishedSignal(quest));
        if (GetMapInfoFromCurrentEvent(quest.QuestInfo.MapIndex) is { } map && AreAllStoryQuestOfMapFinished(map.TemplateName))
            GiveMapEndReward(map);
    }

    private void GiveMapEndReward(EventMapInfo map)
    {
        Log(LogConstants.EVENT_ALL_QUESTS_FINISHED, map.Id);
        _rewardGiver.Give(map.Rewards, LogConstants.EVENT_ALL_QUESTS_FINISHED, IslandRewards.Title, isFestive: true);
        if (LastMapOfCurrentEvent(map.TemplateName)) Log(LogConstants.MAP_EVENT_FINISHED, _progress.Current!.Id);
    }

    private void EndMapIfClaimed(string mapIndex)
    {
        if (GetMapInfoFromCurrentEvent(mapIndex) is not { } map || !AreAllStoryQuestOfMapClaimed(mapIndex)) return;
        Log(LogConstants.EVENT_ALL_QUESTS_ACCEPTED, map.Id);
        _signalBus.Fire(new EventMapCompletedSignal(_progress.Current!.TemplateName));
        if (LastMapOfCurrentEvent(mapIndex)) OnAllStoryQuestsOfEventClaimed(_progress.Current);
    }

    private void OnAllStoryQuestsOfEventClaimed(EventInfo island)
    {
        LogManager.LogAction(LogConstants.EVENT_END, island.Id);
        _signalBus.Fire(new EventAllMapsCompletedSignal(island.TemplateName));
    }

    private EventMapInfo? GetMapInfoFromCurrentEvent(string mapIndex) =>
        _progress.Current?.MapEventInfo.Find(map => map.TemplateName == mapIndex);
    private bool LastMapOfCurrentEvent(string mapIndex) => _progress.GetLastMapInfo()?.TemplateName == mapIndex;

    private void Announce(EventQuestModel quest)
    {
        if (quest.IsEventStoryQuest) _badgeManager.AddBadge(QuestBadges.Of(quest.QuestInfo.QuestId));
        _signalBus.Fire(new EventQuestActivatedSignal(quest));
        if (quest.IsEventStoryQuest) _signalBus.Fire(new AnyStoryQuestActivatedSignal(quest));
    }

    private void TellProgress(EventQuestModel quest, QuestTaskModel task) => _signalBus.Fire(new EventQuestTaskProgressSignal(quest, task));
    private void TellCompleted(EventQuestModel quest, QuestTaskModel task) =>
        _signalBus.Fire(new EventQuestTaskCompleteSignal(quest, task));

    private void Log(int action, int item) =>
        LogManager.LogAction(action, item, new Dictionary<string, object?> { ["eventId"] = _progress.Current?.Id },
            priority: LogPriority.NORMAL);
}
