/*
 * Measures the merge board in one run: first the median frame of the cove as baseline, then the
 * time to open the board, then the frames and allocations of a drag across it. The order matters,
 * since the baseline must be taken before the board opens and the board filled before a piece is
 * picked up. Each figure goes to Figures, whose verdict Run returns.
 */
using System.Diagnostics;
using BrindleCove.Game.Common.Merge;
using BrindleCove.MergeGame.Board;

namespace BrindleCove.Benchmarks.Frame;

/// <summary>The merge table with something in each cell, while a thing is dragged over it, against the cove before it was opened.</summary>
public sealed class MergeTableBenchmark : IBenchmark
{
    private const int Rounds = 600;
    private const int MostGarbage = 2048;
    private const double LongestOpening = 1000;

    public string Name => "table";

    public bool Run(TextWriter output)
    {
        var figures = new Figures(Name, output);
        using var surface = DriverlessSurface.Open();
        using var game = TestGame.Start(options => (options.Island, options.IsMeasured, options.Surface) = ("Base", true, surface));
        game.TapTitleAway();
        game.Seconds(10);
        var cove = Figures.Median([.. Enumerable.Range(0, Rounds).Select(_ => ThreadTime.Of(() => game.Frames(1)))]);

        // Wall time here, not thread time: waiting counts as well, and the lesson and the filling
        // come after the figure is taken.
        var watch = Stopwatch.StartNew();
        game.Get<IMergeLaunchManager>().StartMerge();
        game.RunUntil(() => TileMap.IsManagerActive() && TileMap.Instance.IsLoaded());
        figures.Add("opening", watch.Elapsed.TotalMilliseconds, "ms", most: LongestOpening);
        game.PlayMergeLesson();
        // The call does the work; the loop ends at the first false.
        while (TileMap.Instance.GenerateNewTile(2, TileMap.Instance.BoardContainer)) { }
        game.Seconds(3);

        var (times, garbage) = (new List<double>(), new List<double>());
        var held = TileMap.Instance.GetBoardValuesList().First(cell => cell.Item.TileBehaviour.CanMove());
        var from = TileMap.Instance.Camera.WorldToScreen(held.Transform.Position);
        game.Loop.Finger.Press(from);
        for (var i = 0; i < Rounds; i++)
        {
            // The finger traces an ellipse from the point of the press: step 0 moves nothing, step
            // 31 is about 200 across and 98 along y.
            var (sin, cos) = MathF.SinCos(i * 0.05f);
            var allocated = GC.GetAllocatedBytesForCurrentThread();
            times.Add(ThreadTime.Of(() => game.Loop.Finger.MoveTo(from + new Vector2(sin * 200, (1 - cos) * 100))));
            garbage.Add(GC.GetAllocatedBytesForCurrentThread() - allocated);
        }

        figures.Add("frame while dragging, and in the cove", Figures.Median(times), "ms", cove);
        figures.Add("garbage", Figures.Median(garbage), "bytes", most: MostGarbage);
        return figures.AreFine;
    }
}
