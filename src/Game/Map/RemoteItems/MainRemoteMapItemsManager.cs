/*
 * Moves map items on to their next stage when the other items that serve as their keys are cleared
 * or mended, and keeps this for each map in the save. In play, a finished restoration or removal
 * reaches TryUseKeyAndChangeState, which marks the key as used, advances the items whose keys are
 * complete, sends signals and rebuilds the fog. CheckInitialAlteredMapItem does the catching up
 * when an item is set up. Both work on the same used keys and stages, so whichever comes first
 * settles whether a key is new to the other.
 */
using System.Collections;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Data.Records;
using BrindleCove.Game.Buildings.Restoration;
using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Map.Clearing;
using BrindleCove.Game.Map.Clouds;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Map.Sorting;
using BrindleCove.Game.Map.State;

namespace BrindleCove.Game.Map.RemoteItems;

/// <inheritdoc cref="IRemoteMapItemsManager"/>
public sealed class MainRemoteMapItemsManager
    : SavedByMap<RemoteMapItemsOfMapModel, WispRemoteMapItemsByMapData, WispRemoteMapItemsOfMapData>, IRemoteMapItemsManager,
    IDataResettable
{
    [Inject] private readonly SignalBus _signalBus = null!;
    [Inject] private readonly IRestorationManager _restorationManager = null!;
    [Inject] private readonly MapLoadManager _mapLoadManager = null!;
    [Inject] private readonly MapClearDataManager _mapClearDataManager = null!;
    [Inject] private readonly ICloudManager _cloudManager = null!;
    [Inject] private readonly MapSortingManager _mapSortingManager = null!;

    private RemoteMapItemsCollection _remoteMapItemsCollection = new();

    protected override string Keyword => WispDataConstants.WISPDATA_KEYWORD_REMOTEMAPITEMSBYMAP;

    public override IReadOnlyList<IService?> GetDependencies() =>
        [.. base.GetDependencies(), _restorationManager, _mapLoadManager, _mapClearDataManager];

    public RemoteAlteredMapItemModel? GetAlteredMapItemModel(string mapIndex, MapItemDefinition mapItemDefinition) =>
        Find(mapIndex, mapItemDefinition.Id!);

    public RemoteMapItemInfo? GetRemoteMapItemInfo(string subType) =>
        _remoteMapItemsCollection.RemoteMapItemInfosByType.GetValueOrDefault(subType);
    /// <summary>
    /// An item without a record reads as stage 0, not completed and not used. These questions go
    /// through GetModel and create no record.
    /// </summary>
    public int GetAlteredMapItemStage(string mapIndex, string id) => Find(mapIndex, id)?.Stage ?? 0;
    public bool IsAlteredMapItemCompleted(string mapIndex, string id) => Find(mapIndex, id)?.IsCompleted ?? false;
    public bool IsKeyMapItemUsed(string mapIndex, string id) => GetModel(mapIndex)?.UsedKeyMapItems.Contains(id) ?? false;

    /// <summary>
    /// Raises an item to stage 1 if its keys were used or done before it appeared. Kinds without an
    /// entry in the content table are left alone.
    /// </summary>
    public void CheckInitialAlteredMapItem(MapItem mapItem)
    {
        var definition = mapItem.Definition;
        if (GetRemoteMapItemInfo(definition.ItemSubType) is not { MaxStage: var maxStage }) return;
        // The stage stays as it is, but the model is held against the MaxStage that content gives
        // now, which may complete it.
        if (Find(definition.MapIndex, definition.Id!) is { } model) Reach(model, model.Stage, maxStage, definition.MapIndex);
        if (IsAlteredMapItemCompleted(definition.MapIndex, definition.Id!)) return;

        if (!IsAllKeysUsed(definition)) return;
        model = GetOrCreateMapModel(definition.MapIndex).GetOrCreate(definition.Id!);
        // A floor and not a step: stage 0 becomes 1 and stage 2 stays 2, so repeated checks don't
        // push the item further.
        Reach(model, Math.Max(1, model.Stage), maxStage, definition.MapIndex);
        // Short of the last stage the fog has no reason to change.
        if (model.IsCompleted) StartRoutine(OpenFog(definition.MapIndex));
    }

    protected override Dictionary<string, WispRemoteMapItemsOfMapData> MapsIn(WispRemoteMapItemsByMapData record) =>
        record.RemoteMapItemsOfMap;
    protected override RemoteMapItemsOfMapModel Read(string mapIndex, WispRemoteMapItemsOfMapData saved) =>
        RemoteMapItemsOfMapModel.FromWispData(mapIndex, saved);
    protected override WispRemoteMapItemsOfMapData? Write(RemoteMapItemsOfMapModel model) => model.IsEmpty ? null : model.ToWispData();

    protected override IEnumerator PreloadAssets() =>
        ReadTable<RemoteMapItemsCollection>(collection => _remoteMapItemsCollection = collection);

    protected override IEnumerator InitializeManager()
    {
        Listen<RestorationFinishedSignal>(signal => TryUseKeyAndChangeState(signal.MapItemDefinition));
        Listen<MapItemRemoveProcessEndedSignal>(signal =>
        {
            // A removal that leaves part of the item standing doesn't use the key.
            if (signal.IsCompletelyRemoved) TryUseKeyAndChangeState(signal.MapItem.Definition);
        });
        Listen<PlayButtonClickedSignal>(FixCloudsAtFirst);
        // This method is no iterator itself, so the listeners are in place as soon as it is
        // called, before the first step of the base runs.
        return base.InitializeManager();
    }

    private MapDefinitions? ActiveMap => _mapLoadManager.GetActiveMap()?.MapDefinitions;

    private RemoteAlteredMapItemModel? Find(string mapIndex, string id) => GetModel(mapIndex)?.AlteredMapItems.GetValueOrDefault(id);

    /// <summary>
    /// Takes the stage to be reached, not a step. No AlteredMapItemStateChangedSignal is sent,
    /// because the item reads its stage after this check and shows it then.
    /// </summary>
    private void Reach(RemoteAlteredMapItemModel model, int stage, int maxStage, string mapIndex)
    {
        model.Reach(stage, maxStage);
        Save();
        if (model.Stage >= maxStage) _signalBus.Fire(new AlteredMapItemCompletedSignal(mapIndex));
    }

    private void TryUseKeyAndChangeState(MapItemDefinition key)
    {
        // Keys are looked up in the active map's definitions, so one from another map is ignored.
        if (ActiveMap is not { } map || map.Index != key.MapIndex) return;
        // The table leads from an altered item to its keys, so it is searched backwards here: one
        // key may serve several items.
        var altered = map.RemoteSwitchMapItems.Where(item => item.Value.Contains(key.Id!))
            .Select(item => map.MapItemDefinitionsById[item.Key]).ToList();
        if (altered.Count == 0) return;
        // Something that came out of the fog while somebody was at the key has opened by itself. The rest still waits for it.
        if (!UseKeyMapItem(key)) altered.RemoveAll(item => GetAlteredMapItemStage(map.Index, item.Id!) > 0);
        // With keys A and B, finishing A gives one of two and nothing moves; finishing B gives two
        // of two, and the item goes from stage 0 to 1.
        foreach (var item in altered.Where(IsAllKeysUsed)) ChangeStateOfAlteredMapItem(item);
        // Needed even if no item moved on, since the key itself has been marked as used.
        Save();
    }

    private bool UseKeyMapItem(MapItemDefinition key)
    {
        // Add tells whether the key is new. False means it was counted before, perhaps by
        // CheckUsedKeyMapItems.
        if (GetOrCreateMapModel(key.MapIndex).UsedKeyMapItems.Add(key.Id!)) return true;
        Warn("Key Map Item used before!", "KeyMapItem", key);
        return false;
    }

    /// <summary>Never of something without keys.</summary>
    private bool IsAllKeysUsed(MapItemDefinition altered) =>
        ActiveMap?.RemoteSwitchMapItems.GetValueOrDefault(altered.Id!) is { Count: > 0 } keys
        && CheckUsedKeyMapItems(altered.MapIndex, keys) == keys.Count;

    /// <summary>How many of these are used. Those that were cleared or mended before anybody asked count from now on.</summary>
    private int CheckUsedKeyMapItems(string mapIndex, List<string> remoteSwitchMapItemIds)
    {
        var count = 0;
        foreach (var id in remoteSwitchMapItemIds)
        {
            // An id that the map doesn't define is never counted. With three keys of which one is
            // unknown, the count stops at two and the item stays shut.
            if (!ActiveMap!.MapItemDefinitionsById.TryGetValue(id, out var key)) continue;
            if (!IsKeyMapItemUsed(mapIndex, id) && !IsDone(key)) continue;
            // For a key that was already used this changes nothing; one that was only done becomes
            // used here, so asking also writes to the model.
            GetOrCreateMapModel(mapIndex).UsedKeyMapItems.Add(id);
            count++;
        }

        return count;
    }

    /// <summary>
    /// A building counts once its restoration is finished. For anything else, and for a building as
    /// well, a cleared cell at the rect's position is enough.
    /// </summary>
    private bool IsDone(MapItemDefinition key) =>
        (key.ItemType.IsRestorableBuilding() && _restorationManager.IsRestorationFinished(key))
            || _mapClearDataManager.IsPositionCleared(key.MapIndex, key.Rect.Position);

    /// <summary>
    /// Goes one stage further at each call, unlike the check at set-up. The caller saves, once for
    /// all items.
    /// </summary>
    private void ChangeStateOfAlteredMapItem(MapItemDefinition altered)
    {
        var model = GetOrCreateMapModel(altered.MapIndex).GetOrCreate(altered.Id!);
        if (model.IsCompleted)
        {
            Warn("Altered Map Item is already completed!", "AlterMapItem", altered);
            return;
        }

        if (GetRemoteMapItemInfo(altered.ItemSubType) is not { } info) return;
        model.Reach(model.Stage + 1, info.MaxStage);
        // Sent after the stage has changed, because listeners ask the manager for the stage while
        // they handle it.
        _signalBus.Fire(new AlteredMapItemStateChangedSignal(altered.MapIndex, altered.Id!));
        if (model.IsCompleted) _signalBus.Fire(new AlteredMapItemCompletedSignal(altered.MapIndex));
        _cloudManager.BuildCloudPositions(asyncWaitNavigationCalculations: false);
        // Sorting waits in the callback until the cloud components have been refreshed.
        _cloudManager.RefreshComponentsAsync(() => _mapSortingManager.RefreshSortings());
    }

    /// <summary>
    /// It came out of the fog while somebody was still at work on its last key, which counts as used since then: nobody else opens the fog
    /// behind it when they have finished. Or the game was closed meanwhile, and this start finds it open.
    /// </summary>
    private IEnumerator OpenFog(string mapIndex)
    {
        yield return null; // by then everything else that is to stand there does
        // The player may have left for another map during that frame, and its fog is not the one
        // meant.
        if (ActiveMap?.Index != mapIndex) yield break;
        _cloudManager.BuildCloudPositions(asyncWaitNavigationCalculations: true);
        _cloudManager.RefreshComponentsAsync(() => _mapSortingManager.RefreshSortings());
    }

    /// <summary>
    /// One more look before the player sees the island, to be sure. The fog should be right by then: what the save knows as open was known
    /// when it was built, and <see cref="OpenFog"/> follows for the rest.
    /// </summary>
    private void FixCloudsAtFirst()
    {
        // Without a map, or on one where no item depends on keys, there is nothing to look at
        // again.
        if (ActiveMap is not { RemoteSwitchMapItems.Count: > 0 }) return;
        _cloudManager.BuildCloudPositions(asyncWaitNavigationCalculations: false);
        _cloudManager.RefreshComponents();
    }

    private static void Warn(string message, string name, MapItemDefinition item) => LogManager.sendLogWarningEvent(
        message, LogPriority.NORMAL, nameof(MainRemoteMapItemsManager), extra: new Dictionary<string, object?> { [name] = item.Id });
}
