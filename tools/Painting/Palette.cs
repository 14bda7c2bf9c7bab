namespace BrindleCove.Painting;

/// <summary>Colours come in ramps from the darkest shade to the highlight (docs/art.md).</summary>
public static class Palette
{
    public static readonly string[] Oak = ["#1d4b4a", "#23684b", "#36893f", "#62ac35", "#9bcf3c", "#dcec68"];
    public static readonly string[] Pine = ["#183f4c", "#1c5c57", "#237a58", "#3f9d57", "#7cc35f", "#c6e67e"];
    public static readonly string[] Palm = ["#1b5247", "#267a48", "#45a03f", "#83c53b", "#bfe04a", "#f2f58a"];
    public static readonly string[] Grass = ["#3c7f3c", "#569a38", "#74b53a", "#8fca40", "#aedb4f", "#d3ee7a"];
    public static readonly string[] Wood = ["#4b2a2c", "#70402f", "#a0623a", "#c98a4c", "#e8b36d", "#fbdc9f"];
    public static readonly string[] Grey = ["#5a4a50", "#7d665f", "#a38a78", "#c6ac92", "#e3ceb0", "#f8ebd2"];
    public static readonly string[] Stone = ["#474463", "#6a6782", "#918d9f", "#b7b1b8", "#dad3d0", "#f8f2e6"];

    /// <summary>Pebbles of the beach: nobody takes them for stones that one can build with.</summary>
    public static readonly string[] Pebble = ["#744c52", "#a9736b", "#d39a84", "#eabfa6", "#f7dfcf", "#fff6ea"];
    public static readonly string[] Coral = ["#6d2143", "#9d2f42", "#cf4840", "#ee6b48", "#fb9560", "#ffc48c"];
    public static readonly string[] Teal = ["#17405e", "#1b6076", "#208590", "#38adab", "#74d0c0", "#bff0dc"];
    public static readonly string[] Sand = ["#a8754c", "#cf9d62", "#e6bd7c", "#f5d798", "#fde7b6", "#fff6dc"];
    public static readonly string[] Gold = ["#8a4320", "#c06a1c", "#ee9b1f", "#fcc233", "#ffdf62", "#fff5b5"];
    public static readonly string[] Cream = ["#8a6a63", "#b8977f", "#dcc0a0", "#f1dcbc", "#fcefd6", "#fffaf0"];
    public const string Shade = "#14385c";

    /// <summary>A window with light behind it. The content build knows it by the first and last colour, and the light flickers.</summary>
    public static readonly string[] LitWindow = ["#fff6b0", "#ffcf55", "#f39a35"];

    /// <summary>A puff over a chimney, known in the same way: smoke rises there.</summary>
    public static readonly string[] Smoke = ["#ffffff", "#e8e6f4"];

    private static int[] Rgb(string c) => [Convert.ToInt32(c[1..3], 16), Convert.ToInt32(c[3..5], 16), Convert.ToInt32(c[5..7], 16)];

    public static string Mix(string a, string b, double t)
    {
        var (p, q) = (Rgb(a), Rgb(b));
        t = Math.Clamp(t, 0, 1);
        return "#" + string.Concat(p.Zip(q, (x, y) => ((int)Math.Round(x + (y - x) * t)).ToString("x2")));
    }

    public static string At(string[] ramp, double t)
    {
        t = Math.Clamp(t, 0, 1) * (ramp.Length - 1);
        int i = Math.Min((int)t, ramp.Length - 2);
        return Mix(ramp[i], ramp[i + 1], t - i);
    }
}
