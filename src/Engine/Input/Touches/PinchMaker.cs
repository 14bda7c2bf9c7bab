using System.Numerics;
using BrindleCove.Engine.Hosting;

namespace BrindleCove.Engine.Input.Touches;

/// <summary>
/// Makes two fingers of the wheel or of a pinch on a trackpad, left and right of the pointer, so that the game has to
/// know one kind of zoom only.
/// </summary>
internal sealed class PinchMaker
{
    public const int FirstId = 1000;
    private const float StartDistance = 0.4f; // shares of the screen's height, as all of these
    private const float FarDistance = 2; // for a wheel that brings them together: there must be way enough for a long turn
    private const float NotchDistance = 0.1f;
    private const float LeastDistance = 0.05f;

    private Vector2 _middle;
    private float _distance;
    private float _wantedDistance;
    private Stage _stage;
    private bool _isHeld;
    private bool _isFar;

    private enum Stage
    {
        None,
        Wanted,
        Down,
    }

    /// <summary>A positive notch moves the fingers apart.</summary>
    public void Turn(float notches, Vector2 pixels)
    {
        if (notches == 0) return;
        Begin(pixels, notches < 0 ? FarDistance : StartDistance);
        _wantedDistance = Math.Max(LeastDistance, _wantedDistance + (notches * NotchDistance));
    }

    public void Follow(PlatformEvent.Pinch pinch)
    {
        if (pinch.Phase == TouchPhase.Began) Begin(pinch.Position, StartDistance);
        if (_stage == Stage.None) return;
        var own = _isFar ? Math.Min(_wantedDistance, StartDistance) : _wantedDistance; // the wheel may have laid the fingers far apart
        _wantedDistance = Math.Max(LeastDistance, _wantedDistance + (own * (pinch.Scale - 1)));
        _isHeld = pinch.Phase is not (TouchPhase.Ended or TouchPhase.Canceled);
    }

    /// <summary>Nobody will report how it ends. Its fingers are gone already.</summary>
    public void Forget() => _stage = Stage.None;

    /// <summary>Down in one frame, moved in the next ones, up when nothing more is asked for or a finger waits for its turn.</summary>
    public void Advance(TouchList touches, float screenHeight)
    {
        if (_stage == Stage.Wanted && touches.HasFingers) _stage = Stage.None; // one came down in this very frame
        if (_stage == Stage.None) return;
        if (_stage == Stage.Wanted)
        {
            _stage = Stage.Down;
            Send(touches, TouchPhase.Began, screenHeight);
        }
        else if (_distance != _wantedDistance)
        {
            _distance = _wantedDistance;
            Send(touches, TouchPhase.Moved, screenHeight);
        }
        else if (!_isHeld || touches.HasFingers)
        {
            _stage = Stage.None;
            Send(touches, TouchPhase.Ended, screenHeight);
        }
    }

    private void Begin(Vector2 pixels, float distance)
    {
        if (_stage != Stage.None) return;
        (_stage, _middle, _isHeld) = (Stage.Wanted, pixels, false);
        _distance = _wantedDistance = distance;
        _isFar = distance == FarDistance;
    }

    private void Send(TouchList touches, TouchPhase phase, float screenHeight)
    {
        var away = new Vector2(_distance * screenHeight / 2, 0);
        touches.Add(new PlatformEvent.Pointer(FirstId, phase, _middle - away));
        touches.Add(new PlatformEvent.Pointer(FirstId + 1, phase, _middle + away));
    }
}
