/*
 * Supplies the quest list with the quests of the story: which are active, in what order, and which
 * rows must change when something happens. OnAreaEnabled waits for four managers and then
 * subscribes the handlers through which signals reach the rows. Activated quests are gathered in
 * NewQuests and shown once a queue of cutscenes has played. The row of an event quest doesn't come
 * from GetSortedActiveQuests, so TryCreateGoEventQuestItem has to renew it after a refresh, a
 * journey or a change of the event.
 */
using System.Collections;
using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Common.Live;
using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Quests.Story;
using BrindleCove.Game.Quests.Tasks;

namespace BrindleCove.Game.Quests.List;

/// <summary>The quests of the story, those of the present island first.</summary>
public sealed class StoryQuestsArea : BaseQuestsArea
{
    [Inject] private readonly IStoryQuestManager _storyQuestManager = null!;
    [Inject] private readonly IStoryQuestAutoCompleteManager _storyQuestAutoCompleteManager = null!;
    [Inject] private readonly IMapEventManager _mapEventManager = null!;
    [Inject] private readonly Stories _stories = null!;

    public override QuestType QuestType => QuestType.StoryQuest;

    public override void RefreshView()
    {
        // The base goes first: the event row is added to the rows as the refresh leaves them.
        base.RefreshView();
        TryCreateGoEventQuestItem();
    }

    public override IReadOnlyList<IQuestModel> GetSortedActiveQuests()
    {
        var map = MapLoadManager.GetActiveMapIndex();
        // False sorts before true, so the first two keys say what should come last. At home, quest
        // 9 there about the sail, quest 7 there and quest 3 elsewhere come out as 9, 7, 3.
        return
        [
            .. _storyQuestManager.GetActiveQuests()
                .OrderBy(quest => quest.QuestInfo.MapIndex != map)
                .ThenBy(quest => !IsAboutTheShip(quest))
                .ThenBy(quest => quest.QuestInfo.QuestId),
        ];
    }

    public override bool IsQuestActive(IQuestModel quest) => _stories.IsOpen(quest.GetQuestInfo());
    public override bool IsQuestCompleted(int questId) => _storyQuestManager.IsFinished(questId);
    /// <summary>
    /// True as long as no finished quest lies on the same map. A finished id without info gives
    /// null and so matches no named map.
    /// </summary>
    public override bool BeginsChapter(IQuestModel quest) =>
        !_storyQuestManager.GetFinishedQuestsIds()
            .Any(id => _storyQuestManager.GetStoryQuestInfo(id)?.MapIndex == quest.GetQuestInfo().MapIndex);

    protected override IEnumerator OnAreaEnabled()
    {
        // Looks again each frame. Subscribing later than this keeps the handlers from asking a
        // manager that isn't ready.
        while (!_storyQuestAutoCompleteManager.IsReady() || !_storyQuestManager.IsReady() || !_mapEventManager.IsReady()
            || !MapLoadManager.IsReady())
            yield return null;
        ListenWhileEnabled<StoryQuestActivatedSignal>(OnStoryQuestActivated);
        ListenWhileEnabled<StoryQuestTaskProgressSignal>(OnTaskProgress);
        ListenWhileEnabled<StoryQuestTaskCompleteSignal>(OnTaskComplete);
        ListenWhileEnabled<StoryQuestFinishedSignal>(OnStoryQuestFinished);
        ListenWhileEnabled<ExpeditionChangedSignal>(OnExpeditionChanged);
        ListenWhileEnabled<ExpeditionVisibleSignal>(TryShowDetailOnMapExpeditionChange);
        ListenWhileEnabled<CutsceneQueuePlayFinishedSignal>(OnCutsceneFinished);
        ListenWhileEnabled<EventStartedSignal>(TryCreateGoEventQuestItem);
        ListenWhileEnabled<EventEndSignal>(TryCreateGoEventQuestItem);
        ListenWhileEnabled<EventQuestFinishedSignal>(TryCreateGoEventQuestItem);
    }

    /// <summary>At home a quest of the event stands above all others if it sends the player there.</summary>
    private void TryCreateGoEventQuestItem()
    {
        // Removing first lets any number of signals call this without doubling the row, and takes
        // it away when the event ends or the player leaves home.
        RemoveAllEventQuestItems();
        if (MapLoadManager.IsActiveMapBase() && _mapEventManager.GetQuestThatLeadsThere() is { } quest) Rows.CreateQuestItem(quest);
    }

    private void RemoveAllEventQuestItems()
    {
        foreach (var row in Rows.All.Where(row => row.GetModel() is EventQuestModel))
            Rows.RemoveQuestItem(row.GetModel().GetQuestInfo().QuestId);
    }

    /// <summary>At home it comes first: without it the player gets no further.</summary>
    private bool IsAboutTheShip(StoryQuestModel quest) =>
        MapTypeHelper.IsBaseMap(quest.QuestInfo.MapIndex) && _storyQuestManager.DoesQuestModelHaveTaskType(quest, TaskType.UpgradeSail);

    private void OnStoryQuestActivated(StoryQuestActivatedSignal signal) => NewQuests.Add(signal.StoryQuestModel);

    private void OnTaskProgress(StoryQuestTaskProgressSignal signal) => ShowCount(signal.StoryQuestModel.QuestInfo.QuestId);

    private void OnTaskComplete(StoryQuestTaskCompleteSignal signal)
    {
        // With the last task the whole quest is done, and OnStoryQuestFinished has a sequence of
        // its own for that.
        if (!signal.StoryQuestModel.AreAllProgressesComplete()) ShowProgress(signal.StoryQuestModel.QuestInfo.QuestId);
    }

    /// <summary>
    /// Finished and claimed are two moments: the claimed signal is handed to the sequence as its
    /// callback and isn't fired here directly.
    /// </summary>
    private void OnStoryQuestFinished(StoryQuestFinishedSignal signal) =>
        Completion.StartQuestCompletedSequence(
            signal.StoryQuestModel, () => SignalBus.Fire(new StoryQuestClaimedSignal(signal.StoryQuestModel)));

    private void OnExpeditionChanged()
    {
        // The order matters: the event row must exist before the sorting, and the list can go to
        // its top only when the order stands.
        Rows.Refresh();
        TryCreateGoEventQuestItem();
        SortItems();
        GoTopOfTheQuests();
    }

    private void TryShowDetailOnMapExpeditionChange(ExpeditionVisibleSignal signal)
    {
        // An expedition shown by a hint stops here, before new quests or ready tasks are looked
        // at.
        if (signal.IsFromHint) return;
        TryShowNewQuestDetail(showHint: true);
        CheckReadyTasks();
    }

    private void OnCutsceneFinished() => NewQuests.TryShowNewQuests();
}
