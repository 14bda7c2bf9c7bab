using BrindleCove.Game.Common.Tutorial;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Quests.Story;
using BrindleCove.Tools.Cheats.Entries.Story;

namespace BrindleCove.Tools.Cheats.Entries.Maps;

/// <summary>Ends the story of an island at once. What comes before is done, too, as for somebody who has played up to there.</summary>
public sealed class CheatMapComplete : BaseCheat
{
    [Inject] private readonly Container _diContainer = null!;
    [Inject] private readonly StoryQuestManager _storyQuestManager = null!;
    [Inject] private readonly IEarlyGameAbTestManager _earlyGameAbTestManager = null!;
    [Inject] private readonly MapInfoManager _mapInfoManager = null!;

    public CheatMapComplete() => this.MarkAsStarred();

    public override string Icon => "map";

    public override void Prepare()
    {
        foreach (var map in _mapInfoManager.GetAllTemplateNames()) this.SetButtonArgument("Finish " + map, () => CompleteMap(map));
    }

    public override void ApplyCheat() { }

    /// <exception cref="ArgumentException">There is nothing left to end.</exception>
    public void CompleteMap(string mapIndex)
    {
        var story = StoryLine.Whole(_storyQuestManager.GetCollection())
            .Where(quest => !_earlyGameAbTestManager.IsOppositeQuestline(quest.QuestId)).ToList();
        if (!story.Exists(quest => quest.MapIndex == mapIndex && IsOpen(quest)))
            throw new ArgumentException($"No quest of the story is left on {mapIndex}");
        var next = story.Skip(story.FindLastIndex(quest => quest.MapIndex == mapIndex) + 1).FirstOrDefault(IsOpen);
        CheatStoryQuest.GoOnAt(_diContainer, (next ?? story[^1]).QuestId, isStoryOver: next == null);
    }

    private bool IsOpen(StoryQuestInfo quest) => !_storyQuestManager.IsFinished(quest.QuestId);
}
