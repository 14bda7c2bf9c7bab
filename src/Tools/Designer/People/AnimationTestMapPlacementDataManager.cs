/*
 * Answers questions about map data where no map is loaded. Lookups give null or something empty,
 * and changes to items and placements are dropped. Both load routines come down to WaitForAssets,
 * whichever maps are named. The completed callbacks are never called, so a caller must not build
 * on them.
 */
using System.Collections;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;
using BrindleCove.Tools.Designer.Idle;

namespace BrindleCove.Tools.Designer.People;

/// <summary>There is no map.</summary>
public sealed class AnimationTestMapPlacementDataManager : IdleManager, IMapPlacementDataManager
{
    /// <summary>
    /// Handed out by GetAllMapDataModels on each call and never filled.
    /// </summary>
    private readonly Dictionary<string, UnifiedMapDataModel> _none = [];

    public void AddMapToUnifiedData(string mapIndex, Action completed) { }
    public void RemoveMapUnifiedData(string mapIndex, Action completed) { }
    public IEnumerator LoadMaps(IReadOnlyList<string> mapIndexes) => WaitForAssets();
    public IEnumerator LoadMap(string mapIndex) => LoadMaps([mapIndex]);
    public List<string> GetLoadedMaps() => [];
    public UnifiedMapDataModel? GetActiveMapDataModel() => null;
    public UnifiedMapDataModel? GetMapDataModel(string? mapIndex) => null;
    public IReadOnlyDictionary<string, UnifiedMapDataModel> GetAllMapDataModels() => _none;
    public void RemoveMapItem(MapItemDefinition definition) { }
    public void AddMapItem(MapItemDefinition definition) { }
    public void AddPlacement(MapItemDefinition definition) { }
    public void DeletePlacement(MapItemDefinition definition) { }

    public MapItemDefinition? GetNearestMapItemDefinition(
        string mapIndex, Vector2I cell, int searchRadius, Func<MapItemDefinition, bool> filter) => null;

    public List<MapItemDefinition> GetNearestMapItemDefinitions(
        string mapIndex, Vector2I cell, int searchRadius, int count, Func<MapItemDefinition, bool> filter) => [];

    /// <summary>
    /// The one lookup that may not give null. It makes a new model on each call and keeps none, so
    /// what is written into one is missing from the next.
    /// </summary>
    public MapPlacementsDataModel GetOrCreateMapPlacementDataModel(string mapIndex) => new(mapIndex);
}
