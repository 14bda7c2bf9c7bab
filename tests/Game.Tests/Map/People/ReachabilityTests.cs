using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Navigation;
using BrindleCove.Game.Map.Navigation.Reachability;

namespace BrindleCove.Game.Tests.Map.People;

public class ReachabilityTests
{
    [Theory]
    [InlineData("P.tt.t", null, "opened (5, 0)", "oooooo")]
    [InlineData("P.tt.t", MetaType.NotInteractable, "closed (5, 0)", "oo....")]
    [InlineData("P.r..t", null, "closed (5, 0)", "oo....")]
    [InlineData("P....t", null, "", "ooooo.")]
    public void The_way_to_a_thing_in_use_is_cleared(string ground, MetaType? remark, string expected, string reachable)
    {
        var island = DrawnIsland.Of(ground);
        if (remark is { } type) island.WithMeta(type, 3, 0);
        using var game = new PeopleOnIsland(island);
        var heard = new List<string>();
        game.Get<SignalBus>().Subscribe<PathOpenedSignal>(signal => heard.Add("opened " + signal.DestinationCell));
        game.Get<SignalBus>().Subscribe<CannotOpenPathSignal>(signal => heard.Add("closed " + signal.DestinationCell));
        game.Game.WayThroughFog.AddRange([new(2, 0), new(3, 0), new(4, 0)]);

        game.Get<IItemReachabilityManager>().ClearPathForObjects(new(5, 0));

        Assert.Equal(expected, string.Join(", ", heard));
        var cells = game.Get<INavigationManager>()
            .GetNavigationPositions(DrawnIsland.Index, NavigationGroupType.Reachable, allowDirtiedMap: false);
        Assert.Equal([reachable[..5]], DrawnIsland.Draw(island, cells.Contains).Select(row => row[..5]));
    }
}
