using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Map.Clearing;
using BrindleCove.Game.Quests.Story;

namespace BrindleCove.Game.Expeditions.Hud;

/// <summary>Somebody still works on a thing behind which the story may go on: nobody should sail away now.</summary>
public sealed class ScriptedReveals
{
    [Inject] private readonly IMapItemRemoveManager _mapItemRemoveManager = null!;
    [Inject] private readonly IStoryQuestManager _storyQuestManager = null!;

    public bool IsCutscenePossibleToShow() =>
        !_mapItemRemoveManager.IsQueueEmpty() && _storyQuestManager.IsTaskActiveInAnyQuest(TaskType.RevealPosition);
}
