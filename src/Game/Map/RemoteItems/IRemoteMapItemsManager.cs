using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Map.RemoteItems;

/// <summary>
/// Things that change when something else on the island is cleared or mended: a hedge steps aside when its wheel has been turned.
/// Each has its key, and stages up to the last one. Where designers let people cross, one can walk there from the last stage on.
/// </summary>
public interface IRemoteMapItemsManager : IService
{
    /// <summary>Called before the item shows itself: brings its stage up to what the player has done.</summary>
    void CheckInitialAlteredMapItem(MapItem mapItem);

    /// <summary>None for one that never changed.</summary>
    RemoteAlteredMapItemModel? GetAlteredMapItemModel(string mapIndex, MapItemDefinition mapItemDefinition);

    /// <summary>None for a kind that content doesn't know.</summary>
    RemoteMapItemInfo? GetRemoteMapItemInfo(string subType);
    int GetAlteredMapItemStage(string mapIndex, string id);
    bool IsAlteredMapItemCompleted(string mapIndex, string id);
    bool IsKeyMapItemUsed(string mapIndex, string id);
}

/// <summary>Something has gone on to its next stage.</summary>
public sealed record AlteredMapItemStateChangedSignal(string MapIndex, string Id);

/// <summary>An item has reached its last stage; told again at every check.</summary>
public sealed record AlteredMapItemCompletedSignal(string MapIndex);
