/*
 * Queues calls while a batch is open, then pairs them by position with the entries of the one
 * answer. Open, Add and Close work on the instance; Distribute needs only the list that Close gave
 * out, so a new batch can fill up while an older one awaits its answer. The calls get their
 * results before the batch's own callback or error runs.
 */
using System.Text.Json;
using BrindleCove.Framework.Backend.JsonTree;
using BrindleCove.Framework.Backend.Transport;

namespace BrindleCove.Framework.Backend.Client;

/// <summary>Collects calls for one request and hands each its part of the answer.</summary>
internal sealed class CallBatch
{
    private const string NoContent = "Batch Content is Missing";

    private List<BatchObject> _calls = [];

    public bool IsOpen { get; private set; }

    public void Open() => IsOpen = true;

    /// <summary>
    /// Doesn't check IsOpen: a call added while closed stays queued until the next Close.
    /// </summary>
    public void Add(Request request, Action<Response> callback) => _calls.Add(new BatchObject(request, callback));

    public List<BatchObject> Close()
    {
        IsOpen = false;
        // The caller gets the list itself, and later calls go into a fresh one.
        var calls = _calls;
        _calls = [];
        return calls;
    }

    public static void Distribute(List<BatchObject> calls, Response answer, Action callback, Action<ApiException> error)
    {
        // A missing code is no error here, as null >= 400 is false; so the code can be read below.
        if (answer.IsError)
        {
            var message = $"Batch failed [{answer.code}] {answer.message}";
            // Runs once per call, so no two callbacks share a Response, which can be changed.
            AnswerAll(calls, () => answer.code >= StatusCodes.ClientError
                ? Response.Failed(answer.code.Value, answer.message, answer.data)
                : Response.Failed(StatusCodes.BatchError, message));
            error(new ApiException((int)answer.code!.Value, message, answer.data));
            return;
        }

        if (ReadEntries(answer.data) is not { } entries)
        {
            AnswerAll(calls, () => Response.Failed(StatusCodes.BatchError, NoContent));
            error(new ApiException(StatusCodes.BatchError, NoContent, answer.data));
            return;
        }

        // Entries carry no key to their call: with 3 calls and 2 entries, all 3 fail. The batch
        // still ends in callback, not error.
        if (entries.Count != calls.Count) AnswerAll(calls, () => Response.Failed(StatusCodes.BatchError, NoContent));
        else for (var i = 0; i < calls.Count; i++) Answer(calls[i], entries[i].toResponse());
        Finish(callback);
    }

    public static void Finish(Action callback)
    {
        try
        {
            callback();
        }
        catch (Exception e)
        {
            LogManager.sendLogErrorEvent("Unhandled Developer Error", LogPriority.LOW, nameof(ApiClient), nameof(ApiClient.SendBatch),
                ExceptionLogExtension.GetExtra(e));
        }
    }

    private static void AnswerAll(List<BatchObject> calls, Func<Response> response)
    {
        foreach (var call in calls) Answer(call, response());
    }

    private static void Answer(BatchObject call, Response response)
    {
        try
        {
            // What one callback throws is logged, so that the calls after it still get their
            // answers.
            call.callback(response);
        }
        catch (Exception e)
        {
            LogManager.sendLogErrorEvent("Unhandled Developer Error", LogPriority.LOW, nameof(ApiClient), "CallBatchResponseCallback",
                ExceptionLogExtension.AppendExceptionExtra(call.GetLogExtra(response), e));
        }
    }

    /// <summary>None if the answer can't be read; an empty one holds no entries.</summary>
    private static List<SemiResponse>? ReadEntries(string? data)
    {
        // Empty rather than null, so this ends in the count check and not in error.
        if (string.IsNullOrEmpty(data)) return [];
        try
        {
            return JsonSerializer.Deserialize<SemiResponseList>(data, WireJson.Options)?.data?.responses ?? [];
        }
        catch (JsonException)
        {
            return null;
        }
    }
}
