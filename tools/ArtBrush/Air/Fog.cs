namespace BrindleCove.ArtBrush.Air;

/// <summary>
/// The clouds over unknown land: big puffs that melt into one another, lit from above and lilac below, round each where it covers the
/// next. The deep ones lie over those at the rim in one quiet middle tone, so that only the edge of a bank shines.
/// </summary>
internal static class Fog
{
    private static readonly string[] Rim = ["#fffefa", "#fdfbff", "#eceaff", "#d0d4fa", "#aebaf0", "#8c9fe2"];
    private static readonly string[] Deep = ["#dfe1fc", "#d4d7fa", "#c9cef7", "#bfc6f3", "#b5beee", "#acb6e9"];

    /// <summary>The lobes of a puff, as shares of its size. They lie in one light, so that only its outline shows them.</summary>
    private static readonly (double X, double Y, double Size)[] Lobes = [(0, .08, .86), (-.46, .06, .56), (.5, .1, .52), (-.2, -.3, .6), (.32, -.2, .56)];

    public static readonly Dictionary<string, Func<Picture>> Pictures = new()
    {
        ["fog-1"] = () => Cloud(1, (270, 120, 96), (136, 160, 84), (396, 168, 88), (84, 214, 56), (254, 214, 104), (420, 226, 60)),
        ["fog-2"] = () => Cloud(2, (210, 122, 92), (338, 136, 88), (116, 186, 78), (424, 196, 72), (280, 206, 106), (160, 236, 60)),
        ["fog-3"] = () => Cloud(3, (312, 116, 92), (186, 140, 88), (408, 176, 74), (104, 208, 66), (226, 210, 100), (364, 226, 76)),
        ["fog-4"] = () => Cloud(4, (240, 114, 90), (362, 146, 92), (138, 172, 84), (442, 212, 58), (306, 222, 96), (158, 230, 70)),
        ["fog-5"] = () => Cloud(5, (178, 132, 92), (308, 122, 92), (408, 176, 80), (98, 206, 66), (232, 210, 104), (376, 234, 64)),
        ["fog-deep-1"] = () => Bank(6, (206, 138, 112), (372, 168, 106), (196, 210, 106)),
        ["fog-deep-2"] = () => Bank(7, (326, 138, 112), (150, 168, 108), (330, 210, 108)),
        ["fog-deep-3"] = () => Bank(8, (262, 144, 124), (128, 202, 88), (352, 212, 104)),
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
        p.Group(p.Blur(14), () => p.Path(p.Blob(new(260, 180), 232, 128, 12, .03), "#c4caf6"));
        Puffs(p, puffs, Deep, "#a8b2ea", 11);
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
