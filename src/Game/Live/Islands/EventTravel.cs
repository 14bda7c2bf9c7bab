using System.Collections;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Common.Live;
using BrindleCove.Game.Expeditions;
using BrindleCove.Game.Map.Characters.LastStates;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Scene;

namespace BrindleCove.Game.Live.Islands;

/// <summary>The islands of an event: lets them come into being, brings the player there and home, and forgets them in the end.</summary>
public sealed class EventTravel : Component
{
    private const string NextMapLock = "Event-NextMapLoading-Request";

    [Inject] private readonly EventProgress _progress = null!;
    [Inject] private readonly EventQuests _quests = null!;
    [Inject] private readonly IExpeditionManager _expeditionManager = null!;
    [Inject] private readonly IMapPlacementDataManager _mapPlacementDataManager = null!;
    [Inject] private readonly MapLoadManager _mapLoadManager = null!;
    [Inject] private readonly MapInfoManager _mapInfoManager = null!;
    [Inject] private readonly ICharacterLastStateManager _characterLastStateManager = null!;
    [Inject] private readonly List<IDynamicMapData> _dynamicMapData = [];
    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly SignalBus _signalBus = null!;

    private bool _initMapDataStartedForMapChanging;

    /// <summary>All who keep something for each island.</summary>
    public IEnumerable<IService> Keepers => _dynamicMapData.OfType<IService>();

    public bool IsEventMapLoaded() => _progress.Map is { } map && _mapLoadManager.GetActiveMapIndex() == map.TemplateName;

    /// <summary>The first one, or one whose predecessor's story is told.</summary>
    public bool CanPlayEventMap(EventMapInfo map)
    {
        if (!IsPartOfEvent(map)) return false;
        return _progress.Current!.GetPreviousMap(map) is not { } previous || _quests.AreAllStoryQuestOfMapClaimed(previous.TemplateName);
    }

    /// <summary>How many islands of the event lie open.</summary>
    public int GetMapProgress() => _progress.Current?.MapEventInfo.Count(CanPlayEventMap) ?? 0;

    /// <summary>How many it has.</summary>
    public int GetMapCount() => _progress.Current?.MapEventInfo.Count ?? 0;

    /// <summary>Its place among them, from 0 on; -1 if it belongs to no event that is played.</summary>
    public int GetMapOrder(string? mapIndex) => _progress.Current?.MapEventInfo.FindIndex(map => map.TemplateName == mapIndex) ?? -1;

    public void LoadCurrentMap()
    {
        if (_progress.Map is { } map) TravelTo(map);
    }

    public void LoadToNextMap()
    {
        if (_progress.Current?.GetNextMap(_progress.Map) is { } next) TravelTo(next);
    }

    /// <summary>False: the player can't go there now, or is there.</summary>
    public bool TryLoadMap(EventMapInfo? map) =>
        map != null && CanPlayEventMap(map) && map.TemplateName != _mapLoadManager.GetActiveMapIndex() && TravelTo(map);

    /// <summary>Calls back when the player is there, or at once if they are.</summary>
    public void GoBackToBase(Action<string> onMapChanged) =>
        _expeditionManager.StartChangeExpedition(MapTypeHelper.BaseMapIndex, onMapChanged);

    /// <summary>Everything that must be known of an island before somebody sails there.</summary>
    /// <exception cref="InvalidOperationException">In the routine: the island can't be read.</exception>
    public IEnumerator InitMapData(EventMapInfo map)
    {
        var mapIndex = map.TemplateName;
        yield return _mapPlacementDataManager.LoadMap(mapIndex);
        _mapInfoManager.InitMapData(mapIndex, map);
        if (!_expeditionManager.IsMapDataInit(mapIndex)) _expeditionManager.InitMapData(mapIndex);
        foreach (var keeper in _dynamicMapData) keeper.InitMapData(mapIndex);
        InitCharacterLastStateManager(mapIndex);
    }

    /// <summary>Whoever comes back later finds it as on the first day.</summary>
    public void RemoveMapData(EventMapInfo map)
    {
        foreach (var keeper in _dynamicMapData) keeper.RemoveMapData(map.TemplateName);
        _mapPlacementDataManager.RemoveMapUnifiedData(map.TemplateName, () => { });
        _mapInfoManager.RemoveMapData(map.TemplateName);
        _expeditionManager.RemoveMapData(map.TemplateName);
        _signalBus.Fire(new EventMapDataRemovedSignal(map));
    }

    /// <summary>Whoever has been there before stands where they were.</summary>
    private void InitCharacterLastStateManager(string mapIndex)
    {
        if (_characterLastStateManager.GetCharacterLastStatesOfMap(mapIndex).Count > 0) return;
        var party = CharacterLastStatesOfMap.Landed(mapIndex, _mapPlacementDataManager.GetMapDataModel(mapIndex)!);
        _characterLastStateManager.InitMapData(mapIndex, party);
    }

    private bool IsPartOfEvent(EventMapInfo map) =>
        _progress.Current?.MapEventInfo.Exists(other => other.TemplateName == map.TemplateName) == true;

    private bool TravelTo(EventMapInfo map)
    {
        if (_initMapDataStartedForMapChanging || _expeditionManager.IsChangingExpedition()) return false;
        _initMapDataStartedForMapChanging = true;
        _popupManager.AddQueueLock(NextMapLock); // or the next window would open before the journey begins
        StartRoutine(Attempt.Run(Travel(map), error =>
        {
            EndPreparation();
            LogManager.sendLogErrorEvent(
                "An event's island can't be reached", LogPriority.HIGH, nameof(MapEventManager), nameof(TravelTo),
                new Dictionary<string, object?>(error.GetExtra()) { ["MapIndex"] = map.TemplateName });
        }));
        return true;
    }

    private IEnumerator Travel(EventMapInfo map)
    {
        yield return InitMapData(map);
        if (!IsPartOfEvent(map)) // it has ended meanwhile
        {
            EndPreparation();
            yield break;
        }

        var isNext = map != _progress.Map;
        _progress.Model!.CurrentMapOrder = map.Order;
        _progress.Save();
        if (isNext) _signalBus.Fire(new EventNextMapLoadStartedSignal(map));
        _expeditionManager.StartChangeExpedition(map.TemplateName);
        EndPreparation();
        _quests.CheckNewQuests();
        LogManager.LogAction(
            LogConstants.EVENT_MAP_LOAD, map.Id, new Dictionary<string, object?> { ["eventId"] = _progress.Current?.Id },
            priority: LogPriority.NORMAL);
    }

    private void EndPreparation()
    {
        _initMapDataStartedForMapChanging = false;
        _popupManager.RemoveQueueLock(NextMapLock);
    }
}
