using System.Diagnostics;
using BrindleCove.Support.Saves;

namespace BrindleCove.Soak.Kills;

/// <summary>
/// Kills the game at random moments while it starts, plays and saves. Each next start must find a save that is no older than
/// the last one that was reported as written, and in which every price, deed and reward fit together.
/// </summary>
public sealed class KillTest
{
    private const int MostPlayers = 4;
    private const int KillsWorthAPlayer = 2;
    private const int LongestPlayMilliseconds = 2500;
    private const int LongestStartMilliseconds = 4000;

    private readonly string _folder;
    private readonly int _seed;
    private readonly Random _random;
    private readonly List<string> _faults = [];
    private int _safe;

    private KillTest(string folder, int seed) => (_folder, _seed, _random) = (folder, seed, new(seed));

    /// <summary>Several players at once, each on a disk of his own. They all begin with the same game.</summary>
    /// <returns>What was lost. Then the disks stay, to be looked at.</returns>
    public static async Task<IReadOnlyList<string>> FindFaults(int kills, int seed)
    {
        var players = Math.Clamp(Environment.ProcessorCount / 2, 1, Math.Clamp(kills / KillsWorthAPlayer, 1, MostPlayers));
        var work = Directory.CreateTempSubdirectory("cove-kills-").FullName;
        var first = new KillTest(Directory.CreateDirectory(Path.Combine(work, "first")).FullName, seed);
        first.Look(0);
        var lives = Enumerable.Range(0, players).Select(player =>
        {
            var folder = Path.Combine(work, $"{player}");
            PlayerFolder.Copy(first._folder, folder);
            return new KillTest(folder, seed + player).KillAgainAndAgain((kills + player) / players);
        });
        var faults = (await Task.WhenAll(lives)).SelectMany(found => found).Concat(first._faults).ToList();
        if (faults.Count == 0) Directory.Delete(work, recursive: true);
        return faults;
    }

    internal static async Task<bool> Run(int kills, int seed)
    {
        var watch = Stopwatch.StartNew();
        var faults = await FindFaults(kills, seed);
        foreach (var fault in faults) Console.WriteLine(fault);
        Console.WriteLine($"Killed {kills} times with seed {seed} in {watch.Elapsed.TotalSeconds:0} s: {(faults.Count == 0 ? "nothing was lost" : $"{faults.Count} faults")}");
        return faults.Count == 0;
    }

    /// <summary>Only who is killed needs a process of his own: the player begins and ends in this one.</summary>
    private async Task<List<string>> KillAgainAndAgain(int kills)
    {
        for (var round = 1; round <= kills && _faults.Count == 0; round++) await Live(round, killsInStart: round > 1 && _random.Next(4) == 0);
        if (_faults.Count == 0) Look(kills + 1);
        return _faults;
    }

    private void Look(int round)
    {
        using var life = new Life(_folder, round, SeedOf(round), isReal: false);
        foreach (var fault in life.FindFaults()) AddFault(round, fault);
        Compare(round, life.CountCleared());
    }

    private async Task Live(int round, bool killsInStart)
    {
        using var game = Start(round);
        var moment = _random.Next(killsInStart ? LongestStartMilliseconds : LongestPlayMilliseconds);
        var killed = killsInStart ? KillAfter(game, moment) : null;
        while (await game.StandardOutput.ReadLineAsync() is { } line)
        {
            if (line.StartsWith(Victim.Fault, StringComparison.Ordinal)) AddFault(round, line);
            else if (line.StartsWith(Victim.Safe, StringComparison.Ordinal)) _safe = Math.Max(_safe, int.Parse(line[Victim.Safe.Length..]));
            else if (line.StartsWith(Victim.Found, StringComparison.Ordinal))
            {
                Compare(round, int.Parse(line[Victim.Found.Length..]));
                killed ??= KillAfter(game, moment);
            }
        }

        if (killed != null) await killed;
    }

    private void Compare(int round, int found)
    {
        if (found < _safe) AddFault(round, $"only {found} of {_safe} cleared items that were safe");
    }

    private void AddFault(int round, string fault) => _faults.Add($"{_folder}, life {round}: {fault}");
    private int SeedOf(int round) => _seed + (1000 * round);

    private Process Start(int round)
    {
        var start = OwnProcess.With("victim", _folder, $"{round}", $"{SeedOf(round)}");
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
