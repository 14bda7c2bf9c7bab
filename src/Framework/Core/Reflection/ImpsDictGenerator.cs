using System.Reflection;

namespace BrindleCove.Framework.Core.Reflection;

/// <summary>Files objects under a type argument of the generic class they directly derive from. Others are left out.</summary>
public static class ImpsDictGenerator
{
    /// <exception cref="ArgumentException">Two objects have the same key.</exception>
    public static Dictionary<Type, T> ForGenericArgImplementers<T>(int keyedGenericArgIndex, IEnumerable<T> imps) where T : class
    {
        var byArgument = new Dictionary<Type, T>();
        foreach (var implementer in imps)
            if (KeyOf(implementer.GetType(), keyedGenericArgIndex) is { } key) byArgument.Add(key, implementer);
        return byArgument;
    }

    /// <summary>The same with a new object of each class that implements it. They need a constructor without arguments.</summary>
    /// <inheritdoc cref="ForGenericArgImplementers{T}(int, IEnumerable{T})"/>
    public static Dictionary<Type, T> ForGenericArgImplementers<T>(int keyedGenericArgIndex, IEnumerable<Assembly> assemblies)
        where T : class =>
        ForGenericArgImplementers(keyedGenericArgIndex, AssemblyImpsSearcher.Search<T>(assemblies, includeGenerics: true)
            .Where(type => KeyOf(type, keyedGenericArgIndex) != null).Select(type => (T)Activator.CreateInstance(type)!));

    public static Dictionary<Type, T> ForSingleGenericArgImplementers<T>(IEnumerable<T> imps) where T : class =>
        ForGenericArgImplementers(0, imps);

    /// <inheritdoc cref="ForGenericArgImplementers{T}(int, IEnumerable{Assembly})"/>
    public static Dictionary<Type, T> ForSingleGenericArgImplementers<T>(IEnumerable<Assembly> assemblies) where T : class =>
        ForGenericArgImplementers<T>(0, assemblies);

    private static Type? KeyOf(Type implementer, int keyedGenericArgIndex) =>
        implementer.BaseType?.GetGenericArguments().ElementAtOrDefault(keyedGenericArgIndex);
}
