using System.Collections;
using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Story.Cutscenes;

namespace BrindleCove.Game.Expeditions;

/// <summary>
/// The journey from island to island: which ones are open, where the player is, and how they get elsewhere. A map is activated when the
/// story opens it, and unlocked when the player first sets foot on it.
/// </summary>
public interface IExpeditionManager : IService
{
    /// <summary>Loads the map on which the player was last; part of every start.</summary>
    IEnumerator LoadInitial();

    /// <summary>Sails to a map, if the ship can get there; else the player is shown the ship.</summary>
    void StartChangeExpedition(string mapIndex, Action<string>? onExpeditionChanged = null);

    /// <summary>Opens the maps that a scene has a command to open. Called when it is queued.</summary>
    /// <param name="mapIndex">Where it will play. It opens the same maps everywhere.</param>
    /// <param name="cutsceneInfo">The scene.</param>
    void CheckMapActivation(string mapIndex, CutsceneInfo cutsceneInfo);

    /// <summary>Makes up for openings and journeys that were cut short.</summary>
    void CheckCompletedQuestCutscenesForMapActivations();

    ExpeditionState GetExpeditionState(string mapIndex);
    void ActivateExpedition(string mapIndex);

    /// <summary>The player stands on this map now, or is on the way there.</summary>
    void SetPlayingState(string mapIndex);
    void FixWrongExpeditionStates();
    void CompleteExpedition(string mapIndex, bool informPlayer);
    void FinishExpedition(string mapIndex);

    /// <summary>Seconds of the server's clock; 0 if it isn't completed.</summary>
    long GetCompletedTime(string mapIndex);
    bool IsChangingExpedition();

    /// <summary>Seconds until a completed map closes; 0 if it never does.</summary>
    int GetRemainingTime(string mapIndex);
    void FixMapStatesForCheat(string lastSeen, IReadOnlySet<string> visitedMaps);

    /// <summary>Where the player is or is going, or was when the game was closed.</summary>
    string GetLastSeenMapIndex();
    string GetLastUnlockedMapIndex();

    /// <summary>
    /// What ends by itself there is paid for: at home, and on the map that was unlocked last. Elsewhere nobody looks for what they have
    /// earned.
    /// </summary>
    bool IsPaidWithoutPlaying(string mapIndex) => MapTypeHelper.IsBaseMap(mapIndex) || mapIndex == GetLastUnlockedMapIndex();

    /// <summary>The first map away from home that is being played, or else the last one that was opened.</summary>
    string GetLastUnlockedExpeditionMapIndex();
    MapInfo? GetLastActivatedMap();
    MapInfo? GetLastUnlockedMap();

    /// <summary>The level that the player needs to go there.</summary>
    int GetExpeditionMapLevel(MapInfo mapInfo);

    /// <summary>Goes there whatever the ship can do. Resolved when the player sees the map, or home if that map can't be loaded.</summary>
    Promise StartChangeExpeditionPromise(string mapIndex);

    List<string> GetOpenExpeditionMapIndexes();
    List<string> GetFinishedExpeditionMapIndexes();

    /// <summary>Opens a map that an event brings; it is never saved.</summary>
    void InitMapData(string mapIndex);
    bool IsMapDataInit(string mapIndex);

    /// <summary>The event is over: there is no such map any more.</summary>
    void RemoveMapData(string mapIndex);
    MapInfo? GetLastPlayableExpeditionInfo();

    /// <summary>It is being played, and the next island is open but unvisited, or there is none to play yet.</summary>
    bool IsTransitionExpedition(string mapIndex);
}
