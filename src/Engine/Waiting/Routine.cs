using System.Collections;
using BrindleCove.Engine.Hosting;

namespace BrindleCove.Engine.Waiting;

/// <summary>A running routine. Whoever waits for it ends with it, if it fails or is stopped.</summary>
public sealed class Routine : Wait
{
    private readonly RoutineRunner _runner;
    private readonly Stack<IEnumerator> _bodies = new(1); // the innermost nested one on top
    private List<Sleeper>? _waiting; // for most nobody waits
    private bool _isStepping;
    private bool _wasStopped;
    private bool _hasEnded;

    internal Routine(RoutineRunner runner, IEnumerator body, long order)
    {
        _runner = runner;
        Order = order;
        _bodies.Push(body);
    }

    public bool IsRunning => !_hasEnded && !_wasStopped;
    public Exception? Error { get; private set; }

    internal long Order { get; }
    internal override bool IsSettled => !IsRunning;
    internal override bool IsBroken => _wasStopped || Error != null;
    internal override Exception? Failure => Error;

    // A routine is one of a list that its owner keeps.
    internal RoutineList? Owner { get; set; }
    internal Routine? Previous { get; set; }
    internal Routine? Next { get; set; }

    /// <summary>
    /// Hangs on no object: it ends early only by <see cref="Stop"/>, by an error, with a routine that it waits for, or when the game
    /// restarts.
    /// </summary>
    public static Routine Start(IEnumerator body) => GameLoop.Current.Get<RoutineRunner>().Start(body, null);

    /// <summary>Called from inside its own step, it runs on to its next wait.</summary>
    public void Stop()
    {
        if (!IsRunning) return;
        _wasStopped = true;
        if (_isStepping) return; // the step sees it when it ends
        End();
    }

    /// <summary>The sleeper goes on, or ends, as soon as this routine has ended.</summary>
    internal void Wake(Sleeper whenOver) => (_waiting ??= []).Add(whenOver);

    /// <summary>Runs to the next wait and gives it back; null if there is none because the routine is over.</summary>
    internal Wait? Step()
    {
        _isStepping = true;
        try
        {
            while (_bodies.Count > 0)
            {
                var wait = StepInnermost();
                if (_wasStopped) break;
                if (wait == null) continue;
                if (wait is not Routine { IsRunning: false } ended) return wait;
                if (!ended.IsBroken) continue;
                EndLike(ended);
            }
        }
        catch (Exception error)
        {
            Error = error;
            App.Log(error, "a routine");
        }
        finally
        {
            _isStepping = false;
        }

        End();
        return null;
    }

    internal void EndLike(Wait broken)
    {
        Error = broken.Failure;
        _wasStopped = Error == null;
        End();
    }

    /// <summary>None if it can go on at once, because a nested body began or ended.</summary>
    private Wait? StepInnermost()
    {
        var body = _bodies.Peek();
        if (!body.MoveNext())
        {
            _bodies.Pop();
            (body as IDisposable)?.Dispose();
            return null;
        }

        switch (body.Current)
        {
            case null:
                return NextFrame;
            case Wait wait:
                return wait;
            case IEnumerator nested:
                _bodies.Push(nested);
                return null;
            default:
                throw new InvalidOperationException($"A routine can't wait for a {body.Current.GetType().Name}");
        }
    }

    private void End()
    {
        if (_hasEnded) return;
        _hasEnded = true;
        Owner?.Remove(this);
        while (_bodies.TryPop(out var body)) Close(body);
        if (_waiting == null) return;
        foreach (var sleeper in _waiting) _runner.WakeAfter(this, sleeper);
        _waiting = null;
    }

    /// <summary>Lets "using" and "finally" of an unfinished body do their work.</summary>
    private static void Close(IEnumerator body)
    {
        if (body is IDisposable unfinished) Guard.Run(unfinished.Dispose, "the end of a routine");
    }
}
