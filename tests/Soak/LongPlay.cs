using System.Diagnostics;
using BrindleCove.Framework.Data;
using BrindleCove.Support;
using BrindleCove.Support.LongPlay;

namespace BrindleCove.Soak;

/// <summary>The story from its beginning, then open islands by turns, until the time is full.</summary>
internal static class LongPlay
{
    private const int SampleMinutes = 10;
    private const double MostGrowth = 1.1;
    private const long Slack = 4_000_000;
    private static readonly string?[] Islands = [null, "Base", "TreasureIsland"];

    public static bool Run(int minutes, int seed)
    {
        var (isFine, played) = (true, 0.0);
        for (var round = 0; isFine && played < minutes * 60; round++)
        {
            var island = round == 0 ? Islands[0] : Islands[1 + ((round - 1) % 2)];
            (isFine, var seconds) = PlayOn(island, seed + round, (minutes * 60) - played);
            played += seconds;
        }

        Console.WriteLine($"{played / 60:0} minutes played: {(isFine ? "fine" : "FAILED")}");
        return isFine;
    }

    private static (bool IsFine, double Seconds) PlayOn(string? island, int seed, double mostSeconds)
    {
        using var game = TestGame.Start(start => (start.Island, start.Seed) = (island, seed));
        var (player, start, watch, memory) = (new PatientPlayer(game), Time.RealNow, Stopwatch.StartNew(), new List<long>());
        while (!player.IsDone && !game.Errors.Any() && Time.RealNow - start < mostSeconds)
        {
            player.Play(Math.Min(SampleMinutes * 60, mostSeconds - (Time.RealNow - start)));
            memory.Add(GC.GetTotalMemory(forceFullCollection: true));
        }

        var seconds = Time.RealNow - start;
        var faults = game.Errors.Distinct().ToList();
        if (faults.Count == 0) faults.AddRange(FindLosses(game));
        if (memory.Skip(1).Any(bytes => bytes > (memory[0] * MostGrowth) + Slack)) faults.Add("The memory grows");
        Console.WriteLine(
            $"{island ?? "Story"}, seed {seed}: {seconds / 60:0} minutes in {watch.Elapsed.TotalSeconds:0} s, {player.Cleared} items cleared, {player.QuestsDone} quests done"
            + $"{(player.HelpedWith.Count == 0 ? "" : " (helped with " + string.Join(' ', player.HelpedWith) + ")")}, MB {string.Join(' ', memory.Select(bytes => bytes / 1_000_000))}");
        foreach (var fault in faults) Console.WriteLine("  " + fault);
        return (faults.Count == 0, seconds);
    }

    private static IEnumerable<string> FindLosses(TestGame game)
    {
        int[] Holdings() => [game.Count(ExchangeType.Score, ScoreType.Coin), game.Count(ExchangeType.Score, ScoreType.Gem), game.Count(30), game.Count(1100)];
        var before = Holdings();
        game.CloseFor(1);
        if (!before.SequenceEqual(Holdings())) yield return $"{string.Join(' ', before)} became {string.Join(' ', Holdings())} in the save";
        foreach (var error in game.Errors) yield return error;
    }
}
