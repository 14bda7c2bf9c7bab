using System.Reflection;
using System.Runtime.Loader;

namespace BrindleCove.Desktop;

/// <summary>
/// The tools of those who work on the game. They are there only where the program was built beside the sources of its content; who may
/// use them, the backend decides, unless the build opens them to everybody.
/// </summary>
public static class MakersTools
{
    private static readonly string Library = Path.Combine(AppContext.BaseDirectory, "BrindleCove.Tools.dll");

    public static bool AreHere => ContentFolder.FindSources() != null && File.Exists(Library);

    /// <summary>All that somebody has begun to draw.</summary>
    public static IReadOnlyList<string> Islands =>
        ContentFolder.FindSources() is { } sources && Path.Combine(sources, "maps") is var maps && Directory.Exists(maps)
        ? [.. Directory.EnumerateDirectories(maps).Select(folder => Path.GetFileName(folder)).Order(StringComparer.Ordinal)]
        : [];

    public static Assembly? Load() => AreHere ? AssemblyLoadContext.Default.LoadFromAssemblyPath(Library) : null;
}
