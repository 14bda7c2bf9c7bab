using BrindleCove.Framework.Data;
using BrindleCove.Framework.Data.Records;
using BrindleCove.Game.Common.Tutorial;
using BrindleCove.Game.Quests.Story;
using BrindleCove.Game.Story.Cutscenes;

namespace BrindleCove.Game.Story.Retelling;

/// <summary>
/// The scenes of the story in the order in which the player has heard them. Former saves only tell in which order quests ended: what
/// follows from that is noted together with the next scene.
/// </summary>
public sealed class HeardScenes : IInitializable
{
    [Inject] private readonly SignalBus _signalBus = null!;
    [Inject] private readonly DataManager _dataManager = null!;
    [Inject] private readonly ICutscenePlayQueue _cutscenePlayQueue = null!;
    [Inject] private readonly IStoryQuestManager _storyQuestManager = null!;
    [Inject] private readonly IEarlyGameAbTestManager _paths = null!; // nobody has heard what is told on the other one

    public void Initialize() => _signalBus.Subscribe<CutscenePlayStartedSignal>(signal => Note(signal.CutsceneInfo.Name));

    /// <summary>Also those that still wait: they come last.</summary>
    public List<string> FindAll()
    {
        var (noted, ofQuests) = (Record?.HeardScenes ?? [], FindByQuests());
        return [.. noted.Intersect(ofQuests), .. ofQuests.Except(noted)];
    }

    /// <summary>Nobody has played it, though its quest is done.</summary>
    public bool IsPassedOver(string scene) => Record?.PassedOverScenes.Contains(scene) == true;

    /// <param name="quest">It lies behind the player and is about to end by itself. If it was open, they have heard how it began.</param>
    public void NotePassedOver(StoryQuestInfo quest)
    {
        if (Record is not { } record) return;
        List<string> scenes = _storyQuestManager.IsActive(quest.QuestId)
            ? [quest.PostCutsceneName] : [quest.PreCutsceneName, quest.PostCutsceneName];
        record.PassedOverScenes = [.. record.PassedOverScenes.Union(scenes.Where(scene => !string.IsNullOrEmpty(scene)))];
        _dataManager.SetData(WispDataConstants.WISPDATA_KEYWORD_STORYQUESTS, record);
    }

    private WispStoryQuestsData? Record => _dataManager.GetData<WispStoryQuestsData>(WispDataConstants.WISPDATA_KEYWORD_STORYQUESTS);

    /// <summary>Whoever has left the game in the middle of it hears it twice, and remembers the first time.</summary>
    private void Note(string scene)
    {
        if (Record is not { } record || record.HeardScenes.Contains(scene) || !FindByQuests().Contains(scene)) return;
        record.HeardScenes = [.. FindAll().Where(other => other != scene && !_cutscenePlayQueue.IsQueued(other)), scene];
        _dataManager.SetData(WispDataConstants.WISPDATA_KEYWORD_STORYQUESTS, record);
    }

    /// <summary>At the end of each quest its own, then those of the quests that it opened.</summary>
    private List<string> FindByQuests()
    {
        var finished = _storyQuestManager.GetFinishedQuests().FindAll(quest => !_paths.IsOppositeQuestline(quest.QuestId));
        var places = finished.Index().ToDictionary(entry => entry.Item.QuestId, entry => entry.Index);
        var openedBy = finished.Concat(_storyQuestManager.GetActiveQuests().Select(open => open.QuestInfo))
            .ToLookup(FindOpening, quest => quest.PreCutsceneName);
        return [.. openedBy[-1].Concat(finished.SelectMany((quest, place) => openedBy[place].Prepend(quest.PostCutsceneName)))
            .Where(scene => !string.IsNullOrEmpty(scene) && !IsPassedOver(scene)).Distinct()];

        // One that has waited for a level, too, may have begun at any time until its end: what was told meanwhile stands before it.
        int FindOpening(StoryQuestInfo quest) => quest.RequiredLevel > 0
            ? places.GetValueOrDefault(quest.QuestId, finished.Count) - 1
            : quest.RequiredQuestIds.Select(id => places.GetValueOrDefault(id, -1)).DefaultIfEmpty(-1).Max();
    }
}
