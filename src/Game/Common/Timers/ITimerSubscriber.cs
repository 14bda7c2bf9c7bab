namespace BrindleCove.Game.Common.Timers;

/// <summary>The one owner of a timer.</summary>
public interface ITimerSubscriber
{
    /// <summary>
    /// The timer has run out. It may be deleted or started again in here.
    /// </summary>
    /// <param name="identifier">Which one.</param>
    /// <param name="callTimes">How many periods have passed: more than one after the game was away.</param>
    void TimerFinished(TimerIdentifier identifier, int callTimes);
}
