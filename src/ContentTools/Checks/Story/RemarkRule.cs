/*
 * Checks two tables of remarks, one after the other. ToThemselves goes through the raw rows of
 * idle speech bubbles, and for their answers it needs the dialogues and the scenery remarks as
 * well. OfScenery goes through the scenery remarks and compares them with the table of wildlife.
 * Both yield mistakes as they find them, and Check gathers them in one list.
 */
using BrindleCove.ContentTools.Build;
using BrindleCove.Game.Map.Characters;
using BrindleCove.Game.Map.Wildlife;
using BrindleCove.Game.Story.Dialogues;
using BrindleCove.Game.Story.Remarks;

namespace BrindleCove.ContentTools.Checks.Story;

/// <summary>What people say to themselves is said by somebody, somewhere, at some time, and what they say of a thing where it is.</summary>
public sealed class RemarkRule : IContentRule
{
    public IEnumerable<Mistake> Check(GameContent content) => [.. ToThemselves(content), .. OfScenery(content)];

    private static IEnumerable<Mistake> ToThemselves(GameContent content)
    {
        // An answer counts if it is the key of a choice in some dialogue or of a scenery remark
        // that is a find. The set is built once before the loop, and keys must match to the
        // letter, capitals included.
        var answers = content.Table<DialogueCollection>().Dialogues.SelectMany(dialogue => dialogue.Speeches)
            .SelectMany(speech => speech.Choices).Select(choice => choice.TranslationKey)
            .Concat(content.Table<SceneryRemarkCollection>().Remarks.Where(remark => remark.IsFind)
                .Select(remark => remark.TranslationKey)).ToHashSet(StringComparer.Ordinal);
        foreach (var row in content.RowsOf<IdleSpeechBubbleCollection>())
        {
            if (!CharacterManager.CharacterList.Contains(row.Json["CharacterName"]?.ToString()))
                yield return row.Wrong(
                    $"\"{row.Json["CharacterName"]}\" walks about nowhere. Known are {string.Join(", ", CharacterManager.CharacterList)}.");
            // A missing or empty "Answer" means that none is expected, so only a written one is
            // looked up.
            if (row.Json["Answer"]?.ToString() is { Length: > 0 } answer && !answers.Contains(answer))
                yield return row.Wrong($"nobody can answer \"{answer}\" in any dialogue, nor find it.");
            if (row.Json.Number("RequiredQuestEnd") > 0 && row.Json.Number("RequiredQuestStart") == 0)
                yield return row.Wrong("with \"RequiredQuestEnd\" alone nobody ever says it. Add a \"RequiredQuestStart\".");
        }
    }

    private static IEnumerable<Mistake> OfScenery(GameContent content)
    {
        var animals = content.Table<WildLifeInfoCollection>().WildlifeList;
        foreach (var remark in content.Table<SceneryRemarkCollection>().Remarks)
        {
            // Name and map must fit the same row: an animal that lives only on another island is
            // still a mistake. The second branch is for remarks without an animal, so one that
            // names an animal is never asked for a "Reach", and neither is one about the woods.
            if (remark.Animal != "" && !animals.Exists(one => (one.AnimalName, one.MapIndex) == (remark.Animal, remark.MapIndex)))
                yield return Wrong(remark, $"no \"{remark.Animal}\" lives on \"{remark.MapIndex}\".");
            else if (remark is { Animal: "", IsAboutWoods: false, Reach: <= 0 })
                yield return Wrong(remark, "without a \"Reach\" nobody can click what it is about.");
        }
    }

    private static Mistake Wrong(SceneryRemark remark, string cure) =>
        Mistake.InTable<SceneryRemarkCollection>($"TranslationKey {remark.TranslationKey}", cure);
}
