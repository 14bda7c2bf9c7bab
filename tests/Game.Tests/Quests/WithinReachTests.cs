/*
 * Checks that hints choose only what the player can reach now: items outside the fog, not held
 * back by a quest or a level, and stands that are free. Most tests call ITaskHintHelper directly
 * and look at what it brought into focus, which island it chose or which guide it started. One
 * asks MapItemSearcher alone. Changes to maps and tables go into the content of that one game.
 */
using BrindleCove.Game.Common.Hints;
using BrindleCove.Game.Map.Clouds;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Quests.Hints;
using BrindleCove.Game.Story.Guides;

namespace BrindleCove.Game.Tests.Quests;

public sealed class WithinReachTests
{
    /// <summary>At home all trees and chests still lie in the fog, but no flowers.</summary>
    [Fact]
    public void Whoever_may_clear_anything_is_led_to_what_lies_open()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.TapTitleAway();
        game.Seconds(3);
        // Ten hints in a row must all hit something in the open, so a single lucky choice isn't
        // enough.
        for (var i = 0; i < 10; i++)
        {
            game.Get<ITaskHintHelper>().ShowAnyClearableMapItem("Base");
            game.Seconds(0.5f);
            // Null if no item has its buttons open, which the next check counts as a failure.
            var shown = game.Get<IBasicMapItemInteractionHandler>().GetFocusedInteractionUI()?.MapItem.Definition;
            Assert.True(shown != null && game.Get<ICloudManager>().IsClearPosition(shown.Rect.Position));
            Assert.False(game.Get<GuidePath>().IsPathActive());
        }

        Assert.Empty(game.Errors);
    }

    /// <summary>
    /// As long as the flowers here are free, no other island is chosen. Once each of them waits for
    /// a quest, the search goes on elsewhere and ends at home.
    /// </summary>
    [Theory]
    [InlineData(false, "")]
    [InlineData(true, "Base")]
    public void What_the_story_holds_back_here_is_looked_for_on_other_islands(bool isHeldBack, string wayTo)
    {
        const string Island = "TreasureIsland";
        using var game = TestGame.Start(options =>
        {
            options.Island = Island;
            if (isHeldBack) options.Content = content => content.ChangeMap(Island, HoldFlowersBack);
        });
        game.TapTitleAway();
        game.Seconds(3);
        game.Get<ITaskHintHelper>().ShowMapItem(MapItemType.Flower, null);
        Assert.Equal(wayTo, game.Get<GuideManager>().GetPreSelectMapIndex());
        Assert.Empty(game.Errors);
    }

    /// <summary>
    /// The player is at level 4. A requirement of 4 is met and one of 5 is not, so the level itself
    /// still counts as enough.
    /// </summary>
    [Theory]
    [InlineData(4, true)]
    [InlineData(5, false)]
    public void Nobody_is_led_to_what_a_later_level_lets_them_clear(int levelOfFlowers, bool isFound)
    {
        using var game = TestGame.Start(options =>
        {
            (options.Island, options.Level) = ("TreasureIsland", 4);
            // Every row of flowers gets the same level. If one kind kept a lower one, it would be
            // found in the second case too.
            options.Content = content => content.ChangeTable("MapItems", table =>
            {
                foreach (var row in table["MapItemInfos"]!.AsArray().Where(row => (string?)row!["Type"] == nameof(MapItemType.Flower)))
                    row!["LevelRequirement"] = levelOfFlowers;
            });
        });
        Assert.Equal(isFound, game.Get<MapItemSearcher>().FindAllMapItemsInMap("TreasureIsland", MapItemType.Flower).Found);
    }

    /// <summary>A quest may name a stand on which the player has put something else.</summary>
    [Fact]
    public void Whoever_finds_a_stand_taken_is_led_to_the_nearest_free_one()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.TapTitleAway();
        game.Seconds(3);
        string? shown = null;
        // Keeps the target of the last guide. The three expected stands differ, so a round in
        // which no guide starts fails on the old value.
        game.Get<SignalBus>().Subscribe<MapItemGuideStartedSignal>(signal => shown = signal.Guide.Target?.Id);
        var stands = game.Get<MapItemSearcher>().FindStands(_ => true).DirectlyInteractableItems;
        var wanted = stands[0];
        // Skip(1) leaves out the wanted stand, which would otherwise come first with a distance of
        // zero.
        var nearest = stands.Skip(1).OrderBy(stand =>
            Vector3.Distance(stand.GetRectCenterWorldPosition(), wanted.GetRectCenterWorldPosition())).Select(stand => stand.Id!).ToList();
        string[] taken = [];
        // With none taken the wanted stand itself is shown, with that one taken its nearest
        // neighbour, and with both taken the second nearest.
        foreach (var expected in (string[])[wanted.Id!, nearest[0], nearest[1]])
        {
            game.Get<ITaskHintHelper>().ShowDecorationSlot(wanted.Id!, slot => !taken.Contains(slot.Id!));
            Assert.Equal(expected, shown);
            taken = [.. taken, expected];
        }

        Assert.Empty(game.Errors);
    }

    /// <summary>
    /// Makes every flower of the map wait for a quest.
    /// </summary>
    private static void HoldFlowersBack(MapDefinitions map)
    {
        foreach (var flower in map.MapItemDefinitions.Where(item => item.ItemType == MapItemType.Flower))
        {
            // What the cell held before is dropped, so that the new entry is the only one for this
            // position. The loop goes through another list, so it may change this one.
            map.MetaDefinitionItems.RemoveAll(cell => cell.CellPosition == flower.Rect.Position);
            map.MetaDefinitionItems.Add(new()
            {
                CellPosition = flower.Rect.Position,
                MetaList = { new(MetaType.QuestRequirement) { Data = ["999999"] } },
            });
        }
    }
}
