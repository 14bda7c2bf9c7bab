/*
 * Checks that StabilityService can tell at the next start whether the last run ended as it should.
 * The service leaves a note in the preferences while the game runs, so a test copies the device
 * folder in the middle of a run and starts a second project on the copy. What the second start
 * finds is either a clean end or an unexpected shutdown, which is logged together with the traces
 * set by SetKeyValue.
 */
using BrindleCove.Framework.Core.Stability;
using BrindleCove.Support.Headless;
using BrindleCove.Support.Saves;

namespace BrindleCove.Framework.Tests.Core;

public sealed class StabilityServiceTests
{
    private const string Unexpected = "Unexpected shutdown detected.";

    [Theory]
    [InlineData("while it was played", true)]
    [InlineData("behind another window", false)]
    [InlineData("minimised", false)]
    [InlineData("as it should", false)]
    [InlineData("and left a broken note", true)]
    public void The_next_start_knows_how_the_last_run_ended(string end, bool isCrash)
    {
        using var device = new DeviceFolder();
        using var run = Start(device);
        Assert.False(StabilityService.IsUnexpectedShutdownDetected);
        // "while it was played" has no case of its own: nothing is done, and the copied folder
        // looks as after a crash.
        switch (end)
        {
            case "behind another window":
                // A game in the background may be ended by the system at any time, so this does
                // not count as a crash. The frame afterwards lets the service take notice.
                run.Game.Window.Report(new PlatformEvent.Focused(false));
                run.Game.Frames(1);
                break;
            case "minimised":
                run.Game.Window.Minimize();
                run.Game.Frames(1);
                break;
            case "as it should":
                StabilityService.SetSafeQuit();
                break;
            case "and left a broken note":
                // This is no complete JSON. A note that can't be read counts as an unexpected
                // shutdown and must not stop the start.
                Preferences.Set("Velmora.StabilityInfo", "{");
                Preferences.Flush();
                break;
        }

        // Its files as they are at this moment; the end of the test would tidy up.
        using var afterwards = device.Copy();
        run.Dispose();
        using var next = Start(afterwards);

        Assert.Equal(isCrash, StabilityService.IsUnexpectedShutdownDetected);
        // The version and the system are the same in both runs, so neither may be reported as
        // updated.
        Assert.False(StabilityService.IsAppUpdated || StabilityService.IsOsUpdated);
    }

    /// <summary>The former scenes may go before the first one comes again, or after it.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    public void A_restart_within_the_process_is_no_shutdown(int framesBetween)
    {
        using var run = TestProject.Start(scene: builder => builder.New<StabilityService>("Stability"));
        var scene = Scenes.Active.Name;
        Contexts.DestroyAll();
        // With zero frames the scene is loaded at once, before the loop has run after the contexts
        // were destroyed.
        run.Game.Frames(framesBetween);
        Scenes.Load(scene);
        run.Game.Frames(3);
        Assert.False(StabilityService.IsUnexpectedShutdownDetected);
        Assert.NotNull(Scenes.First<StabilityService>());
    }

    [Fact]
    public void A_crash_is_reported_with_the_last_traces()
    {
        using var device = new DeviceFolder();
        using var run = Start(device);
        StabilityService.SetKeyValue("Popup", "Market");
        // Saving writes the traces set so far, so Popup is stored as "Market" along with Level.
        // The next line changes it without saving, and the copy still holds "Market".
        StabilityService.SetKeyValue("Level", 7, save: true);
        StabilityService.SetKeyValue("Popup", "Never stored");
        var scene = Scenes.Active.Name;
        using var afterwards = device.Copy();
        run.Dispose();

        using var next = Start(afterwards);
        var logger = RecordingLogger.Add();

        // Single also makes sure that the shutdown is reported just once.
        var details = (IReadOnlyDictionary<string, object?>)logger.Dev(Unexpected).Single().Extra!["shutdownDetails"]!;
        // Scene was not set by the test; the service adds it by itself. Level is converted because
        // a number that was stored and read again may come back as another type.
        Assert.Equal(("Market", 7, scene), (details["Popup"]?.ToString(), Convert.ToInt32(details["Level"]), details["Scene"]?.ToString()));
    }

    private static TestProject Start(DeviceFolder device) => TestProject.Start(
        options: new HeadlessOptions { DataFolder = device.Path }, scene: builder => builder.New<StabilityService>("Stability"));
}
