/*
 * Asks KillTest for the faults after 20 kills with seed 1 and expects none.
 */
using BrindleCove.Soak.Kills;

namespace BrindleCove.Game.Tests.Start;

public sealed class KilledProcessTests
{
    [Fact]
    public async Task A_game_that_is_killed_and_damaged_loses_nothing_else() => Assert.Empty(await KillTest.FindFaults(kills: 20, seed: 1));
}
