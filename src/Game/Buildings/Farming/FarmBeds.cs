/*
 * Keeps the beds in memory between loading and saving, and hands out the ids of new ones. Read
 * fills the maps from the save and Write puts them back, but neither touches the numbers.
 * CountBeds therefore has to run once the beds are there and before NextId, which otherwise begins
 * at 0 and could repeat an id.
 */
using System.Globalization;
using BrindleCove.Framework.Data.Records;
using BrindleCove.Game.Map.Model;

namespace BrindleCove.Game.Buildings.Farming;

/// <summary>All beds, map by map, as the save has them, and the numbers that new ones get.</summary>
internal sealed class FarmBeds
{
    private readonly MapModelCollection<MapFarmsModel> _mapModels = new();
    private readonly Dictionary<(string MapIndex, string BedType), int> _nextNumbers = [];

    public IEnumerable<MapFarmsModel> Maps => _mapModels.GetAllModels().Values;
    public bool IsEmpty => _mapModels.GetAllModels().Count == 0;

    public MapFarmsModel? FindMap(string mapIndex) => _mapModels.GetModel(mapIndex);
    public MapFarmsModel GetOrCreateMap(string mapIndex) => FindMap(mapIndex) ?? _mapModels.Add(mapIndex, new(mapIndex));
    /// <summary>
    /// An unknown map and an unknown id both give null.
    /// </summary>
    public FarmModel? Find(string mapIndex, string? id) => FindMap(mapIndex)?.ModelDataById.GetValueOrDefault(id ?? "");
    public bool RemoveMap(string mapIndex) => _mapModels.Remove(mapIndex);
    public bool Clear() => _mapModels.Clear() > 0;

    /// <summary>Each call gives another id.</summary>
    public string NextId(string mapIndex, string bedType)
    {
        var number = _nextNumbers.GetValueOrDefault((mapIndex, bedType));
        _nextNumbers[(mapIndex, bedType)] = number + 1;
        // The number must stay the last piece after a hyphen, since Count reads it back from
        // there.
        return string.Create(
            CultureInfo.InvariantCulture, $"{MapPlacementConstants.MAP_ITEM_ID_PREFIX}-{mapIndex}-{MapItemType.FarmBuilding}-{bedType}-{number}");
    }

    /// <summary>Counts on from the highest number that a bed bears: one that went must not leave its number to two others.</summary>
    public void CountBeds()
    {
        _nextNumbers.Clear();
        foreach (var map in Maps)
            foreach (var bed in map.ModelDataById.Values.Where(IsPlacedByPlayer)) Count(map.MapIndex, bed);
    }

    public void Read(WispFarmsByMapData record)
    {
        // A record without maps leaves the present beds as they are instead of wiping them.
        if (record.FarmsOfMapDict.Count == 0) return;
        _mapModels.Clear();
        foreach (var saved in record.FarmsOfMapDict.Values) _mapModels.Add(saved.MapIndex ?? "", new(saved));
    }

    public void Write(WispFarmsByMapData record)
    {
        // Emptied first, so that maps removed or left without content since the last save don't
        // linger in the record.
        record.FarmsOfMapDict.Clear();
        foreach (var map in Maps.Where(map => !map.IsEmpty())) record.FarmsOfMapDict[map.MapIndex] = map.ConvertToWisp();
    }

    private void Count(string mapIndex, FarmModel bed)
    {
        var key = (mapIndex, bed.FarmBuildingType);
        // Digits only. Beds ending in 7 and then 3 both leave 8 as the next number, as the maximum
        // never falls; an ending that is no number counts as 0.
        var isNumbered = int.TryParse(bed.MapItemDefinitionId.Split('-')[^1], NumberStyles.None, CultureInfo.InvariantCulture, out var number);
        _nextNumbers[key] = Math.Max(_nextNumbers.GetValueOrDefault(key), isNumbered ? number + 1 : 0);
    }

    private static bool IsPlacedByPlayer(FarmModel bed) =>
        bed.MapItemDefinitionId.StartsWith(MapPlacementConstants.MAP_ITEM_ID_PREFIX, StringComparison.Ordinal);
}
