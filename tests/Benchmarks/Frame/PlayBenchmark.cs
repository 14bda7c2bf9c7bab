using BrindleCove.Support;
using BrindleCove.Support.LongPlay;

namespace BrindleCove.Benchmarks.Frame;

/// <summary>Ten minutes on the largest island: what a frame leaves behind while nobody does anything, and how long the collector of such things stops the game.</summary>
public sealed class PlayBenchmark : IBenchmark
{
    private const int IdleFrames = 1200;
    private const int MostGarbage = 2048;
    private const double PlayedSeconds = 600;
    private const double LongestPause = 2;

    public string Name => "play";

    public bool Run(TextWriter output)
    {
        var figures = new Figures(Name, output);
        using var game = TestGame.Start(options => (options.Island, options.Picture) = ("Base", (1280, 720)));
        game.TapTitleAway();
        game.Seconds(20);
        figures.Add("idle garbage", Figures.Median([.. Enumerable.Range(0, IdleFrames).Select(_ => GarbageOfFrame(game))]), "bytes", most: MostGarbage);

        var watch = new SceneObject("Watch").Add<PauseWatch>();
        var collections = GC.CollectionCount(0);
        new PatientPlayer(game).Play(PlayedSeconds);
        figures.Add($"longest of {GC.CollectionCount(0) - collections} pauses", watch.Pauses.Max(), "ms", most: LongestPause);
        figures.Add("all pauses", watch.Pauses.Sum(), "ms");
        return figures.AreFine;
    }

    private static double GarbageOfFrame(TestGame game)
    {
        var allocated = GC.GetAllocatedBytesForCurrentThread();
        game.Frames(1);
        return GC.GetAllocatedBytesForCurrentThread() - allocated;
    }

    /// <summary>Notes in each frame how long everything stood still since the last one.</summary>
    private sealed class PauseWatch : Component
    {
        private TimeSpan _total = GC.GetTotalPauseDuration();

        public List<double> Pauses { get; } = new(40_000);

        protected override void OnUpdate()
        {
            var total = GC.GetTotalPauseDuration();
            Pauses.Add((total - _total).TotalMilliseconds);
            _total = total;
        }
    }
}
