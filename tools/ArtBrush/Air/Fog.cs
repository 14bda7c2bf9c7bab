namespace BrindleCove.ArtBrush.Air;

internal static class Fog
{
    public static readonly Dictionary<string, Func<Picture>> Pictures = new()
    {
        ["fog-1"] = () => Draw(1),
        ["fog-2"] = () => Draw(2),
    };

    private static Picture Draw(int seed)
    {
        var p = new Picture(520, 340, 4, 4, seed) { Anchor = new(260, 290) };
        var puffs = new[]
        {
            (150d, 150d, 70d),
            (370, 146, 72),
            (262, 112, 84),
            (78, 200, 58),
            (446, 200, 58),
            (190, 190, 82),
            (332, 192, 84),
            (128, 236, 52),
            (396, 238, 52),
            (264, 232, 72),
        }
            .Select(q => (C: new Point(q.Item1 + p.Between(-14, 14), q.Item2 + p.Between(-10, 10)), R: q.Item3 * p.Between(.92, 1.1)))
            .ToArray();
        void Pass(IEnumerable<(Point C, double R)> some, double dx, double dy, double k, string colour, double blur, double alpha = 1) =>
            p.Group($"opacity=\"{alpha}\" {p.Blur(blur)}", () =>
            {
                foreach (var (c, r) in some)
                {
                    p.Path(p.Blob(c + new Point(dx, dy), r * k, r * k * .84, 12, .04), colour);
                }
            });
        Pass(puffs, 8, 22, 1.04, "#5d86c4", 14, .35);
        foreach (var row in new[] { puffs[..5], puffs[5..7], puffs[7..] })
        {
            Pass(row, 2, 5, 1, "#a3c0ee", 3);
            Pass(row, -3, -6, .95, "#d3e4fb", 5);
            Pass(row, -7, -13, .82, "#ffffff", 8);
        }
        return p;
    }
}
