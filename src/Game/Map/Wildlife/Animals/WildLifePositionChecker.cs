using System.Collections;
using BrindleCove.Game.Map.Scene;

namespace BrindleCove.Game.Map.Wildlife.Animals;

/// <summary>Tells again and again on which cell an animal is.</summary>
public sealed class WildLifePositionChecker : Component
{
    private static readonly MapTileGrid Grid = new();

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
            Cell = Grid.WorldToCell(Transform.Position);
            callback(Cell);
            yield return pause;
        }
    }
}
