/*
 * Holds the content table of buildings with a game and finds them by building type or by game. The
 * base table does the lookup by type over the list that Infos hands it.
 */
using BrindleCove.Game.Buildings.Restoration;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Buildings.CaveDoor;

/// <summary>Buildings in which a small game is played.</summary>
[BuildingTable(GAME_BUILDING_INFO_COLLECTION_PATH, Kind = MapItemType.GameBuilding, SearchPlace = 14)]
public sealed class GameBuildingInfoCollection : InfoTable<GameBuildingInfo>
{
    public const string GAME_BUILDING_INFO_COLLECTION_PATH = "GameBuildings";

    public List<GameBuildingInfo> GameBuildingInfos { get; set; } = [];
    public IReadOnlyDictionary<string, GameBuildingInfo> GameBuildingInfosByType => InfosByType;
    protected override List<GameBuildingInfo> Infos => GameBuildingInfos;

    public GameBuildingInfo GetInfoByType(string type) => Get(type);
    /// <summary>
    /// Compares exact text, case included; a game without buildings gives an empty list.
    /// </summary>
    public List<GameBuildingInfo> GetInfosByGameType(string gameType) => GameBuildingInfos.FindAll(info => info.GameType == gameType);
}

public sealed class GameBuildingInfo : RestorableBuildingInfo
{
    /// <summary>The name of a <see cref="CaveDoor.GameType"/>.</summary>
    public string GameType { get; set; } = "";
}

/// <summary>
/// The names are matched as text against GameBuildingInfo.GameType, so renaming a member means
/// changing the content too.
/// </summary>
public enum GameType
{
    Slot = 0,

    /// <summary>Its bonus game.</summary>
    Heist = 1,
}
