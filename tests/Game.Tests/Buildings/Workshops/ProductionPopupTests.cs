using BrindleCove.Framework.Content.RemoteValues;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Program.Notifications;
using BrindleCove.Framework.Ui.Arranging;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Buffs;
using BrindleCove.Game.Buildings.Production.OnMap;
using BrindleCove.Game.Buildings.Production.Popup;
using BrindleCove.Game.Buildings.Production.Work;
using BrindleCove.Game.Buildings.Products;
using BrindleCove.Game.Buildings.Products.Popup;
using BrindleCove.Game.Buildings.Upgrade.Popup;
using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Common.Hints;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Gems;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Economy.Levels;
using BrindleCove.Game.Economy.PartialPayments;
using BrindleCove.Game.Hud.Tweens;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Quests.List;
using static BrindleCove.Game.Tests.Buildings.Workshops.WorkshopGame;

namespace BrindleCove.Game.Tests.Buildings.Workshops;

/// <summary>What a player does at the mill, with their finger.</summary>
public sealed class ProductionPopupTests
{
    [Fact]
    public void From_the_map_to_fetched_goods_it_takes_a_tap_a_drag_and_a_tap()
    {
        using var mill = new WorkshopGame();
        mill.Give(Wheat, 4);
        Open(mill);
        Drag(mill, Feed);
        Assert.Equal((1, "160 60"), (mill.Count(Wheat), mill.Plan));

        mill.Game.Press(Key.Escape);
        mill.Seconds(62);
        Assert.False(mill.Game.IsShown(nameof(ProductionPopup)));
        var call = $"Call_Watermill_{mill.Slot(Feed).Id}";
        mill.Game.Get<ICameraController>().SetPositionAndZoom(new(14, 16), 1); // clear of the counters, which take their own touches
        mill.Seconds(1);
        mill.Game.TapIn(call, "price-bubble-item");
        mill.Seconds(1);
        Assert.Equal((3, ""), (mill.Count(Feed), mill.Plan));
        Assert.False(mill.Game.IsShown(call));
        Assert.Empty(mill.Game.Errors);
    }

    [Fact]
    public void One_tap_over_the_mill_fetches_all_that_is_ready()
    {
        using var mill = new WorkshopGame();
        var calls = HangUpTwo(mill);
        mill.Game.Loop.Finger.Tap(PlaceOf(calls[0]));
        mill.Seconds(1);
        Assert.Equal((6, ""), (mill.Count(Feed), mill.Plan));
        Assert.Empty(mill.Game.Errors);
    }

    [Fact]
    public void Whoever_is_led_to_the_mill_arrives_also_by_a_tap_on_what_is_made_there()
    {
        using var mill = new WorkshopGame();
        mill.Game.TapTitleAway();
        mill.Give(Wheat, 3);
        mill.Begin(Feed);
        mill.Game.Get<ITaskHintHelper>().ShowMapItem(MapItemType.ProductionBuilding, null);
        mill.Game.RunUntil(() => mill.Game.IsShown("ArrowButton"));
        mill.Seconds(2);
        mill.Game.Loop.Finger.Tap(PlaceOf(Scenes.First<GoodsCall>()!));
        mill.Seconds(1);
        Assert.True(mill.Game.IsShown(nameof(ProductionPopup)));
        mill.Game.Press(Key.Escape);
        mill.Seconds(1);
        Assert.False(mill.Game.IsShown("ArrowButton"));
    }

    [Fact]
    public void However_much_there_is_its_number_stands_beside_its_picture()
    {
        using var mill = new WorkshopGame();
        mill.Give(Wheat, 364);
        Open(mill);
        var wheat = Scenes.All<ProductionIngredientItem>().Single(item => item.GetProductionIngredient().SubType == Wheat);
        Assert.True(UIUtils.GetWorldRect(wheat.Icon.Rect()).XMax <= UIUtils.GetWorldRect(wheat.InventoryText.Rect()).X);
    }

    [Fact]
    public void The_open_window_fits_the_screen_whatever_size_that_gets()
    {
        using var mill = new WorkshopGame();
        Open(mill);
        var popup = mill.Game.Get<PopupManager>().GetActivePopup<ProductionPopup>()!;
        var before = Places();
        mill.Game.Loop.Window.Resize(new(1024, 768));
        mill.Seconds(1);
        Assert.True(Places().Board.XMax <= Places().Window.X, $"{Places()}");
        mill.Game.Loop.Window.Resize(new(1280, 720));
        mill.Seconds(1);
        Assert.Equal(before, Places());

        (Rect Board, Rect Window) Places() => (UIUtils.GetWorldRect(popup.SlotArea.RectTransform), UIUtils.GetWorldRect(popup.Window));
    }

    [Theory]
    [InlineData(1024, 768)]
    [InlineData(1000, 900)]
    public void Wherever_the_mill_stands_a_recipe_can_be_let_go_on_all_of_it(int width, int height)
    {
        using var mill = new WorkshopGame();
        mill.Game.Loop.Window.Resize(new(width, height));
        mill.Give(Wheat, 3);
        Open(mill);
        mill.Seconds(0.5f);
        var cells = mill.Building.Rect;
        var edge = Camera.Main!.WorldToScreen(new(cells.X + 0.2f, 0, cells.YMax - 0.2f)); // the farthest at the left
        mill.Game.Loop.Finger.Drag(mill.Game.PlaceOf($"Recipe_{Feed}"), edge);
        Assert.Equal("160 60", mill.Plan);

        // It flies on into the mill
        mill.Seconds(0.25f);
        var feed = Scenes.First<DraggableItem>()!;
        Assert.InRange(Vector2.Distance(UIUtils.GetWorldRect(feed.RectTransform).Center, mill.Game.PlaceOnMap(Place)), 0, 130);
    }

    [Fact]
    public void The_window_fits_the_screen_also_when_that_changes()
    {
        using var mill = new WorkshopGame();
        var (wide, narrow) = (new Vector2I(1280, 720), new Vector2I(1024, 768));
        mill.Game.Loop.Window.Resize(wide);
        Open(mill);
        var atFirst = Places();
        mill.Game.Loop.Window.Resize(narrow);
        mill.Seconds(1);
        var changed = Places();
        mill.Game.Press(Key.Escape);
        mill.Seconds(1);
        Open(mill);
        Assert.Equal(Places(), changed);
        Assert.True(changed.Recipes.Y > 0 && !changed.Recipes.Overlaps(changed.Board));
        mill.Game.Loop.Window.Resize(wide);
        mill.Seconds(1);
        Assert.Equal(atFirst, Places());

        (Rect Recipes, Rect Board) Places()
        {
            var popup = mill.Game.Get<PopupManager>().GetActivePopup<ProductionPopup>()!;
            return (UIUtils.GetWorldRect(popup.Window), UIUtils.GetWorldRect(popup.SlotArea.RectTransform));
        }
    }

    [Theory]
    [InlineData(4, "160 60", false)]
    [InlineData(1, "", true)] // what lacks is offered, as after a drag
    public void A_click_on_the_chosen_recipe_begins_it(int wheat, string plan, bool isOffered)
    {
        using var mill = new WorkshopGame();
        mill.Give(Wheat, wheat);
        Open(mill);
        mill.Game.Tap($"Recipe_{Flour}");
        mill.Game.Tap($"Recipe_{Feed}");
        Assert.Equal("", mill.Plan); // they have only looked what it takes
        mill.Game.Tap($"Recipe_{Feed}");
        mill.Seconds(0.4f);
        Assert.Equal((plan, isOffered), (mill.Plan, mill.Game.IsShown("BuyMissingButton")));
        Assert.Empty(mill.Game.Errors);
    }

    /// <summary>Fetched goods may bring it, and the player goes on where they are.</summary>
    [Fact]
    public void A_recipe_that_is_put_back_where_it_was_begins_nothing()
    {
        using var mill = new WorkshopGame();
        mill.Give(Wheat, 3);
        Open(mill); // it is chosen
        var place = mill.Game.PlaceOf($"Recipe_{Feed}");
        mill.Game.Loop.Finger.Press(place);
        mill.Game.Loop.Finger.SlideTo(place + new Vector2(0, 200), 0.3f);
        mill.Game.Loop.Finger.SlideTo(place, 0.3f);
        mill.Game.Loop.Finger.Release();
        mill.Game.Seconds(1);
        Assert.Equal(3, mill.Game.Count(Wheat));
        Assert.Empty(mill.Game.Errors);
    }

    /// <summary>The goods before may have brought it: what is held meanwhile stays under the finger.</summary>
    [Fact]
    public void A_new_level_opens_its_recipes_in_the_open_window()
    {
        using var mill = new WorkshopGame(level: 2);
        mill.Give(Wheat, 4);
        Open(mill);
        Assert.True(IsLocked(Plank));
        var finger = mill.Game.Loop.Finger;
        finger.Press(mill.Game.PlaceOf($"Recipe_{Feed}"));
        finger.SlideTo(mill.Game.PlaceOnMap(Place), 0.4f);

        ReachNextLevel(mill);
        finger.Release();
        mill.Seconds(1);
        Assert.Equal((3, false, "160 59"), (mill.Game.Get<LevelManager>().GetLevel(), IsLocked(Plank), mill.Plan));
        Assert.Empty(mill.Game.Errors);

        bool IsLocked(int product) => mill.Game.Get<PopupManager>().GetActivePopup<ProductionPopup>()!.ActiveSelectArea.GetItems()
            .Find(item => item.ItemType == product)?.IsLocked() != false; // the one after next isn't even seen
    }

    [Theory]
    [InlineData(0.5f)]
    [InlineData(4)] // they look at what they have got
    public void While_one_fetches_goods_the_next_ones_hang_still(float secondsBetween)
    {
        using var mill = new WorkshopGame();
        var calls = HangUpTwo(mill);
        foreach (var place in calls.Select(PlaceOf).ToList())
        {
            mill.Game.Loop.Finger.Tap(place);
            mill.Seconds(secondsBetween);
        }

        Assert.Equal(6, mill.Count(Feed));
        Assert.Empty(mill.Game.Errors);
    }

    [Fact]
    public void Goods_that_one_leaves_hanging_only_move_to_the_middle_out_of_sight()
    {
        using var mill = new WorkshopGame();
        var calls = HangUpTwo(mill);
        var (taken, left) = (PlaceOf(calls[0]), PlaceOf(calls[1]));
        // There was room for one only
        Assert.True(mill.Production.TryClaimClaimableSlot(mill.Building, ((ProductionSlotModel)calls[0].Subject!).Id));
        mill.Seconds(10);
        Assert.Equal(left.X, PlaceOf(calls[1]).X, tolerance: 1);
        var visibility = Scenes.First<ProductionProductUIHandler>()!.CollectUIVisibilityLock;
        visibility.Add("Test");
        visibility.Remove("Test");
        mill.Seconds(0.1f);
        Assert.Equal((taken.X + left.X) / 2, PlaceOf(calls[1]).X, tolerance: 1);
    }

    [Fact]
    public void What_is_missing_can_be_bought_where_the_player_stands()
    {
        using var mill = new WorkshopGame();
        mill.Give(Wheat, 1);
        Open(mill);
        Drag(mill, Feed);
        Assert.Equal((1, ""), (mill.Count(Wheat), mill.Plan));

        // Escape ends the question first, then the window.
        mill.Game.Press(Key.Escape);
        Assert.False(mill.Game.IsShown("BuyMissingButton"));
        Drag(mill, Feed);
        var left = mill.Gems - mill.Production.GetMissingIngredientGemAmount(mill.Recipe(Feed), mill.Building);
        BuyAt(mill, "BuyMissingButton");
        Assert.Equal((0, left, ProductionSlotState.Producing), (mill.Count(Wheat), mill.Gems, mill.Slot(Feed).State));

        // A drop beside the building and all places changes nothing.
        mill.Give(Wheat, 3);
        mill.Game.Loop.Finger.Drag(mill.Game.PlaceOf("Recipe_160"), mill.Game.PlaceOf("Recipe_170"));
        mill.Seconds(1);
        Assert.Equal((3, 1), (mill.Count(Wheat), mill.Model.Slots.Count(slot => slot.IsOccupied)));
        Assert.Empty(mill.Game.Errors);
    }

    [Fact]
    public void An_offer_goes_when_the_goods_come_by_themselves()
    {
        using var mill = new WorkshopGame();
        mill.Give(Wheat, 1);
        Open(mill);
        Drag(mill, Feed);
        var (gems, area) = (mill.Gems, mill.Game.Get<PopupManager>().GetActivePopup<ProductionPopup>()!.BuyIngredientsArea);
        var price = area.BuyButton.Price;
        mill.Give(Wheat, 2);
        Assert.True(mill.Game.IsShown("BuyMissingButton") && area.BuyButton.Price < price);
        mill.Give(Wheat, 3);
        Assert.False(mill.Game.IsShown("BuyMissingButton"));
        Assert.False(mill.Production.BuyMissingIngredients(mill.Recipe(Feed), mill.Building, price));
        Assert.Equal(gems, mill.Gems);
    }

    [Fact]
    public void Whoever_buys_several_goods_at_once_sees_which_and_what_they_paid()
    {
        using var mill = new WorkshopGame();
        mill.Recipe(Feed).Ingredients.Add(new(ExchangeType.ResourceItem, WorkshopGame.Wood, 1));
        Open(mill);
        Drag(mill, Feed);
        var price = mill.Production.GetMissingIngredientGemAmount(mill.Recipe(Feed), mill.Building);
        var offer = mill.Game.Get<PopupManager>().GetActivePopup<ProductionPopup>()!.BuyIngredientsArea.LackText.Text;
        Assert.All(mill.Recipe(Feed).Ingredients, good => Assert.Contains($"{good.Value}\u00a0×", offer, StringComparison.Ordinal));
        BuyAt(mill, "BuyMissingButton");
        Assert.Contains(Scenes.All<FloatingExchangeTween>(), paid => paid.Text.Text == $"{-price}");
        Assert.Equal(ProductionSlotState.Producing, mill.Slot(Feed).State);
    }

    [Fact]
    public void What_is_being_made_already_isnt_called_missing()
    {
        using var mill = new WorkshopGame();
        mill.Recipe(Feed).Ingredients.Add(new(ExchangeType.ResourceItem, Feed, 1));
        mill.Give(Feed, 1);
        mill.Give(Wheat, 20);
        Assert.True(mill.Production.TryStartProduction(mill.Building, mill.Recipe(Feed), out _));
        Open(mill);
        Drag(mill, Feed);
        var offer = mill.Game.Get<PopupManager>().GetActivePopup<ProductionPopup>()!.BuyIngredientsArea.LackText;
        Assert.Contains("is being made", offer.Text, StringComparison.Ordinal);
        mill.Seconds(62);
        Assert.Contains("ready to take", offer.Text, StringComparison.Ordinal);
        mill.Game.CloseFor(3600);
        Assert.Null(mill.Production.FindSecondsToNext(Feed));
    }

    [Fact]
    public void An_offer_points_at_what_lacks()
    {
        using var mill = new WorkshopGame();
        mill.Recipe(Feed).Ingredients.Add(new(ExchangeType.ResourceItem, WorkshopGame.Wood, 1));
        mill.Give(Wheat, 3);
        Open(mill);
        Drag(mill, Feed);
        var popup = mill.Game.Get<PopupManager>().GetActivePopup<ProductionPopup>()!;
        Assert.Equal(popup.IngredientArea.GetNotEnoughIngredientItems()
            .Single().Transform.Position.X, popup.BuyIngredientsArea.Tail.Position.X, 1f);
    }

    [Fact]
    public void Whoever_closes_the_mill_sees_what_they_saw_before()
    {
        using var mill = new WorkshopGame();
        mill.Seconds(2);
        var camera = mill.Game.Get<ICameraController>();
        var before = camera.CameraPositionController.GetCellPosition();
        Open(mill);
        Assert.NotEqual(before, camera.CameraPositionController.GetCellPosition());
        mill.Game.Press(Key.Escape);
        mill.Seconds(1);
        Assert.Equal(before, camera.CameraPositionController.GetCellPosition());
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)] // nobody is called back for what gems have already finished
    public void The_reminder_comes_when_the_last_recipe_is_done(bool isHurried)
    {
        using var mill = new WorkshopGame(MapTypeHelper.BaseMapIndex);
        mill.Give(Wheat, 12);
        mill.Begin(Feed, Feed, Feed); // 60 seconds each
        mill.Seconds(2);
        if (isHurried) foreach (var slot in mill.Model.Slots) Assert.True(mill.Production.CompleteSlotWithGem(mill.Building, slot));
        var reminded = mill.Game.StayAway(200);
        Assert.Equal(!isHurried, reminded.Contains(NotificationConstants.NOTIFICATION_ID_PRODUCTION_COMPLETED));
    }

    [Fact]
    public void A_full_mill_offers_to_finish_what_was_begun_first()
    {
        using var mill = new WorkshopGame();
        mill.Give(Wheat, 20);
        Open(mill);
        for (var i = 0; i < 4; i++) Drag(mill, Feed);
        Assert.True(mill.Game.IsShown(nameof(GemAccelerationPopup)));

        // Who closes windows with the keyboard doesn't pay by mistake.
        var gems = mill.Gems;
        mill.Seconds(1.5f);
        mill.Game.Press(Key.Enter);
        Assert.Equal(gems, mill.Gems);
        mill.Game.Loop.Finger.Tap(UIUtils.GetWorldRectCenter(Scenes.First<GemAccelerationPopup>()!.GemButton.RectTransform));
        mill.Seconds(1);
        Assert.True(mill.Gems < gems);
        Assert.Equal(1, mill.Model.Slots.Count(slot => slot.State == ProductionSlotState.Complete));

        // Enter fetches what is ready.
        mill.Game.Press(Key.Enter);
        mill.Seconds(1);
        Assert.Equal(3, mill.Count(Feed));
        Assert.Empty(mill.Game.Errors);
    }

    [Fact]
    public void What_gems_finish_costs_the_same_in_both_windows_until_it_is_done()
    {
        using var mill = new WorkshopGame();
        mill.Game.Get<IBuffManager>().AddBuff("DecreaseGemRequirement", new(), 0.5f);
        mill.Recipe(Flour).TimeInSeconds = 3600;
        mill.Give(Wheat, 20);
        mill.Begin(Flour, Feed, Feed);
        Open(mill);
        Drag(mill, Feed);
        var offer = Scenes.First<GemAccelerationPopup>()!.GemButton;
        var places = Scenes.First<ProductionPopup>()!.SlotArea;
        Assert.True(offer.Price < mill.Production.GetSlotCompletionGemCost(mill.Building, mill.Slot(Flour)));
        Assert.Equal(((GemButton)places.GetSlotItem(mill.Slot(Flour))!.Button!).Price, offer.Price);
        var (gems, price) = (mill.Gems, offer.Price);
        mill.Game.Tap("FinishNowButton");
        mill.Seconds(1);
        Assert.Equal((gems - price, ProductionSlotState.Complete), (mill.Gems, mill.Slot(Flour).State));

        mill.Production.TryClaimClaimableSlot(mill.Building, mill.Slot(Flour).Id);
        mill.Begin(Feed);
        Drag(mill, Feed);
        Assert.True(mill.Game.IsShown(nameof(GemAccelerationPopup)));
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
        mill.Begin(Flour, Feed);
        Open(mill);
        mill.Game.Tap("FinishButton");
        mill.Seconds(1);
        Assert.True(mill.Game.IsShown(nameof(GemSpendConfirmationPopup)));
        mill.Game.RunUntil(() => mill.Slot(Feed).State == ProductionSlotState.Complete, maxSeconds: 40);
        mill.Seconds(1);
        Assert.True(mill.Game.IsShown(nameof(GemSpendConfirmationPopup)));
        mill.Game.AgreeToSpendGems();
        mill.Seconds(1);
        Assert.Equal(ProductionSlotState.Complete, mill.Slot(Flour).State);
        Assert.Empty(mill.Game.Errors);
    }

    [Fact]
    public void A_mill_that_can_double_its_recipes_opens_on_what_was_chosen_last()
    {
        using var mill = new WorkshopGame();
        var target = KeyValueParameters.Of(
            ("MapItemType", "ProductionBuilding"), ("MapItemSubType", "Watermill"), ("RecipeItem", $"{Feed}"));
        mill.Game.Get<IBuffManager>().AddBuff("MultiplyRecipe", target, 2);
        Open(mill);
        mill.Game.Tap($"Recipe_{Flour}");
        mill.Game.Press(Key.Escape);
        mill.Seconds(1);
        Open(mill);
        var popup = mill.Game.Get<PopupManager>().GetActivePopup<ProductionPopup>()!;
        Assert.Equal((1, Flour), (popup.BuffedSelectArea.GetRecipeCount(), popup.SelectArea.GetSelectedItem()!.ItemType));
    }

    [Fact]
    public void Double_recipes_know_what_the_single_ones_have_used_up()
    {
        using var mill = new WorkshopGame();
        var target = KeyValueParameters.Of(
            ("MapItemType", "ProductionBuilding"), ("MapItemSubType", "Watermill"), ("RecipeItem", $"{Feed}"));
        mill.Game.Get<IBuffManager>().AddBuff("MultiplyRecipe", target, 2);
        mill.Give(Wheat, 8);
        Open(mill);
        var popup = mill.Game.Get<PopupManager>().GetActivePopup<ProductionPopup>()!;
        var recipe = (ProductionSelectItem)popup.BuffedSelectArea.GetItems().Single();
        Assert.True(recipe.Glow.ActiveSelf);
        mill.Begin(Feed);
        popup.OnMultiplierRecipeButtonClicked();
        Assert.False(recipe.Glow.ActiveSelf);
    }

    [Fact]
    public void The_quest_for_a_better_mill_opens_its_next_step_when_everything_is_there()
    {
        using var mill = new WorkshopGame(hasStory: true);
        mill.Give(Wood, 5);
        mill.Game.TapTitleAway();
        var quests = mill.Game.Get<StoryQuestsArea>();
        mill.Game.RunUntil(() => quests.Rows.TopQuestModel != null, maxSeconds: 20);
        mill.Seconds(2);
        quests.ShowDetails(quests.Rows.TopQuestModel!);
        mill.Seconds(0.5f);
        mill.Game.Tap("BuildButton");
        mill.Game.RunUntil(() => mill.Game.IsShown(nameof(BuildingUpgradePopup)));
        Assert.Empty(mill.Game.Errors);
    }

    [Fact]
    public void A_quest_for_a_better_mill_and_planks_lists_both()
    {
        using var mill = new WorkshopGame(hasStory: true, wantsPlanks: true);
        mill.Game.TapTitleAway();
        var quests = mill.Game.Get<StoryQuestsArea>();
        mill.Game.RunUntil(() => quests.Rows.TopQuestModel != null, maxSeconds: 20);
        mill.Seconds(2);
        quests.ShowDetails(quests.Rows.TopQuestModel!);
        mill.Seconds(0.5f);
        var panel = quests.Details.Panel.Parts;
        Assert.Equal((2, false), (panel.TaskItems.Count(item => item.Object.ActiveInHierarchy), panel.RequirementArea.ActiveSelf));
    }

    [Fact]
    public void A_better_mill_is_paid_once_and_shows_its_new_step()
    {
        using var mill = new WorkshopGame();
        mill.Give(Wood, 5);
        mill.Game.Get<InventoryManager>().SetValue(ExchangeType.Score, ScoreType.Coin, 50);
        Open(mill);
        mill.Game.Tap("ImproveButton");
        mill.Seconds(1);
        Assert.True(mill.Game.IsShown(nameof(BuildingUpgradePopup)));
        mill.Game.Tap("ImproveBuildingButton");
        mill.Seconds(2);

        var popup = mill.Game.Get<PopupManager>().GetActivePopup<ProductionPopup>()!;
        Assert.Equal((1, "2", 1, 30),
            (mill.Model.Stage, popup.UpgradeArea.Star.Number.Text, mill.Count(Wood), mill.Game.Count(ExchangeType.Score, ScoreType.Coin)));
        Assert.False(mill.Game.IsShown(nameof(BuildingUpgradePopup)));
        mill.Give(Wheat, 3);
        mill.Begin(Feed);
        Assert.Equal("160 30", mill.Plan);
        Assert.Empty(mill.Game.Errors);
    }

    [Fact]
    public void Coins_for_a_better_mill_are_earned_by_whoever_wants_no_offers()
    {
        using var mill = new WorkshopGame(wantsGemOffers: false);
        mill.Give(Wood, 5);
        mill.Game.Get<InventoryManager>().SetValue(ExchangeType.Score, ScoreType.Coin, 1);
        Open(mill);
        mill.Game.Tap("ImproveButton");
        mill.Seconds(1);
        var popups = mill.Game.Get<PopupManager>();
        Assert.Equal(ButtonColor.Grey, popups.GetActivePopup<BuildingUpgradePopup>()!.UpgradeButtonController.UpgradeButton.Face().Color);
        mill.Game.Tap("ImproveBuildingButton");
        mill.Seconds(1);
        Assert.False(popups.IsAnyPopupOpen()); // on the way to the market
        Assert.Equal((0, 5), (mill.Model.Stage, mill.Count(Wood)));
        Assert.Empty(mill.Game.Errors);
    }

    [Fact]
    public void A_better_mill_that_lacks_only_wood_says_that_something_is_missing()
    {
        using var mill = new WorkshopGame(wantsGemOffers: false);
        mill.Game.Get<InventoryManager>().SetValue(ExchangeType.Score, ScoreType.Coin, 50);
        Open(mill);
        mill.Game.Tap("ImproveButton");
        mill.Seconds(1);
        var popup = mill.Game.Get<PopupManager>().GetActivePopup<BuildingUpgradePopup>()!;
        Assert.Equal(ButtonColor.Grey, popup.UpgradeButtonController.UpgradeButton.Face().Color);
        mill.Game.Tap("ImproveBuildingButton");
        Assert.True(mill.Game.Get<TooltipComponent>().IsShowing);
        Assert.Equal((0, 50), (mill.Model.Stage, mill.Game.Count(ExchangeType.Score, ScoreType.Coin)));
        Assert.Empty(mill.Game.Errors);
    }

    [Fact]
    public void A_step_that_the_level_forbids_takes_neither_gems_nor_goods()
    {
        using var mill = new WorkshopGame();
        Assert.Equal((true, 0), (IsForSale(), mill.Model.Stage));
        mill.Upgrades.UpgradeTheBuilding(mill.Building);
        mill.Upgrades.UpgradeTheBuilding(mill.Building);
        Assert.Equal((false, 2), (IsForSale(), mill.Model.Stage));

        var row = OpenNextStep();
        mill.Give(row.GetExchangeData().SubType, row.GetExchangeData().Value);
        mill.Seconds(1);
        row.Parts.UseButton.Clicked.Invoke();
        Assert.Equal(row.GetExchangeData().Value, mill.Count(row.GetExchangeData().SubType));
        Assert.True(mill.Game.Get<TooltipComponent>().IsShowing);
        Assert.Empty(mill.Game.Errors);

        bool IsForSale()
        {
            var isForSale = OpenNextStep().Parts.GemButton.Object.ActiveSelf;
            mill.Game.Get<PopupManager>().HideActivePopups();
            mill.Seconds(1);
            return isForSale;
        }

        PartialProgressRequiredItem OpenNextStep()
        {
            Open(mill);
            mill.Game.Get<PopupManager>().GetActivePopup<ProductionPopup>()!.SlotArea.OpenUpgradePopup(-1);
            mill.Seconds(1);
            return Scenes.First<PartialProgressRequiredItem>()!;
        }
    }

    [Fact]
    public void Whoever_comes_from_a_quest_is_led_to_missing_wood_too()
    {
        using var mill = new WorkshopGame();
        var (popups, items) = (mill.Game.Get<PopupManager>(), mill.Game.Get<MapLoadManager>().GetActiveMap()!.MapItemsController);
        popups.Show(new BuildingUpgradePopupData(items.GetMapItemAtCell(mill.Building.Rect.Position)!,
            mill.Upgrades.GetIUpgradeableBuildingManager(mill.Building.ItemType)!, basePopup: null, previewStage: -1));
        mill.Seconds(1);
        mill.Game.Loop.Finger.Tap(UIUtils.GetWorldRectCenter(Scenes.First<PartialProgressRequiredItem>()!.Parts.HintButton.Rect()));
        mill.Seconds(1);
        Assert.False(popups.IsAnyPopupOpen());
        Assert.Empty(mill.Game.Errors);
    }

    [Fact]
    public void Goods_that_make_room_for_a_recipe_are_seen_to_leave()
    {
        using var mill = new WorkshopGame();
        mill.Give(Wheat, 12);
        mill.Begin(Feed, Feed, Feed);
        mill.Seconds(61);
        Open(mill);
        Drag(mill, Feed);
        Assert.Equal((3, 0), (mill.Count(Feed), mill.Count(Wheat)));
        Assert.NotNull(Scenes.First<UIRewardTween>());
        Assert.Empty(mill.Game.Errors);
    }

    [Theory]
    [InlineData(3, "Level 4")]
    [InlineData(4, null)]
    public void A_place_that_a_later_level_brings_says_so_and_leads_nowhere_before(int level, string? said)
    {
        using var mill = new WorkshopGame(level: level);
        Open(mill);
        var place = mill.Game.Get<PopupManager>().GetActivePopup<ProductionPopup>()!.SlotArea.GetSlotItems()[^1];
        Assert.Equal(said, place.LevelText!.Object.ActiveSelf ? place.LevelText.Text : null);
        Assert.Equal(said == null, place.Button!.Object.ActiveSelf);
        if (said == null) return;
        ReachNextLevel(mill);
        Assert.True(Scenes.First<ProductionPopup>()!.SlotArea.GetSlotItems()[^1].Button!.Object.ActiveSelf);
    }

    [Fact]
    public void An_order_that_is_called_off_leaves_its_place()
    {
        using var mill = new WorkshopGame(MapTypeHelper.BaseMapIndex);
        var remote = mill.Game.Get<FirebaseRemoteConfigWrapper>();
        remote.SetSimulationValue("production_cancel_order", true);
        remote.SetSimulationMode(true);
        mill.Give(Wheat, 6);
        mill.Begin(Feed, Feed);
        Open(mill);
        mill.Game.Tap("CancelOrder");
        mill.Seconds(0.1f);
        Assert.False(mill.Game.IsShown("CancelOrder"));
        Assert.Equal((3, "160 59"), (mill.Count(Wheat), mill.Plan));
    }

    [Fact]
    public void A_second_click_neither_fetches_nor_finishes_what_the_player_did_not_mean()
    {
        using var mill = new WorkshopGame();
        mill.Game.Get<GemButtonManager>().GemConfirmationEnabled = false;
        mill.Give(Wheat, 30);
        mill.Begin(Feed, Feed, Feed);
        Open(mill);
        var places = mill.Game.Get<PopupManager>().GetActivePopup<ProductionPopup>()!.SlotArea.GetSlotItems()
            .ConvertAll(item => UIUtils.GetWorldRectCenter(item.RectTransform) with { Y = mill.Game.PlaceOf("FinishButton").Y });
        var price = mill.Production.GetSlotCompletionGemCost(mill.Building, mill.Model.Slots.MinBy(slot => slot.ProducingStartOrder)!);
        var gems = mill.Gems;
        Click(0);
        Assert.Equal((gems - price, 0), (mill.Gems, mill.Count(Feed)));
        Click(0);
        Assert.Equal((gems - price, 3), (mill.Gems, mill.Count(Feed)));
        Click(0);
        Assert.Equal((gems - price, 3), (mill.Gems, mill.Count(Feed)));

        // At rest those at work move up.
        mill.Seconds(3);
        Click(0);
        Assert.True(mill.Gems < gems - price);
        mill.Seconds(62);
        Click(1);
        Assert.Equal(6, mill.Count(Feed));
        Click(1);
        Assert.Equal(6, mill.Count(Feed));
        Assert.Empty(mill.Game.Errors);

        void Click(int place)
        {
            mill.Game.Loop.Finger.Tap(places[place]);
            mill.Seconds(0.3f);
        }
    }

    /// <summary>However long they take from one to the next.</summary>
    [Fact]
    public void Ready_goods_stay_where_they_are_until_they_are_taken()
    {
        using var mill = new WorkshopGame();
        mill.Give(Wheat, 6);
        mill.Begin(Feed, Feed);
        mill.Seconds(125);
        Open(mill);
        var places = mill.Game.Get<PopupManager>().GetActivePopup<ProductionPopup>()!.SlotArea.GetSlotItems()
            .FindAll(item => item.IsClaimable).ConvertAll(item => UIUtils.GetWorldRectCenter(item.Button!.Rect()));
        Assert.Equal(2, places.Count);
        foreach (var place in places)
        {
            mill.Game.Loop.Finger.Tap(place);
            mill.Seconds(4);
        }

        Assert.Equal(6, mill.Count(Feed));
        Assert.Empty(mill.Game.Errors);
    }

    /// <summary>Their button lies just where the mill is closed.</summary>
    [Fact]
    public void Whoever_closes_the_mill_with_two_clicks_does_not_open_the_settings()
    {
        using var mill = new WorkshopGame();
        Open(mill);
        var (cross, popups) = (mill.Game.PlaceOf("CloseButton"), mill.Game.Get<PopupManager>());
        mill.Game.Loop.Finger.Tap(cross);
        mill.Game.RunUntil(() => !popups.IsAnyPopupOpen());
        mill.Game.Loop.Finger.Tap(cross);
        mill.Seconds(2);
        Assert.False(popups.IsAnyPopupOpen());
        mill.Game.Loop.Finger.Tap(cross);
        mill.Seconds(2);
        Assert.True(mill.Game.IsShown("SettingsPopup"));
    }

    private static void Open(WorkshopGame mill)
    {
        mill.Game.Tap(Place);
        mill.Seconds(1);
        Assert.True(mill.Game.IsShown(nameof(ProductionPopup)));
    }

    private static void Drag(WorkshopGame mill, int recipe)
    {
        mill.Game.Loop.Finger.Drag(mill.Game.PlaceOf($"Recipe_{recipe}"), mill.Game.PlaceOnMap(Place));
        mill.Seconds(0.4f);
    }

    private static void ReachNextLevel(WorkshopGame mill)
    {
        var target = mill.Game.Get<ExperienceManager>().GetExperienceTargetForLevel(mill.Game.Get<LevelManager>().GetLevel());
        var experience = new ExchangeData(ExchangeType.Score, ScoreType.Experience,
            target - mill.Game.Count(ExchangeType.Score, ScoreType.Experience));
        mill.Game.Get<ExchangeManagerWrapper>().ProcessAtomic(experience, 0);
        mill.Seconds(1);
    }

    /// <summary>Who wants to be asked before gems are spent says yes.</summary>
    private static void BuyAt(WorkshopGame mill, string button)
    {
        mill.Game.Tap(button);
        mill.Seconds(0.5f);
        mill.Game.AgreeToSpendGems();
        mill.Seconds(0.5f);
    }

    private static List<GoodsCall> HangUpTwo(WorkshopGame mill)
    {
        mill.Give(Wheat, 6);
        mill.Begin(Feed, Feed);
        mill.Seconds(130);
        mill.Game.Get<ICameraController>().SetPositionAndZoom(new(14, 16), 1); // clear of the counters, which take their own touches
        mill.Seconds(1);
        return [.. Scenes.All<GoodsCall>()];
    }

    private static Vector2 PlaceOf(GoodsCall call) => UIUtils.GetWorldRectCenter(call.Button.Rect());
}
