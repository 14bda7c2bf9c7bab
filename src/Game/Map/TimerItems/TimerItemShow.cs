/*
 * Runs one short camera trip to a map item and blocks input meanwhile. TryBegin notes the item,
 * sets the locks, starts the delay that will lift them and sends the camera off; callbacks then
 * let it rest and take it back to the cell it came from. End lifts the locks. _shown holds the
 * item from TryBegin to End, so only one show holds them at a time.
 */
using BrindleCove.Game.Expeditions;
using BrindleCove.Game.Hud;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Start.MainScene;

namespace BrindleCove.Game.Map.TimerItems;

/// <summary>The camera looks at something that has just appeared and won't stay long, and comes back.</summary>
public sealed class TimerItemShow
{
    /// <summary>
    /// All five locks share this key, so End must use it for whatever Lock has set.
    /// </summary>
    private const string TIMER_MOVE_KEY = "Timer_Move";
    /// <summary>
    /// Counts from the start of the show, apart from the camera's callbacks.
    /// </summary>
    private const float LockSeconds = 2.7f;
    private const float MoveSeconds = 1.2f;
    private const float LookSeconds = 0.75f;
    private const float Zoom = 0.5f;

    [Inject] private readonly ICameraController _cameraController = null!;
    [Inject] private readonly MainSceneLoader _mainSceneLoader = null!;
    [Inject] private readonly IExpeditionManager _expeditionManager = null!;
    [Inject] private readonly ScreenInteractionHandler _screenInteractionHandler = null!;
    [Inject] private readonly IMapInteractionManager _mapInteractionManager = null!;
    [Inject] private readonly IHudController _hudController = null!;

    private MapItem? _shown;

    /// <summary>Nothing happens while an island is still hidden, or while the camera shows another one.</summary>
    public void TryBegin(MapItem mapItem)
    {
        // A second item is turned away, not queued.
        if (_shown != null || !_mainSceneLoader.IsLoadingComplete() || _expeditionManager.IsChangingExpedition()) return;
        _shown = mapItem;
        Lock();
        Tween.Delay(LockSeconds, () => End(mapItem)).On(mapItem);
        // Read before the camera moves, or the way back would be lost.
        var before = _cameraController.CameraPositionController.GetCellPosition();
        _cameraController.MoveAndNormalizedZoom(mapItem.Definition.Rect.Position, MoveSeconds, Zoom, () =>
            Tween.Delay(LookSeconds, () => _cameraController.MoveAndNormalizedZoom(before, MoveSeconds, Zoom, null)).On(mapItem));
    }

    /// <summary>Everything can be touched again.</summary>
    public void End(MapItem mapItem)
    {
        // A call for another item, or a repeated one after the show has ended, changes nothing.
        if (_shown != mapItem) return;
        _shown = null;
        _cameraController.UnlockMove(TIMER_MOVE_KEY);
        _screenInteractionHandler.LockBin.Remove(TIMER_MOVE_KEY);
        _mapInteractionManager.GetAllMapItemInteractionsLockBin().Remove(TIMER_MOVE_KEY);
        _mapInteractionManager.GetOtherInteractionsLockBin().Remove(TIMER_MOVE_KEY);
        _hudController.RemoveInteractableLockFromAll(TIMER_MOVE_KEY);
    }

    /// <summary>
    /// A lock added here needs its counterpart in End, or it would outlast the show.
    /// </summary>
    private void Lock()
    {
        _cameraController.LockMove(TIMER_MOVE_KEY);
        _screenInteractionHandler.LockBin.Add(TIMER_MOVE_KEY);
        _mapInteractionManager.GetAllMapItemInteractionsLockBin().Add(TIMER_MOVE_KEY);
        _mapInteractionManager.GetOtherInteractionsLockBin().Add(TIMER_MOVE_KEY);
        _hudController.AddInteractableLockToAll(TIMER_MOVE_KEY);
    }
}
