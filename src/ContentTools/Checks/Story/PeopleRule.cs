/*
 * Holds the people source file against the content folders and the figures known to the game.
 * Check takes one person after another and turns each text from FaultsOf into a Mistake under that
 * person's key. FaultsOf goes on after a fault, so one person can get several, and it asks
 * IsAboveZero and IsDrawn about single values. A person with a "pictures" object is judged by
 * those pictures, and one without it by the name of the figure.
 */
using System.Text.Json.Nodes;
using BrindleCove.ContentTools.Build;
using BrindleCove.ContentTools.Figures;
using BrindleCove.Game.Map.Characters.Figures;
using BrindleCove.Game.Map.Characters.Views;
using BrindleCove.Game.Map.Items.Looks;

namespace BrindleCove.ContentTools.Checks.Story;

/// <summary>
/// Everybody has a body: a figure, or pictures that are all drawn, one of them to stand there. And what they do to pass the time can be
/// seen.
/// </summary>
public sealed class PeopleRule : IContentRule
{
    private static readonly string[] Fields = ["figure", "pictures", "height", "stepSeconds", "pastime"];

    public IEnumerable<Mistake> Check(GameContent content) => PeopleBundles.PeopleIn(content.Folders)
        .SelectMany(person => FaultsOf(content, person.Value!.AsObject())
            .Select(fault => new Mistake(PeopleBundles.Source, person.Key, fault)));

    private static IEnumerable<string> FaultsOf(GameContent content, JsonObject person)
    {
        foreach (var (field, _) in person.Where(field => !Fields.Contains(field.Key)))
            yield return $"nobody reads \"{field}\", only {string.Join(", ", Fields)}.";
        if (person["pastime"] is { } clip
            && !ContentFolders.IsThere(Path.Combine(content.Folders.Sources, PeopleBundles.Clips, $"{clip}.json")))
            yield return $"there is no clip \"{clip}\" that could be his \"pastime\".";
        if (!IsAboveZero(person["height"])) yield return "he needs a \"height\", a number above 0: his bubbles begin there.";
        // Unlike "height", the pace may be missing. Only one that is written down has to be above
        // 0.
        if (person["stepSeconds"] is { } pace && !IsAboveZero(pace)) yield return "his \"stepSeconds\" must be a number above 0.";
        if (person["pictures"] is not JsonObject pictures)
        {
            if (!CharacterFigureManager.FigureNames.Contains($"{person["figure"]}"))
                yield return $"he needs \"pictures\", or a \"figure\": {string.Join(", ", CharacterFigureManager.FigureNames)}.";
            // Without pictures there is nothing left to look up, and the checks below need the
            // object.
            yield break;
        }

        if (pictures[SpriteCharacterView.Stand] == null) yield return "his \"pictures\" need one to \"stand\".";
        foreach (var (look, sprite) in pictures)
            if (!IsDrawn(content, (string)sprite!))
                yield return $"his picture \"{look}\", \"{sprite}\", isn't among the tools or animals of content/art/characters.";
    }

    /// <summary>
    /// A missing node gives false, which is how a missing "height" gets reported. So does a number
    /// in quotes, as a JSON string isn't read as a float.
    /// </summary>
    private static bool IsAboveZero(JsonNode? number) =>
        number is JsonValue value && value.TryGetValue(out float amount) && amount > 0;

    private static bool IsDrawn(GameContent content, string sprite)
    {
        // A sprite with the shadow ending has no file of that name to look for, so the ending is
        // cut off and the plain picture is sought.
        var file = sprite.EndsWith(MapItemPicture.ShadowEnding, StringComparison.Ordinal)
            ? sprite[..^MapItemPicture.ShadowEnding.Length]
            : sprite;
        return content.Folders.FindPicture(CharacterFigureManager.Bundle, file) != null;
    }
}
