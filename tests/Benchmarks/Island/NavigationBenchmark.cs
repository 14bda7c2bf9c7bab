/*
 * Times how long the game takes to work out its navigation groups and then its clouds on a
 * generated island, next to a bare flood fill over the cells those groups hold. Run first
 * calculates the groups once, since the fills are built from their result, then times the three by
 * turns in each round and compares medians. FullIsland lays things out from a fixed seed; Time and
 * Garbage each wrap a single call; PlainFill keeps its arrays between runs, so that its time is
 * that of the spreading alone.
 */
using System.Diagnostics;
using System.Runtime.CompilerServices;
using BrindleCove.Game.Map.Clouds;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Navigation;
using BrindleCove.Game.Map.Navigation.Groups;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Tests.Map;

namespace BrindleCove.Benchmarks.Island;

/// <summary>
/// Where one can walk and how far one can see, found out anew on an island as large as the home island and full of things. The
/// baseline spreads over the same cells in bare arrays that say already which of them are open.
/// </summary>
public sealed class NavigationBenchmark : IBenchmark
{
    private const int Rounds = 300;

    /// <summary>The compiler takes its time for the fast version, more so on a busy machine.</summary>
    private const double WarmUpSeconds = 2;
    private const double MostTimesBaseline = 4;

    /// <summary>What the server's settings allow a calculation in one frame.</summary>
    private const double SliceMilliseconds = 2;

    private static readonly RectI Area = new(-12, 0, 132, 104);
    private static readonly NavigationGroupType[] Groups =
        [NavigationGroupType.Reachable, NavigationGroupType.EnergyAccessible, NavigationGroupType.BasicItemAccessible,
            NavigationGroupType.Accessible];

    public string Name => "nav";

    public bool Run(TextWriter results)
    {
        var figures = new Figures(Name, results);
        using var game = new IslandGame([FullIsland()], withPeople: true);
        game.Run(game.Get<MapLoadManager>().LoadMap("Base"));
        var (groups, clouds) = (game.Get<MainNavGroupController>(), game.Get<ICloudManager>());
        groups.CalculateGroups("Base", NavigationGroupType.All, immediate: true);
        var fills = Groups.Select(group => new PlainFill(Area, new(1, 1), groups.GetGroup("Base", group, allowDirtiedMap: true))).ToList();

        var (navigation, fog, plain) = (new List<double>(), new List<double>(), new List<double>());
        var started = Stopwatch.GetTimestamp();
        while (navigation.Count < Rounds)
        {
            var times = (Time(() => groups.CalculateGroups("Base", NavigationGroupType.All, immediate: true)),
                Time(() => clouds.BuildCloudPositions(asyncWaitNavigationCalculations: false)),
                Time(() => fills.ForEach(fill => fill.Run())));
            // Whatever ends within the first two seconds is timed and thrown away; only after that
            // do the 300 rounds begin to count.
            if (Stopwatch.GetElapsedTime(started).TotalSeconds < WarmUpSeconds) continue;
            navigation.Add(times.Item1);
            fog.Add(times.Item2);
            plain.Add(times.Item3);
        }

        // Taken after the timed rounds, so that what is allocated only the first time isn't in it.
        // It is one call of each, and allocations on other threads don't show.
        var garbage = Garbage(() => groups.CalculateGroups("Base", NavigationGroupType.All, immediate: true))
            + Garbage(() => clouds.BuildCloudPositions(asyncWaitNavigationCalculations: false));

        var baseline = Figures.Median(plain);
        results.WriteLine($"{fills.Sum(fill => fill.Count)} cells in {fills.Count} groups");
        figures.Add("plain", baseline, "ms");
        figures.Add("groups", Figures.Median(navigation), "ms", baseline);
        figures.Add("fog", Figures.Median(fog), "ms", baseline);
        // The two medians are added because groups and fog are held to one limit together; the
        // other figures here carry none.
        figures.Add("total", Figures.Median(navigation) + Figures.Median(fog), "ms", baseline, MostTimesBaseline, SliceMilliseconds);
        figures.Add("garbage", garbage, "bytes");
        figures.Add("shown", Figures.Median([.. Enumerable.Range(0, Rounds).Select(_ => Time(() => clouds.RefreshComponents()))]), "ms");
        return figures.AreFine;
    }

    /// <summary>A third of the cells is covered, by single things and by larger ones.</summary>
    private static SmallIsland FullIsland()
    {
        var island = new SmallIsland("Base");
        (island.Definitions.MapRect, island.Definitions.CameraRect, island.Definitions.CloudRect) = (Area, Area, Area);
        var chance = new Random(5);
        for (var y = Area.Y; y + 1 < Area.YMax; y += 2)
        {
            for (var x = Area.X; x + 1 < Area.XMax; x += 2)
            {
                if (x is > -3 and < 20 && y is < 5 or > 70) continue; // the pivot, and the beds that are always there
                // Of eight equal chances two cover all four cells of the block, two cover one, and
                // four leave it empty: (2 * 4 + 2 * 1) / 8 = 1.25 of 4 cells, about 31 %, before
                // the skipped places are taken off.
                switch (chance.Next(8))
                {
                    case 0 or 1:
                        island.With(MapItemType.Tree, "Pine", x, y, width: 2, height: 2);
                        break;
                    case 2 or 3:
                        island.With(MapItemType.Tree, "Pine", x, y);
                        break;
                }
            }
        }

        return island;
    }

    private static long Garbage(Action action)
    {
        var before = GC.GetAllocatedBytesForCurrentThread();
        action();
        return GC.GetAllocatedBytesForCurrentThread() - before;
    }

    private static double Time(Action action)
    {
        var started = Stopwatch.GetTimestamp();
        action();
        return Stopwatch.GetElapsedTime(started).TotalMilliseconds;
    }

    /// <summary>The least that finds these cells.</summary>
    private sealed class PlainFill
    {
        private readonly bool[] _open;
        private readonly bool[] _found;
        /// <summary>
        /// As long as the map with its border. A cell is marked when it is pushed, not when it is
        /// popped, so it is pushed once at most and this can't overflow.
        /// </summary>
        private readonly int[] _stack;
        private readonly int _width;
        private readonly int _start;

        public PlainFill(RectI area, Vector2I start, IReadOnlyCollection<Vector2I> cells)
        {
            _width = area.Width + 2; // with a closed border, so that no step has to ask for the end of the map
            _open = new bool[_width * (area.Height + 2)];
            (_found, _stack) = (new bool[_open.Length], new int[_open.Length]);
            foreach (var cell in cells) _open[IndexOf(cell)] = true;
            _start = IndexOf(start);

            // Rows lie one after another, shifted by one for the border: in an area 132 wide a row
            // takes 134 places, and the area's first cell gets 134 + 0 + 1 = 135. Cells have to
            // lie inside the area, or they would land on the border or in another row.
            int IndexOf(Vector2I cell) => ((cell.Y - area.Y + 1) * _width) + cell.X - area.X + 1;
        }

        public int Count { get; private set; }

        /// <summary>
        /// Spreads from the start to the four neighbours of each cell, never diagonally; open cells
        /// with no such way to the start are not counted. The start itself is counted without a
        /// look at whether it is open.
        /// </summary>
        public void Run()
        {
            // With the marks of the last run still set, the fill would stop at once and count the
            // start alone.
            Array.Clear(_found);
            var count = 0;
            var top = 0;
            _stack[top++] = _start;
            _found[_start] = true;
            while (top > 0)
            {
                var cell = _stack[--top];
                count++;
                Enter(cell - _width);
                Enter(cell - 1);
                Enter(cell + 1);
                Enter(cell + _width);
            }

            Count = count;

            [MethodImpl(MethodImplOptions.AggressiveInlining)]
            void Enter(int next)
            {
                if (!_open[next] || _found[next]) return;
                _found[next] = true;
                _stack[top++] = next;
            }
        }
    }
}
