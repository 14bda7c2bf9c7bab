using BrindleCove.Tools.Bot.Hands;

namespace BrindleCove.Support.LongPlay;

/// <summary>The hands of a machine player in a game whose time the test moves: nothing is left to wait for when they return.</summary>
internal sealed class TestHands(TestGame game) : PlayerHands
{
    public override ValueTask Touch(Vector2 place) => Done(() => game.Loop.Finger.Press(place));
    public override ValueTask SlideTo(Vector2 place, float seconds) => Done(() => game.Loop.Finger.SlideTo(place, seconds));
    public override ValueTask LetGo() => Done(game.Loop.Finger.Release);
    public override ValueTask Press(Key key) => Done(() => game.Press(key));
    public override ValueTask Seconds(float seconds) => Done(() => game.Seconds(seconds));
    public override ValueTask Frames(int count) => Done(() => game.Frames(count));

    private static ValueTask Done(Action deed)
    {
        deed();
        return ValueTask.CompletedTask;
    }
}

internal static class TestDeeds
{
    /// <summary>What became of a deed that was done with <see cref="TestHands"/>.</summary>
    public static T Now<T>(this ValueTask<T> deed) =>
        deed.IsCompleted ? deed.GetAwaiter().GetResult() : throw new InvalidOperationException("The deed still waits for something");
}
