using BrindleCove.Game.Common.Hints;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Tools.Designer.StoryScenes;

/// <summary>At the desk no quest has to be played first, so nobody is led to one in the midst of a scene.</summary>
public sealed class CutsceneQuestRequirementSearcher : IQuestRequirementSearcher
{
    public int? SearchQuestRequirement(int questID, bool isMapEvent) => 0;
    public void HintPreviousQuest(int questId, string mapIndex, MapItemDefinition? touched = null) { }
    public void HintQuestOf(MapItemDefinition item) { }
    public void AnswerTouch(MapItemDefinition item) { }
    public bool TrySayWhatLacks(MapItemDefinition item) => false;
    public void SayNotYet(MapItemDefinition item, string key, params string[] replacements) { }
    public void SayLevel(MapItemDefinition item, int level) { }
}
