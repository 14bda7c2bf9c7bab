using BrindleCove.Game.Map.Characters.Infos;
using BrindleCove.Game.Story.Dialogues;

namespace BrindleCove.ContentTools.Checks.Story;

/// <summary>Every dialogue has one beginning and an end, and everybody in it a face.</summary>
public sealed class DialogueRule : IContentRule
{
    public IEnumerable<Mistake> Check(GameContent content) =>
        from dialogue in content.Table<DialogueCollection>("Dialogues").Dialogues
        from cure in Course(dialogue).Concat(dialogue.Speeches.SelectMany(speech => speech.GetSpeakers())
            .SelectMany(speaker => Face(content, speaker)).Distinct())
        select Mistake.InTable("Dialogues", $"DialogueName {dialogue.DialogueName}", cure);

    private static IEnumerable<string> Course(DialogueInfo dialogue)
    {
        var ids = dialogue.Speeches.ConvertAll(speech => speech.Id);
        var targets = dialogue.Speeches
            .SelectMany(speech => speech.Choices.Count > 0 ? speech.Choices.ConvertAll(choice => choice.NextId) : [speech.NextId]).ToList();
        if (ids.Distinct().Count() < ids.Count || ids.Contains(0)) yield return "the \"Id\" of each speech must be above 0 and its own.";
        if (ids.Except(targets).Count() != 1) yield return "exactly one speech is the first one: all others must be led to by \"NextId\".";
        if (targets.Find(id => id != 0
            && !ids.Contains(id)) is var lost and not 0) yield return $"there is no speech {lost}, though another leads to it.";
        if (!targets.Contains(0)) yield return "it never ends. Leave out \"NextId\" in the last speech.";
    }

    private static IEnumerable<string> Face(GameContent content, SpeakerInfo speaker)
    {
        if (speaker.CharacterId == 0) yield break;
        if (!content.Table<CharacterInfoCollection>("CharacterInfos").InfosById.TryGetValue(speaker.CharacterId, out var character))
        {
            yield return $"there is no character {speaker.CharacterId} in CharacterInfos.";
            yield break;
        }

        var bundle = "dialogue-speaker-" + character.TemplateName.ToLowerInvariant();
        var pose = $"{character.TemplateName}_{speaker.Pose}";
        if (!content.Named.Has(bundle, pose) && !content.Named.Has(bundle, "DialogueSpeaker_" + pose))
            yield return $"{character.TemplateName} has no pose \"{speaker.Pose}\". Add \"{pose}\" to content/bundles/{bundle}.json.";
        if (speaker.Emotion != "" && !content.Named.Has("dialogue-emotion", speaker.Emotion))
            yield return $"there is no emotion \"{speaker.Emotion}\" in content/bundles/dialogue-emotion.json.";
    }
}
