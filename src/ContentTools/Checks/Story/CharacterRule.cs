/*
 * Checks each character for a name shared with another, for Preferences that are missing though a
 * quest makes him appear, and for Preferences that don't open at a tap.
 */
using BrindleCove.Game.Map.Characters.Infos;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.ContentTools.Checks.Story;

/// <summary>Everybody has a name of their own. Whoever walks about listens to the player, and takes no work from others.</summary>
public sealed class CharacterRule : IContentRule
{
    public IEnumerable<Mistake> Check(GameContent content)
    {
        var table = content.Table<CharacterInfoCollection>();
        foreach (var character in table.CharacterInfos)
        {
            // The lookup holds one character for each name. If 3 and 8 share a name and it holds
            // 8, only 3 is reported, so a pair gives one mistake.
            if (table.InfosByTemplateName[character.TemplateName] is var known && known != character) yield return character.Wrong(
                $"the characters {character.Id} and {known.Id} have one \"TemplateName\", and the game would find only the second.");
            var home = character.CharacterBaseSpawnInfo;
            if (home.SpawnQuestId > 0 && character.Preferences.Count == 0) yield return character.Wrong(
                "without \"Preferences\" nobody answers when the ground is tapped. Write [\"Chest\"].");
            // Each unfit kind gives its own mistake; an empty list gives none here.
            foreach (var kind in character.Preferences.Where(kind => !kind.IsInstantRemoveItem()))
                yield return character.Wrong(
                    $"nobody else would clear a {kind} any more where he is. Prefer only what opens at a tap, such as Chest.");
        }
    }
}
