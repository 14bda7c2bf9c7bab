/*
 * Paints heaps of boulders and one ruined wall, picked by name from a table of delegates that
 * build a new Picture at a call. The two rockfalls run a list of stones through Boulder from back
 * to front, then lay sand over the feet of the heap. Rubble cuts its own stones with Block and its
 * roof pieces with Shingle. List order is paint order throughout, so moving a row changes what
 * hides what.
 */
using static BrindleCove.ArtBrush.Stones.StoneKit;
using static BrindleCove.ArtBrush.Wild.WildBrush;

namespace BrindleCove.ArtBrush.Stones;

/// <summary>Stones that bar a way.</summary>
public static class Rockfalls
{
    public static readonly Dictionary<string, Func<Picture>> Pictures = new()
    {
        ["rockfall"] = () => Rockfall(),
        ["rockfall-2"] = () => SplitRockfall(),
        ["rubble"] = () => Rubble(),
    };

    /// <summary>A heap that came down the slope; three of them close a lane.</summary>
    private static Picture Rockfall(int seed = 65)
    {
        var p = new Picture(220, 200, 1, 1, seed) { Anchor = new(108, 178) };
        p.Shadow(new(116, 156), 88, 27);
        // Branch and twig are painted before the stones, so the heap buries the lower end. The
        // thickness falls from 6 at t = 0 to 3 at t = 1, and the twig starts thinner, at 3.6.
        Point[] branch = Curve(8, new(136, 96), new(164, 64), new(176, 30));
        p.Tube(branch, t => 6 - 3 * t, Palette.Wood, .52);
        p.Tube(Curve(6, new(160, 68), new(182, 58), new(196, 60)), t => 3.6 - 2 * t, Palette.Wood, .5, 2);
        // The sign s picks the side a leaf points to: the one at (176, 28) with s -1 has its tip
        // at (161, 21).
        foreach (var (x, y, s) in new[] { (176d, 28d, -1d), (198, 58, 1), (172, 44, 1) })
        {
            p.Path(Picture.Leaf(new(x, y), new(x + s * 15, y - 7), 5.4), Palette.At(Palette.Oak, .68), Ink(Palette.Oak[1], 1));
        }

        // The columns are x, y, width, height, peak and flat. Large stones stand behind, small
        // ones in front with lower feet.
        foreach (var (x, y, w, h, peak, flat) in new[]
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
            // The colour hangs on the position: an x divisible by 4 gives a warm stone, here 72,
            // 112, 164 and 52. Shifting a stone by one pixel can therefore change its colour.
            p.Boulder(new(x, y), w, h, (int)x % 4 == 0 ? Warm : Palette.Stone, peak, flat);
        }

        // Half-clear sand, drawn after the stones so that their feet seem to sink into it.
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
        // Two tall stones, at x 62 and 144, stand apart, and the lower one at x 100 fills the gap.
        // That leaves the notch in which the oak tuft at (104, 66) grows, so keep the two in step.
        foreach (var (x, y, w, h, peak, flat) in new[]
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
        // Two points make a straight beam. The disc further down caps its far end and repeats both
        // the point (182, 40) and the size 9, so a change here has to be made there too.
        Point[] beam = Curve(4, new(110, 104), new(182, 40));
        p.Tube(beam, _ => 9, Palette.Wood, .56, 2.4, .4);
        p.Grain(beam, _ => 9, Palette.Wood[1], 3);
        p.Disc(new(182, 40), new(1, -.8), 9, Palette.Wood);
        // Two courses, laid from right to left and from the bottom up. A block 40 wide reaches
        // about 35 left and 17 up, so the one at (118, 84) ends where its neighbour at (84, 68)
        // begins. The upper course stands one block height, 24, higher: (86, 44) rests on that
        // neighbour.
        foreach (
            var (x, y, w, k) in new[] { (118d, 84d, 40d, .52), (84, 68, 38, .58), (50, 52, 34, .64), (86, 44, 36, .6), (50, 27, 30, .68) }
        )
        {
            Block(p, new(x, y), w, 22, 24, k); // what still stands
        }

        // Fallen blocks come after the wall because they lie before it; the last column tilts
        // them, in radians.
        foreach (var (x, y, w, d, h, k, turn) in new[]
            {
                (160d, 94d, 36d, 26d, 22d, .48, .3),
                (34, 92, 34, 24, 22, .66, -.35),
                (84, 100, 42, 28, 25, .62, .16),
                (134, 116, 38, 26, 21, .54, -.22),
                (58, 120, 28, 20, 15, .66, .24),
            }
        )
        {
            Block(p, new(x, y), w, d, h, k, turn);
        }

        foreach (var (x, y, a) in new[] { (112d, 52d, .4), (172, 116, -.4), (24, 112, .5) })
        {
            Shingle(p, new(x, y), a);
        }

        // The darker blob 2 below the face gives the coin its thickness.
        Point coin = new(98, 121);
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
        // Turns a vector in the plane of the picture, clockwise for a positive angle. The upright
        // edge is turned as well, so a fallen block tips over as a whole.
        Point Turn(Point v) => new(v.X * Math.Cos(turn) - v.Y * Math.Sin(turn), v.X * Math.Sin(turn) + v.Y * Math.Cos(turn));
        // Three edges leave the lowest corner: l to the left, r to the right, u upwards with up to
        // a pixel of sideways wobble. They are worked out once, so the faces share their corners
        // and leave no cracks between them.
        Point l = Turn(new(-w * .87, -w * .43)),
            r = Turn(new(d * .87, -d * .43)),
            u = Turn(new(p.Between(-1, 1), -h));
        string all = Round(.12, c, c + l, c + l + u, c + l + r + u, c + r + u, c + r);
        p.Path(all, Palette.Stone[2], Ink(Palette.Stone[0], 4.8));
        // Left face, middling light; the right one is darker and the top lightest. The tones
        // passed in, .48 to .68, keep the shades asked of Palette.At between .12 and .93.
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
        p.Line($"M{c + l + u + new Point(3, 1)}L{c + u}L{c + r + u - new Point(3, -1)}", "#ffffff", 1.9, Fade(.6));
        // Takes a draw from the picture's own chance for each block and cracks about one in three.
        // Adding a block shifts the draws for the blocks after it.
        if (p.Chance.Next(3) == 0)
        {
            p.Line($"M{c + l * .6 + u * .8}l3 5l-3 4", Palette.Stone[1], 1.5, Fade(.6));
        }
    }

    private static void Shingle(Picture p, Point c, double a)
    {
        // f is half the length and l half the breadth, squeezed by unequal factors to look
        // foreshortened. At angle 0 the shingle is 22 long and about 13.6 high.
        Point f = Point.Polar(a, 11),
            l = new(f.Y * .5, -f.X * .62);
        string d = Round(.3, c - f - l, c + f - l, c + f + l, c - f + l);
        p.Path(d, p.Linear(c - f, c + f, Palette.Teal[4], Palette.Teal[3], Palette.Teal[2]), Ink(Palette.Teal[0], 2));
    }
}
