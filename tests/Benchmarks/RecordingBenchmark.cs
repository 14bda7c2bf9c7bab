/*
 * Weighs two things the game does to record itself: counting a frame and writing a log record. Run
 * starts the framework with analytics installed and a backend that takes logs, waits until the
 * logger is ready, then has Time average many calls of each. The two are joined into a share of
 * one frame, the only figure with a limit.
 */
using BrindleCove.Backend;
using BrindleCove.Framework.Backend.Logs;
using BrindleCove.Game.Analytics;
using BrindleCove.Game.Analytics.Measuring;

namespace BrindleCove.Benchmarks;

/// <summary>What it costs the game to take notes of itself, with the uploader and the backend behind it.</summary>
public sealed class RecordingBenchmark : IBenchmark
{
    private const int Frames = 1_000_000;
    private const int Records = 5_000;

    /// <summary>Far more than anybody does in a second.</summary>
    private const int RecordsInASecond = 5;
    private const double BusyFrameMilliseconds = 4;

    public string Name => "recording";

    public bool Run(TextWriter results)
    {
        var figures = new Figures(Name, results);
        using var game = new StartedFramework(
            content: content =>
                content.Add("resources",
                new() { ["FirehoseConfig"] = File.ReadAllText(Path.Combine(ContentFolder.Find(), "resources", "FirehoseConfig.json")) }),
            install: container =>
            {
                Installer.Install<AnalyticsInstaller>(container);
                container.BindSelfAndInterfaces<LogExtraHandler>().AsObject().Single().Eager();
            },
            backend: new BackendOptions { TakesLogs = true });
        game.Game.RunUntil(() => game.Get<FirehoseLogger>().IsReady(), 60);

        var track = new PerformanceInfo();
        var frame = Time(Frames, () => track.UpdateFPS(59));
        var record = Time(Records, () => LogManager.LogAction(LogConstants.LEVEL_UP, 6)); // with the batches that are sent meanwhile
        figures.Add("counting a frame", frame * 1e6, "ns");
        figures.Add("writing a record", record * 1e3, "us");
        // Both times are in milliseconds, and five records a second at 60 frames make a twelfth of
        // a record per frame. With 0.0001 ms a frame and 0.012 ms a record that is 0.0011 of 4 ms,
        // or 0.0275 %.
        figures.Add("share of a busy frame", 100 * (frame + (record * RecordsInASecond / 60)) / BusyFrameMilliseconds, "%", most: 1);
        return figures.AreFine;
    }

    /// <summary>Milliseconds for each.</summary>
    private static double Time(int times, Action action)
    {
        // A tenth as many calls go ahead untimed, 500 for the records, to keep first-call costs
        // out of the average.
        for (var i = 0; i < times / 10; i++) action();
        var started = ThreadTime.Milliseconds;
        for (var i = 0; i < times; i++) action();
        return (ThreadTime.Milliseconds - started) / times;
    }
}
