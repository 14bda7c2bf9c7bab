/*
 * Tells callers that each island is being played already, while changing, finishing or activating
 * one does nothing. Questions about the past, such as the last seen or last unlocked island, get
 * an empty string, null or an empty list. The coroutine and the promise are over at once, so
 * whoever waits for them goes straight on.
 */
using System.Collections;
using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Expeditions;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Story.Cutscenes;
using BrindleCove.Tools.Designer.Idle;

namespace BrindleCove.Tools.Designer.Island;

/// <summary>
/// There is no journey: every island lies open, and nobody sails anywhere. <see cref="Start.MapDesignerSceneLoader"/> brings the island.
/// </summary>
public sealed class CutsceneEditorExpeditionManager : IdleManager, IExpeditionManager
{
    /// <summary>
    /// Fixed for any index, so SetPlayingState, CompleteExpedition and the like leave this answer
    /// as it is.
    /// </summary>
    public ExpeditionState GetExpeditionState(string mapIndex) => ExpeditionState.Playing;
    public bool IsTransitionExpedition(string mapIndex) => true;
    public bool IsChangingExpedition() => false;
    /// <summary>
    /// Stays false after InitMapData too, since that call stores nothing.
    /// </summary>
    public bool IsMapDataInit(string mapIndex) => false;
    public long GetCompletedTime(string mapIndex) => 0;
    public int GetRemainingTime(string mapIndex) => 0;
    public int GetExpeditionMapLevel(MapInfo mapInfo) => 0;
    public string GetLastSeenMapIndex() => "";
    public string GetLastUnlockedMapIndex() => "";
    public string GetLastUnlockedExpeditionMapIndex() => "";
    public MapInfo? GetLastActivatedMap() => null;
    public MapInfo? GetLastUnlockedMap() => null;
    public MapInfo? GetLastPlayableExpeditionInfo() => null;
    /// <summary>
    /// Empty although each index counts as Playing above: code that walks this list finds no
    /// island, while code that asks for a single one finds it open.
    /// </summary>
    public List<string> GetOpenExpeditionMapIndexes() => [];
    public List<string> GetFinishedExpeditionMapIndexes() => [];

    /// <summary>A scene that changes the island goes on where it is.</summary>
    public Promise StartChangeExpeditionPromise(string mapIndex) => Promise.Done;

    /// <summary>
    /// Unlike the promise above, this gives no sign of an end: the callback is not invoked, so a
    /// step that a scene needs must not hang on it.
    /// </summary>
    public void StartChangeExpedition(string mapIndex, Action<string>? onExpeditionChanged = null) { }
    public void CheckMapActivation(string mapIndex, CutsceneInfo cutsceneInfo) { }
    public void CheckCompletedQuestCutscenesForMapActivations() { }
    public void ActivateExpedition(string mapIndex) { }
    public void SetPlayingState(string mapIndex) { }
    public void FixWrongExpeditionStates() { }
    public void CompleteExpedition(string mapIndex, bool informPlayer) { }
    public void FinishExpedition(string mapIndex) { }
    public void FixMapStatesForCheat(string lastSeen, IReadOnlySet<string> visitedMaps) { }
    public void InitMapData(string mapIndex) { }
    public void RemoveMapData(string mapIndex) { }

    public IEnumerator LoadInitial()
    {
        // Needed though there is nothing to yield: it makes the method an iterator, which ends at
        // its first move.
        yield break;
    }
}
