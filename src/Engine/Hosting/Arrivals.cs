using System.Collections.Concurrent;

namespace BrindleCove.Engine.Hosting;

/// <summary>
/// What other threads finished, and continuations of tasks, wait here for the next frame. A restart of the game drops
/// whatever was under way before it.
/// </summary>
internal sealed class Arrivals : EngineSystem
{
    private readonly ConcurrentQueue<Arrival> _waiting = new();
    private SynchronizationContext? _outer;
    private Context _context = null!; // set by OnCreate

    public override IReadOnlyList<FrameStep> Steps => [FrameStep.Arrivals];
    public override int Order => -100;

    /// <summary>The number of the present run. It goes up with each restart in this process, and at the end.</summary>
    public int RunNumber { get; private set; }

    public override void OnCreate()
    {
        _outer = SynchronizationContext.Current;
        BeginRun();
    }

    public override void OnShutdown()
    {
        RunNumber++;
        SynchronizationContext.SetSynchronizationContext(_outer);
    }

    /// <summary>From any thread. The call happens in the next frame, unless the run ends before.</summary>
    public void Add(int run, Action call) => _waiting.Enqueue(new(run, call));

    /// <summary>Whatever is asked for from now on belongs to the next run.</summary>
    public void EndRun()
    {
        RunNumber++;
        BeginRun();
    }

    public override void Run(FrameStep step)
    {
        // What arrives meanwhile was sent in this frame, so it waits for the next one.
        for (var left = _waiting.Count; left > 0 && _waiting.TryDequeue(out var arrival); left--)
        {
            if (arrival.Run == RunNumber) Guard.Run(arrival.Call, "an answer from another thread");
        }

        // When an async method that has restarted the game returns, .NET puts back the context of the old run, which drops everything.
        // The new run's first scene is built after this.
        SynchronizationContext.SetSynchronizationContext(_context);
    }

    private void BeginRun()
    {
        _context = new(this, RunNumber);
        SynchronizationContext.SetSynchronizationContext(_context);
    }

    private readonly record struct Arrival(int Run, Action Call);

    /// <summary>Brings an async method back to the game's thread after it awaited a task.</summary>
    private sealed class Context(Arrivals arrivals, int run) : SynchronizationContext
    {
        public override void Post(SendOrPostCallback call, object? state) => arrivals.Add(run, () => call(state));
        public override void Send(SendOrPostCallback call, object? state) =>
            throw new NotSupportedException("Nobody may wait for the game's thread");
        public override SynchronizationContext CreateCopy() => this;
    }
}
