using BrindleCove.Support;

// Plays long and without a plan, to find what shows only after hours. The seed says which way.
if (args is not ["taps", .. var options])
{
    Console.Error.WriteLine("taps [island] [minutes] [seed]: random taps, drags and zooms");
    return 2;
}

var island = options.ElementAtOrDefault(0) ?? "Base";
var minutes = int.Parse(options.ElementAtOrDefault(1) ?? "60");
var seed = int.Parse(options.ElementAtOrDefault(2) ?? "1");

using var game = TestGame.Start(start => (start.Island, start.Seed) = (island, seed));
var player = new CarelessPlayer(game, seed);
player.Play(minutes * 60);
var faults = player.FindFaults(clearings: 200).Distinct().ToList();
Console.WriteLine($"{minutes} minutes on {island} with seed {seed}: {player.Deeds} deeds, {player.Cleared} items cleared, {faults.Count} faults");
foreach (var fault in faults) Console.WriteLine(fault);
return faults.Count == 0 ? 0 : 1;
