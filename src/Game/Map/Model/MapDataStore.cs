using BrindleCove.Game.Map.State;

namespace BrindleCove.Game.Map.Model;

/// <summary>Puts the data of a map together: the designers' items, then the player's, less what was cleared.</summary>
internal sealed class MapDataStore(MapClearDataManager clearData, Func<string, MapPlacementsDataModel> placementsOf)
{
    private readonly Dictionary<string, UnifiedMapDataModel> _models = new(StringComparer.Ordinal);

    public IReadOnlyDictionary<string, UnifiedMapDataModel> Models => _models;

    public void Build(MapDefinitions definitions)
    {
        var model = new UnifiedMapDataModel(definitions);
        foreach (var placement in placementsOf(definitions.Index).PlacementModelsByMainPosition.Values) model.AddItem(placement);
        clearData.FixClearDataForCrucialMapItems(definitions.Index, model);
        clearData.CheckClearData(definitions.Index, model);
        _models[definitions.Index] = model;
    }

    public void Remove(string mapIndex) => _models.Remove(mapIndex);
    public void Clear() => _models.Clear();
}
