namespace BrindleCove.ArtBrush.Air;

/// <summary>
/// The clouds over unknown land: round, with edges one can see, and blue below. The deep ones lie over those at the rim and are a little
/// paler, so that a bank has its shape up to the middle and is calm there.
/// </summary>
internal static class Fog
{
    private static readonly string[] Rim = ["#ffffff", "#ffffff", "#f8fbff", "#d6e6fd", "#94b6ec"];
    private static readonly string[] Deep = ["#ffffff", "#ffffff", "#fafcff", "#e0ecfd", "#afc9f3"];

    public static readonly Dictionary<string, Func<Picture>> Pictures = new()
    {
        ["fog-1"] = () => Cloud(1, (150, 152, 74), (372, 148, 76), (262, 116, 90), (74, 206, 56), (450, 204, 60), (176, 210, 84), (342, 208, 88), (256, 238, 74)),
        ["fog-2"] = () => Cloud(2, (204, 122, 86), (330, 132, 80), (108, 176, 70), (420, 182, 74), (262, 196, 96), (150, 230, 62), (366, 236, 66)),
        ["fog-3"] = () => Cloud(3, (318, 112, 84), (196, 142, 78), (414, 170, 66), (104, 204, 64), (300, 206, 98), (196, 236, 62), (408, 236, 54)),
        ["fog-4"] = () => Cloud(4, (240, 108, 76), (146, 158, 72), (350, 150, 86), (446, 212, 54), (232, 204, 94), (86, 222, 48), (350, 232, 70)),
        ["fog-5"] = () => Cloud(5, (170, 134, 80), (294, 124, 88), (396, 172, 76), (90, 200, 58), (204, 216, 84), (322, 222, 84), (440, 232, 46)),
        ["fog-deep-1"] = () => Bank(6, (214, 106, 70), (330, 118, 74), (120, 160, 70), (420, 170, 68), (230, 170, 82), (338, 204, 80), (160, 226, 66), (256, 240, 62)),
        ["fog-deep-2"] = () => Bank(7, (290, 104, 74), (180, 122, 72), (390, 140, 70), (108, 192, 60), (292, 176, 86), (424, 212, 60), (190, 216, 76), (318, 238, 64)),
        ["fog-deep-3"] = () => Bank(8, (236, 102, 72), (344, 130, 78), (138, 148, 68), (428, 190, 62), (220, 184, 84), (336, 216, 76), (126, 222, 56), (232, 244, 58)),
    };

    private static Picture Cloud(int seed, params (double X, double Y, double Size)[] puffs)
    {
        var p = New(seed);
        p.Group($"opacity=\"0.3\" {p.Blur(14)}", () =>
        {
            foreach (var (x, y, size) in puffs) p.Path(p.Blob(new(x + 10, y + 26), size, size * .84, 12, .04), "#5d86c4");
        });
        Puffs(p, puffs, Rim, 2.6);
        return p;
    }

    /// <summary>Under its puffs lies an even white that leaves no gap to the next one.</summary>
    private static Picture Bank(int seed, params (double X, double Y, double Size)[] puffs)
    {
        var p = New(seed);
        p.Group(p.Blur(14), () => p.Path(p.Blob(new(260, 180), 232, 128, 12, .03), "#ffffff"));
        Puffs(p, puffs, Deep, 4);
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
