using System.Collections;

namespace BrindleCove.Framework.Core.SceneObjects;

/// <summary>
/// Calls something later, on a component: if its object is deactivated or destroyed first, the call never comes. The
/// forms without a component only make the routine.
/// </summary>
public static class VelMonoExtensions
{
    /// <summary>Seconds of game time.</summary>
    public static Routine CallAfterNSecond(this Component component, float seconds, Action callback) =>
        component.StartRoutine(CallAfterNSeconds(seconds, callback));

    public static Routine CallAfterNFrame(this Component component, int frameCount, Action callback) =>
        component.StartRoutine(CallAfterNFrame(frameCount, callback));

    /// <summary>After this frame has been drawn.</summary>
    public static Routine CallEndOfFrame(this Component component, Action callback) => component.StartRoutine(CallEndOfFrame(callback));

    public static Routine WaitUntilWithCallback(this Component component, Func<bool> predicate, Action callback) =>
        component.StartRoutine(WaitUntilWithCallback(predicate, callback));

    public static Routine WaitWhileWithCallback(this Component component, Func<bool> predicate, Action callback) =>
        component.StartRoutine(WaitWhileWithCallback(predicate, callback));

    public static Routine WaitWithCallback(this Component component, IEnumerator routine, Action callback) =>
        component.StartRoutine(WaitWithCallback(routine, callback));

    /// <summary>
    /// Calls at once and then after every period, as long as the condition holds. The end call comes when it no longer
    /// does, also if it never did.
    /// </summary>
    public static Routine RepeatFor(this Component component, Func<bool> sentence, float period, Action callback,
        Action? endCallback = null) =>
        component.StartRoutine(repeatForRoutine(sentence, period, callback, endCallback));

    public static IEnumerator CallAfterNSeconds(float seconds, Action callback) => After(Wait.Seconds(seconds), callback);

    public static IEnumerator CallAfterNFrame(int frameCount, Action callback) => After(new WaitForFrame(frameCount), callback);

    public static IEnumerator CallEndOfFrame(Action callback) => After(Wait.EndOfFrame, callback);

    public static IEnumerator WaitUntilWithCallback(Func<bool> predicate, Action callback) => After(Wait.Until(predicate), callback);

    public static IEnumerator WaitWhileWithCallback(Func<bool> predicate, Action callback) => After(Wait.While(predicate), callback);

    public static IEnumerator WaitWithCallback(IEnumerator routine, Action callback) => After(routine, callback);

    public static IEnumerator repeatForRoutine(Func<bool> sentence, float period, Action callback, Action? endCallback)
    {
        while (sentence())
        {
            callback();
            yield return Wait.Seconds(period);
        }
        endCallback?.Invoke();
    }

    private static IEnumerator After(object wait, Action callback)
    {
        yield return wait;
        callback();
    }
}
