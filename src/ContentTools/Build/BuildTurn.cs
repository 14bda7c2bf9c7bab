namespace BrindleCove.ContentTools.Build;

/// <summary>Several programs may make bundles in the same folder. Each waits until the others have finished theirs.</summary>
internal static class BuildTurn
{
    private static readonly TimeSpan Patience = TimeSpan.FromMinutes(10);
    private static readonly TimeSpan Pause = TimeSpan.FromMilliseconds(50);

    /// <returns>Ends the turn when it is disposed; so does the end of the program.</returns>
    /// <exception cref="IOException">Nobody gave way for ten minutes.</exception>
    public static IDisposable Take(ContentFolders folders)
    {
        Directory.CreateDirectory(folders.Bundles);
        var file = Path.TrimEndingDirectorySeparator(folders.Bundles) + ".turn";
        for (var end = DateTime.UtcNow + Patience; ;)
        {
            try
            {
                return new FileStream(file, FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
            }
            catch (IOException) when (DateTime.UtcNow < end)
            {
#pragma warning disable RS0030 // no game runs on this thread that could stand still
                Thread.Sleep(Pause);
#pragma warning restore RS0030
            }
        }
    }
}
