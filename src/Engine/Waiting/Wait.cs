using System.Runtime.CompilerServices;
using BrindleCove.Engine.Hosting;

namespace BrindleCove.Engine.Waiting;

/// <summary>When a wait began.</summary>
public readonly record struct WaitStart(int Frame, double Now, double RealNow);

/// <summary>
/// Something to yield in a routine or to await. It goes on in the routine step of a later frame, never in the frame in
/// which the wait began; only <see cref="EndOfFrame"/> does, and a <see cref="Routine"/> that ends in the same frame.
/// An await of a promise, an operation or a routine that is over already doesn't wait at all, nor does a yield of such a routine.
/// <c>yield return null</c> means <see cref="NextFrame"/>.
/// </summary>
public abstract class Wait
{
    private Exception? _error; // in the question whether it is over

    public static Wait NextFrame { get; } = new FrameWait(1);
    public static Wait EndOfFrame { get; } = new EndOfFrameWait();

    /// <summary>50 a second of game time, but never more than one in a frame.</summary>
    public static Wait FixedStep { get; } = new FixedStepWait();

    public static Wait Frames(int n) => new FrameWait(n);
    public static Wait Seconds(float s) => new SecondsWait(s);
    public static Wait RealSeconds(float s) => new RealSecondsWait(s);

    /// <summary>The first test is in the next frame, also if the condition already holds.</summary>
    public static Wait Until(Func<bool> condition) => new ConditionWait(condition, true);
    public static Wait While(Func<bool> condition) => new ConditionWait(condition, false);

    /// <summary>It notes which of them are over, and so serves one routine once. All others may be kept and used again.</summary>
    public static Wait All(params Wait[] waits) => new AllWait(waits);

    /// <summary>It is over already, so that an await needn't stop here.</summary>
    internal virtual bool IsSettled => false;

    /// <summary>It ended in a way that ends those who wait for it.</summary>
    internal virtual bool IsBroken => _error != null;

    /// <summary>Why it is broken; none if it was stopped.</summary>
    internal virtual Exception? Failure => _error;

    public Awaiter GetAwaiter() => new(this);

    /// <summary>Nobody can say any more when it would be over.</summary>
    internal void Break(Exception error) => _error = error;

    /// <summary>Asked once per frame, from the frame after the wait began.</summary>
    protected internal virtual bool IsOver(in WaitStart start) => IsSettled;

    public readonly struct Awaiter(Wait wait) : ICriticalNotifyCompletion
    {
        public bool IsCompleted => wait.IsSettled;

        /// <summary>Throws if what was awaited failed or was stopped.</summary>
        public void GetResult()
        {
            if (!wait.IsBroken) return;
            throw new OperationCanceledException($"The awaited {wait.GetType().Name} ended early", wait.Failure);
        }

        public void OnCompleted(Action continuation) => UnsafeOnCompleted(continuation);
        public void UnsafeOnCompleted(Action continuation) => GameLoop.Current.Get<RoutineRunner>().Await(wait, continuation);
    }
}
