/*
 * Draws the small pieces thrown up by clearing, one function per picture, looked up by name in a
 * table. The table holds the functions themselves, so nothing is drawn until a caller invokes an
 * entry, and each call builds a new picture. Shapes are laid down from back to front, so the order
 * of the calls within a function decides what stays visible. Outlines, opacity, rounded corners
 * and the stone come from WildBrush, through the static import.
 */
using static BrindleCove.ArtBrush.Wild.WildBrush;

namespace BrindleCove.ArtBrush.Wild;

/// <summary>Bits that fly when something is cleared.</summary>
public static class WildAir
{
    public static readonly Dictionary<string, Func<Picture>> Pictures = new()
    {
        ["particle-leaf"] = Leaf,
        ["particle-petal"] = Petal,
        ["particle-wood-chip"] = WoodChip,
        ["particle-stone-chip"] = StoneChip,
        ["particle-dust-puff"] = Dust,
        ["particle-sparkle"] = Sparkle,
        ["particle-splash-drop"] = Splash,
        ["particle-star"] = Star,
    };

    // ---- 32 to 64 pixels, turned and scaled by the game
    private static Picture Bit(int seed) => new(64, 64, 1, 1, seed) { Anchor = new(32, 32) };

    private static Picture Leaf()
    {
        var p = Bit(121);
        Point a = new(14, 49),
            b = new(52, 13);
        p.Path(
            Picture.Leaf(a, b, 17, 4),
            p.Linear(new(16, 16), new(48, 50), Palette.Oak[5], Palette.Oak[4], Palette.Oak[3], Palette.Oak[2]),
            Ink(Palette.Oak[1], 2.6)
        );
        p.Line("M10 54Q28 38 47 18M25 41L23 29M33 33L33 21M27 39L39 40M35 31L46 30", Palette.Oak[2], 2.2);
        return p;
    }

    private static Picture Petal()
    {
        var p = Bit(122);
        p.Path(
            "M16 44C8 26 24 10 42 14C52 18 54 30 46 40C38 50 24 54 16 44Z",
            p.Linear(new(18, 14), new(44, 50), "#fff2f6", Palette.Coral[5], Palette.Coral[4], Palette.Coral[3]),
            Ink(Palette.Coral[2], 2.4)
        );
        p.Line("M18 42Q26 30 40 22M21 44Q32 38 42 32", Palette.Coral[3], 1.8, Fade(.6));
        p.Path("M20 30Q24 18 35 18Q28 23 25 33Z", "#ffffff", Fade(.8));
        return p;
    }

    /// <summary>
    /// A slab in two layers: a dark outline that includes the thickness, then the lighter top face
    /// over it. The grain and the lit edge come last because they lie on that face.
    /// </summary>
    private static Picture WoodChip()
    {
        var p = Bit(123);
        Point[] top = [new(11, 34), new(22, 17), new(50, 12), new(54, 21), new(47, 26), new(44, 35), new(19, 44)];
        // The thickness of the chip: its lower edge is the top face moved 3 right and 9 down, so
        // (19, 44) becomes (22, 53).
        Point dn = new(3, 9);
        // The outline follows the far edge of the top face, then returns along the shifted near
        // edge. top[4] is left out because its shifted copy, (50, 35), falls inside the straight
        // side from top[3] + dn to top[5] + dn.
        p.Path(
            Round(.1, top[0], top[1], top[2], top[3], top[3] + dn, top[5] + dn, top[6] + dn, top[0] + dn),
            Palette.Wood[1],
            Ink(Palette.Wood[0], 5)
        );
        p.Path(Round(.08, top), p.Linear(top[1], top[5], Palette.Wood[5], Palette.Wood[4], Palette.Wood[3]));
        p.Line("M20 33L43 24M25 24L44 18M24 39L38 33", Palette.Wood[2], 2, Fade(.8));
        p.Line("M15 33L24 20L46 15", "#fff3d0", 2);
        return p;
    }

    private static Picture StoneChip()
    {
        var p = Bit(124);
        // The point given to Boulder lies near the foot of the stone, not in its middle. With
        // height 38 the stone reaches from about y = 9 to y = 51, which keeps it on the canvas.
        p.Boulder(new(32, 45), 42, 38, Palette.Stone, -.06, .1, 2.5);
        return p;
    }

    private static Picture Dust()
    {
        var p = new Picture(72, 64, 1, 1, 125) { Anchor = new(36, 34) };
        (double, double, double)[] puffs = [(24, 36, 14), (44, 38, 15), (34, 26, 15), (36, 42, 13)];
        // Each layer repeats the same four puffs, moved by dx and dy and scaled by k. The dark one
        // sits lowest and the light one is small and up to the left, which makes the cloud look
        // round. The puff (24, 36, 14) has its light copy at (22, 32) with radii 9.8 and 8.82.
        foreach (var (dx, dy, k, c, blur) in new[]
            {
                (1d, 3d, 1.02, Palette.Sand[1], 2.2),
                (0, 0, .98, Palette.Sand[3], 2),
                (-2, -4, .7, Palette.Sand[5], 3),
            }
        )
        {
            // Opacity and blur belong to the group, so overlapping puffs of one layer blend into a
            // single shape instead of showing darker where they cross.
            p.Group($"opacity=\".86\" {p.Blur(blur)}", () =>
            {
                foreach (var (x, y, r) in puffs)
                {
                    p.Path(p.Blob(new(x + dx, y + dy), r * k, r * k * .9, 10, .04), c);
                }
            });
        }

        return p;
    }

    private static Picture Sparkle()
    {
        var p = Bit(126);
        Point c = new(32, 32);
        // The glow goes first, under both stars. Its gradient ends at the disc's own radius of 28
        // in a fully clear colour, so no rim shows.
        p.Path(p.Blob(c, 28, 28, 10, 0), p.Radial(c, 28, "#fff5b5@0.9", "#ffdf62@0.35", "#ffdf62@0"));
        p.Path(
            "M32 3Q34.500 27 61 32Q34.500 37 32 61Q29.500 37 3 32Q29.500 27 32 3Z",
            p.Radial(c, 30, "#ffffff", "#ffffff", Palette.Gold[5])
        );
        p.Path("M32 18L36 28L46 32L36 36L32 46L28 36L18 32L28 28Z", "#ffffff");
        return p;
    }

    private static Picture Splash()
    {
        var p = Bit(127);
        p.Path(
            "M38 7C50 24 54 34 48 46C42 57 24 58 17 47C11 36 22 22 38 7Z",
            p.Linear(new(18, 14), new(46, 56), "#e6fffb", "#98f0df", "#4fd0dc", "#27a9cc"),
            Ink("#1784b8", 2.6)
        );
        p.Path("M22 42Q20 32 30 23Q27 33 28 43Q25 47 22 42Z", "#ffffff", Fade(.9));
        p.Path(p.Blob(new(40, 46), 4, 2.6, 7), "#d4fff6", Fade(.8));
        return p;
    }

    private static Picture Star()
    {
        var p = Bit(128);
        Point c = new(32, 33);
        // Ten corners starting at the top: even ones are tips at radius 27, odd ones are notches
        // at half of that. Corner 0 is (32, 6) and corner 1 about (39.9, 22.1).
        Point[] q = [.. Enumerable.Range(0, 10).Select(i => c + Point.Polar(i * Math.Tau / 10 - Math.PI / 2, i % 2 == 0 ? 27 : 13.5))];
        p.Path(
            Round(.24, q),
            p.Linear(new(14, 10), new(46, 56), Palette.Gold[5], Palette.Gold[4], Palette.Gold[3], Palette.Gold[2]),
            Ink(Palette.Gold[0], 3.4)
        );
        // Shades one half of each arm, from its tip to the notch after it. The triangles have
        // sharp tips, so they are clipped to the same rounded outline, which must keep the same
        // .24. The last i is 8, so q[i + 1] stays in range.
        p.Clip(Round(.24, q), () =>
        {
            for (int i = 0; i < 10; i += 2)
            {
                p.Path(Picture.Poly(c, q[i], q[i + 1]), Palette.Gold[1], Fade(.22));
            }
        });
        p.Line("M17 27L26 25L30 16", "#ffffff", 3, Fade(.9));
        return p;
    }
}
