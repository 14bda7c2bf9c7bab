using BrindleCove.Tools.Bot.Hands;

namespace BrindleCove.Support.LongPlay;

/// <summary>The hands of a machine player in a game whose time the test moves: nothing is left to wait for when they return.</summary>
public sealed class TestHands(TestGame game) : PlayerHands
{
    /// <summary>A frame never counts for more.</summary>
    private const float LongestFrame = 0.25f;

    /// <summary>What is too short for a frame of its own.</summary>
    private float _lingered;

    public override ValueTask Touch(Vector2 place) => Done(() => game.Loop.Finger.Press(place));
    public override ValueTask SlideTo(Vector2 place, float seconds) => Done(() => game.Loop.Finger.SlideTo(place, seconds));
    public override ValueTask LetGo() => Done(game.Loop.Finger.Release);
    public override ValueTask Press(Key key) => Done(() => game.Press(key));
    public override ValueTask Seconds(float seconds) => Done(() => game.Seconds(seconds));
    public override ValueTask Frames(int count) => Done(() => game.Frames(count));

    /// <summary>In few large frames, so that a week takes seconds.</summary>
    public override ValueTask Linger(float seconds) => Done(() =>
    {
        _lingered += seconds;
        if (_lingered < LongestFrame) return;
        Time.Scale = _lingered / LongestFrame;
        game.Loop.Clock.Skip(_lingered);
        _lingered = 0;
        game.Frames(1);
        Time.Scale = 1;
    });

    private static ValueTask Done(Action deed)
    {
        deed();
        return ValueTask.CompletedTask;
    }
}

public static class TestDeeds
{
    /// <summary>What became of a deed that was done with <see cref="TestHands"/>.</summary>
    public static T Now<T>(this ValueTask<T> deed)
    {
        CheckEnd(deed.IsCompleted);
        return deed.GetAwaiter().GetResult();
    }

    /// <summary>For deeds that come to nothing but their end.</summary>
    public static void Now(this ValueTask deed)
    {
        CheckEnd(deed.IsCompleted);
        deed.GetAwaiter().GetResult();
    }

    private static void CheckEnd(bool isCompleted)
    {
        if (!isCompleted) throw new InvalidOperationException("The deed still waits for something");
    }
}
