/*
 * Paints one large crab in two moods, chosen by key. Draw works from back to front: shadow, legs,
 * claws, body, eyes, mouth and bib, with positions counted from the ground point c. Claw adds one
 * arm with its pincer and, if asked, a fork. Left and right parts share their code through a sign
 * of -1 or 1. The mood changes only the eyes and the mouth, so both pictures keep the same outline
 * and can take each other's place.
 */
using static BrindleCove.ArtBrush.Mended.MendKit;

namespace BrindleCove.ArtBrush.PotHill;

/// <summary>Large, in the way, and only cross because nobody has asked whether she has had lunch.</summary>
internal static class HungryCrab
{
    public static readonly Dictionary<string, Func<Picture>> Pictures = new()
    {
        ["hungry-crab"] = () => Draw(isFull: false),
        ["hungry-crab-full"] = () => Draw(isFull: true),
    };

    /// <summary>
    /// Runs from dark to light; index 0 serves as the outline under the lighter strokes.
    /// </summary>
    private static readonly string[] Shell = ["#6d2143", "#9d2f42", "#d2483c", "#f4744a", "#ff9c66", "#ffd0a0"];

    private static Picture Draw(bool isFull)
    {
        var p = new Picture(420, 330, 2, 2, 491) { Anchor = new(210, 296) };
        Point c = p.Iso(1, 1) + new Point(0, 10);
        p.Shadow(c + new Point(8, 6), 112, 40);
        // From the back leg to the front one, hip and foot move inwards and down: on the right the
        // foot goes from (118, -4) to (86, 16). The loop paints the back leg first, so nearer legs
        // cover farther ones. Three strokes on one path give outline, colour and shine.
        foreach (int s in new[] { -1, 1 })
            for (int i = 0; i < 3; i++)
            {
                string leg =
                    $"M{c + new Point(s * (54 - (i * 6)), -38 + (i * 12))}Q{c + new Point(s * (104 - (i * 8)), -64 + (i * 14))} {c + new Point(s * (118 - (i * 16)), -4 + (i * 10))}";
                p.Line(leg, Shell[0], 15);
                p.Line(leg, s < 0 ? Shell[3] : Shell[2], 9.6);
                p.Line(leg, Shell[5], 2.4, "transform=\"translate(-1 -3)\" opacity=\".7\"");
            }

        // The claws come before the body because their arms start inside its outline; the right
        // one begins at (62, -58), and the body hides that end.
        Claw(p, c + new Point(-94, -104), -1, false);
        Claw(p, c + new Point(96, -106), 1, true);
        string body =
            $"M{c + new Point(-86, -44)}C{c + new Point(-84, -104)} {c + new Point(-40, -122)} {c + new Point(0, -122)}C{c + new Point(40, -122)} {c + new Point(84, -104)} {c + new Point(86, -44)}"
            + $"C{c + new Point(76, 4)} {c + new Point(-76, 4)} {c + new Point(-86, -44)}Z";
        p.Path(body, p.Radial(c + new Point(-34, -92), 150, Shell[5], Shell[4], Shell[3], Shell[2], Shell[1]), Edge(Shell, 4));
        // The clip cuts spots and shine off at the edge of the body, so they may be moved without
        // spilling over.
        p.Clip(body, () =>
        {
            foreach (var (x, y, r) in new[] { (-56d, -88d, 8d), (-34, -104, 6), (50, -92, 8), (64, -66, 6), (26, -108, 5) })
                p.Path(p.Blob(c + new Point(x, y), r, r * .8, 8, .04), Shell[1], "opacity=\".4\"");
            p.Line($"M{c + new Point(-70, -62)}Q{c + new Point(-58, -98)} {c + new Point(-18, -110)}", "#ffffff", 7, "opacity=\".6\"");
        });

        foreach (int s in new[] { -1, 1 })
        {
            Point e = c + new Point(s * 26, -138);
            p.Line($"M{c + new Point(s * 20, -112)}L{e}", Shell[0], 14);
            p.Line($"M{c + new Point(s * 20, -112)}L{e}", Shell[3], 9);
            p.Path(p.Blob(e - new Point(0, 6), 18, 19, 12, 0), "#ffffff", Edge(Shell, 3));
            if (isFull)
            {
                // lids shut, as after any good lunch
                p.Path(p.Blob(e - new Point(0, 6), 18, 19, 12, 0), Shell[4], Edge(Shell, 3));
                p.Line($"M{e + new Point(-10, -6)}Q{e + new Point(0, 6)} {e + new Point(10, -6)}", Shell[0], 5);
            }
            else
            {
                // Minus the sign draws both pupils 4 towards the middle, while the glint goes to
                // the left in both eyes. The brow's inner end is 10 lower than its outer one,
                // which makes the frown.
                p.Path(p.Blob(e + new Point(-s * 4, -3), 8.4, 10, 10, 0), "#2b1c30");
                p.Path(p.Blob(e + new Point((-s * 4) - 3, -7), 3.2, 3.4, 8, 0), "#ffffff");
                // cross, but not very
                p.Line($"M{e + new Point(-s * 14, -20)}L{e + new Point(s * 14, -30)}", Shell[0], 6.4);
            }

            p.Path(p.Blob(c + new Point(s * 54, -62), 12, 7, 9, 0), "#ff5a4a", "opacity=\".45\"");
        }

        // Y grows downwards. Full, the middle at -62 is below the corners at -82 and the mouth
        // smiles; hungry, -84 is above -70 and it droops. The curve goes only halfway to that
        // middle point, to -72 and -77.
        var (corners, middle) = isFull ? (-82, -62) : (-70, -84);
        p.Line($"M{c + new Point(-16, corners)}Q{c + new Point(0, middle)} {c + new Point(16, corners)}", Shell[0], 5.6);

        // a bib, tied on in good time
        p.Path(
            $"M{c + new Point(-42, -58)}Q{c + new Point(0, -40)} {c + new Point(42, -58)}L{c + new Point(34, -18)}Q{c + new Point(18, -4)} {c + new Point(0, -12)}Q{c + new Point(-18, -4)} {c + new Point(-34, -18)}Z",
            p.Linear(c + new Point(-36, -56), c + new Point(36, -8), "#ffffff", Palette.Cream[4], Palette.Cream[3]),
            Edge(Palette.Cream, 3));
        foreach (var (x, y) in new[] { (-22d, -40d), (-4, -34), (15, -38), (-13, -22), (8, -20), (26, -28) })
            p.Path(p.Blob(c + new Point(x, y), 4.4, 4.4, 8, 0), Palette.Teal[3]);
        p.Line($"M{c + new Point(-42, -58)}Q{c + new Point(-66, -58)} {c + new Point(-78, -70)}M{c + new Point(42, -58)}Q{c + new Point(66, -58)} {c + new Point(78, -70)}", Palette.Cream[1], 4);
        return p;
    }

    /// <summary>
    /// The offsets of the arm are multiplied by side, but the fork is only moved, not mirrored. It
    /// is painted before the pincer, so that the pincer closes over its handle.
    /// </summary>
    private static void Claw(Picture p, Point at, int side, bool fork)
    {
        Point root = at + new Point(-side * 34, 48);
        p.Line($"M{root}Q{at + new Point(side * 16, 44)} {at + new Point(side * 4, 18)}", Shell[0], 20);
        p.Line($"M{root}Q{at + new Point(side * 16, 44)} {at + new Point(side * 4, 18)}", Shell[3], 13.6);
        if (fork)
        {
            // held upright, as one is taught
            Point f = at + new Point(4, -8);
            p.Line($"M{f + new Point(0, 40)}L{f + new Point(0, -34)}M{f + new Point(-11, -62)}L{f + new Point(-11, -42)}Q{f + new Point(0, -30)} {f + new Point(11, -42)}L{f + new Point(11, -62)}M{f + new Point(0, -62)}L{f + new Point(0, -36)}", Palette.Stone[0], 9);
            p.Line($"M{f + new Point(0, 40)}L{f + new Point(0, -34)}M{f + new Point(-11, -62)}L{f + new Point(-11, -42)}Q{f + new Point(0, -30)} {f + new Point(11, -42)}L{f + new Point(11, -62)}M{f + new Point(0, -62)}L{f + new Point(0, -36)}", Palette.Stone[4], 4.8);
        }

        // The pincer is drawn once round its own origin; scaling x by side flips it, shine
        // included.
        p.Group($"transform=\"translate({at}) scale({side} 1)\"", () =>
        {
            const string big =
                "M-20 22C-40 6 -40 -34 -12 -46C-14 -30 -4 -22 4 -20C10 -24 16 -32 14 -44C40 -34 42 2 22 20C8 32 -8 32 -20 22Z";
            p.Path(big, p.Radial(new(-10, -18), 62, Shell[5], Shell[4], Shell[3], Shell[2]), Edge(Shell, 4));
            p.Line("M-26 4C-32 -10 -28 -26 -20 -34", "#ffffff", 5, "opacity=\".6\"");
        });
    }
}
