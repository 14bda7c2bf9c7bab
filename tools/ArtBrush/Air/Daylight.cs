/*
 * Draws two cloud shades and a lamp beam from blurred shapes. The table holds functions, so a
 * picture is drawn only when its entry is called, and anew with each call.
 */
namespace BrindleCove.ArtBrush.Air;

/// <summary>Large soft pictures that lie over a whole island. They are drawn small and shown many times as large.</summary>
internal static class Daylight
{
    public static readonly Dictionary<string, Func<Picture>> Pictures = new()
    {
        ["cloud-shade-1"] = () => CloudShade(31, (150, 84, 66), (218, 92, 58), (92, 98, 50), (168, 118, 54)),
        ["cloud-shade-2"] = () => CloudShade(32, (122, 86, 62), (196, 76, 52), (236, 104, 42), (170, 116, 60)),
        ["lamp-beam"] = LampBeam,
    };

    /// <summary>
    /// Anchors the picture at its middle, so 320 by 200 gives (160, 100).
    /// </summary>
    private static Picture New(double wide, double high, int seed) => new(wide, high, 1, 1, seed) { Anchor = new(wide / 2, high / 2) };

    private static Picture CloudShade(int seed, params (double X, double Y, double Size)[] lobes)
    {
        var p = New(320, 200, seed);
        // The opacity belongs to the group, so overlapping lobes make one even shade instead of
        // darkening where they meet.
        p.Group($"opacity=\"0.1\" {p.Blur(9)}", () =>
        {
            foreach (var (x, y, size) in lobes) p.Path(p.Blob(new(x, y), size, size * .6, 12, .08), "#062a86");
        });
        return p;
    }

    /// <summary>From the lamp to the right.</summary>
    private static Picture LampBeam()
    {
        var p = New(400, 120, 35);
        // Moves the anchor from the middle to the narrow end, where the beam leaves the lamp.
        p.Anchor = new(6, 60);
        p.Path("M6 55L396 8Q404 60 396 112L6 65Z",
            p.Linear(new(6, 60), new(396, 60), "#fff6c4@0.95", "#ffec96@0.62", "#ffe27a@0.3", "#ffd95c@0"), p.Blur(7));
        p.Path("M6 57L340 36Q348 60 340 84L6 63Z", p.Linear(new(6, 60), new(340, 60), "#ffffff@0.75", "#fffbe0@0.34", "#fff4bc@0"),
            p.Blur(5));
        return p;
    }
}
