/*
 * Container.Find asks Of whether a contract is a list; if no binding fits the contract itself, it
 * gathers the objects of Element and lets Make put them into a fresh collection.
 */
using System.Collections;
using System.Collections.Concurrent;

namespace BrindleCove.Engine.Wiring;

/// <summary>A list type that can be filled with all objects of one contract.</summary>
internal sealed class CollectionShape
{
    /// <summary>
    /// A List&lt;T&gt; can be assigned to each of these, so Make needs only one kind of object for
    /// them.
    /// </summary>
    private static readonly HashSet<Type> Lists =
        [typeof(List<>), typeof(IList<>), typeof(IReadOnlyList<>), typeof(IEnumerable<>), typeof(ICollection<>),
            typeof(IReadOnlyCollection<>)];

    /// <summary>
    /// Keeps the null of a type that is no list, too, so its test isn't repeated.
    /// </summary>
    private static readonly ConcurrentDictionary<Type, CollectionShape?> Known = new();

    private readonly bool _isArray;
    private readonly Type _list;

    private CollectionShape(Type element, bool isArray) =>
        (Element, _isArray, _list) = (element, isArray, typeof(List<>).MakeGenericType(element));

    public Type Element { get; }

    /// <summary>Null if the type is no list.</summary>
    public static CollectionShape? Of(Type type) => Known.GetOrAdd(type, static type =>
    {
        if (type.IsArray) return new(type.GetElementType()!, true);
        // IReadOnlyList<ITickable> gives the element ITickable; HashSet<ITickable> gives null.
        return type.IsGenericType && Lists.Contains(type.GetGenericTypeDefinition()) ? new(type.GenericTypeArguments[0], false) : null;
    });

    public object Make(List<object> items)
    {
        if (_isArray)
        {
            // Typed by Element, as an object[] couldn't be cast to ITickable[].
            var array = Array.CreateInstance(Element, items.Count);
            for (var i = 0; i < items.Count; i++) array.SetValue(items[i], i);
            return array;
        }

        var list = (IList)Activator.CreateInstance(_list)!;
        foreach (var item in items) list.Add(item);
        return list;
    }
}
