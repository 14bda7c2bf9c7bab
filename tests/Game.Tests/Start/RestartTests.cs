namespace BrindleCove.Game.Tests.Start;

public sealed class RestartTests
{
    [Fact]
    public Task A_hundred_restarts_leave_nothing_behind() => SoakProcess.AssertFine("restarts", 100);
}
