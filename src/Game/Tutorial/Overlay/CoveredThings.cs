namespace BrindleCove.Game.Tutorial.Overlay;

/// <summary>
/// How much a bubble would cover. It shares with each thing what both have in common in width, times what they have in common in height:
/// whoever tries many places works out each only once for a whole column or row of them.
/// </summary>
/// <param name="things">With their weights, in pixels.</param>
/// <param name="bubble">Its parts, round its place, in units of the canvas.</param>
/// <param name="scale">Pixels for each unit of the canvas.</param>
internal sealed class CoveredThings(IReadOnlyList<(Rect Place, float Weight)> things, IReadOnlyList<Rect> bubble, Vector2 scale)
{
    /// <summary>Whole vectors; the rest stays empty.</summary>
    private readonly int _size = ((things.Count * bubble.Count) + Vector<float>.Count - 1) / Vector<float>.Count * Vector<float>.Count;

    /// <summary>In common with a bubble that stands so far from the left, and weighted.</summary>
    public float[] WidthsAt(float x)
    {
        var (widths, i) = (new float[_size], 0);
        foreach (var part in bubble)
        {
            var (from, to) = ((x + part.X) * scale.X, (x + part.XMax) * scale.X);
            foreach (var (place, weight) in things) widths[i++] = weight * Math.Max(0, Math.Min(place.XMax, to) - Math.Max(place.X, from));
        }

        return widths;
    }

    /// <summary>In common with a bubble that stands so high.</summary>
    public float[] HeightsAt(float y)
    {
        var (heights, i) = (new float[_size], 0);
        foreach (var part in bubble)
        {
            var (from, to) = ((y + part.Y) * scale.Y, (y + part.YMax) * scale.Y);
            foreach (var (place, _) in things) heights[i++] = Math.Max(0, Math.Min(place.YMax, to) - Math.Max(place.Y, from));
        }

        return heights;
    }

    public static float Area(float[] widths, float[] heights)
    {
        var sum = Vector<float>.Zero;
        for (var i = 0; i < widths.Length; i += Vector<float>.Count) sum += new Vector<float>(widths, i) * new Vector<float>(heights, i);
        return Vector.Sum(sum);
    }
}
