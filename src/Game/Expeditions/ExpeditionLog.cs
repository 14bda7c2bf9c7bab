using BrindleCove.Framework.Data;
using BrindleCove.Framework.Data.Records;
using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Map.Model;

namespace BrindleCove.Game.Expeditions;

/// <summary>
/// All maps that the player knows of, in the order in which they came, where they were last, and its place in the save. All who work for
/// the journey share it.
/// </summary>
public sealed class ExpeditionLog
{
    [Inject] private readonly MapInfoManager _mapInfoManager = null!;
    [Inject] private readonly DataManager _dataManager = null!;

    private readonly OrderedDictionary<string, ExpeditionModel> _expeditions = new(StringComparer.Ordinal);

    public string LastSeenMapIndex { get; set; } = "";
    public string LastActivatedMapIndex { get; set; } = "";
    public string LastUnlockedMapIndex { get; set; } = "";

    public IReadOnlyList<ExpeditionModel> All => _expeditions.Values;

    /// <summary>By their place on the journey.</summary>
    public List<ExpeditionModel> InOrder(Func<ExpeditionModel, bool> isWanted) => [.. All.Where(isWanted).OrderBy(model => model.MapOrder)];

    public ExpeditionModel? Find(string mapIndex) => _expeditions.GetValueOrDefault(mapIndex);
    public ExpeditionState StateOf(string mapIndex) => Find(mapIndex)?.State ?? ExpeditionState.None;

    /// <summary>Opens a map, whatever was known of it.</summary>
    public ExpeditionModel Open(string mapIndex, int order) =>
        _expeditions[mapIndex] = new(mapIndex, order, ExpeditionState.Activated, 0);

    public void Forget(string mapIndex) => _expeditions.Remove(mapIndex);

    public int OrderOf(string mapIndex) => _mapInfoManager.GetMapInfo(mapIndex)?.Order ?? 0;

    /// <summary>Only the first island is open.</summary>
    public void BeginAnew()
    {
        const string First = MapTypeHelper.TutorialMapIndex;
        _expeditions.Clear();
        Open(First, OrderOf(First));
        LastSeenMapIndex = LastActivatedMapIndex = LastUnlockedMapIndex = First;
    }

    public void Load()
    {
        if (Record is not { Expeditions.Count: > 0 } record)
        {
            BeginAnew();
            return;
        }

        _expeditions.Clear();
        foreach (var (mapIndex, saved) in record.Expeditions)
            _expeditions[mapIndex] = new(saved) { MapOrder = _mapInfoManager.GetMapInfo(mapIndex)?.Order ?? saved.MapOrder };
        LastSeenMapIndex = record.LastSeenMapIndex ?? "";
        LastActivatedMapIndex = record.LastActivatedMapIndex ?? "";
        LastUnlockedMapIndex = record.LastUnlockedMapIndex ?? "";
    }

    /// <summary>Without the maps of events, which come and go with them.</summary>
    public void Save()
    {
        if (All.Count == 0 || Record is not { } record) return; // nothing is loaded yet
        record.Expeditions = All.Where(model => !MapTypeHelper.IsEventMap(model.MapIndex))
            .ToDictionary(model => model.MapIndex, model => model.ToWispData());
        record.LastSeenMapIndex = LastSeenMapIndex;
        record.LastActivatedMapIndex = LastActivatedMapIndex;
        record.LastUnlockedMapIndex = LastUnlockedMapIndex;
        _dataManager.SetData(WispDataConstants.WISPDATA_KEYWORD_EXPEDITIONS, record);
    }

    private WispExpeditionsData? Record => _dataManager.GetData<WispExpeditionsData>(WispDataConstants.WISPDATA_KEYWORD_EXPEDITIONS);
}
