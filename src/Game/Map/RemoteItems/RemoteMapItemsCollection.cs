using System.Text.Json.Serialization;
using BrindleCove.Framework.Content.Bundles;

namespace BrindleCove.Game.Map.RemoteItems;

/// <summary>The kinds of things that change from afar.</summary>
[ContentTable("RemoteMapItems")]
public sealed class RemoteMapItemsCollection : ISerializationHooks
{
    public List<RemoteMapItemInfo> RemoteMapItems { get; set; } = [];

    [JsonIgnore] public Dictionary<string, RemoteMapItemInfo> RemoteMapItemInfosByType { get; } = new(StringComparer.Ordinal);

    public void OnAfterDeserialize()
    {
        RemoteMapItemInfosByType.Clear();
        foreach (var info in RemoteMapItems) RemoteMapItemInfosByType[info.SubType] = info;
    }
}

/// <param name="SubType">Which things.</param>
/// <param name="MaxStage">The stage at which they are done. A key brings them one on, and each has one.</param>
public sealed record RemoteMapItemInfo(string SubType, int MaxStage);
