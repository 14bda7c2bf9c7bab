/*
 * Makes one bundle per person out of the shared description and the shared clips. Recipes collects
 * the names, and Make writes for each a template row, a copy of the clips and the data that tells
 * which animation goes with which kind of item. The description is read afresh on each call of
 * PeopleIn or WorkIn, so nothing is kept between bundles. CharactersBundle calls AddClips too, to
 * put the same clips beside its figures.
 */
using System.Text.Json;
using System.Text.Json.Nodes;
using BrindleCove.ContentTools.Build;
using BrindleCove.Game.Map.Characters;
using BrindleCove.Game.Map.Characters.Infos;

namespace BrindleCove.ContentTools.Figures;

/// <summary>
/// A bundle for everybody in "content/people/people.json": how he is drawn, how he can move, and how he works on each kind of
/// item.
/// </summary>
public sealed class PeopleBundles : IBundleSource
{
    public const string Source = "people/people.json";
    public const string Clips = "clips/people";

    /// <summary>
    /// Union gives a name found in both places one recipe. A name that only CharacterList knows
    /// gets one as well, and its bundle then fails in Make instead of being left out unnoticed.
    /// </summary>
    public IEnumerable<BundleRecipe> Recipes(ContentFolders folders) =>
        PeopleIn(folders).Select(person => person.Key).Union(CharacterManager.CharacterList).Select(name => new BundleRecipe(
            CharacterManager.BundleOf(name), [Source, Clips],
            [
                "src/ContentTools/Figures", "src/Game/Map/Characters/CharacterTemplates.cs",
                "src/Game/Map/Characters/Infos/CharacterAnimationInfo.cs",
            ],
            bundle => Make(bundle, name, folders)));

    /// <summary>Everybody who has a body, by his name.</summary>
    public static JsonObject PeopleIn(ContentFolders folders) => PartOf(folders, "people");

    /// <summary>The clip with which everybody works on a kind of item, by that kind.</summary>
    public static JsonObject WorkIn(ContentFolders folders) => PartOf(folders, "work");

    /// <returns>Their names.</returns>
    internal static List<string> AddClips(BundleWriter bundle, string folder)
    {
        var files = ContentFolders.FilesIn(folder, "*.json");
        // Ordinal order keeps the rows alike whatever the disk or the language of the system.
        List<string> names = [.. files.Select(file => Path.GetFileNameWithoutExtension(file)).Order(StringComparer.Ordinal)];
        foreach (var name in names)
        {
            var clip = ContentJson.ReadObject(Path.Combine(folder, name + ".json"));
            ContentJson.Write(bundle.AddFile(name, BundleRowKind.Clip, ".json"), clip);
        }

        return names;
    }

    private static string Make(BundleWriter bundle, string name, ContentFolders folders)
    {
        // A missing entry and one that isn't an object both end here.
        var looks = PeopleIn(folders)[name] as JsonObject ?? throw new ContentException($"{Source} doesn't say how \"{name}\" is drawn.");
        // The fields of the person become the template's arguments under their own names, with no
        // check here of what they are called.
        bundle.Add(new BundleRow(name, BundleRowKind.Template)
        {
            Use = CharacterTemplates.Kind,
            Arguments = looks.ToDictionary(field => field.Key, field => JsonSerializer.SerializeToElement(field.Value)),
        });

        var clips = AddClips(bundle, Path.Combine(folders.Sources, Clips));

        // Wraps each clip name in an object: "tree": "chop" becomes "tree": { "AnimationName":
        // "chop" }.
        ContentJson.Write(bundle.AddFile(CharacterAnimationInfo.AssetOf(name), BundleRowKind.Data, ".json"), new JsonObject
        {
            ["TemplateName"] = name,
            ["AnimationNamesByMapItemType"] = new JsonObject(WorkIn(folders).Select(row => KeyValuePair.Create(
                row.Key, (JsonNode?)new JsonObject { ["AnimationName"] = (string?)row.Value }))),
        });
        return $"{clips.Count} clips";
    }

    /// <summary>
    /// A part that is missing or isn't an object counts as empty, so callers needn't check for
    /// null.
    /// </summary>
    private static JsonObject PartOf(ContentFolders folders, string name) =>
        ContentJson.ReadObject(Path.Combine(folders.Sources, Source))[name] as JsonObject ?? [];
}
