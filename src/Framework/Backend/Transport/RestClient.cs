/*
 * Runs a request through send, check and repeat until one answer is final. ExecuteAsync registers
 * the request and gives it one callback, which the request calls as each try ends. Check may put
 * another answer in place of the received one and IsFinal judges the result; then Deliver hands it
 * to the caller, or RetryLater waits and sends the same request again. The request stays
 * registered between tries, so AbortAll reaches it during a wait, too.
 */
using BrindleCove.Framework.Backend.Routines;

namespace BrindleCove.Framework.Backend.Transport;

/// <summary>Sends requests below one address, repeats them after faults of the server or the line, and answers each exactly once.</summary>
public sealed class RestClient(string basePath, IResponseValidator? validator)
{
    private static readonly PerGame<int[]> SecondsBeforeRepeats = new(() => [2, 4, 8, 16, 32]);

    private readonly Dictionary<string, RestRequest> _active = [];

    /// <summary>
    /// Read at each send, so a change also applies to repeats of requests already begun.
    /// </summary>
    public string BasePath { get; set; } = basePath;

    /// <summary>Seconds before repeat 1, 2, 3 ..; the length also limits the repeats. Shared by all clients of the game.</summary>
    public static int[] RetryTimes { get => SecondsBeforeRepeats.Value; set => SecondsBeforeRepeats.Value = value; }

    public void ExecuteAsync(RestRequest request, Action<IRestResponse> callback)
    {
        if (request.IsAborted)
        {
            Deliver(request, request.CreateAbortResponse(), callback);
            return;
        }

        _active[request.ReqId] = request;
        var retries = 0;
        request.SetCallback(response =>
        {
            var checkedResponse = Check(request, response);
            if (IsFinal(request, checkedResponse, retries)) Deliver(request, checkedResponse, callback);
            else RetryLater(request, retries++, callback).Forget();
        });
        request.Send(BasePath);
    }

    /// <summary>Each request on its way ends with 597, one that waits for its repeat when the wait is over.</summary>
    public void AbortAll()
    {
        // Goes through a copy, because a callback run by an abort may start or end requests and so
        // change the dictionary.
        foreach (var request in _active.Values.ToList()) request.Abort();
    }

    private IRestResponse Check(RestRequest request, IRestResponse response)
    {
        try
        {
            // Without a validator the answer passes. A refused one becomes a 599, which may be
            // repeated like a lost connection.
            return validator?.Validate(response) == false ? request.CreateInterceptResponse() : response;
        }
        catch (Exception e)
        {
            LogManager.sendLogErrorEvent(
                "Internal Error. Cannot process response. Check details!", LogPriority.LOW, nameof(RestClient), "realExecuteAsync",
                ExceptionLogExtension.AppendExceptionExtra(request.GetLogExtra(response), e));
            return request.CreateInternalErrorResponse(e);
        }
    }

    /// <summary>
    /// A status below 500, such as 404, is final, and so is 597. With MaxRetry 2 and the usual
    /// times, the first failure waits 2 seconds, the second 4, and the third is delivered. The
    /// length check also keeps the index in RetryLater inside the array.
    /// </summary>
    private static bool IsFinal(RestRequest request, IRestResponse response, int retries) =>
        response.StatusCode < StatusCodes.ClientError
        || response.StatusCode == StatusCodes.Abort
        || retries >= request.MaxRetry
        || retries >= RetryTimes.Length;

    private async Task RetryLater(RestRequest request, int retries, Action<IRestResponse> callback)
    {
        await Wait.RealSeconds(RetryTimes[retries]);
        // An abort during the wait finds the last call already ended, so only this flag can stop
        // the next send.
        if (request.IsAborted)
        {
            Deliver(request, request.CreateAbortResponse(), callback);
            return;
        }

        Debugger.error("realExecuteAsync", $"Retry:{retries + 1} on: {request.GetAbsoluteUri()} Request-ID: {request.ReqId}");
        request.AddHeader("X-Retry", (retries + 1).ToString());
        request.Send(BasePath);
    }

    private void Deliver(RestRequest request, IRestResponse response, Action<IRestResponse> callback)
    {
        // Taken out before the callback runs, so that even a callback that throws leaves no entry
        // behind.
        _active.Remove(request.ReqId);
        try
        {
            callback(response);
        }
        catch (Exception e)
        {
            LogManager.sendLogErrorEvent("Unhandled Developer Error", LogPriority.LOW, nameof(RestClient), "CallCallback",
                ExceptionLogExtension.AppendExceptionExtra(request.GetLogExtra(response), e));
        }
    }
}
