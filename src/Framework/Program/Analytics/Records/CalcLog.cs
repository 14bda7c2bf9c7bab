namespace BrindleCove.Framework.Program.Analytics.Records;

/// <summary>A sum that somebody has worked out of other records. The game sends none: it is for those who read them.</summary>
public sealed class CalcLog : LogRecord
{
    public string? app { get; set; }
    public string? category { get; set; }
    public string? metric { get; set; }
    public long? logTime { get; set; }
    public double? amount { get; set; }
}
