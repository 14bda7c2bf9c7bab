/*
 * Measures the time spent behind the closed transition screen on four voyages in a row, played
 * without a display by a game that starts on the Base island. Run waits for a playable event,
 * because the last destination is that event's map. It then hands each island to SecondsCovered
 * and records the result against the limit Most. The voyages share one game, so each starts from
 * where the one before ended.
 */
using System.Diagnostics;
using BrindleCove.Benchmarks.Frame;
using BrindleCove.Game.Expeditions;
using BrindleCove.Game.Expeditions.Voyages;
using BrindleCove.Game.Live.Islands;
using BrindleCove.Support.Headless;

namespace BrindleCove.Benchmarks.Voyage;

/// <summary>How long the player looks at the loading screen between two islands, without its coming and going.</summary>
public sealed class VoyageBenchmark : IBenchmark
{
    private const double Most = 1.5;

    public string Name => "voyage";

    public bool Run(TextWriter results)
    {
        var figures = new Figures(Name, results);
        using var surface = DriverlessSurface.Open();
        using var game = TestGame.Start(options =>
            (options.Island, options.Later, options.IsMeasured, options.Surface) = ("Base", IslandTime.SecondsTo(1), true, surface));
        game.RunUntil(() => game.Get<MapEventManager>().IsAnyPlayableEventActive);
        foreach (var island in (string[])["TreasureIsland", "Base", "GlimmerLake", game.Get<MapEventManager>().GetCurrentEventMapName()!])
            figures.Add("to " + island, SecondsCovered(game, island), "s", most: Most);
        return figures.AreFine;
    }

    private static double SecondsCovered(TestGame game, string island)
    {
        var (isThere, seconds) = (false, 0.0);
        var screen = game.Get<TransitionUI>();
        game.Get<IExpeditionManager>().StartChangeExpedition(island, _ => isThere = true);
        using var pause = new ManualResetEventSlim(); // other threads read pictures in the meantime
        while (!isThere)
        {
            var start = Stopwatch.GetTimestamp();
            game.Frames(1);
            // Frames in which the screen is still closing or already opening are left out. A
            // counted frame is stretched to its full share of real time, so that the other threads
            // get as long for their work as in play.
            if (!screen.IsClosed) continue;
            while (Stopwatch.GetElapsedTime(start).TotalSeconds < 1.0 / FakeClock.FramesPerSecond) pause.Wait(1);
            seconds += Stopwatch.GetElapsedTime(start).TotalSeconds;
        }

        // Uncounted time for the game to run on before the next voyage begins.
        game.Seconds(3);
        return seconds;
    }
}
