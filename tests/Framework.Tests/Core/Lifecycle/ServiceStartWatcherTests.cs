/*
 * Checks the report on services that haven't started after ten seconds: when it comes, what it
 * says of each service, and when waiting is no reason for one.
 */
namespace BrindleCove.Framework.Tests.Core.Lifecycle;

public sealed class ServiceStartWatcherTests
{
    [Fact]
    public void A_start_that_hangs_says_why()
    {
        using var project = TestProject.Start();
        var logger = RecordingLogger.Add();
        var broken = TestService.Add();
        broken.Initializing = () => throw new InvalidOperationException("no such file");
        // Depends on the broken service, so the report has to tell the cause from the one that
        // merely waits for it.
        _ = TestService.Add(broken);

        project.Game.Seconds(9);
        Assert.Empty(logger.Dev("Services still not started after 10 seconds"));
        // That makes 39 seconds in all, and still there may be only one report.
        project.Game.Seconds(30);

        var report = Assert.Single(logger.Dev("Services still not started after 10 seconds"));
        Assert.Equal(
            ["TestService: Initializing, broken off: no such file",
                "TestService: WaitingDependencies, waits for TestService (Initializing)"],
            (List<string>)report.Extra!["services"]!);
    }

    [Theory]
    [InlineData(true, false)]
    [InlineData(false, true)]
    public void Who_waits_for_the_player_or_the_backend_is_not_stuck(bool isAsking, bool isForBackend)
    {
        using var project = TestProject.Start();
        var logger = RecordingLogger.Add();
        // Kept from starting by the line below, so that only the two flags decide whether its
        // waiting is reported.
        var service = TestService.Add();
        (service.Dependencies, service.MayInitialize) = (null, false);
        (service.IsAsking, service.IsForBackend) = (isAsking, isForBackend);
        project.Game.Seconds(30);
        Assert.Empty(logger.Dev("Services still not started after 10 seconds"));

        (service.IsAsking, service.IsForBackend) = (false, false);
        // Without a flag the same waiting counts as stuck, and twelve seconds are enough for the
        // report.
        project.Game.Seconds(12);
        Assert.Single(logger.Dev("Services still not started after 10 seconds"));
    }

    [Fact]
    public void Services_that_wait_for_each_other_are_named_as_a_ring()
    {
        using var project = TestProject.Start();
        var logger = RecordingLogger.Add();
        var hen = TestService.Add();
        // The new service depends on hen and hen on it, which closes the ring. Both bear the same
        // name in the report.
        hen.Dependencies = [TestService.Add(hen)];

        project.Game.Seconds(12);

        Assert.Equal("TestService -> TestService", logger.Dev("Services still not started after 10 seconds").Single().Extra!["ring"]);
    }
}
