namespace BrindleCove.Framework.Tests.Core;

public sealed class FullStartTests
{
    [Fact]
    public void Every_service_becomes_ready()
    {
        using var framework = new StartedFramework();
        framework.UntilReady();
        Assert.Empty(framework.Game.Errors);
    }
}
