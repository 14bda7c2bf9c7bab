using SkiaSharp;

namespace BrindleCove.Game.Story.TitleCards;

/// <summary>The low sun of a first picture, as it falls on those who stand there.</summary>
/// <param name="Sun">Where it is, in pixels of the painting.</param>
/// <param name="Warm">The colour of its edge on them.</param>
/// <param name="Shade">The colour of the side that is turned away, and of shadows.</param>
public readonly record struct Light(Vector2 Sun, SKColor Warm, SKColor Shade)
{
    /// <summary>
    /// Of the edge and of the shade, in pixels of somebody's picture. Whoever stands at a lamp is lit by more than an edge.
    /// </summary>
    private const float Reach = 2.8f;
    private const float ReachOfLamp = 3.6f;

    /// <summary>Over the feet. What shines lower lights faces from below.</summary>
    private const float Low = 260;

    /// <summary>Of all that stands round such a lamp.</summary>
    private static readonly Color Glow = new(1, 0.98f, 0.93f, 1);

    private static readonly Dictionary<string, Light> ByMap = new(StringComparer.Ordinal)
    {
        [Vista.LastPage] = new(new(1240, 600), 0xffffc890, 0xff141c50),
        ["Event_KiteHill"] = new(new(860, 366), 0xfffff8d8, 0xff123a5c),
        ["Event_LanternBay"] = new(new(1080, 384), 0xffffd8b0, 0xff1c2358),
        ["Event_PancakeReef"] = new(new(880, 374), 0xffffe9a0, 0xff123a5c),
        ["Event_SnowglobeIsle"] = new(new(820, 372), 0xfffff4e4, 0xff3a4f96),
    };

    /// <param name="name">Of the picture. One without a row has everybody painted, and nobody stands in its light.</param>
    public static Light Of(string name) => ByMap.GetValueOrDefault(name);

    /// <summary>For somebody who stands there.</summary>
    /// <param name="size">A share of a grown-up's: a child's face would be all edge.</param>
    public Material On(Vector2 feet, float size)
    {
        var look = Material.Get("Backlight").Copy();
        var isLow = feet.Y - Sun.Y < Low;
        if (isLow) look.Set(MaterialKeys.Color, Glow);
        look.Set(MaterialKeys.Size, (isLow ? ReachOfLamp : Reach) * size);
        look.Set(MaterialKeys.Sun, new Vector4(Math.Clamp((Sun.X - feet.X) / 160, -1.6f, 1.6f), isLow ? -0.5f : 1, 0, 0));
        look.Set(MaterialKeys.Light, ColorOf(Warm, 0.9f));
        look.Set(MaterialKeys.Shade, ColorOf(Shade, isLow ? 0.14f : 0.24f));
        return look;
    }

    private static Color ColorOf(SKColor color, float alpha) => new(color.Red / 255f, color.Green / 255f, color.Blue / 255f, alpha);
}
