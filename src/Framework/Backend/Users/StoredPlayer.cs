namespace BrindleCove.Framework.Backend.Users;

/// <summary>What this device keeps of everybody who has played here.</summary>
public static class StoredPlayer
{
    /// <summary>
    /// Deletes everything in the data folder, and nothing beside it. What can't be deleted stays behind, and so does the lock that keeps
    /// a second game away.
    /// </summary>
    public static void Wipe()
    {
        DiskQueue.Current.Finish(); // whatever is still on its way to the disk mustn't bring the player back
        foreach (var path in Directory.EnumerateFileSystemEntries(Files.DataFolder).ToList())
        {
            if (Path.GetFileName(path) == Files.LockFile) continue;
            try
            {
                Files.Delete(path);
            }
            catch (Exception e) when (e is IOException or UnauthorizedAccessException)
            {
                App.Log(e, "forgetting a deleted player");
            }
        }
    }
}
