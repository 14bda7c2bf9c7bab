using System.Text.Json;
using System.Text.Json.Nodes;
using BrindleCove.ContentTools.Build;
using BrindleCove.Game.Map.Characters;
using BrindleCove.Game.Map.Model;

namespace BrindleCove.ContentTools.Figures;

/// <summary>
/// A bundle for everybody in "content/people/people.json": who he is, how he is drawn, what he can do, and how he works on each
/// kind of item.
/// </summary>
public sealed class PeopleBundles : IBundleSource
{
    private const string Source = "people/people.json";
    private const string Clips = "clips/people";

    public IEnumerable<BundleRecipe> Recipes(ContentFolders folders) =>
        CharacterManager.CharacterList.Select(name => new BundleRecipe(
            CharacterManager.BundleOf(name), [Source, Clips], ["src/ContentTools/Figures"], bundle => Make(bundle, name, folders)));

    private static string Make(BundleWriter bundle, string name, ContentFolders folders)
    {
        var people = ContentJson.ReadObject(Path.Combine(folders.Sources, Source));
        var looks = people["people"]?[name] as JsonObject ?? throw new ContentException($"{Source} doesn't say how \"{name}\" is drawn.");
        bundle.Add(new BundleRow(name, BundleRowKind.Template)
        {
            Use = CharacterTemplates.Kind,
            Arguments = looks.ToDictionary(field => field.Key, field => JsonSerializer.SerializeToElement(field.Value)),
        });

        var clips = Directory.GetFiles(Path.Combine(folders.Sources, Clips), "*.json").ToDictionary(file => Path.GetFileNameWithoutExtension(file));
        foreach (var (clip, file) in clips.OrderBy(clip => clip.Key, StringComparer.Ordinal))
            ContentJson.Write(bundle.AddFile(clip, BundleRowKind.Clip, ".json"), ContentJson.ReadObject(file));

        var work = people["work"]!.AsObject().ToDictionary(row => row.Key, row => (string)row.Value!);
        Check(work, clips.Keys);
        ContentJson.Write(bundle.AddFile(name + "_AnimationInfo", BundleRowKind.Data, ".json"), new JsonObject
        {
            ["TemplateName"] = name,
            ["AnimationNamesByMapItemType"] = new JsonObject(work.Select(row => KeyValuePair.Create(
                row.Key, (JsonNode?)new JsonObject { ["AnimationName"] = row.Value }))),
        });
        return $"{clips.Count} clips";
    }

    /// <summary>Who has no movement for an item would never finish clearing it.</summary>
    private static void Check(Dictionary<string, string> work, ICollection<string> clips)
    {
        if (work.Values.FirstOrDefault(clip => !clips.Contains(clip)) is { } unknown)
            throw new ContentException($"{Source} names the clip \"{unknown}\", which doesn't exist.");
        var idle = Enum.GetValues<MapItemType>().Where(type => (type.IsBasicMapItem() || type.IsClearableMapItem() || type.IsEncounter()) && !work.ContainsKey(type.ToString()));
        if (idle.Any()) throw new ContentException($"{Source} doesn't say how people work on {string.Join(", ", idle)}.");
    }
}
