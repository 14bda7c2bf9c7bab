using System.Text.Json.Nodes;
using BrindleCove.ContentTools.Sounds;

namespace BrindleCove.ContentTools.Collections;

/// <summary>The collection "Sounds": each sound under its own name. Only a key that shall play another sound has to be written down.</summary>
internal static class SoundRows
{
    private const string Collection = "Sounds";

    public static void AddTo(Dictionary<string, JsonObject> collections, string soundFolder)
    {
        if (!collections.TryGetValue(Collection, out var sounds))
        {
            collections[Collection] = sounds = new JsonObject { [Collection] = new JsonArray() };
        }

        var rows = sounds[Collection]!.AsArray();
        var written = rows.Select(r => (string?)r!["Key"]).ToHashSet();
        foreach (var (name, type) in SoundSource.In(soundFolder).SelectMany(s => s.Names().Select(n => (n, s.IsTune ? "BackgroundMusic" : "SFX"))))
        {
            if (!written.Contains(name))
            {
                rows.Add(new JsonObject { ["Key"] = name, ["Type"] = type, ["AssetName"] = name });
            }
        }
    }
}
