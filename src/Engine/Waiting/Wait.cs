using System.Runtime.CompilerServices;

namespace BrindleCove.Engine.Waiting;

/// <summary>When a wait began.</summary>
public readonly record struct WaitStart(int Frame, double Now, double RealNow);

/// <summary>
/// Something to yield in a routine or to await. It goes on in the routine step of a later frame, never in the frame in
/// which the wait began; only <see cref="EndOfFrame"/> does. <c>yield return null</c> means <see cref="NextFrame"/>.
/// </summary>
public abstract class Wait
{
    public static Wait NextFrame => throw new NotImplementedException();
    public static Wait EndOfFrame => throw new NotImplementedException();

    /// <summary>50 a second of game time.</summary>
    public static Wait FixedStep => throw new NotImplementedException();
    public static Wait Frames(int n) => throw new NotImplementedException();
    public static Wait Seconds(float s) => throw new NotImplementedException();
    public static Wait RealSeconds(float s) => throw new NotImplementedException();

    /// <summary>The first test is in the next frame, also if the condition already holds.</summary>
    public static Wait Until(Func<bool> condition) => throw new NotImplementedException();
    public static Wait While(Func<bool> condition) => throw new NotImplementedException();
    public static Wait All(params Wait[] waits) => throw new NotImplementedException();

    /// <summary>Asked once per frame, from the frame after the wait began.</summary>
    protected internal abstract bool IsOver(in WaitStart start);

    public Awaiter GetAwaiter() => new(this);

    public readonly struct Awaiter(Wait wait) : ICriticalNotifyCompletion
    {
        public bool IsCompleted => false;
        public void GetResult() { _ = wait; }
        public void OnCompleted(Action continuation) => throw new NotImplementedException();
        public void UnsafeOnCompleted(Action continuation) => throw new NotImplementedException();
    }
}
