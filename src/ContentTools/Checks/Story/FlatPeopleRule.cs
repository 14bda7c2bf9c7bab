/*
 * Checks people whose entry has "pictures": one must be for standing, and each picture needs its
 * SVG drawing.
 */
using BrindleCove.ContentTools.Figures;
using BrindleCove.Game.Map.Characters.Views;
using BrindleCove.Game.Map.Items.Looks;

namespace BrindleCove.ContentTools.Checks.Story;

/// <summary>Whoever is made of pictures has one to stand there, and all of them are drawn.</summary>
public sealed class FlatPeopleRule : IContentRule
{
    public IEnumerable<Mistake> Check(GameContent content)
    {
        foreach (var (name, person) in PeopleBundles.PeopleIn(content.Folders))
        {
            // People without "pictures" are none of this rule's business.
            if (person!["pictures"] is not { } pictures) continue;
            if (pictures[SpriteCharacterView.Stand] == null)
                yield return new(PeopleBundles.Source, name, "his \"pictures\" need one to \"stand\".");
            // Each look is checked, not just the standing one, and each missing drawing gives its
            // own mistake.
            foreach (var (look, sprite) in pictures.AsObject())
                if (!IsDrawn(content, (string)sprite!))
                    yield return new(PeopleBundles.Source, name,
                        $"his picture \"{look}\", \"{sprite}\", isn't among the tools or animals of content/art/characters.");
        }
    }

    /// <summary>
    /// A shadow has no drawing of its own to look for: its ending is cut off and the plain
    /// picture's file is sought, first in "tools", then in "animals".
    /// </summary>
    private static bool IsDrawn(GameContent content, string sprite)
    {
        var file = sprite.EndsWith(MapItemPicture.ShadowEnding, StringComparison.Ordinal)
            ? sprite[..^MapItemPicture.ShadowEnding.Length]
            : sprite;
        return new[] { "tools", "animals" }.Any(folder =>
            File.Exists(Path.Combine(content.Folders.Art, "characters", folder, file + ".svg")));
    }
}
