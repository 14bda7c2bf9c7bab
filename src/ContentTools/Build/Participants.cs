namespace BrindleCove.ContentTools.Build;

/// <summary>Lets classes take part in something by implementing it. Each needs a constructor without parameters.</summary>
internal static class Participants
{
    /// <summary>One of each, in the order of their names.</summary>
    public static List<T> Of<T>() =>
    [
        .. typeof(T).Assembly.GetTypes().Where(type => type.IsClass && !type.IsAbstract && type.IsAssignableTo(typeof(T)))
            .OrderBy(type => type.FullName, StringComparer.Ordinal).Select(type => (T)Activator.CreateInstance(type)!),
    ];
}
