namespace BrindleCove.ArtBrush.Air;

/// <summary>
/// The clouds over unknown land: big puffs that melt into one another, white inside, blue only below and round each where it covers the
/// next. The deep ones lie over those at the rim and are paler, so that a bank has its shape where it ends and is calm in the middle.
/// </summary>
internal static class Fog
{
    private static readonly string[] Rim = ["#ffffff", "#ffffff", "#ffffff", "#f5f9ff", "#d3e1fa", "#a3bfee"];
    private static readonly string[] Deep = ["#ffffff", "#ffffff", "#ffffff", "#fcfdff", "#f3f7fe", "#e6eefc"];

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
    };

    private static Picture Cloud(int seed, params (double X, double Y, double Size)[] puffs)
    {
        var p = New(seed);
        p.Group($"opacity=\"0.3\" {p.Blur(14)}", () =>
        {
            foreach (var (x, y, size) in puffs) p.Path(p.Blob(new(x + 10, y + 26), size, size * .84, 12, .04), "#5d86c4");
        });
        Puffs(p, puffs, Rim, "#a9c2ed", 5);
        return p;
    }

    /// <summary>Under its puffs lies an even white that leaves no gap to the next one.</summary>
    private static Picture Bank(int seed, params (double X, double Y, double Size)[] puffs)
    {
        var p = New(seed);
        p.Group(p.Blur(14), () => p.Path(p.Blob(new(260, 180), 232, 128, 12, .03), "#ffffff"));
        Puffs(p, puffs, Deep, "#dfe9fa", 11);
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
