/*
 * Keeps the rows of the content table and, once they are deserialized, indexes them by type and
 * then by subtype.
 */
using BrindleCove.Framework.Content.Bundles;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Map.Items.Infos;

[ContentTable("MapItems")]
public sealed class MapItemInfoCollection : ISerializationHooks
{
    public List<MapItemInfo> MapItemInfos = [];

    public Dictionary<MapItemType, Dictionary<string, MapItemInfo>> InfosByType { get; private set; } = [];

    public void OnAfterDeserialize()
    {
        InfosByType = [];
        foreach (var info in MapItemInfos)
        {
            if (!InfosByType.TryGetValue(info.Type, out var infos)) InfosByType.Add(info.Type, infos = new(StringComparer.Ordinal));
            // Throws on a second row with the same type and subtype, so each pair must be unique.
            infos.Add(info.SubType, info);
        }
    }
}
