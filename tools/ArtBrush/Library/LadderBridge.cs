/*
 * Paints a bridge paved with books, broken or whole, from one routine that branches on a single
 * flag. Bridge works in deck coordinates, a along the span and b across it, and its local
 * functions Deck and On lift them to the curve of the deck. Slab adds the thick books at the ends
 * and Cards the hung strings. Paint goes on from back to front, high a and high b first, so the
 * order of the calls decides what covers what.
 */
using static BrindleCove.ArtBrush.Buildings.LivedIn;
using static BrindleCove.ArtBrush.Library.LibraryKit;
using static BrindleCove.ArtBrush.Mended.MendKit;

namespace BrindleCove.ArtBrush.Library;

/// <summary>
/// The long ladder of the top shelves, laid over a gap: 0 broken, finished with a tread of good thick books. The path "walk" (never
/// painted) leads people's feet, and the group "front" hides their legs.
/// </summary>
internal static class LadderBridge
{
    public static readonly Dictionary<string, Func<Picture>> Pictures = new()
    {
        ["ladder-bridge-0"] = () => Bridge(true),
        ["ladder-bridge"] = () => Bridge(false),
    };

    private static Picture Bridge(bool ruin)
    {
        var p = new Picture(620, 380, 4, 2, 94) { Anchor = new(200, 340) };
        string[] wood = ruin ? OldWood : Palette.Wood;
        const double b0 = .42,
            b1 = 1.58;
        // Height of the deck at a. Broken, it falls from 20 at the ends to 20 - 34 = -14 at a = 2,
        // and the square keeps it flat near the ends; whole, it rises from 18 to 26. The clamp
        // holds the end height for an a outside 0 to 4.
        double Deck(double a) => ruin
            ? 20 - (34 * Math.Pow(Math.Sin(Math.PI * Math.Clamp(a / 4, 0, 1)), 2))
            : 18 + (8 * Math.Sin(Math.PI * Math.Clamp(a / 4, 0, 1)));
        Point On(double a, double b, double up = 0) => p.At(a, b, Deck(a) + up);
        string Along(double b, double up, double from, double to) =>
            "M" + string.Join("L", Enumerable.Range(0, 13).Select(i => On(from + ((to - from) * i / 12), b, up)));
        p.ShadowPath(Picture.Poly(p.At(3.95, b0) + new Point(24, 8), p.At(.05, b0) + new Point(20, 14), p.At(.05, b1) + new Point(2, 10),
            p.At(3.95, b1)), 7, .42);

        // at both ends books as thick as steps hold the ladder
        void End(double a0, double a1, string[] lower, string[] upper)
        {
            Slab(p, a0, a1, b0 - .2, b1 + .2, 0, 9, ruin ? Faded(lower, .3) : lower);
            Slab(p, a0 + .05, a1 - .05, b0 - .1, b1 + .12, 9, 17, ruin ? Faded(upper, .3) : upper);
        }

        End(3.38, 4, Palette.Teal, Leather);
        void Rail(double b, double tone)
        {
            foreach (double a in new[] { 3.86, .14 })
            {
                Post(p, On(a, b, -6), ruin ? p.Between(36, 50) : 58, 11, wood, tone, ruin ? p.Between(-8, 8) : 0);
            }
        }

        Rail(b1 + .04, .5);
        if (!ruin)
        {
            Cards(p, On(3.86, b1 + .04, 48), On(.14, b1 + .04, 48), .4);
        }

        End(0, .62, Leather, Palette.Gold);

        // the ladder itself
        if (ruin)
        {
            // The break slants: at b = 1.48 the poles stop at 2.38 and 1.60, at b = .52 at 2.54
            // and 1.44, so the gap is wider in front. It lies where treads 5 to 9 are missing.
            foreach (double b in new[] { b1 - .1, b0 + .1 })
            {
                Pole(p, Along(b, 2, 2.62 - (b * .16), 3.7), 11, wood, .52);
                Pole(p, Along(b, 2, .3, 1.36 + (b * .16)), 11, wood, .52);
            }
        }
        else
        {
            Pole(p, Along(b1 - .1, -2, .2, 3.8), 11, wood, .46);
            Pole(p, Along(b0 + .1, -5, .2, 3.8), 12, wood, .5);
        }

        const int n = 15;
        string[][] covers =
            [Leather, Palette.Teal, Palette.Gold, Palette.Coral, Ink, Copper, Leather, Palette.Teal, Palette.Coral, Palette.Gold];
        // Runs from high a to low, so that nearer treads cover those behind. A tread is .215 long
        // in a step of .256, which leaves a gap of .041.
        for (int i = n - 1; i >= 0; i--)
        {
            double a = .1 + (i * .256),
                e = a + .215;
            bool gone = ruin && i is > 4 and < 10;
            if (gone)
            {
                continue;
            }

            // In the ruin 0, 1, 3, 13 and 14 keep their books, while 2, 4, 10, 11 and 12 are bare
            // rungs. Those at 4 and 10 border the hole and hang 9 lower at the front.
            if (ruin && i is not (0 or 1 or 13 or 14 or 3))
            {
                p.Beam(On(a + .1, b1 - .08, 2), On(a + .1, b0 + .08, 2 - (i is 4 or 10 ? 9 : 0)), 7, wood, .62);
                continue;
            }

            string[] ramp = covers[i % covers.Length];
            if (ruin)
            {
                ramp = Faded(ramp, .34);
            }

            double o = p.Between(-.05, .05),
                thick = 9;
            Point up = new(0, -thick);
            // The order of the corners counts: t[0] to t[3] is the spine, t[3] to t[2] the front
            // edge with the pages. Adding up gives the same corners on the upper side of the book.
            Point[] t = [On(a, b1 + o, 2), On(e, b1 + o, 2), On(e, b0 + o, 2), On(a, b0 + o, 2)];
            p.Path(Round(2.5, t[0] + up, t[3] + up, t[3], t[0]), p.Linear(t[0], t[3], ramp[4], ramp[3], ramp[2]), Edge(ramp, 2));
            p.Path(Round(2, t[3] + up, t[2] + up, t[2], t[3]), Palette.Cream[3], Edge(ramp, 2));
            p.Line($"M{Point.Mix(t[3], t[3] + up, .5) + new Point(2, -1)}L{Point.Mix(t[2], t[2] + up, .5) + new Point(-2, 1)}",
                Palette.Cream[1], 1.2);
            p.Path(Round(2.5, [.. t.Select(v => v + up)]), p.Linear(t[0], t[2], ramp[4], ramp[3]), Edge(ramp, 1.8));
            string[] tool = ramp == Palette.Gold ? Palette.Coral : Palette.Gold;
            foreach (double v in new[] { .13, .87 })
            {
                p.Line($"M{Point.Mix(t[0], t[3], v) + up}L{Point.Mix(t[1], t[2], v) + up}", tool[ruin ? 2 : 4], 2.4,
                    "stroke-linecap=\"butt\"");
            }
        }

        // Runs down the middle, as b = 1 is halfway between .42 and 1.58, in 17 points from a = 0
        // to 4. It lies 10 above the deck, about the top of the treads at 2 + 9.
        p.Path("M" + string.Join("L", Enumerable.Range(0, 17).Select(i => On(i / 4d, 1, 10))), "none", "id=\"walk\"");
        // Whatever is painted before the closing tag belongs to this group, so the two tags must
        // stay paired and the pieces that hide legs must stay between them.
        p.Raw("<g id=\"front\">");
        Rail(b0 - .04, .62);
        if (!ruin)
        {
            Cards(p, On(3.86, b0 - .04, 48), On(.14, b0 - .04, 48), 0);
            Point l = On(.14, b0 - .04, 52);
            p.Line($"M{l}q-10 -12 -15 -3", Palette.Wood[0], 3.4);
            Lantern(p, l + new Point(-15, 4));
        }
        else
        {
            Rope(p, 4, On(3.86, b0 - .04, 40), On(3.2, b0 - .1, 4), On(2.9, b0 - .2, -34));
            PaperBird(p, On(1.12, b0 + .1, 8), .9);
            Vine(p, 13, 3, On(.14, b0, 34), On(.2, b0, 4), On(.66, b0, -12));
            Vine(p, 13, 2, On(3.86, b1, 34), On(3.6, b1, 12), On(3.2, b1, 8));
            OpenBook(p, p.At(2.05, .7) + new Point(0, 2), .9, Faded(Palette.Coral, .3), -12);
            LyingBook(p, p.At(1.7, 1.24), 36, 27, 10, Faded(Palette.Teal, .3), .4);
        }

        p.Raw("</g>");
        Bush(p, p.At(.02, 1.94) + new Point(4, 0), ruin ? 21 : 17, 3, ruin ? White : null);
        foreach (var (a, b) in new[] { (3.96, .12), (3.6, .13), (.5, .13), (.1, .14), (-.06, .6), (-.06, 1.3) })
        {
            p.Tuft(p.At(a, b) + new Point(0, 5), p.Between(11, 17) * (ruin ? 1.25 : 1), Palette.Grass, 7);
        }

        return p;
    }

    /// <summary>A book that nobody can lift: a box on the cells with pages to the lower right.</summary>
    private static void Slab(Picture p, double a0, double a1, double b0, double b1, double z0, double z1, string[] ramp)
    {
        // FaceL and Top take the b range before the a range; swapped, the box would lie along the
        // wrong axis. The ramp needs six colours or more, as the lid uses ramp[5].
        Point[] l = p.FaceL(b0, b1, a0, z0, z1),
            r = p.FaceR(a0, a1, b0, z0, z1),
            t = p.Top(b0, b1, a0, a1, z1);
        p.Path(Round(3, l), p.Linear(l[0], l[1], ramp[4], ramp[3]), Edge(ramp, 2.4));
        p.Path(Round(2, r), Palette.Cream[3], Edge(ramp, 2.4));
        p.Line($"M{Point.Mix(r[0], r[3], .5) + new Point(2, -1)}L{Point.Mix(r[1], r[2], .5) - new Point(2, -1)}", Palette.Cream[1], 1.4);
        p.Path(Round(3, t), p.Linear(t[0], t[2], ramp[5], ramp[4], ramp[3]), Edge(ramp, 2));
        foreach (double u in new[] { .14, .86 })
        {
            p.Line($"M{Point.Mix(l[0], l[1], u)}L{Point.Mix(l[3], l[2], u)}", ramp == Palette.Gold ? Palette.Coral[2] : Palette.Gold[4], 3,
                "stroke-linecap=\"butt\"");
        }
    }

    /// <summary>A string with the cards of the catalogue, hung up to dry.</summary>
    private static void Cards(Picture p, Point a, Point b, double dim)
    {
        Point sag = Point.Mix(a, b, .5) + new Point(0, 26);
        // Finds a point on the same quadratic curve that the Q strokes draw, by mixing twice. At t
        // = .5 it hangs 13 below the straight line, half of the 26 given to sag.
        Point At(double t) => Point.Mix(Point.Mix(a, sag, t), Point.Mix(sag, b, t), t);
        p.Line($"M{a}Q{sag} {b}", Palette.Wood[0], 3.6);
        p.Line($"M{a}Q{sag} {b}", Palette.Sand[3], 1.8);
        for (int i = 0; i < 9; i++)
        {
            // Nine cards start from t = .083 to .917. A card takes .052 of a step of .104, so gaps
            // are as wide as cards, and the last one ends at .969, before the post.
            double t = (i + .8) / 9.6;
            Point c = At(t),
                e = At(t + .052),
                dn = new(p.Between(-2, 2), 18);
            string[] ramp = i % 3 == 0 ? Palette.Coral : i % 3 == 1 ? Palette.Cream : Palette.Teal;
            p.Path(Round(2, c, e, e + dn, c + dn), p.Linear(c, c + dn, Palette.At(ramp, .9 - dim), Palette.At(ramp, .7 - dim)),
                Edge(ramp, 1.5));
            p.Line($"M{Point.Mix(c, c + dn, .42) + new Point(3, 1)}L{Point.Mix(e, e + dn, .42) - new Point(3, -1)}M{Point.Mix(c, c + dn, .68) + new Point(3, 1)}L{Point.Mix(e, e + dn, .68) - new Point(5, -1)}", ramp[1], 1.4, "opacity=\".8\"");
        }
    }
}
