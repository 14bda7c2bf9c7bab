using System.Text.Json.Serialization;
using BrindleCove.Framework.Content.Bundles;

namespace BrindleCove.Game.Story.Cutscenes;

/// <summary>All scenes of the story. Where two bear one name, the later one is played.</summary>
[ContentTable(CutsceneManager.COLLECTION_PATH)]
public sealed class CutsceneInfoCollection : ISerializationHooks
{
    public List<CutsceneInfo> Cutscenes { get; set; } = [];

    [JsonIgnore] public Dictionary<string, CutsceneInfo> InfosByName { get; } = new(StringComparer.Ordinal);

    public void OnAfterDeserialize()
    {
        InfosByName.Clear();
        foreach (var info in Cutscenes) InfosByName[info.Name] = info;
    }
}
