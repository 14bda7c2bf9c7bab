/*
 * Outlines each ground cell of the layout and lays a labelled line over the map for every tenth x
 * and y, when "--grid" is asked for. The lines span the whole map rectangle, even where there is
 * no ground.
 */
using BrindleCove.Painting.Ground;
using SkiaSharp;

namespace BrindleCove.ContentTools.Pictures;

/// <summary>The cells on which people walk, and the numbers of every tenth row.</summary>
public sealed class GridLayer : IMapPictureLayer
{
    private const int Step = 10;

    public int Order => 30;
    public string? Option => "--grid";

    public void Draw(DrawnIsland island, SKCanvas canvas)
    {
        var layout = island.Layout;
        var rect = layout.Source.Map;
        using var cellLine = new SKPaint { Color = SKColors.White.WithAlpha(150), IsStroke = true, StrokeWidth = 2, IsAntialias = true };
        using var rowLine = new SKPaint { Color = SKColors.White.WithAlpha(200), StrokeWidth = 4, IsAntialias = true };
        using var ink = new SKPaint { Color = SKColors.White, IsAntialias = true };
        using var font = new SKFont(SKTypeface.Default, 90);
        foreach (var cell in layout.Ground)
        {
            using var diamond = Diamond(cell.X, cell.Y);
            canvas.DrawPath(diamond, cellLine);
        }

        for (var x = Next(rect.X); x <= rect.XMax; x += Step) Row(GroundPlan.At(x, rect.Y), GroundPlan.At(x, rect.YMax), $"x {x}");
        for (var y = Next(rect.Y); y <= rect.YMax; y += Step) Row(GroundPlan.At(rect.X, y), GroundPlan.At(rect.XMax, y), $"y {y}");

        // Rounds up to a multiple of Step, so that the first line lies inside the rectangle: 7
        // gives 10, 20 stays 20, -13 gives -10. Without the cast, whole-number division would turn
        // 7 into 0.
        static int Next(int from) => (int)MathF.Ceiling(from / (float)Step) * Step;

        void Row(SKPoint from, SKPoint to, string name)
        {
            canvas.DrawLine(from, to, rowLine);
            canvas.DrawText(name, from.X, from.Y, SKTextAlign.Center, font, ink);
        }
    }

    private static SKPath Diamond(int x, int y)
    {
        using var path = new SKPathBuilder();
        // The corners go round the cell: (2, 3) gives (2, 3), (3, 3), (3, 4), (2, 4). Neighbours
        // both stroke their shared edge, so inner edges look denser than outer ones.
        path.AddPoly([GroundPlan.At(x, y), GroundPlan.At(x + 1, y), GroundPlan.At(x + 1, y + 1), GroundPlan.At(x, y + 1)], true);
        return path.Detach();
    }
}
