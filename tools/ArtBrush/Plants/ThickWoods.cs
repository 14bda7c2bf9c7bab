/*
 * Paints three wide masses of treetops: broadleaf, conifer and jungle. A painter starts with a
 * shadow and a dark clump that fills the gaps between the trees, then adds the trees roughly from
 * the top of the picture down, so nearer ones cover the lower parts of those behind. Top builds
 * one round treetop; the conifers and palm crowns are borrowed from other classes.
 */
using static BrindleCove.ArtBrush.Plants.TreeKit;

namespace BrindleCove.ArtBrush.Plants;

/// <summary>Dense treetops for the land between the zones.</summary>
public static class ThickWoods
{
    public static readonly Dictionary<string, Func<Picture>> Pictures = new()
    {
        ["thick-wood-1"] = () => LeafyWood(),
        ["thick-wood-2"] = () => PineWood(),
        ["thick-wood-3"] = () => JungleWood(),
    };

    // ---- treetops without stems: they stand shoulder to shoulder
    private static void Top(Picture p, double x, double y, double r, string[] ramp, double tone)
    {
        // The dark underlay is wider and lower than the leaves, so it shows as shade beneath them.
        // For r = 60 at (206, 70) it is centred at (209.6, 90.4) and reaches 70.8 to the side.
        p.Clump(new(x + r * .06, y + r * .34), r * 1.18, r, ramp, 22, tone - .28, .6, .44);
        // Four overlapping patches make up the top. The right one comes first and loses the most
        // tone, .2, so the later, lighter ones to the left seem to catch the light.
        Leaves(
            p,
            ramp,
            20,
            (x + r * .44, y + r * .4, r * .7, tone - .2),
            (x - r * .42, y + r * .38, r * .72, tone - .07),
            (x, y, r * .86, tone - .08),
            (x - r * .16, y - r * .12, r * .62, tone - .07)
        );
    }

    private static Picture LeafyWood(int seed = 47)
    {
        var p = new Picture(390, 330, 2, 2, seed) { Anchor = new(195, 300) };
        p.Shadow(new(206, 246), 150, 52);
        p.Clump(new(195, 238), 128, 46, Palette.Oak, 20, -.4);
        foreach (var (x, y, r, k) in new[]
            {
                (206d, 70d, 60d, -.05),
                (112, 110, 60, 0),
                (294, 120, 62, -.1),
                (66, 178, 48, -.02),
                (196, 156, 66, .02),
                (320, 194, 46, -.12),
                (128, 218, 54, .02),
                (254, 226, 56, -.06),
            }
        )
        {
            Top(p, x, y, r, Palette.Oak, k);
        }

        return p;
    }

    private static Picture PineWood(int seed = 48)
    {
        var p = new Picture(380, 380, 2, 2, seed) { Anchor = new(190, 350) };
        p.Shadow(new(200, 296), 146, 50);
        p.Clump(new(190, 284), 122, 42, Palette.Pine, 18, -.42);
        foreach (var (x, y, h, w, k) in new[]
            {
                (190d, 244d, 214d, 60d, -.1),
                (118, 264, 200, 60, -.05),
                (262, 262, 220, 62, -.12),
                (62, 292, 196, 56, 0),
                (190, 292, 236, 68, -.02),
                (318, 290, 190, 56, -.12),
                (126, 320, 206, 62, .03),
                (252, 322, 196, 60, -.05),
                (190, 346, 176, 58, .03),
            }
        )
        {
            // The small random last argument makes trees differ that otherwise share the same
            // numbers.
            Conifers.Conifer(p, new(x, y), h, w, 5, k, p.Between(-.02, .02));
        }

        return p;
    }

    private static Picture JungleWood(int seed = 49)
    {
        var p = new Picture(410, 360, 2, 2, seed) { Anchor = new(205, 330) };
        p.Shadow(new(214, 276), 150, 52);
        p.Clump(new(205, 268), 128, 46, Palette.Oak, 20, -.4);
        Top(p, 205, 130, 56, Palette.Palm, -.3);
        Top(p, 108, 162, 50, Palette.Oak, -.04);
        Top(p, 300, 164, 52, Palette.Oak, -.12);
        // These two crowns need no stems: they rise from the back row painted above, and the tops
        // that follow cover their hanging leaves.
        Palms.Crown(p, new(142, 124), .8, Palms.Wide, 0, null, -.03);
        Palms.Crown(p, new(262, 106), .86, Palms.Bushy, 2, null, -.06);
        Top(p, 74, 204, 46, Palette.Palm, -.14);
        Top(p, 336, 206, 46, Palette.Palm, -.22);
        Top(p, 205, 196, 56, Palette.Oak, 0);
        Top(p, 134, 238, 52, Palette.Palm, -.08);
        // Its longest drooping leaf ends near y = 271, and the top at (266, 252) must come next to
        // hide it and the missing stem.
        Palms.Crown(p, new(284, 212), .74, Palms.Wide, 3, null, 0);
        Top(p, 266, 252, 50, Palette.Oak, 0);
        Top(p, 200, 266, 46, Palette.Palm, -.08);
        return p;
    }
}
