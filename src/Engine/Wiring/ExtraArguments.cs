namespace BrindleCove.Engine.Wiring;

/// <summary>Values given by hand for one object. Each is used once, by the first place of its type.</summary>
internal sealed class ExtraArguments(IReadOnlyList<object> values)
{
    public static readonly ExtraArguments None = new([]);

    private readonly List<object>? _left = values.Count == 0 ? null : [.. values];

    public object? Take(Type type)
    {
        var place = _left?.FindIndex(type.IsInstanceOfType) ?? -1;
        if (place < 0) return null;
        var taken = _left![place];
        _left.RemoveAt(place);
        return taken;
    }
}
