namespace BrindleCove.Game.Map.State;

/// <summary>Lets cleared trees, rocks and chests come back while a map is being loaded.</summary>
public interface IRespawnManager : IService
{
    void RespawnMapItems(string mapIndex);
}
