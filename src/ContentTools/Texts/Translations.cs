/*
 * Builds one bundle of texts for each language. The folders under "texts" decide which languages
 * there are; Read joins all JSON files of one into a single list of keys and values, and the
 * recipe writes that list as the bundle's data file. A value that isn't a string stops the build
 * with the place where it stands.
 */
using System.Text.Json;
using System.Text.Json.Nodes;
using BrindleCove.ContentTools.Build;
using BrindleCove.Framework.Content.Bundles;

namespace BrindleCove.ContentTools.Texts;

/// <summary>The texts of each language: a flat object per feature in the sources, one list in the game.</summary>
public sealed class Translations : IBundleSource
{
    public IEnumerable<BundleRecipe> Recipes(ContentFolders folders) => Languages(folders).Select(language => new BundleRecipe(
        BundleNameProvider.Texts + language,
        [$"texts/{language}"],
        ["src/ContentTools/Texts", "src/Framework/Content/Bundles/IBundleNameProvider.cs"],
        bundle =>
        {
            // Read comes first, so a faulty text throws before a file is added to the bundle.
            var texts = Read(folders, language);
            ContentJson.Write(bundle.AddFile(BundleNameProvider.TextTable + language, BundleRowKind.Data, ".json"), texts);
            return $"{texts["KeyValueList"]!.AsArray().Count} texts";
        }));

    /// <summary>
    /// A new folder is enough to add a language; its name is used unchanged in bundle names and as
    /// LanguageCode.
    /// </summary>
    public static IEnumerable<string> Languages(ContentFolders folders)
    {
        var texts = Path.Combine(folders.Sources, "texts");
        return Directory.Exists(texts)
            ? Directory.GetDirectories(texts).Select(f => Path.GetFileName(f)!).Order(StringComparer.Ordinal)
            : [];
    }

    /// <summary>The texts in the form that the game reads.</summary>
    public static JsonObject Read(ContentFolders folders, string language)
    {
        var files = ContentFolders.FilesIn(Path.Combine(folders.Sources, "texts", language), "*.json", SearchOption.AllDirectories);
        var rows = ContentJson.JoinFlat(files)
            .Select(text => (JsonNode)new JsonObject { ["Key"] = text.Key, ["Value"] = TextOf(text, files) });
        // The query above runs only here, while the array is filled, so this is where a wrong
        // value throws.
        return new JsonObject { ["LanguageCode"] = language, ["KeyValueList"] = new JsonArray([.. rows]) };
    }

    /// <summary>
    /// A JSON null arrives as a C# null and is refused like a number or an object: 5 has to be
    /// written as "5". An empty string is accepted.
    /// </summary>
    private static string TextOf(KeyValuePair<string, JsonNode?> text, string[] files) =>
        text.Value?.GetValueKind() == JsonValueKind.String
            ? text.Value.GetValue<string>()
            : throw new ContentException($"{ContentJson.PlaceOf(files, text.Key)}: the value of \"{text.Key}\" is no text.");
}
