using System.Text.Json.Serialization;
using BrindleCove.Framework.Content.Bundles;

namespace BrindleCove.Framework.Ui.Sounds;

/// <summary>The content collection "Sounds".</summary>
[ContentTable("Sounds")]
public sealed class SoundAssetCollection : ISerializationHooks
{
    public List<SoundAsset> Sounds = [];

    [JsonIgnore] public Dictionary<string, SoundAsset> SoundAssetDictByKey = [];

    public void OnAfterDeserialize()
    {
        SoundAssetDictByKey.Clear();
        foreach (var sound in Sounds)
            if (!SoundAssetDictByKey.TryAdd(sound.Key, sound)) App.Log(LogKind.Error, "Same Key -->" + sound.AssetName);
    }

    public SoundAsset? GetSoundAssetByKey(string key) => SoundAssetDictByKey.GetValueOrDefault(key);
}
