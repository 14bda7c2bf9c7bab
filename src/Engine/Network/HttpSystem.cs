/*
 * Keeps the calls under way, passes them to the host's transport and queues each answer in
 * Arrivals under the run that sent it, so that Finish completes the call from there and not on the
 * transport's thread.
 */
using BrindleCove.Engine.Hosting;

namespace BrindleCove.Engine.Network;

/// <summary>The requests under way.</summary>
internal sealed class HttpSystem : EngineSystem
{
    private readonly List<HttpCall> _open = [];

    public HttpCall Send(HttpRequest request, Action<HttpCall> done)
    {
        var call = new HttpCall();
        _open.Add(call);
        call.Completed += () => done(call);
        var run = Loop.Arrivals.RunNumber;
        // Replaces a Progress set by the caller.
        Loop.Host.Http.Send(request with { Progress = call.NoteReceived },
            answer => Loop.Arrivals.Add(run, () => Finish(call, answer)), call.AbortToken);
        return call;
    }

    /// <summary>Whatever comes, nobody hears of it.</summary>
    public override void OnRunEnd()
    {
        AbortAll();
        _open.Clear();
    }

    public override void OnShutdown() => AbortAll();

    private void AbortAll()
    {
        // Loops over a copy, as a change to the list meanwhile would throw.
        foreach (var call in _open.ToList()) call.Abort();
    }

    private void Finish(HttpCall call, HttpAnswer answer)
    {
        _open.Remove(call);
        call.Finish(answer);
    }
}
