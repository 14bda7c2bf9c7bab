using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Map.Respawn;

/// <summary>
/// Lets something come back that somebody needs now and that isn't there any more. Only on the active map, where it is seen at
/// once. False: nothing has come back.
/// </summary>
public interface IHintRespawnHandler : IMapItemRespawnHandler
{
    /// <param name="mapIndex">Where it is needed.</param>
    /// <param name="mapItemType">What is needed.</param>
    /// <param name="subType">Which of them.</param>
    /// <param name="ignoreForbiddenItems">Also what usually stays away, such as chests and walls.</param>
    bool RespawnMapItem(string? mapIndex, MapItemType mapItemType, string? subType, bool ignoreForbiddenItems);

    /// <summary>Something that yields this resource.</summary>
    bool RespawnMapItemOfResourceItem(string? mapIndex, int resourceItemType);
}
