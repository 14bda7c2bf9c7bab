/*
 * Keeps one model for each loaded map, built from its asset and the placements that belong to it.
 * Starting up empties the store and loads all templates; later loads skip known maps, while
 * AddMapToUnifiedData reads a map again and replaces its model. Items are added and removed only
 * in these models, so a new read undoes such changes. Some changes fire a signal and others are
 * silent, which decides whether listeners learn of them.
 */
using System.Collections;
using BrindleCove.Framework.Data;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Scene;

namespace BrindleCove.Tools.Designer.Island;

/// <summary>The maps as designers have written them: nobody has played there, and nothing is saved.</summary>
public sealed class MapDesignerMapPlacementDataManager : Manager, IMapPlacementDataManager, IDataResettable
{
    [Inject] private readonly SignalBus _signalBus = null!;
    [Inject] private readonly MapInPlay _inPlay = null!;
    [Inject] private readonly MapInfoManager _mapInfoManager = null!;

    /// <summary>
    /// Keyed by the index that was asked for. A new read replaces the model instead of changing it,
    /// so a reference held from before no longer follows the map.
    /// </summary>
    private readonly Dictionary<string, UnifiedMapDataModel> _unifiedMapDataModelDict = new(StringComparer.Ordinal);
    /// <summary>
    /// Kept apart from the map models, so the placements outlive a map's removal and are added
    /// again at its next read.
    /// </summary>
    private readonly MapModelCollection<MapPlacementsDataModel> _mapModels = new();

    public override IReadOnlyList<IService?> GetDependencies() => [_mapInfoManager];

    /// <summary>Reads the map anew, also one that is known.</summary>
    public void AddMapToUnifiedData(string mapIndex, Action completed) => Read(mapIndex, completed);

    /// <summary>
    /// Completed is called even when no such map was loaded; the map's placement model stays.
    /// </summary>
    public void RemoveMapUnifiedData(string mapIndex, Action completed)
    {
        _unifiedMapDataModelDict.Remove(mapIndex);
        completed();
    }

    public IEnumerator LoadMaps(IReadOnlyList<string> mapIndexes)
    {
        // Known maps are skipped, which keeps changes made to them in memory. The null callback
        // makes a missing map a mere warning.
        foreach (var mapIndex in mapIndexes.Where(mapIndex => !_unifiedMapDataModelDict.ContainsKey(mapIndex))) Read(mapIndex, null);
        // All reads are started before this wait, so they are awaited together and not one after
        // the other.
        yield return WaitForAssets();
    }

    public IEnumerator LoadMap(string mapIndex) => LoadMaps([mapIndex]);
    public List<string> GetLoadedMaps() => [.. _unifiedMapDataModelDict.Keys];
    /// <summary>
    /// Null when no map is in play or when the one in play isn't loaded; callers must expect both.
    /// </summary>
    public UnifiedMapDataModel? GetActiveMapDataModel() => GetMapDataModel(_inPlay.Index);
    public UnifiedMapDataModel? GetMapDataModel(string? mapIndex) =>
        mapIndex == null ? null : _unifiedMapDataModelDict.GetValueOrDefault(mapIndex);
    /// <summary>
    /// Hands out the live dictionary: maps read or removed later show up in it.
    /// </summary>
    public IReadOnlyDictionary<string, UnifiedMapDataModel> GetAllMapDataModels() => _unifiedMapDataModelDict;

    public void RemoveMapItem(MapItemDefinition definition)
    {
        // The item leaves the model before the signal goes out, so listeners already find the map
        // without it.
        MapOf(definition).RemoveItem(definition);
        _signalBus.Fire(new MapItemDataRemovedSignal(definition));
    }

    /// <summary>
    /// Silent: no signal is fired, unlike in AddPlacement.
    /// </summary>
    public void AddMapItem(MapItemDefinition definition) => MapOf(definition).AddItem(definition);

    /// <summary>
    /// For a bed that is moved. No file has the beds with which a game begins: they come from <see cref="MapPlacementsDataModel"/>, and lie
    /// there again when the map is read anew.
    /// </summary>
    public void AddPlacement(MapItemDefinition definition)
    {
        // Added first, so that listeners to the signal find the bed in the model. The placement
        // model isn't touched, which is why the move is lost at the next read.
        AddMapItem(definition);
        _signalBus.Fire(new MapItemDataAddedSignal(definition));
    }

    /// <summary>
    /// Also silent; RemoveMapItem does the same to the model but fires a signal.
    /// </summary>
    public void DeletePlacement(MapItemDefinition definition) => MapOf(definition).RemoveItem(definition);

    /// <summary>
    /// No search is made: callers get the same answer as if nothing matched nearby.
    /// </summary>
    public MapItemDefinition? GetNearestMapItemDefinition(
        string mapIndex, Vector2I cell, int searchRadius, Func<MapItemDefinition, bool> filter) => null;

    public List<MapItemDefinition> GetNearestMapItemDefinitions(
        string mapIndex, Vector2I cell, int searchRadius, int count, Func<MapItemDefinition, bool> filter) => [];

    /// <summary>
    /// Made on first request, so reading a map for the first time also creates its placements.
    /// </summary>
    public MapPlacementsDataModel GetOrCreateMapPlacementDataModel(string mapIndex) =>
        _mapModels.GetModel(mapIndex) ?? _mapModels.Add(mapIndex, new(mapIndex));

    public IEnumerator ResetData()
    {
        yield break;
    }

    protected override IEnumerator InitializeManager()
    {
        // Must come before loading, because LoadMaps skips indexes it already knows and would keep
        // the old models.
        _unifiedMapDataModelDict.Clear();
        yield return LoadMaps(_mapInfoManager.GetAllTemplateNames());
        // Reached only after the wait inside LoadMaps, so managers that depend on this one don't
        // start before the reads are awaited.
        SetManagerReady();
    }

    /// <summary>
    /// For callers that can't go on without the map: an unloaded one throws here, while
    /// GetMapDataModel gives null.
    /// </summary>
    private UnifiedMapDataModel MapOf(MapItemDefinition definition) =>
        GetMapDataModel(definition.MapIndex) ?? throw new InvalidOperationException($"The map of {definition} isn't loaded");

    private void Read(string mapIndex, Action? completed)
    {
        var (asset, bundle) = (BundleHelper.GetMapDataName(mapIndex), BundleHelper.GetMapBundleName(mapIndex));
        LoadAsset<MapDefinitions>(bundle, asset, definitions =>
        {
            // On a failed load nothing is stored, an earlier model stays in place, and completed
            // isn't called.
            if (definitions == null)
            {
                if (completed == null) App.Log(LogKind.Warning, mapIndex + " has problems"); // perhaps only that nobody has drawn it yet
                else App.Log(LogKind.Error, $"Cannot load map: {asset}, in bundle: {bundle}");
                return;
            }

            var model = new UnifiedMapDataModel(definitions);
            // Placements go in before the model is stored, so nobody can get hold of a map that
            // still lacks them.
            foreach (var placement in GetOrCreateMapPlacementDataModel(definitions.Index).PlacementModelsByMainPosition.Values)
                model.AddItem(placement);
            // Set through the indexer because the key may exist already: Add would throw when a
            // map is read anew.
            _unifiedMapDataModelDict[mapIndex] = model;
            completed?.Invoke();
        });
    }
}
