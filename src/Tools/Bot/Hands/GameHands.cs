namespace BrindleCove.Tools.Bot.Hands;

/// <summary>Plays in the running game, while it goes on as usual.</summary>
public sealed class GameHands : PlayerHands
{
    private bool _hasLetGo;

    /// <summary>Whatever he is about ends at its next wait.</summary>
    public void LetGo() => _hasLetGo = true;

    public override async ValueTask Tap(Vector2 place)
    {
        Input.Pretend(new PlatformEvent.Pointer(0, TouchPhase.Began, place));
        await Frames(1);
        Input.Pretend(new PlatformEvent.Pointer(0, TouchPhase.Ended, place));
        await Frames(1);
    }

    public override async ValueTask Press(Key key)
    {
        Input.Pretend(new PlatformEvent.KeyChanged(key, true, false, false, false));
        await Frames(1);
        Input.Pretend(new PlatformEvent.KeyChanged(key, false, false, false, false));
        await Frames(1);
    }

    public override ValueTask Seconds(float seconds) => Pause(Wait.Seconds(seconds));
    public override ValueTask Frames(int count) => Pause(Wait.Frames(count));

    private async ValueTask Pause(Wait wait)
    {
        await wait;
        if (_hasLetGo) throw new OperationCanceledException("The machine player has stopped");
    }
}
