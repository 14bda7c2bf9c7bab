using System.Collections.Concurrent;
using System.Reflection;

namespace BrindleCove.Framework.Content.Bundles;

/// <summary>The class is what a table of the content becomes. The game waits for it at its start, and the checker reads it.</summary>
[AttributeUsage(AttributeTargets.Class)]
public class ContentTableAttribute(string name) : Attribute
{
    private static readonly ConcurrentDictionary<Type, string> Names = new();

    /// <summary>The name of the collection. Those of its files begin with it.</summary>
    public string Name { get; } = name;

    public static string NameOf(Type type) => Names.GetOrAdd(type, static type => type.GetCustomAttribute<ContentTableAttribute>()?.Name
        ?? throw new InvalidOperationException($"{type.Name} doesn't say which table of the content it is"));

    /// <summary>All tables that an assembly knows, each with its class.</summary>
    public static IEnumerable<(ContentTableAttribute Table, Type Class)> AllIn(Assembly assembly) =>
        from type in assembly.GetTypes()
        where type.IsDefined(typeof(ContentTableAttribute), inherit: false)
        select (type.GetCustomAttribute<ContentTableAttribute>()!, type);
}
