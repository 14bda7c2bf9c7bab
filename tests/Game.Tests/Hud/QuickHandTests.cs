/*
 * Checks that a click on a quest opens its details even when it follows at once on the Escape that
 * closes a building's window. Key and pointer events are reported to the window directly, so that
 * they can reach the game together, and each round leaves one frame more between them, from none
 * to four.
 */
using BrindleCove.Framework.Ui.Arranging;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Quests.List;
using BrindleCove.Support.LongPlay;

namespace BrindleCove.Game.Tests.Hud;

/// <summary>Whoever clicks on a button that is only just coming back.</summary>
public sealed class QuickHandTests
{
    /// <summary>Where frames take long, all of it reaches the game in one.</summary>
    [Theory]
    [InlineData(MapItemType.AnimalBuilding)]
    [InlineData(MapItemType.ProductionBuilding)]
    public void A_quest_that_is_clicked_right_after_a_building_was_left_opens(MapItemType building)
    {
        const int Clearing = 2015;
        using var game = TestGame.Start(options => options.IsStaff = true);
        game.JumpTo(Clearing);
        game.TapTitleAway();
        new Beachcomber(game).ListenToStory();
        game.Seconds(3);
        var list = game.Get<StoryQuestsArea>();
        // Measured once while the list is at rest. Later the button may be hidden or moving, and
        // the click must still go to this spot.
        var place = UIUtils.GetWorldRectCenter(list.GetQuestAreaItem(Clearing)!.Button.Rect());
        for (var frames = 0; frames < 5; frames++)
        {
            // Closes what the round before has opened, or the check at the end would pass without
            // a new click.
            list.HideDetails();
            game.Seconds(1);
            game.Get<SignalBus>().Fire(new MapItemTouchSuccessSignal(game.ItemOf(building)));
            game.Seconds(1);
            Assert.True(game.Get<PopupManager>().IsAnyPopupOpen());
            game.Loop.Window.Report(new PlatformEvent.KeyChanged(Key.Escape, true, false, false));
            game.Loop.Window.Report(new PlatformEvent.KeyChanged(Key.Escape, false, false, false));
            game.Frames(frames);
            game.Loop.Window.Report(new PlatformEvent.MouseMoved(place));
            game.Loop.Window.Report(new PlatformEvent.Pointer(0, TouchPhase.Began, place));
            game.Loop.Window.Report(new PlatformEvent.Pointer(0, TouchPhase.Ended, place));
            game.Seconds(1);
            Assert.True(list.Details.Panel.IsShown(), $"after {frames} frames");
        }

        Assert.Empty(game.Errors);
    }
}
