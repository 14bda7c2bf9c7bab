using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Buildings.Sail;
using BrindleCove.Game.Buildings.Sail.Popup;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Expeditions;
using BrindleCove.Game.Expeditions.Chart;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Story.Guides;
using BrindleCove.Support.LongPlay;

namespace BrindleCove.Game.Tests.Voyages;

public sealed class ShipWayTests
{
    /// <summary>An island that nobody has seen yet is on the chart; the story of one that they have begun is in the list.</summary>
    [Theory]
    [InlineData(41, true)]
    [InlineData(3203, false)]
    [InlineData(2021, false)] // it goes on at home
    public void Whoever_asks_the_ship_what_comes_before_her_next_island_is_led_there(int quest, bool isOnChart)
    {
        using var game = TestGame.Start(options => options.IsStaff = true);
        game.JumpTo(quest);
        var home = game.Get<IExpeditionManager>().StartChangeExpeditionPromise(MapTypeHelper.BaseMapIndex);
        game.RunUntil(() => !home.IsPending && !game.Get<IExpeditionManager>().IsChangingExpedition(), maxSeconds: 30);
        game.AnswerGreetings();
        new Beachcomber(game).ListenToStory();
        game.Seconds(3);
        var windows = game.Get<PopupManager>();
        var window = windows.Show<SailUpgradePopup>(new SailUpgradePopupData(game.ItemOf(MapItemType.SailBuilding)))!;
        game.Seconds(1);
        window.CompleteMapButton.OnSubmit();
        game.Seconds(1);
        Assert.Equal((false, isOnChart), (windows.IsOpen<SailUpgradePopup>(), windows.IsOpen<ExpeditionPopup>()));
        Assert.True(game.Get<IGuideManager>().IsAnyGuideActive());
        Assert.Empty(game.Errors);
    }

    /// <summary>The island before her next one is done, or its story says goodbye.</summary>
    [Theory]
    [InlineData(2108, false)]
    [InlineData(2109, true)]
    public void She_can_be_improved_for_whoever_has_nothing_left_to_do_on_the_island_before(int quest, bool isFarewell)
    {
        using var game = TestGame.Start(options => options.IsStaff = true);
        game.JumpTo(quest);
        var (ships, journey) = (game.Get<ISailManager>(), game.Get<IExpeditionManager>());
        var ship = ShipOf(game);
        ships.HardSetStage(ship, 1);
        foreach (var part in ships.GetSailBuildingInfo(ship.ItemSubType).ActiveUpgradeRequirements[1].Ingredients)
            game.Get<InventoryManager>().SetValue(part.Type, part.SubType, part.Value);
        Assert.Equal(("TreasureIsland", isFarewell, isFarewell),
            (ships.GetMapRequirement(ship), ships.IsMapRequirementCompleted(ship), ships.IsReadyToUpgradeStage(ship)));
        journey.CompleteExpedition("TreasureIsland", informPlayer: false);
        Assert.True(ships.IsMapRequirementCompleted(ship) && ships.IsReadyToUpgradeStage(ship));
    }

    /// <summary>A new version may have put other stages before those that the player has built.</summary>
    [Theory]
    [InlineData(0, 0)] // they haven't begun with her
    [InlineData(1, 2)]
    [InlineData(3, 3)]
    public void After_a_start_she_reaches_each_island_that_was_open_before(int built, int expected)
    {
        using var game = TestGame.Start(options => options.IsStaff = true);
        game.JumpTo(3007); // in the gardens, for which she needs two
        game.Get<ISailManager>().HardSetStage(ShipOf(game), built);
        game.CloseFor(10);
        Assert.Equal(expected, game.Get<ISailManager>().GetDefaultSailModel().Stage);
    }

    private static MapItemDefinition ShipOf(TestGame game) =>
        game.Get<IMapPlacementDataManager>().GetMapDataModel(MapTypeHelper.BaseMapIndex)!.MapItemDefinitionsByDefinitionId.Values
            .First(item => item.ItemType == MapItemType.SailBuilding);
}
