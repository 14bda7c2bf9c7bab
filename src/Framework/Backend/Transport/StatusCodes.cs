namespace BrindleCove.Framework.Backend.Transport;

/// <summary>HTTP statuses, and our own codes in their place: 597 to 599 are made here and never come from the backend.</summary>
public static class StatusCodes
{
    /// <summary>The backend has nothing of that name. To a login: nobody is known by that identity.</summary>
    public const int NotFound = 404;

    /// <summary>Also for what can't be written or read here. From this one on, errors count as passing: a repeat may help.</summary>
    public const int ClientError = 500;

    /// <summary>To the question for its health: the backend is there, but answers nothing else.</summary>
    public const int Unwell = 503;
    public const int Abort = 597;
    public const int BatchError = 598;
    public const int NetworkError = 599;
}
