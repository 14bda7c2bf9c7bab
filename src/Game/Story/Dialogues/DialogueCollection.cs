using System.Text.Json.Serialization;
using BrindleCove.Framework.Content.Bundles;

namespace BrindleCove.Game.Story.Dialogues;

/// <summary>All dialogues. Where two bear one name, the later one is spoken.</summary>
[ContentTable(DialogueManager.COLLECTION_PATH)]
public sealed class DialogueCollection : ISerializationHooks
{
    public List<DialogueInfo> Dialogues { get; set; } = [];

    [JsonIgnore] public Dictionary<string, DialogueInfo> InfosByName { get; } = new(StringComparer.Ordinal);

    public void OnAfterDeserialize()
    {
        InfosByName.Clear();
        foreach (var info in Dialogues) InfosByName[info.DialogueName] = info;
    }
}
