namespace BrindleCove.Game.Map.State;

/// <summary>Items that change when something else on the map is done.</summary>
public interface IRemoteMapItemsManager : IService
{
    int GetAlteredMapItemStage(string mapIndex, string id);
    bool IsAlteredMapItemCompleted(string mapIndex, string id);
    bool IsKeyMapItemUsed(string mapIndex, string id);
}
