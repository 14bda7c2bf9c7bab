using System.Text.Json.Serialization;
using BrindleCove.Framework.Content.Bundles;

namespace BrindleCove.Framework.Ui.Haptics;

/// <summary>A designed vibration.</summary>
public sealed class HapticClipData
{
    public string name = "";
    public string clip = "";
}

/// <summary>The content collection "Haptics".</summary>
[ContentTable(HapticFeedbackManager.HapticsAssetCollectionName)]
public sealed class HapticsCollection
{
    public List<HapticClipData> hapticClips = [];

    [JsonIgnore] public Dictionary<string, string> hapticDict = [];

    /// <summary>Of two clips with one name, the first keeps it.</summary>
    public void Init()
    {
        hapticDict.Clear();
        foreach (var data in hapticClips) hapticDict.TryAdd(data.name, data.clip);
    }

    public string? GetClipByName(string name) => hapticDict.GetValueOrDefault(name);
}
