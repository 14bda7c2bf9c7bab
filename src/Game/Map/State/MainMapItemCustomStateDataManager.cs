using System.Collections;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Data.Records;
using BrindleCove.Game.Map.Model;

namespace BrindleCove.Game.Map.State;

public sealed class MainMapItemCustomStateDataManager : Manager, IMapItemCustomStateDataManager, IDynamicMapData, IDataResettable
{
    [Inject] private readonly DataManager _dataManager = null!;
    [Inject] private readonly MapInfoManager _mapInfoManager = null!;
    [Inject] private readonly SignalBus _signalBus = null!;

    private readonly MapModelCollection<MapCustomStatesModel> _models = new();

    protected override bool IsUseAssetLoader => false;

    public override IReadOnlyList<IService?> GetDependencies() => [_dataManager, _mapInfoManager];

    public bool CustomStateExists(string mapIndex, string mapItemDefinitionId, string key) =>
        GetCustomState(mapIndex, mapItemDefinitionId, key) != null;

    public string? GetCustomState(string mapIndex, string mapItemDefinitionId, string key) =>
        StatesOf(mapIndex, mapItemDefinitionId)?.GetValueOrDefault(key);

    public void AddCustomState(string mapIndex, string mapItemDefinitionId, string key, string value, bool notify)
    {
        if (string.IsNullOrEmpty(mapItemDefinitionId)) return;
        var items = (_models.GetModel(mapIndex) ?? _models.Add(mapIndex, new(mapIndex))).ModelDataById;
        if (!items.TryGetValue(mapItemDefinitionId, out var item))
            items.Add(mapItemDefinitionId, item = new(mapItemDefinitionId, Vector2I.Zero, []));
        item.CustomStates[key] = value;
        Save();
        if (notify) NotifyCustomState(mapIndex, mapItemDefinitionId, key, value);
    }

    public void NotifyCustomState(string mapIndex, string mapItemDefinitionId, string key)
    {
        if (GetCustomState(mapIndex, mapItemDefinitionId, key) is { } value) NotifyCustomState(mapIndex, mapItemDefinitionId, key, value);
    }

    public void NotifyCustomState(string mapIndex, string mapItemDefinitionId, string key, string value) =>
        _signalBus.Fire(new CustomStateAddedSignal(mapIndex, mapItemDefinitionId, key, value));

    public void RemoveCustomState(string mapIndex, string mapItemDefinitionId, string key)
    {
        if (StatesOf(mapIndex, mapItemDefinitionId)?.Remove(key) == true) Save();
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
        if (Record is not { CustomStatesOfMapDict.Count: > 0 } record) return;
        _models.Clear();
        foreach (var saved in record.CustomStatesOfMapDict.Values) _models.Add(saved.MapIndex!, MapCustomStatesModel.FromWispData(saved));
    }

    public override void SaveData(bool isImmediate)
    {
        if (Record is not { } record) return;
        record.CustomStatesOfMapDict.Clear();
        foreach (var model in _models.GetAllModels().Values.Where(model => !model.IsEmpty))
            record.CustomStatesOfMapDict.Add(model.MapIndex, model.ToWispData());
        _dataManager.SetData(WispDataConstants.WISPDATA_KEYWORD_CUSTOMSTATESBYMAP, record);
    }

    protected override IEnumerator InitializeManager()
    {
        LoadData();
        yield return WaitForAssets();
        SetManagerReady();
    }

    private WispCustomStatesByMapData? Record =>
        _dataManager.GetData<WispCustomStatesByMapData>(WispDataConstants.WISPDATA_KEYWORD_CUSTOMSTATESBYMAP);

    private Dictionary<string, string>? StatesOf(string mapIndex, string mapItemDefinitionId) =>
        _models.GetModel(mapIndex)?.ModelDataById.GetValueOrDefault(mapItemDefinitionId)?.CustomStates;
}
