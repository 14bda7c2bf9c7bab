/*
 * Builds three small pictures of things seen in or on the water, each made only when its entry in
 * the table is called. Every builder gets an empty picture with its own seed from New, which puts
 * the anchor in the middle, draws on it and returns it. Paths are SVG, so what is drawn later
 * covers what came before.
 */
namespace BrindleCove.ArtBrush.Air;

/// <summary>What one sees through the water or on it: dark shapes without lines. They swim to the right.</summary>
internal static class SeaLife
{
    private const string Dark = "#0d5f7c";

    public static readonly Dictionary<string, Func<Picture>> Pictures = new()
    {
        ["sea-turtle"] = Turtle,
        ["sea-shoal"] = Shoal,
        ["sea-gull-shade"] = GullShade,
    };

    private static Picture New(double wide, double high, int seed) => new(wide, high, 1, 1, seed) { Anchor = new(wide / 2, high / 2) };

    private static Picture Turtle()
    {
        var p = New(120, 80, 41);
        Point c = new(56, 40);
        // The opacity sits on the group and not on each path, so flippers and shell don't show
        // darker where they overlap.
        p.Group($"opacity=\"0.78\" {p.Blur(.9)}", () =>
        {
            // Flippers and head come before the shell, which hides their inner ends. The 6d makes
            // width a double for the whole array.
            foreach (var (from, to, width) in new[]
            {
                (new Point(72, 28), new Point(58, 6), 6d), (new Point(72, 52), new Point(56, 74), 6),
                (new Point(36, 32), new Point(20, 20), 4), (new Point(36, 48), new Point(20, 60), 4),
            })
            {
                p.Path(Picture.Leaf(from, to, width), "#2b8f86");
            }

            p.Path(p.Blob(new(90, 40), 10, 7, 10, .02), "#2b8f86");
            p.Path(p.Blob(c, 29, 20, 12, .02), p.Radial(new(50, 32), 34, "#8fd08a", "#4a9f74", "#1c6f72"));
            foreach (var (x, y) in new[] { (56d, 40d), (40, 34), (42, 48), (70, 33), (70, 47) })
                p.Path(p.Blob(new(x, y), 6.4, 5, 6, .04), "#2c8270", "opacity=\".6\"");
        });
        return p;
    }

    private static Picture Shoal()
    {
        var p = New(190, 100, 42);
        p.Group($"opacity=\"0.5\" {p.Blur(.8)}", () =>
        {
            foreach (var (x, y) in new[] { (34d, 44d), (58, 26), (62, 62), (88, 44), (96, 74), (112, 24), (124, 54), (150, 40), (148, 70) })
            {
                // A fish is 22 long: x = 34 puts the tail at 25 and the nose at 47. Only the nose
                // moves up or down, which tilts the fish a little.
                Point nose = new(x + 13, y + p.Between(-3, 3)), tail = new(x - 9, y);
                p.Path(Picture.Leaf(tail, nose, 4.6), Dark);
                p.Path(Picture.Poly(tail + new Point(3, 0), tail + new Point(-6, -5), tail + new Point(-4, 0),
                    tail + new Point(-6, 5)), Dark);
            }
        });
        return p;
    }

    /// <summary>The bird itself is too high to be seen.</summary>
    private static Picture GullShade()
    {
        var p = New(110, 60, 43);
        p.Path(
            "M6 20Q30 8 52 26Q58 22 64 26Q84 6 106 16Q84 18 68 34Q62 46 56 46Q50 40 48 34Q30 18 6 20Z",
            Palette.Shade,
            $"opacity=\"0.26\" {p.Blur(2.6)}"
        );
        return p;
    }
}
