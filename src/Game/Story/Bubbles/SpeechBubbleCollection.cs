using System.Text.Json.Serialization;
using BrindleCove.Framework.Content.Bundles;

namespace BrindleCove.Game.Story.Bubbles;

/// <summary>What people say over the map. Where two bear one name, the later one is said.</summary>
[ContentTable(SpeechBubbleManager.COLLECTION_PATH)]
public sealed class SpeechBubbleCollection : ISerializationHooks
{
    public List<SpeechBubbleInfo> SpeechBubbles { get; set; } = [];

    [JsonIgnore] public Dictionary<string, SpeechBubbleInfo> InfosByName { get; } = new(StringComparer.Ordinal);

    public void OnAfterDeserialize()
    {
        InfosByName.Clear();
        foreach (var info in SpeechBubbles) InfosByName[info.SpeechBubbleName] = info;
    }
}

/// <summary>A few remarks, one after the other.</summary>
public sealed class SpeechBubbleInfo
{
    public string SpeechBubbleName { get; set; } = "";
    public List<SpeechItem> SpeechItems { get; set; } = [];
}

public sealed class SpeechItem
{
    public string TranslationKey { get; set; } = "";
}
