/*
 * Holds the tavern models of one map under their item ids, and converts them from and to the form
 * in which they are saved.
 */
using BrindleCove.Framework.Data.Records;
using BrindleCove.Game.Map.Model;

namespace BrindleCove.Game.Buildings.Taverns;

/// <summary>The taverns of one map.</summary>
public sealed class MapTavernsModel(string mapIndex) : MapItemModels<TavernModel>(mapIndex)
{
    public MapTavernsModel(string mapIndex, WispTavernsOfMapData saved) : this(mapIndex)
    {
        // A missing id becomes the empty key, and of two entries with the same id the later one
        // stays.
        foreach (var tavern in saved.Taverns) ModelDataById[tavern.MapItemDefinitionId ?? ""] = new(tavern);
    }

    public WispTavernsOfMapData ConvertToWisp() => new()
    {
        MapIndex = MapIndex,
        Taverns = [.. ModelDataById.Values.Select(tavern => tavern.ConvertToWisp())],
    };
}
