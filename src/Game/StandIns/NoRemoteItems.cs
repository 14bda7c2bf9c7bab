/*
 * Reports every map item as unaltered: stage 0, not completed and, for key items, not used.
 */
using BrindleCove.Game.Map.State;

namespace BrindleCove.Game.StandIns;

/// <summary>Nothing changes from afar.</summary>
public sealed class NoRemoteItems : StandIn<IRemoteMapItemsManager>, IRemoteMapItemsManager
{
    public int GetAlteredMapItemStage(string mapIndex, string id) => 0;
    public bool IsAlteredMapItemCompleted(string mapIndex, string id) => false;
    public bool IsKeyMapItemUsed(string mapIndex, string id) => false;
}
