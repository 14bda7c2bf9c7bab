using BrindleCove.Game.Map.Cameras;

namespace BrindleCove.Game.Map.Interaction;

/// <summary>
/// The touch that lasts or just ends, wherever it began: is it a click on what lies there? Whoever drags the island has clicked nothing,
/// though it may be back where it was; nor has whoever zooms, whichever finger leaves first, or loses the window. And some clicks are meant
/// for what has just gone.
/// </summary>
public sealed class MapTouch : IInitializable
{
    [Inject] private readonly InputWrapper _inputWrapper = null!;
    [Inject] private readonly ICameraController _cameraController = null!;
    [Inject] private readonly SettlingMap _settlingMap = null!;
    [Inject] private readonly VanishedBubble _vanishedBubble = null!;
    [Inject] private readonly SignalBus _signalBus = null!;

    private Vector2 _start;
    private Vector3? _inputStartPoisiton; // of the camera. None: this finger hasn't moved it
    private bool _isClick;
    private bool _isLate;

    /// <summary>The finger has been too far away for a click, even if the island can't go there.</summary>
    public bool IsPan { get; private set; }

    /// <summary>As far as one can say by now.</summary>
    /// <param name="evenIfLate">Also one that the <see cref="SettlingMap"/> keeps from everything else.</param>
    public bool IsClick(bool evenIfLate = false) => _isClick && (evenIfLate || !_isLate);

    public void Initialize()
    {
        _signalBus.Subscribe<AnyScreenInteractionStartedSignal>(Follow);
        _signalBus.Subscribe<CameraDragStartedWithTouchSignal>(() => _inputStartPoisiton = CameraPosition);
    }

    private Vector3 CameraPosition => _cameraController.CameraPositionController.GetWorldPosition();

    /// <summary>By this finger: a camera that goes somewhere by itself spoils no click.</summary>
    private bool IsCameraMoved => _inputStartPoisiton is { } start
        && Vector3.Distance(start, CameraPosition) > MainMapInteractionManager.CAMERA_MOVEMENT_THRESHOLD;

    private void Follow(AnyScreenInteractionStartedSignal signal)
    {
        if (_inputWrapper.IsTouchBegan())
        {
            (_start, _inputStartPoisiton, IsPan) = (signal.TouchedPos, null, false);
            (_isClick, _isLate) = (!_vanishedBubble.IsMeant, _settlingMap.IsDeaf);
        }

        IsPan |= _inputWrapper.HasMovedFrom(_start);
        _isClick &= _inputWrapper.IsClickAt(_start) && !IsCameraMoved;
    }
}
