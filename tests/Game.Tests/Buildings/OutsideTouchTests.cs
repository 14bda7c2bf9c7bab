/*
 * Touches the island beside open windows and checks what becomes of the window and of the touch.
 * Many tests open the farm window and sweep over the beds to harvest them, which brings up the
 * seeds; others show a popup straight through PopupManager. A touch needs pixels, and these hold
 * good for one position of the camera, so helpers such as MoveBedUnderStorage and BringBeside move
 * the island first. Time has to pass between touches that are meant separately, because one that
 * follows at once may be taken for the rest of a double click.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Arranging;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Buildings;
using BrindleCove.Game.Buildings.Animals;
using BrindleCove.Game.Buildings.Claimables.Popup;
using BrindleCove.Game.Buildings.Farming;
using BrindleCove.Game.Buildings.Farming.Popup;
using BrindleCove.Game.Buildings.Furnaces.Popup;
using BrindleCove.Game.Buildings.Merchant.Popup;
using BrindleCove.Game.Buildings.Production.Popup;
using BrindleCove.Game.Buildings.Restoration;
using BrindleCove.Game.Buildings.Restoration.Popup;
using BrindleCove.Game.Buildings.Sail;
using BrindleCove.Game.Buildings.Sail.Popup;
using BrindleCove.Game.Company.Help.Popup;
using BrindleCove.Game.Decorations.Popup;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Economy.Levels;
using BrindleCove.Game.Economy.Storage.Popup;
using BrindleCove.Game.Hud;
using BrindleCove.Game.Hud.Areas;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Scene;

namespace BrindleCove.Game.Tests.Buildings;

/// <summary>Windows that leave the island bright, so that one may want to touch it.</summary>
public sealed class OutsideTouchTests
{
    /// <summary>
    /// A share of the screen, not pixels: 5 % in from the left, at half height. Times Screen.Size
    /// it gives 96, 540 on a screen of 1920 × 1080.
    /// </summary>
    private static readonly Vector2 Beside = new(0.05f, 0.5f);

    /// <summary>The arrow to the last page is gone by then.</summary>
    [Fact]
    public void A_double_click_on_an_arrow_leaves_the_seeds_open()
    {
        using var game = new FarmGame();
        game.Get<LevelManager>().SetLevel(20);
        game.Open(2);
        // Harvests the beds, after which the window offers the seeds and their pages.
        game.Sweep("FarmPopupCollectArea", [0, 1, 3, 2]);
        var pages = game.Get<PopupManager>().GetActivePopup<FarmPopup>()!.RecipeSelectArea.PaginationArea;
        var next = pages.NextPageButton!;
        var arrow = UIUtils.GetWorldRectCenter(next.Rect());
        // From the first page, number 0, it takes MaxPageSize - 1 taps to the last: with 3 pages,
        // 2 taps lead to page number 2. MaxPageSize is thus the count of pages, not of the things
        // on one.
        for (var page = 1; page < pages.MaxPageSize; page++) game.Whole.Loop.Finger.Tap(arrow);
        Assert.False(next.Object.ActiveSelf);
        Assert.Equal(pages.MaxPageSize - 1, pages.PageNumber);
        // Falls where the arrow was a moment ago and follows the last turn at once, so it mustn't
        // count as a touch beside the window.
        game.Whole.Loop.Finger.Tap(arrow);
        game.Whole.Seconds(1);
        Assert.True(game.Whole.IsShown("FarmPopup"));
        // A second later the same place is simply outside, and the tap closes the seeds.
        game.Whole.Loop.Finger.Tap(arrow);
        game.Whole.Seconds(1);
        Assert.False(game.Whole.IsShown("FarmPopup"));
    }

    /// <summary>It hangs over the edge of the window.</summary>
    [Fact]
    public void A_double_click_on_an_arrow_leaves_the_recipes_open()
    {
        using var game = TestGame.Start(options =>
            (options.Island, options.Level, options.Content) = ("Base", 20, content => content.LiftFog("Base")));
        game.Get<PopupManager>().Show(new ProductionPopupData(game.ItemOf(MapItemType.ProductionBuilding)));
        game.Seconds(1);
        var pages = game.Get<PopupManager>().GetActivePopup<ProductionPopup>()!.SelectArea.PaginationArea;
        var next = pages.NextPageButton!;
        var arrow = UIUtils.GetWorldRect(next.Rect());
        // A quarter of the width to the right of the centre is the middle of the arrow's right
        // half, the part beyond the window. An arrow 80 wide is tapped 20 to the right.
        var outerHalf = arrow.Center + new Vector2(arrow.Width / 4, 0);
        for (var page = 1; page < pages.MaxPageSize; page++) game.Loop.Finger.Tap(outerHalf);
        // Without this the test could pass with a single page, or with taps that miss the arrow.
        Assert.Equal((true, false), (pages.PageNumber > 0, next.Object.ActiveSelf));
        game.Loop.Finger.Tap(outerHalf);
        game.Seconds(1);
        Assert.True(game.IsShown(nameof(ProductionPopup)));
        game.Loop.Finger.Tap(outerHalf);
        game.Seconds(1);
        Assert.False(game.IsShown(nameof(ProductionPopup)));
    }

    [Fact]
    public void A_touch_beside_a_window_ends_it_and_reaches_nothing_else()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        var popups = game.Get<PopupManager>();
        game.Get<ISailManager>().HardSetStage(game.ItemOf(MapItemType.SailBuilding).Definition, 1); // there is something left to build
        PopupData[] windows =
        [
            new RestorationPopupData(game.ItemOf(MapItemType.RestorableBuilding)),
            new SailUpgradePopupData(game.ItemOf(MapItemType.SailBuilding)),
            new DecorationPopupData(game.ItemOf(MapItemType.DecorationSlot)),
        ];
        foreach (var window in windows)
        {
            popups.Show(window);
            game.Seconds(1);
            // Makes sure that the window was open, since its absence after the tap would otherwise
            // prove nothing.
            Assert.True(popups.IsOpen(window.Name));
            game.Loop.Finger.Tap(Beside * Screen.Size);
            game.Seconds(1);
            Assert.False(popups.IsOpen(window.Name));
        }
    }

    [Fact]
    public void A_click_beside_the_seeds_does_at_once_what_it_says()
    {
        const string Post = "post";
        // The post gets an Id of its own, by which PlaceOnMap finds its pixels.
        using var game = new FarmGame(island => island.With(MapItemType.FarmPost, "Main", 15, 80, post => post.Id = Post));
        game.Open(2);
        game.Sweep("FarmPopupCollectArea", [0, 1, 3, 2]);
        Assert.True(game.Whole.IsShown("Crop_80"));
        // One tap has to do two things: close the seeds and open the edit mode of the post.
        game.Whole.Loop.Finger.Tap(game.Whole.PlaceOnMap(Post));
        game.Whole.RunUntil(() => game.Whole.IsShown(nameof(FarmEditModePopup)), maxSeconds: 2);
        Assert.False(game.Whole.IsShown("FarmPopup"));
        Assert.Empty(game.Whole.Errors);
    }

    [Fact]
    public void A_click_beside_the_seeds_on_what_costs_energy_only_ends_them()
    {
        const string Trunk = "trunk";
        using var game = new FarmGame(island => island.With(MapItemType.Other, "PalmTrunk", 15, 80, trunk => trunk.Id = Trunk));
        game.Open(2);
        game.Sweep("FarmPopupCollectArea", [0, 1, 3, 2]);
        // Counted before the mouse comes near, so neither the hovering nor the tap may cost
        // anything.
        var energy = game.Whole.Count(ExchangeType.Score, ScoreType.Energy);
        PointAt(game, game.Whole.PlaceOnMap(Trunk));
        game.Whole.Seconds(1);
        game.Whole.Loop.Finger.Tap(game.Whole.PlaceOnMap(Trunk));
        // Three seconds leave time for a clearing begun by mistake to take its energy.
        game.Whole.Seconds(3);
        Assert.Equal((false, energy), (game.Whole.IsShown("FarmPopup"), game.Whole.Count(ExchangeType.Score, ScoreType.Energy)));
        Assert.Empty(game.Whole.Errors);
    }

    /// <summary>As without the seeds: the leaves hide most of it.</summary>
    [Fact]
    public void A_click_beside_the_seeds_on_a_chest_that_peeps_out_from_behind_a_tree_opens_it()
    {
        using var game = new FarmGame(island => island.With(MapItemType.Tree, "Palm", 15, 79).With(MapItemType.Chest, "Flotsam", 16, 80));
        var items = game.Get<MapLoadManager>().GetActiveMap()!.MapItemsController;
        // The chest is kept as an object, because its opening is recognised by its cell:
        // afterwards there is another item or none.
        var (palm, chest) = (items.GetMapItemAtCell(new(15, 79))!, items.GetMapItemAtCell(new(16, 80))!);
        game.Open(2);
        game.Sweep("FarmPopupCollectArea", [0, 1, 3, 2]);
        Assert.True(game.Whole.IsShown("Crop_80"));
        game.Whole.Loop.Finger.Tap(FindHidden());
        game.Whole.RunUntil(() => items.GetMapItemAtCell(new(16, 80)) != chest, maxSeconds: 3);
        Assert.Empty(game.Whole.Errors);

        // Looks for a point where the palm lies in front of the chest. It tries a grid of 20 × 20
        // over the chest's box on the screen: i = 27 is column 7 in row 1, thus 35 % and 5 % of
        // the box. The first hit must be the palm, with the chest somewhere behind it.
        Vector2 FindHidden()
        {
            var camera = game.Get<ICameraController>().GetCamera();
            var (box, hits) = (camera.PlaceOf(chest.GetActiveMapItemCollider()!.MeshCollider), new List<Hit>());
            for (var i = 0; i < 400; i++)
            {
                var place = box.Position + (box.Size * new Vector2(i % 20, i / 20) / 20);
                camera.HitAll(place, hits);
                // A hit on something that is no map item stays in the list as null, so one in
                // front of the palm rules the point out.
                var seen = hits.Select(hit => hit.Collider.Object.Get<MapItemCollider>()?.MapItem).ToList();
                if (seen.Count > 0 && seen[0] == palm && seen.Contains(chest)) return place;
            }

            // Ends the test if the two no longer overlap, for a tap on an uncovered chest would
            // say nothing about the leaves.
            throw new InvalidOperationException("The palm hides nothing of the chest");
        }
    }

    [Fact]
    public void A_click_on_a_hen_beside_the_seeds_calls_her_at_once()
    {
        using var game = new FarmGame(island => island.With(MapItemType.AnimalBuilding, "Poultry", 15, 78, width: 4, height: 4));
        var coop = MoveIn(game.Whole);
        game.Open(2);
        game.Sweep("FarmPopupCollectArea", [0, 1, 3, 2]);
        Assert.True(game.Whole.IsShown("Crop_80"));
        game.Whole.Loop.Finger.Tap(PlaceOfHen(coop));
        game.Whole.Seconds(1);
        Assert.Equal((false, true), (game.Whole.IsShown("FarmPopup"), game.Whole.IsShown("AnimalPopup")));
        Assert.Empty(game.Whole.Errors);
    }

    /// <summary>It is still there for a moment when it hands the click on.</summary>
    [Fact]
    public void A_click_on_a_hen_beside_a_large_window_calls_her_when_that_has_left()
    {
        using var game = TestGame.Start(options =>
            (options.Island, options.Level, options.Content) = ("Base", 15, content => content.LiftFog("Base")));
        game.TapTitleAway();
        var coop = MoveIn(game);
        game.Get<PopupManager>().Show(new DecorationPopupData(game.ItemOf(MapItemType.DecorationSlot)));
        game.Seconds(1);
        // Brings the hen into the strip beside the window. Her pixels change with that, so
        // PlaceOfHen is asked again for the tap.
        BringBeside(game, PlaceOfHen(coop));
        game.Loop.Finger.Tap(PlaceOfHen(coop));
        game.Seconds(2);
        Assert.Equal((false, true), (game.IsShown("DecorationPopup"), game.IsShown("AnimalPopup")));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void A_click_on_the_market_beside_a_furnace_or_a_well_opens_it()
    {
        using var trade = new TradeGame();
        // Mended first, so that a tap on the market opens its orders and not a restoration.
        trade.MendAll();
        var (game, popups) = (trade.Whole, trade.Get<PopupManager>());
        var well = game.Get<MapLoadManager>().GetActiveMap()!.MapItemsController
            .GetMapItemAtCell(trade.Building(TradeGame.Well).Rect.Position)!;
        PopupData[] windows = [new ZoomedFurnacePopupData(game.ItemOf(MapItemType.FurnaceBuilding)), new BoostClaimablePopupData(well)];
        foreach (var window in windows)
        {
            popups.Show(window);
            game.Seconds(1);
            BringBeside(game, game.PlaceOnMap(TradeGame.Market));
            game.Loop.Finger.Tap(game.PlaceOnMap(TradeGame.Market));
            game.Seconds(2);
            Assert.Equal((false, true), (popups.IsOpen(window.Name), popups.IsOpen<MerchantPopup>()));
            // Closes the merchant, so that the next round starts with no window open.
            popups.HideActivePopups();
            game.Seconds(1);
        }

        Assert.Empty(game.Errors);
    }

    /// <summary>They choose the next thing before they see a window. With feed for the hens one comes, and the view stays.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(3)]
    public void Whoever_fetches_eggs_and_then_a_chest_needs_two_clicks(int feed)
    {
        const string Chest = "chest";
        using var game = new FarmGame(island => island.With(MapItemType.AnimalBuilding, "Poultry", 16, 60, width: 4, height: 4)
            .With(MapItemType.Chest, "Flotsam", 10, 61, chest => chest.Id = Chest));
        var (whole, animals) = (game.Whole, game.Get<IAnimalBuildingManager>());
        // The cell 17, 61 lies within the house, which covers 4 × 4 cells from 16, 60.
        var house = game.Get<MapLoadManager>().GetActiveMap()!.MapItemsController.GetMapItemAtCell(new(17, 61))!;
        game.Get<IRestorationManager>().AutoCompleteRestoration("Base", house.Definition);
        // One feed goes into the batch that is finished with gems below, so exactly feed is left:
        // 0 or 3.
        game.Give(ExchangeType.ResourceItem, 160, feed + 1);
        Assert.NotNull(animals.TryPurchaseAnimal(house, game.Get<IBuildingInfoManager>().GetAnimalBuildingInfo("Poultry").Recipes[0]));
        var hen = animals.GetSlotModels(house.Definition)[0];
        // Starts a batch and finishes it at once, so that eggs lie ready. The && keeps the order:
        // there is nothing to complete until production has started.
        Assert.True(animals.StartProduction(house.Definition, hen) && animals.CompleteWithGem(house.Definition, hen));
        game.Get<ICameraController>().SetPositionAndZoom(new(15, 62), 0.4f);
        whole.Seconds(1);
        // Worked out before the eggs are fetched and used afterwards: if the window moved the
        // view, the tap would miss the chest.
        var place = whole.PlaceOnMap(Chest);
        whole.Tap("Collect_Poultry");
        whole.Seconds(1);
        // In both cases the hen has given her eggs and waits; the window comes with feed left and
        // stays away without.
        Assert.Equal((AnimalState.Waiting, feed > 0), (hen.State, whole.IsShown("AnimalPopup")));
        whole.Loop.Finger.Tap(place);
        whole.Seconds(1);
        // The empty cell shows that the chest was opened by this one tap, which with 3 feed also
        // had to close the window.
        Assert.Null(game.Get<MapLoadManager>().GetActiveMap()!.MapItemsController.GetMapItemAtCell(new(10, 61)));
        Assert.False(whole.IsShown("AnimalPopup"));
        Assert.Empty(whole.Errors);
    }

    [Fact]
    public void A_drag_beside_the_seeds_moves_the_island_and_clicks_nothing()
    {
        const string Post = "post";
        using var game = new FarmGame(island => island.With(MapItemType.FarmPost, "Main", 15, 80, post => post.Id = Post));
        game.Open(2);
        game.Sweep("FarmPopupCollectArea", [0, 1, 3, 2]);
        var from = game.Whole.PlaceOnMap(Post);
        var way = new Vector2(60, 90);
        game.Whole.Loop.Finger.Drag(from, from + way);
        game.Whole.Seconds(1);
        var moved = game.Whole.PlaceOnMap(Post) - from;
        // The island's movement along the finger's way, as a share of it: 1 is the full way, and a
        // movement of 30, 45 would give (1800 + 4050) / 11700 = 0.5.
        Assert.InRange(Vector2.Dot(moved, way) / way.LengthSquared(), 0.3f, 1.1f); // the island may end there
        Assert.True(game.Whole.IsShown("Crop_80"));
        // The sweep has emptied the beds, and the drag mustn't have sown anything in them.
        Assert.All(game.States, state => Assert.Equal(FarmState.Empty, state));

        // The finger goes away and comes back before it lifts. It ends where it began, yet it has
        // dragged, so comparing the two ends alone would wrongly make a click of it.
        var (finger, place) = (game.Whole.Loop.Finger, game.Whole.PlaceOnMap(Post));
        finger.Press(place);
        finger.MoveTo(place + way);
        finger.MoveTo(place); // they have thought better of it
        finger.Release();
        game.Whole.Seconds(1);
        Assert.True(game.Whole.IsShown("Crop_80"));
        // A proper tap still works after both drags, so nothing of them is left over.
        finger.Tap(game.Whole.PlaceOnMap(Post));
        game.Whole.RunUntil(() => game.Whole.IsShown(nameof(FarmEditModePopup)), maxSeconds: 2);
        Assert.Empty(game.Whole.Errors);
    }

    [Theory]
    [InlineData(20, true)] // at 1080 lines, with a hand that isn't quite still
    [InlineData(0, true)]
    [InlineData(0, false)]
    public void Beside_the_seeds_a_click_is_what_it_is_on_the_bare_map(float tremble, bool isClick)
    {
        const string Post = "post";
        using var game = new FarmGame(island => island.With(MapItemType.FarmPost, "Main", 15, 80, post => post.Id = Post));
        game.Open(2);
        game.Sweep("FarmPopupCollectArea", [0, 1, 3, 2]);
        // The tremble is given for 1080 lines and scaled to the screen: 20 becomes 10 at 540
        // lines. In the case without a click a second pointer comes down 100 pixels to the right,
        // and two fingers are no tap.
        var (window, place) = (game.Whole.Loop.Window, game.Whole.PlaceOnMap(Post));
        game.Whole.Loop.Finger.Press(place);
        if (isClick) game.Whole.Loop.Finger.MoveTo(place + new Vector2(0, tremble / 1080 * Screen.Size.Y));
        else window.Report(new PlatformEvent.Pointer(1, TouchPhase.Began, place + new Vector2(100, 0)));
        game.Whole.Frames(2);
        game.Whole.Loop.Finger.Release();
        // The second finger leaves last, so the first one lifts while another is still down, and
        // that mustn't count as a click either.
        if (!isClick) window.Report(new PlatformEvent.Pointer(1, TouchPhase.Ended, place + new Vector2(100, 0)));
        game.Whole.Seconds(2);
        Assert.Equal((isClick, !isClick), (game.Whole.IsShown(nameof(FarmEditModePopup)), game.Whole.IsShown("FarmPopup")));
        Assert.Empty(game.Whole.Errors);
    }

    /// <summary>The storage hangs over the upper beds, and whoever harvests one after the other wants the next one.</summary>
    [Fact]
    public void A_counter_over_the_field_takes_no_click_from_whoever_works_there()
    {
        using var game = new FarmGame();
        MoveBedUnderStorage(game);
        foreach (var bed in (int[])[0, 1])
        {
            // The mouse rests on the bed for a second, time enough for the counter to come up over
            // bed 1; the tap must harvest the bed all the same.
            PointAt(game, game.Whole.PlaceOnMap(FarmGame.Bed(bed)));
            game.Whole.Seconds(1);
            game.Whole.Loop.Finger.Tap(game.Whole.PlaceOnMap(FarmGame.Bed(bed)));
            game.Whole.Seconds(0.5f);
        }

        Assert.Equal((FarmState.Empty, FarmState.Empty), (game.StateOf(0), game.StateOf(1)));
        Assert.False(game.Whole.IsShown(nameof(InventoryPopup)));
        Assert.Empty(game.Whole.Errors);
    }

    /// <summary>Whoever has seen the counter goes to it, or at least moves on it.</summary>
    [Theory]
    [InlineData(0, false)]
    [InlineData(4, true)]
    public void A_counter_that_comes_up_under_a_resting_mouse_takes_no_click_from_the_thing_there(int wayAfterwards, bool isCounter)
    {
        using var game = new FarmGame();
        game.Whole.TapTitleAway();
        var place = MoveBedUnderStorage(game);
        // The counter has faded out completely, so the test sees it come up under the mouse and
        // not merely stay.
        Assert.Equal(0, game.Get<InventoryArea>().Quiet!.Alpha);
        PointAt(game, place);
        game.Whole.Seconds(1);
        // With 0 the same place is reported once more, which is no movement; with 4 the mouse has
        // moved on the counter, and the tap is then meant for that.
        place.X += wayAfterwards;
        PointAt(game, place);
        game.Whole.Frames(2);
        game.Whole.Loop.Finger.Tap(place);
        game.Whole.Seconds(1);
        // The two go together: either the storage opens and the crop stays Complete, or the bed is
        // harvested and the storage stays shut.
        Assert.Equal((isCounter ? FarmState.Complete : FarmState.Empty, isCounter),
            (game.StateOf(1), game.Whole.IsShown(nameof(InventoryPopup))));
        Assert.Empty(game.Whole.Errors);
    }

    [Fact]
    public void A_click_that_closes_a_window_is_no_work_on_the_field_behind_it()
    {
        using var game = new FarmGame();
        var place = MoveBedUnderStorage(game);
        game.Get<PopupManager>().Show<ZendeskSupportPopup>();
        game.Whole.Seconds(1);
        PointAt(game, place);
        // Falls on the window's outside, the counter and the bed alike, but has to spend itself on
        // closing the window.
        game.Whole.Loop.Finger.Tap(place);
        game.Whole.Seconds(1);
        Assert.False(game.Whole.IsShown(nameof(ZendeskSupportPopup)));
        // The same place with no window left. It has to open the storage and leave the crop alone,
        // so the first tap mustn't have made the player count as somebody at work on the field.
        game.Whole.Loop.Finger.Tap(place);
        game.Whole.Seconds(1);
        Assert.Equal((FarmState.Complete, true), (game.StateOf(1), game.Whole.IsShown(nameof(InventoryPopup))));
    }

    [Fact]
    public void A_button_that_a_window_has_sent_away_isnt_pressed()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.TapTitleAway();
        game.Seconds(2);
        var popups = game.Get<PopupManager>();
        // Noted while the button is still shown, since the window sends it away.
        var place = UIUtils.GetWorldRectCenter(game.Get<SettingsArea>().Button.Rect());
        popups.Show(new DecorationPopupData(game.ItemOf(MapItemType.DecorationSlot)));
        game.Seconds(1);
        Assert.False(game.Get<SettingsArea>().IsShown());
        game.Loop.Finger.Tap(place);
        game.Seconds(1);
        // No popup at all shows two things: the tap has closed the decoration window, and the
        // hidden button hasn't opened anything.
        Assert.False(popups.IsAnyPopupOpen());
    }

    /// <summary>Seeds must stay above or below their field, so they go aside.</summary>
    [Fact]
    public void What_hangs_over_the_map_makes_way_for_the_buttons()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.TapTitleAway();
        game.Seconds(2);
        // Measured from the middle of the screen, hence the shift by half its size. The way aside
        // is negative, thus to the left: for a button 100 wide it must lie between -150 and -50.
        var place = UIUtils.GetWorldRect(game.Get<SettingsArea>().Button.Rect()).MovedBy(-Screen.Size / 2);
        var way = game.Get<HudRoom>().FindWayAside(place, Screen.Size);
        Assert.InRange(way, -place.Width * 1.5f, -place.Width / 2); // towards the middle
        // Tried one pixel beyond the way found, so that edges which merely touch don't decide.
        Assert.True(game.Get<HudRoom>().IsFree(place.MovedBy(new(way - 1, 0)), Screen.Size));
    }

    /// <returns>Where both are.</returns>
    private static Vector2 MoveBedUnderStorage(FarmGame game)
    {
        var place = UIUtils.GetWorldRectCenter(game.Get<InventoryArea>().Button.Rect());
        // Shifts the picture by the way from bed 1 to the storage button, which brings both to the
        // same pixels.
        game.Get<ICameraController>().MovePicture(place - game.Whole.PlaceOnMap(FarmGame.Bed(1)), 0.1f);
        // The mouse waits in the middle of the screen for six seconds, away from the counter, so
        // that this can fade before the test goes on.
        PointAt(game, Screen.Size / 2);
        game.Whole.Seconds(6);
        // Guards what the callers rely on: if the island couldn't be moved far enough, their taps
        // would miss the bed.
        Assert.True(Vector2.Distance(place, game.Whole.PlaceOnMap(FarmGame.Bed(1))) < 20);
        return place;
    }

    /// <summary>
    /// Moves the mouse without pressing a button, so that the game can react to its being there
    /// before any tap.
    /// </summary>
    private static void PointAt(FarmGame game, Vector2 pixels) => game.Whole.Loop.Window.Report(new PlatformEvent.MouseMoved(pixels));

    /// <summary>Of an open window.</summary>
    internal static void BringBeside(TestGame game, Vector2 place)
    {
        var camera = game.Get<ICameraController>();
        // Compares the two points on the ground, since the camera moves in the world and not in
        // pixels. It has to go against the way that the place shall take: a place at 10 that shall
        // appear where 4 is now gives aside = -6, so the camera moves by +6.
        var aside = camera.GetCamera().OnGround(Beside * Screen.Size) - camera.GetCamera().OnGround(place);
        camera.CameraPositionController.SetPosition(camera.CameraPositionController.GetWorldPosition() - aside);
        // Lets the new position take effect before the caller works out pixels again.
        game.Frames(2);
    }

    /// <summary>A hen who is hungry.</summary>
    private static MapItem MoveIn(TestGame game)
    {
        var coop = game.ItemOf(MapItemType.AnimalBuilding);
        game.Get<IRestorationManager>().AutoCompleteRestoration("Base", coop.Definition);
        game.Get<InventoryManager>().SetValue(ExchangeType.Score, ScoreType.Coin, 5000);
        var hens = game.Get<IBuildingInfoManager>().GetAnimalBuildingInfo("Poultry").Recipes[0];
        // The house is mended and the coins are there before this; a refused purchase gives null
        // and ends the test at once.
        Assert.NotNull(game.Get<IAnimalBuildingManager>().TryPurchaseAnimal(coop, hens));
        // Gives the hen time to appear in her slot, as PlaceOfHen needs her collider.
        game.Seconds(3);
        return coop;
    }

    /// <summary>
    /// Goes by the camera as it stands at the call, so the result is out of date once the island
    /// has moved. Slot 0 is that of the hen bought in MoveIn; Single throws unless the house has
    /// exactly one such behaviour.
    /// </summary>
    private static Vector2 PlaceOfHen(MapItem coop) => Camera.Main!.WorldToScreen(
        coop.Behavivours.OfType<AnimalBuildingItemBehaviour>().Single().GetSlot(0)!.AnimalCollider.Transform.Position);
}
