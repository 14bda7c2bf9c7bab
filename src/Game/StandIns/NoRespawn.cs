using BrindleCove.Game.Map.State;

namespace BrindleCove.Game.StandIns;

/// <summary>What is cleared stays cleared.</summary>
public sealed class NoRespawn : StandIn<IRespawnManager>, IRespawnManager
{
    public void RespawnMapItems(string mapIndex) { }
}
