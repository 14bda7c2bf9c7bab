/*
 * Holds, for one map, the stage of each altered item and the ids of the used keys, and turns both
 * into saved data and back. FromWispData and ToWispData mirror each other: a field added to only
 * one of them is lost between saving and loading.
 */
using BrindleCove.Framework.Data.Records;

namespace BrindleCove.Game.Map.RemoteItems;

/// <summary>How far something has changed. What is done stays done.</summary>
public sealed class RemoteAlteredMapItemModel(string mapItemDefinitionId)
{
    public string MapItemDefinitionId { get; } = mapItemDefinitionId;
    public int Stage { get; set; }
    public bool IsCompleted { get; set; }

    /// <summary>Never beyond the last stage.</summary>
    public void Reach(int stage, int maxStage)
    {
        // The stage is set, not added to, and may go down again; only IsCompleted sticks. Reach(5,
        // 3) gives stage 3 and completed, and Reach(1, 3) after it gives stage 1, still completed.
        Stage = Math.Min(maxStage, stage);
        IsCompleted |= Stage >= maxStage;
    }
}

/// <summary>What has changed on one map, and by what.</summary>
public sealed class RemoteMapItemsOfMapModel(string mapIndex)
{
    public string MapIndex { get; } = mapIndex;
    public Dictionary<string, RemoteAlteredMapItemModel> AlteredMapItems { get; } = new(StringComparer.Ordinal);
    public HashSet<string> UsedKeyMapItems { get; } = new(StringComparer.Ordinal);
    public bool IsEmpty => AlteredMapItems.Count == 0 && UsedKeyMapItems.Count == 0;

    public static RemoteMapItemsOfMapModel FromWispData(string mapIndex, WispRemoteMapItemsOfMapData saved)
    {
        var model = new RemoteMapItemsOfMapModel(mapIndex);
        model.UsedKeyMapItems.UnionWith(saved.UsedKeyMapItems);
        // Of entries with the same id the last one wins, where Add would throw.
        foreach (var item in saved.AlteredMapItems)
            model.AlteredMapItems[item.MapItemDefinitionId ?? ""] =
                new(item.MapItemDefinitionId ?? "") { Stage = item.Stage, IsCompleted = item.IsCompleted == 1 };
        return model;
    }

    public RemoteAlteredMapItemModel GetOrCreate(string id)
    {
        // Asking for an unknown id adds it at stage 0, so IsEmpty is false from then on.
        if (!AlteredMapItems.TryGetValue(id, out var model)) AlteredMapItems.Add(id, model = new(id));
        return model;
    }

    public WispRemoteMapItemsOfMapData ToWispData() => new()
    {
        MapIndex = MapIndex,
        UsedKeyMapItems = [.. UsedKeyMapItems],
        AlteredMapItems = [.. AlteredMapItems.Values.Select(item => new WispAlteredMapItemData
        {
            MapItemDefinitionId = item.MapItemDefinitionId, Stage = item.Stage, IsCompleted = item.IsCompleted ? 1 : 0,
        })],
    };
}
