/*
 * Keeps a unified model for each map in use, built from the designers' definitions in the map's
 * bundle together with what the player has cleared and placed. The definitions come from assets
 * and the placements from the saved record, so InitializeManager reads the record first and then
 * loads the base map. Other maps come through LoadMaps, which tries again on failure, or
 * AddMapToUnifiedData, which doesn't. Changes go to the model first or to the placements beside
 * it, are then saved, and some are announced by a signal. Only the placements are written by
 * SaveData.
 */
using System.Collections;
using System.Globalization;
using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Data.Records;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Map.State;

namespace BrindleCove.Game.Map.Model;

/// <inheritdoc cref="IMapPlacementDataManager"/>
public sealed class MainMapPlacementDataManager : Manager, IMapPlacementDataManager, IDataResettable
{
    internal const string RequestTryCountKey = "MapBundleTryRequestCount";
    private const string WISPDATA_KEYWORD = WispDataConstants.WISPDATA_KEYWORD_MAPPLACEMENTSDICT;

    [Inject] private readonly SignalBus _signalBus = null!;
    [Inject] private readonly DataManager _dataManager = null!;
    [Inject] private readonly MapInPlay _inPlay = null!;
    [Inject] private readonly MapInfoManager _mapInfoManager = null!;
    [Inject] private readonly MapClearDataManager _mapClearDataManager = null!;
    [Inject] private readonly IUserManager _userManager = null!;

    /// <summary>
    /// Only what the player has placed, by map. The full picture with the designers' items is in
    /// _maps, which asks for these placements through GetOrCreateMapPlacementDataModel.
    /// </summary>
    private readonly MapModelCollection<MapPlacementsDataModel> _placements = new();
    private MapDataStore _maps = null!; // set by OnCreate
    /// <summary>
    /// How many more tries follow a failed first one. A number in the user's settings replaces it
    /// in InitializeManager.
    /// </summary>
    private int TRY_COUNT = 2;

    /// <summary>
    /// InitializeManager reads the saved record from the data manager and the settings from the
    /// user manager.
    /// </summary>
    public override IReadOnlyList<IService?> GetDependencies() => [_dataManager, _mapInfoManager, _mapClearDataManager, _userManager];

    public void AddMapToUnifiedData(string mapIndex, Action completed)
    {
        if (GetMapDataModel(mapIndex) != null) completed();
        else LoadDefinitions(mapIndex, definitions =>
        {
            if (definitions == null)
                throw new ArgumentException(
                    $"Cannot load map: {BundleHelper.GetMapDataName(mapIndex)}, in bundle: {BundleHelper.GetMapBundleName(mapIndex)}");
            // The model is built before the call back, so completed can already look it up.
            _maps.Build(definitions);
            completed();
        });
    }

    public void RemoveMapUnifiedData(string mapIndex, Action completed)
    {
        _maps.Remove(mapIndex);
        // Saves only if something had been placed there. The signal and the call back follow
        // either way.
        if (_placements.Remove(mapIndex)) Save();
        _signalBus.Fire(new MapDataRemovedSignal(mapIndex));
        completed();
    }

    public IEnumerator LoadMaps(IReadOnlyList<string> mapIndexes)
    {
        foreach (var mapIndex in mapIndexes)
        {
            // Maps load one after the other, and those already in memory are skipped. If one fails
            // for good, the exception ends the routine and the maps after it aren't tried.
            if (GetMapDataModel(mapIndex) == null) yield return LoadWithRetries(mapIndex);
        }

        yield return WaitForAssets();
    }

    public IEnumerator LoadMap(string mapIndex) => LoadMaps([mapIndex]);

    /// <summary>
    /// A copy of the keys, so a caller can add or remove maps while going through it.
    /// </summary>
    public List<string> GetLoadedMaps() => [.. _maps.Models.Keys];
    public UnifiedMapDataModel? GetActiveMapDataModel() => GetMapDataModel(_inPlay.Index);
    /// <summary>
    /// No index gives no model, and GetActiveMapDataModel relies on that while no map is in play.
    /// </summary>
    public UnifiedMapDataModel? GetMapDataModel(string? mapIndex) =>
        string.IsNullOrEmpty(mapIndex) ? null : _maps.Models.GetValueOrDefault(mapIndex);
    public IReadOnlyDictionary<string, UnifiedMapDataModel> GetAllMapDataModels() => _maps.Models;

    /// <summary>
    /// The model is built anew from the definitions at each load, so the clearing is recorded as
    /// well. The signal comes last: listeners find the item gone. The player's placements aren't
    /// touched here; DeletePlacement does that.
    /// </summary>
    public void RemoveMapItem(MapItemDefinition definition)
    {
        MapOf(definition).RemoveItem(definition);
        _mapClearDataManager.ClearItem(definition);
        Save();
        _signalBus.Fire(new MapItemDataRemovedSignal(definition));
    }

    /// <summary>
    /// Undoes the record of the clearing too. Unlike AddPlacement it fires no signal.
    /// </summary>
    public void AddMapItem(MapItemDefinition definition)
    {
        MapOf(definition).AddItem(definition);
        _mapClearDataManager.RemoveClearedPosition(definition);
        Save();
    }

    public void AddPlacement(MapItemDefinition definition)
    {
        var placements = GetOrCreateMapPlacementDataModel(definition.MapIndex).PlacementModelsByMainPosition;
        // Placements are told apart by their main cell. With one at (4, 7), a second at (4, 7)
        // changes nothing: no model, no save, no signal.
        if (!placements.TryAdd(definition.Rect.Position, definition)) return;
        MapOf(definition).AddItem(definition);
        Save();
        _signalBus.Fire(new MapItemDataAddedSignal(definition));
    }

    public void DeletePlacement(MapItemDefinition definition)
    {
        MapOf(definition).RemoveItem(definition);
        // Uses GetModel, so that deleting doesn't create an empty entry for a map without
        // placements.
        _placements.GetModel(definition.MapIndex)?.PlacementModelsByMainPosition.Remove(definition.Rect.Position);
        Save();
    }

    public MapItemDefinition? GetNearestMapItemDefinition(
        string mapIndex, Vector2I cell, int searchRadius, Func<MapItemDefinition, bool> filter) =>
        GetNearestMapItemDefinitions(mapIndex, cell, searchRadius, 1, filter).FirstOrDefault();

    public List<MapItemDefinition> GetNearestMapItemDefinitions(
        string mapIndex, Vector2I cell, int searchRadius, int count, Func<MapItemDefinition, bool> filter) =>
        GetMapDataModel(mapIndex) is { } map ? NearestItems.Find(map, cell, searchRadius, count, filter) : [];

    /// <summary>
    /// May leave an empty model behind for a map that was only asked about. SaveData skips those.
    /// </summary>
    public MapPlacementsDataModel GetOrCreateMapPlacementDataModel(string mapIndex) =>
        _placements.GetModel(mapIndex) ?? _placements.Add(mapIndex, new(mapIndex));

    /// <summary>The maps in memory are read anew with what the player has placed; the staff's tool restarts the game afterwards.</summary>
    public IEnumerator ResetData()
    {
        foreach (var mapIndex in GetLoadedMaps())
        {
            LoadDefinitions(mapIndex, definitions =>
            {
                if (definitions != null) _maps.Build(definitions);
            });
        }

        // The placements are emptied after the wait, because each Build still reads them.
        yield return WaitForAssets();
        if (_placements.Clear() > 0) Save();
    }

    public override void LoadData()
    {
        // With no record, or an empty one, the placements in memory stay as they are.
        if (Record is not { MapPlacements.Count: > 0 } record) return;
        _placements.Clear();
        foreach (var (mapIndex, saved) in record.MapPlacements) _placements.Add(mapIndex, new(mapIndex, saved));
    }

    public override void SaveData(bool isImmediate)
    {
        if (Record is not { } record) return;
        // The record is written from scratch, so a map whose last placement is gone drops out of
        // it. With two placements on one map and none on another, only the first is kept.
        record.MapPlacements.Clear();
        foreach (var model in _placements.GetAllModels().Values.Where(model => !model.IsEmpty))
            record.MapPlacements[model.MapIndex] = model.ToWispData();
        _dataManager.SetData(WISPDATA_KEYWORD, record, isImmediate);
    }

    /// <summary>
    /// Can't be done where the field is declared: it needs an injected manager and a method of this
    /// instance.
    /// </summary>
    protected override void OnCreate() => _maps = new(_mapClearDataManager, GetOrCreateMapPlacementDataModel);

    protected override IEnumerator InitializeManager()
    {
        _maps.Clear();
        // Must come before the base map loads, or its model would be built without the player's
        // placements.
        LoadData();
        if (int.TryParse(_userManager.getSettings(RequestTryCountKey), CultureInfo.InvariantCulture, out var tryCount))
            TRY_COUNT = tryCount;
        yield return LoadMap(MapTypeHelper.BaseMapIndex);
        SetManagerReady();
        Save();
    }

    private WispMapPlacementsDictData? Record => _dataManager.GetData<WispMapPlacementsDictData>(WISPDATA_KEYWORD);

    /// <summary>
    /// For changes, which make no sense without a model. Readers use GetMapDataModel and get null
    /// instead.
    /// </summary>
    private UnifiedMapDataModel MapOf(MapItemDefinition definition) =>
        GetMapDataModel(definition.MapIndex) ?? throw new InvalidOperationException($"The map of {definition} isn't loaded");

    private void LoadDefinitions(string mapIndex, Action<MapDefinitions?> callback) =>
        LoadAsset(BundleHelper.GetMapBundleName(mapIndex), BundleHelper.GetMapDataName(mapIndex), callback);

    private IEnumerator LoadWithRetries(string mapIndex)
    {
        // With TRY_COUNT at 2 the counter runs 0, 1, 2: three attempts, each failure followed by a
        // second's wait, the last one too, before the exception. At 0 there is a single attempt.
        for (var failedTries = 0; failedTries <= TRY_COUNT; failedTries++)
        {
            yield return TryLoad(mapIndex);
            // TryLoad returns nothing, so success shows only in the model being there.
            if (GetMapDataModel(mapIndex) == null)
            {
                yield return Wait.Seconds(1);
                continue;
            }

            if (failedTries > 0)
                LogManager.sendLogEvent(
                    "MapDefinitions loaded on multiple try", LogPriority.NORMAL, nameof(MainMapPlacementDataManager), nameof(LoadMaps),
                    new Dictionary<string, object?> { ["TryCount"] = failedTries, ["MapIndex"] = mapIndex });
            yield break;
        }

        throw new InvalidOperationException(mapIndex + " definition can not be loaded!");
    }

    private IEnumerator TryLoad(string mapIndex)
    {
        yield return new WaitForCallback(done => LoadDefinitions(mapIndex, definitions =>
        {
            // Called before Build, so the wait is released even if Build throws. A missing asset
            // is only logged here; whether to try again is up to LoadWithRetries.
            done();
            if (definitions != null) _maps.Build(definitions);
            else
                LogManager.sendLogErrorEvent(
                    "The MapDefinitions you are trying to load returned null from LoadAsset --> mapIndex: " + mapIndex, LogPriority.HIGH,
                    nameof(MainMapPlacementDataManager), "TryLoadAsset");
        }));
    }
}
