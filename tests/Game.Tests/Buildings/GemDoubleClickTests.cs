/*
 * Checks that a quick second click on a gem button neither spends again nor sets off what has
 * taken the button's place. The tests bring a building into a waiting state, open its window, note
 * where the button is and tap that spot twice, 0.3 seconds apart. Several then wait a second and
 * tap once more, to show that the spot works again after the pause. Confirmation is switched off
 * throughout, so that a single tap is enough to spend. Two further tests follow repeated taps for
 * compost when the player has none.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Buildings;
using BrindleCove.Game.Buildings.Animals;
using BrindleCove.Game.Buildings.Animals.Popup;
using BrindleCove.Game.Buildings.Claimables;
using BrindleCove.Game.Buildings.Farming;
using BrindleCove.Game.Buildings.Farming.Popup;
using BrindleCove.Game.Buildings.Merchant;
using BrindleCove.Game.Buildings.Merchant.Popup;
using BrindleCove.Game.Buildings.Restoration;
using BrindleCove.Game.Buildings.TreeFarms;
using BrindleCove.Game.Economy.Gems;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Scene;

namespace BrindleCove.Game.Tests.Buildings;

/// <summary>Of players who want offers for gems, and no question before they spend them.</summary>
public sealed class GemDoubleClickTests
{
    private const int AppleTree = 601;
    private const int Feed = 160;
    private const int Water = 2090;

    [Fact]
    public void Only_one_of_several_beds_is_finished()
    {
        using var game = Start();
        var wheat = game.Get<IBuildingInfoManager>().GetFarmBuildingInfo("Farmbed").Recipes
            .Single(recipe => recipe.Product == FarmGame.Wheat);
        // All four beds are emptied and sown anew, so none is complete at first and the helper can
        // count up from zero.
        foreach (var bed in Enumerable.Range(0, 4).Select(bed => game.ItemOf(bed).Definition))
        {
            game.Farms.ClaimCompletedFarm(bed);
            game.Farms.StartFarm(bed, wheat);
        }

        game.Open(2);
        AssertOneForTwoClicks(game, () => game.States.Count(state => state == FarmState.Complete));
    }

    [Fact]
    public void Only_one_of_several_animals_is_finished()
    {
        // The house is set down at 16, 60 and is 4 by 4 cells, so it can be looked up by a cell
        // inside it, 17, 61.
        using var game = Start(island => island.With(MapItemType.AnimalBuilding, "Poultry", 16, 60, width: 4, height: 4));
        var (house, animals) = (ItemAt(game, 17, 61), game.Get<IAnimalBuildingManager>());
        game.Get<IRestorationManager>().AutoCompleteRestoration("Base", house.Definition);
        game.Give(ExchangeType.ResourceItem, Feed, 3);
        for (var i = 0; i < 3; i++)
        {
            animals.TryPurchaseAnimal(house, game.Get<IBuildingInfoManager>().GetAnimalBuildingInfo("Poultry").Recipes[0]);
            // Slot i is filled by the purchase just before, so buying and starting have to
            // alternate in this order.
            Assert.True(animals.StartProduction(house.Definition, animals.GetSlotModels(house.Definition)[i]));
        }

        var hen = house.GetMapItemBehaviour<AnimalBuildingItemBehaviour>()!.GetSlot(0)!;
        game.Get<PopupManager>().Show(new AnimalPopupData(house, hen));
        game.Whole.Seconds(1);
        AssertOneForTwoClicks(game, () => animals.GetSlotModels(house.Definition).Count(slot => slot.State == AnimalState.ReadyToClaim));
    }

    /// <summary>
    /// With 1000 gems two clicks buy one water and the window stays; with none nothing is bought
    /// and the bank opens.
    /// </summary>
    [Theory]
    [InlineData(1000, 1, "TreeFarmPopup")]
    [InlineData(0, 0, "BankPopup")]
    public void The_window_for_which_water_is_bought_stays_unless_there_are_too_few_gems(int gems, int water, string window)
    {
        const string Bed = "TreeFarmBed_TreeFarmBed_1_1";
        using var game = Start(island => island
            .With(MapItemType.TreeFarmBed, "TreeFarmBed", 16, 60, bed => bed.Id = Bed, width: 3, height: 3)
            .With(MapItemType.TreeFarmPost, "Main", 21, 61));
        Assert.True(game.Get<ITreeFarmManager>().PlantTree(ItemAt(game, 17, 61).Definition, AppleTree));
        // This has to replace the 1000 gems from Start, not add to them, or the case with 0 would
        // never lead to the bank.
        game.Give(ExchangeType.Score, ScoreType.Gem, gems);
        game.Whole.Tap(Bed);
        game.Whole.Seconds(1);
        // The place is kept because the second click must land there even if the first one changes
        // what is shown.
        var button = game.Whole.PlaceOf("BuyMissingButton");
        Click(game, button);
        Click(game, button);
        game.Whole.Seconds(1);
        Assert.Equal((water, window), (game.Whole.Count(Water), game.Get<PopupManager>().CurrentPopup?.Object.Name));
        Assert.Empty(game.Whole.Errors);
    }

    [Fact]
    public void Whoever_wants_compost_again_and_again_without_any_is_led_to_the_bank()
    {
        using var game = Start();
        OpenWithoutCompost(game);
        // Select is lazy: the taps happen only while the assertion reads the sequence, and reading
        // it a second time would tap four more times.
        var isLed = Enumerable.Range(0, 4).Select(_ =>
        {
            game.Whole.Tap("FarmPopupProducingArea");
            game.Whole.Seconds(0.5f);
            return game.Whole.IsShown("BankPopup");
        });
        Assert.Equal([false, false, false, true], isLed);
    }

    [Fact]
    public void Whoever_clicks_compost_whose_name_they_read_hears_that_there_is_none()
    {
        using var game = Start();
        OpenWithoutCompost(game);
        var tool = game.Get<PopupManager>().GetActivePopup<FarmPopup>()!.ProductionInfoArea.ActionItem.GrayIcon;
        // The pointer rests on the icon and shows its name first, so the tap has to replace a text
        // that is already up.
        Assert.StartsWith("Compost", game.Whole.TextAtMouse(tool), StringComparison.Ordinal);
        game.Whole.Tap("FarmPopupProducingArea");
        Assert.StartsWith("You haven't got any compost", game.Whole.TextAtMouse(tool), StringComparison.Ordinal); // no hand keeps still
    }

    [Fact]
    public void Whoever_calls_the_next_customer_gives_nothing_away_by_that()
    {
        using var trade = new TradeGame();
        trade.Get<GemButtonManager>().GemConfirmationEnabled = false;
        trade.Get<PopupManager>().Show(new MerchantPopupData(trade.Building(TradeGame.Market)));
        trade.Whole.Seconds(1);
        var gone = trade.Board.Orders[1];
        trade.Choose(gone);
        trade.Get<IMerchantManager>().DeleteOrder(gone);
        trade.Whole.Seconds(1);
        // The orders are copied before the taps, since the board's own list changes. The deleted
        // order is still among them and leaves only when the next customer is called.
        var (others, button) = (trade.Board.Orders.ToList(), trade.Whole.PlaceOf("CallNowButton"));
        for (var i = 0; i < 2; i++)
        {
            trade.Whole.Loop.Finger.Tap(button);
            trade.Whole.Seconds(0.3f);
        }

        // One order went and one came. Had the second tap counted too, the newly called order
        // would have been lost or exchanged.
        Assert.Same(gone, Assert.Single(others.Except(trade.Board.Orders)));
        var called = Assert.Single(trade.Board.Orders.Except(others));
        Assert.Same(called, trade.Get<PopupManager>().GetActivePopup<MerchantPopup>()!.OrderDetailItem.Order);
        trade.Whole.Seconds(1);
        // After the pause the same spot does act on the new order, which shows that the second tap
        // was held back and didn't merely miss.
        trade.Whole.Loop.Finger.Tap(button);
        Assert.DoesNotContain(called.OrderId, trade.Board.Orders.Select(order => order.OrderId));
        Assert.Empty(trade.Whole.Errors);
    }

    /// <summary>Where the button was there hangs what the organ asks for the next tune.</summary>
    [Fact]
    public void Whoever_ends_the_rest_of_the_barrel_organ_doesnt_play_it_with_the_same_clicks()
    {
        using var trade = new TradeGame();
        trade.Get<GemButtonManager>().GemConfirmationEnabled = false;
        var (organ, givers) = (trade.Building("ClaimableBuilding_BarrelOrgan_1_1"), trade.Get<IClaimableManager>());
        trade.LookAt(organ);
        // Claiming starts the timer, and the button that ends it for gems is looked up only after
        // that.
        Assert.True(givers.ClaimFromMapItem(organ));
        trade.Whole.Seconds(1);
        var button = trade.Whole.PlaceOf("SkipGemButton");
        for (var i = 0; i < 2; i++)
        {
            trade.Whole.Loop.Finger.Tap(button);
            trade.Whole.Seconds(0.3f);
        }

        // A second tap that played the organ would have started the timer again, so its absence
        // shows that only the rest was ended.
        Assert.False(givers.IsTimerExistForMapItem(organ));
        trade.Whole.Seconds(1);
        trade.Whole.Loop.Finger.Tap(button);
        Assert.True(givers.IsTimerExistForMapItem(organ));
        Assert.Empty(trade.Whole.Errors);
    }

    /// <summary>
    /// Leaves bed 2 growing wheat with its window open. The compost is set to 0 before the window
    /// opens, so it is missing from the start.
    /// </summary>
    private static void OpenWithoutCompost(FarmGame game)
    {
        var bed = game.ItemOf(2).Definition;
        game.Farms.ClaimCompletedFarm(bed);
        game.Farms.StartFarm(bed, game.Get<IBuildingInfoManager>().GetFarmBuildingInfo("Farmbed").Recipes
            .Single(recipe => recipe.Product == FarmGame.Wheat));
        game.Give(ExchangeType.ResourceItem, FarmGame.Compost, 0);
        game.Open(2);
    }

    /// <summary>
    /// Expects an open window with a finish button, at least two productions running and none
    /// ready. Two quick clicks take the count from 0 to 1, and a tap after the pause takes it to 2,
    /// so clicks are held back only for a while.
    /// </summary>
    private static void AssertOneForTwoClicks(FarmGame game, Func<int> countReady)
    {
        var button = game.Whole.PlaceOf("FinishButton");
        Click(game, button);
        Click(game, button);
        Assert.Equal(1, countReady());
        game.Whole.Seconds(1);
        game.Whole.Tap("FinishButton"); // that of the next one
        Assert.Equal(2, countReady());
        Assert.Empty(game.Whole.Errors);
    }

    /// <summary>
    /// Taps a place, not a named button, so it hits whatever is there by then. The 0.3 seconds that
    /// pass afterwards are the gap between two clicks.
    /// </summary>
    private static void Click(FarmGame game, Vector2 place)
    {
        game.Whole.Loop.Finger.Tap(place);
        game.Whole.Seconds(0.3f);
    }

    /// <summary>
    /// Turns gem offers on and the question before spending off, as otherwise a first click could
    /// end in a question and prove nothing about the second. The map is filled by the callback, if
    /// there is one, when the game is created.
    /// </summary>
    private static FarmGame Start(Action<SmallIsland>? fill = null)
    {
        var game = new FarmGame(fill);
        game.Get<GemOffers>().AreOn = true;
        game.Get<GemButtonManager>().GemConfirmationEnabled = false;
        game.Give(ExchangeType.Score, ScoreType.Gem, 1000);
        game.Give(ExchangeType.Score, ScoreType.Coin, 1000);
        return game;
    }

    /// <summary>
    /// Needs an active map and an item on that cell; the exclamation marks only quiet the compiler
    /// and check nothing.
    /// </summary>
    private static MapItem ItemAt(FarmGame game, int x, int y) =>
        game.Get<MapLoadManager>().GetActiveMap()!.MapItemsController.GetMapItemAtCell(new(x, y))!;
}
