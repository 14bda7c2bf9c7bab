using System.Globalization;
using BrindleCove.Framework.Backend.Clock;
using BrindleCove.Framework.Core.Files;
using BrindleCove.Framework.Core.Logging;

namespace BrindleCove.Framework.Data.Storage;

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
        try
        {
            var time = Timestamp.GetSystemLocalDateTime().ToString("yyyyMMdd-HHmmss", CultureInfo.InvariantCulture);
            var folder = Directory.CreateDirectory(JsonSupport.GetPersistentFilePath(Folder)).FullName;
            File.Move(JsonSupport.GetPersistentFilePath(path), Path.Combine(folder, $"{time}_{Path.GetFileName(path)}"), overwrite: true);
        }
        catch (IOException e)
        {
            LogManager.sendLogErrorEvent("Cannot set aside a damaged file", LogPriority.HIGH, nameof(DamagedFile), nameof(SetAside), e.GetExtra());
        }
    }
}
