namespace BrindleCove.Game.Tests.Start;

public sealed class KilledProcessTests
{
    [Fact]
    public Task A_game_killed_while_it_plays_and_saves_loses_nothing() => SoakProcess.AssertFine("kill", 4);
}
