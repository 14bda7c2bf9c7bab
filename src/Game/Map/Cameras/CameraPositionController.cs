using BrindleCove.Framework.Content.Configuration;
using BrindleCove.Framework.Ui.Haptics;
using BrindleCove.Framework.Ui.Locks;
using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Hud;
using BrindleCove.Game.Map.Clouds;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Map.Scene;

namespace BrindleCove.Game.Map.Cameras;

/// <summary>
/// Where the map's camera is. The player's finger drags it and lets it glide; others move it, and the finger stops them.
/// </summary>
public sealed class CameraPositionController : Component, IInterruptible
{
    /// <summary>The middle of the screen may lie so far in the fog: a share of the way from there to the edge of the screen.</summary>
    private const float FogShare = 0.15f;

    /// <summary>And so far out on the sea.</summary>
    private const float SeaShare = 0.25f;

    /// <summary>A throw may be long, but it doesn't leap over the fog to the sea behind it.</summary>
    private const float LongestStep = 3;

    /// <summary>
    /// A way up the screen is twice as long on the ground, and the camera's own way up leads only half along the ground: the rest is
    /// height, which is dropped.
    /// </summary>
    private readonly Vector2 _scaleFactor = new(1, 4);

    [Inject] private readonly SignalBus _signalBus = null!;
    [Inject] private readonly InputWrapper _inputWrapper = null!;
    [Inject] private readonly MapLoadManager _mapLoadManager = null!;
    [Inject] private readonly HapticFeedbackManager _hapticFeedbackManager = null!;
    [Inject] private readonly ConfigurationManager _configurationManager = null!;
    [Inject] private readonly ICameraLastStateManager _cameraLastStateManager = null!;
    [Inject] private readonly IHudController _hudController = null!;
    [Inject] private readonly ICloudManager _cloudManager = null!;

    private readonly DragHistory _dragHistory = new();
    private readonly CameraBounds _bounds = new();
    private Vector3 _targetPosition;
    private Vector3 _destination;
    private float _activeMoveDrag;
    private Transform? _transformToFollow;
    private bool _isTouching;
    private bool _isTouchForOthers;
    private bool _isTouchStartedForCameraMove;
    private bool _isTouchDragStartedForCameraMove;
    private Tweener? _sequence;
    private Tweener? _shakeTweener;
    private float _cameraCloserPositionLimit = 1;

    public Camera Cam { get; set; } = null!; // both set by whoever builds the scene
    public Transform TransformToMove { get; set; } = null!;

    /// <summary>The share of the way covered in a frame, at 60 a second, while the finger drags and when the view glides.</summary>
    public float MoveDrag { get; set; } = 0.15f;
    public float InertiaDrag { get; set; } = 0.15f;
    public float InertiaFactor { get; set; } = 1;

    /// <summary>A throw to the side must be at least this long, in units. Up or down the screen a quarter of it is enough.</summary>
    public float InertiaActivation { get; set; } = 5;

    /// <summary>While it holds a name, the player can't move the camera.</summary>
    public StringLockBin UpdateLockBin { get; } = new();

    /// <summary>For makers: what the finger is doing to the view in this frame. Empty: nothing.</summary>
    public string DragPhase { get; private set; } = "";

    /// <summary>It is on its way to a place that somebody has named.</summary>
    public bool IsMovedByOthers => _sequence != null;

    /// <summary>Where somebody moves the view to; if nobody does, what is in the middle now, even if the view still glides.</summary>
    public Vector3 Destination => _sequence != null ? _destination : GetWorldPosition();

    public void Stop()
    {
        _shakeTweener?.Kill();
        KillMove();
        _transformToFollow = null;
        _targetPosition = TransformToMove.Position;
        _isTouchStartedForCameraMove = _isTouchDragStartedForCameraMove = false;
    }

    public void SetEnabled(bool enable) => Cam.Enabled = enable;

    public void SetPosition(Vector2I cell)
    {
        if (_mapLoadManager.GetActiveMap() is { } map) SetPosition(map.MapItemsController.Tilemap.CellToWorld(cell));
    }

    public void SetPosition(Vector3 worldPosition)
    {
        Stop();
        TransformToMove.Position = _targetPosition = worldPosition;
    }

    /// <exception cref="InvalidOperationException">No map is active.</exception>
    public void MoveToCell(Vector2I cell, float duration, Action? onComplete) =>
        MoveToPosition(ActiveMap.MapItemsController.Tilemap.CellToWorld(cell), duration, onComplete);

    /// <inheritdoc cref="MoveToCell"/>
    public void MoveToPosition(Vector3 worldPosition, float duration, Action? onComplete, Ease ease = Ease.Linear)
    {
        Stop();
        _destination = _bounds.GetClampedPosition(worldPosition, ActiveMap.MapDefinitions);
        var move = TransformToMove.MoveTo(_destination, duration).Eased(Ease.OutSine);
        _sequence = Tween.Sequence().Append(move).Eased(ease).On(this).OnComplete(() =>
        {
            _sequence = null;
            Stop();
            onComplete?.Invoke();
        });
    }

    /// <summary>Comes nearer, but keeps its distance. Nothing happens, and nobody is called, if it is near enough.</summary>
    public void GetCloserToPosition(Vector3 worldPosition, float duration, Action? onComplete, Ease ease)
    {
        var way = worldPosition - TransformToMove.Position;
        var (distance, stop) = (way.Length(), _cameraCloserPositionLimit * Cam.OrthographicSize);
        if (distance == 0 || distance < stop) return;
        MoveToPosition(TransformToMove.Position + (way * ((distance - stop) / distance)), duration, onComplete, ease);
    }

    public void StartFollowTransform(Transform target)
    {
        Stop();
        _transformToFollow = target;
        _activeMoveDrag = InertiaDrag;
    }

    /// <summary>Any other way that the view is on goes on.</summary>
    public void StopFollowing()
    {
        if (_transformToFollow != null) Stop();
    }

    /// <summary>What is in the middle of the screen.</summary>
    public Vector3 GetWorldPosition() => TransformToMove.Position;
    public Vector2I GetCellPosition() => new((int)TransformToMove.Position.X, (int)TransformToMove.Position.Z);

    /// <summary>
    /// Calls back once, also if it is stopped. Only the eye trembles, not the place that it looks at: who touches the island meanwhile
    /// keeps their view.
    /// </summary>
    public Tweener Shake(float duration, float strength, Action onComplete)
    {
        _shakeTweener?.Kill();
        _hapticFeedbackManager.PlayFeedback(HapticPreset.Failure);
        _shakeTweener = Cam.Transform.Shake(duration, new(strength, 0, strength)).OnKill(() =>
        {
            _shakeTweener = null;
            onComplete();
        });
        return _shakeTweener;
    }

    /// <summary>Moves the view as a finger would: not while somebody holds it.</summary>
    /// <param name="onScreen">To the right and up, in units.</param>
    public void Push(Vector2 onScreen)
    {
        if (UpdateLockBin.IsLocked() || _mapLoadManager.GetActiveMap() is not { } map) return;
        if (_sequence != null || _transformToFollow != null) Stop();
        var (right, up) = (onScreen.X / MathF.Sqrt(2), onScreen.Y * MathF.Sqrt(2)); // the ground is seen at half its height
        MoveTarget(new(right + up, 0, up - right), map);
        _activeMoveDrag = MoveDrag;
    }

    /// <summary>At once, as far as the island reaches. Not while somebody moves the camera.</summary>
    public void Shift(Vector3 by)
    {
        if (UpdateLockBin.IsLocked() || _sequence != null || _transformToFollow != null || _mapLoadManager.GetActiveMap() is not { } map)
            return;
        var before = TransformToMove.Position;
        TransformToMove.Position = GoTowards(before, before + by, map);
        _targetPosition += TransformToMove.Position - before;
    }

    public void LockInterrupt() => UpdateLockBin.Add(IInterruptible.SCENE_INTERRUPT_LOCK_KEY);
    public void UnlockInterrupt() => UpdateLockBin.Remove(IInterruptible.SCENE_INTERRUPT_LOCK_KEY);

    protected override void OnStart()
    {
        (_targetPosition, _activeMoveDrag) = (TransformToMove.Position, MoveDrag);
        if (_configurationManager.IsReady())
            _cameraCloserPositionLimit = _configurationManager.GetFloatConfiguration("camera.get.closer.distance", 1);
    }

    protected override void OnUpdate()
    {
        DragPhase = "";
        if (UpdateLockBin.IsLocked())
        {
            Rest();
            if (!_transformToFollow.IsAlive()) return; // the locks hold the player's hand, not a scene that leads the view
        }

        if (_mapLoadManager.GetActiveMap() is not { } map) return;
        WatchTouch();
        if (_transformToFollow.IsAlive()) Follow(_transformToFollow!);
        else if (!_inputWrapper.IsSingleTouching()) LetGo(map);
        else if (_isTouchStartedForCameraMove) Drag(map);
        else StartDrag();

        if (_isTouchDragStartedForCameraMove && _sequence != null) Stop();
        if (_sequence != null) return;
        TransformToMove.Position += (_targetPosition - TransformToMove.Position) * Time.Share(Math.Clamp(_activeMoveDrag, 0, 1));
    }

    protected override void OnDestroy()
    {
        if (_cameraLastStateManager.IsReady()) _cameraLastStateManager.SaveCameraLastState();
    }

    private ProcessedMap ActiveMap =>
        _mapLoadManager.GetActiveMap() ?? throw new InvalidOperationException("The camera can't move while no map is active");

    /// <summary>
    /// Whatever the finger had begun is over: once the view is free it neither glides on, nor follows a finger that holds something else.
    /// </summary>
    private void Rest()
    {
        WatchTouch();
        _isTouchStartedForCameraMove = _isTouchDragStartedForCameraMove = false;
        if (_sequence == null) _targetPosition = TransformToMove.Position;
    }

    private void WatchTouch()
    {
        var isTouching = _inputWrapper.IsSingleTouching();
        if (isTouching && (!_isTouching || _inputWrapper.IsTouchBegan()))
        {
            // One finger may follow another without a frame between them.
            _isTouchStartedForCameraMove = _isTouchDragStartedForCameraMove = false;
            _isTouchForOthers = _inputWrapper.IsPointerOverUI() && (UpdateLockBin.IsLocked()
                || (_inputWrapper.GetCurrentSelectedUIObject() is { } selected && _hudController.IsHudElement(selected)));
        }

        if (!isTouching) _isTouchForOthers = false;
        _isTouching = isTouching;
    }

    private void Follow(Transform target)
    {
        _isTouchStartedForCameraMove = _isTouchDragStartedForCameraMove = false;
        _targetPosition = new(target.Position.X, 0, target.Position.Z);
    }

    /// <summary>The finger has left; a quick throw lets the camera glide on.</summary>
    private void LetGo(ProcessedMap map)
    {
        var wasDragging = _isTouchStartedForCameraMove;
        _isTouchStartedForCameraMove = _isTouchDragStartedForCameraMove = false;
        if (!wasDragging) return;
        DragPhase = "Touch Ended";
        _dragHistory.DropOld();
        if (_dragHistory.Count < 2) return;
        var fling = InertiaFactor * (Cam.ScreenToWorld(_dragHistory.Oldest) - Cam.ScreenToWorld(_dragHistory.Newest));
        if (fling.Length() < InertiaActivation) return;
        MoveTarget(fling, map);
        _activeMoveDrag = InertiaDrag;
    }

    private void Drag(ProcessedMap map)
    {
        DragPhase = "TouchDrag";
        var position = _inputWrapper.GetTouchPosition() * _scaleFactor;
        var movement = Cam.ScreenToWorld(_dragHistory.Newest) - Cam.ScreenToWorld(position);
        MoveTarget(movement, map);
        _dragHistory.Add(position);
        _dragHistory.DropOld();
        if (_isTouchDragStartedForCameraMove || movement.LengthSquared() < 1e-10f) return;
        _isTouchDragStartedForCameraMove = true;
        _signalBus.Fire<CameraDragStartedWithTouchSignal>();
    }

    private void StartDrag()
    {
        if (_isTouchForOthers || _inputWrapper.IsPointerOverUI()) return;
        _isTouchStartedForCameraMove = true;
        DragPhase = "Touch Began";
        _dragHistory.Begin(_inputWrapper.GetTouchPosition() * _scaleFactor);
        (_targetPosition, _activeMoveDrag) = (TransformToMove.Position, MoveDrag);
    }

    private void MoveTarget(Vector3 by, ProcessedMap map)
    {
        var steps = Math.Max(1, (int)MathF.Ceiling(by.Length() / LongestStep));
        for (var i = 0; i < steps; i++) _targetPosition = GoTowards(_targetPosition, _targetPosition + (by with { Y = 0 } / steps), map);
    }

    /// <summary>
    /// As far as the player may look. Somewhere in the picture there is always something else than fog and sea, but on the way across a
    /// strip of it.
    /// </summary>
    private Vector3 GoTowards(Vector3 from, Vector3 to, ProcessedMap map)
    {
        var (width, height) = (Screen.Size.X, Screen.Size.Y);
        var reach = Cam.OrthographicSize * MathF.Min(1, width / height);
        var target = _bounds.GetClampedPosition(to, map.MapDefinitions);
        target = CameraBounds.StayBeside(from, target, _cloudManager.OpenAreas, reach * FogShare);
        target = CameraBounds.StayBeside(from, target, _cloudManager.OpenLand, reach * SeaShare);
        return _bounds.GetClampedPosition(target, map.MapDefinitions);
    }

    private void KillMove()
    {
        _sequence?.Kill();
        _sequence = null;
    }
}
