/*
 * Follows a tree bed through its whole life: planting, watering, ripening, harvest and, after ten
 * harvests, clearing the old tree. The states go from Empty to Waiting, Producing and
 * ReadyToClaim, then back to Waiting or on to Depleted. Other tests look at the window that hangs
 * over a bed, at the arrows and searches that lead to one, at the order in which trees are drawn,
 * and at saves whose tree or timer is gone. Many bring a bed into the wanted state through
 * ITreeFarmManager and then act on the screen as a player would.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Arranging;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Buildings;
using BrindleCove.Game.Buildings.Timed;
using BrindleCove.Game.Buildings.TreeFarms;
using BrindleCove.Game.Buildings.TreeFarms.Popup;
using BrindleCove.Game.Common.Timers;
using BrindleCove.Game.Economy.Gems;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Economy.Levels;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Map.State;
using BrindleCove.Game.Quests.Hints;
using BrindleCove.Game.Story.Guides;
using BrindleCove.Support.Headless;
using static BrindleCove.Game.Tests.Buildings.Farming.OrchardGame;

namespace BrindleCove.Game.Tests.Buildings.Farming;

public sealed class OrchardTests
{
    [Theory]
    [InlineData(true)]
    [InlineData(false)] // plain clicks do as well
    public void Trees_are_planted_watered_and_harvested_by_taps_and_drags(bool isDragged)
    {
        using var game = NewGame();
        game.Whole.Tap(FirstBedId);
        if (!isDragged) game.Whole.Loop.Finger.Tap(game.Whole.PlaceOnMap(FirstBedId)); // a double click, out of habit
        game.Whole.Seconds(1);
        Use("Tree_601");
        // The apple tree costs 120 coins and stands there thirsty, as planting uses no water.
        Assert.Equal((TreeFarmState.Waiting, 500 - 120), (State(game), game.Coins));

        game.Whole.Tap(FirstBedId);
        game.Whole.Seconds(1);
        Use("TreeFarmFeedArea");
        Assert.Equal((TreeFarmState.Producing, 2), (State(game), game.Whole.Count(Water)));

        // An hour is enough for apples to ripen while the game is closed.
        game.Whole.CloseFor(3600);
        Look(game);
        Assert.Equal(TreeFarmState.ReadyToClaim, State(game));
        game.Whole.Tap(FirstBedId);
        game.Whole.Seconds(1);
        Use("TreeFarmCollectArea");
        // The harvest gives two apples and leaves the tree standing, waiting for water again.
        Assert.Equal((TreeFarmState.Waiting, 2), (State(game), game.Whole.Count(Apple)));
        Assert.Empty(game.Whole.Errors);

        // Works on the window that the caller has just opened, so the drag uses the Sweep that
        // doesn't tap the bed. Whichever way is taken, the window has to be gone afterwards.
        void Use(string thing)
        {
            if (isDragged) Sweep(game, thing);
            else game.Whole.Tap(thing);
            game.Whole.Seconds(1);
            Assert.False(game.Whole.IsShown("TreeFarmPopup"));
        }
    }

    [Fact]
    public void The_tree_that_was_chosen_last_is_chosen_again()
    {
        using var game = NewGame();
        game.Whole.Tap(FirstBedId);
        game.Whole.Seconds(1);
        game.Whole.Tap("Tree_602");
        // The window closes and opens again, so the choice has to be kept outside of it; a fresh
        // window would begin with the apple tree.
        game.Whole.Press(Key.Escape);
        game.Whole.Seconds(1);
        game.Whole.Tap(FirstBedId);
        game.Whole.Seconds(1);
        var chosen = (TreeFarmSelectItem)game.Get<PopupManager>().GetActivePopup<TreeFarmPopup>()!.TreeSelectArea.GetSelectedItem()!;
        Assert.Equal(602, chosen.TreeInfo.SubType);
    }

    [Fact]
    public void A_new_level_opens_its_tree_while_the_choice_hangs_there()
    {
        using var game = NewGame();
        // The plum tree opens at level 22, so at 21 the tap below finds it locked.
        game.Get<LevelManager>().SetLevel(21);
        game.Whole.Tap(FirstBedId);
        game.Whole.Seconds(1);
        game.Whole.Tap("Tree_602"); // too early
        game.Get<LevelManager>().SetLevel(22);
        game.Whole.Seconds(1);
        // Sweeps in the same window that was opened at level 21; if its items didn't follow the
        // new level, the tree would still be locked and the bed would stay empty.
        Sweep(game, "Tree_602");
        Assert.Equal(TreeFarmState.Waiting, State(game));
        Assert.Empty(game.Whole.Errors);
    }

    [Fact]
    public void A_thirsty_tree_calls_again_when_the_player_was_led_to_it_and_does_something_else()
    {
        using var game = NewGame();
        var (bed, arrows, guides) = (ItemAt(game, 17, 61), game.Get<IStationaryGuideManager>(), game.Get<IGuideManager>());
        Assert.True(game.Get<ITreeFarmManager>().PlantTree(bed.Definition, AppleTree));
        // A planted tree without water gets an arrow. It gives way while a guide points at the
        // same bed, and ResetGuide has to bring it back at once, with no frame in between.
        Assert.True(arrows.HasStationaryGuide(bed));
        guides.AddMapItemGuide(bed);
        game.Whole.Seconds(1);
        Assert.False(arrows.HasStationaryGuide(bed));
        guides.ResetGuide();
        Assert.True(arrows.HasStationaryGuide(bed));
        Assert.Empty(game.Whole.Errors);
    }

    [Fact]
    public void The_arrow_over_a_thirsty_tree_counts_as_a_tap_on_it_where_water_lacks()
    {
        using var game = NewGame();
        var bed = ItemAt(game, 17, 61);
        game.Give(ExchangeType.ResourceItem, Water, 0);
        // Notes the arrows that exist before planting, so that the one which planting adds can be
        // told from them. Inactive ones are included because the new arrow is still hidden when it
        // is looked for.
        var others = Scenes.All<WorldArrowComponent>(inactive: true).ToList();
        Assert.True(game.Get<ITreeFarmManager>().PlantTree(bed.Definition, AppleTree));
        MapItem? tapped = null;
        game.Get<SignalBus>().Subscribe<MapItemTouchSuccessSignal>(signal => tapped = signal.MapItem);
        var arrow = Scenes.All<WorldArrowComponent>(inactive: true).Except(others).Single();
        arrow.Object.SetActive(true); // as soon as the player rests
        // Pressing the arrow has to raise the same signal as a touch on the bed and open its
        // window, though there is no water to give.
        arrow.Button.OnSubmit();
        game.Whole.Seconds(1);
        Assert.Same(bed, tapped);
        Assert.Same(bed, game.Get<PopupManager>().GetActivePopup<TreeFarmPopup>()?.MapItem);
    }

    [Fact]
    public void Nobody_is_sent_to_an_apple_tree_for_plums()
    {
        using var game = NewGame();
        // An empty bed can bear either fruit, so it counts for both; after planting it counts for
        // apples alone.
        Assert.Equal((1, 1), (BedsFor(Apple), BedsFor(Plum)));
        Assert.True(game.Get<ITreeFarmManager>().PlantTree(ItemAt(game, 17, 61).Definition, AppleTree));
        Assert.Equal((1, 0), (BedsFor(Apple), BedsFor(Plum)));
        // Where there are more beds
        Assert.Equal([Post], game.Get<ResourceItemSearcher>().FindMapItem(Plum).OpenItems.Select(item => item.Id));

        int BedsFor(int fruit) => game.Get<ResourceItemSearcher>().FindMapItem(fruit).TreeFarmModels.Count;
    }

    [Fact]
    public void Every_tree_says_what_it_costs_before_it_is_taken()
    {
        using var game = NewGame();
        game.Whole.Tap(FirstBedId);
        game.Whole.Seconds(1);
        var trees =
            game.Get<PopupManager>().GetActivePopup<TreeFarmPopup>()!.TreeSelectArea.SelectItems.Cast<TreeFarmSelectItem>().ToList();
        Assert.Equal(["120", "260"], trees.Select(tree => tree.PriceText.Text));
        // Holds in both directions: a tree that is open shows its price, and a locked one hides
        // it.
        Assert.All(trees, tree => Assert.Equal(!tree.IsLocked(), tree.PriceText.Object.ActiveInHierarchy));
    }

    [Fact]
    public void A_tree_of_which_there_are_enough_says_so()
    {
        using var game = NewGame(AddSecondBed);
        // Changes the limits in the loaded content of this running game: rows that allow more than
        // one plum tree go, which leaves 1 as the most. The tree on the second bed then uses it
        // up.
        game.Get<IBuildingInfoManager>().GetTreeFarmPostInfo("Main").ItemLimitInfosById[602].LimitInfos.RemoveAll(limit => limit.Limit > 1);
        Assert.True(game.Get<ITreeFarmManager>().PlantTree(ItemAt(game, 13, 65).Definition, 602));
        game.Whole.Tap(FirstBedId);
        game.Whole.Seconds(1);
        var trees = game.Get<PopupManager>().GetActivePopup<TreeFarmPopup>()!.TreeSelectArea.SelectItems;
        // Apple trees remain free to plant; the plum tree is locked and shows how many there are
        // of how many.
        Assert.Equal([false, true], trees.Select(tree => tree.LevelLockArea.ActiveInHierarchy));
        Assert.Equal("1/1", trees[1].UnlockText.Text);
    }

    [Fact]
    public void Whoever_sweeps_on_after_the_last_tree_hears_that_it_was_the_last()
    {
        using var game = NewGame(AddSecondBed);
        game.Get<IBuildingInfoManager>().GetTreeFarmPostInfo("Main").ItemLimitInfosById[602].LimitInfos.RemoveAll(limit => limit.Limit > 1);
        var price = game.Get<RanchItemManager>().GetRanchItemInfo(602).Requirement.Value;
        // The coins pay for exactly one plum tree, so at the second bed both the coins and the
        // limit are used up, and the message has to name the limit.
        game.Give(ExchangeType.Score, ScoreType.Coin, price);
        Sweep(game, "Tree_602", FirstBedId, SecondBedId);
        Assert.Equal((TreeFarmState.Waiting, TreeFarmState.Empty), (State(game), State(game, 13, 65)));
        Assert.Contains("No more of these", game.Get<TooltipComponent>().Text.Text, StringComparison.Ordinal); // and not that coins lack
        Assert.Empty(game.Whole.Errors);
    }

    [Fact]
    public void An_old_tree_leaves_its_wood_and_its_bed()
    {
        using var game = NewGame();
        var trees = game.Get<ITreeFarmManager>();
        var bed = ItemAt(game, 17, 61).Definition;
        game.Give(ExchangeType.ResourceItem, Water, 20);
        Assert.True(trees.PlantTree(bed, AppleTree));
        // A bed that bears a tree takes no second one.
        Assert.False(trees.PlantTree(bed, AppleTree));
        Assert.False(trees.CompleteWithGem(bed)); // thirsty
        game.Give(ExchangeType.Score, ScoreType.Gem, 100);
        // An apple tree lasts for ten harvests. The order within a round is fixed, as gems finish
        // what is already growing and a claim needs ripe fruit; each round takes one of the 20
        // waters.
        for (var harvest = 0; harvest < 10; harvest++)
        {
            Assert.True(trees.StartProduction(bed));
            Assert.True(trees.CompleteWithGem(bed));
            Assert.True(trees.ClaimProduction(bed));
        }
        Assert.Equal(TreeFarmState.Depleted, State(game));
        // Counted before the tap, because the tap on a depleted tree clears the bed at once and
        // adds 8 of this item.
        var wood = game.Whole.Count(30);
        game.Whole.Tap(FirstBedId);
        game.Whole.Seconds(1);
        Assert.Equal((TreeFarmState.Empty, wood + 8), (State(game), game.Whole.Count(30)));
        Assert.Empty(game.Whole.Errors);
    }

    [Fact]
    public void Whatever_is_taken_out_begins_with_the_bed_that_was_tapped_and_goes_on_to_others()
    {
        using var game = NewGame(AddSecondBed);
        var ears = new Ears(game.Whole.Loop);
        game.Give(ExchangeType.ResourceItem, FarmGame.Compost, 5);
        // Sweep opens the window at the first bed, but the finger then passes over the second
        // alone. Since it never touches the bed that was tapped, neither is planted and the window
        // stays open until Escape.
        Sweep(game, "Tree_601", SecondBedId, SecondBedId);
        Assert.Equal((TreeFarmState.Empty, TreeFarmState.Empty), (State(game), State(game, 13, 65)));
        game.Whole.Press(Key.Escape);
        game.Whole.Seconds(1);
        Sweep(game, "Tree_601", FirstBedId, SecondBedId);
        Assert.Equal((TreeFarmState.Waiting, TreeFarmState.Waiting), (State(game), State(game, 13, 65)));
        Sweep(game, "TreeFarmFeedArea", FirstBedId, SecondBedId);
        // Forgets the sounds of planting and watering, so that those counted below come from the
        // compost.
        ears.TakeHeard();
        Sweep(game, "TreeFarmProducingArea", FirstBedId, SecondBedId);
        Assert.Equal(2, ears.TakeHeard().Count(sound => sound == TouchSounds.Watering));
        Assert.Equal((TreeFarmState.ReadyToClaim, TreeFarmState.ReadyToClaim), (State(game), State(game, 13, 65)));
        // One compost for each of the two beds, out of 5.
        Assert.Equal(3, game.Whole.Count(FarmGame.Compost));
        Assert.Empty(game.Whole.Errors);
    }

    [Fact]
    public void Water_that_is_put_back_closes_the_window_and_a_basket_leaves_it_open()
    {
        using var game = NewGame();
        var (trees, bed) = (game.Get<ITreeFarmManager>(), ItemAt(game, 17, 61).Definition);
        Assert.True(trees.PlantTree(bed, AppleTree));
        // The post is no bed, so the water is let go without being used.
        Sweep(game, "TreeFarmFeedArea", Post);
        Assert.Equal((TreeFarmState.Waiting, false), (State(game), game.Whole.IsShown("TreeFarmPopup")));

        game.Give(ExchangeType.Score, ScoreType.Gem, 100);
        Assert.True(trees.StartProduction(bed) && trees.CompleteWithGem(bed));
        // Ripe fruit lets go of the basket in the same way, but here the window has to stay.
        Sweep(game, "TreeFarmCollectArea", Post);
        Assert.Equal((TreeFarmState.ReadyToClaim, true), (State(game), game.Whole.IsShown("TreeFarmPopup")));
    }

    [Fact]
    public void A_tree_is_tapped_on_its_crown_too_and_hides_the_bed_behind_it()
    {
        using var game =
            NewGame(island =>
                island.With(MapItemType.TreeFarmBed, "TreeFarmBed", 19, 63, bed => bed.Id = SecondBedId, width: 3, height: 3));
        var (front, behind) = (ItemAt(game, 17, 61), ItemAt(game, 20, 64));
        game.Give(ExchangeType.Score, ScoreType.Coin, 500);
        Assert.True(game.Get<ITreeFarmManager>().PlantTree(front.Definition, AppleTree));
        Assert.True(game.Get<ITreeFarmManager>().PlantTree(behind.Definition, AppleTree));
        game.Whole.Seconds(1);

        game.Whole.Tap(SecondBedId); // the front tree's crown lies over its middle
        game.Whole.Seconds(1);
        Assert.Same(front, game.Get<PopupManager>().GetActivePopup<TreeFarmPopup>()?.MapItem);
        // Compares the foremost part of the tree behind with the rearmost part of the one in
        // front, so that no part of the two can mix.
        Assert.True(behind.Renderers.Max(plant => plant.Order) < front.Renderers.Min(plant => plant.Order));
    }

    [Fact]
    public void Later_trees_of_the_cove_stand_between_what_is_behind_and_what_is_in_front()
    {
        // Runs on the full island of the game instead of a small one built for the test, since the
        // places and their drawing order come from its data.
        using var game = TestGame.Start(options => options.Island = "Base");
        var map = game.Get<MapLoadManager>().GetActiveMap()!.MapDefinitions;
        var (post, first, bees) = (Find("Main", MapItemType.TreeFarmPost), Find("TreeFarmBed", MapItemType.TreeFarmBed),
            Find("BeeGarden", MapItemType.AnimalBuilding));
        var places = game.Get<MetaManager>().GetAllPositionsWithMeta("Base", MetaType.TreeFarmBedPivot, _ => true);

        // Not hidden by the tree that is there
        Assert.NotEqual(Column(first.Rect.Position), Column(game.Get<TreeFarmPlacement>().GetAvailableTreeBedPosition(post)!.Value));
        var behind = places.Where(place => place.X >= first.Rect.XMax && place.Y >= first.Rect.YMax).ToList();
        Assert.Equal(3, behind.Count); // two of them only in older games
        foreach (var place in behind)
        {
            // A higher number is drawn further in front. The added and subtracted 1 exclude the
            // ends, so the places lie strictly between the bee garden and the first bed.
            Assert.InRange(map.MapCellSortDataMap[place], map.MapCellSortDataMap[bees.Rect.Position] + 1,
                map.MapCellSortDataMap[first.Rect.Position] - 1);
            Assert.True(map.MapCellSortDataMap[place - new Vector2I(0, 1)] > map.MapCellSortDataMap[place]); // who stands before it
        }

        // Where one was laid formerly, people walk before the one that is laid there now.
        Assert.True(map.MapCellSortDataMap[new(93, 87)] > map.MapCellSortDataMap[new(94, 87)]);

        // Fails unless exactly one item of the kind is on the map, so no comparison rests on an
        // arbitrary pick.
        MapItemDefinition Find(string subType, MapItemType type) =>
            map.MapItemDefinitions.Single(item => item.ItemType == type && item.ItemSubType == subType);
        static int Column(Vector2I cell) => cell.X - cell.Y;
    }

    [Theory]
    [InlineData(TreeFarmState.Waiting)]
    [InlineData(TreeFarmState.ReadyToClaim)]
    public void A_tree_that_content_no_longer_has_leaves_its_bed_free(TreeFarmState state)
    {
        using var game = NewGame();
        // Writes an unknown tree into the model and restarts, so that loading the save is what has
        // to deal with it.
        var bed = game.Get<ITreeFarmManager>().GetTreeFarmModel(ItemAt(game, 17, 61).Definition);
        (bed.RanchItemSubType, bed.State) = (9999, state);
        game.Whole.CloseFor(10);
        Look(game);
        game.Whole.Tap(FirstBedId);
        game.Whole.Seconds(1);
        Assert.True(game.Whole.IsShown("Tree_601"));
        Assert.Empty(game.Whole.Errors);
    }

    [Fact]
    public void The_time_of_a_tree_that_content_no_longer_has_ripens_no_other()
    {
        using var game = NewGame();
        var (bed, trees) = (ItemAt(game, 17, 61).Definition, game.Get<ITreeFarmManager>());
        (trees.GetTreeFarmModel(bed).RanchItemSubType, trees.GetTreeFarmModel(bed).State) = (9999, TreeFarmState.Producing);
        // Leaves a timer of 100 seconds as the vanished tree would have had it: the group belongs
        // to the map, and the key names the bed and ends in the number of the tree.
        game.Get<TimerManager>().StartTimer(
            (ITimerSubscriber)trees, new("TreeFarmManager-Map" + bed.MapIndex, $"{bed.Id};TreeFarmBed;TreeFarmBed;9999"), 100, false);
        game.Whole.CloseFor(10);
        trees = game.Get<ITreeFarmManager>();
        Assert.True(trees.PlantTree(bed, AppleTree) && trees.StartProduction(bed));
        // 150 seconds are past the end of the old timer but too few for apples, so a ripe tree
        // here would mean that the wrong timer had been heeded.
        game.Whole.CloseFor(150);
        Assert.Equal(TreeFarmState.Producing, State(game));
    }

    /// <summary>A damaged save may have lost it.</summary>
    [Fact]
    public void A_tree_without_a_timer_grows_anew()
    {
        using var game = NewGame();
        var (bed, trees) = (ItemAt(game, 17, 61).Definition, game.Get<ITreeFarmManager>());
        Assert.True(trees.PlantTree(bed, AppleTree) && trees.StartProduction(bed));
        // Takes away the timers of this map's trees while the model still says Producing, a pair
        // that would otherwise never ripen.
        game.Get<TimerManager>().DeleteGroup("TreeFarmManager-Map" + bed.MapIndex);
        game.Whole.CloseFor(10);
        Look(game);
        Assert.True(game.Get<ITreeFarmManager>().GetRemainingTime(bed) > 0);
    }

    /// <summary>There is no room above it.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_water_covers_no_tree_at_the_upper_edge_of_the_screen(bool isDraggedThere)
    {
        // The tree comes to the upper edge in one of two ways: the camera stands there before the
        // window opens, or the map is dragged upward by a third of the screen while it is open,
        // and the water has to follow.
        using var game = NewGame();
        var bed = ItemAt(game, 17, 61);
        Assert.True(game.Get<ITreeFarmManager>().PlantTree(bed.Definition, AppleTree));
        game.Get<ICameraController>().SetPositionAndZoom(isDraggedThere ? new(14, 58) : new(6, 48), 0.5f);
        game.Whole.Seconds(1);
        game.Get<PopupManager>().Show(new TreeFarmPopupData(bed));
        game.Whole.Seconds(1);
        if (isDraggedThere) game.Whole.Loop.Finger.Drag(Screen.Size * new Vector2(0.3f, 0.2f), Screen.Size * new Vector2(0.3f, 0.53f));
        game.Whole.Seconds(1);
        var water = UIUtils.GetWorldRect(game.Get<PopupManager>().GetActivePopup<TreeFarmPopup>()!.TreeFarmFeedArea.ActionItem.Root);
        var tree = Camera.Main!.WorldToScreen(bed.GetRectCenterWorldPosition());
        // Makes sure that the tree really is in the upper three tenths of the screen; lower down
        // there would be room above it, and the checks below would prove little.
        Assert.InRange(tree.Y, Screen.Size.Y * 0.7f, Screen.Size.Y);
        Assert.False(water.Contains(tree));
        Assert.True(water.Center.Y < tree.Y);
    }

    /// <summary>Near the edge of the screen the trees hang aside.</summary>
    [Theory]
    [InlineData(10, 72)]
    [InlineData(24, 50)]
    public void The_arrow_of_a_tree_points_at_the_bed(int x, int y)
    {
        using var game = NewGame();
        game.Get<ICameraController>().SetPositionAndZoom(new(x, y), 0.3f);
        game.Whole.Seconds(1);
        var bed = ItemAt(game, 17, 61);
        game.Get<PopupManager>().Show(new TreeFarmPopupData(bed));
        game.Whole.Frames(1);
        var trees = game.Get<PopupManager>().GetActivePopup<TreeFarmPopup>()!.TreeSelectArea;
        var soil = Camera.Main!.WorldToScreen(bed.GetRectCenterWorldPosition());
        // Measured one frame after opening, while the window may still be moving; the arrow has to
        // keep this distance after it has settled and after the items are built anew.
        var distance = FindArrow().Length();
        game.Whole.Seconds(1);
        // The trees have to hang at least 50 to one side of the bed, or the arrow would have no
        // slanted way to point and the case would be lost.
        Assert.False(MathF.Abs(UIUtils.GetWorldRectCenter(trees.Rect()).X - soil.X) < 50);
        Assert.Equal(distance, FindArrow().Length(), 1f);
        trees.CreateSelectItems(); // as when the player turns to another page
        Assert.Equal(distance, FindArrow().Length(), 1f);

        // Checks the direction too, each time it is called. The dot product of two unit vectors is
        // 1 when they point the same way; 0.98 allows about 11 degrees, and the bound above 1
        // leaves room for rounding.
        Vector2 FindArrow()
        {
            var tree = trees.GetSelectedItem()!;
            var from = UIUtils.GetWorldRectCenter(tree.Rect());
            var (arrow, way) = (UIUtils.GetWorldRectCenter(tree.SelectionArrow) - from, soil - from);
            Assert.InRange(Vector2.Dot(Vector2.Normalize(arrow), Vector2.Normalize(way)), 0.98f, 1.01f);
            return arrow;
        }
    }

    [Fact]
    public void Whoever_buys_water_for_a_tree_is_asked_before()
    {
        using var game = NewGame();
        var bed = ItemAt(game, 17, 61).Definition;
        Assert.True(game.Get<ITreeFarmManager>().PlantTree(bed, AppleTree));
        // With the offers on and no water left, the window shows the button to buy what is
        // missing. The 100 gems would pay for it, so the question that comes up is about consent
        // and not about a lack of gems.
        game.Get<GemOffers>().AreOn = true;
        game.Get<InventoryManager>().SetValue(ExchangeType.ResourceItem, Water, 0);
        game.Give(ExchangeType.Score, ScoreType.Gem, 100);
        game.Whole.Tap(FirstBedId);
        game.Whole.Seconds(1);
        game.Whole.Tap("BuyMissingButton");
        game.Whole.Seconds(1);
        var question = game.Get<PopupManager>().GetActivePopup<GemSpendConfirmationPopup>()!;
        Assert.Equal(GemSpendReasonType.BuyWithGem, question.Data.Reason);
    }
}
