using System.Collections;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Map.Model;

/// <summary>What stands where, on every map that is in use: the designers' items, the player's, less what was cleared.</summary>
public interface IMapPlacementDataManager : IService
{
    /// <summary>Asks once for a map that isn't there yet.</summary>
    /// <exception cref="ArgumentException">There is no such map. Thrown when the answer comes, not to the caller.</exception>
    void AddMapToUnifiedData(string mapIndex, Action completed);
    void RemoveMapUnifiedData(string mapIndex, Action completed);

    /// <exception cref="InvalidOperationException">In the routine: a map couldn't be read, after all tries.</exception>
    IEnumerator LoadMaps(IReadOnlyList<string> mapIndexes);

    /// <inheritdoc cref="LoadMaps"/>
    IEnumerator LoadMap(string mapIndex);
    List<string> GetLoadedMaps();

    /// <summary>None while no map is active.</summary>
    UnifiedMapDataModel? GetActiveMapDataModel();
    UnifiedMapDataModel? GetMapDataModel(string? mapIndex);
    IReadOnlyDictionary<string, UnifiedMapDataModel> GetAllMapDataModels();

    /// <summary>None if it doesn't stand there, or the map isn't in use.</summary>
    MapItemDefinition? FindMapItem(string mapIndex, string definitionId) =>
        GetMapDataModel(mapIndex)?.MapItemDefinitionsByDefinitionId.GetValueOrDefault(definitionId);

    /// <summary>The first of its kind, also one that nobody has seen yet. None if there is none, or the map isn't in use.</summary>
    MapItemDefinition? FindMapItem(string mapIndex, MapItemType type, string subType) => GetMapDataModel(mapIndex)
        ?.MapItemDefinitionsByDefinitionId.Values.FirstOrDefault(item => item.ItemType == type && item.ItemSubType == subType);

    void RemoveMapItem(MapItemDefinition definition);
    void AddMapItem(MapItemDefinition definition);

    /// <summary>Does nothing where the player has placed something already.</summary>
    void AddPlacement(MapItemDefinition definition);
    void DeletePlacement(MapItemDefinition definition);

    /// <summary>
    /// The first that is found in growing steps up to the radius, but only in two strips along the sides of the map, seven and five cells
    /// wide: what stands between them isn't found.
    /// </summary>
    MapItemDefinition? GetNearestMapItemDefinition(
        string mapIndex, Vector2I cell, int searchRadius, Func<MapItemDefinition, bool> filter);

    /// <summary>As <see cref="GetNearestMapItemDefinition"/>. An item may stand in it several times, also one of a single cell.</summary>
    List<MapItemDefinition> GetNearestMapItemDefinitions(
        string mapIndex, Vector2I cell, int searchRadius, int count, Func<MapItemDefinition, bool> filter);

    MapPlacementsDataModel GetOrCreateMapPlacementDataModel(string mapIndex);
}
