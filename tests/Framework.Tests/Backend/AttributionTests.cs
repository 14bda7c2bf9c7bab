/*
 * Counts how often a game reports the installation's id to the backend, by starting games on one
 * server and one device and looking for calls to "/auxiliaries/".
 */
using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Program.Analytics;
using BrindleCove.Framework.Program.OutsideServices;
using BrindleCove.Support.Saves;

namespace BrindleCove.Tests.Framework.Backend;

/// <summary>What the backend learns of the service that follows advertisements, if there ever is one.</summary>
public sealed class AttributionTests
{
    [Fact]
    public void The_backend_is_told_once_for_each_player_under_which_id_their_installation_is_known()
    {
        using var server = new RealServer();
        using var device = new DeviceFolder();
        // The first start reports the id; the second finds it already told and stays silent.
        Assert.Equal((1, 0), (CountTold(server, device.Path), CountTold(server, device.Path)));
        // The count of this run is not looked at. What matters is that after a change of player
        // the next start reports once more.
        CountTold(server, device.Path, game => Contexts.Project.Resolve<SignalBus>().Fire<PlayerChangedSignal>());
        Assert.Equal(1, CountTold(server, device.Path));
    }

    private static int CountTold(RealServer server, string device, Action<OnlineGame>? play = null)
    {
        // Cleared so that each count covers a single run, though the server lives on.
        server.Requests.Clear();
        using var game = new OnlineGame(server, device, more: container =>
        {
            container.BindSelf<OutsideAttribution>().AsInstance(new OutsideAttribution { Id = "installation-1" });
            container.BindSelfAndInterfaces<AppsFlyerWrapper>().AsComponent().Single().Eager();
            container.Bind<bool>().AsInstance(false).Id("IsRestarted");
        }).UntilReady();
        // Time for the report to go out after the game is ready.
        game.Loop.Seconds(2);
        play?.Invoke(game);
        return server.Calls.Count(call => call.Contains("/auxiliaries/", StringComparison.Ordinal));
    }
}
