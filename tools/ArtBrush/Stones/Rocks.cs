/*
 * Paints granite, pebbles and clay banks, looked up by name and drawn anew whenever a delegate is
 * called. The painters share one pattern: shadow, boulders from back to front, then moss, tufts or
 * a flower on top. They differ in canvas, sizes and colour ramp. The clay banks also use Nuggets,
 * which runs after the boulders because its lumps lie in front of the bank.
 */
using static BrindleCove.ArtBrush.Stones.StoneKit;
using static BrindleCove.ArtBrush.Wild.WildBrush;

namespace BrindleCove.ArtBrush.Stones;

/// <summary>Granite, pebbles and banks of clay.</summary>
public static class Rocks
{
    public static readonly Dictionary<string, Func<Picture>> Pictures = new()
    {
        ["granite-2"] = () => FlatGranite(),
        ["granite-3"] = () => TallGranite(),
        ["pebbles-2"] = () => MorePebbles(),
        ["pebbles-3"] = () => ManyPebbles(),
        ["clay-bank"] = () => ClayBank(),
        ["clay-bank-2"] = () => LowClayBank(),
    };

    /// <summary>
    /// Six shades from dark to light. Nuggets reads indices 0, 1, 3 and 5, so a shorter ramp would
    /// fail there.
    /// </summary>
    private static readonly string[] Clay = ["#6b2a33", "#97453a", "#c0674a", "#dd8c62", "#f2b48a", "#fddcba"];

    // ---- loose stones
    private static Picture FlatGranite(int seed = 61)
    {
        var p = new Picture(190, 120, 1, 1, seed) { Anchor = new(92, 100) };
        p.Shadow(new(98, 82), 72, 21);
        p.Boulder(new(136, 68), 58, 46, Palette.Stone, .1);
        // This broad stone, 100 by 56, overlaps the one behind it and carries the moss at (60,
        // 32); move both together.
        p.Boulder(new(74, 76), 100, 56, Palette.Stone, -.06, .5);
        p.Boulder(new(134, 88), 42, 28, Palette.Stone, -.05);
        p.Boulder(new(38, 92), 26, 17, Warm);
        p.Moss(new(60, 32), 15);
        p.Tuft(new(18, 92), 13, Palette.Grass);
        p.Tuft(new(92, 97), 13, Palette.Grass);
        p.Tuft(new(162, 88), 12, Palette.Grass);
        return p;
    }

    private static Picture TallGranite(int seed = 62)
    {
        var p = new Picture(180, 160, 1, 1, seed) { Anchor = new(90, 140) };
        p.Shadow(new(96, 122), 64, 22);
        p.Boulder(new(56, 108), 52, 66, Palette.Stone, -.08);
        // Taller than wide, 108 against 74. The two small stones painted next have lower feet, 126
        // and 124 against 118, and so hide part of its base.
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
        // Canvas, anchor and shadow are the same as in ManyPebbles, so one picture can take the
        // place of the other without a jump on the ground.
        var p = new Picture(130, 80, 1, 1, seed) { Anchor = new(64, 66) };
        p.Shadow(new(68, 54), 44, 13, .32);
        p.Boulder(new(40, 44), 32, 24, Palette.Grey, .06, 0, 2.2);
        p.Boulder(new(78, 48), 44, 32, Palette.Pebble, -.06, .2, 2.4);
        p.Boulder(new(108, 52), 22, 16, Palette.Grey, 0, 0, 2);
        p.Boulder(new(52, 60), 26, 17, Palette.Pebble, 0, .3, 2.2);
        p.Boulder(new(22, 58), 17, 12, Palette.Pebble, 0, 0, 2);
        p.Boulder(new(88, 64), 18, 11, Palette.Grey, 0, .3, 2);
        p.Tuft(new(66, 68), 9, Palette.Grass, 5);
        p.Tuft(new(112, 62), 10, Palette.Grass, 5);
        return p;
    }

    private static Picture ManyPebbles(int seed = 70)
    {
        // Differs from MorePebbles in the stones and the golden flower; keep canvas, anchor and
        // shadow equal in both.
        var p = new Picture(130, 80, 1, 1, seed) { Anchor = new(64, 66) };
        p.Shadow(new(68, 54), 44, 13, .32);
        p.Boulder(new(62, 42), 36, 30, Palette.Pebble, .08, 0, 2.4);
        p.Boulder(new(96, 48), 30, 22, Palette.Grey, 0, .2, 2.2);
        p.Boulder(new(32, 52), 34, 24, Palette.Grey, -.08, .2, 2.2);
        p.Boulder(new(74, 60), 32, 20, Palette.Pebble, .04, .3, 2.2);
        p.Boulder(new(48, 64), 17, 11, Palette.Pebble, 0, 0, 2);
        p.Boulder(new(106, 62), 15, 10, Palette.Pebble, 0, 0, 2);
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
        // These tufts root in the moss on top of the bank, not on the ground, so they follow the
        // height of the big boulder.
        foreach (var (x, y) in new[] { (58d, 32d), (82, 30) })
        {
            p.Tuft(new(x, y), 12, Palette.Grass, 5);
        }

        // The places are x, y and radius. The ints widen to the doubles that Nuggets expects.
        Nuggets(p, (44, 124, 13), (66, 131, 9), (112, 128, 11));
        p.Tuft(new(18, 120), 13, Palette.Grass);
        p.Tuft(new(88, 134), 12, Palette.Grass);
        p.Tuft(new(180, 114), 13, Palette.Grass);
        return p;
    }

    private static Picture LowClayBank(int seed = 71)
    {
        var p = new Picture(200, 130, 1, 1, seed) { Anchor = new(100, 110) };
        p.Shadow(new(108, 92), 78, 21);
        // Nearly level humps, 62 and 66 high where ClayBank rises to 92; moss and tuft sit on the
        // right-hand one.
        p.Boulder(new(58, 78), 78, 62, Clay, -.1, .3, 2.8, 4);
        p.Boulder(new(120, 90), 104, 66, Clay, .04, .6, 2.8, 4);
        p.Boulder(new(52, 98), 50, 32, Clay, .04, .4, 2.6, 3);
        p.Moss(new(128, 36), 15);
        p.Tuft(new(112, 36), 12, Palette.Grass, 5);
        Nuggets(p, (98, 108, 11), (160, 104, 12));
        p.Tuft(new(22, 100), 13, Palette.Grass);
        p.Tuft(new(78, 112), 12, Palette.Grass);
        p.Tuft(new(178, 98), 13, Palette.Grass);
        return p;
    }

    /// <summary>They have rolled out of the bank.</summary>
    private static void Nuggets(Picture p, params IReadOnlyList<(double X, double Y, double Radius)> places)
    {
        // The lumps are painted in the order given, and an empty list paints nothing.
        foreach (var (x, y, r) in places)
        {
            Point c = new(x, y);
            // Wider than high, with the light set off to the upper left. For (44, 124, 13) the
            // half axes are 14.3 and about 11.2, and the light starts at (38.8, 117.5).
            p.Path(
                p.Blob(c, r * 1.1, r * .86, 8, .07),
                p.Radial(c - new Point(r * .4, r * .5), r * 1.8, Clay[5], Clay[3], Clay[1]),
                Ink(Clay[0], 2.4)
            );
            // The white gleam sits on that lit side and scales with r, so small lumps get a small
            // one; it must follow the body or be covered by it.
            p.Path(p.Blob(c - new Point(r * .35, r * .36), r * .3, r * .16, 6), "#ffffff", Fade(.6));
        }
    }
}
