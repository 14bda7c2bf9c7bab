using System.Collections;
using BrindleCove.Framework.Core.State;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Data.Records;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Scene;

namespace BrindleCove.Game.Map.Cameras;

/// <inheritdoc cref="ICameraLastStateManager"/>
public sealed class CameraLastStateManager : Manager, ICameraLastStateManager, IDynamicMapData
{
    public const string WISPDATA_KEYWORD = WispDataConstants.WISPDATA_KEYWORD_CAMERALASTSTATESBYMAP;

    [Inject] private readonly DataManager _dataManager = null!;
    [Inject] private readonly ICameraController _cameraController = null!;
    [Inject] private readonly MapLoadManager _mapLoadManager = null!;
    [Inject] private readonly QuitHelper _quitHelper = null!;

    private readonly MapModelCollection<CameraLastState> _mapModels = new();

    protected override bool IsUseAssetLoader => false;

    public override IReadOnlyList<IService?> GetDependencies() => [_dataManager];

    public void SaveCameraLastState()
    {
        if (_mapLoadManager.GetActiveMapIndex() is not { } mapIndex || !(_cameraController as Component).IsAlive()) return;
        _mapModels.Add(mapIndex, new(
            mapIndex, _cameraController.CameraPositionController.GetCellPosition(), _cameraController.CameraZoomController.GetNormalizedZoom()));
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
        record.CameraLastStatesOfMap.Clear();
        foreach (var (mapIndex, state) in _mapModels.GetAllModels())
        {
            record.CameraLastStatesOfMap[mapIndex] = new()
            {
                MapIndex = mapIndex, X = state.LastPosition.X, Y = state.LastPosition.Y, NormalizedZoom = state.NormalizedZoom,
            };
        }

        _dataManager.SetData(WISPDATA_KEYWORD, record);
    }

    protected override IEnumerator InitializeManager()
    {
        LoadData();
        SetManagerReady();
        _quitHelper.TriggerBeforeQuitActions += SaveCameraLastState;
        yield break;
    }

    protected override void OnApplicationPause(bool paused)
    {
        if (paused) SaveCameraLastState();
    }

    private WispCameraLastStatesByMapData? Record => _dataManager.GetData<WispCameraLastStatesByMapData>(WISPDATA_KEYWORD);
}
