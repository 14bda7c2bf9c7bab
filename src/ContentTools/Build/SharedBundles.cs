namespace BrindleCove.ContentTools.Build;

/// <summary>
/// Whoever works in several copies of the repository names a folder in "COVE_SHARED_BUNDLES". What one of them has made then needn't be
/// made by the others.
/// </summary>
internal static class SharedBundles
{
    private static readonly string? Folder = Environment.GetEnvironmentVariable("COVE_SHARED_BUNDLES");

    public static bool TryTake(string name, string target)
    {
        if (Folder == null || !Directory.Exists(Path.Combine(Folder, name))) return false;
        Copy(Path.Combine(Folder, name), target);
        return true;
    }

    public static void Give(string name, string source)
    {
        if (Folder == null) return;
        var unfinished = Path.Combine(Folder, Guid.NewGuid().ToString("N"));
        Copy(source, unfinished);
        try
        {
            Directory.Move(unfinished, Path.Combine(Folder, name));
        }
        catch (IOException)
        {
            Directory.Delete(unfinished, recursive: true); // another copy was faster
        }
    }

    private static void Copy(string source, string target)
    {
        foreach (var file in Directory.GetFiles(source, "*", SearchOption.AllDirectories))
        {
            var copy = Path.Combine(target, Path.GetRelativePath(source, file));
            Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
            File.Copy(file, copy, overwrite: true);
        }
    }
}
