/*
 * Plays through what happens to a player who has an animal waiting but no feed for it. One test
 * uses the feed tool in vain and follows the button that leads to more; the other buys the missing
 * feed for gems, with room for one item in the storage and with none. Both put an animal into the
 * house through its manager and then act by taps on the screen.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Buildings;
using BrindleCove.Game.Buildings.Animals;
using BrindleCove.Game.Economy.Gems;
using BrindleCove.Game.Economy.Storage;

namespace BrindleCove.Game.Tests.Buildings.Farming;

public sealed class MissingFeedTests
{
    /// <summary>The tool says so itself, and beside it hangs the way to more.</summary>
    [Fact]
    public void Whoever_has_no_feed_reads_so_and_is_led_to_some()
    {
        using var game = AnimalGame.NewGame();
        var (house, animals) = (AnimalGame.House(game), game.Get<IAnimalBuildingManager>());
        Assert.True(animals.AddToSlot(house.Definition, game.Get<IBuildingInfoManager>().GetAnimalBuildingInfo("Poultry").Recipes[0]));
        // Give sets the amount instead of adding to it, so 0 takes away whatever feed there is.
        game.Give(ExchangeType.ResourceItem, AnimalGame.Feed, 0);
        game.Whole.Loop.Finger.Tap(AnimalGame.PlaceOf(game, 0));
        game.Whole.Seconds(1);
        game.Whole.Tap("AnimalFeedActionItem");
        game.Whole.Seconds(0.5f);
        Assert.Equal((true, true), (game.Get<TooltipComponent>().IsShowing, game.Whole.IsShown("AnimalPopup")));
        Assert.Equal(AnimalState.Waiting, AnimalGame.States(game).First());
        game.Whole.TapIn("AnimalPopup", "FindButton");
        game.Whole.Seconds(1);
        Assert.False(game.Whole.IsShown("AnimalPopup"));
        Assert.Empty(game.Whole.Errors);
    }

    [Theory]
    [InlineData(1, true)]
    [InlineData(0, false)]
    public void Nobody_pays_for_feed_that_has_no_room(int room, bool isSold)
    {
        const int Gems = 100;
        using var game = AnimalGame.NewGame();
        (game.Get<GemOffers>().AreOn, game.Get<GemButtonManager>().GemConfirmationEnabled) = (true, false);
        var (house, animals) = (AnimalGame.House(game), game.Get<IAnimalBuildingManager>());
        Assert.True(animals.AddToSlot(house.Definition, game.Get<IBuildingInfoManager>().GetAnimalBuildingInfo("Poultry").Recipes[0]));
        game.Give(ExchangeType.ResourceItem, AnimalGame.Feed, 0);
        game.Give(ExchangeType.Score, ScoreType.Gem, Gems);
        var storage = game.Get<IInventoryCapacityController>();
        // Fills the storage up to the wanted room. As Give replaces the clover that is there, its
        // count is added again: with a capacity of 50, 20 filled, 5 of them clover, and room 1, it
        // sets 50 - 20 - 1 + 5 = 34, which makes 49 filled.
        game.Give(ExchangeType.ResourceItem, AnimalGame.Clover,
            storage.Capacity - storage.FilledCapacity - room + game.Whole.Count(AnimalGame.Clover));
        game.Whole.Loop.Finger.Tap(AnimalGame.PlaceOf(game, 0));
        game.Whole.Seconds(1);
        game.Whole.Tap("BuyMissingButton");
        game.Whole.Seconds(1);
        // Feed and gems have to move together: one feed and fewer gems, or no feed and all 100
        // gems.
        Assert.Equal((isSold ? 1 : 0, isSold), (game.Whole.Count(AnimalGame.Feed), game.Gems < Gems));
    }
}
