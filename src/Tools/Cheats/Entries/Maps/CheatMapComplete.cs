using System.Globalization;
using BrindleCove.Framework.Backend.Clock;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Data.Records;
using BrindleCove.Framework.Ui.Quitting;
using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Expeditions;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Quests.Story;
using BrindleCove.Game.Story.Cutscenes;

namespace BrindleCove.Tools.Cheats.Entries.Maps;

/// <summary>Ends the story of an island at once.</summary>
public sealed class CheatMapComplete : BaseCheat
{
    [Inject] private readonly StoryQuestManager _storyQuestManager = null!;
    [Inject] private readonly ICutsceneManager _cutsceneManager = null!;
    [Inject] private readonly MainExpeditionManager _expeditionManager = null!;
    [Inject] private readonly DataManager _dataManager = null!;
    [Inject] private readonly MapInfoManager _mapInfoManager = null!;
    [Inject] private readonly QuitHelper _quitHelper = null!;

    public CheatMapComplete() => this.MarkAsStarred();

    public override string Icon => "map";

    public override void Prepare()
    {
        foreach (var map in _mapInfoManager.GetAllTemplateNames()) this.SetButtonArgument("Finish " + map, () => CompleteMap(map));
    }

    public override void ApplyCheat() { }

    public void CompleteMap(string mapIndex)
    {
        var quests = _storyQuestManager.GetCollection().StoryQuests.FindAll(quest => quest.MapIndex == mapIndex);
        // These two are always there
        var story = _dataManager.GetData<WispStoryQuestsData>(WispDataConstants.WISPDATA_KEYWORD_STORYQUESTS)!;
        var journey = _dataManager.GetData<WispExpeditionsData>(WispDataConstants.WISPDATA_KEYWORD_EXPEDITIONS)!;
        foreach (var id in quests.Select(quest => quest.QuestId))
        {
            story.Quests.RemoveAll(progress => progress.QuestId == id);
            story.FinishedQuestsDict.TryAdd(id.ToString(CultureInfo.InvariantCulture), id);
        }

        foreach (var scene in quests.Select(quest => quest.PostCutsceneName).Where(name => !string.IsNullOrEmpty(name)))
            if (_cutsceneManager.FindCutsceneInfo(scene) is { } info) Follow(info, mapIndex, journey);

        _dataManager.SetData(WispDataConstants.WISPDATA_KEYWORD_STORYQUESTS, story);
        _storyQuestManager.LoadDataCheat();
        _dataManager.SetData(WispDataConstants.WISPDATA_KEYWORD_EXPEDITIONS, journey);
        _expeditionManager.LoadDataCheat();
        _dataManager.SyncData(false);
        _quitHelper.RestartGame(nameof(CheatMapComplete));
    }

    /// <summary>Opens and enters the maps that a scene leads to.</summary>
    private void Follow(CutsceneInfo scene, string mapIndex, WispExpeditionsData journey)
    {
        foreach (var command in new CutsceneCommandIterator(scene))
        {
            if (command.CommandName == CutsceneCommands.ActivateMap)
            {
                var done = EntryOf(mapIndex, journey);
                (done.State, done.CompletedAt) = ((int)ExpeditionState.Completed, (int)Timestamp.GetServerTimeInSeconds());
                EntryOf(command.Parameters.GetParam(StepKey.MapIndex), journey).State = (int)ExpeditionState.Activated;
            }
            else if (command.CommandName == CutsceneCommands.ChangeMap)
            {
                journey.LastSeenMapIndex = command.Parameters.GetParam(StepKey.MapIndex);
                EntryOf(journey.LastSeenMapIndex, journey).State = (int)ExpeditionState.Playing;
            }
        }
    }

    private WispExpeditionData EntryOf(string mapIndex, WispExpeditionsData journey)
    {
        if (journey.Expeditions.TryGetValue(mapIndex, out var known)) return known;
        return journey.Expeditions[mapIndex] = new() { MapIndex = mapIndex, MapOrder = _mapInfoManager.GetMapInfo(mapIndex)?.Order ?? 0 };
    }
}
