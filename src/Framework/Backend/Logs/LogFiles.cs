using System.Globalization;
using BrindleCove.Framework.Core.Files;

namespace BrindleCove.Framework.Backend.Logs;

/// <summary>Batches of records that couldn't be sent yet, each in a numbered file. They outlive the run.</summary>
internal sealed class LogFiles
{
    private const string Folder = "FirehoseLogger";
    private const string Prefix = "Log_";
    private const string Suffix = ".json";

    private readonly Queue<string> _names;
    private uint _lastIndex;

    public LogFiles()
    {
        var names = Engine.Disk.Files.List(Folder).Select(path => Path.GetFileName(path))
            .Where(name => name.StartsWith(Prefix, StringComparison.Ordinal) && name.EndsWith(Suffix, StringComparison.Ordinal))
            .Order(StringComparer.Ordinal).ToList();
        _names = new(names);
        if (names.Count > 0) _ = uint.TryParse(names[^1][Prefix.Length..^Suffix.Length], CultureInfo.InvariantCulture, out _lastIndex);
    }

    public bool Any => _names.Count > 0;

    public void Write(LogCollection records)
    {
        var name = string.Create(CultureInfo.InvariantCulture, $"{Prefix}{++_lastIndex:D10}{Suffix}");
        _names.Enqueue(name);
        JsonSupport.Save(PathOf(name), records);
    }

    /// <summary>The oldest file, which is gone then; empty if it can't be read.</summary>
    public LogCollection TakeOldest()
    {
        var path = PathOf(_names.Dequeue());
        var records = JsonSupport.LoadFromPersistent(path, defaultObject: new LogCollection());
        JsonSupport.Delete(path);
        if (_names.Count == 0) _lastIndex = 0;
        return records;
    }

    private static string PathOf(string name) => $"{Folder}/{name}";
}
