/*
 * Keeps named string states for map items, grouped by map and item id, and turns them into save
 * records and back. Reads go through StatesOf, which finds nothing for an unknown map or item.
 * AddCustomState makes the missing entries, stores the value, saves, and on request fires a
 * CustomStateAddedSignal.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Data.Records;
using BrindleCove.Game.Map.Model;

namespace BrindleCove.Game.Map.State;

public sealed class MainMapItemCustomStateDataManager
    : SavedByMap<MapCustomStatesModel, WispCustomStatesByMapData, WispCustomStatesOfMapData>, IMapItemCustomStateDataManager,
    IDataResettable
{
    [Inject] private readonly MapInfoManager _mapInfoManager = null!;
    [Inject] private readonly SignalBus _signalBus = null!;

    protected override bool IsUseAssetLoader => false;
    protected override string Keyword => WispDataConstants.WISPDATA_KEYWORD_CUSTOMSTATESBYMAP;

    public override IReadOnlyList<IService?> GetDependencies() => [.. base.GetDependencies(), _mapInfoManager];

    public bool CustomStateExists(string mapIndex, string mapItemDefinitionId, string key) =>
        GetCustomState(mapIndex, mapItemDefinitionId, key) != null;

    public string? GetCustomState(string mapIndex, string mapItemDefinitionId, string key) =>
        StatesOf(mapIndex, mapItemDefinitionId)?.GetValueOrDefault(key);

    public void AddCustomState(string mapIndex, string mapItemDefinitionId, string key, string value, bool notify)
    {
        // Without an id there is no entry to file the state under, so nothing is stored, saved or
        // announced.
        if (string.IsNullOrEmpty(mapItemDefinitionId)) return;
        var items = GetOrCreateMapModel(mapIndex).ModelDataById;
        // The position isn't known here, so a new entry gets (0, 0); one read from the save keeps
        // its own.
        if (!items.TryGetValue(mapItemDefinitionId, out var item))
            items.Add(mapItemDefinitionId, item = new(mapItemDefinitionId, Vector2I.Zero, []));
        // A second value under the same key replaces the first, and is saved and announced like a
        // new one.
        item.CustomStates[key] = value;
        Save();
        if (notify) NotifyCustomState(mapIndex, mapItemDefinitionId, key, value);
    }

    /// <summary>
    /// Announces a state that is already stored, without changing or saving it. An absent key fires
    /// nothing.
    /// </summary>
    public void NotifyCustomState(string mapIndex, string mapItemDefinitionId, string key)
    {
        if (GetCustomState(mapIndex, mapItemDefinitionId, key) is { } value) NotifyCustomState(mapIndex, mapItemDefinitionId, key, value);
    }

    public void NotifyCustomState(string mapIndex, string mapItemDefinitionId, string key, string value) =>
        _signalBus.Fire(new CustomStateAddedSignal(mapIndex, mapItemDefinitionId, key, value));

    public void RemoveCustomState(string mapIndex, string mapItemDefinitionId, string key)
    {
        // Saves only if the key was there. The item's entry stays, even with no states left.
        if (StatesOf(mapIndex, mapItemDefinitionId)?.Remove(key) == true) Save();
    }

    protected override Dictionary<string, WispCustomStatesOfMapData> MapsIn(WispCustomStatesByMapData record) =>
        record.CustomStatesOfMapDict;
    protected override MapCustomStatesModel Read(string mapIndex, WispCustomStatesOfMapData saved) =>
        MapCustomStatesModel.FromWispData(mapIndex, saved);
    protected override WispCustomStatesOfMapData? Write(MapCustomStatesModel model) => model.IsEmpty ? null : model.ToWispData();

    private Dictionary<string, string>? StatesOf(string mapIndex, string mapItemDefinitionId) =>
        GetModel(mapIndex)?.Find(mapItemDefinitionId)?.CustomStates;
}
