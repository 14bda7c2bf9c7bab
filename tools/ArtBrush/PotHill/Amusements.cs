/*
 * Builds small ornament pictures on demand from a table of keys and drawing functions. A drawing
 * function gets its canvas and a ground point c from Cell, then places its shapes by offsets from
 * c, where negative y is up. The shapes are SVG path strings and attributes painted in statement
 * order, so the order of the calls is the depth order: what stands behind must be drawn first.
 * Colours come from ramps, arrays indexed up to 5, which can be swapped whole to age or tint a
 * thing. Wheel and Letter draw parts that recur.
 */
using BrindleCove.ArtBrush.Wild;
using static BrindleCove.ArtBrush.Buildings.LivedIn;
using static BrindleCove.ArtBrush.Mended.MendKit;
using static BrindleCove.ArtBrush.Quarters.RuinKit;

namespace BrindleCove.ArtBrush.PotHill;

/// <summary>What somebody puts up so that others stop and smile. Each has room on one cell.</summary>
internal static class Amusements
{
    /// <summary>
    /// The values are functions, so filling the table draws nothing and each call paints a new
    /// Picture. Only the organ needs lambdas, because its method takes a flag. A key entered twice
    /// would not throw: with this initializer the later entry silently replaces the earlier one.
    /// </summary>
    public static readonly Dictionary<string, Func<Picture>> Pictures = new()
    {
        ["barrel-organ-0"] = () => BarrelOrgan(true),
        ["barrel-organ"] = () => BarrelOrgan(false),
        ["snow-postman"] = SnowPostman,
        ["peep-box"] = PeepBox,
        ["far-signpost"] = FarSignpost,
        ["bird-bath"] = BirdBath,
        ["piggy-bank"] = PiggyBank,
        ["cuckoo-clock"] = CuckooClock,
    };

    /// <summary>
    /// The anchor stays 34 above the lower edge whatever the height, 226 for 260 and 266 for 300,
    /// so a taller canvas adds room overhead and not below. The shadow argument is the half-width;
    /// the half-height follows as .38 of it, so 50 gives 19. The shadow is painted here, before the
    /// caller adds anything, and so lies under the whole ornament.
    /// </summary>
    private static (Picture P, Point C) Cell(int seed, double shadow = 46, int high = 260)
    {
        var p = new Picture(240, high, 1, 1, seed) { Anchor = new(120, high - 34) };
        Point c = p.Iso(.5, .5);
        p.Shadow(c + new Point(6, 3), shadow, shadow * .38);
        return (p, c);
    }

    /// <summary>
    /// Reads ramp entries up to index 4, so a shorter ramp would throw. The hub comes last to cover
    /// the crossing of the spokes.
    /// </summary>
    private static void Wheel(Picture p, Point c, double r, string[] ramp)
    {
        // The rim is painted twice along the same outline: the broad edge of 9 first, then a
        // lighter stroke of 5, which leaves about 2 of the dark edge showing on either side.
        p.Path(p.Blob(c, r, r * 1.04, 14, 0), "none", Edge(ramp, 9));
        p.Path(p.Blob(c, r, r * 1.04, 14, 0), "none", $"stroke=\"{ramp[3]}\" stroke-width=\"5\"");
        // Each line runs right through the middle from rim to rim, so four lines at 0, 45, 90 and
        // 135 degrees look like eight spokes. Going on to a full turn would only paint the same
        // lines again.
        for (int i = 0; i < 4; i++) p.Line($"M{c + Point.Polar(i * Math.PI / 4, r)}L{c - Point.Polar(i * Math.PI / 4, r)}", ramp[1], 3);
        p.Path(p.Blob(c, r * .28, r * .28, 9, 0), ramp[4], Edge(ramp, 2));
    }

    /// <summary>It knows one song. The ruin doesn't even know that.</summary>
    private static Picture BarrelOrgan(bool old)
    {
        // Old and new differ in seed as well as in colour, so what the picture varies by seed need
        // not match between the two.
        var (p, c) = Cell(old ? 421 : 420, 56);
        string[] box = old ? OldCoral : Palette.Coral,
            wood = old ? Weathered : Palette.Wood,
            gold = old ? Faded(Palette.Gold, .45) : Palette.Gold;
        double lean = old ? 7 : 0;
        // The tilt turns about the ground point c, so the foot stays in place while the top moves
        // most. With lean 0 the rotation does nothing, and one drawing serves both states.
        // Whatever is painted after this group stays upright and has to be placed by hand against
        // the tilted case.
        p.Group($"transform=\"rotate({lean} {c})\"", () =>
        {
            // The far wheel goes in before the case, which then hides its upper part; the near
            // wheel is painted after the case and stands in front.
            Wheel(p, c + new Point(30, -14), 15, wood);
            // The three faces share corners: f + (22, -50) belongs to front, side and top. Move
            // one and the others must follow, or a gap opens. The corners of a face run round it
            // in order, so entries 0 and 2 lie opposite each other and the gradients below run
            // diagonally.
            Point f = c + new Point(0, -26);
            // the case: a lit front with the pipes, a shaded side with the crank
            Point[] front = [f + new Point(-48, -62), f + new Point(22, -50), f + new Point(22, 10), f + new Point(-48, -4)],
                side = [f + new Point(22, -50), f + new Point(52, -64), f + new Point(52, -6), f + new Point(22, 10)],
                top = [f + new Point(-48, -62), f + new Point(-18, -76), f + new Point(52, -64), f + new Point(22, -50)];
            p.Path(Round(3, side), p.Linear(side[0], side[2], box[2], box[1]), Edge(box, 3));
            p.Path(Round(3, front), p.Linear(front[0], front[2], box[4], box[3], box[2]), Edge(box, 3));
            p.Path(Round(3, top), p.Linear(top[0], top[2], wood[5], wood[4]), Edge(wood, 3));
            // Positions on the face are given as fractions across and down. The opening spans .1
            // to .9 and .16 to .72, and the pipes, from .16 to .838 across and .22 to .7 down, are
            // laid out to stay inside it.
            Point[] hole = [p.Quad(front, .1, .16), p.Quad(front, .9, .16), p.Quad(front, .9, .72), p.Quad(front, .1, .72)];
            p.Path(Round(4, hole), "#4a2036", Edge(gold, 3));
            for (int i = 0; i < 7; i++)
            {
                // The pattern reads as old and (2 or 5), so the new organ keeps its seven pipes
                // and the old one has five, with gaps at .386 and .725 across.
                if (old && i is 2 or 5) continue;
                // The distance from pipe 3 sets how far down a pipe begins: .22 for the middle one
                // and .43 for the first and last. Their feet share .7, so the middle pipe is the
                // longest.
                double u = .16 + (i * .113),
                    v = .22 + (Math.Abs(i - 3) * .07);
                Point a = p.Quad(front, u, v),
                    b = p.Quad(front, u, .7);
                // A dark stroke of 8.6 lies under a bright one of 6, which leaves 1.3 as an
                // outline on both sides. Both strokes must follow the same path; many thin parts
                // in these pictures are outlined this way.
                p.Line($"M{a}L{b}", gold[0], 8.6);
                p.Line($"M{a}L{b}", p.Linear(a - new Point(4, 0), a + new Point(4, 0), gold[5], gold[3], gold[2]), 6);
                p.Path(p.Blob(a + new Point(0, 9), 1.8, 2.6, 7, 0), gold[0]);
            }

            Point s = p.Quad(front, .5, .87);
            p.Bloom(s, 6, old ? White : Palette.Gold);
            // The gold line breaks off between .36 and .64 to leave room for the flower at .5.
            p.Line($"M{p.Quad(front, .08, .87)}L{p.Quad(front, .36, .87)}M{p.Quad(front, .64, .87)}L{p.Quad(front, .92, .87)}", gold[4], 3);
            Wheel(p, c + new Point(-26, -14), 16, wood);
            p.Beam(c + new Point(-46, -24), c + new Point(-78, -44), 7, wood, .62);
            if (!old)
            {
                // Halfway between two opposite corners is the middle of the side face, f + (37,
                // -27). The crank's three steps add up to (28, -24), so the knob at (30, -25) sits
                // on its end. Change the steps and the knob must move with them.
                Point k = Point.Mix(side[1], side[3], .5);
                p.Line($"M{k}l14 4l0 -24l14 -4", Palette.Stone[0], 7.4);
                p.Line($"M{k}l14 4l0 -24l14 -4", Palette.Stone[4], 4);
                p.Path(p.Blob(k + new Point(30, -25), 5.4, 5.4, 9, 0), Palette.Teal[3], Edge(Palette.Teal, 2));
            }
        });
        // These visitors are outside the tilted group, so the bird and the plants don't lean with
        // the case.
        if (old)
        {
            Nest(p, c + new Point(8, -98), 18);
            Bird(p, c + new Point(30, -104), .86, Blend(Palette.Teal, Palette.Stone, .3), Palette.Cream, -1, true);
            Vine(p, 10, 3, c + new Point(-34, 4), c + new Point(-40, -34), c + new Point(-26, -72), c + new Point(4, -90));
            p.Tuft(c + new Point(-40, 8), 18, Palette.Grass, 8);
            p.Tuft(c + new Point(34, 8), 16, Palette.Grass, 8);
            Blossom(p, c + new Point(46, 2), 5, White);
        }
        else
        {
            // a cup for whoever liked it, and a singer who thinks it's his
            Bird(p, c + new Point(2, -92), 1.05, Blend(Palette.Gold, Palette.Coral, .2), Palette.Cream, -1, true);
            Point cup = c + new Point(-46, 16);
            p.Path(
                $"M{cup + new Point(-13, -16)}L{cup + new Point(-9, 3)}Q{cup + new Point(0, 8)} {cup + new Point(9, 3)}L{cup + new Point(13, -16)}Z",
                p.Linear(cup - new Point(12, 0), cup + new Point(12, 0), Palette.Teal[4], Palette.Teal[3], Palette.Teal[1]),
                Edge(Palette.Teal, 2.4));
            // The dark mouth of the cup is painted over its body and the coins over the mouth, so
            // they seem to lie inside. Painted earlier, they would vanish behind the cup.
            p.Path(p.Blob(cup - new Point(0, 16), 13, 5, 10, 0), Palette.Teal[0], Edge(Palette.Teal, 2));
            foreach (double x in new[] { -6d, 1, 6 })
                p.Path(p.Blob(cup + new Point(x, -18), 5.4, 3.6, 9, 0), Palette.Gold[4], Edge(Palette.Gold, 1.6));
            p.Tuft(c + new Point(-8, 12), 12, Palette.Grass, 7);
            p.Tuft(c + new Point(48, 4), 12, Palette.Grass, 7);
            Blossom(p, c + new Point(56, 4), 5, Palette.Gold);
        }

        return p;
    }

    /// <summary>He brings the post and eats his own nose.</summary>
    private static Picture SnowPostman()
    {
        // The hat reaches about 174 above the ground point, hence the canvas of 300 in place of
        // the usual 260.
        var (p, c) = Cell(430, 50, 300);
        string[] snow = ["#6f86b8", "#9fb4dc", "#c9d9f2", "#e9f2fc", "#ffffff", "#ffffff"];
        // The bright spot sits up and to the left by a share of the radius, so balls of any size
        // look lit from the same side. For radius 46 it is off by 16.1 and 18.4, and the gradient
        // reaches 78.2.
        void Ball(Point at, double r) =>
            p.Path(p.Blob(at, r, r * .94, 12, .02), p.Radial(at - new Point(r * .35, r * .4), r * 1.7, snow[5], snow[3], snow[2],
            snow[1]), Edge(snow, 2.8));

        // The arm starts at (34, -84), just inside the middle ball of radius 35. That ball is
        // painted later and covers the joint.
        p.Line($"M{c + new Point(34, -84)}L{c + new Point(70, -108)}M{c + new Point(58, -100)}l4 -16", Palette.Wood[0], 7);
        p.Line($"M{c + new Point(34, -84)}L{c + new Point(70, -108)}M{c + new Point(58, -100)}l4 -16", Palette.Wood[3], 4);
        Letter(p, c + new Point(80, -112), 1, -12);
        Ball(c + new Point(0, -28), 46);
        // The balls overlap on purpose: the lower one reaches up to about -71 and this one down to
        // about -51. They are painted from the ground up, so each upper ball rests in front of the
        // one below.
        Ball(c + new Point(0, -84), 35);
        // the strap runs over his shoulder to a bag full of other people's news
        p.Line($"M{c + new Point(24, -108)}Q{c + new Point(-10, -80)} {c + new Point(-36, -54)}", Palette.Wood[0], 9);
        p.Line($"M{c + new Point(24, -108)}Q{c + new Point(-10, -80)} {c + new Point(-36, -54)}", Palette.Wood[4], 5.4);
        Ball(c + new Point(0, -126), 28);
        Letter(p, c + new Point(-50, -62), .8, -14);
        Letter(p, c + new Point(-38, -64), .8, 8);
        Point b = c + new Point(-44, -36);
        p.Path(
            Round(6, b + new Point(-22, -18), b + new Point(22, -14), b + new Point(20, 22), b + new Point(-22, 18)),
            p.Linear(b - new Point(22, 18), b + new Point(22, 20), Palette.Coral[4], Palette.Coral[3], Palette.Coral[2]),
            Edge(Palette.Coral, 2.8));
        p.Path(
            Round(5, b + new Point(-23, -19), b + new Point(23, -15), b + new Point(21, 2), b + new Point(0, 8), b + new Point(-22, -2)),
            Palette.Coral[4],
            Edge(Palette.Coral, 2.4));
        p.Path(p.Blob(b + new Point(0, 5), 4, 4, 8, 0), Palette.Gold[4], Edge(Palette.Gold, 1.6));

        foreach (double y in new[] { -96d, -82, -66 }) p.Path(p.Blob(c + new Point(8, y), 3.6, 3.6, 8, 0), "#3a3248");
        // The sign mirrors the pair and the extra -3 shifts the whole face to the left: eyes at
        // -13 and 7, cheeks at -20 and 14. The glints are moved the same way in both eyes, because
        // they come from one light and must not be mirrored.
        foreach (int s in new[] { -1, 1 })
        {
            p.Path(p.Blob(c + new Point((s * 10) - 3, -130), 3.6, 4.8, 8, 0), "#2b1c30");
            p.Path(p.Blob(c + new Point((s * 10) - 4.200, -132), 1.3, 1.4, 6, 0), "#ffffff");
            p.Path(p.Blob(c + new Point((s * 17) - 3, -119), 5, 3, 8, 0), "#ff9a8a", "opacity=\".5\"");
        }

        // only a dent is left of it, and a few crumbs
        p.Path(p.Blob(c + new Point(-4, -122), 4.4, 3.8, 8, 0), snow[1], Edge([snow[0]], 1.4));
        p.Line($"M{c + new Point(-13, -113)}Q{c + new Point(-2, -104)} {c + new Point(9, -113)}", "#3a3248", 3);
        foreach (var (x, y) in new[] { (12d, -108d), (16, -104), (-16, -107) })
            p.Path(p.Blob(c + new Point(x, y), 2.3, 1.9, 6, 0), "#f08a32");
        p.Path(
            $"M{c + new Point(-29, -144)}C{c + new Point(-30, -172)} {c + new Point(28, -174)} {c + new Point(29, -144)}Q{c + new Point(0, -134)} {c + new Point(-29, -144)}Z",
            p.Linear(c + new Point(-26, -170), c + new Point(26, -140), Palette.Teal[4], Palette.Teal[3], Palette.Teal[1]),
            Edge(Palette.Teal, 3));
        // The peak is painted after the crown, so that it covers the crown's lower edge.
        p.Path(
            $"M{c + new Point(-30, -144)}Q{c + new Point(0, -132)} {c + new Point(18, -140)}C{c + new Point(2, -122)} {c + new Point(-38, -128)} {c + new Point(-40, -138)}Z",
            Palette.Teal[1],
            Edge(Palette.Teal, 2.6));
        Letter(p, c + new Point(-2, -155), .42, 4);
        // The heaps come last because they must lie over the foot of the lowest ball and bed it
        // into the ground.
        p.Path(p.Blob(c + new Point(-40, 6), 18, 7, 9, .05), "#ffffff", Edge([snow[2]], 1.6));
        p.Path(p.Blob(c + new Point(38, 8), 15, 6, 9, .05), "#ffffff", Edge([snow[2]], 1.6));
        return p;
    }

    /// <summary>
    /// The letter is drawn round its own middle. SVG applies the transform from right to left:
    /// scale, then turn, then move, so size and turn leave the position alone. The sheet is 32 by
    /// 22 at scale 1, and at .42, as on the cap, about 13 by 9. The outline shrinks with it.
    /// </summary>
    private static void Letter(Picture p, Point at, double k, double turn) =>
        p.Group($"transform=\"translate({at}) rotate({turn}) scale({k})\"", () =>
    {
        p.Path("M-16 -11L16 -11L16 11L-16 11Z", Palette.Cream[5], Edge(Palette.Cream, 2.6));
        p.Line("M-15 -10L0 3L15 -10", Palette.Cream[1], 2.2);
        p.Path(p.Blob(new(0, 3), 3.6, 3.6, 8, 0), Palette.Coral[3]);
    });

    /// <summary>One looks in on the left and takes something out on the right.</summary>
    private static Picture PeepBox()
    {
        var (p, c) = Cell(440, 44);
        // The feet stand wide and the tops draw together at .36 of that distance, so 30 becomes
        // 10.8. The tops end at -48, behind the lower edge of the box, which is painted later and
        // hides them. The last value falls from .59 for the left leg to .41 for the right.
        foreach (var (x, y) in new[] { (30d, -8d), (-30, 4), (8, 12) })
            p.Beam(c + new Point(x, y), c + new Point(x * .36, -48), 8, Palette.Wood, .5 - (x * .003));
        Point f = c + new Point(0, -50);
        // Front and side share the edge at x 20. The lid is wider than the box, from -48 to 52
        // against -44 to 48, so it juts out, and it is painted after both walls to cover their
        // upper edges.
        Point[] front = [f + new Point(-44, -62), f + new Point(20, -48), f + new Point(20, 12), f + new Point(-44, -2)],
            side = [f + new Point(20, -48), f + new Point(48, -62), f + new Point(48, -3), f + new Point(20, 12)],
            top = [f + new Point(-48, -62), f + new Point(-18, -78), f + new Point(52, -63), f + new Point(20, -46)];
        p.Path(Round(3, side), p.Linear(side[0], side[2], Palette.Teal[2], Palette.Teal[1]), Edge(Palette.Teal, 3));
        p.Path(Round(3, front), p.Linear(front[0], front[2], Palette.Teal[4], Palette.Teal[3], Palette.Teal[2]), Edge(Palette.Teal, 3));
        // Two bands, near the top and near the bottom, run the full width of both walls. As the
        // walls share an edge, the bands meet at the corner. The side gets .5 against .8 for the
        // front.
        foreach (var (q, t) in new[] { (front, .8), (side, .5) })
            foreach (double v in new[] { .03, .97 }) p.Beam(p.Quad(q, 0, v), p.Quad(q, 1, v), 6, Palette.Gold, t);
        p.Path(Round(4, top), p.Linear(top[0], top[2], Palette.Coral[5], Palette.Coral[4], Palette.Coral[3]), Edge(Palette.Coral, 3));

        // a small stage: curtains, lights, and the moon of the first picture
        Point lens = p.Quad(front, .5, .5);
        p.Path(p.Blob(lens, 23, 23, 14, 0), Palette.Gold[2], Edge(Palette.Gold, 3));
        p.Path(p.Blob(lens, 17, 17, 14, 0), p.Radial(lens - new Point(4, 4), 24, "#fffbe0", "#ffe36a", "#ff9d2e"), Edge(Palette.Gold, 2.4));
        p.Path($"M{lens + new Point(-5, -8)}L{lens + new Point(10, 0)}L{lens + new Point(-5, 9)}Z", Palette.Coral[2],
            Edge(Palette.Coral, 2));
        p.Line($"M{lens + new Point(-13, -5)}Q{lens + new Point(-10, -13)} {lens + new Point(-2, -15)}", "#ffffff", 3.4, "opacity=\".9\"");
        // Five lamps at .1, .3, .5, .7 and .9 across, so the row is centred on the front.
        for (int i = 0; i < 5; i++) p.Path(p.Blob(p.Quad(front, .1 + (i * .2), .1), 3.4, 3.4, 8, 0), "#fff6b0", Edge(Palette.Gold, 1.3));
        Point d = p.Quad(side, .5, .62);
        // The flap rises 9 over a width of 18, the same slope as the side wall, which rises 14
        // over 28. With another slope it would no longer seem to lie flat on the wall.
        p.Path(Round(2, d + new Point(-9, -5), d + new Point(9, -14), d + new Point(9, 2), d + new Point(-9, 11)), "#2c3a58",
            Edge(Palette.Gold, 2.4));
        p.Path(p.Blob(d + new Point(0, -1), 5, 5, 8, 0), Palette.Gold[4], Edge(Palette.Gold, 1.4));
        Point m = f + new Point(2, -70);
        p.Path($"M{m + new Point(-14, 2)}C{m + new Point(-34, -6)} {m + new Point(-28, -26)} {m}C{m + new Point(28, -26)} {m + new Point(34, -4)} {m + new Point(14, 4)}Z", Palette.Gold[3], Edge(Palette.Gold, 2.8));
        p.Path(p.Blob(m + new Point(0, 1), 7, 6, 9, 0), Palette.Gold[4], Edge(Palette.Gold, 2.2));
        foreach (var (x, y, s) in new[] { (-58d, -82d, 8d), (58, -104, 6), (-66, -46, 5) }) p.Glint(c + new Point(x, y), s, "#fffbe0");
        p.Tuft(c + new Point(-26, 10), 12, Palette.Grass, 7);
        p.Tuft(c + new Point(26, 4), 12, Palette.Grass, 7);
        Blossom(p, c + new Point(34, 4), 4.8, Palette.Coral);
        return p;
    }

    /// <summary>All its arms point to where nobody has been yet.</summary>
    private static Picture FarSignpost()
    {
        var (p, c) = Cell(450, 34, 290);
        Post(p, c + new Point(0, 4), 172, 15, Palette.Wood, .56);
        // Height, length and tilt are chosen arm by arm; the ramp also decides which sign is
        // painted on it, see Arm.
        Arm(-1, -146, 74, Palette.Teal, -6);
        Arm(1, -112, 66, Palette.Coral, 5);
        Arm(-1, -78, 58, Palette.Gold, 3);

        // a spyglass for those who can't wait
        Point g = c + new Point(4, -176);
        // The second, thicker beam overlaps the front end of the first, which makes the tube look
        // drawn out in two parts. The glass goes on last to close that end.
        p.Beam(g + new Point(-26, 4), g + new Point(30, -14), 12, Palette.Gold, .56);
        p.Beam(g + new Point(14, -9), g + new Point(32, -15), 17, Palette.Gold, .66);
        p.Path(p.Blob(g + new Point(33, -15), 4, 9, 9, 0), "#bfeaf6", Edge(Palette.Gold, 2));
        p.Path(p.Blob(c + new Point(14, 8), 11, 5, 9, 0), Palette.Sand[3], Edge(Palette.Sand, 2));
        // The stones are painted after the post, so that they hide where it enters the ground.
        Rock(p, c + new Point(-18, 8), 26, 18, Palette.Stone);
        Rock(p, c + new Point(2, 12), 20, 14, Palette.Stone);
        p.Tuft(c + new Point(-30, 10), 15, Palette.Grass, 8);
        p.Tuft(c + new Point(26, 8), 14, Palette.Grass, 8);
        Blossom(p, c + new Point(34, 3), 5, White);
        return p;

        // An arm is drawn pointing right and way -1 flips it. The flip comes before the turn, so
        // the angle is that of the page: a positive one lowers the tip of a right arm but raises
        // that of a left one. Thus 5 on the right and -6 on the left both dip.
        void Arm(int way, double z, double far, string[] ramp, double turn) =>
            p.Group($"transform=\"translate({c + new Point(0, z)}) rotate({turn}) scale({way} 1)\"", () =>
        {
            // The tip narrows over the last 16 units, and the point at (-10, 0) cuts a notch into
            // the tail. The gradient runs straight down, so flipping the arm doesn't move its
            // light to the other side.
            p.Path(
                $"M-16 -13L{far - 16} -13L{far} 0L{far - 16} 13L-16 13L-10 0Z",
                p.Linear(new(0, -13), new(0, 13), ramp[4], ramp[3], ramp[2]),
                Edge(ramp, 3));
            p.Line($"M-6 -8L{far - 20} -8", ramp[5], 2.6, "opacity=\".8\"");
            p.Line($"M6 4L{far - 22} 4", ramp[1], 1.8, "opacity=\".5\"");
            p.Path(p.Blob(new(0, 0), 2.6, 2.6, 7, 0), Palette.Stone[1]);
            Point s = new(far - 26, 0);
            // This compares the arrays themselves and not their colours. A blended or faded copy
            // of Teal would not match and would get the triangle, as would any other ramp that is
            // neither Teal nor Coral.
            if (ramp == Palette.Teal) p.Line($"M{s + new Point(-12, 2)}q5 -8 10 0q5 8 10 0", "#ffffff", 3.4);
            else if (ramp == Palette.Coral) p.Glint(s, 8);
            else p.Path($"M{s + new Point(-9, 6)}L{s + new Point(0, -9)}L{s + new Point(9, 6)}Z", Palette.Oak[3], Edge(Palette.Oak, 2));
        });
    }

    /// <summary>Two guests at a time, and no running.</summary>
    private static Picture BirdBath()
    {
        var (p, c) = Cell(460, 46);
        string[] stone = Blend(Palette.Stone, Palette.Sand, .2);
        p.Path(p.Blob(c + new Point(0, 2), 28, 12, 12, .01), stone[2], Edge(stone, 2.6));
        p.Path($"M{c + new Point(-20, 0)}C{c + new Point(-8, -16)} {c + new Point(-10, -36)} {c + new Point(-14, -52)}L{c + new Point(14, -52)}C{c + new Point(10, -36)} {c + new Point(8, -16)} {c + new Point(20, 0)}Q{c + new Point(0, 10)} {c + new Point(-20, 0)}Z",
            p.Linear(c - new Point(18, 0), c + new Point(18, 0), stone[5], stone[3], stone[1]), Edge(stone, 2.8));
        // The pillar ends at -52 under c, while the belly of the bowl hangs down to about -46. The
        // bowl is painted later, so it covers the joint.
        Point t = c - new Point(0, 62);
        p.Path($"M{t + new Point(-52, -4)}C{t + new Point(-44, 22)} {t + new Point(44, 22)} {t + new Point(52, -4)}Z",
            p.Linear(t - new Point(50, 0), t + new Point(50, 0), stone[5], stone[3], stone[1]), Edge(stone, 3));
        // Rim and water share one centre. With half-widths of 53 and 43 and half-heights of 19 and
        // 14, a ring of stone is left, 10 wide at the sides and 5 in front. Painted the other way
        // round, the rim would cover the water.
        p.Path(p.Blob(t - new Point(0, 5), 53, 19, 16, 0), stone[4], Edge(stone, 2.8));
        string water = p.Blob(t - new Point(0, 5), 43, 14, 16, 0);
        p.Path(water, p.Linear(t - new Point(40, 14), t + new Point(40, 8), "#98f0df", "#45c9dc", "#27a9cc"), Edge(stone, 2));
        p.Line($"M{t + new Point(-30, -2)}q10 5 22 1M{t + new Point(8, 3)}q10 2 18 -3", "#ffffff", 2.6, "opacity=\".85\"");
        Bird(p, t + new Point(-24, -8), .95, Palette.Coral, Palette.Cream, -1, true);

        // the other one can't swim and came prepared
        Point d = t + new Point(20, -4);
        // The float is painted before its bird, so the bird sits on top of it; the spots belong to
        // the float and also go under the bird.
        p.Path(p.Blob(d, 20, 8, 12, 0), Palette.Cream[5], Edge(Palette.Coral, 2.4));
        foreach (double x in new[] { -13d, 1, 14 }) p.Path(p.Blob(d + new Point(x, 3), 4.4, 3.6, 8, 0), Palette.Coral[3]);
        Bird(p, d + new Point(0, -1), .82, Blend(Palette.Teal, Palette.Stone, .15), Palette.Cream, 1);
        foreach (var (x, y) in new[] { (-48d, -34d), (-4, -40), (46, -28) })
            p.Path(p.Blob(t + new Point(x, y), 3, 4, 7, 0), "#bff2f6", Edge(Palette.Teal, 1.2));
        p.Tuft(c + new Point(-28, 8), 14, Palette.Grass, 8);
        p.Tuft(c + new Point(26, 8), 14, Palette.Grass, 8);
        Blossom(p, c + new Point(-38, 4), 5.4, Palette.Gold);
        Blossom(p, c + new Point(36, 5), 5, Palette.Coral);
        return p;
    }

    /// <summary>Saves for a rainy day, and has brought an umbrella.</summary>
    private static Picture PiggyBank()
    {
        var (p, c) = Cell(470, 50);
        string[] pig = Blend(Palette.Coral, Palette.Cream, .42);
        // The same disc twice, 9 apart, dark below and lighter above, gives the board its
        // thickness.
        p.Path(p.Blob(c + new Point(0, 0), 44, 18, 12, .01), Palette.Wood[1], Edge(Palette.Wood, 2.6));
        p.Path(p.Blob(c - new Point(0, 9), 44, 18, 12, .01),
            p.Linear(c - new Point(40, 20), c + new Point(40, 0), Palette.Wood[5], Palette.Wood[3]), Edge(Palette.Wood, 2.6));
        Point o = c - new Point(0, 46);
        // Legs and tail are painted before the body, which covers their upper ends. The legs begin
        // 14 below the middle of the body and end at 36, while the body reaches down to 34 at its
        // lowest, so only the feet look out.
        foreach (double x in new[] { -24d, -4, 20 })
            p.Path(Round(5, o + new Point(x - 8, 14), o + new Point(x + 8, 14), o + new Point(x + 7, 36),
                o + new Point(x - 7, 36)), pig[2], Edge(pig, 2.6));
        p.Line($"M{o + new Point(42, -10)}c14 -4 14 12 4 8c-8 -4 2 -14 12 -8", pig[0], 6.4);
        p.Line($"M{o + new Point(42, -10)}c14 -4 14 12 4 8c-8 -4 2 -14 12 -8", pig[3], 3.4);
        p.Path(p.Blob(o, 47, 34, 14, .01), p.Radial(o - new Point(18, 16), 76, pig[5], pig[4], pig[3], pig[2]), Edge(pig, 3.2));
        p.Path(Round(2, o + new Point(-4, -33), o + new Point(20, -33), o + new Point(20, -27),
            o + new Point(-4, -27)), "#5a2436", Edge(pig, 1.6));
        Point coin = o + new Point(8, -42);
        p.Path(p.Blob(coin, 13, 13, 12, 0), p.Radial(coin - new Point(4, 4), 16, Palette.Gold[5], Palette.Gold[4], Palette.Gold[3]),
            Edge(Palette.Gold, 2.6));
        // The slot is painted a second time, over the coin. The coin reaches down to -29 and the
        // slot begins at -33, so its lowest 4 units disappear and it seems to be half in. Without
        // this line it would float in front of the slot.
        p.Path(Round(2, o + new Point(-4, -33), o + new Point(20, -33), o + new Point(20, -27), o + new Point(-4, -27)), "#5a2436");
        Point h = o + new Point(-36, -6);
        // The factor k mirrors the slant, so both ears lean outwards. They come before the head,
        // which hides where they are attached.
        foreach (var (x, k) in new[] { (-14d, -1), (12, 1) })
            p.Path($"M{h + new Point(x, -22)}l{k * 4} -18l{k * 10} 12z", pig[3], Edge(pig, 2.4));
        p.Path(p.Blob(h, 27, 26, 13, .01), p.Radial(h - new Point(10, 12), 46, pig[5], pig[4], pig[3]), Edge(pig, 3));
        p.Path(p.Blob(h + new Point(-12, 6), 12, 9, 11, 0), pig[4], Edge(pig, 2.2));
        foreach (double x in new[] { -16d, -8 }) p.Path(p.Blob(h + new Point(x, 6), 2, 3, 7, 0), pig[0]);
        foreach (double x in new[] { -15d, 6 })
        {
            p.Path(p.Blob(h + new Point(x, -8), 3.4, 4.4, 8, 0), "#2b1c30");
            p.Path(p.Blob(h + new Point(x - 1.200, -10), 1.2, 1.3, 6, 0), "#ffffff");
        }

        // the umbrella is folded: so far it's dry
        Point u = o + new Point(38, 32);
        p.Line($"M{u}L{u + new Point(8, -82)}q2 -12 -9 -11", Palette.Wood[0], 5.4);
        p.Line($"M{u}L{u + new Point(8, -82)}q2 -12 -9 -11", Palette.Wood[4], 2.8);
        p.Path($"M{u + new Point(1, -6)}L{u + new Point(-5, -58)}L{u + new Point(18, -60)}Z", p.Linear(u - new Point(8, 40),
            u + new Point(18, -40), Palette.Teal[4], Palette.Teal[3], Palette.Teal[1]), Edge(Palette.Teal, 2.4));
        p.Tuft(c + new Point(-44, 8), 13, Palette.Grass, 8);
        p.Tuft(c + new Point(44, 6), 13, Palette.Grass, 8);
        Blossom(p, c + new Point(-54, 4), 5, White);
        return p;
    }

    /// <summary>On time, when he feels like it.</summary>
    private static Picture CuckooClock()
    {
        var (p, c) = Cell(480, 36, 290);
        // The post is planted before the case is painted, so that the case covers its upper end.
        Post(p, c + new Point(0, 4), 76, 15, Palette.Wood, .56);
        Vine(p, 9, 3, c + new Point(4, 2), c + new Point(-5, -22), c + new Point(5, -46));
        Point f = c + new Point(0, -74);
        // The chains start behind the case, whose lower edge lies 4 below f and is painted over
        // them. Each cone begins 4 above the end of its chain, so no gap shows between the two.
        foreach (var (x, y) in new[] { (-14d, 30d), (12, 42) })
        {
            p.Line($"M{f + new Point(x, 0)}L{f + new Point(x, y)}", Palette.Gold[1], 2.4);
            p.Path(Picture.Leaf(f + new Point(x, y - 4), f + new Point(x, y + 20), 8), Palette.Wood[2], Edge(Palette.Wood, 2.2));
        }

        p.Path(Round(4, f + new Point(-36, -56), f + new Point(36, -56), f + new Point(32, 4), f + new Point(-32, 4)), p.Linear(
            f + new Point(-34, -40), f + new Point(34, 0), Palette.Wood[5], Palette.Wood[4], Palette.Wood[2]), Edge(Palette.Wood, 3));
        Point face = f + new Point(0, -22);
        p.Path(p.Blob(face, 20, 20, 14, 0), Palette.Cream[5], Edge(Palette.Gold, 4));
        // Marks start at radius 16 and run inwards. Every third one goes on to 11.5 and is
        // thicker; the others stop at 14. That gives lengths of 4.5 and 2.
        for (int i = 0; i < 12; i++)
            p.Line($"M{face + Point.Polar(i * Math.Tau / 12, 16)}L{face + Point.Polar(i * Math.Tau / 12, i % 3 == 0 ? 11.5 : 14)}",
                Palette.Wood[0], i % 3 == 0 ? 2.4 : 1.4);
        // The hands are fixed, about 9 and 13 long: the short one shows a little past ten, the
        // long one just past twelve.
        p.Line($"M{face}L{face + new Point(-7, -6)}M{face}L{face + new Point(3, -13)}", Palette.Coral[1], 2.8);

        // his door, and his opinion
        Point d = f + new Point(0, -62);
        // The door stands in the gable, above the top of the case at -56. Its arch rises to about
        // -78, below the inner ridge of the roof at -86, so the roof doesn't cut into it.
        p.Path($"M{d + new Point(-14, 8)}L{d + new Point(-14, -8)}Q{d + new Point(0, -24)} {d + new Point(14, -8)}L{d + new Point(14, 8)}Z",
            "#4a2036", Edge(Palette.Wood, 2.6));
        p.Path(
            $"M{f + new Point(0, -106)}L{f + new Point(52, -52)}L{f + new Point(42, -42)}L{f + new Point(0, -86)}L{f + new Point(-42, -42)}L{f + new Point(-52, -52)}Z",
            p.Linear(f + new Point(-50, -90), f + new Point(50, -50), Palette.Coral[4], Palette.Coral[3], Palette.Coral[2]),
            Edge(Palette.Coral, 3));
        p.Line($"M{f + new Point(-45, -54)}L{f + new Point(0, -100)}", Palette.Coral[5], 3, "opacity=\".8\"");
        // The bird is painted after door and roof, so it leans out in front of them.
        Bird(p, d + new Point(-5, 8), .84, Blend(Palette.Teal, Palette.Gold, .1), Palette.Cream, -1, true);
        foreach (int s in new[] { -1, 1 })
            p.Path(Picture.Leaf(f + new Point(s * 4, 2), f + new Point(s * 34, -2), 9, s * 3), Palette.Oak[3], Edge(Palette.Oak, 2));
        p.Path(p.Blob(f + new Point(0, 2), 5, 5, 8, 0), Palette.Coral[3], Edge(Palette.Coral, 1.8));
        p.Tuft(c + new Point(-14, 7), 13, Palette.Grass, 7);
        p.Tuft(c + new Point(14, 8), 13, Palette.Grass, 7);
        Blossom(p, c + new Point(-24, 5), 5, Palette.Gold);
        return p;
    }
}
