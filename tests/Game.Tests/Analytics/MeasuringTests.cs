/*
 * Checks the measurements that the game takes of itself: frame rates, durations, the reports on a
 * run and the lines kept for a crash report. Most tests start a whole session and steer its clock,
 * where Skip makes time jump without running frames. Reports go from one run to the next through a
 * shared device folder.
 */
using BrindleCove.Framework.Program.OutsideServices;
using BrindleCove.Game.Analytics.Measuring;
using BrindleCove.Support.Saves;

namespace BrindleCove.Game.Tests.Analytics;

public sealed class MeasuringTests
{
    /// <summary>
    /// Of an even number of rates the lower middle one is the median, 30 and not 45. The shares are
    /// parts of 60: 30 / 60 = 0.5 and 45 / 60 = 0.75. A rate of 75 comes out as 60, and no frames
    /// at all give zeros.
    /// </summary>
    [Theory]
    [InlineData(new[] { 30, 30, 60, 60 }, 30, 45, 0.5f, 0.75f)]
    [InlineData(new[] { 75 }, 60, 60, 1f, 1f)]
    [InlineData(new int[0], 0, 0, 0f, 0f)]
    public void Frames_are_told_by_their_median_and_average(int[] rates, int median, int average, float medianShare, float averageShare)
    {
        using var loop = TestLoop.Start();
        var info = new PerformanceInfo();
        foreach (var rate in rates) info.UpdateFPS(rate);
        info.CalculateFPS();
        Assert.Equal((median, average, medianShare, averageShare),
            (info.FPS.Median, info.FPS.Average, info.NormalizedFPS.Median, info.NormalizedFPS.Average));
    }

    [Fact]
    public void Durations_of_the_same_kind_are_averaged()
    {
        using var game = SessionTests.Start();
        var durations = game.Get<DurationAnalyticsManager>();
        foreach (var seconds in new[] { 1, 2, 3 })
        {
            durations.StartTracking("Loading", "Sea");
            game.Game.Seconds(seconds);
            durations.StopTracking("Loading", "Island");
        }
        // Opens a second track, which counts its sample before it is stopped. The first one has (1
        // + 2 + 3) / 3 = 2 seconds.
        durations.StartTracking("Loading", "Market");
        Assert.Equal([3, 1], durations.AllTracks.Select(track => track.SampleCount));
        Assert.Equal(2, durations.AllTracks[0].Duration, 0.1);
    }

    [Fact]
    public void A_frame_that_takes_long_counts_in_full_and_a_pause_not_at_all()
    {
        using var game = SessionTests.Start();
        var durations = game.Get<DurationAnalyticsManager>();
        durations.StartTracking("Loading", "Sea");
        game.Game.Clock.Skip(2);
        game.Game.Frames(1);
        game.Game.Minimize(60);
        // No frame follows, so StopTracking has to count the time since the last one itself: 2 + 1
        // = 3 seconds, without the 60 spent minimised.
        game.Game.Clock.Skip(1);
        Assert.Equal(3, durations.StopTracking("Loading", "Island").Duration, 0.1);
    }

    [Fact]
    public void What_runs_behind_the_loading_screen_says_nothing_of_the_island()
    {
        using var game = SessionTests.Start();
        EnterIsland(game.Game, secondsBehindLoadingScreen: 5);
        for (var i = 0; i < 60; i++)
        {
            // On top of a normal frame of 1/60 second this makes 1/15, hence the median of 15. The
            // frames from behind the loading screen would outnumber these 60 and raise it.
            game.Game.Clock.Skip(0.05);
            game.Game.Frames(1);
        }

        var island = game.Get<PerformanceAnalyticsManager>().ActiveTracks["Main"];
        island.CalculateFPS();
        Assert.Equal(15, island.FPS.Median);
    }

    [Fact]
    public void A_run_is_reported_by_the_next_one_once()
    {
        using var device = new DeviceFolder();
        // Has to be disposed of before the next run starts on the same folder, which reads what
        // this one left there.
        using (var game = SessionTests.Start(device.Path)) EnterIsland(game.Game, secondsBehindLoadingScreen: 2);

        Assert.Equal(["Overall", "Main", "Test_Main"], Reports());
        Assert.Equal(["Overall"], Reports()); // of the run that read the first ones

        string[] Reports()
        {
            using var game = SessionTests.Start(out var log, device.Path);
            var reports = log.Records.Where(record => record.Kind == LogTypes.Performance).ToList();
            Assert.All(reports, report => Assert.Equal(true, report.Extra!["Finished"])); // nothing has crashed
            Assert.All(reports, report => Assert.True(report.LogTime > 0)); // of the run that it tells of
            return [.. reports.Select(record => record.Text)];
        }
    }

    [Fact]
    public void A_crash_report_knows_what_was_done_last()
    {
        using var game = SessionTests.Start();
        var reports = game.Get<OutsideCrashReports>();
        Assert.Equal((Scenes.Active.Name, "Internet"), (reports.Values["Scene"], reports.Values["InternetStatus"]));

        LogManager.LogAction(LogConstants.CARGO_QUEST_SUCCESS);
        Assert.Equal("Action | CARGO_QUEST_SUCCESS -> 0", reports.Lines.Last());
        // More lines than the 64 that are kept, so the oldest drop out and the newest stays last.
        for (var i = 0; i < 100; i++) App.Log(LogKind.Info, $"step {i}");
        Assert.Equal("AppLog | [Log] step 99", reports.Lines.Last());
        Assert.Equal(64, reports.Lines.Count);
    }

    /// <summary>
    /// The given time passes twice: with "Preloader" active, then with "Main" active but
    /// "Preloader" still loaded. Only unloading it ends the loading screen, so frames meant to
    /// count for the island have to follow this call.
    /// </summary>
    private static void EnterIsland(TestLoop game, float secondsBehindLoadingScreen)
    {
        foreach (var scene in new[] { "Preloader", "Main" })
        {
            Scenes.Define(scene, _ => { });
            Scenes.Load(scene, LoadMode.Additive);
        }
        game.Frames(2);
        foreach (var scene in new[] { "Preloader", "Main" })
        {
            Scenes.Active = Scenes.AllLoaded.First(loaded => loaded.Name == scene);
            game.Seconds(secondsBehindLoadingScreen);
        }
        Scenes.Unload("Preloader");
        game.Frames(2);
    }
}
