/*
 * Handles an animal house as a player does, with taps, double clicks, drags and a resting mouse,
 * and compares stock, slots and windows afterwards. House, PlaceOf, States and Sweep come from
 * AnimalGame and give the house, a point on the screen, the slots' states and a drag of a tool
 * over several places. Tests that begin with collecting call AddHensWithEggs first, while others
 * buy and feed through IAnimalBuildingManager. Since preparing hens uses up feed, the stock that a
 * test counts is set after it.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Arranging;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Buildings;
using BrindleCove.Game.Buildings.Animals;
using BrindleCove.Game.Buildings.Animals.Popup;
using BrindleCove.Game.Buildings.Products;
using BrindleCove.Game.Buildings.TreeFarms;
using BrindleCove.Game.Common.Hints;
using BrindleCove.Game.Economy.Gems;
using BrindleCove.Game.Hud;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Quests.Story;
using BrindleCove.Game.Quests.Tasks;
using BrindleCove.Game.Story.Guides;
using BrindleCove.Game.Story.Guides.Kinds;
using static BrindleCove.Game.Tests.Buildings.Farming.AnimalGame;

namespace BrindleCove.Game.Tests.Buildings.Farming;

public sealed class AnimalTests
{
    private const int Egg = 140;

    [Fact]
    public void Hens_are_bought_fed_and_give_eggs_by_taps_and_drags()
    {
        using var game = NewGame();
        var animals = game.Get<IAnimalBuildingManager>();
        var coins = game.Coins;
        game.Whole.Loop.Finger.Tap(PlaceOf(game, 0));
        game.Whole.Seconds(1);
        game.Whole.Tap("BuyAnimalButton");
        game.Whole.Tap("BuyAnimalButton"); // a double click buys one
        game.Whole.Seconds(1);
        game.Whole.Tap("BuyAnimalButton");
        game.Whole.Seconds(1);
        // Three taps have bought two hens at 20 coins each, because the first two came without a
        // pause.
        Assert.Equal((2, coins - 40), (animals.GetCurrentAnimalCount(House(game).Definition), game.Coins));

        // The drag comes back to the first hen at the end. She is already busy by then, so this
        // must not cost a third portion.
        Sweep(game, "AnimalFeedActionItem", 0, 1, 0);
        Assert.Equal([AnimalState.Producing, AnimalState.Producing, AnimalState.Empty], States(game).Take(3));
        Assert.Equal(2, game.Whole.Count(Feed));
        game.Whole.Press(Key.Escape);
        // The hour passes while the game is closed, so the eggs have to be counted as ready at the
        // next start.
        game.Whole.CloseFor(3600);
        Look(game);
        Assert.Equal([AnimalState.ReadyToClaim, AnimalState.ReadyToClaim, AnimalState.Empty], States(game).Take(3));

        // One tap on the call empties both nests. The hens are then hungry again, and the free
        // place stays free.
        game.Whole.Tap("Collect_Poultry");
        game.Whole.Seconds(1);
        Assert.Equal([AnimalState.Waiting, AnimalState.Waiting, AnimalState.Empty], States(game).Take(3));
        Assert.Equal(2, game.Whole.Count(Egg));
        Assert.Empty(game.Whole.Errors);
    }

    [Fact]
    public void An_animal_that_a_new_version_no_longer_knows_leaves_its_place_to_others()
    {
        using var game = NewGame();
        var (house, animals) = (House(game).Definition, game.Get<IAnimalBuildingManager>());
        // No recipe knows a quail. One has goods ready and one is hungry, so that neither state
        // can save an unknown animal from being cleared away. The manager fills places in order,
        // which is why the place can serve as an index.
        foreach (var (place, state) in (ReadOnlySpan<(int, AnimalState)>)[(0, AnimalState.ReadyToClaim), (1, AnimalState.Waiting)])
        {
            Assert.True(animals.AddToSlot(house, new() { AnimalType = "Quail" }));
            animals.GetSlotModels(house)[place].State = state; // saved with the next one
        }

        game.Whole.CloseFor(1);
        Assert.All(States(game), state => Assert.Equal(AnimalState.Empty, state));
    }

    /// <summary>As far as the feed goes, and with all that each of them counts for.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void One_click_empties_the_whole_house_and_another_feeds_it(bool isOnTools)
    {
        using var game = NewGame();
        var (house, animals) = (House(game), game.Get<IAnimalBuildingManager>());
        AddHensWithEggs(game);
        var (gathered, fed) = (0, 0);
        // Both counters start after the hens have been prepared, so feeding them there doesn't
        // count. One click may serve many, yet a signal is expected for each animal.
        game.Get<SignalBus>().Subscribe<AnimalProductionClaimedSignal>(() => gathered++);
        game.Get<SignalBus>().Subscribe<AnimalProductionStartedSignal>(() => fed++);
        // Two portions for three hens: one has to go hungry, so the feed runs out in the middle of
        // a click.
        game.Give(ExchangeType.ResourceItem, Feed, 2);
        game.Whole.Seconds(1);
        game.Whole.Tap("Collect_Poultry");
        game.Whole.Seconds(1);
        Assert.Equal((3, 3), (game.Whole.Count(Egg), gathered));
        var slip = game.Get<PopupManager>().GetActivePopup<AnimalPopup>()!.Word;
        Assert.Equal("One each, while it lasts", slip.Hint.Text);
        if (!isOnTools)
        {
            Click("", 1); // they may think that each hen keeps her own eggs
            // The first click on a hen right after collecting has to spend nothing.
            Assert.Equal((2, 0), (game.Whole.Count(Feed), fed));
            game.Whole.Seconds(0.5f);
        }

        Click("AnimalFeedActionItem", 1);
        // The click on one hen feeds as many as there are portions, which is two, and leaves the
        // third waiting.
        Assert.Equal((0, 2), (game.Whole.Count(Feed), fed));
        Assert.True(game.Whole.IsShown("AnimalPopup")); // the feed for the third one can be had there

        // The result isn't checked, because the third hen has eaten nothing and can't be hurried.
        // The two others add 2 eggs to the 3 from before.
        foreach (var slot in animals.GetSlotModels(house.Definition)) animals.CompleteWithGem(house.Definition, slot);
        Click("AnimalCollectActionItem", 1);
        Assert.Equal((5, 5), (game.Whole.Count(Egg), gathered));
        game.Give(ExchangeType.ResourceItem, Feed, 3);
        // Now all three are hungry and there are three portions: 2 + 3 = 5 feedings in all.
        Click("AnimalFeedActionItem", 0);
        Assert.Equal((0, 5), (game.Whole.Count(Feed), fed));
        Assert.Equal(!isOnTools, game.Whole.IsShown("AnimalPopup")); // tools that came in passing leave when nothing is left to do
        Assert.Empty(game.Whole.Errors);

        // Works either with the tool in the window or with the hen on the map. The other argument
        // is ignored, which is why an empty tool name will do when only hens are clicked.
        void Click(string tool, int hen)
        {
            if (isOnTools) game.Whole.Tap(tool);
            else game.Whole.Loop.Finger.Tap(PlaceOf(game, hen));
            game.Whole.Seconds(0.5f);
        }
    }

    [Theory]
    [InlineData("a hen", 0.2f)]
    [InlineData("another hen", 0.2f)]
    [InlineData("the call", 0)] // behind it lies the land
    [InlineData("the call", 0.6f)] // the feed hangs there next
    public void A_double_click_takes_the_eggs_and_leaves_the_feed(string target, float zoom)
    {
        using var game = NewGame();
        AddHensWithEggs(game);
        game.Give(ExchangeType.ResourceItem, Feed, 3);
        // The zoom decides what lies behind the call once it has vanished, and so what the second
        // tap would hit.
        game.Get<ICameraController>().SetPositionAndZoom(new(20, 64), zoom);
        game.Whole.Seconds(1);
        // The point is worked out once, before the first tap, since the call may be gone by the
        // second.
        var place = target == "the call"
            ? UIUtils.GetWorldRectCenter(Scenes.All<GoodsCall>().Single(call => call.Button.Object.Name == "Collect_Poultry").Button.Rect())
            : PlaceOf(game, target == "a hen" ? 0 : 2);
        game.Whole.Loop.Finger.Tap(place);
        // Short enough for the two taps to count as one double click.
        game.Whole.Seconds(0.2f);
        game.Whole.Loop.Finger.Tap(place);
        game.Whole.Seconds(1);
        // All eggs are in and no feed is spent, so the second tap did nothing. The window that the
        // first one opened must not be closed by it either.
        Assert.Equal((3, 3, true), (game.Whole.Count(Egg), game.Whole.Count(Feed), game.Whole.IsShown("AnimalPopup")));
        Assert.False(game.Get<IHudController>().IsHudAreaHidden(HudAreaType.Inventory)); // the eggs fly there
    }

    [Fact]
    public void Nobody_reads_of_oats_that_they_lack_and_are_not_offered()
    {
        using var game = NewGame();
        var (house, animals) = (House(game), game.Get<IAnimalBuildingManager>());
        for (var i = 0; i < 2; i++)
        {
            Assert.NotNull(animals.TryPurchaseAnimal(house, game.Get<IBuildingInfoManager>().GetAnimalBuildingInfo("Poultry").Recipes[0]));
            Assert.True(animals.StartProduction(house.Definition, animals.GetSlotModels(house.Definition)[i]));
        }

        // Oats can neither be bought with gems nor taken from the stock, so there is no way left
        // to offer them.
        game.Get<GemOffers>().AreOn = false;
        game.Give(ExchangeType.ResourceItem, HoneyOats, 0);
        game.Whole.Loop.Finger.Tap(PlaceOf(game, 2)); // it is free
        game.Whole.Seconds(1);
        Assert.Equal((true, false), (game.Whole.IsShown("BuyAnimalButton"), game.Whole.IsShown("AnimalSpecialFeedActionItem")));
        // With the tool hidden, the slip that would describe it has to be hidden too.
        Assert.False(game.Get<PopupManager>().GetActivePopup<AnimalPopup>()!.Word.Root.Object.ActiveSelf);
    }

    [Fact]
    public void A_double_click_on_the_oats_spends_one()
    {
        using var game = NewGame();
        var (house, animals) = (House(game), game.Get<IAnimalBuildingManager>());
        for (var i = 0; i < 2; i++)
        {
            Assert.NotNull(animals.TryPurchaseAnimal(house, game.Get<IBuildingInfoManager>().GetAnimalBuildingInfo("Poultry").Recipes[0]));
            Assert.True(animals.StartProduction(house.Definition, animals.GetSlotModels(house.Definition)[i]));
        }

        game.Whole.Loop.Finger.Tap(PlaceOf(game, 0));
        game.Whole.Seconds(1);
        // No time passes between the two taps. Both hens are busy, so a second portion would find
        // somebody to eat it, and only the guard against double clicks keeps it in the stock.
        game.Whole.Tap("AnimalSpecialFeedActionItem");
        game.Whole.Tap("AnimalSpecialFeedActionItem");
        game.Whole.Seconds(1);
        Assert.Equal(1, game.Whole.Count(HoneyOats));
    }

    [Fact]
    public void Hens_doze_as_soon_as_they_have_given_their_eggs_and_there_is_no_feed()
    {
        using var game = NewGame();
        AddHensWithEggs(game);
        // Has to come after the hens are prepared. With no feed left, collecting leaves nothing to
        // do in the house.
        game.Give(ExchangeType.ResourceItem, Feed, 0);
        game.Whole.Seconds(1);
        var letters = House(game).Behavivours.OfType<AnimalSleepItemBehaviour>().Single().SleepObject;
        // Hungry or not, hens with eggs to give are still awake.
        Assert.False(letters.ActiveSelf);
        game.Whole.Tap("Collect_Poultry");
        game.Whole.Seconds(1);
        // Once the eggs are taken, no window opens and the letters of sleep appear in its place.
        Assert.Equal((false, true), (game.Whole.IsShown("AnimalPopup"), letters.ActiveSelf));
    }

    [Fact]
    public void A_full_storage_leaves_the_eggs_in_the_nest()
    {
        using var game = NewGame();
        var (house, animals) = (House(game), game.Get<IAnimalBuildingManager>());
        AddHensWithEggs(game);
        var storage = game.Get<Game.Economy.Storage.IInventoryCapacityController>();
        // Fills the storage up to one free place. Clover that is already there is counted in
        // FilledCapacity and is replaced by Give, so it is added back: with room for 50, 30 taken
        // and 4 of them clover, 50 - 30 - 1 + 4 = 23, and 26 + 23 = 49.
        game.Give(ExchangeType.ResourceItem, Clover, storage.Capacity - storage.FilledCapacity - 1 + game.Whole.Count(Clover));
        game.Whole.Seconds(1);
        game.Whole.Tap("Collect_Poultry");
        game.Whole.Seconds(1);
        // The first egg takes the last place. The other two must neither be lost nor stop the
        // first, so their hens stay ready.
        Assert.Equal((1, 2), (game.Whole.Count(Egg), animals.GetAnimalCountAtState(house.Definition, AnimalState.ReadyToClaim)));
        Assert.Empty(game.Whole.Errors);
    }

    [Fact]
    public void Nobody_waits_long_for_the_first_eggs_of_the_story()
    {
        using var game = NewGame();
        var (animals, house) = (game.Get<IAnimalBuildingManager>(), House(game).Definition);
        var hen = game.Get<IBuildingInfoManager>().GetAnimalBuildingInfo("Poultry").Recipes[0];
        // With the whole story told, the time is the one in the recipe.
        Assert.Equal(hen.TimeInSeconds, animals.GetRecipeTime(house, hen));
        ((ISet<int>)game.Get<StoryQuestManager>().GetFinishedQuestsIds()).Remove(927); // the island begins with the whole story told
        // With quest 927 no longer among the finished ones, the same call has to give a short time
        // of its own.
        Assert.InRange(animals.GetRecipeTime(house, hen), 20, 30);
    }

    [Fact]
    public void Whoever_is_led_to_a_busy_hen_reads_when_she_is_hungry_again()
    {
        using var game = NewGame();
        var (house, animals, remark) = (House(game), game.Get<IAnimalBuildingManager>(), game.Get<TooltipComponent>());
        var hen = game.Get<IBuildingInfoManager>().GetAnimalBuildingInfo("Poultry").Recipes[0];
        for (var i = 0; i < 2; i++) Assert.NotNull(animals.TryPurchaseAnimal(house, hen));
        // The second hen is fed and the first is left hungry, so the hint has an animal to lead to
        // and no reason to speak of waiting.
        Assert.True(animals.StartProduction(house.Definition, animals.GetSlotModels(house.Definition)[1]));
        game.Get<ITaskHintHelper>().ShowResourceItem(Egg);
        Assert.DoesNotContain("hungry", remark.Text.Text, StringComparison.Ordinal); // the other one is

        animals.LockProductionTimer("lesson"); // this one waits for the next lesson
        Assert.True(animals.StartProduction(house.Definition, animals.GetSlotModels(house.Definition)[0]));
        game.Get<ITaskHintHelper>().ShowResourceItem(Egg);
        // The remark has several lines, and a dot in a pattern doesn't match a line break, so the
        // lines are joined first.
        Assert.Matches(@"^Ready in [1-9].*hungry again", remark.Text.Text.ReplaceLineEndings(" "));
        game.Whole.Seconds(hen.TimeInSeconds + 1);
        // The lock holds only what was started under it. The second hen ate before it was set and
        // gets ready, while the first is still where she began.
        Assert.Equal([AnimalState.Producing, AnimalState.ReadyToClaim], States(game).Take(2));
        animals.UnlockProductionTimer("lesson");
        // The first hen's time starts to run with the unlocking, so she needs the full time once
        // more.
        game.Whole.Seconds(hen.TimeInSeconds + 1);
        Assert.All(States(game).Take(2), state => Assert.Equal(AnimalState.ReadyToClaim, state));
        Assert.Empty(game.Whole.Errors);
    }

    /// <summary>Any animal counts that eats it.</summary>
    [Fact]
    public void Whoever_is_to_feed_somebody_is_led_to_an_animal_that_is_hungry()
    {
        using var game = NewGame(fill: island => island.With(MapItemType.AnimalBuilding, "Cowshed", 22, 60, width: 4, height: 4));
        var (animals, infos) = (game.Get<IAnimalBuildingManager>(), game.Get<IBuildingInfoManager>());
        // The cowshed begins at 22, 60, so the cell 23, 61 lies within it.
        var (hens, goats) = (House(game), game.Get<MapLoadManager>().GetActiveMap()!.MapItemsController.GetMapItemAtCell(new(23, 61))!);
        // The hens' house is named twice and gets two animals, in places 0 and 1. The goats' house
        // gets one.
        foreach (var house in (MapItem[])[hens, goats, hens])
            Assert.True(animals.AddToSlot(house.Definition, infos.GetAnimalBuildingInfo(house.Definition.ItemSubType).Recipes[0]));
        (MapItemDefinition, int)? shown = null;
        // Any other kind of guide sets this back to null, so that an earlier match can't pass for
        // the present one.
        game.Get<SignalBus>().Subscribe<GuideStartedSignal>(signal =>
            shown = signal.Guide is AnimalGuide guide ? (guide.House, guide.Animal.Id) : null);
        var story = game.Get<IStoryQuestManager>();
        var quest = story.GetStoryQuestInfo(25)!;
        // The same task is asked for three times. Each animal is fed as soon as it has been shown,
        // so the next hint has to move on: through the first house, then to the other.
        foreach (var (house, animal) in (ReadOnlySpan<(MapItem, int)>)[(hens, 0), (hens, 1), (goats, 0)])
        {
            story.ShowHint(new QuestTaskModel(quest, quest.Tasks[0]));
            Assert.Equal((house.Definition, animal), shown);
            Assert.True(animals.StartProduction(house.Definition, animals.GetSlotModels(house.Definition)[animal]));
        }

        Assert.Empty(game.Whole.Errors);
    }

    /// <summary>What has no price isn't free.</summary>
    [Theory]
    [InlineData(1, true)]
    [InlineData(0, false)]
    public void Missing_feed_is_sold_only_for_a_price(int gemValue, bool isSold)
    {
        using var game = NewGame(change: content => content.ChangeTable("ResourceItems", table =>
            table["ResourceItemInfos"]!.AsArray().Single(goods => (int)goods!["Type"]! == Feed)!["GemValue"] = gemValue));
        // The offers are on in both rows, so the price alone decides about the button.
        game.Get<GemOffers>().AreOn = true;
        Assert.NotNull(game.Get<IAnimalBuildingManager>()
            .TryPurchaseAnimal(House(game), game.Get<IBuildingInfoManager>().GetAnimalBuildingInfo("Poultry").Recipes[0]));
        game.Give(ExchangeType.ResourceItem, Feed, 0);
        game.Whole.Loop.Finger.Tap(PlaceOf(game, 0));
        game.Whole.Seconds(1);
        // The way to find feed is shown in either case. Only the offer to buy it depends on the
        // price.
        Assert.Equal((true, isSold), (game.Whole.IsShown("FindButton"), game.Whole.IsShown("BuyMissingButton")));
    }

    /// <summary>As at the cove, where beds may be bought in front of the bees.</summary>
    [Fact]
    public void An_animal_behind_a_fruit_tree_is_reached_while_the_window_is_open()
    {
        using var game = NewGame("BeeGarden", island =>
            island.With(MapItemType.TreeFarmBed, "TreeFarmBed", 16, 57, bed => bed.Id = "TreeFarmBed_TreeFarmBed_1_1", width: 3, height: 3)
            .With(MapItemType.TreeFarmPost, "Main", 21, 57, post => post.Id = "TreeFarmPost_Main_1_1"));
        game.Give(ExchangeType.Score, ScoreType.Coin, 1000);
        game.Give(ExchangeType.ResourceItem, Clover, 3);
        // The bed begins at 16, 57 and is 3 wide and 3 high, so 17, 58 is its middle.
        var tree = game.Get<MapLoadManager>().GetActiveMap()!.MapItemsController.GetMapItemAtCell(new(17, 58))!;
        Assert.True(game.Get<ITreeFarmManager>().PlantTree(tree.Definition, 601));
        var bee = game.Get<IBuildingInfoManager>().GetAnimalBuildingInfo("BeeGarden").Recipes[0];
        // One bee for each portion of clover, so the drag below can feed all three.
        for (var i = 0; i < 3; i++) Assert.NotNull(game.Get<IAnimalBuildingManager>().TryPurchaseAnimal(House(game), bee));
        Look(game);
        // The tree stands in front of the second bee and takes the tap, so its own window opens.
        game.Whole.Loop.Finger.Tap(PlaceOf(game, 1));
        game.Whole.Seconds(1);
        Assert.True(game.Whole.IsShown("TreeFarmPopup"));
        game.Whole.Press(Key.Escape);
        game.Whole.Seconds(1);

        // The first bee isn't hidden, so the window can be opened through her.
        game.Whole.Loop.Finger.Tap(PlaceOf(game, 0));
        game.Whole.Seconds(1);
        // While the window is open, the drag has to reach the bee behind the tree as well.
        Sweep(game, "AnimalFeedActionItem", 0, 1, 2);
        Assert.Equal([AnimalState.Producing, AnimalState.Producing, AnimalState.Producing], States(game).Take(3));
        game.Whole.Press(Key.Escape);
        game.Whole.Seconds(1);
        // With the window closed, the tree is in front again. This shows that it was passed over
        // only for the time being.
        game.Whole.Loop.Finger.Tap(PlaceOf(game, 1));
        game.Whole.Seconds(1);
        Assert.True(game.Whole.IsShown("TreeFarmPopup"));
        Assert.Empty(game.Whole.Errors);
    }

    [Fact]
    public void Whoever_gives_away_their_last_oats_has_the_window_back_afterwards()
    {
        using var game = NewGame();
        var (house, animals) = (House(game), game.Get<IAnimalBuildingManager>());
        Assert.NotNull(animals.TryPurchaseAnimal(house, game.Get<IBuildingInfoManager>().GetAnimalBuildingInfo("Poultry").Recipes[0]));
        Assert.True(animals.StartProduction(house.Definition, animals.GetSlotModels(house.Definition)[0]));
        game.Give(ExchangeType.ResourceItem, HoneyOats, 1);
        game.Whole.Loop.Finger.Tap(PlaceOf(game, 0));
        game.Whole.Seconds(1);
        var popup = game.Get<PopupManager>().GetActivePopup<AnimalPopup>()!;
        // The only portion is spent while the tool is still being dragged, so the tool disappears
        // from under the finger.
        Sweep(game, "AnimalSpecialFeedActionItem", 0);
        Assert.Equal(0, game.Whole.Count(HoneyOats));
        // The drag has to be over and the window fully visible again, although the tool that was
        // dragged is no longer offered.
        Assert.Equal((false, 1f), (popup.AnimalActionSelectArea.SpecialFeedActionItem.DraggableItem.IsDragging, popup.ContentCanvas.Alpha));
        Assert.False(game.Whole.IsShown("AnimalSpecialFeedActionItem")); // nobody is offered what they lack
        Assert.Empty(game.Whole.Errors);
    }

    [Fact]
    public void A_mouse_that_rests_on_basket_feed_or_oats_is_told_their_names()
    {
        using var game = NewGame();
        Assert.NotNull(game.Get<IAnimalBuildingManager>()
            .TryPurchaseAnimal(House(game), game.Get<IBuildingInfoManager>().GetAnimalBuildingInfo("Poultry").Recipes[0]));
        game.Whole.Loop.Finger.Tap(PlaceOf(game, 0));
        game.Whole.Seconds(1);
        var popup = game.Get<PopupManager>().GetActivePopup<AnimalPopup>()!;
        // The hen is hungry, so the slip names the feed. The name is kept in order to see whether
        // it comes back.
        var feed = popup.Word.Name.Text;
        popup.AnimalActionSelectArea.SpecialFeedActionItem.OnMouseRest();
        Assert.Equal(("Honey oats", true), (popup.Word.Name.Text, popup.Word.Root.Object.ActiveSelf));
        popup.AnimalActionSelectArea.SpecialFeedActionItem.OnMouseLeave();
        Assert.Equal(feed, popup.Word.Name.Text);

        game.Whole.Tap("AnimalFeedActionItem"); // now the oats are next, and the slip tells of the egg
        game.Whole.Seconds(1);
        var tools = popup.AnimalActionSelectArea;
        // The slip with the names is needed by the mouse only for a moment now, because
        // ProducingArea has taken its place.
        Assert.Equal((tools.SpecialFeedActionItem, true), (tools.SelectedActionItem, popup.ProducingArea.Object.ActiveSelf));
        popup.AnimalActionSelectArea.SpecialFeedActionItem.OnMouseRest();
        Assert.Equal(("Honey oats", true), (popup.Word.Name.Text, popup.Word.Root.Object.ActiveSelf));
        popup.AnimalActionSelectArea.SpecialFeedActionItem.OnMouseLeave();
        // When the mouse leaves, what was there before has to return: this time the producing hen,
        // not a name.
        Assert.Equal((true, false), (popup.ProducingArea.Object.ActiveSelf, popup.Word.Root.Object.ActiveSelf));
    }

    /// <summary>Their slips hang below the house, and there is no room left.</summary>
    [Fact]
    public void Whatever_is_said_of_a_house_at_the_lower_edge_can_be_read()
    {
        using var game = NewGame();
        // Without feed the hungry hen brings up InfoArea, one of the slips that need room.
        game.Give(ExchangeType.ResourceItem, Feed, 0);
        Assert.NotNull(game.Get<IAnimalBuildingManager>()
            .TryPurchaseAnimal(House(game), game.Get<IBuildingInfoManager>().GetAnimalBuildingInfo("Poultry").Recipes[0]));
        game.Whole.Loop.Finger.Tap(PlaceOf(game, 0));
        game.Whole.Seconds(1);
        var popup = game.Get<PopupManager>().GetActivePopup<AnimalPopup>()!;
        Assert.True(popup.InfoArea.Object.ActiveSelf);
        // Starts at the left, away from the house's window, and moves the map by half of the
        // screen's height.
        game.Whole.Loop.Finger.Drag(new Vector2(0.1f, 0.8f) * Screen.Size, new Vector2(0.1f, 0.3f) * Screen.Size);
        game.Whole.Seconds(1);
        // Called directly, because the slip with the name is wanted here and not the collecting.
        popup.AnimalActionSelectArea.CollectActionItem.OnMouseRest();
        game.Whole.Frames(2);
        var slip = UIUtils.GetWorldRect(popup.Word.Root.Rect());
        Assert.True(popup.Word.Root.Object.ActiveSelf);
        // The slip's whole height has to fit, not just its edge: on a screen 1000 high, a slip of
        // 200 may begin anywhere from 0 to 800.
        Assert.InRange(slip.Y, 0, Screen.Size.Y - slip.Height);
    }

    /// <summary>Three, each with an egg to give.</summary>
    private static void AddHensWithEggs(FarmGame game)
    {
        // Leaves the hens in places 0 to 2, all ready to be collected. The coins come from what
        // the game starts with and only gems are added, for hurrying the eggs. Feeding takes from
        // the stock, so callers that count feed set it afterwards.
        var (house, animals) = (House(game), game.Get<IAnimalBuildingManager>());
        var hen = game.Get<IBuildingInfoManager>().GetAnimalBuildingInfo("Poultry").Recipes[0];
        game.Give(ExchangeType.Score, ScoreType.Gem, 1000);
        for (var i = 0; i < 3; i++)
        {
            Assert.NotNull(animals.TryPurchaseAnimal(house, hen));
            // Each purchase takes the next free place, so the hen just bought is found at i. This
            // holds only for a house that was empty before.
            var model = animals.GetSlotModels(house.Definition)[i];
            Assert.True(animals.StartProduction(house.Definition, model) && animals.CompleteWithGem(house.Definition, model));
        }
    }
}
