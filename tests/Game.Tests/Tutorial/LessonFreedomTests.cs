/*
 * Drives a started game with simulated taps, drags, keys and mouse moves up to a lesson, then
 * checks what a player may still do while that lesson waits, such as moving the camera, clearing
 * other things or opening the settings. Each test starts a game of its own, so no progress carries
 * over between them. Beachcomber brings the story to the wanted point, and RunUntil waits for the
 * lesson's arrow, light or hand before the test acts. The pauses between actions matter, because
 * focus, camera and lesson need game time to react.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Arranging;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Buildings.Restoration.Popup;
using BrindleCove.Game.Common.Tutorial;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Hud.Areas;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Clearing;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Quests.Story;
using BrindleCove.Game.Story.Guides;
using BrindleCove.Game.Tutorial.Overlay;
using BrindleCove.Support.LongPlay;
using BrindleCove.Tools.Bot.Hands;

namespace BrindleCove.Game.Tests.Tutorial;

/// <summary>What players may do while a lesson waits for something else.</summary>
public class LessonFreedomTests
{
    [Fact]
    public void Whoever_has_seen_what_is_marked_may_look_round_and_finds_back_by_the_picture_at_the_edge()
    {
        using var game = TestGame.Start();
        new Beachcomber(game).ListenToStory();
        var arrow = game.Get<TutorialArrowController>();
        game.RunUntil(() => arrow.IsShown);
        // The marking has to stay up for a while first, because the freedom tested here belongs to
        // players who have already seen it.
        game.Seconds(4);
        var camera = game.Get<ICameraController>().CameraPositionController;
        var place = camera.GetWorldPosition();
        // Each drag crosses 60% of the screen diagonally. The second of waiting afterwards would
        // show a lesson that pulls the camera back.
        for (var i = 0; i < 3; i++) game.Drag(Screen.Size * 0.2f, Screen.Size * 0.8f);
        game.Seconds(1);
        Assert.True(Vector3.Distance(place, camera.GetWorldPosition()) > 3);
        // From this far corner a tap on the map must not bring the camera home either; only the
        // picture at the edge may do that.
        game.Get<ICameraController>().SetPositionAndZoom(new(40, 40), 0);
        game.Loop.Finger.Tap(Screen.Size * 0.6f);
        game.Seconds(2);
        Assert.True(Vector3.Distance(place, camera.GetWorldPosition()) > 3);
        // Signpost is null until the picture appears, so its centre can only be worked out after
        // this wait.
        game.RunUntil(() => game.Get<GuidePictures>().Signpost != null, maxSeconds: 10);
        game.Loop.Finger.Tap(UIUtils.GetWorldRect(game.Get<GuidePictures>().Signpost!).Center);
        game.RunUntil(() => Vector3.Distance(place, camera.GetWorldPosition()) < 4, maxSeconds: 3);
        Assert.True(arrow.IsShown);
    }

    [Fact]
    public void Whoever_has_seen_what_is_marked_may_clear_other_things_and_finds_it_marked_again()
    {
        using var game = TestGame.Start();
        var player = new Beachcomber(game);
        // TakeWhile stops before 1146, so the quests listed ahead of it are played and its own
        // lesson is the one that waits.
        foreach (var quest in Beachcomber.Quests.TakeWhile(quest => quest != 1146)) player.Play(quest);
        var arrow = game.Get<TutorialArrowController>();
        game.RunUntil(() => arrow.IsShown);
        game.Seconds(4);
        // ToList fixes the two palms now. A lazy query would run again later, when the map has
        // changed through the clearing.
        var palms = game.Get<MapLoadManager>().GetActiveMap()!.MapItemsController.GetAllMapItems()
            .Where(item => item.Definition is { ItemSubType: "Palm", Rect.Y: < 32 }).Take(2).ToList();
        // Taken before anything is cleared, so that what the palms had blocked can be told apart
        // further down.
        var inReach = ThingsInReach().Keys.ToHashSet();
        foreach (var palm in palms)
        {
            player.LookAt(palm.Definition.Rect.Position);
            // Without a hovering mouse a palm gets two taps; where the mouse has already focused
            // it, as in the one-click test, a single tap does.
            for (var taps = 0; taps < 2; taps++)
            {
                // The visible part is looked up again for each tap, since the first one may change
                // what is on the screen.
                game.Loop.Finger.Tap(KeenEye.FindVisiblePart(palm)!.Value);
                game.Seconds(0.6f);
            }
        }

        // Read only after the last LookAt, which moves the camera itself. From here on the view
        // must stay exactly equal while the palms fall and for three seconds more.
        var view = game.Get<ICameraController>().CameraPositionController.GetWorldPosition();
        game.RunUntil(() => palms.TrueForAll(palm => !palm.Object.ActiveInHierarchy), maxSeconds: 20);
        game.Seconds(3);
        Assert.Equal(view, game.Get<ICameraController>().CameraPositionController.GetWorldPosition());
        // Keeps the things that became clearable only through the palms' removal. The check for
        // emptiness is needed because Assert.All passes on an empty list.
        var behind = ThingsInReach().Where(thing => !inReach.Contains(thing.Key)).ToList();
        Assert.NotEmpty(behind);
        Assert.All(behind, thing => Assert.False(game.Get<IMapInteractionManager>().IsMapItemLocked(thing.Value), thing.Key));
        // Having strayed, the player must find both signs of the lesson again: the arrow, and the
        // focus back on the sea grape. With nothing focused the comparison is false and the wait
        // goes on.
        game.RunUntil(() => arrow.IsShown && game.Get<IBasicMapItemInteractionHandler>().GetFocusedInteractionUI()
            ?.MapItem.Definition.ItemSubType == "SeaGrape", maxSeconds: 10);
        player.Play(1146);
        Assert.True(game.Get<IStoryQuestManager>().IsFinished(1146));
        Assert.Empty(game.Errors);

        // Builds a new dictionary at each call, so an earlier result stays a snapshot. Ids must be
        // present and unique, or ToDictionary throws.
        Dictionary<string, MapItem> ThingsInReach() => game.Get<ClearableItems>().FindAll().ToDictionary(item => item.Definition.Id!);
    }

    /// <summary>The price of what the lesson marks doesn't push itself before that.</summary>
    [Fact]
    public void One_click_clears_what_the_mouse_points_at_though_a_lesson_marks_something_else()
    {
        using var game = TestGame.Start();
        var player = new Beachcomber(game);
        foreach (var quest in Beachcomber.Quests.TakeWhile(quest => quest != 1146)) player.Play(quest);
        game.RunUntil(() => game.Get<TutorialArrowController>().IsShown);
        game.Seconds(4);
        var palm = game.Get<MapLoadManager>().GetActiveMap()!.MapItemsController.GetAllMapItems()
            .First(item => item.Definition is { ItemSubType: "Palm", Rect.Y: < 32 });
        player.LookAt(palm.Definition.Rect.Position);
        var place = KeenEye.FindVisiblePart(palm)!.Value;
        // Only moves the pointer, without a press. The focus must then be on this very palm rather
        // than on what the lesson marks, and the one tap below must clear it.
        Input.Pretend(new PlatformEvent.MouseMoved(place));
        game.Seconds(1);
        Assert.Same(palm, game.Get<IBasicMapItemInteractionHandler>().GetFocusedInteractionUI()?.MapItem);
        game.Loop.Finger.Tap(place);
        game.RunUntil(() => !palm.Object.ActiveInHierarchy, maxSeconds: 20);
        Assert.Empty(game.Errors);
    }

    /// <summary>
    /// The light has to go out without its button being pressed, and tapping the plank directly
    /// must still finish quest 1140.
    /// </summary>
    [Fact]
    public void Whoever_goes_straight_to_the_thing_needs_no_button_that_leads_there()
    {
        using var game = TestGame.Start();
        var player = new Beachcomber(game);
        foreach (var quest in Beachcomber.Quests.TakeWhile(quest => quest != 1140)) player.Play(quest);
        var light = game.Get<TutorialRectangleFocusComponent>();
        game.RunUntil(() => light.IsShown);
        game.Get<InventoryManager>().SetValue(ExchangeType.Score, ScoreType.Energy, 10); // what is left is kept for just that
        game.RunUntil(() => !light.IsShown, maxSeconds: 4);
        var plank = game.Get<MapLoadManager>().GetActiveMap()!.MapItemsController.GetMapItemAtCell(new(8, 41))!;
        for (var taps = 0; taps < 2; taps++)
        {
            game.Loop.Finger.Tap(KeenEye.FindVisiblePart(plank)!.Value);
            game.Seconds(0.6f);
        }

        game.RunUntil(() => game.Get<IStoryQuestManager>().IsFinished(1140), maxSeconds: 10);
        Assert.Empty(game.Errors);
    }

    /// <summary>Also before they have pressed the button that leads there.</summary>
    [Fact]
    public void Whoever_strolls_during_a_lesson_keeps_the_energy_for_the_story()
    {
        using var game = TestGame.Start();
        var player = new Beachcomber(game);
        foreach (var quest in Beachcomber.Quests.TakeWhile(quest => quest != 1140)) player.Play(quest);
        var (light, map) = (game.Get<TutorialRectangleFocusComponent>(), game.Get<IMapInteractionManager>());
        game.RunUntil(() => light.IsShown);
        // The light goes out by itself here; nothing has been tapped since the lesson began.
        game.RunUntil(() => !light.IsShown, maxSeconds: 4);
        var palm = game.Get<ClearableItems>().FindAll().First(item => item.Definition.ItemSubType == "Palm");
        Assert.False(map.IsMapItemLocked(palm));
        game.Get<InventoryManager>().SetValue(ExchangeType.Score, ScoreType.Energy, 10);
        // SetValue lowers the energy without any clearing, so the signal that follows a removal is
        // fired by hand before the locks are looked at again.
        game.Get<SignalBus>().Fire(new MapItemCreationsEndedAfterRemoveSignal("")); // the tree that it went into falls at once
        game.Seconds(0.5f);
        Assert.True(map.IsMapItemLocked(palm));
        // The plank that quest 1140 needs stays open at the same low energy, so the saving shuts
        // out the palm but not the story.
        Assert.False(map.IsMapItemLocked(game.Get<MapLoadManager>().GetActiveMap()!.MapItemsController.GetMapItemAtCell(new(8, 41))!));
    }

    /// <summary>
    /// Compares a player who keeps moving the mouse with one who stops: the first is left alone,
    /// the second gets the hand.
    /// </summary>
    [Fact]
    public void Nobody_is_taught_what_they_have_just_done_but_whoever_hesitates()
    {
        using var game = TestGame.Start();
        var lessons = game.Get<ITutorialManager>();
        new Beachcomber(game).Play(1137);
        game.RunUntil(() => game.Get<IStoryQuestManager>().IsActive(1138) && !lessons.IsAnyTutorialActive());
        // Ten moves half a second apart keep the player busy for five seconds, with x going from
        // 300 to 390 so that each one is a real change of place.
        for (var i = 0; i < 10; i++)
        {
            Input.Pretend(new PlatformEvent.MouseMoved(new(300 + (10 * i), 300)));
            game.Seconds(0.5f);
            Assert.False(lessons.IsAnyTutorialActive());
        }

        // No input comes any more, and this stillness is what must bring the hand.
        game.RunUntil(() => game.Get<TutorialHandController>().IsShown, maxSeconds: 10);
    }

    /// <summary>Anybody may click on sand, or look round. Only a thing that waits gets an answer, and always does.</summary>
    [Fact]
    public void Nobody_is_told_off_for_a_click_beside_the_story()
    {
        using var game = TestGame.Start();
        new Beachcomber(game).ListenToStory();
        game.RunUntil(() => game.Get<TutorialArrowController>().IsShown);
        var remark = game.Get<TooltipComponent>();
        var trunk = game.Get<MapLoadManager>().GetActiveMap()!.MapItemsController.GetMapItemAtCell(new(8, 26))!;
        game.Seconds(3);
        Assert.False(Tap(new Vector2(0.85f, 0.1f) * Screen.Size));
        // Starts and ends on the trunk, which does answer a tap, so a remark here would mean that
        // a drag was taken for a click.
        DragThereAndBack(KeenEye.FindVisiblePart(trunk)!.Value);
        Assert.False(remark.IsShowing);
        Assert.True(Tap(KeenEye.FindVisiblePart(trunk)!.Value));
        game.Seconds(4);
        // The same trunk must answer a second time, not just at the first click.
        Assert.True(Tap(KeenEye.FindVisiblePart(trunk)!.Value));

        bool Tap(Vector2 place)
        {
            game.Loop.Finger.Tap(place);
            game.Seconds(0.6f);
            return remark.IsShowing;
        }

        // Goes a fifth of the screen's height away and returns, so press and release share one
        // point and only the way between them makes it a drag.
        void DragThereAndBack(Vector2 place)
        {
            game.Loop.Finger.Press(place);
            game.Loop.Finger.MoveTo(place + new Vector2(0, 0.2f * Screen.Size.Y));
            game.Loop.Finger.MoveTo(place);
            game.Loop.Finger.Release();
            game.Seconds(1);
        }
    }

    [Fact]
    public void Escape_leaves_a_window_of_a_lesson_that_has_a_cross_and_the_hand_comes_back()
    {
        using var game = TestGame.Start();
        var player = new Beachcomber(game);
        foreach (var quest in Beachcomber.Quests.TakeWhile(quest => quest != 1143)) player.Play(quest);
        var (popups, hand) = (game.Get<PopupManager>(), game.Get<TutorialHandController>());
        // Follows the lesson one step every two seconds until the popup opens, and gives up after
        // twenty looks so that a stuck lesson can't loop for ever.
        for (var looks = 0; looks < 20 && !popups.IsOpen<RestorationPopup>(); looks++)
        {
            game.Seconds(2);
            new Pupil(game).TryFollow(); // the glass, then the bridge behind it
        }

        game.Seconds(2);
        game.Press(Key.Escape);
        game.Seconds(1);
        Assert.False(popups.IsAnyPopupOpen());
        game.RunUntil(() => hand.IsShown, maxSeconds: 20);
        Assert.Empty(game.Errors);
    }

    /// <summary>
    /// The settings must open although the lesson marks something else, and once Escape has closed
    /// them the arrow must be there again.
    /// </summary>
    [Fact]
    public void Whoever_finds_the_music_too_loud_can_change_it_in_a_lesson()
    {
        using var game = TestGame.Start();
        new Beachcomber(game).ListenToStory();
        var arrow = game.Get<TutorialArrowController>();
        game.RunUntil(() => arrow.IsShown);
        game.Seconds(1);
        game.Tap(nameof(SettingsArea));
        game.RunUntil(() => game.IsShown("SettingsPopup"));
        game.Seconds(1);
        game.Press(Key.Escape);
        game.RunUntil(() => arrow.IsShown);
        Assert.Empty(game.Errors);
    }
}
