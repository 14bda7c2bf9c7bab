using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Items.Behaviours;

namespace BrindleCove.Game.Map.Interaction.Colliders;

/// <summary>Part of a building that is clicked by itself. Panning or zooming over it is no click, nor is a touch of a window.</summary>
public sealed class ClickableBoxCollider : Component, IPointerDown, IPointerUp, IDrag
{
    private const float CAMERA_MOVE_DURATION_THRESHOLD_TO_CANCEL_CLICK = 0.2f;
    private const float CAMERA_MOVEMENT_THRESHOLD_TO_CANCEL_CLICK = MainMapInteractionManager.CAMERA_MOVEMENT_THRESHOLD;

    [Inject] private readonly ICameraController _cameraController = null!;
    [Inject] private readonly InputWrapper _inputWrapper = null!;
    [Inject] private readonly SettlingMap _settlingMap = null!;
    [Inject] private readonly VanishedBubble _vanishedBubble = null!;
    [Inject] private readonly PopupManager _popupManager = null!;

    private Action? _clickCallback;
    private Func<bool>? _isReady;
    private bool _hearsLateClicks;
    private bool _isHeard;
    private bool _isDraggedAfterMouseDown;
    private bool _isZoomedAfterMouseDown;
    private double _cameraDragStartTime;
    private Vector3 _cameraDragStartPosition;

    /// <inheritdoc cref="MapItemBehaviour.IsReadyForPlayer"/>
    public bool IsReadyForPlayer => _isReady?.Invoke() == true;

    /// <param name="clickCallback">What a click does.</param>
    /// <param name="isReady">See <see cref="IsReadyForPlayer"/>.</param>
    /// <param name="hearsLateClicks">Also those that the <see cref="SettlingMap"/> keeps from everything else.</param>
    public void Init(Action clickCallback, Func<bool>? isReady = null, bool hearsLateClicks = false) =>
        (_clickCallback, _isReady, _hearsLateClicks) = (clickCallback, isReady, hearsLateClicks);

    /// <summary>Whatever lies over it: a window that leaves may hand a click on.</summary>
    public void Click() => _clickCallback?.Invoke();

    public void OnPointerDown(PointerEvent e)
    {
        _isDraggedAfterMouseDown = false;
        _isHeard = _hearsLateClicks || !_settlingMap.IsDeaf;
        if (!_inputWrapper.IsPinching()) _isZoomedAfterMouseDown = false;
    }

    public void OnPointerUp(PointerEvent e)
    {
        if (_isHeard && !e.IsCanceled && !_isZoomedAfterMouseDown && !_vanishedBubble.IsMeant && !IsCovered
            && !InputWrapper.IsPan(e.PressPosition, e.Position) && (!_isDraggedAfterMouseDown || IsCameraNearStart())) Click();
    }

    /// <summary>Or the building on which it hangs would take the press away once the finger moves, which looks like a click.</summary>
    public void OnDrag(PointerEvent e) { }

    protected override void OnEnable()
    {
        Listen<CameraDragStartedWithTouchSignal>(OnCameraDragStarted);
        Listen<CameraZoomStartedSignal>(() => _isZoomedAfterMouseDown = true);
    }

    private bool IsCovered => _inputWrapper.IsPointerOverUI() || _popupManager.IsAnyPopupOpen();
    private Vector3 CameraPosition => _cameraController.CameraPositionController.GetWorldPosition();

    private bool IsCameraNearStart() =>
        (Time.SceneNow - _cameraDragStartTime) / Time.Scale < CAMERA_MOVE_DURATION_THRESHOLD_TO_CANCEL_CLICK
        && Vector3.Distance(_cameraDragStartPosition, CameraPosition) < CAMERA_MOVEMENT_THRESHOLD_TO_CANCEL_CLICK;

    private void OnCameraDragStarted()
    {
        (_cameraDragStartTime, _cameraDragStartPosition) = (Time.SceneNow, CameraPosition);
        _isDraggedAfterMouseDown = true;
    }
}
