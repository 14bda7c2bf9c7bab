/*
 * Paints one picture of a boulder asleep against a treasure chest. The chest is finished first and
 * the stones are painted over it, so it seems to lie behind and beneath them. Face then goes on
 * the big stone, before moss, glint, tufts and flower.
 */
using BrindleCove.ArtBrush.Finds;
using static BrindleCove.ArtBrush.Stones.StoneKit;
using static BrindleCove.ArtBrush.Wild.WildBrush;

namespace BrindleCove.ArtBrush.Stones;

/// <summary>Stones that lie on something good and don't mean to get up.</summary>
public static class SleepingStones
{
    public static readonly Dictionary<string, Func<Picture>> Pictures = new() { ["sleeping-stone"] = () => SleepingStone() };

    private static Picture SleepingStone(int seed = 173)
    {
        var p = new Picture(300, 230, 2, 2, seed) { Anchor = new(144, 204) };
        p.Shadow(new(160, 156), 118, 38);
        // Body, straps and rim share this one box, so changing its numbers moves the whole chest.
        var chest = new Chests.Box(1.02, 1.9, .16, .9, 33, 25);
        Chests.Chest(p, chest, Palette.Teal, .5);
        Chests.Strap(p, chest, 1.72, .14, Palette.Gold);
        Chests.Strap(p, chest, 1.08, .14, Palette.Gold);
        Chests.Rim(p, chest, Palette.Gold);
        p.Boulder(new(232, 150), 70, 54, Palette.Stone, .08);
        p.Boulder(new(158, 168), 166, 140, Palette.Stone, -.04, .45);
        p.Boulder(new(236, 176), 48, 32, Warm, .04, .2);
        Face(p, new(134, 116));
        p.Moss(new(146, 52), 17);
        p.Moss(new(232, 98), 10);
        p.Glint(new(66, 104), 12);
        foreach (var (x, y) in new[] { (34d, 170d), (104, 196), (182, 198), (262, 176) }) p.Tuft(new(x, y), 15, Palette.Grass);
        p.Bloom(new(204, 198), 5, Palette.Coral);
        return p;
    }

    /// <summary>Eyes shut, and very content.</summary>
    private static void Face(Picture p, Point nose)
    {
        // The side also tips the face a little: with the nose at (134, 116) the eyes lie at (107,
        // 101) and (161, 107).
        foreach (var side in new[] { -1, 1 })
        {
            Point eye = nose + new Point(side * 27, -12 + side * 3);
            // The curve sags 11 below its start, which makes a closed lid.
            p.Line($"M{eye + new Point(-12, 0)}q12 11 24 {side * 2}", Palette.Stone[0], 4.6, "stroke-linecap=\"round\"");
            p.Path(p.Blob(eye + new Point(side * 8, 21), 9, 5.5), Palette.Coral[4], "opacity=\".45\"");
        }

        p.Line($"M{nose + new Point(-10, 16)}q11 9 22 1", Palette.Stone[0], 4, "stroke-linecap=\"round\"");
    }
}
