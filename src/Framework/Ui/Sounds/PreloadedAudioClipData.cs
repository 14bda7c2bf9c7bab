namespace BrindleCove.Framework.Ui.Sounds;

/// <summary>Who wants a sound ready before they play it. It lies in its <see cref="SoundAsset"/>.</summary>
internal sealed class PreloadedAudioClipData(SoundAsset asset)
{
    public Sound? AudioClip => asset.audioClip;
    public List<string> RequesterKeys { get; } = [];
    public bool IsLoading => asset.isBeingLoaded;

    public void AddNewRequesterKey(string key)
    {
        if (!RequesterKeys.Contains(key)) RequesterKeys.Add(key);
    }

    public void AssignAudioClip(Sound? clip) => (asset.audioClip, asset.isBeingLoaded) = (clip, false);
}
