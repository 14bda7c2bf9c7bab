using BrindleCove.Soak.Kills;

namespace BrindleCove.Game.Tests.Start;

public sealed class KilledProcessTests
{
    [Fact]
    public async Task A_game_killed_while_it_plays_and_saves_loses_nothing() => Assert.Empty(await KillTest.FindFaults(kills: 4, seed: 1));
}
