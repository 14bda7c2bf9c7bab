/*
 * Times two runs of one second each, with two seconds after each run, to show how plain timers and
 * timers with phases add up differently.
 */
namespace BrindleCove.Framework.Tests.Core.Lifecycle;

public sealed class TimerHelperTests
{
    [Fact]
    public void Runs_add_up_and_phases_measure_from_the_first_start()
    {
        using var project = TestProject.Start();
        for (var run = 0; run < 2; run++)
        {
            TimerHelper.StartTimer("Pause");
            TimerHelper.StartTimer("Load", run.ToString());
            project.Game.Seconds(1);
            TimerHelper.EndTimer("Pause");
            TimerHelper.EndTimer("Load", run.ToString());
            project.Game.Seconds(2);
        }

        // Pause runs from 0 to 1 and from 3 to 4, which adds up to 2. Load counts from its first
        // start at 0 to its last end at 4, while its details hold 1 for each phase and 2 as their
        // total.
        Assert.Equal(2, TimerHelper.GetElapsedTime("Pause"), 0.01f);
        Assert.Equal(4, TimerHelper.GetElapsedTime("Load"), 0.01f);
        var details = (Dictionary<string, float>)TimerHelper.GetTimesAsExtra([], ["Load", "Never"])["Load_Details"]!;
        Assert.Equal(["0", "1", "_Total", "_FinishCount"], details.Keys);
        Assert.Equal([1, 1, 2, 2], details.Values.Select(value => MathF.Round(value, 2)));

        TimerHelper.Clear();
        Assert.Equal(-1, TimerHelper.GetElapsedTime("Load"));
    }
}
