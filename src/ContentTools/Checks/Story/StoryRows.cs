using BrindleCove.Game.Map.Characters.Infos;
using BrindleCove.Game.Quests.Story;
using BrindleCove.Game.Quests.Tasks;
using BrindleCove.Game.Story.Cutscenes;

namespace BrindleCove.ContentTools.Checks.Story;

internal static class StoryRows
{
    /// <summary>Those before and after the quest. What doesn't exist is left out.</summary>
    public static IEnumerable<CutsceneInfo> ScenesOf(this GameContent content, StoryQuestInfo quest) =>
        quest.GetCutsceneNames().Select(content.Table<CutsceneInfoCollection>().InfosByName.GetValueOrDefault).OfType<CutsceneInfo>();

    public static Mistake Wrong(this StoryQuestInfo quest, string cure) =>
        Mistake.InTable<StoryQuestCollection>(quest.Row(), cure);

    public static Mistake Wrong(this CharacterInfo character, string cure) =>
        Mistake.InTable<CharacterInfoCollection>($"Id {character.Id}, {character.TemplateName}", cure);

    /// <summary>Tells a quest apart in its table, whichever that is.</summary>
    public static string Row(this BaseQuestInfo quest) => $"QuestId {quest.QuestId}";
}
