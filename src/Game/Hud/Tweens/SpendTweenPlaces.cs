namespace BrindleCove.Game.Hud.Tweens;

/// <summary>Finds room for costs that float up at the same place.</summary>
internal sealed class SpendTweenPlaces
{
    private const int MostTries = 25;
    private const float StepX = 15;
    private const float StepY = -8;

    private readonly HashSet<RectTransform> _taken = [];

    /// <summary>As near as there is room, or the last place that was tried.</summary>
    /// <param name="start">In pixels, as the answer.</param>
    /// <param name="size">In units of the interface.</param>
    /// <param name="pixelsPerUnit">What one of them takes on the screen.</param>
    public Vector2 FindFree(Vector2 start, Vector2 size, float pixelsPerUnit)
    {
        var step = new Vector2(Chance.Looks.Next(-2, 2) < 0 ? -StepX : StepX, StepY) * pixelsPerUnit;
        var place = start;
        for (var i = 0; i < MostTries && IsTaken(place, size, pixelsPerUnit); i++) place += step;
        return place;
    }

    public void Take(RectTransform rect) => _taken.Add(rect);
    public void Free(RectTransform rect) => _taken.Remove(rect);

    private bool IsTaken(Vector2 place, Vector2 size, float pixelsPerUnit)
    {
        foreach (var rect in _taken)
        {
            var (away, room) = ((new Vector2(rect.Position.X, rect.Position.Y) - place) / pixelsPerUnit, rect.Rect.Size);
            if (away.Y < size.Y && away.Y + room.Y > 0 && away.X < size.X && away.X + room.X > 0) return true;
        }

        return false;
    }
}
