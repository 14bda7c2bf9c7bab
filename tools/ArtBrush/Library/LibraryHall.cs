/*
 * Draws the domed library hall as a layered picture in three states, chosen by a Glow value handed
 * down from the Pictures table. Hall makes one Picture, fixes the centre point and palettes, then
 * calls the painting methods from back to front; nothing is sorted later, so call order decides
 * what hides what. The methods share no stored state: they pass the Picture along and place shapes
 * by angle, radius and height around the centre, using the common R and High. Angles from 0 to pi
 * cover the side the viewer sees, with pi/2 facing front. Dusty swaps in the worn palettes and
 * switches on holes, tree and vines, while Day and Lit share their geometry and differ in glass
 * colours and glows.
 */
using static BrindleCove.ArtBrush.Buildings.LivedIn;
using static BrindleCove.ArtBrush.Library.LibraryKit;
using static BrindleCove.ArtBrush.Mended.MendKit;

namespace BrindleCove.ArtBrush.Library;

/// <summary>
/// The hall with the copper dome: 0 with a tree that has read all of it, 1 mended and still asleep, finished with a light in every window.
/// </summary>
internal static class LibraryHall
{
    /// <summary>
    /// Each value is a function, so nothing is drawn until an entry is called, and every call
    /// paints a new Picture.
    /// </summary>
    public static readonly Dictionary<string, Func<Picture>> Pictures = new()
    {
        ["library-hall-0"] = () => Hall(Glow.Dusty),
        ["library-hall-1"] = () => Hall(Glow.Day),
        ["library-hall"] = () => Hall(Glow.Lit),
    };

    /// <summary>
    /// Radius and height of the main walls, from which the door, steps, crown and garden also take
    /// their positions. The bays' offsets of 236 and the sizes of the door and steps are fixed
    /// numbers, so a change to R moves those parts relative to the walls without rescaling them.
    /// </summary>
    private const double R = 222,
        High = 172;

    private static Picture Hall(Glow glow)
    {
        // Only Dusty counts as ruined. Day and Lit take the same palettes here and part ways only
        // where a method compares the glow with Lit.
        bool ruin = glow == Glow.Dusty;
        var p = new Picture(860, 820, 6, 6, ruin ? 91 : 90) { Anchor = new(430, 790) };
        Point c = p.Iso(3, 3);
        string[] stone = ruin ? MossStone : Palette.Stone,
            copper = ruin ? OldCopper : Copper,
            wood = ruin ? OldWood : Palette.Wood;
        p.Group("id=\"shadow\"", () =>
        {
            p.Path(p.Blob(c + new Point(86, 34), 330, 138, 14, .02), Palette.Shade, $"opacity=\".42\" {p.Blur(11)}");
            p.Path(p.Blob(c + new Point(6, 16), 306, 124, 14, .02), Palette.Shade, $"opacity=\".3\" {p.Blur(6)}");
        });

        // The bays must come before the walls. Their centres lie 236 out and their tops reach
        // about 79 from there, so the inner edges fall at about 157, well inside the walls' radius
        // of 222, and the walls have to cover that overlap.
        Bay(p, c + new Point(-236, -4), glow, stone, copper, wood, 0);
        Bay(p, c + new Point(236, -4), glow, stone, copper, wood, 1);
        Walls(p, c, glow, stone, wood);
        Crown(p, c, glow, stone, copper, wood);
        Steps(p, c, glow, stone);
        Garden(p, c, glow);
        return p;
    }

    /// <summary>A round corner to read in, on either side of the hall.</summary>
    private static void Bay(Picture p, Point c, Glow glow, string[] stone, string[] copper, string[] wood, int side)
    {
        bool ruin = glow == Glow.Dusty;
        const double r = 76,
            high = 112;
        // The silhouette is the hull of a floor ring and a top ring, the upper one 4 percent wider
        // so that the wall flares. Step 32 lands on step 0 again, which adds nothing to a hull.
        string body = Hull(
            from t in Enumerable.Range(0, 33) from z in new[] { 0d, high } select Ring(c, t * Math.Tau / 32, r * (z > 0 ? 1.04 : 1), z));
        p.Path(body, Palette.Cream[1], Edge(Palette.Cream, 4));
        for (int i = 0; i < 10; i++)
        {
            // Ten flat staves cover the visible half, each toned by its middle angle to suggest a
            // curve. The .01 added at both sides makes neighbours overlap, otherwise the base
            // colour would show as thin seams. The masonry takes the .06 off again and so uses the
            // plain tone.
            double t0 = Math.PI * i / 10,
                t1 = Math.PI * (i + 1) / 10,
                k = Tone((t0 + t1) / 2) + .06;
            p.Path(Picture.Poly(Wall(c, t0 - .01, t1 + .01, r, r * 1.04, 0, high)), Palette.At(ruin ? OldCream : Palette.Cream, k));
            p.Masonry(Wall(c, t0, t1, r + 4, r + 4, 0, 30), 2, 1, stone, k - .06);
        }

        // The window spans one radian, and its start differs by side so that the two bays are not
        // copies facing the same way.
        double a = side == 0 ? .62 : 1.5;
        BookWindow(p, Wall(c, a, a + 1, r + 1, r * 1.04 + 1, 0, high), .1, .9, .34, .7, glow, wood, 1, .125);
        // The shadow band under the dome runs along the top edge in one direction and returns 18
        // lower in reverse order. Without that reversal the outline would cross itself.
        p.Path(Picture.Poly([.. Enumerable.Range(0, 17).Select(i => Ring(c, Math.PI * i / 16, r * 1.04, high)), .. Enumerable.Range(0, 17)
            .Select(i => Ring(c, Math.PI * (16 - i) / 16, r * 1.04, high - 18))]), Palette.Shade, "opacity=\".28\"");
        // The dome starts 4 below the wall top so no gap shows, and its radius of 1.22 r overhangs
        // the wall's 1.04 r.
        var dome = new Dome(c - new Point(0, high - 4), r * 1.22, 84);
        // The whole outline is filled first and the plates go over it. In the ruin that fill is
        // dark, so where plates are left out on side 1 the gap reads as a hole.
        p.Path(dome.Outline(), ruin ? Dark : copper[1], Edge(copper, 5));
        Plates(p, dome, 6, 24, copper, ruin && side == 1 ? (t, u) => Hole(t, u, 1.7, .42, .5, .26) : null, ruin ? .2 : 0);
        Point top = dome.At(0, 1);
        p.Path(p.Blob(top - new Point(0, 5), 8, 8, 9, 0),
            p.Radial(top - new Point(3, 9), 12, Palette.Gold[5], Palette.Gold[3], Palette.Gold[1]), Edge(Palette.Gold, 2.2));
    }

    private static void Walls(Picture p, Point c, Glow glow, string[] stone, string[] wood)
    {
        bool ruin = glow == Glow.Dusty;
        // Four neighbouring corners of an octagon, pi/4 apart, which bound the three faces that
        // can be seen. Crown and Garden repeat these angles, so turning the walls means changing
        // them there too.
        double[] turn = [Math.PI / 8, Math.PI * 3 / 8, Math.PI * 5 / 8, Math.PI * 7 / 8];
        const double r1 = R * 1.035;
        p.Path(
            Hull(turn.SelectMany(t => new[] { Ring(c, t, R + 10), Ring(c, t, r1, High) })),
            stone[1], Edge(stone, 5));
        for (int i = 0; i < 3; i++)
        {
            double k = Tone((turn[i] + turn[i + 1]) / 2);
            // The wall leans out from R to 1.035 R, while the stone foot stands 10 proud at the
            // ground and 8 proud at height 36.
            Point[] q = Wall(c, turn[i], turn[i + 1], R, r1, 0, High),
                foot = Wall(c, turn[i], turn[i + 1], R + 10, R + 8, 0, 36);
            Plaster(p, q, ruin ? OldCream : Palette.Cream, k + .06, ruin ? 2 : 0);
            // The front face looks wider than the side ones, about 170 against 120 units, so it
            // gets 7 stones to their 5 and the stones keep a similar width.
            p.Masonry(foot, 2, i == 1 ? 7 : 5, stone, k);
            // A sloping ledge closes the step between foot and wall. It uses the first two points
            // of foot as the upper corners, in the same angle order as turn, so it depends on the
            // order in which Wall returns its points.
            p.Path(Picture.Poly(foot[0], foot[1], Ring(c, turn[i + 1], R, 38), Ring(c, turn[i], R, 38)), stone[5], Edge([stone[1]], 1.4));
            // The middle face has no window because Door paints there afterwards.
            if (i != 1)
            {
                BookWindow(p, q, .17, .83, .27, .75, glow, wood, 2, .088);
            }
        }

        Door(p, c, ruin, wood);

        // the corners are books that somebody has forgotten to put back
        string[][] spines = [Leather, Palette.Teal, Palette.Gold, Leather];
        for (int i = 0; i < 4; i++)
        {
            string[] ramp = ruin ? Faded(spines[i], .34) : spines[i];
            Point a = Ring(c, turn[i], R + 11, -2),
                b = Ring(c, turn[i], r1 + 6, High - 2);
            double w = 17,
                k = i switch { 0 => .74, 1 => .68, 2 => .6, _ => .46 };
            // Both ends of the spine are curves that sag in the middle, which makes the flat strip
            // look round. The first point set is the foot of the corner and the second its top,
            // which is one unit wider on each side.
            string d =
                $"M{a + new Point(-w, -3)}Q{a + new Point(0, 7)} {a + new Point(w, -3)}L{b + new Point(w + 1, 0)}Q{b + new Point(0, 8)} {b + new Point(-w - 1, 0)}Z";
            p.Path(d, p.Linear(a - new Point(w, 0), a + new Point(w, 0), Palette.At(ramp, k), Palette.At(ramp, k + .12),
                Palette.At(ramp, k - .1), Palette.At(ramp, k - .28)), Edge(ramp, 3));
            // This compares array references, not contents, and it tests spines[i] rather than
            // ramp because ramp may be a faded palette. A gold spine takes coral bands, since gold
            // ones would vanish on it.
            string[] band = spines[i] == Palette.Gold ? Palette.Coral : Palette.Gold;
            foreach (double t in new[] { .1, .17, .8, .87 })
            {
                Point m = Point.Mix(a, b, t);
                p.Line($"M{m + new Point(-w + 1, -2)}Q{m + new Point(0, 6)} {m + new Point(w - 1, -2)}",
                    Palette.At(ruin ? Faded(band, .4) : band, k - .04), 4.2, "stroke-linecap=\"butt\"");
            }

            Point label = Point.Mix(a, b, .62);
            p.Path(Round(3, label + new Point(-10, -13), label + new Point(10, -13), label + new Point(10, 15), label + new Point(-10, 15)),
                Palette.At(Palette.Cream, k + .2), Edge([ramp[0]], 1.4));
            p.Line($"M{label + new Point(-5, -5)}l10 0M{label + new Point(-5, 1)}l10 0M{label + new Point(-5, 7)}l6 0", ramp[1], 2);
        }
    }

    private static void Door(Picture p, Point c, bool ruin, string[] wood)
    {
        // The middle of a flat octagon face lies cos(pi/8) times the radius from the centre, and
        // the .5 flattens that depth for the view: 222 * .924 * .5 is about 102.5, plus 3 to stand
        // just in front. Steps repeats the formula without the 3.
        Point f = c + new Point(0, (R * Math.Cos(Math.PI / 8) * .5) + 3);
        string arch =
            $"M{f + new Point(-44, 0)}L{f + new Point(-44, -84)}C{f + new Point(-44, -142)} {f + new Point(44, -142)} {f + new Point(44, -84)}L{f + new Point(44, 0)}Z";
        // Two strokes on the same outline build the frame. The dark one reaches 13 outwards and
        // the light one 10, which leaves a dark rim of 3; the fill that follows covers the inner
        // halves of both.
        p.Path(arch, Palette.Stone[0], $"stroke=\"{Palette.Stone[0]}\" stroke-width=\"26\" stroke-linejoin=\"round\"");
        p.Path(arch, Palette.Stone[4], $"stroke=\"{(ruin ? MossStone : Palette.Stone)[4]}\" stroke-width=\"20\" stroke-linejoin=\"round\"");
        for (int i = 0; i < 9; i++)
        {
            double t = Math.PI * (i + .5) / 9.5;
            Point a = f + new Point(-Math.Cos(t) * 43, -84 - (Math.Sin(t) * 42));
            p.Line($"M{a}l{-Math.Cos(t) * 11:0.#} {-Math.Sin(t) * 11:0.#}", Palette.Stone[1], 2, "opacity=\".7\"");
        }

        p.Path(arch,
            ruin ? p.Linear(f - new Point(0, 120), f, Dark, Dusk) : p.Radial(f - new Point(0, 60), 90, Palette.LitWindow));
        // The boards are plain quadrilaterals reaching up to 134, while the arch peaks at 84 + .75
        // * 58 = 127.5, so the clip is what gives the door leaves their round top.
        p.Clip(arch, () =>
        {
            string[] leaf = ruin ? OldCoral : Palette.Coral;
            p.Boards([f + new Point(-45, -134), f + new Point(-2, -134), f + new Point(-2, 0), f + new Point(-45, 0)], 3, leaf, .54);
            if (ruin)
            {
                // In the ruin the second leaf is a narrow slanted strip standing open, so the dark
                // filling of the arch shows beside it.
                p.Boards([f + new Point(26, -128), f + new Point(46, -134), f + new Point(46, 0), f + new Point(26, 14)], 2, leaf, .44);
            }
            else
            {
                p.Boards([f + new Point(2, -134), f + new Point(45, -134), f + new Point(45, 0), f + new Point(2, 0)], 3, leaf, .5);
            }

            p.Path(arch, p.Linear(f - new Point(0, 126), f - new Point(0, 84), "#14385c@0.45", "#14385c@0"));
        });
        // The leaf that stands open gets no hinges or knob, as they would hang in the dark gap.
        // Multiplying by s mirrors the rest: hinges start 40 out and run inwards, and the knob
        // sits 10 from the middle.
        foreach (int s in ruin ? [-1] : new[] { -1, 1 })
        {
            p.Line($"M{f + new Point(s * 40, -28)}l{-s * 24} 0M{f + new Point(s * 40, -78)}l{-s * 24} 0",
                ruin ? OldGold[1] : Palette.Gold[1], 6);
            p.Line($"M{f + new Point(s * 40, -29)}l{-s * 22} 0M{f + new Point(s * 40, -79)}l{-s * 22} 0",
                ruin ? OldGold[3] : Palette.Gold[4], 3);
            p.Path(p.Blob(f + new Point(s * 10, -50), 5, 5.5, 9, 0), Palette.Gold[3], Edge(Palette.Gold, 1.8));
        }
    }

    private static void Lamp(Picture p, Point c, bool lit)
    {
        // The glow goes first so that it stays behind the glass. The point c is the top of the
        // glass, which reaches 20 down from it.
        if (lit)
        {
            p.Path(p.Blob(c + new Point(0, 10), 30, 30, 10, 0), p.Radial(c + new Point(0, 10), 30, "#ffe9a0@0.8", "#ffd060@0"));
        }

        p.Path(Round(3, c + new Point(-8, 0), c + new Point(8, 0), c + new Point(6, 20), c + new Point(-6, 20)),
            lit ? p.Radial(c + new Point(0, 10), 13, "#ffffff", "#ffe27a", "#f39a35") : p.Linear(c, c + new Point(5, 18), "#d8f2f4",
            "#6f9db8"), Edge(Palette.Wood, 2.2));
        p.Path($"M{c + new Point(-11, 1)}Q{c + new Point(0, -13)} {c + new Point(11, 1)}Z", Copper[3], Edge(Copper, 2));
    }

    /// <summary>Eaves, a ring of small windows, the dome and the lamp room on top.</summary>
    private static void Crown(Picture p, Point c, Glow glow, string[] stone, string[] copper, string[] wood)
    {
        bool ruin = glow == Glow.Dusty,
            lit = glow == Glow.Lit;
        // The eaves need all eight corners because their top is seen from above as a full octagon.
        // Only the first four, with the same angles as in Walls, are used for the front faces.
        double[] turn = [.. Enumerable.Range(0, 8).Select(i => (Math.PI / 8) + (i * Math.PI / 4))];
        Point[] low = [.. turn.Select(t => Ring(c, t, R * 1.075, High - 4))],
            up = [.. turn.Select(t => Ring(c, t, R * 1.075, High + 15))];
        p.Path(Picture.Poly(low[0], low[1], low[2], low[3], low[3] + new Point(-14, 17), low[2] + new Point(-4, 19),
            low[1] + new Point(4, 19), low[0] + new Point(14, 17)), Palette.Shade, "opacity=\".3\"");
        p.Path(Hull([.. low, .. up]), stone[2], Edge(stone, 4.5));
        for (int i = 0; i < 3; i++)
        {
            double k = Tone((turn[i] + turn[i + 1]) / 2);
            p.Path(Picture.Poly(up[i], up[i + 1], low[i + 1], low[i]),
                p.Linear(up[i], low[i], Palette.At(stone, k + .16), Palette.At(stone, k - .06)), Edge([stone[1]], 1.4));
            // The wider front face takes a smaller step, so its marks are spaced much like those
            // on the sides.
            for (double u = .08; u < .98; u += i == 1 ? .105 : .15)
            {
                Point a = Point.Mix(Point.Mix(up[i], up[i + 1], u), Point.Mix(low[i], low[i + 1], u), .62);
                p.Line($"M{a}l0 4", stone[1], 5, "opacity=\".7\"");
            }
        }

        p.Path(Picture.Poly(up), p.Linear(up[7], up[3], stone[5], stone[4], stone[3]), Edge([stone[1]], 1.6));

        // the sign above the door
        void Sign() =>
            OpenBook(p, Point.Mix(up[1], low[2], .5) + new Point(0, 5), 1.5, ruin ? Faded(Palette.Gold, .4) : Palette.Gold, ruin ? 12 : 0);

        // a low ring of round windows
        Point d = c - new Point(0, High + 13);
        const double r = R * .975,
            ring = 48;
        p.Path(Hull(from t in Enumerable.Range(0, 33) from z in new[] { 0d, ring } select Ring(d, t * Math.Tau / 32, r, z)),
            Palette.Cream[2], Edge(Palette.Cream, 3));
        for (int i = 0; i < 24; i++)
        {
            double t0 = Math.PI * i / 24,
                t1 = Math.PI * (i + 1) / 24;
            p.Path(Picture.Poly(Wall(d, t0 - .005, t1 + .005, r, r, 0, ring)),
                Palette.At(ruin ? OldCream : Palette.Cream, Tone((t0 + t1) / 2) + .04));
        }

        for (int i = 0; i < 11; i++)
        {
            // Windows narrow as they turn away from the viewer. The middle one has sin 1 and a
            // half width of 12; the outermost have sin .14, where the floor of .3 keeps them at
            // 3.6 instead of shrinking to a line.
            double t = Math.PI * (i + .5) / 11,
                w = 12 * Math.Max(.3, Math.Sin(t));
            Point m = Ring(d, t, r, 20);
            p.Path(p.Blob(m, w, 11, 10, 0),
                ruin ? Dark : lit
                ? p.Radial(m - new Point(2, 3), 15, "#fffbd0", "#ffd45a", "#f39a35")
                : p.Radial(m - new Point(2, 3), 15, "#e8fbf8", "#8fd0dc", "#4a8fb0"), $"stroke=\"{wood[1]}\" stroke-width=\"3.4\"");
            p.Path(p.Blob(m, w, 11, 10, 0), "none", $"stroke=\"{wood[4]}\" stroke-width=\"1.4\"");
        }

        var dome = new Dome(d - new Point(0, ring - 4), R * .995, 180);
        // Says where plates are missing: two holes, and everything above .84 of the height, where
        // the tree comes out. It is false throughout when the hall is not ruined, so the dome
        // stays whole.
        bool Gone(double t, double u) => ruin && (Hole(t, u, 2, .62, .62, .3) || Hole(t, u, .7, .22, .2, .14) || u > .84);
        if (lit)
        {
            p.Path(p.Blob(d - new Point(0, 120), 268, 268, 16, 0),
                p.Radial(d - new Point(0, 120), 268, "#fff0a0@0.5", "#ffe88a@0.42", "#ffe07a@0.24", "#ffd24a@0"));
        }

        p.Path(dome.Outline(), ruin ? p.Linear(d - new Point(0, 230), d, Dark, Dusk) : copper[1], Edge(copper, 6));
        // The trunk must come after the dark inside and before the plates. That way it shows
        // through the holes and the open top but is hidden by the copper that remains.
        if (ruin)
        {
            Trunk(p, dome.At(0, 1));
        }

        Plates(p, dome, 10, 44, copper, Gone, ruin ? .16 : 0);

        // strips of glass between the ribs
        const double wide = .17;
        for (int i = 0; i < 5; i++)
        {
            // Glass strips sit at odd tenths of pi and the ribs below at even tenths, so each
            // strip falls midway between ribs or beyond the outer ones.
            double t = Math.PI * ((i * 2) + 1) / 10;
            // The pattern reads as ruined and (3 or 2). Those strips are centred at 2.20 and 1.57,
            // on both sides of the large hole at angle 2, and would otherwise float across the
            // opening.
            if (ruin && i is 3 or 2)
            {
                continue;
            }

            string strip = dome.Strip(t - wide, t + wide, .1, .8);
            Point a = dome.At(t, .8),
                b = dome.At(t, .1);
            p.Path(strip, copper[0], $"stroke=\"{copper[0]}\" stroke-width=\"9\" stroke-linejoin=\"round\"");
            p.Path(strip, copper[4],
                $"stroke=\"{Palette.At(copper, dome.Light(t, .4) + .16)}\" stroke-width=\"5.5\" stroke-linejoin=\"round\"");
            p.Path(strip, ruin ? p.Linear(a, b, "#a9c9cf", "#56748c", "#3f3a56") : lit ? p.Linear(a, b, "#fffde0", "#ffe481", "#ffc04a",
                "#f39a35") : p.Linear(a, b, "#effcf8", "#a9e0e6", "#62abc8", "#3c78a4"));
            for (int j = 1; j < 6; j++)
            {
                // Five cross bars divide the strip from .1 to .8 into six equal rows, and the rib
                // drawn next halves each row into two panes.
                double u = .1 + (.7 * j / 6);
                p.Line($"M{dome.At(t - wide, u)}Q{dome.At(t, u) + new Point(0, 1)} {dome.At(t + wide, u)}", copper[2], 2.8);
            }

            p.Line(dome.Rib(t, .1, .8), copper[2], 2.8);
            p.Line(dome.Rib(t - (wide * .6), .2, .42), "#ffffff", 4, "opacity=\".7\"");
            if (ruin)
            {
                // Each dark patch fills about one pane: .45 to .57 lies between bars 3 and 4, and
                // .22 to .33 between bars 1 and 2, on opposite halves of the strip.
                p.Path(dome.Strip(t - wide, t, .45, .57), Dark);
                p.Path(dome.Strip(t, t + wide, .22, .33), Dark);
            }
        }

        foreach (double t in new[] { 1, 2, 3, 4 }.Select(i => Math.PI * i / 5))
        {
            // In the ruin the ribs run on to .93 although the plates end at .84, so bare ribs
            // stick out above the broken edge. The three strokes, each thinner than the last, give
            // outline, body and highlight.
            string rib = dome.Rib(t, 0, ruin ? .93 : .97);
            double k = dome.Light(t, .4);
            p.Line(rib, copper[0], 11);
            p.Line(rib, Palette.At(copper, k + .12), 7.5);
            p.Line(rib, Palette.At(copper, k + .36), 2.2, "transform=\"translate(-1.6 -.6)\"");
        }

        Sign();
        // The crown of the tree goes over everything painted so far, and the early return leaves
        // out the lamp room, which would need the missing top of the dome to stand on.
        if (ruin)
        {
            Leaves(p, dome.At(0, 1));
            return;
        }

        // the room of the one who stays up longest
        Point g = dome.At(0, 1) + new Point(0, 12);
        p.Path(Hull(from i in Enumerable.Range(0, 24) from z in new[] { 0d, 10 } select Ring(g, i * Math.Tau / 24, 44, z)), copper[2],
            Edge(copper, 3));
        p.Path(Hull(from i in Enumerable.Range(0, 24) from z in new[] { 8d, 50 } select Ring(g, i * Math.Tau / 24, 32, z)),
            lit ? p.Linear(g - new Point(32, 0), g + new Point(32, 0), "#fffde0", "#ffe481", "#ffbe48", "#e88a35") : p.Linear(
            g - new Point(32, 0), g + new Point(32, 0), "#e8fbf8", "#8fd0dc", "#4a8fb0", "#3a6f98"), Edge(Palette.Wood, 3));
        foreach (double t in new[] { .35, 1.1, 1.9, 2.75 })
        {
            p.Beam(Ring(g, t, 32, 8), Ring(g, t, 32, 48), 5, copper, .72 - (t * .12));
        }

        var cap = new Dome(g - new Point(0, 46), 43, 38);
        p.Path(cap.Outline(), copper[1], Edge(copper, 4));
        Plates(p, cap, 4, 18, copper);
        Point top = cap.At(0, 1);
        p.Beam(top, top - new Point(0, 22), 5, Palette.Gold, .6);
        p.Path(p.Blob(top - new Point(0, 5), 7.5, 7, 9, 0),
            p.Radial(top - new Point(3, 8), 11, Palette.Gold[5], Palette.Gold[3], Palette.Gold[1]), Edge(Palette.Gold, 2));
        OpenBook(p, top - new Point(0, 26), .95, Palette.Gold);
    }

    /// <summary>It came for the light under the glass, and stayed.</summary>
    private static void Trunk(Picture p, Point top)
    {
        // The root end is placed from the dome's tip, 176 below and 48 to the side, so the trunk
        // leans and moves along with the dome.
        Point foot = top + new Point(48, 176);
        string[] w = Palette.Wood;
        p.Path(
            $"M{foot + new Point(-62, 24)}C{foot + new Point(-34, -10)} {foot + new Point(-34, -60)} {top + new Point(-14, 60)}C{top + new Point(-34, 36)} {top + new Point(-52, 20)} {top + new Point(-60, -6)}"
            + $"L{top + new Point(-34, -16)}L{top + new Point(60, -20)}L{top + new Point(84, -2)}C{top + new Point(70, 26)} {top + new Point(48, 40)} {top + new Point(38, 64)}C{foot + new Point(16, -60)} {foot + new Point(30, -8)} {foot + new Point(78, 20)}Z",
            p.Linear(foot - new Point(46, 0), foot + new Point(46, 0), w[4], w[3], w[2], w[1]),
            Edge(w, 4));
        foreach (var (x, y) in new[] { (-12d, -16d), (8, -40), (20, -8), (-4, -86), (14, -104) })
        {
            p.Line($"M{foot + new Point(x, y)}q{p.Between(-7, 3):0.#} -16 {p.Between(-3, 5):0.#} -32", w[1], 3, "opacity=\".7\"");
        }

        p.Line($"M{foot + new Point(-30, -4)}C{foot + new Point(-20, -40)} {foot + new Point(-26, -80)} {top + new Point(-4, 64)}", w[5], 5,
            "opacity=\".7\"");
    }

    private static void Leaves(Picture p, Point top)
    {
        // Offsets are from the dome's tip and the list order is the painting order, with later
        // clumps over earlier ones. Together they hide the flat cut at the top of the trunk.
        foreach (var (x, y, rx, ry, s) in new[]
        {
            (62d, -18d, 58d, 42d, -.2), (-58, -14, 54, 40, -.12), (10, -22, 66, 46, -.12), (78, -50, 46, 38, -.1), (-74, -46, 46, 38, 0),
            (32, -84, 54, 42, -.02), (-28, -92, 56, 44, .08), (-6, -54, 58, 40, .04), (-48, -64, 40, 32, .14),
        })
        {
            p.Clump(top + new Point(x, y), rx, ry, Palette.Oak, 17, s);
        }
    }

    private static void Steps(Picture p, Point c, Glow glow, string[] stone)
    {
        bool ruin = glow == Glow.Dusty;
        Point f = c + new Point(0, R * Math.Cos(Math.PI / 8) * .5);
        // Counts down so the widest, lowest step is painted first. Half widths go 108, 91, 74
        // while the tops rise 0, 9, 18, so each step lies on the one before. The edge is 10 deep
        // against a rise of 9, which leaves no gap.
        for (int i = 2; i >= 0; i--)
        {
            double w = 74 + (i * 17),
                h = 20 + (i * 13);
            Point o = f + new Point(0, 4);
            double z = (2 - i) * 9;
            p.Path($"M{o + new Point(-w, -z)}C{o + new Point(-w, h * 1.25 - z)} {o + new Point(w, h * 1.25 - z)} {o + new Point(w, -z)}l0 10C{o + new Point(w, h * 1.25 - z + 10)} {o + new Point(-w, h * 1.25 - z + 10)} {o + new Point(-w, 10 - z)}Z", p.Linear(o - new Point(w, 0), o + new Point(w, 0), stone[3], stone[2], stone[1]), Edge(stone, 3));
            p.Path($"M{o + new Point(-w, -z)}C{o + new Point(-w, h * 1.25 - z)} {o + new Point(w, h * 1.25 - z)} {o + new Point(w, -z)}Z",
                p.Linear(o - new Point(w, 0), o + new Point(w, 20), stone[5], stone[4], stone[3]), Edge([stone[1]], 1.6));
        }

        Point s = f + new Point(0, 12);
        if (!ruin)
        {
            if (glow == Glow.Lit)
            {
                p.Path(p.Blob(s + new Point(0, 6), 54, 18, 12, 0), p.Radial(s, 56, "#ffe481@0.7", "#ffd45a@0"));
            }

            // The stack is painted from the bottom up, each book smaller and set higher than the
            // last, so the order of these calls matters.
            LyingBook(p, s + new Point(66, 4), 30, 22, 9, Palette.Teal);
            LyingBook(p, s + new Point(67, -6), 27, 20, 8, Leather, .2);
            LyingBook(p, s + new Point(66, -15), 24, 18, 7, Palette.Gold, -.15);
        }
        else
        {
            OpenBook(p, s + new Point(-46, 12), .62, Leather, -8);
            LyingBook(p, s + new Point(62, 18), 30, 22, 9, Faded(Palette.Teal), .5);
        }
    }

    private static void Garden(Picture p, Point c, Glow glow)
    {
        bool ruin = glow == Glow.Dusty;
        if (ruin)
        {
            // Four points just outside the eaves at the octagon's front corners, from which the
            // vines run along the edge and then hang by growing y offsets. Garden is called last
            // in Hall, so they fall over the finished walls.
            Point e = Ring(c, Math.PI / 8, R * 1.12, High + 10),
                g = Ring(c, Math.PI * 3 / 8, R * 1.12, High + 10),
                h = Ring(c, Math.PI * 5 / 8, R * 1.12, High + 10),
                k = Ring(c, Math.PI * 7 / 8, R * 1.12, High + 10);
            Vine(p, 17, 6, e + new Point(-2, -4), Point.Mix(e, g, .5) + new Point(0, 2), g, Point.Mix(g, h, .4));
            Vine(p, 16, 3, Point.Mix(e, g, .2), Point.Mix(e, g, .16) + new Point(0, 80), Point.Mix(e, g, .24) + new Point(0, 150));
            Vine(p, 16, 3, h, h + new Point(4, 70), h + new Point(-6, 130));
            Vine(p, 16, 4, Point.Mix(h, k, .5), k, k + new Point(2, 60), k + new Point(-8, 120));
            PaperBird(p, Point.Mix(g, h, .74) + new Point(0, -8), .9);
            PaperBird(p, c + new Point(-150, -330), .95, true, 1, -8);
            PaperBird(p, c + new Point(-196, -372), .7, true, 1, 6);
        }
        else
        {
            Owl(p, Ring(c, Math.PI * .69, R * 1.1, High + 14), .8);
            foreach (int side in new[] { -1, 1 })
            {
                Point foot = c + new Point(side * 134, 122);
                p.Beam(foot, foot - new Point(0, 50), 9, Palette.Wood, .5);
                // The post is 50 high and the glass hangs 20 below the point given to Lamp, so 72
                // puts the bottom of the glass at 52, just clear of the post.
                Lamp(p, foot - new Point(0, 72), glow == Glow.Lit);
                p.Tuft(foot + new Point(0, 5), 12, Palette.Grass, 7);
            }
        }

        foreach (
            var (t, r, size) in new[] { (.34, 262d, 30d), (.86, 254, 25), (2.3, 254, 24), (2.86, 266, 31), (.03, 318, 27), (3.1, 320, 25) })
        {
            Bush(p, Ring(c, t, r), ruin ? size * 1.22 : size, ruin ? 4 : 6, ruin ? White : null);
        }

        for (int i = 0; i < 30; i++)
        {
            double t = Math.PI * (i + .5) / 30;
            // Leaves the way to the door free. Tufts are pi/30 apart, so the limit of .42 drops i
            // from 11 to 18 and keeps the other 22.
            if (Math.Abs(t - (Math.PI / 2)) < .42)
            {
                continue;
            }

            // The sixth power keeps the row near 248 in front and swings it out only at the sides,
            // where it must pass the bays, whose tops reach about 315. At pi/4 the radius is still
            // about 257; at the first tuft it is about 317.
            p.Tuft(Ring(c, t, 248 + (70 * Math.Pow(Math.Abs(Math.Cos(t)), 6))) + new Point(0, 5), p.Between(10, 17) * (ruin ? 1.4 : 1),
                Palette.Grass, 7);
        }
    }
}
