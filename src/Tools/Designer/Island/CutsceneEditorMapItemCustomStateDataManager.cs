using System.Collections;
using BrindleCove.Framework.Data;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.State;

namespace BrindleCove.Tools.Designer.Island;

/// <summary>
/// Keeps how things look in memory only, until the desk loads the island anew: then it looks as its files say. All maps share what is kept.
/// </summary>
public sealed class CutsceneEditorMapItemCustomStateDataManager : Manager, IMapItemCustomStateDataManager, IDataResettable, IDynamicMapData
{
    [Inject] private readonly SignalBus _signalBus = null!;

    private readonly Dictionary<string, Dictionary<string, string>> _stateDictionary = new(StringComparer.Ordinal);

    protected override bool IsUseAssetLoader => false;

    public bool CustomStateExists(string mapIndex, string mapItemDefinitionId, string key) =>
        GetCustomState(mapIndex, mapItemDefinitionId, key) != null;

    public string? GetCustomState(string mapIndex, string mapItemDefinitionId, string key) =>
        _stateDictionary.GetValueOrDefault(mapItemDefinitionId)?.GetValueOrDefault(key);

    public void AddCustomState(string mapIndex, string mapItemDefinitionId, string key, string value, bool notify)
    {
        if (mapItemDefinitionId == "") return;
        if (!_stateDictionary.TryGetValue(mapItemDefinitionId, out var states))
            _stateDictionary.Add(mapItemDefinitionId, states = new(StringComparer.Ordinal));
        states[key] = value;
        if (notify) NotifyCustomState(mapIndex, mapItemDefinitionId, key, value);
    }

    public void NotifyCustomState(string mapIndex, string mapItemDefinitionId, string key)
    {
        if (GetCustomState(mapIndex, mapItemDefinitionId, key) is { } value) NotifyCustomState(mapIndex, mapItemDefinitionId, key, value);
    }

    public void NotifyCustomState(string mapIndex, string mapItemDefinitionId, string key, string value) =>
        _signalBus.Fire(new CustomStateAddedSignal(mapIndex, mapItemDefinitionId, key, value));

    public void RemoveCustomState(string mapIndex, string mapItemDefinitionId, string key) =>
        _stateDictionary.GetValueOrDefault(mapItemDefinitionId)?.Remove(key);

    public void InitMapData(string mapIndex) { }
    public bool RemoveMapData(string mapIndex) => false;

    public IEnumerator ResetData()
    {
        yield break;
    }
}
