using BrindleCove.Framework.Ui.Locks;
using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Map.Interaction;

namespace BrindleCove.Game.Map.Cameras;

/// <summary>
/// How near the map's camera looks: half the visible height in units. Two fingers or the wheel change it, a little beyond the
/// limits too, from where it springs back. What lies under the pointer stays there.
/// </summary>
public sealed class CameraZoomController : Component, IInterruptible
{
    [Inject] private readonly InputWrapper _inputWrapper = null!;
    [Inject] private readonly SignalBus _signalBus = null!;
    [Inject] private readonly CameraPositionController _positionController = null!;

    private readonly Vector2[] _pinchOriginPositions = new Vector2[2];
    private float _targetZoom;
    private float _destination;
    private float _activeZoomDrag;
    private bool _zoomStarted;
    private Vector2? _pointer;
    private Tweener? _sequence;

    public Camera Cam { get; set; } = null!; // set by whoever builds the scene

    /// <summary>The share of the way covered in a frame, at 60 a second, while the fingers zoom and when it springs back.</summary>
    public float zoomDrag { get; set; } = 0.15f;
    public float zoomHardDrag { get; set; } = 0.15f;

    /// <summary>Seconds of a zoom that was asked for with no time of its own.</summary>
    public float zoomToDuration { get; set; } = 0.5f;

    /// <summary>So far beyond the limits the fingers can pull.</summary>
    public float zoomSoftMargin { get; set; } = 1;

    /// <summary>The nearest view, then the farthest.</summary>
    public Vector2 zoomHardLimits { get; set; } = new(6, 15);

    /// <summary>While it holds a name, fingers don't zoom.</summary>
    public StringLockBin UpdateLockBin { get; } = new();

    /// <summary>While it holds a name, neither fingers nor <see cref="Zoom"/> begin to zoom. Whoever waits for it waits for ever.</summary>
    public StringLockBin GlobalLockBin { get; } = new();

    /// <summary>For makers: what two fingers, or the wheel, are doing in this frame. Empty: nothing.</summary>
    public string PinchPhase { get; private set; } = "";

    public void Stop()
    {
        if (_sequence == null) return;
        _sequence.Kill();
        EndSequence();
    }

    public void SetEnabled(bool enable) => Cam.Enabled = enable;
    public void SetZoomLimits(float min, float max) => zoomHardLimits = new(min, max);

    /// <summary>At once.</summary>
    public void SetNormalizedZoom(float normalizedZoom) => SetZoom(FromNormalized(normalizedZoom));

    /// <summary>The same, also beyond the limits for fingers.</summary>
    public void SetZoom(float zoom)
    {
        Stop();
        SetOrthographicSize(_targetZoom = zoom);
    }

    public void CenterZoom() => SetZoom(GetZoomLimitsAverage());

    public void NormalizedZoom(float normalizedZoom, Action onComplete, float duration = 0, Ease ease = Ease.Linear) =>
        Zoom(FromNormalized(normalizedZoom), onComplete, duration, ease);

    /// <summary>Not while <see cref="GlobalLockBin"/> holds a name: then nobody is called.</summary>
    public void Zoom(float zoom, Action onComplete, float duration, Ease ease = Ease.Linear)
    {
        if (GlobalLockBin.IsLocked()) return;
        Stop();
        _destination = zoom;
        _sequence = Tween.Value(Cam.OrthographicSize, zoom, duration == 0 ? zoomToDuration : duration,
            size => SetOrthographicSize(_targetZoom = size))
            .Eased(ease).On(this).OnComplete(() =>
            {
                EndSequence();
                onComplete();
            });
    }

    /// <summary>Changes it by a factor as the wheel would: not while somebody holds it.</summary>
    public void Push(float factor)
    {
        if (UpdateLockBin.IsLocked() || GlobalLockBin.IsLocked()) return;
        Stop();
        (_targetZoom, _activeZoomDrag, _pointer) = (Math.Clamp(_targetZoom * factor, zoomHardLimits.X, zoomHardLimits.Y), zoomDrag, null);
    }

    public float GetZoom() => Cam.OrthographicSize;

    public float GetZoomLimitsAverage() => (zoomHardLimits.X + zoomHardLimits.Y) / 2;

    /// <param name="zoom">From 0, the nearest view, to 1.</param>
    public float FromNormalized(float zoom) => zoomHardLimits.X + (Math.Clamp(zoom, 0, 1) * (zoomHardLimits.Y - zoomHardLimits.X));

    public float GetNormalizedZoom() => ToNormalized(Cam.OrthographicSize);

    /// <summary>Where somebody lets it zoom to; if nobody does, where it is now, even if it still follows the fingers.</summary>
    public float NormalizedDestination => ToNormalized(_sequence != null ? _destination : Cam.OrthographicSize);

    /// <summary>A wheel that turns over something else than the island doesn't mean it.</summary>
    public void LockInterrupt() => UpdateLockBin.Add(IInterruptible.SCENE_INTERRUPT_LOCK_KEY);
    public void UnlockInterrupt() => UpdateLockBin.Remove(IInterruptible.SCENE_INTERRUPT_LOCK_KEY);

    protected override void OnStart() => (_targetZoom, _activeZoomDrag) = (Cam.OrthographicSize, zoomDrag);

    protected override void OnUpdate()
    {
        PinchPhase = "";
        if (IsTakenOver) Stop();
        if (_sequence != null || GlobalLockBin.IsLocked()) return;
        if (UpdateLockBin.IsLocked())
        {
            Rest();
            return;
        }
        if (!_inputWrapper.IsPinching()) EndPinch();
        else if (_inputWrapper.IsPinchBegan()) StartPinch(); // a notch of the wheel is over two frames later
        else if (!_inputWrapper.IsPinchDragging()) EndPinch();
        else if (_zoomStarted) Pinch();
        else StartPinch();
        var size = Cam.OrthographicSize + ((_targetZoom - Cam.OrthographicSize) * Time.Share(Math.Clamp(_activeZoomDrag, 0, 1)));
        if (size == Cam.OrthographicSize) return;
        var held = _pointer is { } pointer ? Cam.OnGround(pointer) : default;
        SetOrthographicSize(size);
        if (_pointer is { } same) _positionController.Shift(held - Cam.OnGround(same));
    }

    /// <summary>Two fingers can wait until the view has arrived. The wheel would have turned for nothing.</summary>
    private bool IsTakenOver =>
        _sequence != null && !UpdateLockBin.IsLocked() && _inputWrapper.IsWheelTurned() && !_inputWrapper.IsPointerOverUI();

    /// <summary>A long flight may have led beyond the limits, and the player may have stopped it there: it springs back, too.</summary>
    private void EndSequence() => (_sequence, _targetZoom, _activeZoomDrag, _pointer) =
        (null, Math.Clamp(Cam.OrthographicSize, zoomHardLimits.X, zoomHardLimits.Y), zoomHardDrag, null);

    /// <summary>Once it is free it doesn't glide on, but still springs back from where fingers have pulled it.</summary>
    private void Rest()
    {
        EndPinch();
        if (_targetZoom != Cam.OrthographicSize) _targetZoom = Math.Clamp(Cam.OrthographicSize, zoomHardLimits.X, zoomHardLimits.Y);
    }

    private void StartPinch()
    {
        if (_inputWrapper.IsPointerOverUI()) return;
        _inputWrapper.GetPinchPositions().CopyTo(_pinchOriginPositions, 0);
        _pointer = (_pinchOriginPositions[0] + _pinchOriginPositions[1]) / 2;
        if (!_inputWrapper.IsWheel()) _targetZoom = Cam.OrthographicSize; // fingers hold the view, the wheel turns on from where it leads
        (_activeZoomDrag, _zoomStarted) = (zoomDrag, true);
        PinchPhase = "Pinch Began";
        _signalBus.Fire<CameraZoomStartedSignal>();
    }

    private void Pinch()
    {
        PinchPhase = "Pinch Drag";
        var positions = _inputWrapper.GetPinchPositions();
        var way = DistanceBetween(_pinchOriginPositions) - DistanceBetween(positions);
        if (_inputWrapper.IsWheel()) way *= _targetZoom / Cam.OrthographicSize; // however far the view has followed
        _targetZoom = Math.Clamp(_targetZoom + way, zoomHardLimits.X - zoomSoftMargin, zoomHardLimits.Y + zoomSoftMargin);
        positions.CopyTo(_pinchOriginPositions, 0);
    }

    /// <summary>Also when both fingers vanish in one frame: the camera must not stay beyond its limits.</summary>
    private void EndPinch()
    {
        if (!_zoomStarted) return;
        _zoomStarted = false;
        PinchPhase = "Pinch End";
        _targetZoom = Math.Clamp(_targetZoom, zoomHardLimits.X, zoomHardLimits.Y);
        _activeZoomDrag = zoomHardDrag;
    }

    /// <summary>Measured alike however the fingers lie: whoever only turns them zooms nothing.</summary>
    private float DistanceBetween(Vector2[] pixels) =>
        (Cam.ScreenToWorld(pixels[0]) - Cam.ScreenToWorld(pixels[1])).Length() / MathF.Sqrt(2);

    private float ToNormalized(float size)
    {
        var (min, max) = (zoomHardLimits.X, zoomHardLimits.Y);
        return min == max ? 0 : Math.Clamp((size - min) / (max - min), 0, 1);
    }

    private void SetOrthographicSize(float size)
    {
        if (size == 0 || size == Cam.OrthographicSize) return;
        Cam.OrthographicSize = size;
        _signalBus.Fire(new CameraOrthographicSizeChangedSignal(size));
    }
}
