/*
 * Starts a whole game at a chosen quest and checks one ruin on its active map. Each ruin has two
 * cases, a quest at which it is not yet seen and a later one at which it is. In both, its ground
 * must be free of clouds and no neighbouring cell may be reachable, so neither fog nor distance
 * can explain the result.
 */
using BrindleCove.Game.Map.Clouds;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Navigation;
using BrindleCove.Game.Map.Scene;

namespace BrindleCove.Game.Tests.Map;

public sealed class SightTests
{
    /// <summary>
    /// Not before its quest begins. If it came out of nothing with the last bush, nobody would know what they clear it for.
    /// </summary>
    [Theory]
    [InlineData(37, "BaseTavern", false)]
    [InlineData(2021, "BaseTavern", true)]
    [InlineData(2024, "Spinnery", false)]
    [InlineData(2032, "Spinnery", true)]
    public void A_ruin_is_seen_while_the_way_to_it_is_still_shut(int quest, string ruin, bool isSeen)
    {
        using var game = TestGame.Start(options => options.IsStaff = true);
        game.JumpTo(quest);
        game.Seconds(1);
        var map = game.Get<MapLoadManager>().GetActiveMap()!;
        var place = map.MapDefinitions.MapItemDefinitions.Single(item => item.ItemSubType == ruin);
        Assert.DoesNotContain(place.Rect.ToIEnumerable(), game.Get<ICloudManager>().IsCovered);
        // The pattern fails on null too, so a cell without an item counts as not seen, just like
        // an item whose object is inactive.
        Assert.Equal(isSeen, map.MapItemsController.GetMapItemAtCell(
            place.Rect.Position) is { ViewState: MapItemViewState.Normal, Object.ActiveInHierarchy: true });
        Assert.False(game.Get<INavigationManager>()
            .IsAnyNeighbourInNavGroup(map.MapDefinitions.Index, place.Rect, NavigationGroupType.Reachable, allowDirtiedMap: false));
    }
}
