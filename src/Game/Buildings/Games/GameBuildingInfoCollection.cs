/*
 * Holds the game buildings as a list and, once deserialized, also as a dictionary by type for
 * quick lookup.
 */
using BrindleCove.Game.Buildings.Restoration;

namespace BrindleCove.Game.Buildings.Games;

/// <summary>Buildings in which a small game is played.</summary>
public sealed class GameBuildingInfoCollection : ISerializationHooks
{
    public List<GameBuildingInfo> GameBuildingInfos { get; set; } = [];
    public Dictionary<string, GameBuildingInfo> GameBuildingInfosByType { get; private set; } = [];

    /// <summary>
    /// Built once from the list, so buildings added to the list later aren't found by type.
    /// </summary>
    public void OnAfterDeserialize() => GameBuildingInfosByType = GameBuildingInfos.ByType();

    public GameBuildingInfo GetInfoByType(string type) =>
        GameBuildingInfosByType.TryGetValue(type, out var info) ? info : throw new KeyNotFoundException($"No game building \"{type}\"");

    /// <summary>
    /// An unknown game type gives an empty list, whereas GetInfoByType throws for an unknown
    /// building.
    /// </summary>
    public List<GameBuildingInfo> GetInfosByGameType(string gameType) => GameBuildingInfos.FindAll(info => info.GameType == gameType);
}

public sealed class GameBuildingInfo : RestorableBuildingInfo
{
    /// <summary>The name of a <see cref="Games.GameType"/>.</summary>
    public string GameType { get; set; } = "";
}

public enum GameType
{
    Slot = 0,

    /// <summary>Its bonus game.</summary>
    Heist = 1,
}
