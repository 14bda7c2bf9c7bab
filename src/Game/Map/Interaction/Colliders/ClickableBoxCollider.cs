using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Items.Behaviours;

namespace BrindleCove.Game.Map.Interaction.Colliders;

/// <summary>Part of a building that is clicked by itself. Panning or zooming over it is no click, nor is a touch of a window.</summary>
public sealed class ClickableBoxCollider : Component, IPointerDown, IPointerUp, IDrag
{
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
    private bool _isPannedAfterMouseDown;
    private bool _isZoomedAfterMouseDown;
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
        _isDraggedAfterMouseDown = _isPannedAfterMouseDown = false;
        _isHeard = _hearsLateClicks || !_settlingMap.IsDeaf;
        if (!_inputWrapper.IsPinching()) _isZoomedAfterMouseDown = false;
    }

    public void OnPointerUp(PointerEvent e)
    {
        OnDrag(e); // a quick finger is up again before it reports a drag
        if (_isHeard && !e.IsCanceled && !_isZoomedAfterMouseDown && !_vanishedBubble.IsMeant && !IsCovered
            && !_isPannedAfterMouseDown && (!_isDraggedAfterMouseDown || IsCameraNearStart)) Click();
    }

    /// <summary>
    /// Whoever drags the island there and back has clicked nothing. And if this heard no drags, the building on which it hangs would take
    /// the press away once the finger moves, which looks like a click.
    /// </summary>
    public void OnDrag(PointerEvent e) => _isPannedAfterMouseDown |= InputWrapper.IsPan(e.PressPosition, e.Position);

    protected override void OnEnable()
    {
        Listen<CameraDragStartedWithTouchSignal>(OnCameraDragStarted);
        Listen<CameraZoomStartedSignal>(() => _isZoomedAfterMouseDown = true);
    }

    private bool IsCovered => _inputWrapper.IsPointerOverUI() || _popupManager.IsAnyPopupOpen();
    private Vector3 CameraPosition => _cameraController.CameraPositionController.GetWorldPosition();

    private bool IsCameraNearStart =>
        Vector3.Distance(_cameraDragStartPosition, CameraPosition) < CAMERA_MOVEMENT_THRESHOLD_TO_CANCEL_CLICK;

    private void OnCameraDragStarted() => (_isDraggedAfterMouseDown, _cameraDragStartPosition) = (true, CameraPosition);
}
