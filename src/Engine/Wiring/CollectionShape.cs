using System.Collections;

namespace BrindleCove.Engine.Wiring;

/// <summary>A list type that can be filled with all objects of one contract.</summary>
internal sealed class CollectionShape
{
    private static readonly HashSet<Type> Lists =
        [typeof(List<>), typeof(IList<>), typeof(IReadOnlyList<>), typeof(IEnumerable<>), typeof(ICollection<>), typeof(IReadOnlyCollection<>)];

    private readonly bool _isArray;

    private CollectionShape(Type element, bool isArray) => (Element, _isArray) = (element, isArray);

    public Type Element { get; }

    /// <summary>Null if the type is no list.</summary>
    public static CollectionShape? Of(Type type)
    {
        if (type.IsArray) return new(type.GetElementType()!, true);
        return type.IsGenericType && Lists.Contains(type.GetGenericTypeDefinition()) ? new(type.GenericTypeArguments[0], false) : null;
    }

    public object Make(List<object> items)
    {
        if (_isArray)
        {
            var array = Array.CreateInstance(Element, items.Count);
            for (var i = 0; i < items.Count; i++) array.SetValue(items[i], i);
            return array;
        }

        var list = (IList)Activator.CreateInstance(typeof(List<>).MakeGenericType(Element), items.Count)!;
        foreach (var item in items) list.Add(item);
        return list;
    }
}
