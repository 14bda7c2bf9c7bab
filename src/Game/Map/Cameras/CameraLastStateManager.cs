using System.Collections;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Data.Records;
using BrindleCove.Framework.Ui.Quitting;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Moments;

namespace BrindleCove.Game.Map.Cameras;

/// <inheritdoc cref="ICameraLastStateManager"/>
public sealed class CameraLastStateManager : Manager, ICameraLastStateManager, IDynamicMapData
{
    public const string WISPDATA_KEYWORD = WispDataConstants.WISPDATA_KEYWORD_CAMERALASTSTATESBYMAP;

    [Inject] private readonly DataManager _dataManager = null!;
    [Inject] private readonly ICameraController _cameraController = null!;
    [Inject] private readonly MapLoadManager _mapLoadManager = null!;
    [Inject] private readonly QuitHelper _quitHelper = null!;
    [Inject] private readonly SignalBus _signalBus = null!;

    private readonly MapModelCollection<CameraLastState> _mapModels = new();
    private string? _seenMapIndex;

    protected override bool IsUseAssetLoader => false;

    public override IReadOnlyList<IService?> GetDependencies() => [_dataManager];

    public void SaveCameraLastState()
    {
        Remember();
        Save();
    }

    public CameraLastState? GetCameraLastState(string mapIndex) => _mapModels.GetModel(mapIndex);

    public void InitMapData(string mapIndex) { }

    public bool RemoveMapData(string mapIndex)
    {
        var isRemoved = _mapModels.Remove(mapIndex);
        if (isRemoved) Save();
        return isRemoved;
    }

    public override void LoadData()
    {
        if (Record is not { CameraLastStatesOfMap.Count: > 0 } record) return;
        _mapModels.Clear();
        foreach (var saved in record.CameraLastStatesOfMap.Values)
            _mapModels.Add(saved.MapIndex ?? "", new(saved.MapIndex ?? "", new(saved.X, saved.Y), saved.NormalizedZoom));
    }

    public override void SaveData(bool isImmediate)
    {
        if (Record is not { } record) return;

        // While an island is being loaded, the camera isn't there yet.
        if (_seenMapIndex == _mapLoadManager.GetActiveMapIndex()) Remember();
        record.CameraLastStatesOfMap.Clear();
        foreach (var (mapIndex, state) in _mapModels.GetAllModels())
        {
            record.CameraLastStatesOfMap[mapIndex] = new()
            {
                MapIndex = mapIndex,
                X = state.LastPosition.X,
                Y = state.LastPosition.Y,
                NormalizedZoom = state.NormalizedZoom,
            };
        }

        _dataManager.SetData(WISPDATA_KEYWORD, record);
    }

    public override void Dispose()
    {
        _signalBus.TryUnsubscribe<MainSceneVisibleSignal>(OnMainSceneVisible);
        _signalBus.TryUnsubscribe<ExpeditionVisibleSignal>(OnExpeditionVisible);
        base.Dispose();
    }

    protected override IEnumerator InitializeManager()
    {
        LoadData();
        SetManagerReady();
        _quitHelper.TriggerBeforeQuitActions += SaveCameraLastState;
        _signalBus.Subscribe<MainSceneVisibleSignal>(OnMainSceneVisible);
        _signalBus.Subscribe<ExpeditionVisibleSignal>(OnExpeditionVisible);
        yield break;
    }

    private void OnMainSceneVisible(MainSceneVisibleSignal signal) => _seenMapIndex = signal.VisibleMapIndex;
    private void OnExpeditionVisible(ExpeditionVisibleSignal signal) => _seenMapIndex = signal.LoadedMapIndex;

    private void Remember()
    {
        if (_mapLoadManager.GetActiveMapIndex() is not { } mapIndex || !(_cameraController as Component).IsAlive()) return;
        _mapModels.Add(mapIndex, new(
            mapIndex, _cameraController.CameraPositionController.GetCellPosition(), _cameraController.CameraZoomController.GetNormalizedZoom()));
    }

    private WispCameraLastStatesByMapData? Record => _dataManager.GetData<WispCameraLastStatesByMapData>(WISPDATA_KEYWORD);
}
