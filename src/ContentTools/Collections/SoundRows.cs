using System.Text.Json.Nodes;
using BrindleCove.ContentTools.Sounds;

namespace BrindleCove.ContentTools.Collections;

/// <summary>
/// The collection "Sounds": each sound under its own name; other takes of one have none. Only a key that shall play another sound has to be
/// written down.
/// </summary>
internal static class SoundRows
{
    private const string Collection = "Sounds";

    public static void AddTo(Dictionary<string, JsonObject> collections, string soundFolder)
    {
        if (!collections.TryGetValue(Collection, out var sounds)) collections[Collection] = sounds = [];
        if (sounds[Collection] is not JsonArray rows) sounds[Collection] = rows = [];
        var written = rows.Select(r => (string?)r!["Key"]).ToHashSet();
        var sources = SoundSource.In(soundFolder).ToList();
        var names = sources.SelectMany(source => source.Names()).ToHashSet();
        var otherTakes = names.SelectMany(name => Takes.Of(name, names.Contains).Skip(1)).ToHashSet();
        foreach (var (name, type) in sources.SelectMany(s => s.Names().Where(n => !otherTakes.Contains(n))
            .Select(n => (n, s.IsTune ? "BackgroundMusic" : "SFX"))))
        {
            if (!written.Contains(name))
            {
                rows.Add(new JsonObject { ["Key"] = name, ["Type"] = type, ["AssetName"] = name });
            }
        }
    }
}
