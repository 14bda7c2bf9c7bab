namespace BrindleCove.Framework.Backend.Client;

/// <summary>The one error type of every backend call.</summary>
public sealed class ApiException : Exception
{
    public ApiException()
    {
    }

    /// <param name="inner">The error of the game itself that is behind it, if any.</param>
    public ApiException(int errorCode, string? message, string? errorContent, Exception? inner = null) : base(message, inner)
    {
        ErrorCode = errorCode;
        ErrorContent = errorContent;
        ErrorData = ErrorResponse.ReadError(errorContent);
    }

    /// <summary>Where nothing can be sent, for callers who expect an answer.</summary>
    public static ApiException NoConnection() => new(Transport.StatusCodes.NetworkError, "no-connection", null);

    /// <summary>The HTTP status, or one of the local codes of <see cref="Transport.StatusCodes"/>.</summary>
    public int ErrorCode { get; }

    /// <summary>The answer's body as it came.</summary>
    public string? ErrorContent { get; }

    public HTTPError? ErrorData { get; }
}

public static class ApiExceptionExtensions
{
    /// <summary>The backend has refused for this reason.</summary>
    public static bool Says(this ApiException e, string code) => e.ErrorData?._code == code;

    /// <summary>The backend has nothing of that name.</summary>
    public static bool IsNotFound(this ApiException e) => e.ErrorCode == Transport.StatusCodes.NotFound;

    /// <summary>There is no connection, or the game itself has ended the request: nobody is to blame.</summary>
    public static bool IsUnanswered(this ApiException e) => e.IsNetworkError() || e.IsRequestAborted();

    public static bool IsNetworkError(this ApiException e) => e.ErrorCode == Transport.StatusCodes.NetworkError;
    public static bool IsRequestAborted(this ApiException e) => e.ErrorCode == Transport.StatusCodes.Abort;
    public static bool IsBatchError(this ApiException e) => e.ErrorCode == Transport.StatusCodes.BatchError;
    public static bool IsServerError(this ApiException e) => e.MayPass() && !e.IsUnanswered();

    /// <summary>No refusal: the same request may succeed later. These are the backend's own errors, and those on the way to it.</summary>
    public static bool MayPass(this ApiException e) => e.ErrorCode > 499;
}
