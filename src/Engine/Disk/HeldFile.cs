namespace BrindleCove.Engine.Disk;

/// <summary>Other programs look into our files, too: mostly a search for viruses or a backup, which is soon done.</summary>
internal static class HeldFile
{
    private const int MostTries = 10;
    private const int MillisecondsBetweenTries = 20;

    /// <summary>Tries until nobody holds the file any more, or for a fifth of a second.</summary>
    public static T Await<T>(Func<T> use, Predicate<Exception> isHeld)
    {
        for (var tries = 1; ; tries++)
        {
            try
            {
                return use();
            }
            catch (Exception e) when (tries < MostTries && isHeld(e))
            {
#pragma warning disable RS0030 // most files are written on a thread of their own, and a lost one is worse than a late frame
                Thread.Sleep(MillisecondsBetweenTries);
#pragma warning restore RS0030
            }
        }
    }
}
