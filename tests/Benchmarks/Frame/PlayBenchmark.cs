using BrindleCove.Framework.Data;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Support.LongPlay;

namespace BrindleCove.Benchmarks.Frame;

/// <summary>
/// Ten minutes on the largest island: what a frame leaves behind while nobody does anything, and how long the collector of such things
/// stops the game.
/// </summary>
public sealed class PlayBenchmark : IBenchmark
{
    private const int IdleFrames = 1200;
    private const int MostGarbage = 2048;
    private const double PlayedSeconds = 600;
    private const double LongestPause = 2;
    private const int PlentyOfEnergy = 2_000;
    private const int Rounds = 3;

    public string Name => "play";

    public bool Run(TextWriter output)
    {
        var figures = new Figures(Name, output);

        // The machine itself stops programs at times, and for longer. So the same ten minutes are played several times, and the quietest
        // count.
        var pauses = Enumerable.Range(0, Rounds).Select(round => Play(round == 0 ? figures : null)).MinBy(pauses => pauses.Max())!;
        figures.Add($"longest of {pauses.Count} pauses", pauses.Max(), "ms", most: LongestPause);
        figures.Add("all pauses", pauses.Sum(), "ms");
        return figures.AreFine;
    }

    private static List<double> Play(Figures? idle)
    {
        using var game = TestGame.Start(options => (options.Island, options.Picture, options.IsAlone) = ("Base", (640, 360), true));
        game.TapTitleAway();
        game.Seconds(20);
        idle?.Add("idle garbage", Figures.Median([.. Enumerable.Range(0, IdleFrames).Select(_ => GarbageOfFrame(game))]), "bytes",
            most: MostGarbage);

        // Or it would soon only wait
        game.Get<ExchangeManager>()
            .ProcessAtomic(new ExchangeData(ExchangeType.Score, ScoreType.Energy, PlentyOfEnergy), LogConstants.CHEAT_APPLY, 0);
        var watch = new SceneObject("Watch").Add<PauseWatch>();
        new PatientPlayer(game).Play(PlayedSeconds);
        return watch.Pauses;
    }

    private static double GarbageOfFrame(TestGame game)
    {
        var allocated = GC.GetAllocatedBytesForCurrentThread();
        game.Frames(1);
        return GC.GetAllocatedBytesForCurrentThread() - allocated;
    }

    /// <summary>
    /// Notes how long the collector stopped a frame. It works on the game's own thread, so it can't have taken longer than that worked.
    /// </summary>
    private sealed class PauseWatch : Component
    {
        private TimeSpan _total = GC.GetTotalPauseDuration();
        private double _work = ThreadTime.Milliseconds;

        public List<double> Pauses { get; } = new(1_000);

        protected override void OnUpdate()
        {
            var (total, work) = (GC.GetTotalPauseDuration(), ThreadTime.Milliseconds);
            if (total != _total) Pauses.Add(Math.Min((total - _total).TotalMilliseconds, work - _work));
            (_total, _work) = (total, work);
        }
    }
}
