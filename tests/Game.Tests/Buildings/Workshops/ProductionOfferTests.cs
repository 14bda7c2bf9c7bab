/*
 * Plays through what gems can do at the mill: buy missing ingredients, finish work that holds a
 * place, and open a further place. Each test builds its own WorkshopGame, sets stock or recipes,
 * opens the window, acts by drag, tap, key or direct call, and then reads stock, gems, slots and
 * visible popups. Flights, popups and production move on with game time, so a test has to let
 * seconds pass before it reads their results.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Arranging;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Buffs;
using BrindleCove.Game.Buildings;
using BrindleCove.Game.Buildings.Production;
using BrindleCove.Game.Buildings.Production.Popup;
using BrindleCove.Game.Buildings.Production.Work;
using BrindleCove.Game.Buildings.Upgrade.Popup;
using BrindleCove.Game.Economy.Gems;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Economy.Storage;
using BrindleCove.Game.Hud.Tweens;
using BrindleCove.Game.Shop.Bank.Popup;
using static BrindleCove.Game.Tests.Buildings.Workshops.WorkshopGame;

namespace BrindleCove.Game.Tests.Buildings.Workshops;

/// <summary>What gems can do for a recipe.</summary>
public sealed class ProductionOfferTests
{
    [Fact]
    public void What_is_missing_can_be_bought_where_the_player_stands()
    {
        using var mill = new WorkshopGame();
        mill.Give(Wheat, 1);
        mill.Open();
        mill.Drag(Feed);
        // Feed takes three wheat, so with one in stock the drag starts nothing: the wheat is still
        // there and the plan stays empty.
        Assert.Equal((1, ""), (mill.Count(Wheat), mill.Plan));

        // Escape ends the question first, then the window.
        mill.Game.Press(Key.Escape);
        Assert.False(mill.Game.IsShown("BuyMissingButton"));
        mill.Drag(Feed);
        // The expected balance is worked out while two wheat are still missing. Buying also starts
        // the recipe, which uses up the one in stock and the two bought, so wheat ends at 0.
        var left = mill.Gems - mill.Production.GetMissingIngredientGemAmount(mill.Recipe(Feed), mill.Building);
        mill.BuyAt("BuyMissingButton");
        Assert.Equal((0, left, ProductionSlotState.Producing), (mill.Count(Wheat), mill.Gems, mill.Slot(Feed).State));

        // A drop beside the building and all places changes nothing.
        mill.Give(Wheat, 3);
        // Three wheat would be enough for a second feed, so it is the place of the drop and not a
        // shortage that keeps it from starting.
        mill.Game.Loop.Finger.Drag(mill.Game.PlaceOf("Recipe_160"), mill.Game.PlaceOf("Recipe_170"));
        mill.Seconds(1);
        Assert.Equal((3, 1), (mill.Count(Wheat), mill.Model.Slots.Count(slot => slot.IsOccupied)));
        Assert.Empty(mill.Game.Errors);
    }

    /// <summary>All places hold goods that must be fetched for it.</summary>
    [Theory]
    [InlineData(1, true)] // the wheat alone would fill the storage
    [InlineData(0, false)]
    public void Nobody_pays_for_a_recipe_that_cant_begin(int room, bool isSold)
    {
        using var mill = new WorkshopGame();
        mill.LetTakeRoom(Wheat, Feed);
        mill.Give(Wheat, 9);
        mill.Begin(Feed, Feed, Feed);
        // The three recipes run one after the other for 60 seconds each, so after 181 seconds all
        // are complete, still hold their places, and have used up the nine wheat.
        mill.Seconds(181);
        mill.Open();
        mill.Drag(Feed);
        var (gems, storage) = (mill.Gems, mill.Game.Get<MainInventoryCapacityController>());
        // Room for 1 is less than the three wheat to be bought, yet the purchase goes through;
        // with room for 0 it is refused.
        storage.SetCapacity(storage.FilledCapacity + room); // something else has come in since the offer
        mill.BuyAt("BuyMissingButton");
        // One recipe yields three feed, so a count of 3 means that one finished place was emptied
        // for the new work. Wheat is 0 either way: bought and used at once, or not bought.
        Assert.Equal((isSold, isSold ? 3 : 0, 0), (mill.Gems < gems, mill.Count(Feed), mill.Count(Wheat)));
        Assert.Equal(isSold, mill.Model.Slots.Exists(slot => slot.State == ProductionSlotState.Producing));
        Assert.Empty(mill.Game.Errors);
    }

    [Fact]
    public void An_offer_goes_when_the_goods_come_by_themselves()
    {
        using var mill = new WorkshopGame();
        mill.Give(Wheat, 1);
        mill.Open();
        mill.Drag(Feed);
        var (gems, area) = (mill.Gems, mill.Game.Get<PopupManager>().GetActivePopup<ProductionPopup>()!.BuyIngredientsArea);
        var price = area.BuyButton.Price;
        // Give sets the stock and doesn't add to it. Going from 1 to 2 leaves one wheat missing,
        // so the offer stays at a lower price; at 3 nothing is missing and it closes.
        mill.Give(Wheat, 2);
        Assert.True(mill.Game.IsShown("BuyMissingButton") && area.BuyButton.Price < price);
        mill.Give(Wheat, 3);
        Assert.False(mill.Game.IsShown("BuyMissingButton"));
        // With nothing missing the purchase is refused, even when called directly with the earlier
        // price, and takes no gems.
        Assert.False(mill.Production.BuyMissingIngredients(mill.Recipe(Feed), mill.Building, price));
        Assert.Equal(gems, mill.Gems);
    }

    [Fact]
    public void Whoever_buys_several_goods_at_once_sees_which_and_what_they_paid()
    {
        using var mill = new WorkshopGame();
        // Nothing is given here, so the recipe lacks two kinds of goods at once, wheat and wood.
        mill.Recipe(Feed).Ingredients.Add(new(ExchangeType.ResourceItem, WorkshopGame.Wood, 1));
        mill.Open();
        mill.Drag(Feed);
        var price = mill.Production.GetMissingIngredientGemAmount(mill.Recipe(Feed), mill.Building);
        var offer = mill.Game.Get<PopupManager>().GetActivePopup<ProductionPopup>()!.BuyIngredientsArea.LackText.Text;
        // The offer puts a no-break space between amount and sign; a search with an ordinary space
        // would not find it.
        Assert.All(mill.Recipe(Feed).Ingredients, good => Assert.Contains($"{good.Value}\u00a0×", offer, StringComparison.Ordinal));
        mill.BuyAt("BuyMissingButton");
        // The price for all goods together floats up as one negative number. Such texts are gone
        // within seconds, so it is looked for right after the purchase.
        Assert.Contains(Scenes.All<FloatingExchangeTween>(), paid => paid.Text.Text == $"{-price}");
        Assert.Equal(ProductionSlotState.Producing, mill.Slot(Feed).State);
    }

    [Fact]
    public void Gems_buy_only_what_is_for_sale_and_the_recipe_waits_for_the_rest()
    {
        using var mill = new WorkshopGame();
        // Goods with a gem value of 0 can't be bought, so wood stays missing whatever the player
        // pays.
        mill.Game.Get<ResourceItemManager>().GetResourceItemInfo(WorkshopGame.Wood).GemValue = 0;
        // Read before wood joins the recipe, so that the expected balance covers the three wheat
        // alone.
        var left = mill.Gems - mill.Production.GetMissingIngredientGemAmount(mill.Recipe(Feed), mill.Building);
        mill.Recipe(Feed).Ingredients.Add(new(ExchangeType.ResourceItem, WorkshopGame.Wood, 1));
        mill.Open();
        mill.Drag(Feed);
        mill.BuyAt("BuyMissingButton");
        // The wheat is paid for and stays in stock, because the recipe can't begin without wood.
        Assert.Equal((left, 3, 0, ""), (mill.Gems, mill.Count(Wheat), mill.Count(WorkshopGame.Wood), mill.Plan));
    }

    [Fact]
    public void What_is_being_made_already_isnt_called_missing()
    {
        using var mill = new WorkshopGame();
        // Feed becomes an ingredient of itself, so that a second recipe lacks just what the first
        // is making. The one feed in stock goes into that first recipe.
        mill.Recipe(Feed).Ingredients.Add(new(ExchangeType.ResourceItem, Feed, 1));
        mill.Give(Feed, 1);
        mill.Give(Wheat, 20);
        Assert.True(mill.Production.TryStartProduction(mill.Building, mill.Recipe(Feed), out _));
        mill.Open();
        mill.Drag(Feed);
        var offer = mill.Game.Get<PopupManager>().GetActivePopup<ProductionPopup>()!.BuyIngredientsArea.LackText;
        Assert.Contains("is ready in", offer.Text, StringComparison.Ordinal);
        // The recipe takes 60 seconds. The offer stays open meanwhile, and its text has to change
        // by itself.
        mill.Seconds(62);
        Assert.Contains("ready to take", offer.Text, StringComparison.Ordinal);
        mill.Game.CloseFor(3600);
        // After the hour nothing is being made any more, and the search answers that with null and
        // not with 0 seconds.
        Assert.Null(mill.Production.FindSecondsToNext(Feed));
    }

    [Fact]
    public void An_offer_points_at_what_lacks()
    {
        using var mill = new WorkshopGame();
        mill.Recipe(Feed).Ingredients.Add(new(ExchangeType.ResourceItem, WorkshopGame.Wood, 1));
        // This covers the wheat, so wood is the one thing missing and Single below finds exactly
        // one item.
        mill.Give(Wheat, 3);
        mill.Open();
        mill.Drag(Feed);
        var popup = mill.Game.Get<PopupManager>().GetActivePopup<ProductionPopup>()!;
        // The offer's tail has to stand at the same horizontal position as the missing item,
        // within one unit.
        Assert.Equal(popup.IngredientArea.GetNotEnoughIngredientItems()
            .Single().Transform.Position.X, popup.BuyIngredientsArea.Tail.Position.X, 1f);
    }

    [Fact]
    public void What_flies_into_the_mill_says_there_how_much_it_was()
    {
        using var mill = new WorkshopGame();
        mill.Give(Wheat, 3);
        mill.Open();
        mill.Drag(Feed);
        // Early enough that the text is still there; two seconds later it has to be gone. Single
        // also rules out a second text for the same goods.
        mill.Seconds(0.4f);
        Assert.Equal("-3", Scenes.All<FloatingExchangeTween>().Single().Text.Text);
        mill.Seconds(2);
        Assert.Empty(Scenes.All<FloatingExchangeTween>());
    }

    [Fact]
    public void What_has_flown_into_the_mill_isnt_told_across_another_window()
    {
        using var mill = new WorkshopGame();
        mill.Give(Wheat, 3);
        mill.Open();
        mill.Drag(Feed);
        mill.Game.Get<PopupManager>().GetActivePopup<ProductionPopup>()!.SlotArea.OpenUpgradePopup(-1);
        // The test above sees the number after 0.4 seconds. Waiting longer here shows that the
        // other window has kept it away, and not that it is still to come.
        mill.Seconds(0.7f);
        Assert.True(mill.Game.IsShown(nameof(BuildingUpgradePopup)));
        Assert.Empty(Scenes.All<FloatingExchangeTween>());
    }

    [Fact]
    public void A_full_mill_offers_to_finish_what_was_begun_first()
    {
        using var mill = new WorkshopGame();
        mill.Give(Wheat, 20);
        mill.Open();
        // The mill begins with three places, so the fourth drag finds none free. Twenty wheat
        // cover all four recipes, which rules out a shortage as the reason for the popup.
        for (var i = 0; i < 4; i++) mill.Drag(Feed);
        Assert.True(mill.Game.IsShown(nameof(GemAccelerationPopup)));

        // Who closes windows with the keyboard doesn't pay by mistake.
        var gems = mill.Gems;
        mill.Seconds(1.5f);
        mill.Game.Press(Key.Enter);
        Assert.Equal(gems, mill.Gems);
        // The popup has to outlast the Enter above, since this tap needs its button. Here the gems
        // are really spent.
        mill.Game.Loop.Finger.Tap(UIUtils.GetWorldRectCenter(Scenes.First<GemAccelerationPopup>()!.GemButton.RectTransform));
        mill.Seconds(1);
        Assert.True(mill.Gems < gems);
        // The balance after minus the balance before is negative, so the minus sign of the
        // expected text comes from the number itself.
        Assert.Contains(Scenes.All<FloatingExchangeTween>(), paid => paid.Text.Text == $"{mill.Gems - gems}");
        // The payment finishes one of the three recipes and leaves the others as they are.
        Assert.Equal(1, mill.Model.Slots.Count(slot => slot.State == ProductionSlotState.Complete));

        // Enter fetches what is ready.
        mill.Game.Press(Key.Enter);
        mill.Seconds(1);
        Assert.Equal(3, mill.Count(Feed));
        Assert.Empty(mill.Game.Errors);
    }

    [Fact]
    public void Whoever_wants_no_offers_reads_that_a_mill_is_full_while_its_window_is_open()
    {
        using var mill = new WorkshopGame(wantsGemOffers: false);
        mill.Give(Wheat, 12);
        // Three recipes use nine of the twelve wheat. The three left would do for another one, so
        // the remark below is about places and not about wheat.
        mill.Begin(Feed, Feed, Feed);
        mill.Open();
        mill.Drag(Feed);
        var remark = mill.Game.Get<TooltipComponent>();
        Assert.Equal((true, "All places are taken."), (remark.IsShowing, remark.Text.Text.TrimEnd()));
        // The remark belongs to the window and has to vanish together with it.
        mill.Game.Press(Key.Escape);
        mill.Seconds(0.5f);
        Assert.Equal((false, false), (mill.Game.IsShown(nameof(ProductionPopup)), remark.IsShowing));
        Assert.Empty(mill.Game.Errors);
    }

    [Fact]
    public void What_gems_finish_looks_and_costs_the_same_in_both_windows_until_it_is_done()
    {
        using var mill = new WorkshopGame();
        mill.Game.Get<IBuffManager>().AddBuff("DecreaseGemRequirement", new(), 0.5f);
        // An hour keeps the flour from ending by itself while the test waits, so that gems alone
        // can complete it.
        mill.Recipe(Flour).TimeInSeconds = 3600;
        mill.Give(Wheat, 20);
        mill.Begin(Flour, Feed, Feed);
        mill.Open();
        mill.Drag(Feed);
        var offer = Scenes.First<GemAccelerationPopup>()!.GemButton;
        var places = Scenes.First<ProductionPopup>()!.SlotArea;
        // GetSlotCompletionGemCost gives the price without the buff, so what the player is offered
        // has to be lower.
        Assert.True(offer.Price < mill.Production.GetSlotCompletionGemCost(mill.Building, mill.Slot(Flour)));
        var finish = places.GetSlotItem(mill.Slot(Flour))!.CompleteWithGemButton!;
        Assert.Equal((ButtonColor.Blue, ButtonColor.Blue, offer.Price), (finish.Face().Color, offer.Face().Color, finish.Price));
        var (gems, price) = (mill.Gems, offer.Price);
        mill.Game.Tap("FinishNowButton");
        mill.Seconds(1);
        Assert.Equal((gems - price, ProductionSlotState.Complete), (mill.Gems, mill.Slot(Flour).State));

        // Fetching the flour frees its place and the next feed fills it again, so the following
        // drag meets a full mill and brings the offer back.
        mill.Production.TryClaimClaimableSlot(mill.Building, mill.Slot(Flour).Id);
        mill.Begin(Feed);
        mill.Drag(Feed);
        Assert.True(mill.Game.IsShown(nameof(GemAccelerationPopup)));
        // The running feed needs 60 seconds. Once it is done by itself there is nothing left to
        // hurry, and the offer closes unanswered.
        mill.Seconds(62);
        Assert.False(mill.Game.IsShown(nameof(GemAccelerationPopup)));
        Assert.Empty(mill.Game.Errors);
    }

    [Fact]
    public void A_question_stays_open_while_other_work_is_done()
    {
        using var mill = new WorkshopGame();
        mill.Upgrades.UpgradeTheBuilding(mill.Building);
        mill.Upgrades.UpgradeTheBuilding(mill.Building); // two at the same time
        mill.Give(Wheat, 20);
        // Feed runs beside the flour and ends first, which changes the slots while the question
        // about the flour is open.
        mill.Begin(Flour, Feed);
        mill.Open();
        mill.Game.Tap("FinishButton");
        mill.Seconds(1);
        Assert.True(mill.Game.IsShown(nameof(GemSpendConfirmationPopup)));
        // The limit is below the 60 seconds that feed takes in a mill without upgrades, so this
        // counts on the upgraded one being quicker.
        mill.Game.RunUntil(() => mill.Slot(Feed).State == ProductionSlotState.Complete, maxSeconds: 40);
        mill.Seconds(1);
        Assert.True(mill.Game.IsShown(nameof(GemSpendConfirmationPopup)));
        mill.Game.AgreeToSpendGems();
        mill.Seconds(1);
        Assert.Equal(ProductionSlotState.Complete, mill.Slot(Flour).State);
        Assert.Empty(mill.Game.Errors);
    }

    [Fact]
    public void Whoever_goes_from_a_question_to_the_bank_can_buy_there()
    {
        using var mill = new WorkshopGame();
        // A known balance lets the last comparison use 100 minus the price of the pack.
        mill.Game.Get<InventoryManager>().SetValue(ExchangeType.Score, ScoreType.Gem, 100);
        mill.Give(Wheat, 20);
        mill.Begin(Flour);
        mill.Open();
        AskToFinish();
        mill.Game.TapIn("GemArea", "Touch");
        mill.Seconds(1);
        mill.Game.Get<PopupManager>().GetActivePopup<BankPopup>()!.SetTab(ScoreType.Energy);
        mill.Seconds(1);
        var pack = Scenes.All<BankPopupEnergyItem>().First().PurchaseButton;
        pack.OnSubmit();
        mill.Seconds(1);
        // This answers the question about the pack. The flour still being made afterwards shows
        // that the earlier question wasn't answered along with it.
        mill.Game.AgreeToSpendGems();
        mill.Seconds(1);
        Assert.Equal((100 - pack.Price, ProductionSlotState.Producing), (mill.Gems, mill.Slot(Flour).State));

        mill.Game.Press(Key.Escape);
        mill.Seconds(1);
        // Leaving the bank doesn't bring the earlier question back, so the player has to ask again
        // before the flour can be finished.
        Assert.False(mill.Game.IsShown(nameof(GemSpendConfirmationPopup)));
        AskToFinish();
        mill.Game.AgreeToSpendGems();
        mill.Seconds(1);
        Assert.Equal(ProductionSlotState.Complete, mill.Slot(Flour).State);
        Assert.Empty(mill.Game.Errors);

        void AskToFinish()
        {
            mill.Game.Tap("FinishButton");
            // The question needs time to open before the next tap or answer can reach it.
            mill.Seconds(1);
        }
    }

    /// <summary>Only where the staff has switched it on.</summary>
    [Fact]
    public void A_place_that_is_for_sale_is_paid_once()
    {
        using var mill = new WorkshopGame();
        mill.Game.Get<IBuildingInfoManager>().GetProductionBuildingInfo(mill.Building.ItemSubType).NewSlotGemAmount = 5;
        var gems = mill.Gems;
        // Until the switch below is on, the purchase is refused even at the right price.
        Assert.False(mill.Production.PurchaseNewSlot(mill.Building, 5));
        mill.Production.SetSlotsAreGemPurchasable(true);
        mill.Open();
        mill.BuyAt("OpenPlaceButton");
        // Three places become four, and the price of 5 is taken a single time.
        Assert.Equal((gems - 5, 4), (mill.Gems, mill.Model.Slots.Count));
        Assert.Empty(mill.Game.Errors);
    }
}
