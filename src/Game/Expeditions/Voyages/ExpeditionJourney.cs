using System.Collections;
using BrindleCove.Framework.Content.Bundles;
using BrindleCove.Framework.Program.Device;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Common.Merge;
using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Characters;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Story.Guides;

namespace BrindleCove.Game.Expeditions.Voyages;

/// <summary>The way from one map to another, behind a loading screen. One journey at a time; the next one waits.</summary>
public sealed class ExpeditionJourney
{
    /// <summary>The island needn't be seen longer than the fog takes to close.</summary>
    private const float FreezeSeconds = TransitionScreen.FadeSeconds;
    private const float UnfreezeSeconds = 0.1f;

    [Inject] private readonly SignalBus _signalBus = null!;
    [Inject] private readonly ExpeditionProgress _progress = null!;
    [Inject] private readonly ExpeditionArrival _arrival = null!;
    [Inject] private readonly JourneyLocks _locks = null!;
    [Inject] private readonly TransitionUI _transitionUI = null!;
    [Inject] private readonly MapLoadManager _mapLoadManager = null!;
    [Inject] private readonly MapInfoManager _mapInfoManager = null!;
    [Inject] private readonly ICharacterManager _characterManager = null!;
    [Inject] private readonly ICameraFreezer _cameraFreezer = null!;
    [Inject] private readonly ICameraLastStateManager _cameraLastStateManager = null!;
    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly TaskNotifyService _taskNotifyService = null!;
    [Inject] private readonly AssetBundleManager _assetBundleManager = null!;
    [Inject] private readonly APTunerManager _tunerManager = null!;
    [Inject(Optional = true)] private readonly IGuidePreSelection? _guide = null;
    [Inject(Optional = true)] private readonly IMergeLaunchManager? _mergeTable = null;
    [Inject(Optional = true)] private readonly ShipInSight? _ship = null;

    private Routine? _cover;
    private bool _isChangingExpedition;

    public bool IsChangingExpedition => _isChangingExpedition;

    /// <param name="mapIndex">Where to.</param>
    /// <param name="onExpeditionChanged">Told the map on which the player stands in the end.</param>
    public IEnumerator ChangeExpedition(string mapIndex, Action<string>? onExpeditionChanged)
    {
        while (_isChangingExpedition) yield return null;
        _isChangingExpedition = true;
        try
        {
            _locks.HoldPopups();
            while (!_tunerManager.IsReady()) yield return null;
            yield return GetUpFromTable();
            if (_mapLoadManager.GetActiveMapIndex() == mapIndex) WarnOfSameMap(mapIndex);
            else yield return ChangeExpedition(_mapLoadManager.GetActiveMapIndex() ?? "", mapIndex);
        }
        finally
        {
            _locks.ReleasePopups();
            _isChangingExpedition = false;
        }

        onExpeditionChanged?.Invoke(_mapLoadManager.GetActiveMapIndex()!);
    }

    private IEnumerator ChangeExpedition(string unloaded, string target)
    {
        var (journey, all) = (_tunerManager.StartRecordingLoadingEvent(), _tunerManager.StartRecordingLoadingGroup());
        try
        {
            var before = _progress.Remember(target);
            yield return Leave(unloaded, target);
            if (_mapLoadManager.GetActiveMapIndex() != target) _progress.TakeBack(before);
            yield return Arrive(unloaded);
        }
        finally
        {
            // Nothing may stay locked, however the journey ended.
            _locks.ReleaseAll();
            _tunerManager.StopRecordingLoadingEvent(journey);
            _tunerManager.StopRecordingLoadingGroup(all);
        }

        var loaded = _mapLoadManager.GetActiveMapIndex()!;
        var isFromHint = _guide?.GetPreSelectMapIndex() == loaded;
        _signalBus.Fire(new ExpeditionVisibleSignal(unloaded, loaded, isFromHint));
        _arrival.WatchSpawn();
    }

    /// <summary>It would stay before the new island.</summary>
    private IEnumerator GetUpFromTable()
    {
        while (_mergeTable is { IsAway: true } table)
        {
            table.HideMerge(ignoreSave: false); // nothing happens before it has opened
            yield return null;
        }
    }

    /// <summary>Covers the screen and puts the new map in the place of the old one.</summary>
    private IEnumerator Leave(string unloaded, string target)
    {
        _progress.SetPlayingState(target);
        SetPreviousMapState(target);
        _locks.HoldPlayer();
        _signalBus.Fire(new ExpeditionChangeStartedSignal(unloaded, target));
        _cameraLastStateManager.SaveCameraLastState();
        _popupManager.HideActivePopups();
        if (_ship != null)
        {
            // What is only seen must not keep the player from travelling.
            yield return Attempt.Run(_ship.SailAway(TakeOnBoard),
                error => Log("The ship didn't sail", nameof(Leave), error));
        }

        var freeze = _cameraFreezer.AddLock(ExpeditionKeys.ChangeLock, FreezeSeconds, forceDuration: true);
        _cover = _transitionUI.StartRoutine(_transitionUI.Show());
        _transitionUI.SetProgress(0.4f);
        while (!freeze.IsCompleted) yield return null;

        _characterManager.DespawnAllCharacters();
        yield return _mapLoadManager.ChangeMap(target);
        _transitionUI.SetProgress(0.75f);
    }

    /// <summary>The others stay ashore, as long as one sees them.</summary>
    private void TakeOnBoard()
    {
        foreach (var name in ICharacterManager.MainCharacterList)
            if (_characterManager.GetCharacterController(name) is { } character) _characterManager.DespawnCharacter(character.GetModel());
    }

    /// <summary>Lets people and camera take their places and uncovers the screen. A map that couldn't be loaded has led home.</summary>
    private IEnumerator Arrive(string unloaded)
    {
        var loaded = _mapLoadManager.GetActiveMapIndex()!;
        _progress.SetPlayingState(loaded);
        // Whatever goes wrong on the island, nobody stays in the fog, and all that is shown knows where they are.
        yield return Attempt.Run(_arrival.SpawnCharacters(loaded), error => Log("Not everybody has arrived", nameof(Arrive), error));
        yield return Attempt.Run(Announce(unloaded, loaded), error => Log("Not all was told of an arrival", nameof(Arrive), error));
        while (_cover is { IsRunning: true }) yield return null;

        _cameraFreezer.RemoveLock(ExpeditionKeys.ChangeLock, UnfreezeSeconds).Forget();
        App.CollectGarbage(); // nobody sees a pause behind the loading screen
        yield return Attempt.Run(PrepareView(loaded), error => Log("The view of an island isn't ready", nameof(Arrive), error));
        yield return _transitionUI.Hide();
    }

    private IEnumerator PrepareView(string loaded)
    {
        _arrival.SetCamera(loaded);
        yield return PicturesInView.Wait();
        _ship?.ComeIn();
    }

    private IEnumerator Announce(string unloaded, string loaded)
    {
        _transitionUI.SetProgress(1);
        _signalBus.Fire(new ExpeditionChangedSignal(unloaded, loaded));
        yield return null;

        // This arrival is meant to be reported twice: the task's own handler has done so when the map was loaded.
        var parameters = KeyValueParameters.Of((TaskParameterConstants.MAP_INDEX, loaded));
        _taskNotifyService.NotifyProgress(TaskType.GoToExpedition, parameters, 1, QuestNotifyStrategy.Adding);
        _assetBundleManager.UnloadUnusedAssetBundles();
    }

    /// <summary>Who sails on has done with the island before.</summary>
    private void SetPreviousMapState(string mapIndex)
    {
        if (MapTypeHelper.IsBaseMap(mapIndex) || MapTypeHelper.IsEventMap(mapIndex)) return;
        if (_mapInfoManager.FindMapInfoBefore(mapIndex) is { } previous) _progress.Complete(previous.TemplateName, informPlayer: true);
    }

    private static void Log(string message, string method, Exception error) =>
        LogManager.sendLogErrorEvent(message, LogPriority.NORMAL, nameof(ExpeditionJourney), method, error.GetExtra());

    private static void WarnOfSameMap(string mapIndex) => LogManager.sendLogWarningEvent(
        "Active map is trying to be loaded again!", LogPriority.NORMAL, nameof(MainExpeditionManager), nameof(ChangeExpedition),
        new Dictionary<string, object?> { ["MapIndex"] = mapIndex });
}
