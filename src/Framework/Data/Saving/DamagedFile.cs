using System.Globalization;
using BrindleCove.Framework.Backend.Clock;

namespace BrindleCove.Framework.Data.Saving;

/// <summary>Keeps files that can't be read for whoever wants to rescue something from them.</summary>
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
        Keep(path, time, (from, to) => File.Move(from, to, overwrite: true));
    }

    /// <summary>Copies a file that is whole but may soon be replaced. Of these only the last one is kept.</summary>
    public static void KeepCopy(string path) => Keep(path, "last", (from, to) => File.Copy(from, to, overwrite: true));

    private static void Keep(string path, string prefix, Action<string, string> bring)
    {
        try
        {
            var folder = Directory.CreateDirectory(Files.FullPath(Folder)).FullName;
            bring(Files.FullPath(path), Path.Combine(folder, $"{prefix}_{Path.GetFileName(path)}"));
        }
        catch (IOException e)
        {
            LogManager.sendLogErrorEvent(
                "Cannot set aside a damaged file", LogPriority.HIGH, nameof(DamagedFile), nameof(Keep), e.GetExtra());
        }
    }
}
