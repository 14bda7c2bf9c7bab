/*
 * Checks that each letter's island holds enough of the things it can be found in.
 */
using BrindleCove.Game.Story.Retelling;

namespace BrindleCove.ContentTools.Checks.Story;

/// <summary>Every letter lies somewhere.</summary>
public sealed class LetterRule : IContentRule
{
    /// <summary>
    /// Three TranslationKeys need three kinds whose Subtype is the Item. If no island has the name,
    /// the count is 0.
    /// </summary>
    public IEnumerable<Mistake> Check(GameContent content) =>
        from found in content.Table<FoundLetterCollection>().Letters
        let things = content.Islands.Where(island => island.Source.Name == found.MapIndex).SelectMany(island => island.Kinds)
            .Count(kind => kind.Subtype == found.Item)
        where things < found.TranslationKeys.Count
        select Mistake.InTable<FoundLetterCollection>($"Item {found.Item}",
            $"\"{found.MapIndex}\" has {things} of them, and needs one for each of the \"TranslationKeys\".");
}
