using System.Diagnostics;
using BrindleCove.Game.Common.Access;
using BrindleCove.Game.Company.Clans.Hud;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Levels;
using BrindleCove.Game.Start.MainScene;
using BrindleCove.Support;

namespace BrindleCove.Soak.Year;

/// <summary>
/// A year of the cove after its story: somebody comes daily for a month, then weekly for three, then not at all for as long.
/// </summary>
internal sealed class YearPlay
{
    private const int DaySeconds = 24 * 60 * 60;
    private const int DailyVisits = 28;
    private const int WeeklyVisits = 13;
    private const int LongestPause = 91;

    /// <summary>They come a little later each time.</summary>
    private const int SecondsLater = 60;

    /// <summary>A visit in which they are killed dies within so many of its steps.</summary>
    private const int StepsToLive = 40;

    /// <summary>People who walk hold a lock on themselves meanwhile, and the button of clubs stays away until somebody has joined.</summary>
    private static readonly string[] MeantToStay = ["DefaultIdleBehaviour.", $"{nameof(ClanArea)}.{nameof(ClanArea.HideLockBin)}"];

    private readonly Ledger _ledger = new();
    private readonly MemoryWatch _memory = new();
    private readonly List<string> _faults = [];
    private readonly Random _random;
    private readonly bool _isKilled;
    private readonly TestGame _game;

    private YearPlay(int seed, bool isKilled)
    {
        (_random, _isKilled) = (new(seed), isKilled);
        _game = TestGame.Start(options =>
        {
            (options.Island, options.Seed, options.Ledger) = ("Base", seed, _ledger);
            options.Settings["TournamentEnabled"] = "true";
            options.Settings[UnaskedWindows.SecondsAfterGreetingKey] = "600"; // as players have it
        });
    }

    /// <param name="days">How long the year is.</param>
    /// <param name="seed">Plays the same way again.</param>
    /// <param name="isKilled">Every other visit ends at any moment, and nobody gets to save.</param>
    public static bool Run(int days, int seed, bool isKilled)
    {
        var (year, watch) = (new YearPlay(seed, isKilled), Stopwatch.StartNew());
        using (year._game) year.Live(days);
        Console.WriteLine(
            $"{days} days in {watch.Elapsed.TotalSeconds:0} s: {(year._faults.Count == 0 ? "fine" : $"{year._faults.Count} faults")}");
        return year._faults.Count == 0;
    }

    private static IEnumerable<int> Pauses()
    {
        while (true)
        {
            for (var i = 0; i < DailyVisits; i++) yield return 1;
            for (var i = 0; i < WeeklyVisits; i++) yield return 7;
            yield return LongestPause;
        }
    }

    /// <summary>Windows that may greet somebody who was away for so many days.</summary>
    private static int MostGreetings(int days) => days switch { 1 => 2, < 14 => 4, _ => 3 };

    private void Live(int days)
    {
        var (day, pause) = (0, 0);
        foreach (var next in Pauses())
        {
            Come(day, pause);
            if ((day += next) > days) break;
            _game.CloseFor((next * DaySeconds) + SecondsLater);
            pause = next;
        }

        if (_memory.IsGrowing) Blame(day, "The memory grows");
        Console.WriteLine(_memory);
        foreach (var line in _ledger.Describe(DiffConstants.Coin, DiffConstants.Gem, DiffConstants.Energy, DiffConstants.Experience))
            Console.WriteLine(line);
    }

    private void Come(int day, int pause)
    {
        var (visit, last, errors) = (new Visit(_game), "came", _game.Errors.Count());
        try
        {
            var greetings = visit.ReadGreetings();
            if (pause > 0 && greetings.Count > MostGreetings(pause))
                Blame(day, $"Too many greetings after {pause} days: {string.Join(", ", greetings)}");
            var stepsLeft = _isKilled && _random.Next(2) == 0 ? _random.Next(StepsToLive) : int.MaxValue;
            foreach (var step in visit.Play())
            {
                last = step;
                if (stepsLeft-- == 0) break;
            }

            if (stepsLeft < 0) Kill();
            new Visit(_game).GoHome();
            foreach (var held in HeldLocks.Find().Where(held => !MeantToStay.Any(held.StartsWith)))
                Blame(day, $"A lock is left: {held}");
        }
        catch (Exception trouble) when (trouble is TimeoutException or InvalidOperationException)
        {
            Blame(day, $"{last}: {trouble.Message}");
        }

        foreach (var fault in _game.Errors.Skip(errors).Distinct().Concat(visit.Faults).Concat(_ledger.TakeGaps(_game)))
            Blame(day, $"{last}: {fault}");
        _memory.Look();
        Console.WriteLine($"Day {day,3}: level {_game.Get<LevelManager>().GetLevel()}, {visit}, {last}");
    }

    private void Kill()
    {
        _game.Frames(_random.Next(200));
        _game.Kill();
        _ledger.Reopen(_game);
        new Visit(_game).ReadGreetings();
    }

    private void Blame(int day, string fault)
    {
        _faults.Add(fault);
        Console.WriteLine($"  Day {day}: {fault}");
    }
}
