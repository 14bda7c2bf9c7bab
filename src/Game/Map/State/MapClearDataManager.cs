using System.Collections;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Data.Records;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;

namespace BrindleCove.Game.Map.State;

/// <summary>What the player has cleared, wholly or in part, on every map.</summary>
public sealed class MapClearDataManager : Manager, IDynamicMapData, IDataResettable
{
    [Inject] private readonly DataManager _dataManager = null!;
    [Inject] private readonly IMapPlacementDataManager _mapPlacementDataManager = null!;
    [Inject] private readonly EssentialMapItemsManager _essentialMapItemsManager = null!;

    private readonly MapModelCollection<MapClearDataModel> _models = new();

    protected override bool IsUseAssetLoader => false;

    public override IReadOnlyList<IService?> GetDependencies() => [_essentialMapItemsManager];

    /// <summary>An empty one where nothing was cleared yet.</summary>
    public MapClearDataModel GetMapClearDataModel(string mapIndex) => _models.GetModel(mapIndex) ?? _models.Add(mapIndex, new(mapIndex));

    public bool IsPositionCleared(string mapIndex, Vector2I cell) => _models.GetModel(mapIndex)?.IsCleared(cell) ?? false;

    public PartiallyClearedPosition? GetPartiallyClearedData(MapItemDefinition definition) =>
        _models.GetModel(definition.MapIndex)?.PartiallyClearedPositions.Find(item => item.MapItemDefinitionId == definition.Id);

    /// <summary>The item is off the map.</summary>
    public void ClearItem(MapItemDefinition definition)
    {
        var items = GetMapDataModel(definition.MapIndex).MapItemDefinitionsByMainPosition;
        GetMapClearDataModel(definition.MapIndex).Clear(definition.Rect.Position, items.ContainsKey);
        RemovePartialRecord(definition);
        Save();
    }

    /// <summary>An item stands there now.</summary>
    public void RemoveClearedPosition(MapItemDefinition definition)
    {
        GetMapClearDataModel(definition.MapIndex).Restore(definition.Rect.Position);
        RemovePartialRecord(definition);
        Save();
    }

    /// <param name="definition">The item.</param>
    /// <param name="energy">Paid now.</param>
    /// <param name="partiallyGivenRewards">What this payment has given.</param>
    public void PartiallyRemoveMapItem(MapItemDefinition definition, int energy, List<ExchangeData> partiallyGivenRewards)
    {
        var item = GetPartiallyClearedData(definition) ?? AddPartialRecord(definition);
        item.SpentEnergy += energy;
        item.AddRewards(partiallyGivenRewards);
        Save();
    }

    /// <summary>Its clearing begins anew from here.</summary>
    public void ResetPartiallyClearedData(MapItemDefinition definition, int spentEnergy, int clearCount)
    {
        RemoveClearedPosition(definition);
        var item = AddPartialRecord(definition);
        (item.SpentEnergy, item.ClearCount) = (spentEnergy, clearCount);
        Save();
    }

    /// <summary>Before <see cref="CheckClearData"/>, on a map that was just put together.</summary>
    public void FixClearDataForCrucialMapItems(string mapIndex, UnifiedMapDataModel model) => ClearDataRepair.FixCrucialItems(
        GetMapClearDataModel(mapIndex), model, _essentialMapItemsManager.GetNoLongerEssentialMapItemDefinitionIds(mapIndex));

    public void CheckClearData(string mapIndex, UnifiedMapDataModel model) =>
        ClearDataRepair.RemoveClearedItems(GetMapClearDataModel(mapIndex), model);

    public IEnumerator ResetData()
    {
        if (_models.Clear() > 0) Save();
        yield break;
    }

    public void InitMapData(string mapIndex) { }

    public bool RemoveMapData(string mapIndex)
    {
        var isRemoved = _models.Remove(mapIndex);
        if (isRemoved) Save();
        return isRemoved;
    }

    public override void LoadData()
    {
        if (Record is not { MapClears.Count: > 0 } record) return;
        _models.Clear();
        foreach (var saved in record.MapClears.Values) _models.Add(saved.MapIndex!, MapClearDataModel.FromWispData(saved));
    }

    public override void SaveData(bool isImmediate)
    {
        if (Record is not { } record) return;
        record.MapClears.Clear();
        foreach (var model in _models.GetAllModels().Values.Where(model => !model.IsEmpty)) record.MapClears.Add(model.MapIndex, model.ToWispData());
        _dataManager.SetData(WispDataConstants.WISPDATA_KEYWORD_MAPCLEARDICT, record);
    }

    protected override IEnumerator InitializeManager()
    {
        LoadData();
        SetManagerReady();
        yield return null;
    }

    private WispMapClearDictData? Record => _dataManager.GetData<WispMapClearDictData>(WispDataConstants.WISPDATA_KEYWORD_MAPCLEARDICT);

    private UnifiedMapDataModel GetMapDataModel(string mapIndex) =>
        _mapPlacementDataManager.GetMapDataModel(mapIndex) ?? throw new InvalidOperationException($"No data of the map \"{mapIndex}\"");

    private PartiallyClearedPosition AddPartialRecord(MapItemDefinition definition)
    {
        var item = new PartiallyClearedPosition(definition.Id!);
        GetMapClearDataModel(definition.MapIndex).PartiallyClearedPositions.Add(item);
        return item;
    }

    private void RemovePartialRecord(MapItemDefinition definition)
    {
        if (GetPartiallyClearedData(definition) is { } item) GetMapClearDataModel(definition.MapIndex).PartiallyClearedPositions.Remove(item);
    }
}
