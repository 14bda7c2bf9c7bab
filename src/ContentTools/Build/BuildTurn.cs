namespace BrindleCove.ContentTools.Build;

/// <summary>
/// Several programs may make bundles in the same folder. Whoever wants one that another program is making waits for that one only.
/// </summary>
internal static class BuildTurn
{
    private static readonly TimeSpan Patience = TimeSpan.FromMinutes(10);
    private static readonly TimeSpan Pause = TimeSpan.FromMilliseconds(50);

    /// <returns>Ends the turn when it is disposed; so does the end of the program.</returns>
    /// <exception cref="IOException">Nobody gave way for ten minutes.</exception>
    public static IDisposable Take(ContentFolders folders, string bundle)
    {
        for (var end = DateTime.UtcNow + Patience; ;)
        {
            try
            {
                return Open(folders, bundle);
            }
            catch (IOException) when (DateTime.UtcNow < end)
            {
#pragma warning disable RS0030 // no game runs on this thread that could stand still
                Thread.Sleep(Pause);
#pragma warning restore RS0030
            }
        }
    }

    /// <returns>None while another program is making it.</returns>
    public static IDisposable? TryTake(ContentFolders folders, string bundle)
    {
        try
        {
            return Open(folders, bundle);
        }
        catch (IOException)
        {
            return null;
        }
    }

    private static FileStream Open(ContentFolders folders, string bundle)
    {
        var turns = Directory.CreateDirectory(Path.TrimEndingDirectorySeparator(folders.Bundles) + ".turns");
        return new(Path.Combine(turns.FullName, bundle), FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
    }
}
