/*
 * Checks when an animal house answers a tap with its window and when it shows a guide that calls
 * the player. Both tests set up a game with `NewGame`, bring about the conditions of one row, let
 * the game run for a moment and look at the result.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Game.Buildings;
using BrindleCove.Game.Buildings.Animals;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Story.Guides;
using static BrindleCove.Game.Tests.Buildings.Farming.AnimalGame;

namespace BrindleCove.Game.Tests.Buildings.Farming;

/// <summary>To whom a house opens, and when it calls.</summary>
public sealed class HouseDoorTests
{
    [Theory]
    [InlineData("1137", 1, true)] // the first of all
    [InlineData("99999", 1, false)]
    [InlineData("1137", 999, false)]
    public void A_house_opens_at_its_quest_and_its_level(string quest, int level, bool opens)
    {
        // Both conditions must hold: each failing row breaks just one of them, the quest or the
        // level.
        using var game = NewGame(
            fill: island => island.WithMeta(MetaType.QuestRequirement, 16, 60, quest),
            change: content => content.ChangeTable("AnimalBuildings", table =>
                table["AnimalBuildings"]!.AsArray().First(house => (string?)house!["Type"] == "Poultry")!["UnlockLevel"] = level));
        game.Get<ItemTaps>().Tap(House(game));
        game.Whole.Seconds(1);
        Assert.Equal(opens, game.Whole.IsShown("AnimalPopup"));
    }

    [Theory]
    [InlineData(1000, null, 0, true)]
    [InlineData(0, null, 0, false)]
    [InlineData(1000, AnimalState.Waiting, 4, true)]
    [InlineData(1000, AnimalState.Waiting, 0, false)]
    [InlineData(1000, AnimalState.ReadyToClaim, 4, false)]
    public void A_house_calls_whoever_can_care_for_one_more(int coins, AnimalState? hen, int feed, bool calls)
    {
        using var game = NewGame();
        var (house, animals) = (House(game), game.Get<IAnimalBuildingManager>());
        // Null stands for an empty house, which calls only if there are coins for a hen. The hen
        // goes in before feed and coins are handed out, so adding it cannot eat into the amounts
        // of the row.
        if (hen is { } state)
        {
            Assert.True(animals.AddToSlot(house.Definition, game.Get<IBuildingInfoManager>().GetAnimalBuildingInfo("Poultry").Recipes[0]));
            animals.GetSlotModels(house.Definition)[0].State = state;
        }

        game.Give(ExchangeType.ResourceItem, Feed, feed);
        game.Give(ExchangeType.Score, ScoreType.Coin, coins);
        game.Whole.Seconds(2);
        Assert.Equal(calls, game.Get<IStationaryGuideManager>().HasStationaryGuide(house));
    }
}
