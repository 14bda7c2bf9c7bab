/*
 * Keeps two books on timed map items: a dictionary from definition id to timer, held in memory
 * only, and a list of timer key names that is saved. Whoever starts a timer enters it in both
 * through the TryAdd methods. When an item is completely removed, its timer is deleted and it
 * leaves both books; when an event ends, the event timers are found through the key list alone.
 */
using System.Collections;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Data.Records;
using BrindleCove.Game.Common.Live;
using BrindleCove.Game.Common.Timers;
using BrindleCove.Game.Map.Clearing;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Map.TimerItems;

/// <summary>
/// Keeps the books of the things that stay for a while only: whose time runs, so that the timer of one that was opened goes with
/// it, and those of an event when that ends.
/// </summary>
public sealed class TimerMapItemManager : Manager
{
    public const string TIMER_MAP_ITEM_TIMER_GROUP_KEY = "TimerMapItem";
    public const string TIMER_MAP_ITEM_TIMER_CLIENT_KEY_PREFIX = "Event_Timer_MapItem_";

    [Inject] private readonly DataManager _dataManager = null!;
    [Inject] private readonly TimerManager _timerManager = null!;

    /// <summary>
    /// Keyed by definition id, so items that share a definition share one timer. LoadData doesn't
    /// fill it: the entries have to be registered again in each session.
    /// </summary>
    private readonly Dictionary<string, TimerIdentifier> _definitionTimerIdentifiers = new(StringComparer.Ordinal);
    /// <summary>
    /// Key names without their group. Together with the group key they are enough to name a timer,
    /// even if no item has registered it in this session.
    /// </summary>
    private List<string> _activeTimerMapItemTimerClientKeys = [];

    protected override bool IsUseAssetLoader => false;

    public override IReadOnlyList<IService?> GetDependencies() => [_dataManager, _timerManager];

    /// <summary>It stands there now, and goes by itself before long.</summary>
    public bool IsRunning(MapItemDefinition item) =>
        GetTimerIdentifier(item) is { } identifier && _timerManager.IsTimerExist(identifier);

    public TimerIdentifier? GetTimerIdentifier(MapItemDefinition item) => _definitionTimerIdentifiers.GetValueOrDefault(item.Id!);

    /// <summary>An item that has a timer already keeps that one.</summary>
    public void TryAddTimerIdentifierToManagerList(string definitionId, TimerIdentifier identifier) =>
        _definitionTimerIdentifiers.TryAdd(definitionId, identifier);

    public void TryAddTimerMapItemTimer(string key)
    {
        // Keeps the list free of duplicates, and spares a save when nothing is new.
        if (_activeTimerMapItemTimerClientKeys.Contains(key)) return;
        _activeTimerMapItemTimerClientKeys.Add(key);
        Save();
    }

    public void TryRemoveTimerMapItemTimer(string key) => _activeTimerMapItemTimerClientKeys.Remove(key);

    /// <summary>Also on islands that aren't loaded.</summary>
    public void RemoveAllEventTimerMapItemTimers()
    {
        // FindAll makes a list of its own, which then serves both the deleting and the removing. A
        // key such as "Event_Timer_MapItem_Shell" is taken, one such as "Shell" stays. The text
        // may stand anywhere in the key, not only at its start.
        var keys = _activeTimerMapItemTimerClientKeys.FindAll(key =>
            key.Contains(TIMER_MAP_ITEM_TIMER_CLIENT_KEY_PREFIX, StringComparison.Ordinal));
        foreach (var key in keys) _timerManager.DeleteTimer(new(TIMER_MAP_ITEM_TIMER_GROUP_KEY, key));
        _activeTimerMapItemTimerClientKeys.RemoveAll(keys.Contains);
    }

    public override void LoadData() =>
        _activeTimerMapItemTimerClientKeys =
            [.. _dataManager.GetData<WispTimerMapItemsData>(WispDataConstants.WISPDATA_KEYWORD_TIMERMAPITEMS)?.ActiveTimerMapItems ?? []];

    public override void SaveData(bool isImmediate)
    {
        // The first save finds no record and begins a new one. The list is copied into it, so
        // later changes here don't reach the record before the next save.
        var record = _dataManager.GetData<WispTimerMapItemsData>(WispDataConstants.WISPDATA_KEYWORD_TIMERMAPITEMS) ?? new();
        record.ActiveTimerMapItems = [.. _activeTimerMapItemTimerClientKeys];
        _dataManager.SetData(WispDataConstants.WISPDATA_KEYWORD_TIMERMAPITEMS, record, isImmediate);
    }

    protected override IEnumerator InitializeManager()
    {
        // The saved keys are read before the signals are heard, as an event's end works on that
        // list.
        LoadData();
        Listen<MapItemRemoveProcessEndedSignal>(OnRemoveProcessEnded);
        Listen<EventEndSignal>(RemoveAllEventTimerMapItemTimers);
        SetManagerReady();
        yield break;
    }

    private void OnRemoveProcessEnded(MapItemRemoveProcessEndedSignal signal)
    {
        // Remove looks the timer up and takes it out in one step. Items without a timer, and those
        // only partly removed, end here, and a repeated signal finds nothing more to do.
        if (!signal.IsCompletelyRemoved || !_definitionTimerIdentifiers.Remove(signal.MapItem.Definition.Id!, out var identifier)) return;
        _timerManager.DeleteTimer(identifier);
        // This finds the entry only if the key was added under the same name that the identifier
        // carries.
        TryRemoveTimerMapItemTimer(identifier.KeyName);
    }
}
