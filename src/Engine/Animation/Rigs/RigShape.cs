using System.Globalization;
using System.Numerics;
using System.Text.Json;

namespace BrindleCove.Engine.Animation.Rigs;

/// <summary>
/// How a figure is put together, read from a file such as
/// <c>{"pixelsPerUnit":90.51,
/// "joints":[{"name":"torso","at":[0,44]},{"name":"head","in":"torso","at":[-3,55]}],
/// "views":{"270":[{"joint":"head","at":[-4,55]},
/// {"joint":"head","slot":"head","sprite":"maren-left-head","order":9},
/// {"joint":"head","slot":"eyes","looks":{"neutral":"maren-left-eyes-neutral","happy":"maren-left-eyes-happy"},"order":10}]}}</c>.
/// A place counts from the joint above, y upwards. A row of a view without pictures only moves the joint in that view.
/// The joint "ground" is never mirrored: the sun doesn't turn with the figure, so its shadow doesn't either.
/// The pivots of the pictures lie on their joints; the first look of a slot is shown at first, a slot without one is empty.
/// </summary>
public sealed class RigShape
{
    /// <summary>The joint of its shadow.</summary>
    public const string Ground = "ground";

    internal readonly record struct JointShape(string Name, int Parent, Vector2 Place)
    {
        public bool IsMirrored => Name != Ground;
    }

    internal sealed record SlotShape(string Name, int Joint, int Order, IReadOnlyDictionary<string, string> Looks, string FirstLook);

    internal sealed record View(float Heading, Vector2[] Places, SlotShape[] Slots);

    private RigShape(JointShape[] joints, View[] views) => (Joints, Views) = (joints, views);

    /// <summary>Those above come before those below.</summary>
    internal JointShape[] Joints { get; }
    internal View[] Views { get; }

    public static RigShape Parse(string json)
    {
        using var document = JsonDocument.Parse(json);
        var file = document.RootElement;
        var unit = file.TryGetProperty("pixelsPerUnit", out var pixels) ? 1 / pixels.GetSingle() : 1;

        var joints = new List<JointShape>();
        foreach (var joint in file.GetProperty("joints").EnumerateArray())
        {
            var parent = Text(joint, "in") is { } name ? IndexOf(joints, name) : -1;
            joints.Add(new(Text(joint, "name")!, parent, PlaceOf(joint, unit) ?? default));
        }

        var views = file.GetProperty("views").EnumerateObject().Select(view => ReadView(view, joints, unit));
        return new([.. joints], [.. views]);
    }

    internal int IndexOf(string joint) => Array.FindIndex(Joints, known => known.Name == joint);

    internal bool HasSlot(string name) => Array.Exists(Views, view => Array.Exists(view.Slots, slot => slot.Name == name));

    private static View ReadView(JsonProperty view, List<JointShape> joints, float unit)
    {
        var places = joints.Select(joint => joint.Place).ToArray();
        var slots = new List<SlotShape>();
        foreach (var row in view.Value.EnumerateArray())
        {
            var joint = IndexOf(joints, Text(row, "joint")!);
            if (PlaceOf(row, unit) is { } place) places[joint] = place;
            if (Text(row, "slot") is { } slot) slots.Add(ReadSlot(slot, joint, row));
        }

        return new(float.Parse(view.Name, CultureInfo.InvariantCulture), places, [.. slots.OrderBy(slot => slot.Order)]);
    }

    private static SlotShape ReadSlot(string name, int joint, JsonElement row)
    {
        var looks = new Dictionary<string, string>();
        if (Text(row, "sprite") is { } only) looks.Add("", only);
        if (row.TryGetProperty("looks", out var several))
            foreach (var look in several.EnumerateObject()) looks.Add(look.Name, look.Value.GetString()!);
        return new(name, joint, row.TryGetProperty("order", out var order) ? order.GetInt32() : 0, looks,
            looks.Keys.FirstOrDefault() ?? "");
    }

    private static int IndexOf(List<JointShape> joints, string name)
    {
        var index = joints.FindIndex(joint => joint.Name == name);
        return index >= 0 ? index : throw new FormatException($"The figure has no joint \"{name}\" before this row");
    }

    private static string? Text(JsonElement element, string name) => element.TryGetProperty(name, out var text) ? text.GetString() : null;

    private static Vector2? PlaceOf(JsonElement element, float unit) =>
        element.TryGetProperty("at", out var at) ? new Vector2(at[0].GetSingle(), at[1].GetSingle()) * unit : null;
}
