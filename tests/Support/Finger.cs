namespace BrindleCove.Support;

/// <summary>One finger on the window, or the mouse with its left button.</summary>
/// <param name="loop">Where it is felt.</param>
/// <param name="id">0 may be the mouse. All others are fingers for certain.</param>
public sealed class Finger(TestLoop loop, int id = 0)
{
    private Vector2 _position;

    /// <summary>What the player sees to before they touch anything.</summary>
    public Action? BeforePress { get; set; }

    /// <summary>Down in one frame, up in the next.</summary>
    public void Tap(Vector2 position)
    {
        Press(position);
        Release();
    }

    /// <summary>Down, a little aside and up, as no hand is quite still. All of it reaches the game in one frame.</summary>
    public void TapTrembling(Vector2 position)
    {
        BeforePress?.Invoke();
        _position = position + Vector2.UnitX;
        loop.Window.Report(new PlatformEvent.Pointer(id, TouchPhase.Began, position));
        loop.Window.Report(new PlatformEvent.Pointer(id, TouchPhase.Ended, _position));
        loop.Frames(3);
    }

    public void Press(Vector2 position)
    {
        BeforePress?.Invoke();
        Report(TouchPhase.Began, position);
    }

    public void MoveTo(Vector2 position) => Report(TouchPhase.Moved, position);
    public void Release() => Report(TouchPhase.Ended, _position);

    public void Hold(Vector2 position, float seconds)
    {
        Press(position);
        loop.Seconds(seconds);
        Release();
    }

    /// <summary>Moves evenly from one place to the other.</summary>
    public void Drag(Vector2 from, Vector2 to, float seconds = 0.4f)
    {
        Press(from);
        SlideTo(to, seconds);
        Release();
    }

    /// <summary>Moves evenly on from where it is, and stays down.</summary>
    public void SlideTo(Vector2 to, float seconds)
    {
        var from = _position;
        var frames = Math.Max(1, (int)(seconds * Headless.FakeClock.FramesPerSecond));
        for (var i = 1; i <= frames; i++) MoveTo(Vector2.Lerp(from, to, i / (float)frames));
    }

    private void Report(TouchPhase phase, Vector2 position)
    {
        _position = position;
        loop.Window.Report(new PlatformEvent.Pointer(id, phase, position));
        loop.Frames(1);
    }
}
