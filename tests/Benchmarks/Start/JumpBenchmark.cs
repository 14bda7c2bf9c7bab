using System.Diagnostics;
using BrindleCove.Benchmarks.Frame;
using BrindleCove.Support.Headless;
using BrindleCove.Tools.Cheats.Entries.Story;

namespace BrindleCove.Benchmarks.Start;

/// <summary>How soon the makers' jump leads to a quest: from "Apply" until the island is seen.</summary>
public sealed class JumpBenchmark : IBenchmark
{
    private const double Most = 2000;

    /// <summary>In the cove at the beginning and at the end, and on islands.</summary>
    private static readonly int[] Quests = [14, 2256, 2101, 2061, 25];

    public string Name => "jump";

    public bool Run(TextWriter results)
    {
        var figures = new Figures(Name, results);
        using var surface = DriverlessSurface.Open();
        using var game = TestGame.Start(options => (options.IsStaff, options.IsMeasured, options.Surface) = (true, true, surface));
        game.JumpTo(Quests[0]); // the code is new to this process, while the real game gets it ready behind its title
        game.Seconds(2);
        foreach (var quest in Quests)
        {
            var work = ThreadTime.Milliseconds;
            game.Cheat<CheatStoryQuest>().Apply(quest, resetData: true, isRequiredItemsNeeded: true);
            var time = Pass(() => !game.IsInMainScene);
            figures.Add($"to {quest}, saved", time, "ms");
            time += Pass(() => game.IsInMainScene && !game.IsShown("Fade"));
            figures.Add($"to {quest}", time, "ms", most: Most);
            figures.Add($"to {quest}, work", ThreadTime.Milliseconds - work, "ms"); // a busy machine doesn't count
            game.Seconds(2);
        }

        return figures.AreFine;

        // At the pace of a screen: other threads read pictures in the meantime.
        double Pass(Func<bool> until)
        {
            using var pause = new ManualResetEventSlim();
            var start = Stopwatch.GetTimestamp();
            while (!until())
            {
                var frame = Stopwatch.GetTimestamp();
                game.Frames(1);
                while (Stopwatch.GetElapsedTime(frame).TotalSeconds < 1.0 / FakeClock.FramesPerSecond) pause.Wait(1);
            }

            return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        }
    }
}
