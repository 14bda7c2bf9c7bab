/*
 * Runs the routine manager in a test project and moves game time on by seconds or frames.
 * Callbacks and the Count routine raise one shared counter, from which the tests read what ran and
 * how often.
 */
using System.Collections;
using BrindleCove.Framework.Backend.Routines;

namespace BrindleCove.Tests.Framework.Backend;

public sealed class RoutineManagerTests : IDisposable
{
    private readonly TestProject _project =
        TestProject.Start(container => container.BindSelfAndInterfaces<RoutineManager>().AsComponent().Single().Eager());
    private int _calls;

    public void Dispose() => _project.Dispose();

    [Fact]
    public void Conditions_are_asked_at_once_and_then_again()
    {
        var (routines, ended, checks) = (_project.Get<RoutineManager>(), 0, 0);
        routines.WaitFor(() => false, () => _calls++);
        Assert.Equal(1, _calls);

        // One call is counted already. The condition holds at checks 1 and 2 and fails at 3, so
        // two more calls make 3, and the end is told once.
        routines.RepeatFor(() => ++checks < 3, 1, () => _calls++, () => ended++);
        _project.Game.Seconds(5);
        Assert.Equal((3, 1), (_calls, ended));
    }

    [Fact]
    public void A_key_stays_taken_until_somebody_frees_it()
    {
        var routines = _project.Get<RoutineManager>();
        Assert.True(routines.RegisterAndStartRoutine("a", Count(1)));
        _project.Game.Seconds(1);
        Assert.False(routines.RegisterAndStartRoutine("a", Count(1)));
        Assert.True(routines.StopRegisteredRoutine("a"));
        Assert.False(routines.StopRegisteredRoutine("a"));

        _calls = 0;
        routines.RegisterAndStartRoutine("a", Count(100));
        routines.RegisterAndStartRoutine("b", Count(100));
        // This frees the key but leaves the routine running, so the stop of all registered ones no
        // longer reaches it.
        routines.RemoveRegisteredRoutine("b");
        routines.StopAllRegisteredRoutines();
        _project.Game.Frames(10);
        // Both routines count once when they are registered, which makes 2; "b" adds one in each
        // of the 10 frames.
        Assert.Equal(2 + 10, _calls); // "a" has stopped, "b" goes on
    }

    private IEnumerator Count(int times)
    {
        for (var i = 0; i < times; i++)
        {
            _calls++;
            yield return null;
        }
    }
}
