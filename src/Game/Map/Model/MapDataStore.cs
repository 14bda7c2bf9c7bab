using BrindleCove.Game.Map.State;

namespace BrindleCove.Game.Map.Model;

/// <summary>Puts the data of a map together: the designers' items less what was cleared, then what the player has placed.</summary>
internal sealed class MapDataStore(MapClearDataManager clearData, Func<string, MapPlacementsDataModel> placementsOf)
{
    private readonly Dictionary<string, UnifiedMapDataModel> _models = new(StringComparer.Ordinal);

    public IReadOnlyDictionary<string, UnifiedMapDataModel> Models => _models;

    public void Build(MapDefinitions definitions)
    {
        var model = new UnifiedMapDataModel(definitions);
        clearData.FixClearDataForCrucialMapItems(definitions.Index, model);
        clearData.CheckClearData(definitions.Index, model);

        // Only now: beds stand where something was cleared, and must not go with it.
        foreach (var placement in placementsOf(definitions.Index).PlacementModelsByMainPosition.Values) model.AddItem(placement);
        _models[definitions.Index] = model;
    }

    public void Remove(string mapIndex) => _models.Remove(mapIndex);
    public void Clear() => _models.Clear();
}
