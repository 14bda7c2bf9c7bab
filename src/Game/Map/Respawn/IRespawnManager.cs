namespace BrindleCove.Game.Map.Respawn;

/// <summary>Lets cleared trees, rocks and chests come back while a map is being loaded.</summary>
public interface IRespawnManager : IService
{
    void RespawnMapItems(string mapIndex);
}

/// <summary>Lets one kind of thing come back.</summary>
public interface IMapItemRespawnHandler : IService
{
    /// <summary>While a map is being loaded: nothing of it is seen yet.</summary>
    void RespawnMapItems(string mapIndex);
}
