/*
 * Reads the linear and radial gradients of a picture and reduces each to a middle, a radius and
 * its two end colours. MovingPictures compares these with the palette to place light and smoke.
 */
using System.Globalization;
using System.Xml.Linq;
using BrindleCove.Painting;
using SkiaSharp;

namespace BrindleCove.ContentTools.Moving;

/// <summary>A gradient in a picture: its colours tell what it paints, its ends where that is.</summary>
internal sealed record PaintedGradient(SKPoint Middle, float Radius, string FirstColour, string LastColour)
{
    public bool IsLitWindow => HasEndsOf(Palette.LitWindow);
    public bool IsSmoke => HasEndsOf(Palette.Smoke);

    /// <summary>
    /// A picture without groups has no gradients; else the search covers the whole document of the
    /// first group.
    /// </summary>
    public static IReadOnlyList<PaintedGradient> Of(SvgPicture picture) =>
    [
        .. picture.Groups().FirstOrDefault()?.Document!.Descendants().Where(e => e.Name.LocalName is "linearGradient" or "radialGradient")
            .Select(Read) ?? [],
    ];

    /// <summary>
    /// Colours between the ends don't count. Read makes them lower case, so the palette has to be
    /// written that way.
    /// </summary>
    private bool HasEndsOf(string[] colours) => (FirstColour, LastColour) == (colours[0], colours[^1]);

    private static PaintedGradient Read(XElement gradient)
    {
        var stops = gradient.Elements().Select(stop => ((string?)stop.Attribute("stop-color"))?.ToLowerInvariant() ?? "").ToList();
        var (first, last) = (stops.FirstOrDefault(""), stops.LastOrDefault(""));
        if (gradient.Name.LocalName == "radialGradient") return new(new(Number("cx"), Number("cy")), Number("r"), first, last);
        // A line from (0, 0) to (0, 10) counts as a circle around (0, 5) with radius 5.
        var (from, to) = (new SKPoint(Number("x1"), Number("y1")), new SKPoint(Number("x2"), Number("y2")));
        return new(new((from.X + to.X) / 2, (from.Y + to.Y) / 2), SKPoint.Distance(from, to) / 2, first, last);

        // A missing attribute or one that is no plain number, such as "50%", counts as 0.
        float Number(string name) =>
            float.TryParse((string?)gradient.Attribute(name), CultureInfo.InvariantCulture, out var value) ? value : 0;
    }
}
