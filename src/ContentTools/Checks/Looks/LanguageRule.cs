/*
 * Goes through the game's list of languages and tests each for texts, for a place in the popup
 * where players choose, and for a bundle with its font. The tests don't depend on each other, so a
 * language can get up to three mistakes.
 */
using BrindleCove.ContentTools.Build;
using BrindleCove.Framework.Ui.Texts.Choice;
using BrindleCove.Framework.Ui.Texts.Scripts;

namespace BrindleCove.ContentTools.Checks.Looks;

/// <summary>Players can choose and read every language that the game speaks.</summary>
public sealed class LanguageRule : IContentRule
{
    private const string Languages = "resources/PartialTranslations/Languages.json";

    public IEnumerable<Mistake> Check(GameContent content) =>
        from row in ContentJson.ReadObject(Path.Combine(content.Folders.Sources, Languages))["LanguageList"]!.AsArray()
        let language = (string)row!["LanguageCode"]!
        from cure in FaultsOf(language, content)
        select new Mistake(Languages, language, cure);

    private static IEnumerable<string> FaultsOf(string language, GameContent content)
    {
        if (!content.Texts.ContainsKey(language)) yield return $"there are no texts in content/texts/{language}.";
        if (!LanguageSelectPopup.Offers(language))
            yield return $"who leaves it for another can't come back. Name it in {nameof(LanguageSelectPopup)}.cs, too.";
        // A language without a font config of its own needs no bundle and passes.
        if (FontHelper.GetConfig(language) is { } font && !IsMade(font.BundleName, content.Folders))
            yield return $"players can't choose it, because nothing makes the bundle \"{font.BundleName}\" with its letters.";
    }

    /// <summary>
    /// Asks the recipes of all bundle sources, so a font counts as made once any of them has a
    /// recipe with exactly this bundle name.
    /// </summary>
    private static bool IsMade(string bundle, ContentFolders folders) =>
        Participants.Of<IBundleSource>().SelectMany(source => source.Recipes(folders)).Any(recipe => recipe.Bundle == bundle);
}
