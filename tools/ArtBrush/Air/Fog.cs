namespace BrindleCove.ArtBrush.Air;

/// <summary>
/// The clouds over unknown land: billows of very different sizes that melt into one another, lit from the upper left and lilac below. The
/// deep ones lie over those at the rim in one quiet middle tone; long swells of light roll over them, so that a bank is one large thing.
/// </summary>
internal static class Fog
{
    private static readonly string[] Billow = ["#fffefa", "#fffdf8", "#fcfaff", "#f1f1ff", "#dce1ff", "#bccaf9", "#9fb1eb"];
    private static readonly string[] Deep = ["#dadefc", "#d3d8fa", "#cbd0f7", "#c4caf5"];
    private static readonly string[] Light = ["#fffcef@0.95", "#fffbf3@0.85", "#eeeffd@0.6", "#d3d8fa@0.3", "#b4bef3@0"];
    private static readonly string[] Crest = ["#fffef6@0.95", "#fffdf8@0.8", "#f6f4ff@0.35", "#eeeffd@0"];

    /// <summary>
    /// Each is one heap of billows, the large one elsewhere in each, with ever smaller ones at its foot. Equal ones side by side would look
    /// like beads.
    /// </summary>
    public static readonly Dictionary<string, Func<Picture>> Pictures = new()
    {
        ["fog-1"] = () => Cloud(1, (330, 150, 118), (190, 186, 92), (420, 218, 74), (292, 240, 84), (120, 232, 52), (214, 262, 50)),
        ["fog-2"] = () => Cloud(2, (204, 158, 122), (340, 182, 96), (132, 226, 70), (262, 238, 88), (400, 240, 56), (330, 266, 46)),
        ["fog-3"] = () => Cloud(3, (270, 144, 134), (150, 206, 78), (388, 202, 84), (230, 244, 76), (318, 250, 66), (430, 246, 40)),
        ["fog-4"] = () => Cloud(4, (176, 176, 98), (318, 150, 112), (416, 210, 64), (250, 232, 92), (120, 240, 54), (350, 254, 58)),
        ["fog-5"] = () => Cloud(5, (280, 168, 108), (386, 178, 92), (168, 200, 88), (332, 244, 74), (226, 252, 62), (110, 246, 38)),
        ["fog-deep-1"] = () => Bank(6),
        ["fog-deep-2"] = () => Bank(7),
        ["fog-deep-3"] = () => Bank(8),
        ["fog-swell-1"] = () => Swell(12, (96, 128, 62), (168, 100, 84), (250, 112, 70), (304, 134, 40)),
        ["fog-swell-2"] = () => Swell(13, (74, 132, 44), (136, 112, 76), (222, 98, 80), (290, 124, 54)),
        ["fog-swell-3"] = () => Swell(14, (110, 116, 74), (196, 108, 66), (262, 100, 64), (306, 126, 40)),
        ["fog-swell-4"] = () => Swell(15, (84, 112, 58), (150, 122, 60), (232, 104, 88), (312, 130, 42)),
        ["fog-swell-5"] = () => Swell(16, (70, 126, 40), (140, 104, 82), (210, 124, 62), (276, 118, 74)),
        ["fog-veil-1"] = () => Veil(9, (150, 60, 96), (84, 74, 60), (216, 72, 66)),
        ["fog-veil-2"] = () => Veil(10, (120, 66, 84), (200, 58, 84), (160, 82, 70)),
        ["fog-shade"] = Shade,
    };

    /// <summary>From back to front; each billow hides the foot of those behind it.</summary>
    private static Picture Cloud(int seed, params (double X, double Y, double Size)[] billows)
    {
        var p = New(seed);
        p.Group($"opacity=\"0.3\" {p.Blur(14)}", () =>
        {
            foreach (var (x, y, size) in billows) p.Path(p.Blob(new(x + 10, y + 24), size, size * .84, 12, .04), "#5d86c4");
        });
        var (soft, hollow) = (p.Blur(2.4), p.Blur(9));
        foreach (var (x, y, size) in billows)
        {
            var outline = Heap(p, x, y, size);
            p.Path(outline, "#a9b7f0", $"opacity=\"0.34\" {hollow}");
            p.Path(outline, p.Radial(new(x - (size * .42), y - (size * .62)), size * 1.95, Billow), soft);
        }
        return p;
    }

    /// <summary>A round body with knobs on its upper side and at its flanks, all in one light.</summary>
    private static string Heap(Picture p, double x, double y, double size)
    {
        var outline = p.Blob(new(x, y), size, size * .8, 12, .03);
        for (var angle = 170 + p.Between(-10, 10); angle < 380; angle += p.Between(34, 52))
        {
            var (knob, turn) = (size * p.Between(.26, .46), angle * Math.PI / 180);
            outline += p.Blob(new(x + (Math.Cos(turn) * size * .78), y + (Math.Sin(turn) * size * .6)), knob, knob * .9, 10, .04);
        }
        return outline;
    }

    /// <summary>A quiet sheet that melts into its neighbours and into the clouds at the rim.</summary>
    private static Picture Bank(int seed)
    {
        var p = New(seed);
        p.Group(p.Blur(26), () => p.Path(p.Blob(new(260, 166), 214, 118, 12, .05), p.Linear(new(180, 60), new(320, 270), Deep)));
        return p;
    }

    /// <summary>
    /// A long roll over the banks, with billows along its crest: warm towards the sun, with a cool hollow behind it. It is shown at three
    /// times its size.
    /// </summary>
    private static Picture Swell(int seed, params (double X, double Y, double Size)[] billows)
    {
        var p = new Picture(380, 230, 1, 1, seed) { Anchor = new(190, 115) };
        p.Group($"opacity=\"0.6\" {p.Blur(12)}", () =>
        {
            foreach (var (x, y, size) in billows) p.Path(p.Blob(new(x + 14, y + 26), size, size * .44, 10, .05), "#8f9eec");
        });
        var (roll, crest) = ("", "");
        foreach (var (x, y, size) in billows)
        {
            roll += p.Blob(new(x, y), size, size * .5, 10, .05);
            for (var turn = Math.PI * 1.02; turn < Math.PI * 1.8; turn += p.Between(.3, .55))
            {
                var knob = size * p.Between(.16, .3);
                crest += p.Blob(new(x + (Math.Cos(turn) * size * .82), y + (Math.Sin(turn) * size * .36)), knob, knob * .8, 9, .05);
            }
        }
        p.Path(roll, p.Linear(new(170, 52), new(206, 158), Light), p.Blur(7));
        p.Path(crest, p.Linear(new(176, 44), new(200, 122), Crest), p.Blur(2.6));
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
}
