using BrindleCove.Framework.Backend.Clock;
using BrindleCove.Framework.Backend.Logs;
using BrindleCove.Framework.Content.Bundles.Downloads;
using BrindleCove.Framework.Core.Device;
using BrindleCove.Framework.Core.Files;
using BrindleCove.Framework.Core.Logging.Persistent;
using BrindleCove.Framework.Data.Saving;
using BrindleCove.Framework.Ui.Sounds;

namespace BrindleCove.Framework.Backend.Users;

/// <summary>What this device keeps of everybody who has played here.</summary>
public static class StoredPlayer
{
    /// <summary>The same for whoever plays here. Without the secrets nobody's save could be read.</summary>
    private static readonly string[] SharedPreferences =
    [
        InstallationSecrets.PreferenceKey, PlayerIdentity.DeviceIdKey, VelSystemInfoHelper.InstallDateKey, ServerClock.LastKnownKey,
        SoundManager.SoundVolumeKey, SoundManager.MusicVolumeKey,
    ];

    private static readonly string[] SharedPlaces =
        [Files.LockFile, Files.MarkFile, InstallationSecrets.FileName, UserProtectionHelper.FileName, BundleCache.Folder, .. Preferences.Places];

    /// <summary>
    /// Deletes everything in the data folder, and nothing beside it. What can't be deleted stays behind, and so does what says that a
    /// game runs here. The preferences come last: until then they say that somebody is to be forgotten, should the game be killed.
    /// </summary>
    public static void Wipe()
    {
        Delete(Directory.EnumerateFileSystemEntries(Files.DataFolder).OrderBy(path => Preferences.Places.Contains(Path.GetFileName(path))),
            path => path is Files.LockFile or Files.MarkFile);
        BundleStore.ForgetPlaces(); // fetched content went with the rest
    }

    /// <summary>
    /// Deletes whoever plays here, and all that nobody else needs. Others who have a page in the harbour book will come back, and find
    /// everything of theirs.
    /// </summary>
    internal static void Forget()
    {
        var identity = Preferences.GetText(PlayerIdentity.UniqueIdKey);
        var playerId = KnownPlayers.Find(KnownPlayers.MarkOf(identity))?.PlayerId ?? Preferences.GetText(PlayerIdentity.PlayerIdKey);
        var others = KnownPlayers.All
            .Where(player => player.HasPage && player.UniqueId != identity && player.PlayerId != playerId).ToList();
        if (others.Count == 0)
        {
            Preferences.DeleteAll();
            Wipe();
            return;
        }

        // Here, too, the preferences come last.
        Delete(Directory.EnumerateFiles(Files.DataFolder, "*", SearchOption.AllDirectories), path =>
            SharedPlaces.Contains(path.Split(Path.DirectorySeparatorChar)[0]) || IsOfAny(others, Path.GetFileName(path))
                || IsUnsentLogWithout(playerId, path));
        KnownPlayers.KeepOnly(others);
        foreach (var key in Preferences.All().Keys.Where(key => !SharedPreferences.Contains(key) && !IsOfAny(others, key)).ToList())
            Preferences.Delete(key);
        Preferences.Flush();
    }

    /// <param name="paths">In full.</param>
    /// <param name="isKept">Gets them as they are below the data folder.</param>
    private static void Delete(IEnumerable<string> paths, Func<string, bool> isKept)
    {
        // Whatever is still on its way to the disk mustn't bring the player back.
        PersistentLogger.Forget();
        DiskQueue.Current.Finish();
        foreach (var path in paths.ToList())
        {
            try
            {
                if (!isKept(Path.GetRelativePath(Files.DataFolder, path))) Files.Delete(path);
            }
            catch (Exception e) when (e is IOException or UnauthorizedAccessException)
            {
                App.Log(e, "forgetting a deleted player");
            }
        }
    }

    /// <summary>Files and preferences of a player bear their id, or the mark of their identity.</summary>
    private static bool IsOfAny(List<KnownPlayer> players, string name) => players.Exists(player =>
        name.EndsWith('@' + KnownPlayers.MarkOf(player.UniqueId), StringComparison.Ordinal)
            || Names(name, PlayerFile.NameOf(player.PlayerId)));

    /// <summary>Other ids may end in the same way.</summary>
    private static bool Names(string text, string playerId) =>
        text.IndexOf(playerId, StringComparison.Ordinal) is >= 0 and var at && (at == 0 || !char.IsAsciiDigit(text[at - 1]));

    /// <summary>Records on their way to the backend say whose they are. The game's own log doesn't, so it goes as a whole.</summary>
    private static bool IsUnsentLogWithout(string playerId, string path) => Path.GetDirectoryName(path) == LogFiles.XmlPath
        && !JsonSupport.Serialize(LogFiles.Read(Path.GetFileName(path))).Contains(playerId.Split('.')[0], StringComparison.Ordinal);
}
