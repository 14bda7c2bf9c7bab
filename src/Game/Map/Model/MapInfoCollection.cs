using BrindleCove.Framework.Content.Bundles;

namespace BrindleCove.Game.Map.Model;

/// <summary>All maps on the journey. Those of a running event join them.</summary>
[ContentTable("MapInfos")]
public sealed class MapInfoCollection : ISerializationHooks
{
    public List<MapInfo> Maps = [];

    public Dictionary<string, MapInfo> InfosByTemplateName { get; private set; } = [];

    public void OnAfterDeserialize()
    {
        InfosByTemplateName = new(StringComparer.Ordinal);
        foreach (var info in Maps) InfosByTemplateName[info.TemplateName] = info;
    }
}
