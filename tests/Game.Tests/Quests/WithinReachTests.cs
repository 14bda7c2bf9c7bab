using BrindleCove.Game.Common.Hints;
using BrindleCove.Game.Map.Clouds;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;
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
        for (var i = 0; i < 10; i++)
        {
            game.Get<ITaskHintHelper>().ShowAnyClearableMapItem("Base");
            game.Seconds(0.5f);
            var shown = game.Get<IBasicMapItemInteractionHandler>().GetFocusedInteractionUI()?.MapItem.Definition;
            Assert.True(shown != null && game.Get<ICloudManager>().IsClearPosition(shown.Rect.Position));
            Assert.False(game.Get<GuidePath>().IsPathActive());
        }

        Assert.Empty(game.Errors);
    }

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

    private static void HoldFlowersBack(MapDefinitions map)
    {
        foreach (var flower in map.MapItemDefinitions.Where(item => item.ItemType == MapItemType.Flower))
        {
            map.MetaDefinitionItems.RemoveAll(cell => cell.CellPosition == flower.Rect.Position);
            map.MetaDefinitionItems.Add(new()
            {
                CellPosition = flower.Rect.Position,
                MetaList = { new(MetaType.QuestRequirement) { Data = ["999999"] } },
            });
        }
    }
}
