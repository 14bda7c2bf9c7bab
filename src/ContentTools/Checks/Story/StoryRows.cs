using BrindleCove.Game.Quests.Story;
using BrindleCove.Game.Story.Cutscenes;

namespace BrindleCove.ContentTools.Checks.Story;

internal static class StoryRows
{
    /// <summary>Those before and after the quest. What doesn't exist is left out.</summary>
    public static IEnumerable<CutsceneInfo> ScenesOf(this GameContent content, StoryQuestInfo quest) =>
        quest.GetCutsceneNames().Select(content.Table<CutsceneInfoCollection>().InfosByName.GetValueOrDefault).OfType<CutsceneInfo>();

    public static Mistake Wrong(this StoryQuestInfo quest, string cure) =>
        Mistake.InTable("StoryQuests", $"QuestId {quest.QuestId}", cure);
}
