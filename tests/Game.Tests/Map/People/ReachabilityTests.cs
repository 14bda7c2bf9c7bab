/*
 * Checks how the game opens a way to something in use that has been cut off, and what it clears,
 * finishes and pays for on that way. The first two tests use PeopleOnIsland, hand it the route
 * through WayThroughFog and call IItemReachabilityManager directly, listening to the signals it
 * fires. The other two start the whole game with TestGame and look at what is left standing, one
 * of them after closing and reopening it. Both kinds read the result from the island's model and
 * the Reachable area.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Game.Buildings.Restoration;
using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Economy.Unlocks;
using BrindleCove.Game.Map.Clearing.Sequences;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Items.Infos;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Navigation;
using BrindleCove.Game.Map.Navigation.Reachability;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Quests.Tasks;

namespace BrindleCove.Game.Tests.Map.People;

public class ReachabilityTests
{
    /// <summary>
    /// A way is opened completely or not at all. If the cell at (3, 0) may not be touched, the tree
    /// at (2, 0) stays too and the area remains at 2 cells. If the goal is already within reach, no
    /// signal is fired.
    /// </summary>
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
        // The route to the goal is given here, without the goal itself: the cells between the open
        // ground and (5, 0).
        game.Game.WayThroughFog.AddRange([new(2, 0), new(3, 0), new(4, 0)]);

        game.Get<IItemReachabilityManager>().ClearPathForObjects(new(5, 0));

        Assert.Equal(expected, string.Join(", ", heard));
        var cells = game.Get<INavigationManager>()
            .GetNavigationPositions(DrawnIsland.Index, NavigationGroupType.Reachable, allowDirtiedMap: false);
        // The last column is left out because the thing in use stands there. Whether it can be
        // reached is asked separately below.
        Assert.Equal([reachable[..5]], DrawnIsland.Draw(island, cells.Contains).Select(row => row[..5]));
        Assert.Equal(reachable[4] == 'o', game.Get<INavigationManager>() // from beside it is near enough
            .IsCellReachable(DrawnIsland.Index, new(5, 0, 1, 1), NavigationGroupType.Reachable, allowDirtiedMap: false));
    }

    /// <summary>It has paid, and something else may stand there by now.</summary>
    [Fact]
    public void What_was_cleared_before_is_in_nobodys_way()
    {
        using var game = new PeopleOnIsland(DrawnIsland.Of("P.tt.t"));
        // Cleared before the subscription, so this removal is not in the list. The route still
        // names (2, 0), and a second removal there would show up next to (3, 0).
        game.Clear(2, 0);
        var removed = new List<Vector2I>();
        game.Get<SignalBus>().Subscribe<MapItemDataRemovedSignal>(signal => removed.Add(signal.MapItemDefinition.Rect.Position));
        game.Game.WayThroughFog.AddRange([new(2, 0), new(3, 0), new(4, 0)]);

        game.Get<IItemReachabilityManager>().ClearPathForObjects(new(5, 0));

        Assert.Equal([new(3, 0)], removed);
    }

    /// <summary>A new version of the island may have cut it off.</summary>
    [Theory]
    [InlineData(true, false, "....o..o")] // the bridge is whole now, and the thing itself stays
    [InlineData(true, true, "..ooo...")]
    [InlineData(false, false, "..ooo..o")]
    public void A_start_opens_the_way_to_what_is_in_use_and_to_nothing_else(bool wasUsed, bool isGone, string standing)
    {
        // The goal is the tree at (7, 0), behind two trees and a bridge at (4, 0).
        var island = DrawnIsland.Of("P.ttr..t").Sorted();
        using var game = TestGame.Start(start =>
            (start.Island, start.Level, start.Content) = (DrawnIsland.Index, 20, content => island.AddTo(content)));
        var tree = game.Get<IMapPlacementDataManager>().GetMapDataModel(DrawnIsland.Index)!.MapItemDefinitionsByMainPosition[new(7, 0)];
        // Unlocking marks the tree as in use, and erasing takes it off the island. The way is
        // opened only for a tree that is in use and still there; in the other cases the three
        // obstacles stay.
        if (wasUsed) game.Get<UnlockManager>().SetMapItemUnlocked(tree);
        if (isGone) game.Get<ItemRemoval>().EraseMapData(tree);

        // The way is opened while the game starts, so it has to be closed and started again after
        // the marks are set.
        game.CloseFor(60);

        // Fetched anew, because the start has loaded the island again. The tree from before serves
        // only for its position.
        var map = game.Get<IMapPlacementDataManager>().GetMapDataModel(DrawnIsland.Index)!;
        Assert.Equal([standing], DrawnIsland.Draw(island, map.MapItemDefinitionsByMainPosition.ContainsKey));
        Assert.Equal(wasUsed && !isGone, game.Get<INavigationManager>()
            .IsCellReachable(DrawnIsland.Index, tree.Rect, NavigationGroupType.Reachable, allowDirtiedMap: false));
        Assert.Empty(game.Errors);
    }

    /// <summary>Whoever opens it: the game for something in use, or a quest that ends by itself.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void On_a_way_that_opens_by_itself_only_what_is_essential_pays(bool isForQuest)
    {
        var island = DrawnIsland.Of("P.ttr..t").Sorted();
        // Marks the tree at (2, 0) and leaves the similar one at (3, 0) as it is. Both will be
        // removed, but only the first may pay.
        island.Definitions.MapItemDefinitions[0].IsEssential = true;
        using var game = TestGame.Start(start =>
            (start.Island, start.Level, start.Content) = (DrawnIsland.Index, 20, content => island.AddTo(content)));
        var map = game.Get<IMapPlacementDataManager>().GetMapDataModel(DrawnIsland.Index)!;
        var (pine, bridge) = (map.MapItemDefinitionsByMainPosition[new(2, 0)], map.MapItemDefinitionsByMainPosition[new(4, 0)]);
        // Single demands exactly one resource among the rewards, so the count below has one clear
        // amount to compare with.
        var reward = game.Get<MapItemInfoManager>().GetInfo(pine)!.BaseRewards.Single(reward => reward.Type == ExchangeType.ResourceItem);
        var held = game.Count(reward.SubType);
        // Looked up before the way opens, since afterwards the item can no longer be found on the
        // map.
        var standing = game.Get<MapLoadManager>().GetActiveMap()!.MapItemsController.GetAllMapItems()
            .Find(item => item.Definition.Id == pine.Id);

        // Both branches open the way to (6, 0), the free cell beside the last tree: one by
        // completing a quest task for that position, the other by a direct call.
        if (isForQuest)
        {
            var task = new TaskInfo { Target = 1, TaskParameters = new($"MapIndex:{DrawnIsland.Index}_X:6_Y:0_") };
            game.Get<TaskHandlersManager>().GetTaskHandler(nameof(TaskType.RevealPosition))!.AutoCompleteTask(DrawnIsland.Index, task);
        }
        else game.Get<IItemReachabilityManager>().ClearPathForObjects(new(6, 0));

        // One reward, not two: a payment for the unmarked tree would raise the count further.
        Assert.Equal(held + reward.Value, game.Count(reward.SubType));
        Assert.True(game.Get<IRestorationManager>().IsRestorationFinished(bridge));
        // The two trees are gone, while the bridge stays on the map because it was finished and
        // not removed.
        Assert.Equal(["....o..o"], DrawnIsland.Draw(island, map.MapItemDefinitionsByMainPosition.ContainsKey));
        // Assert.False also fails on null, so this confirms as well that the item was found
        // earlier.
        if (!isForQuest) Assert.False(standing?.IsThere); // such quests end before anybody sees the island
        Assert.Empty(game.Errors);
    }
}
