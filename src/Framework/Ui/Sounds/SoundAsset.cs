using System.Text.Json.Serialization;

namespace BrindleCove.Framework.Ui.Sounds;

/// <summary>One row of the list of sounds.</summary>
public sealed class SoundAsset
{
    public string Key = "";
    public SoundType Type;

    /// <summary>The sound's name in the bundle "sounds".</summary>
    public string AssetName = "";

    /// <summary>Only while somebody wants it ready: see <see cref="SoundManager.PreloadAudioClip"/>.</summary>
    [JsonIgnore] public Sound? audioClip;
    [JsonIgnore] public bool isBeingLoaded;

    public bool IsAudioClipLoaded() => audioClip != null;
}
