using BrindleCove.Game.Map.Characters;
using BrindleCove.Game.Map.Clearing;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Navigation;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Tools.Cheats.Entries.Maps;

namespace BrindleCove.Tools.Tests.Cheats;

public sealed class PlayTestTests
{
    [Fact]
    public void People_are_there_at_once_and_done_with_their_work()
    {
        using var game = TestGame.Start(start => (start.Island, start.IsStaff) = ("TreasureIsland", true));
        game.Cheat<CheatPlayTest>().EnableFastResourceCollection();
        game.RunUntil(() => game.Get<ICharacterManager>().GetAllCharacters().Count == 3);
        game.Seconds(1);
        var (work, reach) = (game.Get<IMapItemRemoveManager>(), game.Get<INavigationManager>());
        var bush = game.Get<MapLoadManager>().GetActiveMap()!.MapItemsController.GetAllMapItems().First(item =>
            item.Definition.ItemType == MapItemType.Bush
            && reach.IsAnyNeighbourInNavGroup("TreasureIsland", item.Definition.Rect, NavigationGroupType.Reachable,
                allowDirtiedMap: false));
        Assert.True(work.TryRemoveMapItem(bush, isApplicationQuiting: false, partialRemovable: false));
        game.RunUntil(() => !game.IsOnMap(bush.Definition.Id!), maxSeconds: 0.6f);
        Assert.Empty(game.Errors);
    }
}
