using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Hints;
using BrindleCove.Game.Quests.Story;

namespace BrindleCove.Game.StandIns;

/// <summary>Names the open quest of the map, without looking for the way from there to the one that is asked for.</summary>
public sealed class QuestNeedsHint : StandIn<IQuestRequirementSearcher>, IQuestRequirementSearcher
{
    [Inject] private readonly IStoryQuestManager _storyQuestManager = null!;
    [Inject(Optional = true)] private readonly TooltipComponent? _tooltip = null;

    public void HintPreviousQuest(int questId, string mapIndex)
    {
        var open = _storyQuestManager.GetActiveQuests().Select(quest => quest.QuestInfo).FirstOrDefault(quest => quest.MapIndex == mapIndex);
        if (open == null) _tooltip?.AnimateShow("tooltip.hint.comingsoon");
        else _tooltip?.AnimateShow("tooltip.completecurrentquest", ["questName", open.TranslationKey]);
    }
}
