/*
 * Reads an SVG file once and splits it into a body and an optional shadow, each kept as a document
 * of its own. The measures come from attributes of the root element. Body and Shadow parse their
 * document anew at each call, so callers that draw often should keep the result.
 */
using System.Globalization;
using System.Xml.Linq;
using BrindleCove.ContentTools.Build;
using SkiaSharp;
using Svg.Skia;

namespace BrindleCove.ContentTools.Pictures;

/// <summary>A drawn picture with what its root element says about its use.</summary>
public sealed class SvgPicture
{
    private readonly XDocument _body;
    private readonly XDocument? _shadow;

    private SvgPicture(string file)
    {
        _body = XDocument.Load(file);
        Name = Path.GetFileNameWithoutExtension(file);
        var box = Numbers("viewBox");
        if (box.Length != 4)
        {
            throw new ContentException($"{file}: the picture has no viewBox of four numbers.");
        }

        Box = SKRect.Create(box[0], box[1], box[2], box[3]);
        // Any count but two gives null, a missing attribute included; a slice without four numbers
        // becomes the default in the same way.
        Anchor = Numbers("data-anchor") is [var x, var y] ? new SKPoint(x, y) : null;
        Slice = Numbers("data-slice") is [var left, var top, var right, var bottom] ? new Insets(left, top, right, bottom) : default;
        _shadow = TakeShadow(_body);
    }

    public string Name { get; }
    public SKRect Box { get; }

    /// <summary>The point that is placed on the map, in units of the picture.</summary>
    public SKPoint? Anchor { get; }

    /// <summary>The borders of a nine-slice piece.</summary>
    public Insets Slice { get; }

    public bool HasShadow => _shadow != null;

    public static SvgPicture Load(string file) => new(file);

    public SKPicture Body() => Read(_body);
    public SKPicture Shadow() => Read(_shadow ?? throw new InvalidOperationException($"Picture \"{Name}\" has no shadow."));

    private static XDocument? TakeShadow(XDocument picture)
    {
        static bool IsShadow(XElement e) => (string?)e.Attribute("id") == "shadow";

        if (picture.Descendants().FirstOrDefault(IsShadow) is not { } shadow)
        {
            return null;
        }

        // The copy has to be made before the shadow is taken out of the picture. It keeps the root
        // with its viewBox, so both parts line up, and the defs, to which the shadow may refer.
        var apart = new XDocument(picture);
        apart.Root!.Elements().Where(e => e.Name.LocalName != "defs" && !IsShadow(e)).Remove();
        shadow.Remove();
        return apart;
    }

    private SKPicture Read(XDocument picture) =>
        new SKSvg().FromSvg(picture.ToString(SaveOptions.DisableFormatting)) ?? throw new ContentException($"Picture \"{Name}\" can't be drawn.");

    /// <summary>
    /// "0 0 64 32" gives four numbers; a missing or blank attribute gives an empty array, and a
    /// word that is no number throws.
    /// </summary>
    private float[] Numbers(string attribute) =>
    [
        .. ((string?)_body.Root!.Attribute(attribute) ?? "").Split(' ', StringSplitOptions.RemoveEmptyEntries)
            .Select(n => float.Parse(n, CultureInfo.InvariantCulture)),
    ];
}
