using BrindleCove.Framework.Data;
using BrindleCove.Support.Saves;

namespace BrindleCove.Benchmarks;

/// <summary>What the game waits for while a player who has come far is saved: every record changed, the disk on a worker.</summary>
public sealed class SaveBenchmark : IBenchmark
{
    private const double Most = 8;
    private const double IdleFrameMilliseconds = 0.1;
    private const int Rounds = 60;
    private const int SoonAfter = 5;

    public string Name => "save";

    public bool Run(TextWriter results)
    {
        using var game = new SavedGame { UsesWorkers = true };
        game.Start();
        AdvancedPlayer.Fill(WispDataConstants.dataDict, game.Data.SetData);

        var first = Measure(game);
        var others = Enumerable.Range(0, Rounds).Select(_ => Measure(game)).ToList();
        var figures = new Figures(Name, results);
        figures.Add("file", new FileInfo(game.SaveFile).Length / 1024.0, "KB");
        figures.Add("the first time", first, "ms");
        figures.Add("soon after", others.Take(SoonAfter).Max(), "ms", most: Most); // the memory is new, too
        figures.Add("game thread", Figures.Median(others), "ms", most: Most);
        figures.Add("the slowest", others.Max(), "ms");
        return figures.AreFine;
    }

    /// <summary>From the order to save until it is confirmed, without the frames in which the game only waits for the disk.</summary>
    private static double Measure(SavedGame game)
    {
        foreach (var (keyword, record) in WispDataConstants.dataDict.ToList()) game.Data.SetData(keyword, record);
        var isDone = false;
        var busy = Time(() => game.Data.SyncData(false, _ => isDone = true));
        while (!isDone)
        {
            var frame = Time(() => game.Game.Frames(1));
            if (frame > IdleFrameMilliseconds) busy += frame;
        }
        return busy;
    }

    private static double Time(Action action)
    {
        var started = ThreadTime.Milliseconds; // other programs on the machine don't count
        action();
        return ThreadTime.Milliseconds - started;
    }
}
