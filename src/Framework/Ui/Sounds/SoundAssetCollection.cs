/*
 * Holds the sounds as they are read from the content and indexes them by key. Lookups use the
 * index alone, so they find nothing until OnAfterDeserialize has run.
 */
using System.Text.Json.Serialization;
using BrindleCove.Framework.Content.Bundles;

namespace BrindleCove.Framework.Ui.Sounds;

/// <summary>The content collection "Sounds".</summary>
[ContentTable(SoundManager.SoundAssetCollectionName)]
public sealed class SoundAssetCollection : ISerializationHooks
{
    public List<SoundAsset> Sounds = [];

    [JsonIgnore] public Dictionary<string, SoundAsset> SoundAssetDictByKey = [];

    private readonly List<string> _mistakes = [];

    IReadOnlyList<string> ISerializationHooks.Mistakes => _mistakes;

    public void OnAfterDeserialize()
    {
        // Without clearing, a second run would report every row as a duplicate.
        SoundAssetDictByKey.Clear();
        _mistakes.Clear();
        // The first row with a key wins; later ones are left out of the index and reported.
        foreach (var sound in Sounds)
            if (!SoundAssetDictByKey.TryAdd(sound.Key, sound)) _mistakes.Add("Same Key -->" + sound.AssetName);
    }

    public SoundAsset? GetSoundAssetByKey(string key) => SoundAssetDictByKey.GetValueOrDefault(key);
}
