namespace BrindleCove.Framework.Ui.Sounds;

/// <summary>A sound that some screens want ready before they play it.</summary>
internal sealed class PreloadedAudioClipData
{
    public Sound? AudioClip { get; private set; }
    public List<string> RequesterKeys { get; } = [];
    public bool IsLoading { get; private set; } = true;

    public void AddNewRequesterKey(string key)
    {
        if (!RequesterKeys.Contains(key)) RequesterKeys.Add(key);
    }

    public void AssignAudioClip(Sound? clip) => (AudioClip, IsLoading) = (clip, false);
}
