using System.Text.Json.Serialization;

namespace BrindleCove.Framework.Ui.Sounds;

/// <summary>One row of the list of sounds.</summary>
public sealed class SoundAsset
{
    public string Key = "";
    public SoundType Type;

    /// <summary>The sound's name in the bundle "sounds".</summary>
    public string AssetName = "";

    /// <summary>This sound and its variants "key_2", "key_3": what is heard often tires the ear if it is always the same.</summary>
    [JsonIgnore] public List<SoundAsset> Takes = [];

    [JsonIgnore] public Sound? audioClip;
    [JsonIgnore] public bool isBeingLoaded;

    private int _played;

    public SoundAsset NextTake() => Takes.Count == 0 ? this : Takes[_played++ % Takes.Count];

    public bool IsTake(Sound? sound) => sound != null && (sound.Name == AssetName || Takes.Exists(take => take.AssetName == sound.Name));

    public bool IsAudioClipLoaded() => audioClip != null;
}
