using System.Globalization;
using BrindleCove.Desktop;
using SDL;

namespace BrindleCove.Tests.Desktop;

[Collection(nameof(SDL3))]
public sealed class ClockTests
{
    [LinuxFact]
    public void A_game_that_nobody_sees_sleeps_from_frame_to_frame()
    {
        const int frames = 5, paused = 10;
        SDL3.SDL_Quit(); // without a screen, nothing tells of events, and a window that another test has opened looks for them all the time
        var clock = new DesktopClock();
        clock.WaitForFrame(paused);
        var before = TimesAsleep();
        for (var i = 0; i < frames; i++) clock.WaitForFrame(paused);
        Assert.InRange(TimesAsleep() - before, 1, frames * 5); // whoever is late on a busy machine sleeps less often
    }

    [Fact]
    public void After_a_pause_the_next_frame_comes_as_soon_as_any()
    {
        const int paused = 1, usual = 60;
        var clock = new DesktopClock();
        clock.WaitForFrame(paused);
        var before = clock.Real;
        clock.WaitForFrame(usual);
        Assert.InRange(clock.Real - before, 0, 0.5); // the long frame would have taken a second
    }

    private static int TimesAsleep()
    {
        const string field = "voluntary_ctxt_switches:";
        return int.Parse(File.ReadLines("/proc/thread-self/status")
            .First(line => line.StartsWith(field, StringComparison.Ordinal))[field.Length..], CultureInfo.InvariantCulture);
    }
}
