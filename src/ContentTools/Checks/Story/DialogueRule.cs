/*
 * Checks each dialogue as a graph of speeches and then as a picture. FaultsOfCourse maps every
 * speech to its followers and uses Course.After to see that all are reached from one beginning and
 * can come to an end. Crowd looks at how the places are filled, and Face looks up each speaker's
 * character, pose and emotion. Check joins their sentences and names the dialogue.
 */
using BrindleCove.Game.Map.Characters.Infos;
using BrindleCove.Game.Story.Dialogues;
using static BrindleCove.Framework.Ui.Sprites.DynamicSpriteBundleNames;

namespace BrindleCove.ContentTools.Checks.Story;

/// <summary>Every dialogue has one beginning and an end, and everybody in it a face.</summary>
public sealed class DialogueRule : IContentRule
{
    /// <summary>As the "NextId" of a speech: none follows.</summary>
    private const int End = 0;

    /// <summary>
    /// The same speaker often returns with the same pose, so Distinct keeps a missing face from
    /// being reported for each speech.
    /// </summary>
    public IEnumerable<Mistake> Check(GameContent content) =>
        from dialogue in content.Table<DialogueCollection>().Dialogues
        from cure in FaultsOfCourse(dialogue).Concat(Crowd(dialogue)).Concat(dialogue.Speeches.SelectMany(speech => speech.GetSpeakers())
            .SelectMany(speaker => Face(content, speaker)).Distinct())
        select Mistake.InTable<DialogueCollection>($"DialogueName {dialogue.DialogueName}", cure);

    /// <summary>
    /// Returns the first fault only, since each step relies on the ones before it.
    /// </summary>
    private static IReadOnlyList<string> FaultsOfCourse(DialogueInfo dialogue)
    {
        var ids = dialogue.Speeches.ConvertAll(speech => speech.Id);
        // No speech may have the id 0: it means the end, and it is also what Find and
        // FirstOrDefault return below when they find nothing.
        if (ids.Distinct().Count() < ids.Count || ids.Contains(End)) return ["the \"Id\" of each speech must be above 0 and its own."];

        // Choices take the place of NextId. A speech with choices to 3 and 4 gets [3, 4]; a last
        // speech without choices gets [0].
        var next = dialogue.Speeches.ToDictionary(speech => speech.Id, speech =>
            speech.Choices.Count > 0 ? speech.Choices.ConvertAll(choice => choice.NextId) : [speech.NextId]);
        // The end needs an entry without followers, or looking up next[0] on the way would throw.
        next.Add(End, []);
        var targets = next.Values.SelectMany(following => following).ToHashSet();
        if (targets.FirstOrDefault(id => !next.ContainsKey(id)) is var lost and not End)
            return [$"there is no speech {lost}, though another leads to it."];

        // The beginning is the speech nobody leads to. A closed circle has none, nor does a
        // dialogue without speeches, and both are reported.
        var first = ids.FindAll(id => !targets.Contains(id));
        if (first.Count != 1) return ["exactly one speech is the first one: all others must be led to by \"NextId\"."];
        var spoken = Course.After(first, id => next[id]);
        if (ids.Find(id => !spoken.Contains(id)) is var silent and not End)
            return [$"speech {silent} is never spoken: no way leads there from the first one."];
        // Circles are allowed if a way leads out. With 1 to 2, 2 to 3 and 3 back to 2, none
        // reaches 0, and speech 1 is named; a choice in 3 that leads to 0 would cure all three.
        return ids.Find(id => !Course.After([id], before => next[before]).Contains(End)) is var endless and not End
            ? [$"after speech {endless} it never ends. Leave out \"NextId\" in the last speech."]
            : [];
    }

    /// <summary>Those in the middle look at each other, and the brim of a hat may hide a face.</summary>
    private static IEnumerable<string> Crowd(DialogueInfo dialogue)
    {
        // One speech with both inner places taken is enough, while the outer places are searched
        // for in the whole dialogue.
        var isCrowded = dialogue.Speeches.Exists(speech => speech is { LeftInSpeaker.CharacterId: > 0, RightInSpeaker.CharacterId: > 0 });
        if (isCrowded && !dialogue.Speeches.Exists(speech => speech.LeftSpeaker.CharacterId > 0))
            yield return "two stand close in the middle, and nobody at the left. Make \"LeftInSpeaker\" the \"LeftSpeaker\".";
        else if (isCrowded && !dialogue.Speeches.Exists(speech => speech.RightSpeaker.CharacterId > 0))
            yield return "two stand close in the middle, and nobody at the right. Make \"RightInSpeaker\" the \"RightSpeaker\".";
        // A CharacterId of 0 is an empty place, and a speech with choices must keep at least one.
        if (dialogue.Speeches.Find(speech => speech.Choices.Count > 0 && speech.GetSpeakers().All(speaker => speaker.CharacterId > 0))
            is { } question) yield return $"speech {question.Id} lets the player answer, but with four people there is no room for answers.";
    }

    private static IEnumerable<string> Face(GameContent content, SpeakerInfo speaker)
    {
        // An empty place needs no face.
        if (speaker.CharacterId == 0) yield break;
        if (!content.Table<CharacterInfoCollection>().InfosById.TryGetValue(speaker.CharacterId, out var character))
        {
            yield return $"there is no character {speaker.CharacterId} in CharacterInfos.";
            yield break;
        }

        // Bundle and picture names come from the game's own manager, so the check looks where the
        // game looks.
        var key = DialogueSpeakerPrefabManager.KeyOf(character.TemplateName);
        var (bundle, pose) = (DialogueSpeakerPrefabManager.BundleOf(key), DialogueSpeakerPrefabManager.PictureOf(key, speaker.Pose));
        if (!content.Named.Has(bundle, pose))
            yield return $"{character.TemplateName} has no pose \"{speaker.Pose}\". Add \"{pose}\" to content/bundles/{bundle}.json.";
        if (speaker.Emotion != "" && !content.Named.Has(DIALOGUE_EMOJIS_BUNDLENAME, speaker.Emotion))
            yield return $"there is no emotion \"{speaker.Emotion}\" in content/bundles/{DIALOGUE_EMOJIS_BUNDLENAME}.json.";
    }
}
