using System.Globalization;
using BrindleCove.Framework.Backend.Clock;

namespace BrindleCove.Framework.Data.Saving;

/// <summary>Keeps files that aren't used, or soon won't be, for whoever wants to rescue something from them.</summary>
public static class DamagedFile
{
    private const string Folder = "Damaged/";

    /// <summary>
    /// Moves the file out of the way, so that the next write neither replaces it nor makes it the backup. Moving takes no
    /// room on a full disk.
    /// </summary>
    /// <param name="path">Below the data folder.</param>
    public static void SetAside(string path)
    {
        var time = Timestamp.GetSystemLocalDateTime().ToString("yyyyMMdd-HHmmss", CultureInfo.InvariantCulture);
        Keep(path, time, place => File.Move(Files.FullPath(path), place, overwrite: true));
    }

    /// <summary>Keeps what is whole but may soon be replaced. Of these only the last one is kept.</summary>
    /// <param name="path">The file that it is for.</param>
    /// <param name="text">What stood in it, or in another copy of it.</param>
    public static void KeepCopy(string path, string text) => Keep(path, "last", place => AtomicFile.Write(place, text));

    private static void Keep(string path, string prefix, Action<string> bringTo)
    {
        try
        {
            var folder = Directory.CreateDirectory(Files.FullPath(Folder)).FullName;
            bringTo(Path.Combine(folder, $"{prefix}_{Path.GetFileName(path)}"));
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            LogManager.sendLogErrorEvent(
                "Cannot set a file aside", LogPriority.HIGH, nameof(DamagedFile), nameof(Keep), e.GetExtra());
        }
    }
}
