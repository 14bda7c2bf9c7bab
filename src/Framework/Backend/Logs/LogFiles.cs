using System.Globalization;
using BrindleCove.Framework.Backend.Clock;
using BrindleCove.Framework.Core.Files;

namespace BrindleCove.Framework.Backend.Logs;

/// <summary>Batches of records that couldn't be sent yet, each in a numbered file. They outlive the run.</summary>
internal sealed class LogFiles
{
    /// <summary>Their folder. By now they are JSON.</summary>
    internal const string XmlPath = "FirehoseLogger";
    internal const string OldXmlPath = "XML/FirehoseLogs.json";
    private const string Prefix = "Log_";
    private const string Suffix = ".json";
    private const int MostFiles = 200;

    /// <summary>So many more records fit into the newest. Those of an earlier run stay as they are.</summary>
    private int _roomInNewest;

    public LogFiles() => InitLocalSaveFileList();

    /// <summary>The names of those that wait, the oldest first.</summary>
    private Queue<string> LocalSaveFiles { get; } = [];

    /// <summary>The number of the newest.</summary>
    private uint LocalLastIndex { get; set; }

    /// <summary>False if the disk doesn't take it. Whoever never has a connection keeps only the newest.</summary>
    /// <param name="batchSize">Records that one file holds. A few at a time go into the newest, or soon there would be too many.</param>
    public bool Write(LogCollection records, int batchSize)
    {
        if (LocalSaveFiles.Count > 0 && records.GetLogCount() <= _roomInNewest)
        {
            var newest = LocalSaveFiles.Last();
            var all = Read(newest);
            all.Add(records);
            return WriteTo(newest, all, batchSize);
        }

        while (LocalSaveFiles.Count >= MostFiles) Delete(LocalSaveFiles.Dequeue());
        var name = GetNextFileNameToSave();
        if (!WriteTo(name, records, batchSize)) return false;
        LocalSaveFiles.Enqueue(name);
        return true;
    }

    private bool WriteTo(string name, LogCollection records, int batchSize)
    {
        if (!JsonSupport.Save(PathOf(name), records)) return false;
        _roomInNewest = batchSize - records.GetLogCount();
        if (records.FindOldestTime() is { } oldest) Date(PathOf(name), oldest - Timestamp.GetServerTimeInSeconds());
        return true;
    }

    /// <summary>
    /// It no longer waits, but stays on the disk until it is deleted. None, if all have been sent; the numbers then begin anew.
    /// </summary>
    public string? GetNextFileToSend()
    {
        if (LocalSaveFiles.TryDequeue(out var name)) return name;
        LocalLastIndex = 0;
        return null;
    }

    /// <summary>All of them once waited in a single file. If there is still one, it is read now, and never again.</summary>
    public static LogCollection TakeFormerFile()
    {
        if (!JsonSupport.Exists(OldXmlPath)) return new();
        var records = JsonSupport.LoadFromPersistent(OldXmlPath, defaultObject: new LogCollection());
        DeleteFile(OldXmlPath);
        return records;
    }

    /// <summary>Nothing if it can't be read.</summary>
    public static LogCollection Read(string name) => JsonSupport.LoadFromPersistent(PathOf(name), defaultObject: new LogCollection());

    /// <summary>One that another program holds stays, and waits again from the next start on.</summary>
    public static void Delete(string name) => DeleteFile(PathOf(name));

    private void InitLocalSaveFileList()
    {
        foreach (var name in Engine.Disk.Files.List(XmlPath).Select(path => Path.GetFileName(path))
            .Where(name => name.StartsWith(Prefix, StringComparison.Ordinal) && name.EndsWith(Suffix, StringComparison.Ordinal))
            .Order(StringComparer.Ordinal))
        {
            LocalSaveFiles.Enqueue(name);
            LocalLastIndex = uint.TryParse(name[Prefix.Length..^Suffix.Length], CultureInfo.InvariantCulture, out var index) ? index : 0;
        }
    }

    private string GetNextFileNameToSave() => string.Create(CultureInfo.InvariantCulture, $"{Prefix}{++LocalLastIndex:D10}{Suffix}");

    /// <summary>
    /// What was refused may have waited in an earlier file, and its two weeks go on. They are counted by the clock that dates files.
    /// </summary>
    private static void Date(string path, long secondsFromNow)
    {
        try
        {
            File.SetLastWriteTimeUtc(Engine.Disk.Files.FullPath(path), Time.UtcNow.AddSeconds(Math.Min(0, secondsFromNow)));
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            App.Log(LogKind.Info, $"{path} keeps its date: {e.Message}");
        }
    }

    private static void DeleteFile(string path)
    {
        try
        {
            JsonSupport.Delete(path);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            App.Log(LogKind.Info, $"{path} can't be deleted now: {e.Message}");
        }
    }

    private static string PathOf(string name) => $"{XmlPath}/{name}";
}
