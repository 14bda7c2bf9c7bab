/*
 * Builds the lamp picture in two states from one recipe, with a single flag deciding pose, colours
 * and extras. Lamp fixes a few points first (ground spot, foot, elbow, head, pool of light) and
 * hands them to the part painters, so a change to one offset carries along the parts hung from it.
 * Painting runs from back to front, and later shapes cover earlier ones, so the order of calls is
 * part of the design. The painters share no state but the Picture they draw on.
 */
using static BrindleCove.ArtBrush.Buildings.LivedIn;
using static BrindleCove.ArtBrush.Library.LibraryKit;
using static BrindleCove.ArtBrush.Mended.MendKit;

namespace BrindleCove.ArtBrush.Library;

/// <summary>A reading lamp as high as a tree: 0 nodding and dark, finished awake, with a reader under it.</summary>
internal static class LibraryLamp
{
    /// <summary>
    /// The entries are functions, so each call paints a new Picture and nothing is drawn when the
    /// table is built.
    /// </summary>
    public static readonly Dictionary<string, Func<Picture>> Pictures = new()
    {
        ["library-lamp-0"] = () => Lamp(false),
        ["library-lamp"] = () => Lamp(true),
    };

    private static Picture Lamp(bool lit)
    {
        var p = new Picture(560, 640, 3, 3, 93) { Anchor = new(280, 610) };
        // Both the lamp and the pool are set off from c: the lamp stands to the right and a little
        // back, the pool to the left and a little nearer.
        Point c = p.Iso(1.5, 1.5),
            o = c + new Point(76, -10),
            pool = c + new Point(-52, 16);
        string[] brass = lit ? Palette.Gold : Faded(Palette.Gold, .4);
        // Each joint is reckoned from the one below it. The foot lies 34 above o, just inside the
        // top disc, whose upper face is at 27 + 10 = 37. Lit, the head ends 24 to the right of the
        // pool and 348 above it; dark, it hangs 124 lower.
        Point foot = o - new Point(0, 34),
            elbow = foot + (lit ? new Point(34, -176) : new Point(50, -158)),
            head = elbow + (lit ? new Point(-138, -112) : new Point(-142, -6));
        p.Group("id=\"shadow\"", () =>
        {
            p.Path(p.Blob(o + new Point(20, 8), 96, 44, 12, .02), Palette.Shade, $"opacity=\".42\" {p.Blur(7)}");
            p.Path(p.Blob(pool + new Point(10, 8), 60, 22, 12, .03), Palette.Shade, $"opacity=\".3\" {p.Blur(5)}");
        });

        // the foot: somebody's old ink bottle would have been steadier
        Disc(p, o, 74, 15, lit ? Copper : OldCopper);
        Disc(p, o - new Point(0, 15), 46, 12, brass);
        Disc(p, o - new Point(0, 27), 20, 10, lit ? Copper : OldCopper);

        if (lit)
        {
            // The circle is drawn about (0, 0) and then moved and flattened by the transform, so
            // the fading colours are squashed with it: 146 wide each way, but only about 69 high.
            p.Group($"transform=\"translate({pool}) scale(1 .47)\"", () =>
                p.Path(p.Blob(default, 146, 146, 14, 0),
                    p.Radial(default, 146, "#fff3a8@0.95", "#ffe88a@0.7", "#ffdf6a@0.42", "#ffd45a@0")));
        }

        // The rods go first, so that the joint hides their meeting ends. The reader comes before
        // the shade, because Shade also paints the cone of light, which must fall over the reader.
        Arm(p, foot, elbow, brass, lit);
        Arm(p, elbow, head, brass, lit);
        Joint(p, elbow, 19, lit ? Copper : OldCopper);
        Reader(p, pool, lit);
        Shade(p, head, lit ? 17 : 6, lit, brass, pool);

        if (!lit)
        {
            // The points are taken from foot, elbow and head, so that the vines, the nest and the
            // bird stay on the arm when its pose is changed.
            Vine(p, 15, 4, o + new Point(-30, -6), foot + new Point(-8, -30), Point.Mix(foot, elbow, .5) + new Point(10, 0),
                Point.Mix(foot, elbow, .8) + new Point(-8, 0), elbow);
            Vine(p, 14, 3, elbow, Point.Mix(elbow, head, .5) + new Point(0, 6), Point.Mix(elbow, head, .46) + new Point(0, 60));
            Nest(p, elbow + new Point(2, -18), 24);
            Bird(p, head + new Point(-8, -32), 1.15, Palette.Teal, Palette.Coral, -1);
        }

        Bush(p, o + new Point(62, 24), lit ? 20 : 26, 4, lit ? null : White);
        for (int i = 0; i < 11; i++)
        {
            // The half step keeps the tufts off the very ends. The angle runs from about 8 to 172
            // degrees, so x goes from -77 to 77 while y rises from 10 to 43 and falls back: the
            // front half of the foot's edge.
            double t = Math.PI * (i + .5) / 11;
            p.Tuft(o + new Point(-Math.Cos(t) * 78, (Math.Sin(t) * 38) + 5), p.Between(9, 14) * (lit ? 1 : 1.4), Palette.Grass, 7);
        }

        return p;
    }

    /// <summary>
    /// A flat cylinder: o is the middle of its lower edge and h its height, and the ellipses are
    /// half as high as wide. The side closes with a straight line across the top, which the lid,
    /// drawn second, covers.
    /// </summary>
    private static void Disc(Picture p, Point o, double r, double h, string[] ramp)
    {
        p.Path(
            $"M{o.X - r} {o.Y - h}L{o.X - r} {o.Y}A{r} {r * .5} 0 0 0 {o.X + r} {o.Y}L{o.X + r} {o.Y - h}Z",
            p.Linear(o - new Point(r, 0), o + new Point(r, 0), ramp[3], ramp[4], ramp[3], ramp[2], ramp[1]),
            Edge(ramp, 3.4));
        // The lid needs two half arcs, because an SVG arc that ends where it began is not drawn.
        p.Path(
            $"M{o.X - r} {o.Y - h}a{r} {r * .5} 0 1 0 {2 * r} 0a{r} {r * .5} 0 1 0 {-2 * r} 0",
            p.Linear(o + new Point(-r, -h - 30), o + new Point(r, 20), ramp[5], ramp[4], ramp[3]),
            Edge(ramp, 2.2));
        p.Line($"M{o.X - (r * .84)} {o.Y - h + (r * .1)}A{r * .86} {r * .42} 0 0 0 {o.X - (r * .1)} {o.Y - h + (r * .42)}", "#ffffff", 2.6,
            "opacity=\".6\"");
    }

    /// <summary>
    /// The outer ring follows the ramp it is given, while the cap in the middle keeps the plain
    /// gold in both states. Both gradients start up and to the left of c, where the shine sits.
    /// </summary>
    private static void Joint(Picture p, Point c, double r, string[] ramp)
    {
        p.Path(p.Blob(c, r, r, 12, 0), p.Radial(c - new Point(r * .35, r * .4), r * 1.5, ramp[5], ramp[3], ramp[1]), Edge(ramp, 3));
        p.Path(p.Blob(c, r * .42, r * .42, 10, 0), p.Radial(c - new Point(2, 3), r * .6, Palette.Gold[5], Palette.Gold[3], Palette.Gold[1]),
            Edge(Palette.Gold, 2));
    }

    /// <summary>Two rods and a spring that has heard every story.</summary>
    private static void Arm(Picture p, Point a, Point b, string[] brass, bool lit)
    {
        // Side is ten long and square to the arm, so the rods run 20 apart. It comes from the
        // direction between a and b, which must therefore not coincide.
        Point side = (b - a).Unit.Left * 10,
            along = b - a;
        p.Beam(a + side, b + side, 8, brass, .58);
        p.Beam(a - side, b - side, 8, brass, .46);
        var coil = new System.Text.StringBuilder();
        const int n = 11;
        for (int i = 0; i <= n; i++)
        {
            // Twelve points zigzag from .2 to .56 of the way along, 8.5 to one side and 8.5 to the
            // other. That keeps the spring between the rods, which lie at 10.
            Point q = a + (along * (.2 + (.36 * i / n))) + (side * (i % 2 == 0 ? .85 : -.85));
            coil.Append(i == 0 ? "M" : "L").Append(q);
        }

        // The same line twice: the dark one is 5.4 wide and the light one 2.8, which leaves a rim
        // of 1.3 on each side.
        p.Line(coil.ToString(), Palette.Stone[0], 5.4);
        p.Line(coil.ToString(), lit ? Palette.Stone[5] : Palette.Stone[3], 2.8);
    }

    private static void Shade(Picture p, Point head, double turn, bool lit, string[] brass, Point pool)
    {
        string[] glass = lit ? Copper : OldCopper;
        double w = 84;
        // Turns a point of the shade into a point of the picture, just as the group's transform
        // does further down; both must use the same head and turn. Lit at 17 degrees, the middle
        // of the rim (0, 72) lands at head + (-21, 69), which is almost straight above the pool.
        Point At(double x, double y)
        {
            double a = turn * Math.PI / 180;
            return head + new Point((x * Math.Cos(a)) - (y * Math.Sin(a)), (x * Math.Sin(a)) + (y * Math.Cos(a)));
        }

        // The light stays outside the turned group because its lower end belongs to the pool,
        // which does not tilt. It is painted before the shade, so the rim covers its upper edge.
        if (lit)
        {
            p.Path(
                Picture.Poly(At(-w + 8, 74), At(w - 8, 74), pool + new Point(124, 6), pool + new Point(60, 52), pool + new Point(-60, 52),
                    pool + new Point(-124, 6)),
                p.Linear(At(0, 70), pool + new Point(0, 40), "#fff3a8@0.6", "#ffe27a@0.18", "#ffe27a@0"),
                p.Blur(5));
            p.Path(p.Blob(At(0, 84), 150, 120, 14, 0), p.Radial(At(0, 84), 150, "#fff0a0@0.7", "#ffe07a@0.26", "#ffd24a@0"));
        }

        // From here on coordinates are the shade's own: the head is at (0, 0), which is also the
        // pivot, and the rim lies at y 72. The bell goes over the bulb, so only the lowest part of
        // the bulb, which reaches y 104, shows beneath the rim.
        p.Group($"transform=\"translate({head}) rotate({turn})\"", () =>
        {
            // inside and bulb, as far as one can peep under the rim
            p.Path($"M{-w} 72A{w} 25 0 0 0 {w} 72A{w} 25 0 0 0 {-w} 72Z", lit
                ? p.Radial(new(0, 80), 84, "#ffffff", "#fff0a0", "#ffc54a")
                : p.Linear(new(0, 50), new(0, 98), Dark, Dusk), Edge(glass, 4));
            p.Path(p.Blob(new(0, 80), 26, 24, 12, 0), lit ? p.Radial(new(-4, 78), 28, "#ffffff", "#fffbd8",
                "#ffe27a") : p.Linear(new(-20, 60), new(20, 100), "#c9dde0", "#7f97a8"), Edge(lit ? Palette.Gold : Palette.Stone, 2.4));
            // One outline serves as the fill and as the clip. The bands of shine and shadow run
            // past the rim and rely on the clip to end them.
            string bell = $"M-20 -22C-24 6 -74 14 {-w - 2} 72A{w + 2} 24 0 0 0 {w + 2} 72C74 14 24 6 20 -22Z";
            p.Path(bell, p.Linear(new(-w, 20), new(w, 40), glass[4], glass[4], glass[3], glass[2], glass[1]), Edge(glass, 4));
            p.Clip(bell, () =>
            {
                p.Path("M-16 -20C-22 12 -62 24 -70 84L-48 90C-44 34 -8 16 -4 -20Z", glass[5], "opacity=\".75\"");
                p.Path("M30 -20C34 20 76 30 96 100L60 100C56 40 24 20 16 -20Z", glass[0], $"opacity=\".22\" {p.Blur(4)}");
                if (lit)
                {
                    p.Path($"M{-w} 60A{w} 24 0 0 0 {w} 60L{w} 110L{-w} 110Z", "#fff3a8", "opacity=\".35\"");
                }
            });
            p.Line($"M{-w - 2} 72A{w + 2} 24 0 0 0 {w + 2} 72", brass[0], 11);
            p.Line($"M{-w - 2} 72A{w + 2} 24 0 0 0 {w + 2} 72", brass[3], 7);
            p.Line($"M{-w} 72A{w + 2} 24 0 0 0 {w * .2} 95", brass[5], 2.4);
            p.Path("M-24 -40Q0 -50 24 -40L22 -18Q0 -10 -22 -18Z", p.Linear(new(-24, 0), new(24, 0), brass[4], brass[3], brass[1]),
                Edge(brass, 3));

            // the chain that everybody wants to pull
            p.Line("M48 88L50 134", brass[1], 2.6, "stroke-dasharray=\"0.1 5\"");
            p.Path(p.Blob(new(50, 140), 7, 8, 9, 0), p.Radial(new(48, 137), 10, brass[5], brass[3], brass[1]), Edge(brass, 2));
        });
    }

    /// <summary>A bookworm: it reads while there is light.</summary>
    private static void Reader(Picture p, Point at, bool awake)
    {
        string[] skin = Palette.Palm;
        // Asleep, the closed book goes down first and the reader lies over it; awake, the open
        // book is drawn last, in front of the body.
        if (!awake)
        {
            LyingBook(p, at + new Point(-6, 4), 74, 54, 14, Faded(Palette.Teal, .2), .1);
        }

        Point s = at + (awake ? new Point(34, -10) : new Point(22, -12));
        (double x, double y, double r)[] body = awake
            ? [(46, 16, 10), (32, 13, 12), (17, 9, 13.5), (4, 1, 15), (-3, -14, 16)]
            : [(34, 2, 9), (21, 0, 11), (7, -1, 12.5), (-8, -1, 13.5)];
        // The list runs from tail to neck and is painted in that order, so each ring overlaps the
        // one before and the head covers the last. A new ring has to go in at its place along the
        // body.
        foreach (var (x, y, r) in body)
        {
            Point q = s + new Point(x, y);
            p.Path(p.Blob(q, r, r * .94, 10, .01), p.Radial(q - new Point(r * .4, r * .5), r * 1.7, skin[5], skin[4], skin[3],
                skin[1]), Edge(skin, 2.2));
        }

        Point h = s + (awake ? new Point(-8, -36) : new Point(-26, -4));
        // The feelers start 14 above the middle of a head that is 18 high each way, so the head,
        // painted next, hides their roots.
        foreach (int k in new[] { -1, 1 })
        {
            Point tip = h + new Point((k * 9) - 2, awake ? -32 : -27);
            p.Line($"M{h + new Point(k * 6, -14)}Q{h + new Point(k * 5, -24)} {tip}", skin[0], 2.4);
            p.Path(p.Blob(tip, 3.6, 3.6, 8, 0), Palette.Coral[3], Edge(Palette.Coral, 1.6));
        }

        p.Path(p.Blob(h, 19, 18, 11, .01), p.Radial(h - new Point(7, 9), 30, skin[5], skin[4], skin[3], skin[2]), Edge(skin, 2.4));
        p.Path(p.Blob(h + new Point(-12, 7), 4, 2.8, 8, 0), Palette.Coral[4], "opacity=\".7\"");
        p.Path(p.Blob(h + new Point(8, 7), 4.4, 3, 8, 0), Palette.Coral[4], "opacity=\".7\"");
        foreach (var (x, r) in new[] { (-9d, 5.6), (4, 6.4) })
        {
            Point e = h + new Point(x, -2);
            if (awake)
            {
                p.Path(p.Blob(e, r, r * 1.05, 10, 0), "#ffffff", Edge(Palette.Coral, 2));
                p.Path(p.Blob(e + new Point(-.6, 1.8), r * .5, r * .56, 8, 0), "#2b1c30");
                p.Path(p.Blob(e + new Point(-1.6, .4), 1.2, 1.2, 6, 0), "#ffffff");
            }
            else
            {
                // A closed lid, 1.4 r wide and begun .7 r to the left, so that it stays centred
                // where the open eye would be.
                p.Line($"M{e + new Point(-r * .7, 0)}q{r * .7:0.#} 4 {r * 1.4:0.#} 0", "#2b1c30", 2.2);
            }
        }

        p.Line($"M{h + new Point(-6, 9)}q4 3.6 8 0", skin[0], 2);
        if (awake)
        {
            OpenBook(p, at + new Point(-2, 12), 1.5, Leather, 2);
        }
    }
}
