/*
 * Checks when chests on the island "Base" come back, by moving the clock of a whole game and
 * asking for a respawn again. Look is the step the tests share: it lets a second pass, calls
 * RespawnMapItems and returns the ids that Chests then finds in the active map's data. A chest is
 * opened here by taking its definition out of that data with RemoveMapItem, without a tap or a
 * reward.
 */
using BrindleCove.Game.Economy.Levels;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Respawn;
using BrindleCove.Game.Shop.Ads;

namespace BrindleCove.Game.Tests.Map;

/// <summary>Chests that come again.</summary>
public sealed class ChestRespawnTests
{
    private const string Home = "Base";

    /// <summary>Another look at the island may find them elsewhere; that is no opened chest, and no day has to pass after it.</summary>
    [Fact]
    public void The_tide_leaves_one_group_of_chests_and_rests_for_a_day_once_one_is_opened()
    {
        using var game = TestGame.Start(options => (options.Island, options.Content) = (Home, OpenTheShore));
        var groups = game.Get<IMapPlacementDataManager>().GetActiveMapDataModel()!.MapDefinitionsRawData.SpecialChestGroups;
        // A set drops repeats, so two entries after twelve looks mean that the group changed at
        // least once.
        var seen = new HashSet<int>();
        for (var look = 0; look < 12; look++) seen.Add(GroupOnTheShore());
        Assert.True(seen.Count > 1, "the chests never move");

        var opened = Chests(game, MapItemType.SpecialChest)[0];
        game.Get<IMapPlacementDataManager>().RemoveMapItem(opened);
        var left = Look(game, MapItemType.SpecialChest);
        Assert.DoesNotContain(opened.Id, left);
        // Stops a minute short of a day. The look before this skip and the five after it take a
        // second each, so the last one still falls 54 seconds short of a day after the removal.
        game.Loop.Clock.Skip(86400 - 60);
        for (var look = 0; look < 5; look++) Assert.Equal(left, Look(game, MapItemType.SpecialChest));
        game.Loop.Clock.Skip(60);
        GroupOnTheShore();
        Assert.Empty(game.Errors);

        // Looks again and turns each chest id into its group number. Assert.Single fails on no
        // chest as well as on two groups, and the count fails if a chest of the one group is
        // missing.
        int GroupOnTheShore()
        {
            var chests = Look(game, MapItemType.SpecialChest);
            var group = Assert.Single(chests.Select(chest => groups[chest]).Distinct());
            Assert.Equal(groups.Count(chest => chest.Value == group), chests.Count);
            return group;
        }
    }

    /// <summary>They have no use for them yet.</summary>
    [Fact]
    public void The_tide_leaves_nothing_for_newcomers_and_comes_at_once_when_they_have_settled_in()
    {
        // Level 9 is the last one without chests: the same game has some as soon as it is set to
        // 10.
        using var game = TestGame.Start(options => (options.Island, options.Level, options.Content) = (Home, 9, OpenTheShore));
        Assert.Empty(Look(game, MapItemType.SpecialChest));
        game.Get<LevelManager>().SetLevel(10);
        Assert.NotEmpty(Look(game, MapItemType.SpecialChest));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void A_chest_that_opens_for_a_film_returns_after_its_time_and_is_gone_while_there_are_no_films()
    {
        using var game = TestGame.Start(options => options.Island = Home);
        var all = Look(game, MapItemType.RewardedAdChest);
        var seconds = game.Get<RewardedAdInfoManager>().GetRewardedAdInfo(AdKeys.CHEST_AD)!.TimeBetweenInSeconds;
        var opened = Chests(game, MapItemType.RewardedAdChest)[0];
        game.Get<IMapPlacementDataManager>().RemoveMapItem(opened);
        // Same margin as above: the next look comes 59 seconds too early, the one after the second
        // skip 2 seconds after the time is up.
        game.Loop.Clock.Skip(seconds - 60);
        Assert.Equal(all.Where(chest => chest != opened.Id), Look(game, MapItemType.RewardedAdChest));
        game.Loop.Clock.Skip(60);
        Assert.Equal(all, Look(game, MapItemType.RewardedAdChest));

        for (var film = 0; film < 20; film++) game.Get<RewardedAdsModel>().Add(AdKeys.CHEST_AD); // all of today's
        Assert.Empty(Look(game, MapItemType.RewardedAdChest));
        // A day later the films of the day before no longer count, so the whole list is back.
        game.Loop.Clock.Skip(86400);
        Assert.Equal(all, Look(game, MapItemType.RewardedAdChest));
        Assert.Empty(game.Errors);
    }

    /// <summary>So that several groups of bottles are within reach.</summary>
    private static void OpenTheShore(TestContent content)
    {
        content.ChangeMap(Home, LeaveOnlyBuildingsAndBottles);
        content.LiftFog(Home);
    }

    private static void LeaveOnlyBuildingsAndBottles(MapDefinitions map)
    {
        // Both reward tables are emptied along with the items, so no entry is left for an item
        // that was taken out.
        map.MapItemDefinitions.RemoveAll(item => !item.ItemType.IsBuilding() && !item.ItemType.IsSpecialChest());
        map.SerializedAllMapItemRewardDicts.Clear();
        map.SerializedRespawnableMapItemRewardDicts.Clear();
    }

    /// <summary>What somebody finds who opens the island now.</summary>
    private static List<string> Look(TestGame game, MapItemType type)
    {
        // Each look costs a second of game time, which tests that wait for a certain moment have
        // to fit into their margin.
        game.Seconds(1);
        game.Get<IRespawnManager>().RespawnMapItems(Home);
        return [.. Chests(game, type).Select(chest => chest.Id!)];
    }

    /// <summary>
    /// Sorted by id because a dictionary promises no order, while the tests compare whole lists and
    /// take the first chest.
    /// </summary>
    private static List<MapItemDefinition> Chests(TestGame game, MapItemType type) =>
        [.. game.Get<IMapPlacementDataManager>().GetActiveMapDataModel()!.MapItemDefinitionsByDefinitionId.Values
            .Where(item => item.ItemType == type).OrderBy(item => item.Id, StringComparer.Ordinal)];
}
