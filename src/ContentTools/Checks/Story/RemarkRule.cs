using BrindleCove.Game.Map.Characters;

namespace BrindleCove.ContentTools.Checks.Story;

/// <summary>What people say to themselves is said by somebody, somewhere, at some time.</summary>
public sealed class RemarkRule : IContentRule
{
    public IEnumerable<Mistake> Check(GameContent content)
    {
        foreach (var row in content.RowsOf("IdleSpeechBubbles"))
        {
            if (!content.Islands.Exists(island => island.Source.Name == row.Json["MapIndex"]?.ToString()))
                yield return row.Wrong($"there is no island \"{row.Json["MapIndex"]}\".");
            if (!CharacterManager.CharacterList.Contains(row.Json["CharacterName"]?.ToString()))
                yield return row.Wrong(
                    $"\"{row.Json["CharacterName"]}\" walks about nowhere. Known are {string.Join(", ", CharacterManager.CharacterList)}.");
            foreach (var field in new[] { "RequiredQuestStart", "RequiredQuestEnd" })
                if ((int?)row.Json[field] is { } id and > 0 && !content.Story.Exists(quest => quest.QuestId == id))
                    yield return row.Wrong($"\"{field}\": there is no quest {id}.");
        }
    }
}
