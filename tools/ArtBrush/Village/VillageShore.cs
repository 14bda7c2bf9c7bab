/*
 * Paints two waterside scenes on raised decks, a cabin and a larger quay with a crane, and hands
 * them out by key. Both follow the same path: shadow, supporting posts, planks from back to front,
 * the house, then the goods and fittings standing on the deck. A local constant z holds the deck
 * height, and things on the deck add their own height to it. Fish, Anchor, Crane and BoxShadowOn
 * paint onto the Picture they are given and return nothing, so their effect depends on when they
 * are called.
 */
using static BrindleCove.ArtBrush.Buildings.LivedIn;
using static BrindleCove.ArtBrush.Mended.MendKit;
using static BrindleCove.ArtBrush.Village.VillageKit;

namespace BrindleCove.ArtBrush.Village;

/// <summary>Houses on posts: fishing cabin and cargo port.</summary>
public static class VillageShore
{
    /// <summary>
    /// The entries hold the methods themselves, so loading the class paints nothing, and asking for
    /// one picture does not run the other.
    /// </summary>
    public static readonly Dictionary<string, Func<Picture>> Pictures = new() { ["fishing-cabin"] = FishingCabin, ["cargo-port"] = Port };

    private static Picture FishingCabin()
    {
        var p = new Picture(640, 560, 4, 4, 72) { Anchor = new(320, 520) };
        // Deck height. The house base, railing posts, ropes and goods are all computed from it,
        // but the fish, life ring and wall lantern use fixed heights and must be moved by hand if
        // it changes.
        const double z = 44;
        Plan h = new(1.35, 3.55, 1.7, 3.55, 158, 250, 0, z + 4);
        // The ground outline of the deck is pushed right and down, most of all by 60 at the far
        // right corner, so the shadow shows beside the deck and not just beneath it.
        p.ShadowPath(
            Picture.Poly(
                p.Iso(3.9, .3) + new Point(6, 12),
                p.Iso(.3, .3) + new Point(10, 18),
                p.Iso(.3, 3.8) + new Point(60, 16),
                p.Iso(3.8, 3.8)
            ),
            8,
            .42
        );
        // A grid of three by three posts listed from back to front: a + b falls from 7.5 to .5.
        // Keep that order when adding one, or a rear post will cut across a nearer one.
        foreach (
            var (a, b) in new[] { (3.75, 3.75), (3.75, 2), (2, 3.75), (.25, 3.75), (2, 2), (3.75, .25), (.25, 2), (2, .25), (.25, .25) }
        )
        {
            Post(p, p.Iso(a, b), z, 16, Palette.Wood, .46, 0, true);
        }

        // Counts down because larger a is farther away. Boards are .2 wide at a step of .212,
        // leaving a gap of .012; the first covers a from 3.704 to 3.904, the last from .1 to .3.
        for (int i = 17; i >= 0; i--)
        {
            double a = .1 + i * .212;
            Plank(
                p,
                [p.Iso(a + .2, .12, z), p.Iso(a + .2, 3.88, z), p.Iso(a, 3.88, z), p.Iso(a, .12, z)],
                Palette.Wood,
                .72 + p.Between(-.08, .08),
                8,
                false
            );
        }
        House(
            p,
            h,
            Russet,
            Palette.Stone,
            (q, t) => p.Boards(q, 5, Palette.Teal, t - .12, true),
            (l, r) =>
            {
                // The near corner, where the two walls meet, is last in the list so its timber
                // overlaps whatever the other two leave there.
                foreach (var (x, y) in new[] { (l[0], l[3]), (r[1], r[2]), (l[1], l[2]) })
                {
                    p.Beam(x, y, 11, Palette.Cream, .78);
                }

                p.Beam(l[3], l[2], 9, Palette.Cream, .74);
                p.Beam(r[3], r[2], 9, Palette.Cream, .56);
                Window(p, l, .12, .34, .4, .74, Glass.Lit, Palette.Cream);
                Door(p, l, .58, .8, .46, .97, Palette.Coral, Palette.Cream);
                Window(p, r, .3, .52, .4, .72, Glass.Lit, Palette.Cream);
            },
            (_, c) => { },
            0
        );
        // Hangs on the right wall: b of 2.62 is about the middle of 1.7 to 3.55, and a of 1.2
        // stands a little in front of the wall at 1.35.
        Fish(p, p.Iso(1.2, 2.62, 196), 1.05);
        // life ring, nets, rods and the catch
        Point ring = p.Iso(1.33, 3.2, 92);
        // Three strokes on one outline. The 12 wide base shows as a rim of 1.75 on both sides of
        // the 8.5 wide ring, and the dashes on top alternate 12 painted with 11 left open. Their
        // radii must stay equal.
        p.Path(p.Blob(ring, 13, 16, 12, 0), "none", $"stroke=\"{Palette.Coral[0]}\" stroke-width=\"12\"");
        p.Path(p.Blob(ring, 13, 16, 12, 0), "none", $"stroke=\"{Palette.Cream[5]}\" stroke-width=\"8.5\"");
        p.Path(p.Blob(ring, 13, 16, 12, 0), "none", $"stroke=\"{Palette.Coral[3]}\" stroke-width=\"8.5\" stroke-dasharray=\"12 11\"");
        // Posts stand along the two near edges only. The rope points n0 to n4 below repeat these
        // five positions in the same order, at 38 above the deck where the posts reach 44, so edit
        // both together.
        foreach (var (a, b) in new[] { (3.8, .2), (2, .2), (.2, .2), (.2, 2), (.2, 3.8) })
        {
            Post(p, p.Iso(a, b, z), 44, 10, Palette.Wood);
        }

        Point n0 = p.Iso(3.8, .2, z + 38),
            n1 = p.Iso(2, .2, z + 38),
            n2 = p.Iso(.2, .2, z + 38),
            n3 = p.Iso(.2, 2, z + 38),
            n4 = p.Iso(.2, 3.8, z + 38);
        Rope(p, 4, n0, n1, n2, n3, n4);
        // The net hangs between the first two rope points. A quadratic curve goes only half way to
        // its control point, so the 22 in the upper edge sags 11 at the middle, and the lower edge
        // reaches 63.5 below the straight line between the points: a quarter of 46 and of 40, plus
        // half of 84.
        string net =
            $"M{n0}Q{Point.Mix(n0, n1, .5) + new Point(0, 22)} {n1}L{n1 + new Point(-4, 46)}Q{Point.Mix(n0, n1, .5) + new Point(0, 84)} {n0 + new Point(6, 40)}Z";
        p.Path(net, Palette.Teal[1], "opacity=\".28\"");
        p.Clip(net, () =>
        {
            // Starts 54 to the left of the net so that the slanting threads also fill its left
            // side. The threads run past the outline on purpose, and the clip trims them.
            for (int i = -6; i < 22; i++)
            {
                Point a = n0 + new Point(i * 9, -10);
                p.Line($"M{a}l80 130M{a + new Point(20, 0)}l-60 130", Palette.Sand[4], 1.7);
            }
        });
        Buoy(p, Point.Mix(n0, n1, .3) + new Point(0, 52), 9);
        Buoy(p, Point.Mix(n0, n1, .72) + new Point(0, 66), 9);
        // Crate calls back with a point c for its contents, and the lambda paints one small fish
        // there.
        Crate(p, .55, 1.05, z, .5, 20, c =>
            p.Path(
                Picture.Leaf(c + new Point(-9, 1), c + new Point(9, -3), 4),
                p.Linear(c - new Point(0, 5), c + new Point(0, 4), "#ffffff", Palette.Teal[4], Palette.Teal[2]),
                Edge(Palette.Teal, 1.4)
            )
        );
        Barrel(p, p.Iso(3.5, 1.25, z), 16, 38, Palette.Wood);
        Coil(p, p.Iso(1.5, .75, z + 4), 17);
        p.Beam(p.Iso(.85, .3, z + 6), p.Iso(.2, -.35, z + 92), 5, Palette.Wood, .7);
        // Repeats the end of the rod above; line and float hang from it, so both expressions must
        // match.
        Point tip = p.Iso(.2, -.35, z + 92);
        p.Line($"M{tip}Q{tip + new Point(14, 50)} {tip + new Point(10, 128)}", "#ffffff", 1.8);
        p.Path(p.Blob(tip + new Point(10, 130), 6, 6, 9, 0), Palette.Coral[3], Edge(Palette.Coral, 2));
        Lantern(p, p.Iso(2.2, 1.62, 134));
        // Perches on the railing post at the same a and b, 4 above its top.
        Bird(p, p.Iso(.2, 3.8, z + 48), 1.15, White, White, -1);
        return p;
    }

    /// <summary>
    /// Drawn around 0,0 and then placed by the transform. SVG applies the list from right to left:
    /// skew, scale, move. The skew of -20 degrees lifts the tail at x = 42 by about 15, so the fish
    /// climbs to the right along with the wall it hangs on.
    /// </summary>
    private static void Fish(Picture p, Point c, double k) => p.Group($"transform=\"translate({c}) scale({k}) skewY(-20)\"", () =>
        {
            p.Path(
                "M-36 0C-24 -20 8 -22 24 -4L40 -16Q36 0 42 14L24 4C8 20 -24 20 -36 0Z",
                p.Linear(new(0, -18), new(0, 16), Palette.Gold[4], Palette.Gold[3], Palette.Coral[3]),
                Edge(Palette.Gold, 3)
            );
            p.Path("M-6 -16Q4 -28 14 -24L12 -13Z", Palette.Coral[3], Edge(Palette.Gold, 2.4));
            p.Line("M-16 -12Q-9 0 -16 11M0 -7q5 5 0 10M10 -5q5 4 0 9", Palette.Gold[1], 2.6);
            p.Path(p.Blob(new(-24, -4), 4.2, 4.6, 8, 0), "#ffffff");
            p.Path(p.Blob(new(-24.5, -4), 2.4, 2.8, 8, 0), "#2b1c30");
        });

    /// <summary>
    /// The crane is called after the house because its foot, at a = 1.9, lies in front of the right
    /// wall at a = 2.2.
    /// </summary>
    private static Picture Port()
    {
        var p = new Picture(1060, 860, 8, 6, 79) { Anchor = new(450, 800) };
        const double z = 30;
        p.ShadowPath(
            Picture.Poly(p.Iso(6, 0) + new Point(6, 10), p.Iso(0, 0) + new Point(10, 16), p.Iso(0, 8) + new Point(40, 14), p.Iso(6, 8)),
            9,
            .42
        );
        // Only the two near edges get posts. This loop does the left edge with the shared front
        // corner as its last post; the next does the right edge and stops at b = 2 so the corner
        // is not drawn twice.
        foreach (double a in new[] { 5.85, 3.95, 2.05, .12 })
        {
            Post(p, p.Iso(a, .12), z - 4, 19, Palette.Wood, .5, 0, true);
        }
        foreach (double b in new[] { 7.85, 5.9, 3.95, 2 })
        {
            Post(p, p.Iso(.12, b), z - 4, 19, Palette.Wood, .42, 0, true);
        }

        // Boards run along a here, so the loop steps through b, again from the back: i = 25 covers
        // 7.695 to 7.985 and i = 0 covers .02 to .31, with gaps of .017.
        for (int i = 25; i >= 0; i--)
        {
            double b = .02 + i * .307;
            Plank(
                p,
                [p.Iso(5.98, b, z), p.Iso(5.98, b + .29, z), p.Iso(.02, b + .29, z), p.Iso(.02, b, z)],
                Palette.Wood,
                .7 + p.Between(-.07, .07),
                10,
                false,
                true
            );
        }
        Plan h = new(2.2, 5.7, 2.7, 5.3, 190, 316, 34, z);
        // Takes the same four footprint numbers as the plan above, so a moved or resized house
        // needs both changed. It comes first so the walls cover the inner part of the shadow.
        BoxShadowOn(p, 2.2, 5.7, 2.7, 5.3, z);
        House(
            p,
            h,
            Palette.Coral,
            Palette.Stone,
            (q, t) => p.Boards(q, 13, Palette.Cream, t),
            (l, r) =>
            {
                foreach (var (x, y) in new[] { (l[0], l[3]), (r[1], r[2]), (l[1], l[2]) })
                {
                    p.Beam(x, y, 13, Palette.Wood, .6);
                }

                Door(p, l, .36, .64, .42, .99, Palette.Teal, Palette.Wood, true, .34);
                Window(p, l, .09, .24, .42, .68, Glass.Lit, Palette.Wood);
                Window(p, l, .76, .91, .42, .68, Glass.Lit, Palette.Wood);
                Door(p, r, .3, .66, .38, .99, Palette.Teal, Palette.Wood);
            },
            (g, c) =>
            {
                // Calls the method below; the Anchor set when the Picture is created is a property
                // of Picture and unrelated.
                Anchor(p, c + new Point(0, 2));
            },
            0
        );
        Crane(p, p.Iso(1.9, 6.5, z));
        Lamp(p.Iso(5.7, .4, z));
        Lamp(p.Iso(.4, 7.6, z));
        void Lamp(Point f)
        {
            Post(p, f, 112, 12, Palette.Wood);
            // Starts 104 up the 112 high post and ends 22 to the right at height 102. The lantern
            // hangs from that end, 6 lower.
            p.Line($"M{f - new Point(0, 104)}q16 -10 22 2", Palette.Wood[0], 4);
            Lantern(p, f + new Point(22, -96));
        }
        // goods wait for the next ship
        Crate(p, 4.7, 1.5, z, .8, 46);
        Crate(p, 3.8, 1.55, z, .72, 40);
        // Stacked on the two crates before it. Its base at 44 above the deck falls between their
        // heights of 46 and 40, and it must follow them to cover their tops.
        Crate(p, 4.3, 1.6, z + 44, .66, 36);
        Crate(p, 2.7, 1, z, .6, 26, c =>
            p.Path(
                p.Blob(c, 10, 9.5),
                p.Radial(c - new Point(3, 4), 14, Palette.Coral[5], Palette.Coral[3], Palette.Coral[1]),
                Edge(Palette.Coral, 1.2)
            )
        );
        foreach (var (a, b) in new[] { (1.5, 2.95), (1.1, 2.65), (1.6, 2.4) })
        {
            Barrel(p, p.Iso(a, b, z), 19, 44, Palette.Wood);
        }

        Sack(p, p.Iso(.9, 5.4, z), 23);
        Sack(p, p.Iso(.65, 5.05, z), 20, Palette.Teal);
        Coil(p, p.Iso(5, .75, z + 4), 22);
        Coil(p, p.Iso(.8, 1.5, z + 4), 20);
        foreach (var (a, b) in new[] { (5.85, .15), (3, .15), (.15, .15), (.15, 2.7), (.15, 5.2), (.15, 7.85) })
        {
            // Both rope rings wrap this post 13 above its foot; the 7 wide stroke leaves a rim of
            // 1.5 around the 4 wide one.
            Point f = p.Iso(a, b, z);
            Post(p, f, 34, 19, Palette.Wood, .56);
            p.Path(p.Blob(f - new Point(0, 13), 12, 5, 10, 0), "none", $"stroke=\"{Palette.Sand[0]}\" stroke-width=\"7\"");
            p.Path(p.Blob(f - new Point(0, 13), 12, 5, 10, 0), "none", $"stroke=\"{Palette.Sand[4]}\" stroke-width=\"4\"");
        }
        // A slightly negative b puts the buoys just outside the deck edge, and height 12 puts them
        // below the boards at 30. They are drawn after the planks so they hang in front of the
        // side.
        Buoy(p, p.Iso(1.6, -.02, 12), 13);
        Buoy(p, p.Iso(4.4, -.02, 12), 13);
        Bird(p, p.Iso(.15, .15, z + 38), 1.3, White, White, -1);
        return p;
    }

    /// <summary>
    /// Shadow on a raised surface, with the corners taken at height z. It is a band about 60 wide
    /// beside the face at a0 and a thin strip of 8 to 10 under the face at b0. The corners go round
    /// the outline in order; swapping two would make it cross itself.
    /// </summary>
    private static void BoxShadowOn(Picture p, double a0, double a1, double b0, double b1, double z) =>
        p.Path(
            Picture.Poly(
                p.Iso(a1, b0, z) + new Point(0, 8),
                p.Iso(a0, b0, z) + new Point(6, 10),
                p.Iso(a0, b0, z) + new Point(60, 22),
                p.Iso(a0, b1, z) + new Point(64, 8),
                p.Iso(a0, b1, z)
            ),
            Palette.Shade,
            $"opacity=\".3\" {p.Blur(5)}"
        );

    private static void Anchor(Picture p, Point c)
    {
        // One path with three strokes: shank, crossbar and arms. The crossbar rises 6 to the right
        // and the right arm ends 18 above the left, which tilts the figure to suit the right wall.
        // Both passes use this same string so the rim stays even.
        string d =
            $"M{c + new Point(0, -18)}L{c + new Point(0, 24)}M{c + new Point(-13, -6)}L{c + new Point(13, -12)}M{c + new Point(-20, 14)}Q{c + new Point(-10, 34)}"
            + $" {c + new Point(0, 24)}Q{c + new Point(14, 22)} {c + new Point(20, -4)}";
        p.Line(d, Palette.Wood[0], 12);
        p.Line(d, Palette.Gold[3], 7);
        // The ring centre is 25 up with a radius of 7.5, so its lower side meets the shank, which
        // ends at 18.
        p.Path(p.Blob(c - new Point(0, 25), 7, 7.5, 9, 0), "none", $"stroke=\"{Palette.Wood[0]}\" stroke-width=\"9\"");
        p.Path(p.Blob(c - new Point(0, 25), 7, 7.5, 9, 0), "none", $"stroke=\"{Palette.Gold[3]}\" stroke-width=\"4.6\"");
    }

    /// <summary>A harbour crane of wood: a mast, a painted boom, and a great wheel to wind the rope.</summary>
    private static void Crane(Picture p, Point f)
    {
        p.Path(p.Blob(f + new Point(26, 8), 92, 38), Palette.Shade, $"opacity=\".35\" {p.Blur(6)}");
        p.Path(p.Blob(f, 66, 32, 14, 0), Palette.Wood[1], Edge(Palette.Wood, 3));
        p.Path(p.Blob(f - new Point(0, 13), 66, 32, 14, 0), Palette.Wood[4], Edge(Palette.Wood, 3));
        // Seams on the round base, longest in the middle. For i = 0 the line begins at -10,-33 and
        // runs 20 across and 36 down; for i = 3 or -3 it drops only 9, keeping it within the disc.
        for (int i = -3; i < 4; i++)
        {
            p.Line($"M{f + new Point(i * 17 - 10, -13 - 5 * (4 - Math.Abs(i)))}l20 {10 * (4 - Math.Abs(i)) * .9:0.#}", Palette.Wood[2], 2);
        }

        // Fixed points of the crane, measured upwards from b. Tail, hinge and tip lie almost on
        // one line, with slopes of 27 over 82 and 70 over 212. The boom is a single beam from tail
        // to tip, so if that ratio changes it will miss the hinge pin.
        Point b = f - new Point(0, 12),
            top = b - new Point(0, 312),
            hinge = b - new Point(0, 196),
            tip = hinge + new Point(212, -70),
            tail = hinge + new Point(-82, 27);
        // The braces lead to a spot 126 above the base and come before the mast, which hides where
        // they meet.
        p.Beam(b + new Point(-44, -4), hinge + new Point(-2, 70), 12, Palette.Wood, .6);
        p.Beam(b + new Point(46, -2), hinge + new Point(2, 70), 12, Palette.Wood, .46);
        p.Beam(b, top, 24, Palette.Wood, .56);
        foreach (double y in new[] { 60d, 150, 260 })
        {
            p.Line($"M{b + new Point(-12, -y)}Q{b + new Point(0, -y + 7)} {b + new Point(12, -y)}", Palette.Stone[0], 9);
            p.Line($"M{b + new Point(-11, -y)}Q{b + new Point(0, -y + 7)} {b + new Point(8, -y + 2)}", Palette.Stone[3], 5);
        }
        // Stays are drawn before the boom so that it covers their lower ends.
        foreach (Point e in new[] { Point.Mix(hinge, tip, .96), tail })
        {
            p.Line($"M{top + new Point(0, 8)}L{e}", Palette.Sand[0], 6);
            p.Line($"M{top + new Point(0, 8)}L{e}", Palette.Sand[4], 3.4);
        }
        // boom in the colours of the cove
        p.Beam(tail, tip, 21, Palette.Cream, .74);
        // Square ends keep the stripes apart. The gap between two is about 26 long, and round caps
        // on a 21 wide stroke would take 10.5 from it at either side.
        const string flat = "stroke-linecap=\"butt\"";
        for (int i = 0; i < 6; i++)
        {
            Point x = Point.Mix(tail, tip, .04 + i * .165),
                y = Point.Mix(tail, tip, .12 + i * .165);
            // Full width first, then a band 5 higher and one 7 lower. Both narrow bands stay
            // inside the 21 wide stripe, which gives the flat colour a rounded look.
            p.Line($"M{x}L{y}", Palette.Coral[3], 21, flat);
            p.Line($"M{x - new Point(0, 5)}L{y - new Point(0, 5)}", Palette.Coral[4], 6, flat);
            p.Line($"M{x + new Point(0, 7)}L{y + new Point(0, 7)}", Palette.Coral[2], 6, flat);
        }
        Point stone = tail + new Point(-2, 46);
        p.Line($"M{tail}L{stone}", Palette.Sand[0], 5);
        p.Path(
            Round(6, stone + new Point(-24, -10), stone + new Point(2, 0), stone + new Point(2, 40), stone + new Point(-24, 28)),
            Palette.Stone[4],
            Edge(Palette.Stone, 3)
        );
        p.Path(
            Round(6, stone + new Point(2, 0), stone + new Point(24, -10), stone + new Point(24, 28), stone + new Point(2, 40)),
            Palette.Stone[2],
            Edge(Palette.Stone, 3)
        );
        p.Path(
            Round(5, stone + new Point(-24, -10), stone + new Point(0, -20), stone + new Point(24, -10), stone + new Point(2, 0)),
            Palette.Stone[5],
            Edge(Palette.Stone, 2.4)
        );
        p.Path(
            p.Blob(hinge, 12, 12, 10, 0),
            p.Radial(hinge - new Point(3, 4), 15, Palette.Gold[5], Palette.Gold[3], Palette.Gold[1]),
            Edge(Palette.Gold, 2.6)
        );
        p.Path(
            p.Blob(top - new Point(0, 6), 11, 11, 10, 0),
            p.Radial(top - new Point(3, 9), 14, Palette.Gold[5], Palette.Gold[3], Palette.Gold[1]),
            Edge(Palette.Gold, 2.6)
        );
        Point m = b - new Point(10, 62);
        // Turns an angle and radius into a point on a wheel seen at a slant: x shrinks to .88 and
        // y gains .36 of the sideways part. At(0, 44) is 38.7 right and 15.8 down, while a quarter
        // turn further is straight down by 44, so the wheel tilts down to the right.
        Point At(double t, double r) => m + new Point(Math.Cos(t) * r * .88, Math.Sin(t) * r + Math.Cos(t) * r * .36);
        string ring = Picture.Soft([.. Enumerable.Range(0, 20).Select(i => At(i * Math.Tau / 20, 44))]);
        // Spokes run from 4 to 54, ten beyond the rim at 44, so their ends stick out as handles.
        // The rim is painted over them next.
        for (int i = 0; i < 8; i++)
        {
            p.Beam(At(i * Math.Tau / 8 + .2, 4), At(i * Math.Tau / 8 + .2, 54), 6.5, Palette.Wood, .7);
        }

        p.Line(ring, Palette.Wood[0], 13);
        p.Line(ring, Palette.Wood[4], 9.5);
        p.Line(ring, Palette.Wood[2], 2, "transform=\"translate(0 2.5)\"");
        p.Path(
            p.Blob(m, 10, 11, 9, 0),
            p.Radial(m - new Point(3, 3), 13, Palette.Gold[5], Palette.Gold[3], Palette.Gold[1]),
            Edge(Palette.Gold, 2.4)
        );
        // the load
        Point h = Point.Mix(tail, tip, .965),
            load = h + new Point(0, 190);
        // The rope goes from the wheel over the pulley at h and down to 36 above the load, the
        // same point where the three slings below begin.
        p.Line($"M{m + new Point(14, -40)}L{h}L{load - new Point(0, 36)}", Palette.Sand[0], 5);
        p.Line($"M{m + new Point(14, -40)}L{h}L{load - new Point(0, 36)}", Palette.Sand[4], 2.6);
        p.Path(p.Blob(h, 13, 13, 10, 0), Palette.Teal[3], Edge(Palette.Teal, 3));
        p.Path(p.Blob(h, 4.5, 4.5, 8, 0), Palette.Gold[4], Edge(Palette.Teal, 1.6));
        Point[] k = [load + new Point(-36, 0), load + new Point(0, -17), load + new Point(36, 0), load + new Point(0, 18)];
        Point dn = new(0, 42);
        p.Boards(k, 4, Palette.Wood, .86);
        p.Boards([k[0], k[3], k[3] + dn, k[0] + dn], 3, Palette.Wood, .74, true);
        p.Boards([k[3], k[2], k[2] + dn, k[3] + dn], 3, Palette.Wood, .48, true);
        // Index 1 is left out because the back corner is hidden by the box.
        foreach (Point c in new[] { k[0], k[2], k[3] })
        {
            p.Beam(c, c + dn, 5, Palette.Wood, .78);
            p.Line($"M{load - new Point(0, 36)}L{c}", Palette.Sand[0], 4.4);
            p.Line($"M{load - new Point(0, 36)}L{c}", Palette.Sand[4], 2.2);
        }
    }
}
