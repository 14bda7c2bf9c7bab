using BrindleCove.Game.Map.Respawn;

namespace BrindleCove.Tools.Designer.Idle.Economy;

/// <summary>What is cleared stays away.</summary>
public sealed class DesignerRespawnManager : IdleManager, IRespawnManager
{
    public void RespawnMapItems(string mapIndex) { }
}
