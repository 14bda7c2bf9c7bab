namespace BrindleCove.ArtBrush.Air;

/// <summary>
/// The clouds over unknown land. Those at the rim of a bank are round and blue below; the deep ones lie over them and are
/// nearly white, so that a whole bank looks like one soft thing.
/// </summary>
internal static class Fog
{
    private static readonly string[] Rim = ["#ffffff", "#ffffff", "#fafcff", "#deebfd", "#a9c6f2"];
    private static readonly string[] Deep = ["#ffffff", "#ffffff", "#fdfeff", "#edf4fe", "#cfe0fa"];

    public static readonly Dictionary<string, Func<Picture>> Pictures = new()
    {
        ["fog-1"] = () => Cloud(1, (150, 152, 74), (372, 148, 76), (262, 116, 90), (74, 206, 56), (450, 204, 60), (176, 210, 84), (342, 208, 88), (256, 238, 74)),
        ["fog-2"] = () => Cloud(2, (204, 122, 86), (330, 132, 80), (108, 176, 70), (420, 182, 74), (262, 196, 96), (150, 230, 62), (366, 236, 66)),
        ["fog-3"] = () => Cloud(3, (318, 112, 84), (196, 142, 78), (414, 170, 66), (104, 204, 64), (300, 206, 98), (196, 236, 62), (408, 236, 54)),
        ["fog-4"] = () => Cloud(4, (240, 108, 76), (146, 158, 72), (350, 150, 86), (446, 212, 54), (232, 204, 94), (86, 222, 48), (350, 232, 70)),
        ["fog-5"] = () => Cloud(5, (170, 134, 80), (294, 124, 88), (396, 172, 76), (90, 200, 58), (204, 216, 84), (322, 222, 84), (440, 232, 46)),
        ["fog-deep-1"] = () => Bank(6, (190, 150, 120), (350, 176, 116), (232, 222, 92)),
        ["fog-deep-2"] = () => Bank(7, (312, 138, 122), (160, 188, 104), (350, 220, 96)),
        ["fog-deep-3"] = () => Bank(8, (256, 130, 110), (380, 196, 98), (176, 210, 118)),
    };

    private static Picture Cloud(int seed, params (double X, double Y, double Size)[] puffs)
    {
        var p = New(seed);
        p.Group($"opacity=\"0.3\" {p.Blur(14)}", () =>
        {
            foreach (var (x, y, size) in puffs) p.Path(p.Blob(new(x + 10, y + 26), size, size * .84, 12, .04), "#5d86c4");
        });
        Puffs(p, puffs, Rim, 6);
        return p;
    }

    /// <summary>Under its puffs lies an even white that leaves no gap to the next one.</summary>
    private static Picture Bank(int seed, params (double X, double Y, double Size)[] puffs)
    {
        var p = New(seed);
        p.Group(p.Blur(14), () => p.Path(p.Blob(new(260, 180), 232, 128, 12, .03), "#ffffff"));
        Puffs(p, puffs, Deep, 9);
        return p;
    }

    private static Picture New(int seed) => new(520, 340, 4, 4, seed) { Anchor = new(260, 290) };

    private static void Puffs(Picture p, (double X, double Y, double Size)[] puffs, string[] colours, double softness) => p.Group(p.Blur(softness), () =>
    {
        foreach (var (x, y, size) in puffs)
        {
            var light = new Point(x - (size * .35), y - (size * .45));
            p.Path(p.Blob(new(x, y), size, size * .84, 12, .04), p.Radial(light, size * 1.45, colours));
        }
    });
}
