/*
 * Builds two vector pictures, a wooden name sign and a square window icon, from a table that maps
 * a relative output path to a builder function. A builder creates a seeded Picture and passes it
 * to helpers that add shapes to it, so the order of calls is the order of paint and later shapes
 * cover earlier ones. Both pictures share the lighthouse, bush and flower helpers. Coordinates are
 * picture units with y growing downward, which is why upward offsets are negative.
 */
using SkiaSharp;

namespace BrindleCove.ArtBrush.Interface;

/// <summary>The painted sign with the name of the game, and the window icon. Both go to ui/.</summary>
public static class Logo
{
    /// <summary>
    /// The values are lambdas because Sign and AppIcon have an optional seed, and a method group
    /// with a parameter does not convert to Func&lt;Picture&gt;. A picture is drawn only when its
    /// function is called.
    /// </summary>
    public static readonly Dictionary<string, Func<Picture>> Pictures = new()
    {
        ["../ui/logo"] = () => Sign(),
        ["../posters/app-icon"] = () => AppIcon(),
    };
    private const string Dark = "#43222c";

    // ---- the sign
    private static Picture Sign(int seed = 61)
    {
        var p = new Picture(1040, 600, 1, 1, seed);
        // The ropes go first and run from y 210 to 390, so both ends vanish behind the boards and
        // only the piece in the narrow gap between them shows.
        foreach (double x in new[] { 300d, 700 })
        {
            Rope(p, new(x, 210), new(x, 390));
        }

        Ground(p);
        Board(p, new(176, 316), new(808, 316), 210, 12, 2);
        // The upper board comes second so that its shadow and outline fall on the lower one. Its
        // ends reach y 332, below the lower board's top at 316.
        Board(p, new(70, 118), new(970, 118), 214, 34, 2);
        Palms(p, new(176, 520));
        // The words need both boards and the palms beneath them. A bend of -1 lifts the outer
        // letters, a bend of 1 lets them sink, so the two lines curve away from each other at the
        // ends.
        Word(p, "Cove", new(492, 500), 232, 2400, -1);
        Word(p, "Brindle", new(520, 274), 230, 2000, 1);
        Tower(p, new(906, 560), 250);
        // Two bushes flank the foot of the tower and the other two the foot of the palms, hiding
        // where these meet the ground.
        Bush(p, new(838, 556), 30);
        Bush(p, new(958, 558), 26);
        Bush(p, new(196, 546), 38);
        Bush(p, new(130, 556), 28);
        foreach (var (x, y, r, c) in new[]
            {
                (178d, 520d, 19d, Palette.Coral),
                (226, 546, 14, Palette.Gold),
                (130, 544, 13, Palette.Gold),
                (842, 544, 13, Palette.Coral),
                (962, 548, 11, Palette.Gold),
            }
        )
        {
            Flower(p, new(x, y), r, c);
        }

        return p;
    }

    /// <summary>
    /// Works for a vertical rope with a above b only, since the twist marks take their x from a
    /// alone. Points go straight into the path data, so their text form has to be a coordinate
    /// pair.
    /// </summary>
    private static void Rope(Picture p, Point a, Point b)
    {
        p.Line($"M{a}L{b}", Palette.Wood[0], 22);
        p.Line($"M{a}L{b}", Palette.Sand[1], 15);
        p.Line($"M{a - new Point(3, 0)}L{b - new Point(3, 0)}", Palette.Sand[4], 5);
        // A slanted mark every 11 units gives the twist; from 210 to 390 that makes 17 marks, the
        // last at 386.
        for (double y = a.Y; y < b.Y; y += 11)
        {
            p.Line($"M{a.X - 7} {y + 5}L{a.X + 7} {y - 3}", Palette.Sand[0], 2.6);
        }
    }

    /// <summary>Two painted planks in a honey-coloured frame; the middle bows up.</summary>
    private static void Board(Picture p, Point a, Point b, double high, double bow, int planks)
    {
        // Only the x of b is used, as the right edge; the top comes from a and the height from its
        // own parameter.
        double mid = (a.X + b.X) / 2;
        // Outline of a bowed strip, inset by in0 at both sides and reaching from y0 to y1 below
        // a.Y. A quadratic curve rises only half as far as its control point, hence bow * 2: a bow
        // of 34 puts the control point 68 up and lifts the edge by about 34. The lower corners
        // stand 4 further out than the upper ones.
        string Strip(double in0, double y0, double y1)
        {
            double l = a.X + in0,
                r = b.X - in0,
                u = a.Y + y0,
                d = a.Y + y1,
                k = 10;
            return $"M{l} {u + k}Q{l} {u} {l + k} {u - 2}Q{mid} {u - bow * 2} {r - k} {u - 2}Q{r} {u} {r} {u + k}"
                + $"L{r + 4} {d - k}Q{r + 4} {d} {r - k} {d}Q{mid} {d - bow * 2} {l + k} {d}Q{l - 4} {d} {l - 4} {d - k}Z";
        }
        string whole = Strip(0, 0, high);
        Point up = new(mid, a.Y - bow),
            down = new(mid, a.Y + high);
        // Shadow, dark outline and wood use the same shape. The 13 wide stroke is centred on the
        // edge, so about 6 of it stays visible around the wood.
        p.Path(whole, Palette.Shade, $"opacity=\".4\" transform=\"translate(5 16)\" {p.Blur(6)}");
        p.Path(whole, Dark, $"stroke=\"{Dark}\" stroke-width=\"13\" stroke-linejoin=\"round\"");
        p.Path(
            whole,
            p.Linear(up, down, Palette.Wood[5], Palette.Wood[4], Palette.Wood[3], Palette.Wood[2]),
            $"stroke=\"{Palette.Wood[2]}\" stroke-width=\"2\""
        );
        p.Line($"M{a.X + 14} {a.Y + 5}Q{mid} {a.Y - bow * 2 + 5} {b.X - 14} {a.Y + 5}", "#fff0c4", 4);
        const double frame = 17;
        // The planks share what the frame leaves: a height of 214 gives 180, so 90 each. With 1.5
        // taken off at both edges the planks span 18.5 to 105.5 and 108.5 to 195.5.
        double step = (high - 2 * frame) / planks;
        // Dark backing, 3 larger than the planks on the outer sides. It shows as a line around
        // them and through the gap of 3 between them.
        p.Path(Strip(frame - 3, frame - 3, high - frame + 3), Palette.Teal[0], $"stroke=\"{Palette.Wood[1]}\" stroke-width=\"3\"");
        for (int i = 0; i < planks; i++)
        {
            double y0 = frame + i * step + 1.5,
                y1 = frame + (i + 1) * step - 1.5;
            string d = Strip(frame, y0, y1);
            p.Path(
                d,
                p.Linear(
                    new(mid, a.Y + y0 - bow),
                    new(mid, a.Y + y1),
                    Palette.At(Palette.Teal, .66 - i * .05),
                    Palette.At(Palette.Teal, .52 - i * .05),
                    Palette.At(Palette.Teal, .4 - i * .05)
                )
            );
            // The clip is needed because a grain stroke may start at b.X - 90 and be 130 long,
            // which would carry it 40 past the board's edge.
            p.Clip(d, () => Grain(p, a, b, bow, y0, y1));
        }
        foreach (double x in new[] { a.X + 34, b.X - 34 })
        {
            foreach (double y in new[] { a.Y + 32, a.Y + high - 34 })
            {
                // The nails sit near the ends, where the board has risen only a little, so they
                // follow about an eighth of the bow.
                Point n = new(x, y - bow * .12);
                p.Path(
                    p.Blob(n, 8.5, 8.5, 9, .02),
                    p.Radial(n - new Point(3, 4), 11, Palette.Gold[5], Palette.Gold[3], Palette.Gold[1]),
                    $"stroke=\"{Palette.Teal[0]}\" stroke-width=\"3\""
                );
            }
        }
    }

    /// <summary>Brush strokes of paint along the board, a few worn places where the wood looks through.</summary>
    private static void Grain(Picture p, Point a, Point b, double bow, double y0, double y1)
    {
        // Lifts a point by the same curve as the board's edges: 4 * t * (1 - t) is 0 at both ends
        // and 1 in the middle. Strokes therefore run parallel to the plank.
        double Y(double x, double y)
        {
            double t = (x - a.X) / (b.X - a.X);
            return a.Y + y - bow * 4 * t * (1 - t);
        }
        for (int i = 0; i < 26; i++)
        {
            double x = p.Between(a.X, b.X - 90),
                w = p.Between(40, 130),
                y = p.Between(y0 + 5, y1 - 4);
            string d = $"M{x} {Y(x, y)}Q{x + w / 2} {Y(x + w / 2, y)} {x + w} {Y(x + w, y)}";
            p.Line(d, i % 2 == 0 ? Palette.Teal[4] : Palette.Teal[1], p.Between(1.6, 3.6), "opacity=\".4\"");
        }
        for (int i = 0; i < 3; i++)
        {
            // Worn spots 0 and 2 land near the left end, spot 1 near the right, just under the
            // plank's top edge.
            double x = i % 2 == 0 ? p.Between(a.X + 18, a.X + 60) : p.Between(b.X - 80, b.X - 30),
                y = y0 + 4;
            p.Path(p.Blob(new(x, Y(x, y)), p.Between(12, 26), 4, 8, .25), Palette.Wood[4], "opacity=\".85\"");
        }
    }

    /// <summary>Letters along an arc, raised and painted. The o is a life ring, the dot of the i a starfish.</summary>
    private static void Word(Picture p, string word, Point middle, float size, double radius, int bend)
    {
        // The font file must lie in a fonts folder beside the program. Letters are turned into
        // outlines, so the finished picture does not need the font.
        using var face = SKTypeface.FromFile(Path.Combine(AppContext.BaseDirectory, "fonts", "Roboto-Black.ttf"));
        using var font = new SKFont(face, size);
        const float gap = 7;
        // The dotless letter leaves room for the starfish. It replaces one character by one, so an
        // index into glyphs also fits word.
        string glyphs = word.Replace('i', 'ı');
        // Letters are measured one by one, without kerning, and the gap is part of each width.
        float[] wide = [.. glyphs.Select(c => font.MeasureText(c.ToString()) + gap)];
        float x = -wide.Sum() / 2;
        var letters = new List<(string path, Point at, double turn, char c, float w)>();
        for (int i = 0; i < glyphs.Length; i++)
        {
            // The distance from the word's middle to the letter's middle, divided by the radius,
            // is the angle in radians. A letter 400 out on a radius of 2000 has t = .2 and moves
            // about 40 down with bend 1, or 40 up with bend -1.
            double t = (x + wide[i] / 2) / radius;
            Point at = middle + new Point(Math.Sin(t) * radius, bend * (1 - Math.Cos(t)) * radius);
            double turn = bend * t * 180 / Math.PI;
            using var path = font.GetGlyphPath(font.GetGlyph(glyphs[i]));
            // Moves the letter left by half its own advance, without the gap, so that it turns
            // about the middle of its baseline. The order matters: centre, rotate, then move to
            // its place on the arc.
            var m = SKMatrix.CreateTranslation((gap - wide[i]) / 2, 0);
            m = m.PostConcat(SKMatrix.CreateRotationDegrees((float)turn)).PostConcat(SKMatrix.CreateTranslation((float)at.X, (float)at.Y));
            path.Transform(in m);
            // Keeps the character from word, not from glyphs, because the last loop looks for a
            // plain i.
            letters.Add((path.ToSvgPathData(), at, turn, word[i], wide[i]));
            x += wide[i];
        }
        // An o keeps its width on the arc but adds no outline here; the ring fills its place
        // later.
        string all = string.Concat(letters.Where(l => l.c != 'o').Select(l => l.path));
        double top = middle.Y - size * .74;
        const string round = "stroke-linejoin=\"round\"";
        // Lays the coats from wide to narrow, with copies 9 lower acting as the letters'
        // thickness. It gets the joined letters in one path, so no letter's outline can cover the
        // face of its neighbour.
        void Coat(string d)
        {
            p.Path(
                d,
                Palette.Shade,
                $"stroke=\"{Palette.Shade}\" stroke-width=\"24\" {round} opacity=\".45\" transform=\"translate(4 17)\" {p.Blur(4)}"
            );
            p.Path(d, Dark, $"stroke=\"{Dark}\" stroke-width=\"27\" {round} transform=\"translate(0 9)\"");
            p.Path(d, Dark, $"stroke=\"{Dark}\" stroke-width=\"27\" {round}");
            p.Path(d, Palette.Gold[1], $"stroke=\"{Palette.Gold[1]}\" stroke-width=\"12\" {round} transform=\"translate(0 9)\"");
            p.Path(d, "#fffdf2", $"stroke=\"#fffdf2\" stroke-width=\"12\" {round}");
        }
        Coat(all);
        string paint = p.Linear(new(0, top), new(0, middle.Y), "#fff8dc", "#ffe89a", "#ffc63e", "#f79a2b");
        // The stroke reuses the fill's gradient and widens the face by 2, which leaves 4 of the 6
        // units of cream rim.
        p.Path(all, paint, $"stroke=\"{paint}\" stroke-width=\"4\" {round}");
        // Gloss on the upper part of the letters. Its lower edge is bent with the word: the middle
        // lies 20 higher for bend 1 and 20 lower for bend -1.
        p.Clip(all, () =>
            p.Path(
                $"M0 {top - 20}H1040V{top + size * .3}Q520 {top + size * .3 - 40 * bend} 0 {top + size * .3}Z",
                "#ffffff",
                "opacity=\".45\""
            )
        );
        // A separate pass after the coats, so that rings and starfish lie on top of neighbouring
        // outlines.
        foreach (var l in letters)
        {
            if (l.c == 'o')
            {
                double r = size * .285;
                Ring(p, l.at - new Point(0, size * .265), r);
            }
            if (l.c == 'i')
            {
                // With y pointing down, -90 degrees is straight up; adding the letter's turn keeps
                // the starfish over a leaning stem. At size 230 it sits about 159 from the
                // baseline.
                Point s = l.at + Point.Polar((l.turn - 90) * Math.PI / 180, size * .69);
                Starfish(p, s, size * .125);
            }
        }
    }

    private static void Ring(Picture p, Point c, double r)
    {
        // A circle made of two half arcs, because SVG leaves out an arc whose start and end
        // coincide.
        string O(double k) => $"M{c.X - k} {c.Y}a{k} {k} 0 1 0 {2 * k} 0a{k} {k} 0 1 0 {-2 * k} 0Z";
        // m is the radius of the band's centre line and w its base width. For r = 66 that is about
        // 50 and 26, so the light band is 36 wide and the dark one shows 8 beyond it on both
        // sides.
        double m = r * .76,
            w = r * .4;
        p.Line(O(m), Dark, w + 26, "transform=\"translate(0 9)\"");
        p.Line(O(m), Dark, w + 26);
        p.Line(O(m), Palette.Coral[1], w + 10, "transform=\"translate(0 8)\"");
        p.Line(O(m), p.Linear(c - new Point(0, r), c + new Point(0, r), "#ffffff", "#fff3dc", Palette.Cream[2]), w + 10);
        for (int i = 0; i < 4; i++)
        {
            // Four coral stripes, a quarter turn apart. Each spans .74 radians, about 42 degrees,
            // and leaves about 48 degrees of cream. Butt caps end them exactly under the cords
            // drawn next.
            double a = i * Math.PI / 2 + .42,
                b = a + .74;
            Point A = c + Point.Polar(a, m),
                B = c + Point.Polar(b, m);
            p.Line(
                $"M{A}A{m} {m} 0 0 1 {B}",
                p.Linear(c - new Point(0, r), c + new Point(0, r), Palette.Coral[4], Palette.Coral[3], Palette.Coral[2]),
                w + 10,
                "stroke-linecap=\"butt\""
            );
            foreach (double t in new[] { a, b })
            {
                p.Line($"M{c + Point.Polar(t, m - w / 2 - 4)}L{c + Point.Polar(t, m + w / 2 + 4)}", Palette.Wood[2], 5);
            }
        }
        // The highlight lies outside the centre line, from 3.4 to 4.6 radians, which is the upper
        // left.
        double h = m + w * .22;
        p.Line($"M{c + Point.Polar(3.4, h)}A{h} {h} 0 0 1 {c + Point.Polar(4.6, h)}", "#ffffff", 7, "opacity=\".9\"");
    }

    private static void Starfish(Picture p, Point c, double r)
    {
        // Ten points alternate between arm tips at 1.35 r and notches at .68 r. The start of -1.45
        // is slightly off straight up (-1.57), which tilts the star.
        string star = Picture.Soft(
            [.. Enumerable.Range(0, 10).Select(i => c + Point.Polar(i * Math.Tau / 10 - 1.45, i % 2 == 0 ? r * 1.35 : r * .68))],
            .9
        );
        p.Path(star, Dark, $"stroke=\"{Dark}\" stroke-width=\"22\" stroke-linejoin=\"round\" transform=\"translate(0 5)\"");
        p.Path(
            star,
            p.Radial(c - new Point(r * .4, r * .5), r * 1.9, Palette.Coral[5], Palette.Coral[3], Palette.Coral[2]),
            "stroke=\"#ffe0c0\" stroke-width=\"3\""
        );
        for (int i = 0; i < 5; i++)
        {
            foreach (double k in new[] { .45, .85 })
            {
                // The same start angle and steps of a fifth keep the dots on the arms; the outer
                // dot is a little smaller.
                p.Path(p.Blob(c + Point.Polar(i * Math.Tau / 5 - 1.45, r * k), 3.2 - k, 3.2 - k, 6), "#ffe3c4");
            }
        }
    }

    // ---- things around it
    private static void Ground(Picture p)
    {
        // one low island carries the sign and the lighthouse
        foreach (double x in new[] { 330d, 650 })
        {
            // Posts of the sign. The lower board later covers their tops and the island their
            // feet.
            p.Path(
                $"M{x - 17} 500H{x + 17}V560H{x - 17}Z",
                p.Linear(new(x - 17, 0), new(x + 17, 0), Palette.Wood[4], Palette.Wood[3], Palette.Wood[1]),
                $"stroke=\"{Dark}\" stroke-width=\"7\" stroke-linejoin=\"round\""
            );
        }

        const string isle =
            "M60 566Q66 541 190 540Q330 538 500 547Q690 551 800 541"
            + "Q990 536 1006 562Q1012 578 980 582Q760 594 520 592Q250 594 92 584Q56 580 60 566Z";
        p.Path(isle, Dark, $"stroke=\"{Dark}\" stroke-width=\"12\" stroke-linejoin=\"round\"");
        p.Path(isle, p.Linear(new(0, 538), new(0, 592), Palette.Grass[5], Palette.Grass[3], Palette.Grass[1]));
        for (int i = 0; i < 34; i++)
        {
            double t = (i + .5) / 34,
                x = 84 + t * 900;
            // The tufts follow the island's front edge, from y 578 at the ends to 590 in the
            // middle.
            p.Tuft(new(x, 578 + 12 * Math.Sin(t * Math.PI)), p.Between(10, 17), Palette.Grass, 6);
        }
    }

    private static void Bush(Picture p, Point c, double r)
    {
        // The smaller clump, to the right, goes first so that the main one overlaps it.
        p.Clump(c + new Point(r * .5, r * .1), r * .7, r * .6, Palette.Oak, 15, -.1, 1, .44);
        p.Clump(c, r, r * .8, Palette.Oak, 16, .06, 1, .44);
    }

    /// <summary>
    /// Petals reach 1.18 r from the centre, so r = 19 gives a flower about 22 in radius. The first
    /// two petals, right and lower right, are darker. The ramp needs at least two colours.
    /// </summary>
    private static void Flower(Picture p, Point c, double r, string[] ramp)
    {
        for (int k = 0; k < 5; k++)
        {
            p.Path(
                p.Blob(c + Point.Polar(k * Math.Tau / 5 - .3, r * .62), r * .56, r * .52, 7),
                Palette.At(ramp, k is 0 or 1 ? .6 : .8),
                $"stroke=\"{ramp[1]}\" stroke-width=\"1.6\""
            );
        }

        p.Path(p.Blob(c, r * .34, r * .32, 7), Palette.Gold[5], $"stroke=\"{Palette.Gold[1]}\" stroke-width=\"1.6\"");
    }

    /// <summary>A fan of palm leaves beside the sign, the dark ones first.</summary>
    private static void Palms(Picture p, Point c)
    {
        (double x, double y, double tone)[] tips =
        [
            (46, -196, .3),
            (-150, -92, .3),
            (-12, -226, .42),
            (-164, 8, .44),
            (-92, -186, .52),
            (-146, -128, .64),
        ];
        foreach (var (x, y, tone) in tips)
        {
            Point tip = c + new Point(x, y);
            // The bend point is raised by 58 and the tip lowered by 26, so the leaf arches and
            // droops. The offset (-150, -92) from (176, 520) ends at (17, 454).
            Frond(p, c, Point.Mix(c, tip, .56) + new Point(x * .05, -58), tip + new Point(x * .06, 26), 62, 16, tone);
        }
    }

    /// <summary>A feathered leaf along a bent rib, upper side lighter.</summary>
    private static void Frond(Picture p, Point a, Point m, Point b, double leaf, int n, double tone)
    {
        // Point on the quadratic curve through the control points a, m and b, the same curve as
        // the rib below, so the leaflets grow out of it.
        Point At(double t) => Point.Mix(Point.Mix(a, m, t), Point.Mix(m, b, t), t);
        for (int i = 0; i < n; i++)
        {
            // The first .12 of the rib stays bare. n must be above 1, or the division yields no
            // number. The sine makes leaflets longest just before the middle: for leaf = 62 about
            // 44 at the start, 62 at the peak and 19 at the tip, before the random 8 percent.
            double t = .12 + .88 * i / (n - 1d),
                size = leaf * Math.Sin(Math.PI * (.16 + .74 * t)) * p.Between(.92, 1.08);
            Point c = At(t),
                along = Point.Mix(m - a, b - m, t).Unit;
            foreach (int side in new[] { -1, 1 })
            {
                // A leaflet points partly forward and partly outward, with a pull downward that
                // lets both sides hang.
                Point out1 = along.Left * side,
                    to = (along * .8 + out1 * .9 + new Point(0, .42)).Unit;
                p.Path(
                    Picture.Leaf(c - along * 2, c + to * size, size * .13, side * 2),
                    Palette.At(Palette.Palm, tone + (out1.Y < 0 ? .18 : -.12) + p.Between(-.05, .05))
                );
            }
        }
        // The rib comes last to cover the leaflets' roots.
        p.Line($"M{a}Q{m} {b}", Palette.At(Palette.Palm, tone + .32), 4);
    }

    /// <summary>A short, fat lighthouse for small pictures; 'h' is its whole height.</summary>
    public static void Tower(Picture p, Point foot, double h, bool lit = true)
    {
        // The tower is laid out in units of 300 to its height; s scales them. At measures y upward
        // from the foot, so larger values are higher.
        double s = h / 300;
        Point At(double x, double y) => foot + new Point(x * s, -y * s);
        string N(double v) => (v * s).ToString("0.#");
        string Line(double w) => $"stroke=\"{Dark}\" stroke-width=\"{N(w)}\" stroke-linejoin=\"round\"";
        // Half the body's width at fraction t of its height: 56 at the foot, 36 at the top,
        // narrowing faster near the ground.
        double W(double t) => 56 - 20 * Math.Pow(t, .8);
        const double body = 172;
        // Both edges sag to look round. The lower one sags 8.5 and the upper 6.5, so a band
        // overlaps the one below by 2 in the middle and no gap opens.
        string Band(double t0, double t1) =>
            $"M{At(-W(t0), t0 * body)}Q{At(0, t0 * body - 17)} {At(W(t0), t0 * body)}L{At(W(t1), t1 * body)}Q{At(0, t1 * body - 13)} {At(-W(t1), t1 * body)}Z";
        string Round(string[] r, double k) =>
            p.Linear(At(-56, 0), At(56, 0), Palette.At(r, k), Palette.At(r, k + .14), Palette.At(r, k - .03), Palette.At(r, k - .3));
        // lit controls only the halo, which goes behind the tower; the lamp itself is painted
        // bright either way.
        if (lit)
        {
            p.Path(p.Blob(At(0, 208), 92 * s, 92 * s, 12, 0), p.Radial(At(0, 208), 92 * s, "#fff6b0@0.9", "#ffe07a@0.45", "#ffd04a@0"));
        }

        p.Path(Band(0, 1), Dark, Line(13));
        for (int i = 0; i < 5; i++)
        {
            p.Path(Band(i / 5d, (i + 1) / 5d), Round(i % 2 == 0 ? Palette.Cream : Palette.Coral, i % 2 == 0 ? .84 : .62));
        }

        p.Line($"M{At(-42, 18)}L{At(-27, 152)}", "#ffffff", 6 * s, "opacity=\".55\"");
        // V takes a bare y and H a bare x, so only that part of the point is written.
        string door = $"M{At(-17, -8)}V{At(0, 36).Y:0.#}Q{At(0, 62)} {At(17, 36)}V{At(0, -8).Y:0.#}Z";
        p.Path(door, p.Linear(At(0, 44), At(0, 0), Palette.Teal[3], Palette.Teal[1]), Line(6));
        p.Path(p.Blob(At(9, 16), 2.6 * s, 2.6 * s, 6), Palette.Gold[4]);
        p.Path($"M{At(-9, 104)}V{At(0, 120).Y:0.#}Q{At(0, 136)} {At(9, 120)}V{At(0, 104).Y:0.#}Z", "#ffe07a", Line(5.5));
        // gallery, lamp, roof
        p.Path(
            $"M{At(-52, 180)}Q{At(0, 160)} {At(52, 180)}L{At(50, 166)}Q{At(0, 146)} {At(-50, 166)}Z",
            p.Linear(At(-50, 0), At(50, 0), Palette.Wood[4], Palette.Wood[3], Palette.Wood[1]),
            Line(7)
        );
        p.Path(
            $"M{At(-29, 174)}V{At(0, 224).Y:0.#}H{At(29, 0).X:0.#}V{At(0, 174).Y:0.#}Q{At(0, 162)} {At(-29, 174)}Z",
            p.Radial(At(-4, 200), 38 * s, "#ffffff", "#fff3a0", "#ffc63e"),
            Line(7)
        );
        p.Line($"M{At(-10, 168)}V{At(0, 222).Y:0.#}M{At(11, 168)}V{At(0, 222).Y:0.#}", Palette.Teal[1], 4.5 * s);
        foreach (double x in new[] { -47d, -28, -9, 10, 29, 47 })
        {
            // The posts start on the gallery's curve, at about 175.6 for x = 47 and 166.4 for x =
            // 10, and rise 22 to meet the rail.
            p.Line($"M{At(x, 176 - (1 - x * x / 2300) * 10)}v{N(-22)}", "#fff3dc", 5 * s);
        }

        p.Line($"M{At(-50, 199)}Q{At(0, 179)} {At(50, 199)}", Dark, 9.5 * s);
        p.Line($"M{At(-50, 199)}Q{At(0, 179)} {At(50, 199)}", Palette.Wood[4], 4.6 * s);
        // The roof follows the lamp because its eaves cover the top edge of the glass.
        string roof = $"M{At(-45, 224)}Q{At(0, 206)} {At(45, 224)}Q{At(20, 240)} {At(0, 278)}Q{At(-20, 240)} {At(-45, 224)}Z";
        p.Path(roof, Round(Palette.Coral, .6), Line(8));
        p.Line($"M{At(-30, 226)}Q{At(-12, 244)} {At(-3, 262)}", "#ffd9b4", 5 * s);
        Point ball = At(0, 284);
        p.Path(
            p.Blob(ball, 8 * s, 8 * s, 8, 0),
            p.Radial(ball - new Point(2 * s, 3 * s), 10 * s, Palette.Gold[5], Palette.Gold[3], Palette.Gold[1]),
            Line(5.5)
        );
    }

    // ---- the window icon: a lighthouse in the morning, framed in wood
    private static Picture AppIcon(int seed = 62)
    {
        var p = new Picture(512, 512, 1, 1, seed);
        // A rounded square inset by k. The corners begin at the fixed marks 112 and 400, so a
        // larger inset gets a tighter corner and the nested tiles stay evenly framed. k has to
        // stay below 112.
        string Tile(double k) =>
            $"M{k} {112}Q{k} {k} {112} {k}H{400}Q{512 - k} {k} {512 - k} {112}"
            + $"V{400}Q{512 - k} {512 - k} {400} {512 - k}H{112}Q{k} {512 - k} {k} {400}Z";
        p.Path(Tile(6), Palette.Wood[0]);
        p.Path(Tile(15), p.Linear(new(0, 15), new(0, 497), "#ffd794", Palette.Wood[4], Palette.Wood[3], Palette.Wood[2]));
        p.Path(Tile(40), Palette.Wood[0]);
        p.Line("M26 150V118Q28 28 118 27H330", "#fff0c4", 8);
        // The scene may overshoot freely, as the sea, rays and front wave do; the clip at 47 keeps
        // it inside the frame.
        p.Clip(Tile(47), () =>
        {
            p.Path("M0 0H512V512H0Z", p.Linear(new(0, 40), new(0, 350), "#2f9fc4", "#7fd6d2", "#ffe9a8", "#ffb46a"));
            Point sun = new(150, 318);
            p.Path(p.Blob(sun, 250, 250, 12, 0), p.Radial(sun, 250, "#fff8c8@0.95", "#ffe48a@0.5", "#ffd46a@0"));
            for (int i = 0; i < 12; i++)
            {
                double a = i * Math.Tau / 12 + .1;
                // The rays are 460 long but fade out at 420, so their outer edges do not show.
                p.Path(
                    Picture.Poly(sun, sun + Point.Polar(a - .075, 460), sun + Point.Polar(a + .075, 460)),
                    p.Radial(sun, 420, "#fffbe0@0.6", "#fff3b0@0")
                );
            }
            p.Path(p.Blob(sun, 62, 62, 12, 0), p.Radial(sun - new Point(12, 16), 80, "#ffffff", "#fff3a0", "#ffc63e"));
            foreach (var (x, y, r) in new[] { (120d, 132d, 1d), (420, 214, .8) })
            {
                foreach (var (dx, dy, k) in new[] { (-46d, 8d, 26d), (-12, -10, 36), (30, -2, 30), (58, 12, 20), (4, 14, 40) })
                {
                    p.Path(
                        p.Blob(new(x + dx * r, y + dy * r), k * r, k * .72 * r, 9, .03),
                        p.Linear(new(0, y - 30), new(0, y + 36), "#ffffff", "#ffe6d0")
                    );
                }
            }

            // The sun reaches down to y 380, and the sea, painted from about 330, hides its lower
            // part.
            p.Path("M0 330Q128 318 256 330T512 330V512H0Z", p.Linear(new(0, 330), new(0, 480), "#6fe0d4", "#2bb0cc", "#1784b8"));
            foreach (var (x, y, w) in new[] { (92d, 352d, 84d), (116, 376, 60), (78, 404, 74), (140, 430, 50) })
            {
                p.Line($"M{x} {y}q{w / 4} -7 {w / 2} 0t{w / 2} 0", "#fffbe0", 8, "opacity=\".85\"");
            }

            // Foam, sand and grass are nested blobs, each smaller than the last, so the lower ones
            // remain as rims.
            p.Path(p.Blob(new(318, 450), 196, 74, 14, .04), "#d8fff4");
            p.Path(p.Blob(new(322, 452), 180, 62, 14, .04), p.Linear(new(0, 400), new(0, 500), Palette.Sand[4], Palette.Sand[2]));
            p.Path(
                p.Blob(new(326, 436), 158, 48, 14, .05),
                p.Linear(new(0, 390), new(0, 470), Palette.Grass[4], Palette.Grass[3], Palette.Grass[1])
            );
            // At height 372 the scale is 1.24, which puts the top of the ball near y 62, still
            // inside the clip.
            Tower(p, new(318, 424), 372);
            Bush(p, new(232, 432), 34);
            Bush(p, new(412, 434), 40);
            Flower(p, new(228, 424), 13, Palette.Coral);
            Flower(p, new(408, 420), 14, Palette.Gold);
            Flower(p, new(432, 440), 11, Palette.Coral);
            // The front wave comes after the island and covers its lower edge.
            p.Path(
                "M0 462Q64 438 128 460T256 468T384 462T512 458V512H0Z",
                p.Linear(new(0, 450), new(0, 505), "#f4fffb", "#8fe9df", "#2bb0cc")
            );
            p.Line("M0 474Q64 450 128 472T256 480T384 474T512 470", "#ffffff", 7, "opacity=\".9\"");
        });
        p.Line("M62 150V122Q63 64 122 62H210", "#ffffff", 9, "opacity=\".6\"");
        // The screws sit on the wood of the frame: on the diagonal it runs from about 39 to 58,
        // and 52 lies between.
        foreach (Point n in new Point[] { new(52, 52), new(460, 52), new(52, 460), new(460, 460) })
        {
            p.Path(
                p.Blob(n, 13, 13, 9, 0),
                p.Radial(n - new Point(4, 5), 17, Palette.Gold[5], Palette.Gold[3], Palette.Gold[1]),
                $"stroke=\"{Palette.Wood[0]}\" stroke-width=\"5\""
            );
        }

        return p;
    }
}
