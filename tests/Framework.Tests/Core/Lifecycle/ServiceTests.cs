/*
 * Checks in which order services start and in which state they end when they depend on each other.
 * Each test starts a project, adds TestService instances, sets what they need and how they end,
 * and only then lets the game run, because the start-up reads these settings once frames pass. The
 * states are compared after that.
 */
namespace BrindleCove.Framework.Tests.Core.Lifecycle;

public sealed class ServiceTests
{
    [Fact]
    public void Services_start_after_those_they_need()
    {
        using var project = TestProject.Start();
        var order = new List<string>();
        var user = TestService.Add();
        var save = TestService.Add(user);
        var menu = TestService.Add(save, user);
        menu.Initializing = () => order.Add("menu");
        save.Initializing = () => order.Add("save");
        user.Initializing = () => order.Add("user");

        project.Game.Seconds(1);

        Assert.Equal(["user", "save", "menu"], order);
        Assert.True(menu.IsReady());
        // GetElapsedTime gives -1 for a timer it has no record of, so zero or more shows that the
        // start was timed under this name.
        Assert.True(TimerHelper.GetElapsedTime("TestService_Duration") >= 0);
    }

    [Theory]
    [InlineData(ServiceState.Failed)]
    [InlineData(ServiceState.Disabled)]
    public void A_failure_reaches_all_that_build_on_it(ServiceState end)
    {
        using var project = TestProject.Start();
        var user = TestService.Add();
        user.EndsIn = end;
        // Only user ends badly by itself. save fails because of user and menu because of save, so
        // the failure has to travel more than one step.
        var save = TestService.Add(user);
        var menu = TestService.Add(save);
        var missing = TestService.Add(null, menu);
        menu.Initializing = missing.Initializing = () => Assert.Fail("Started without what it needs");

        project.Game.Seconds(1);

        Assert.Equal(ServiceState.DependenciesFailed, save.ServiceState);
        Assert.Equal(ServiceState.DependenciesFailed, menu.ServiceState);
        Assert.Equal(ServiceState.DependenciesFailed, missing.ServiceState);
    }

    [Fact]
    public void A_service_that_is_switched_off_never_initialises()
    {
        using var project = TestProject.Start();
        var service = TestService.Add();
        service.EndsBeforeStart = ServiceState.Disabled;
        service.Initializing = () => Assert.Fail("It is off");

        project.Game.Seconds(1);

        Assert.Equal(ServiceState.Disabled, service.ServiceState);
        Assert.Empty(project.Game.Errors);
    }

    [Fact]
    public void Without_a_list_of_dependencies_a_service_waits_for_its_own_condition()
    {
        using var project = TestProject.Start();
        var service = TestService.Add();
        (service.Dependencies, service.MayInitialize) = (null, false);

        project.Game.Seconds(1);
        Assert.Equal(ServiceState.WaitingDependencies, service.ServiceState);

        service.MayInitialize = true;
        project.Game.Frames(2);
        Assert.True(service.IsReady());
    }

    [Fact]
    public void What_has_ended_stays_as_it_ended()
    {
        using var project = TestProject.Start();
        var service = TestService.Add();
        project.Game.Frames(2);

        // Setting the state that the service already has is accepted. Only the change to another
        // state throws, and it leaves the service ready.
        service.Set(ServiceState.Ready);
        Assert.Throws<InvalidOperationException>(() => service.Set(ServiceState.Failed));

        Assert.True(service.IsReady());
    }
}
