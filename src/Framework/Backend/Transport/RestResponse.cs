/*
 * Gives callers one shape for both outcomes of a request. RestResponse reads from the ended
 * HttpCall, while LocalRestResponse carries a code and message chosen here. The factory methods at
 * the end make the local ones for RestRequest and RestClient, and the code they pick decides what
 * follows: 597 ends the request, 599 lets RestClient repeat it while repeats are left.
 */
using System.Text;
using BrindleCove.Framework.Backend.Clock;
using BrindleCove.Framework.Backend.Connection;

namespace BrindleCove.Framework.Backend.Transport;

/// <summary>An answer that a server gave.</summary>
public sealed class RestResponse(IRestRequest request, HttpCall call) : IRestResponse
{
    public IRestRequest Request => request;
    /// <summary>
    /// Decoded once, when the answer is made. An empty body gives an empty text, whereas a local
    /// answer has null here.
    /// </summary>
    public string Content { get; } = Encoding.UTF8.GetString(call.Body);
    public int StatusCode => call.Status;
    public string Message => call.Reason;
    public DateTime ResponseTime { get; } = Timestamp.GetLocalDateTime();
    public IReadOnlyDictionary<string, string> Headers => call.Headers;
    public Exception? Exception => null;
    public string? GetHeader(string name) => Headers.GetValueOrDefault(name);
    public bool IsResponseValid() => true;
}

/// <summary>Stands for the backend's answer where it gave none. It passes every check of where an answer came from.</summary>
public sealed class LocalRestResponse(IRestRequest request, int statusCode, string message, Exception? exception = null) : IRestResponse
{
    public IRestRequest Request => request;
    public string? Content => null;
    public int StatusCode => statusCode;
    public string Message => message;
    public DateTime ResponseTime { get; } = Timestamp.GetLocalDateTime();

    /// <summary>
    /// Compared without regard to case, so GetHeader finds "x-request-id", too. The id is the
    /// request's own, as if the backend had sent it back.
    /// </summary>
    public IReadOnlyDictionary<string, string> Headers { get; } = new Dictionary<string, string>(StringComparer.OrdinalIgnoreCase)
    {
        [ResponseValidator.GatewayHeader] = "1.0.0.0",
        ["X-Request-Id"] = request.ReqId,
    };

    public Exception? Exception => exception;
    public string? GetHeader(string name) => Headers.GetValueOrDefault(name);
    public bool IsResponseValid() => true;
}

public static class IRestRequestExtensions
{
    public static IRestResponse CreateAbortResponse(this IRestRequest request) =>
        new LocalRestResponse(request, StatusCodes.Abort, "Client Request Aborted");

    /// <summary>
    /// Serves a call that ended in an error as well as a validator that threw. Only this factory
    /// passes an exception along.
    /// </summary>
    public static IRestResponse CreateInternalErrorResponse(this IRestRequest request, Exception? exception) =>
        new LocalRestResponse(request, StatusCodes.NetworkError, "Client Internal Error", exception);

    /// <summary>
    /// Has the same code as the read timeout below, so only the message tells the two apart.
    /// </summary>
    public static IRestResponse CreateConnectionTimeoutResponse(this IRestRequest request) =>
        new LocalRestResponse(request, StatusCodes.NetworkError, "Network Connect Timeout Error");

    public static IRestResponse CreateTimeoutResponse(this IRestRequest request) =>
        new LocalRestResponse(request, StatusCodes.NetworkError, "Network Read Timeout Error");

    /// <summary>
    /// IsInterceptedError compares code and message, so the text has to come from the shared
    /// constant.
    /// </summary>
    public static IRestResponse CreateInterceptResponse(this IRestRequest request) =>
        new LocalRestResponse(request, StatusCodes.NetworkError, IRestResponseExtensions.Intercepted);
}
