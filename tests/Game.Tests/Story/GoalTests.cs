/*
 * Checks how players are led to a goal: by a mark on an item, an arrow or signpost, or a call once
 * they have rested. Some tests play the real story in a TestGame, while others use a TouchGame on
 * a small island where each item is placed by cell. Guides are requested from the guide managers,
 * and the outcome is read from the focused item, GuidePictures, GuidePath or the
 * WorldArrowComponents in the scene. Many pictures appear with a delay, so the seconds between a
 * request and its check matter. Several tests fire MapItemTouchSuccessSignal themselves instead of
 * tapping the screen.
 */
using BrindleCove.Framework.Ui.Arranging;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Common.Hints;
using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Clouds;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Quests.Hints;
using BrindleCove.Game.Quests.Story;
using BrindleCove.Game.Quests.Tasks;
using BrindleCove.Game.Story.Cutscenes;
using BrindleCove.Game.Story.Guides;
using BrindleCove.Game.Story.Thanks;
using BrindleCove.Game.Story.TitleCards;
using BrindleCove.Game.Tests.Map.Touch;
using BrindleCove.Game.Tutorial.Overlay;
using BrindleCove.Support.LongPlay;

namespace BrindleCove.Game.Tests.Story;

public class GoalTests
{
    /// <summary>Whoever follows only what is marked never wonders what to do, and their view is their own.</summary>
    [Fact]
    public void For_every_new_quest_the_goal_is_marked_alone_and_seen_or_shown_at_the_edge()
    {
        using var game = TestGame.Start();
        var player = new Beachcomber(game);
        // Faults are gathered instead of asserted at once, so one run reports on all the quests.
        var wrong = new List<string>();
        foreach (var quest in Beachcomber.Quests)
        {
            player.ListenToStory();
            var view = View();
            game.Seconds(3);
            // The view was read before the three seconds, in which nobody touched anything, so a
            // difference means that the game moved it.
            if (view != View()) wrong.Add($"{quest}: the view has moved from {view} to {View()}");
            var story = game.Get<IStoryQuestManager>();
            // While the hand is shown, the marks are left unchecked, but the quest must still be
            // played or the next one would not begin.
            if (game.Get<TutorialHandController>().IsShown)
            {
                player.Play(quest); // a lesson shows how to ask for the way
                continue;
            }

            var task = story.GetStoryQuestModel(quest)!.GetFirstUnfinishedTaskModel()!;
            // The cast throws for a task whose handler cannot name a cell, so a quest of such a
            // kind would stop this test here.
            var goal = ((IMapCellHintableTask)story.GetTaskHandler(task.TaskInfo.Type)!).GetHintableMapCell(task)!;
            var item = game.Get<MapLoadManager>().GetActiveMap()!.MapItemsController.GetMapItemAtCell(goal.CellPos)!;
            var marked = game.Get<IBasicMapItemInteractionHandler>().GetFocusedInteractionUI()?.MapItem;
            var hasArrow = game.Get<GuidePictures>().IsAnyShown;
            // Two outcomes are right: the goal itself is marked, or nothing is marked and an arrow
            // is shown. A mark on another item is wrong even with an arrow.
            if (marked != item && !(marked == null && hasArrow))
                wrong.Add($"{quest}: {marked?.Definition.Id ?? "nothing"} is marked instead of {item.Definition.Id}");
            // A signpost is needed just when the middle of the item is out of sight.
            if (game.Get<GuidePictures>().Signpost == null && !game.Get<GoalView>().IsInSight(item.GetRectCenterWorldPosition()))
                wrong.Add($"{quest}: nothing shows the way to {item.Definition.Id}");
            player.Play(quest);
        }

        Assert.True(wrong.Count == 0, string.Join('\n', wrong));
        Assert.Empty(game.Errors);

        Vector3 View() => game.Get<ICameraController>().CameraPositionController.GetWorldPosition();
    }

    /// <summary>The large arrow points there, and not at where the work starts.</summary>
    [Theory]
    [InlineData("ArrowButton")]
    [InlineData("bubble")]
    public void Whoever_clicks_a_goal_in_the_fog_is_shown_what_to_clear_first_and_still_led_there(string part)
    {
        using var game = StartAtGoal();
        // Read before the tap, to prove afterwards that the click has not changed where the path
        // begins.
        var first = game.Get<GuidePath>().GetPathFirstItem();
        game.TapIn("GoalPointer", part);
        game.Seconds(0.5f);
        Assert.NotNull(first);
        // The path still starts at the same item, and that item is now marked although the goal
        // was what was clicked.
        Assert.Equal((first, first), (game.Get<GuidePath>().GetPathFirstItem(),
            game.Get<IBasicMapItemInteractionHandler>().GetFocusedInteractionUI()?.MapItem));
        Assert.StartsWith("This one is in the way", game.Get<TooltipComponent>().Text.Text, StringComparison.Ordinal);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Whoever_drags_the_island_by_the_picture_of_a_goal_moves_it_and_has_clicked_nothing()
    {
        using var game = StartAtGoal();
        var view = game.Get<ICameraController>().CameraPositionController;
        var (before, picture) =
            (view.GetWorldPosition(), UIUtils.GetWorldRect(Scenes.First<WorldArrowComponent>()!.GoalButton!.RectTransform));
        // The finger is lifted 0.45 of the width from the centre, which is still within the
        // picture as its edge is at 0.5. So it is the movement, and not the place of release, that
        // must keep this from being a click.
        game.Loop.Finger.Drag(picture.Center, picture.Center - new Vector2(0.45f * picture.Width, 0));
        game.Seconds(1);
        Assert.NotEqual(before, view.GetWorldPosition());
        Assert.False(game.Get<TooltipComponent>().IsShowing);

        var button = Scenes.First<WorldArrowComponent>()!.GoalButton!;
        var place = UIUtils.GetWorldRectCenter(button.RectTransform);
        game.Loop.Finger.Press(place);
        // The finger goes 80 to the left in four steps and stays down, which makes it a drag that
        // the bubble must not take for a touch.
        for (var step = 1; step <= 4; step++) game.Loop.Finger.MoveTo(place - new Vector2(20 * step, 0));
        Assert.False(button.Bubble.TakesTouches);
        // The finger is lifted while the button is disabled. Once enabled again, the bubble has to
        // take touches although the drag did not end in the usual way.
        button.Enabled = false; // a signpost, whose goal has come into sight
        game.Loop.Finger.Release();
        button.Enabled = true;
        Assert.True(button.Bubble.TakesTouches);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Nothing_waits_to_show_an_island_that_the_player_has_left()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        var isShown = false;
        // The callback is left waiting while the map changes, and eight seconds on the new island
        // must not set it off.
        game.Get<RestingPlayer>().Await(() => isShown = true);
        var change = Routine.Start(game.Get<MapLoadManager>().ChangeMap("TreasureIsland"));
        game.RunUntil(() => !change.IsRunning);
        game.Seconds(8);
        Assert.False(isShown);
    }

    [Fact]
    public void Nothing_that_waited_takes_the_view_from_a_lesson()
    {
        using var game = new TouchGame(TouchGame.Island());
        var isMoved = false;
        game.Get<RestingPlayer>().Await(() => isMoved = true);
        // The signal carries no step, so its arrival alone has to be enough to drop what waits.
        game.Get<SignalBus>().Fire(new TutorialStepStartedSignal(null!));
        game.Loop.Seconds(40);
        Assert.False(isMoved);
    }

    /// <summary>Whoever looks long before each click has not left yet.</summary>
    [Theory]
    [InlineData(1, 5)]
    [InlineData(8, 10)]
    public void A_slow_player_rests_later(float pace, float rest)
    {
        using var game = new TouchGame(TouchGame.Island().With(MapItemType.Tree, "Pine", 6, 6).With(MapItemType.Tree, "Pine", 10, 6));
        // Three taps with the same pause before each show the game how fast this player is.
        foreach (var x in new[] { 6, 10, 6 })
        {
            game.Loop.Seconds(pace);
            game.Tap(x, 6);
        }

        // With a pause of 1 second the player has not rested after 3 seconds but has after 5; with
        // a pause of 8 the same holds for 8 and 10 seconds.
        game.Loop.Seconds(rest - 2);
        Assert.False(game.Get<RestingPlayer>().HasLongRested);
        game.Loop.Seconds(2);
        Assert.True(game.Get<RestingPlayer>().HasLongRested);
    }

    [Fact]
    public void Of_several_things_one_is_marked_that_can_be_seen()
    {
        // The pine at (5, 5) hides the daisies at (6, 6), so those at (3, 9) have to be marked
        // although they come second in the list.
        var island = TouchGame.Island().With(MapItemType.Flower, "Daisies", 6, 6).With(MapItemType.Tree, "Pine", 5, 5)
            .With(MapItemType.Flower, "Daisies", 3, 9);
        using var game = new TouchGame(island, people: ["Arlen"]);
        game.Get<IGuideManager>().AddMultipleMapItemsGuide([game.ItemAt(6, 6)!.Definition, game.ItemAt(3, 9)!.Definition]);
        Assert.Equal(game.ItemAt(3, 9), game.Bubbles.FocusedMapItem);
        Assert.Empty(game.Whole.Errors);
    }

    [Fact]
    public void Of_several_things_one_is_marked_that_somebody_has_begun()
    {
        var island = TouchGame.Island().With(MapItemType.Tree, "Pine", 6, 6).With(MapItemType.Tree, "Pine", 10, 6);
        using var game = new TouchGame(island, energy: 5, people: ["Arlen"]); // it costs 10
        var begun = game.ItemAt(10, 6)!;
        // The energy pays for half of the pine, and partialRemovable lets the work start all the
        // same, so the pine is left standing as begun.
        game.Removals.TryRemoveMapItem(begun, isApplicationQuiting: false, partialRemovable: true);
        game.UntilCleared();
        // The begun pine comes last in the list, so taking simply the first would fail.
        game.Get<IGuideManager>().AddMultipleMapItemsGuide([game.ItemAt(6, 6)!.Definition, begun.Definition]);
        Assert.Equal(begun, game.Bubbles.FocusedMapItem);
    }

    [Fact]
    public void Whoever_is_led_to_more_of_what_they_have_is_led_until_they_go_elsewhere()
    {
        // The lambdas below capture the variable hasEnough itself, so assigning to it later
        // changes what they answer.
        var (hasEnough, purpose) = (true, new GuidePurpose());
        // The player has enough from the start, so this cannot count as reaching something, and
        // the purpose stays unmet.
        purpose.Lead(() => hasEnough, purpose.Change);
        Assert.False(purpose.IsMet);

        hasEnough = false;
        purpose.Lead(() => hasEnough, purpose.Change);
        Assert.False(purpose.IsMet);
        // Now the condition turns true after the player was led, which does meet the purpose.
        hasEnough = true;
        Assert.True(purpose.IsMet);
        // A change of purpose ends the old one: IsMet falls back to false although hasEnough is
        // still true.
        purpose.Change();
        Assert.False(purpose.IsMet);
    }

    [Fact]
    public void Of_several_things_one_is_marked_that_the_player_has_not_ordered_yet()
    {
        var island = TouchGame.Island().With(MapItemType.Tree, "Pine", 6, 6).With(MapItemType.Tree, "Pine", 10, 6)
            .With(MapItemType.Tree, "Pine", 6, 10);
        using var game = new TouchGame(island, people: ["Arlen"]);
        // Arlen is the one person here, so the first order keeps him busy while the second waits,
        // and both must count as ordered.
        var (begun, waiting, free) = (game.ItemAt(6, 6)!, game.ItemAt(10, 6)!, game.ItemAt(6, 10)!);
        var guides = game.Get<IGuideManager>();
        Order(begun);
        Order(waiting);
        Lead();
        Assert.Equal(free, game.Bubbles.FocusedMapItem);

        Order(free);
        Lead();
        Assert.False(guides.IsAnyGuideActive()); // nothing is left to point at
        // A guide to a single cell has to be refused like the list when its item is already
        // ordered.
        guides.AddCellPositionGuide(waiting.Definition.Rect.Position);
        Assert.False(guides.IsAnyGuideActive());

        void Order(MapItem pine) => game.Removals.TryRemoveMapItem(pine, isApplicationQuiting: false, partialRemovable: true);
        void Lead()
        {
            // The guide before is dropped first, so the result comes from this request alone. The
            // free pine is last in the list and cannot win by its place.
            guides.ResetGuide();
            guides.AddMultipleMapItemsGuide([waiting.Definition, begun.Definition, free.Definition]);
        }
    }

    /// <summary>Nobody gets to either bramble before the daisies are cleared, and those lie out of sight.</summary>
    [Fact]
    public void The_way_to_where_the_work_starts_is_shown_until_the_player_goes_there()
    {
        using var game = new TouchGame(IslandWithThickets((3, 3), (3, 17)));
        // Both brambles are closed in by daisies and lie 14 columns from where the player looks.
        var brambles = new[] { game.ItemAt(3, 3)!.Definition, game.ItemAt(3, 17)!.Definition };
        game.LookAt(17, 10);
        Lead();
        game.Loop.Seconds(8);
        // The signpost was there after one second and must still be there after eight more, since
        // the player has not gone.
        Assert.NotNull(game.Get<GuidePictures>().Signpost);
        // Resetting and leading again must bring the signpost back, and not be passed over as
        // something already shown.
        game.Get<IGuideManager>().ResetGuide();
        Lead(); // the player has asked again

        void Lead()
        {
            game.Get<GoalView>().ShowUnasked(() => game.Get<IGuideManager>().AddMultipleMapItemsGuide(brambles));
            game.Loop.Seconds(1);
            Assert.NotNull(game.Get<GuidePictures>().Signpost);
        }
    }

    [Fact]
    public void What_lies_in_the_fog_has_one_picture_over_it_also_where_no_way_leads_there()
    {
        using var game = TestGame.Start();
        new Beachcomber(game).ListenToStory();
        var (clouds, ways) = (game.Get<ICloudManager>(), game.Get<RevealPathSearcher>());
        // Looks for items that lie under clouds and for which the search yields an empty path.
        var hidden = game.Get<IMapPlacementDataManager>().GetActiveMapDataModel()!.MapItemDefinitionsByMainPosition.Values
            .Where(item => !clouds.IsClearPosition(item.Rect.Position) && ways.FindPath(item.Rect.Position).Path.Count == 0)
            .Take(2).ToList();
        // Should the map ever have fewer than two such items, the test fails here and not in a
        // puzzling way further down.
        Assert.Equal(2, hidden.Count);
        game.Get<GoalView>().ShowUnasked(() => game.Get<IGuideManager>().AddMultipleMapItemsGuide(hidden));
        game.Frames(2);
        var pictures = Scenes.All<WorldArrowComponent>().Select(picture => picture.Thing).OfType<MapItemDefinition>().ToList();
        Assert.Contains(hidden[0], pictures);
        // Distinct keeps the order, so the two sequences are equal just when no item has two
        // pictures.
        Assert.Equal(pictures.Distinct(), pictures);
    }

    [Fact]
    public void Whoever_turns_to_a_thicket_on_their_way_elsewhere_is_shown_where_to_begin()
    {
        using var game = new TouchGame(IslandWithThickets((3, 17)).With(MapItemType.Tree, "Pine", 17, 10));
        game.LookAt(17, 10);
        game.Get<IGuideManager>().AddMapItemGuide(game.ItemAt(17, 10)!);
        game.Loop.Seconds(1);
        // The player is being led to the pine and now touches the bramble far away, which has to
        // turn the guide towards the daisies in front of it.
        game.Signals.Fire(new MapItemTouchSuccessSignal(game.ItemAt(3, 17)!));
        game.Loop.Seconds(1);
        Assert.NotNull(game.Get<GuidePictures>().Signpost);
    }

    [Fact]
    public void Whoever_is_led_to_something_closed_off_is_shown_where_to_begin_until_they_get_there()
    {
        using var game = new TouchGame(IslandWithThickets((6, 6)));
        var bramble = game.ItemAt(6, 6)!;
        game.Get<IGuideManager>().AddMapItemGuide(bramble);
        game.Loop.Seconds(3);
        // The bramble cannot be reached yet, so one of the daisies round it is marked in its
        // place. It is in sight, so no arrow is needed.
        var first = game.Bubbles.FocusedMapItem!;
        Assert.Equal("Daisies", first.Definition.ItemSubType);
        Assert.False(game.Get<GuidePictures>().IsAnyShown);

        // Touching the bramble while it is still closed off must leave the mark on the daisies.
        game.Signals.Fire(new MapItemTouchSuccessSignal(bramble));
        Assert.Equal(first, game.Bubbles.FocusedMapItem);
        // Clearing one of the four daisies is enough to open the way, and then the mark moves on
        // to the bramble.
        game.Signals.Fire(new MapItemTouchSuccessSignal(first));
        game.UntilCleared();
        Assert.Equal(bramble, game.Bubbles.FocusedMapItem);
    }

    [Fact]
    public void The_way_stays_when_somebody_begins_what_was_ordered_before()
    {
        using var game = new TouchGame(
            IslandWithThickets((6, 6)).With(MapItemType.Tree, "Pine", 11, 9).With(MapItemType.Tree, "Pine", 13, 9), people: ["Arlen"]);
        // Both pines are ordered before the guide exists, so work on them goes on while the player
        // is being led.
        foreach (var x in (int[])[11, 13])
            game.Removals.TryRemoveMapItem(game.ItemAt(x, 9)!, isApplicationQuiting: false, partialRemovable: true);
        var bramble = game.ItemAt(6, 6)!;
        game.Get<IGuideManager>().AddMapItemGuide(bramble);
        game.Loop.Seconds(1);
        var first = game.Bubbles.FocusedMapItem!;
        // Work on the old orders goes on here, and it must not be taken for the player going
        // elsewhere, or the bramble would not be marked in the end.
        game.UntilCleared();
        game.Signals.Fire(new MapItemTouchSuccessSignal(first));
        game.UntilCleared();
        Assert.Equal(bramble, game.Bubbles.FocusedMapItem);
    }

    [Fact]
    public void Who_has_followed_one_hint_is_not_called_back_from_the_next()
    {
        using var game = new TouchGame(IslandWithThickets((6, 6)).With(MapItemType.Tree, "Pine", 11, 9));
        var (bramble, pine, guides) = (game.ItemAt(6, 6)!, game.ItemAt(11, 9)!, game.Get<IGuideManager>());
        guides.AddMapItemGuide(bramble);
        // The second guide takes the place of the first, so from here on the pine is the goal.
        guides.AddMapItemGuide(pine);
        game.Loop.Seconds(3);
        game.Signals.Fire(new MapItemTouchSuccessSignal(game.Bubbles.FocusedMapItem!));
        // Waits until the path has no first item left, so that the touch on the bramble falls just
        // before the game reacts to the open way.
        game.Loop.RunUntil(() => game.Get<GuidePath>().GetPathFirstItem() == null);
        game.Signals.Fire(new MapItemTouchSuccessSignal(bramble)); // before they are shown that the way is open
        Assert.Equal(pine, game.Bubbles.FocusedMapItem);
        // Eight more seconds would bring out a call back to the bramble that comes late.
        game.Loop.Seconds(8);
        Assert.Equal(pine, game.Bubbles.FocusedMapItem);
    }

    [Fact]
    public void The_touch_that_closes_the_name_of_an_island_opens_nothing()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        var card = game.Get<MapDescriptorCinematic>();
        game.RunUntil(() => card.IsWaitingForTouch);
        game.Loop.Finger.BeforePress = null; // they are in a hurry
        Assert.All(card.MakeWay, arrows => Assert.Equal(0, arrows.Alpha)); // nothing points at what lies below the name
        var touched = 0;
        game.Get<SignalBus>().Subscribe<MapItemTouchSuccessSignal>(() => touched++);
        // An item less than 300 from the middle of the screen is chosen, so that the tap would
        // have something to touch if it went through the name.
        var inSight = game.Get<MapLoadManager>().GetActiveMap()!.MapItemsController.GetAllMapItems()
            .Select(item => Camera.Main!.WorldToScreen(item.GetRectCenterWorldPosition()))
                .First(place => (place - (Screen.Size / 2)).Length() < 300);
        game.Loop.Finger.Tap(inSight);
        game.RunUntil(() => !card.IsPlaying);
        Assert.Equal(0, touched);
        // The same place is tapped again once the name is gone, and by then the arrows must be
        // fully visible again.
        game.Loop.Finger.Tap(inSight);
        game.Seconds(1);
        Assert.All(card.MakeWay, arrows => Assert.Equal(1, arrows.Alpha));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void One_arrow_calls_whoever_rests_and_none_while_they_are_led_somewhere()
    {
        using var game = new TouchGame(TouchGame.Island().With(MapItemType.Tree, "Pine", 6, 6).With(MapItemType.Tree, "Pine", 9, 9));
        var (goal, guides) = (game.ItemAt(9, 9)!, game.Get<IGuideManager>());
        game.Get<IStationaryGuideManager>().AddStationaryGuide(game.ItemAt(6, 6));
        game.Get<IStationaryGuideManager>().AddStationaryGuide(goal);
        // There is no arrow after 15 seconds of rest, but after 25 there is exactly one, although
        // two items have a stationary guide.
        game.Whole.Seconds(15);
        Assert.Empty(Arrows());
        game.Whole.Seconds(10);
        Assert.Single(Arrows());
        // Leading the player somewhere removes the arrow at once, and ending that brings it back
        // without a new rest.
        guides.AddMapItemGuide(goal);
        Assert.Empty(Arrows());
        guides.ResetGuide();
        Assert.Single(Arrows());

        // With both objects switched off nothing is left to point at, and the arrow must go within
        // two frames.
        foreach (var item in new[] { goal, game.ItemAt(6, 6)! }) item.Object.SetActive(false); // as the story does
        game.Whole.Frames(2);
        Assert.Empty(Arrows());

        // Arrows that exist but are switched off do not count, as the player cannot see them.
        static IEnumerable<WorldArrowComponent> Arrows() =>
            Scenes.All<WorldArrowComponent>().Where(arrow => arrow.Object.ActiveInHierarchy);
    }

    [Fact]
    public void A_window_that_closes_during_a_scene_brings_no_arrow_into_it()
    {
        using var game = new TouchGame(TouchGame.Island().With(MapItemType.Tree, "Pine", 6, 6));
        game.Get<IStationaryGuideManager>().AddStationaryGuide(game.ItemAt(6, 6));
        // The scene waits for 40 seconds. The first check comes after about 32, so it still plays,
        // and the last after about 62, when the player has rested again.
        game.Get<CutsceneManager>().PlayCutscene(SmallStory.Scene(["Wait", "Duration", "40"]));
        game.Whole.Seconds(1);
        // A window is opened and closed within the scene, because its closing must not be taken
        // for the moment to show the arrow.
        game.Get<PopupManager>().Show(new PopupData(nameof(ThanksPopup)));
        game.Whole.Seconds(1);
        game.Get<PopupManager>().HideActivePopups();
        game.Whole.Seconds(30);
        Assert.True(game.Get<CutscenePlayer>().IsPlaying());
        Assert.Empty(Scenes.All<WorldArrowComponent>());
        game.Whole.Seconds(30);
        Assert.Single(Scenes.All<WorldArrowComponent>());
    }

    /// <summary>Daisies stand round each bramble: it is seen, but nobody gets there.</summary>
    private static SmallIsland IslandWithThickets(params (int X, int Y)[] brambles)
    {
        var island = TouchGame.Island();
        foreach (var (x, y) in brambles)
        {
            // The meta entry keeps the bramble visible although it cannot be reached. The results
            // of With are dropped, as it changes the island itself.
            island.With(MapItemType.Bush, "Bramble", x, y).WithMeta(MetaType.AlwaysVisible, x, y);
            // Closes the four sides and leaves the corners free: for (6, 6) the daisies stand at
            // (5, 6), (7, 6), (6, 5) and (6, 7).
            foreach (var (besideX, besideY) in new[] { (x - 1, y), (x + 1, y), (x, y - 1), (x, y + 1) })
                island.With(MapItemType.Flower, "Daisies", besideX, besideY);
        }

        return island;
    }

    /// <summary>The picture of the market hangs over the fog, in the middle of the view.</summary>
    private static TestGame StartAtGoal()
    {
        // The game is handed over running, and the caller has to dispose of it.
        var game = TestGame.Start(options => options.Island = "Base");
        game.TapTitleAway();
        game.Seconds(3);
        // The hint is what brings up the picture, so it has to be asked for before the camera can
        // be set on the thing that the picture stands for.
        game.Get<ITaskHintHelper>().ShowMapItem(MapItemType.MerchantBuilding, null);
        game.Seconds(4);
        // Needs the picture to exist by now, hence the four seconds before. The wait after it lets
        // the view settle before a test measures or taps.
        game.Get<ICameraController>().SetPositionAndZoom(Scenes.First<WorldArrowComponent>()!.Thing!.Rect.Position, 0.5f);
        game.Seconds(1.5f);
        return game;
    }
}
