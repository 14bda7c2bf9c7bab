namespace BrindleCove.Engine.Network;

/// <summary>How a request ended.</summary>
public enum HttpEnd
{
    Finished,
    Error,
    Aborted,
    ConnectTimeout,
    ReadTimeout,
}
