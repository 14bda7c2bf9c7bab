/*
 * Keeps a camera view for each map and refreshes the active map's before saving. Two signals note
 * in _seenMapIndex which map has come into sight, and Remember stores a view only while that is
 * also the active map. SaveData calls Remember before the base saves; the start of an expedition
 * change calls it too, then clears the mark.
 */
using System.Collections;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Data.Records;
using BrindleCove.Framework.Ui.Quitting;
using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Scene;

namespace BrindleCove.Game.Map.Cameras;

/// <inheritdoc cref="ICameraLastStateManager"/>
public sealed class CameraLastStateManager
    : SavedByMap<CameraLastState, WispCameraLastStatesByMapData, WispCameraLastStateData>, ICameraLastStateManager
{
    [Inject] private readonly ICameraController _cameraController = null!;
    [Inject] private readonly MapLoadManager _mapLoadManager = null!;
    [Inject] private readonly QuitHelper _quitHelper = null!;

    private string? _seenMapIndex;

    /// <summary>
    /// Stored in place of the camera's own view while its MapIndex is that of the active map;
    /// otherwise Remember ignores it.
    /// </summary>
    public CameraLastState? ViewBehindPicture { get; set; }
    protected override bool IsUseAssetLoader => false;
    protected override string Keyword => WispDataConstants.WISPDATA_KEYWORD_CAMERALASTSTATESBYMAP;

    public void SaveCameraLastState() => Save();

    public CameraLastState? GetCameraLastState(string mapIndex) => GetModel(mapIndex);

    public override void SaveData(bool isImmediate)
    {
        Remember();
        base.SaveData(isImmediate);
    }

    protected override Dictionary<string, WispCameraLastStateData> MapsIn(WispCameraLastStatesByMapData record) =>
        record.CameraLastStatesOfMap;

    protected override CameraLastState Read(string mapIndex, WispCameraLastStateData saved) =>
        new(mapIndex, new(saved.X, saved.Y), saved.NormalizedZoom);

    protected override WispCameraLastStateData Write(CameraLastState model) => new()
    {
        MapIndex = model.MapIndex,
        X = model.LastPosition.X,
        Y = model.LastPosition.Y,
        NormalizedZoom = model.NormalizedZoom,
    };

    /// <summary>
    /// No iterator itself: the handlers are attached as soon as it is called, before the routine it
    /// returns is stepped.
    /// </summary>
    protected override IEnumerator InitializeManager()
    {
        _quitHelper.TriggerBeforeQuitActions += SaveCameraLastState;
        Listen<MainSceneVisibleSignal>(OnMainSceneVisible);
        Listen<ExpeditionVisibleSignal>(OnExpeditionVisible);
        Listen<ExpeditionChangeStartedSignal>(OnExpeditionChangeStarted);
        return base.InitializeManager();
    }

    private void OnMainSceneVisible(MainSceneVisibleSignal signal) => _seenMapIndex = signal.VisibleMapIndex;
    private void OnExpeditionVisible(ExpeditionVisibleSignal signal) => _seenMapIndex = signal.LoadedMapIndex;

    /// <summary>From now on the camera goes to the ship, and the player wants to come back to what they looked at.</summary>
    private void OnExpeditionChangeStarted()
    {
        Remember();
        // Only after Remember, which needs the mark. Saves during the change then match no map and
        // can't overwrite the view just noted.
        _seenMapIndex = null;
    }

    private void Remember()
    {
        // While an island is being loaded, the camera isn't there yet.
        if (_mapLoadManager.GetActiveMapIndex() is not { } mapIndex || mapIndex != _seenMapIndex
            || !(_cameraController as Component).IsAlive()) return;
        var (place, zoom) = _cameraController.OwnView;
        // Ground X and Z become the cell's X and Y. The casts cut towards zero: 12.9 gives 12, and
        // -0.5 gives 0.
        SetModel(mapIndex, ViewBehindPicture is { } view && view.MapIndex == mapIndex
            ? view
            : new(mapIndex, new((int)place.X, (int)place.Z), zoom));
    }
}
