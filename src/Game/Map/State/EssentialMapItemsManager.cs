using System.Collections;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Data.Records;
using BrindleCove.Game.Map.Model;

namespace BrindleCove.Game.Map.State;

/// <summary>An essential item stays on its map, whatever older saves say, until it is named here.</summary>
public sealed class EssentialMapItemsManager : Manager, IDynamicMapData, IDataResettable
{
    [Inject] private readonly DataManager _dataManager = null!;
    [Inject] private readonly SignalBus _signalBus = null!;

    private readonly MapModelCollection<NoLongerEssentialMapItemsModel> _models = new();

    protected override bool IsUseAssetLoader => false;

    public override IReadOnlyList<IService?> GetDependencies() => [_dataManager];

    public bool IsNoLongerEssential(string mapIndex, string definitionId) =>
        GetNoLongerEssentialMapItemDefinitionIds(mapIndex).Contains(definitionId);

    /// <summary>The live set where there is one.</summary>
    public IReadOnlySet<string> GetNoLongerEssentialMapItemDefinitionIds(string mapIndex) =>
        _models.GetModel(mapIndex)?.NoLongerEssentialMapItemDefinitionIds ?? [];

    /// <summary>The player has removed it. Tells so each time, also when it was known.</summary>
    public void MakeNoLongerEssential(string mapIndex, string definitionId)
    {
        GetOrCreate(mapIndex).NoLongerEssentialMapItemDefinitionIds.Add(definitionId);
        Save();
        _signalBus.Fire(new EssentialMapItemInvalidatedSignal(definitionId));
    }

    public void MakeEssential(string mapIndex, string definitionId)
    {
        GetOrCreate(mapIndex).NoLongerEssentialMapItemDefinitionIds.Remove(definitionId);
        Save();
    }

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
        if (Record is not { NoLongerEssentialByMapDict.Count: > 0 } record) return;
        _models.Clear();
        foreach (var (mapIndex, saved) in record.NoLongerEssentialByMapDict)
        {
            _models.Add(mapIndex, new()
            {
                NoLongerEssentialMapItemDefinitionIds = new(saved.DefinitionIdList, StringComparer.Ordinal),
            });
        }
    }

    public override void SaveData(bool isImmediate)
    {
        if (Record is not { } record) return;
        record.NoLongerEssentialByMapDict.Clear();
        foreach (var (mapIndex, model) in _models.GetAllModels().Where(pair => !pair.Value.IsEmpty))
            record.NoLongerEssentialByMapDict.Add(mapIndex, new() { DefinitionIdList = [.. model.NoLongerEssentialMapItemDefinitionIds] });
        _dataManager.SetData(WispDataConstants.WISPDATA_KEYWORD_NOLONGERESSENTIALMAPITEMS, record);
    }

    protected override IEnumerator InitializeManager()
    {
        LoadData();
        SetManagerReady();
        yield return null;
    }

    private WispNoLongerEssentialMapItemsData? Record =>
        _dataManager.GetData<WispNoLongerEssentialMapItemsData>(WispDataConstants.WISPDATA_KEYWORD_NOLONGERESSENTIALMAPITEMS);

    private NoLongerEssentialMapItemsModel GetOrCreate(string mapIndex) => _models.GetModel(mapIndex) ?? _models.Add(mapIndex, new());
}
