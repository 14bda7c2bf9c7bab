using System.Diagnostics;

namespace BrindleCove.Soak.Kills;

/// <summary>
/// Kills the game at random moments while it starts, plays and saves. Each next start must find a save that is no older than
/// the last one that was reported as written, and in which every price, deed and reward fit together.
/// </summary>
internal sealed class KillTest(string folder, int seed)
{
    private const int MostPlayers = 4;
    private const int KillsWorthAPlayer = 2; // the first and last life of each are spent on few
    private const int LongestPlayMilliseconds = 2500;
    private const int LongestStartMilliseconds = 4000;

    private readonly Random _random = new(seed);
    private readonly List<string> _faults = [];
    private int _safe;

    /// <summary>Several players at once, each on a disk of his own.</summary>
    public static async Task<bool> Run(int kills, int seed)
    {
        var players = Math.Clamp(Environment.ProcessorCount / 2, 1, Math.Clamp(kills / KillsWorthAPlayer, 1, MostPlayers));
        var watch = Stopwatch.StartNew();
        var work = Directory.CreateTempSubdirectory("cove-kills-").FullName;
        var lives = Enumerable.Range(0, players).Select(player =>
            new KillTest(Directory.CreateDirectory(Path.Combine(work, $"{player}")).FullName, seed + player).KillAgainAndAgain((kills + player) / players));
        var faults = (await Task.WhenAll(lives)).SelectMany(found => found).ToList();
        foreach (var fault in faults) Console.WriteLine(fault);
        Console.WriteLine($"Killed {kills} times with seed {seed} in {watch.Elapsed.TotalSeconds:0} s: {(faults.Count == 0 ? "nothing was lost" : $"{faults.Count} faults")}");
        if (faults.Count == 0) Directory.Delete(work, recursive: true);
        return faults.Count == 0;
    }

    private async Task<List<string>> KillAgainAndAgain(int kills)
    {
        await Live(0, killsInStart: false);
        for (var round = 1; round <= kills && _faults.Count == 0; round++) await Live(round, killsInStart: round < kills && _random.Next(4) == 0);
        return _faults;
    }

    private async Task Live(int round, bool killsInStart)
    {
        using var game = Start(round);
        var moment = _random.Next(killsInStart ? LongestStartMilliseconds : LongestPlayMilliseconds);
        var killed = killsInStart ? KillAfter(game, moment) : null;
        while (await game.StandardOutput.ReadLineAsync() is { } line)
        {
            if (line.StartsWith(Victim.Fault, StringComparison.Ordinal)) _faults.Add($"{folder}, life {round}: {line}");
            else if (line.StartsWith(Victim.Safe, StringComparison.Ordinal)) _safe = Math.Max(_safe, int.Parse(line[Victim.Safe.Length..]));
            else if (line.StartsWith(Victim.Found, StringComparison.Ordinal))
            {
                var found = int.Parse(line[Victim.Found.Length..]);
                if (found < _safe) _faults.Add($"{folder}, life {round}: only {found} of {_safe} cleared items that were safe");
                killed ??= KillAfter(game, moment);
            }
        }

        if (killed != null) await killed;
    }

    private Process Start(int round)
    {
        string[] arguments = [typeof(KillTest).Assembly.Location, "victim", folder, $"{round}", $"{seed + (1000 * round)}"];
        var start = new ProcessStartInfo("dotnet", arguments) { RedirectStandardOutput = true };
        start.Environment["TMPDIR"] = folder; // whoever is killed leaves things behind
        return Process.Start(start)!;
    }

    private static async Task KillAfter(Process game, int milliseconds)
    {
        await Task.Delay(milliseconds);
        game.Kill();
        await game.WaitForExitAsync();
    }
}
