using System.Collections;

namespace BrindleCove.Game.Map.Wildlife.Animals;

/// <summary>Tells again and again on which cell an animal is.</summary>
public sealed class WildLifePositionChecker : Component
{
    private Routine? _routine;

    public Vector2I Cell { get; private set; }

    /// <summary>The first report comes at once.</summary>
    public void StartFollowing(Action<Vector2I> callback, float refreshRate)
    {
        StopFollowing();
        _routine = StartRoutine(Follow(callback, refreshRate + Chance.Life.Next(0.01f, 0.1f)));
    }

    public void StopFollowing()
    {
        _routine?.Stop();
        _routine = null;
    }

    private IEnumerator Follow(Action<Vector2I> callback, float interval)
    {
        var pause = Wait.Seconds(interval); // always the same one, as many animals report many times a second
        while (true)
        {
            Cell = new((int)MathF.Floor(Transform.Position.X), (int)MathF.Floor(Transform.Position.Z));
            callback(Cell);
            yield return pause;
        }
    }
}
