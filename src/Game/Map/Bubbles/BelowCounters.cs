namespace BrindleCove.Game.Map.Bubbles;

/// <summary>
/// What hangs over something near the upper edge of the screen comes down a little rather than hide behind the counters. If the thing
/// itself slips behind them, so does what hangs there: else it would seem to speak of something else.
/// </summary>
public static class BelowCounters
{
    internal const float CountersHeight = 124;
    private const float FurthestDown = 90;

    /// <summary>How much faster than the map it moves while it goes behind the counters.</summary>
    private const float Haste = 3;

    /// <param name="place">Of its lower end, from the middle of the canvas.</param>
    /// <param name="canvas">Its size.</param>
    /// <param name="height">Of what hangs there.</param>
    /// <param name="body">How far down the thing reaches: it may hang before a tall one whose roof is behind the counters.</param>
    public static Vector2 Hang(Vector2 place, Vector2 canvas, float height, float body = 0)
    {
        var lowest = Math.Max(FurthestDown, body);
        var free = (canvas.Y / 2) - CountersHeight - place.Y;
        var furthest = Math.Clamp(lowest + (free * Haste), 0, lowest);
        return place with { Y = place.Y - Math.Clamp(height - free, 0, furthest) };
    }
}
