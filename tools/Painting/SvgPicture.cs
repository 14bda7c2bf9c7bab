using System.Globalization;
using System.Xml;
using System.Xml.Linq;
using SkiaSharp;
using Svg.Skia;

namespace BrindleCove.Painting;

/// <summary>A finished picture with what its root element says about its use.</summary>
public sealed class SvgPicture
{
    private readonly XDocument _body;
    private readonly XDocument? _shadow;

    private SvgPicture(string name, XDocument picture)
    {
        Name = name;
        _body = picture;
        var box = Numbers("viewBox");
        Box = box.Length == 4
            ? SKRect.Create(box[0], box[1], box[2], box[3])
            : throw new FormatException($"Picture \"{name}\" has no viewBox of four numbers.");
        Anchor = Numbers("data-anchor") is [var x, var y] ? new SKPoint(x, y) : null;
        Cells = Numbers("data-cells") is [var width, var height] ? new SKPoint(width, height) : null;
        Slice = Numbers("data-slice") is [var left, var top, var right, var bottom] ? new SKRect(left, top, right, bottom) : default;
        _shadow = TakeShadow(_body);
    }

    public string Name { get; }

    public SKRect Box { get; }

    /// <summary>The point that is placed on the map, in units of the picture.</summary>
    public SKPoint? Anchor { get; }

    /// <summary>Where it stands: the anchor, or else the middle of its lower edge.</summary>
    public SKPoint Foot => Anchor ?? new SKPoint(Box.MidX, Box.Bottom);

    /// <summary>How many cells the thing covers along x and y.</summary>
    public SKPoint? Cells { get; }

    /// <summary>The four borders of a nine-slice piece.</summary>
    public SKRect Slice { get; }

    public bool HasShadow => _shadow != null;

    /// <summary>A broken file ends it with a FormatException that names the file.</summary>
    public static SvgPicture Load(string file)
    {
        try
        {
            return new SvgPicture(Path.GetFileNameWithoutExtension(file), XDocument.Load(file));
        }
        catch (Exception mistake) when (mistake is XmlException or FormatException)
        {
            throw new FormatException($"{file}: {mistake.Message}", mistake);
        }
    }

    public static SvgPicture Parse(string name, string svg) => new(name, XDocument.Parse(svg));

    /// <summary>Everything but the shadow.</summary>
    public SKPicture Body() => Read(_body);

    /// <summary>The shadow alone: on the map all shadows lie under all things.</summary>
    public SKPicture Shadow() => Read(_shadow ?? throw new InvalidOperationException($"Picture \"{Name}\" has no shadow."));

    /// <summary>The groups of the top level in drawing order, without the shadow.</summary>
    public IEnumerable<XElement> Groups() => _body.Root!.Elements().Where(e => e.Name.LocalName == "g");

    public XElement? Find(string id) => _body.Descendants().FirstOrDefault(e => (string?)e.Attribute("id") == id);

    /// <summary>The groups that are drawn but not shown at first, as the water of a can.</summary>
    public IEnumerable<string> HiddenGroups() =>
        _body.Descendants().Where(e => (string?)e.Attribute("display") == "none").Select(e => (string?)e.Attribute("id")).OfType<string>();

    /// <summary>The picture with one of its hidden groups.</summary>
    public SKPicture BodyWith(string hiddenGroup)
    {
        var copy = new XDocument(_body);
        copy.Descendants().First(e => (string?)e.Attribute("id") == hiddenGroup).Attribute("display")!.Remove();
        return Read(copy);
    }

    /// <summary>Another element in the frame and with the colours of this picture.</summary>
    public SKPicture With(XElement only)
    {
        var frame = new XDocument(_body);
        frame.Root!.Elements().Where(e => e.Name.LocalName != "defs").Remove();
        frame.Root.Add(only);
        return Read(frame);
    }

    private static XDocument? TakeShadow(XDocument picture)
    {
        static bool IsShadow(XElement e) => (string?)e.Attribute("id") == "shadow";

        if (picture.Descendants().FirstOrDefault(IsShadow) is not { } shadow)
        {
            return null;
        }

        var apart = new XDocument(picture);
        apart.Root!.Elements().Where(e => e.Name.LocalName != "defs" && !IsShadow(e)).Remove();
        shadow.Remove();
        return apart;
    }

    private SKPicture Read(XDocument picture) =>
        new SKSvg()
            .FromSvg(picture.ToString(SaveOptions.DisableFormatting)) ?? throw new FormatException($"Picture \"{Name}\" can't be drawn.");

    private float[] Numbers(string attribute) =>
    [
        .. ((string?)_body.Root!.Attribute(attribute) ?? "").Split(' ', StringSplitOptions.RemoveEmptyEntries)
            .Select(n => float.Parse(n, CultureInfo.InvariantCulture)),
    ];
}
