using System.Reflection;

namespace BrindleCove.Framework.Core.Reflection;

/// <summary>Finds the classes that implement something, in the order of the assemblies.</summary>
public static class AssemblyImpsSearcher
{
    /// <summary>Never the base itself, and nothing abstract.</summary>
    public static List<Type> Search(Type baseType, IEnumerable<Assembly> assemblies, bool includeGenerics = false) =>
    [
        .. assemblies.SelectMany(assembly => assembly.GetTypes())
            .Where(type => type != baseType && IsImplementation(type, baseType) && (includeGenerics || !type.IsGenericType)),
    ];

    public static List<Type> Search<TBase>(IEnumerable<Assembly> assemblies, bool includeGenerics = false) =>
        Search(typeof(TBase), assemblies, includeGenerics);

    /// <summary>Those that also fit a generic type with given arguments. Here the base itself and generic classes count, too.</summary>
    public static List<Type> SearchByExtendedGeneric(
        Type baseType, Type genericBase, IEnumerable<Assembly> assemblies, bool includeSubClassGenericArgs = false) =>
    [
        .. assemblies.SelectMany(assembly => assembly.GetTypes())
            .Where(type => IsImplementation(type, baseType) && IsCompatibleGenericType(genericBase, type, includeSubClassGenericArgs)),
    ];

    /// <param name="includeSubClassGenericArgs">Arguments that derive from the given ones fit, too.</param>
    public static bool IsCompatibleGenericType(Type genericBase, Type type, bool includeSubClassGenericArgs) =>
        includeSubClassGenericArgs ? IsSubClassGenericArgs(genericBase, type) : type.IsAssignableTo(genericBase);

    public static bool IsSubClassGenericArgs(Type genericBase, Type type)
    {
        var definition = genericBase.GetGenericTypeDefinition();
        var implemented = type.GetInterfaces().FirstOrDefault(face => face.IsGenericType && face.GetGenericTypeDefinition() == definition);
        return implemented != null
            && implemented.GetGenericArguments().Zip(genericBase.GetGenericArguments()).All(pair => pair.First.IsAssignableTo(pair.Second));
    }

    private static bool IsImplementation(Type type, Type baseType) =>
        type.IsAssignableTo(baseType) && type is { IsClass: true, IsAbstract: false };
}
