/*
 * Holds a Sleeper for each routine or async method that waits, and lets it go on when the wait is
 * over. Start runs a body to its first wait, LayDown files the sleeper by the kind of wait, and
 * Run looks at timers and conditions in one step and at the end of the frame in another. A routine
 * that ends passes its waiters to WakeAfter, which ends them too or queues them in _woken.
 * Sleepers are used again, so nothing may rely on one after GiveBack.
 */
using System.Collections;
using BrindleCove.Engine.Hosting;
using BrindleCove.Engine.Objects;

namespace BrindleCove.Engine.Waiting;

/// <summary>
/// Resumes routines and async methods when their waits are over, always in the same order, so that runs repeat: a routine counts from its
/// start, an async method from the wait that it is in.
/// </summary>
internal sealed class RoutineRunner : EngineSystem
{
    private static readonly Comparison<Sleeper> ByOrder = static (a, b) => a.Order.CompareTo(b.Order);

    private readonly SleeperQueue _byGameTime;
    private readonly SleeperQueue _byRealTime;
    private readonly Queue<Sleeper> _woken = [];
    private readonly Stack<Sleeper> _idle = [];
    private readonly Neighbours<Sleeper> _sleepers = new();
    private readonly Neighbours<RoutineList> _lists = new();
    private readonly RoutineList _free = new();
    /// <summary>
    /// Two pairs of lists that change places at each pass: waits begun during a pass land in the
    /// list that its loop doesn't read.
    /// </summary>
    private List<Sleeper> _asking = [];
    private List<Sleeper> _candidates = [];
    private List<Sleeper> _endOfFrame = [];
    private List<Sleeper> _atEnd = [];
    private long _order;
    private bool _isResuming;

    public RoutineRunner() => (_byGameTime, _byRealTime) = (new(GiveBack), new(GiveBack));

    public override IReadOnlyList<FrameStep> Steps => [FrameStep.Routines, FrameStep.EndOfFrame];

    private WaitStart Now => new(Loop.Clocks.Frame, Loop.Clocks.Now, Loop.Clocks.RealNow);

    public override void Run(FrameStep step)
    {
        if (step == FrameStep.Routines) ResumeDue();
        else ResumeAtEndOfFrame();
    }

    public RoutineList CreateList() => _lists.Next();

    public Routine Start(IEnumerator body, Component? owner)
    {
        var routine = new Routine(this, body, _order++);
        if (owner is { IsGone: true } or { Object.ActiveInHierarchy: false })
        {
            if (!owner.Object.Scene.IsEnding && !owner.World.IsClosed)
                App.Log(LogKind.Error, $"No routine can start: {owner} is {(owner.IsGone ? "gone" : "inactive")}");
            // The caller gets a stopped routine, not null. Its body has not run, and a routine
            // that waits for it is stopped too.
            routine.Stop();
            return routine;
        }

        (owner?.Routines ?? _free).Add(routine);
        // Listed before its first step, because the step may end the routine, and End takes it off
        // its list. The step runs inside this call, up to the first wait.
        if (routine.Step() is { } wait) Sleep(wait, routine);
        return routine;
    }

    /// <summary>For async methods.</summary>
    public void Await(Wait wait, Action continuation)
    {
        // A new number for each wait: if an async method waits with 1 and routine 2 starts
        // meanwhile, its next wait gets 3 and comes after that routine.
        var sleeper = Take(_order++);
        sleeper.Continuation = continuation;
        LayDown(sleeper, wait);
    }

    /// <summary>A routine has ended, and this one waited for it.</summary>
    public void WakeAfter(Routine ended, Sleeper sleeper)
    {
        if (ended.IsBroken && sleeper.Routine is { } waiting)
        {
            // This runs along a chain: if A waits for B and B for C, an error in C ends B, whose
            // end comes here again and ends A.
            waiting.EndLike(ended);
            GiveBack(sleeper);
            return;
        }

        _woken.Enqueue(sleeper);
        // While a sleeper is going on, the caller further up empties the queue. Outside the two
        // steps it waits for a later pass.
        if (!_isResuming && Loop.Step is FrameStep.Routines or FrameStep.EndOfFrame) ResumeWoken();
    }

    /// <summary>Whoever still waits is forgotten.</summary>
    public override void OnRunEnd()
    {
        _free.StopAll();
        foreach (var list in (List<Sleeper>[])[_asking, _candidates, _endOfFrame, _atEnd]) DropContinuations(list);
        DropContinuations(_byGameTime.All);
        DropContinuations(_byRealTime.All);
        DropContinuations(_woken);
    }

    private static void DropContinuations(IEnumerable<Sleeper> sleepers)
    {
        foreach (var sleeper in sleepers) sleeper.Continuation = null;
    }

    private void Sleep(Wait wait, Routine routine)
    {
        var sleeper = Take(routine.Order);
        sleeper.Routine = routine;
        LayDown(sleeper, wait);
    }

    private void LayDown(Sleeper sleeper, Wait wait)
    {
        (sleeper.Wait, sleeper.Start) = (wait, Now);
        switch (wait)
        {
            case EndOfFrameWait:
                _endOfFrame.Add(sleeper);
                break;
            case TimedWait { IsReal: true } timed:
                _byRealTime.Add(sleeper, timed.Due(sleeper.Start));
                break;
            case TimedWait timed:
                _byGameTime.Add(sleeper, timed.Due(sleeper.Start));
                break;
            case Routine routine:
                routine.Wake(sleeper);
                break;
            default:
                _asking.Add(sleeper);
                break;
        }
    }

    private void ResumeDue()
    {
        (_asking, _candidates) = (_candidates, _asking);
        _byGameTime.TakeDue(Loop.Clocks.Now, _candidates);
        _byRealTime.TakeDue(Loop.Clocks.RealNow, _candidates);
        _candidates.Sort(ByOrder);

        // What was woken in another step goes first: its routine had ended before.
        ResumeWoken();
        var frame = Loop.Clocks.Frame;
        for (var i = 0; i < _candidates.Count; i++)
        {
            var sleeper = _candidates[i];
            // Nobody goes on here in the frame in which the wait began, even if its time has come:
            // laid down in frame 7, it is asked in 8 at the earliest. Until then a timer taken
            // from its queue stays in _asking.
            if (sleeper.IsIdle) GiveBack(sleeper);
            else if (sleeper.Start.Frame < frame && IsOver(sleeper)) Resume(sleeper);
            else _asking.Add(sleeper);
        }

        _candidates.Clear();
    }

    private void ResumeAtEndOfFrame()
    {
        (_endOfFrame, _atEnd) = (_atEnd, _endOfFrame);
        _atEnd.Sort(ByOrder);
        for (var i = 0; i < _atEnd.Count; i++)
        {
            if (_atEnd[i].IsIdle) GiveBack(_atEnd[i]);
            else Resume(_atEnd[i]);
        }

        _atEnd.Clear();
    }

    /// <summary>An error in a condition ends who waits for it, and nobody else.</summary>
    private static bool IsOver(Sleeper sleeper)
    {
        try
        {
            return sleeper.Wait.IsOver(sleeper.Start);
        }
        catch (Exception error)
        {
            App.Log(error, "the condition of a wait");
            // The sleeper counts as over, so that GoOn looks at the broken wait and ends the
            // routine with it.
            sleeper.Wait.Break(error);
            return true;
        }
    }

    private void Resume(Sleeper sleeper)
    {
        _isResuming = true;
        GoOn(sleeper);
        _isResuming = false;
        // Who waited for a routine that has just ended goes before the next candidate: if 0 waits
        // for 1, the end of 1 resumes 0, and only then comes 2.
        ResumeWoken();
    }

    private void ResumeWoken()
    {
        _isResuming = true;
        while (_woken.TryDequeue(out var sleeper)) GoOn(sleeper);
        _isResuming = false;
    }

    private void GoOn(Sleeper sleeper)
    {
        var (routine, continuation, wait) = (sleeper.Routine, sleeper.Continuation, sleeper.Wait);
        // Its contents are read out before Clear, and it is given back before the step, so that
        // the next wait can take it again.
        GiveBack(sleeper);
        if (continuation != null) Guard.Run(continuation, "an async method");
        else if (routine is not { IsRunning: true }) return;
        else if (wait.IsBroken) routine.EndLike(wait);
        else if (routine.Step() is { } next) Sleep(next, routine);
    }

    private Sleeper Take(long order)
    {
        var sleeper = _idle.TryPop(out var idle) ? idle : _sleepers.Next();
        sleeper.Order = order;
        return sleeper;
    }

    private void GiveBack(Sleeper sleeper)
    {
        sleeper.Clear();
        _idle.Push(sleeper);
    }
}
