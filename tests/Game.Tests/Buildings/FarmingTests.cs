/*
 * Plays the whole round of a field, from harvest through sowing, growing and hurrying to the next
 * harvest, and checks beds, stock, coins and windows on the way. A FarmGame begins with four ripe
 * beds, so a test that needs seeds harvests first, and one that needs a growing crop also sows.
 * Input goes through sweeps, taps and keys on game.Whole, while rules without a window are tried
 * on game.Farms directly. Some tests change the island before the game starts, or the finished
 * quests and recipes while it runs. The helpers at the end lay more beds and check that the slips
 * and pieces of a window are well placed.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Arranging;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Buildings;
using BrindleCove.Game.Buildings.Farming;
using BrindleCove.Game.Buildings.Farming.Popup;
using BrindleCove.Game.Buildings.Products;
using BrindleCove.Game.Buildings.Products.Popup;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Economy.Levels;
using BrindleCove.Game.Hud.Areas;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Characters;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Map.Sorting;
using BrindleCove.Game.Quests.Story;
using BrindleCove.Game.Start;
using BrindleCove.Game.Story.Guides;
using static BrindleCove.Support.FarmGame;

namespace BrindleCove.Game.Tests.Buildings;

public sealed class FarmingTests
{
    /// <summary>
    /// Sweeps pass the beds in this order, while game.States is ordered by the number of the bed.
    /// The field hides the member of the same name that the static using would bring in.
    /// </summary>
    private static readonly int[] AllBeds = [0, 1, 3, 2];

    [Fact]
    public void Nobody_is_told_of_clover_before_its_beds_are_sold()
    {
        const int clover = 2040;
        const int newBeds = 2035;
        using var game = TestGame.Start(options => (options.Island, options.Level) = ("Base", OpenIsland.HighLevel));
        var goods = game.Get<GoodsInReach>();
        // With the whole story told and a high level, clover is in reach. This first check proves
        // that the quest removed next is what makes the difference.
        Assert.True(goods.Contains(clover));
        ((ISet<int>)game.Get<StoryQuestManager>().GetFinishedQuestsIds()).Remove(newBeds); // the island begins with the whole story told
        // Wheat must stay in reach, so that losing one quest does not simply empty the list.
        Assert.Equal((false, true), (goods.Contains(clover), goods.Contains(Wheat)));
    }

    [Theory]
    [InlineData(0.3f)]
    [InlineData(0.02f)] // a field in two reports of the finger
    public void A_sweep_harvests_every_bed_however_fast_it_is(float secondsForEach)
    {
        using var game = new FarmGame();
        var (wheat, experience) = (game.Whole.Count(Wheat), game.Experience);
        game.Open(2);
        // At 0.02 seconds for each bed the finger crosses all four in 0.08 seconds, so beds that
        // lie between two of its reports must be harvested too.
        game.Sweep("FarmPopupCollectArea", AllBeds, secondsForEach);
        Assert.Equal(Enumerable.Repeat(FarmState.Empty, 4), game.States);
        // Each ripe bed gives one wheat and one experience, so four beds add 4 to both.
        Assert.Equal((wheat + 4, experience + 4), (game.Whole.Count(Wheat), game.Experience));
        Assert.True(game.Whole.IsShown("Crop_40")); // it can be sown anew at once
        Assert.Empty(game.Whole.Errors);
    }

    [Theory]
    [InlineData(FarmState.Complete, true)]
    [InlineData(FarmState.Producing, false)] // there is nothing to do, so they are the ones who are meant
    public void Nobody_who_stands_before_a_ripe_bed_takes_its_click(FarmState state, bool opens)
    {
        using var game = new FarmGame();
        // The beds start ripe, so a growing one has to be made: harvest all, sow only bed 2, then
        // leave and wait until the window has gone.
        if (state == FarmState.Producing)
        {
            game.Open(2);
            game.Sweep("FarmPopupCollectArea", AllBeds);
            game.Sweep("Crop_80", [2]);
            game.Whole.Press(Key.Escape);
            game.Whole.RunUntil(() => !game.Whole.IsShown("FarmPopup"));
            game.Whole.Seconds(1);
        }

        Assert.Equal(state, game.StateOf(2));
        var tobo = game.Get<ICharacterManager>().GetCharacterController("Tobo")!;
        // Without this the character could walk on and no longer stand before the bed when the
        // finger comes down.
        tobo.MoveController.StopMoveSequence();
        var place = game.Whole.PlaceOnMap(Bed(2));
        // Adding the difference puts the character on the ground point that is seen 40 below the
        // bed on the screen, so that the click on the bed meets whoever stands before it.
        tobo.Transform.Position += game.Get<ICameraController>().GetCamera().OnGround(place - new Vector2(0, 40)) - tobo.Transform.Position;
        game.Whole.Frames(2);
        game.Whole.Loop.Finger.Tap(place);
        game.Whole.Seconds(1);
        // A ripe bed wins the click and opens its window. Over a growing bed the click is left to
        // the character, and the window stays closed.
        Assert.Equal(opens, game.Whole.IsShown("FarmPopup"));
        Assert.Empty(game.Whole.Errors);
    }

    /// <summary>
    /// On the map no column of cells knows how far the next one is, since nothing but the player's beds lies across both.
    /// </summary>
    [Fact]
    public void Wheat_is_never_drawn_over_who_stands_before_it()
    {
        // Runs on the definitions of the island before the game starts, so the sorting is built
        // from these orders.
        using var game = new FarmGame(island =>
        {
            var order = island.Definitions.MapCellItemSortDataList;
            order.Clear();
            // Neighbouring diagonals are torn apart by 300: a cell with x + y = 90 gets -900, one
            // with 91 gets -910 - 300 = -1210, and one with 92 gets -920. The order thus no longer
            // falls evenly with the distance, and a person's order can't simply be taken from the
            // cell.
            foreach (var cell in island.Definitions.MapRect)
                order.Add(new(cell, (-10 * (cell.X + cell.Y)) - ((cell.X + cell.Y) % 2 * 300)));
        });
        foreach (var bed in AllBeds.Select(game.ItemOf))
        {
            var cells = bed.Definition.Rect;
            // These are the cells along the two near sides of a bed of 2 by 2. For a bed at (10,
            // 80) they are (10, 79), (11, 79), (9, 80) and (9, 81).
            foreach (var cell in (Vector2I[])[new(cells.X, cells.Y - 1), new(cells.X + 1, cells.Y - 1), new(cells.X - 1, cells.Y),
                new(cells.X - 1, cells.Y + 1)])
            {
                Assert.True(game.Get<MapSortingManager>().TryGetValueOfPerson(cell, out var order));
                // A higher order is drawn later, so a person must lie above the highest plant of
                // the bed and not just above some of them.
                Assert.True(order > bed.Renderers.Max(plant => plant.Order), $"{cell} lies behind the bed at {cells.Position}");
            }
        }
    }

    [Fact]
    public void The_basket_stays_in_reach_until_every_ripe_bed_is_harvested()
    {
        using var game = new FarmGame();
        game.Open(0);
        // A sweep takes only the beds it passes, so three ripe ones are left and the basket may
        // not give way to the seeds yet.
        game.Sweep("FarmPopupCollectArea", [0]);
        Assert.Equal((true, false), (game.Whole.IsShown("FarmPopupCollectArea"), game.Whole.IsShown("Crop_80")));
        game.Sweep("FarmPopupCollectArea", [1, 2, 3]);
        Assert.Equal((false, true), (game.Whole.IsShown("FarmPopupCollectArea"), game.Whole.IsShown("Crop_80")));
        Assert.All(game.States, state => Assert.Equal(FarmState.Empty, state));
    }

    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public void A_click_on_the_tips_of_the_wheat_is_for_its_own_bed(int bed)
    {
        using var game = new FarmGame();
        // The root holds the plants of this one bed, so the place to click is taken from what is
        // really drawn there.
        var wheat = game.ItemOf(bed).Behavivours.OfType<FarmItemBehaviour>().Single().GetFarmItemRoot(FarmGame.Wheat)!;
        var plants = new List<SpriteRenderer>();
        wheat.Object.GetAll(plants, below: true);
        // Hidden plants and shadows are left out, since neither shows the player a tip to click
        // on.
        var highest = plants.Where(plant => plant.Object.ActiveInHierarchy && plant.SortingLayer != MapLayers.Shadow)
            .MaxBy(plant => plant.Bounds.Max.Y)!.Bounds;
        // From the centre, 0.3 of the height further up is 0.8 of the whole plant: near the tip,
        // but still on it.
        game.Whole.Loop.Finger.Tap(Camera.Main!.WorldToScreen(highest.Center + new Vector3(0, highest.Size.Y * 0.3f, 0)));
        // It stops as soon as one bed is empty. Any later the harvest would have spread, and the
        // first bed could not be told from the rest.
        game.Whole.RunUntil(() => game.States.Contains(FarmState.Empty));
        Assert.Equal([bed], Enumerable.Range(0, 4).Where(each => game.StateOf(each) == FarmState.Empty)); // the others follow
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)] // there was no room for some of it, or the game has opened the window
    public void One_click_harvests_the_field_and_one_sows_it(bool isOnBed)
    {
        using var game = new FarmGame();
        if (!isOnBed) game.Open(0);
        // The place is noted once, before the first tap. The later taps land there again, whatever
        // hangs there by then.
        var place = isOnBed ? game.Whole.PlaceOnMap(FarmGame.Bed(0)) : game.Whole.PlaceOf("FarmPopupCollectArea");
        for (var i = 0; i < 5; i++) // out of habit
        {
            game.Whole.Loop.Finger.Tap(place);
            game.Whole.Seconds(0.1f);
        }

        game.Whole.Seconds(0.5f);
        // Of the five taps one harvests, and the others may not sow anything, though the seeds
        // have appeared in the meantime.
        Assert.All(game.States, state => Assert.Equal(FarmState.Empty, state));
        Assert.True(game.Whole.IsShown("Crop_100"));
        foreach (var crop in Scenes.All<FarmRecipeSelectItem>()) // a 0 would look as if there were no seeds
        {
            // A crop in stock shows its number and the store sign. With none held, the text is
            // empty and the sign is off.
            var held = game.Whole.Count(crop.ItemType);
            Assert.Equal((held == 0 ? "" : $"{held}", held > 0), (crop.AmountText.Text, crop.StoreSign.Object.ActiveSelf));
        }

        var coins = game.Coins;
        game.Whole.Tap("Crop_100");
        Assert.Equal(1, game.States.Count(state => state == FarmState.Producing)); // the others follow, as under a sweep
        game.Whole.Seconds(1);
        Assert.All(game.States, state => Assert.Equal(FarmState.Producing, state));
        // Four beds at 2 coins each make 8, and with no empty bed left the window has closed by
        // itself.
        Assert.Equal((coins - 8, false), (game.Coins, game.Whole.IsShown("FarmPopup")));
        Assert.Empty(game.Whole.Errors);
    }

    /// <summary>The beds of the first window are still being harvested.</summary>
    [Fact]
    public void Who_goes_on_to_another_ripe_bed_finds_the_seeds_there()
    {
        using var game = new FarmGame();
        var windows = game.Get<PopupManager>();
        foreach (var bed in (int[])[2, 1])
        {
            // In the first round there is no window to hide; in the second, that of bed 2 goes two
            // frames after its click.
            if (windows.GetActivePopup<FarmPopup>() is { } last) windows.Hide(last);
            game.Whole.Frames(1);
            // Bed 1 must not have been reached by the first harvest yet, or the second window
            // would open on an empty bed.
            Assert.Equal(FarmState.Complete, game.StateOf(bed));
            windows.Show(new FarmPopupData(game.ItemOf(bed)) { IsClicked = true });
            game.Whole.Frames(2);
        }

        game.Whole.Seconds(2);
        Assert.Equal(Enumerable.Repeat(FarmState.Empty, 4), game.States);
        // The seeds have to hang in the second window, and at full alpha, so nothing of the first
        // harvest may close or fade it.
        Assert.Equal((true, 1), (game.Whole.IsShown("Crop_80"), windows.GetActivePopup<FarmPopup>()!.ContentCanvas.Alpha));
    }

    [Fact]
    public void A_mouse_that_rests_on_seeds_hears_their_price()
    {
        using var game = new FarmGame();
        game.Whole.Tap(FarmGame.Bed(0));
        game.Whole.Seconds(1);
        var slip = game.Get<PopupManager>().GetActivePopup<FarmPopup>()!.RecipeSelectArea.InfoArea;
        var chosen = slip.Name.Text;
        var carrots = Scenes.All<FarmRecipeSelectItem>().Single(crop => crop.ItemType == Carrot);
        // The mouse events are called on the seed itself, so no pointer has to be moved there.
        carrots.OnMouseRest();
        Assert.Equal(game.Get<LocalizationManager>().GetLocalizedString(
            game.Get<ResourceItemManager>().GetResourceItemInfo(Carrot).TranslationKey), slip.Name.Text);
        carrots.OnMouseLeave();
        // The slip returns to the crop that was chosen before, and the beds are still empty:
        // resting neither chooses nor sows.
        Assert.Equal(chosen, slip.Name.Text);
        Assert.All(game.States, state => Assert.Equal(FarmState.Empty, state));
    }

    [Theory]
    [InlineData(8, true, 4)] // they go on to something else: that is no reason to leave half of the field
    [InlineData(5, false, 2)]
    [InlineData(5, true, 2)]
    public void One_click_sows_as_many_beds_as_can_be_paid(int coins, bool leaves, int sown)
    {
        using var game = new FarmGame();
        game.Open(0);
        game.Sweep("FarmPopupCollectArea", AllBeds);
        game.Give(ExchangeType.Score, ScoreType.Coin, coins);
        game.Whole.Tap("Crop_100");
        if (leaves) game.Whole.Press(Key.Escape);
        game.Whole.Seconds(1);
        // The coins set the limit: 5 coins pay for 2 beds and leave 1, while 8 pay for all 4.
        // Pressing Escape right after the tap changes neither result.
        Assert.Equal((sown, coins - (2 * sown)), (game.States.Count(state => state == FarmState.Producing), game.Coins));
        // The tooltip tells that the coins ran out, so it is expected only for 5 coins without
        // Escape. Whoever left is not bothered with it.
        Assert.Equal((false, sown < 4 && !leaves), (game.Whole.IsShown("FarmPopup"), game.Get<TooltipComponent>().IsShowing));
        Assert.Empty(game.Whole.Errors);
    }

    /// <summary>People go out of sight while a bed is open, and a tree is only in the way.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Nothing_that_stands_before_a_bed_takes_its_click_or_its_harvest(bool isPerson)
    {
        using var game = new FarmGame(isPerson ? null : island => island.With(MapItemType.Tree, "Pine", 9, 78));
        // The bed with the smallest sum of x and y lies nearest to the viewer.
        var front = AllBeds.MinBy(bed => game.ItemOf(bed).Definition.Rect.X + game.ItemOf(bed).Definition.Rect.Y);
        var cells = game.ItemOf(front).Definition.Rect;
        // Half a cell inwards is the middle of the nearest cell of that bed, where something
        // standing before it covers it most easily.
        var place = Camera.Main!.WorldToScreen(new Vector3(cells.X + 0.5f, 0, cells.Y + 0.5f));
        // The window is opened from another bed, so the covered one is reached only by the finger
        // that carries the basket.
        game.Open(AllBeds.First(bed => bed != front));
        if (isPerson)
        {
            var tobo = game.Get<ICharacterManager>().GetCharacterController("Tobo")!;
            tobo.MoveController.StopMoveSequence();
            tobo.Transform.Position += Camera.Main!.OnGround(place - new Vector2(0, 40)) - tobo.Transform.Position;
            game.Whole.Frames(2);
        }

        game.Whole.Sweep("FarmPopupCollectArea", [place]);
        Assert.Equal(FarmState.Empty, game.StateOf(front));
        game.Whole.Seconds(1);
        // Only beds that are still ripe are swept. Once none is left, the basket makes way for the
        // seeds.
        game.Sweep("FarmPopupCollectArea", [.. AllBeds.Where(bed => game.StateOf(bed) == FarmState.Complete)]);
        game.Whole.Loop.Finger.Tap(place);
        game.Whole.Seconds(1);
        // A tap on the covered, empty bed must neither sow it nor reach what stands before it and
        // so close the seeds.
        Assert.Equal((FarmState.Empty, true), (game.StateOf(front), game.Whole.IsShown("Crop_80")));
        Assert.Empty(game.Whole.Errors);
    }

    [Fact]
    public void Clicks_on_beds_and_soil_neither_sow_nor_close_the_seeds()
    {
        using var game = new FarmGame();
        game.Open(0);
        game.Sweep("FarmPopupCollectArea", AllBeds);
        Click(new(11, 77.5f)); // there may be a bed some day
        Vector2[] corners = [new(0.15f, 0.15f), new(1.85f, 0.15f), new(0.15f, 1.85f), new(1.85f, 1.85f)];
        // In the order of AllBeds, bed 3 is third and gets the corner (0.15, 1.85), and bed 2 is
        // last and gets (1.85, 1.85).
        foreach (var (bed, corner) in AllBeds.Zip(corners)) Click(game.ItemOf(bed).Definition.Rect.Position.ToVector2() + corner);

        // Taps a point given in cells and checks after each tap, so that a failure shows at the
        // click that caused it.
        void Click(Vector2 cell)
        {
            game.Whole.Loop.Finger.Tap(Camera.Main!.WorldToScreen(new Vector3(cell.X, 0, cell.Y)));
            game.Whole.Seconds(0.6f);
            Assert.True(game.Whole.IsShown("Crop_80"));
            Assert.All(game.States, state => Assert.Equal(FarmState.Empty, state));
        }
    }

    [Fact]
    public void Clicks_reach_the_furthest_bed_of_the_largest_field()
    {
        using var game = new FarmGame(AddFourBeds);
        // Taken from the map, as the added beds have no place among the four numbers of AllBeds.
        var beds = game.Get<MapLoadManager>().GetActiveMap()!.MapItemsController.GetAllMapItems()
            .Where(item => item.Definition.ItemType == MapItemType.FarmBuilding).Select(item => item.Definition).ToList();
        foreach (var bed in beds)
        {
            // Every bed is given ripe wheat by hand, so that one tap on the basket has eight beds
            // to cross.
            game.Farms.CheckInitial(bed);
            var model = game.Farms.GetFarmModel(bed);
            (model.State, model.ResourceItemType) = (FarmState.Complete, Wheat);
        }

        game.Open(0);
        game.Whole.Tap("FarmPopupCollectArea");
        // The harvest passes from bed to bed, so the wait must be long enough for the furthest of
        // the eight.
        game.Whole.Seconds(2);
        Assert.All(beds, bed => Assert.Equal(FarmState.Empty, game.Farms.GetFarmModel(bed).State));
        game.Whole.Tap("Crop_80"); // the first one is chosen already
        game.Whole.Seconds(2);
        Assert.All(beds, bed => Assert.Equal(FarmState.Producing, game.Farms.GetFarmModel(bed).State));
        Assert.Empty(game.Whole.Errors);
    }

    [Theory]
    [InlineData(13, 82)]
    [InlineData(20, 88)] // the beds lie at the foot of the screen
    [InlineData(20, 88, 1024, 768)]
    [InlineData(16, 85)]
    [InlineData(5, 75)]
    [InlineData(18, 74)]
    [InlineData(6, 88)]
    public void The_view_stays_whatever_is_done_with_a_bed_and_nothing_is_cut_or_covered(int x, int y, int width = 1280, int height = 720)
    {
        using var game = new FarmGame();
        // The window gets its size before the camera is placed, so the view is noted for the
        // screen that the test is about.
        game.Whole.Loop.Window.Resize(new(width, height));
        var camera = game.Get<ICameraController>();
        camera.SetPositionAndZoom(new(x, y), 0.3f);
        game.Whole.Seconds(1);
        // Noted after a second of rest, so that any movement found at the end comes from opening,
        // harvesting or sowing.
        var view = camera.NoteView();
        // Three beds are opened in turn, 0, 1 and 3, and the basket is checked at each, since its
        // place may depend on the bed.
        foreach (var bed in AllBeds.SkipLast(1))
        {
            game.Open(bed);
            AssertWhole(game.Get<PopupManager>().GetActivePopup<FarmPopup>()!.CollectArea.Place);
            AssertSeen(game);
        }

        game.Sweep("FarmPopupCollectArea", AllBeds); // now the seeds hang there
        AssertWhole(game.Get<PopupManager>().GetActivePopup<FarmPopup>()!.RecipeSelectArea);
        AssertSeen(game);
        game.Sweep("Crop_80", AllBeds);
        Assert.All(game.States, state => Assert.Equal(FarmState.Producing, state));
        // Nothing in between may have moved or zoomed the camera, not even to make room for a
        // window at the edge.
        Assert.Equal(view, camera.NoteView());
    }

    [Fact]
    public void Seeds_hang_beside_the_field()
    {
        using var game = new FarmGame(AddFourBeds);
        game.Open(0);
        game.Sweep("FarmPopupCollectArea", AllBeds);
        game.Open(1);
        var seeds = game.Get<PopupManager>().GetActivePopup<FarmPopup>()!.RecipeSelectArea.SelectItems;
        var beds = game.Get<MapLoadManager>().GetActiveMap()!.MapItemsController.GetAllMapItems()
            .Where(item => item.Definition.ItemType == MapItemType.FarmBuilding)
            .Select(bed => Camera.Main!.WorldToScreen(bed.GetRectCenterWorldPosition())).ToList();
        // Four beds of the field and four added ones. If none were found, the check below would
        // pass without comparing anything.
        Assert.Equal(8, beds.Count);
        // Only the centre of each bed must stay free of seeds; their rectangles may still touch
        // its edge.
        Assert.All(seeds, seed => Assert.DoesNotContain(beds, bed => UIUtils.GetWorldRect(seed.Rect()).Contains(bed)));
    }

    [Fact]
    public void After_the_harvest_the_first_tap_on_a_button_counts()
    {
        using var game = new FarmGame();
        // The place of the button is read before the farm window opens, and the tap goes there
        // directly.
        var button = game.Whole.PlaceOf(nameof(SettingsArea));
        game.Open(2);
        game.Sweep("FarmPopupCollectArea", AllBeds);
        game.Whole.Loop.Finger.Tap(button);
        game.Whole.Seconds(1);
        // A single tap has to do both: close the farm window and press the button beneath.
        Assert.Equal((true, false), (game.Whole.IsShown("SettingsPopup"), game.Whole.IsShown("FarmPopup")));
    }

    [Fact]
    public void A_new_level_waits_until_the_player_has_left_the_field()
    {
        using var game = new FarmGame();
        game.Open(2);
        game.Sweep("FarmPopupCollectArea", AllBeds);
        // Gives just the experience that the present level asks for, so the next level is due
        // while the window is still open.
        game.Give(ExchangeType.Score, ScoreType.Experience, game.Get<ExperienceManager>()
            .GetExperienceTargetForLevel(game.Get<LevelManager>().GetLevel()));
        game.Whole.Seconds(5);
        game.Open(1); // from one bed to the next
        // After five seconds and a change of bed the seeds still hang there, so the new level has
        // not pushed in between.
        Assert.True(game.Whole.IsShown("Crop_80"));
        game.Whole.Press(Key.Escape);
        // Only after the field is left may the window of the new level come.
        game.Whole.RunUntil(() => game.Whole.IsShown("LevelUpPopup"));
        Assert.Empty(game.Whole.Errors);
    }

    [Fact]
    public void What_was_sown_ripens_while_the_game_is_closed_and_is_paid_once()
    {
        using var game = new FarmGame();
        game.Open(2);
        game.Sweep("FarmPopupCollectArea", AllBeds);
        // Noted after the harvest, so the wheat of the four beds is already counted and may not
        // change again.
        var (coins, wheat) = (game.Coins, game.Whole.Count(Wheat));
        game.Open(1);
        game.Sweep("Crop_100", [2, 0]);
        // The states stand in the order of the beds, so 0 and 2 grow, although 2 was sown first.
        // Two beds at 2 coins cost 4.
        Assert.Equal([FarmState.Producing, FarmState.Empty, FarmState.Producing, FarmState.Empty], game.States);
        Assert.Equal(coins - 4, game.Coins);

        game.Whole.CloseFor(3600);
        game.LookAtBeds();
        Assert.Equal([FarmState.Complete, FarmState.Empty, FarmState.Complete, FarmState.Empty], game.States);
        var before = game.Experience;
        game.Open(2);
        game.Sweep("FarmPopupCollectArea", [2]);
        var after = game.Experience;
        Assert.True(after > before);
        // One carrot from one bed, and no more wheat than before: the earlier harvest is not paid
        // out again after the return.
        Assert.Equal((1, wheat), (game.Whole.Count(Carrot), game.Whole.Count(Wheat)));

        // Killed before or after the save: crop, experience and bed always tell the same.
        game.Whole.Kill();
        game.LookAtBeds();
        // Two results are allowed after the kill. Either the harvest was saved, with an empty bed,
        // 1 carrot and the new experience, or it was not, with a ripe bed, no carrot and the old
        // experience. A mixture would mean that a crop was lost or paid twice.
        Assert.Equal(game.StateOf(2) == FarmState.Empty ? (1, after) : (0, before), (game.Whole.Count(Carrot), game.Experience));
        Assert.Empty(game.Whole.Errors);
    }

    [Fact]
    public void A_crop_that_is_no_longer_sown_leaves_an_empty_bed()
    {
        using var game = new FarmGame();
        var bed = game.ItemOf(0);
        // The drawn crop is fetched while its recipe still exists, so that it can be checked after
        // the recipe has gone.
        var crop = bed.GetMapItemBehaviour<FarmItemBehaviour>()!.GetFarmItemRoot(Wheat)!.Object;
        Assert.True(crop.ActiveSelf);
        game.Get<IBuildingInfoManager>().GetFarmBuildingInfo("Farmbed").Recipes.RemoveAll(recipe => recipe.Product == Wheat);
        game.Farms.ClaimCompletedFarm(bed.Definition);
        // Claiming must also switch off the drawn wheat, although no recipe names it any more;
        // otherwise an empty bed would still show a crop.
        Assert.Equal((FarmState.Empty, false), (game.StateOf(0), crop.ActiveSelf));
    }

    [Fact]
    public void Who_was_sent_for_a_crop_finds_it_chosen()
    {
        using var game = new FarmGame();
        game.Open(2);
        game.Sweep("FarmPopupCollectArea", AllBeds);
        game.Open(1);
        game.Sweep("Crop_80", [1]);
        game.Get<IGuideManager>().SetPreSelectResourceItem(Carrot);
        // Only bed 1 is sown, so the first empty bed is 0.
        game.Open(Array.IndexOf(game.States, FarmState.Empty));
        var chosen = game.Get<PopupManager>().GetActivePopup<FarmPopup>()!.RecipeSelectArea.GetSelectedItem();
        Assert.Equal(Carrot, ((FarmRecipeSelectItem)chosen!).Recipe.Product);
        // The wish counts for one visit: opening the window takes it and leaves -1.
        Assert.Equal(-1, game.Get<IGuideManager>().GetPreSelectResourceItem());
    }

    [Fact]
    public void What_is_written_about_seeds_never_lies_over_the_beds()
    {
        using var game = new FarmGame();
        game.Open(0);
        var seeds = game.Get<PopupManager>().GetActivePopup<FarmPopup>()!.RecipeSelectArea;
        game.Whole.Tap("FarmPopupCollectArea");
        game.Whole.RunUntil(() => seeds.Object.ActiveInHierarchy);
        // The frames are advanced in the loop's own step, so the first check sees the seeds in the
        // frame in which they appear.
        for (var frame = 0; frame < 5; frame++, game.Whole.Frames(1))
        {
            var slip = seeds.InfoArea.Root.RectTransform; // its place is seen from the middle of the field
            // With a height of 60 the slip must be more than 30 above or below the middle, or it
            // would cover it.
            Assert.True(MathF.Abs(slip.AnchoredPosition.Y) > slip.Rect.Height / 2, $"{slip.AnchoredPosition} in frame {frame}");
        }
    }

    [Fact]
    public void Seeds_stay_in_reach_until_every_bed_is_sown()
    {
        using var game = new FarmGame();
        game.Open(0);
        game.Sweep("FarmPopupCollectArea", AllBeds);
        game.Sweep("Crop_80", [0, 1]);
        // Two beds are still empty after the first sweep, so the seeds must stay for a second one.
        Assert.True(game.Whole.IsShown("Crop_80"));
        game.Sweep("Crop_80", [3, 2]);
        Assert.False(game.Whole.IsShown("FarmPopup"));
        Assert.All(game.States, state => Assert.Equal(FarmState.Producing, state));
    }

    [Fact]
    public void Seeds_end_with_the_coins()
    {
        using var game = new FarmGame();
        game.Open(2);
        game.Sweep("FarmPopupCollectArea", AllBeds);
        // Replaces the balance instead of adding to it. The first bed costs 2, and the 1 coin left
        // can't pay for another.
        game.Give(ExchangeType.Score, ScoreType.Coin, 3);
        game.Open(1);
        game.Sweep("Crop_100", AllBeds);
        Assert.Equal((1, 1), (game.States.Count(state => state == FarmState.Producing), game.Coins));
        Assert.Empty(game.Whole.Errors);
    }

    [Fact]
    public void A_sweep_just_ends_with_the_last_compost()
    {
        using var game = new FarmGame();
        game.Open(2);
        game.Sweep("FarmPopupCollectArea", AllBeds);
        game.Open(1);
        game.Sweep("Crop_40", AllBeds);
        // The compost comes only after the sowing, so both pieces are there for four growing beds.
        game.Give(ExchangeType.ResourceItem, Compost, 2);
        game.Open(1);
        game.Whole.Tap("FarmPopupProducingArea"); // a click is for the bed that is open
        game.Whole.Seconds(0.5f);
        // Unlike a click on basket or seeds, this one does not spread: one bed is ripe, one
        // compost is used, and the window closes.
        Assert.Equal((FarmState.Complete, 1, false), (game.StateOf(1), game.Whole.Count(Compost), game.Whole.IsShown("FarmPopup")));
        // Bed 1 is emptied so that the next count of ripe beds starts from none.
        game.Farms.ClaimCompletedFarm(game.ItemOf(1).Definition);
        game.Open(0);
        // Twelve passes over the beds with a single compost: one bed ripens, and the rest of the
        // sweep does nothing, not even open the bank.
        game.Sweep("FarmPopupProducingArea", [.. AllBeds, .. AllBeds, .. AllBeds]);
        Assert.Equal((1, 0), (game.States.Count(state => state == FarmState.Complete), game.Whole.Count(Compost)));
        Assert.False(game.Whole.IsShown("BankPopup"));
        Assert.Empty(game.Whole.Errors);
    }

    [Fact]
    public void A_crop_waits_for_its_quest()
    {
        using var game = new FarmGame();
        var finished = (ISet<int>)game.Get<IStoryQuestManager>().GetFinishedQuestsIds();
        var quest = game.Get<IBuildingInfoManager>()
            .GetFarmBuildingInfo("Farmbed").Recipes.Single(recipe => recipe.Product == Carrot).RequiredQuestIds[0];
        // The set is the one the game itself reads, so the change counts at once and without a
        // restart.
        finished.Remove(quest);
        game.Open(2);
        game.Sweep("FarmPopupCollectArea", AllBeds);
        game.Open(1);
        game.Sweep("Crop_100", AllBeds);
        Assert.Equal(Enumerable.Repeat(FarmState.Empty, 4), game.States);
        // The window is closed before the quest is put back, so the seeds are shown anew with the
        // crop allowed.
        game.Whole.Press(Key.Escape);
        game.Whole.Seconds(1);

        finished.Add(quest);
        game.Open(1);
        game.Sweep("Crop_100", [0]);
        Assert.Equal(FarmState.Producing, game.StateOf(0));
        Assert.Empty(game.Whole.Errors);
    }

    [Fact]
    public void Gems_and_compost_hurry_only_what_grows()
    {
        using var game = new FarmGame();
        var bed = game.ItemOf(0).Definition;
        Assert.False(game.Farms.CompleteWithGem(bed)); // ripe
        game.Farms.ClaimCompletedFarm(bed);
        // The second claim meets an empty bed and must give nothing.
        game.Farms.ClaimCompletedFarm(bed);
        Assert.False(game.Farms.CompleteWithGem(bed)); // empty
        // One harvest gives 1 wheat, so a second payment would make it 22 instead of 21. The 30
        // gems show that neither refused call was paid for.
        Assert.Equal((21, 30), (game.Whole.Count(Wheat), game.Gems));

        var carrots = game.Get<IBuildingInfoManager>().GetFarmBuildingInfo("Farmbed").Recipes.Single(recipe => recipe.Product == Carrot);
        game.Farms.StartFarm(bed, carrots);
        Assert.False(game.Farms.UseFertilizer(bed)); // none left
        game.Give(ExchangeType.ResourceItem, Compost, 1);
        Assert.True(game.Farms.UseFertilizer(bed));
        Assert.Equal((FarmState.Complete, 0), (game.StateOf(0), game.Whole.Count(Compost)));

        game.Farms.ClaimCompletedFarm(bed);
        game.Farms.StartFarm(bed, carrots);
        // The price is read while the crop still grows, since afterwards no time remains to be
        // paid for.
        var price = game.Farms.GetCompleteWithGemAmount(bed);
        Assert.True(price > 0 && game.Farms.CompleteWithGem(bed));
        Assert.Equal((FarmState.Complete, 30 - price, 0f), (game.StateOf(0), game.Gems, game.Farms.GetRemainingTime(bed)));
    }

    [Fact]
    public void Whoever_looks_away_is_called_back_only_for_what_still_grows()
    {
        using var game = new FarmGame();
        var bed = game.ItemOf(0).Definition;
        game.Farms.ClaimCompletedFarm(bed);
        game.Farms.StartFarm(bed, game.Get<IBuildingInfoManager>()
            .GetFarmBuildingInfo("Farmbed").Recipes.Single(recipe => recipe.Product == Carrot));
        game.Whole.Seconds(2);
        Assert.True(IsCalledBack());

        game.Give(ExchangeType.ResourceItem, Compost, 1);
        Assert.True(game.Farms.UseFertilizer(bed));
        Assert.False(IsCalledBack());

        // Looks away for one frame, notes whether the reminder for a finished crop is planned, and
        // looks back, so that the next call can take the focus away again.
        bool IsCalledBack()
        {
            var window = game.Whole.Loop.Window;
            window.Report(new PlatformEvent.Focused(false));
            game.Whole.Frames(1);
            var title = game.Get<LocalizationManager>().GetLocalizedString("localnotification.ingame.farmcompleted.title");
            // The reminder is known by its translated title, so others that may be planned do not
            // count.
            var isPlanned = window.PlannedReminders.Any(reminder => reminder.Title == title);
            window.Report(new PlatformEvent.Focused(true));
            game.Whole.Frames(1);
            return isPlanned;
        }
    }

    /// <summary>Whatever is switched is drawn anew, on each bed of the island.</summary>
    [Fact]
    public void A_crop_stands_still_while_it_grows()
    {
        using var game = new FarmGame();
        var bed = game.ItemOf(0);
        game.Farms.ClaimCompletedFarm(bed.Definition);
        game.Farms.StartFarm(bed.Definition, game.Get<IBuildingInfoManager>()
            .GetFarmBuildingInfo("Farmbed").Recipes.Single(recipe => recipe.Product == Carrot));
        // The counter is added only after the sowing, so switching the crop on at the start is not
        // held against it.
        var crop = bed.GetMapItemBehaviour<FarmItemBehaviour>()!.GetFarmItemRoot(Carrot)!.Object.Add<Switches>();
        game.Whole.Seconds(3);
        // The one call comes from adding the counter. Any switching off and on in the three
        // seconds of growth would raise it.
        Assert.Equal(1, crop.Count);
    }

    /// <summary>
    /// Counts how often the object it sits on is switched on.
    /// </summary>
    private sealed class Switches : Component
    {
        public int Count { get; private set; }

        protected override void OnEnable() => Count++;
    }

    /// <summary>
    /// Enlarges the field to eight beds before the game starts: two pairs of 2 by 2 cells, side by
    /// side at x 10 and 12, at y 77 and y 83.
    /// </summary>
    private static void AddFourBeds(SmallIsland island)
    {
        foreach (var (x, y) in new[] { (10, 77), (12, 77), (10, 83), (12, 83) })
            island.With(MapItemType.FarmBuilding, "Farmbed", x, y, width: 2, height: 2);
    }

    /// <summary>No paper lies over the beds that it speaks about.</summary>
    private static void AssertSeen(FarmGame game)
    {
        // Hidden slips are left out, since they cover nothing. Their rectangles are compared with
        // screen points, so both are in the same measure.
        var slips = Scenes.All<HangingSlip>().Where(slip => slip.Object.ActiveInHierarchy).Select(slip => UIUtils.GetWorldRect(slip.Rect()))
            .ToList();
        // With no slip in sight the next check would pass without having looked at anything.
        Assert.NotEmpty(slips);
        Assert.All(AllBeds.Select(bed => Camera.Main!.WorldToScreen(game.ItemOf(bed).GetRectCenterWorldPosition())),
            bed => Assert.DoesNotContain(slips, slip => slip.Contains(bed)));
    }

    /// <summary>
    /// Checks that each drawn piece below the given content lies wholly on the screen.
    /// </summary>
    private static void AssertWhole(Component content)
    {
        var pieces = new List<Graphic>();
        // The pieces are measured one by one, because a child may reach beyond the rectangle of
        // its parent.
        content.Object.GetAll(pieces, below: true);
        Assert.NotEmpty(pieces);
        // On a screen of 1024 by 768, a piece may begin at 0 and end at 1024 or 768 exactly, but
        // no further.
        Assert.All(pieces.Select(piece => UIUtils.GetWorldRect(piece.RectTransform)), place => Assert.True(
            place.X >= 0 && place.Y >= 0 && place.XMax <= Screen.Size.X && place.YMax <= Screen.Size.Y, $"{place}"));
    }
}
