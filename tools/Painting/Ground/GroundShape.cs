using SkiaSharp;

namespace BrindleCove.Painting.Ground;

/// <summary>An area or a way on the ground, in cells.</summary>
/// <param name="Kind">The first word of its line.</param>
/// <param name="Size">A number whose meaning depends on the kind: a width, a height, a scale.</param>
/// <param name="Word">A word whose meaning depends on the kind: the trees of a wood, a picture.</param>
public sealed record GroundShape(string Kind, float Size, string Word, SKPoint[] Points)
{
    /// <summary>The shape on the screen; ways are bent softly, areas get their softness later.</summary>
    public SKPath Path(bool closed)
    {
        using var path = new SKPathBuilder();
        SKPoint[] corners = [.. Points.Select(p => GroundPlan.At(p.X, p.Y))];
        path.MoveTo(corners[0]);
        if (closed || corners.Length < 3)
        {
            foreach (var corner in corners[1..])
            {
                path.LineTo(corner);
            }

            if (closed)
            {
                path.Close();
            }

            return path.Detach();
        }

        for (var i = 1; i < corners.Length - 1; i++)
        {
            var end = i == corners.Length - 2 ? corners[^1] : new SKPoint((corners[i].X + corners[i + 1].X) / 2, (corners[i].Y + corners[i + 1].Y) / 2);
            path.QuadTo(corners[i], end);
        }

        return path.Detach();
    }
}
