using BrindleCove.Game.Map.Characters.Infos;
using BrindleCove.Game.Quests.Story;
using BrindleCove.Game.Story.Cutscenes;
using BrindleCove.Game.Story.Dialogues;
using BrindleCove.Game.Story.Remarks;

namespace BrindleCove.ContentTools.Checks.Story;

/// <summary>Nobody speaks, walks or mutters before the quest with which he comes.</summary>
public sealed class AcquaintanceRule : IContentRule
{
    public IEnumerable<Mistake> Check(GameContent content)
    {
        var people =
            content.Table<CharacterInfoCollection>("CharacterInfos").CharacterInfos.FindAll(info => info.ComesWithQuests.Count > 0);
        foreach (var person in people)
            foreach (var lost in person.ComesWithQuests.Where(id => !content.Story.Exists(quest => quest.QuestId == id)))
                yield return Mistake.InTable("CharacterInfos", person.TemplateName, $"\"ComesWithQuests\": there is no quest {lost}.");

        foreach (var quest in content.Story)
        {
            var speakers = SpeakersOf(content, quest);
            foreach (var person in people.Where(person => speakers.Contains(person.Id) && !IsThere(content, person, quest)))
                yield return Mistake.InTable("StoryQuests", $"QuestId {quest.QuestId}",
                    $"{person.TemplateName} speaks in its scene, but only comes with the quest {person.ComesWithQuests[0]}.");
        }

        foreach (var remark in content.Table<IdleSpeechBubbleCollection>("IdleSpeechBubbles").IdleSpeechBubbles)
        {
            if (people.Find(person => person.TemplateName == remark.CharacterName) is not { } person) continue;
            if (content.Story.Find(quest => quest.QuestId == remark.RequiredQuestStart) is { } start && IsThere(content, person, start))
                continue;
            yield return Mistake.InTable(
                "IdleSpeechBubbles", remark.IdleSpeechBubbleName,
                $"{person.TemplateName} only comes with the quest {person.ComesWithQuests[0]}. Let \"RequiredQuestStart\" name it, or a later one.");
        }
    }

    private static bool IsThere(GameContent content, CharacterInfo person, StoryQuestInfo quest) =>
        person.ComesWithQuests.Contains(quest.QuestId) || content.QuestsBefore(quest).Overlaps(person.ComesWithQuests);

    private static HashSet<int> SpeakersOf(GameContent content, StoryQuestInfo quest)
    {
        var scenes = content.Table<CutsceneInfoCollection>("Cutscenes").InfosByName;
        var dialogues = new[] { quest.PreCutsceneName, quest.PostCutsceneName }.Select(scenes.GetValueOrDefault).OfType<CutsceneInfo>()
            .SelectMany(scene => scene.Data).Where(command => command.Parameters.HasParam("DialogueName"))
                .Select(command => command.Parameters.GetParam("DialogueName")).ToHashSet();
        return
        [
            .. content.Table<DialogueCollection>("Dialogues").Dialogues.Where(dialogue => dialogues.Contains(dialogue.DialogueName))
                .SelectMany(dialogue => dialogue.Speeches).SelectMany(speech => speech.GetSpeakers())
                    .Select(speaker => speaker.CharacterId),
        ];
    }
}
