namespace BrindleCove.Framework.Program.OutsideServices;

/// <summary>Takes what is to stand in the report of a crash.</summary>
public sealed class OutsideCrashReports() : OutsideService("Crash reports")
{
    private const int MostLines = 64;

    private readonly Queue<string> _lines = new(MostLines);
    private readonly Dictionary<string, string> _values = new(StringComparer.Ordinal);

    /// <summary>
    /// What happened last. <see cref="Log"/> mustn't write to the console: it is told each line there, and would never come to an end.
    /// </summary>
    public IReadOnlyCollection<string> Lines => _lines;

    /// <summary>How things stand now.</summary>
    public IReadOnlyDictionary<string, string> Values => _values;

    public void SetUserId(string userId) => Note("user set");
    public void SetKeyValue(string key, string value) => _values[key] = value;

    public void Log(string message)
    {
        if (_lines.Count == MostLines) _lines.Dequeue();
        _lines.Enqueue(message);
    }

    public void LogException(Exception exception) => Note(exception.GetType().Name + ": " + exception.Message);
}
