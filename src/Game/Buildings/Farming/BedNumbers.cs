using System.Globalization;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;

namespace BrindleCove.Game.Buildings.Farming;

/// <summary>Names new beds. They count on from the highest number there is, so that no two ever bear the same.</summary>
internal sealed class BedNumbers
{
    private readonly Dictionary<(string MapIndex, string BedType), int> _nextFarmBedNumberOfMapIndex = [];

    /// <summary>Each call gives another id.</summary>
    public string NextId(string mapIndex, string bedType)
    {
        var number = _nextFarmBedNumberOfMapIndex.GetValueOrDefault((mapIndex, bedType));
        _nextFarmBedNumberOfMapIndex[(mapIndex, bedType)] = number + 1;
        return MapPlacementConstants.IdOf(mapIndex, MapItemType.FarmBuilding, bedType, number);
    }

    public void Note(string mapIndex, FarmModel bed)
    {
        if (!bed.MapItemDefinitionId.StartsWith(MapPlacementConstants.MAP_ITEM_ID_PREFIX, StringComparison.Ordinal)) return;
        if (!int.TryParse(bed.MapItemDefinitionId.Split('-')[^1], NumberStyles.None, CultureInfo.InvariantCulture, out var number)) return;
        var key = (mapIndex, bed.FarmBuildingType);
        _nextFarmBedNumberOfMapIndex[key] = Math.Max(_nextFarmBedNumberOfMapIndex.GetValueOrDefault(key), number + 1);
    }
}
