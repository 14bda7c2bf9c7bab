/*
 * Checks that many quick signals are gathered into one, sent a fixed delay after the first of
 * them. DelayedCatches sums up each Catch, and DelayedSignalManager has it send the sum as Catches
 * once its two seconds are over. The subscriber notes time and sum, and fires one more Catch from
 * inside the handler to see that it starts a new burst.
 */
using BrindleCove.Framework.Core.Signals;

namespace BrindleCove.Framework.Tests.Core;

public sealed class DelayedSignalManagerTests
{
    [Fact]
    public void A_burst_arrives_as_one_a_set_time_after_its_first_signal()
    {
        using var framework = new StartedFramework(install: container =>
        {
            container.Bind<IDelayedSignal>().To<DelayedCatches>().AsObject().Single();
            container.BindSelfAndInterfaces<DelayedSignalManager>().AsComponent().Single().Eager();
        }).UntilReady();
        var told = new List<(double Time, int Fish)>();
        framework.Project.Signals.Subscribe<Catches>(signal =>
        {
            told.Add((Math.Round(Time.Now, 1), signal.Fish));
            if (signal.Fish == 10) framework.Project.Signals.Fire(new Catch(7)); // isn't lost, but comes with the next burst
        });
        var start = Time.Now;

        foreach (var fish in new[] { 1, 2, 3 })
        {
            framework.Project.Signals.Fire(new Catch(fish));
            framework.Game.Seconds(0.5f);
        }
        // 1.5 seconds have passed, still less than the delay.
        Assert.Empty(told);
        framework.Game.Seconds(1);
        framework.Project.Signals.Fire(new Catch(10));
        framework.Game.Seconds(5);

        // 1, 2 and 3 begin at 0 and arrive as 6 at 2 seconds, so later signals don't push the time
        // back. The 10 is fired at 2.5 and arrives at 4.5, and the 7 fired right then follows at
        // 6.5.
        Assert.Equal([(Math.Round(start + 2, 1), 6), (Math.Round(start + 4.5, 1), 10), (Math.Round(start + 6.5, 1), 7)], told);
    }

    private sealed record Catch(int Fish);
    private sealed record Catches(int Fish);

    private sealed class DelayedCatches : DelayedSignalBase<Catch>
    {
        private int _fish;

        protected override float DelaySeconds => 2;
        public override void SetOrAdd(Catch signal) => _fish += signal.Fish;

        public override void Fire(SignalBus signalBus)
        {
            signalBus.Fire(new Catches(_fish));
            _fish = 0;
        }
    }
}
