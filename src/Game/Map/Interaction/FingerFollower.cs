using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Cells;
using BrindleCove.Game.Map.Scene;

namespace BrindleCove.Game.Map.Interaction;

/// <summary>
/// Something that looks for its place on the map. It goes with the finger that holds it, cell by cell, while the map stands still,
/// and comes to where the ground is tapped.
/// </summary>
/// <param name="lockName">Under this name it holds the camera.</param>
public abstract class FingerFollower(string lockName) : Component, IPointerDown
{
    [Inject] private readonly ICameraController _cameraController = null!;
    [Inject] private readonly MapLoadManager _mapLoadManager = null!;
    [Inject] private readonly InputWrapper _inputWrapper = null!;

    private Vector2I _cellPosition;

    /// <summary>From the finger to the middle of the cell: it stays in the hand as it was taken up.</summary>
    private Vector3 _grip;

    /// <summary>The finger holds it.</summary>
    public bool IsDragged { get; private set; }

    public Vector2I GetPosition() => _cellPosition;

    public virtual void SetPosition(Vector2I cell) => _cellPosition = cell;

    /// <summary>Goes to the cell under the finger.</summary>
    public void SetDrag()
    {
        if (_mapLoadManager.GetActiveMap() is not { } map) return;
        var cell = FindPlace(map.MapItemsController.Tilemap.WorldToCell(GroundUnderFinger + _grip), map.MapDefinitions.MapRect);
        if (cell != _cellPosition) SetPosition(cell);
    }

    public void OnPointerDown(PointerEvent e) => TakeUp();

    /// <summary>It goes with the finger that is down, and stays in the hand as it lies there.</summary>
    public void TakeUp()
    {
        if (_inputWrapper.IsSingleTouching()) BeginDrag(CellPlaces.CenterOf(_cellPosition) - GroundUnderFinger);
    }

    /// <summary>It jumps to the finger that is down, and goes with it.</summary>
    public void TakeInHand()
    {
        if (_inputWrapper.IsSingleTouching()) BeginDrag(default);
    }

    protected override void OnEnable() => Listen<GroundTouchSuccessSignal>(OnGroundTouch);

    protected override void OnDisable() => EndDrag();

    protected override void OnUpdate()
    {
        if (!IsDragged) return;
        if (!_inputWrapper.IsSingleTouching() || _inputWrapper.IsTouchEnded()) EndDrag();
        else SetDrag();
    }

    protected virtual void BeginDrag(Vector3 grip)
    {
        (IsDragged, _grip) = (true, grip);
        _cameraController.LockMove(lockName);
    }

    /// <summary>Where it goes if the finger wants it on that cell.</summary>
    protected virtual Vector2I FindPlace(Vector2I wanted, RectI map) => wanted;

    private Vector3 GroundUnderFinger => _cameraController.GetCamera().OnGround(_inputWrapper.GetTouchPosition());

    private void OnGroundTouch()
    {
        _grip = default;
        SetDrag();
    }

    private void EndDrag()
    {
        if (!IsDragged) return;
        IsDragged = false;
        _cameraController.UnlockMove(lockName);
    }
}
