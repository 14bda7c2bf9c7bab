using System.Diagnostics;

namespace BrindleCove.ContentTools.Build;

/// <summary>
/// Several programs may make bundles in the same folder. Whoever wants one that another program is making waits for that one only.
/// </summary>
internal static class BuildTurn
{
    private static readonly TimeSpan Patience = TimeSpan.FromMinutes(10);
    private static readonly TimeSpan SilentWait = TimeSpan.FromSeconds(5);
    private static readonly TimeSpan Pause = TimeSpan.FromMilliseconds(50);

    /// <param name="say">Hears what is waited for, if it takes long.</param>
    /// <returns>Ends the turn when it is disposed; so does the end of the program.</returns>
    /// <exception cref="IOException">Nothing can be written there, or nobody gave way for ten minutes.</exception>
    /// <exception cref="UnauthorizedAccessException">Nothing can be written there.</exception>
    public static IDisposable Take(ContentFolders folders, string bundle, Action<string> say)
    {
        var isTold = false;
        for (var wait = Stopwatch.StartNew(); wait.Elapsed < Patience;)
        {
            if (TryTake(folders, bundle) is { } turn) return turn;
            if (!isTold && wait.Elapsed > SilentWait)
            {
                say($"  {bundle}: another program is making it. Waiting for that...");
                isTold = true;
            }
#pragma warning disable RS0030 // no game runs on this thread that could stand still
            Thread.Sleep(Pause);
#pragma warning restore RS0030
        }

        throw new IOException($"Another program has been making \"{bundle}\" for {Patience.TotalMinutes} minutes.");
    }

    /// <returns>None while another program is making it.</returns>
    public static IDisposable? TryTake(ContentFolders folders, string bundle)
    {
        var turns = Directory.CreateDirectory(Path.TrimEndingDirectorySeparator(folders.Bundles) + ".turns");
        return FileLock.TryTake(Path.Combine(turns.FullName, bundle));
    }
}
