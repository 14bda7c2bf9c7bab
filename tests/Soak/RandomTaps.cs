/*
 * Lets a CarelessPlayer loose on one island for the given minutes, then has it look for faults,
 * and passes when there are none. Game and player get the same seed, and equal faults count once.
 */
using BrindleCove.Support;

namespace BrindleCove.Soak;

internal static class RandomTaps
{
    public static bool Run(string island, int minutes, int seed)
    {
        // A new player begins there
        using var game = TestGame.Start(start => (start.Island, start.Seed) = (island == "Tutorial" ? null : island, seed));
        var player = new CarelessPlayer(game, seed);
        player.Play(minutes * 60);
        var faults = player.FindFaults(clearings: 200).Distinct().ToList();
        Console.WriteLine(
            $"{minutes} minutes on {island} with seed {seed}: {player.Deeds} deeds, {player.Cleared} items cleared, {faults.Count} faults");
        foreach (var fault in faults) Console.WriteLine(fault);
        return faults.Count == 0;
    }
}
