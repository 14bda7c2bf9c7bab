namespace BrindleCove.MergeGame.Definitions;

/// <summary>Draws one thing out of several, each by its weight.</summary>
public static class TileDraw
{
    /// <exception cref="InvalidOperationException">Nothing has a weight.</exception>
    public static int Draw(IReadOnlyList<TileRatioData> items)
    {
        var sum = 0f;
        foreach (var item in items) sum += Math.Max(0, item.Ratio);
        var threshold = sum * Chance.Play.Next(0f, 1f);
        var (reached, last) = (0d, (int?)null);
        foreach (var item in items)
        {
            if (item.Ratio <= 0) continue;
            (reached, last) = (reached + item.Ratio, item.TileId);
            if (reached > threshold) break;
        }

        return last ?? throw new InvalidOperationException("Nothing can be drawn: no thing has a weight");
    }
}
