using System.Collections;
using System.Diagnostics;
using System.Globalization;
using BrindleCove.Game.Buildings.Restoration;
using BrindleCove.Game.Common.Tutorial;
using BrindleCove.Game.Expeditions;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Quests.Hints;
using BrindleCove.Game.Quests.Tasks;
using BrindleCove.Game.Story.Retelling;

namespace BrindleCove.Game.Quests.Story;

/// <summary>
/// Ends the quests that lie behind the player, once at each start: whoever is further on never has to go back. Only what needs a ruin at
/// home waits until that is mended. New quests may have been put between old ones since they last played.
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
    [Inject] private readonly AutoFinishChecker _autoFinishChecker = null!;
    [Inject] private readonly HeardScenes _heardScenes = null!;

    public override IReadOnlyList<IService?> GetDependencies() =>
        [_storyQuestManager, _expeditionManager, _mapPlacementDataManager, _restorationManager, _earlyGameAbTestManager];

    protected override IEnumerator InitializeManager()
    {
        while (!_taskHandlers.TrueForAll(handler => handler.IsReady) || !_mapItemSearcher.IsReady()) yield return null;
        var watch = Stopwatch.StartNew();
        var quests = FindQuests();
        LogSearch(quests, watch.Elapsed.TotalSeconds);
        yield return _mapPlacementDataManager.LoadMapsOf(quests);
        foreach (var quest in quests.Where(HasMap)) Complete(quest);
        SetManagerReady();
    }

    /// <summary>Those that could end by themselves, on the way to one that the player has reached.</summary>
    private List<StoryQuestInfo> FindQuests()
    {
        var reached = _storyQuestManager.GetFinishedQuests().Concat(_storyQuestManager.GetActiveQuests().Select(model => model.QuestInfo));
        return QuestsBehind.Find(reached, id => _storyQuestManager.GetStoryQuestInfo(id)!, _earlyGameAbTestManager.IsABRelatedQuest)
            .FindAll(quest => !_storyQuestManager.IsFinished(quest.QuestId) && _autoFinishChecker.IsQuestAutoFinishable(quest));
    }

    /// <summary>Without it the quest waits for another start: nothing can be done there.</summary>
    private bool HasMap(StoryQuestInfo quest) => quest.MapIndex == "" || _mapPlacementDataManager.GetMapDataModel(quest.MapIndex) != null;

    private void Complete(StoryQuestInfo quest)
    {
        _heardScenes.NotePassedOver(quest);
        var model = new StoryQuestModel(quest) { IsPassedOver = true };
        _storyQuestManager.AutoFinishQuest(model, giveRewards: _expeditionManager.IsPaidWithoutPlaying(quest.MapIndex));
        foreach (var task in quest.Tasks) _storyQuestManager.GetTaskHandler(task.Type)?.AutoCompleteTask(quest.MapIndex, task);
    }

    private void LogSearch(List<StoryQuestInfo> quests, double seconds)
    {
        var extras = new Dictionary<string, object?>
        {
            ["autoCompleteQuestCount"] = quests.Count.ToString(CultureInfo.InvariantCulture),
            ["searchTime"] = seconds.ToString(CultureInfo.InvariantCulture),
        };
        if (quests.Count > 0)
        {
            extras["oldFinishedQuests"] = string.Join(',', _storyQuestManager.GetFinishedQuestsIds());
            extras["oldActiveQuests"] = string.Join(',', _storyQuestManager.GetActiveQuestsIds());
            extras["autoFinishedQuests"] = string.Join(',', quests.Select(quest => quest.QuestId));
        }

        LogManager.sendLogEvent(
            "Finding quests to auto complete is finished", LogPriority.NORMAL, nameof(StoryQuestAutoCompleteManager),
            "TraverseQuestsForAutoComplete", extras);
    }
}
