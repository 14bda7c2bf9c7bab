namespace BrindleCove.Framework.Backend.Transport;

/// <summary>The outcome of a request: an answer of the server, or one made here when there was none.</summary>
public interface IRestResponse
{
    IRestRequest Request { get; }
    string? Content { get; }
    int StatusCode { get; }
    string Message { get; }
    DateTime ResponseTime { get; }

    /// <summary>Names are found in capitals or not.</summary>
    IReadOnlyDictionary<string, string> Headers { get; }
    Exception? Exception { get; }
    string? GetHeader(string name);
    bool IsResponseValid();
}

/// <summary>Tells whether an answer came from the backend itself and not from something on the way.</summary>
public interface IResponseValidator
{
    bool Validate(IRestResponse response);
}

public static class IRestResponseExtensions
{
    internal const string Intercepted = "Network Intercepted Error";

    public static bool IsInterceptedError(this IRestResponse response) =>
        response.StatusCode == StatusCodes.NetworkError && response.Message == Intercepted;

    /// <summary>True for an answer that was made here.</summary>
    public static bool IsFakeResponse(this IRestResponse response) => response is LocalRestResponse;
}
