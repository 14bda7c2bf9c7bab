using System.Diagnostics;
using System.Globalization;
using BrindleCove.Framework.Data.Saving;
using BrindleCove.Support.Saves;

namespace BrindleCove.Soak.Kills;

/// <summary>
/// Kills the game at random moments while it starts, plays and saves. In between, clocks go wrong and files are damaged. Each next start
/// must find a save that is no older than the last one that was reported as written and isn't in a damaged file alone, in which every
/// price, deed and reward fit together; and it must tell the player what is missing.
/// </summary>
public sealed class KillTest
{
    private const int MostPlayers = 4;

    /// <summary>Then an island is nearly empty, and somebody new begins.</summary>
    private const int KillsOfAPlayer = 25;
    private const int LongestPlayMilliseconds = 2500;
    private const int LongestStartMilliseconds = 4000;
    private const double SecondsBetweenLives = 1000;
    private const double Minute = 60, Day = 86_400;

    /// <summary>How far a clock goes wrong. Most are right.</summary>
    private static readonly double[] Errors =
        [-3000 * Day, -400 * Day, -2 * Day, -10 * Minute, 10 * Minute, 2 * Day, 400 * Day, 3000 * Day];

    private readonly string _folder;
    private readonly int _seed;
    private readonly Random _random;
    private readonly List<string> _faults = [];
    private readonly HashSet<Loss> _untold = [];
    private int _safe;

    /// <summary>What was safe one save earlier. The newest may be in one file only.</summary>
    private int _safeBefore;
    private int _savesOfLife;
    private string _story = "";

    private KillTest(string folder, int seed) => (_folder, _seed, _random) = (folder, seed, new(seed));

    /// <summary>Several players at once, each on a disk of their own. They all begin with the same game.</summary>
    /// <returns>What was lost. Then the disks stay, to be looked at.</returns>
    public static async Task<IReadOnlyList<string>> FindFaults(int kills, int seed)
    {
        var work = Directory.CreateTempSubdirectory("cove-kills-").FullName;
        var first = new KillTest(Directory.CreateDirectory(Path.Combine(work, "first")).FullName, seed);
        first.Look(0);
        var faults = new List<string>(first._faults);
        var atOnce = Math.Clamp(Environment.ProcessorCount / 2, 1, MostPlayers);
        var killsOfEach = Math.Min((kills + atOnce - 1) / atOnce, KillsOfAPlayer);
        await Parallel.ForEachAsync(Enumerable.Range(0, (kills + killsOfEach - 1) / killsOfEach),
            new ParallelOptions { MaxDegreeOfParallelism = atOnce }, async (player, _) =>
        {
            var folder = Path.Combine(work, $"{player}");
            PlayerFolder.Copy(first._folder, folder);
            var found = await new KillTest(folder, seed + player).KillAgainAndAgain(killsOfEach);
            if (found.Count == 0) Directory.Delete(folder, recursive: true);
            lock (faults) faults.AddRange(found);
            foreach (var fault in found) Console.WriteLine(fault);
        });
        if (faults.Count == 0) Directory.Delete(work, recursive: true);
        return faults;
    }

    internal static async Task<bool> Run(int kills, int seed)
    {
        var watch = Stopwatch.StartNew();
        var faults = await FindFaults(kills, seed);
        Console.WriteLine(
            $"Killed {kills} times with seed {seed} in {watch.Elapsed.TotalSeconds:0} s: {(faults.Count == 0 ? "nothing was lost" : $"{faults.Count} faults")}");
        return faults.Count == 0;
    }

    /// <summary>Only who is killed needs a process of their own: the player begins and ends in this one.</summary>
    private async Task<List<string>> KillAgainAndAgain(int kills)
    {
        for (var round = 1; round <= kills && _faults.Count == 0; round++)
        {
            // Not before all files are whole again: of a save that was written once there may be no second copy.
            _story = "";
            if (_savesOfLife > 1 && _random.Next(2) == 0) Strike();
            await Live(round, killsInStart: round > 1 && _random.Next(4) == 0);
        }
        if (_faults.Count == 0) Look(kills + 1);
        return _faults;
    }

    private void Strike()
    {
        var misfortune = Misfortune.Strike(Path.Combine(_folder, "player"), _random);
        (_story, _savesOfLife) = (misfortune.Name, 0);
        _untold.UnionWith(misfortune.Told);
        if (misfortune.CostsSave) _safe = _safeBefore;
    }

    private void Look(int round)
    {
        using var life = new Life(_folder, round * SecondsBetweenLives, SeedOf(round), isReal: false, loss => _untold.Remove(loss));
        foreach (var fault in life.FindFaults()) AddFault(round, fault);
        Compare(round, life.CountDone());
    }

    private async Task Live(int round, bool killsInStart)
    {
        using var game = Start(round);
        var moment = _random.Next(killsInStart ? LongestStartMilliseconds : LongestPlayMilliseconds);
        var killed = killsInStart ? KillAfter(game, moment) : null;
        while (await game.StandardOutput.ReadLineAsync() is { } line)
        {
            if (line.StartsWith(Victim.Fault, StringComparison.Ordinal)) AddFault(round, line);
            else if (line.StartsWith(Victim.Told, StringComparison.Ordinal)) _untold.Remove(Enum.Parse<Loss>(line[Victim.Told.Length..]));
            else if (line.StartsWith(Victim.Safe, StringComparison.Ordinal)) NoteSafe(int.Parse(line[Victim.Safe.Length..]));
            else if (line.StartsWith(Victim.Found, StringComparison.Ordinal))
            {
                Compare(round, int.Parse(line[Victim.Found.Length..]));
                killed ??= KillAfter(game, moment);
            }
        }

        if (killed != null) await killed;
    }

    /// <summary>While nothing changes, nothing is written: a report of no more than is known may be of the same file.</summary>
    private void NoteSafe(int done)
    {
        if (done <= _safe) return;
        (_safeBefore, _safe) = (_safe, done);
        _savesOfLife++;
    }

    private void Compare(int round, int found)
    {
        if (found < _safe) AddFault(round, $"only {found} of {_safe} deeds that were safe");
        foreach (var loss in _untold) AddFault(round, $"nobody told him of {loss}");
    }

    private void AddFault(int round, string fault) =>
        _faults.Add($"{_folder}, life {round}{(_story == "" ? "" : $", after {_story}")}: {fault}");
    private int SeedOf(int round) => _seed + (1000 * round);

    private Process Start(int round)
    {
        var error = _random.Next(3) == 0 ? Errors[_random.Next(Errors.Length)] : 0;
        if (error != 0) _story += string.Create(CultureInfo.InvariantCulture, $" with a clock {error / Day:0.##} days wrong");
        var later = ((round * SecondsBetweenLives) + error).ToString(CultureInfo.InvariantCulture);
        var start = OwnProcess.With("victim", _folder, later, $"{SeedOf(round)}");
        start.Environment["TMPDIR"] = _folder; // whoever is killed leaves things behind
        return Process.Start(start)!;
    }

    private static async Task KillAfter(Process game, int milliseconds)
    {
        await Task.Delay(milliseconds);
        game.Kill();
        await game.WaitForExitAsync();
    }
}
