/*
 * Turns touches, slides and key presses into pretended platform events, so that the running game
 * takes them as input. Each action reports an event and then waits for a frame or longer through
 * Pause, which is also where a stop takes effect. The finger's last place and the key held down
 * are remembered, because a later release has to name them.
 */
namespace BrindleCove.Tools.Bot.Hands;

/// <summary>Plays in the running game, while it goes on as usual.</summary>
public sealed class GameHands : PlayerHands
{
    private Vector2 _finger;
    private bool _isDown;
    private Key? _key;
    private bool _hasStopped;

    /// <summary>
    /// Whatever it is about ends at its next wait. Nobody else could press anything while its finger lies there or on a key.
    /// </summary>
    public void Stop()
    {
        // Set before the releases and never set back, so each later wait of this object throws.
        _hasStopped = true;
        if (_isDown) Report(TouchPhase.Ended, _finger);
        if (_key is { } key) Report(key, isDown: false);
    }

    public override ValueTask Touch(Vector2 place) => Move(TouchPhase.Began, place);
    public override ValueTask LetGo() => Move(TouchPhase.Ended, _finger);

    public override async ValueTask SlideTo(Vector2 place, float seconds)
    {
        var (from, start) = (_finger, Time.Now);
        for (var share = 0f; share < 1;)
        {
            // In a slide of 0.5 seconds the share is 0.5 after 0.25 seconds; the cap at 1 makes
            // the last step land exactly on the place.
            share = (float)Math.Min(1, (Time.Now - start) / seconds);
            await Move(TouchPhase.Moved, Vector2.Lerp(from, place, share));
        }
    }

    public override async ValueTask Press(Key key)
    {
        Report(key, isDown: true);
        await Frames(1);
        Report(key, isDown: false);
        await Frames(1);
    }

    public override ValueTask Seconds(float seconds) => Pause(Wait.Seconds(seconds));
    public override ValueTask Frames(int count) => Pause(Wait.Frames(count));

    private async ValueTask Move(TouchPhase phase, Vector2 place)
    {
        Report(phase, place);
        await Frames(1);
    }

    private void Report(TouchPhase phase, Vector2 place)
    {
        (_finger, _isDown) = (place, phase != TouchPhase.Ended);
        Input.Pretend(new PlatformEvent.Pointer(0, phase, place));
    }

    private void Report(Key key, bool isDown)
    {
        _key = isDown ? key : null;
        Input.Pretend(new PlatformEvent.KeyChanged(key, isDown, Repeated: false, Control: false));
    }

    private async ValueTask Pause(Wait wait)
    {
        await wait;
        if (_hasStopped) throw new OperationCanceledException("The machine player has stopped");
    }
}
