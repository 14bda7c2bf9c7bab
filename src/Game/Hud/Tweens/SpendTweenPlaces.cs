namespace BrindleCove.Game.Hud.Tweens;

/// <summary>Finds room for costs that float up at the same place.</summary>
internal sealed class SpendTweenPlaces
{
    private const int MostTries = 25;
    private const float StepX = 15;
    private const float StepY = -8;

    private readonly HashSet<RectTransform> _taken = [];

    /// <summary>As near as there is room, or the last place that was tried.</summary>
    public Vector2 FindFree(Vector2 start, Vector2 size)
    {
        var step = new Vector2(Chance.Looks.Next(-2, 2) < 0 ? -StepX : StepX, StepY);
        var place = start;
        for (var i = 0; i < MostTries && IsTaken(place, size); i++) place += step;
        return place;
    }

    public void Take(RectTransform rect) => _taken.Add(rect);
    public void Free(RectTransform rect) => _taken.Remove(rect);

    private bool IsTaken(Vector2 place, Vector2 size)
    {
        foreach (var rect in _taken)
        {
            var (other, room) = (rect.Position, rect.Rect.Size);
            if (other.Y < place.Y + size.Y && other.Y + room.Y > place.Y && other.X < place.X + size.X && other.X + room.X > place.X)
                return true;
        }

        return false;
    }
}
