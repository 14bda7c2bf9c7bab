/*
 * Paints the watermill as a ruin, as a whole, and as three layers: the mill with the still parts
 * of its wheel, the turning wheel seen flat, and the things in front of it. The layers come from
 * the same methods as the whole picture, so they fit on top of each other in the order body,
 * wheel, bank. Mill does the house for both states, Drum adds the rims behind, Wheel the turning
 * part and BeforeWheel the rest. Site gives house and bank the same size and anchor, and WheelR
 * sets the scale of both the whole and the broken wheel.
 */
using static BrindleCove.ArtBrush.Buildings.LivedIn;
using static BrindleCove.ArtBrush.Mended.MendKit;

namespace BrindleCove.ArtBrush.Mended;

/// <summary>The watermill: the ruin, the mended mill, and the same in pieces, so that its wheel can turn.</summary>
public static class MendedMill
{
    /// <summary>
    /// Functions, not finished pictures: nothing is painted until one is called. The three last
    /// names are the layers from which "watermill" can be put together.
    /// </summary>
    public static readonly Dictionary<string, Func<Picture>> Pictures = new()
    {
        ["watermill-0"] = () => Mill(true),
        ["watermill"] = Whole,
        ["watermill-body"] = Body,
        ["watermill-wheel"] = WheelAlone,
        ["watermill-bank"] = Front,
    };

    /// <summary>
    /// Radius to which the wheel's parts are scaled, in picture units: the rim runs at .88 of it,
    /// about 81, and the paddles reach 1.07, about 98.
    /// </summary>
    private const double WheelR = 92;

    private static Picture Whole()
    {
        var p = Body();
        var m = NearSide(p);
        // The matrix turns the flat wheel into the slanted one: x becomes .86 x, and y gains .43
        // x. At uses the same two factors for the rims behind, so they must change together. A rim
        // point (92, 0) lands at m + (79.12, 39.56) both ways.
        p.Group($"transform=\"matrix(.86 .43 0 1 {m.X:0.##} {m.Y:0.##})\"", () => Wheel(p));
        BeforeWheel(p);
        return p;
    }

    /// <summary>All that lies behind the wheel.</summary>
    private static Picture Body()
    {
        // Mill has already painted the near bank, so Drum has to clip itself to stay off it.
        var p = Mill(false);
        Drum(p);
        return p;
    }

    /// <summary>Seen from straight ahead; "motion.json" lays it on the wall.</summary>
    private static Picture WheelAlone()
    {
        // The middle of the wheel sits on the anchor, so it can be turned about that point. The
        // paddles reach about 100 from there, which leaves some 20 units of room on each side.
        var p = new Picture(240, 240, 1, 1, 23) { Anchor = new(120, 120) };
        p.Group("transform=\"translate(120 120)\"", () => Wheel(p));
        return p;
    }

    private static Picture Front()
    {
        // Starts from an empty Site, so the layer holds nothing but what BeforeWheel paints and is
        // clear elsewhere.
        var p = Site();
        BeforeWheel(p);
        return p;
    }

    /// <summary>
    /// Shared by the mill and the bank layer. If one of them got another size or anchor, they would
    /// no longer lie on each other.
    /// </summary>
    private static Picture Site() => new(580, 540, 4, 4, 23) { Anchor = new(300, 512) };

    private static Picture Mill(bool ruin)
    {
        var p = Site();
        const double a0 = .7,
            a1 = 3.3,
            b0 = 1.15,
            b1 = 3.5;
        string[] stone = ruin ? MossStone : Palette.Stone,
            wood = ruin ? OldWood : Palette.Wood,
            cream = ruin ? OldCream : Palette.Cream,
            teal = ruin ? OldTeal : Palette.Teal;
        Glass glass = ruin ? Glass.Boarded : Glass.Lit;
        BoxShadow(p, a0, a1, b0, b1, 150);
        p.Flare = .0005;
        p.FlareX = (p.Iso((a0 + a1) / 2, (b0 + b1) / 2) - p.Anchor).X;
        // A stone storey up to 70, then plaster up to 172 that juts out by .06 on all sides; the
        // roof starts at 170 and covers the upper edge.
        p.Masonry(p.FaceL(a0, a1, b0, 0, 70), 4, 7, stone, .78);
        p.Masonry(p.FaceR(b0, b1, a0, 0, 70), 4, 6, stone, .5);
        Point[] l = p.FaceL(a0 - .06, a1 + .06, b0 - .06, 70, 172),
            r = p.FaceR(b0 - .06, b1 + .06, a0 - .06, 70, 172);
        Plaster(p, l, cream, .82, ruin ? 3 : 0);
        Plaster(p, r, cream, .58, ruin ? 3 : 0);

        // Posts first, then the two rails across their ends.
        void Beams(Point[] q, double t, double[] posts)
        {
            foreach (double u in posts)
            {
                p.Beam(p.Quad(q, u, 0), p.Quad(q, u, 1), 11, wood, t);
            }

            p.Beam(p.Quad(q, 0, .02), p.Quad(q, 1, .02), 11, wood, t);
            p.Beam(p.Quad(q, 0, 1), p.Quad(q, 1, 1), 13, wood, t);
        }
        // The slanting braces go under the posts and rails, which hide their cut ends.
        p.Beam(p.Quad(l, .02, .95), p.Quad(l, .3, .05), 9, wood, .52);
        p.Beam(p.Quad(r, .98, .95), p.Quad(r, .68, .05), 9, wood, .38);
        // Neither list names the near corner, u = 1 on the left and u = 0 on the right. Its post
        // is drawn once, afterwards, over both walls. The windows fit between the two inner posts.
        Beams(l, .56, [0, .32, .68]);
        Beams(r, .4, [.33, .67, 1]);
        p.Beam(l[1], l[2], 13, wood, .62);
        Window(p, l, .41, .59, .28, .72, glass, wood);
        Window(p, r, .42, .58, .28, .72, ruin ? Glass.Broken : glass, wood);
        if (!ruin)
        {
            FlowerBox(p, p.Quad(r, .38, .86), p.Quad(r, .62, .86));
        }

        // The quad is the stone storey only, from 70 down to the ground and flush with the stone,
        // so the door's shares count from there and not from the eaves.
        Door(
            p,
            [p.Iso(a0, b0, 70), p.Iso(a0, b1, 70), p.Iso(a0, b1, 0), p.Iso(a0, b0, 0)],
            .36,
            .62,
            .3,
            .99,
            teal,
            wood,
            true,
            ruin ? .5 : 0
        );

        // chimney behind the ridge; the ruin has lost half of it
        double ca = 2.7,
            cb = 2.9,
            top = ruin ? 286 : 322;
        // Painted before the roof, which then covers the foot of the chimney. The ruin's stops at
        // 286, level with the ridge, and gets fewer rows of stone.
        p.Masonry(p.FaceL(ca, ca + .42, cb, 190, top), ruin ? 5 : 7, 2, stone, .74);
        p.Masonry(p.FaceR(cb, cb + .42, ca, 190, top), ruin ? 5 : 7, 2, stone, .46);
        p.Path(Picture.Poly(p.Top(ca - .03, ca + .45, cb - .03, cb + .45, top + 4)), stone[4], Edge(stone, 3));
        p.Path(Picture.Poly(p.Top(ca + .1, ca + .32, cb + .1, cb + .32, top + 5)), stone[0]);
        if (ruin)
        {
            // Stork before nest, so that the rim of the nest hides her feet.
            Point c = p.Iso(ca + .2, cb + .2, top + 8);
            Stork(p, c + new Point(0, 2), 1.05);
            Nest(p, c + new Point(0, 3), 30, false);
        }

        bool Gone(double u, double v) =>
            ruin && (Hole(u, v, .6, .36, .17, .25) || Hole(u, v, .12, .84, .13, .2) || Hole(u, v, .98, .98, .12, .2));
        Saddle(
            p,
            a0,
            a1,
            b0,
            b1,
            170,
            286,
            .34,
            teal,
            wood,
            ruin ? 16 : 7,
            q =>
            {
                if (ruin)
                {
                    OldShingles(p, q, 8, 12, teal, .56, Gone);
                }
                else
                {
                    p.Shingles(q, 8, 12, teal, .6, 9);
                }
            },
            g =>
            {
                // Heights repeat the 170 and 286 given to Saddle, and .06 is the overhang of the
                // plastered storey; they have to change together.
                Point[] q = p.FaceR(b0, b1, a0 - .06, 170, 286);
                if (ruin)
                {
                    OldBoards(p, q, 10, wood, .5, false, i => i is 6 ? .5
                        : i is 7 ? .3
                        : 1);
                }
                else
                {
                    p.Boards(q, 10, wood, .5);
                }

                Point c = Point.Mix(Point.Mix(g[0], g[2], .5), g[1], .36);
                // The ruin's gable has no round window; its boards 6 and 7 are cut short instead.
                if (ruin)
                {
                    return;
                }

                p.Path(
                    p.Blob(c, 16, 18, 10, 0),
                    p.Radial(c, 18, Palette.LitWindow),
                    $"stroke=\"{Palette.Wood[3]}\" stroke-width=\"6\""
                );
                p.Line(
                    $"M{c + new Point(-15, -3)}L{c + new Point(15, 3)}M{c + new Point(0, -17)}L{c + new Point(0, 17)}",
                    Palette.Wood[3],
                    3.4
                );
            }
        );
        // From here on everything belongs to the ground and water, which are drawn without the
        // house's flare.
        p.Flare = 0;
        Channel(p, ruin);
        if (ruin)
        {
            // The order counts: channel, wheel, then bank, so that the wheel stands in the water
            // behind the near wall. The mended mill leaves the wheel out here because Body and
            // Whole add it in pieces.
            AboveBank(p, () => BrokenWheel(p));
        }

        Bank(p, stone);
        if (ruin)
        {
            Vine(p, 16, 6, p.Iso(a0, b0, 4), p.Iso(a0, b0, 80), p.Iso(a0, b0, 150), p.Iso(a0 + .1, b0 - .2, 168), p.Iso(a0 + .6, b0, 190));
            Vine(p, 14, 3, p.Iso(a0, b1, 6), p.Iso(a0, b1 - .1, 90), p.Iso(a0, b1 - .4, 130));
            Plank(p, [p.Iso(.5, 2.5), p.Iso(.5, 3.3), p.Iso(.3, 3.3), p.Iso(.3, 2.5)], OldWood, .7, 6);
            Bush(p, p.Iso(.3, 3.85), 24);
            Bush(p, p.Iso(4.05, .6), 30, 4, White);
            Bush(p, p.Iso(.42, 1.5), 19, 3, White);
            foreach (double b in new[] { 1.9, 2.3, 3.1, 3.5 })
            {
                p.Tuft(p.Iso(.5, b), p.Between(17, 26), Palette.Grass, 9);
            }
        }
        else
        {
            Sack(p, p.Iso(.35, 2.95), 19);
            Sack(p, p.Iso(.15, 3.25) + new Point(4, 2), 16);
            Barrel(p, p.Iso(.42, 1.5), 15, 36, Palette.Wood);
            Bush(p, p.Iso(.3, 3.85), 20, 4);
            Bush(p, p.Iso(4.05, .6), 24, 3);
        }
        // BeforeWheel repeats this row at the same places, since it paints the bank a second time
        // over the foot of the wheel.
        for (int i = 0; i < 8; i++)
        {
            p.Tuft(p.Iso(i * .47, .12) + new Point(0, 9), p.Between(9, 15) * (ruin ? 1.5 : 1), Palette.Grass, 6);
        }

        return p;
    }

    private static void Channel(Picture p, bool dry)
    {
        // The channel runs in front of the wall: its far edge is at .98, the house begins at 1.15.
        Point[] q = [p.Iso(3.9, .98), p.Iso(-.05, .98), p.Iso(-.05, .2), p.Iso(3.9, .2)];
        p.Path(Picture.Poly(q), dry ? "#5f8f6e" : "#1f8fc0", Edge(Palette.Stone, 4));
        p.Clip(Picture.Poly(q), () =>
        {
            // Strokes start inside but may run past the edge, which is why the clip is needed. i %
            // 3 makes 9 of the 26 light ones.
            for (int i = 0; i < 26; i++)
            {
                Point a = p.Iso(p.Between(0, 3.7), p.Between(.25, .95));
                p.Line(
                    $"M{a}l{p.Between(18, 44):0.#} {p.Between(9, 20):0.#}",
                    dry ? (i % 3 == 0 ? "#a9c88a" : "#4b7a66")
                        : i % 3 == 0 ? "#d8fbf4"
                        : "#55cfe0",
                    p.Between(2, 4),
                    "opacity=\".8\""
                );
            }
            if (dry)
            {
                // Leaves lie on top of the strokes, and only in the ruin's channel.
                for (int i = 0; i < 9; i++)
                {
                    p.Path(
                        p.Blob(p.Iso(p.Between(.2, 3.7), p.Between(.3, .85)), p.Between(7, 12), p.Between(4, 6)),
                        Palette.At(Palette.Oak, p.Between(.55, .85)),
                        $"stroke=\"{Palette.Oak[1]}\" stroke-width=\"1.2\""
                    );
                }
            }
        });
    }

    private static void Bank(Picture p, string[] stone)
    {
        // The front wall and its right end reach from 7 above the ground to 8 below it, and end
        // where the channel does, at 3.9 and -.05.
        p.Masonry([p.Iso(3.9, .2, 7), p.Iso(-.05, .2, 7), p.Iso(-.05, .2, -8), p.Iso(3.9, .2, -8)], 1, 11, stone, .8);
        p.Masonry(p.FaceR(.2, 1, -.05, -8, 7), 1, 3, stone, .5);
    }

    /// <summary>What hangs lower than the near bank is hidden by it.</summary>
    private static void AboveBank(Picture p, Action draw)
    {
        // The clip's lower edge runs along the bank at height 5, 2 below its top, so that no gap
        // opens between wheel and stones. It goes well past both ends of the channel so that the
        // wheel is not cut at the sides.
        Point left = p.Iso(5.5, .2, 5),
            right = p.Iso(-1.5, .2, 5),
            up = new(0, 420);
        p.Clip(Picture.Poly(left, right, right - up, left - up), draw);
    }

    /// <summary>The wheel has slipped from its axle and leans in the reeds.</summary>
    private static void BrokenWheel(Picture p)
    {
        // 28 lower than the axle of the whole wheel, which is at 78.
        Point m = p.Iso(2.05, .62, 50);
        // Stands in for the class's own At inside this method. The slope is .56 instead of .43, so
        // the wheel leans more than the mended one.
        Point At(double t, double r, double off) =>
            m + new Point(Math.Cos(t) * r * .86 - off * 20, Math.Sin(t) * r * .96 + Math.Cos(t) * r * .56 + off * 10);
        // 25 points make 24 steps, so both from and to are reached exactly and the broken ends lie
        // where the angles say.
        string Arc(double r, double off, double from, double to) =>
            "M" + string.Join("L", Enumerable.Range(0, 25).Select(i => At(from + (to - from) * i / 24, r, off)));
        p.Beam(p.Iso(2.05, 1.1, 66), p.Iso(2.05, .5, 66), 15, OldWood, .4);
        // The far rim comes first, then the paddles between the rims, then the near rim over them.
        // Paddles are therefore drawn only in the second round.
        foreach (double off in new[] { -.55, .55 })
        {
            double tone = off > 0 ? .66 : .34;
            (double from, double to) = off > 0 ? (-.5, 4.35) : (-1.2, 3.4);
            if (off > 0)
            {
                foreach (int i in new[] { 0, 1, 3, 4, 7 })
                {
                    double t = i * Math.Tau / 12 + .15;
                    Plank(
                        p,
                        [At(t, WheelR * .74, -.55), At(t, WheelR * 1.08, -.55), At(t, WheelR * 1.08, .55), At(t, WheelR * .74, .55)],
                        OldWood,
                        .62,
                        3,
                        false
                    );
                }
            }

            // Six spokes would be 0 to 5. The near side lacks number 5 and has 4 snapped at half
            // the radius; the far side keeps three.
            foreach (int i in off > 0 ? new[] { 0, 1, 2, 3, 4 } : [0, 2, 3])
            {
                p.Beam(
                    At(i * Math.Tau / 6 + .15, 0, off),
                    At(i * Math.Tau / 6 + .15, WheelR * (i == 4 ? .5 : .88), off),
                    9,
                    OldWood,
                    tone - .06
                );
            }

            string ring = Arc(WheelR * .88, off, from, to);
            // 17 wide and dark below 13.5 wide and lighter leaves an outline of 1.75 on either
            // side. Drum and Spokes do the same.
            p.Line(ring, OldWood[0], 17);
            p.Line(ring, Palette.At(OldWood, tone), 13.5);
            p.Line(Arc(WheelR * .925, off, from, to), Palette.At(OldWood, tone + .22), 3.2);
            p.Line(Arc(WheelR * .83, off, from, to), Palette.At(OldWood, tone - .2), 2.4);
        }
        Point hub = At(0, 0, .62);
        p.Path(
            p.Blob(hub, 14, 16, 10, .02),
            p.Radial(hub - new Point(4, 5), 20, OldGold[5], OldGold[3], OldGold[1]),
            $"stroke=\"{Palette.Gold[0]}\" stroke-width=\"2.5\""
        );
        p.Path(p.Blob(hub, 5, 6, 8, 0), OldGold[0]);
        Vine(p, 15, 4, At(2.4, WheelR * .9, .55), At(2.9, WheelR * .9, .55), At(3.4, WheelR * .9, .55), At(3.8, WheelR * .9, .55));
        Vine(p, 13, 2, At(.9, WheelR * .9, .55), At(.4, WheelR * .9, .55));
        Reeds(p, p.Iso(3.1, .3), 34);
        Reeds(p, p.Iso(.9, .34), 30);
        // -.5 is the angle where the near rim breaks off, so the bird sits at its upper end.
        Bird(p, At(-.5, WheelR * .96, .55) - new Point(0, 4), .95, Palette.Gold, Palette.Cream, -1);
    }

    /// <summary>A point of the wheel: its angle, how far from the axle, and how far from the wall.</summary>
    private static Point At(Picture p, double t, double r, double off) =>
        p.Iso(2.05, .62, 78) + new Point(Math.Cos(t) * r * .86 - off * 20, Math.Sin(t) * r + Math.Cos(t) * r * .43 + off * 10);

    /// <summary>
    /// Centre of the wheel's front, .55 out from the middle plane. Drum draws the far rim at -.55,
    /// which gives the wheel its depth.
    /// </summary>
    private static Point NearSide(Picture p) => At(p, 0, 0, .55);

    private static string Circle(double r) => Picture.Soft([.. Enumerable.Range(0, 24).Select(i => Point.Polar(i * Math.Tau / 24, r))]);

    /// <summary>Axle, far rim and the inside between the rims; they look the same at every angle.</summary>
    private static void Drum(Picture p)
    {
        string Ring(double r, double off) => Picture.Soft([.. Enumerable.Range(0, 24).Select(i => At(p, i * Math.Tau / 24, r, off))]);
        AboveBank(p, () =>
        {
            // The axle runs from well behind the far rim to just beyond the near one, where the
            // hub will cover its end.
            p.Beam(At(p, 0, 0, -1.2), At(p, 0, 0, .7), 15, Palette.Wood, .4);
            p.Line(Ring(WheelR * .88, -.55), Palette.Wood[0], 17);
            p.Line(Ring(WheelR * .88, -.55), Palette.Wood[2], 13.5);
            p.Line(Ring(WheelR * .83, -.55), Palette.Wood[1], 3);
            // Six rings, from -.4 to .4, fill the space between the rims. Their tone rises from
            // .28 to .36, so the inside gets lighter towards the viewer.
            for (double off = -.4; off < .5; off += .16)
            {
                p.Line(Ring(WheelR * .84, off), Palette.At(Palette.Wood, .32 + off * .1), 5);
            }
        });
    }

    /// <summary>What turns, about the middle of the picture.</summary>
    private static void Wheel(Picture p)
    {
        // Both parts draw around (0, 0), so the caller has to open a group that moves them into
        // place. The rim, which is part of Spokes, must lie over the paddles.
        Paddles(p);
        Spokes(p);
    }

    /// <summary>The hub, whose light stays where it is, and the water and the bank that hide the foot of the wheel.</summary>
    private static void BeforeWheel(Picture p)
    {
        Point hub = At(p, 0, 0, .62);
        string brass = p.Radial(hub - new Point(4, 5), 20, Palette.Gold[5], Palette.Gold[3], Palette.Gold[1]);
        p.Path(p.Blob(hub, 15, 17, 10, .02), brass, Edge(Palette.Gold, 2.5));
        p.Path(p.Blob(hub, 5, 6, 8, 0), Palette.Gold[1]);
        // A strip of water in the channel's colour covers the foot of the wheel. Foam, bank and
        // grass follow in that order, each hiding the lower edge of the one before.
        p.Path(Picture.Poly(p.Iso(3.2, .45), p.Iso(.9, .45), p.Iso(.9, .2), p.Iso(3.2, .2)), "#1f8fc0");
        AboveBank(p, () => Splash(p, p.Iso(2.05, .42)));
        Bank(p, Palette.Stone);
        for (int i = 0; i < 8; i++)
        {
            p.Tuft(p.Iso(i * .47, .12) + new Point(0, 9), p.Between(9, 15), Palette.Grass, 6);
        }
    }

    private static void Paddles(Picture p)
    {
        const double r0 = WheelR * .72,
            r1 = WheelR * 1.07;
        for (int i = 0; i < 12; i++)
        {
            // One paddle every 30 degrees. The offset of 8 is close to the .15 radians, about 8.6
            // degrees, of the spokes and joints, so paddles sit near the nails.
            p.Group($"transform=\"rotate({i * 30 + 8})\"", () =>
            {
                double k = .66 + p.Between(-.06, .06);
                // A dark board with a light strip on its upper part. It runs from 66 to 98 and so
                // crosses the rim at 81. k differs a little from paddle to paddle.
                p.Path(Round(3, new(r0, -12), new(r1, -17), new(r1, 4), new(r0, 2)), Palette.At(Palette.Wood, k - .26), Edge(Palette.Wood));
                p.Path(Round(3, new(r0, -12), new(r1, -17), new(r1, -7), new(r0, -5)), Palette.At(Palette.Wood, k + .12));
            });
        }
    }

    private static void Spokes(Picture p)
    {
        for (int i = 0; i < 6; i++)
        {
            Point d = Point.Polar(i * Math.Tau / 6 + .15, 1);
            // The spoke starts 6 from the middle, under the hub, and ends at 79, under the rim,
            // which covers 72.5 to 89.5.
            p.Beam(d * 6, d * WheelR * .86, 9, Palette.Wood, .62);
        }
        p.Line(Circle(WheelR * .88), Palette.Wood[0], 17);
        p.Line(Circle(WheelR * .88), Palette.Wood[3], 13.5);
        for (int i = 0; i < 12; i++)
        { // joints and nails
            // Twelve joints at the same offset as the spokes, so every second one falls on a
            // spoke. The nail sits 6 to the side of the line.
            Point d = Point.Polar(i * Math.Tau / 12 + .15, 1);
            p.Line($"M{d * WheelR * .82}L{d * WheelR * .94}", Palette.Wood[1], 2);
            p.Path(p.Blob(d * WheelR * .88 + d.Left * 6, 2.4, 2.4, 6, 0), Palette.Wood[0]);
        }
    }

    /// <summary>Foam along the foot of the wheel.</summary>
    private static void Splash(Picture p, Point c) => p.Group($"transform=\"matrix(1 .5 0 1 {c.X:0.##} {c.Y:0.##})\"", () =>
    {
        p.Path(p.Blob(new(2, 3), 62, 9, 16, .16), "#e9fffa", "opacity=\".92\"");
        // Flecks scattered over the strip of foam, 8 of the 22 in pale blue. The group's slope of
        // .5 lays them along the channel.
        for (int i = 0; i < 22; i++)
        {
            p.Path(
                p.Blob(new(p.Between(-62, 68), p.Between(-12, 8)), p.Between(3, 7), p.Between(3, 6), 6),
                i % 3 == 0 ? "#9fe9ee" : "#ffffff",
                "opacity=\".95\""
            );
        }
    });
}
