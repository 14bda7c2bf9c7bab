namespace BrindleCove.ArtBrush.Air;

/// <summary>
/// The clouds over unknown land: billows of very different sizes that melt into one another, lit from the upper left and lilac below. The
/// deep ones lie over those at the rim in one quiet middle tone; long swells of light roll over them, so that a bank is one large thing.
/// </summary>
internal static class Fog
{
    private static readonly string[] Rim = ["#fffefa", "#fffdf8", "#f6f3ff", "#e0e2ff", "#bfc9f8", "#96a8e6"];
    private static readonly string[] Deep = ["#d5d9fb", "#d0d4f9", "#cacff7", "#c5caf5", "#bfc5f2", "#b9c0f0"];

    private static readonly string[] Light = ["#fffcef@0.95", "#fffbf3@0.85", "#eeeffd@0.6", "#d3d8fa@0.3", "#b4bef3@0"];

    /// <summary>The lobes of a puff, as shares of its size. They lie in one light, so that only its outline shows them.</summary>
    private static readonly (double X, double Y, double Size)[] Lobes =
        [(0, .08, .86), (-.46, .06, .56), (.5, .1, .52), (-.2, -.3, .6), (.32, -.2, .56)];

    /// <summary>In each the large billow lies elsewhere, with small ones at its foot. Equal ones side by side would look like teeth.</summary>
    public static readonly Dictionary<string, Func<Picture>> Pictures = new()
    {
        ["fog-1"] = () => Cloud(1, (350, 138, 96), (196, 156, 146), (366, 206, 104)),
        ["fog-2"] = () => Cloud(2, (164, 148, 92), (324, 158, 150), (158, 212, 98), (286, 238, 78)),
        ["fog-3"] = () => Cloud(3, (262, 146, 160), (148, 212, 88), (374, 214, 98)),
        ["fog-4"] = () => Cloud(4, (156, 166, 116), (354, 152, 126), (248, 210, 118)),
        ["fog-5"] = () => Cloud(5, (302, 132, 84), (376, 184, 118), (198, 182, 140), (316, 236, 76)),
        ["fog-deep-1"] = () => Bank(6, (206, 138, 132), (372, 168, 116), (196, 210, 106)),
        ["fog-deep-2"] = () => Bank(7, (326, 138, 132), (150, 168, 118), (330, 210, 108)),
        ["fog-deep-3"] = () => Bank(8, (262, 144, 144), (128, 202, 98), (352, 212, 114)),
        ["fog-swell-1"] = () => Swell(12, (96, 128, 62), (168, 100, 84), (250, 112, 70), (304, 134, 40)),
        ["fog-swell-2"] = () => Swell(13, (74, 132, 44), (136, 112, 76), (222, 98, 80), (290, 124, 54)),
        ["fog-swell-3"] = () => Swell(14, (110, 116, 74), (196, 108, 66), (262, 100, 64), (306, 126, 40)),
        ["fog-veil-1"] = () => Veil(9, (150, 60, 96), (84, 74, 60), (216, 72, 66)),
        ["fog-veil-2"] = () => Veil(10, (120, 66, 84), (200, 58, 84), (160, 82, 70)),
        ["fog-shade"] = Shade,
    };

    private static Picture Cloud(int seed, params (double X, double Y, double Size)[] puffs)
    {
        var p = New(seed);
        p.Group($"opacity=\"0.3\" {p.Blur(14)}", () =>
        {
            foreach (var (x, y, size) in puffs) p.Path(p.Blob(new(x + 10, y + 26), size, size * .84, 12, .04), "#5d86c4");
        });
        Puffs(p, puffs, Rim, "#a5b3f2", 5);
        return p;
    }

    /// <summary>Under its puffs lies an even white that leaves no gap to the next one.</summary>
    private static Picture Bank(int seed, params (double X, double Y, double Size)[] puffs)
    {
        var p = New(seed);
        p.Group(p.Blur(14), () => p.Path(p.Blob(new(260, 180), 232, 128, 12, .03), "#c6ccf6"));
        Puffs(p, puffs, Deep, "#b9c1f0", 16);
        return p;
    }

    /// <summary>A long soft roll over the banks: warm towards the sun, cool in the hollow behind it. It is shown at three times its size.</summary>
    private static Picture Swell(int seed, params (double X, double Y, double Size)[] billows)
    {
        var p = new Picture(380, 230, 1, 1, seed) { Anchor = new(190, 115) };
        p.Group($"opacity=\"0.55\" {p.Blur(13)}", () =>
        {
            foreach (var (x, y, size) in billows) p.Path(p.Blob(new(x + 16, y + 22), size, size * .44, 10, .05), "#94a2ee");
        });
        var roll = string.Concat(billows.Select(billow => p.Blob(new(billow.X, billow.Y), billow.Size, billow.Size * .5, 10, .05)));
        p.Path(roll, p.Linear(new(170, 52), new(206, 158), Light), p.Blur(7));
        return p;
    }

    /// <summary>Drifts over the banks. It is shown at several times its size.</summary>
    private static Picture Veil(int seed, params (double X, double Y, double Size)[] wisps)
    {
        var p = new Picture(300, 140, 1, 1, seed) { Anchor = new(150, 70) };
        p.Group($"opacity=\"0.4\" {p.Blur(9)}", () =>
        {
            foreach (var (x, y, size) in wisps) p.Path(p.Blob(new(x, y), size, size * .22, 12, .1), "#ffffff");
        });
        return p;
    }

    /// <summary>What a bank throws on the land before it.</summary>
    private static Picture Shade()
    {
        var p = new Picture(260, 160, 1, 1, 11) { Anchor = new(130, 80) };
        p.Path(p.Blob(new(130, 80), 96, 52, 12, .04), Palette.Shade, $"opacity=\"0.34\" {p.Blur(11)}");
        return p;
    }

    private static Picture New(int seed) => new(520, 340, 4, 4, seed) { Anchor = new(260, 290) };

    private static void Puffs(Picture p, (double X, double Y, double Size)[] puffs, string[] colours, string shade, double softness)
    {
        var (wide, soft) = (p.Blur(softness + 4), p.Blur(softness));
        foreach (var (x, y, size) in puffs)
        {
            var outline = string.Concat(Lobes.Select(lobe =>
                p.Blob(new(x + (size * lobe.X), y + (size * lobe.Y)), size * lobe.Size, size * lobe.Size * .84, 12, .04)));
            p.Path(outline, shade, $"opacity=\"0.6\" {wide}");
            p.Path(outline, p.Radial(new(x - (size * .25), y - (size * .5)), size * 1.42, colours), soft);
        }
    }
}
