/*
 * Plays the mill's production window in a running game: starting recipes by drag, click or double
 * click, fetching goods, and following its buttons to other recipes or windows. It also checks the
 * layout at several screen sizes, what quests and levels unlock while the window is open, where
 * the view returns to, and when a reminder comes. Each test builds its own WorkshopGame and
 * compares stock, plan and visible popups. Screen positions come from the live layout, so they are
 * read after opening or resizing and before the taps that change it.
 */
using BrindleCove.Framework.Program.Notifications;
using BrindleCove.Framework.Ui.Arranging;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Buildings.Production.Popup;
using BrindleCove.Game.Buildings.Products.Popup;
using BrindleCove.Game.Buildings.Upgrade.Popup;
using BrindleCove.Game.Economy.Levels;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Quests.Story;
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
        mill.Open();
        mill.Drag(Feed);
        // Feed takes three of the four wheat. The plan names the product and the seconds left,
        // here 160 with its full 60, and is empty when nothing is being made.
        Assert.Equal((1, "160 60"), (mill.Count(Wheat), mill.Plan));

        mill.Game.Press(Key.Escape);
        // Two seconds more than the recipe needs, so it ends while the window is closed and the
        // call appears over the map.
        mill.Seconds(62);
        Assert.False(mill.Game.IsShown(nameof(ProductionPopup)));
        var call = $"Call_Watermill_{mill.Slot(Feed).Id}";
        mill.Game.Get<ICameraController>().SetPositionAndZoom(new(14, 16), 1); // clear of the counters, which take their own touches
        mill.Seconds(1);
        mill.Game.TapIn(call, "price-bubble-item");
        mill.Seconds(1);
        // One recipe yields three feed.
        Assert.Equal((3, ""), (mill.Count(Feed), mill.Plan));
        Assert.False(mill.Game.IsShown(call));
        Assert.Empty(mill.Game.Errors);
    }

    [Fact]
    public void However_much_there_is_its_number_stands_beside_its_picture()
    {
        using var mill = new WorkshopGame();
        // Three digits make the number wide, which is when it could run into the picture.
        mill.Give(Wheat, 364);
        mill.Open();
        var wheat = Scenes.All<ProductionIngredientItem>().Single(item => item.GetProductionIngredient().SubType == Wheat);
        // The right edge of the picture may touch the left edge of the number but not pass it.
        Assert.True(UIUtils.GetWorldRect(wheat.Icon.Rect()).XMax <= UIUtils.GetWorldRect(wheat.InventoryText.Rect()).X);
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public void Whatever_a_recipe_takes_lies_clear_of_the_border(int ingredients)
    {
        using var mill = new WorkshopGame();
        mill.Open();
        // A clone, so that the list set below changes what this window shows and not the game's
        // own recipe.
        var (popup, recipe) = (Scenes.First<ProductionPopup>()!, mill.Recipe(Feed).Clone());
        // The same ingredient is repeated, since the width depends on how many there are and not
        // on which.
        recipe.Ingredients = [.. Enumerable.Repeat(recipe.Ingredients[0], ingredients)];
        popup.IngredientArea.Init(popup.MapItem, recipe);
        mill.Seconds(0.1f);
        // At least 1 shows that the row was laid out at all; the upper limit leaves 30 units free,
        // both sides together.
        Assert.InRange(popup.IngredientArea.ItemRoot.Rect.Width, 1, popup.IngredientArea.Rect().Rect.Width - 30);
    }

    [Fact]
    public void A_double_click_leads_to_the_recipe_of_an_ingredient_and_no_further()
    {
        using var mill = new WorkshopGame();
        mill.Open();
        var popup = mill.Game.Get<PopupManager>().GetActivePopup<ProductionPopup>()!;
        popup.IngredientArea.Init(popup.MapItem, mill.Recipe(SunLoaf));
        Input.Pretend(new PlatformEvent.MouseMoved(default));
        mill.Seconds(1);
        // Read before the first tap, because the recipe changes with it and the second tap has to
        // hit the same spot.
        var search = UIUtils.GetWorldRectCenter(popup.IngredientArea.GetActiveIngredientItems().Single().HintButton.RectTransform);
        mill.Game.Loop.Finger.Tap(search);
        mill.Game.Loop.Finger.Tap(search);
        mill.Seconds(1);
        // The first tap leads from the sun loaf to flour, its ingredient. The second lands on the
        // flour recipe just shown and must not lead on from there.
        Assert.Equal((Flour, true), (popup.IngredientArea.Recipe.Product, mill.Game.IsShown(nameof(ProductionPopup))));
    }

    /// <summary>The button that improves the mill lies behind the one that leads there.</summary>
    [Fact]
    public void A_double_click_leads_to_what_a_recipe_lacks_and_no_further()
    {
        // Without gem offers, the area for missing goods shows the button that leads to them.
        using var mill = new WorkshopGame(wantsGemOffers: false);
        mill.Open();
        var popup = mill.Game.Get<PopupManager>().GetActivePopup<ProductionPopup>()!;
        popup.IngredientArea.Init(popup.MapItem, mill.Recipe(SunLoaf));
        popup.BuyIngredientsArea.Show(mill.Recipe(SunLoaf));
        mill.Seconds(1);
        var (find, improve) = (mill.Game.PlaceOf("FindMissingButton"), UIUtils.GetWorldRect(popup.GetUpgradeButton().RectTransform));
        // Keeps the height of the front button and moves sideways to 4 units inside the right edge
        // of the one behind, so that one point lies on both.
        var both = find with { X = improve.XMax - 4 };
        mill.Game.Loop.Finger.Tap(both);
        mill.Game.Loop.Finger.Tap(both);
        mill.Seconds(1);
        // The front button has led to flour and gone. The second tap must not reach the button
        // behind it, so this window is still the uppermost.
        Assert.Equal((Flour, popup), (popup.IngredientArea.Recipe.Product, mill.Game.Get<PopupManager>().Uppermost));
        // A second later the same point does open the upgrade window, which proves that it lay on
        // that button all along.
        mill.Game.Loop.Finger.Tap(both);
        mill.Seconds(1);
        Assert.True(mill.Game.IsShown(nameof(BuildingUpgradePopup)));
    }

    [Fact]
    public void The_open_window_fits_the_screen_whatever_size_that_gets()
    {
        using var mill = new WorkshopGame();
        mill.Open();
        var popup = mill.Game.Get<PopupManager>().GetActivePopup<ProductionPopup>()!;
        var before = Places();
        mill.Game.Loop.Window.Resize(new(1024, 768));
        mill.Seconds(1);
        // The board has to end before the window begins; if it doesn't, the message shows both
        // rectangles.
        Assert.True(Places().Board.XMax <= Places().Window.X, $"{Places()}");
        mill.Game.Loop.Window.Resize(new(1280, 720));
        mill.Seconds(1);
        // Going back to the wide screen has to restore the first layout exactly, with nothing left
        // over from the narrow one.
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
        mill.Open();
        // Opening moves the view to the mill. The point below is turned into a screen position,
        // which would be wrong if the view were still moving.
        mill.Seconds(0.5f);
        var cells = mill.Building.Rect;
        // Pulled in by 0.2 cells from the corner, so that it still lies on the building. The map's
        // Y becomes the third coordinate of the world.
        var edge = Camera.Main!.WorldToScreen(new(cells.X + 0.2f, 0, cells.YMax - 0.2f)); // the farthest at the left
        mill.Game.Loop.Finger.Drag(mill.Game.PlaceOf($"Recipe_{Feed}"), edge);
        Assert.Equal("160 60", mill.Plan);

        // It flies on into the mill
        mill.Seconds(0.25f);
        var feed = Scenes.First<DraggableItem>()!;
        // The item is still on its way after a quarter of a second, so it has to be near the
        // middle of the mill, within 130 units, and not exactly there.
        Assert.InRange(Vector2.Distance(UIUtils.GetWorldRect(feed.RectTransform).Center, mill.Game.PlaceOnMap(Place)), 0, 130);
    }

    [Theory]
    [InlineData(0, "160 60")]
    [InlineData(3, "")] // scrolled away, it lies on under the window
    public void A_recipe_begins_also_where_it_is_let_go_over_a_place(int place, string plan)
    {
        using var mill = new WorkshopGame();
        mill.Game.Loop.Window.Resize(new(1024, 768));
        mill.Give(Wheat, 3);
        mill.Open();
        var places = mill.Game.Get<PopupManager>().GetActivePopup<ProductionPopup>()!.SlotArea.GetSlotItems();
        mill.Game.Loop.Finger.Drag(mill.Game.PlaceOf($"Recipe_{Feed}"), UIUtils.GetWorldRectCenter(places[place].RectTransform));
        // The plan still reads the full 60 after 0.4 seconds, because a second that has begun
        // counts as a whole one.
        mill.Seconds(0.4f);
        Assert.Equal(plan, mill.Plan);
    }

    [Fact]
    public void The_window_fits_the_screen_also_when_that_changes()
    {
        using var mill = new WorkshopGame();
        var (wide, narrow) = (new Vector2I(1280, 720), new Vector2I(1024, 768));
        // Set before opening, so that the first layout is made for the wide screen and not adapted
        // to it.
        mill.Game.Loop.Window.Resize(wide);
        mill.Open();
        var atFirst = Places();
        mill.Game.Loop.Window.Resize(narrow);
        mill.Seconds(1);
        var changed = Places();
        mill.Game.Press(Key.Escape);
        mill.Seconds(1);
        mill.Open();
        // A window opened afresh on the narrow screen has to look just like one that was open
        // while the screen changed.
        Assert.Equal(Places(), changed);
        Assert.True(changed.Recipes.Y > 0 && !changed.Recipes.Overlaps(changed.Board));
        mill.Game.Loop.Window.Resize(wide);
        mill.Seconds(1);
        Assert.Equal(atFirst, Places());

        (Rect Recipes, Rect Board) Places()
        {
            // Looked up anew on each call, since the window is closed and opened again between the
            // measurements.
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
        mill.Open();
        // Feed is already chosen when the window opens. Choosing flour first makes the next tap on
        // feed a mere choice, and the one after that the start.
        mill.Game.Tap($"Recipe_{Flour}");
        mill.Game.Tap($"Recipe_{Feed}");
        Assert.Equal("", mill.Plan); // they have only looked what it takes
        mill.Game.Tap($"Recipe_{Feed}");
        mill.Seconds(0.4f);
        Assert.Equal((plan, isOffered), (mill.Plan, mill.Game.IsShown("BuyMissingButton")));
        Assert.Empty(mill.Game.Errors);
    }

    [Theory]
    [InlineData(6, 3)]
    [InlineData(6, 3, true)] // it lays out all recipes anew
    [InlineData(3, 0)] // nothing is left for another one, and nobody has asked for one
    public void A_double_click_on_the_chosen_recipe_begins_it_once(int wheat, int left, bool bringsLevel = false)
    {
        using var mill = new WorkshopGame();
        mill.Give(Wheat, wheat);
        mill.Open(); // it is chosen
        // Kept for all taps, because a new level lays the recipes out again and the second tap has
        // to hit the same spot.
        var recipe = mill.Game.PlaceOf($"Recipe_{Feed}");
        mill.Game.Loop.Finger.Tap(recipe);
        if (bringsLevel) mill.Game.GainLevel();
        mill.Game.Loop.Finger.Tap(recipe);
        mill.Seconds(0.4f);
        // The first tap takes three wheat: of 6 there remain 3, of 3 there remain 0. The second
        // tap must neither begin another recipe nor offer to buy for one.
        Assert.Equal((left, "160 60", false), (mill.Count(Wheat), mill.Plan, mill.Game.IsShown("BuyMissingButton")));
        if (left > 0)
        {
            // After 0.9 seconds in all, a tap counts as a new click and takes the remaining three
            // wheat.
            mill.Seconds(0.5f);
            mill.Game.Loop.Finger.Tap(recipe);
            Assert.Equal(0, mill.Count(Wheat));
        }

        Assert.Empty(mill.Game.Errors);
    }

    [Theory]
    [InlineData(false)] // it goes back where it was
    [InlineData(true)] // the window leaves before it is let go
    public void A_recipe_of_which_the_player_thinks_better_begins_nothing(bool leaves)
    {
        using var mill = new WorkshopGame();
        mill.Give(Wheat, 3);
        mill.Open(); // it is chosen
        var (finger, place) = (mill.Game.Loop.Finger, mill.Game.PlaceOf($"Recipe_{Feed}"));
        // Press, slide and release are separate steps, so that the window can close while the
        // recipe is still held.
        finger.Press(place);
        finger.SlideTo(mill.Game.PlaceOnMap(Place), 0.3f);
        if (leaves) mill.Game.Press(Key.Escape);
        else finger.SlideTo(place, 0.3f);
        // When the window has closed, the finger lets go of something whose window is gone; that
        // must neither begin the recipe nor raise an error.
        finger.Release();
        mill.Game.Seconds(1);
        Assert.Equal(3, mill.Game.Count(Wheat));
        Assert.Empty(mill.Game.Errors);
    }

    [Theory]
    [InlineData(true, "")]
    [InlineData(false, "2060 300")]
    public void A_mill_that_could_make_sun_loaves_waits_for_their_quest(bool isMissing, string plan)
    {
        using var mill = new WorkshopGame();
        // Three upgrades bring the mill far enough for sun loaves, so that the quest alone decides
        // between the two cases.
        for (var step = 0; step < 3; step++) mill.Upgrades.UpgradeTheBuilding(mill.Building);
        if (isMissing) mill.Recipe(SunLoaf).RequiredQuestIds.Add(9999);
        mill.Give(Flour, 2);
        mill.Open();
        mill.Game.Tap($"Recipe_{SunLoaf}");
        // The first tap chooses the recipe and the second would begin it. With the quest missing,
        // the plan stays empty.
        mill.Game.Tap($"Recipe_{SunLoaf}");
        mill.Seconds(0.4f);
        Assert.Equal(plan, mill.Plan);
        Assert.Empty(mill.Game.Errors);
    }

    /// <summary>The goods before may have brought it: what is held meanwhile stays under the finger.</summary>
    [Fact]
    public void A_quest_that_ends_opens_its_recipe_in_the_open_window()
    {
        using var mill = new WorkshopGame(hasStory: true);
        var story = mill.Game.Get<IStoryQuestManager>();
        var quest = story.GetActiveQuests()[0];
        // Added before the window opens, so that the recipe is locked when it is first shown.
        mill.Recipe(Flour).RequiredQuestIds.Add(quest.QuestInfo.QuestId);
        mill.Open();
        Assert.True(IsLocked());
        story.AutoFinishQuest(quest, giveRewards: false);
        // The window isn't opened again; it has to notice the finished quest by itself within this
        // time.
        mill.Seconds(0.5f);
        Assert.False(IsLocked());

        // A recipe that isn't in the list gives null, and null counts as locked here, so a missing
        // item can't pass for an open one.
        bool IsLocked() => mill.Game.Get<PopupManager>().GetActivePopup<ProductionPopup>()!.ActiveSelectArea.GetItems()
            .Find(item => item.ItemType == Flour)?.IsLocked() != false;
    }

    [Fact]
    public void A_new_level_opens_its_recipes_in_the_open_window()
    {
        using var mill = new WorkshopGame(level: 2);
        mill.Give(Wheat, 4);
        mill.Open();
        Assert.True(IsLocked(Plank));
        var finger = mill.Game.Loop.Finger;
        // Feed is held over the mill while the level changes and the recipes are renewed. Letting
        // go afterwards still has to begin it.
        finger.Press(mill.Game.PlaceOf($"Recipe_{Feed}"));
        finger.SlideTo(mill.Game.PlaceOnMap(Place), 0.4f);

        mill.ReachNextLevel();
        finger.Release();
        mill.Seconds(1);
        // One second after the release 59 of the 60 seconds are left, and the plank has been
        // unlocked by going from level 2 to 3.
        Assert.Equal((3, false, "160 59"), (mill.Game.Get<LevelManager>().GetLevel(), IsLocked(Plank), mill.Plan));
        Assert.Empty(mill.Game.Errors);

        bool IsLocked(int product) => mill.Game.Get<PopupManager>().GetActivePopup<ProductionPopup>()!.ActiveSelectArea.GetItems()
            .Find(item => item.ItemType == product)?.IsLocked() != false; // the one after next isn't even seen
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2)] // a click beside the window leads to the next one, while the view is still on its way back
    public void Whoever_closes_the_mill_sees_what_they_saw_before(int windows)
    {
        using var mill = new WorkshopGame();
        // The view has to be at rest before its position is taken as the one to return to.
        mill.Seconds(2);
        var camera = mill.Game.Get<ICameraController>();
        var before = camera.CameraPositionController.GetCellPosition();
        mill.Open();
        Assert.NotEqual(before, camera.CameraPositionController.GetCellPosition());
        for (var window = 1; window < windows; window++)
        {
            mill.Game.Press(Key.Escape);
            // Queued without any wait after Escape, so the view is still between the mill and its
            // old place. If that halfway point were remembered, the last comparison would fail.
            mill.Game.Get<PopupManager>().Queue(new ProductionPopupData(Scenes.First<ProductionPopup>()!.MapItem));
            mill.Seconds(1);
            Assert.True(mill.Game.IsShown(nameof(ProductionPopup)));
        }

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
        // Three recipes take 180 seconds and 2 have passed, so the last one ends after 178 of the
        // 200 seconds away. If gems have finished them all, no reminder may come.
        var reminded = mill.Game.StayAway(200);
        Assert.Equal(!isHurried, reminded.Contains(NotificationConstants.NOTIFICATION_ID_PRODUCTION_COMPLETED));
    }

    [Theory]
    [InlineData(3, "Level 4")]
    [InlineData(4, null)]
    public void A_place_that_a_later_level_brings_says_so_and_leads_nowhere_before(int level, string? said)
    {
        using var mill = new WorkshopGame(level: level);
        mill.Open();
        // The last entry in the list is the place that can still be added.
        var place = mill.Game.Get<PopupManager>().GetActivePopup<ProductionPopup>()!.SlotArea.GetSlotItems()[^1];
        Assert.Equal(said, place.LevelText!.Object.ActiveSelf ? place.LevelText.Text : null);
        // Either the level is named or the button is shown, never both.
        Assert.Equal(said == null, place.AddNewButton!.Object.ActiveSelf);
        if (said == null) return;
        // Going from level 3 to 4 has to bring the button in the window that is already open.
        mill.ReachNextLevel();
        Assert.True(Scenes.First<ProductionPopup>()!.SlotArea.GetSlotItems()[^1].AddNewButton!.Object.ActiveSelf);
    }

    /// <summary>Their button lies just where the mill is closed.</summary>
    [Fact]
    public void Whoever_closes_the_mill_with_two_clicks_does_not_open_the_settings()
    {
        using var mill = new WorkshopGame();
        mill.Open();
        // The position is read while the window is open, since its button goes with it.
        var (cross, popups) = (mill.Game.PlaceOf("CloseButton"), mill.Game.Get<PopupManager>());
        mill.Game.Loop.Finger.Tap(cross);
        // Waits no longer than until the window is gone, so that the next tap follows at once,
        // like the second half of a double click.
        mill.Game.RunUntil(() => !popups.IsAnyPopupOpen());
        mill.Game.Loop.Finger.Tap(cross);
        mill.Seconds(2);
        Assert.False(popups.IsAnyPopupOpen());
        // Two seconds later the same spot does open the settings, so the tap before was ignored
        // for coming too soon and not for missing the button.
        mill.Game.Loop.Finger.Tap(cross);
        mill.Seconds(2);
        Assert.True(mill.Game.IsShown("SettingsPopup"));
    }
}
