/*
 * Lets callers ask the building info manager for game buildings without naming the table.
 */
namespace BrindleCove.Game.Buildings.CaveDoor;

/// <summary>What content says of buildings with games.</summary>
public static class GameBuildingInfos
{
    public static GameBuildingInfo GetGameBuildingInfoByType(this IBuildingInfoManager infos, string type) =>
        infos.Table<GameBuildingInfoCollection>().Get(type);
    /// <summary>
    /// The enum becomes its member name, such as "Slot", which is what content holds.
    /// </summary>
    public static List<GameBuildingInfo> GetGameBuildingInfosByGameType(this IBuildingInfoManager infos, GameType gameType) =>
        infos.Table<GameBuildingInfoCollection>().GetInfosByGameType(gameType.ToString());
}
