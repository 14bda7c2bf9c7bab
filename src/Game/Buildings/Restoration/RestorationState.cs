/*
 * Keeps the restorations in memory, one model for each map with its buildings by id, and copies
 * them from and to the save record. GetOrCreate adds a map that is missing, while Find and Remove
 * only look and leave an unknown map unknown.
 */
using BrindleCove.Framework.Data.Records;
using BrindleCove.Game.Map.Model;

namespace BrindleCove.Game.Buildings.Restoration;

/// <summary>All buildings on which somebody has worked, map by map, as the save has them.</summary>
internal sealed class RestorationState
{
    private readonly MapModelCollection<MapRestorationsModel> _mapModels = new();

    public IEnumerable<MapRestorationsModel> Maps => _mapModels.GetAllModels().Values;

    public MapRestorationsModel GetOrCreate(string mapIndex) => _mapModels.GetModel(mapIndex) ?? _mapModels.Add(mapIndex, new(mapIndex));

    /// <summary>
    /// A null id is looked up as an empty one; an unknown map or id gives null.
    /// </summary>
    public MapItemRestorationModel? Find(string mapIndex, string? id) => _mapModels.GetModel(mapIndex)?.ModelDataById.GetValueOrDefault(id ?? "");

    public bool Remove(string mapIndex, string? id) => _mapModels.GetModel(mapIndex)?.ModelDataById.Remove(id ?? "") ?? false;
    public bool RemoveMap(string mapIndex) => _mapModels.Remove(mapIndex);
    public bool Clear() => _mapModels.Clear() > 0;

    public void Read(WispRestorationsByMapData record)
    {
        // An empty record leaves the present state as it is.
        if (record.RestorationsOfMap.Count == 0) return;
        _mapModels.Clear();
        foreach (var saved in record.RestorationsOfMap.Values) _mapModels.Add(saved.MapIndex ?? "", new(saved));
    }

    public void Write(WispRestorationsByMapData record)
    {
        record.RestorationsOfMap.Clear();
        // Maps that GetOrCreate made but nobody filled stay out of the save.
        foreach (var map in Maps.Where(map => !map.IsEmpty())) record.RestorationsOfMap[map.MapIndex] = map.ConvertToWisp();
    }
}
