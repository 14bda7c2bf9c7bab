using System.Globalization;
using System.Text;
using BrindleCove.Framework.Backend.Clock;
using BrindleCove.Framework.Backend.Logs;
using BrindleCove.Framework.Core.Files;
using Extra = System.Collections.Generic.IReadOnlyDictionary<string, object?>;

namespace BrindleCove.Framework.Core.Logging;

/// <summary>
/// The main logger, unless records are sent to the backend: writes each record as a line of JSON into the folder "logs". When
/// a file is full a new one begins, and of more than five the oldest goes. So does, at the next start, whatever is older than two weeks.
/// </summary>
public sealed class FileLogger : ILogger, IBufferedLogger, IInitializable, ITickable, IDisposable
{
    /// <summary>Under this id it is bound whether this logger is the one that makes records final.</summary>
    internal const string IsMainId = "Is Main Logger";

    /// <summary>In the data folder. What others write there goes after two weeks, too.</summary>
    public const string Folder = "logs";
    private const int MostFiles = 5;
    private const int MostBytes = 2 * 1024 * 1024;

    private const string CurrentFile = Folder + "/game.log";
    private const double SecondsBetweenWrites = 5;
    private const double StartSeconds = 60;
    private const string TimeFormat = "yyyy-MM-dd HH:mm:ss";

    /// <summary>Each line begins with it, and then comes the time.</summary>
    private const string LineStart = "{\"time\":\"";
    internal const int DaysKept = 14;

    /// <summary>More than the start of a run writes before what an earlier one has left.</summary>
    private const int LinesOfStart = 100;

    [Inject(Id = IsMainId, Optional = true)] private readonly bool _isMain = true;

    private readonly StringBuilder _unwritten = new();
    private double _begun;
    private long _bytesInFile;
    private double _lastWritten;

    public bool IsMainLogger => _isMain;

    /// <summary>After a crash in the middle of the start this file is all there is.</summary>
    public bool IsImmediate => !_isMain;

    public void Initialize()
    {
        _begun = Time.RealNow;
        DeleteOldFiles();
        var file = new FileInfo(Engine.Disk.Files.FullPath(CurrentFile));
        _bytesInFile = file.Exists ? file.Length : 0;
        LogManager.AddLogger(this);
    }

    public void Dispose()
    {
        LogManager.RemoveLogger(this);
        Write();
    }

    public void Tick()
    {
        if (Time.RealNow - _begun < StartSeconds || Time.RealNow - _lastWritten > SecondsBetweenWrites) Write();
    }

    public void SaveForQuit() => Write();

    public void LogAccess(Extra? extra, int testId, long logTime) => Add("Access", logTime, extra);

    public void LogAction(
        int actionId, int itemId, Extra? extra, string? funnelName, int testId, LogPriority priority, long enterTime, long logTime) =>
        Add("Action", logTime, extra, ("actionId", actionId), ("itemId", itemId));

    public void LogDiff(
        int actionId, int diffType, int diff, int current, int level, int itemId, Extra? extra, int testId, LogPriority priority,
        long enterTime, long logTime) =>
        Add("Diff", logTime, extra, ("reason", actionId), ("diffType", diffType), ("diff", diff), ("current", current), ("itemId", itemId));

    public void LogDev(
        string message, LogPriority priority, DevLogLevel logType, string? className, string? methodName, int lineNumber, Extra? extra,
        int errorCode, long enterTime, long logTime)
    {
        Add(logType.ToCachedString(), logTime, extra, ("message", message), ("file", className), ("method", methodName),
            ("errorCode", errorCode));
        if (logType >= DevLogLevel.WARNING) Write(); // it may be the last word before a crash
    }

    public void LogPayment(
        long itemId, double price, string? currencyCode, string? offerType, string? paymentVendorId, long orderId, string? status,
        Extra? extra, int testId, long logTime) =>
        Add("Payment", logTime, extra, ("itemId", itemId), ("amount", price), ("currency", currencyCode), ("orderId", orderId),
            ("status", status));

    public void LogState(int actionId, Extra? extra, int testId, LogPriority priority, long enterTime, long logTime) =>
        Add("State", logTime, extra, ("reason", actionId));

    public void LogPerformance(int logType, string? contextName, Extra? extra, long logTime) =>
        Add("Performance", logTime, extra, ("logType", logType), ("contextName", contextName));

    private void Add(string kind, long logTime, Extra? extra, params (string Name, object? Value)[] fields)
    {
        var time = logTime > 0 ? TimeUtils.SecondsToDateTime(logTime) : Timestamp.GetServerDateTime();
        if (time < OldestTime) return; // it tells of a run of long ago
        var record = new Dictionary<string, object?>
        {
            ["time"] = time.ToString(TimeFormat, CultureInfo.InvariantCulture),
            ["kind"] = kind,
        };
        foreach (var (name, value) in fields) record.Add(name, value);
        if (extra?.Count > 0) record.Add("extra", extra);
        _unwritten.Append(JsonSupport.Serialize(record)).Append('\n');
    }

    private void Write()
    {
        if (_unwritten.Length == 0) return;
        var text = _unwritten.ToString();
        _lastWritten = Time.RealNow;
        try
        {
            var bytes = Encoding.UTF8.GetByteCount(text);
            if (_bytesInFile > 0 && _bytesInFile + bytes > MostBytes) BeginNewFile();
            Engine.Disk.Files.Append(CurrentFile, text);
            _bytesInFile += bytes;
        }
        catch (IOException e) when (FileLock.IsHeld(e) && text.Length < MostBytes)
        {
            return; // nothing of it is in the file, so the next write takes it along
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            // A full disk is told elsewhere, a log is no reason to stop a game, and a log about the log would never end.
            App.Log(LogKind.Warning, "The log can't be written: " + e.Message);
        }
        _unwritten.Clear();
    }

    /// <summary>
    /// game.log becomes game.1.log, that one game.2.log, and so on up to the first free number. On Windows a file that somebody reads
    /// can't be moved: the full one goes on until they close it.
    /// </summary>
    private void BeginNewFile()
    {
        var free = 1;
        while (free < MostFiles - 1 && Engine.Disk.Files.Exists(OldFile(free))) free++;
        try
        {
            for (var age = free; age > 0; age--)
            {
                var younger = Engine.Disk.Files.FullPath(age == 1 ? CurrentFile : OldFile(age - 1));
                if (File.Exists(younger)) File.Move(younger, Engine.Disk.Files.FullPath(OldFile(age)), overwrite: true);
            }
            _bytesInFile = 0;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            App.Log(LogKind.Warning, "The full log goes on: " + e.Message);
        }
    }

    /// <summary>Records that wait for the backend grow as old as any: whoever never sends them any more would keep them for ever.</summary>
    private static void DeleteOldFiles()
    {
        var oldest = Time.UtcNow.AddDays(-DaysKept); // the clock by which files are dated, even if it is wrong
        Try(() =>
        {
            foreach (var path in Engine.Disk.Files.List(Folder).Concat(Engine.Disk.Files.List(LogFiles.XmlPath)).Append(LogFiles.OldXmlPath)
                .Where(Engine.Disk.Files.Exists).ToList())
                Try(() => DeleteIfOlder(path, oldest));
        });
        foreach (var path in Enumerable.Range(1, MostFiles - 1).Select(OldFile).Prepend(CurrentFile).Where(Engine.Disk.Files.Exists))
            Try(() => DropOldLines(path));
    }

    /// <summary>One that another program holds waits for a later start, and keeps no other from going.</summary>
    private static void Try(Action delete)
    {
        try
        {
            delete();
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            App.Log(LogKind.Warning, "An old log can't be deleted: " + e.Message);
        }
    }

    private static void DeleteIfOlder(string path, DateTime oldest)
    {
        if (Engine.Disk.Files.LastWrite(path) < oldest) Engine.Disk.Files.Delete(path);
    }

    /// <summary>
    /// Who plays little fills a file in months. Its first line needn't be the oldest: what an earlier run has left comes later.
    /// </summary>
    private static void DropOldLines(string path)
    {
        var (full, oldest) = (Engine.Disk.Files.FullPath(path), LineStart + OldestTime.ToString(TimeFormat, CultureInfo.InvariantCulture));
        if (!File.ReadLines(full).Take(LinesOfStart).Any(IsOld)) return;
        var young = File.ReadLines(full).Where(line => !IsOld(line)).ToList();
        if (young.Count == 0) Engine.Disk.Files.Delete(path);
        else Engine.Disk.Files.WriteText(path, string.Join('\n', young) + "\n");

        bool IsOld(string line) => line.StartsWith(LineStart, StringComparison.Ordinal) && string.CompareOrdinal(line, oldest) < 0;
    }

    private static DateTime OldestTime => Timestamp.GetServerDateTime().AddDays(-DaysKept);

    private static string OldFile(int age) => $"{Folder}/game.{age}.log";
}
