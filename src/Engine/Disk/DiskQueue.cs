using System.Runtime.ExceptionServices;
using BrindleCove.Engine.Hosting;

namespace BrindleCove.Engine.Disk;

/// <summary>
/// Disk work that mustn't hold up a frame. It runs on a worker, one piece after the other in the order of the calls, so
/// a later file never gets ahead of one that it relies on. Whoever awaits a piece goes on in a later frame.
/// </summary>
public sealed class DiskQueue : EngineSystem
{
    private Task _last = Task.CompletedTask;

    public static DiskQueue Current => GameLoop.Current.Get<DiskQueue>();

    /// <param name="work">No engine statics there: whole paths and <see cref="AtomicFile"/>.</param>
    public Task Run(Action work)
    {
        if (Loop.Host.WorksInline) return RunInline(work);
        _last = _last.ContinueWith(_ => RunUnlessKilled(work), CancellationToken.None, TaskContinuationOptions.None, TaskScheduler.Default);
        return _last;
    }

    /// <summary>Holds the game up until all is done. For the moments after which no frame may come.</summary>
    public void Finish() => ((IAsyncResult)_last).AsyncWaitHandle.WaitOne();

    public override void OnShutdown() => Finish();

    private void RunUnlessKilled(Action work)
    {
        if (!Loop.IsKilled) work();
    }

    // Done at once, but told in a later frame, as everywhere else.
    private static async Task RunInline(Action work)
    {
        Exception? error = null;
        try
        {
            work();
        }
        catch (Exception e)
        {
            error = e;
        }
        await Task.Yield();
        if (error != null) ExceptionDispatchInfo.Throw(error);
    }
}
