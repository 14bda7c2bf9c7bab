/*
 * Builds a slanted-view house from a plan and offers props to set around it, such as chimneys,
 * crates, carts, pots and rails. House fixes the order of work: shadow, masonry, walls, fittings,
 * roof, gable; the caller's delegates fill in the look. The props draw straight onto the Picture
 * they are given, far parts first and near parts over them. Their places are plan units a and b
 * with a height z, or a picture point c. House also changes the flare on the Picture while it
 * works and sets it back to 0 at the end.
 */
using BrindleCove.ArtBrush.Stones;
using static BrindleCove.ArtBrush.Buildings.LivedIn;
using static BrindleCove.ArtBrush.Mended.MendKit;

namespace BrindleCove.ArtBrush.Village;

/// <summary>A house from its plan, and what stands about between workshops.</summary>
public static class VillageKit
{
    /// <summary>
    /// Shades run from dark to light and painters pick them by fixed index, up to 5 in the inn's
    /// oven, so a ramp has to keep its length.
    /// </summary>
    public static readonly string[] Brick = Blend(Palette.Coral, Palette.Gold, .5),
        Slate = Blend(["#3d3558", "#574d78", "#766b97", "#9a8fb4", "#c3b9d0", "#eee6ee"], Palette.Stone, .25),
        Russet = Blend(Palette.Coral, Palette.Wood, .5),
        Clay = Blend(Palette.Coral, Palette.Sand, .45);

    /// <summary>
    /// A and B bound the footprint. H and Ridge are heights from zero, not from Floor, while Foot
    /// is counted up from Floor: raising Floor alone makes the walls shorter.
    /// </summary>
    public sealed record Plan(
        double A0,
        double A1,
        double B0,
        double B1,
        double H,
        double Ridge,
        double Foot = 0,
        double Floor = 0,
        double Over = .3
    );

    /// <summary>'wall' paints one face, 'fit' puts doors and windows on both, 'gable' fills the triangle.</summary>
    public static void House(
        Picture p,
        Plan h,
        string[] roof,
        string[] stone,
        Action<Point[], double> wall,
        Action<Point[], Point[]> fit,
        Action<Point[], Point>? gable = null,
        double shadow = 150
    )
    {
        // A caller that has drawn a shadow of its own passes 0.
        if (shadow > 0)
        {
            BoxShadow(p, h.A0, h.A1, h.B0, h.B1, shadow);
        }

        // Set before the walls and in force until the end of the method, so what the delegates
        // paint is flared along with the house. FlareX is the middle of the footprint measured
        // from the anchor.
        p.Flare = .0006;
        p.FlareX = (p.Iso((h.A0 + h.A1) / 2, (h.B0 + h.B1) / 2) - p.Anchor).X;
        if (h.Foot > 0)
        {
            // The cast comes before the division, so rows are whole: a foot of 34 gives 2. A foot
            // of 10 would give 0, which Max lifts to 1. The second count follows the width, so
            // stones look alike on long and short walls.
            p.Masonry(p.FaceL(h.A0, h.A1, h.B0, h.Floor, h.Floor + h.Foot), Math.Max(1, (int)h.Foot / 16), (h.A1 - h.A0) * 2.8, stone, .78);
            p.Masonry(p.FaceR(h.B0, h.B1, h.A0, h.Floor, h.Floor + h.Foot), Math.Max(1, (int)h.Foot / 16), (h.B1 - h.B0) * 2.8, stone, .5);
        }
        // Walls for the 'wall' delegate begin above the masonry. The faces given to 'fit' start at
        // Floor instead, so that doors can reach the ground; the same share means a different
        // height in each.
        Point[] l = p.FaceL(h.A0, h.A1, h.B0, h.Floor + h.Foot, h.H),
            r = p.FaceR(h.B0, h.B1, h.A0, h.Floor + h.Foot, h.H);
        wall(l, .8);
        wall(r, .55);
        fit(p.FaceL(h.A0, h.A1, h.B0, h.Floor, h.H), p.FaceR(h.B0, h.B1, h.A0, h.Floor, h.H));
        // The roof starts 2 below the wall top, which closes the seam. The shingle count follows
        // the length: 2.9 units give 12.
        Saddle(
            p,
            h.A0,
            h.A1,
            h.B0,
            h.B1,
            h.H - 2,
            h.Ridge,
            h.Over,
            roof,
            Palette.Wood,
            7,
            q => p.Shingles(q, 7, (int)((h.A1 - h.A0) * 4.4), roof, .6, 9),
            g =>
            {
                // The same wall painter gets a full rectangle up to the ridge, so plaster or
                // planks go on into the gable, slightly darker than on the right wall.
                Point[] q = p.FaceR(h.B0, h.B1, h.A0, h.H - 2, h.Ridge);
                wall(q, .52);
                // From the middle of g[0] and g[2] it goes .36 of the way to g[1]. A gable 100
                // high gets its window 36 above the base.
                gable?.Invoke(g, Point.Mix(Point.Mix(g[0], g[2], .5), g[1], .36));
            }
        );
        // Without this, whatever is painted on the same Picture afterwards would be flared too.
        p.Flare = 0;
    }

    /// <summary>
    /// The posts are shares of the width. The two rails follow them and cover their ends; with no
    /// posts the rails still appear.
    /// </summary>
    public static void Timber(Picture p, Point[] q, double t, params double[] posts)
    {
        foreach (double u in posts)
        {
            p.Beam(p.Quad(q, u, 0), p.Quad(q, u, 1), 11, Palette.Wood, t);
        }

        p.Beam(p.Quad(q, 0, .02), p.Quad(q, 1, .02), 11, Palette.Wood, t);
        p.Beam(p.Quad(q, 0, .99), p.Quad(q, 1, .99), 12, Palette.Wood, t);
    }

    public static void Chimney(Picture p, double a, double b, double z0, double z1, string[] stone, double wide = .42, bool glow = false)
    {
        // One row for a full 18 of height: from 196 to 338 that is 7. A stack lower than 18 would
        // ask for 0 rows, so keep the heights further apart.
        int rows = (int)((z1 - z0) / 18);
        p.Masonry(p.FaceL(a, a + wide, b, z0, z1), rows, wide * 5, stone, .74);
        p.Masonry(p.FaceR(b, b + wide, a, z0, z1), rows, wide * 5, stone, .46);
        p.Path(Picture.Poly(p.Top(a - .03, a + wide + .03, b - .03, b + wide + .03, z1 + 4)), stone[4], Edge(stone, 3));
        // The opening is inset by .1 on both sides, so wide has to be more than .2; the default
        // leaves .22.
        p.Path(Picture.Poly(p.Top(a + .1, a + wide - .1, b + .1, b + wide - .1, z1 + 5)), glow ? Palette.Gold[2] : stone[0]);
        Point c = p.Iso(a + wide / 2, b + wide / 2, z1 + 14);
        // Three puffs drift up and to the right, growing from 10 to 18 and fading from .7 to .36.
        foreach (var (x, y, r, o) in new[] { (0d, 0d, 10d, .7), (9, -18, 14, .55), (24, -38, 18, .36) })
        {
            p.Path(
                p.Blob(c + new Point(x, y), r, r * .85, 9, .05),
                p.Radial(c + new Point(x - 4, y - 5), r * 1.3, Palette.Smoke),
                $"opacity=\"{o}\""
            );
        }
    }

    public static void Crate(Picture p, double a, double b, double z, double s, double h, Action<Point>? fill = null)
    {
        // With no fill the crate is closed by a lid of boards. With one, the dark inside is
        // painted here, then nine items, and last the front sides, which hide the feet of the
        // load.
        p.Path(Picture.Poly(p.Top(a, a + s, b, b + s, z + h)), fill == null ? Palette.Wood[4] : Palette.Wood[0]);
        if (fill == null)
        {
            p.Boards(p.Top(a, a + s, b, b + s, z + h), 4, Palette.Wood, .84);
        }

        // Counts down so that far items come first and near ones overlap them. They sit at .2, .5
        // and .8 of the side, 1 above the rim.
        for (int i = 2; i >= 0 && fill != null; i--)
        {
            for (int j = 2; j >= 0; j--)
            {
                fill(p.Iso(a + s * (.2 + i * .3), b + s * (.2 + j * .3), z + h + 1));
            }
        }

        Point[] l = p.FaceL(a, a + s, b, z, z + h),
            r = p.FaceR(b, b + s, a, z, z + h);
        p.Boards(l, 3, Palette.Wood, .74, true);
        p.Boards(r, 3, Palette.Wood, .48, true);
        foreach (var (x, y, t) in new[] { (l[0], l[3], .8), (l[1], l[2], .82), (r[1], r[2], .5), (l[0], l[1], .86), (r[0], r[1], .6) })
        {
            p.Beam(x, y, 4.6, Palette.Wood, t);
        }
    }

    public static void Coil(Picture p, Point c, double r)
    {
        // Rings piled up 5 apart. Dark 8 under dashed light 5 leaves a rim of 1.5, and the dashes
        // look like twisted rope.
        for (int i = 0; i < 3; i++)
        {
            p.Path(p.Blob(c - new Point(0, i * 5), r, r * .48, 12, .01), "none", $"stroke=\"{Palette.Sand[0]}\" stroke-width=\"8\"");
            p.Path(
                p.Blob(c - new Point(0, i * 5), r, r * .48, 12, .01),
                "none",
                $"stroke=\"{Palette.Sand[4]}\" stroke-width=\"5\" stroke-dasharray=\"6 2.5\""
            );
        }
    }

    public static void Buoy(Picture p, Point c, double r)
    {
        // The stem goes first so that the body hides its lower end: for r 10 it runs from 15 to 27
        // above c, and the body reaches up to 17.
        p.Line($"M{c - new Point(0, r * 1.5)}l0 {-r * 1.2}", Palette.Sand[1], 3);
        p.Path(
            Picture.Leaf(c - new Point(0, r * 1.7), c + new Point(0, r * 1.3), r * 1.05),
            p.Linear(c - new Point(r, 0), c + new Point(r, 0), Palette.Coral[4], Palette.Coral[3], Palette.Coral[1]),
            Edge(Palette.Coral, 2)
        );
        p.Line($"M{c + new Point(-r * .8, -1)}Q{c + new Point(0, r * .4)} {c + new Point(r * .8, -1)}", Palette.Cream[5], r * .55);
    }

    public static void Pot(Picture p, Point c, double s, string[] ramp, string[] band)
    {
        // Offsets are measured from the foot c and scaled by s, which makes the pot 35 * s high.
        // The outline keeps its width of 2.2 at any size.
        p.Path(
            $"M{c + new Point(-9, 0) * s}C{c + new Point(-20, -10) * s} {c + new Point(-17, -24) * s}"
                + $" {c + new Point(-8, -28) * s}L{c + new Point(-10, -35) * s}L{c + new Point(10, -35) * s}L{c + new Point(8, -28) * s}C{c + new Point(17, -24) * s}"
                + $" {c + new Point(20, -10) * s} {c + new Point(9, 0) * s}Q{c + new Point(0, 4) * s} {c + new Point(-9, 0) * s}Z",
            p.Linear(c - new Point(16, 0) * s, c + new Point(16, 0) * s, ramp[4], ramp[3], ramp[1]),
            Edge(ramp, 2.2)
        );
        p.Line($"M{c + new Point(-15, -15) * s}Q{c + new Point(0, -9) * s} {c + new Point(15, -15) * s}", band[4], 4 * s);
        p.Path(p.Blob(c - new Point(0, 35) * s, 10 * s, 3.4 * s, 9, 0), ramp[0]);
        p.Line($"M{c + new Point(-9, -22) * s}l{-2 * s:0.#} {6 * s:0.#}", "#ffffff", 2.4, "opacity=\".7\"");
    }

    /// <summary>A wall of rock: big stones behind, smaller ones before them, grass on top.</summary>
    public static void Cliff(Picture p, string[] stone, params (double a, double b, double w, double h)[] rocks)
    {
        // Rocks are painted in the order given, so the caller lists the far ones first.
        foreach (var (a, b, w, h) in rocks)
        {
            Point c = p.Iso(a, b);
            Rock(p, c, w, h, stone);
            // x and y place a crack as shares of the rock; the sign of k mirrors the zigzag and
            // its size stretches it sideways. For w 100 and k -.8 the first step goes 4 to the
            // left.
            foreach (var (x, y, k) in new[] { (-.3, -.34, 1d), (-.2, -.1, .7), (.2, -.42, -1d), (.3, -.14, -.8) })
            { // cracks
                Point q = c + new Point(w * x, h * y);
                p.Line(
                    $"M{q}l{w * .05 * k:0.#} {h * .08:0.#}l{-w * .03 * k:0.#} {h * .06:0.#}l{w * .06 * k:0.#} {h * .05:0.#}",
                    stone[1],
                    2.4,
                    "opacity=\".55\""
                );
                p.Line($"M{q + new Point(2.5, 1)}l{w * .05 * k:0.#} {h * .08:0.#}", "#ffffff", 1.8, "opacity=\".45\"");
            }
            Boulders.Moss(p, c + new Point(-w * .06, -h * .8), w * .1);
            for (int i = 0; i < 3; i++)
            {
                // Tufts at -.2, -.06 and .08 of the width; the outer two sit .05 of the height
                // lower, along the rounded top.
                p.Tuft(c + new Point(w * (i * .14 - .2), -h * .8 + Math.Abs(i - 1) * h * .05), 17, Palette.Grass, 7);
            }
        }
    }

    /// <summary>A small cart on four wheels, filled by 'load'.</summary>
    public static void Cart(Picture p, double a, double b, double z, Action<Point> load)
    {
        // The far wheels come before the body, which then covers part of them; the near ones are
        // painted last, just outside the front side.
        foreach (double x in new[] { a + .75, a + .15 })
        {
            Wheel(p.Iso(x, b + .55, z + 6));
        }

        Point[] t = p.Top(a, a + .9, b, b + .62, z + 38);
        p.Path(Picture.Poly(t), Palette.Wood[0]);
        // Six loads, far ones first, 3 above the rim. The sides painted afterwards cover their
        // lower parts.
        for (int i = 2; i >= 0; i--)
        {
            for (int j = 1; j >= 0; j--)
            {
                load(p.Iso(a + .18 + i * .27, b + .2 + j * .26, z + 41));
            }
        }

        Point[] l = p.FaceL(a, a + .9, b, z + 12, z + 38),
            r = p.FaceR(b, b + .62, a, z + 12, z + 38);
        p.Boards(l, 3, Palette.Wood, .72, true);
        p.Boards(r, 3, Palette.Wood, .46, true);
        foreach (var (x, y) in new[] { (l[0], l[1]), (r[0], r[1]), (l[1], l[2]) })
        {
            p.Beam(x, y, 5.5, Palette.Stone, .52);
        }

        foreach (double x in new[] { a + .72, a + .16 })
        {
            Wheel(p.Iso(x, b - .02, z + 8));
        }

        void Wheel(Point c)
        {
            p.Path(p.Blob(c, 11, 12.5, 12, 0), Palette.Stone[1], Edge(Palette.Stone, 2.6));
            p.Path(p.Blob(c, 6, 7, 9, 0), Palette.Stone[3], Edge(Palette.Stone, 1.6));
        }
    }

    public static void Rails(Picture p, double a, double b0, double b1)
    {
        // Sleepers lie .3 apart and stop short of b1: from 0 to 1 there are four. If b1 is not
        // beyond b0 there are none.
        for (double b = b0; b < b1; b += .3)
        {
            p.Beam(p.Iso(a + .78, b, 1), p.Iso(a - .08, b, 1), 8, Palette.Wood, .36);
        }

        // The rails follow the sleepers because they rest on them, 4 higher, and they stick out .1
        // before b0.
        foreach (double x in new[] { a + .66, a + .06 })
        {
            p.Beam(p.Iso(x, b1, 5), p.Iso(x, b0 - .1, 5), 5, Palette.Stone, .52);
        }
    }
}
