namespace BrindleCove.Game.Map.Bubbles;

/// <summary>
/// Where a bubble hangs: over its item, but whole and below the counters as long as anything of the item is seen. All places are
/// counted from the middle of the canvas.
/// </summary>
internal static class BubblePlaces
{
    private const float ToEdge = 24;
    private const float CountersHeight = 124;
    private const float TailHeight = 22;

    /// <param name="canvas">Its size.</param>
    /// <param name="top">The place over the item where the tail should end.</param>
    /// <param name="foot">Where the item stands.</param>
    /// <param name="bubble">The size without the tail.</param>
    public static Vector2 Find(Vector2 canvas, Vector2 top, Vector2 foot, Vector2 bubble)
    {
        var edge = canvas / 2;
        if (MathF.Abs(foot.X) > edge.X || foot.Y > edge.Y || top.Y < -edge.Y) return BesideScreen(canvas, top);

        var side = Math.Max(0, edge.X - ToEdge - (bubble.X / 2));
        var highest = edge.Y - CountersHeight - TailHeight - bubble.Y;
        return new(Math.Clamp(top.X, -side, side), Math.Min(top.Y, highest));
    }

    /// <summary>A price without its item would be half a riddle.</summary>
    private static Vector2 BesideScreen(Vector2 canvas, Vector2 top) => top + new Vector2(top.X < 0 ? -canvas.X : canvas.X, 0);
}
