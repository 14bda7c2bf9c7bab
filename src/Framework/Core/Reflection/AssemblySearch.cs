/*
 * Turns a search strategy into the assemblies to look through. Each call asks the runtime anew, so
 * AllLoaded leaves out whatever is loaded later.
 */
using System.Reflection;

namespace BrindleCove.Framework.Core.Reflection;

/// <summary>Which parts of the program are searched.</summary>
public enum AssemblySearchStrategy
{
    Entry = 0,
    /// <summary>
    /// The assembly that holds this provider, not that of its caller.
    /// </summary>
    Executing = 1,
    AllLoaded = 2,
}

public static class AssemblyProviderWithStrategy
{
    public static IReadOnlyList<Assembly> Get(AssemblySearchStrategy strategy) => strategy switch
    {
        AssemblySearchStrategy.Entry => [Assembly.GetEntryAssembly()!],
        AssemblySearchStrategy.Executing => [Assembly.GetExecutingAssembly()],
        AssemblySearchStrategy.AllLoaded => AppDomain.CurrentDomain.GetAssemblies(),
        _ => throw new NotSupportedException($"Not supported {nameof(AssemblySearchStrategy)}: {(int)strategy}"),
    };
}
