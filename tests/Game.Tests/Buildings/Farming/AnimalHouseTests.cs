/*
 * Follows the life of an animal house from the first purchase to the last egg, together with the
 * windows, calls and hints around it. Each test starts a game of its own, brings the house into a
 * state through IAnimalBuildingManager or by taps, lets time run with Whole.Seconds and then
 * compares slots, stock and what is on the screen. Waits after taps matter, because windows need
 * time to open and close. After CloseFor the game has started anew, so house and manager are
 * fetched again or read through States.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Buildings;
using BrindleCove.Game.Buildings.Animals;
using BrindleCove.Game.Buildings.Animals.Popup;
using BrindleCove.Game.Common.Merge;
using BrindleCove.Game.Economy.Gems;
using BrindleCove.Game.Economy.Levels;
using BrindleCove.Game.Map.Clearing;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Tutorial.Idle;
using BrindleCove.Game.Tutorial.Lessons;
using BrindleCove.Game.Tutorial.Overlay;
using BrindleCove.MergeGame.Board;
using static BrindleCove.Game.Tests.Buildings.Farming.AnimalGame;

namespace BrindleCove.Game.Tests.Buildings.Farming;

public sealed class AnimalHouseTests
{
    [Fact]
    public void A_house_lists_its_animals_until_it_is_full_and_leads_back_to_the_one_it_was_opened_for()
    {
        using var game = NewGame();
        // Enough coins that the room in the house, and not the purse, ends the purchases below.
        game.Give(ExchangeType.Score, ScoreType.Coin, 1000);
        var (house, animals) = (House(game), game.Get<IAnimalBuildingManager>());
        // This slot goes into the popup's data, and it is what the list leads back to: when the
        // list closes at the end, the AnimalPopup has to be open.
        var slot = house.Behavivours.OfType<AnimalBuildingItemBehaviour>().First().Slots[0];
        var info = game.Get<IBuildingInfoManager>().GetAnimalBuildingInfo("Poultry");
        game.Get<PopupManager>().Show(new AnimalBuildingPopupData(house, info, slot, slot.GetSlotModel()));
        game.Whole.Seconds(1);
        var popup = game.Get<PopupManager>().GetActivePopup<AnimalBuildingPopup>()!;
        var card = Assert.Single(popup.GetItems());
        // Read before buying, so that the loop makes just as many purchases as there are places.
        var room = animals.GetCurrentLimit(house.Definition);
        Assert.Equal((true, $"Lays {info.Recipes[0].ProductTotalAmount} eggs, then retires to the meadow"),
            (card.LifeText.Object.ActiveSelf, card.LifeText.Text));
        for (var i = 0; i < room; i++)
        {
            game.Whole.Tap("BuyAnimalButton");
            game.Whole.Seconds(1);
        }
        // A full house hides the purchase button, but the card itself still takes clicks.
        Assert.Equal((room, false, true),
            (animals.GetCurrentAnimalCount(house.Definition), card.PurchaseButton.Object.ActiveSelf, card.ItemButton.Interactable));

        // While somebody holds the lock, neither Escape nor the close button may close the window.
        // The lock is released by the same key, and then the same button works, which shows that
        // the lock alone had stopped it.
        popup.CloseLockBin.Add("lesson");
        game.Whole.Press(Key.Escape);
        game.Whole.TapIn("AnimalBuildingPopup", "CloseButton");
        Assert.False(popup.IsClosing);
        popup.CloseLockBin.Remove("lesson");
        game.Whole.TapIn("AnimalBuildingPopup", "CloseButton");
        game.Whole.Seconds(1);
        Assert.NotNull(game.Get<PopupManager>().GetActivePopup<AnimalPopup>());
        Assert.Empty(game.Whole.Errors);
    }

    [Fact]
    public void A_house_lists_animals_by_the_chosen_picture_and_offers_one_by_its_portrait()
    {
        const string picture = "GoatThumbnail";
        // Only ThumbnailName is changed. The list has to follow it, while the AnimalPopup further
        // down still shows the chicken's portrait.
        using var game = NewGame(change: content => content.ChangeTable("AnimalBuildings", table =>
            table["AnimalBuildings"]!.AsArray().First(house => (string?)house!["Type"] == "Poultry")!
                ["Recipes"]![0]!["ThumbnailName"] = picture));
        var (house, info) = (House(game), game.Get<IBuildingInfoManager>().GetAnimalBuildingInfo("Poultry"));
        game.Get<PopupManager>().Show(new AnimalBuildingPopupData(house, info, null, null));
        game.Whole.Seconds(1);
        Assert.Equal(picture, game.Get<PopupManager>().GetActivePopup<AnimalBuildingPopup>()!.GetItems()[0].Card.Picture.Sprite?.Name);

        // The list has to be gone before the tap, which is meant for the animal's place on the map
        // behind it.
        game.Get<PopupManager>().Hide<AnimalBuildingPopup>();
        game.Whole.Seconds(1);
        game.Whole.Loop.Finger.Tap(PlaceOf(game, 0));
        game.Whole.Seconds(1);
        Assert.Equal("Chicken_Portrait_Thumbnail",
            game.Get<PopupManager>().GetActivePopup<AnimalPopup>()!.BuyArea.Animal.Card.Picture.Sprite?.Name);
    }

    /// <summary>A new version asks for a higher level, and the player gets back what was there.</summary>
    [Fact]
    public void A_house_that_closes_for_its_level_is_noted_once()
    {
        // No player in this test comes near level 999, so the house counts as closed. AddToSlot
        // still takes a hen in, and it is CheckInitial that turns her out.
        using var game = NewGame(change: content => content.ChangeTable("AnimalBuildings", table =>
            table["AnimalBuildings"]!.AsArray().First(house => (string?)house!["Type"] == "Poultry")!["UnlockLevel"] = 999));
        var (house, animals) = (House(game).Definition, game.Get<IAnimalBuildingManager>());
        var info = game.Get<IBuildingInfoManager>().GetAnimalBuildingInfo("Poultry");
        Assert.True(animals.AddToSlot(house, info.Recipes[0]));
        // Added only now, so that the records begin with what CheckInitial writes.
        var log = RecordingLogger.Add(isMain: false);
        animals.CheckInitial(house);
        Assert.Equal(0, animals.GetCurrentAnimalCount(house));
        // Single fails on a second note as well as on none. The filter leaves other records out of
        // the count.
        var note = Assert.Single(
            log.Records, record => record.Kind == LogTypes.Action && record.Id == LogConstants.BUILDING_LVL_CHANGE_PAYOUT);
        Assert.Equal(info.Id, note.Extra!["SubItemID"]);
    }

    [Fact]
    public void The_call_over_a_house_tells_when_it_changes()
    {
        using var game = NewGame();
        var (house, animals, changes) = (House(game).Definition, game.Get<IAnimalBuildingManager>(), 0);
        Assert.True(animals.AddToSlot(house, game.Get<IBuildingInfoManager>().GetAnimalBuildingInfo("Poultry").Recipes[0]));
        var hen = animals.GetSlotModels(house)[0];
        game.Give(ExchangeType.Score, ScoreType.Gem, 100);
        // Subscribed after the hen has moved in, so that her arrival can't count. No time runs
        // between the steps, so each signal has to come within the call itself: none for the
        // start, one when the egg is ready and one more when it is taken.
        game.Get<SignalBus>().Subscribe<AnimalCollectUIRefreshSignal>(() => changes++);
        Assert.True(animals.StartProduction(house, hen));
        Assert.Equal(0, changes);
        Assert.True(animals.CompleteWithGem(house, hen));
        Assert.Equal(1, changes);
        Assert.True(animals.ClaimProduction(house, hen));
        Assert.Equal(2, changes);
    }

    [Fact]
    public void Whoever_wants_to_close_a_window_that_has_just_closed_by_itself_does_not_want_to_quit()
    {
        using var game = NewGame();
        var (house, animals) = (House(game).Definition, game.Get<IAnimalBuildingManager>());
        Assert.True(animals.AddToSlot(house, game.Get<IBuildingInfoManager>().GetAnimalBuildingInfo("Poultry").Recipes[0]));
        game.Give(ExchangeType.Score, ScoreType.Gem, 100);
        var hen = animals.GetSlotModels(house)[0];
        // An egg is ready before the first tap, so the call over the house has something to
        // collect and opens the window.
        Assert.True(animals.StartProduction(house, hen) && animals.CompleteWithGem(house, hen));
        game.Whole.Seconds(1);
        game.Whole.Tap("Collect_Poultry");
        game.Whole.Seconds(1);
        game.Whole.Tap("AnimalFeedActionItem");
        game.Whole.RunUntil(() => !game.Whole.IsShown("AnimalPopup")); // nothing is left to do
        // The first Escape comes one second after the window has closed and must ask nothing. The
        // second comes 0.5 + 1.5 = 2 seconds later, three seconds after the closing, and has to
        // bring up the question again.
        foreach (var (seconds, isAsked) in (ReadOnlySpan<(float, bool)>)[(1, false), (1.5f, true)])
        {
            game.Whole.Seconds(seconds);
            game.Whole.Press(Key.Escape);
            game.Whole.Seconds(0.5f);
            Assert.Equal(isAsked, game.Whole.IsShown("ConfirmationPopup"));
        }
    }

    [Fact]
    public void Stars_fly_where_a_new_animal_is_seen()
    {
        using var game = NewGame();
        var (house, hen) = (House(game), game.Get<IBuildingInfoManager>().GetAnimalBuildingInfo("Poultry").Recipes[0]);
        Assert.NotNull(game.Get<IAnimalBuildingManager>().TryPurchaseAnimal(house, hen));
        // With one hen bought, only her slot has a picture. Single would fail if an empty slot
        // showed one too.
        var animal = house.Behavivours.OfType<AnimalBuildingItemBehaviour>().Single().Slots.Single(slot => slot.Picture.Sprite != null);
        var stars = game.Get<MapFxManager>().Transform.Children.Single(effect => effect.Object.Name == "Stars");
        // Measured on the screen and not on the map, because the stars may lie at another depth
        // and still be seen on the animal.
        var distance = Vector2.Distance(Camera.Main!.WorldToScreen(animal.Transform.Position), Camera.Main.WorldToScreen(stars.Position));
        Assert.InRange(distance, 0, 1);
    }

    [Fact]
    public void Whoever_has_fed_all_hens_buys_one_more_with_the_next_click()
    {
        using var game = NewGame();
        var (house, animals) = (House(game), game.Get<IAnimalBuildingManager>());
        game.Give(ExchangeType.Score, ScoreType.Coin, 1000);
        Assert.NotNull(animals.TryPurchaseAnimal(house, game.Get<IBuildingInfoManager>().GetAnimalBuildingInfo("Poultry").Recipes[0]));
        game.Whole.Loop.Finger.Tap(PlaceOf(game, 0));
        game.Whole.Seconds(1);
        game.Whole.Tap("AnimalFeedActionItem");
        game.Whole.Seconds(0.5f);
        game.Whole.Tap("BuyAnimalButton");
        game.Whole.Seconds(0.5f);
        // Three things in one: the first hen eats, the second has been bought just once, and the
        // click that bought her hasn't fed her as well.
        Assert.Equal([AnimalState.Producing, AnimalState.Waiting, AnimalState.Empty], States(game).Take(3));
    }

    [Fact]
    public void An_animal_leaves_when_it_has_given_all_it_had()
    {
        using var game = NewGame();
        var animals = game.Get<IAnimalBuildingManager>();
        var house = House(game);
        var hen = game.Get<IBuildingInfoManager>().GetAnimalBuildingInfo("Poultry").Recipes[0];
        Assert.NotNull(animals.TryPurchaseAnimal(house, hen));
        var slot = animals.GetSlotModels(house.Definition)[0];
        // Give sets the stock to the amount and doesn't add to it. One portion of feed and one of
        // oats are needed for each egg that the hen has in her.
        game.Give(ExchangeType.ResourceItem, Feed, hen.ProductTotalAmount);
        game.Give(ExchangeType.ResourceItem, HoneyOats, hen.ProductTotalAmount);
        Assert.False(animals.UseFertilizer(house.Definition, slot)); // nobody has eaten yet
        // Each round feeds her, finds the egg not yet ready, hurries it with oats and takes it. If
        // she retired a round too early, the next StartProduction would fail.
        for (var i = 0; i < hen.ProductTotalAmount; i++)
        {
            Assert.True(animals.StartProduction(house.Definition, slot));
            Assert.False(animals.ClaimProduction(house.Definition, slot));
            Assert.True(animals.UseFertilizer(house.Definition, slot));
            Assert.True(animals.ClaimProduction(house.Definition, slot));
        }
        Assert.Equal(AnimalState.Depleted, slot.State);
        // A retired hen no longer counts among those that give eggs, but she still counts as an
        // animal, because she keeps her place until she is tapped.
        Assert.Equal((0, 1), (animals.CountAnimalsThatGive(hen.Product), animals.CountAnimals(hen.AnimalType)));
        Assert.Contains("That was my last!", game.Get<TooltipComponent>().Text.Text, StringComparison.Ordinal);
        game.Whole.Seconds(10); // a quest may still pay for the eggs
        var coins = game.Coins;
        // This tap sends her off: it pays the first expiration reward and empties the slot, both
        // of which are checked in one line.
        game.Whole.Loop.Finger.Tap(PlaceOf(game, 0));
        game.Whole.Seconds(1);
        Assert.Equal((AnimalState.Empty, coins + hen.ExpirationRewards[0].Value), (slot.State, game.Coins));
        Assert.Empty(game.Whole.Errors);
    }

    [Fact]
    public void An_animal_that_was_fed_while_time_stood_still_goes_on_at_the_next_start()
    {
        using var game = NewGame();
        var (house, animals) = (House(game), game.Get<IAnimalBuildingManager>());
        var hen = game.Get<IBuildingInfoManager>().GetAnimalBuildingInfo("Poultry").Recipes[0];
        Assert.NotNull(animals.TryPurchaseAnimal(house, hen));
        // The lock is set before feeding, so production begins with its clock standing still.
        // Nobody unlocks it here: a lock doesn't outlive the restart, and that alone has to set
        // the clock going.
        animals.LockProductionTimer("lesson");
        Assert.True(animals.StartProduction(house.Definition, animals.GetSlotModels(house.Definition)[0]));
        game.Whole.CloseFor(1);
        // One second more than the recipe takes, counted from the restart.
        game.Whole.Seconds(hen.TimeInSeconds + 1);
        Assert.Equal(AnimalState.ReadyToClaim, States(game).First());
    }

    [Fact]
    public void A_house_that_a_new_version_has_made_larger_takes_more_animals_in()
    {
        using var game = NewGame();
        var (house, animals) = (House(game), game.Get<IAnimalBuildingManager>());
        var hen = game.Get<IBuildingInfoManager>().GetAnimalBuildingInfo("Poultry").Recipes[0];
        Assert.NotNull(animals.TryPurchaseAnimal(house, hen));
        var saved = animals.GetAnimalBuildingModel(house.Definition)!.Slots;
        // Leaves only the first place in the saved model, and the hen sits there. That is how a
        // save looks that was made when the house was smaller, so for now nobody else fits in.
        saved.RemoveRange(1, saved.Count - 1);
        Assert.False(animals.CanPurchaseAnimal(house, hen));
        game.Whole.CloseFor(1);
        // The restart adds the missing places. Manager and house are fetched anew, and the hen
        // must still be in hers.
        Assert.True(game.Get<IAnimalBuildingManager>().CanPurchaseAnimal(House(game), hen));
        Assert.Equal(AnimalState.Waiting, States(game).First());
    }

    [Fact]
    public void Whoever_cannot_pay_for_an_animal_reads_how_many_coins_they_lack()
    {
        using var game = NewGame();
        // 25 coins pay for one hen at 20 and leave 5, so the button has to say that 20 - 5 = 15
        // are missing.
        game.Give(ExchangeType.Score, ScoreType.Coin, 25);
        game.Whole.Loop.Finger.Tap(PlaceOf(game, 0));
        game.Whole.Seconds(1);
        var face = game.Get<PopupManager>().GetActivePopup<AnimalPopup>()!.BuyArea.BuyButton.Face();
        Assert.Equal((ButtonColor.Green, "Buy 20"), (face.Color, face.Label.Text));
        game.Whole.Tap("BuyAnimalButton");
        Assert.Equal((ButtonColor.Grey, "15 coins short"), (face.Color, face.Label.Text));
        // No time passes before the next check, so the open window has to follow the purse at
        // once.
        game.Give(ExchangeType.Score, ScoreType.Coin, 20);
        Assert.Equal((ButtonColor.Green, "Buy 20"), (face.Color, face.Label.Text));
    }

    [Fact]
    public void A_new_level_makes_room_for_another_animal_in_the_open_window()
    {
        using var game = NewGame();
        game.Give(ExchangeType.Score, ScoreType.Experience, 0);
        game.Give(ExchangeType.Score, ScoreType.Coin, 1000);
        game.Get<LevelManager>().SetLevel(6);
        var hen = game.Get<IBuildingInfoManager>().GetAnimalBuildingInfo("Poultry").Recipes[0];
        // Buys until there is no more room, which TryPurchaseAnimal tells by returning null. The
        // coins have to outlast the places: if they ran out first, the button would still be there
        // and the check below would fail.
        while (game.Get<IAnimalBuildingManager>().TryPurchaseAnimal(House(game), hen) != null) { }
        game.Whole.Loop.Finger.Tap(PlaceOf(game, 0));
        game.Whole.Seconds(1);
        var button = game.Get<PopupManager>().GetActivePopup<AnimalPopup>()!.BuyArea.BuyButton.Object;
        Assert.False(button.ActiveSelf);
        // The window stays open over the change of level, and its button has to return without any
        // time passing.
        game.Get<LevelManager>().SetLevel(7);
        Assert.True(button.ActiveSelf);
    }

    /// <summary>The fog takes no touches.</summary>
    [Fact]
    public void Who_clicks_an_animal_on_the_way_to_the_merge_table_finds_no_window_over_it()
    {
        using var game = NewGame();
        var (popups, table) = (game.Get<PopupManager>(), game.Get<IMergeLaunchManager>());
        game.Whole.TapTitleAway();
        // Taken while the map is in view. The same point is tapped again at the end.
        var animal = PlaceOf(game, 0);
        table.StartMerge();
        // Two frames are enough for the change to the table to be under way, but not over.
        game.Whole.Frames(2);
        game.Whole.Loop.Finger.Tap(animal);
        game.Whole.Seconds(1);
        Assert.False(popups.IsAnyPopupOpen());

        // The order of the two questions matters, since Instance is asked only when a manager is
        // active.
        game.Whole.RunUntil(() => TileMap.IsManagerActive() && TileMap.Instance.IsLoaded());
        game.Whole.Seconds(2);
        table.HideMerge(ignoreSave: false);
        game.Whole.RunUntil(() => !table.IsAway);
        game.Whole.Seconds(1);
        // The same tap as before now opens the window. This proves that the first one failed
        // because of the journey and not because it missed the animal.
        game.Whole.Loop.Finger.Tap(animal);
        game.Whole.Seconds(1);
        Assert.True(popups.IsOpen<AnimalPopup>());
    }

    [Fact]
    public void An_empty_house_lacks_an_animal_before_it_lacks_feed()
    {
        using var game = NewGame("BeeGarden");
        game.Give(ExchangeType.Score, ScoreType.Coin, 1000);
        game.Whole.Loop.Finger.Tap(PlaceOf(game, 0));
        game.Whole.Seconds(1);
        var popup = game.Get<PopupManager>().GetActivePopup<AnimalPopup>()!;
        // InfoArea leads to missing feed. As long as nobody lives here it stays hidden, and it
        // appears with the first purchase.
        Assert.False(popup.InfoArea.Object.ActiveSelf);
        game.Whole.Tap("BuyAnimalButton");
        game.Whole.Seconds(1);
        Assert.True(popup.InfoArea.Object.ActiveSelf);

        var hand = Contexts.Of("Main").Resolve<TutorialHandController>(IdleGuideManager.Hand);
        // Nobody touches anything for 50 seconds, long enough for the idle guide to bring out its
        // hand.
        game.Whole.Seconds(50);
        Assert.True(hand.IsAt(popup.InfoArea.Feed.Slip.HintButton.Transform)); // whoever rests here is shown the way to the feed
        // A single clover changes the advice. The hand leaves the hint button for the selected
        // tool, and its way then leads to the one bee that waits.
        game.Give(ExchangeType.ResourceItem, Clover, 1);
        game.Whole.Seconds(3);
        Assert.True(hand.IsAt(popup.AnimalActionSelectArea.SelectedActionItem!.Transform)); // and then what to do with it
        Assert.Equal([Spot.At(popup.FindNext(AnimalState.Waiting)!)], hand.Way);
    }

    [Theory]
    [InlineData("Poultry", "basket")]
    [InlineData("Cowshed", "InventoryIcon_150")]
    [InlineData("BeeGarden", "InventoryIcon_2030")]
    public void What_animals_give_is_fetched_with_what_can_hold_it(string houseType, string picture)
    {
        using var game = NewGame(houseType);
        game.Whole.Loop.Finger.Tap(PlaceOf(game, 0));
        game.Whole.Seconds(1);
        var tool = game.Get<PopupManager>().GetActivePopup<AnimalPopup>()!.AnimalActionSelectArea.CollectActionItem.ActionItem;
        // The grey icon has to change together with the coloured one, or the tool would turn into
        // something else when it is disabled.
        Assert.Equal((picture, picture), (tool.Icon.Sprite?.Name, tool.GrayIcon.Sprite?.Name));
    }

    [Theory]
    [InlineData("Cowshed", Feed, 150)]
    [InlineData("BeeGarden", Clover, 2030)]
    public void Each_kind_eats_its_own_feed(string houseType, int feed, int product)
    {
        using var game = NewGame(houseType);
        var (house, animals) = (House(game), game.Get<IAnimalBuildingManager>());
        var animal = game.Get<IBuildingInfoManager>().GetAnimalBuildingInfo(houseType).Recipes[0];
        game.Give(ExchangeType.Score, ScoreType.Coin, 1000);
        Assert.NotNull(animals.TryPurchaseAnimal(house, animal));
        var slot = animals.GetSlotModels(house.Definition)[0];
        // Sets the feed to none, so that the refusal can only come from the empty stock. With a
        // single portion the same call succeeds, and that portion is gone at the end.
        game.Give(ExchangeType.ResourceItem, feed, 0);
        Assert.False(animals.StartProduction(house.Definition, slot));
        game.Give(ExchangeType.ResourceItem, feed, 1);
        Assert.True(animals.StartProduction(house.Definition, slot) && animals.CompleteWithGem(house.Definition, slot));
        Assert.False(animals.CompleteWithGem(house.Definition, slot)); // it is ready
        Assert.True(animals.ClaimProduction(house.Definition, slot));
        // What comes in is the recipe's own ProductAmount, so the check holds for kinds that give
        // more than one at a time.
        Assert.Equal((0, animal.ProductAmount), (game.Whole.Count(feed), game.Whole.Count(product)));
        Assert.Empty(game.Whole.Errors);
    }

    [Fact]
    public void Whoever_rests_is_shown_the_animal_that_is_still_hungry()
    {
        using var game = NewGame();
        var (house, animals) = (House(game), game.Get<IAnimalBuildingManager>());
        var hen = game.Get<IBuildingInfoManager>().GetAnimalBuildingInfo("Poultry").Recipes[0];
        for (var i = 0; i < 2; i++) Assert.NotNull(animals.TryPurchaseAnimal(house, hen));
        // The first hen is busy, so the hand may point only at the second.
        Assert.True(animals.StartProduction(house.Definition, animals.GetSlotModels(house.Definition)[0]));
        game.Whole.Loop.Finger.Tap(PlaceOf(game, 1));
        game.Whole.Seconds(50);
        var hungry = house.Behavivours.OfType<AnimalBuildingItemBehaviour>().Single().GetSlot(1)!;
        Assert.Equal([Spot.At(hungry)], Contexts.Of("Main").Resolve<TutorialHandController>(IdleGuideManager.Hand).Way);
    }

    [Fact]
    public void Whoever_was_led_to_a_house_has_arrived_when_they_tap_an_animal()
    {
        using var game = NewGame();
        // Starts as true and can only be cleared by the reset signal. The subscription follows the
        // guide's start, so nothing sent while it was being added counts as an arrival.
        var isLed = true;
        game.Get<Game.Story.Guides.IGuideManager>().AddMapItemGuide(House(game));
        game.Get<SignalBus>().Subscribe<Game.Story.Guides.GuideResetSignal>(() => isLed = false);
        game.Whole.Seconds(1);
        game.Whole.Loop.Finger.Tap(PlaceOf(game, 0));
        game.Whole.Seconds(1);
        Assert.Equal((true, false), (game.Whole.IsShown("AnimalPopup"), isLed));
    }

    [Fact]
    public void A_question_stays_open_while_another_animal_gets_ready()
    {
        using var game = NewGame();
        var (house, animals) = (House(game).Definition, game.Get<IAnimalBuildingManager>());
        // The question about gems belongs to these offers, so they are switched on before the
        // window opens.
        game.Get<GemOffers>().AreOn = true;
        game.Give(ExchangeType.Score, ScoreType.Gem, 1000);
        var hen = game.Get<IBuildingInfoManager>().GetAnimalBuildingInfo("Poultry").Recipes[0];
        for (var i = 0; i < 2; i++)
        {
            Assert.NotNull(animals.TryPurchaseAnimal(House(game), hen));
            Assert.True(animals.StartProduction(house, animals.GetSlotModels(house)[i]));
        }

        game.Whole.Loop.Finger.Tap(PlaceOf(game, 0));
        game.Whole.Seconds(1);
        game.Whole.Tap("FinishButton");
        game.Whole.Seconds(1);
        // The other hen finishes while the question about the first is on the screen. Her change
        // must neither close the question nor answer it.
        Assert.True(animals.UseFertilizer(house, animals.GetSlotModels(house)[1]));
        game.Whole.Seconds(1);
        Assert.Equal([AnimalState.Producing, AnimalState.ReadyToClaim], States(game).Take(2));
        Assert.True(game.Whole.IsShown(nameof(GemSpendConfirmationPopup)));
        game.Whole.AgreeToSpendGems();
        game.Whole.Seconds(1);
        // The gems have to go to the hen the question was asked for, not to the one that got ready
        // in between.
        Assert.Equal(AnimalState.ReadyToClaim, States(game).First());
        Assert.Empty(game.Whole.Errors);
    }

    [Fact]
    public void Ready_goods_call_in_vain_while_the_house_is_locked()
    {
        using var game = NewGame();
        var (house, animals) = (House(game), game.Get<IAnimalBuildingManager>());
        Assert.NotNull(animals.TryPurchaseAnimal(house, game.Get<IBuildingInfoManager>().GetAnimalBuildingInfo("Poultry").Recipes[0]));
        var hen = animals.GetSlotModels(house.Definition)[0];
        Assert.True(animals.StartProduction(house.Definition, hen) && animals.CompleteWithGem(house.Definition, hen));
        game.Whole.Seconds(1);
        // Holds the things on the map that may not be touched. While the house is in it, even the
        // call that hangs over the house must open nothing.
        var items = game.Get<IMapInteractionManager>().GetMapItemInteractionsLockBin();
        items.Add(house);
        game.Whole.Tap("Collect_Poultry");
        game.Whole.Seconds(1);
        Assert.False(game.Whole.IsShown("AnimalPopup"));
        items.Remove(house);
        // The call has outlived the tap in vain, and once the house is free it works as usual.
        game.Whole.Tap("Collect_Poultry");
        game.Whole.Seconds(1);
        Assert.True(game.Whole.IsShown("AnimalPopup"));
    }
}
