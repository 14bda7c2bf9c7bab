using System.Globalization;
using System.Text.RegularExpressions;
using System.Xml.Linq;
using BrindleCove.ContentTools.Build;
using BrindleCove.Painting;
using SkiaSharp;

namespace BrindleCove.ContentTools.Figures;

/// <summary>
/// One side of a figure, taken apart. Each group of the top level is a part that turns about its circle "pivot-...". Groups in it
/// whose names differ only in their last word are looks of one slot: "eyes-happy", "hand-near-fist".
/// </summary>
internal sealed partial class FigureView
{
    /// <summary>Where a tool is gripped, and the part that holds it.</summary>
    public const string Hold = "hold-near";
    public const string HoldingArm = "arm-near-lower";

    private const string PivotPrefix = "pivot-";

    private readonly string _file;
    private readonly List<Slot> _slots = [];
    private readonly List<Joint> _joints = [];

    public FigureView(string file)
    {
        (_file, Picture) = (file, SvgPicture.Load(file));
        Foot = Picture.Anchor ?? throw new ContentException($"{file}: the picture has no data-anchor.");
        foreach (var part in Picture.Groups())
        {
            TakeApart(part);
        }

        if (FindCircle(Hold) is { } hold)
        {
            _joints.Add(new Joint(Hold, HoldingArm, hold));
        }

        _joints.ForEach(CheckCarriers);
    }

    /// <summary>In one piece.</summary>
    public SvgPicture Picture { get; }

    /// <summary>Where the figure stands.</summary>
    public SKPoint Foot { get; }

    public IReadOnlyList<Joint> Joints => _joints;

    /// <summary>In drawing order.</summary>
    public IReadOnlyList<Slot> Slots => _slots;

    public SKPoint PivotOf(string joint) => _joints.Find(j => j.Name == joint)?.Pivot ?? Foot;

    private void TakeApart(XElement part)
    {
        var name = (string?)part.Attribute("id") ?? throw new ContentException($"{_file}: a part has no id.");
        _joints.Add(new Joint(name, (string?)part.Attribute("data-parent"), FindCircle(PivotPrefix + name) ?? Foot));
        CheckPivots(part);

        var layers = part.Elements().Where(IsDrawn).ToList();
        for (var i = 0; i < layers.Count;)
        {
            var slot = SlotOf(layers[i]);
            var run = layers.Skip(i).TakeWhile(e => SlotOf(e) == slot).ToList();
            i += run.Count;
            AddSlot(name, slot, run);
        }
    }

    /// <summary>A part whose pivot is misspelt would turn about the foot.</summary>
    private void CheckPivots(XElement part)
    {
        var pivots = part.Descendants().Select(e => (string?)e.Attribute("id") ?? "")
            .Where(id => id.StartsWith(PivotPrefix, StringComparison.Ordinal));
        if (pivots.FirstOrDefault(pivot => Picture.Find(pivot[PivotPrefix.Length..]) == null) is { } lost)
        {
            throw new ContentException($"{_file}: circle \"{lost}\" belongs to a part that isn't there.");
        }
    }

    /// <summary>The game can't put a figure together if a part hangs on a missing one, or on itself.</summary>
    private void CheckCarriers(Joint joint)
    {
        var passed = new HashSet<string>();
        for (var part = joint; part.Parent is { } carrier;)
        {
            if (!passed.Add(part.Name))
            {
                throw new ContentException($"{_file}: part \"{part.Name}\" carries itself, perhaps by way of others.");
            }

            part = _joints.Find(j => j.Name == carrier)
                ?? throw new ContentException($"{_file}: part \"{part.Name}\" hangs on \"{carrier}\", and there is no such part.");
        }
    }

    private void AddSlot(string joint, string? slot, List<XElement> elements)
    {
        if (slot == null)
        {
            var count = _slots.Count(s => s.Joint == joint && s.Looks.ContainsKey(""));
            _slots.Add(new Slot(count == 0 ? joint : $"{joint}-{count + 1}", joint, new() { [""] = Draw(elements) }));
            return;
        }

        // "eyes" holds its looks, the three hands stand side by side.
        var looks = elements is [var holder] && NameOf(holder) == slot ? TakeLooks(holder) : elements;
        _slots.Add(new Slot(slot, joint, looks.ToDictionary(look => NameOf(look)![(slot.Length + 1)..], look => Draw([look]))));
    }

    private List<XElement> TakeLooks(XElement holder)
    {
        var looks = LooksIn(holder).ToList();
        return holder.Elements().Count(IsDrawn) == looks.Count
            ? looks
            : throw new ContentException($"{_file}: group \"{NameOf(holder)}\" has more in it than its looks, and nobody would see that.");
    }

    /// <summary>None for what always looks the same.</summary>
    private static string? SlotOf(XElement element)
    {
        if (NameOf(element) is not { } name)
        {
            return null;
        }

        if (LooksIn(element).Any())
        {
            return name;
        }

        return LastWord().IsMatch(name) ? LastWord().Replace(name, "") : null;
    }

    private static IEnumerable<XElement> LooksIn(XElement holder) =>
        holder.Elements().Where(e => NameOf(e)?.StartsWith(NameOf(holder) + "-", StringComparison.Ordinal) == true);

    /// <summary>None for what isn't a group, or has no name.</summary>
    private static string? NameOf(XElement element) => element.Name.LocalName == "g" ? (string?)element.Attribute("id") : null;

    /// <summary>Circles with a name only mark a point.</summary>
    private static bool IsDrawn(XElement element) => element.Name.LocalName != "circle" || element.Attribute("id") == null;

    /// <summary>Alone, but as the groups around them want it: these may move or colour what they hold.</summary>
    private SKPicture Draw(List<XElement> elements)
    {
        var group = elements[0].Parent!;
        var copy = new XElement(group.Name, group.Attributes(), elements);
        copy.Elements().Attributes("display").Remove();
        foreach (var around in group.Ancestors().SkipLast(1)) // the last one is the whole picture
        {
            copy = new XElement(around.Name, around.Attributes(), copy);
        }

        return Picture.With(copy);
    }

    private SKPoint? FindCircle(string id) =>
        Picture.Find(id) is { } circle ? new SKPoint(Number(circle, "cx"), Number(circle, "cy")) : null;

    private float Number(XElement circle, string name) =>
        float.TryParse((string?)circle.Attribute(name), NumberStyles.Float, CultureInfo.InvariantCulture, out var number)
            ? number
            : throw new ContentException(
                $"{_file}: circle \"{(string?)circle.Attribute("id")}\" needs a number with a point as its \"{name}\".");

    [GeneratedRegex("-[a-z]+$")]
    private static partial Regex LastWord();

    public sealed record Joint(string Name, string? Parent, SKPoint Pivot);

    /// <param name="Looks">By name; a slot that never changes has one without a name.</param>
    public sealed record Slot(string Name, string Joint, Dictionary<string, SKPicture> Looks);
}
