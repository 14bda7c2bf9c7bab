using System.Text.Json;
using BrindleCove.Framework.Core.Files;

namespace BrindleCove.Framework.Data.Saving;

/// <summary>
/// The copies of one player's save on this device: the file, the same text in the preferences, and the file as it was
/// one write earlier.
/// </summary>
internal sealed class SaveCopies(string appUserId)
{
    public const string PrefIsSavedBefore = "Pelko.LocalStorage.IsSaved";
    public const string PrefSaveKey = "Pelko.LocalStorage.PlayerSave";

    private const string SaveDirectory = "PelkoSave/";
    private const string BackupDirectory = "LastSession/";

    private readonly string _prefFormerUser = "Pelko.LocalStorage.FormerUser:" + appUserId;
    private readonly List<(string Path, bool IsSave, bool IsHeld)> _unread = [];
    private readonly HashSet<string> _toldUnread = []; // they are looked at again and again, and logged once
    private FormerFile? _backup;

    public string AppUserId => appUserId;

    /// <summary>One of them is there and couldn't be opened, mostly because another program held it. A moment later it may do.</summary>
    public bool IsAnyUnread => _unread.Count > 0;

    /// <summary>The save itself is among them, and may be newer than what was found.</summary>
    public bool IsSaveUnread => _unread.Exists(file => file.IsSave);

    /// <summary>Another program holds one of them, and will let go of it some time.</summary>
    public bool IsAnyHeld => _unread.Exists(file => file.IsHeld);

    public string FilePath { get; } = $"{SaveDirectory}{PlayerFile.NameOf(appUserId)}_data.json";
    public string BackupPath { get; } = $"{BackupDirectory}Backup_{PlayerFile.NameOf(appUserId)}_data.json";

    /// <summary>What lies at <see cref="BackupPath"/>.</summary>
    public FormerFile Backup => _backup ??= new(JsonSupport.GetPersistentFilePath(BackupPath));

    /// <summary>Those from before the player got this id, until a start can do without them.</summary>
    private SaveCopies? Former => Preferences.Has(_prefFormerUser) ? field ??= new(Preferences.GetText(_prefFormerUser)) : null;

    /// <summary>
    /// The newest copy that can be read, none if there is none. It bears the player's former id if nothing could be written since.
    /// </summary>
    public SaveCopy? Read()
    {
        var former = Former;
        _unread.Clear();
        former?._unread.Clear();

        // Under a new id perhaps nothing was written yet.
        if (IsExpected && former == null && !Files.Exists(FilePath)) LogMissing();
        var copy = ReadNewest() ?? former?.ReadNewest();
        if (former != null) _unread.AddRange(former._unread);
        return copy;
    }

    /// <summary>For somebody who doesn't play just now: the preferences hold the save of who does.</summary>
    public PelkoDataModel? ReadFiles() => (ReadFile() ?? ReadBackup())?.Document;

    /// <summary>Whoever plays here now has written something once, even if it was deleted later.</summary>
    public static bool IsAnyKnown => Preferences.Has(PrefIsSavedBefore);

    /// <summary>Whoever plays here now has a save, unless something has happened to it.</summary>
    public static bool IsExpected => Preferences.GetInt(PrefIsSavedBefore) == 1;

    /// <summary>Somebody else goes on here, perhaps for the first time. The files stay.</summary>
    public static void BeginForOther()
    {
        Preferences.Delete(PrefSaveKey);
        Preferences.Delete(PrefIsSavedBefore);
    }

    /// <summary>Says, before the first file is written, that it counts from now on.</summary>
    public static void ExpectFile()
    {
        if (IsExpected) return;
        Preferences.Set(PrefIsSavedBefore, 1);
        Preferences.Flush();
    }

    public static void KeepInPreferences(string text)
    {
        Preferences.Set(PrefSaveKey, text);
        Preferences.FlushLater();
    }

    /// <summary>The preferences must take this to the disk together with the new id.</summary>
    public void NoteFormer(string formerId) => Preferences.Set(_prefFormerUser, formerId);

    /// <summary>Nothing happens while a start could still need them.</summary>
    public void DeleteFormer()
    {
        if (Former is not { } former || !Files.Exists(FilePath)) return;
        Preferences.Flush();
        if (!Preferences.AreWritten) return; // by what the disk says, the player may still have the former id
        if (former.TryDeleteFiles()) Preferences.Delete(_prefFormerUser);
    }

    /// <summary>What the disk didn't give back, in spite of all patience. Nothing that is written now must replace it.</summary>
    public void SetUnreadableAside()
    {
        foreach (var file in _unread.Where(file => !file.IsHeld)) DamagedFile.SetAside(file.Path);
    }

    public void Delete()
    {
        DeleteFiles();
        Former?.DeleteFiles();
        Preferences.Delete(_prefFormerUser);
        Preferences.Delete(PrefSaveKey);
        Preferences.Set(PrefIsSavedBefore, 0);
        Preferences.Flush();
    }

    /// <summary>False if another program holds one of them: the next save tries again.</summary>
    private bool TryDeleteFiles()
    {
        try
        {
            DeleteFiles();
            return true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            return false;
        }
    }

    private void DeleteFiles()
    {
        Files.Delete(FilePath);
        Files.Delete(BackupPath);
    }

    /// <summary>
    /// A file that was put back mustn't hide what was written after it; of copies that don't go on from each other the file counts.
    /// </summary>
    private SaveCopy? ReadNewest()
    {
        // 0 is what remains of a deleted save. Nothing is noted if the preferences were lost or another player was here: the file counts.
        var file = Preferences.GetInt(PrefIsSavedBefore, 1) == 1 ? ReadFile() : null;
        var best = file;
        if (best == null || IsNewer(Preferences.GetText(PrefSaveKey), best)) best = ReadPreference() ?? best;
        if (best == null || IsNewer(ReadText(BackupPath), best)) best = ReadBackup() ?? best;
        if (file != null && file != best) DamagedFile.SetAside(FilePath); // or the next write would make it the backup
        return best;
    }

    /// <summary>None if there is no such file, or nobody can read it. One that another program holds may still be read later.</summary>
    private string? ReadText(string path)
    {
        try
        {
            return Files.ReadText(path);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            if (_toldUnread.Add(path)) LogError("A copy of the save can't be opened", "LoadSave", e.GetExtra());
            _unread.Add((path, path == FilePath, FileLock.IsHeld(e)));
            return null;
        }
    }

    private static bool IsNewer(string? text, SaveCopy than) =>
        SaveHead.Read(text) is { } point && point.Line == than.Document.SaveLine && point.Number > than.Document.SaveNumber;

    private SaveCopy? ReadFile() =>
        ReadText(FilePath) is { } text ? Parse(text, FilePath, "Empty file validation failed.", "LoadSave") : null;

    private SaveCopy? ReadPreference()
    {
        if (!Preferences.Has(PrefSaveKey)) return null;
        var copy = Parse(
            Preferences.GetText(PrefSaveKey), null, "LoadPlayerPrefSave Empty file validation failed.", "LoadPlayerPrefSave",
            isOwnerNeeded: true);
        if (copy != null) Log("Data Loaded From LoadPlayerPrefSave", "LoadPlayerPrefSave");
        return copy;
    }

    private SaveCopy? ReadBackup()
    {
        var text = ReadText(BackupPath);
        if (text == null) return null;
        var copy = Parse(text, BackupPath, "LoadBackupV2 Empty file validation failed.", "LoadBackupV2");
        if (copy == null) return null;
        Log("Data Loaded From LoadBackupV2", "LoadBackupV2");
        return copy with { IsBackup = true };
    }

    private SaveCopy? Parse(string text, string? path, string emptyMessage, string source, bool isOwnerNeeded = false)
    {
        if (string.IsNullOrWhiteSpace(text))
        {
            LogError(emptyMessage, source, new() { ["savedString"] = text });
            if (path != null) DamagedFile.SetAside(path);
            return null;
        }

        try
        {
            var document = ParseDocument(text);
            if (document.AppUserId == appUserId || (document.AppUserId == null && !isOwnerNeeded)) return new(document, text);
            LogManager.sendLogErrorEvent(
                "Loaded data not matching with current user.", LogPriority.LOW, nameof(LocalDataStorage), source,
                new Dictionary<string, object?> { ["currentUser"] = appUserId, ["loadedUser"] = document.AppUserId });
        }
        catch (Exception e)
        {
            LogManager.sendLogErrorEvent("Json parse failed.", LogPriority.LOW, nameof(LocalDataStorage), source, e.GetExtra());
        }
        if (path != null) DamagedFile.SetAside(path);
        return null;
    }

    private static PelkoDataModel ParseDocument(string text)
    {
        // Whoever writes one in plain text does it by hand.
        var isPlain = JsonSupport.Validate(text);
        var plain = isPlain ? text : JsonSupport.Decrypt(text);
        if (!isPlain && !SaveSum.IsWhole(plain)) throw new JsonException("The save was changed after it was written");
        using var json = JsonDocument.Parse(plain);
        // Other JSON would read as a save in which every record is empty, and hide the better copies.
        if (json.RootElement.ValueKind != JsonValueKind.Object || !json.RootElement.TryGetProperty(nameof(PelkoDataModel.Common), out _))
            throw new JsonException("Not a save");
        var document = json.RootElement.Deserialize<PelkoDataModel>(SaveJson.Options)!;
        document.Parse();
        return document;
    }

    private void LogMissing() => LogError(
        "Cannot found save file.", "LoadSave",
        new()
        {
            ["files"] = Files.Exists(SaveDirectory) ? Files.List(SaveDirectory).ToList() : [$"{SaveDirectory} is not exist"],
            ["persistentPath"] = Files.DataFolder,
        });

    private static void Log(string message, string source) =>
        LogManager.sendLogWarningEvent(message, LogPriority.HIGH, nameof(LocalDataStorage), source);

    private static void LogError(string message, string source, Dictionary<string, object?> extra) =>
        LogManager.sendLogErrorEvent(message, LogPriority.HIGH, nameof(LocalDataStorage), source, extra);
}

/// <summary>A copy that can be read.</summary>
/// <param name="Document">What it says.</param>
/// <param name="Text">As it lies on the disk.</param>
/// <param name="IsBackup">What was written after it is gone.</param>
internal sealed record SaveCopy(PelkoDataModel Document, string Text, bool IsBackup = false);
