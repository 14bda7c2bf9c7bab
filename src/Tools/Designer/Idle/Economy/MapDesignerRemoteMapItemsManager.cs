/*
 * Reports no remote change for any map item, so callers are left with what the map itself defines.
 * Stage 0, not completed and key not used fit the missing model; if one of them changes, the
 * others must be looked at too.
 */
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.RemoteItems;

namespace BrindleCove.Tools.Designer.Idle.Economy;

/// <summary>Everything is what its map says.</summary>
public sealed class MapDesignerRemoteMapItemsManager : IdleManager, IRemoteMapItemsManager
{
    public void CheckInitialAlteredMapItem(MapItem mapItem) { }
    public RemoteAlteredMapItemModel? GetAlteredMapItemModel(string mapIndex, MapItemDefinition mapItemDefinition) => null;
    public RemoteMapItemInfo? GetRemoteMapItemInfo(string subType) => null;
    public int GetAlteredMapItemStage(string mapIndex, string id) => 0;
    public bool IsAlteredMapItemCompleted(string mapIndex, string id) => false;
    public bool IsKeyMapItemUsed(string mapIndex, string id) => false;
}
