/*
 * Plays one game after another until the wanted minutes of game time are used up or a game shows a
 * fault. Run chooses the island and the seed of each round and hands PlayOn the seconds that are
 * left; PlayOn gives back whether the game was fine and how many seconds it took, and Run adds
 * them up. Each round has a new game, ledger, player and memory watch, so nothing is carried over
 * but the time. Lengths are measured with Time.RealNow; the Stopwatch tells how long the computer
 * needed for them.
 */
using System.Diagnostics;
using BrindleCove.Support;
using BrindleCove.Support.LongPlay;

namespace BrindleCove.Soak;

/// <summary>The story from its beginning, then open islands by turns, until the time is full.</summary>
internal static class LongPlay
{
    /// <summary>
    /// Also the distance between two looks at the memory: 180 minutes in one game give about 18
    /// samples.
    /// </summary>
    private const int SampleMinutes = 10;
    private static readonly string?[] Islands = [null, "Base", "TreasureIsland"];

    public static bool Run(int minutes, int seed)
    {
        var (isFine, played) = (true, 0.0);
        for (var round = 0; isFine && played < minutes * 60; round++)
        {
            // Round 0 is the story, round 1 Base, round 2 TreasureIsland, round 3 Base again.
            var island = round == 0 ? Islands[0] : Islands[1 + ((round - 1) % 2)];
            (isFine, var seconds) = PlayOn(island, seed + round, (minutes * 60) - played);
            played += seconds;
        }

        Console.WriteLine($"{played / 60:0} minutes played: {(isFine ? "fine" : "FAILED")}");
        return isFine;
    }

    private static (bool IsFine, double Seconds) PlayOn(string? island, int seed, double mostSeconds)
    {
        var ledger = new Ledger();
        using var game = TestGame.Start(start => (start.Island, start.Seed, start.Ledger) = (island, seed, ledger));
        var (player, start, watch, memory) = (new PatientPlayer(game), Time.RealNow, Stopwatch.StartNew(), new MemoryWatch());
        while (!player.IsDone && !game.Errors.Any() && Time.RealNow - start < mostSeconds)
        {
            // The last slice is cut to what is left: with 250 seconds to go it plays 250, not 600.
            player.Play(Math.Min(SampleMinutes * 60, mostSeconds - (Time.RealNow - start)));
            memory.Look();
        }

        var seconds = Time.RealNow - start;
        List<string> faults = [.. game.Errors.Distinct(), .. ledger.TakeGaps(game)];
        // Only a game without faults is closed for a second and looked at again. Its list of
        // errors was empty until here, so nothing is reported twice.
        if (faults.Count == 0)
        {
            game.CloseFor(1);
            faults.AddRange([.. game.Errors, .. ledger.TakeGaps(game)]);
        }

        if (memory.IsGrowing) faults.Add("The memory grows");
        Console.WriteLine(
            $"{island ?? "Story"}, seed {seed}: {seconds / 60:0} minutes in {watch.Elapsed.TotalSeconds:0} s, {player.Cleared} items cleared, {player.QuestsDone} quests done"
            + $"{(player.HelpedWith.Count == 0 ? "" : " (helped with " + string.Join(' ', player.HelpedWith) + ")")}, {memory}");
        foreach (var fault in faults) Console.WriteLine("  " + fault);
        return (faults.Count == 0, seconds);
    }
}
