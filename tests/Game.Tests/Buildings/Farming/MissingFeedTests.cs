using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Buildings;
using BrindleCove.Game.Buildings.Animals;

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
}
