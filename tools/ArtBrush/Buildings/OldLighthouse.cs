using static BrindleCove.ArtBrush.Buildings.Kit;

namespace BrindleCove.ArtBrush.Buildings;

/// <summary>What years without a keeper do to the lighthouse.</summary>
internal static class OldLighthouse
{
    /// <summary>What salt and wind leave of the paint.</summary>
    public static readonly string[] Coral = ["#6d2f45", "#964349", "#cf6a5c", "#e88b73", "#f5af92", "#fdd5c0"];
    public static readonly string[] Cream = ["#5a4a50", "#85756f", "#ab9b8c", "#cabba4", "#dfd2bc", "#f2eada"];
    public static readonly string[] Glass = ["#a9c9cf", "#7fa3b4", "#5f849c", "#47688a", "#2c4670"];

    /// <summary>Where the plaster has come off, the stones look out.</summary>
    /// <param name="p">The tower.</param>
    /// <param name="at">A point on its wall, from -1 at the left to 1, and from 0 at the foot to 1.</param>
    public static void Peel(Picture p, Func<double, double, Point> at)
    {
        foreach (var (u, t,
            size) in new[] { (-.55, .3, 25d), (.42, .18, 20d), (.1, .57, 23d), (-.62, .66, 16d), (.6, .72, 15d), (-.12, .9, 13d) })
        {
            Point middle = at(u, t);
            string patch = p.Blob(middle, size, size * .62, 9, .22);
            p.Path(patch, Palette.Stone[1], "transform=\"translate(-1.6 -2.2)\"");
            p.Path(patch, Palette.At(Palette.Stone, .66 - (u * .2)));
            p.Clip(patch, () =>
            {
                for (int row = -2; row <= 2; row++)
                {
                    double y = middle.Y + (row * 10);
                    p.Line($"M{middle.X - 30} {y - 2}q30 5 60 1", Palette.Stone[1], 1.8);
                    for (int joint = -2; joint <= 2; joint++)
                        p.Line($"M{middle.X + (joint * 17) + (row % 2 * 8)} {y}l0 10", Palette.Stone[1], 1.8);
                }
            });
        }

        Point crack = at(.3, .42);
        p.Line($"M{crack}l-7 -17l8 -12l-6 -15l5 -11", Palette.Stone[0], 2.2, "opacity=\".6\"");
    }

    /// <summary>Shingles are missing, and the laths under them show.</summary>
    public static void Leak(Picture p, Point eaves)
    {
        foreach (var (x, y, size) in new[] { (-34d, 4d, 17d), (22, -26, 13), (46, 12, 11) })
        {
            Point middle = eaves + new Point(x, y);
            string hole = p.Blob(middle, size, size * .7, 8, .2);
            p.Path(hole, Palette.Wood[0]);
            p.Clip(hole,
                () => p.Line($"M{middle + new Point(-20, -4)}q20 7 40 2M{middle + new Point(-20, 5)}q20 7 40 2", Palette.Wood[3], 3.4));
        }
    }

    /// <summary>Ivy up to the gallery, a nest on it, and grass before the door.</summary>
    public static void Overgrow(Picture p, Point foot, Point gallery)
    {
        LivedIn.Vine(p, 15, 7, foot + new Point(92, 30), foot + new Point(84, -50), foot + new Point(58, -120), foot + new Point(66, -196),
            foot + new Point(46, -262));
        LivedIn.Vine(p, 14, 4, foot + new Point(-112, 14), foot + new Point(-96, -60), foot + new Point(-82, -128));
        LivedIn.Nest(p, gallery + new Point(-62, 22), 17);
        Bush(p, foot + new Point(-134, 24), 36, 3);
        Bush(p, foot + new Point(118, 38), 40, 4);
        Bush(p, foot + new Point(36, 72), 22, 1);
        for (int i = 0; i < 17; i++)
        {
            double t = Math.PI * (i + .5) / 17;
            p.Tuft(foot + new Point(-Math.Cos(t) * 146, (Math.Sin(t) * 68) + 5), p.Between(14, 26), Palette.Grass, 7);
        }
    }
}
