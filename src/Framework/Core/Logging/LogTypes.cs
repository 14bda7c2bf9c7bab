namespace BrindleCove.Framework.Core.Logging;

/// <summary>The kinds of log records.</summary>
public enum LogTypes
{
    Dev = 0,
    Access = 1,
    Action = 2,
    State = 3,
    Payment = 4,
    Diff = 5,
    Performance = 6,
}
