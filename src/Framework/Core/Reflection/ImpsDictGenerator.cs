namespace BrindleCove.Framework.Core.Reflection;

/// <summary>Files objects under a type argument of the generic class they directly derive from. Others are left out.</summary>
public static class ImpsDictGenerator
{
    /// <exception cref="ArgumentException">Two objects have the same key.</exception>
    public static Dictionary<Type, T> ForGenericArgImplementers<T>(int keyedGenericArgIndex, IEnumerable<T> imps) where T : class
    {
        var byArgument = new Dictionary<Type, T>();
        foreach (var implementer in imps)
        {
            var arguments = implementer.GetType().BaseType?.GetGenericArguments() ?? [];
            if (keyedGenericArgIndex < arguments.Length) byArgument.Add(arguments[keyedGenericArgIndex], implementer);
        }
        return byArgument;
    }

    public static Dictionary<Type, T> ForSingleGenericArgImplementers<T>(IEnumerable<T> imps) where T : class =>
        ForGenericArgImplementers(0, imps);
}
