using System.Diagnostics;

namespace BrindleCove.Tools.Designer.Making;

/// <summary>The content tools. The programs of a checkout are built side by side.</summary>
internal static class ContentProgram
{
    /// <returns>What starts them, with their output to be read. None: they aren't built.</returns>
    public static ProcessStartInfo? With(params string[] arguments)
    {
        var here = new DirectoryInfo(Path.TrimEndingDirectorySeparator(AppContext.BaseDirectory));
        if (here.Parent?.Parent is not { } all) return null;
        var file = Path.Combine(all.FullName, "ContentTools", here.Name, "BrindleCove.ContentTools.dll");
        if (!File.Exists(file)) return null;
        var start = new ProcessStartInfo("dotnet") { RedirectStandardInput = true, RedirectStandardOutput = true, UseShellExecute = false };
        foreach (var argument in (string[])["exec", file, .. arguments]) start.ArgumentList.Add(argument);
        return start;
    }
}
