using BrindleCove.Framework.Core.Device;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Arranging;

namespace BrindleCove.Game.Economy.Rewards.Balloon;

/// <summary>On which side of the touched cell the balloon opens.</summary>
public enum BalloonSide
{
    Left = 0,
    Up = 1,
    Right = 2,
    Down = 3,
}

/// <summary>
/// Shows in a balloon what is behind a cell, over everything else. It closes with the next press anywhere, with Escape, when the cell
/// is touched once more, and when the cell moves away or disappears.
/// </summary>
public sealed class InfoBalloonManager : Component
{
    private const float MovementLimit = 20;
    private const int FrameWaitAfterCall = 5;

    private long _frameOfShowCalled;
    private SceneObject? _callerObject;
    private Vector3 _initialPositionOfCaller;
    private Vector3 _fromCaller;

    public InfoBalloon InfoBalloon { get; set; } = null!; // set by the scene

    public bool IsOpen => _callerObject != null;

    /// <summary>Opens where there is room, or closes if it is open for this cell.</summary>
    public void OnClick(RectTransform caller, IReadOnlyList<ExchangeData> rewards)
    {
        Object.SetActive(true); // its canvas fits the window only from here on, and the room depends on that
        var cell = UIUtils.GetWorldRect(caller);
        var side = InfoBalloon.ChooseSide(cell, rewards);
        var place = side switch
        {
            BalloonSide.Left => new Vector2(cell.X, cell.Center.Y),
            BalloonSide.Right => new Vector2(cell.XMax, cell.Center.Y),
            BalloonSide.Up => new Vector2(cell.Center.X, cell.YMax),
            _ => new Vector2(cell.Center.X, cell.Y),
        };
        OnClick(caller.Object, rewards, new(place, 0), side, InfoBalloon.ChooseTail(place, side));
    }

    /// <param name="caller">The touched cell.</param>
    /// <param name="rewards">What is behind it.</param>
    /// <param name="position">Where the tail points, in the world.</param>
    /// <param name="direction">From the cell.</param>
    /// <param name="tailPivot">Where along its edge the balloon has its tail, from 0 to 1.</param>
    public void OnClick(
        SceneObject caller, IReadOnlyList<ExchangeData> rewards, Vector3 position, BalloonSide direction, float tailPivot)
    {
        if (_callerObject == caller) Hide();
        else Show(caller, rewards, position, direction, tailPivot);
    }

    public void Show(SceneObject caller, IReadOnlyList<ExchangeData> rewards, Vector3 position, BalloonSide direction, float tailPivot)
    {
        (_frameOfShowCalled, _callerObject, _initialPositionOfCaller) = (Time.Frame, caller, caller.Transform.Position);
        _fromCaller = position - _initialPositionOfCaller;
        InfoBalloon.Show(rewards, position, direction, tailPivot, () => Object.SetActive(true));
    }

    public void Hide()
    {
        if (_callerObject == null) return;
        _callerObject = null;
        InfoBalloon.Hide(() => Object.SetActive(false));
    }

    protected override void OnLateUpdate()
    {
        if (_callerObject == null) return;
        if (HasLeft(_callerObject) || IsPressedElsewhere() || Input.KeyHeld(Key.Escape)) Hide();
        else InfoBalloon.Transform.Position = _callerObject.Transform.Position + _fromCaller;
    }

    private bool HasLeft(SceneObject caller) =>
        !caller.IsAlive() || !caller.ActiveInHierarchy
            || Vector3.Distance(caller.Transform.Position, _initialPositionOfCaller) > MovementLimit;

    /// <summary>A press on the same cell is left to the cell, which closes the balloon when the finger leaves it.</summary>
    private bool IsPressedElsewhere()
    {
        if (InputHelper.NewTouch is not { } touch || Time.Frame - _frameOfShowCalled <= FrameWaitAfterCall) return false;
        return EventSystem.TopUiAt(touch.Position)?.Transform.IsWithin(_callerObject!.Transform) != true;
    }
}
