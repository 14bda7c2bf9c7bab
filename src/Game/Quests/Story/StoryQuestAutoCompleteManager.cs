using System.Collections;
using System.Diagnostics;
using System.Globalization;
using BrindleCove.Game.Buildings.Restoration;
using BrindleCove.Game.Common.Tutorial;
using BrindleCove.Game.Expeditions;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Quests.Hints;
using BrindleCove.Game.Quests.Tasks;

namespace BrindleCove.Game.Quests.Story;

/// <summary>
/// Ends the quests that lie behind the player, once at each start: whoever is further on never has to go back. New quests may have been
/// put between old ones since they last played.
/// </summary>
public sealed class StoryQuestAutoCompleteManager : Manager, IStoryQuestAutoCompleteManager
{
    [Inject] private readonly IStoryQuestManager _storyQuestManager = null!;
    [Inject] private readonly List<ITaskHandler> _taskHandlers = [];
    [Inject] private readonly IExpeditionManager _expeditionManager = null!;
    [Inject] private readonly MapItemSearcher _mapItemSearcher = null!;
    [Inject] private readonly IMapPlacementDataManager _mapPlacementDataManager = null!;
    [Inject] private readonly IEarlyGameAbTestManager _earlyGameAbTestManager = null!;
    [Inject] private readonly IRestorationManager _restorationManager = null!;

    private readonly List<int> _questsIdsToAutoComplete = [];

    public override IReadOnlyList<IService?> GetDependencies() =>
        [_storyQuestManager, _expeditionManager, _mapPlacementDataManager, _restorationManager, _earlyGameAbTestManager];

    protected override IEnumerator InitializeManager()
    {
        while (!_taskHandlers.TrueForAll(handler => handler.IsReady) || !_mapItemSearcher.IsReady()) yield return null;
        FindQuests();
        var quests = _questsIdsToAutoComplete.ConvertAll(id => _storyQuestManager.GetStoryQuestInfo(id)!);
        yield return _mapPlacementDataManager.LoadMapsOf(quests);
        foreach (var quest in quests.Where(HasMap)) Complete(quest);
        SetManagerReady();
    }

    private void FindQuests()
    {
        var watch = Stopwatch.StartNew();
        var needBuildings =
            _taskHandlers.OfType<IItemRestorationRequiredTaskHandler>().Select(handler => handler.TaskType.ToString()).ToHashSet();
        var checker = new AutoFinishChecker(_mapItemSearcher, _restorationManager, _mapPlacementDataManager, needBuildings);
        var visited = new HashSet<int>();
        foreach (var root in _storyQuestManager.GetNoQuestRequiredInfos()) Visit(root, [], visited, checker);
        LogSearch(watch.Elapsed.TotalSeconds);
    }

    /// <param name="quest">It and all that wait for it.</param>
    /// <param name="passed">The quests on the way here that could end by themselves.</param>
    private void Visit(StoryQuestInfo quest, List<int> passed, HashSet<int> visited, AutoFinishChecker checker)
    {
        if (!visited.Add(quest.QuestId) || _earlyGameAbTestManager.IsABRelatedQuest(quest.QuestId)) return;
        var isFinished = _storyQuestManager.IsFinished(quest.QuestId);
        if (isFinished || _storyQuestManager.IsActive(quest.QuestId))
            _questsIdsToAutoComplete.AddRange(passed.Except(_questsIdsToAutoComplete).ToList());
        var isPassed = !isFinished && checker.IsQuestAutoFinishable(quest);
        if (isPassed) passed.Add(quest.QuestId);
        foreach (var next in quest.DependentQuestIds)
            if (_storyQuestManager.GetStoryQuestInfo(next) is { } dependent) Visit(dependent, passed, visited, checker);
        if (isPassed) passed.RemoveAt(passed.Count - 1);
    }

    /// <summary>Without it the quest waits for another start: nothing can be done there.</summary>
    private bool HasMap(StoryQuestInfo quest) => quest.MapIndex == "" || _mapPlacementDataManager.GetMapDataModel(quest.MapIndex) != null;

    private void Complete(StoryQuestInfo quest)
    {
        var model = new StoryQuestModel(quest);
        _storyQuestManager.AutoFinishQuest(model, giveRewards: MapTypeHelper.IsBaseMap(quest.MapIndex)
            || quest.MapIndex == _expeditionManager.GetLastUnlockedMapIndex());
        foreach (var task in quest.Tasks) _storyQuestManager.GetTaskHandler(task.Type)?.AutoCompleteTask(quest.MapIndex, task);
    }

    private void LogSearch(double seconds)
    {
        var extras = new Dictionary<string, object?>
        {
            ["autoCompleteQuestCount"] = _questsIdsToAutoComplete.Count.ToString(CultureInfo.InvariantCulture),
            ["searchTime"] = seconds.ToString(CultureInfo.InvariantCulture),
        };
        if (_questsIdsToAutoComplete.Count > 0)
        {
            extras["oldFinishedQuests"] = string.Join(',', _storyQuestManager.GetFinishedQuestsIds());
            extras["oldActiveQuests"] = string.Join(',', _storyQuestManager.GetActiveQuestsIds());
            extras["autoFinishedQuests"] = string.Join(',', _questsIdsToAutoComplete);
        }

        LogManager.sendLogEvent(
            "Finding quests to auto complete is finished", LogPriority.NORMAL, nameof(StoryQuestAutoCompleteManager),
            "TraverseQuestsForAutoComplete", extras);
    }
}
