namespace BrindleCove.Framework.Program.Analytics.Records;

/// <summary>A player, for those who read the records. The game sends none.</summary>
public sealed class User : LogRecord
{
    public string? app { get; set; }
    public long? appuid { get; set; }
    public long? createTime { get; set; }
    public string? status { get; set; }
    public string? referrer { get; set; }
    public string? lang { get; set; }
    public Vendors? vendors { get; set; }
}

/// <summary>With whom they have an account.</summary>
public sealed class Vendors : LogRecord
{
    public object? fb { get; set; }
}
