/*
 * Draws two closed chests, a grey one tied with rope and a teal one bound in metal, from a shared
 * Box of ground spans and heights. The table maps a name to a factory, so a picture is built only
 * when its entry is called. Each factory creates the Picture, has Chest paint the body, then lays
 * rope or straps and rim over it and adds the small things around it. Later strokes cover earlier
 * ones, so the order of calls is the depth order. Chest, Strap, Rim and the rope take their lid
 * points from Lid, which keeps them on one curve.
 */
using static BrindleCove.ArtBrush.Finds.FindsKit;
using static BrindleCove.ArtBrush.Wild.WildBrush;

namespace BrindleCove.ArtBrush.Finds;

/// <summary>Boxes with a round lid along the upper left.</summary>
public static class Chests
{
    public static readonly Dictionary<string, Func<Picture>> Pictures = new()
    {
        ["flotsam-chest"] = () => Flotsam(),
        ["keeper-chest"] = () => KeeperChest(),
    };

    // ---- chests: a box with a round lid along the upper left
    internal readonly record struct Box(double A0, double A1, double B0, double B1, double High, double Lid);

    /// <summary>
    /// Sweeps half an ellipse over the box: t runs from 0 at the B0 edge to pi at the B1 edge, and
    /// more is the overhang at both. With B .14 to .82, High 29 and Lid 23, t = 0 gives b .11 at
    /// height 29, pi/2 gives b .48 at 52, and pi gives b .85 at 29. A larger more widens the foot
    /// of the curve but leaves the crown where it is.
    /// </summary>
    private static Point Lid(Picture p, Box b, double a, double t, double more = .03) =>
        p.Iso(a, b.B0 - more + (1 - Math.Cos(t)) / 2 * (b.B1 - b.B0 + 2 * more), b.High + Math.Sin(t) * b.Lid);

    internal static void Chest(Picture p, Box b, string[] wood, double tone)
    {
        p.ShadowPath(
            Picture.Poly(
                p.Iso(b.A1, b.B0),
                p.Iso(b.A0, b.B0) + new Point(2, 7),
                p.Iso(b.A0, b.B0) + new Point(32, 12),
                p.Iso(b.A0, b.B1) + new Point(36, 6),
                p.Iso(b.A1, b.B1)
            ),
            5,
            .42
        );
        // The outline of both visible faces, meeting at the near corner (A0, B0), is inked first
        // with a thick stroke. The boards painted next hide its inner half, leaving an even dark
        // edge.
        string line = Picture.Poly(
            p.Iso(b.A1, b.B0),
            p.Iso(b.A0, b.B0),
            p.Iso(b.A0, b.B1),
            p.Iso(b.A0, b.B1, b.High),
            p.Iso(b.A0, b.B0, b.High),
            p.Iso(b.A1, b.B0, b.High)
        );
        p.Path(line, wood[0], Ink(Palette.Wood[0], 5));
        p.Boards(p.FaceL(b.A0, b.A1, b.B0, 0, b.High), 3, wood, tone, true);
        // The right face gets the same boards .24 darker, which is what makes the corner read as a
        // corner.
        p.Boards(p.FaceR(b.B0, b.B1, b.A0, 0, b.High), 3, wood, tone - .24, true);
        // Thirteen points at steps of pi/12 cover the half ellipse with both ends included.
        // Joining far to the reversed end closes them into one band round the whole lid without
        // crossing itself.
        Point[] end = [.. Enumerable.Range(0, 13).Select(i => Lid(p, b, b.A0 - .04, i * Math.PI / 12))],
            far = [.. Enumerable.Range(0, 13).Select(i => Lid(p, b, b.A1 + .04, i * Math.PI / 12))];
        p.Path(Picture.Poly([.. far, .. end.Reverse()]), wood[0], Ink(Palette.Wood[0], 5));
        p.Path(
            Picture.Poly(end),
            p.Linear(end[0], end[12], Palette.At(wood, tone - .16), Palette.At(wood, tone - .36)),
            Ink(Palette.Wood[0], 2.4)
        );
        // Seven slats of pi/7 each are laid from the B1 side towards the viewer, so a nearer slat
        // covers the edge of the one behind.
        for (int i = 6; i >= 0; i--)
        {
            // The sine lights the front of the curve and i * .035 darkens the slats behind it.
            // Before the random offset, slat 2 is the lightest at about tone + .065, while slat 6
            // falls to about tone - .27.
            double t = i * Math.PI / 7,
                u = (i + 1) * Math.PI / 7,
                k = tone - .06 + Math.Sin(t + .45) * .2 - i * .035 + p.Between(-.03, .03);
            p.Path(
                Picture.Poly(Lid(p, b, b.A1 + .04, u), Lid(p, b, b.A0 - .04, u), Lid(p, b, b.A0 - .04, t), Lid(p, b, b.A1 + .04, t)),
                Palette.At(wood, k),
                Ink(Palette.At(wood, k - .25), 1.3)
            );
        }
    }

    /// <summary>
    /// Bends a metal band of width w along a over the lid and down the B0 face. It needs Chest
    /// painted first and a ramp of at least six colours, since the rivets use metal[5].
    /// </summary>
    internal static void Strap(Picture p, Box b, double a, double w, string[] metal)
    {
        for (int i = 5; i >= 0; i--)
        {
            // The extra .1 of a step makes neighbouring pieces overlap, so no seam shows. The last
            // piece ends at 6.1 * pi/7, just short of the lid's back edge.
            double t = i * Math.PI / 7,
                u = (i + 1.1) * Math.PI / 7;
            p.Path(
                Picture.Poly(Lid(p, b, a + w, u, .05), Lid(p, b, a, u, .05), Lid(p, b, a, t, .05), Lid(p, b, a + w, t, .05)),
                Palette.At(metal, .5 + Math.Sin(t + .4) * .26),
                Ink(metal[0], .9)
            );
        }
        p.Path(
            Picture.Poly(p.FaceL(a, a + w, b.B0 - .02, 0, b.High)),
            p.Linear(p.Iso(a, b.B0, b.High), p.Iso(a, b.B0, 0), metal[4], metal[3], metal[1]),
            Ink(metal[0], 1.6)
        );
        // Rivets sit 7 above the ground and 8 below the lid line, so the upper one follows the
        // height of the box.
        foreach (double z in new[] { 7d, b.High - 8 })
        {
            p.Path(p.Blob(p.Iso(a + w / 2, b.B0 - .02, z), 2.2, 2.2, 6, 0), metal[5]);
        }
    }

    internal static void Rim(Picture p, Box b, string[] metal)
    {
        // These are the same thirteen points Chest uses for the lid's end, so the metal edge lies
        // exactly on it. Change the .04 in both places together.
        Point[] end = [.. Enumerable.Range(0, 13).Select(i => Lid(p, b, b.A0 - .04, i * Math.PI / 12))];
        p.Beam(p.Iso(b.A1 + .04, b.B0 - .04, b.High), p.Iso(b.A0 - .04, b.B0 - .04, b.High), 6, metal, .6);
        p.Beam(p.Iso(b.A0 - .04, b.B0 - .04, b.High), p.Iso(b.A0 - .04, b.B1 + .04, b.High), 6, metal, .4);
        p.Line(Open(end), metal[0], 7);
        p.Line(Open(end), metal[2], 4.4);
        // Only the first seven points, from t = 0 to the crown at pi/2, get the highlight, so the
        // half of the arc falling away stays dull.
        p.Line(Open(end[..7].Select(v => v - new Point(1, 1))), metal[4], 1.6);
        p.Beam(p.Iso(b.A0, b.B0 - .02, 0), p.Iso(b.A0, b.B0 - .02, b.High - 3), 6, metal, .56);
    }

    /// <summary>Grey from the sea, held together by rope.</summary>
    private static Picture Flotsam(int seed = 91)
    {
        var p = new Picture(170, 140, 1, 1, seed) { Anchor = new(84, 118) };
        var b = new Box(.1, 1.02, .14, .82, 29, 23);
        Chest(p, b, Palette.Grey, .62);
        foreach (double a in new[] { .82, .3 })
        {
            // The rope climbs the front face by two points and then follows the lid for nine more.
            // The last is at 8 * pi/12, beyond the crown, so its end drops behind the top.
            p.Rope(
                [
                    p.Iso(a, b.B0 - .03, 1),
                    p.Iso(a, b.B0 - .04, b.High),
                    .. Enumerable.Range(0, 9).Select(i => Lid(p, b, a, i * Math.PI / 12, .06)),
                ],
                6.5
            );
        }

        Point k = p.Iso(.56, b.B0 - .05, b.High - 1);
        p.Path(
            p.Blob(k, 9, 10, 9, .02),
            p.Radial(k - new Point(3, 4), 14, Palette.Gold[5], Palette.Gold[3], Palette.Gold[1]),
            Ink(Palette.Gold[0], 2.2)
        );
        // The keyhole's arc ends .1 beside its start because an SVG arc whose end points coincide
        // is not drawn at all.
        p.Path($"M{k + new Point(0, -1)}a2.6 2.8 0 1 1 .1 0l2 6 -4 0z", Palette.Wood[0]);
        BeachFinds.Starfish(p, Lid(p, b, .6, 1.1) + new Point(3, -4), 13);
        BeachFinds.Whelk(p, new(134, 98), new(116, 110), 7, Palette.Cream);
        foreach (var (x, y, r) in new[] { (106d, 96d, 3.4), (112, 88, 2.8), (101, 104, 2.6) })
        {
            p.Path(p.Blob(new(x, y), r, r, 7), Palette.Cream[4], Ink(Palette.Cream[0], 1.2));
        }

        Weed(p, new(24, 92), 20);
        Weed(p, new(76, 122), 16);
        p.Tuft(new(140, 104), 11, Palette.Grass, 5);
        return p;
    }

    /// <summary>The keepers' own: painted teal, bound in brass, with the lamp on its front.</summary>
    private static Picture KeeperChest(int seed = 92)
    {
        var p = new Picture(180, 150, 1, 1, seed) { Anchor = new(90, 128) };
        var b = new Box(.04, 1.08, .08, .84, 35, 27);
        Chest(p, b, Palette.Teal, .5);
        Strap(p, b, .9, .15, Palette.Gold);
        Strap(p, b, .07, .15, Palette.Gold);
        Rim(p, b, Palette.Gold);
        Point k = p.Iso(.56, b.B0 - .07, b.High - 4);
        for (int i = 0; i < 10; i++)
        {
            // Ten rays start 10 from the centre and alternate in reach between 20 and 16.5. The
            // disc of radius 12.5 painted afterwards hides their roots.
            p.Path(
                Picture.Leaf(k + Point.Polar(i * Math.Tau / 10, 10), k + Point.Polar(i * Math.Tau / 10, i % 2 == 0 ? 20 : 16.5), 4),
                Palette.Gold[3],
                Ink(Palette.Gold[0], 1.3)
            );
        }

        p.Path(
            p.Blob(k, 12.5, 12.5, 12, 0),
            p.Radial(k - new Point(4, 5), 18, Palette.Gold[5], Palette.Gold[3], Palette.Gold[1]),
            Ink(Palette.Gold[0], 2.4)
        );
        p.Path($"M{k + new Point(0, 0)}a3.2 3.5 0 1 1 .1 0l2.6 7 -5.2 0z", Palette.Wood[0]);
        p.Glint(Lid(p, b, .98, 1.1) + new Point(2, -4), 11);
        p.Tuft(p.Iso(1.06, -.02) + new Point(-2, 4), 15, Palette.Grass);
        p.Tuft(p.Iso(.1, 0) + new Point(-12, 4), 13, Palette.Grass);
        p.Tuft(p.Iso(-.06, .8), 14, Palette.Grass);
        p.Bloom(p.Iso(1.0, -.06) + new Point(8, 2), 5, Palette.Coral);
        return p;
    }
}
