using BrindleCove.Game.Common.Live;
using BrindleCove.Game.Quests.Tasks;

namespace BrindleCove.Game.Quests.Story;

/// <summary>The great story, and that of an event's island. Whoever asks here needn't know which is told where.</summary>
public sealed class Stories
{
    [Inject] private readonly IStoryQuestManager _storyQuestManager = null!;
    [Inject] private readonly IMapEventManager _mapEventManager = null!;

    /// <summary>The open quests of the story that is told on this island.</summary>
    public IReadOnlyList<IQuestModel> OpenHere => _mapEventManager.IsEventMapLoaded() ? OpenOnIsland : _storyQuestManager.GetActiveQuests();

    /// <summary>Also those that go on elsewhere.</summary>
    public IEnumerable<IQuestModel> Open => _storyQuestManager.GetActiveQuests().Concat(OpenOnIsland);

    public bool IsOpen(BaseQuestInfo quest) => quest is EventQuestInfo
        ? _mapEventManager.IsQuestInActivatedState(quest.QuestId)
        : _storyQuestManager.IsActive(quest.QuestId);

    /// <summary>Another one of the same story. None: it has no such quest.</summary>
    public StoryQuestInfo? FindBeside(StoryQuestInfo quest, int questId) => quest is EventQuestInfo
        ? _mapEventManager.GetEventQuestInfo(questId)
        : _storyQuestManager.GetStoryQuestInfo(questId);

    private IReadOnlyList<IQuestModel> OpenOnIsland => _mapEventManager.GetEventStoryQuestsInState(QuestState.Activated);
}
