/*
 * Maps picture names to functions that each draw a scene anew on a Picture and return it. A
 * drawing method makes its canvas, usually puts down a shadow first, then adds shapes from the
 * back forward, since later shapes cover earlier ones. Block, Shingle, Glass, Face and Turf return
 * nothing: they add shapes to the Picture they are given, so their place in the caller's sequence
 * decides what they hide. Cliff is shaped by flags that choose its faces and its lawn. The colour
 * ramps are shared and only read, while random variation comes from the Picture, which gets a seed
 * when it is made.
 */
using static BrindleCove.ArtBrush.Wild.WildBrush;

namespace BrindleCove.ArtBrush.Wild;

/// <summary>Stones, banks and cliffs, and the worked stones that the keepers left behind.</summary>
public static class WildStones
{
    /// <summary>
    /// The lambdas can't be shortened to method names, because a method with optional parameters
    /// doesn't convert to Func&lt;Picture&gt;. They also put off the drawing until a caller invokes
    /// them, so this field may stand above Clay, Warm, GlassRamps and Dusk, which are initialised
    /// after it in textual order. A repeated key would not throw: with the indexer form the last
    /// entry wins.
    /// </summary>
    public static readonly Dictionary<string, Func<Picture>> Pictures = new()
    {
        ["granite-2"] = () => FlatGranite(),
        ["granite-3"] = () => TallGranite(),
        ["pebbles-2"] = () => MorePebbles(),
        ["pebbles-3"] = () => ManyPebbles(),
        ["clay-bank"] = () => ClayBank(),
        ["clay-bank-2"] = () => LowClayBank(),
        ["rockfall"] = () => Rockfall(),
        ["rockfall-2"] = () => SplitRockfall(),
        ["rubble"] = () => Rubble(),
        ["sea-glass"] = () => SeaGlass(),
        ["camp-stone"] = () => CampStone(),
        ["sun-tile"] = () => SunTile(),
        ["cliff-left"] = () => Cliff(81, true, false),
        ["cliff-left-2"] = () => Cliff(82, true, false),
        ["cliff-right"] = () => Cliff(83, false, true),
        ["cliff-right-2"] = () => Cliff(84, false, true),
        ["cliff-corner"] = () => Cliff(85, true, true),
        ["cliff-top"] = () => Cliff(89, false, false),
        ["cliff-left-below"] = () => Cliff(86, true, false, false),
        ["cliff-right-below"] = () => Cliff(87, false, true, false),
        ["cliff-corner-below"] = () => Cliff(88, true, true, false),
    };
    /// <summary>
    /// Runs from dark to light. The loose lumps pick entries 0, 1, 3 and 5 by index, so the ramp
    /// needs at least six colours.
    /// </summary>
    private static readonly string[] Clay = ["#6b2a33", "#97453a", "#c0674a", "#dd8c62", "#f2b48a", "#fddcba"];
    /// <summary>
    /// Blends Stone and Grey half and half, entry by entry. Zip stops at the shorter ramp, so the
    /// result is as long as that one.
    /// </summary>
    private static readonly string[] Warm = [.. Palette.Stone.Zip(Palette.Grey, (a, b) => Palette.Mix(a, b, .5))];

    // ---- loose stones
    private static Picture FlatGranite(int seed = 61)
    {
        // The boulders stand at y 68, 76, 88 and 92, from the far one to the near one. Moss and
        // grass come after them because they lie on the stones or before their feet; drawn sooner,
        // they would be covered.
        var p = new Picture(190, 120, 1, 1, seed) { Anchor = new(92, 100) };
        p.Shadow(new(98, 82), 72, 21);
        p.Boulder(new(136, 68), 58, 46, Palette.Stone, .1);
        p.Boulder(new(74, 76), 100, 56, Palette.Stone, -.06, .5);
        p.Boulder(new(134, 88), 42, 28, Palette.Stone, -.05);
        p.Boulder(new(38, 92), 26, 17, Warm);
        p.Moss(new(60, 32), 15);
        p.Tuft(new(18, 92), 13, Palette.Grass);
        p.Tuft(new(92, 97), 13, Palette.Grass);
        p.Tuft(new(162, 88), 12, Palette.Grass);
        return p;
    }

    /// <summary>
    /// Positions are set by hand and nothing links them: if the large boulder at (98, 118) moves,
    /// the moss at (108, 30) must be moved along with it.
    /// </summary>
    private static Picture TallGranite(int seed = 62)
    {
        var p = new Picture(180, 160, 1, 1, seed) { Anchor = new(90, 140) };
        p.Shadow(new(96, 122), 64, 22);
        p.Boulder(new(56, 108), 52, 66, Palette.Stone, -.08);
        p.Boulder(new(98, 118), 74, 108, Palette.Stone, .08);
        p.Boulder(new(58, 126), 44, 32, Palette.Stone, .05);
        p.Boulder(new(136, 124), 36, 34, Warm, .04);
        p.Moss(new(108, 30), 11);
        p.Moss(new(50, 99), 8);
        p.Tuft(new(28, 126), 13, Palette.Grass);
        p.Tuft(new(90, 138), 13, Palette.Grass);
        p.Tuft(new(156, 128), 12, Palette.Grass);
        return p;
    }

    private static Picture MorePebbles(int seed = 63)
    {
        var p = new Picture(130, 80, 1, 1, seed) { Anchor = new(64, 66) };
        p.Shadow(new(68, 54), 44, 13, .32);
        p.Boulder(new(40, 44), 32, 24, Palette.Grey, .06, 0, 2.2);
        p.Boulder(new(78, 48), 44, 32, Palette.Stone, -.06, .2, 2.4);
        p.Boulder(new(108, 52), 22, 16, Palette.Grey, 0, 0, 2);
        p.Boulder(new(52, 60), 26, 17, Palette.Stone, 0, .3, 2.2);
        p.Boulder(new(22, 58), 17, 12, Palette.Stone, 0, 0, 2);
        p.Boulder(new(88, 64), 18, 11, Palette.Grey, 0, .3, 2);
        p.Tuft(new(66, 68), 9, Palette.Grass, 5);
        p.Tuft(new(112, 62), 10, Palette.Grass, 5);
        return p;
    }

    /// <summary>
    /// Keeps the canvas size, anchor and shadow of MorePebbles, so one can replace the other on the
    /// same spot without shifting its footing. Change those three in both methods together.
    /// </summary>
    private static Picture ManyPebbles(int seed = 70)
    {
        var p = new Picture(130, 80, 1, 1, seed) { Anchor = new(64, 66) };
        p.Shadow(new(68, 54), 44, 13, .32);
        p.Boulder(new(62, 42), 36, 30, Palette.Stone, .08, 0, 2.4);
        p.Boulder(new(96, 48), 30, 22, Palette.Grey, 0, .2, 2.2);
        p.Boulder(new(32, 52), 34, 24, Palette.Grey, -.08, .2, 2.2);
        p.Boulder(new(74, 60), 32, 20, Palette.Stone, .04, .3, 2.2);
        p.Boulder(new(48, 64), 17, 11, Palette.Stone, 0, 0, 2);
        p.Boulder(new(106, 62), 15, 10, Palette.Stone, 0, 0, 2);
        p.Tuft(new(18, 60), 9, Palette.Grass, 5);
        p.Tuft(new(92, 68), 10, Palette.Grass, 5);
        p.Bloom(new(56, 66), 4, Palette.Gold);
        return p;
    }

    /// <summary>Red earth in layers, soft enough for a spade.</summary>
    private static Picture ClayBank(int seed = 64)
    {
        var p = new Picture(200, 150, 1, 1, seed) { Anchor = new(98, 130) };
        p.Shadow(new(106, 110), 78, 23);
        p.Boulder(new(146, 96), 74, 66, Clay, .06, .4, 2.8, 4);
        p.Boulder(new(82, 108), 118, 92, Clay, -.08, .5, 2.8, 5);
        p.Boulder(new(148, 116), 48, 34, Clay, 0, .4, 2.6, 3);
        p.Moss(new(66, 30), 17);
        foreach (var (x, y) in new[] { (58d, 32d), (82, 30) })
        {
            p.Tuft(new(x, y), 12, Palette.Grass, 5);
        }

        foreach (var (x, y, r) in new[] { (44d, 124d, 13d), (66, 131, 9), (112, 128, 11) })
        {
            Point c = new(x, y);
            // The gradient starts up and to the left of the lump, which puts the light side there
            // and pushes the darkest clay to the lower right. For the lump at (44, 124) with r =
            // 13, its centre is (38.8, 117.5) and its radius 23.4.
            p.Path(
                p.Blob(c, r * 1.1, r * .86, 8, .07),
                p.Radial(c - new Point(r * .4, r * .5), r * 1.8, Clay[5], Clay[3], Clay[1]),
                Ink(Clay[0], 2.4)
            );
            // The gloss is offset the same way as the gradient, 0.35 r left and 0.36 r up, so both
            // tell of one light. It must follow the lump or it would be hidden.
            p.Path(p.Blob(c - new Point(r * .35, r * .36), r * .3, r * .16, 6), "#ffffff", Fade(.6));
        }
        p.Tuft(new(18, 120), 13, Palette.Grass);
        p.Tuft(new(88, 134), 12, Palette.Grass);
        p.Tuft(new(180, 114), 13, Palette.Grass);
        return p;
    }

    private static Picture LowClayBank(int seed = 71)
    {
        var p = new Picture(200, 130, 1, 1, seed) { Anchor = new(100, 110) };
        p.Shadow(new(108, 92), 78, 21);
        p.Boulder(new(58, 78), 78, 62, Clay, -.1, .3, 2.8, 4);
        p.Boulder(new(120, 90), 104, 66, Clay, .04, .6, 2.8, 4);
        p.Boulder(new(52, 98), 50, 32, Clay, .04, .4, 2.6, 3);
        p.Moss(new(128, 36), 15);
        p.Tuft(new(112, 36), 12, Palette.Grass, 5);
        foreach (var (x, y, r) in new[] { (98d, 108d, 11d), (160, 104, 12) })
        {
            Point c = new(x, y);
            // The recipe for a lump is written out here as it is in ClayBank, so a change to its
            // shape or light has to be made in both places.
            p.Path(
                p.Blob(c, r * 1.1, r * .86, 8, .07),
                p.Radial(c - new Point(r * .4, r * .5), r * 1.8, Clay[5], Clay[3], Clay[1]),
                Ink(Clay[0], 2.4)
            );
            p.Path(p.Blob(c - new Point(r * .35, r * .36), r * .3, r * .16, 6), "#ffffff", Fade(.6));
        }
        p.Tuft(new(22, 100), 13, Palette.Grass);
        p.Tuft(new(78, 112), 12, Palette.Grass);
        p.Tuft(new(178, 98), 13, Palette.Grass);
        return p;
    }

    /// <summary>A heap that came down the slope; three of them close a lane.</summary>
    private static Picture Rockfall(int seed = 65)
    {
        var p = new Picture(220, 200, 1, 1, seed) { Anchor = new(108, 178) };
        p.Shadow(new(116, 156), 88, 27);
        Point[] branch = Curve(8, new(136, 96), new(164, 64), new(176, 30));
        // Thins from 6 at t = 0 to 3 at t = 1. The branch goes in before the heap, so the stones
        // bury its lower end.
        p.Tube(branch, t => 6 - 3 * t, Palette.Wood, .52);
        // The twig starts at (160, 68), close to the branch's middle point (164, 64), and begins
        // at 3.6 so it looks thinner than the wood it grows from.
        p.Tube(Curve(6, new(160, 68), new(182, 58), new(196, 60)), t => 3.6 - 2 * t, Palette.Wood, .5, 2);
        foreach (var (x, y, s) in new[] { (176d, 28d, -1d), (198, 58, 1), (172, 44, 1) })
        {
            // s picks the side the leaf points to: with s = -1 the leaf at (176, 28) ends at (161,
            // 21), with s = 1 the one at (198, 58) ends at (213, 51).
            p.Path(Picture.Leaf(new(x, y), new(x + s * 15, y - 7), 5.4), Palette.At(Palette.Oak, .68), Ink(Palette.Oak[1], 1));
        }

        foreach (
            var (x, y, w, h, peak, flat) in new[]
            {
                (150d, 116d, 66d, 62d, .1, 0d),
                (72, 108, 64, 56, -.08, 0),
                (112, 92, 72, 66, .02, .1),
                (164, 146, 62, 54, .08, .1),
                (52, 142, 66, 56, -.1, 0),
                (110, 140, 82, 68, .04, .2),
                (78, 166, 50, 36, -.04, 0),
                (142, 168, 48, 32, .05, .2),
                (26, 162, 26, 18, 0, 0),
                (190, 164, 26, 18, 0, .2),
            }
        )
        {
            // The ramp hangs on the stone's x: the cast comes before the remainder, so 72, 112,
            // 164 and 52 give 0 and turn Warm, while the others stay in Stone. Nudging a stone
            // sideways by one can therefore change its colour.
            p.Boulder(new(x, y), w, h, (int)x % 4 == 0 ? Warm : Palette.Stone, peak, flat);
        }

        // Half-transparent sand over the lowest stones settles their feet in the ground. It comes
        // after the heap to lie on it, and before the grass so the tufts stay clear.
        p.Path(p.Blob(new(108, 172), 76, 9), p.Linear(new(30, 0), new(186, 0), Palette.Sand[3] + "@0.5", Palette.Sand[2] + "@0.25"));
        p.Moss(new(100, 34), 11);
        p.Tuft(new(20, 170), 13, Palette.Grass);
        p.Tuft(new(108, 180), 14, Palette.Grass);
        p.Tuft(new(186, 172), 13, Palette.Grass);
        return p;
    }

    private static Picture SplitRockfall(int seed = 72)
    {
        var p = new Picture(220, 190, 1, 1, seed) { Anchor = new(108, 168) };
        p.Shadow(new(116, 146), 88, 26);
        foreach (
            var (x, y, w, h, peak, flat) in new[]
            {
                (62d, 100d, 62d, 64d, -.1, 0d),
                (144, 92, 76, 78, .1, 0),
                (100, 104, 54, 46, 0, .2),
                (176, 128, 50, 48, .06, 0),
                (44, 130, 62, 54, -.06, .2),
                (138, 136, 84, 62, -.04, .3),
                (86, 142, 62, 52, .06, 0),
                (60, 158, 44, 30, 0, .2),
                (118, 162, 52, 32, -.04, .3),
                (168, 156, 40, 28, .04, 0),
                (28, 154, 24, 16, 0, 0),
            }
        )
        {
            // Same colour rule as in Rockfall, but here seven of the eleven stones have an x
            // divisible by 4 and turn Warm, so this heap looks warmer.
            p.Boulder(new(x, y), w, h, (int)x % 4 == 0 ? Warm : Palette.Stone, peak, flat);
        }

        p.Path(p.Blob(new(108, 162), 76, 9), p.Linear(new(30, 0), new(186, 0), Palette.Sand[3] + "@0.5", Palette.Sand[2] + "@0.25"));
        p.Moss(new(154, 22), 11);
        p.Moss(new(58, 44), 8);
        p.Tuft(new(104, 66), 12, Palette.Oak, 5);
        p.Tuft(new(22, 162), 13, Palette.Grass);
        p.Tuft(new(92, 170), 14, Palette.Grass);
        p.Tuft(new(188, 160), 13, Palette.Grass);
        return p;
    }

    /// <summary>What was once a wall: dressed stones, a beam, a few shingles and a forgotten coin.</summary>
    private static Picture Rubble(int seed = 66)
    {
        var p = new Picture(210, 150, 1, 1, seed) { Anchor = new(104, 130) };
        p.Shadow(new(110, 112), 80, 23);
        p.Path(
            p.Blob(new(104, 108), 80, 20, 12, .08),
            p.Linear(new(30, 90), new(180, 126), Palette.Cream[2], Palette.Grey[2], Palette.Grey[1])
        );
        Point[] beam = Curve(4, new(110, 104), new(182, 40));
        // Tube, Grain and Disc share the width 9, and the disc sits on the beam's last point,
        // (182, 40), to close its upper end. Change the width or that point in all of them.
        p.Tube(beam, _ => 9, Palette.Wood, .56, 2.4, .4);
        p.Grain(beam, _ => 9, Palette.Wood[1], 3);
        p.Disc(new(182, 40), new(1, -.8), 9, Palette.Wood);
        foreach (
            var (x, y, w, k) in new[] { (118d, 84d, 40d, .52), (84, 68, 38, .58), (50, 52, 34, .64), (86, 44, 36, .6), (50, 27, 30, .68) }
        )
        {
            // The wall is laid course by course, the lower one first. A stone of width 40 at (118,
            // 84) reaches 34.8 left and 17.2 up, to about (83, 67), where the next begins at (84,
            // 68). The second course starts at (86, 44), which is 24, one stone's height, above
            // that joint.
            Block(p, new(x, y), w, 22, 24, k); // what still stands
        }

        foreach (
            var (x, y, w, d, h, k, turn) in new[]
            {
                (160d, 94d, 36d, 26d, 22d, .48, .3),
                (34, 92, 34, 24, 22, .66, -.35),
                (84, 100, 42, 28, 25, .62, .16),
                (134, 116, 38, 26, 21, .54, -.22),
                (58, 120, 28, 20, 15, .66, .24),
            }
        )
        {
            // The fallen stones differ only by their turn, and come after the wall because they
            // lie in front of it.
            Block(p, new(x, y), w, d, h, k, turn);
        }

        foreach (var (x, y, a) in new[] { (112d, 52d, .4), (172, 116, -.4), (24, 112, .5) })
        {
            Shingle(p, new(x, y), a);
        }

        Point coin = new(98, 121);
        // A darker disc 2 lower than the face is left showing as the coin's rim, which gives it
        // thickness.
        p.Path(p.Blob(coin + new Point(0, 2), 9, 6, 9, 0), Palette.Gold[1], Ink(Palette.Gold[0], 2));
        p.Path(
            p.Blob(coin, 9, 6, 9, 0),
            p.Linear(coin - new Point(8, 5), coin + new Point(8, 5), Palette.Gold[5], Palette.Gold[3], Palette.Gold[2])
        );
        p.Glint(coin + new Point(5, -5), 8);
        p.Tuft(new(18, 118), 13, Palette.Grass);
        p.Tuft(new(110, 132), 11, Palette.Grass);
        p.Tuft(new(178, 118), 14, Palette.Grass);
        return p;
    }

    /// <summary>A dressed stone; c is its lowest corner.</summary>
    private static void Block(Picture p, Point c, double w, double d, double h, double tone, double turn = 0)
    {
        // Rotates in the plane of the picture, not about an upright axis. As y grows downward, a
        // positive turn is clockwise, and because u is turned as well, the stone tips over as a
        // whole.
        Point Turn(Point v) => new(v.X * Math.Cos(turn) - v.Y * Math.Sin(turn), v.X * Math.Sin(turn) + v.Y * Math.Cos(turn));
        // l runs along the left foot, r along the right foot and u up to the top, all from c. With
        // w = 40 and no turn, l is (-34.8, -17.2). The small random x in u keeps the upright edges
        // from being quite parallel between stones.
        Point l = Turn(new(-w * .87, -w * .43)),
            r = Turn(new(d * .87, -d * .43)),
            u = Turn(new(p.Between(-1, 1), -h));
        // The outline goes round the six outer corners and leaves out c + u, which lies inside it.
        string all = Round(.12, c, c + l, c + l + u, c + l + r + u, c + r + u, c + r);
        // The ink is laid down under the faces. They then cover about the inner half of the 4.8
        // stroke, so a line remains round the outside while the edges between faces stay free of
        // ink.
        p.Path(all, Palette.Stone[2], Ink(Palette.Stone[0], 4.8));
        // The left face is the lit one and the right the dark one. With tone .62 the left goes
        // from .82 to .48, the right from .40 to .26, and the top ends at .87. The callers' tones,
        // .48 to .68, keep these values between .12 and .93.
        p.Path(
            Round(.1, c, c + l, c + l + u, c + u),
            p.Linear(c + l + u, c, Palette.At(Palette.Cream, tone + .2), Palette.At(Warm, tone), Palette.At(Warm, tone - .14))
        );
        p.Path(
            Round(.1, c, c + r, c + r + u, c + u),
            p.Linear(c + u, c + r, Palette.At(Palette.Stone, tone - .22), Palette.At(Palette.Stone, tone - .36))
        );
        p.Path(
            Round(.1, c + u, c + l + u, c + l + r + u, c + r + u),
            p.Linear(c + l + u, c + r + u, Palette.Stone[5], Palette.At(Warm, tone + .25))
        );
        // The light edge follows the front rim of the top and stops 3 short at both ends, so it
        // doesn't run into the outline.
        p.Line($"M{c + l + u + new Point(3, 1)}L{c + u}L{c + r + u - new Point(3, -1)}", "#ffffff", 1.9, Fade(.6));
        // About one stone in three gets a crack on its left face, 60% along and 80% of the way up.
        if (p.Chance.Next(3) == 0)
        {
            p.Line($"M{c + l * .6 + u * .8}l3 5l-3 4", Palette.Stone[1], 1.5, Fade(.6));
        }
    }

    /// <summary>
    /// a is the direction of the long side and c the middle. With a = 0, f is (11, 0) and l is (0,
    /// -6.82), which gives a shingle 22 long and 13.64 wide. The unequal factors .5 and .62 skew it
    /// slightly at slanted angles.
    /// </summary>
    private static void Shingle(Picture p, Point c, double a)
    {
        Point f = Point.Polar(a, 11),
            l = new(f.Y * .5, -f.X * .62);
        string d = Round(.3, c - f - l, c + f - l, c + f + l, c - f + l);
        p.Path(d, p.Linear(c - f, c + f, Palette.Teal[4], Palette.Teal[3], Palette.Teal[2]), Ink(Palette.Teal[0], 2));
    }

    // ---- treasures of the sea and of the keepers
    private static readonly string[][] GlassRamps =
    [
        ["#0f5a6b", "#1b8f96", "#3fc8bd", "#a5f2df"],
        ["#1c6a3e", "#3aa557", "#86d96a", "#e0f8a4"],
        ["#9a4a17", "#e58a1f", "#ffc74a", "#fff0b0"],
        ["#1d4f91", "#2f86d4", "#6cc4f2", "#d2f2ff"],
        ["#8f2f52", "#df5a6a", "#ff9c8c", "#ffdccb"],
    ];

    /// <summary>
    /// c lies near the foot of the piece, and g must hold four colours from dark to light. peak
    /// shifts the two tip points, peak - .12 and peak + .2. Below about -.28 or above .26 one of
    /// them would pass the shoulders at -.4 and .46 and spoil the shape.
    /// </summary>
    private static void Glass(Picture p, Point c, double w, double h, string[] g, double peak)
    {
        // Measures in widths and heights from c, with negative y upward: for c = (200, 92), w = 60
        // and h = 54, P(-.4, -.6) is (176, 59.6). The shape thus scales with the piece.
        Point P(double x, double y) => c + new Point(x * w, y * h);
        // light that fell through
        p.Path(
            p.Blob(c + new Point(w * .55, h * .12), w * .5, h * .15),
            p.Radial(c + new Point(w * .5, h * .1), w * .55, g[2] + "@0.95", g[2] + "@0")
        );
        string d = Round(
            .3,
            P(-.5, -.06),
            P(-.4, -.6),
            P(peak - .12, -1),
            P(peak + .2, -.92),
            P(.46, -.46),
            P(.5, -.04),
            P(.2, .14),
            P(-.3, .13)
        );
        p.Path(d, p.Linear(P(-.3, -1), P(.3, .15), g[2], g[1], g[2], g[3]), Ink(g[0], 3));
        // The shaded facet reaches x = .6 while the glass ends at .5. Clipping to the outline lets
        // the inner shapes overshoot without spilling out.
        p.Clip(d, () =>
        {
            p.Path(Picture.Poly(P(peak + .02, -1.1), P(.6, -.5), P(.6, .2), P(.12, .2), P(.06, -.5)), g[0], Fade(.28));
            p.Path(p.Blob(P(.12, -.02), w * .34, h * .16), g[3], $"opacity=\".75\" {p.Blur(3)}");
            p.Path(
                Round(.25, P(-.42, -.16), P(-.33, -.56), P(peak - .1, -.9), P(peak - .04, -.72), P(-.2, -.46), P(-.28, -.14)),
                "#ffffff",
                Fade(.62)
            );
            p.Line($"M{P(peak + .16, -.84)}L{P(.38, -.44)}", "#ffffff", 2.2, Fade(.7));
        });
    }

    /// <summary>
    /// Pieces are added from the back forward, and each brings its own glow, so coloured light from
    /// a later piece also falls on those already drawn.
    /// </summary>
    private static Picture SeaGlass(int seed = 67)
    {
        var p = new Picture(290, 190, 2, 2, seed) { Anchor = new(144, 172) };
        // Takes the place of the p.Shadow call: blurred sand goes down first and the shade over
        // it, both in one group with the id "shadow".
        p.Group("id=\"shadow\"", () =>
        {
            p.Path(p.Blob(new(150, 116), 112, 44, 14, .06), Palette.Sand[2], $"opacity=\".9\" {p.Blur(6)}");
            p.Path(p.Blob(new(160, 116), 90, 30, 12, .05), Palette.Shade, $"opacity=\".34\" {p.Blur(6)}");
        });
        foreach (
            var (x, y, w, h, g, k) in new[]
            {
                (200d, 92d, 60d, 54d, 3, .16),
                (100, 90, 62, 56, 1, -.16),
                (150, 110, 84, 80, 0, .02),
                (224, 122, 52, 38, 2, .14),
                (74, 122, 56, 42, 4, -.14),
                (188, 140, 62, 42, 1, .1),
                (114, 142, 62, 40, 2, -.1),
                (152, 154, 34, 20, 3, 0),
                (236, 146, 24, 14, 0, 0),
                (52, 142, 22, 13, 3, 0),
            }
        )
        {
            // g is an index into GlassRamps, so the table may hold only 0 to 4; another number
            // throws.
            Glass(p, new(x, y), w, h, GlassRamps[g], k);
        }

        foreach (var (x, y) in new[] { (92d, 146d), (208, 150), (100, 158), (244, 128), (42, 126) })
        {
            p.Path(p.Blob(new(x, y), p.Between(3, 5), p.Between(2, 3.4), 7), Palette.Cream[4], Ink(Palette.Sand[0], 1.2));
        }

        p.Glint(new(132, 46), 14);
        p.Glint(new(212, 52), 9);
        p.Glint(new(64, 92), 8);
        return p;
    }

    /// <summary>Three stones on each other, and the keeper's sign: a tent under a star.</summary>
    private static Picture CampStone(int seed = 68)
    {
        var p = new Picture(150, 160, 1, 1, seed) { Anchor = new(74, 140) };
        p.Shadow(new(80, 122), 52, 19);
        p.Boulder(new(74, 120), 92, 56, Palette.Stone, -.04, .5);
        p.Boulder(new(75, 74), 62, 36, Warm, .04, .5);
        p.Boulder(new(74, 44), 36, 27, Palette.Stone, -.04, .2);
        p.Boulder(new(116, 128), 26, 18, Warm);
        // The sign is drawn twice along one path. The cream line, 4.5 wide, covers the middle of
        // the 7.5 wide coral one and leaves a border of 1.5 on either side, so the wide line has
        // to come first.
        foreach (var (w, c) in new[] { (7.5, Palette.Coral[1]), (4.5, Palette.Cream[5]) })
        {
            p.Line("M36 119L53 95L70 124M53 95L53 120", c, w);
        }

        p.Path(p.Blob(new(70, 98), 4, 3.6, 6, 0), Palette.Gold[3], Ink(Palette.Gold[0], 1.4));
        p.Moss(new(90, 82), 8);
        p.Tuft(new(24, 128), 14, Palette.Grass);
        p.Tuft(new(78, 138), 12, Palette.Grass);
        p.Tuft(new(130, 130), 12, Palette.Grass);
        p.Mushroom(new(30, 118), 5.5, Palette.Coral);
        return p;
    }

    /// <summary>A little smiling sun on a thick tile, leaning against a stone.</summary>
    private static Picture SunTile(int seed = 69)
    {
        var p = new Picture(150, 140, 1, 1, seed) { Anchor = new(74, 120) };
        p.Shadow(new(82, 104), 52, 18);
        p.Boulder(new(100, 96), 58, 50, Palette.Stone, .1);
        // Corners go round from the upper left: upper right, lower right, lower left. Quad, Inner
        // and the edge shapes below rely on this order.
        Point[] q = [new(34, 36), new(94, 26), new(104, 94), new(42, 106)];
        Point side = new(9, -5); // face, and the way to its back
        // side points right and up, so only the right and top edges of the tile show. This outline
        // covers the face and both edges; they are painted over it.
        p.Path(Round(.08, q[0], q[0] + side, q[1] + side, q[2] + side, q[2], q[3]), Palette.Stone[2], Ink(Palette.Stone[0], 5.6));
        p.Path(Picture.Poly(q[1], q[1] + side, q[2] + side, q[2]), Palette.Stone[1]);
        p.Path(Picture.Poly(q[0], q[0] + side, q[1] + side, q[1]), Palette.Stone[5]);
        p.Path(Round(.08, q), p.Linear(q[0], q[2], Palette.Cream[5], Palette.Cream[3], Palette.Stone[3]));
        // Moves each corner inward by the fraction k, in the order of q. With k = .08 the teal
        // field spans .08 to .92 of the tile.
        Point[] Inner(double k) => [p.Quad(q, k, k), p.Quad(q, 1 - k, k), p.Quad(q, 1 - k, 1 - k), p.Quad(q, k, 1 - k)];
        p.Path(Round(.1, Inner(.08)), p.Linear(q[0], q[2], Palette.Teal[2], Palette.Teal[3]), Ink(Palette.Teal[0], 1.8));
        // Works in fractions of the tile around its middle, so the sun slants with the face. Radii
        // must stay below .42, the distance from the middle to the teal field's edge; the longest
        // ray, .41, just fits.
        Point At(double a, double r) => p.Quad(q, .5 + Math.Cos(a) * r, .5 + Math.Sin(a) * r);
        Point c = At(0, 0);
        for (int i = 0; i < 10; i++)
        {
            double a = i * Math.Tau / 10;
            // Rays are .628 apart and .44 wide at the foot, which leaves a gap. Long and short
            // ones take turns, which needs an even count to close the ring. Rays 4 to 8 point left
            // and up and get the lighter gold.
            p.Path(
                Round(.15, At(a - .22, .24), At(a, i % 2 == 0 ? .41 : .36), At(a + .22, .24)),
                i is > 3 and < 9 ? Palette.Gold[4] : Palette.Gold[3],
                Ink(Palette.Gold[0], 1.7)
            );
        }
        // Has to follow the rays: its radius .25 covers their feet at .24. The gradient's centre,
        // at angle 3.9, lies to the upper left, on the side of the lighter rays.
        p.Path(
            Picture.Soft([.. Enumerable.Range(0, 12).Select(i => At(i * Math.Tau / 12, .25))]),
            p.Radial(At(3.9, .12), 24, Palette.Gold[5], Palette.Gold[4], Palette.Gold[2]),
            Ink(Palette.Gold[0], 2)
        );
        foreach (double x in new[] { .42, .58 })
        {
            p.Path(p.Blob(p.Quad(q, x, .47), 2, 2.8, 7, 0), Palette.Gold[0]);
        }

        p.Line($"M{p.Quad(q, .41, .56)}Q{p.Quad(q, .5, .68)} {p.Quad(q, .59, .56)}", Palette.Gold[0], 2.2);
        foreach (double x in new[] { .36, .64 })
        {
            p.Path(p.Blob(p.Quad(q, x, .54), 2.6, 1.8, 6, 0), Palette.Coral[4], Fade(.8));
        }

        p.Line($"M{p.Quad(q, .03, .94)}L{p.Quad(q, .03, .03)}L{p.Quad(q, .95, .03)}", "#ffffff", 2, Fade(.8));
        p.Line($"M{p.Quad(q, .86, .0)}L{p.Quad(q, .78, .1)}L{p.Quad(q, .84, .18)}", Palette.Stone[1], 1.8);
        p.Glint(new(40, 40), 12);
        p.Moss(new(116, 54), 8);
        p.Tuft(new(34, 112), 15, Palette.Grass);
        p.Tuft(new(74, 114), 13, Palette.Grass);
        p.Tuft(new(122, 104), 13, Palette.Grass);
        return p;
    }

    // ---- cliffs: one cell wide, 96 high. The stones of a piece reach a little over its borders, so no seam shows.
    private const double High = 96;
    /// <summary>
    /// Keeps Stone's darkest colour, then blends each pair of neighbours, so the entry at n lies
    /// between Stone[n - 1] and Stone[n]. It has six colours, like a ramp read up to Stone[5], and
    /// serves the right face.
    /// </summary>
    private static readonly string[] Dusk =
    [
        Palette.Stone[0],
        .. Enumerable.Range(0, 5).Select(i => Palette.Mix(Palette.Stone[i], Palette.Stone[i + 1], .45)),
    ];

    /// <summary>'turf' false gives the lower storey: put the next piece 96 pixels higher on the same cell.</summary>
    private static Picture Cliff(int seed, bool left, bool right, bool turf = true)
    {
        var p = new Picture(190, 220, 1, 1, seed) { Anchor = new(95, 196) };
        // cliff-top has neither face, so it skips the shadow and holds only the lawn.
        if (left || right)
        {
            // The right-hand form also serves the corner piece. There its inner point moves 14 to
            // the left, so the shade reaches under the left face too.
            p.ShadowPath(
                right
                    ? Picture.Poly(
                        p.Iso(0, 1),
                        p.Iso(0, 0),
                        p.Iso(0, 0) + new Point(left ? -14 : 0, 10),
                        p.Iso(0, 0) + new Point(40, 14),
                        p.Iso(0, 1) + new Point(40, 14)
                    )
                    : Picture.Poly(p.Iso(1, 0), p.Iso(0, 0), p.Iso(0, 0) + new Point(-4, 12), p.Iso(1, 0) + new Point(-4, 12)),
                6,
                .42
            );
        }

        // The faces share the corner at Iso(0, 0). The right one goes first, so the left one's
        // stones lie over it there, and the turf comes last to cover the top of both. Without turf
        // the upper course is lifted to 50 instead of 38: 50 + 48 passes the height of 96, so no
        // bare strip is left below the next storey.
        if (right)
        {
            Face(p, t => p.Iso(0, t), Dusk, turf ? 38 : 50);
        }

        if (left)
        {
            Face(p, t => p.Iso(t, 0), Palette.Stone, turf ? 38 : 50);
        }

        if (turf)
        {
            Turf(p, left, right);
        }

        return p;
    }

    /// <summary>Stones in three courses, the highest lifted up to the turf; the lower ones stand out and cover the feet of those above.</summary>
    private static void Face(Picture p, Func<double, Point> at, string[] ramp, double lift)
    {
        // A dark wall behind the stones, so the gaps between them look deep instead of showing
        // what lies behind the picture.
        p.Path(Picture.Poly(at(0), at(1), at(1) - new Point(0, High), at(0) - new Point(0, High)), ramp[0]);
        // Each row gives the height of the stones' feet, their size and their places along the
        // wall. The middle course sits at .68 and .32 to cover the joints of the upper one. Places
        // run from high t to low, so the stones nearest the shared corner at t = 0 end up in
        // front.
        foreach (var (z, high, spots) in new[] { (lift, 48, new[] { .84, .5, .17 }), (22, 46, [.68, .32]), (2, 40, [.9, .52, .12]) })
        {
            foreach (double t in spots)
            {
                // Only the top course has z above 30 and takes the narrower stones, so a lift of
                // 30 or less would lose that. About one stone in four is blended with Warm. The
                // arguments draw random numbers from left to right, so adding or reordering a draw
                // changes the stones that follow.
                p.Boulder(
                    at(t + p.Between(-.03, .03)) - new Point(0, z + p.Between(-3, 3)),
                    z > 30 ? p.Between(40, 44) : p.Between(45, 54),
                    high * p.Between(.92, 1.06),
                    p.Chance.Next(4) == 0 ? [.. ramp.Zip(Warm, (a, b) => Palette.Mix(a, b, .6))] : ramp,
                    p.Between(-.1, .1),
                    p.Between(0, .5),
                    2.2
                );
            }
        }

        foreach (double t in new[] { .86, .6, .36, .12 })
        {
            p.Tuft(at(t) + new Point(0, 9), p.Between(11, 15), Palette.Grass, 6);
        }
    }

    /// <summary>The lawn on top is a thick carpet with an earthen edge, like every lawn of the map.</summary>
    private static void Turf(Picture p, bool left, bool right)
    {
        Point L(double t) => p.Iso(t, 0, High);
        Point R(double t) => p.Iso(0, t, High);
        // Back, left, front and right corner of the lawn. top[0] must stay the back corner, as Hem
        // leans towards it.
        Point[] top = [p.Iso(1, 1, High), L(1), L(0), R(1)];
        var sides = new List<Func<double, Point>>();
        if (right)
        {
            sides.Add(R);
        }

        if (left)
        {
            sides.Add(L);
        }

        // Drawn once for the piece, so the layers share one wave and the strips between them keep
        // their width.
        double sway = p.Between(2.5, 4);
        string Hem(Func<double, Point> at, double drop)
        { // waves that are flat at the borders of the cell
            // The 17 points include both ends, t = 0 and t = 1, where the sines are zero and the
            // depth is just drop; that is how hems of neighbouring cells meet. At t = 1/8 with
            // sway 3, a drop of 17.5 becomes 17.5 + 2.1 + 2.5, about 22.1.
            Point[] low =
            [
                .. Enumerable
                    .Range(0, 17)
                    .Select(i => i / 16d)
                    .Select(t => at(t) + new Point(0, drop + sway * Math.Sin(t * Math.Tau) + Math.Abs(Math.Sin(t * Math.Tau * 2)) * 2.5)),
            ];
            // The upper edge is set a fifth of the way towards the back corner, so the lawn
            // painted later overlaps it and no gap opens along the rim.
            return Picture.Poly([Point.Mix(at(0), top[0], .2), at(0), .. low, at(1), Point.Mix(at(1), top[0], .2)]);
        }
        foreach (
            var (drop, colour, alpha) in new[]
            {
                (24d, Palette.Shade, .3),
                (17.5, "#8a5a3c", 1),
                (15.5, "#b0744a", 1),
                (11, Palette.Grass[0], 1),
                (9.5, Palette.Grass[1], 1),
                (5.5, Palette.Grass[2], 1),
            }
        )
        {
            // Drops must fall from row to row, as each layer hides the upper part of the last: of
            // the earth at 17.5, only 2 shows below 15.5. Finishing a layer on both sides before
            // the next keeps one side's shade off the other's finished edge at the corner.
            foreach (var at in sides)
            {
                p.Path(Hem(at, drop), colour, Fade(alpha));
            }
        }

        // An outline in the fill's own colour widens the lawn by half a unit, which closes
        // hairline gaps to the neighbouring cells.
        p.Path(Picture.Poly(top), Palette.Grass[3], Ink(Palette.Grass[3], 1));
        foreach (var at in sides)
        {
            p.Line($"M{at(0)}L{at(1)}", Palette.Grass[4], 5);
            p.Line($"M{at(0) - new Point(0, 1)}L{at(1) - new Point(0, 1)}", Palette.Grass[5], 2);
            foreach (double t in new[] { .24, .7 })
            {
                // With the shift of .08 the tufts stay between .16 and .78, away from the cell's
                // borders.
                p.Tuft(at(t + p.Between(-.08, .08)) + new Point(0, 6), p.Between(9, 12), Palette.Grass, 5);
            }
        }
        for (int i = 0; i < 4; i++)
        {
            // The range .2 to .8 keeps these tufts off the rim, where they would hang over the
            // edge or into the next cell.
            p.Tuft(p.Iso(p.Between(.2, .8), p.Between(.2, .8), High), p.Between(6, 9), Palette.Grass, 4);
        }
    }
}
