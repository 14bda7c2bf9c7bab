/*
 * Reports people who turn up before a quest that brings them. Check goes through their spawn
 * quests, the scenes of each story quest and the idle speech bubbles in turn. PeopleIn gathers who
 * appears in a quest's scenes, and IsThere decides each case by the order of the quests.
 */
using BrindleCove.Game.Map.Characters.Infos;
using BrindleCove.Game.Quests.Story;
using BrindleCove.Game.Story.Cutscenes;
using BrindleCove.Game.Story.Dialogues;
using BrindleCove.Game.Story.Remarks;

namespace BrindleCove.ContentTools.Checks.Story;

/// <summary>Nobody speaks, walks, mutters or moves in at home before the quest with which he comes.</summary>
public sealed class AcquaintanceRule : IContentRule
{
    public IEnumerable<Mistake> Check(GameContent content)
    {
        // Whoever has no ComesWithQuests is left out here, so the messages below can read
        // ComesWithQuests[0] without a check.
        var people = content.Table<CharacterInfoCollection>().CharacterInfos.FindAll(info => info.ComesWithQuests.Count > 0);
        foreach (var person in people)
        {
            var home = person.CharacterBaseSpawnInfo;
            // An id that matches no story quest, such as an unset one, gives no mistake here.
            foreach (var (field, id) in new[]
            {
                (nameof(home.SpawnQuestId), home.SpawnQuestId), (nameof(home.OtherPathQuestId), home.OtherPathQuestId),
            })
                if (content.Story.Find(quest => quest.QuestId == id) is { } quest && !IsThere(content, person, quest))
                    yield return person.Wrong(
                        $"\"{field}\": he only comes with the quest {person.ComesWithQuests[0]}. Name that one, or a later one.");
        }

        foreach (var quest in content.Story)
        {
            var company = PeopleIn(content, quest);
            foreach (var person in people.Where(person => company.Contains(person.TemplateName) && !IsThere(content, person, quest)))
                yield return quest.Wrong(
                    $"{person.TemplateName} is in its scene, but only comes with the quest {person.ComesWithQuests[0]}.");
        }

        foreach (var remark in content.Table<IdleSpeechBubbleCollection>().IdleSpeechBubbles)
        {
            if (people.Find(person => person.TemplateName == remark.CharacterName) is not { } person) continue;
            // Unlike the spawn quests above, a bubble whose RequiredQuestStart matches no story
            // quest is a mistake, since nothing then holds it back until he comes.
            if (content.Story.Find(quest => quest.QuestId == remark.RequiredQuestStart) is { } start && IsThere(content, person, start))
                continue;
            yield return Mistake.InTable<IdleSpeechBubbleCollection>(
                $"IdleSpeechBubbleName {remark.IdleSpeechBubbleName}",
                $"{person.TemplateName} only comes with the quest {person.ComesWithQuests[0]}. Let \"RequiredQuestStart\" name it, or a later one.");
        }
    }

    /// <summary>
    /// One of his quests is enough. If he comes with quest 5, he is there in quest 5 itself and in
    /// a quest whose QuestsBefore holds 5.
    /// </summary>
    private static bool IsThere(GameContent content, CharacterInfo person, StoryQuestInfo quest) =>
        person.ComesWithQuests.Contains(quest.QuestId) || content.QuestsBefore(quest).Overlaps(person.ComesWithQuests);

    /// <summary>Whoever talks, mutters or walks in its scenes, or is looked at.</summary>
    private static HashSet<string> PeopleIn(GameContent content, StoryQuestInfo quest)
    {
        // Kept as a list because WordsOf runs over it three times.
        var commands = content.ScenesOf(quest).SelectMany(scene => scene.Data).ToList();
        var people = content.Table<CharacterInfoCollection>().InfosById;
        var dialogues = content.Table<DialogueCollection>().InfosByName;
        return
        [
            .. WordsOf(StepKey.Character), .. WordsOf(StepKey.OtherCharacter),
            .. WordsOf(StepKey.DialogueName)
                .Select(dialogues.GetValueOrDefault).OfType<DialogueInfo>().SelectMany(dialogue => dialogue.Speeches)
                .SelectMany(speech => speech.GetSpeakers()).Select(speaker => people.GetValueOrDefault(speaker.CharacterId))
                .OfType<CharacterInfo>().Select(speaker => speaker.TemplateName),
        ];

        // Gives one word for each command, "" where the key is missing. Names without a dialogue
        // and ids without a character become null above, and OfType drops them.
        IEnumerable<string> WordsOf(string key) => commands.Select(command => command.Parameters.GetOptionalParam(key, ""));
    }
}
