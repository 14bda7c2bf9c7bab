using BrindleCove.Engine.Hosting;
using BrindleCove.Engine.Waiting;

namespace BrindleCove.Engine.Network;

/// <summary>A request on its way, and its answer once it is done.</summary>
public sealed class HttpCall : Operation
{
    private readonly CancellationTokenSource _abort = new();
    private HttpAnswer _answer = HttpAnswer.None(HttpEnd.Error, "");
    private long _received;

    internal HttpCall() { }

    /// <summary>Means nothing until <see cref="Operation.IsDone"/>, like all but <see cref="Received"/>.</summary>
    public HttpEnd End => _answer.End;

    /// <summary>0 if no answer came.</summary>
    public int Status => _answer.Status;

    /// <summary>The words beside the status, or what went wrong.</summary>
    public string Reason => _answer.Reason;
    public byte[] Body => _answer.Body;

    /// <summary>Bytes of the body so far.</summary>
    public long Received => Interlocked.Read(ref _received);

    /// <summary>Names are found in upper and lower case.</summary>
    public IReadOnlyDictionary<string, string> Headers => _answer.Headers;

    internal CancellationToken AbortToken => _abort.Token;

    /// <summary>Ends with <see cref="HttpEnd.Aborted"/> in a later frame, unless it is over.</summary>
    public void Abort() => _abort.Cancel();

    internal void NoteReceived(long bytes) => Interlocked.Exchange(ref _received, bytes);

    internal void Finish(HttpAnswer answer)
    {
        // An answer that came while it was aborted is no longer wanted.
        _answer = _abort.IsCancellationRequested ? HttpAnswer.None(HttpEnd.Aborted, "Aborted") : answer;
        if (End == HttpEnd.Finished) NoteReceived(_answer.Body.Length); // one that broke off has counted what came
        Complete();
    }
}
