/*
 * Holds a text per item and key, and takes back a scene's changes when the same scene starts
 * again. AddCustomState writes a value and notes the one before it in the current list; Begin
 * walks the scene's former list backwards and then opens a new one for it. Forget empties
 * everything when a map starts loading. Both hang on signals that are subscribed in OnEnable.
 */
using System.Collections;
using BrindleCove.Framework.Data;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Map.State;
using BrindleCove.Game.Story.Cutscenes;

namespace BrindleCove.Tools.Designer.Island;

/// <summary>
/// Keeps how things look in memory only, until an island is loaded: it looks as its files say. All maps share what is kept. A scene that is
/// played again finds everything as it did before, or its author would see only once what it changes.
/// </summary>
public sealed class CutsceneEditorMapItemCustomStateDataManager : Manager, IMapItemCustomStateDataManager, IDataResettable, IDynamicMapData
{
    [Inject] private readonly SignalBus _signalBus = null!;

    /// <summary>
    /// By item id, then by key. An inner dictionary is made at the first write and stays when its
    /// last key is removed.
    /// </summary>
    private readonly Dictionary<string, Dictionary<string, string>> _stateDictionary = new(StringComparer.Ordinal);
    /// <summary>
    /// The list under the name of the scene played last is the same object as _changes, so what is
    /// added there shows up here without being stored again.
    /// </summary>
    private readonly Dictionary<string, List<Change>> _changesByScene = new(StringComparer.Ordinal);

    /// <summary>Of the scene that was played last.</summary>
    private List<Change> _changes = [];

    protected override bool IsUseAssetLoader => false;

    public bool CustomStateExists(string mapIndex, string mapItemDefinitionId, string key) =>
        GetCustomState(mapIndex, mapItemDefinitionId, key) != null;

    public string? GetCustomState(string mapIndex, string mapItemDefinitionId, string key) =>
        _stateDictionary.GetValueOrDefault(mapItemDefinitionId)?.GetValueOrDefault(key);

    public void AddCustomState(string mapIndex, string mapItemDefinitionId, string key, string value, bool notify)
    {
        // Without an item id nothing happens: no value, no note and no signal, even if notify is
        // true.
        if (mapItemDefinitionId == "") return;
        // Must come before the write, or the note would hold the new value. Null means that there
        // was no state: writing a and then b notes null and then a.
        _changes.Add(new(mapIndex, mapItemDefinitionId, key, GetCustomState(mapIndex, mapItemDefinitionId, key)));
        if (!_stateDictionary.TryGetValue(mapItemDefinitionId, out var states))
            _stateDictionary.Add(mapItemDefinitionId, states = new(StringComparer.Ordinal));
        states[key] = value;
        if (notify) NotifyCustomState(mapIndex, mapItemDefinitionId, key, value);
    }

    public void NotifyCustomState(string mapIndex, string mapItemDefinitionId, string key)
    {
        // Where there is no state, no signal is fired.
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

    protected override void OnEnable()
    {
        Listen<MapLoadingStartedSignal>(Forget);
        Listen<CutscenePlayStartedSignal>(signal => Begin(signal.CutsceneInfo.Name));
    }

    private void Forget()
    {
        // All three are emptied together: a note that outlived the states would write old values
        // into the new island at the next replay.
        _stateDictionary.Clear();
        _changesByScene.Clear();
        _changes = [];
    }

    private void Begin(string scene)
    {
        // A list that belongs to no scene catches what TakeBack writes through AddCustomState.
        // Otherwise, with A played, then B, then A again, taking back A would add notes to the
        // list of B.
        _changes = [];
        // Backwards, because a scene may set one key twice. If it had no state and got a and then
        // b, the notes are null and a: undoing from the end writes a, then removes it. Forwards
        // would leave a behind.
        if (_changesByScene.GetValueOrDefault(scene) is { } former)
            foreach (var change in Enumerable.Reverse(former)) TakeBack(change);
        _changesByScene[scene] = _changes = [];
    }

    private void TakeBack(Change change)
    {
        if (change.Before is { } before) AddCustomState(change.MapIndex, change.Item, change.Key, before, notify: true);
        else
        {
            // Removed before the signal, so a listener that asks for the state finds none.
            RemoveCustomState(change.MapIndex, change.Item, change.Key);
            NotifyCustomState(change.MapIndex, change.Item, change.Key, ""); // no look is called so, so it has its first one
        }
    }

    private sealed record Change(string MapIndex, string Item, string Key, string? Before);
}
