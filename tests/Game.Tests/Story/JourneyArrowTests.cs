/*
 * Plays game sessions in simulated time to check how a player is led to a goal: by arrows on
 * buttons and items, by a signpost picture for goals out of sight, and by a chart that may have to
 * wait in the popup queue. Each test starts its own game, sets up one pointer or request, lets
 * time pass so that queued work and movement can take effect, and then looks at what is shown.
 * ShowWay prepares a signpost to an item out of sight, and StartWithHens a farm with an animal
 * house far from the view. Both reset the running guide first, so that what is seen afterwards
 * comes from the test itself.
 */
using BrindleCove.Framework.Ui.Arranging;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Buildings.Animals;
using BrindleCove.Game.Common.Hints;
using BrindleCove.Game.Common.Merge;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Economy.Storage.Popup;
using BrindleCove.Game.Expeditions;
using BrindleCove.Game.Expeditions.Chart;
using BrindleCove.Game.Expeditions.Farewell;
using BrindleCove.Game.Expeditions.Hud;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Story;
using BrindleCove.Game.Story.Guides;
using BrindleCove.MergeGame.Board;

namespace BrindleCove.Game.Tests.Story;

public sealed class JourneyArrowTests
{
    /// <summary>
    /// Both taps look for the same names, so the test passes only if a new arrow appears on the
    /// chart after the first one has opened it. The three seconds in between leave time for that.
    /// </summary>
    [Fact]
    public void An_arrow_leads_to_the_chart_and_there_to_the_island()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.TapTitleAway();
        game.Get<IGuideManager>().ResetGuide();
        game.Get<IGuideManager>().AddExpeditionGuide("GlimmerLake", indicateExpeditionArea: true);
        game.Seconds(1);
        game.TapIn("ScreenArrow", "ArrowButton");
        game.Seconds(3);
        game.TapIn("ScreenArrow", "ArrowButton");
        game.Seconds(2);
        Assert.True(game.Get<PopupManager>().IsOpen<ExpeditionInfoPopup>());
        Assert.Empty(game.Errors);
    }

    /// <summary>They have asked for the way in a window, and the next one has its turn before the chart.</summary>
    [Fact]
    public void A_chart_that_has_to_wait_still_shows_where_to_go()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.TapTitleAway();
        game.Seconds(3);
        var popups = game.Get<PopupManager>();
        popups.Show(new InventoryPopupData(ResourceItemCategory.Raw));
        game.Seconds(1);
        // This window waits behind the one that is open. Closing the open one lets the queue move
        // on, so the chart asked for next finds a window ahead of it and must wait until Escape
        // has closed that too.
        popups.Queue(new InventoryPopupData(ResourceItemCategory.Farm));
        popups.HideActivePopups();
        game.Get<ITaskHintHelper>().ShowExpedition("TreasureIsland");
        game.Seconds(2);
        Assert.True(popups.IsOpen<InventoryPopup>());
        game.Press(Key.Escape);
        game.Seconds(2);
        // Compared as a pair, so a failure tells whether the chart, the arrow on it or both are
        // missing.
        Assert.Equal((true, true), (popups.IsOpen<ExpeditionPopup>(), game.Get<GuidePictures>().UIArrow != null));
        Assert.Empty(game.Errors);
    }

    /// <summary>As when a lesson or a scene begins in the same moment.</summary>
    [Fact]
    public void A_chart_that_has_to_wait_stays_shut_once_nobody_is_led_there()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.TapTitleAway();
        game.Seconds(3);
        var popups = game.Get<PopupManager>();
        // The lock keeps the queue from opening anything, so the request for the chart is still
        // pending when the guide is reset. The reset must come before the lock is removed, or the
        // chart would be free to open while somebody is still led there.
        popups.AddQueueLock("test");
        game.Get<ITaskHintHelper>().ShowExpedition("TreasureIsland");
        game.Seconds(1);
        game.Get<IGuideManager>().ResetGuide();
        popups.RemoveQueueLock("test");
        game.Seconds(2);
        Assert.False(popups.IsAnyPopupOpen());
        Assert.Empty(game.Errors);
    }

    /// <summary>
    /// The arrow is tied to the chart's button. Tapping it opens a window, closing that window
    /// brings the arrow back, and only then is the button hidden, to see that the returned arrow
    /// still follows it.
    /// </summary>
    [Fact]
    public void An_arrow_that_comes_back_after_its_window_still_leaves_with_its_button()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.TapTitleAway();
        game.Get<IGuideManager>().ResetGuide();
        var chart = game.Get<ExpeditionArea>();
        game.Get<IStationaryGuideManager>().AddStationaryUIGuide(chart.Button, Quaternion.Identity, Vector3.Zero);
        game.Seconds(1);
        game.TapIn("ScreenArrow", "ArrowButton");
        game.Seconds(2);
        game.Get<PopupManager>().HideActivePopups();
        game.Seconds(2);
        // Single also proves that the arrow that came back does not stand beside a second one.
        var arrow = Assert.Single(Scenes.All<UIArrowComponent>());
        Assert.True(arrow.Button.Object.ActiveInHierarchy);
        chart.HideLockBin.Add("test");
        game.Seconds(1);
        Assert.False(arrow.Button.Object.ActiveInHierarchy);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void The_way_to_something_on_one_island_is_not_shown_on_the_next()
    {
        using var game = TestGame.Start(options => options.Island = "TreasureIsland");
        game.TapTitleAway();
        game.Seconds(1); // the buttons come back
        var (pictures, maps) = (game.Get<GuidePictures>(), game.Get<MapLoadManager>());
        ShowWay(game);
        game.Get<HomeArea>().Button.OnSubmit();
        game.Get<HomeArea>().Sign.SailButton.OnSubmit();
        // Waits for both, as the index tells which island is active and the flag whether the
        // journey is over.
        game.RunUntil(() => maps.GetActiveMapIndex() == "Base" && !game.Get<IExpeditionManager>().IsChangingExpedition(), maxSeconds: 30);
        Assert.Null(pictures.Signpost);
        Assert.Empty(game.Errors);
    }

    /// <summary>
    /// With true the tap hits the signpost itself and the camera goes to the goal. With false it
    /// hits the middle of the screen and the camera must not bring the goal into sight. The
    /// signpost has to be gone in both cases.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_way_that_belongs_to_no_guide_goes_once_it_was_followed_or_with_the_next_touch(bool isFollowed)
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.TapTitleAway();
        game.Seconds(1);
        var (pictures, goal, view) = (game.Get<GuidePictures>(), ShowWay(game), game.Get<CameraController>().CameraPositionController);
        // ShowWay has placed the lasting kind of signpost, so it is taken away and the passing
        // kind is placed for the same goal.
        pictures.RemoveSignpost(goal);
        pictures.PlacePassingSignpost(goal);
        game.Seconds(1);
        var place = view.GetWorldPosition();
        game.Loop.Finger.Tap(isFollowed ? UIUtils.GetWorldRect(pictures.Signpost!).Center : Screen.Size / 2);
        game.Seconds(2);
        Assert.Equal(isFollowed, game.Get<GoalView>().IsInSight(goal.GetRectCenterWorldPosition()));
        // Back where the goal was out of sight, a signpost that had only been hidden because the
        // goal came into view would show again. Without this step the null below would prove
        // little after a followed signpost.
        view.SetPosition(place);
        game.Seconds(1);
        Assert.Null(pictures.Signpost);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Nobody_is_led_to_an_animal_that_they_have_left_behind()
    {
        using var game = StartWithHens(out var house);
        var (guides, maps) = (game.Get<IGuideManager>(), game.Get<MapLoadManager>());
        guides.AddAnimalGuide(house.Definition, new AnimalSlotModel(0));
        game.Whole.Seconds(1);
        // Checked before the journey, since otherwise the last assertion would also pass if the
        // guide had never begun.
        Assert.True(guides.IsAnyGuideActive());
        game.Get<IExpeditionManager>().StartChangeExpedition("TreasureIsland");
        game.Whole.RunUntil(() => maps.GetActiveMapIndex() == "TreasureIsland", maxSeconds: 30);
        Assert.False(guides.IsAnyGuideActive());
    }

    [Fact]
    public void The_picture_at_the_edge_leads_to_an_animal_out_of_sight_and_its_arrow_stays()
    {
        using var game = StartWithHens(out var house);
        var (guides, view) = (game.Get<IGuideManager>(), game.Get<GoalView>());
        game.Whole.TapTitleAway();
        // Started inside ShowUnasked, the guide leaves the camera where it is, and the next
        // assertion relies on the house still being out of sight. Only then is there a signpost to
        // tap.
        view.ShowUnasked(() => guides.AddAnimalGuide(house.Definition, new AnimalSlotModel(0)));
        game.Whole.Seconds(1);
        Assert.False(view.IsInSight(house.GetRectCenterWorldPosition()));
        game.Whole.Loop.Finger.Tap(UIUtils.GetWorldRect(game.Get<GuidePictures>().Signpost!).Center);
        game.Whole.Seconds(2);
        Assert.Equal((true, true), (view.IsInSight(house.GetRectCenterWorldPosition()), guides.IsAnyGuideActive()));
    }

    /// <summary>
    /// Dragging and zooming count as looking around and must leave the guide running. A plain tap
    /// beside the signpost ends it, so the tap has to come last.
    /// </summary>
    [Fact]
    public void The_way_to_an_animal_stays_while_the_player_looks_for_it()
    {
        using var game = StartWithHens(out var house);
        var (guides, pictures, middle) = (game.Get<IGuideManager>(), game.Get<GuidePictures>(), Screen.Size / 2);
        game.Whole.TapTitleAway();
        game.Get<GoalView>().ShowUnasked(() => guides.AddAnimalGuide(house.Definition, new AnimalSlotModel(0)));
        game.Whole.Seconds(1);
        game.Whole.Drag(middle, middle + new Vector2(0, 120));
        game.Whole.Seconds(1);
        Assert.NotNull(pictures.Signpost);
        game.Whole.Loop.Window.Report(new PlatformEvent.Wheel(new(0, 1), middle));
        game.Whole.Seconds(1);
        Assert.True(guides.IsAnyGuideActive());

        game.Whole.Loop.Finger.Tap(middle);
        game.Whole.Seconds(1);
        Assert.Equal((false, false), (guides.IsAnyGuideActive(), pictures.IsAnyShown));
    }

    [Fact]
    public void The_arrow_over_an_animal_does_what_a_click_on_it_does()
    {
        using var game = StartWithHens(out var house);
        var (guides, pictures) = (game.Get<IGuideManager>(), game.Get<GuidePictures>());
        game.Whole.TapTitleAway();
        guides.AddAnimalGuide(house.Definition, new AnimalSlotModel(0));
        game.Whole.Seconds(1);
        // Submits the arrow's own button instead of touching the animal, and then expects what a
        // click would bring: the animal's popup, with the guide finished.
        pictures.WorldArrow!.Button.OnSubmit();
        game.Whole.RunUntil(() => game.Get<PopupManager>().IsAnyPopupOpen());
        Assert.Equal((true, false), (game.Whole.IsShown("AnimalPopup"), guides.IsAnyGuideActive()));
        Assert.Empty(game.Whole.Errors);
    }

    [Fact]
    public void The_way_to_something_on_the_island_does_not_hang_over_the_merge_table()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.TapTitleAway();
        var goal = ShowWay(game);
        var (pictures, loft) = (game.Get<GuidePictures>(), game.Get<IMergeLaunchManager>());
        loft.StartMerge();
        // IsManagerActive is asked first, so Instance is not read before there is an active
        // manager.
        game.RunUntil(() => TileMap.IsManagerActive() && TileMap.Instance.IsLoaded());
        Assert.Null(pictures.Signpost);

        pictures.PlaceSignpost(goal); // the goods that they had still to fetch have come in meanwhile
        // A signpost placed while the merge table is open must stay hidden but not be forgotten.
        // It is expected to show after the return, without another call to place it.
        game.Frames(2);
        Assert.Null(pictures.Signpost);
        Assert.False(game.Get<StoryLayers>().PathDots.Object.ActiveInHierarchy);
        loft.HideMerge(ignoreSave: false);
        game.RunUntil(() => !loft.IsAway);
        Assert.NotNull(pictures.Signpost);
        Assert.True(game.Get<StoryLayers>().PathDots.Object.ActiveInHierarchy);
        Assert.Empty(game.Errors);
    }

    /// <summary>They hang on one spot at the edge of the screen, and one bubble would have two tails.</summary>
    [Fact]
    public void What_passes_over_the_fog_makes_way_for_the_picture_that_leads_there()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.TapTitleAway();
        var (pictures, goal, view) = (game.Get<GuidePictures>(), ShowWay(game), game.Get<CameraController>());
        var place = view.GetCamera().WorldToScreen(goal.GetRectCenterWorldPosition());
        // Moves the view so that the goal lies about 0.8 screen widths and 0.4 heights from the
        // middle. The edges are 0.5 away, so it is some 0.3 widths outside to the right, but still
        // within the height of the screen.
        var middle = new Vector2(place.X, place.Y) - (Screen.Size * new Vector2(0.8f, 0.4f)); // it lies far to the right
        view.CameraPositionController.SetPosition(view.GetCamera().OnGround(middle));
        var lamp = game.Get<MapLoadManager>().GetActiveMap()!.MapItemsController.GetAllMapItems()
            .First(item => item.Definition.ItemSubType == "LampStand");
        var (pointer, other) = (pictures.PlaceWorldPointer(goal), pictures.PlaceWorldPointer(lamp.Definition));
        game.Frames(2);
        // Two pointers to different goals are held at the same spot at the edge, where the
        // signpost is too. Both must be shrunk to nothing while it is there, and the pointer to
        // its goal returns to full size once it is removed.
        Assert.Equal(pointer.Rect().AnchoredPosition, other.Rect().AnchoredPosition);
        Assert.Equal((0, 0), (pointer.Transform.LocalScale.X, other.Transform.LocalScale.X));
        pictures.RemoveSignpost(goal);
        game.Frames(2);
        Assert.Equal(1, pointer.Transform.LocalScale.X);
    }

    /// <summary>The next click means what lies there, also if the mouse is still on its way.</summary>
    [Fact]
    public void The_way_to_something_does_not_come_between_the_mouse_and_the_island()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.TapTitleAway();
        var (pictures, goal) = (game.Get<GuidePictures>(), ShowWay(game));
        // The spot is measured while the signpost is visible, because the mouse must rest there
        // before the signpost is placed again.
        var place = UIUtils.GetWorldRect(pictures.Signpost!).Center;
        pictures.RemoveSignpost(goal);
        MoveMouse(place);
        game.Seconds(2);
        pictures.PlaceSignpost(goal);
        game.Seconds(2);
        Assert.Null(pictures.Signpost);

        MoveMouse(new(30, 30));
        // The signpost comes back in two steps. After 0.6 seconds it can be seen, but a click at
        // its place still passes through to the island; after 1.2 seconds in all it takes clicks
        // itself.
        game.Seconds(0.6f);
        Assert.NotNull(pictures.Signpost);
        Assert.Null(EventSystem.TopUiAt(place));
        game.Seconds(0.6f);
        Assert.NotNull(EventSystem.TopUiAt(place));
        Assert.Empty(game.Errors);

        void MoveMouse(Vector2 to) => game.Loop.Window.Report(new PlatformEvent.MouseMoved(to));
    }

    /// <summary>The view is on the beds, far from the house.</summary>
    private static FarmGame StartWithHens(out MapItem house)
    {
        // The building covers 4 by 4 cells from (16, 60), so the cell (17, 61) used below lies
        // inside it. The caller gets the running game and has to dispose of it.
        var game = new FarmGame(island => island.With(MapItemType.AnimalBuilding, "Poultry", 16, 60, width: 4, height: 4));
        house = game.Get<MapLoadManager>().GetActiveMap()!.MapItemsController.GetMapItemAtCell(new(17, 61))!;
        game.Get<IGuideManager>().ResetGuide();
        return game;
    }

    /// <summary>
    /// Picks the first item that is out of sight and has a portrait, and fails if the island has
    /// none or if no signpost appears. The definition is returned because the signpost is removed
    /// or placed again by its goal.
    /// </summary>
    private static MapItemDefinition ShowWay(TestGame game)
    {
        game.Get<IGuideManager>().ResetGuide();
        var (pictures, view) = (game.Get<GuidePictures>(), game.Get<GoalView>());
        var goal = game.Get<MapLoadManager>().GetActiveMap()!.MapItemsController.GetAllMapItems().Select(item => item.Definition)
            .First(item => !view.IsInSight(item.GetRectCenterWorldPosition()) && game.Get<ItemPortraits>().Find(item) != null);
        pictures.PlaceSignpost(goal);
        game.Frames(2);
        Assert.NotNull(pictures.Signpost);
        return goal;
    }
}
